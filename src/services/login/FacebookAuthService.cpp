#include "services/login/FacebookAuthService.h"
#include "engine/Device.h"
#include "engine/Preferences.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"

namespace {
// Whoever plays on a server of their own signs in as the one person whom that server knows.
class SampleSignIn : public SignInKit {
public:
    bool isLoggedIn() const override { return Preferences::GetInt(key) == 1; }
    std::string accessToken() const override { return isLoggedIn() ? "sample" : ""; }
    Task<Outcome> LogIn(std::vector<std::string>) override {
        Preferences::SetInt(key, 1);
        Preferences::Save();
        co_return Outcome();
    }
    void LogOut() override {
        Preferences::Remove(key);
        Preferences::Save();
    }

private:
    static constexpr auto key = "sample_signed_in";
};
}

Ref<SignInKit> SignInKit::Create() { return Device::serverIsHere ? Ref<SignInKit>(New<SampleSignIn>()) : New<SignInKit>(); }

Task<SignInKit::Outcome> SignInKit::LogIn(std::vector<std::string>) { co_return Outcome{false, "This device has no sign-in service"}; }

Task<std::optional<AuthServiceResponse>> FacebookAuthService::SignIn(bool force, bool) {
    if (_kit->isLoggedIn()) {
        if (std::string token = GetAccessTokenString(); !token.empty()) co_return AuthServiceResponse{AuthType::FACEBOOK, token};
        Logger::LogWarn("[facebook] invalid access token. It might have expired");
    }
    if (!force && !WasLoggedWithFacebook()) co_return std::nullopt;

    const std::vector<std::string> permissions{"public_profile", "email"};
    const SignInKit::Outcome outcome = co_await _kit->LogIn(permissions);
    if (outcome.cancelled) {
        Logger::LogInfo("[facebook] user cancelled login");
        co_return std::nullopt;
    }
    if (!outcome.error.empty()) {
        Logger::LogError("[facebook] login error. " + outcome.error);
        co_return std::nullopt;
    }
    co_return AuthServiceResponse{AuthType::FACEBOOK, GetAccessTokenString()};
}

bool FacebookAuthService::WasLoggedWithFacebook() { return Preferences::GetText(AuthStorageDataKey::AuthType) == AuthType::FACEBOOK; }

std::string FacebookAuthService::GetAccessTokenString() const {
    std::string token = _kit->accessToken();
    if (token.empty()) ExternalLogger::LogError("[login] empty FB token");
    return token;
}
