/*
 * Turns one text frame from the server into a SocketMessageData and renders messages for the log.
 * Read goes through the frame's keys once and parses token, command and error, but keeps data as
 * raw JSON text. An error that raises DataError is kept as one of type unreadable, with its JSON
 * as the message.
 */
#include "net/SocketMessageData.h"
#include "engine/records/JsonScan.h"
#include "engine/records/Record.h"

RECORD(SocketErrorData, type, message)

std::string SocketErrorData::ToString() const { return "{type: \"" + type + "\", message: \"" + message + "\"}"; }

// An error in another form is a failure all the same, and its command must hear of it.
static std::optional<SocketErrorData> ReadError(const std::string& json) {
    try {
        return FromJson<std::optional<SocketErrorData>>(json);
    } catch (const DataError&) {
        return SocketErrorData{"unreadable", json};
    }
}

SocketMessageData SocketMessageData::Read(const std::string& frame) {
    SocketMessageData message;
    JsonScan scan(frame.c_str());
    scan.Enter();
    for (std::string_view key; scan.Next(key);) {
        // Taken for unknown keys as well, so that the scan gets past them.
        std::string_view value = scan.Value();
        if (key == "token") message.token = FromJson<std::string>(std::string(value));
        else if (key == "command") message.command = FromJson<std::string>(std::string(value));
        else if (key == "error") message.error = ReadError(std::string(value));
        else if (key == "data") message.data = value == "null" ? std::string_view() : value;
    }
    scan.End();
    return message;
}

std::string SocketMessageData::ToString() const {
    // Longer data is cut to its first 65536 characters.
    constexpr size_t enough = 1 << 16;  // the log keeps no more
    return "{token: \"" + token + "\", error: " + (error ? error->ToString() : "") +
           ", data: " + (data.size() > enough ? data.substr(0, enough) : data) + "}";
}
