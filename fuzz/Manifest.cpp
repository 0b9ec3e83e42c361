/*
 * Hands arbitrary bytes to the manifest reader as text; a DataError is an accepted end.
 */
#include "data/assets/Manifest.h"
#include "engine/core/Failure.h"

// The text beside a bundle.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    try {
        ReadManifestHash({reinterpret_cast<const char*>(data), size});
    } catch (const DataError&) {
    }
    return 0;
}
