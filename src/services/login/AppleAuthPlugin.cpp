/*
 * Turns the kit's numbered text answers into typed callbacks. A request first stores a lambda
 * under a fresh id and then hands that id to the kit. The answer comes back with the same id
 * through NativeMessageHandlerCallback, which finds the lambda; the lambda parses the JSON and
 * calls either onError or onSuccess. The map and the counter are shared by all plugin objects, as
 * the entry point for answers is static and knows no object.
 */
#include "services/login/AppleAuthPlugin.h"
#include <fmt/format.h>
#include "engine/records/Record.h"
#include "foundation/Logger.h"

struct AppleAuthResponse {
    std::optional<AppleIdCredentials> credentials;
    std::optional<AppleAuthResponseError> error;
};

struct AppleAuthCredentialStateResponse {
    // The JSON carries a plain number and the cast doesn't check it: 1 becomes Authorized, while 7
    // stays 7 and matches no enumerator.
    CredentialState state() const { return static_cast<CredentialState>(credentialState); }

    int credentialState = 0;
    std::optional<AppleAuthResponseError> error;
};

RECORD(AppleIdCredentials, identityToken, user, email)
RECORD(AppleAuthResponseError, code, localizedDescription, localizedRecoveryOptions, localizedRecoverySuggestion,
       localizedFailureReason)
RECORD(AppleAuthResponse, credentials, error)
RECORD(AppleAuthCredentialStateResponse, credentialState, error)

namespace {
std::map<uint32_t, CallbackHandler::Callback> callbackDictionary;
uint32_t callbackId = 0;

// An answer that can't be read is an error too: whoever asked must not wait for ever.
class PayloadDeserializer {
public:
    static AppleAuthResponse DeserializeLoginWithAppleIdResponse(const std::string& payload) {
        return Read<AppleAuthResponse>(payload);
    }
    static AppleAuthCredentialStateResponse DeserializeGetCredentialsStateResponse(const std::string& payload) {
        return Read<AppleAuthCredentialStateResponse>(payload);
    }

private:
    template<class Response>
    static Response Read(const std::string& payload) {
        try {
            return FromJson<Response>(payload);
        } catch (const DataError&) {
            Response response;
            // The error must be set, since an empty response would pass for a success: a sign-in
            // without credentials, or a state of 0, which is Revoked.
            response.error = AppleAuthResponseError{0, "The answer can't be read"};
            return response;
        }
    }
};
}  // namespace

uint32_t CallbackHandler::AddMessageCallback(Callback messageCallback) {
    callbackDictionary[++callbackId] = std::move(messageCallback);
    return callbackId;
}

void CallbackHandler::ExecuteCallback(uint32_t requestId, const std::string& payload) {
    const auto found = callbackDictionary.find(requestId);
    // An id without an entry is ignored. The entry stays after the call, so a second answer under
    // the same id runs the callback again.
    if (found != callbackDictionary.end()) found->second(payload);
}

void AppleAuthPlugin::Initialize() {
    // The exchange raises the flag and gives its old value, so the kit is initialized once per
    // plugin object.
    if (_kit && !std::exchange(_initialized, true)) _kit->Initialize();
}

void AppleAuthPlugin::SignInWithApple(std::function<void(const std::optional<AppleIdCredentials>&)> onSuccess,
                                      OnError onError) {
    if (!_kit) return;
    // Both handlers are captured by copy, because the answer can arrive after this method has
    // returned.
    _kit->SignIn(CallbackHandler::AddMessageCallback([=](const std::string& payload) {
        const auto response = PayloadDeserializer::DeserializeLoginWithAppleIdResponse(payload);
        if (response.error) onError(*response.error);
        else onSuccess(response.credentials);
    }));
}

void AppleAuthPlugin::GetCredentialState(const std::string& userId, std::function<void(CredentialState)> onSuccess,
                                         OnError onError) {
    if (!_kit) return;
    const uint32_t requestId = CallbackHandler::AddMessageCallback([=](const std::string& payload) {
        const auto response = PayloadDeserializer::DeserializeGetCredentialsStateResponse(payload);
        if (response.error) onError(*response.error);
        else onSuccess(response.state());
    });
    // The callback is stored before the kit is asked, so even an answer given during this call
    // finds it.
    _kit->GetCredentialState(requestId, userId);
}

void AppleAuthPlugin::NativeMessageHandlerCallback(uint32_t requestId, const std::string& payload) {
    Logger::LogInfo(
        fmt::format("[apple auth] native message for request {0}", requestId));  // the payload holds a token
    // Exceptions from parsing or from the handlers are logged here, so that they don't reach the
    // native caller.
    try {
        CallbackHandler::ExecuteCallback(requestId, payload);
    } catch (const std::exception& fault) {
        Logger::LogError(fmt::format("Received exception while scheduling a callback for request ID {0}", requestId));
        Logger::LogError(std::string("Exception: ") + fault.what());
    }
}
