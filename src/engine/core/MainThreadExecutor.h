#pragma once
#include <functional>

// The hand-over from other threads: plain data comes back as an action on the main thread.
class MainThreadExecutor {
public:
    // These two may be called from any thread. What an action queues itself runs after all that wait.
    static void Execute(std::function<void()> action);  // with the next frame
    static void Resume(std::function<void()> action);   // as soon as the main thread rests: a task waits for it
    static bool isMainThread();

    static void RunFrame();            // the frame loop's
    static void Rest(double seconds);  // until the next frame is due; tasks go on meanwhile
};
