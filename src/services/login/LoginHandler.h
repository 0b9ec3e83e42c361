#pragma once
#include <functional>
#include <string>
#include <vector>
#include "features/social/profile/AvatarIconUpdateNotifier.h"
#include "net/Api.h"

class IDataAccessLayer;
class MainResourcesProvider;
class UserInterfaceModel;

struct AuthType {
    static constexpr auto FACEBOOK = "facebook", APPLE = "apple", GOOGLE = "google";
};

// Keys of the device's preferences.
struct AuthStorageDataKey {
    static constexpr auto AuthType = "login_type", GoogleUserId = "google_user_id", AppleUserId = "apple_user_id",
                          FacebookTokenKey = "fb_token", LocalUniqueDeviceId = "local_unique_device_id";
};
// log in as another user, once
struct ChangeUserStorageKey {
    static constexpr auto CHANGE_USER_ID = "change_user_id";
};

struct AuthServiceResponse {
    std::string authType, token;
};  // both empty: no service

// A service on the device with which players sign in.
class IAuthService {
public:
    virtual bool isAuthorized() const = 0;
    virtual bool isPlatformSupported() const = 0;
    // Without `force` only from a sign-in that it holds already; none when the player is not signed in.
    virtual Task<std::optional<AuthServiceResponse>> SignIn(bool force, bool isTrackingAllowed) = 0;
    virtual void SignOut() = 0;
};

struct LoginConsentParams {
    std::optional<bool> TermsAndPrivacyConfirmed;  // there when the player has just agreed
    bool PersonalisedAds = false;
};

struct LoginRequestParams {
    Api::Params ToDictionary() const;
    static void AddChangeUserParams(Api::Params& form);
    bool HasAuthService() const { return !AuthType.empty(); }
    void RemoveAuthServiceParams() {
        AuthType.clear();
        AuthToken.clear();
    }

    std::string DeviceId;
    std::optional<bool> TermsAndPrivacyConfirmed, PersonalisedAds;
    std::string Language, AuthType, AuthToken;
};

struct LinkedService {
    std::string name;
};
struct AccountData {
    std::string id;
    int level = 0, experience = 0, coin = 0, premium = 0, last_visit_time = 0;
};
struct LoginData {
    std::string id, token;
    int developerMode = 0, level = 0, experience = 0, coin = 0, premium = 0, isFirstSession = 0;
    std::optional<int> deletionRequested;
    int termsAndPrivacyConfirmed = 0;
    bool maintenance = false, userMaintenance = false;
    std::string userMaintenanceReason;
    std::optional<int> userMaintenanceTimeLeft;
    std::string language;
    bool banned = false;
    int previousLoginTime = 0;
    std::vector<LinkedService> linkedServices;
    std::optional<AccountData> alternativeWorld;
};

struct AccountSwitchData {
    AccountData localAccount, serverAccount;
    std::string authType, authToken;
};

// Signs the player in to the game server, at every start.
class LoginHandler : public Object {
public:
    explicit LoginHandler(IDataAccessLayer* dataAccessLayer) : _dataAccessLayer(dataAccessLayer) {}

    Task<LoginData> Login(LoginConsentParams consentParams);  // fails with the reason
    bool isFirstSession() const { return _loginData && _loginData->isFirstSession == 1; }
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
    static bool IsFailedWithAnyAuthService(const LoginRequestParams& params, const ApiError& error) {
        return error.statusCode == 401 && params.HasAuthService();
    }

    IDataAccessLayer* _dataAccessLayer;
    bool _isTrackingAllowed = false;
    std::optional<LoginData> _loginData;
    Weak<UserInterfaceModel> _uiModel;
    bool isAnyAuthARequested = false, isSwitchWorldRequested = false;
    std::optional<AccountSwitchData> afterLocationInitSwitchData;
};
