/*
 * Declares the input states that read pointer presses, drags, zooms and roll calls on the map,
 * each in its own way. The base class gives a default for each handler, and a derived state
 * overrides those it reads differently. The states reach the location, the camera and the area
 * highlight through one links object, which can be passed on from state to state. When a press
 * ends, the result of PressEndHandler says whether the default state takes over. Moving and
 * building share a class, as do the two hints and the three kinds of swipe.
 */
#pragma once
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/renderers/IBubbleInteractive.h"
#include "world/view/AreaHighlightController.h"

class CursorModeController;
class IUserData;
class LocationCameraController;
class PressLongCounter;

// Loot that lies on the map.
class IMapLoot {
public:
    virtual void CollectLootInRadius(float radius) = 0;  // itself and what lies around it
};

// What all states of the input share.
class LocationInputDependenceLinks : public Object {
public:
    BaseLocationModel* locationModel() const;  // the shown one
    LocationsHandler* locationsHandler() const;
    WorldView* worldView() const;
    LocationCameraController* cameraController() const;

    // Made together with the links and never replaced, so states that share the links work on the
    // same highlight.
    const Ref<AreaHighlightController> areaHighlightController = New<AreaHighlightController>();
    Ref<CursorModeController> cursorModesController;
    // Held weakly: the links don't keep the view controller alive, so it has to be checked before
    // each use.
    Weak<LocationViewController> locationViewController;
    // A plain pointer that the links don't own; it is null until someone sets it.
    IUserData* userData = nullptr;
    Signal<int> eventAreaClickSignal;             // a tap on a locked area of an event
    Signal<UserAreaModel*> showAreaUnlockSignal;  // the player may open this one
};

// One way to understand the pointer. The input is in one state at a time.
class AbstractState : public Object {
public:
    // The rolled model is handed in, so a new state can know what is under the pointer before the
    // pointer moves again.
    AbstractState(LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~AbstractState() override;
    void SetDependencies(LocationInputDependenceLinks* links) {
        // Null leaves the present links in place, so this call can replace them but never take
        // them away.
        if (links) dependenceLinks = links;
    }

    virtual void OnMouseLeave();
    virtual void PressStartHandler(Vec2 position, bool regularPress);
    virtual bool PressEndHandler(Vec2) { return true; }  // the default state follows
    virtual void PressEndOverInterfaceHandler() {}
    virtual void PressHandler(Vec2) {}
    virtual void PositionUpdateHandler(Vec2, bool) {}
    virtual void PressLongHandler(Vec2 position);
    virtual void MoveHandler(Vec2 position, bool isDrag);
    virtual void MoveCameraByInputAndDispatch(Vec2 position, bool isDrag);
    virtual void ZoomHandler(float delta);
    virtual void HandleModelRollOver(IInteractiveEntity* model);
    virtual void OnModelRollOut(bool isOnInterface);
    virtual void Clear();
    virtual void AfterStateSet() {}
    // By default giving up equals a roll out over the map, hence false for the interface.
    // ObjectMoveState and ObjectBuildState replace this, since they have an object in hand to deal
    // with.
    virtual void Cancel() { OnModelRollOut(false); }
    virtual bool isSwiping() const { return false; }  // one drag uses many things
    void PressLongHandlerDebug(Vec2 position);
    static LocationEntityModel* HitTestAtPoint(Vec2 position);

    bool ignoreCursoreModeChange = false;
    // Weak, because an entity can leave the map while the pointer still rests on it; an empty
    // value then counts as nothing rolled.
    Weak<IInteractiveEntity> rolledModel;  // under the pointer

protected:
    IInteractiveEntity* HandleRollCalls(Vec2 position);
    LocationEntityModel* GetEntityAt(Vec2 iso) const;
    static Vec2 GetIsometricPoint(Vec2 position);
    bool IsOutGrid(Vec2 iso) const;
    bool IsLockedArea(Vec2 iso) const;
    Ref<IEntityAction> GetEntityAction(IInteractiveEntity* entity) const;
    template<class Mode>
    static Ref<IEntityAction> GetEntityAction(IInteractiveEntity* entity) {
        // Each call makes a new Mode and lets the entity answer with the action that fits it. The
        // entity is dereferenced at once, so it must not be null. Name the mode in the call to get
        // this version rather than the one above.
        return entity->GetAction(New<Mode>());
    }
    // Taken by value, so the action stays alive during the call even if the caller's own reference
    // is dropped meanwhile.
    void ExecuteEntityAction(Ref<IEntityAction> action);
    bool HandleAnyPressedView(Vec2 position);  // true: it was loot
    bool CanMoveObject(LocationEntityModel* entity) const;
    bool isVisiting() const;
    void HideHintView();
    void HideRadialMenu();
    void SetMainModeAndCloseAllWindows();

    Ref<LocationInputDependenceLinks> dependenceLinks;
    Weak<IBubbleInteractive> RolledBubble;  // under the last tap
    Vec2 isoPoint;                          // the cell at the last roll call
};

// Ordinary play: a tap acts, a drag moves the map.
class DefaultState : public AbstractState {
public:
    using AbstractState::AbstractState;
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    void PressHandler(Vec2 position) override;
    void MoveHandler(Vec2 position, bool isDrag) override;
    void ZoomHandler(float delta) override;

protected:
    void HandleEntityClick(Ref<IInteractiveEntity> entity);
    void HandleShowAreaUnlocker(int areaId);
    void ShowAreaUnlocker(int areaId);

    // Protected, so that derived states can read and set the same two flags as the handlers here.
    bool isDragged = false, isPressed = false;
};

// One drag uses all objects of one kind that it passes.
class AbstractMultiUseObjectState : public DefaultState {
public:
    AbstractMultiUseObjectState(ObjectModel* target, LocationInputDependenceLinks* links,
                                IInteractiveEntity* rolledModel);
    ~AbstractMultiUseObjectState() override;
    // The action doubles as the flag: no action means that the swipe hasn't begun. Setting or
    // dropping useAction therefore also changes what isSwiping answers.
    bool isMultiUseStarted() const { return useAction.get(); }
    bool isSwiping() const override { return isMultiUseStarted(); }
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    // Empty on purpose: without this override the PressHandler of DefaultState would run during a
    // swipe.
    void PressHandler(Vec2) override {}
    // Likewise keeps the long press of AbstractState out of a swipe.
    void PressLongHandler(Vec2) override {}
    void MoveHandler(Vec2 position, bool isDrag) override;
    void HandleModelRollOver(IInteractiveEntity* model) override;
    void OnModelRollOut(bool isOnInterface) override;
    void AfterStateSet() override;

protected:
    // The one question that the three states below answer for themselves. Everything else about
    // the swipe is shared, so a new kind of swipe needs only this test.
    virtual bool IsObjectReadyToUse(ObjectModel* object) const = 0;

    // The state holds its own reference, so the object it started from outlives its removal from
    // the map.
    const Ref<ObjectModel> target;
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

// An object shows its hint: it stays marked, and the map makes room for the hint.
class HintState : public DefaultState {
public:
    HintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~HintState() override;
    void HandleModelRollOver(IInteractiveEntity* model) override;
    void OnModelRollOut(bool isOnInterface) override;
    // The mark belongs to entering the state, not to constructing it, so a state that was made but
    // never set marks nothing.
    void AfterStateSet() override { HighlightHitTarget(); }
    void Clear() override;

    static constexpr float HINT_OFFSET = 200;  // pixels

protected:
    // A step of its own after construction, because a virtual call from inside a constructor
    // wouldn't reach the override in SocialHintState.
    void AfterNew() override;
    void HighlightHitTarget();
    const Ref<ObjectModel> hintTarget;

private:
    void AfterHintCreated();
};

// A neighbour's object: who goes on pressing uses it again and again.
class SocialHintState : public HintState {
public:
    SocialHintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~SocialHintState() override;
    // Overridden together with PressEndHandler, as holding counts here: the time between the two
    // is what the counter is for.
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    void Clear() override;

protected:
    void AfterNew() override;
    virtual void OnCounterSignal();
    void PlaySound();
    void OnHintLongPress();

private:
    void StopCounter();
    void WatchHint();
    void OnHideHint();
    const Ref<PressLongCounter> pressLongCounter;
};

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
    // Goes in a pair with Unsubscribe. A derived state that overrides one must override the other
    // as well, as ObjectBuildState does, or its listeners would outlive the state's work.
    virtual void Subscribe();
    virtual void Unsubscribe();
    virtual bool mayTurnToAnother() const { return true; }
    void ApplyObjectFlip();
    void HandleMovableEntityClick(Ref<IEntityAction> action);
    LocationEntityView* movableEntity() const;
    bool CanPlaceObject(Vec2 offset = {}) const;

    // Fixed for the life of the state: to edit another object takes another state.
    const Ref<ObjectModel> targetModel;

private:
    void CancelObjectEdit();
    void ApplyObjectEdit();
    void PutBack();
    void MoveTargetByIso(Vec2 iso);
    void MoveTargetByPosition(Vec2 position);
    void FindFreePlace();
    void EditAnother(LocationEntityModel* entity);

    // A drag moves either the object or the map beneath it, never both; the state begins with the
    // object.
    enum class moveMode : uint8_t { Object, Map };
    moveMode currentMoveMode = moveMode::Object;
    bool isObjectMovableByClick = false;  // a tap will place it
    Ref<IEntityAction> moveAction;        // until the move is applied or undone
};

// A new object follows them until it is built.
class ObjectBuildState : public ObjectMoveState {
public:
    using ObjectMoveState::ObjectMoveState;
    // Empty, so holding the pointer does nothing while building, unlike in ObjectMoveState.
    void PressLongHandler(Vec2) override {}
    void Cancel() override;

protected:
    void AfterNew() override;
    void Subscribe() override;
    void Unsubscribe() override;
    // The new object isn't built yet, so the state must not leave it for another one on the map.
    bool mayTurnToAnother() const override { return false; }

private:
    // Building goes the same way as moving. The plain pointer becomes a Ref for the call, which
    // keeps the action alive until the click is handled.
    void ApplyObjectBuild(IEntityAction* action) { HandleMovableEntityClick(action); }
};
