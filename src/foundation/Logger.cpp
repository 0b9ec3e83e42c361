/*
 * Colours messages, shortens them and hands them to the engine's log, and keeps stopwatches by
 * label. Information and warnings depend on the enabled flag, while errors pass a counter of
 * repeats instead. The counters, the hashes of known errors and the timers are statics that last
 * as long as the program.
 */
#include "foundation/Logger.h"
#include <chrono>
#include "engine/core/Failure.h"

using Watch = std::chrono::steady_clock;

bool Logger::enabled = true;

static const size_t MAX_MESSAGE_LENGTH = 65535;  // in UTF-16 units

// Each UTF-16 unit takes at least one byte of UTF-8, so a text of 65535 bytes or fewer needs no
// counting.
static void Cut(std::string& text) {
    if (text.size() <= MAX_MESSAGE_LENGTH) return;
    size_t units = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        auto byte = static_cast<unsigned char>(text[i]);
        // Continuation bytes are skipped, so the cut falls before a whole character.
        if ((byte & 0xC0) == 0x80) continue;
        units += byte >= 0xF0 ? 2 : 1;
        if (units > MAX_MESSAGE_LENGTH) return text.resize(i);
    }
}

static void Write(const char* color, const std::string& message) {
    // Only the first line is coloured; details after the line break follow the closing tag.
    size_t end = std::min(message.find('\n'), message.size());
    std::string text =
        std::string("<color=") + color + ">" + message.substr(0, end) + "</color>" + message.substr(end) + "\n";
    Cut(text);
    Log(LogKind::Info, text);
}

void Logger::LogInfo(const std::string& message) {
    if (enabled) Write("#70D1FF", message);
}

void Logger::LogWarn(const std::string& message) {
    if (enabled) Write("#EDD816", message);
}

// What fails again and again would fill the disk. Only its token tells one command from the next.
static bool IsKnownWell(const std::string& message) {
    static std::map<size_t, int> times;
    // Without a token, find gives npos and the whole message is the key.
    const size_t end = message.find(" token ");
    return ++times[std::hash<std::string>()(message.substr(0, end))] > 1000;
}

void Logger::LogError(const std::string& message) {
    if (!IsKnownWell(message)) Write("#fa5b50", message);
}

void Logger::LogErrorOnce(const std::string& message) {
    static std::set<size_t> known;
    if (known.insert(std::hash<std::string>()(message)).second) LogError(message);
}

void Logger::LogError(const std::exception& failure) { LogError(ClassName(typeid(failure)) + ": " + failure.what()); }

static std::map<std::string, Watch::time_point>& Timers() {
    static std::map<std::string, Watch::time_point> timers;
    return timers;
}

void Logger::Time(const std::string& label) { Timers()[label] = Watch::now(); }

int64_t Logger::TimeEnd(const std::string& label) {
    // Extracting removes the stopwatch, so a second call gives -1.
    auto watch = Timers().extract(label);
    return watch ? std::chrono::duration_cast<std::chrono::milliseconds>(Watch::now() - watch.mapped()).count() : -1;
}
