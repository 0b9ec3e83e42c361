/*
 * Shows a tutorial as a row of slides, one at a time, with a picture, two texts and marks on the
 * picture. The model gives the slides and the index to start at; DrawContent sets up the
 * pagination and DrawSlide paints what _currentSlideIndex points to. Taps and swipes go through
 * Turn, which checks the range, while the pagination comes in through ShowPage. Before the last
 * slide the close and confirm buttons are hidden and a blocker is active; on the last one a
 * further tap brings a notification, and the confirm button leads to the close handler.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/Tutorials.h"
#include "data/library/Library.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/tutorial/TutorialService.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/SwipeHandler.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/Pagination.h"
#include "ui/windows/BaseWindow.h"

namespace {
// A light or a small picture that points something out on a slide.
class TutorialDecoration : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        shineView->node->SetSizeDelta({220, 220});
        image->node->SetSizeDelta({140, 140});
        SetDecorationInactive();
    }
    // There is one light and one picture, so among several decorations of the same kind the last
    // one sets the place: two shines at x 10 and x 50 leave a single light at 50. Both are hidden
    // first, or a slide without decorations would keep the marks of the slide before.
    void DrawDecoration(const std::vector<RawTutorialDecorationData>& decorations) {
        SetDecorationInactive();
        for (auto& decoration : decorations) {
            const bool shine = decoration.type == "shine";
            if (!shine && decoration.file_id)
                image->LoadImage(Library::Instance().GetFileUrl(*decoration.file_id)).Forget();
            SceneObject* shown = shine ? shineView->node : image->node;
            shown->SetActive(true);
            shown->SetAnchoredPosition({static_cast<float>(decoration.x), static_cast<float>(decoration.y)});
        }
    }
    void SetDecorationInactive() {
        shineView->node->SetActive(false);
        image->SetVisible(false);
    }
    Ref<GlowView> shineView;
    Ref<ImageLoader> image;
    VIEW(TutorialDecoration)
};
PARTS(TutorialDecoration, UIComponent, shineView, image)

// A picture book: a tap or a swipe turns the page, and the last page closes it.
class TutorialWindow : public BaseWindow {
public:
    void OnCreate() override {
        BaseWindow::OnCreate();
        // The parts below are made once; a topDescription that is already there means that the
        // window has them.
        if (topDescription) return;
        auto* column = content->Need<Column>();
        column->padding = {40, 24, 40, 28};
        column->spacing = {0, 18};
        column->align = {0.5f, 0.5f};
        auto text = [this](const char* name, const char* style) {
            auto* field = Templates::Make<TextField>(name, content);
            field->SetStyle(style);
            field->ChangeTextAlignment(Align::Center);
            return field;
        };
        topDescription = text("topDescription", "heading");
        auto* middle = SceneObject::Make("middle", content);
        // The flexible size takes the room that the texts and the pagination leave over. The
        // picture and its decoration share this node, so decoration positions are relative to it.
        middle->Need<SizeHint>()->flexible = {1, 1};
        image = Templates::Make<ImageLoader>("image", middle);
        image->node->Fill();
        decoration = Templates::Make<TutorialDecoration>("decoration", middle);
        bottomDescription = text("bottomDescription", "text");
        pagination = Templates::Make<Pagination>("pagination", content);
        pagination->node->Need<SizeHint>()->preferred = {700, 48};
        backgroundButton = node->Need<Button>();  // takes every tap that no control in the window wants
        _swipeHandler = node->Need<SwipeHandler>();
        _backgroundBlocker = Templates::Copy(Templates::Load("Prefabs/Windows/TutorialBackgroundBlocker"), node);
        _backgroundBlocker->ToFirst();
    }
    void Init() override {
        BaseWindow::Init();
        confirmButton->SetLabelText(Translate("ui_tutorial_confirm_button"));
        _goOn = Templates::Make<TextField>("goOn", content);
        // The column must not give this text a row, or the slide would lose height. The anchors
        // and offsets place it instead, in a strip 60 high (from -110 to -50).
        _goOn->node->Need<SizeHint>()->ignore = true;
        _goOn->node->SetAnchors({0, 0}, {1, 0});  // below the slide, where the last one has its button
        _goOn->node->SetOffsets({0, -110}, {0, -50});
        _goOn->SetStyle("text");
        _goOn->ChangeTextAlignment(Align::Center);
        _goOn->SetText(Translate("ui_tutorial_tap_to_go_on"));
        pagination->showPageSignal.Add(this, &TutorialWindow::ShowPage);
    }
    void OnAddedToStage() override {
        BaseWindow::OnAddedToStage();
        Hear(_swipeHandler->OnSwipe, &TutorialWindow::OnSwipe);
        Hear(backgroundButton->onClick, &TutorialWindow::OnBackgroundClick);
        Hear(confirmButton->OnButtonClickSignal, &TutorialWindow::CloseButtonClickHandler);
    }
    void OnRemovedFromStage() override {
        BaseWindow::OnRemovedFromStage();
        decoration->SetDecorationInactive();
    }

    Ref<SceneObject> content;
    Ref<TextField> topDescription, bottomDescription;
    Ref<ImageLoader> image;
    Ref<Button> backgroundButton;
    Ref<ButtonSimpleWithLabel> confirmButton;
    Ref<Pagination> pagination;
    Ref<TutorialDecoration> decoration;

protected:
    void AfterModelSet() override {
        BaseWindow::AfterModelSet();
        auto* tutorial = As<TutorialWindowModel>(model);
        // Without tutorial data the slides stay empty, and DrawSlide stops before it reads one.
        if (!tutorial || !tutorial->_TutorialData) return;
        // These are plain pointers: the slides have to live for as long as the window draws them.
        _slides = tutorial->_TutorialData->slides;
        _currentSlideIndex = tutorial->GetSlideIndex();
    }
    void DrawContent() override {
        pagination->Init(last() + 1, Pagination::ROUND_TYPE, true, false);
        pagination->InitPagination(last() + 1, 1, content->size().x, content->size().y, false);
        DrawSlide();
    }
    // DrawSlide calls this again at a page turn, because the answer depends on the slide. A frame
    // may have no close button.
    void DrawCloseButton() override {
        if (frame->buttonClose) frame->buttonClose->SetVisible(IsLastSlide());
    }

private:
    // With no slides this is -1, so index 0 already counts as the last slide and the closing
    // buttons are shown.
    int last() const { return static_cast<int>(_slides.size()) - 1; }
    bool IsLastSlide() const { return _currentSlideIndex >= last(); }
    void OnSwipe(SwipeDirection direction) {
        if (direction == SwipeDirection::Left) Turn(1);
        if (direction == SwipeDirection::Right) Turn(-1);
    }
    void OnBackgroundClick() {
        // A swipe can end as a click on the background too; without this check one gesture could
        // turn the page twice.
        if (!_swipeHandler->IsSwiping) Turn(1);
    }
    // Keeps the index in range. With three slides and index 2, a step of 1 wants 3, which is past
    // last() = 2, so the slide stays and the player is told that it is the last page.
    void Turn(int step) {
        const int wanted = _currentSlideIndex + step;
        if (wanted >= 0 && wanted <= last()) return ShowSlide(wanted);
        IUserData::current->uiModel()->ShowInfoNotification(
            Translate(step > 0 ? "ui_last_page_notification" : "ui_first_page_notification"));
    }
    // Pages count from 1 and slides from 0, so page 3 is index 2. The number must lie between 1
    // and last() + 1.
    void ShowPage(int number) { ShowSlide(number - 1); }
    void ShowSlide(int index) {
        _currentSlideIndex = index;
        DrawSlide();
    }
    void DrawSlide() {
        DrawCloseButton();
        ShowInItsRoom(confirmButton->node, IsLastSlide());
        ShowInItsRoom(pagination->node, !IsLastSlide());
        _goOn->SetVisible(!IsLastSlide());
        _backgroundBlocker->SetActive(!IsLastSlide());
        // With one slide or none there is nothing to page through, so the pagination is hidden
        // whatever its alpha is.
        pagination->SetVisible(last() > 0);
        pagination->SetCurrentPageNumber(_currentSlideIndex + 1);
        // The buttons are set before this return, so that a window without slides can still be
        // closed.
        if (_slides.empty()) return;
        const TutorialSlideData& slide = *_slides[static_cast<size_t>(_currentSlideIndex)];
        topDescription->SetText(slide.topDescription);
        bottomDescription->SetText(slide.bottomDescription);
        // Nobody waits for the load, so the old picture is cleared first; otherwise it could stand
        // beside the new texts until the new one arrives.
        image->ClearImage();
        image->LoadImage(slide.imageUrl).Forget();
        decoration->DrawDecoration(slide.decorations);
        // The parts appear in turn: a fade lasts 0.4 after its delay, so the heading is full at
        // 0.6, the picture and its marks at 1.2 and the lower text at 1.8.
        AnimateAppearing(topDescription->node, 0.2f);
        AnimateAppearing(image->node, 0.8f);
        AnimateAppearing(decoration->node, 0.8f);
        AnimateAppearing(bottomDescription->node, 1.4f);
    }
    // What is hidden keeps its room, so that the picture keeps its size.
    static void ShowInItsRoom(SceneObject* view, bool shown) {
        // Alpha 0 alone would leave an unseen button that still takes taps, so rays and
        // interaction are switched along with it.
        auto* group = view->Need<FadeGroup>();
        group->SetAlpha(shown ? 1.f : 0.f);
        group->blocksRays = group->interactable = shown;
    }
    static void AnimateAppearing(SceneObject* view, float delay) {
        auto* group = view->Need<FadeGroup>();
        // After a quick page turn the fades of the slide before may still run or wait; left alive,
        // they would work against the new fade from 0.
        Tween::KillAll(group);
        group->SetAlpha(0);
        Animate::Fade(group, 1, 0.4f)->SetDelay(delay);
    }

    std::vector<TutorialSlideData*> _slides;
    int _currentSlideIndex = 0;
    Ref<SwipeHandler> _swipeHandler;
    Ref<SceneObject> _backgroundBlocker;  // over the whole screen: a tap beside the window would close it for good
    Ref<TextField> _goOn;
    VIEW(TutorialWindow)
};
PARTS(TutorialWindow, BaseWindow, content, confirmButton)
WINDOW(TutorialWindow, "tutorial", "TutorialWindow")
}  // namespace
