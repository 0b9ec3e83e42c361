/*
 * A dialog that must get its controller through Init before its close button can do anything,
 * since hiding goes through that controller.
 */
#pragma once
#include "ui/windows/SystemAlerts.h"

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
