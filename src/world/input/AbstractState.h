/*
 * Gives the common ground for states that turn pointer presses, moves, long presses and zoom into
 * work on the map's entities. The handlers are virtual, and those with an empty body here let a
 * state take up just the events it needs. The protected helpers go from a screen position to a
 * grid point, an entity and its action, and they share the dependence links and the remembered
 * pointer targets.
 */
#pragma once
#include "engine/core/Matrix.h"
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/renderers/IBubbleInteractive.h"

class LocationInputDependenceLinks;

// One way to understand the pointer. The input is in one state at a time.
class AbstractState : public Object {
public:
    AbstractState(LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~AbstractState() override;
    // A null leaves the present links in place, so this call can replace them but not drop them.
    void SetDependencies(LocationInputDependenceLinks* links) {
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
    // Goes through the virtual roll-out, so a state that overrides OnModelRollOut gets its own
    // version run on cancel too.
    virtual void Cancel() { OnModelRollOut(false); }
    virtual bool isSwiping() const { return false; }  // one drag uses many things
    void PressLongHandlerDebug(Vec2 position);
    static LocationEntityModel* HitTestAtPoint(Vec2 position);

    bool ignoreCursoreModeChange = false;
    // Weak, so it has to be tested before use: the entity may go while the pointer rests on it.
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
        // Asks with a newly made Mode, whatever mode the map is in. The entity must not be null.
        return entity->GetAction(New<Mode>());
    }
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
