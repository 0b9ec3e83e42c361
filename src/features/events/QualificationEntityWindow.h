#pragma once
#include "ui/windows/BaseWindow.h"

class BaseTimer;
class IQualificationEntity;
class QuestQualificationLockedView;

// Shows the qualification until the player has passed it, then the thing itself. It closes when that thing's time is
// over.
class QualificationEntityWindow : public BaseWindow {
public:
    void OnLateFrame() override;  // the qualification is as high as its conditions
    void AfterRemovedFromStage() override;

protected:
    virtual IQualificationEntity* Instance() const { return nullptr; }
    void DrawContent() override;
    virtual void DrawLockedState();
    virtual void DrawActiveState();
    virtual void OnActiveTimerTrigger() { Close(); }

    Ref<QuestQualificationLockedView> lockedView;

private:
    void WatchTimer(BaseTimer* timer);
    void SetHeight(float height);

    Ref<BaseTimer> activeTimer;
    float activeHeight = 0;  // of what the qualification opens
    VIEW(QualificationEntityWindow)
};
