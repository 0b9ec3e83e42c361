#pragma once
#include <functional>
#include <string>
#include "engine/core/Object.h"

class Screen;

// The frame loop. A real clock runs it in a window; tests and scripts step it by hand.
namespace Engine {
void Start(Ref<Screen> screen);  // before anything else; none: nothing is drawn
void Step(float seconds);        // one whole frame; `seconds` of real time have passed
void Run();                      // frames by the real clock, until Quit
void Quit();                     // after the frame under way
bool quitting();
void Stop();  // ends the scene and everything that waits

// Destroys the scene but its survivors, then builds it again from its description.
void SetScene(std::function<void()> build);
void Reload();  // at the end of the frame

void DrawOnlyWhenAsked();  // until the next Start, frames are played and laid out, but not drawn
void DrawNextFrame();

Screen* screen();
int frame();  // counts up
}  // namespace Engine
