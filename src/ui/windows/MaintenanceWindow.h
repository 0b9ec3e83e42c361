#pragma once
#include <optional>
#include "ui/windows/SystemAlerts.h"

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
