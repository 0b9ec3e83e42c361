#pragma once
#include <vector>
#include "engine/scene/World.h"

struct BackgroundData;

// Lays the pictures of the ground side by side. Their width in the sum of three columns lies about the middle of the
// map.
class BackgroundRenderer : public Component {
public:
    Task<> DrawAll(std::vector<BackgroundData> backgrounds);  // ends with the last picture
    void Dispose() { node->DestroyChildren(); }

    static constexpr float backgroundOffsetY = 368;
    VIEW(BackgroundRenderer)
};
