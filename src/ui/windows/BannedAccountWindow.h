/*
 * An alert that sets its texts and its support button when it enters the stage.
 */
#pragma once
#include "ui/windows/SystemAlerts.h"

class BannedAccountWindow : public AlertWindow {
public:
    void AfterAddedToStage() override;

    Ref<TextField> _headerTextBox, _messageLabel;
    Ref<ButtonSimpleWithLabel> _actionButton;
    Ref<ISupportService> SupportService;

    VIEW(BannedAccountWindow)
};
