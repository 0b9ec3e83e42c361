#pragma once
#include <optional>

// The time by which a server lives unless it is given a clock of its own.
struct WallClock {
    static double Now();  // in seconds since 1970

    static inline std::optional<double> standsAt;  // for tests; set it before a server runs
};
