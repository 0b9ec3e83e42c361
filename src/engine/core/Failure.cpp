/*
 * Logs, reports unhandled exceptions with their call stack, and ends the program on a broken
 * assertion. ThrowNone notes the stack as it throws, and Guarded later fetches it through StackOf;
 * for other exceptions the stack is taken where they are caught. Write does the plain logging that
 * Log and Guarded share, and each of them calls exceptionHook itself, since they get the stack
 * differently.
 */
#include "engine/core/Failure.h"
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <cxxabi.h>
#include <exception>
#include <execinfo.h>
#include <unistd.h>
#include "engine/core/ExceptionHook.h"
#include "engine/core/MainThreadExecutor.h"

std::function<void(LogKind, const std::string&)> logHook;
std::function<void(const std::string&, const std::string&)> exceptionHook;

namespace {
struct CallStack {
    // Notes only addresses; turning them into text is left to Text, when somebody wants to read
    // them.
    void Take() { depth = backtrace(calls, static_cast<int>(std::size(calls))); }
    std::string Text() const {
        std::string text;
        char** lines = backtrace_symbols(calls, depth);
        for (int i = 0; lines && i < depth; ++i) text += std::string(lines[i]) + "\n";
        // The lines lie in one malloc block, so a single free releases them all; when null came
        // back, the text is empty.
        std::free(lines);
        return text;
    }
    void* calls[24] = {};
    int depth = 0;
};
// One for each thread, so failures on two threads do not mix. A later NoneError on the same thread
// overwrites it, so StackOf has to be asked before that.
thread_local CallStack lastNone;

std::string StackHere() {
    CallStack stack;
    stack.Take();
    return stack.Text();
}
}  // namespace

std::string StackOf(const std::exception& failure) {
    // By the time of a catch the throwing calls are unwound, so StackHere can show only the
    // catching side.
    return dynamic_cast<const NoneError*>(&failure) ? lastNone.Text() : StackHere();
}

// A terminal shows no text tags.
static std::string Plain(const std::string& text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        bool tag = false;
        for (const char* start : {"<color=", "</color>", "<b>", "</b>"})
            tag = tag || text.compare(i, std::strlen(start), start) == 0;
        // A tag without its '>' stays in the text as it is.
        size_t end = tag ? text.find('>', i) : text.npos;
        if (end == text.npos) plain += text[i];
        else i = end;
    }
    while (plain.ends_with('\n')) plain.pop_back();
    constexpr size_t enough = 1000;
    // Up to 1100 bytes stay whole; a longer text is cut and its full size named.
    if (plain.size() <= enough + 100) return plain;
    // If byte 1000 continues a UTF-8 letter, end steps back to the letter's first byte and the
    // whole letter is left out.
    size_t end = enough;
    while ((static_cast<unsigned char>(plain[end]) & 0xC0) == 0x80) --end;  // whole letters
    return plain.substr(0, end) + "... (" + std::to_string(plain.size()) + " bytes)";
}

static void Write(LogKind kind, const std::string& text) {
    if (logHook) logHook(kind, text);
    else std::fprintf(stderr, "%s\n", Plain(text).c_str());
}

void Log(LogKind kind, const std::string& text) {
    Write(kind, text);
    // The stack is that of the caller of Log, as no exception object is at hand here.
    if (kind == LogKind::Exception && exceptionHook) exceptionHook(text, StackHere());
}

std::string ClassName(const std::type_info& type) {
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string text = name ? name : type.name();
    std::free(name);
    return text;
}

void Guarded(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        // Uses Write and not Log, which would call exceptionHook a second time and with the wrong
        // stack for a NoneError.
        Write(LogKind::Exception, error.what());
        if (exceptionHook) exceptionHook(error.what(), StackOf(error));
    }
}

void ThrowNone(const char* type) {
    lastNone.Take();
    throw NoneError(type);
}

void AssertFailed(const char* what, const char* file, int line) {
    const std::string text = std::string(file) + ":" + std::to_string(line) + ": broken: " + what;
    // Goes straight to stderr, past logHook, so the message appears even if a hook fails.
    std::fprintf(stderr, "%s\n", text.c_str());
    if (MainThreadExecutor::isMainThread() && exceptionHook) {
        // Emptied before the call, so an assertion that fails inside the report finds no hook and
        // goes directly to abort.
        const auto report = std::exchange(exceptionHook, nullptr);  // it may break, too
        Guarded([&] { report(text, StackHere()); });
        sleep(1);  // the report leaves on the web thread
    }
    std::abort();
}
