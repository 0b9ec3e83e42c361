#pragma once
#include <optional>
#include <string>

struct SocketErrorData {
    std::string ToString() const;
    std::string type, message;
};

// One frame from the server: a reply, a push or an error.
struct SocketMessageData {
    static SocketMessageData Read(const std::string& frame);  // throws DataError
    std::string ToString() const;

    std::string token;    // of the command that it answers; none: a push, or a general error
    std::string data;     // JSON; none when it is missing or null
    std::string command;  // a push's name
    std::optional<SocketErrorData> error;
};
