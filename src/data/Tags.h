#pragma once
#include <optional>
#include <vector>

// What a search asks for: none fits everything, an empty list fits nothing.
using Tags = std::optional<std::vector<int>>;

bool HasAnyTag(const std::vector<int>& own, const Tags& wanted);
