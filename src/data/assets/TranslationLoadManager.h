#pragma once
#include <string>
#include "engine/core/Dictionary.h"
#include "engine/core/Task.h"

// Fetches the texts of one language, by their alias.
class TranslationLoadManager {
public:
    static Task<Dictionary<std::string, std::string>> Load(std::string url);
};
