/*
 * Describes a set of choices, each with a range, a chance and a resource.
 */
#pragma once
#include <string>
#include <vector>

struct RawRandomSetChoice {
    /* Here max stands before min, which matters when the struct is filled by position. */
    int max = 0, min = 0, chance = 0, resource_id = 0;
};
struct RawRandomSet {
    std::string id;
    std::vector<RawRandomSetChoice> choices;
    std::string comment;
};
