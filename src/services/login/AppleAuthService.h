#pragma once
#include "services/login/AppleAuthPlugin.h"
#include "services/login/IAuthService.h"

// Keeps the player's Apple user id on the device. A silent sign-in answers with that id, a forced one with a token.
class AppleAuthService : public Object, public IAuthService {
public:
    AppleAuthService();

    bool isAuthorized() const override { return !GetStoredAppleUserId().empty(); }
    bool isPlatformSupported() const override { return plugin.IsAuthPlatformSupported(); }

    Task<std::optional<AuthServiceResponse>> SignIn(bool force, bool isTrackingAllowed) override;
    void SignOut() override { ClearStoredAppleUserId(); }

private:
    using Answer = Completion<std::optional<AuthServiceResponse>>;
    static std::string GetStoredAppleUserId();
    static void StoreAppleUserId(const std::string& value);
    static void ClearStoredAppleUserId();
    void SignIn(const std::weak_ptr<Answer>& completion);
    void CheckCredentialState(const std::string& storedAppleUserId, const std::weak_ptr<Answer>& completion);

    AppleAuthPlugin plugin;
    std::shared_ptr<Answer> _answer;  // the bridge keeps its callbacks for good, so they don't hold it
};
