/*
 * Passes the pointer signals of the controller on to one current state and swaps that state. The
 * constructor joins the signals and sets the default state, so the handlers can use currentState
 * without a check. Each change goes through SetState, which hands the links and the rolled entity
 * to the new state, clears the old one and then starts the new one. Around the calls to the state,
 * the handlers do what does not depend on it: they sort out presses over the interface and tell
 * the user interface about swiping.
 */
#include "world/input/LocationInputStateHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/objects/ObjectUpgrades.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "ui/windows/WindowQueues.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/DefaultState.h"
#include "world/input/DragGroupState.h"
#include "world/input/HintState.h"
#include "world/input/LocationInputController.h"
#include "world/input/MultiUseObjectStates.h"
#include "world/input/ObjectMoveState.h"
#include "world/locations/BaseLocationModel.h"
#include "world/view/AreaHighlightController.h"
#include "world/view/HighlightCameraController.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

LocationInputStateHandler::LocationInputStateHandler(LocationInputDependenceLinks* links,
                                                     LocationInputController* controller)
    : dependenceLinks(links) {
    links->cursorModesController->SetInputStateHandler(this);
    controller->OnPress.Add(this, &LocationInputStateHandler::PressHandler);
    controller->OnLongPress.Add(this, &LocationInputStateHandler::PressLongHandler);
    controller->OnMove.Add(this, &LocationInputStateHandler::MoveHandler);
    controller->OnZoom.Add(this, &LocationInputStateHandler::ZoomHandler);
    controller->OnPressStart.Add(this, &LocationInputStateHandler::PressStartHandler);
    controller->OnPressEnd.Add(this, &LocationInputStateHandler::PressEndHandler);
    controller->OnClick.Add(this, &LocationInputStateHandler::ClickHandler);
    controller->OnPositionUpdate.Add(this, &LocationInputStateHandler::PositionUpdateHandler);
    controller->OnEscape.Add(this, &LocationInputStateHandler::EscapeHandler);
    links->cursorModesController->changeModeSignal.Add(this, &LocationInputStateHandler::OnCursorModeChange);
    SetDefaultState();
}

LocationInputStateHandler::~LocationInputStateHandler() = default;

bool LocationInputStateHandler::isInterfaceHovered() const { return LocationInputController::isInterfaceHovered(); }

// The states

void LocationInputStateHandler::SetState(Ref<AbstractState> state) {
    // Null or the state that is already set changes nothing, so a state is not cleared and started
    // again by mistake.
    if (!state || state == currentState) return;
    // typeid on a reference to a polymorphic class gives the actual class, so the log names the
    // concrete state.
    const AbstractState& named = *state;
    Logger::LogInfo("<color=#426d1b><b>Input State</b></color> Set state " + ClassName(typeid(named)));
    state->SetDependencies(dependenceLinks);
    // The new state is current before the old one is cleared, and "before" keeps the old one alive
    // until the end of this method.
    auto before = std::exchange(currentState, state);
    // Read before Clear, so that nothing Clear does to the old state can change what is handed
    // over.
    state->rolledModel = before ? before->rolledModel : Weak<IInteractiveEntity>();
    if (before) before->Clear();
    ResetHighlightedArea();
    state->AfterStateSet();
    // A new state starts without swiping; the next drag in MoveHandler can turn it on again.
    SetSwiping(false);
}

// While something is placed, it would look like the ground for it.
void LocationInputStateHandler::ResetHighlightedArea() {
    if (auto* highlight = dependenceLinks->areaHighlightController.get()) highlight->ResetHighlightedArea();
}

void LocationInputStateHandler::SetSwiping(bool value) {
    if (auto* ui = dependenceLinks->userData->uiModel()) ui->windowObjectService->SetSwiping(value);
}

// Null for the very first state, when the constructor calls SetDefaultState and nothing is current
// yet.
static IInteractiveEntity* Rolled(const Ref<AbstractState>& state) {
    return state ? static_cast<IInteractiveEntity*>(state->rolledModel) : nullptr;
}
template<class S>
void LocationInputStateHandler::Set(ObjectModel* model) {
    SetState(New<S>(model, dependenceLinks.get(), Rolled(currentState)));
}
void LocationInputStateHandler::SetDefaultState() {
    SetState(New<DefaultState>(dependenceLinks.get(), Rolled(currentState)));
}
void LocationInputStateHandler::SetMoveState(ObjectModel* model) { Set<ObjectMoveState>(model); }
void LocationInputStateHandler::SetBuildState(ObjectModel* model, IEntityAction*) { Set<ObjectBuildState>(model); }
void LocationInputStateHandler::SetCollectState(ObjectModel* model) { Set<CollectState>(model); }
void LocationInputStateHandler::SetFertilizerState(ObjectModel* model) { Set<FertilizerState>(model); }
void LocationInputStateHandler::SetGeneratorRecycleState(ObjectModel* generator) {
    Set<GeneratorRecycleState>(generator);
}
// The temporary Ref keeps the state alive until its call returns, even if that call sets another
// state and currentState lets go of it. Several pointer handlers below rely on the same.
void LocationInputStateHandler::Cancel() { Ref(currentState)->Cancel(); }
void LocationInputStateHandler::RollOutHandler(bool) { currentState->OnModelRollOut(false); }

void LocationInputStateHandler::SetSocialHintState(ObjectModel* model) {
    Set<SocialHintState>(model);
    if (WorldView* view = dependenceLinks->worldView()) view->ShowIsoCursor(model);
}

void LocationInputStateHandler::SetDragState(const std::string& group) {
    SetState(New<DragGroupState>(group, dependenceLinks.get(), Rolled(currentState)));
}

void LocationInputStateHandler::OnCursorModeChange() {
    // A state with this flag lives through a change of the cursor mode; another one is cancelled
    // and gives way to the default state.
    if (currentState->ignoreCursoreModeChange) return;
    Cancel();
    SetDefaultState();
}

// The pointer

void LocationInputStateHandler::PressStartHandler(Vec2 position) {
    // The helper goes even when the press is over the interface, while the location and the state
    // hear only of presses beside it.
    HelperController::HideHelper(false);
    if (isInterfaceHovered()) return;
    dependenceLinks->locationModel()->OnStageClick();
    Ref(currentState)->PressStartHandler(position, true);
}

void LocationInputStateHandler::PressHandler(Vec2 position) {
    if (!isInterfaceHovered()) Ref(currentState)->PressHandler(position);
}

// Needs no check for the interface, since the controller starts its timer only for a press that
// began on the map.
void LocationInputStateHandler::PressLongHandler(Vec2 position) {
    auto* preferences = dependenceLinks->userData->userPreferences();
    if (preferences && preferences->developerTipsVisible()) currentState->PressLongHandlerDebug(position);
    Ref(currentState)->PressLongHandler(position);
}

void LocationInputStateHandler::MoveHandler(Vec2 position, bool isDrag) {
    if (isDrag) HighlightCameraController::UnsetCurrentTarget();
    Ref(currentState)->MoveHandler(position, isDrag);
    if (!isDrag && isInterfaceHovered()) ResetHighlightedArea();
    // currentState is read afresh here, because the move may have put another state in its place.
    SetSwiping(isDrag && currentState->isSwiping());
}

void LocationInputStateHandler::ZoomHandler(float delta) {
    currentState->ZoomHandler(delta);
    onZoom.Invoke();
}

void LocationInputStateHandler::PressEndHandler(Vec2 position) {
    // Done before the state hears of the release, so the next drag of the camera starts anew
    // whichever branch follows.
    dependenceLinks->cameraController()->ResetCameraStartDragPosition();
    // Over the interface the state gets a call of its own, and nothing it does there is taken as
    // an answer: only PressEndHandler can ask for the default state by returning true.
    // AbstractMultiUseObjectState, for one, returns false after a tap.
    if (isInterfaceHovered()) Ref(currentState)->PressEndOverInterfaceHandler();
    else if (Ref(currentState)->PressEndHandler(position)) SetDefaultState();
    SetSwiping(false);
}

void LocationInputStateHandler::EscapeHandler() { dependenceLinks->userData->uiModel()->ShowEscapeWindow(); }
