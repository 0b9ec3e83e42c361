#pragma once
#include "world/input/AbstractState.h"
#include "world/input/LocationInputDependenceLinks.h"

// A drag that runs every action of one drag group on the producing objects that it passes.
class DragGroupState : public AbstractState {
public:
    DragGroupState(std::string group, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);

    void PressStartHandler(Vec2 position, bool) override { HandleRollCalls(position); }
    void PressHandler(Vec2) override { dragGroup.clear(); }
    void PressLongHandler(Vec2) override {}
    void MoveHandler(Vec2 position, bool isDrag) override;
    void ZoomHandler(float) override {}
    void HandleModelRollOver(IInteractiveEntity* model) override;

private:
    std::string dragGroup;
};
