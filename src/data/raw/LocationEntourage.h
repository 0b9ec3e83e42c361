/*
 * Describes a location's passers-by in two separate trees. The configuration says when they appear
 * and names them by id; IRawLocationEntourageData says who they are and which way they go.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

// When a location's passers-by appear.
struct IRawLocationEntourageAnimationConfig {
    int start_time = 0, spawn_min_time = 0, spawn_max_time = 0;
    std::optional<int> repeat;
    std::optional<std::vector<int>> location_entourage_ids;
};
struct IRawLocationEntourageConfig {
    int total_time = 0, index = 0;
    std::vector<IRawLocationEntourageAnimationConfig> animations;
};

struct IRawLocationEntouragePathPoint {
    int x = 0, y = 0;
    // A point's delay and duration are optional, while the path's own duration is a plain number
    // that reads 0 when absent.
    std::optional<int> delay, duration, flipped, use_inverse_state;
};

// `duration` and `delay` count for curved paths only.
struct IRawLocationEntouragePath {
    std::vector<IRawLocationEntouragePathPoint> points;
    std::string type;
    int duration = 0;
    std::optional<int> delay;
};

struct IRawLocationEntourageData {
    int id = 0, location_id = 0;
    std::string type;
    std::vector<int> entity_ids;
    std::optional<IRawLocationEntouragePath> path;
};
