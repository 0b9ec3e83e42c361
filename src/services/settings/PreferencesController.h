/*
 * Declares the link between the settings windows and the services behind them. Login data and
 * settings come in through SetLoginData and SetSettings, the windows read and change the shared
 * preferences object, and signed-in state such as deletionRequested and activeLanguage is asked
 * for here. Support status passes straight through to listeners of the signal and isn't kept.
 */
#pragma once
#include <memory>
#include "app/base/PlayerPreferences.h"
#include "engine/core/Task.h"

class AccountDeleteHandler;
class ISupportService;
class LanguageOptionModel;
class LoginHandler;
class NotificationService;
class PlayerModel;
class SettingsWindowLanguageModel;
class SettingsWindowModel;
class SocketConnectionFacade;
class UserInterfaceModel;
struct LoginData;

// Owns the player's settings, sends them to the server, and opens their windows.
class PreferencesController : public Object {
public:
    explicit PreferencesController(SocketConnectionFacade* socketConnectionFacade = nullptr,
                                   LoginHandler* loginHandler = nullptr, ISupportService* supportService = nullptr,
                                   NotificationService* notificationService = nullptr);
    // LoginData is only forward-declared here, and unique_ptr can't delete an incomplete type, so
    // the body has to stay in a source file that includes the full definition.
    ~PreferencesController() override;

    void SetLoginData(const LoginData& data);  // new settings, a developer's for a developer
    void SetSettings(const RawSettingsData& settings, PlayerModel* player, UserInterfaceModel* uiModel);
    void SaveSettings();
    void SaveViewedTutorial(const std::string& windowType) { preferences->SaveViewedTutorial(windowType); }
    bool hiddenStateEnabled() const { return preferences->hiddenStateEnabled; }

    std::string userId() const;
    // LanguageOptionItem compares its own code with this, character for character, to decide which
    // radio button starts selected.
    std::string activeLanguage() const;                // of the login
    std::string GetLanguage() const;                   // before it, the device's
    void SelectLanguage(const std::string& language);  // another one starts the game again
    void StoreSelectedLanguage(const std::string& language);

    // Chooses which half of the about page is shown, the offer to delete or the way to cancel.
    bool deletionRequested() const;
    void HandleAccountDelete();
    void HandleAccountCancelDelete();
    void OnLocationInitialized();

    // The code is taken by value because the task may finish after the caller's string is gone.
    Task<std::string> ApplyGiftCode(std::string giftCode);  // "applied", "404" missing, "400" invalid, "500" error

    void OnChangeSupportNotificationStatus(bool status) { OnChangeSupportNotificationStatusSignal.Invoke(status); }
    void CloseAllWindows();
    void OpenSettingsWindow();
    void OpenSettingsWindowAbout();
    void OpenSettingsWindowAdditional();
    void OpenSettingsWindowNotifications();
    void OpenSettingsWindowLanguage();

    Signal<bool> OnChangeSupportNotificationStatusSignal;
    Ref<PlayerPreferences> preferences = New<PlayerPreferences>();
    std::vector<Ref<LanguageOptionModel>> languageOptionModels;  // the library's languages

private:
    void OpenGiftCodeWindow();
    Ref<SocketConnectionFacade> socketConnectionFacade;
    Ref<LoginHandler> loginHandler;
    Ref<ISupportService> supportService;
    // Both are plain pointers that start null and keep nothing alive, unlike the Ref members
    // around them.
    UserInterfaceModel* uiModel = nullptr;
    PlayerModel* player = nullptr;
    Ref<AccountDeleteHandler> accountDeleteHandler;
    std::unique_ptr<LoginData> loginData;
    Ref<SettingsWindowModel> settingsWindowModel;
    Ref<SettingsWindowLanguageModel> settingsWindowLanguageModel;
};
