/*
 * Draws the windows of a research centre: one to choose a research and see it in full, and one to
 * congratulate on a finished research. A click on a card scrolls the column, then selects the
 * research, and the selection's signal redraws the detailed view and the commentators. The
 * handler's shownResearch carries the choice from one drawing to the next, so it is set before the
 * tab is drawn. A change of tab runs through hideAnimation, and while that is set further changes
 * are turned away. The second window hands out its rewards as it leaves the stage.
 */
#include "app/IUserData.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/Time.h"
#include "features/research/ResearchDetailedView.h"
#include "features/research/ResearchHandler.h"
#include "features/research/ResearchWindowModels.h"
#include "ui/CategoryLoader.h"
#include "ui/Commentators.h"
#include "ui/ImageLoader.h"
#include "ui/UnlockedItemWindow.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// The column of researches, of which one is selected.
class ResearchScrollLoader : public ItemLoader::ScrollableItemLoader {
public:
    // Looks the card up by its data on each call instead of remembering it. The result is null
    // when no present card carries the active research, so callers must check it.
    BaseRenderableItem* selectedResearchItem() const {
        const auto found = std::ranges::find_if(itemArray(), [this](auto& card) { return card->HasEqualData(activeResearch); });
        return found == itemArray().end() ? nullptr : found->get();
    }

    // Brings its card to the middle, and selects it there.
    void JumpToCellByModel(ResearchModel* research) {
        const auto found = std::ranges::find_if(data(), [=](auto& one) { return As<ResearchModel>(one) == research; });
        if (found == data().end()) return;
        // Counts the cards that fit above a centred one, rounded to the nearest whole. With a
        // height of 500, cards of 100 and a spacing of 22 this is 400 / 2 / 122 = 1.64, so 2, and
        // the card at index 5 is reached by scrolling to index 3. Near the top the index is held
        // at 0. An item height of 0 skips the division.
        const int above = itemSize.y > 0 ? static_cast<int>((height() - itemSize.y) / 2 / (itemSize.y + itemOffsetY()) + 0.5f) : 0;
        const int first = std::max(0, static_cast<int>(found - data().begin()) - above);
        // The callback holds a Ref, so the model stays alive until it is selected, even if the
        // list is refilled meanwhile.
        ScrollToItemAt(first, [this, research = Ref(research)] { SelectResearch(research); });
    }

    // The field is set before the cards are marked, because cards added later compare themselves
    // with it. The signal goes out even when the same research is selected again, which redraws
    // the details.
    void SelectResearch(ResearchModel* research) {
        activeResearch = research;
        for (auto& card : GetItems()) card->SetActive(card->HasEqualData(research));
        showDetailedViewSignal.Invoke(research);
    }

    Signal<ResearchModel*> showDetailedViewSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        As<ScrollResearchItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchScrollLoader::JumpToCellByModel);
    }
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override {
        ScrollableItemLoader::AddedToLoader(item, model);
        // SelectResearch marks just the cards that exist at that moment, so a card that joins
        // later has to get its mark here.
        item->SetActive(item->HasEqualData(activeResearch));
    }

private:
    Ref<ResearchModel> activeResearch;
    VIEW(ResearchScrollLoader)
};
PARTS(ResearchScrollLoader, ItemLoader::ScrollableItemLoader)

class ResearchGroupScroll : public ItemLoader::ScrollableItemLoader {
public:
    Signal<ResearchModel*> ShowDetailedViewSignal;

protected:
    // Passes the clicks of the items on through one signal, so the window subscribes once however
    // often the list is refilled.
    void AddListeners(BaseRenderableItem* item) override { As<ResearchGroupListItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchGroupScroll::OnShow); }

private:
    void OnShow(ResearchModel* research) { ShowDetailedViewSignal.Invoke(research); }
    VIEW(ResearchGroupScroll)
};
PARTS(ResearchGroupScroll, ItemLoader::ScrollableItemLoader)

// Two tabs: what can be researched here, with one research in full, and all there is to find, group by group.
class ResearchCenterWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        detailedItem->Init();
        researchScrollLoader->settings()->axis = ItemLoader::Axis::Vertical;
        researchScrollLoader->settings()->cellsCount = 1;
        researchScrollLoader->settings()->itemOffset = {0, 22};
        researchScrollLoader->settings()->containerOffset = {14, 14, 14, 18};
        researchScrollLoader->showDetailedViewSignal.Add(this, &ResearchCenterWindow::DrawDetailedView);
        researchGroupScroll->ShowDetailedViewSignal.Add(this, &ResearchCenterWindow::OpenConcreteResearch);
        categoryLoader->changeCategorySignal.Add(this, &ResearchCenterWindow::RenderCategory);
    }

    // The arrow keeps to the selected card.
    void OnLateFrame() override {
        BaseRenderableItem* card = researchScrollLoader->selectedResearchItem();
        const float cardY = card ? card->node->worldRect().center().y : 0;
        const Rect room = column->worldRect();
        const Vec2 now = arrowForScroll->node->worldRect().center();
        // Read before the visibility changes below, to tell an arrow that has just appeared from
        // one that is already following.
        const bool wasShown = arrowForScroll->visible();
        // The card's centre must lie strictly inside the column. A selected card scrolled past
        // either edge hides the arrow.
        arrowForScroll->SetVisible(card && cardY > room.y && cardY < room.top());
        if (!arrowForScroll->visible() || std::abs(now.y - cardY) < 0.5f) return;
        // An arrow that has just appeared jumps straight to the card. Otherwise a frame of 0.015 s
        // covers half the remaining way, and one of 0.03 s or longer covers all of it; the cap at
        // 1 keeps it from overshooting.
        const float share = wasShown ? std::min(1.f, Time::frameTime / 0.03f) : 1;
        arrowForScroll->node->SetWorldPosition({now.x, Lerp(now.y, cardY, share)});
    }

protected:
    ResearchCenterObjectModel* centre() const { return As<ResearchCenterObjectModel>(target); }
    // The cast to a reference throws if the window was opened with another kind of model.
    ResearchWindowModel& researchWindowModel() const { return dynamic_cast<ResearchWindowModel&>(*model); }
    ResearchHandler& handler() const { return *As<ResearchHandler>(target->userData->researchHandler()); }

    void InitParameters() override {
        Listen(centre()->GetTimer(), &BaseTimer::triggerSignal, &ResearchCenterWindow::OnObjectStateChange);
        commentatorController->SetCommentatorsData(centre()->commentatorsData());
        commentatorController->DrawCommentators(true);
        // An alpha of 0 is also the sign by which SlideCommentators knows to place them out of
        // view before their first entrance.
        commentatorController->SetAlpha(0);
    }
    void RemoveTargetListeners() override {
        // The animation goes first, as its callbacks would otherwise go on to draw for a target
        // that is being let go.
        EndHideAnimation();
        // With no tab remembered, the next target's first tab is drawn at once, without a
        // transition.
        shownTab.reset();
        Tween::KillAll(commentatorController);
        commentatorController->ClearCommentators();
    }
    // InitParameters ties this to the centre's timer as well, so a trigger of the timer closes the
    // window.
    void OnObjectStateChange() override { Close(); }

    void DrawContent() override {
        DrawUpgradeButton(target->HasUpgrade());
        // The categories must be in place before either branch below, since both ask for the
        // active one.
        categoryLoader->SetItems(handler().GetCategories());
        // The requested research is taken out of the model, so a later redraw stays on the current
        // tab instead of jumping back to it.
        if (auto research = std::exchange(researchWindowModel().activeResearch, nullptr)) OpenConcreteResearch(research);
        else RenderCategory(categoryLoader->GetActiveCategory());
    }

private:
    enum class Tab { Researches, Groups };

    void OpenConcreteResearch(ResearchModel* research) {
        if (hideAnimation) return;
        // DrawResearches picks its selection from here, so this has to precede the rendering,
        // which may draw at once or after the animation.
        handler().shownResearch = research;
        categoryLoader->SetActiveItem(ResearchHandler::RESEARCH_CATEGORY);
        categoryLoader->UpdateActiveCategory();
        RenderCategory(categoryLoader->GetActiveCategory());
    }

    // A null category gives an empty title and the tab of researches.
    void RenderCategory(CategoryModelBase* category) {
        if (hideAnimation) return;
        categoryTitle->SetText(category ? category->GetButtonName() : "");
        const bool groups = category && category->name() == ResearchHandler::RESEARCH_GROUP_CATEGORY;
        const Tab tab = groups ? Tab::Groups : Tab::Researches;
        // Sends the commentators out on each change. DrawDetailedView calls them back if the
        // research it draws calls for them.
        DrawCommentator(nullptr);
        // The first drawing and a redraw of the same tab need no transition. Anything else waits
        // for the hide animation to complete.
        if (!shownTab || shownTab == tab) return DrawCategory(tab);
        categoryLoader->SetIsCategoryChangeBlocked(true);
        PlayHideAnim();
        hideAnimation->OnComplete([this, tab] {
            // Cleared first, so that EndHideAnimation does not kill the sequence whose completion
            // is running, and so that RenderCategory accepts changes again.
            hideAnimation = nullptr;
            EndHideAnimation();
            DrawCategory(tab);
        });
    }

    // The column of the one tab widens into the sheet of the other, and back.
    void PlayHideAnim() {
        // Both directions take 0.3 s to clear the old tab and 0.5 s to change the width. The
        // leaving list is emptied first, so the sheet changes its width without cards on it.
        const bool widens = shownTab == Tab::Researches;
        hideAnimation = New<Sequence>();
        if (widens) {
            researchScrollLoader->SetData({});
            researchScrollLoader->RemoveItems();
            hideAnimation->Append(Animate::Fade(detailedItem->canvasGroup(), 0, 0.3f));
        } else {
            researchGroupScroll->SetData({});
            researchGroupScroll->RemoveItems();
            hideAnimation->AppendPause(0.3f);
        }
        // On the way from researches to groups this swaps the faded column for the empty group
        // sheet, which then does the widening. On the way back both are already in this state.
        hideAnimation->Call([this] {
            researchCategoryItem->SetActive(false);
            researchGroupScroll->SetVisible(true);
        });
        // The part of the content that the column leaves free. With a content of 1000 and a column
        // of 300 the inset runs from 700 to 0 when widening, and from 0 to 700 when narrowing.
        const float rest = researchContent->size().x - column->Need<SizeHint>()->preferred.x;
        hideAnimation->Append(Tween::Run(0.5f, {}, [this, widens, rest](float share) {
            researchGroupScroll->node->Fill(0, 0, rest * (widens ? 1 - share : share), 0);
        }));
    }

    // Puts back all that the animation may have left halfway: the sheet's inset, the alpha of the
    // details and the block on the categories. It may be called with no animation running, as
    // RemoveTargetListeners does.
    void EndHideAnimation() {
        if (hideAnimation) std::exchange(hideAnimation, nullptr)->Kill();
        researchGroupScroll->node->Fill();
        detailedItem->SetAlpha(1);
        categoryLoader->SetIsCategoryChangeBlocked(false);
    }

    void DrawCategory(Tab tab) {
        shownTab = tab;
        researchCategoryItem->SetActive(tab == Tab::Researches);
        researchGroupScroll->SetVisible(tab == Tab::Groups);
        if (tab == Tab::Researches) return DrawResearches();
        researchGroupScroll->Fill("research_group_list_item", handler().GetResearchGroups(target->libraryId()));
    }

    void DrawResearches() {
        const auto researches = handler().GetResearchModels(target->libraryId());
        researchScrollLoader->Fill("research-scroll-item", researches);
        detailedItem->SetVisible(!researches.empty());
        // Leaves before front() below, which needs at least one element.
        if (researches.empty()) return;
        // The last shown research may belong to another centre, so it counts only if it is in this
        // list. Otherwise the first one is shown.
        ResearchModel* shown = std::ranges::count(researches, handler().shownResearch) ? handler().shownResearch.get() : researches.front().get();
        // Comes after Fill, so that the new cards get their mark, and it draws the details through
        // the signal connected in Init.
        researchScrollLoader->SelectResearch(shown);
        researchScrollLoader->ShowConcreteItem(shown, {}, false);
    }

    void DrawDetailedView(ResearchModel* research) {
        handler().shownResearch = research;
        // The pointer flag is used up by the first drawing, so choosing another research does not
        // bring the pointer back.
        detailedItem->DrawView(centre(), research, std::exchange(researchWindowModel().showArrowPointer, false));
        DrawCommentator(research);
    }

    // They come in for a research that is running or done.
    void DrawCommentator(const ResearchModel* research) {
        const bool speaks = research && (research->completed || research->researchInProgress);
        SlideCommentators(speaks);
        commentatorController->SetHitAreaEnabled(speaks);
        commentatorController->HideComments();
        if (speaks) commentatorController->ShowActionComment(research->completed ? "completed_research_comment" : "duration_research_comment");
    }

    // By its pivot, for the window's layout keeps its place.
    void SlideCommentators(bool in) {
        SceneObject* cast = commentatorController->node;
        // The pivot is a share of the width, so 1000 units are turned into one: a width of 400
        // gives 2.5. The lower bound of 1 avoids dividing by zero before the layout has given a
        // size.
        const float hidden = 1000 / std::max(1.f, cast->size().x);
        // Only a fully hidden cast is put at the start. One caught in the middle of a slide goes
        // on from where it is.
        if (commentatorController->alpha() == 0) cast->SetPivot({hidden, 0});
        if (in) commentatorController->SetAlpha(1);
        Tween::KillAll(commentatorController);
        const auto now = [cast] { return cast->pivot().x; };
        // The start is read from the current pivot, and the controller is set as target so that
        // KillAll finds this tween. On the way out the alpha falls to 0 at the end, which keeps
        // the cast visible while it slides.
        Tween::To(now, [cast](float value) { cast->SetPivot({value, 0}); }, in ? 0 : hidden, in ? 0.5f : 0.2f)
            ->SetTarget(commentatorController)
            ->OnComplete([this, in] { commentatorController->SetAlpha(in ? 1 : 0); });
    }

    std::optional<Tab> shownTab;
    Ref<Sequence> hideAnimation;
    Ref<UIContainer> arrowForScroll;
    Ref<SceneObject> researchContent, researchCategoryItem, column;
    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> categoryTitle;
    Ref<ResearchScrollLoader> researchScrollLoader;
    Ref<ResearchCenterDetailedView> detailedItem;
    Ref<ResearchGroupScroll> researchGroupScroll;
    Ref<CommentatorViewController> commentatorController;
    VIEW(ResearchCenterWindow)
};
PARTS(ResearchCenterWindow, UpgradableObjectWindow, categoryLoader, categoryTitle, researchContent,
    researchCategoryItem, researchScrollLoader, detailedItem, researchGroupScroll, column, arrowForScroll,
    commentatorController)
TEMPLATE(ResearchCenterWindow, "Prefabs/Windows/ResearchCenter/ResearchCenterWindow")

class ResearchCompleteWindow : public UnlockedItemWindow {
public:
    void Init() override {
        UnlockedItemWindow::Init();
        topText->SetText(Translate("ui_research_complete_window_congratulations"));
        newItemsText->SetText(Translate("ui_discovered_new_items"));
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &ResearchCompleteWindow::Close);
    }

protected:
    void AfterModelSet() override { modelWindow = As<ReseachCompleteWindowModel>(model); }

    void DrawContent() override {
        ResearchModel* research = modelWindow->research;
        contextImage->SetContextImage(modelWindow->locationUrl);
        researchItemContainer->DestroyChildren();
        auto* card = As<ScrollResearchGroupItem>(research->Render("research-group-scroll-item"));
        card->node->SetParent(researchItemContainer);
        card->node->Fill();
        // Set before DrawItem, so that the card serves here as a plain picture, without news or
        // clicks.
        card->announcesNews = false;
        card->clickEventEnabled = false;
        card->DrawItem();
        researchTitle->SetText(research->title());
        DrawRewards({modelWindow->rewards.begin(), modelWindow->rewards.end()});
        newItemsText->SetVisible(!research->rewardModels.empty());
        // Three rewards still go to the big items, and four go to the grid. Just the chosen loader
        // is filled.
        const bool many = research->rewardModels.size() > 3;
        unlockedWaresGridLoader->SetVisible(many);
        unlockedBigWaresLoader->SetVisible(!many);
        if (many) unlockedWaresGridLoader->Fill("research_unlocked-item", research->rewardModels);
        else unlockedBigWaresLoader->Fill("research_unlocked-item-big", research->rewardModels);
    }

    void AfterRemovedFromStage() override {
        // Taking the model out of the field means the rewards are handed over once, even if the
        // window is removed again. Nothing happens if no model was set.
        if (auto closed = std::exchange(modelWindow, nullptr)) closed->getRewardsCommand->GetRewards(closed->rewards);
    }

private:
    Ref<SceneObject> completeContent, researchItemContainer;
    Ref<TextField> topText, researchTitle, newItemsText;
    Ref<ItemLoader::ScrollableItemLoader> unlockedWaresGridLoader, unlockedBigWaresLoader;
    Ref<ButtonSimpleWithLabel> okButton;
    Ref<ReseachCompleteWindowModel> modelWindow;
    VIEW(ResearchCompleteWindow)
};
PARTS(ResearchCompleteWindow, UnlockedItemWindow, completeContent, researchItemContainer, topText, researchTitle, newItemsText,
      unlockedWaresGridLoader, unlockedBigWaresLoader, okButton)
TEMPLATE(ResearchCompleteWindow, "Prefabs/Windows/UnlockedItemWindow/ResearchCompleteWindow")
}
