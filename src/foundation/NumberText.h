#pragma once
#include <string>

std::string NumberText(double value);  // 12, 12.3: up to 15 digits, nothing needless
