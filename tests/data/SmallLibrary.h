#pragma once
#include <string>
#include "engine/core/Failure.h"
#include "engine/records/Record.h"

// Builds the library from these sections, beside the least that every document has.
void LoadSmallLibrary(const std::string& sections = "{}");

// Collects the warnings and errors that are logged while it lives.
struct Complaints {
    ~Complaints() { logHook = before; }
    static bool Is(LogKind kind, const std::string& line) {
        return kind != LogKind::Info || line.starts_with("<color=#fa5b50>") || line.starts_with("<color=#EDD816>");
    }
    std::string text;
    std::function<void(LogKind, const std::string&)> before =
        std::exchange(logHook, [this](LogKind kind, const std::string& line) {
            if (Is(kind, line)) text += line + "\n";
        });
};
