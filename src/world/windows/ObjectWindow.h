#pragma once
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
    virtual void OnObjectStateChange() { DrawWindow(); }
    virtual void RemoveTargetListeners() {}

private:
    void OnTargetClose() { Close(); }
    VIEW(ObjectWindow)
};
