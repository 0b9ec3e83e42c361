#pragma once
#include <string>

std::string MakeSound(const std::string& name);  // a WAV file; throws DataError for an unknown name
