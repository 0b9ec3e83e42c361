/*
 * Signs a player in with Apple and gives the result through a completion whose task the caller
 * awaits. A forced sign-in asks the plugin for new credentials and stores their user id; a silent
 * one only asks whether the stored id is still authorized. Both end in a callback that holds the
 * completion weakly and sets or fails it. Errors also clear the stored id, so the next silent
 * sign-in answers none without asking the device.
 */
#include "services/login/AppleAuthService.h"
#include <fmt/format.h>
#include "engine/platform/Preferences.h"
#include "foundation/Logger.h"

namespace {
using AppleAnswer = Completion<std::optional<AuthServiceResponse>>;

void FinishAppleSignIn(const std::weak_ptr<AppleAnswer>& completion, std::optional<AuthServiceResponse> response = {}) {
    // When nothing holds the completion any more, for example after a newer SignIn has replaced
    // it, lock gives null and the late answer is dropped.
    if (auto waiting = completion.lock()) waiting->Set(std::move(response));
}

std::string NameOf(CredentialState state) {
    switch (state) {
        case CredentialState::Revoked: return "Revoked";
        case CredentialState::Authorized: return "Authorized";
        case CredentialState::NotFound: return "NotFound";
        case CredentialState::Transferred: return "Transferred";
    }
    // Reached by a number outside the enum, as the state is cast from JSON unchecked: 7 gives "7".
    return std::to_string(static_cast<int>(state));
}
}  // namespace

AppleAuthService::AppleAuthService() {
    if (plugin.IsAuthPlatformSupported()) plugin.Initialize();
}

Task<std::optional<AuthServiceResponse>> AppleAuthService::SignIn(bool force, bool) {
    _answer = std::make_shared<Answer>();
    // Taken before the branches, as the completion may be set before this method returns.
    auto task = _answer->task();
    const std::string storedAppleUserId = GetStoredAppleUserId();
    // Without a kit the plugin calls no callback, so the task would never end; it's therefore
    // finished here with none. The same goes for a silent sign-in with no stored id to check.
    if (!isPlatformSupported() || (!force && storedAppleUserId.empty())) FinishAppleSignIn(_answer);
    else if (force) SignIn(_answer);
    else CheckCredentialState(storedAppleUserId, _answer);
    return task;
}

std::string AppleAuthService::GetStoredAppleUserId() { return Preferences::GetText(AuthStorageDataKey::AppleUserId); }

void AppleAuthService::StoreAppleUserId(const std::string& value) {
    Preferences::SetText(AuthStorageDataKey::AppleUserId, value);
}

void AppleAuthService::ClearStoredAppleUserId() { Preferences::Remove(AuthStorageDataKey::AppleUserId); }

void AppleAuthService::SignIn(const std::weak_ptr<Answer>& completion) {
    auto onSuccess = [completion](const std::optional<AppleIdCredentials>& credentials) {
        if (credentials) {
            StoreAppleUserId(credentials->user);
            FinishAppleSignIn(completion, AuthServiceResponse{AuthType::APPLE, credentials->identityToken});
            return;
        }
        // An answer with neither error nor credentials fails the task with an exception, whereas
        // an error from the device ends it with none.
        ClearStoredAppleUserId();
        if (auto waiting = completion.lock())
            waiting->Fail(std::make_exception_ptr(std::runtime_error("Unable to get Apple Credentials")));
    };
    auto onError = [completion](const AppleAuthResponseError& error) {
        Logger::LogError(
            fmt::format("[apple auth] sign in error. Code:{0}. {1}", error.code, error.localizedDescription));
        ClearStoredAppleUserId();
        FinishAppleSignIn(completion);
    };
    plugin.SignInWithApple(onSuccess, onError);
}

void AppleAuthService::CheckCredentialState(const std::string& storedAppleUserId,
                                            const std::weak_ptr<Answer>& completion) {
    auto onSuccess = [storedAppleUserId, completion](CredentialState state) {
        Logger::LogInfo("[apple auth] get credential state success. State:" + NameOf(state));
        if (state == CredentialState::Authorized) {
            FinishAppleSignIn(completion, AuthServiceResponse{AuthType::APPLE, storedAppleUserId});
            return;
        }
        // Transferred keeps the stored id, yet this sign-in still answers none.
        if (state == CredentialState::Revoked || state == CredentialState::NotFound) ClearStoredAppleUserId();
        FinishAppleSignIn(completion);
    };
    auto onError = [completion](const AppleAuthResponseError&) {
        ClearStoredAppleUserId();
        FinishAppleSignIn(completion);
    };
    plugin.GetCredentialState(storedAppleUserId, onSuccess, onError);
}
