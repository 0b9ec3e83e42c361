#pragma once
#include <optional>
#include <vector>

// Small records that many sections hold.
struct RawPoint {
    int x = 0, y = 0;
};

struct RawPosition {
    int x = 0, y = 0;
};

struct RawFrameRect {
    int x = 0, y = 0, w = 0, h = 0;
};

// One of the files is played.
struct RawSound {
    std::vector<int> file_ids;
    std::optional<float> delay;
};
