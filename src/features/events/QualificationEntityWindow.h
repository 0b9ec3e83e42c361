#pragma once
#include "ui/windows/BaseWindow.h"

class BaseTimer;
class IQualificationEntity;
class QuestQualificationLockedView;

// Shows the qualification until the player has passed it, then the thing itself. It closes when that thing's time is
// over.
class QualificationEntityWindow : public BaseWindow {
public:
    void AfterRemovedFromStage() override;

protected:
    virtual IQualificationEntity* Instance() const { return nullptr; }
    void DrawContent() override;
    virtual void DrawLockedState();
    virtual void DrawActiveState();
    virtual void OnActiveTimerTrigger() { Close(); }

    Ref<QuestQualificationLockedView> lockedView;
    float lockedHeight = 800;  // the qualification needs less room than what it opens

private:
    void WatchTimer(BaseTimer* timer);
    void SetHeight(float height);

    Ref<BaseTimer> activeTimer;
    float activeHeight = 0;
    VIEW(QualificationEntityWindow)
};
