#pragma once
#include <optional>
#include <string>

struct RawVisualEffectAttributes {
    std::optional<float> area;
    std::string texture;
    std::optional<float> start_alpha, start_scale, start_speed_x, start_speed_y, start_rotation, start_spin;
    std::optional<float> scale_velocity, alpha_velocity, speed_x_velocity, speed_y_velocity, spin_velocity;
    std::optional<int> place_above_target, randomize_position;
    std::string emitter_name;
};

struct RawVisualEffectData {
    std::string id;
    std::optional<RawVisualEffectAttributes> attributes;
};
