/*
 * Declares the input state that moves a placed object and the one derived from it that places a
 * new object. The base holds the target, the drag mode and the pending move action, and turns
 * presses, drags and zooms into moves. The derived state changes only which signals it hears, how
 * it starts and cancels, and whether a press may switch to another object.
 */
#pragma once
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/input/AbstractState.h"

class LocationInputDependenceLinks;

// A placed object follows the drags until it is put down.
class ObjectMoveState : public AbstractState {
public:
    ObjectMoveState(ObjectModel* object, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~ObjectMoveState() override;
    void OnMouseLeave() override;
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    void PositionUpdateHandler(Vec2 position, bool isDrag) override;
    void PressLongHandler(Vec2 position) override;
    void MoveHandler(Vec2 position, bool isDrag) override;
    void ZoomHandler(float delta) override;
    void Clear() override;
    void AfterStateSet() override;
    void Cancel() override;

protected:
    void AfterNew() override;
    // Called from AfterNew and undone in Clear. An override replaces the whole set of signals, so
    // Subscribe and Unsubscribe must be overridden together.
    virtual void Subscribe();
    virtual void Unsubscribe();
    // Asked only when a press starts; a long press has its own handler.
    virtual bool mayTurnToAnother() const { return true; }
    void ApplyObjectFlip();
    void HandleMovableEntityClick(Ref<IEntityAction> action);
    LocationEntityView* movableEntity() const;
    bool CanPlaceObject(Vec2 offset = {}) const;

    // Held by reference for the life of the state, so the object outlives its removal from the
    // view.
    const Ref<ObjectModel> targetModel;

private:
    void CancelObjectEdit();
    void ApplyObjectEdit();
    void PutBack();
    void MoveTargetByIso(Vec2 iso);
    void MoveTargetByPosition(Vec2 position);
    void FindFreePlace();
    void EditAnother(LocationEntityModel* entity);

    enum class moveMode : uint8_t { Object, Map };
    // Chosen at each regular press and set back to Object on release.
    moveMode currentMoveMode = moveMode::Object;
    bool isObjectMovableByClick = false;  // a tap will place it
    Ref<IEntityAction> moveAction;        // until the move is applied or undone
};

// A new object follows them until it is built.
class ObjectBuildState : public ObjectMoveState {
public:
    using ObjectMoveState::ObjectMoveState;
    // Without this, a long press on a placed object would put the unfinished one away and edit
    // that instead.
    void PressLongHandler(Vec2) override {}
    void Cancel() override;

protected:
    void AfterNew() override;
    void Subscribe() override;
    void Unsubscribe() override;
    bool mayTurnToAnother() const override { return false; }

private:
    // The action comes with the signal, as a new object has no pending move action to finish.
    void ApplyObjectBuild(IEntityAction* action) { HandleMovableEntityClick(action); }
};
