/*
 * Keeps an object marked while its hint is shown and moves the camera when the hint reaches past
 * the screen. Each roll-over or roll-out first takes its ordinary course and then marks the target
 * again. The social variant adds a press counter that uses the object on every signal, and it
 * returns input to the default state once the hint is hidden. AfterNew connects the target's
 * signals and Clear must disconnect them.
 */
#include "world/input/HintState.h"
#include "app/base/SoundManager.h"
#include "engine/platform/Device.h"
#include "features/hud/hints/ObjectHints.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Ticker.h"
#include "ui/hints/Hints.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputDependenceLinks.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

HintState::HintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel)
    : DefaultState(links, rolledModel), hintTarget(target) {}
HintState::~HintState() = default;
void HintState::AfterNew() { hintTarget->onHintCreated.Add(this, &HintState::AfterHintCreated); }

void HintState::HighlightHitTarget() {
    // Another rolled-over entity loses its mark, but rolledModel still points to it, so a tap goes
    // on reaching that entity.
    if (rolledModel && rolledModel != hintTarget.get()) rolledModel->OnRollOut();
    hintTarget->OnRollOver();
}

void HintState::HandleModelRollOver(IInteractiveEntity* model) {
    DefaultState::HandleModelRollOver(model);
    HighlightHitTarget();
}

void HintState::OnModelRollOut(bool isOnInterface) {
    DefaultState::OnModelRollOut(isOnInterface);
    // The world view can be absent, so it is checked before the iso cursor is hidden.
    if (WorldView* view = dependenceLinks->worldView()) view->HideIsoCursor();
    HighlightHitTarget();
}

void HintState::OnMouseLeave() {
    // The base rolls out rolledModel, which may be the target itself, so the mark has to be set
    // again afterwards.
    DefaultState::OnMouseLeave();
    HighlightHitTarget();
}

void HintState::AfterHintCreated() {
    // The hint is measured after a delay, not at once. The weak pointer covers a state that is
    // gone by then, and a hint already removed ends the call too.
    Ticker::SetTimeout(
        [self = Weak<HintState>(this)] {
            auto* hint = self ? Scene::FindInScene<IHintView>() : nullptr;
            if (!hint) return;
            const Rect place = hint->node->worldRect();
            // Gives the distance to move along one axis, with HINT_OFFSET added as a margin. On a
            // screen 1000 wide, a hint from 900 to 1100 gives 1100 - 1000 + 200 = 300, one
            // starting at -50 gives -250, and one that fits gives 0. If both ends stick out, the
            // high end decides.
            auto beyond = [](float low, float high, float end) {
                return high > end ? high - end + HINT_OFFSET : low < 0 ? low - HINT_OFFSET : 0;
            };
            const Vec2 pixels{beyond(place.x, place.right(), Device::screenSize.x),
                              beyond(place.y, place.top(), Device::screenSize.y)};
            auto* camera = self->dependenceLinks->cameraController();
            // The offset is in screen pixels, so it is scaled to world units before it is added to
            // the camera position.
            if (pixels.x != 0 || pixels.y != 0)
                camera->SetPosition(
                    CameraController::position() + pixels * CameraController::GetInversedOrthographicScale(), {}, true);
        },
        100);
}

void HintState::Clear() {
    DefaultState::Clear();
    // The target is rolled out after the base has cleared, because the overrides above mark it
    // again whenever they run.
    hintTarget->OnRollOut();
    if (WorldView* view = dependenceLinks->worldView()) view->HideIsoCursor();
    hintTarget->onHintCreated.Remove(this, &HintState::AfterHintCreated);
}

SocialHintState::SocialHintState(ObjectModel* target, LocationInputDependenceLinks* links,
                                 IInteractiveEntity* rolledModel)
    : HintState(target, links, rolledModel), pressLongCounter(New<PressLongCounter>(Ticker::Instance())) {}
SocialHintState::~SocialHintState() = default;

void SocialHintState::AfterNew() {
    HintState::AfterNew();
    pressLongCounter->counterSignal.Add(this, &SocialHintState::OnCounterSignal);
    hintTarget->removeEntitySignal.Add(this, &SocialHintState::StopCounter);
    hintTarget->onHintCreated.Add(this, &SocialHintState::WatchHint);
}

// The hint before it stays in the scene until the end of the frame.
void SocialHintState::WatchHint() {
    // This may subscribe to the outgoing hint as well; OnHideHint ignores its hiding while the
    // target still shows a hint.
    for (auto& hint : Scene::root()->GetAllBelow<ObjectHintBase>(false))
        hint->hideSignal.Add(this, &SocialHintState::OnHideHint);
}

// The state goes with its hint. A press that is under way is served to its end first.
void SocialHintState::OnHideHint() {
    if (hintTarget->isShowHint || isPressed || pressLongCounter->buttonCounterPressed) return;
    auto* input = dependenceLinks->cursorModesController->inputStateHandler();
    // Another state may have been set by now, and it must not be thrown out by this late signal.
    if (input && input->state() == this) input->SetDefaultState();
}

void SocialHintState::PressStartHandler(Vec2 position, bool) {
    // The base always gets a regular press, whatever the caller passed.
    HintState::PressStartHandler(position, true);
    const LocationEntityModel* seen = HitTestAtPoint(position);  // its picture reaches beyond its cells
    // Either match is enough: the picture under the pointer or the cell under it. A press
    // elsewhere still runs as an ordinary one but starts no counter.
    if (seen != hintTarget.get() && GetEntityAt(GetIsometricPoint(position)) != hintTarget.get()) return;
    PlaySound();
    pressLongCounter->StartCounter();
}

void SocialHintState::MoveHandler(Vec2 position, bool isDrag) {
    if (isDrag) StopCounter();  // who moves the map uses nothing
    HintState::MoveHandler(position, isDrag);
}

void SocialHintState::ZoomHandler(float delta) {
    // Zooming ends the repeated use just as dragging does.
    StopCounter();
    HintState::ZoomHandler(delta);
}

bool SocialHintState::PressEndHandler(Vec2 position) {
    StopCounter();
    HintState::PressEndHandler(position);
    // A hint hidden during the press was ignored by OnHideHint, so the result reports it now: true
    // means the hint is gone.
    return !hintTarget->isShowHint;
}

void SocialHintState::PressEndOverInterfaceHandler() {
    StopCounter();
    HintState::PressEndOverInterfaceHandler();
    // Comes last, because OnHideHint gives up while isPressed is set or the counter is running.
    OnHideHint();
}

void SocialHintState::OnHintLongPress() { pressLongCounter->StartCounter(); }
void SocialHintState::StopCounter() { pressLongCounter->StopCounter(); }
void SocialHintState::PlaySound() {
    if (hintTarget->isUseLimitReached()) SoundManager::PlayClickSound();
}

// Runs on every counter signal, so one long press can use the object several times.
void SocialHintState::OnCounterSignal() {
    PlaySound();
    hintTarget->ExecuteSocialUseAction();
}

void SocialHintState::Clear() {
    // The counter stops first, so no further use is started while the state is being taken apart.
    StopCounter();
    hintTarget->removeEntitySignal.Remove(this, &SocialHintState::StopCounter);
    hintTarget->onHintCreated.Remove(this, &SocialHintState::WatchHint);
    HintState::Clear();
}
