/*
 * Decides whether a token has expired by comparing its time with the current second. An access
 * token's time is given directly; from a JSON Web Token the middle part is cut out, turned from
 * base64url into base64, decoded and searched for the exp number. A step that finds nothing passes
 * on an empty text, which ends as time 0 and so as expired.
 */
#include "services/login/FacebookTokenExpirationValidator.h"
#include <charconv>
#include <openssl/evp.h>
#include "engine/core/Time.h"
#include "foundation/Logger.h"

static std::string DecodeBase64(const std::string& text) {
    std::string bytes(text.size(), '\0');
    const int length =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    // A failed decoding gives -1 and so an empty text. Padding is counted as zero bytes, so up to
    // two of them may follow the JSON.
    bytes.resize(static_cast<size_t>(std::max(length, 0)));
    return bytes;
}

bool FacebookTokenExpirationValidator::IsAccessTokenExpired(int64_t expirationTime) {
    return expirationTime <= GetCurrentUnixTime();
}

bool FacebookTokenExpirationValidator::IsAuthenticationTokenExpired(const std::string& tokenString) {
    const std::string payload = DecodeBase64(ConvertBase64URLtoBase64(GetPartWithTokenExpirationTime(tokenString)));
    return IsAuthTokenExpired(GetExpirationTime(payload));
}

bool FacebookTokenExpirationValidator::IsAuthTokenExpired(const std::string& expirationTimeString) {
    int64_t time = 0;
    // Without a number at the start the time stays 0.
    std::from_chars(expirationTimeString.data(), expirationTimeString.data() + expirationTimeString.size(), time);
    return IsAccessTokenExpired(time);
}

std::string FacebookTokenExpirationValidator::GetPartWithTokenExpirationTime(const std::string& encodedString) {
    const size_t dot = encodedString.find('.');
    if (dot == std::string::npos) return "";
    // From "aa.bb.cc" this gives "bb"; without a second dot it gives all that follows the first.
    const std::string rest = encodedString.substr(dot + 1);
    return rest.substr(0, rest.find('.'));
}

std::string FacebookTokenExpirationValidator::ConvertBase64URLtoBase64(std::string part) {
    std::ranges::replace(part, '-', '+');
    std::ranges::replace(part, '_', '/');
    // Base64 goes in groups of four: 6 characters leave 2 and get "==", 7 leave 3 and get "=". A
    // remainder of 1 can't be padded into a valid group.
    const size_t beyond = part.size() % 4;
    if (beyond == 1) Logger::LogError("Illegal base64url string.");
    else if (beyond > 1) part.append(4 - beyond, '=');
    return part;
}

std::string FacebookTokenExpirationValidator::GetExpirationTime(const std::string& decodedBase64String) {
    const std::string_view key = "exp\":";
    const size_t place = decodedBase64String.find(key);
    if (place == std::string::npos) return "";
    const std::string rest = decodedBase64String.substr(place + key.size());
    // From {"exp":1700,"a":1} this gives "1700".
    return rest.substr(0, rest.find_first_of(",}"));
}

int64_t FacebookTokenExpirationValidator::GetCurrentUnixTime() { return Time::utcMilliseconds() / 1000; }
