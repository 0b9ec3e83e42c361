#pragma once
#include "services/login/LoginHandler.h"

// What the game needs of the device's own sign-in kit. This one is that of a device without it: nobody can sign in.
class SignInKit : public Object {
public:
    struct Outcome { bool cancelled = false; std::string error; };
    static Ref<SignInKit> Create();

    virtual bool isLoggedIn() const { return false; }
    virtual std::string accessToken() const { return ""; }  // empty once it has expired
    virtual Task<Outcome> LogIn(std::vector<std::string> permissions);
    virtual void LogOut() {}
};

class FacebookAuthService : public Object, public IAuthService {
public:
    explicit FacebookAuthService(SignInKit* kit) : _kit(kit) {}

    bool isAuthorized() const override { return _kit->isLoggedIn(); }
    bool isPlatformSupported() const override { return true; }
    Task<std::optional<AuthServiceResponse>> SignIn(bool force, bool isTrackingAllowed) override;
    void SignOut() override { _kit->LogOut(); }

private:
    static bool WasLoggedWithFacebook();
    std::string GetAccessTokenString() const;

    Ref<SignInKit> _kit;
};
