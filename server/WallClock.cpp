#include "server/WallClock.h"
#include <chrono>

double WallClock::Now() {
    if (standsAt) return *standsAt;
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}
