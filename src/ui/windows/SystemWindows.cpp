/*
 * Runs the windows that interrupt play, and the survey button. The alerts set their texts and turn
 * a press into one step: quit, hide, open support, open a page or reload. The windows for a lost
 * session and for rating look up their model at the press. The survey button uses one tween for
 * both fades; its shine and pulse start after fading in or on return to the stage, and stop when
 * it leaves. The personal maintenance notice counts down by an interval that OnDisable clears.
 */
#include "ui/windows/SystemWindows.h"
#include "app/base/LocalSetting.h"
#include "app/base/ReloadScene.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "engine/platform/Device.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Ticker.h"
#include "services/rate/RateAppHandler.h"
#include "services/support/ISupportService.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/windows/SharedWindows.h"

PARTS(EscapeWindow, AlertWindow, HeaderTextBox, MessageTextBox, ButtonApplicationEscape, ButtonWindowClose)
TEMPLATE(EscapeWindow, "Prefabs/Windows/EscapeWindow")
PARTS(BannedAccountWindow, AlertWindow, _headerTextBox, _messageLabel, _actionButton)
TEMPLATE(BannedAccountWindow, "Prefabs/Windows/BannedAccountWindow")
PARTS(MaintenancePersonalWindow, AlertWindow, headerTextBox, messageTextBox, timerView)
TEMPLATE(MaintenancePersonalWindow, "Prefabs/Windows/MaintenancePersonalWindow")

namespace {
class DisconnectedWindow : public BaseWindow {
    void Init() override {
        BaseWindow::Init();
        textMessage->SetText(Translate("ui_disconnected_window_message"));
        buttonReload->SetLabelText(Translate("ui_button_refresh"));
        // The model is looked up at the press, so the handler acts on the one the window holds
        // then, not on the one it had in Init.
        buttonReload->OnButtonClickSignal.Add(this,
                                              [this] { As<DisconnectWindowModel>(model)->HandleRefreshButtonClick(); });
    }

    Ref<TextField> textMessage;
    Ref<ButtonSimpleWithLabel> buttonReload;
    VIEW(DisconnectedWindow)
};
PARTS(DisconnectedWindow, BaseWindow, textMessage, buttonReload)
TEMPLATE(DisconnectedWindow, "Prefabs/Windows/DisconnectedWindow")

class RateAppWindow : public BaseWindow {
    void Init() override {
        BaseWindow::Init();
        acceptButton->OnButtonClickSignal.Add(this, [this] {
            // The handler learns of the choice before the window closes. Both buttons report to
            // it, so it can tell accepting from declining; closing in another way reports nothing
            // from here.
            As<RateAppWindowModel>(model)->handler->ShowRateApp();
            Close();
        });
        declineButton->OnButtonClickSignal.Add(this, [this] {
            As<RateAppWindowModel>(model)->handler->CloseRateApp();
            Close();
        });
    }
    // Texts are set at drawing and handlers in Init, so drawing again renews the words without
    // adding a second handler.
    void DrawWindow() override {
        SetHeaderText(Translate("ui_rate_app_title"));
        description->SetText(Translate("ui_rate_app_description"));
        acceptButton->SetLabelText(Translate("ui_rate_app_accept"));
        declineButton->SetLabelText(Translate("ui_rate_app_decline"));
    }

    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> declineButton, acceptButton;
    VIEW(RateAppWindow)
};
PARTS(RateAppWindow, BaseWindow, description, declineButton, acceptButton)
TEMPLATE(RateAppWindow, "Prefabs/Windows/FramelessWindow/RateAppWindow")

class NotConnectedWindow : public AlertWindow {
    void OnFirstFrame() override {
        // This title key also serves both maintenance notices, so a change to its text shows in
        // all three.
        HeaderTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
        MessageTextBox->SetText(PreloaderTranslator::Translate("not_connected_popup_message"));
        button->SetLabelText(PreloaderTranslator::Translate("not_connected_button_retry"));
        button->OnButtonClickSignal.Add(this, [] { ReloadScene::DestroyAllDontDestroyOnLoadObjects(); });
    }

    Ref<TextField> HeaderTextBox, MessageTextBox;
    Ref<ButtonSimpleWithLabel> button;
    VIEW(NotConnectedWindow)
};
PARTS(NotConnectedWindow, AlertWindow, HeaderTextBox, MessageTextBox, button)
TEMPLATE(NotConnectedWindow, "Prefabs/Windows/NotConnectedWindow")

class MaintenanceWindow : public AlertWindow {
    void OnCreate() override {
        AlertWindow::OnCreate();
        headerTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
        messageTextBox->SetText(PreloaderTranslator::Translate("maintenance_message"));
        communityButton->SetLabelText(PreloaderTranslator::Translate("ui_settings_btn_community"));
        // The address is read at the press and not when the window is created, so a setting that
        // changes in between is respected.
        communityButton->OnButtonClickSignal.Add(this, [] { Device::OpenUrl(LocalSetting::community_url()); });
    }

    Ref<TextField> headerTextBox, messageTextBox;
    Ref<ButtonSimpleWithLabel> communityButton;
    VIEW(MaintenanceWindow)
};
PARTS(MaintenanceWindow, AlertWindow, headerTextBox, messageTextBox, communityButton)
TEMPLATE(MaintenanceWindow, "Prefabs/Windows/MaintenanceWindow")
}  // namespace

void EscapeWindow::OnFirstFrame() {
    HeaderTextBox->SetText(Translate("escape_window_title"));
    MessageTextBox->SetText(Translate("escape_window_message"));
    ButtonApplicationEscape->SetLabelText(Translate("escape_window_button_escape"));
    ButtonApplicationEscape->OnButtonClickSignal.Add(this, [] { Engine::Quit(); });
    ButtonWindowClose->OnButtonClickSignal.Add(this, [this] {
        // The reference is weak and stays empty unless Init has set it; a press then does nothing.
        if (systemAlertController) systemAlertController->HideAlert();
    });
}

void BannedAccountWindow::AfterAddedToStage() {
    _headerTextBox->SetText(PreloaderTranslator::Translate("ban_window_title"));
    _messageLabel->SetText(PreloaderTranslator::Translate("ban_window_message"));
    _actionButton->SetLabelText(PreloaderTranslator::Translate("ban_window_support_button"));
    _actionButton->OnButtonClickSignal.Add(this, [this] {
        // The service is read at the press, so it may be set after the window is on stage; while
        // it is null the button has no effect.
        if (SupportService) SupportService->OpenSupport();
    });
}

PARTS(SurveyView, UIComponent, takeSurveyButton, shinyExtended, icon, animationLoopDelay)
TEMPLATE(SurveyView, "Prefabs/View/SurveyView")

void SurveyView::Init() { takeSurveyButton->SetLabelText(Translate("ui_button_take_survey")); }
// Hands out the button's own signal, so listeners are called directly and must not outlive their
// use of it.
Signal<>& SurveyView::OnTakeSurveyClickSignal() const { return takeSurveyButton->OnButtonClickSignal; }

void SurveyView::Show() {
    SetVisible(true);
    // Show and Hide share one tween. The running fade is ended first, or two would pull the same
    // alpha in opposite directions when one call follows the other within half a second.
    if (fadeTween) fadeTween->Kill();
    // The animations wait for the end of the fade, so the shine and the pulse aren't spent on a
    // button that is still half transparent.
    fadeTween = Animate::Fade(canvasGroup(), 1, 0.5f)->OnComplete([this] { StartAnimations(); });
}

// Its panel leaves the stage for every window.
void SurveyView::AfterAddedToStage() {
    // While a fade runs, its completion will decide what comes next, so nothing starts here.
    // Otherwise the animations that were stopped on leaving the stage have to be started again.
    if (!fadeTween || !fadeTween->active()) StartAnimations();
}

void SurveyView::StartAnimations() {
    // Both start together, which lets the pulse be timed by the length of the shine.
    shinyExtended->Play(true, animationLoopDelay);
    StartIconAnimation();
}

void SurveyView::Hide() {
    if (fadeTween) fadeTween->Kill();
    // Visibility goes only after the fade is done; switching it off at once would cut the fade
    // short.
    fadeTween = Animate::Fade(canvasGroup(), 0, 0.5f)->OnComplete([this] { SetVisible(false); });
}

void SurveyView::StartIconAnimation() {
    // An endless sequence may still be running from an earlier start, and two would fight over the
    // icon's scale.
    if (iconAnimationSequence) iconAnimationSequence->Kill();
    auto pulses = New<Sequence>();
    // Waits for the shine to pass before the icon moves.
    pulses->AppendPause(shinyExtended->duration);
    // Each pulse goes up to 1.15, down to 0.95 and back to 1, so the next starts from the normal
    // size. Two pulses of 0.35 + 0.35 + 0.1 seconds make 1.6, which must match
    // IconAnimationDuration when a part or the number of pulses changes.
    for (int i = 0; i < 2; ++i)
        pulses->Append(Animate::Scale(icon, IconMaxScale, IconScaleAnimationPartDuration))
            ->Append(Animate::Scale(icon, IconMinScale, IconScaleAnimationPartDuration))
            ->Append(Animate::Scale(icon, 1, IconRecoveryAnimationDuration));
    // Fills up the rest of the delay: with 10 seconds the pause is 8.4, so a round lasts the shine
    // plus 10 seconds. The delay must not be below 1.6, or the pause turns negative. The -1
    // repeats it without end.
    pulses->AppendPause(animationLoopDelay - IconAnimationDuration)->SetLoops(-1);
    iconAnimationSequence = pulses;
}

void SurveyView::AfterRemovedFromStage() {
    shinyExtended->Stop();
    // The sequence never ends by itself, so it has to be killed here; AfterAddedToStage builds a
    // new one.
    if (iconAnimationSequence) iconAnimationSequence->Kill();
}

void MaintenancePersonalWindow::Init(const std::string& reasonAlias, std::optional<int> secondsLeft) {
    // A missing time counts as 0, which leads to a notice without a timer.
    _maintenanceTimeLeft = secondsLeft.value_or(0);
    headerTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
    messageTextBox->SetText(PreloaderTranslator::Translate(reasonAlias));
    // Stops the interval of an earlier Init, so two don't count the same seconds. The exchange
    // also resets the id, so it isn't cleared again later.
    Ticker::ClearInterval(std::exchange(_tickInterval, 0));
    timerView->SetVisible(_maintenanceTimeLeft > 0);
    if (_maintenanceTimeLeft <= 0) return;  // a reload now would bring the same notice, without end
    // The interval is given no owner, so it is up to OnDisable to clear it; otherwise it could
    // call Tick on a window that is gone.
    _tickInterval = Ticker::SetInterval([this] { Tick(); }, 1000);
    Tick();
}

void MaintenancePersonalWindow::Tick() {
    // Counts down before showing, as Init calls this once directly. From 2 the label reads 1, a
    // second later 0, and the next call reaches -1 and reloads without touching the label.
    if (--_maintenanceTimeLeft < 0) return ReloadScene::DestroyAllDontDestroyOnLoadObjects();
    timerView->SetText(PreloaderTranslator::Translate("maintenance_finish_timer_label") + " " +
                       StringUtils::TimeInActiveFormat(_maintenanceTimeLeft));
}

void MaintenancePersonalWindow::OnDisable() {
    AlertWindow::OnDisable();
    Ticker::ClearInterval(std::exchange(_tickInterval, 0));
}
