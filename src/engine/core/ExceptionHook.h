#pragma once
#include <exception>
#include <functional>
#include <string>

// Hears of every exception that nobody handled and of a failed assertion, beside the log.
extern std::function<void(const std::string& text, const std::string& stack)> exceptionHook;

// The calls that led to a failure, one a line; addr2line names them. Only the use of an empty Ref is known by where
// it was thrown, any other exception by where it was caught.
std::string StackOf(const std::exception& failure);
