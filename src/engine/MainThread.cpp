/*
 * Collects actions from any thread under a lock and runs them in order on the thread that calls
 * RunPosted.
 */
#include "engine/MainThread.h"
#include <mutex>
#include <thread>
#include <utility>
#include <vector>
#include "engine/Failure.h"

// Set while the program's globals are initialised, so the thread that does this counts as the main
// one.
static const std::thread::id mainThread = std::this_thread::get_id();
static std::mutex lock;
static std::vector<std::function<void()>> posted;

void RunOnMain(std::function<void()> action) {
    std::lock_guard guard(lock);
    posted.push_back(std::move(action));
}

bool IsMainThread() { return std::this_thread::get_id() == mainThread; }

void RunPosted() {
    std::vector<std::function<void()>> due;
    {
        std::lock_guard guard(lock);
        // The actions run after the lock is released; otherwise one that calls RunOnMain would
        // lock the same mutex twice.
        due.swap(posted);
    }
    for (auto& action : due) Guarded(action);
}
