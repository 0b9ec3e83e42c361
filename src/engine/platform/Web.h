#pragma once
#include <string>
#include <utility>
#include <vector>
#include "engine/core/Task.h"

enum class WebFailure {
    None,
    Connection,  // no answer, or half of one
    Timeout,     // the link hangs
    Status,      // an answer with an error status
    Data,        // the answer could not be kept: too large, no room on the disk
};

struct WebResult {
    WebFailure failure = WebFailure::None;
    int status = 0;
    std::string error;  // why it failed
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;  // names in lower case

    bool ok() const { return failure == WebFailure::None; }
    bool connectionError() const { return failure == WebFailure::Connection || failure == WebFailure::Timeout; }
    const std::string* Header(std::string_view name) const;
};

struct WebRequest {
    std::string url;  // http://, https:// or file://
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    std::string saveTo;           // a file that is there whole or not at all; its folder must exist
    size_t largest = 256u << 20;  // bytes of an answer that is kept in memory
    float patience = 30;          // seconds without any progress
};

// Transfers run on a thread of their own; results arrive on the main thread, between two frames.
// A result always comes, failed or not; only CancelAll and Shutdown cancel the wait.
namespace Web {
using Fields = std::vector<std::pair<std::string, std::string>>;

Task<WebResult> Send(WebRequest request);
Task<WebResult> Get(std::string url);
Task<WebResult> Head(std::string url);
Task<WebResult> PostForm(std::string url, const Fields& fields);
Task<WebResult> Download(std::string url, std::string path);

std::string EncodeForm(const Fields& fields);  // a=1&b=two+words
void CancelAll();                              // nobody waits any more; the transfers go on
// ends what is under way, sockets included; a later request starts afresh
void Shutdown();
}  // namespace Web
