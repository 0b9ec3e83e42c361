#pragma once
#include "app/Timers.h"
#include "features/hud/PanelModels.h"

// A shortcut of the right panel to what runs for a while: a season, an offer, a rating. Features derive theirs.
class TemporaryPanelItemModel : public Object, public ITriggerable, public ITemporary {
public:
    BaseTimer* timer() const override { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    virtual std::string GetIconUrl() const = 0;
    virtual void OnShortcutClick() = 0;                    // its window opens
    virtual bool enableEntities() const { return true; }
    virtual bool hasShortcut() const { return enableEntities(); }

    virtual HudButtonState GetShortcutState() const { return {.timer = timer(), .iconUrl = GetIconUrl()}; }
    virtual std::string shortcutName() const { return "shortcut"; }
    virtual bool TakeAttention() { return false; }         // its shortcut hops once,
    virtual std::string attentionAnimationUrl() const { return ""; }  // or plays this

    Signal<TemporaryPanelItemModel*> OnClearSignal;        // it is over
    Signal<TemporaryPanelItemModel*> OnChangeSignal;       // its shortcut looks otherwise

protected:
    Ref<TimerBehavior> timerBehavior;
};
