#pragma once
#include "app/base/Timers.h"
#include "ui/scrollers/Scroller.h"

class TemporaryPanelInternalItem;

// A shortcut of the right panel to what runs for a while: a season, an offer, a rating. Features derive theirs.
class TemporaryPanelItemModel : public Object, public ITriggerable, public ITemporary, public IRenderableEnhancedModel {
public:
    BaseTimer* timer() const override { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    virtual std::string GetIconUrl() const = 0;
    virtual std::string shortcutNameAlias() const = 0;
    virtual void OnShortcutClick() = 0;  // its window opens
    virtual bool enableEntities() const { return true; }
    virtual bool hasShortcut() const { return enableEntities(); }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    virtual TemporaryPanelInternalItem* GetInternalItemPrefab() const;  // its face; none: its place stays empty

    Signal<TemporaryPanelItemModel*> OnClearSignal;   // it is over
    Signal<TemporaryPanelItemModel*> OnChangeSignal;  // its shortcut looks otherwise

protected:
    Ref<TimerBehavior> timerBehavior;
};
