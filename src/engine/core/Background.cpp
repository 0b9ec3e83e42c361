/*
 * Runs work on a pool of threads and completes the waiting task on the main thread. InBackground
 * files a Completion under a new id, a worker runs the job in Work, and Work hands the id and any
 * error to MainThreadExecutor, where Finish looks the Completion up. Workers thus never touch the
 * table of waiting tasks, which needs no lock; the pool's lock guards just its queue and end flag.
 */
#include "engine/core/Background.h"
#include <SDL_thread.h>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/ManualClock.h"

namespace {
struct Job {
    int id;
    std::function<void()> work;
};

// the main thread's
std::map<int, std::unique_ptr<Completion<void>>>& waiting = *new std::map<int, std::unique_ptr<Completion<void>>>;

void Finish(int id, const std::exception_ptr& error) {
    // Cancelled work still runs to its end and reports, but its id is gone from the table, so the
    // report is dropped.
    auto found = waiting.extract(id);
    if (!found) return;
    if (error) found.mapped()->Fail(error);
    else found.mapped()->Set();
}

void Work(const Job& job) {
    std::exception_ptr error;
    try {
        job.work();
    } catch (...) {
        error = std::current_exception();
    }
    // Whatever was thrown travels as an exception_ptr, since it must not leave the worker thread.
    MainThreadExecutor::Resume([id = job.id, error] { Finish(id, error); });
}

class Workers {
public:
    Workers() {
        // Leaves one core to the main thread: 4 cores give 3 workers, 16 give 8, and an unknown
        // count, reported as 0, gives 1.
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 9u) - 1;
        for (unsigned i = 0; i < count; ++i) {
            _threads.emplace_back([this] {
                Run();
                SDL_TLSCleanup();  // SDL keeps the last error of each thread that has called it
            });
        }
    }
    // Waits for jobs under way; those still queued are dropped, because Run checks _ends before it
    // takes one.
    ~Workers() {
        {
            std::lock_guard guard(_lock);
            _ends = true;
        }
        _wake.notify_all();
        for (auto& thread : _threads) thread.join();
    }
    void Add(Job job) {
        {
            std::lock_guard guard(_lock);
            _jobs.push_back(std::move(job));
        }
        _wake.notify_one();
    }

private:
    void Run() {
        for (std::unique_lock guard(_lock);;) {
            _wake.wait(guard, [this] { return _ends || !_jobs.empty(); });
            if (_ends) return;
            Job job = std::move(_jobs.front());
            _jobs.pop_front();
            // Unlocked during the work, so that other workers can take jobs and Add does not
            // block.
            guard.unlock();
            Work(job);
            // Destroys the work and all it captured before the lock is taken again.
            job = {};
            guard.lock();
        }
    }

    std::mutex _lock;
    std::condition_variable _wake;
    std::deque<Job> _jobs;
    bool _ends = false;
    std::vector<std::thread> _threads;
};
}  // namespace

Task<> InBackground(std::function<void()> work) {
    static int last = 0;
    const int id = ++last;
    auto& completion = waiting[id] = std::make_unique<Completion<void>>();
    // Under ManualClock the work runs right here and no thread is started. Its Finish is still
    // only queued, so the entry is there when the last line asks for its task.
    if (ManualClock::runs()) {
        Work({id, std::move(work)});
    } else {
        static Workers workers;
        workers.Add({id, std::move(work)});
    }
    co_await completion->task();
}

void CancelBackground() {
    while (!waiting.empty()) waiting.extract(waiting.begin());
}
