/*
 * Runs actions after a delay, repeatedly or on the next frame, as coroutines on the single Ticker
 * component. Timeouts and intervals share one path and a map from id to routine, through which
 * ClearInterval finds them. Next-frame calls have no id and are stopped through the Routine they
 * return.
 */
#include "foundation/Ticker.h"
#include "engine/scene/Parts.h"

PARTS(Ticker, Component)

Signal<> Ticker::updateSignal;
static std::map<uint32_t, Routine> intervals;
static uint32_t lastId = 0;

void Ticker::Init() {
    // The last id is not reset, so new timers do not reuse ids that callers may still hold.
    intervals.clear();
    Instance();
}

uint32_t Ticker::SetTimeout(std::function<void()> action, float milliseconds) {
    return InstantiateInterval(std::move(action), milliseconds, false);
}
uint32_t Ticker::SetInterval(std::function<void()> action, float milliseconds) {
    return InstantiateInterval(std::move(action), milliseconds, true);
}

static std::function<void()> WhileAlive(Object* owner, std::function<void()> action) {
    // The weak reference does not keep the owner alive. Once it is gone the action is skipped, but
    // an interval ticks on until cleared.
    return [owner = Weak(owner), action = std::move(action)] {
        if (owner) action();
    };
}
uint32_t Ticker::SetTimeout(Object* owner, std::function<void()> action, float milliseconds) {
    return SetTimeout(WhileAlive(owner, std::move(action)), milliseconds);
}
uint32_t Ticker::SetInterval(Object* owner, std::function<void()> action, float milliseconds) {
    return SetInterval(WhileAlive(owner, std::move(action)), milliseconds);
}
Routine Ticker::CallOnNextFrame(Object* owner, std::function<void()> action) {
    return CallOnNextFrame(WhileAlive(owner, std::move(action)));
}

uint32_t Ticker::InstantiateInterval(std::function<void()> action, float milliseconds, bool repeat) {
    uint32_t id = ++lastId;
    intervals[id] = Instance()->Start(&Ticker::CreateCoroutine, id, std::move(action), milliseconds, repeat);
    return id;
}

Task<> Ticker::CreateCoroutine(uint32_t id, std::function<void()> action, float milliseconds, bool repeat) {
    struct Entry {
        uint32_t id;
        // Takes the id out of the map when the coroutine's frame is destroyed, so finished
        // timeouts do not pile up.
        ~Entry() { intervals.erase(id); }
    } entry{id};
    do {
        // The wait comes first: an interval of 250 acts after 0.25 seconds, not at once.
        co_await Seconds(milliseconds / 1000);
        if (action) action();
    } while (repeat);
}

void Ticker::ClearInterval(uint32_t id) {
    // Taken out before stopping, so Entry's erase finds nothing; an unknown id does nothing.
    auto found = intervals.extract(id);
    if (found) found.mapped().Stop();
}

Routine Ticker::CallOnNextFrame(std::function<void()> action) {
    return Instance()->Start(&Ticker::WaitOneFrame, std::move(action));
}

Task<> Ticker::WaitOneFrame(std::function<void()> action) {
    co_await NextFrame();
    action();
}
