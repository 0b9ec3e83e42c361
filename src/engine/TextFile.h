#pragma once
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadTextFile(const std::string& path);          // any bytes; none when it cannot be read
bool WriteTextFile(const std::string& path, std::string_view contents);    // whole or not at all, and makes its folder
