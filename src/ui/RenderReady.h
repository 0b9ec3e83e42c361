#pragma once
#include <functional>
#include <memory>
#include "engine/scene/Scene.h"

// A view's sizes stand one frame after it was switched on: what needs them waits here.
class RenderReady : public Component {
public:
    void Then(std::function<void()> action);  // at once if they stand
    Task<> ThenAsync();                       // with `async`; ends with Cancelled when the view is switched off before
    void Clear() { callOnNextFrame.clear(); }
    void SetAsync(bool value);
    bool isVisible() const { return _isVisible; }

    void OnEnable() override;
    void OnDisable() override;

private:
    void SetVisible();
    std::vector<std::function<void()>> callOnNextFrame;
    Routine nextFrameCoroutine;
    std::unique_ptr<Completion<void>> asyncTask;
    bool _isVisible = false, _async = false;
    VIEW(RenderReady)
};
