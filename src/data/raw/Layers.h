#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/SatelliteCharacters.h"
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

struct RawFrameAnimation {
    std::optional<float> delay;  // a frame rate: the frame stays 1 / delay seconds
    std::optional<int> sound_file_id;
};

struct RawAttributesObjectLayer {
    std::optional<int> glowOffsetX, glowOffsetY, orderIndex;
    float scaleX = 0, scaleY = 0;
    std::string type;
    std::optional<int> useGlow;
};

// One picture, animation or particle of a graphic state; without a state it is a custom layer.
struct RawObjectLayer {
    int animated = 0, atlas_id = 0;
    std::optional<RawAttributesObjectLayer> attributes;
    int depth = 0, flip = 0;
    Dictionary<std::string, RawFrameAnimation> frame_animation;
    int id = 0, offset_x = 0, offset_y = 0;
    std::optional<int> particle_id, random_start_frame, state_id;
    std::string texture;
    std::optional<int> texture_id;
};

// One look of an object or of a character's skin.
struct RawState {
    int id = 0;
    std::string flat;  // a whole number as text
    std::optional<RawSound> sounds;
    std::vector<RawStateCharacterParams> characters;
    std::vector<RawPoint> hit_polygon;
};
