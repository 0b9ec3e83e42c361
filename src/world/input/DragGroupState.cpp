/*
 * Runs actions while the pointer moves: each move finds the entity under it and executes its
 * action if the drag group matches.
 */
#include "world/input/DragGroupState.h"
#include "world/actions/ObjectActions.h"
#include "world/objects/IProduction.h"

DragGroupState::DragGroupState(std::string group, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel)
    : AbstractState(links, rolledModel), dragGroup(std::move(group)) {}

void DragGroupState::MoveHandler(Vec2 position, bool) {
    IInteractiveEntity* entity = HandleRollCalls(position);
    if (!entity || dragGroup.empty()) return;
    auto action = GetEntityAction(entity);
    // Actions that open a panel are skipped even when their group matches.
    if (action && action->mouseDragGroup() == dragGroup && !As<ShowPanelAction>(action)) ExecuteEntityAction(action);
}

void DragGroupState::HandleModelRollOver(IInteractiveEntity* model) {
    // Other models are not rolled over; they only end the current roll-over.
    if (As<IProduction>(model)) AbstractState::HandleModelRollOver(model);
    else if (model != rolledModel) OnModelRollOut(false);
}
