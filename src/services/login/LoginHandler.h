/*
 * Declares the sign-in to the game server as a coroutine that ends in LoginData, together with the
 * linking of Facebook and Apple accounts to the farm. Login data is held in one optional, from
 * which the small accessors answer, with neutral values while it is empty. Init supplies the
 * services, so the linking calls come after it. When a service belongs to another farm, the data
 * for the switch can wait in a field until OnLocationInitialized.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "net/Api.h"
#include "services/login/AvatarIconUpdateNotifier.h"
#include "services/login/IAuthService.h"
#include "services/login/LoginData.h"
#include "services/login/LoginRequestParams.h"

class IDataAccessLayer;
class MainResourcesProvider;
class UserInterfaceModel;

// Signs the player in to the game server, at every start.
class LoginHandler : public Object {
public:
    // Keeps only the raw pointer, so the data access layer has to outlive the handler.
    explicit LoginHandler(IDataAccessLayer* dataAccessLayer) : _dataAccessLayer(dataAccessLayer) {}

    Task<LoginData> Login(LoginConsentParams consentParams);  // fails with the reason
    // The flag is a number, and just 1 counts as a first session; before any login data is there
    // the answer is false.
    bool isFirstSession() const { return _loginData && _loginData->isFirstSession == 1; }
    int previousLoginTime() const { return _loginData ? _loginData->previousLoginTime : 0; }  // 0: never
    static void SaveLastLoginAuthType(const std::string& authType);
    static void RemoveLastLoginAuthType(const std::string& authType);
    static std::string GetUniqueDeviceId();
    static std::string GetLanguageForLogin();
    static std::string GetLocalUniqueDeviceId();

    // Linking a service, which may turn out to belong to another farm
    void Init(UserInterfaceModel* uiModel);  // brings the device's services
    bool IsAuthServiceLinked(const std::string& serviceName) const;
    bool isFacebookLinked() const { return IsAuthServiceLinked(AuthType::FACEBOOK); }
    bool isAppleLinked() const { return IsAuthServiceLinked(AuthType::APPLE); }
    bool isAppleAuthSupported() const { return appleAuth && appleAuth->isPlatformSupported(); }
    void HandleFacebookSignIn(std::function<void()> callback, bool checkLinkedState);
    void HandleAppleSignIn(std::function<void()> callback);
    // offers the other farm that the login has told of
    void OnLocationInitialized(const MainResourcesProvider& resources);

    std::vector<Ref<IAuthService>> authServices;  // tried in this order
    Ref<IAuthService> facebookAuth, appleAuth;    // the second only where the platform brings one
    const Ref<AvatarIconUpdateNotifier> avatarIconUpdateNotifier = New<AvatarIconUpdateNotifier>();

private:
    using WorldReply = RawApiResponseData<std::optional<LoginData>>;
    // The arguments come by value because a coroutine can resume after its caller's variables are
    // gone, when references would dangle.
    Task<> HandleServiceSignIn(Ref<IAuthService> service, std::function<void()> onSuccess, std::string errorAlias);
    static Task<WorldReply> CheckAlternativeWorld(const std::string& authType, const std::string& authToken);
    static void ReportCheckAlternativeWorldError(const std::string& authType, const ApiError& error);
    AccountData AccountAtLogin() const;
    void ShowSwitchAccountWindow(const AccountSwitchData& data);
    Task<> SwitchAccount(AccountData accountData, std::string authType, std::string authToken);
    void ShowErrorNotification(const std::string& message);

    Task<AuthServiceResponse> AuthenticateWithServices(bool isTrackingAllowed);
    static LoginRequestParams GetLoginParams(const AuthServiceResponse& authResponse,
                                             const LoginConsentParams& consentParams);
    Task<LoginData> LoginWithApi(LoginRequestParams params);
    static Task<RawApiResponseData<LoginData>> SendLoginRequest(LoginRequestParams params);
    // A 401 counts against the service only if the request named one. With AuthType filled it
    // gives true; after RemoveAuthServiceParams the same 401 gives false, so a repeat by device id
    // alone can't match again.
    static bool IsFailedWithAnyAuthService(const LoginRequestParams& params, const ApiError& error) {
        return error.statusCode == 401 && params.HasAuthService();
    }

    IDataAccessLayer* _dataAccessLayer;
    bool _isTrackingAllowed = false;
    // Empty until login data has been stored, so whoever reads it has to test it first, as the
    // accessors above do.
    std::optional<LoginData> _loginData;
    Weak<UserInterfaceModel> _uiModel;
    bool isAnyAuthARequested = false, isSwitchWorldRequested = false;
    std::optional<AccountSwitchData> afterLocationInitSwitchData;
};
