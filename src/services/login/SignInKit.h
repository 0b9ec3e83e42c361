#pragma once
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "services/Kit.h"

// What the game needs of the device's Facebook kit. This one is that of a device without it: nobody can sign in.
class SignInKit : public Object, public Kit<SignInKit> {
public:
    enum class Mode { Classic, Limited };
    struct Outcome {
        bool cancelled = false;
        std::string error;
    };
    struct AccessToken {
        std::string text;
        int64_t expirationTime = 0;  // in Unix seconds
        std::optional<int64_t> lastRefreshTime;
    };

    static Ref<SignInKit> Create();  // the platform's, or the sample beside a local server, or this one

    virtual bool isInitialized() const { return true; }
    virtual bool isLoggedIn() const { return false; }
    virtual bool needsLimitedLoginWithoutTracking() const { return false; }
    virtual std::optional<AccessToken> accessToken() const { return {}; }
    virtual std::optional<std::string> authenticationToken() const { return {}; }  // of a limited login

    virtual Task<> Initialize() { co_return; }  // ends also when it has failed
    virtual void ActivateApp() {}
    virtual Task<Outcome> LogIn(std::vector<std::string> permissions, Mode mode);
    virtual void LogOut() {}

    Signal<bool> gameShownSignal;  // false while a screen of the kit covers the game
};
