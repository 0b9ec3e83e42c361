#pragma once
#include <functional>
#include <string>

// Hears of every exception that nobody handled, beside the log.
extern std::function<void(const std::string&)> exceptionHook;
