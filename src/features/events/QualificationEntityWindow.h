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

private:
    void WatchTimer(BaseTimer* timer);

    Ref<BaseTimer> activeTimer;
    VIEW(QualificationEntityWindow)
};
