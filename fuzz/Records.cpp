/*
 * Feeds the same bytes to three readers in turn, each in its own try block, so that a DataError
 * from one doesn't keep the next from running.
 */
#include "engine/core/Failure.h"
#include "engine/records/Record.h"
#include "net/ServerResponse.h"

// The reader of records, from JSON and from MessagePack.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string text(reinterpret_cast<const char*>(data), size);
    try {
        FromJson<AuthResponse>(text);
    } catch (const DataError&) {
    }
    try {
        FromMsgPack<AuthResponse>(text);
    } catch (const DataError&) {
    }
    try {
        FromJson<Value>(text).ToJson();
    } catch (const DataError&) {
    }
    return 0;
}
