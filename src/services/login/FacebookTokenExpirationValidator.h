#pragma once
#include <cstdint>
#include <string>

// A token has expired from the very second that it names. One whose time can't be read counts as expired.
class FacebookTokenExpirationValidator {
public:
    static bool IsAccessTokenExpired(int64_t expirationTime);                  // in Unix seconds
    static bool IsAuthenticationTokenExpired(const std::string& tokenString);  // a JSON Web Token

private:
    static bool IsAuthTokenExpired(const std::string& expirationTimeString);
    static std::string GetPartWithTokenExpirationTime(const std::string& encodedString);
    static std::string ConvertBase64URLtoBase64(std::string part);
    static std::string GetExpirationTime(const std::string& decodedBase64String);
    static int64_t GetCurrentUnixTime();
};
