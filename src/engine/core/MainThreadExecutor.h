#pragma once
#include <functional>

// The hand-over from other threads: plain data comes back as an action on the main thread, between frames.

// from any thread; an action queued by an action runs after all that wait
void RunOnMain(std::function<void()> action);
bool IsMainThread();
void RunPosted();  // the frame loop calls it
// until the next frame is due, and does at once what is handed over meanwhile
void RestOnMain(double seconds);
