#pragma once
#include <string>
#include "engine/Dictionary.h"
#include "engine/Task.h"

// Fetches the texts of one language, by their alias.
class TranslationLoadManager {
public:
    static Task<Dictionary<std::string, std::string>> Load(std::string url);
};
