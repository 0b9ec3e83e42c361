#pragma once
#include <optional>

// A texture atlas and the bundles that carry it.
struct AtlasData {
    int id = 0;
    std::optional<int> android_bundle_file_id, ios_bundle_file_id, webgl_bundle_file_id;
    int basic = 0;  // 1: loaded at the start
};
