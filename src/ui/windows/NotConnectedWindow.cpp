/*
 * A notice of a lost connection whose one button reloads the application; it has no button to
 * dismiss it. Alerts create it by its prefab path, so the class can stay local.
 */
#include "app/base/ReloadScene.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "foundation/LanguageUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/windows/SystemAlerts.h"

namespace {
class NotConnectedWindow : public AlertWindow {
    void OnFirstFrame() override {
        // The title shares its key with the maintenance notice, so a new text there changes both
        // windows.
        HeaderTextBox->SetText(PreloaderTranslator::Translate("maintenance_title"));
        MessageTextBox->SetText(PreloaderTranslator::Translate("not_connected_popup_message"));
        button->SetLabelText(PreloaderTranslator::Translate("not_connected_button_retry"));
        button->OnButtonClickSignal.Add(this, [] { ReloadScene::DestroyAllDontDestroyOnLoadObjects(); });
    }

    Ref<TextField> HeaderTextBox, MessageTextBox;
    Ref<ButtonSimpleWithLabel> button;
    VIEW(NotConnectedWindow)
};
PARTS(NotConnectedWindow, AlertWindow, TITLE, HeaderTextBox, MessageTextBox, button)
TEMPLATE(NotConnectedWindow, "Prefabs/Windows/NotConnectedWindow")
}  // namespace
