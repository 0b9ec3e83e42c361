/*
 * Logs the player in to the game's server and links sign-in services during play. Login asks the
 * services silently, sends the first answer along with the device id and keeps the reply in
 * _loginData, on which linking and switching rely. If a service turns out to have another world, a
 * window offers both accounts and SwitchAccount sends the choice; for a world found at login, the
 * window waits for OnLocationInitialized. Init has to come before linking, as it creates the
 * services and sets _uiModel.
 */
#include "services/login/LoginHandler.h"
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "engine/core/Random.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "foundation/DeviceUtils.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "net/ExternalLogger.h"
#include "net/IDataAccessLayer.h"
#include "net/Network.h"
#include "services/account/AccountWindowModels.h"
#include "services/login/AppleAuthService.h"
#include "services/login/FacebookAuthService.h"
#include "services/login/IAuthService.h"
#include "services/login/LoginData.h"
#include "services/login/LoginRequestParams.h"
#include "ui/UserInterfaceModel.h"

Task<LoginData> LoginHandler::Login(LoginConsentParams consentParams) {
    // Checked first, so that no service is asked while the server can't be reached anyway.
    if (!_dataAccessLayer->CheckInternetReachability()) throw NetworkUnreachableException();
    _isTrackingAllowed = consentParams.PersonalisedAds;
    AuthServiceResponse response = co_await AuthenticateWithServices(_isTrackingAllowed);
    Logger::LogInfo("[login handler] authenticate with service '" + response.authType + "'");
    co_return co_await LoginWithApi(GetLoginParams(response, consentParams));
}

Task<AuthServiceResponse> LoginHandler::AuthenticateWithServices(bool isTrackingAllowed) {
    // Runs over a copy, because other code can run during each wait and a change to authServices
    // would break the loop. The first service with an answer wins, and the rest aren't asked.
    for (Ref<IAuthService> service : std::vector(authServices))
        if (auto answer = co_await service->SignIn(false, isTrackingAllowed)) co_return *answer;
    // Both texts stay empty, so the login goes by the device id without a service.
    co_return AuthServiceResponse();
}

LoginRequestParams LoginHandler::GetLoginParams(const AuthServiceResponse& authResponse,
                                                const LoginConsentParams& consentParams) {
    return {GetUniqueDeviceId(),           consentParams.TermsAndPrivacyConfirmed,
            consentParams.PersonalisedAds, GetLanguageForLogin(),
            authResponse.authType,         authResponse.token};
}

Task<LoginData> LoginHandler::LoginWithApi(LoginRequestParams params) {
    std::string attempt = "Login error. ";
    auto reply = co_await SendLoginRequest(params);
    // When the error is put down to the service, the login is tried once more without it. The
    // saved type is removed first, while params still names the service.
    if (reply.error && IsFailedWithAnyAuthService(params, *reply.error)) {
        RemoveLastLoginAuthType(params.AuthType);
        params.RemoveAuthServiceParams();
        attempt = "Second login attempt error. ";
        reply = co_await SendLoginRequest(params);
    }
    // Has to come before the general error, so that the caller can tell a missing connection from
    // a refusal by the server.
    if (reply.error && reply.error->statusCode == 0) throw NetworkUnreachableException();  // no answer came
    if (reply.error) throw std::runtime_error(attempt + reply.error->message);
    Api::SetToken(reply.data.token);
    _loginData = reply.data;
    // After a second attempt params has no service any more, so the rejected type isn't saved
    // again.
    if (params.HasAuthService()) SaveLastLoginAuthType(params.AuthType);
    // The local account is left empty here and filled in by OnLocationInitialized, once the
    // resources are known.
    if (auto& other = reply.data.alternativeWorld)
        afterLocationInitSwitchData = AccountSwitchData{{}, *other, params.AuthType, params.AuthToken};
    co_return reply.data;
}

Task<RawApiResponseData<LoginData>> LoginHandler::SendLoginRequest(LoginRequestParams params) {
    return Api::Post<LoginData>("login", params.ToDictionary());
}

void LoginHandler::SaveLastLoginAuthType(const std::string& authType) {
    Preferences::SetText(AuthStorageDataKey::AuthType, authType);
}

void LoginHandler::RemoveLastLoginAuthType(const std::string& authType) {
    // Another service's name is left alone: with "facebook" saved, a failed "apple" removes
    // nothing.
    if (Preferences::GetText(AuthStorageDataKey::AuthType) != authType) return;
    Preferences::Remove(AuthStorageDataKey::AuthType);
}

std::string LoginHandler::GetUniqueDeviceId() { return DeviceIdentifier::GetUniqueDeviceId(); }
std::string LoginHandler::GetLanguageForLogin() { return LanguageUtil::GetDefaultLanguage(); }

// Gives the stored id, or makes a random one on the first call and stores it, so that later calls
// return the same.
std::string LoginHandler::GetLocalUniqueDeviceId() {
    std::string id = Preferences::GetText(AuthStorageDataKey::LocalUniqueDeviceId);
    if (id.empty()) {
        Random random;
        // Each x becomes one of 16 hex digits and y one of 8, 9, a or b, while the dashes and the
        // 4 are kept. That is the layout of a version 4 UUID.
        for (char c : std::string_view("xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx"))
            id += c == 'x' ? "0123456789abcdef"[random.Next(16)] : c == 'y' ? "89ab"[random.Next(4)] : c;
    }
    Preferences::SetText(AuthStorageDataKey::LocalUniqueDeviceId, id);
    return id;
}

// Linking a service while playing, and choosing between two farms

void LoginHandler::Init(UserInterfaceModel* uiModel) {
    _uiModel = uiModel;
    facebookAuth = New<FacebookAuthService>(SignInKit::Create().get());
    // Login asks the services in this order. Apple's joins only on a device that supports it, and
    // appleAuth is set only then.
    authServices = {facebookAuth};
    if (auto apple = New<AppleAuthService>(); apple->isPlatformSupported()) {
        appleAuth = apple;
        authServices.push_back(apple);
    }
}

// False before the first login, when there is no _loginData to look in.
bool LoginHandler::IsAuthServiceLinked(const std::string& serviceName) const {
    return _loginData && std::ranges::any_of(_loginData->linkedServices,
                                             [&](const LinkedService& service) { return service.name == serviceName; });
}

void LoginHandler::HandleFacebookSignIn(std::function<void()> callback, bool checkLinkedState) {
    // With checkLinkedState false, a player who is already linked can sign in again.
    if (checkLinkedState && isFacebookLinked())
        return ShowErrorNotification(Translate("ui_notification_service_already_linked"));
    // Run by HandleServiceSignIn only after the server has answered without an error. The callback
    // may be empty, and the avatar is updated either way.
    auto onSuccess = [callback = std::move(callback), notifier = avatarIconUpdateNotifier] {
        if (callback) callback();
        notifier->UpdateAvatar();
    };
    HandleServiceSignIn(facebookAuth, std::move(onSuccess), "ui_error_facebook_login_failed").Forget();
}

void LoginHandler::HandleAppleSignIn(std::function<void()> callback) {
    // The support check comes first, because appleAuth is set only where the service is supported.
    // A player with a stored Apple id gets no message.
    if (!isAppleAuthSupported() || appleAuth->isAuthorized()) return;
    if (isAppleLinked()) return ShowErrorNotification(Translate("ui_notification_service_already_linked"));
    HandleServiceSignIn(appleAuth, std::move(callback), "ui_error_apple_login_failed").Forget();
}

// Signs in with one service, asks the server whether that account has another world, and offers
// the choice if so. The parameters are taken by value, as the coroutine goes on after its caller
// has returned.
Task<> LoginHandler::HandleServiceSignIn(Ref<IAuthService> service, std::function<void()> onSuccess,
                                         std::string errorAlias) {
    if (isAnyAuthARequested) co_return ShowErrorNotification(Translate("ui_button_wait"));
    isAnyAuthARequested = true;
    std::optional<AuthServiceResponse> auth;
    // An exception leaves auth empty and so ends in the same message as a cancelled sign-in.
    // Catching it here also makes sure that the flag below is lowered; otherwise each later
    // attempt would only be told to wait.
    try {
        auth = co_await service->SignIn(true, _isTrackingAllowed);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[login handler] auth failed. ") + fault.what());
    }
    isAnyAuthARequested = false;
    if (!auth) co_return ShowErrorNotification(Translate(errorAlias));
    Logger::LogInfo("[login handler] login with service " + auth->authType + " success");
    SaveLastLoginAuthType(auth->authType);

    const auto reply = co_await CheckAlternativeWorld(auth->authType, auth->token);
    if (reply.error) {
        ShowErrorNotification(reply.error->ToString());
        co_return ReportCheckAlternativeWorldError(auth->authType, *reply.error);
    }
    // Noted locally, so that IsAuthServiceLinked is true at once, without a new login.
    _loginData->linkedServices.push_back({auth->authType});
    if (onSuccess) onSuccess();
    // A reply without data means that there is no other world to choose, and the linking is done.
    if (!reply.data) co_return;

    const LoginData& other = *reply.data;
    const AccountData serverAccount{other.id,   other.level,   other.experience,
                                    other.coin, other.premium, other.previousLoginTime};
    _uiModel->CloseAllWindows();
    // The local side is the account that the server names as the alternative to its own, or, if it
    // names none, the one from the login.
    ShowSwitchAccountWindow(
        {other.alternativeWorld.value_or(AccountAtLogin()), serverAccount, auth->authType, auth->token});
}

Task<LoginHandler::WorldReply> LoginHandler::CheckAlternativeWorld(const std::string& authType,
                                                                   const std::string& authToken) {
    // Empty values are left out of the form rather than sent as empty texts.
    Api::Params form{{"deviceId", GetUniqueDeviceId()}};
    if (!authType.empty()) form["authType"] = authType;
    if (!authToken.empty()) form["authToken"] = authToken;
    Logger::LogInfo("[login handler] check alternative world for " + authType);
    return Api::Post<std::optional<LoginData>>("check-alternative-world", std::move(form));
}

void LoginHandler::ReportCheckAlternativeWorldError(const std::string& authType, const ApiError& error) {
    Value data;
    data["authType"] = authType;
    data["deviceId"] = GetUniqueDeviceId();
    ExternalLogger::LogError("[login] check alternative world API error. " + error.ToString(), data);
}

// Gives the figures as the server sent them at login; play since then doesn't show in them. The
// previous login time fills last_visit_time.
AccountData LoginHandler::AccountAtLogin() const {
    return {_loginData->id,   _loginData->level,   _loginData->experience,
            _loginData->coin, _loginData->premium, _loginData->previousLoginTime};
}

void LoginHandler::OnLocationInitialized(const MainResourcesProvider& resources) {
    // Set only when the login reply brought a second world.
    if (!afterLocationInitSwitchData) return;
    // The reference points into the stored data, so the amounts set below reach the window. Coin,
    // premium and experience are replaced by the current ones, while the level stays as it was at
    // login.
    AccountData& local = afterLocationInitSwitchData->localAccount = AccountAtLogin();
    local.coin = resources.basic->amount();
    local.premium = resources.premium->amount();
    local.experience = resources.experience->amount();
    ShowSwitchAccountWindow(*afterLocationInitSwitchData);
}

void LoginHandler::ShowSwitchAccountWindow(const AccountSwitchData& data) {
    using Text = const std::string&;
    // The window may outlast this handler, so it is held weakly and checked twice: when an account
    // is chosen and again when the choice is confirmed.
    auto switchAction = [self = Weak<LoginHandler>(this)](const AccountData& account, Text authType, Text authToken) {
        if (!self) return;
        // Copies the account and both texts, as the references are good only during the outer
        // call.
        auto confirmed = [=] {
            if (self) self->SwitchAccount(account, authType, authToken).Forget();
        };
        NotificationService* notices = self->_uiModel->notificationService;
        auto confirmation = New<ConfirmWithInputWindowModel>(notices, confirmed, "ui_account_switch_confirm",
                                                             "ui_account_switch_confirm_error");
        self->_uiModel->ShowWindow(confirmation, true);
    };
    _uiModel->ShowWindow(New<AccountSwitchWindowModel>(data, switchAction));
}

// Sends the chosen account to the server, one request at a time. Whatever goes wrong passes
// through fail, which logs the reason, tells the player and lowers the flag, so that another try
// is possible.
Task<> LoginHandler::SwitchAccount(AccountData accountData, std::string authType, std::string authToken) {
    if (isSwitchWorldRequested) co_return ShowErrorNotification(Translate("ui_button_wait"));
    isSwitchWorldRequested = true;
    auto fail = [this](const std::string& reason, const char* alias) {
        Logger::LogError("[login] switch world failed. " + reason);
        ShowErrorNotification(Translate(alias));
        isSwitchWorldRequested = false;
    };
    const Api::Params form{{"deviceId", GetUniqueDeviceId()},
                           {"authType", authType},
                           {"authToken", authToken},
                           {"switchToId", accountData.id}};
    WorldReply reply;
    // Exceptions are caught here, while an error that the server reports comes back in reply.error
    // and is handled below with a message of its own.
    try {
        reply = co_await Api::Post<std::optional<LoginData>>("user/switch-world", form);
    } catch (const std::exception& fault) {
        co_return fail(fault.what(), "ui_error_account_switch_failed");
    }
    if (reply.error) co_return fail(reply.error->message, "ui_error_account_switch_api_failed");
    if (!reply.data) co_return fail("Server responded with null login data", "ui_error_account_switch_failed");
    // Another account than the one in play calls for a reload, and the flag stays raised so that
    // no second switch starts meanwhile. If the player keeps the current one, say "7" while
    // _loginData also has "7", only the alternative is dropped and the windows are closed.
    if (accountData.id != _loginData->id) co_return LocalSetting::reload();

    _loginData->alternativeWorld.reset();
    _uiModel->CloseAllWindows();
    isSwitchWorldRequested = false;
}

void LoginHandler::ShowErrorNotification(const std::string& message) { _uiModel->ShowErrorNotification(message); }
