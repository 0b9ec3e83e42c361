/*
 * Tells whether the device has a network and reads the size of a download from the reply to a HEAD
 * request.
 */
#include "net/Network.h"
#include <charconv>
#include "engine/platform/Device.h"
#include "engine/platform/Web.h"

bool Network::CheckInternetReachability() { return Device::reachability() != Reachability::None; }

bool Network::IsRequestFailed(const WebResult& result) {
    return result.connectionError() || result.failure == WebFailure::Status;
}

int64_t Network::ContentLength(const WebResult& head) {
    auto* text = IsRequestFailed(head) ? nullptr : head.Header("content-length");
    int64_t length = 0;
    if (!text) return 0;
    // The whole header must be a number that fits: "1024" gives 1024, but "1024 B", an empty text
    // or an overflow gives 0.
    auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), length);
    return error == std::errc() && end == text->data() + text->size() ? length : 0;
}

Task<int64_t> Network::GetContentLength(std::string url) { co_return ContentLength(co_await Web::Head(url)); }
