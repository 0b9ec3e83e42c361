#pragma once
#include <string>

// How long each phase of the start took: the first one counts from the start of the process, a reload from its own.
class StartTimes {
public:
    static void Begin();                         // a reload; the process has begun by itself
    static void Mark(const std::string& phase);  // this phase ends now
    static std::string Report();                 // "0.84 s: program 0.10, login 0.02, ..."
};
