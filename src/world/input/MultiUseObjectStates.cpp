/*
 * Lets one drag use several objects, beginning with the target. The first roll over the target
 * finds useAction and executes it; after that, MoveHandler executes the action of each newly
 * reached entity if it belongs to the same drag group. The release sets the main cursor mode
 * again. The concrete states at the end decide only which objects count as ready.
 */
#include "world/input/MultiUseObjectStates.h"
#include "app/base/IUserData.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputDependenceLinks.h"

AbstractMultiUseObjectState::AbstractMultiUseObjectState(ObjectModel* target, LocationInputDependenceLinks* links,
                                                         IInteractiveEntity* rolledModel)
    : DefaultState(links, rolledModel), target(target) {}
AbstractMultiUseObjectState::~AbstractMultiUseObjectState() = default;

void AbstractMultiUseObjectState::AfterStateSet() {
    DefaultState::AfterStateSet();
    target->rollOverSignal.Invoke();
}

void AbstractMultiUseObjectState::PressStartHandler(Vec2 position, bool regularPress) {
    isDragged = false;
    DefaultState::PressStartHandler(position, regularPress);
}

void AbstractMultiUseObjectState::MoveHandler(Vec2 position, bool isDrag) {
    // A drag counts only if this state has seen the press.
    isDragged = isPressed && isDrag;
    // Remembered because HandleRollCalls can change rolledModel. Only a change leads to a use, so
    // an object is not used again in each frame the pointer rests on it.
    IInteractiveEntity* before = rolledModel;
    IInteractiveEntity* now = HandleRollCalls(position);
    if (now == before || !now || !useAction || As<ObjectModel>(now) == target) return;  // that was used first
    if (dependenceLinks->userData->uiModel()->isCovered()) return;  // it has asked for what is missing
    auto action = GetEntityAction(now);
    if (action && action->mouseDragGroup() == useAction->mouseDragGroup()) ExecuteEntityAction(action);
}

void AbstractMultiUseObjectState::HandleModelRollOver(IInteractiveEntity* model) {
    // Until the target has been used, other objects are ignored, and without an action the next
    // roll over it tries again.
    if (!useAction) {
        if (As<ObjectModel>(model) != target) return;
        useAction = GetEntityAction(model);
        if (!useAction) return;
        ExecuteEntityAction(useAction);
    }
    auto* object = As<ObjectModel>(model);
    if (object && object->type() == target->type() && IsObjectReadyToUse(object))
        DefaultState::HandleModelRollOver(model);
}

void AbstractMultiUseObjectState::OnModelRollOut(bool isOnInterface) {
    DefaultState::OnModelRollOut(isOnInterface);
    // The counterpart to the roll over that AfterStateSet signals, needed even if the pointer is
    // elsewhere by now.
    target->OnRollOut();
}

bool AbstractMultiUseObjectState::PressEndHandler(Vec2 position) {
    // Worked out first, so the calls below cannot change the answer.
    const bool wasTap = isPressed && !isDragged;
    dependenceLinks->cursorModesController->SetModeMain();
    OnModelRollOut(false);
    if (!wasTap) return DefaultState::PressEndHandler(position);
    // A tap that found nothing to do on the target closes the windows.
    if (!useAction) SetMainModeAndCloseAllWindows();
    return false;
}

bool CollectState::IsObjectReadyToUse(ObjectModel* object) const { return object->canUse(); }
bool FertilizerState::IsObjectReadyToUse(ObjectModel* object) const { return object->isBusy(); }
bool GeneratorRecycleState::IsObjectReadyToUse(ObjectModel* object) const {
    auto* generator = As<IRecyclingObject>(object);
    return generator && generator->isReadyToStartCycle();
}
