/*
 * Turns measured times into reports with a fixed tag, message and threshold for each kind of step.
 * The factory methods pass their constants to Make, which runs the builder and returns the
 * finished report. Nothing is sent or compared with a threshold here; that happens when a report
 * reaches PerformanceReporter::Send.
 */
#include "foundation/PerformanceReporter.h"
#include "foundation/NumberText.h"

using namespace PerformanceReportParams;

// 15200 milliseconds for the library's start give "[library] init. Time: 15.2s". A time of 0 or
// less adds nothing after the message.
std::string PerformanceReport::GetReportMessage() const {
    std::string time = Milliseconds > 0 ? ". Time: " + NumberText(static_cast<double>(Milliseconds) * 0.001) + "s" : "";
    return Tag + " " + Message + time;
}

// The one place where reports are put together, so a new field needs passing on only here. Reports
// without details leave the payload empty.
static PerformanceReport Make(const char* tag, const std::string& message, int64_t milliseconds, int64_t threshold,
                              const PerformanceReport::Data& payload = {}) {
    return PerformanceReportBuilder()
        .WithTag(tag)
        .WithMessage(message)
        .LogTime(milliseconds)
        .SetThreshold(threshold)
        .AddPayload(payload)
        .Create();
}

PerformanceReport PerformanceReportFactory::CreateLibraryDownloadReport(int64_t milliseconds,
                                                                        const Data& payload) const {
    return Make(TagLibrary, MessageLibraryDownload, milliseconds, ThresholdLibraryDownload, payload);
}
PerformanceReport PerformanceReportFactory::CreateLibraryInitReport(int64_t milliseconds) const {
    return Make(TagLibrary, MessageLibraryInit, milliseconds, ThresholdLibraryInit);
}
PerformanceReport PerformanceReportFactory::CreateLibraryDeserializeReport(int64_t milliseconds) const {
    return Make(TagLibrary, MessageLibraryDeserialize, milliseconds, ThresholdLibraryDeserialize);
}
PerformanceReport PerformanceReportFactory::CreateLocationDownloadReport(int64_t milliseconds,
                                                                         const Data& payload) const {
    return Make(TagLocation, MessageLocationDownload, milliseconds, ThresholdLocationDownload, payload);
}
PerformanceReport PerformanceReportFactory::CreateLocationDrawReport(int64_t milliseconds, const Data& payload) const {
    return Make(TagLocation, MessageLocationDrawView, milliseconds, ThresholdLocationDrawView, payload);
}
PerformanceReport PerformanceReportFactory::CreateAuthDeserializationReport(int64_t milliseconds) const {
    return Make(TagSocket, MessageSocketAuthDeserialization, milliseconds, ThresholdAuthDeserialization);
}
PerformanceReport PerformanceReportFactory::CreateSlowResponseReport(const std::string& time,
                                                                     const Data& payload) const {
    // Time and threshold are both 0, which meets the sending condition and keeps GetReportMessage
    // from adding a second time. The caller's text must be in seconds, as "s" is appended to it.
    return Make(TagSocket, MessageSocketSlowResponse + std::string(". Time: ") + time + "s", 0, 0, payload);
}
