/*
 * Shows a checkbox for each of three kinds of notification and saves a change as soon as a box is
 * tapped. The table in checkboxes() ties each settings key to its box, and both Init and
 * AfterModelSet walk it, so wiring, ids and ticks can't drift apart.
 */
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/settings/SettingsModels.h"
#include "ui/controls/Checkboxes.h"
#include "ui/windows/BaseWindow.h"

namespace {
class SettingsNotificationsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        for (auto& [key, box] : checkboxes()) box->trigger.Add(this, &SettingsNotificationsWindow::Switch);
    }
    Ref<CheckboxSimple> checkboxOrders, checkboxObjects, checkboxQuests;

protected:
    void AfterModelSet() override {
        checkboxOrders->SetLabel(Translate("ui_notification_checkbox_orders"));
        checkboxObjects->SetLabel(Translate("ui_notification_checkbox_objects"));
        checkboxQuests->SetLabel(Translate("ui_notification_checkbox_quests"));
        for (auto& [key, box] : checkboxes()) {
            // The key becomes the box's id, by which Switch can tell the boxes apart.
            box->checkId = key;
            box->SetSelected(preferences()->IsNotificationEnabled(key));
        }
    }

private:
    PlayerPreferences* preferences() const {
        return static_cast<SettingsWindowNotificationsModel*>(model.get())->preferences;
    }
    // Built anew on each call from the current fields. A new kind of notification needs a row
    // here, besides its field and label.
    std::vector<std::pair<std::string, CheckboxSimple*>> checkboxes() const {
        return {{NotificationSettingsName::ORDER, checkboxOrders},
                {NotificationSettingsName::OBJECT, checkboxObjects},
                {NotificationSettingsName::QUEST, checkboxQuests}};
    }
    // Passes the key alone, without the box's state, so the new value is worked out by the
    // preferences.
    void Switch(const std::string& key) { preferences()->SetNotificationEnabled(key); }
    VIEW(SettingsNotificationsWindow)
};
PARTS(SettingsNotificationsWindow, BaseWindow, checkboxOrders, checkboxObjects, checkboxQuests)
WINDOW(SettingsNotificationsWindow, "settings_notifications", "SettingsWindow/SettingsWindowNotifications")
}  // namespace
