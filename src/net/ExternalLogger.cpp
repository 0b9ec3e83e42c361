/*
 * Sends log messages and performance reports to the game server, with details of the device and
 * the game. Everything goes through Log, which builds the data and starts Send without waiting for
 * it. The state is static and shared: creating an ExternalLogger fills in the version, and the
 * first failed delivery silences all later messages until Forget is called.
 */
#include "net/ExternalLogger.h"
#include <typeinfo>
#include "engine/core/ExceptionHook.h"
#include "engine/core/Failure.h"
#include "engine/platform/Device.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Logger.h"
#include "net/Api.h"

std::string ExternalLogger::_appVersion;
bool ExternalLogger::_disabled = false;

ExternalLogger::ExternalLogger() { _appVersion = VersionInfo::Load().Text(); }

void ExternalLogger::Log(LogLevel level, const std::string& message, const Value& target,
                         const std::exception* failure) {
    if (_disabled) return;
    // Indexed by LogLevel, so the order must match the enum: WARNING is 1 and gives "warning".
    static const char* const names[] = {"info", "warning", "error"};
    Value data;
    data.MakeMap();
    if (failure) data["stack"] = ClassName(typeid(*failure)) + ": " + failure->what() + "\n" + StackOf(*failure);
    if (!target.isNone()) data["target"] = target.ToJson();
    data["deviceModel"] = Device::model();
    data["OS"] = Device::operatingSystem();
    // Until an ExternalLogger has been made there is no version, and "client" gets an empty value.
    data["client"] = _appVersion.empty() ? Value() : Value(_appVersion);
    Send(names[static_cast<int>(level)], message, data.ToJson()).Forget();
}

Task<> ExternalLogger::Send(std::string level, std::string message, std::string data) {
    try {
        auto reply =
            co_await Api::Post<Value>("users/log-error", {{"level", level}, {"message", message}, {"data", data}});
        // An error in the reply counts like a failed request, so a server that refuses logs isn't
        // asked again.
        if (reply.error) _disabled = true;
    } catch (const std::exception& failure) {
        _disabled = true;
        Logger::LogError(std::string("[external logger] unable to send log to API. ") + failure.what());
    }
}

void ExternalReportSender::Send(const std::string& message, const PerformanceReport::Data& payload) {
    Value target;
    for (auto& [key, value] : payload) target[key] = value;
    ExternalLogger::LogInfo(message, target);
}

void ExternalReportService::Send(const PerformanceReport& report) const {
    ExternalReportSender sender;
    PerformanceReporter(sender).Send(report);
}
