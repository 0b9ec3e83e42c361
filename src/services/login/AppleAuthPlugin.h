#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "services/Kit.h"

struct AppleIdCredentials {
    std::string identityToken, user, email;
};

struct AppleAuthResponseError {
    int code = 0;
    std::string localizedDescription;
    std::vector<std::string> localizedRecoveryOptions;
    std::string localizedRecoverySuggestion, localizedFailureReason;
};

enum class CredentialState { Revoked, Authorized, NotFound, Transferred };

// The device's own half of the sign-in with Apple. It answers each request with a JSON text, through
// AppleAuthPlugin::NativeMessageHandlerCallback.
class AppleAuthKit : public Object, public Kit<AppleAuthKit> {
public:
    virtual void Initialize() = 0;
    virtual void SignIn(uint32_t requestId) = 0;
    virtual void GetCredentialState(uint32_t requestId, const std::string& userId) = 0;
};

// Those who wait for the device's answers.
class CallbackHandler {
public:
    using Callback = std::function<void(const std::string& payload)>;
    static uint32_t AddMessageCallback(Callback messageCallback);  // gives the request's id, from 1 on
    static void ExecuteCallback(uint32_t requestId, const std::string& payload);
};

// The bridge to that kit. On a device without one its calls do nothing.
class AppleAuthPlugin {
public:
    using OnError = std::function<void(const AppleAuthResponseError&)>;

    bool IsAuthPlatformSupported() const { return bool(_kit); }

    void Initialize();
    void SignInWithApple(std::function<void(const std::optional<AppleIdCredentials>&)> onSuccess, OnError onError);
    void GetCredentialState(const std::string& userId, std::function<void(CredentialState)> onSuccess, OnError onError);
    static void NativeMessageHandlerCallback(uint32_t requestId, const std::string& payload);

private:
    Ref<AppleAuthKit> _kit = AppleAuthKit::Open();
    bool _initialized = false;
};
