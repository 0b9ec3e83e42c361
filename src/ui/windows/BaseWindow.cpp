/*
 * Carries a window view through its life. Init finds the config by type, SetModel subscribes to
 * the model, DrawWindow draws content, header and close button, and OnAddedToStage and
 * OnRemovedFromStage add and remove the button handlers. DrawWindow needs a model, so SetModel
 * comes before it. WindowFrame enlarges the reference size of its canvas when the content outgrows
 * the screen, and ScreenFollower repeats that fit after the screen changes size.
 */
#include "ui/windows/BaseWindow.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "ui/lists/PagedItemLoader.h"
#include "ui/windows/WindowHeaders.h"

PARTS(BaseWindow, UIComponent, frame, HEAD, tutorialButton, OPTIONAL, upgradeButton)
PARTS(WindowFrame, Component, transformContent, textField, buttonClose, WithHeader, WithFooter, OPTIONAL,
      transformBackground)
PARTS(FramelessWindow, BaseWindow)
WINDOW(FramelessWindow, "frameless", "FramelessWindow/FramelessWindow")

FadeGroup* BaseWindow::CanvasGroup() const { return frame->canvasGroup; }
int BaseWindow::SortingOrder() const { return frame->canvas->order; }
void BaseWindow::SetSortingOrder(int value) { frame->canvas->order = value; }
WindowHeaderBase* BaseWindow::Header() const {
    if (!layoutComponents) return nullptr;
    return layoutComponents->header;
}
// Needs layoutComponents, which stays null after OnCreate when the view has none; FramelessWindow
// adds one before it calls this.
void BaseWindow::SetHeader(WindowHeaderBase* value) { layoutComponents->header = value; }
bool BaseWindow::HasTutorial() const { return config && config->HasTutorial(); }
const ISoundActionData* BaseWindow::GetOpenWindowSoundData() const {
    return config ? config->GetSoundActionData("open") : nullptr;
}
const ISoundActionData* BaseWindow::GetCloseWindowSoundData() const {
    return config ? config->GetSoundActionData("close") : nullptr;
}

void BaseWindow::OnCreate() {
    UIComponent::OnCreate();
    layoutComponents = node->GetBelow<LayoutComponentsWindow>();
    alignmentComponent = node->GetBelow<OffsetToggleComponent>();
}

void BaseWindow::Init() {
    // The type has to be set before Init, since it picks the config. Without a config there is no
    // tutorial and no open or close sound.
    config = Library::Instance().GetWindowConfig(type);
    if (tutorialButton) tutorialButton->SetVisible(HasTutorial());
    InitHeader();
    frame->ScaleToScreenSize();
}

void BaseWindow::SetModel(WindowBaseModel* value) {
    // A model that this view has shown before must not close the next one's window.
    if (model && model != value) model->needCloseSignal.Remove(this, &BaseWindow::CloseButtonClickHandler);
    model = value;
    model->needCloseSignal.Add(this, &BaseWindow::CloseButtonClickHandler);
    model->updateViewSignal.Add(this, &BaseWindow::OnUpdateView);
    AfterModelSet();
}

void BaseWindow::DrawWindow() {
    DrawContent();
    DrawHeader();
    DrawCloseButton();
}

void BaseWindow::SetHeaderText(const std::string& text) {
    if (frame->textField) frame->textField->SetText(text);
}
void BaseWindow::DrawCloseButton() {
    if (frame->buttonClose) frame->buttonClose->SetVisible(model->canClose);
}

void BaseWindow::BeforeClose() {
    // FocusIn acts only while this flag is set, so a closing window gets no OnFocusIn.
    CanBeFocused = false;
    HelperController::HideHelper(true);
}

void BaseWindow::OnAddedToStage() {
    // Lets the next OnRemovedFromStage do its work; left at true, the handlers of this showing
    // would stay.
    RemoveFromStageHandled = false;
    if (model) model->OnWidowOpen();
    if (tutorialButton) tutorialButton->OnButtonClickSignal.Add(this, &BaseWindow::TutorialButtonClickHandler);
    AfterAddedToStage();
    if (frame->buttonClose) frame->buttonClose->OnButtonClickSignal.Add(this, &BaseWindow::CloseButtonClickHandler);
}

void BaseWindow::OnRemovedFromStage() {
    // OnDestroy calls this too, so the flag makes a second call after the same showing return at
    // once. Otherwise OnWindowClose would reach the model twice.
    if (std::exchange(RemoveFromStageHandled, true) || !model) return;
    if (tutorialButton) tutorialButton->OnButtonClickSignal.Remove(this, &BaseWindow::TutorialButtonClickHandler);
    model->OnWindowClose();
    model->updateViewSignal.Remove(this, &BaseWindow::OnUpdateView);
    AfterRemovedFromStage();
    if (frame->buttonClose) frame->buttonClose->OnButtonClickSignal.Remove(this, &BaseWindow::CloseButtonClickHandler);
}

void BaseWindow::OnDisable() {
    UIComponent::OnDisable();
    if (model) model->closeSignal.Invoke();
}

void BaseWindow::AddSubjects(About& about) const {
    if (model) about.Add(model->about.subjects());
}

void BaseWindow::Offset(bool show) {
    if (alignmentComponent) alignmentComponent->SetOffset(show);
}

void BaseWindow::ShowTutorial() {
    model->tutorialSignal.Invoke(config ? config->GetTutorial() : nullptr, GetTutorialTag());
}

void BaseWindow::FocusOut() {
    CanBeFocused = true;
    OnFocusOut();
}

void BaseWindow::FocusIn() {
    // Only the first FocusIn after a FocusOut reaches OnFocusIn: the exchange clears the flag, so
    // a repeat does nothing.
    if (std::exchange(CanBeFocused, false)) OnFocusIn();
}

void FramelessWindow::InitHeader() {
    if (!layoutComponents) layoutComponents = frame->transformContent->Add<LayoutComponentsWindow>();
    SetHeader(PrefabUtil::GetPrefabInstance<WindowHeaderBase>("Prefabs/View/RewardHeader", layoutComponents->node));
}

void FramelessWindow::SetHeaderText(const std::string& text) {
    if (Header()) Header()->SetHeaderText(text);
    else BaseWindow::SetHeaderText(text);
}

namespace {
// A player may change the game's size while a window is open.
class ScreenFollower : public Component {
public:
    void Follow(WindowFrame* window) {
        frame = window;
        // Taken before the first ScaleToScreenSize, which may overwrite both values; OnFrame goes
        // back to them before each new fit.
        referenceSize = window->canvasScaler->referenceSize;
        match = window->canvasScaler->match;
        screen = Device::screenSize;
    }
    void OnFrame() override {
        if (!frame || screen == Device::screenSize) return;
        screen = Device::screenSize;
        // Without this a fit made for a small screen would stay after the screen grew, since
        // ScaleToScreenSize changes nothing when the content fits.
        frame->canvasScaler->referenceSize = referenceSize;
        frame->canvasScaler->match = match;
        frame->canvasScaler->Apply();
        Layout::Now(frame->node);  // the window has to find its new width first
        frame->ScaleToScreenSize();
    }

private:
    WindowFrame* frame = nullptr;
    Vec2 referenceSize, screen;
    float match = 0;
    VIEW(ScreenFollower)
};
}  // namespace
PARTS(ScreenFollower, Component)

void WindowFrame::OnCreate() {
    canvas = node->Need<Canvas>();
    canvasScaler = node->Need<CanvasFit>();
    node->Add<ScreenFollower>()->Follow(this);
    canvasGroup = node->Need<FadeGroup>();
    if (!transformBackground) return;
    // A footer raises the lower margin from 34 to 114, and a header does the same to the upper
    // one; the sides stay at 34.
    transformBackground->SetOffsets(WithFooter ? OffsetMinFooter : OffsetMin, WithHeader ? OffsetMaxHeader : OffsetMax);
}

// A content larger than the screen gets a scale of its own.
void WindowFrame::ScaleToScreenSize() {
    if (!transformContent || Device::screenSize.x <= 0) return;
    constexpr float roomForCloseButton = 80;
    const Vec2 content = transformContent->size() + Vec2{roomForCloseButton, 0};
    // The shares of the screen that the content takes at the present scale. Content of 1920 by 900
    // at factor 1 on a screen of 1600 by 1000 gives (1920 + 80) / 1600 = 1.25 and 900 / 1000 =
    // 0.9, so the reference width becomes 2000 and match 0.
    const float scale = canvasScaler->factor(), wide = content.x * scale / Device::screenSize.x,
                high = content.y * scale / Device::screenSize.y;
    if (wide >= 1 && wide > high) {
        canvasScaler->referenceSize.x = content.x;
        canvasScaler->match = 0;
    } else if (high >= 1 && high > wide) {
        canvasScaler->referenceSize.y = content.y;
        canvasScaler->match = 1;
    } else return;
    canvasScaler->Apply();
}
