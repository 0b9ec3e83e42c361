/*
 * Runs the loading screen: a progress bar, a message with moving dots, the user's id and the
 * buttons. The model's signals reach the controller, which calls the view; presses travel back
 * through the view's own signals to the controller and on to the model. When the model asks for
 * the start, the bar fades out first, then the buttons bounce in, and then the shine runs. Hiding
 * the screen stops these animations and restores the state that the next showing starts from.
 */
#include "app/shell/PreloaderView.h"
#include "app/base/PreloaderModel.h"
#include "app/shell/PreloaderScenery.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/DeviceUtils.h"
#include "foundation/LanguageUtil.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/Effects.h"

PARTS(PreloaderView, UIComponent, textFieldLabel, textFieldDots, textFieldUserId, textFieldVersion, progressFill,
      progressFillMask, _buttonsContainer, progressContainer, _playButton, _playButtonShine, containerUserId,
      buttonCopyUserId, supportButton, _backgroundAnimation)

void PreloaderView::OnCreate() {
    UIComponent::OnCreate();
    textFieldVersion->SetText(VersionInfo::Load().Text());
    // The size at creation counts as 100 percent, so it has to be read before SetPercentage is
    // called.
    _fullSize = progressFill->size();
    textFieldLabel->SetText("");
    textFieldDots->SetText("");
    buttonCopyUserId->OnButtonClickSignal.Add(this, &PreloaderView::OnCopyUserIdButtonClick);
    supportButton->OnButtonClickSignal.Add(this, &PreloaderView::OnSupportButtonClick);
    _playButton->OnButtonClickSignal.Add(this, &PreloaderView::OnPlayButtonClick);
    _playButton->SetLabelText(PreloaderTranslator::Translate("ui_btn_play"));
}

void PreloaderView::OnDestroy() {
    // The interval calls back into this view, so it is stopped before the base class takes the
    // view down.
    StopDots();
    UIComponent::OnDestroy();
}

void PreloaderView::OnShowPreloader() {
    SetVisible(true);
    SetPercentage(0);
    _backgroundAnimation->SetEnabled(true);
}

// Undoes what HideProgress and OnRequestStartInput have changed. Tweens are killed before the
// values are set, or a running one would overwrite them.
void PreloaderView::OnHidePreloader() {
    StopDots();
    _backgroundAnimation->SetEnabled(false);
    Tween::KillAll(progressContainer);
    progressContainer->SetAlpha(1);
    Tween::KillAll(_buttonsContainer);
    _buttonsContainer->SetActive(false);
    _buttonsContainer->SetScale(0);
    _playButtonShine->SetEnabled(false);
    SetVisible(false);
}

// Resizes the mask, not the fill itself. Value is in percent and isn't clamped: 25 of a full width
// of 400 gives 100. The earlier tween is killed so that two don't pull at the same size when
// progress comes quickly.
void PreloaderView::SetPercentage(float value) {
    Tween::KillAll(progressFillMask);
    Animate::Size(progressFillMask, {_fullSize.x * value / 100, _fullSize.y}, 0.3f);
}

void PreloaderView::StopDots() {
    if (dotsInterval) Ticker::ClearInterval(*dotsInterval);
    // Forgetting the id makes a second call harmless, and SetMessage, OnHidePreloader and
    // OnDestroy can call this without asking whether dots are running.
    dotsInterval.reset();
}

void PreloaderView::SetMessage(const std::string& value, bool drawDots) {
    label = value;
    // Must come before a new interval is set, or the id of the old one would be overwritten and it
    // could no longer be stopped.
    StopDots();
    dotCount = 0;
    textFieldDots->SetText("");
    if (drawDots) dotsInterval = Ticker::SetInterval(this, [this] { AddDots(); }, 500);
    textFieldLabel->SetText(label);
}

void PreloaderView::AddDots() {
    // Runs through 0, 1, 2, 3 and back to 0 dots.
    dotCount = (dotCount + 1) % 4;
    textFieldDots->SetText(std::string(static_cast<size_t>(dotCount), '.'));
}

void PreloaderView::ShowUerId(const std::string& value) {
    // Kept without the prefix, as this is what the copy button puts on the clipboard.
    userId = value;
    containerUserId->SetVisible(true);
    textFieldUserId->SetText("ID: " + value);
}

// Hands out the tween so that a caller can wait for its end, as OnRequestStartInput does. The
// alpha goes back to 1 first, so a repeated call fades from the full bar again.
Tween* PreloaderView::HideProgress() {
    Tween::KillAll(progressContainer);
    progressContainer->SetAlpha(1);
    return Animate::Fade(progressContainer.get(), 0, 0.5f);
}

void PreloaderView::OnRequestStartInput() {
    HideProgress()->OnComplete([this] {
        // OnHidePreloader leaves the buttons inactive and at scale 0, so they are activated before
        // they grow to 1.05, shrink to 0.9 and settle at 1.
        SceneObject* buttons = _buttonsContainer;
        buttons->SetActive(true);
        New<Sequence>()
            ->Append(Animate::Scale(buttons, 1.05f, 0.2f))
            ->Append(Animate::Scale(buttons, 0.9f, 0.2f))
            ->Append(Animate::Scale(buttons, 1, 0.2f))
            ->SetTarget(buttons)
            ->OnComplete([this] { AnimateButtons(); });
    });
}

void PreloaderView::AnimateButtons() {
    _playButtonShine->SetEnabled(true);
    _playButtonShine->Play(true, 5);
}

void PreloaderView::OnCopyUserIdButtonClick() { Clipboard::CopyToClipboard(userId); }

PreloaderViewController::PreloaderViewController(SceneObject* container, PreloaderModel* model)
    : _preloaderModel(model) {
    // The view has to exist before the listeners are added, since its signals are among them.
    preloader = PrefabUtil::GetPrefabInstance<PreloaderView>("Prefabs/Preloader/PreloaderView", container);
    SubscribeListeners();
}

void PreloaderViewController::SubscribeListeners() {
    preloader->OnStartInputSignal.Add(this, &PreloaderViewController::OnStartInput);
    preloader->OnOpenSupportSignal.Add(this, &PreloaderViewController::OnOpenSupport);
    _preloaderModel->showPreloaderSignal.Add(this, &PreloaderViewController::ShowPreloader);
    _preloaderModel->OnHidePreloaderSignal.Add(this, &PreloaderViewController::HidePreloader);
    _preloaderModel->hideProgressSignal.Add(this, &PreloaderViewController::HideProgress);
    _preloaderModel->changePreloadProgress.Add(this, &PreloaderViewController::SetProgress);
    _preloaderModel->changeTextSignal.Add(this, &PreloaderViewController::SetText);
    _preloaderModel->showUserIdSignal.Add(this, &PreloaderViewController::ShowUserId);
    _preloaderModel->OnRequestStartInputSignal.Add(this, &PreloaderViewController::OnRequestStartInput);
}

void PreloaderViewController::OnStartInput() { _preloaderModel->OnStartInput(); }
void PreloaderViewController::OnOpenSupport() { _preloaderModel->OnOpenSupport(); }
void PreloaderViewController::HideProgress() { preloader->HideProgress(); }
