#pragma once
#include <exception>
#include <string>
#include "engine/core/Task.h"
#include "engine/records/Value.h"
#include "foundation/PerformanceReporter.h"

enum class LogLevel { INFO, WARNING, ERROR };

// The game server's log of what fails on players' devices. After the first message that doesn't arrive it stays silent.
class ExternalLogger : public Object {
public:
    ExternalLogger();  // from now on messages tell the game's version

    static void LogError(const std::string& message, const Value& target = {},
                         const std::exception* failure = nullptr) {
        Log(LogLevel::ERROR, message, target, failure);
    }
    static void LogWarning(const std::string& message, const Value& target = {},
                           const std::exception* failure = nullptr) {
        Log(LogLevel::WARNING, message, target, failure);
    }
    static void LogInfo(const std::string& message, const Value& target = {}, const std::exception* failure = nullptr) {
        Log(LogLevel::INFO, message, target, failure);
    }

    static void Forget() { _disabled = false; }  // the failure, for another game in this process

private:
    static void Log(LogLevel level, const std::string& message, const Value& target, const std::exception* failure);
    static Task<> Send(std::string level, std::string message, std::string data);
    static std::string _appVersion;
    static bool _disabled;
};

class ExternalReportSender : public IPerformanceReportSender {
public:
    void Send(const std::string& message, const PerformanceReport::Data& payload) override;
};

class ExternalReportService {
public:
    void Send(const PerformanceReport& report) const;
};
