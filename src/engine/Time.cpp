#include "engine/Time.h"

float Time::frameTime = 0;
float Time::unscaledFrameTime = 0;
double Time::realTime = 0;
double Time::gameTime = 0;
float Time::timeScale = 1;
int Time::targetFrameRate = 60;

void Time::Advance(float seconds) {
    unscaledFrameTime = seconds;
    frameTime = std::min(seconds, longestFrame) * timeScale;
    realTime += seconds;
    gameTime += frameTime;
}
