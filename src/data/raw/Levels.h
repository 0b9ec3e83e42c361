/*
 * A player level with its experience and an optional rating prompt.
 */
#pragma once
#include <optional>

struct RawLevel {
    int id = 0, experience = 0;
    std::optional<int> show_rate_app;
};
