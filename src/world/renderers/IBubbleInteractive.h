#pragma once

class IInteractiveEntity;

// What a bubble or an indicator over an entity tells the map's input.
class IBubbleInteractive {
public:
    // the highest one under a tap gets it, unless an entity is higher
    virtual int SortingOrder() const = 0;
    virtual IInteractiveEntity* relatedEntity() const = 0;  // it answers the tap
};
