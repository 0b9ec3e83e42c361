/*
 * Measures the start as a chain of phases: each Mark closes the phase that began at the previous
 * mark, and Report prints the total up to the last mark and then the parts. All three methods
 * share one static Times, made on first use, whose start is set back to the moment the process
 * began. Begin moves that start to now.
 */
#include "app/shell/StartTimes.h"
#include <chrono>
#include <fmt/format.h>
#include <fstream>
#include <unistd.h>
#include <utility>

using Watch = std::chrono::steady_clock;

// Before main the system has loaded the program: that counts, too.
static Watch::time_point ProcessStart() {
    const auto now = Watch::now();
#ifdef __linux__
    std::string text;
    std::getline(std::ifstream("/proc/self/stat"), text);
    size_t at = std::min(text.rfind(')'), text.size());  // the name before it may hold anything
    // Twenty steps lead from the bracket that closes field 2 to the space before field 22, the
    // start time in clock ticks since boot. If a space is missing, find gives npos and the
    // function falls back to now.
    for (int field = 2; field < 22 && at < text.size(); ++field) at = text.find(' ', at + 1);
    timespec sinceBoot{};
    if (at < text.size() && clock_gettime(CLOCK_BOOTTIME, &sinceBoot) == 0) {
        const double started = std::strtod(text.c_str() + at, nullptr) / static_cast<double>(sysconf(_SC_CLK_TCK));
        const double ago =
            static_cast<double>(sinceBoot.tv_sec) + static_cast<double>(sinceBoot.tv_nsec) * 1e-9 - started;
        return now - std::chrono::duration_cast<Watch::duration>(std::chrono::duration<double>(ago));
    }
#endif
    return now;
}

namespace {
struct Times {
    Watch::time_point start = ProcessStart(), last = start;
    std::vector<std::pair<std::string, double>> phases;
};
Times& times() {
    static Times made;
    return made;
}
double Seconds(Watch::duration time) { return std::chrono::duration<double>(time).count(); }
}  // namespace

void StartTimes::Begin() {
    auto& all = times();
    // Without a mark this is the first start, which keeps the beginning of the process.
    if (all.phases.empty()) return;
    all.start = all.last = Watch::now();
    all.phases.clear();
}

void StartTimes::Mark(const std::string& phase) {
    auto& all = times();
    const auto now = Watch::now();
    all.phases.emplace_back(phase, Seconds(now - std::exchange(all.last, now)));
}

std::string StartTimes::Report() {
    std::string text = fmt::format("{:.2f} s: ", Seconds(times().last - times().start));
    for (auto& [phase, seconds] : times().phases)
        text += fmt::format("{}{} {:.2f}", text.ends_with(": ") ? "" : ", ", phase, seconds);
    return text;
}
