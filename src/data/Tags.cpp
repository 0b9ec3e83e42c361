/*
 * Compares two tag lists; one shared tag is enough.
 */
#include "data/Tags.h"

bool HasAnyTag(const std::vector<int>& own, const Tags& wanted) {
    return !wanted || std::ranges::any_of(own, [&](int tag) { return std::ranges::count(*wanted, tag) > 0; });
}
