/*
 * Advance moves the clocks on by one frame, and the UTC time is either the system's or, after
 * SetUtc, a given start carried on by realTime.
 */
#include "engine/Time.h"
#include <chrono>

float Time::frameTime = 0;
float Time::unscaledFrameTime = 0;
double Time::realTime = 0;
double Time::gameTime = 0;
int Time::frameCount = 0;
float Time::timeScale = 1;
int Time::targetFrameRate = 60;

void Time::Advance(float seconds) {
    unscaledFrameTime = seconds;
    // Capped before scaling, so a long stall does not make the game leap; gameTime then falls
    // behind realTime, which takes the full length.
    frameTime = std::min(seconds, longestFrame) * timeScale;
    ++frameCount;
    realTime += seconds;
    gameTime += frameTime;
}

static std::optional<int64_t> utcAtStart;

int64_t Time::utcMilliseconds() {
    if (utcAtStart) return *utcAtStart + std::llround(realTime * 1000);
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// Stores what UTC was when realTime was 0: 5000 set at 2 s stores 3000, and at 3.5 s the clock
// reads 6500.
void Time::SetUtc(int64_t milliseconds) { utcAtStart = milliseconds - std::llround(realTime * 1000); }
