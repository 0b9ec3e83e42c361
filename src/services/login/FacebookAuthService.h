/*
 * Declares a sign-in service that asks the kit for the session and the token each time instead of
 * keeping its own copy. Only the login mode is remembered, from one step of a sign-in to the next.
 */
#pragma once
#include "services/login/IAuthService.h"
#include "services/login/SignInKit.h"

class FacebookAuthService : public Object, public IAuthService {
public:
    explicit FacebookAuthService(SignInKit* kit) : _kit(kit) {}

    // The order matters: a kit that isn't initialized is never asked about its session.
    bool isAuthorized() const override { return _kit->isInitialized() && _kit->isLoggedIn(); }
    bool isPlatformSupported() const override { return true; }

    Task<std::optional<AuthServiceResponse>> SignIn(bool force, bool isTrackingAllowed) override;
    void SignOut() override;
    static bool IsTokenSaved();  // the game itself stores none

private:
    using Answer = std::optional<AuthServiceResponse>;
    static bool WasLoggedWithFacebook();
    bool IsLimitedLoginRequired(bool isTrackingAllowed) const;
    void OnGameShown(bool shown);
    Task<Answer> OnInitializationSuccess(bool forceLogin);
    Task<Answer> LogInWithPermissions();
    std::string GetAccessTokenString() const;  // empty once it has expired
    void ReportEmptyTokenError() const;

    Ref<SignInKit> _kit;
    const std::vector<std::string> permissions{"public_profile", "email"};
    // Set at the start of each SignIn, before the steps that read it.
    bool _isLimitedLogin = false;
};
