/*
 * Turns the login parameters into form fields for the server, leaving out optional ones that are
 * unset or empty, and adds a one-time user id from the device's preferences.
 */
#include "services/login/LoginRequestParams.h"
#include "engine/platform/Preferences.h"
#include "services/login/IAuthService.h"

Api::Params LoginRequestParams::ToDictionary() const {
    Api::Params form{{"deviceId", DeviceId}};
    // An unset optional sends nothing, while false is sent as "0".
    if (TermsAndPrivacyConfirmed) form["termsAndPrivacyConfirmed"] = *TermsAndPrivacyConfirmed ? "1" : "0";
    if (PersonalisedAds) form["personalisedAds"] = *PersonalisedAds ? "1" : "0";
    if (!Language.empty()) form["language"] = Language;
    if (!AuthType.empty()) form["authType"] = AuthType;
    if (!AuthToken.empty()) form["authToken"] = AuthToken;
    AddChangeUserParams(form);
    return form;
}

void LoginRequestParams::AddChangeUserParams(Api::Params& form) {
    const int id = Preferences::GetInt(ChangeUserStorageKey::CHANGE_USER_ID);
    if (id < 1) return;
    form["userId"] = std::to_string(id);
    // Removed as soon as it is in a form, so a second ToDictionary call no longer carries it.
    Preferences::Remove(ChangeUserStorageKey::CHANGE_USER_ID);
}
