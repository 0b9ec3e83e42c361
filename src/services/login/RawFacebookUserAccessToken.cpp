/*
 * Lists the token's fields for its record and turns its Unix seconds into the device's local
 * calendar time.
 */
#include "services/login/RawFacebookUserAccessToken.h"
#include "engine/records/Record.h"

RECORD(RawFacebookUserAccessToken, appId, userId, token, issued, expires, scopes)

std::tm RawFacebookUserAccessToken::LocalTime(int seconds) {
    const std::time_t time = seconds;
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}
