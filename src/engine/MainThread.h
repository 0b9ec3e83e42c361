#pragma once
#include <functional>

// The hand-over from other threads: plain data comes back as an action on the main thread, once a frame.
void RunOnMain(std::function<void()> action);  // from any thread; an action queued by an action runs one frame later
bool IsMainThread();
void RunPosted();                              // the frame loop calls it
