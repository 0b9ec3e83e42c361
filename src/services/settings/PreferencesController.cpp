/*
 * Holds the player's settings and opens the windows that show them. SetLoginData comes first and
 * creates the preferences; SetSettings then fills them, keeps the UI model and builds the window
 * models, so windows can be opened only after it. Changes flow back through the preferences' save
 * signal to a socket command, while gift codes go by a separate request. Language and account
 * deletion are passed on to their own helpers.
 */
#include "services/settings/PreferencesController.h"
#include "app/base/DeveloperPreferences.h"
#include "app/base/ISupportService.h"
#include "app/base/LocalSetting.h"
#include "data/library/Library.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "net/SocketConnectionFacade.h"
#include "net/commands/UserCommands.h"
#include "services/account/AccountDeleteHandler.h"
#include "services/login/LoginData.h"
#include "services/login/LoginHandler.h"
#include "services/settings/GiftCodeWindow.h"
#include "services/settings/LanguageOptions.h"
#include "services/settings/SettingsModels.h"
#include "ui/UserInterfaceModel.h"

struct GiftCodeApiResponse {
    std::string status;
};
RECORD(GiftCodeApiResponse, status)

PreferencesController::PreferencesController(SocketConnectionFacade* socketConnectionFacade, LoginHandler* loginHandler,
                                             ISupportService* supportService, NotificationService* notificationService)
    : socketConnectionFacade(socketConnectionFacade),
      loginHandler(loginHandler),
      supportService(supportService),
      accountDeleteHandler(New<AccountDeleteHandler>(notificationService, supportService)) {
    accountDeleteHandler->showSettingsAboutWindowSignal.Add(this, &PreferencesController::OpenSettingsWindowAbout);
    // The support service may be null, and then there is no status signal to listen to.
    if (supportService)
        supportService->OnChangeNotificationStatusSignal().Add(
            this, &PreferencesController::OnChangeSupportNotificationStatus);
}
// Defined here, where LoginData and AccountDeleteHandler are complete types.
PreferencesController::~PreferencesController() = default;

// Has to run before SetSettings, which uses the preferences without a test. A second call replaces
// both the login data and the preferences, so SetSettings has to follow again to hand the new ones
// to the delete handler and the window models.
void PreferencesController::SetLoginData(const LoginData& data) {
    loginData = std::make_unique<LoginData>(data);
    // The first branch is converted to the base Ref because the two branches would otherwise have
    // different types.
    preferences = data.developerMode ? Ref<PlayerPreferences>(New<DeveloperPreferences>()) : New<PlayerPreferences>();
    preferences->saveSettingsSignal.Add(this, &PreferencesController::SaveSettings);
    // Stores the account's language on the device as well.
    StoreSelectedLanguage(data.language);
}

void PreferencesController::SetSettings(const RawSettingsData& settings, PlayerModel* player,
                                        UserInterfaceModel* uiModel) {
    // Filled before the window models below are built on the same preferences.
    preferences->InitSettings(settings);
    this->uiModel = uiModel;
    this->player = player;
    // Receives a raw pointer to the login data, which stays owned here.
    accountDeleteHandler->SetDependencies(loginData.get(), uiModel);
    // Emptied first, so a repeated call doesn't list the languages twice.
    languageOptionModels.clear();
    for (auto& code : Library::Instance().enabledLanguages)
        languageOptionModels.push_back(New<LanguageOptionModel>(this, code));
    // Created anew each time, so the signals below are connected to a fresh model and don't pile
    // up on an old one.
    settingsWindowModel = New<SettingsWindowModel>(preferences, loginHandler, userId(), supportService);
    settingsWindowLanguageModel = New<SettingsWindowLanguageModel>(languageOptionModels);
    settingsWindowModel->openSettingsWindowAbout.Add(this, &PreferencesController::OpenSettingsWindowAbout);
    settingsWindowModel->openSettingsWindowAdditional.Add(this, &PreferencesController::OpenSettingsWindowAdditional);
    settingsWindowModel->openSettingsWindowNotifications.Add(this,
                                                             &PreferencesController::OpenSettingsWindowNotifications);
    settingsWindowModel->openSettingsWindowLanguage.Add(this, &PreferencesController::OpenSettingsWindowLanguage);
    settingsWindowModel->openGiftCodeWindow.Add(this, &PreferencesController::OpenGiftCodeWindow);
}

// Sends the whole settings data, whichever setting has changed.
void PreferencesController::SaveSettings() {
    socketConnectionFacade->SendCommand(New<UserSetSettingsCommand>(preferences->GetSettingsData()));
}

std::string PreferencesController::userId() const { return loginData ? loginData->id : ""; }
std::string PreferencesController::activeLanguage() const { return loginData ? loginData->language : ""; }
// Before login data is there this falls back to the default language, whereas activeLanguage gives
// an empty text.
std::string PreferencesController::GetLanguage() const {
    return loginData ? loginData->language : LanguageUtil::GetDefaultLanguage();
}
void PreferencesController::StoreSelectedLanguage(const std::string& language) {
    LanguageUtil::StoreSelectedLanguage(language);
}

void PreferencesController::SelectLanguage(const std::string& language) {
    // Choosing the current language again does nothing, which spares the reload.
    if (language == GetLanguage()) return;
    // Stored before the reload, so that the new choice is in place when it starts.
    StoreSelectedLanguage(language);
    LocalSetting::reload();
}

bool PreferencesController::deletionRequested() const { return accountDeleteHandler->deletionRequested(); }
void PreferencesController::HandleAccountDelete() { accountDeleteHandler->HandleAccountDelete(); }
void PreferencesController::HandleAccountCancelDelete() { accountDeleteHandler->HandleCancelAccountDelete(); }
void PreferencesController::OnLocationInitialized() { accountDeleteHandler->OnLocationInitialized(); }

// Gives a status text and turns failures into one too. Error 404 gives "404", another server error
// such as 403 gives "400", and a request without an answer or a reply without data gives "500".
// The code is taken by value, as the coroutine outlasts the call.
Task<std::string> PreferencesController::ApplyGiftCode(std::string giftCode) {
    try {
        auto reply =
            co_await Api::Post<std::optional<GiftCodeApiResponse>>("user/apply_gift_code", {{"code", giftCode}});
        // Status code 0 stands for a request that got no answer from the server, so it must not be
        // reported as an invalid code.
        const bool neverAnswered = reply.error && reply.error->statusCode == 0;
        // Caught just below, so this case is logged and ends in "500" like other exceptions.
        if (neverAnswered) throw std::runtime_error(reply.error->message);
        if (reply.error) co_return reply.error->statusCode == 404 ? "404" : "400";
        co_return reply.data ? reply.data->status : "500";
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[gift code] apply code error ") + fault.what());
    }
    co_return "500";
}

void PreferencesController::CloseAllWindows() { uiModel->CloseAllWindows(); }
// A new model for each opening, so no earlier state is carried over, unlike the main settings and
// language windows, whose models are kept.
void PreferencesController::OpenGiftCodeWindow() { uiModel->ShowWindow(New<GiftCodeWindowModel>(this), true); }
void PreferencesController::OpenSettingsWindow() { uiModel->ShowWindow(settingsWindowModel); }
void PreferencesController::OpenSettingsWindowAbout() {
    uiModel->ShowWindow(New<SettingsWindowAboutModel>(this), true);
}
// Built on the shared preferences, so changes made in the window reach SaveSettings through their
// signal.
void PreferencesController::OpenSettingsWindowAdditional() {
    uiModel->ShowWindow(New<SettingsWindowAdditionalModel>(preferences), true);
}
void PreferencesController::OpenSettingsWindowNotifications() {
    uiModel->ShowWindow(New<SettingsWindowNotificationsModel>(preferences), true);
}
void PreferencesController::OpenSettingsWindowLanguage() { uiModel->ShowWindow(settingsWindowLanguageModel, true); }
