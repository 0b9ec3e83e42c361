/*
 * Signs a player in through the Facebook kit and returns a token. SignIn initializes the kit if
 * needed, then OnInitializationSuccess reuses a running session whose token is still valid;
 * failing that, it goes on to LogInWithPermissions if a login is forced, or answers none. The
 * login mode is settled first in _isLimitedLogin, because it decides which of the kit's two tokens
 * is read, checked and reported.
 */
#include "services/login/FacebookAuthService.h"
#include <fmt/format.h>
#include "app/base/StringUtils.h"
#include "engine/core/Time.h"
#include "engine/platform/Preferences.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "services/login/FacebookTokenExpirationValidator.h"

Task<std::optional<AuthServiceResponse>> FacebookAuthService::SignIn(bool force, bool isTrackingAllowed) {
    // A player whose saved login type is Facebook is taken to a new login even on a silent
    // sign-in, once the session has ended or its token has expired.
    const bool forceFbLogin = force || WasLoggedWithFacebook();
    _isLimitedLogin = IsLimitedLoginRequired(isTrackingAllowed);
    if (!_kit->isInitialized()) {
        // Connected before the wait, so that a signal sent while the kit initializes is heard.
        _kit->gameShownSignal.Add(this, &FacebookAuthService::OnGameShown);
        co_await _kit->Initialize();
    }
    co_return co_await OnInitializationSuccess(forceFbLogin);
}

void FacebookAuthService::SignOut() {
    if (_kit->isInitialized()) _kit->LogOut();
}

bool FacebookAuthService::IsTokenSaved() { return !Preferences::GetText(AuthStorageDataKey::FacebookTokenKey).empty(); }

bool FacebookAuthService::WasLoggedWithFacebook() {
    return Preferences::GetText(AuthStorageDataKey::AuthType) == AuthType::FACEBOOK;
}

bool FacebookAuthService::IsLimitedLoginRequired(bool isTrackingAllowed) const {
    return !isTrackingAllowed && _kit->needsLimitedLoginWithoutTracking();
}

// Game time stands still while the game isn't shown: false sets the scale to 0, true sets it to 1.
void FacebookAuthService::OnGameShown(bool shown) { Time::timeScale = shown ? 1 : 0; }

Task<FacebookAuthService::Answer> FacebookAuthService::OnInitializationSuccess(bool forceLogin) {
    // The kit is asked again after the wait, as Initialize can end without success. The exception
    // reaches whoever awaits SignIn.
    if (!_kit->isInitialized()) throw std::runtime_error("Unable to initialize Facebook SDK");
    _kit->ActivateApp();
    auto word = [](bool flag) { return flag ? "True" : "False"; };
    Logger::LogInfo(fmt::format("[facebook] IsLoggedIn:{0}, forceLogin:{1}, isLimitedLogin:{2}",
                                word(_kit->isLoggedIn()), word(forceLogin), word(_isLimitedLogin)));
    if (_kit->isLoggedIn()) {
        const std::string token = GetAccessTokenString();
        // An expired token doesn't end the sign-in: the code falls through to the forced login, or
        // to none.
        if (!token.empty()) co_return AuthServiceResponse{AuthType::FACEBOOK, token};
        Logger::LogWarn("[facebook] invalid access token. It might have expired");
    }
    if (!forceLogin) co_return std::nullopt;
    co_return co_await LogInWithPermissions();
}

Task<FacebookAuthService::Answer> FacebookAuthService::LogInWithPermissions() {
    const auto mode = _isLimitedLogin ? SignInKit::Mode::Limited : SignInKit::Mode::Classic;
    const SignInKit::Outcome outcome = co_await _kit->LogIn(permissions, mode);
    if (outcome.cancelled) {
        Logger::LogInfo("[facebook] user cancelled login");
        co_return std::nullopt;
    }
    // A cancelled login and a failed one both give none, so the caller can't tell them apart; only
    // the log does.
    if (!outcome.error.empty()) {
        Logger::LogError("[facebook] login error. " + outcome.error);
        co_return std::nullopt;
    }
    co_return AuthServiceResponse{AuthType::FACEBOOK, GetAccessTokenString()};
}

std::string FacebookAuthService::GetAccessTokenString() const {
    using Validator = FacebookTokenExpirationValidator;
    std::string text;
    // The limited token is a text that has to be decoded to find its time, while the classic one
    // carries the time as a field. A missing or expired token leaves the text empty, which is
    // reported before it's returned.
    if (_isLimitedLogin) {
        const auto token = _kit->authenticationToken();
        if (token && !Validator::IsAuthenticationTokenExpired(*token)) text = *token;
    } else {
        const auto token = _kit->accessToken();
        if (token && !Validator::IsAccessTokenExpired(token->expirationTime)) text = token->text;
    }
    if (text.empty()) ReportEmptyTokenError();
    return text;
}

void FacebookAuthService::ReportEmptyTokenError() const {
    // Tells a missing token ("null") from one that is there but was turned down. For a classic
    // token the dates are added; an empty refresh date means that the kit gave none.
    std::string state = "null";
    if (_isLimitedLogin) {
        if (_kit->authenticationToken()) state = "available";
    } else if (const auto token = _kit->accessToken()) {
        auto date = [](int64_t seconds) { return StringUtils::ConvertUnixTimeToDate(static_cast<int>(seconds)); };
        state = fmt::format("token available. Exp date: {0}, Last refresh date: {1}", date(token->expirationTime),
                            token->lastRefreshTime ? date(*token->lastRefreshTime) : "");
    }
    Value data;
    data["isLimitedLogin"] = _isLimitedLogin ? "1" : "0";
    data["tokenState"] = state;
    ExternalLogger::LogError("[login] empty FB token", data);
}
