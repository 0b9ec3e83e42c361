#pragma once
#include <string>

// Replaces a file whole: whenever the machine stops, either the old or the new text stands there.
void ReplaceFile(const std::string& path, const std::string& text);  // throws DataError
