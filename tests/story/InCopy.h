#pragma once
#include <functional>
#include <string>

// Plays on in a copy of the process, and gives what that says at its end, or how it broke.
std::string InCopy(const std::function<std::string()>& play);
