/*
 * Resumes and ends coroutines and passes their outcome on to those who await them. A Waiter is one
 * suspended coroutine; when it ends, its TaskResult is finished, which resumes the waiters on that
 * result in turn. Clock lists the coroutines that wait for time, steps or the end of a frame, and
 * cancels them all on request.
 */
#include "engine/core/Task.h"
#include "engine/core/Time.h"

// get() knows a destroyed owner while the conversion gives none; a coroutine without an owner
// fails the first test.
bool Waiter::over() const { return (_owner.get() && !_owner) || _result->stopped; }

void Waiter::Resume() {
    if (over()) End(std::make_exception_ptr(Cancelled()));
    else _frame.resume();
}

void Waiter::End(std::exception_ptr error) {
    // This Waiter lies inside the frame, so the result must be moved out before the frame is
    // destroyed.
    Ref<TaskResult> result = std::move(_result);
    _frame.destroy();  // with this object
    result->Finish(std::move(error));
}

TaskResult::~TaskResult() { Report(); }

void TaskResult::Report() {
    if (_error && !std::exchange(_heard, true))
        Guarded([&] {
            try {
                std::rethrow_exception(_error);
            } catch (const Cancelled&) {
            }
        });
}

// With A awaiting B and B awaiting Seconds, both get marked; the clock's next run ends B, whose
// Finish resumes A, which ends too. A shared task or a Completion goes on, so there the waiter is
// taken out and ended at once.
void TaskResult::Stop() {
    if (done || shared || std::exchange(stopped, true)) return;
    if (!inner || inner->done) return;
    if (inner->runs && !inner->shared) return inner->Stop();
    auto waiting = std::ranges::find_if(inner->_waiters, [this](Waiter* waiter) { return &waiter->result() == this; });
    if (waiting == inner->_waiters.end()) return;
    Waiter* waiter = *waiting;
    // Must come before End, or the inner result would later resume a destroyed frame.
    inner->_waiters.erase(waiting);
    waiter->End(std::make_exception_ptr(Cancelled()));  // what it waits for may never come
}

void TaskResult::Finish(std::exception_ptr error) {
    done = true;
    inner = nullptr;
    _error = std::move(error);
    if (hosted && _waiters.empty()) Report();
    for (Waiter* waiter : std::exchange(_waiters, {})) waiter->Resume();
}

void TaskResult::Rethrow() {
    if (!_error) return;
    _heard = true;
    std::rethrow_exception(_error);
}

namespace {
struct Due {
    Waiter* waiter;
    float left;
    int frame;  // in which the wait began
};
std::vector<Due> lists[3];

void Run(Clock::Kind kind, float seconds) {
    static int ran = 0;
    // began earlier in this frame: its time doesn't count yet
    const int young = kind == Clock::Frames && ran != Time::frameCount ? Time::frameCount : -1;
    if (kind == Clock::Frames) ran = Time::frameCount;
    static std::vector<Due> due;  // its room is kept from frame to frame
    auto& list = lists[kind];
    std::vector<Due> now = std::exchange(due, {});
    // Waits that resumed coroutines begin go into the emptied list and are first looked at in the
    // next run.
    now.swap(list);
    for (Due& wait : now) {
        if (wait.frame != young) wait.left -= seconds;
        // The small margin keeps rounding in the subtractions from costing another frame. Waits
        // that are over end here early, whatever time is left.
        if ((wait.left < 1e-5f && wait.frame != young) || wait.waiter->over()) Guarded([&] { wait.waiter->Resume(); });
        else list.push_back(wait);
    }
    now.clear();
    due = std::move(now);
}
}  // namespace

void Clock::Wait::Enlist(Waiter& waiter) const { lists[kind].push_back({&waiter, seconds, Time::frameCount}); }
void Clock::Frame(float seconds) { Run(Frames, seconds); }
void Clock::Step() { Run(Steps, 0); }
void Clock::EndFrame() { Run(FrameEnds, 0); }

void Clock::CancelAll() {
    for (auto& list : lists)
        while (!list.empty()) {
            Waiter* waiter = list.back().waiter;
            // Taken off before End, which may resume a coroutine that enlists again.
            list.pop_back();
            waiter->End(std::make_exception_ptr(Cancelled()));
        }
}
