/*
 * Declares what the settings windows read and act on, apart from any drawing. The main model
 * offers the switches and support calls, and its signals let the window ask for another page
 * without knowing how one is opened. The pages with checkboxes share one kind of state,
 * PlayerPreferences, while the about page works through the controller.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class ISupportService;
class LanguageOptionModel;
class LoginHandler;
class PlayerPreferences;
class PreferencesController;

// The settings and their pages. One model of the first serves the whole run; each page gets a new one.
class SettingsWindowModel : public WindowBaseModel {
public:
    SettingsWindowModel(PlayerPreferences* preferences, LoginHandler* loginHandler, std::string userId,
                        ISupportService* supportService);

    // The model's Ref still holds the handler, so callers must not delete it.
    LoginHandler* login() const { return _loginHandler; }
    bool soundEnabled() const;
    void SoundEnabled(bool value);
    void SoundVolume(float value);
    bool musicEnabled() const;
    void MusicEnabled(bool value);
    void MusicVolume(float value);
    bool vibrationEnabled() const;
    void VibrationEnabled(bool value);
    bool IsUnreadMessageAvailable() const;
    void UpdateNotificationStatus(bool isUnreadMessageAvailable);
    void RequestUnreadMessage();
    void OpenSupport();

    // SettingsWindow invokes these from its buttons; the model only carries them to whoever
    // listens.
    Signal<> openSettingsWindowAbout, openSettingsWindowAdditional, openSettingsWindowNotifications,
        openSettingsWindowLanguage, openGiftCodeWindow;
    Signal<const std::string&> logAudioSettingAnalytics;  // "sound" or "music", before a change
    Ref<PlayerPreferences> preferences;
    // Fixed at construction, so showing another user's id takes a new model.
    const std::string userId;

private:
    Ref<LoginHandler> _loginHandler;
    Ref<ISupportService> supportService;
};

class SettingsWindowAboutModel : public WindowBaseModel {
public:
    explicit SettingsWindowAboutModel(PreferencesController* preferencesController);

    bool deletionRequested() const;
    void HandleAccountDeleteClick();
    void HandleAccountCancelDelete();

private:
    // Not held by a Ref, so the controller has to outlive this model.
    PreferencesController* _preferencesController;
};

class SettingsWindowAdditionalModel : public WindowBaseModel {
public:
    explicit SettingsWindowAdditionalModel(PlayerPreferences* preferences);
    Ref<PlayerPreferences> preferences;
};

class SettingsWindowNotificationsModel : public WindowBaseModel {
public:
    explicit SettingsWindowNotificationsModel(PlayerPreferences* preferences);
    Ref<PlayerPreferences> preferences;
};

class SettingsWindowLanguageModel : public WindowBaseModel {
public:
    explicit SettingsWindowLanguageModel(std::vector<Ref<LanguageOptionModel>> languageOptionModels);
    // In display order: the language window puts the first half on the left and the rest on the
    // right.
    std::vector<Ref<LanguageOptionModel>> languageOptionModels;
};
