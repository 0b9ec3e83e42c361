#pragma once
#include <cstdint>
#include <exception>
#include <string>

// The game's lines on the console, and labelled stopwatches.
class Logger {
public:
    static void Log(const std::string& message) { LogInfo(message); }
    static void LogInfo(const std::string& message);
    static void LogWarn(const std::string& message);
    static void LogError(const std::string& message);
    static void LogError(const std::exception& failure);
    static void LogErrorOnce(const std::string& message);  // a fault of the data that is met again and again

    static void Time(const std::string& label);        // starts the label's stopwatch, or starts it again
    static int64_t TimeEnd(const std::string& label);  // in milliseconds; -1 when it does not run

    static bool enabled;  // errors are written all the same
};
