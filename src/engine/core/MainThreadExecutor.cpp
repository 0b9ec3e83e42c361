#include "engine/core/MainThread.h"
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>
#include "engine/core/Failure.h"

static const std::thread::id mainThread = std::this_thread::get_id();
static std::mutex lock;
static std::condition_variable arrived;
static std::vector<std::function<void()>> posted;

void RunOnMain(std::function<void()> action) {
    {
        std::lock_guard guard(lock);
        posted.push_back(std::move(action));
    }
    arrived.notify_one();
}

bool IsMainThread() { return std::this_thread::get_id() == mainThread; }

void RunPosted() {
    std::vector<std::function<void()>> due;
    {
        std::lock_guard guard(lock);
        due.swap(posted);
    }
    for (auto& action : due) Guarded(action);
}

// A start waits for a dozen answers, one after the other: a frame's rest for each would be a good part of it.
void RestOnMain(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (true) {
        {
            std::unique_lock guard(lock);
            if (!arrived.wait_until(guard, end, [] { return !posted.empty(); })) return;
        }
        if (std::chrono::steady_clock::now() >= end) return;
        RunPosted();
    }
}
