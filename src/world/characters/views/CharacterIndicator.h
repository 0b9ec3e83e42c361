#pragma once
#include "world/renderers/LocationEntityView.h"
#include "world/renderers/ObjectBubble.h"

// Somebody has a quest for the player, or a reward. The tap on it is a tap on them.
class CharacterIndicator : public ObjectBubbleWithIcon {
public:
    void Init(LocationEntityView* view, Sprite* icon);
    int SortingOrder() const override { return isoObjectView ? isoObjectView->sortingOrder() + 1 : 0; }

private:
    Weak<LocationEntityView> isoObjectView;
    VIEW(CharacterIndicator)
};
class CharacterQuestIndicator : public CharacterIndicator {
    VIEW(CharacterQuestIndicator)
};
class PetRewardIndicator : public CharacterIndicator {
    VIEW(PetRewardIndicator)
};
