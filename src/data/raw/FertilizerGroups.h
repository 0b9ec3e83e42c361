#pragma once

struct RawFertilizerGroup {
    int id = 0;
};
