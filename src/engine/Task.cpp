/*
 * Wakes coroutines that wait for another task's result, for time to pass or for a step. A Waiter
 * either resumes its frame or ends it with an error; ending it finishes its own TaskResult, which
 * in turn wakes those waiting there, so a cancellation travels up the chain.
 */
#include "engine/Task.h"

void Waiter::Resume() {
    // True for an owner that was set but no longer counts as present. A waiter that never had one
    // goes on.
    if (_owner.get() && !_owner) End(std::make_exception_ptr(Cancelled()));
    else _frame.resume();
}

void Waiter::End(std::exception_ptr error) {
    // Moved to a local first: destroying the frame destroys this object and its members too.
    Ref<TaskResult> result = std::move(_result);
    _frame.destroy();  // with this object
    result->Finish(std::move(error));
}

TaskResult::~TaskResult() {
    // An error that nobody took out with Rethrow is logged here at the latest; Cancelled is
    // dropped silently.
    if (_error) Guarded([&] { try { std::rethrow_exception(_error); } catch (const Cancelled&) {} });
}

void TaskResult::Finish(std::exception_ptr error) {
    done = true;
    _error = std::move(error);
    // The state above is set before anyone wakes, and the list is taken out whole, so a resumed
    // waiter cannot disturb the loop.
    for (Waiter* waiter : std::exchange(_waiters, {})) waiter->Resume();
}

void TaskResult::Rethrow() {
    // Takes the error out, so the destructor does not report it a second time.
    if (_error) std::rethrow_exception(std::exchange(_error, {}));
}

namespace {
struct Due {
    Waiter* waiter;
    float left;
};
std::vector<Due> frames;
std::vector<Due> steps;
}

void Clock::Wait::Enlist(Waiter& waiter) const { (step ? steps : frames).push_back({&waiter, seconds}); }

void Clock::Frame(float seconds) {
    // Waits enlisted by a resumed waiter go into the emptied list and are first counted down in
    // the next frame; a wait of 0 seconds thus still lasts until then.
    for (Due due : std::exchange(frames, {})) {
        due.left -= seconds;
        if (due.left <= 0) due.waiter->Resume();
        else frames.push_back(due);
    }
    Object::Sweep();
}

void Clock::Step() {
    for (Due due : std::exchange(steps, {})) due.waiter->Resume();
}

void Clock::CancelAll() {
    for (auto* list : {&frames, &steps})
        while (!list->empty()) {
            Waiter* waiter = list->back().waiter;
            // Removed before End, which may wake others that enlist again; the loop goes on until
            // the list is empty.
            list->pop_back();
            waiter->End(std::make_exception_ptr(Cancelled()));
        }
}
