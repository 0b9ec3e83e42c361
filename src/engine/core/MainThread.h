#pragma once
#include <functional>

// The hand-over from other threads: plain data comes back as an action on the main thread, before a frame or between two.
void RunOnMain(std::function<void()> action);  // from any thread; an action queued by an action runs after all that wait
bool IsMainThread();
void RunPosted();                              // the frame loop calls it
void RestOnMain(double seconds);               // until the next frame is due, and does at once what is handed over meanwhile
