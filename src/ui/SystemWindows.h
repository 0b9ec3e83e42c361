#pragma once
#include <optional>
#include "ui/SystemAlerts.h"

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

// Counts down to the end of the maintenance and starts again then.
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
