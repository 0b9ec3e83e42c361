#pragma once
#include <string>

// Where a picture lies: an atlas and the name of a frame in it.
struct AtlasParams {
    std::string ToString() const { return "AtlasParams. Id " + std::to_string(atlasId) + ", texture " + texture; }

    int atlasId = 0;
    std::string texture;
};
