#pragma once
#include <cstdint>

// The game's clock. Only the frame loop moves it, so that tests step it by hand.
class Time {
public:
    static void Advance(float seconds);  // begins a frame

    static float frameTime;  // game time since the frame before, in seconds
    static float unscaledFrameTime;
    static double realTime;  // since the start
    static double gameTime;  // the sum of all frameTime
    static int frameCount;
    static float timeScale;  // 0 while a page of the system covers the game
    static int targetFrameRate;

    static int64_t utcMilliseconds();          // the device's clock, since 1970
    static void SetUtc(int64_t milliseconds);  // for tests: from now on it goes with realTime

    static constexpr float fixedStep = 0.02f;
    static constexpr float longestFrame = 0.33f;  // game time leaves out what goes beyond
};
