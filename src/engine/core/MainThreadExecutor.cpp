/*
 * Carries actions from other threads to the main one in two queues. Execute fills the one that
 * runs once a frame; Resume fills the one for tasks, which runs in the frame and also during Rest,
 * as its arrival wakes the sleeping main thread. Both queues share a lock, and each action runs in
 * Guarded, so an exception in one does not stop the rest.
 */
#include "engine/core/MainThreadExecutor.h"
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <utility>
#include <vector>
#include "engine/core/Failure.h"

namespace {
using Actions = std::vector<std::function<void()>>;

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex lock;
std::condition_variable arrived;
Actions forFrame, forTasks;

void Queue(Actions& queue, std::function<void()> action) {
    // Refused at the hand-over, where the caller is still known, and not later when the queue
    // runs.
    if (!action) throw std::invalid_argument("action");
    std::lock_guard guard(lock);
    queue.push_back(std::move(action));
}

void Run(Actions& queue) {
    Actions due;
    {
        std::lock_guard guard(lock);
        // Swapped out so that actions run without the lock and may queue more; what they add to
        // the same queue waits for its next Run.
        due.swap(queue);
    }
    for (auto& action : due) Guarded(action);
}
}  // namespace

void MainThreadExecutor::Execute(std::function<void()> action) { Queue(forFrame, std::move(action)); }

void MainThreadExecutor::Resume(std::function<void()> action) {
    Queue(forTasks, std::move(action));
    arrived.notify_one();
}

bool MainThreadExecutor::isMainThread() { return std::this_thread::get_id() == mainThread; }

// The order lets a task resumed by a frame action run in the same frame, while an Execute from a
// task waits for the next one.
void MainThreadExecutor::RunFrame() {
    Run(forFrame);
    Run(forTasks);
}

// A start waits for a dozen answers, one after the other: a frame's rest for each would be a good part of it.
void MainThreadExecutor::Rest(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (true) {
        {
            std::unique_lock guard(lock);
            // Checks the queue before sleeping, so an action that came earlier is not missed;
            // false means the time ran out with nothing waiting.
            if (!arrived.wait_until(guard, end, [] { return !forTasks.empty(); })) return;
        }
        // Tasks that keep queueing new ones could otherwise hold up the frame; what is left stays
        // for RunFrame.
        if (std::chrono::steady_clock::now() >= end) return;
        // Outside the block above, because Run takes the same lock.
        Run(forTasks);
    }
}
