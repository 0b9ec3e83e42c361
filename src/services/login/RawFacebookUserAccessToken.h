#pragma once
#include <cstdint>
#include <ctime>
#include <string>
#include <vector>

// A user's access token as the Facebook kit writes it down. The sign-in itself asks the kit for the token.
struct RawFacebookUserAccessToken {
    std::string AppId() const { return std::to_string(appId); }
    std::string UserId() const { return std::to_string(userId); }
    const std::string& Token() const { return token; }
    std::tm Issued() const { return LocalTime(issued); }
    std::tm Expires() const { return LocalTime(expires); }
    const std::vector<std::string>& Scopes() const { return scopes; }

    int64_t appId = 0, userId = 0;
    std::string token;
    int issued = 0, expires = 0;  // in Unix seconds
    std::vector<std::string> scopes;

private:
    static std::tm LocalTime(int seconds);
};
