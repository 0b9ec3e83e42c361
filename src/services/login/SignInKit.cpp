/*
 * Chooses the sign-in kit for the device and implements the two fallbacks: a sample that signs in
 * without asking, and the base kit, which refuses with a message.
 */
#include "services/login/SignInKit.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"

namespace {
// Whoever plays on a server of their own signs in as the one person whom that server knows.
class SampleSignIn : public SignInKit {
public:
    bool isLoggedIn() const override { return Preferences::GetInt(key) == 1; }
    std::optional<AccessToken> accessToken() const override {
        if (!isLoggedIn()) return {};
        // The largest possible expiry time keeps this token from counting as expired.
        return AccessToken{"sample", INT64_MAX};
    }

    Task<Outcome> LogIn(std::vector<std::string>, Mode) override {
        // Stored in the preferences, so the sign-in lasts across starts until LogOut removes the
        // key.
        Preferences::SetInt(key, 1);
        co_return Outcome();
    }
    void LogOut() override { Preferences::Remove(key); }

private:
    static constexpr auto key = "sample_signed_in";
};
}  // namespace

Ref<SignInKit> SignInKit::Create() {
    // The platform's own kit wins even beside a local server.
    if (Ref<SignInKit> kit = Open()) return kit;
    if (Device::serverIsHere) return New<SampleSignIn>();
    return New<SignInKit>();
}

Task<SignInKit::Outcome> SignInKit::LogIn(std::vector<std::string>, Mode) {
    co_return Outcome{false, "This device has no sign-in service"};
}
