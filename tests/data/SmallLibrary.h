#pragma once
#include <string>
#include "engine/Record.h"

// Builds the library from these sections, beside the least that every document has.
void LoadSmallLibrary(const std::string& sections = "{}");
