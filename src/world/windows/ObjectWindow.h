#pragma once
#include <functional>
#include "ui/windows/BaseWindow.h"

class LifetimeTimerView;

// The window of one object of the map: it is drawn again when the object changes, and goes with it.
class ObjectWindow : public BaseWindow {
public:
    void DrawWindow() override;
    void RemoveLifeTimeView();

    Ref<ObjectModel> target;
    Ref<LifetimeTimerView> lifetimeView;

protected:
    void AfterModelSet() override;
    void AfterRemovedFromStage() override;
    virtual void DrawLifetimeView();
    virtual void InitParameters() {}
    virtual void AfterSetTarget() {}
    virtual void InitTargetListeners();
    virtual void OnObjectRemove();
    virtual void OnObjectStateChange() { DrawWindow(); }
    virtual void RemoveTargetListeners() {}

    // Hears a signal until the window closes or its object goes, and holds the signal's owner as long: a deleted object
    // lets go of its timers at once, while its window is still on the way out.
    //     Listen(farm->GetTimer(), &BaseTimer::tickSignal, &FarmWindow::UpdateTime);
    template<class Source, class Owner, class Heard, class Window, class... Args>
    void Listen(Source* source, Heard Owner::* signal, void (Window::*method)(Args...)) {
        if (!source) return;
        auto* self = static_cast<Window*>(this);
        (source->*signal).Add(self, method);
        _listened.push_back(
            [held = Ref<Source>(source), signal, self, method] { (held.get()->*signal).Remove(self, method); });
    }

private:
    void OnTargetClose() { Close(); }
    void StopListening();

    std::vector<std::function<void()>> _listened;  // each lets go of one signal
    VIEW(ObjectWindow)
};
