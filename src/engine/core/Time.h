#pragma once
#include <cstdint>

// A clock that may be put back, and then goes on from where it was.
class ForwardClock {
public:
    int64_t Read(int64_t milliseconds);  // as it shows

private:
    int64_t _latest = 0, _wasPutBack = 0;
};

// The game's clock. Only the frame loop moves it, so that tests step it by hand.
class Time {
public:
    static void Advance(float seconds);  // begins a frame

    static float frameTime;  // game time since the frame before, in seconds
    static float unscaledFrameTime;
    static double realTime;  // since the start
    static double gameTime;  // the sum of all frameTime
    static double seenTime;  // realTime without the rest of slow frames: what they draw is seen only at their end
    static int frameCount;
    static float timeScale;  // 0 while a page of the system covers the game
    static int targetFrameRate;

    static int64_t deviceMilliseconds();       // since 1970, on any thread; never backwards
    static int64_t utcMilliseconds();          // the same, unless a test has set it
    static void SetUtc(int64_t milliseconds);  // for tests: from now on it goes with realTime

    static constexpr float fixedStep = 0.02f;
    static constexpr float longestFrame = 0.33f;  // game time leaves out what goes beyond
};
