#pragma once
#include "app/Timers.h"

// A shortcut of the right panel to what runs for a while: a season, an offer, a rating. Features derive theirs.
class TemporaryPanelItemModel : public Object, public ITriggerable, public ITemporary {
public:
    BaseTimer* timer() const override { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    virtual std::string GetIconUrl() const = 0;
    virtual void OnShortcutClick() = 0;                    // its window opens
    virtual bool enableEntities() const { return true; }  // else its shortcut goes

    Signal<TemporaryPanelItemModel*> OnClearSignal;        // it is over

protected:
    Ref<TimerBehavior> timerBehavior;
};
