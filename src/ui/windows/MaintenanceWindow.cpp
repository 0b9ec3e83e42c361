/*
 * Builds two notices of maintenance. One has fixed texts and a button that opens the community
 * page; the other is filled through Init, which can start a countdown of one-second ticks. The
 * countdown ends in a reload, and OnDisable stops it early. Init, Tick and OnDisable share the
 * seconds left and the id of the running interval.
 */
#include "ui/windows/MaintenanceWindow.h"
#include "app/base/LocalSetting.h"
#include "app/base/ReloadScene.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

PARTS(MaintenancePersonalWindow, AlertWindow, TITLE, headerTextBox, messageTextBox, timerView)
TEMPLATE(MaintenancePersonalWindow, "Prefabs/Windows/MaintenancePersonalWindow")

namespace {
class MaintenanceWindow : public AlertWindow {
    void OnCreate() override {
        AlertWindow::OnCreate();
        headerTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
        messageTextBox->SetText(PreloaderTranslator::Translate("maintenance_message"));
        communityButton->SetLabelText(PreloaderTranslator::Translate("ui_settings_btn_community"));
        communityButton->OnButtonClickSignal.Add(this, [] { Device::OpenUrl(LocalSetting::community_url()); });
    }

    Ref<TextField> headerTextBox, messageTextBox;
    Ref<ButtonSimpleWithLabel> communityButton;
    VIEW(MaintenanceWindow)
};
PARTS(MaintenanceWindow, AlertWindow, TITLE, headerTextBox, messageTextBox, communityButton)
TEMPLATE(MaintenanceWindow, "Prefabs/Windows/MaintenanceWindow")
}  // namespace

void MaintenancePersonalWindow::Init(const std::string& reasonAlias, std::optional<int> secondsLeft) {
    _maintenanceTimeLeft = secondsLeft.value_or(0);
    headerTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
    messageTextBox->SetText(PreloaderTranslator::Translate(reasonAlias));
    // Init may run again on the same window, so an earlier interval goes first; two at once would
    // count down at double speed.
    Ticker::ClearInterval(std::exchange(_tickInterval, 0));
    timerView->SetVisible(_maintenanceTimeLeft > 0);
    if (_maintenanceTimeLeft <= 0) return;  // a reload now would bring the same notice, without end
    _tickInterval = Ticker::SetInterval(this, [this] { Tick(); }, 1000);
    // Ticks at once so that the label has its text from the start. With 3 seconds this call shows
    // 2, the interval then shows 1 and 0, and its third call reaches -1 and reloads.
    Tick();
}

void MaintenancePersonalWindow::Tick() {
    if (--_maintenanceTimeLeft < 0) return ReloadScene::DestroyAllDontDestroyOnLoadObjects();
    timerView->SetText(PreloaderTranslator::Translate("maintenance_finish_timer_label") + " " +
                       StringUtils::TimeInActiveFormat(_maintenanceTimeLeft));
}

void MaintenancePersonalWindow::OnDisable() {
    AlertWindow::OnDisable();
    Ticker::ClearInterval(std::exchange(_tickInterval, 0));
}
