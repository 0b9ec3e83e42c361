/*
 * Holds callbacks and awaiting tasks until the frame after enabling, then releases both; callbacks
 * still queued at a disable stay for the next showing.
 */
#include "ui/RenderReady.h"
#include "engine/scene/Parts.h"
#include "foundation/Ticker.h"

PARTS(RenderReady, Component)

void RenderReady::Then(std::function<void()> action) {
    if (_isVisible) action();
    else callOnNextFrame.push_back(std::move(action));
}

static Task<> Now() { co_return; }

// It doesn't wait itself: nobody would end that once it is destroyed.
Task<> RenderReady::ThenAsync() { return _async && !_isVisible ? asyncTask->task() : Now(); }

void RenderReady::SetAsync(bool value) {
    _async = value;
    if (!value) asyncTask = nullptr;
    else if (!asyncTask) asyncTask = std::make_unique<Completion<void>>();
}

void RenderReady::OnEnable() {
    nextFrameCoroutine = Ticker::CallOnNextFrame(this, [this] { SetVisible(); });
}

void RenderReady::SetVisible() {
    _isVisible = true;
    // Loops over a copy, so an action may call Clear; one that calls Then runs at once, as the
    // flag is already set.
    const auto actions = callOnNextFrame;
    for (auto& action : actions) action();
    callOnNextFrame.clear();
    if (_async) asyncTask->Set();
}

void RenderReady::OnDisable() {
    nextFrameCoroutine.Stop();
    _isVisible = false;
    // A completion already set would let waiters of the next showing through too early.
    if (_async) asyncTask = std::make_unique<Completion<void>>();
}
