#include "engine/core/Failure.h"
#include "engine/records/Record.h"
#include "net/ServerResponse.h"
#include "net/SocketMessageData.h"

// A frame from the server, and what a command then reads from it.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    try {
        auto message = SocketMessageData::Read(std::string(reinterpret_cast<const char*>(data), size));
        message.ToString();
        if (!message.data.empty()) FromJson<std::optional<ServerResponse>>(message.data);
    } catch (const DataError&) {
    }
    return 0;
}
