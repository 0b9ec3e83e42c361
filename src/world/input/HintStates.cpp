/*
 * Input states for an object with a visible hint. HintState re-marks the target after roll-overs
 * and roll-outs and shifts the camera if the hint sticks out of the screen. SocialHintState starts
 * a counter when the press lands on the target's cell, and each counter signal uses the object
 * until the release stops it. Signals added in AfterNew are taken off the target in Clear.
 */
#include "app/IUserData.h"
#include "app/SoundManager.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Ticker.h"
#include "ui/Hints.h"
#include "world/LocationCameraController.h"
#include "world/ObjectModel.h"
#include "world/WorldView.h"
#include "world/input/CursorModeController.h"
#include "world/input/States.h"
#include "world/locations/BaseLocationModel.h"

HintState::HintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel) : DefaultState(links, rolledModel), hintTarget(target) {}
HintState::~HintState() = default;
void HintState::AfterNew() { hintTarget->onHintCreated.Add(this, &HintState::AfterHintCreated); }

void HintState::HighlightHitTarget() {
    // When the rolled-over entity is the target itself, it is not rolled out, so its mark stays
    // on.
    if (rolledModel && rolledModel != hintTarget.get()) rolledModel->OnRollOut();
    hintTarget->OnRollOver();
}

void HintState::HandleModelRollOver(IInteractiveEntity* model) {
    DefaultState::HandleModelRollOver(model);
    HighlightHitTarget();
}

void HintState::OnModelRollOut(bool isOnInterface) {
    // The base call may take the mark off the target, so marking comes at the end.
    DefaultState::OnModelRollOut(isOnInterface);
    if (WorldView* view = dependenceLinks->worldView()) view->HideIsoCursor();
    HighlightHitTarget();
}

void HintState::AfterHintCreated() {
    // Waits before measuring the hint. The callback holds the state weakly, so a state dropped in
    // the meantime is neither kept alive nor used.
    Ticker::SetTimeout([self = Weak<HintState>(this)] {
        auto* hint = self ? Scene::FindInScene<IHintView>() : nullptr;
        if (!hint) return;
        const Rect place = hint->node->worldRect();
        // Tests the far edge first, then the near one. On a screen 720 high, a top at 800 gives
        // 800 - 720 + 200 = 280, a bottom at -30 gives -230, and an edge exactly on the border
        // gives 0.
        auto beyond = [](float low, float high, float end) { return high > end ? high - end + HINT_OFFSET : low < 0 ? low - HINT_OFFSET : 0; };
        const Vec2 pixels{beyond(place.x, place.right(), Device::screenSize.x), beyond(place.y, place.top(), Device::screenSize.y)};
        auto* camera = self->dependenceLinks->cameraController();
        // A hint that fits leaves the camera alone; otherwise the pixel distance is converted by
        // the inverse orthographic scale.
        if (pixels.x != 0 || pixels.y != 0) camera->SetPosition(CameraController::position() + pixels * CameraController::GetInversedOrthographicScale(), {}, true);
    }, 100);
}

void HintState::Clear() {
    DefaultState::Clear();
    // Takes off the mark that the state kept renewing, and only after the base has finished its
    // own clearing.
    hintTarget->OnRollOut();
    hintTarget->onHintCreated.Remove(this, &HintState::AfterHintCreated);
}

SocialHintState::SocialHintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel)
    : HintState(target, links, rolledModel), pressLongCounter(New<PressLongCounter>(Ticker::Instance())) {}
SocialHintState::~SocialHintState() = default;

void SocialHintState::AfterNew() {
    HintState::AfterNew();
    pressLongCounter->counterSignal.Add(this, &SocialHintState::OnCounterSignal);
    // A target that is removed during a press stops the counter, so no further use is sent to it.
    hintTarget->removeEntitySignal.Add(this, &SocialHintState::StopCounter);
}

void SocialHintState::PressStartHandler(Vec2 position, bool) {
    HintState::PressStartHandler(position, true);
    // The base has already handled the press, so a press on another cell still works for dragging
    // and only the counter is left out.
    if (GetEntityAt(GetIsometricPoint(position)) != hintTarget.get()) return;
    PlaySound();
    pressLongCounter->StartCounter();
}

bool SocialHintState::PressEndHandler(Vec2 position) {
    // Stopped before the base handles the release, so no further use is counted during it.
    StopCounter();
    HintState::PressEndHandler(position);
    return false;
}

void SocialHintState::OnHintLongPress() { pressLongCounter->StartCounter(); }
void SocialHintState::StopCounter() { pressLongCounter->StopCounter(); }
// The click is heard only once the target's use limit is reached.
void SocialHintState::PlaySound() {
    if (hintTarget->isUseLimitReached()) SoundManager::PlayClickSound();
}

void SocialHintState::OnCounterSignal() {
    PlaySound();
    hintTarget->ExecuteSocialUseAction();
}

void SocialHintState::Clear() {
    // Stops a press still being counted, since the state may be cleared before the release.
    StopCounter();
    hintTarget->removeEntitySignal.Remove(this, &SocialHintState::StopCounter);
    HintState::Clear();
}
