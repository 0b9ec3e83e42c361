#pragma once
#include "engine/core/Object.h"

class AbstractCursorMode;
class IEntityAction;
class IHintView;

// What the player can point at, tap and use on the map.
class IInteractiveEntity {
public:
    virtual Ref<IEntityAction> GetAction(AbstractCursorMode* cursorMode) = 0;  // what a tap does in this mode, or none
    virtual void OnRollOver() = 0;
    virtual void OnRollOut() = 0;
    virtual void OnBubbleClick() = 0;
    virtual IHintView* GetSocialUseHint() = 0;
    virtual IHintView* GetVisitHint() = 0;
    virtual bool selectable() const = 0;
};
