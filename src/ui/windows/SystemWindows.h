#pragma once
#include <optional>
#include "ui/windows/SystemAlerts.h"

class Tween;
class UIShinyExtended;

// The alerts that need something to be set up.

// Asks before the application ends.
class EscapeWindow : public AlertWindow {
public:
    using AlertWindow::Init;
    void Init(SystemAlertController* controller) { systemAlertController = controller; }
    void OnFirstFrame() override;

    Ref<TextField> HeaderTextBox, MessageTextBox;
    Ref<ButtonSimpleWithLabel> ButtonWindowClose, ButtonApplicationEscape;

private:
    Weak<SystemAlertController> systemAlertController;
    VIEW(EscapeWindow)
};

class BannedAccountWindow : public AlertWindow {
public:
    void AfterAddedToStage() override;

    Ref<TextField> _headerTextBox, _messageLabel;
    Ref<ButtonSimpleWithLabel> _actionButton;
    Ref<ISupportService> SupportService;

    VIEW(BannedAccountWindow)
};

// The button of the top panel that asks for a survey, with a shine and a pulse from time to time.
class SurveyView : public UIComponent {
public:
    static constexpr float IconAnimationDuration = 1.6f, IconScaleAnimationPartDuration = 0.35f,
                           IconRecoveryAnimationDuration = 0.1f, IconMaxScale = 1.15f, IconMinScale = 0.95f;
    void Init() override;
    void Show();
    void Hide();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    Signal<>& OnTakeSurveyClickSignal() const;

    Ref<ButtonSimpleWithLabel> takeSurveyButton;
    Ref<UIShinyExtended> shinyExtended;
    Ref<SceneObject> icon;
    float animationLoopDelay = 10;

private:
    void StartAnimations();
    void StartIconAnimation();
    Ref<Tween> fadeTween, iconAnimationSequence;
    VIEW(SurveyView)
};

// Counts down to the end of the maintenance and starts again then. Without a time it just stays.
class MaintenancePersonalWindow : public AlertWindow {
public:
    using AlertWindow::Init;
    void Init(const std::string& reasonAlias, std::optional<int> secondsLeft);
    void OnDisable() override;

    Ref<TextField> headerTextBox, messageTextBox, timerView;

private:
    void Tick();
    uint32_t _tickInterval = 0;
    int _maintenanceTimeLeft = 0;
    VIEW(MaintenancePersonalWindow)
};
