/*
 * Owns the current state of the input and offers a setter for each kind of state. The pointer
 * handlers are private, since they are reached through the controller's signals alone. All states
 * share the one dependenceLinks object, which this class keeps alive.
 */
#pragma once
#include "world/input/AbstractState.h"
#include "world/input/LocationInputDependenceLinks.h"

class CropWareModel;
class LocationInputController;

// Hands what the pointer does on the map to the current state of the input, and changes that state.
class LocationInputStateHandler : public Object {
public:
    // links must already hold its cursorModesController, which is used at once; the controller is
    // not stored, only its signals are joined.
    LocationInputStateHandler(LocationInputDependenceLinks* links, LocationInputController* controller);
    ~LocationInputStateHandler() override;

    // The state may be gone after the next SetState, so don't keep this pointer.
    AbstractState* state() const { return currentState; }
    void SetState(Ref<AbstractState> state);
    void SetDefaultState();
    void SetMoveState(ObjectModel* model);
    void SetBuildState(ObjectModel* model, IEntityAction* action = nullptr);
    void SetCollectState(ObjectModel* model);
    void SetFertilizerState(ObjectModel* model);
    void SetGeneratorRecycleState(ObjectModel* generator);
    void SetSocialHintState(ObjectModel* model);
    void SetDragState(const std::string& group);
    // The cancelled state stays current unless it changes that itself; OnCursorModeChange
    // therefore sets the default state afterwards.
    void Cancel();
    void RollOutHandler(bool isOnInterface);
    bool isInterfaceHovered() const;

    // onPressStart follows the controller's OnClick, not its OnPressStart, so it also comes for
    // presses over the interface.
    Signal<> onPressStart, onZoom;
    const Ref<LocationInputDependenceLinks> dependenceLinks;

private:
    template<class S>
    void Set(ObjectModel* model);
    void PressStartHandler(Vec2 position);
    void PressEndHandler(Vec2 position);
    void PressHandler(Vec2 position);
    void PressLongHandler(Vec2 position);
    void MoveHandler(Vec2 position, bool isDrag);
    void ZoomHandler(float delta);
    void PositionUpdateHandler(Vec2 position, bool isDrag) { currentState->PositionUpdateHandler(position, isDrag); }
    void ClickHandler(Vec2) { onPressStart.Invoke(); }
    void EscapeHandler();
    void OnCursorModeChange();
    void SetSwiping(bool value);
    void ResetHighlightedArea();

    Ref<AbstractState> currentState;
};
