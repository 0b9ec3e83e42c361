#pragma once
#include <string>
#include "engine/Value.h"

// Builds the library from these sections, beside the least that every document has.
void LoadSmallLibrary(const std::string& sections = "{}");

// The bytes of a document as the game's server would send it.
std::string ToMsgPack(const Value& document);
