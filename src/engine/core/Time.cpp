/*
 * Keeps the frame times and the wall clock. Advance sums up what it is given, and SetUtc ties a
 * UTC moment to realTime, so that utcMilliseconds then moves with the frames and not with the
 * device. ManualClock switches this on and off, and while it runs long frames are not capped.
 */
#include "engine/core/Time.h"
#include <chrono>
#include <cstdlib>
#include <mutex>
#include "engine/core/ManualClock.h"
#include "engine/core/Random.h"

float Time::frameTime = 0;
float Time::unscaledFrameTime = 0;
double Time::realTime = 0;
double Time::gameTime = 0;
double Time::seenTime = 0;
int Time::frameCount = 0;
float Time::timeScale = 1;
int Time::targetFrameRate = 60;

static bool manual = false;

void Time::Advance(float seconds) {
    unscaledFrameTime = seconds;
    frameTime = (manual ? seconds : std::min(seconds, longestFrame)) * timeScale;
    ++frameCount;
    realTime += seconds;
    seenTime += std::min(seconds, 0.1f);
    gameTime += frameTime;
}

static std::optional<int64_t> utcAtStart;

int64_t ForwardClock::Read(int64_t milliseconds) {
    // What the device lost is added from then on. Readings of 1000, 400 and 500 give 1000, 1000
    // and 1100: the second makes _wasPutBack 600, which the third keeps.
    _wasPutBack = std::max(_wasPutBack, _latest - milliseconds);
    return _latest = milliseconds + _wasPutBack;
}

int64_t Time::deviceMilliseconds() {
    static std::mutex lock;
    static ForwardClock clock;
    const std::lock_guard guard(lock);
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return clock.Read(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

int64_t Time::utcMilliseconds() {
    return utcAtStart ? *utcAtStart + std::llround(realTime * 1000) : deviceMilliseconds();
}

void Time::SetUtc(int64_t milliseconds) { utcAtStart = milliseconds - std::llround(realTime * 1000); }

void ManualClock::Start(int64_t utcMilliseconds, uint64_t seed) {
    manual = true;
    Time::SetUtc(utcMilliseconds);
    Random::SeedNewOnes(seed);
    std::srand(static_cast<unsigned>(seed));
}

void ManualClock::Stop() {
    manual = false;
    utcAtStart.reset();
}

bool ManualClock::runs() { return manual; }
