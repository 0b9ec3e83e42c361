/*
 * A fertilizer group, whose id is text while its resources are numbered.
 */
#pragma once
#include <string>
#include <vector>

struct RawFertilizerGroup {
    std::string id, alias;
    std::vector<int> resource_ids;
    std::string fertilizer_type;
};
