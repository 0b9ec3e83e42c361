/*
 * Shows the about page: the policy and terms buttons, and either the offer to delete the account
 * or the way to cancel a deletion already requested. Init connects the buttons, AfterModelSet
 * fills in the texts, and DrawContent picks the half to show from the model. A tap on delete or
 * cancel goes to the model, which closes the window and then calls PreferencesController.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/consent/AppPolicyHandler.h"
#include "services/settings/SettingsModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"

namespace {
class SettingsAboutWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        privacyPolicyButton->OnButtonClickSignal.Add(this, &AppPolicyHandler::PrivacyPolicyHandler);
        termsButton->OnButtonClickSignal.Add(this, &AppPolicyHandler::TermsOfUseHandler);
        // about() is called at the tap, not in Init, so the handler uses the model the window has
        // by then.
        tapHereButton->OnButtonClickSignal.Add(this, [this] { about()->HandleAccountDeleteClick(); });
        cancelDeleteButton->OnButtonClickSignal.Add(this, [this] { about()->HandleAccountCancelDelete(); });
    }
    Ref<TextField> descriptionText, deleteDescription, cancelDescription;
    Ref<ButtonSimpleWithLabel> privacyPolicyButton, termsButton, tapHereButton, cancelDeleteButton;
    Ref<SceneObject> deleteButtonContainer, cancelButtonContainer;

protected:
    void AfterModelSet() override {
        descriptionText->SetText(Translate("ui_settings_about_bottom_label"));
        privacyPolicyButton->SetLabelText(Translate("ui_btn_privacy_policy"));
        termsButton->SetLabelText(Translate("ui_btn_terms"));
        deleteDescription->SetText(Translate("ui_btn_account_delete"));
        tapHereButton->SetLabelText(Translate("ui_btn_account_delete_tap_here"));
        cancelDescription->SetText(Translate("ui_account_delete_notification"));
        cancelDeleteButton->SetLabelText(Translate("ui_button_cancel"));
    }
    void DrawContent() override {
        // One flag drives both containers in opposite directions: once deletion is requested the
        // first is hidden and the second shown.
        deleteButtonContainer->SetActive(!about()->deletionRequested());
        cancelButtonContainer->SetActive(about()->deletionRequested());
    }

private:
    // Callers use the result without a check, so this window has to be given a
    // SettingsWindowAboutModel.
    SettingsWindowAboutModel* about() const { return As<SettingsWindowAboutModel>(model); }
    VIEW(SettingsAboutWindow)
};
PARTS(SettingsAboutWindow, BaseWindow, descriptionText, privacyPolicyButton, termsButton, deleteButtonContainer,
      deleteDescription, tapHereButton, cancelButtonContainer, cancelDescription, cancelDeleteButton)
WINDOW(SettingsAboutWindow, "settings_about", "SettingsWindow/SettingsWindowAbout")
}  // namespace
