#pragma once
#include <cstdint>
#include <functional>
#include "engine/core/Signal.h"
#include "engine/core/Time.h"
#include "foundation/Singleton.h"

// The game's frame clock. Timeouts go with the scaled game time and end on a frame. No id is 0.
class Ticker : public Singleton<Ticker> {
public:
    static void Init();  // at each start, before the first timeout
    static uint32_t SetTimeout(std::function<void()> action, float milliseconds);
    static uint32_t SetInterval(std::function<void()> action, float milliseconds);
    static void ClearTimeout(uint32_t id) { ClearInterval(id); }
    static void ClearInterval(uint32_t id);
    static Routine CallOnNextFrame(std::function<void()> action);
    // As with signals, a lambda names its owner: it isn't called once that is gone.
    static uint32_t SetTimeout(Object* owner, std::function<void()> action, float milliseconds);
    static uint32_t SetInterval(Object* owner, std::function<void()> action, float milliseconds);
    static Routine CallOnNextFrame(Object* owner, std::function<void()> action);
    // since the start, whatever the time scale
    static float currentTime() { return static_cast<float>(Time::realTime); }

    static Signal<> updateSignal;  // each frame, after all components had theirs

    void OnLateFrame() override { updateSignal.Invoke(); }

private:
    static uint32_t InstantiateInterval(std::function<void()> action, float milliseconds, bool repeat);
    Task<> CreateCoroutine(uint32_t id, std::function<void()> action, float milliseconds, bool repeat);
    Task<> WaitOneFrame(std::function<void()> action);
    VIEW(Ticker)
};
