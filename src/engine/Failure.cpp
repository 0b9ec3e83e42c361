#include "engine/Failure.h"
#include <cstdio>
#include <cstdlib>
#include <exception>

std::function<void(LogKind, const std::string&)> logHook;

void Log(LogKind kind, const std::string& text) {
    if (logHook) logHook(kind, text);
    else std::fprintf(stderr, "%s\n", text.c_str());
}

void Guarded(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        Log(LogKind::Exception, error.what());
    } catch (const NoneError& error) {
        Log(LogKind::Exception, std::string("member of none: ") + error.type);
    }
}

void ThrowNone(const char* type) { throw NoneError{type}; }

void AssertFailed(const char* what, const char* file, int line) {
    std::fprintf(stderr, "%s:%d: broken: %s\n", file, line, what);
    std::abort();
}
