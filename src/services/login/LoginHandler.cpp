#include "services/login/LoginHandler.h"
#include "engine/core/Random.h"
#include "engine/platform/Preferences.h"
#include "foundation/DeviceUtils.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "net/IDataAccessLayer.h"
#include "net/Network.h"
#include "services/login/IAuthService.h"
#include "services/login/LoginData.h"
#include "services/login/LoginRequestParams.h"

Task<LoginData> LoginHandler::Login(LoginConsentParams consentParams) {
    if (!_dataAccessLayer->CheckInternetReachability()) throw NetworkUnreachableException();
    _isTrackingAllowed = consentParams.PersonalisedAds;
    AuthServiceResponse response = co_await AuthenticateWithServices(_isTrackingAllowed);
    Logger::LogInfo("[login handler] authenticate with service '" + response.authType + "'");
    co_return co_await LoginWithApi(GetLoginParams(response, consentParams));
}

Task<AuthServiceResponse> LoginHandler::AuthenticateWithServices(bool isTrackingAllowed) {
    for (Ref<IAuthService> service : std::vector(authServices))
        if (auto answer = co_await service->SignIn(false, isTrackingAllowed)) co_return *answer;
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
    if (reply.error && IsFailedWithAnyAuthService(params, *reply.error)) {
        RemoveLastLoginAuthType(params.AuthType);
        params.RemoveAuthServiceParams();
        attempt = "Second login attempt error. ";
        reply = co_await SendLoginRequest(params);
    }
    if (reply.error) throw std::runtime_error(attempt + reply.error->message);
    Api::SetToken(reply.data.token);
    _loginData = reply.data;
    if (params.HasAuthService()) SaveLastLoginAuthType(params.AuthType);
    if (auto& other = reply.data.alternativeWorld)
        afterLocationInitSwitchData = AccountSwitchData{{}, *other, params.AuthType, params.AuthToken};
    co_return reply.data;
}

Task<RawApiResponseData<LoginData>> LoginHandler::SendLoginRequest(LoginRequestParams params) {
    return Api::Post<LoginData>("login", params.ToDictionary());
}

void LoginHandler::SaveLastLoginAuthType(const std::string& authType) {
    Preferences::SetText(AuthStorageDataKey::AuthType, authType);
    Preferences::Save();
}

void LoginHandler::RemoveLastLoginAuthType(const std::string& authType) {
    if (Preferences::GetText(AuthStorageDataKey::AuthType) != authType) return;
    Preferences::Remove(AuthStorageDataKey::AuthType);
    Preferences::Save();
}

std::string LoginHandler::GetUniqueDeviceId() { return DeviceIdentifier::GetUniqueDeviceId(); }
std::string LoginHandler::GetLanguageForLogin() { return LanguageUtil::GetDefaultLanguage(); }

std::string LoginHandler::GetLocalUniqueDeviceId() {
    std::string id = Preferences::GetText(AuthStorageDataKey::LocalUniqueDeviceId);
    if (id.empty()) {
        Random random;
        for (char c : std::string_view("xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx"))
            id += c == 'x' ? "0123456789abcdef"[random.Next(16)] : c == 'y' ? "89ab"[random.Next(4)] : c;
    }
    Preferences::SetText(AuthStorageDataKey::LocalUniqueDeviceId, id);
    Preferences::Save();
    return id;
}
