/*
 * Sends log text to a hook or the terminal, keeps exceptions of a callback from going further, and
 * ends the program on a broken assertion. Guarded hands what it catches to Log; Log prefers
 * logHook, falls back to stderr through Plain, and for an exception also calls exceptionHook with
 * the unshortened text.
 */
#include "engine/Failure.h"
#include <cxxabi.h>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include "engine/ExceptionHook.h"

std::function<void(LogKind, const std::string&)> logHook;
std::function<void(const std::string&)> exceptionHook;

// A terminal shows no text tags.
static std::string Plain(const std::string& text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        bool tag = false;
        for (const char* start : {"<color=", "</color>", "<b>", "</b>"}) tag = tag || text.compare(i, std::strlen(start), start) == 0;
        // A tag that has no closing '>' is kept as ordinary text; otherwise i jumps to the '>' and
        // the loop steps past it.
        size_t end = tag ? text.find('>', i) : text.npos;
        if (end == text.npos) plain += text[i];
        else i = end;
    }
    while (plain.ends_with('\n')) plain.pop_back();
    constexpr size_t enough = 1000;
    // The slack of 100 avoids cutting off a few bytes only to add a note: 1100 bytes stay whole,
    // 1101 are cut to 1000 or slightly fewer.
    if (plain.size() <= enough + 100) return plain;
    size_t end = enough;
    while ((static_cast<unsigned char>(plain[end]) & 0xC0) == 0x80) --end;  // whole letters
    return plain.substr(0, end) + "... (" + std::to_string(plain.size()) + " bytes)";
}

void Log(LogKind kind, const std::string& text) {
    if (logHook) logHook(kind, text);
    else std::fprintf(stderr, "%s\n", Plain(text).c_str());
    if (kind == LogKind::Exception && exceptionHook) exceptionHook(text);
}

std::string ClassName(const std::type_info& type) {
    // The demangled name is allocated with malloc and belongs to the caller, hence std::free; on
    // failure it is null, the raw name serves instead, and freeing null does nothing.
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string text = name ? name : type.name();
    std::free(name);
    return text;
}

// Stops only what derives from std::exception; anything else thrown passes on to the caller.
void Guarded(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        Log(LogKind::Exception, error.what());
    }
}

void ThrowNone(const char* type) { throw NoneError(type); }

void AssertFailed(const char* what, const char* file, int line) {
    std::fprintf(stderr, "%s:%d: broken: %s\n", file, line, what);
    std::abort();
}
