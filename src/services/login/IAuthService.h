#pragma once
#include <optional>
#include <string>
#include "engine/core/Task.h"

struct AuthType {
    static constexpr auto FACEBOOK = "facebook", APPLE = "apple", GOOGLE = "google";
};

// Keys of the device's preferences.
struct AuthStorageDataKey {
    static constexpr auto AuthType = "login_type", GoogleUserId = "google_user_id", AppleUserId = "apple_user_id",
                          FacebookTokenKey = "fb_token", LocalUniqueDeviceId = "local_unique_device_id";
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
