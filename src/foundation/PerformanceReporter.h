/*
 * Describes slow steps of the game and passes on those that reached their threshold. A factory
 * method fills a PerformanceReport through the builder, and PerformanceReporter compares its time
 * with its threshold before handing text and payload to the sender. The reports are plain values,
 * so they can be made and kept without a reporter. Tags, messages and thresholds stand together in
 * one namespace.
 */
#pragma once
#include <cstdint>
#include <string>
#include "engine/core/Dictionary.h"

// A step that took long, for the server's log.
struct PerformanceReport {
    using Data = Dictionary<std::string, std::string>;
    int64_t Threshold = 0;  // in milliseconds; below it nothing is sent
    std::string Message;
    int64_t Milliseconds = 0;
    std::string Tag;
    // Travels beside the message to the sender; GetReportMessage does not include it.
    Data Payload;
    std::string GetReportMessage() const;
};

// Each setter returns the builder itself, so calls can be chained in any order. Fields left out
// keep the report's defaults: a threshold of 0 lets a report with no time through.
class PerformanceReportBuilder {
public:
    PerformanceReportBuilder& WithTag(const std::string& tag) {
        _report.Tag = tag;
        return *this;
    }
    PerformanceReportBuilder& WithMessage(const std::string& message) {
        _report.Message = message;
        return *this;
    }
    PerformanceReportBuilder& LogTime(int64_t milliseconds) {
        _report.Milliseconds = milliseconds;
        return *this;
    }
    PerformanceReportBuilder& SetThreshold(int64_t milliseconds) {
        _report.Threshold = milliseconds;
        return *this;
    }
    PerformanceReportBuilder& AddPayload(const PerformanceReport::Data& payload) {
        // This replaces the whole payload, so of two calls only the last one counts.
        _report.Payload = payload;
        return *this;
    }
    // Returns a copy; the builder can go on to make further reports without changing this one.
    PerformanceReport Create() const { return _report; }

private:
    PerformanceReport _report;
};

// Keeps the reporter independent of how reports travel.
class IPerformanceReportSender {
public:
    virtual void Send(const std::string& message, const PerformanceReport::Data& payload) = 0;
};

class PerformanceReporter {
public:
    // Only a reference is kept, so the sender must outlive the reporter.
    explicit PerformanceReporter(IPerformanceReportSender& sender) : _performanceReportSender(sender) {}
    void Send(const PerformanceReport& report) {
        // The threshold itself counts as slow: with 20000, a step of 20000 milliseconds is sent
        // and one of 19999 is not.
        if (report.Milliseconds >= report.Threshold)
            _performanceReportSender.Send(report.GetReportMessage(), report.Payload);
    }

private:
    IPerformanceReportSender& _performanceReportSender;
};

namespace PerformanceReportParams {
inline const char* const TagLibrary = "[library]";
inline const char* const MessageLibraryDownload = "download";
inline const char* const MessageLibraryInit = "init";
inline const char* const MessageLibraryDeserialize = "deserialize";
// Thresholds are in milliseconds, like the times they are compared with, so this one is 20
// seconds.
inline constexpr int64_t ThresholdLibraryDownload = 20000;
inline constexpr int64_t ThresholdLibraryInit = 15000;
inline constexpr int64_t ThresholdLibraryDeserialize = 8000;
inline const char* const TagSocket = "[socket]";
inline const char* const MessageSocketAuthDeserialization = "auth response deserialization";
inline const char* const MessageSocketSlowResponse = "slow response";
inline constexpr int64_t ThresholdAuthDeserialization = 3000;
inline const char* const TagLocation = "[location]";
inline const char* const MessageLocationDrawView = "draw view complete";
inline const char* const MessageLocationDownload = "assets download";
inline constexpr int64_t ThresholdLocationDrawView = 5000;
inline constexpr int64_t ThresholdLocationDownload = 20000;
inline const char* const ParamLocationId = "location_id";
inline const char* const ParamSeconds = "seconds";
}  // namespace PerformanceReportParams

// Holds no state. Its methods only build reports, and the caller still has to pass them to
// PerformanceReporter::Send.
class PerformanceReportFactory {
public:
    using Data = PerformanceReport::Data;
    PerformanceReport CreateLibraryDownloadReport(int64_t milliseconds, const Data& payload) const;
    PerformanceReport CreateLibraryInitReport(int64_t milliseconds) const;
    PerformanceReport CreateLibraryDeserializeReport(int64_t milliseconds) const;
    PerformanceReport CreateLocationDownloadReport(int64_t milliseconds, const Data& payload) const;
    PerformanceReport CreateLocationDrawReport(int64_t milliseconds, const Data& payload) const;
    PerformanceReport CreateAuthDeserializationReport(int64_t milliseconds) const;
    PerformanceReport CreateSlowResponseReport(const std::string& time, const Data& payload) const;  // always sent
};
