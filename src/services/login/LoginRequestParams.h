/*
 * Holds what a login request carries, with the player's consent kept apart in a small struct of
 * its own.
 */
#pragma once
#include <optional>
#include <string>
#include "net/Api.h"

// log in as another user, once
struct ChangeUserStorageKey {
    static constexpr auto CHANGE_USER_ID = "change_user_id";
};

struct LoginConsentParams {
    std::optional<bool> TermsAndPrivacyConfirmed;  // there when the player has just agreed
    bool PersonalisedAds = false;
};

struct LoginRequestParams {
    Api::Params ToDictionary() const;
    static void AddChangeUserParams(Api::Params& form);
    bool HasAuthService() const { return !AuthType.empty(); }
    // Clears both, so HasAuthService gives false and ToDictionary leaves out both keys.
    void RemoveAuthServiceParams() {
        AuthType.clear();
        AuthToken.clear();
    }

    std::string DeviceId;
    std::optional<bool> TermsAndPrivacyConfirmed, PersonalisedAds;
    std::string Language, AuthType, AuthToken;
};
