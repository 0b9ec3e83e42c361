/*
 * Supplies the operations that a player can start on an object, and its hints. Most of the getters
 * just create an action bound to the object and userData, which does its work when it is executed;
 * Upgrade, UpgradeSkip and ExecuteSocialUseAction start theirs themselves. Hints go through
 * OpenHint, which shows them and keeps isShowHint in step, and that flag decides whether a social
 * use shows the hint or is carried out.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/hints/CostHint.h"
#include "features/hud/hints/DwellingHint.h"
#include "features/hud/hints/StockSocialHint.h"
#include "features/hud/panels/PanelActions.h"
#include "features/social/gifts/SocialBuilding.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/LocationActions.h"
#include "world/actions/ObjectOperations.h"
#include "world/actions/WindowActions.h"
#include "world/entities/ObjectModel.h"
#include "world/input/AbstractCursorMode.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/view/LocationCameraController.h"
#include "world/view/LocationViewController.h"

// The operations that the player can start on an object. Kinds replace those that they carry out in their own way.

Ref<IEntityAction> ObjectModel::GetAction(AbstractCursorMode* cursorMode) { return cursorMode->GetModeAction(this); }
Ref<IEntityAction> ObjectModel::GetMainAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetShowUpgradeWindowAction() { return New<ShowUpgradeWindowAction>(this, userData); }

Ref<IEntityAction> ObjectModel::GetShowBuildWindowAction() {
    // Tested first, so a pending object is awakened even if it also counts as not constructed. A
    // constructed object gets the upgrade window while an upgrade runs, and otherwise an empty
    // reference, which callers must expect.
    if (IsPendingNow()) return New<AwakeObjectAction>(this, userData);
    if (!isConstructed()) return New<ShowBuildWindowAction>(this, userData);
    return isUnderConstruction() ? GetShowUpgradeWindowAction() : Ref<IEntityAction>();
}
Ref<IEntityAction> ObjectModel::GetLongPressAction() {
    return isBusy() || !movable() ? GetBusyHintAction() : New<ShowEditingModePanelAction>(this, userData);
}
Ref<IEntityAction> ObjectModel::GetBusyHintAction() { return New<ShowObjectHintAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetMoveAction() { return New<ObjectMoveAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetRemoveAction() { return New<ObjectRemoveAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetStoreAction() { return New<ObjectStoreAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetRestoreAction(StoredObjectResource* resource) {
    return New<ObjectRestoreAction>(this, userData, resource);
}
Ref<IEntityAction> ObjectModel::GetFlipAction() { return New<ObjectFlipAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetVisitAction() { return New<ObjectVisitAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetBuildAction() { return New<ObjectBuildAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetMultiBuildAction() { return New<ObjectMultiBuildAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetSocialBuildAction() { return New<ObjectSocialBuildAction>(this, userData); }
Ref<IEntityAction> ObjectModel::GetSocialMultiBuildAction() {
    return New<ObjectSocialMultiBuildAction>(this, userData);
}
Ref<IEntityAction> ObjectModel::GetSocialUseAction() {
    // The first call finds no hint and offers to show it; with the hint open, the next one gives
    // the use itself. Once the hint hides, the sequence starts again.
    return isShowHint ? New<ObjectSocialUseAction>(this, userData)
                      : Ref<IEntityAction>(New<ShowSocialHintAction>(this, userData));
}

Ref<IAction> ObjectModel::GetRandomProductionObjectAction() { return New<ShowObjectOnMapAction>(this); }
Ref<IAction> ObjectModel::GetShowLocationPopupAction(std::function<void()> onComplete) {
    return New<ShowUserLocationPopupAction>(std::vector<int>{locationId()}, userData, std::move(onComplete));
}
void ObjectModel::ShowUserLocationPopup() {
    // The callback holds a counted reference, so the object lives until the popup is done with it.
    GetShowLocationPopupAction([self = Ref(this)] { self->ShowObjectOnMap(); })->Execute();
}

static LocationCameraController* CameraOf(IUserData* userData) {
    auto* input = userData->cursorModesController()->inputStateHandler();
    // Null when no location view is linked, and the zoom methods then do nothing.
    return input && input->dependenceLinks->locationViewController ? input->dependenceLinks->cameraController()
                                                                   : nullptr;
}

void ObjectModel::ZoomSmoothly(float size, float duration) const {
    if (auto* camera = CameraOf(userData)) camera->SetZoomSmooth(size, duration);
}

void ObjectModel::RestoreZoom(float duration) const {
    if (auto* camera = CameraOf(userData)) camera->RestoreZoom(duration);
}

void ObjectModel::ExecuteSocialUseAction() {
    auto action = GetSocialUseAction();
    // Work for the avatar joins its goals and is carried out in turn; the rest runs at once.
    if (action->hasWorkerGoal())
        userData->locationHandler()->GetActiveLocationModel()->AddAvatarGoal(action->workerGoal());
    else action->Execute();
}

std::optional<Vec2> ObjectModel::GetPositionHintTextNotification() const {
    if (!hint) return {};
    const Rect place = hint->node->worldRect();
    // The middle of the upper edge: x 100 and width 60 give 130.
    return Vec2{place.x + place.width / 2, place.top()};
}

void ObjectModel::ShowHintTextNotification() const {
    // _movable is the server's word alone. If it is set, the obstacle is the object's present
    // state, such as a construction, and the text says so.
    const char* reason = _movable ? "ui_notification_not_movable_in_progress" : "ui_notification_not_movable";
    userData->uiModel()->ShowErrorNotification(Translate(reason), GetPositionHintTextNotification());
}

void ObjectModel::ContinueBuilding(bool flipped, ObjectWareModel* ware) {
    if (ware) As<IBuiltWare>(ObjectOf(ware))->ContinueBuilding(flipped, worldPosition);
}
void ObjectModel::ContinueRestoring(StoredObjectResource* resource, bool flipped) {
    userData->locationHandler()->PrepareToRestoreObject(resource, flipped, worldPosition);
}

void ObjectModel::Upgrade(const std::vector<int>& workerIds, bool closeWindowRequired) {
    // An order is already on its way, and a second one must not follow it.
    if (isProcessing()) return;
    New<ObjectUpgradeAction>(this, userData, workerIds)->Execute();
    StopBubbleWatch();
    HideBubble();
    if (closeWindowRequired) userData->uiModel()->CloseAllWindowsAndPanels();
}

void ObjectModel::UpgradeSkip() {
    if (!isProcessing()) New<ObjectUpgradeSkipAction>(this, userData)->Execute();
}

// Its hint

ObjectHintBase* ObjectModel::CreateHint() {
    if (isUnderConstruction()) return Templates::Create<ObjectHintBase>("Prefabs/Hints/UnderConstructionHint");
    return Templates::Create<ObjectHintBase>("Prefabs/Hints/ObjectHint");
}

ObjectHintBase* ObjectModel::GetHint() {
    if (!isActive()) return nullptr;
    ObjectHintBase* shown = CreateHint();
    if (!shown) return nullptr;
    // Must precede UpdateHint, which finds the hint through the member set here.
    OpenHint(shown);
    // A site whose next stage hasn't been started has no timer or products to show yet.
    shown->showOnlyBaseFields = !isConstructed() && !isUnderConstruction();
    UpdateHint();
    return shown;
}

IHintView* ObjectModel::GetVisitHint() {
    if (!isActive()) return nullptr;
    auto* shown = Templates::Create<StockSocialHint>("Prefabs/Hints/StockSocialHint");
    OpenHint(shown);
    shown->SetCosts(userData->resourcesHandler()->GetSocialUseCosts());
    shown->SetRewards(userData->resourcesHandler()->GetSocialUseRewards());
    // The vector is returned by value, and the condition keeps it alive for the call.
    if (const auto randoms = socialUseRandom(); !randoms.empty()) shown->SetRewardResources(randoms);
    return shown;
}

ObjectHintBase* ObjectModel::OpenHint(ObjectHintBase* shown) {
    hint = shown;
    shown->SetTarget(this);
    shown->Init(GetName(), "");
    shown->hideSignal.Add(this, [this] { isShowHint = false; });
    userData->uiModel()->ShowHintView(shown);
    // Set after ShowHintView: should that close an earlier hint of this object, its hideSignal
    // would clear the flag. The signals follow, so listeners find the new hint in place.
    isShowHint = true;
    showHintSignal.Invoke(this);
    onHintCreated.Invoke();
    return shown;
}

void ObjectModel::UpdateHint() {
    ObjectHintBase* shown = hint;
    // The type of the hint decides what is filled in, not the state of the object; a hint of
    // another type is left as OpenHint made it, for its kind to fill.
    if (auto* site = As<UnderConstructionHint>(shown)) {
        site->SetLabel(Translate("queue_factory_hint_result") + " ");
        site->SetTimer(GetUpgradeTimer());
        site->SetCharacters(GetWorkingCharacters());
    } else if (auto* plain = As<ResultProductionHint>(shown)) {
        if (isLifetimeLimited()) plain->SetTimer(GetLifeTimer(), Translate("ui_time_left") + ":");
        plain->SetUseRandoms(useRandom());
    }
}
