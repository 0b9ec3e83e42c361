/*
 * Draws the window as an open book whose two halves hold two rows of cards each. DrawContent takes
 * the items of the current page from the model and gives them to the rows; a row fills its loader
 * with cards, and each card draws itself from its own model. Arrows, swipes and the pagination
 * change the page index in the model and start PlayTurn, which calls DrawContent in the middle,
 * while both halves are invisible. During a turn _isAnimationPlayed blocks further input. Rows
 * stay subscribed to their items until Forget, which has to run when the window leaves the stage.
 */
#include "features/hud/QuickAccessWindow.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/SwipeHandler.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/lists/Pagination.h"
#include "ui/windows/BaseWindow.h"

QuickAccessWindowModel::QuickAccessWindowModel(QuickAccessHandler* handler)
    : WindowBaseModel("quick_access"), _quickAccessHandler(handler) {
    _headerText = Translate("ui_quick_access_window_header");
}

namespace {
// A photo: an object before the land on which it stands.
class QuickAccessCard : public BaseRenderableItem {
public:
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // The parts are optional, so a node may come with them already bound; then nothing is
        // built a second time.
        if (_background) return;
        _background = Templates::Make<ContextImagePreview>("background", node);
        _background->node->Fill(10, 84, 10, 8);
        _background->node->Add<PlateView>()->plate = Plate::Hero;
        imageLoader = Templates::Make<ImageLoader>("icon", node);
        imageLoader->node->Fill(34, 92, 34, 14);
        _name = MakeLine("name", "text", 80, 64);
        _place = MakeLine("place", "small", 28, 40);
        _lifetimeTimer = Templates::Make<LifetimeTimerView>("timer", node);
        _lifetimeTimer->node->SetAnchors({0, 0}, {1, 0});
        _lifetimeTimer->node->SetSizeDelta({-20, 44});
        _lifetimeTimer->node->SetAnchoredPosition({0, 136});
        _notification = Templates::Make<NotificationCircle>("notification", node);
        PlaceBadge(_notification->node);
    }
    void DrawItem() override {
        auto* card = As<QuickAccessCardModel>(baseModel);
        // Blank cards are taken out by QuickAccessItem::DrawLoader, so only tasks and the promise
        // of more get this far.
        const bool task = !card->IsComingSoon;
        _background->SetVisible(task);
        _name->SetText(card->Name());
        _place->SetText(card->PlaceName());
        // a name of two lines needs more room below the picture
        const float words = _name->preferredWidth() > _name->node->size().x ? 116.f : 92.f;
        // The second number is the margin below. One line of name gives 92 + 14 = 106 for the icon
        // and 92 + 8 = 100 for the background; two lines give 130 and 124.
        imageLoader->node->Fill(34, words + 14, 34, 18);
        _background->node->Fill(10, words + 8, 10, 10);
        if (task) {
            _background->SetContextImage(card->BackgroundUrl());
            SetIconUrl(card->IconUrl());
        } else {
            imageLoader->ClearImage();  // or it would take its last address for shown
            imageLoader->SetImage(DrawnSprite("🌱"));
            // A fixed square in the middle replaces the frame from Fill above. That Fill runs at
            // every draw, so a view used again for a task gets its margins back.
            imageLoader->node->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
            imageLoader->node->SetAnchoredPosition({});
            imageLoader->node->SetSizeDelta({200, 200});
        }
        const NotificationIcons& icons = AssetsBase::GetSupportedNotificationIcons();
        _notification->SetVisible(card->HasCompleteNotification() || card->HasExclamationNotification());
        // The check mark wins when both notifications are present. With neither, the choice does
        // not matter, because the circle is hidden.
        _notification->SetNotificationImage(card->HasCompleteNotification() ? icons.IconCheckmarkCircle
                                                                            : icons.IconExclamationCircle);
        _lifetimeTimer->SetVisible(card->HasTimer());
        // Timer() is null for a card without a time limit, so the view is given a timer only after
        // the test.
        if (card->HasTimer()) _lifetimeTimer->Init(card->Timer());
    }
    // The base model does nothing here, so a card that promises more does not react to a click.
    void OnMouseClickHandler() override { As<QuickAccessCardModel>(baseModel)->ShowTargetWindow(); }

    Ref<ContextImagePreview> _background;
    Ref<TextField> _name, _place;
    Ref<NotificationCircle> _notification;
    Ref<LifetimeTimerView> _lifetimeTimer;

private:
    // Both anchors lie on the card's lower edge, so y counts from there and the line stays 20
    // narrower than the card, whatever its width. Long text may shrink from 30 to 24.
    TextField* MakeLine(const char* name, const char* look, float y, float height) {
        auto* line = Templates::Make<TextField>(name, node);
        line->node->SetAnchors({0, 0}, {1, 0});
        line->node->SetSizeDelta({-20, height});
        line->node->SetAnchoredPosition({0, y});
        TextStyle style = theme.Style(look);
        style.size = 30;
        style.smallest = 24;
        style.lineHeight = 1.1f;
        style.align = Align::Center;
        style.vertical = VerticalAlign::Middle;
        line->SetStyle(style);
        return line;
    }
    VIEW(QuickAccessCard)
};
PARTS(QuickAccessCard, BaseRenderableItem, OPTIONAL, _background, _name, _place, _lifetimeTimer, _notification)
TEMPLATE(QuickAccessCard, "Prefabs/Items/QuickAccess/QuickAccessCard")

// The cards of one kind lie a little askew, as if somebody had just put them there.
class QuickAccessCardLoader : public ItemLoader::ScrollableItemLoader {
protected:
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override {
        ScrollableItemLoader::AddedToLoader(item, model);
        const int number = item->dataIndex + 1;
        // A lone card stays straight. Otherwise the cards numbered 1, 2, 3, 4, 5 get 4, 0, -4, 0,
        // 4 degrees, and those with even numbers also hang 10 lower.
        item->node->SetRotation(_data.size() < 2 || number % 2 == 0 ? 0 : number % 4 == 1 ? 4.f : -4.f);
        if (number % 2 == 0) item->node->SetPosition(item->node->position() - Vec2{0, 10});
    }
    VIEW(QuickAccessCardLoader)
};
PARTS(QuickAccessCardLoader, ItemLoader::ScrollableItemLoader)

class QuickAccessItem : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        _title->node->SetAnchors({0, 1}, {1, 1});
        _title->node->SetPivot({0.5f, 1});
        _title->node->SetSizeDelta({0, 50});
        _title->SetStyle("heading");
        _title->ChangeTextAlignment(Align::Center);
        // The 58 on top are the 50 of the title and a gap of 8.
        _loader->node->Fill(0, 0, 0, 58);
        // One ornament at each side, moved 56 inwards. It is turned by 90 degrees, so its width of
        // 240 becomes its height.
        for (float side : {0.f, 1.f}) {
            SceneObject* ornament = Templates::Make<DecorationOrnamentView>("ornament", node)->node;
            ornament->SetAnchors({side, 0.42f}, {side, 0.42f});
            ornament->SetAnchoredPosition({side ? -56.f : 56.f, 0});
            ornament->SetSizeDelta({240, 28});
            ornament->SetRotation(90);
            _ornaments.emplace_back(ornament);
        }
    }
    using UIComponent::Init;
    // A row is used again for other items, and for the same one after a redraw. Forget comes first
    // so that the row does not stay subscribed to the item it showed before.
    void Init(QuickAccessItemModel* value) {
        Forget();
        _model = value;
        _model->OnCardRemovedSignal.Add(this, &QuickAccessItem::DrawLoader);
        _title->SetText(_model->Name);
        DrawLoader();
    }
    // Works also for a row that never got an item, and a second time in a row, because the pointer
    // is tested and then cleared.
    void Forget() {
        if (_model) _model->OnCardRemovedSignal.Remove(this, &QuickAccessItem::DrawLoader);
        _model = nullptr;
    }
    void DrawLoader() {
        // This must be a copy, since the blanks are erased from it and the model has to keep its
        // own. From blank, task, blank two are erased, so blanks is true, the ornaments appear and
        // one card goes to the loader.
        auto cards = _model->Cards;
        const bool blanks = std::erase_if(cards, [](auto& card) { return card->IsEmpty; });  // the row centres the rest
        for (auto& ornament : _ornaments) ornament->SetActive(blanks);
        _loader->Fill("default", cards);
    }

    Ref<TextField> _title;
    Ref<QuickAccessCardLoader> _loader;

private:
    Ref<QuickAccessItemModel> _model;
    std::vector<Ref<SceneObject>> _ornaments;  // in the places of blank cards
    VIEW(QuickAccessItem)
};
PARTS(QuickAccessItem, UIComponent, _title, _loader)

// An open book: two pages with two kinds of tasks each.
class QuickAccessWindow : public BaseWindow {
public:
    void OnCreate() override {
        BaseWindow::OnCreate();
        // The halves and rows are built once and then kept, so a turn that was broken off must
        // leave them in their normal state; StopTurn sees to that.
        if (!_items.empty()) return;
        for (int side : {0, 1}) {
            SceneObject* half = SceneObject::Make(side ? "rightPage" : "leftPage", content);
            half->SetAnchors({side / 2.f, 0}, {side / 2.f + 0.5f, 1});
            half->SetPivot({side ? 0.f : 1.f, 0.5f});  // the fold, about which it turns
            half->SetOffsets({side ? 3.f : 24.f, 62}, {side ? -24.f : -3.f, -20});
            half->Add<PlateView>()->plate = Plate::Card;
            (side ? _rightPageContainer : _leftPageContainer) = half->Add<FadeGroup>();
            // The upper row is made before the lower and the left half before the right.
            // DrawContent relies on this order: i / 2 is the half, and an odd i is a lower row.
            for (float top : {1.f, 0.5f}) {
                auto* row = Templates::Make<QuickAccessItem>("item", half);
                row->node->SetAnchors({0, top - 0.5f}, {1, top});
                row->node->SetOffsets({0, 8}, {0, -8});
                _items.emplace_back(row);
            }
        }
        _pagination = Templates::Make<Pagination>("pagination", content);
        _pagination->node->SetAnchors({0, 0}, {1, 0});
        _pagination->node->SetSizeDelta({0, 44});
        _pagination->node->SetAnchoredPosition({0, 30});
        _arrows = Templates::Make<Arrows>("arrows", content);
        _arrows->node->Fill();
        _swipeHandler = node->Need<SwipeHandler>();
    }
    void AfterAddedToStage() override {
        Hear(_arrows->startShiftIndexes, &QuickAccessWindow::OnArrowsShift);
        Hear(_pagination->showPageSignal, &QuickAccessWindow::ShowPage);
        Hear(_swipeHandler->OnSwipe, &QuickAccessWindow::OnSwipe);
        Hear(_swipeHandler->OnClick, &QuickAccessWindow::OnBackgroundTap);
    }
    void AfterRemovedFromStage() override {
        for (auto& item : _items) item->Forget();  // a closed list would wait for its layout for ever
        StopTurn();
    }

    Ref<SceneObject> content;
    std::vector<Ref<QuickAccessItem>> _items;
    Ref<Pagination> _pagination;
    Ref<Arrows> _arrows;
    Ref<FadeGroup> _rightPageContainer, _leftPageContainer;
    Ref<SwipeHandler> _swipeHandler;

protected:
    void AfterModelSet() override { _model = As<QuickAccessWindowModel>(model); }
    void DrawContent() override {
        // there may be fewer than the last time
        _model->CurrentPageIndex = std::clamp(_model->CurrentPageIndex, 0, _model->PageCount() - 1);
        _arrows->SetLeftArrowVisibility(_model->CurrentPageIndex > 0);
        _arrows->SetRightArrowVisibility(_model->CurrentPageIndex < _model->PageCount() - 1);
        // The model returns a reference to the handler's page; auto makes a copy, so the erase
        // below leaves the page itself alone.
        auto categories = _model->GetCategoriesForCurrentPage();
        // std::unique drops only equal neighbours, so repeated items have to stand next to each
        // other on the page.
        categories.erase(std::unique(categories.begin(), categories.end()), categories.end());  // one promise is enough
        // each has a page to itself
        const bool few = categories.size() <= 2;
        for (size_t i = 0; i < _items.size(); ++i) {
            // With two items or fewer, rows 0 and 2 show items 0 and 1, and the lower rows 1 and 3
            // are hidden. With three, each row takes the item of its own number and row 3 stays
            // hidden.
            const size_t index = few ? i / 2 : i;
            const bool shown = index < categories.size() && !(few && i % 2);
            const float top = few ? 0.9f : i % 2 ? 0.5f : 1;
            // Set anew at every draw, because the same row may be tall on one page (0.14 to 0.9)
            // and half as high as the page on the next.
            _items[i]->node->SetAnchors({0, few ? 0.14f : top - 0.5f}, {1, top});
            _items[i]->SetVisible(shown);
            if (shown) _items[i]->Init(categories[index]);
        }
        _pagination->Init(_model->PageCount(), Pagination::ROUND_TYPE, true, false);
        _pagination->InitPagination(_model->PageCount(), 1, content->size().x, content->size().y, false);
        // The pagination counts from 1 and the model from 0; ShowPage below takes the 1 off again.
        _pagination->SetCurrentPageNumber(_model->CurrentPageIndex + 1);
    }

private:
    // Only the sign of shift counts. The model moves first, and the page turns only if the index
    // has changed, so nothing moves at either end of the book.
    void OnArrowsShift(int shift) {
        if (_isAnimationPlayed) return;
        const int before = _model->CurrentPageIndex;
        if (shift > 0) _model->GoToNextPage();
        else _model->GoToPreviousPage();
        if (_model->CurrentPageIndex != before) PlayTurn(shift > 0);
    }
    void OnSwipe(SwipeDirection direction) {
        if (direction == SwipeDirection::Left) OnArrowsShift(1);
        if (direction == SwipeDirection::Right) OnArrowsShift(-1);
    }
    // The direction is worked out from the old index, so PlayTurn has to be called before the
    // model changes. From index 0 to number 3 it turns forward and the index becomes 2. The
    // sequence draws later and so finds the new index.
    void ShowPage(int number) {
        if (_isAnimationPlayed) return;
        PlayTurn(_model->CurrentPageIndex < number - 1);
        _model->ShowPage(number - 1);
    }
    void OnBackgroundTap(Vec2 position) {
        const auto hits = Input::HitAll(position);
        if (_isAnimationPlayed || hits.empty() || !hits.front()->IsBelow(content)) return;
        // The climb from the hit part ends at content, because IsBelow was tested before. A tap on
        // the icon of a card meets the card on the way up and leaves the window open; a tap on
        // bare paper closes it.
        for (SceneObject* part = hits.front(); part != content; part = part->parent())
            if (part->Get<QuickAccessCard>() || part == _pagination->node || part == _arrows->node) return;
        Close();
    }

    // Going forward, the right half folds to zero width about the middle of the book in 0.5 s and
    // the left one fades out in 0.3 s. Then the new page is drawn and both halves appear in 0.3 s,
    // about 1.1 s in all.
    void PlayTurn(bool forward) {
        _isAnimationPlayed = true;
        FadeGroup* from = forward ? _rightPageContainer : _leftPageContainer;
        FadeGroup* to = forward ? _leftPageContainer : _rightPageContainer;
        New<Sequence>()
            ->Append(Animate::Scale(from->node, {0, 1}, 0.5f))
            ->Append(Animate::Fade(to, 0, 0.3f))
            ->Call([this, from] {
                // The folded half gets its width back here, so it has to be transparent first, or
                // it would stand there at once instead of fading in.
                from->SetAlpha(0);
                from->node->SetScale(1);
                DrawContent();
            })
            ->Append(Animate::Fade(to, 1, 0.3f))
            ->Join(Animate::Fade(from, 1, 0.3f))
            ->Call([this] { _isAnimationPlayed = false; })
            ->SetTarget(this);
    }

    // A page that still turned would draw itself into the closed window.
    void StopTurn() {
        // The exchange reads and clears the flag in one step. It must be cleared here, since a
        // killed sequence does not reach the last call that would do it. KillAll finds the
        // sequence by the target set in PlayTurn.
        if (!std::exchange(_isAnimationPlayed, false)) return;
        Tween::KillAll(this);
        for (FadeGroup* page : {_rightPageContainer.get(), _leftPageContainer.get()}) {
            page->SetAlpha(1);
            page->node->SetScale(1);
        }
    }

    Ref<QuickAccessWindowModel> _model;
    bool _isAnimationPlayed = false;
    VIEW(QuickAccessWindow)
};
PARTS(QuickAccessWindow, BaseWindow, content)
WINDOW(QuickAccessWindow, "quick_access", "QuickAccessWindow")
}  // namespace
