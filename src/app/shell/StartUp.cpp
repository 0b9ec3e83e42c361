/*
 * Brings the game from the player's consent to a ready set of models in one coroutine, InitLayer,
 * with helpers for the socket, the authentication and the common pictures. The login yields a
 * token, the token yields authData, and the later steps build the player and the features from
 * that. A start that can't go on ends either with false or with an exception, so a caller has to
 * handle both.
 */
#include "app/base/LocalSetting.h"
#include "app/base/PreloaderModel.h"
#include "app/base/TimerAge.h"
#include "app/base/Translator.h"
#include "app/shell/AppUpdateHandler.h"
#include "app/shell/Schedules.h"
#include "app/shell/StartTimes.h"
#include "app/shell/UserData.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/LoadManager.h"
#include "data/assets/TranslationLoadManager.h"
#include "data/library/Library.h"
#include "engine/core/Time.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/events/EventSpawnObjectHandler.h"
#include "features/events/EventsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/social/PlayerModel.h"
#include "features/social/SocialIntegrationController.h"
#include "foundation/Logger.h"
#include "net/DataAccessLayer.h"
#include "net/ExternalLogger.h"
#include "net/ProlongSessionHandler.h"
#include "net/ServerResponse.h"
#include "net/commands/ProfileCommands.h"
#include "services/ads/AdsHandler.h"
#include "services/consent/AppPolicyHandler.h"
#include "services/consent/CmpHandler.h"
#include "services/login/LoginData.h"
#include "services/login/LoginHandler.h"
#include "services/login/LoginRequestParams.h"
#include "services/settings/PreferencesController.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/Particles.h"

using Phases = PreloaderPhases;

namespace {
// A step's failure: on the loading screen and in the server's log.
void Report(UserInterfaceModel* uiModel, const PreloaderPhase& phase, const std::string& message,
            const std::exception& fault) {
    ExternalLogger::LogError(message, {}, &fault);
    Logger::LogError(message + " " + fault.what());
    uiModel->SetPreloaderErrorMessage(&phase, fault.what());
}
}  // namespace

Task<bool> UserData::InitLayer() {
    PreloaderModel* preloader = _uiModel->preloadScreenModel;

    // What the player agrees to
    AppPolicyConsentResult consent = co_await appPolicyHandler->RequestConsent();
    bool adsAccepted = co_await trackingHandler->RequestAuthorization(consent.IsPersonalizedAdsConfirmed);
    appPolicyHandler->UpdatePersonalizedAdsConfirmState(adsAccepted);
    cmpHandler->ForceApplyGDPR(!LocalSetting::isReleaseBuild());
    co_await cmpHandler->RequestConsent();
    StartTimes::Mark("consent");

    preloader->MoveToNextState(Phases::PRELOADER_CONNECTING);
    // True from the update check ends the start here, before the login.
    if (co_await appUpdateHandler->CheckForNewVersion()) co_return false;

    LoginConsentParams consentParams;
    consentParams.PersonalisedAds = adsAccepted;
    // Set only when AlreadyAccepted says no; otherwise the field keeps its default.
    if (!consent.AlreadyAccepted()) consentParams.TermsAndPrivacyConfirmed = true;
    LoginData login;
    try {
        login = co_await loginHandler->Login(consentParams);
    } catch (const std::exception& fault) {
        ExternalLogger::LogError(std::string("[login] unable to login. Error: ") + fault.what());
        _uiModel->SetPreloaderErrorMessage(nullptr, fault.what());
        throw;
    }
    // Zero means that the server has no confirmation, so the player is asked again. The new answer
    // replaces consent, which _adsHandler->Init reads near the end.
    if (login.termsAndPrivacyConfirmed == 0) {
        try {
            consent = co_await appPolicyHandler->ReAcceptConsent();
        } catch (const std::exception& fault) {
            Report(_uiModel, Phases::ACCEPT_POLICY_ERROR, "[policy] re-accept policy error.", fault);
            throw;
        }
        adsAccepted = co_await trackingHandler->RequestAuthorization(consent.IsPersonalizedAdsConfirmed);
    }
    StartTimes::Mark("login");
    // This comes first because the user id and the developer flag read below are taken from
    // preferencesController.
    preferencesController->SetLoginData(login);
    ConfigureAnalytics(adsAccepted, login.id);
    preloader->ShowUserId(preferencesController->userId());

    // A developer passes the general maintenance, but not the personal one below.
    if (login.maintenance && !userPreferences()->isDeveloper()) {
        _uiModel->ShowMaintenanceWindow();
        co_return false;
    }
    if (login.userMaintenance) {
        _uiModel->ShowMaintenancePersonalWindow(login.userMaintenanceReason, login.userMaintenanceTimeLeft);
        co_return false;
    }
    // Connect turns its exceptions into false, so a failed attempt and one that leaves no
    // connection both end here.
    if (!co_await Connect()) {
        preloader->SetState(&Phases::PRELOADER_DISCONNECT);
        co_return false;
    }
    if (login.banned) {
        _uiModel->ShowBannedAccountWindow();
        co_return false;
    }

    preloader->MoveToNextState(Phases::PRELOADER_AUTHENTICATION);
    StartTimes::Mark("connection");
    // Fills authData, which InitPlayer and the models read later. When it throws, the error is
    // already on the loading screen.
    co_await Authenticate(login.token);
    const int64_t timeOfState = Time::utcMilliseconds();
    StartTimes::Mark("player's state");
    prolongSessionHandler->Init();

    preloader->MoveToNextState(Phases::PRELOADER_LANGUAGE);
    const std::string language = preferencesController->GetLanguage();
    try {
        Translator::translations =
            co_await TranslationLoadManager::Load(LocalSetting::GetTranslationAssetUrl(language));
    } catch (const std::exception& fault) {
        Report(_uiModel, Phases::PRELOADER_LANGUAGE_IO, "[assets] " + language + " translation", fault);
        // Unlike the library and picture failures below, which return false, this one goes on to
        // the caller.
        throw;
    }

    StartTimes::Mark("texts");
    preloader->MoveToNextState(Phases::PRELOADER_LIBRARY);
    try {
        co_await Library::Load();
        Library::Instance().UpdateLanguages();
    } catch (const std::exception& fault) {
        Report(_uiModel, Phases::PRELOADER_LIBRARY_ERROR, "[library] load error.", fault);
        co_return false;
    }
    StartTimes::Mark("library");
    // It has to exist before InitModels, whose products step hands it the player's orders.
    _productsHandler = New<ProductsHandler>(this);  // the store answers while the pictures load
    _productsHandler->Init();
    _uiModel->AddPreloaderProgress(95);
    preloader->MoveToNextState(Phases::PRELOADER_COMMON_ASSETS);

    try {
        co_await LoadCommonAssets();
    } catch (const std::exception& fault) {
        Report(_uiModel, Phases::PRELOADER_COMMON_ASSETS_ERROR, "[assets] load common assets error.", fault);
        co_return false;
    }
    try {
        co_await ParticleController::Instance()->LoadBundle();
    } catch (const std::exception& fault) {
        Report(_uiModel, Phases::PRELOADER_PARTICLE_ASSETS_ERROR, "[assets] load particle assets error.", fault);
        co_return false;
    }

    StartTimes::Mark("common pictures");
    // Milliseconds since authData arrived: a state taken at 10000 and a clock at 14500 give 4500.
    // The object lives to the end of InitLayer, so InitTimerController and InitModels both run
    // within its lifetime.
    const TimerAge age(Time::utcMilliseconds() - timeOfState);  // the downloads took their time
    _uiModel->InitPreferencesDependencies();
    // Throws when authData holds no user. The lines below rely on that: they use _player and
    // authData->user without a test of their own.
    InitPlayer();
    InitTimerController();
    _customizationHandler = New<CustomizationHandler>(this);
    _socialIntegration->Init(_player, *authData);
    // Missing settings become an empty RawSettingsData. The particles and the frame rate follow
    // because they take their values from these preferences.
    preferencesController->SetSettings(authData->user->settings.value_or(RawSettingsData()), _player, _uiModel);
    ParticleController::Instance()->SetPlayerPreferences(userPreferences());
    Time::targetFrameRate = userPreferences()->fps();
    _socialIntegration->InitArtificialFriends();
    // This runs before InitModels, where InitStartedEvent is called on the same handler.
    _eventsHandler->Init();
    _eventSpawnObjectHandler->Init(authData->event_spawn_objects);
    _saveScheduler->ScheduleSave();
    _adsHandler->Init(consent.IsPersonalizedAdsConfirmed);
    InitModels();
    StartTimes::Mark("models");
    co_return true;
}

Task<bool> UserData::Connect() {
    dataAccess->InitSocketClient();
    try {
        co_await dataAccess->Connect();
        // Connect may return without an exception and still leave no connection, so the state is
        // asked for.
        co_return dataAccess->connected();
    } catch (const std::exception& fault) {
        _uiModel->SetPreloaderErrorMessage(&Phases::SOCKET_CLOSE, " IO error");
        Logger::LogError(std::string("UserData Connect websocket error ") + fault.what());
        co_return false;
    }
}

// The token comes by value, so the coroutine has its own string while it is suspended. The local
// command is sent first and then awaited, and the Ref holds it until the answer is there.
Task<> UserData::Authenticate(std::string token) {
    auto command = New<AuthCommand>(token);
    SendCommand(command);
    try {
        authData = co_await command->result();
    } catch (const std::exception& fault) {
        Logger::LogError(fault);
        _uiModel->preloadScreenModel->SetState(&Phases::SOCKET_ERROR, fault.what());
        throw;
    }
}

Task<> UserData::LoadCommonAssets() {
    // The callback captures a Ref to the UI model and not the hub, so progress reports don't reach
    // through this.
    co_await AssetsBase::LoadAtlases(Library::Instance().GetBasicAtlases(), [uiModel = Ref(_uiModel)](int percentage) {
        uiModel->preloadScreenModel->ShowDownload(percentage);
    });
}

void Translator::Init(IUserData* userData) {
    // The values are looked up when a lambda is called, not here. Each lambda keeps a plain
    // pointer to the hub, which is why ~UserData clears this table.
    replacementConfig = {
        {"user_avatar_name", [userData] { return userData->locationHandler()->GetAvatarName(); }},
        {"avatar_possessive_determiner",
         [userData] { return userData->locationHandler()->GetAvatarGenderDeterminer(); }},
        {"user_name", [userData] { return userData->player()->name(); }},
    };
}
