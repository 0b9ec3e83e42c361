/*
 * Implements the models as a thin layer that forwards to PlayerPreferences, the support service or
 * PreferencesController and keeps no copy of any switch, so a read gives the current value. Each
 * constructor passes on the window's id, the same string its view gives to WINDOW, and translates
 * the header. The about model also closes its window before it forwards an account action.
 */
#include "services/settings/SettingsModels.h"
#include "app/base/ISupportService.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "services/login/LoginHandler.h"
#include "services/settings/LanguageOptions.h"
#include "services/settings/PreferencesController.h"

SettingsWindowModel::SettingsWindowModel(PlayerPreferences* preferences, LoginHandler* loginHandler, std::string userId,
                                         ISupportService* supportService)
    : WindowBaseModel("settings"),
      preferences(preferences),
      userId(std::move(userId)),
      _loginHandler(loginHandler),
      supportService(supportService) {
    // Translated once, at construction, so a model that lives on keeps the header it was built
    // with.
    _headerText = Translate("ui_window_header_settings");
}

bool SettingsWindowModel::soundEnabled() const { return preferences->soundEnabled(); }
// Getter and setter differ only in the case of the first letter: soundEnabled() reads and
// SoundEnabled(value) writes. Music and vibration follow the same pattern.
void SettingsWindowModel::SoundEnabled(bool value) { preferences->SetSoundEnabled(value); }
// Nothing here ties the volume to the switch, so a caller that turns the sound on or off sets
// both, as SettingsWindow::ToggleSound does.
void SettingsWindowModel::SoundVolume(float value) { preferences->SetSoundVolume(value); }
bool SettingsWindowModel::musicEnabled() const { return preferences->musicEnabled(); }
void SettingsWindowModel::MusicEnabled(bool value) { preferences->SetMusicEnabled(value); }
void SettingsWindowModel::MusicVolume(float value) { preferences->SetMusicVolume(value); }
bool SettingsWindowModel::vibrationEnabled() const { return preferences->vibrationEnabled(); }
void SettingsWindowModel::VibrationEnabled(bool value) { preferences->SetVibrationEnabled(value); }
// The support methods go straight through supportService, so a model they are called on must have
// been built with one.
bool SettingsWindowModel::IsUnreadMessageAvailable() const { return supportService->IsUnreadMessageAvailable(); }
void SettingsWindowModel::UpdateNotificationStatus(bool isUnreadMessageAvailable) {
    supportService->UpdateNotificationStatus(isUnreadMessageAvailable);
}
void SettingsWindowModel::RequestUnreadMessage() { supportService->RequestUnreadMessage(); }
void SettingsWindowModel::OpenSupport() { supportService->OpenSupport(); }

SettingsWindowAboutModel::SettingsWindowAboutModel(PreferencesController* preferencesController)
    : WindowBaseModel("settings_about"), _preferencesController(preferencesController) {
    _headerText = Translate("ui_window_header_settings_about");
}
bool SettingsWindowAboutModel::deletionRequested() const { return _preferencesController->deletionRequested(); }

// _preferencesController is read after CloseWindow, so the model has to outlive the closing of its
// own window.
void SettingsWindowAboutModel::HandleAccountDeleteClick() {
    CloseWindow();
    _preferencesController->HandleAccountDelete();
}

// Same order as for the delete. The window doesn't redraw its two halves, since it is closed by
// then and the next one asks deletionRequested again.
void SettingsWindowAboutModel::HandleAccountCancelDelete() {
    CloseWindow();
    _preferencesController->HandleAccountCancelDelete();
}

SettingsWindowAdditionalModel::SettingsWindowAdditionalModel(PlayerPreferences* preferences)
    : WindowBaseModel("settings_additional"), preferences(preferences) {
    _headerText = Translate("ui_window_header_settings_additional");
}
SettingsWindowNotificationsModel::SettingsWindowNotificationsModel(PlayerPreferences* preferences)
    : WindowBaseModel("settings_notifications"), preferences(preferences) {
    _headerText = Translate("ui_window_header_settings_notifications");
}
// The list is taken by value and moved in, so later additions to the caller's vector don't show
// here, though the option objects themselves are shared.
SettingsWindowLanguageModel::SettingsWindowLanguageModel(std::vector<Ref<LanguageOptionModel>> languageOptionModels)
    : WindowBaseModel("settings_language"), languageOptionModels(std::move(languageOptionModels)) {
    _headerText = Translate("ui_window_header_settings_language");
}
