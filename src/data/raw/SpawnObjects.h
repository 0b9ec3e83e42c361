#pragma once
#include <vector>

struct RawSpawnObject {
    int id = 0, object_id = 0;
    std::vector<int> area_ids;
};
