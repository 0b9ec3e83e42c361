#pragma once
#include <coroutine>
#include <exception>
#include <optional>
#include <vector>
#include "engine/core/Object.h"

struct Cancelled {};  // ends a wait whose other side is gone

class TaskResult;

// A coroutine between two steps. One that is a method holds its object, and ends where it waits when that was
// destroyed.
class Waiter {
public:
    void Resume();
    void End(std::exception_ptr error);
    bool over() const;  // its object was destroyed, or it was stopped
    TaskResult& result() const { return *_result; }

protected:
    Waiter() = default;
    template<class Self>
    explicit Waiter(Self& self) {
        if constexpr (std::is_base_of_v<Object, Self>) _owner = const_cast<std::remove_cv_t<Self>*>(&self);
    }
    std::coroutine_handle<> _frame;
    Ref<TaskResult> _result;

private:
    Ref<Object> _owner;
};

// What a task will have brought, and who waits for it.
class TaskResult : public Object {
public:
    ~TaskResult() override;
    void Finish(std::exception_ptr error = {});
    void Await(Waiter& waiter) { _waiters.push_back(&waiter); }
    void Rethrow();
    bool failed() const { return static_cast<bool>(_error); }
    void Stop();  // for good, at its wait; what it waits for stops too
    void Host() {
        hosted = true;
        if (done) Report();
    }
    bool done = false;
    bool stopped = false;
    bool shared = false;    // several may wait for it: it goes on when one of them stops
    bool runs = false;      // a coroutine brings it
    bool hosted = false;    // a component's routine: its failure is logged when it happens
    Ref<TaskResult> inner;  // what its task waits for

private:
    void Report();
    std::exception_ptr _error;
    bool _heard = false;  // somebody got the error
    std::vector<Waiter*> _waiters;
};

template<class T>
struct TaskValue : TaskResult {
    std::optional<T> value;
    T Get() {
        Rethrow();
        return *value;
    }
};
template<>
struct TaskValue<void> : TaskResult {
    void Get() { Rethrow(); }
};

template<class T, class Promise>
struct TaskReturn {
    template<class V>
    void return_value(V&& value) {
        static_cast<Promise*>(this)->value().value.emplace(std::forward<V>(value));
    }
};
template<class Promise>
struct TaskReturn<void, Promise> {
    void return_void() {}
};

// Runs at once, up to its first wait. A failure that nobody awaits is logged.
template<class T = void>
class [[nodiscard]] Task {
public:
    explicit Task(Ref<TaskValue<T>> result) : _result(std::move(result)) {}
    bool done() const { return _result->done; }
    TaskResult* result() const { return _result; }
    Task Shared() {
        _result->shared = true;
        return *this;
    }
    void Forget() {}  // says at the call that nobody waits

    bool await_ready() const { return _result->done; }
    template<class P>
    void await_suspend(std::coroutine_handle<P> frame) {
        _result->Await(frame.promise());
        frame.promise().result().inner = _result;
    }
    T await_resume() { return _result->Get(); }

    struct promise_type : Waiter, TaskReturn<T, promise_type> {
        promise_type() { Begin(); }
        template<class Self, class... A>
        explicit promise_type(Self&& self, A&&...) : Waiter(self) {
            Begin();
        }
        void Begin() {
            _result = New<TaskValue<T>>();
            _result->runs = true;
            _frame = std::coroutine_handle<promise_type>::from_promise(*this);
        }
        TaskValue<T>& value() { return static_cast<TaskValue<T>&>(*_result); }

        struct Final {
            bool await_ready() noexcept { return false; }
            void await_suspend(std::coroutine_handle<promise_type> frame) noexcept {
                frame.promise().End(frame.promise().error);
            }
            void await_resume() noexcept {}
        };
        Task get_return_object() { return Task(Ref(&value())); }
        std::suspend_never initial_suspend() { return {}; }
        Final final_suspend() noexcept { return {}; }
        void unhandled_exception() { error = std::current_exception(); }
        std::exception_ptr error;
    };

private:
    Ref<TaskValue<T>> _result;
};

// What a caller lends may be gone after the first wait. The compiler refuses it, and lambdas, whose captures go, too.
template<class T, class... P>
struct std::coroutine_traits<Task<T>, P...> {
    static_assert(((!std::is_reference_v<P> || std::is_base_of_v<Object, std::remove_cvref_t<P>>) && ...),
                  "a task takes values, and only its own object by reference");
    using promise_type = typename Task<T>::promise_type;
};

// The other end of a wait: whoever holds it brings the result. Letting it go unfinished cancels the wait.
template<class T>
class Completion {
public:
    Completion() = default;
    Completion(const Completion&) = delete;
    ~Completion() { Cancel(); }
    template<class... V>
    void Set(V&&... value) {
        if (_result->done) return;
        if constexpr (sizeof...(V) > 0) _result->value.emplace(std::forward<V>(value)...);
        _result->Finish();
    }
    void Fail(std::exception_ptr error) {
        if (!_result->done) _result->Finish(error);
    }
    void Cancel() { Fail(std::make_exception_ptr(Cancelled())); }
    Task<T> task() const { return Task<T>(_result); }

private:
    Ref<TaskValue<T>> _result = New<TaskValue<T>>();
};

// The game's frames, for coroutines: co_await NextFrame(), Seconds(2), FixedStep().
class Clock {
public:
    static void Frame(float seconds);
    static void Step();
    static void EndFrame();
    static void CancelAll();  // before a reload and at the end

    enum Kind { Frames, Steps, FrameEnds };
    struct Wait {
        float seconds;
        Kind kind;
        bool await_ready() const { return false; }
        template<class P>
        void await_suspend(std::coroutine_handle<P> frame) {
            Enlist(frame.promise());
        }
        void await_resume() const {}
        void Enlist(Waiter& waiter) const;
    };
};
inline Clock::Wait NextFrame() { return {0, Clock::Frames}; }
inline Clock::Wait Seconds(float seconds) { return {seconds, Clock::Frames}; }  // of the scaled clock
inline Clock::Wait FixedStep() { return {0, Clock::Steps}; }
inline Clock::Wait EndOfFrame() { return {0, Clock::FrameEnds}; }
