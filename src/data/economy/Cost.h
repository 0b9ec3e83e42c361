#pragma once

// Below 0 the player spends, above 0 the player gains.
struct Cost {
    int resource_id = 0;
    int delta = 0;
};

struct RawRandomCostData {
    int resource_id = 0, delta = 0;
    float probability = 0;
};

struct RawExploringRandomCost : RawRandomCostData {
    bool targetable = false;
    int target_delta = 0;
    float target_probability = 0;
};
