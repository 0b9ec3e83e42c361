#pragma once
#include <string>
#include <vector>

// What a player would miss: references to nothing, numbers given twice, texts that no language has.
// Each problem names its file and its place there.
std::vector<std::string> CheckWorld(const std::string& folder);
