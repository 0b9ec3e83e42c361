/*
 * Shows a story dialog as a window whose content is a layout made and kept by its model.
 * DrawWindow takes that layout, listens to its closeSignal and has it draw the slides and move in.
 * Signals of the slide loader come back through the layout: a choice moves the footer, a review is
 * logged, and a request to close climbs to the window, which plays the closing animation before it
 * calls Close.
 */
#include "features/quests/story/DialogWindow.h"
#include "app/base/Translator.h"
#include "data/quests/Dialogs.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/story/DialogLoader.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/windows/WindowModels.h"

PARTS(DialogWindowLayout, UIComponent, dialogHeaderRectTransform, dialogFooterRectTransform, dialogSlotsCanvasGroup,
      dialogBubbleCanvasGroup, buttonRepeat, buttonSkip, dialogLoader, dialogHeaderHideY, dialogHeaderShowY,
      dialogHeaderTransitionTime, dialogFooterHideY, dialogFooterShowY, dialogFooterOpionsY, dialogFooterTransitionTime,
      dialogSlotsHideAlpha, dialogSlotsShowAlpha, dialogSlotsAlphaTransitionTime)
PARTS(OptionDialogWindowLayout, DialogWindowLayout)
PARTS(DialogWindow, BaseWindow, content)
TEMPLATE(DialogWindowLayout, "Prefabs/Windows/Dialog/DialogWindowLayout")
TEMPLATE(OptionDialogWindowLayout, "Prefabs/Windows/Dialog/OptionDialogWindowLayout")
WINDOW(DialogWindow, "dialog", "DialogWindow")

// The model's layout

DialogWindowLayout* DialogWindowModel::GetLayout() {
    // Made on first use and then kept, so drawing the same model again reuses one layout and its
    // connections.
    if (!layout) layout = CreateLayout();
    return layout;
}

template<class T>
static T* MakeLayout(const char* path, DialogWindowModel* model) {
    T* made = PrefabUtil::GetPrefabInstance<T>(path);
    made->Init(model);
    return made;
}
DialogWindowLayout* DialogWindowModel::CreateLayout() {
    return MakeLayout<DialogWindowLayout>("Prefabs/Windows/Dialog/DialogWindowLayout", this);
}
DialogWindowLayout* OptionDialogWindowModel::CreateLayout() {
    // The layout's Init reads the model's condition, which is set by then because GetLayout makes
    // the layout on demand, after construction.
    return MakeLayout<OptionDialogWindowLayout>("Prefabs/Windows/Dialog/OptionDialogWindowLayout", this);
}

OptionDialogWindowModel::OptionDialogWindowModel(const DialogData* data, IDialogModel* dialogModel,
                                                 ConditionQuestChooseOptionModel* condition)
    : DialogWindowModel(data, dialogModel), condition(condition) {
    about.Add(condition);
}

// The window

void DialogWindow::DrawWindow() {
    DialogWindowLayout* wanted = As<DialogWindowModel>(model)->GetLayout();
    content->AddChild(wanted->node);
    // The layout already on show isn't connected twice. When another replaces it, the old one is
    // disconnected before its node is destroyed.
    if (layout != wanted) {
        if (layout) {
            layout->closeSignal.Remove(this, &DialogWindow::CloseButtonClick);
            layout->node->Destroy();
        }
        layout = wanted;
        layout->closeSignal.Add(this, &DialogWindow::CloseButtonClick);
    }
    layout->DrawLayout();
}

void DialogWindow::CloseButtonClick() {
    // Close waits for the end of the animation. A repeated call is dropped in SetClosedState, so
    // quick taps end in one Close.
    layout->SetClosedState([this] { Close(); });
}

// The layout

void DialogWindowLayout::Init(DialogWindowModel* value) {
    Init();
    model = value;
    dialogLoader->Init(nullptr);
    // Called directly to set buttons and footer to the state without answers, since chooseSignal
    // isn't connected yet.
    OnChooseSignal(false);
    dialogLoader->closeSignal.Add(this, &DialogWindowLayout::OnPlayerClose);
    dialogLoader->reviewSignal.Add(this, &DialogWindowLayout::OnReview);
    dialogLoader->chooseSignal.Add(this, &DialogWindowLayout::OnChooseSignal);
    buttonRepeat->OnButtonClickSignal.Add(dialogLoader.get(), &DialogLoader::OnReviewButtonClick);
    buttonSkip->OnButtonClickSignal.Add(dialogLoader.get(), &DialogLoader::OnSkipButtonClick);
}

void OptionDialogWindowLayout::Init(DialogWindowModel* value) {
    DialogWindowLayout::Init(value);
    // The base call gives the loader a null condition, so the real one has to follow it.
    dialogLoader->Init(As<OptionDialogWindowModel>(value)->condition);
}

void DialogWindowLayout::OnReview() { model->LogReviewed(); }

// Each page begins with it. A question isn't passed over, but who can pay no answer may come back later.
void DialogWindowLayout::OnChooseSignal(bool enabled) {
    buttonRepeat->SetVisible(dialogLoader->pageIndex > 0);
    // CanAnswer is asked only while answers are shown. If one can be paid, !true || !true is false
    // and the button hides.
    buttonSkip->SetVisible(!enabled || !dialogLoader->CanAnswer());
    SetOptionsState(enabled);
}

void DialogWindowLayout::DrawLayout() {
    // Checked outside the try block, so this error keeps its type, while faults from the loader
    // come out as runtime_error with context added.
    if (!model->dialogData) throw std::invalid_argument("DialogWindow. Can't draw dialog with null data.");
    try {
        dialogLoader->InitSlides(model->dialogData->slides);
        dialogLoader->DrawLoader();
    } catch (const std::exception& fault) {
        throw std::runtime_error(std::string("DialogWindow. Error on drawing slides in loader: ") + fault.what());
    }
    buttonRepeat->SetLabelText(Translate("ui_btn_repeat"));
    buttonSkip->SetLabelText(Translate("ui_btn_skip"));
    // Comes after the slides because it reads offersAnswers, which chooseSignal may have changed
    // while they were drawn.
    SetOpenState();
}

namespace {
void PutAtY(SceneObject* node, int y) { node->SetAnchoredPosition({0, static_cast<float>(y)}); }
Tween* MoveToY(SceneObject* node, int y, float seconds) {
    return Animate::MoveY(node, static_cast<float>(y), seconds, Space::Anchored);
}
}  // namespace

// With the default values the footer rises from -510 to -160, or to 0 when answers are offered, in
// 0.15 s. Then the bubble appears, the header drops from 140 to -10 in 0.1 s, and the slots appear
// last. Clearing closing lets a kept layout be closed again.
void DialogWindowLayout::SetOpenState() {
    const int footerY = offersAnswers ? dialogFooterOpionsY : dialogFooterShowY;
    closing = false;
    Tween::KillAll(this);
    PutAtY(dialogHeaderRectTransform, dialogHeaderHideY);
    PutAtY(dialogFooterRectTransform, dialogFooterHideY);
    dialogBubbleCanvasGroup->SetAlpha(dialogSlotsHideAlpha);
    dialogSlotsCanvasGroup->SetAlpha(dialogSlotsHideAlpha);
    New<Sequence>()
        ->Append(MoveToY(dialogFooterRectTransform, footerY, dialogFooterTransitionTime))
        ->Call([this] { dialogBubbleCanvasGroup->SetAlpha(dialogSlotsShowAlpha); })
        ->Append(
            MoveToY(dialogHeaderRectTransform, dialogHeaderShowY, dialogHeaderTransitionTime)->SetEase(Ease::OutBack))
        ->Call([this] { dialogSlotsCanvasGroup->SetAlpha(dialogSlotsShowAlpha); })
        ->SetTarget(this);
}

void DialogWindowLayout::SetOptionsState(bool enabled) {
    offersAnswers = enabled;
    SceneObject* footer = dialogFooterRectTransform;
    FadeGroup* options = dialogLoader->chooseOptionsCanvasGroup;
    if (enabled) {
        MoveToY(footer, dialogFooterOpionsY, dialogFooterTransitionTime)->OnComplete([this, options] {
            Animate::Fade(options, 1, dialogSlotsAlphaTransitionTime);
        });
    } else if (footer->anchoredPosition().y > static_cast<float>(dialogFooterShowY)) {
        // Reached when the footer stands above -160, as at 0 with answers. At -510 it is left
        // alone, so a call before opening doesn't pull a hidden footer into view.
        Animate::Fade(options, 0, dialogSlotsAlphaTransitionTime);
        MoveToY(footer, dialogFooterShowY, dialogFooterTransitionTime);
    }
}

void DialogWindowLayout::SetClosedState(std::function<void()> hideHandler) {
    // A second request while closing is ignored together with its handler. The flag stays set
    // until SetOpenState.
    if (std::exchange(closing, true)) return;
    // Stops the opening sequence, which could otherwise show the slots again during the fade. It
    // is found by the target given with SetTarget(this).
    Tween::KillAll(this);
    PutAtY(dialogHeaderRectTransform, dialogHeaderHideY);
    New<Sequence>()
        ->Append(Animate::Fade(static_cast<FadeGroup*>(dialogSlotsCanvasGroup), dialogSlotsHideAlpha,
                               dialogSlotsAlphaTransitionTime))
        ->Call([this] { dialogBubbleCanvasGroup->SetAlpha(dialogSlotsHideAlpha); })
        ->Append(MoveToY(dialogFooterRectTransform, dialogFooterHideY, dialogFooterTransitionTime))
        ->OnComplete(std::move(hideHandler))
        ->SetTarget(this);
}

// Leaving on the last page counts as a view, leaving earlier as a skip. With no slides, pageIndex
// 0 is compared with -1, so a skip is logged.
void DialogWindowLayout::BeforeClose() { dialogLoader->IsLastPage() ? model->LogView() : model->LogSkip(); }
void DialogWindowLayout::ShowNextSlide() { dialogLoader->ShowNextSlide(); }
