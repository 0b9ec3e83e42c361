/*
 * Declares a state that carries one use over to further objects of the same type during a drag.
 * The base class overrides the pointer handling of DefaultState, and the derived states add only
 * their test for readiness.
 */
#pragma once
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/input/DefaultState.h"

class LocationInputDependenceLinks;

// One drag uses all objects of one kind that it passes.
class AbstractMultiUseObjectState : public DefaultState {
public:
    // target must not be null: AfterStateSet invokes its signal as soon as the state is set.
    AbstractMultiUseObjectState(ObjectModel* target, LocationInputDependenceLinks* links,
                                IInteractiveEntity* rolledModel);
    ~AbstractMultiUseObjectState() override;
    // Makes LocationInputStateHandler report swiping during each drag.
    bool isSwiping() const override { return true; }
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    // Rolling over the objects already uses them, so a tap or long press must not set off
    // DefaultState's reaction as well.
    void PressHandler(Vec2) override {}
    void PressLongHandler(Vec2) override {}
    void MoveHandler(Vec2 position, bool isDrag) override;
    void HandleModelRollOver(IInteractiveEntity* model) override;
    void OnModelRollOut(bool isOnInterface) override;
    void AfterStateSet() override;

protected:
    // Asked only about objects whose type equals the target's, and only once useAction is set.
    virtual bool IsObjectReadyToUse(ObjectModel* object) const = 0;

    const Ref<ObjectModel> target;
    // Null until the target's action is found; then it stays and fixes the drag group for this
    // state.
    Ref<IEntityAction> useAction;
};

class CollectState : public AbstractMultiUseObjectState {
    using AbstractMultiUseObjectState::AbstractMultiUseObjectState;
    bool IsObjectReadyToUse(ObjectModel* object) const override;
};
class FertilizerState : public AbstractMultiUseObjectState {
    using AbstractMultiUseObjectState::AbstractMultiUseObjectState;
    bool IsObjectReadyToUse(ObjectModel* object) const override;
};
class GeneratorRecycleState : public AbstractMultiUseObjectState {
    using AbstractMultiUseObjectState::AbstractMultiUseObjectState;
    bool IsObjectReadyToUse(ObjectModel* object) const override;
};
