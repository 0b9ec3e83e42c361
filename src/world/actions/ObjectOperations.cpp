/*
 * Carries out what the player does to a placed object: building, moving, flipping, removing,
 * storing, restoring, upgrading and using it. The common Execute calls AfterExecute, which makes a
 * command and passes it to Send, or first asks the player and leaves the sending to ConfirmAction.
 * The map is changed ahead of the server's answer, so moves and storing attach an error listener
 * that undoes the change on screen. Builds also keep the object's build count in step, since
 * prices and the offer of a next piece depend on it.
 */
#include "world/actions/ObjectOperations.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/hud/panels/EditPanels.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/social/NeighbourHandler.h"
#include "foundation/VibrationController.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectCommands.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"
#include "world/view/LocationViewController.h"

static void SetModeMain(IUserData* userData) {
    // Without a cursor mode controller there is no mode to leave, and the call does nothing.
    if (auto* modes = userData->cursorModesController()) modes->SetModeMain();
}

static void HideCursor() {
    if (WorldView* view = LocationViewController::worldView) view->HideIsoCursor();
}

// Refused, it goes back to where it was picked up.
static Ref<ObjectMoveCommand> Moved(ObjectModel* target, Vec2 from, bool wasFlipped) {
    // Reads the new place from the object, so it must have been put down and turned already. The
    // casts cut fractions off: 4.9 is sent as 4.
    auto command = New<ObjectMoveCommand>(target->instanceId(), static_cast<int>(target->isoX()),
                                          static_cast<int>(target->isoY()), target->flipped());
    // The old place and flip are copied into the listener, so it still has them after the action
    // itself is gone.
    command->errorSignal.Add(target, [=] { target->StandAt(from.x, from.y, wasFlipped); });
    return command;
}

// Building

ObjectBuildAction::ObjectBuildAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "place";
}
void ObjectBuildAction::SetTargetWare(ObjectWareModel* value) {
    // Null clears the ware. The build then sends ware id 0, has no costs and asks for no premium
    // currency.
    ware = value ? As<IBuiltWare>(ObjectOf(value)) : nullptr;
}
int ObjectBuildAction::confirmAmount() const { return ware ? ware->premiumCost() : 0; }
std::vector<std::string> ObjectBuildAction::iconUrls() const {
    return {ware ? ware->wareIconUrl() : target->iconUrl()};
}
std::string ObjectBuildAction::descriptionText() const {
    return Translator::Translate("ui_window_confirm_buy_objects") + " " + target->GetName();
}

// Only asks. The command goes out in ConfirmAction, while CancelAction takes the object away
// again.
void ObjectBuildAction::AfterExecute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

void ObjectBuildAction::ConfirmAction() {
    // Sent before the count is raised, so that the costs are those of this piece and not of the
    // next.
    SendBuildCommand();
    if (ware) As<WareModel>(ObjectOf(ware.get()))->ReportPurchase();
    target->IncreaseBuildCount();  // the next one may have another price
}

void ObjectBuildAction::SendBuildCommand() {
    Send(New<ObjectBuildCommand>(target, ware ? ware->wareId() : 0), wareCosts());
}

std::vector<Ref<CostModel>> ObjectBuildAction::wareCosts() const {
    // The price comes from the ware's other base, WareModel. Without a ware the list is empty and
    // Send takes no costs.
    auto* priced = ware ? As<WareModel>(ObjectOf(ware.get())) : nullptr;
    return priced ? priced->costs() : std::vector<Ref<CostModel>>();
}

void ObjectBuildAction::CancelAction() {
    // With 2 counted, this makes 3, and the removal brings it back to 2.
    target->IncreaseBuildCount();  // its removal counts it out
    target->Remove(true);
}

void ObjectBuildAction::OnCancelMove() {
    // The object was still being carried and never confirmed, so it goes without Remove and
    // without the count being raised first.
    target->DispatchRemoveSignal();
    target->Dispose();
}

void ObjectMultiBuildAction::ConfirmAction() {
    // Checked anew for each piece, since the one before may have used up what was left. A failed
    // check drops only the piece in hand.
    if (ware && !ware->CheckCostsAndConfirm()) return CancelBuild();
    ObjectBuildAction::ConfirmAction();
    // Asked after the base has raised the count, so the piece just sent is included: with a limit
    // of 3, the third one ends the series. The next piece starts with the same flip as this one.
    if (ware && ware->canBuildMore()) target->ContinueBuilding(target->flipped(), As<ObjectWareModel>(ware));
    else SetModeMain(userData);  // what was built last stays
}

void ObjectMultiBuildAction::CancelBuild() {
    CancelAction();
    SetModeMain(userData);
}

// Moving and flipping

ObjectMoveAction::ObjectMoveAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData), origin{target->isoX(), target->isoY()}, flipped(target->flipped()) {
    soundType = "place";
}

// The origin was noted in the constructor, so the action has to be made before the object is
// dragged away.
void ObjectMoveAction::AfterExecute() { Send(Moved(target, origin, flipped)); }

ObjectFlipAction::ObjectFlipAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData), origin{target->isoX(), target->isoY()}, flipped(target->flipped()) {
    soundType = "rotate";
}

bool ObjectFlipAction::isMovableViewRequired() const { return !target->isSymmetric(); }
// Leaves out the movable view, which the base would set here; it is set in AfterMoveStart, once
// the object has been turned.
void ObjectFlipAction::BeforeMoveStart() { target->StartDrag(); }

void ObjectFlipAction::AfterMoveStart() {
    // The turn is heard at once. From then on the sound is "place", for the moment when Execute
    // puts the object down.
    PlayActionSound();
    soundType = "place";
    target->FlipHorizontal();
    target->SetMovableView();
}

void ObjectFlipAction::AfterExecute() {
    // A symmetric object needs no movable view and is turned only here; others were turned in
    // AfterMoveStart. Either way it must happen before Moved reads the flip.
    if (target->isSymmetric()) target->FlipHorizontal();
    Send(Moved(target, origin, flipped));
}

// Removing

ObjectRemoveAction::ObjectRemoveAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "sell";
}
int ObjectRemoveAction::confirmAmount() const {
    // An object without a sell cost asks about an amount of 0.
    return target->staticModel->sellCost ? target->staticModel->sellCost->delta : 0;
}
std::vector<std::string> ObjectRemoveAction::iconUrls() const { return {target->GetWareIcon()}; }
// A field is named here, and not what grows on it.
std::string ObjectRemoveAction::descriptionText() const {
    return Translator::Translate("ui_window_confirm_sell") + " " + target->staticModel->name + "?";
}

void ObjectRemoveAction::Execute() {
    // The notification only informs the player; canBeRemoved decides whether the removal goes on.
    if (target->isUnderConstruction())
        target->ShowObjectNotification(Translator::Translate("ui_notification_remove_is_under_construction"));
    if (!target->canBeRemoved()) return;
    BeforeExecute();
    // No sound follows here as it does in the base version, because the player may still say no.
    // ConfirmAction plays it.
    AfterExecute();
}

void ObjectRemoveAction::AfterExecute() {
    // Objects that need no question go straight to the same ConfirmAction that a yes would lead
    // to.
    if (target->confirmRemove()) userData->resourcesHandler()->ConfirmSell(this, target->sellCosts());
    else ConfirmAction();
}

void ObjectRemoveAction::ConfirmAction() {
    HideCursor();
    Send(New<ObjectRemoveCommand>(target));
    SetModeMain(userData);
    PlayActionSound();
}

void ObjectRemoveAction::CancelAction() {
    SetModeMain(userData);
    // Nothing was sent, so the object stays; it only has to lose the state it had under the
    // cursor.
    if (auto* modes = userData->cursorModesController()) modes->OnEntityRollOut();
}

// Into the storage and back

ObjectStoreAction::ObjectStoreAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "store";
}

void ObjectStoreAction::AfterExecute() {
    auto command = New<ObjectStoreCommand>(target);
    EditPanelModel* edit = userData->uiModel()->panelModel->editPanelModel;
    command->errorSignal.Add(edit, [edit, object = target] {
        // The player may have turned to another object before the refusal came, and that one's
        // editing must not be cancelled.
        if (edit->target() == object) edit->Cancel();  // it stays where it was
    });
    Send(command);
    HideCursor();
}

ObjectRestoreAction::ObjectRestoreAction(ObjectModel* target, IUserData* userData, StoredObjectResource* stored)
    : AbstractObjectAction(target, userData), resource(stored) {
    soundType = "restore";
}
ObjectRestoreAction::~ObjectRestoreAction() = default;

void ObjectRestoreAction::AfterExecute() {
    auto command = New<ObjectRestoreCommand>(resource->instanceId(), target);
    // BeforeExecute is empty for this action, so Send doesn't use the target; one piece of the
    // stored resource is used instead.
    command->Use(resource.get(), 1);
    Send(command);
    // The next piece keeps the flip of this one. While the storage still holds some, the panel
    // stays open and nothing more is to be done.
    target->ContinueRestoring(resource, target->flipped());
    if (resource->amount() != 0) return;
    // That was the last piece. If its kind can't be restored again, the panels close at once
    // without waiting for the reply.
    if (!target->restorable()) {
        userData->uiModel()->CloseAllPanels();
        return;
    }
    // The signal fires on success and on refusal alike, and in both cases after it the panel is
    // changed only if the move panel is still open.
    command->responseSignal.Add(
        resource.get(),
        [hub = userData] {
            if (!hub->uiModel()->panelModel->isMovePanelOpen()) return;  // the player does something else
            hub->uiModel()->CloseAllPanels();
            hub->entityWaresHandler()->OnShowBuildPanelRequest();
        },
        0, true);
}

// Construction

ObjectUpgradeAction::ObjectUpgradeAction(ObjectModel* target, IUserData* userData, std::vector<int> workerIds)
    : AbstractObjectAction(target, userData), workerIds(std::move(workerIds)) {
    soundType = "buildup";
}
void ObjectUpgradeAction::AfterExecute() {
    if (target->type() == ObjectType::TYPE_MARKET_SALE) Analytics().MarketUpgrade(target->upgradeIndex);
    // What is not yet constructed pays for its buildup, what is already standing for its upgrade.
    Send(New<ObjectUpgradeCommand>(target, workerIds),
         target->isConstructed() ? target->GetUpgradeCosts() : target->GetBuildupCosts());
}

BaseTimer* ObjectUpgradeSkipAction::wait() const { return target->GetUpgradeTimer(); }
void ObjectUpgradeSkipAction::AfterExecute() {
    // No costs are passed, as Send adds the premium price that premiumPrice takes from
    // confirmAmount.
    Send(New<ObjectUpgradeSkipCommand>(target));
    Analytics().SkipTimerUpgrade(target->libraryId(), confirmAmount());
}

AwakeObjectAction::AwakeObjectAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "awake";
}
void AwakeObjectAction::AfterExecute() { Send(New<ObjectCompleteCommand>(target)); }

// Using

ObjectUseAction::ObjectUseAction(ObjectModel* target, IUserData* userData, std::vector<CostData> useCosts)
    : AbstractObjectAction(target, userData), useCosts(std::move(useCosts)) {
    soundType = "base";
}

ObjectUseAction::~ObjectUseAction() = default;

void ObjectUseAction::SetUseReward(GameResource* resource, int amount) {
    useRewardResource = resource;
    useRewardAmount = amount;
}

bool ObjectUseAction::CanCollectUseRewards() const {
    // With no reward set, or no resources handler, there is nothing that could lack room.
    return !useRewardResource || !userData->resourcesHandler() ||
           userData->resourcesHandler()->CanCollectResource(useRewardResource, useRewardAmount, canOverflow());
}

void ObjectUseAction::AfterExecute() {
    auto* resources = userData->resourcesHandler();
    // Both checks come before sending: if the costs are missing or the reward has no room, no
    // command goes out and the device doesn't vibrate.
    if ((resources && !resources->CheckCostsAndNotify(useCosts)) || !CanCollectUseRewards()) return;
    SendUseCommand();
    VibrationController::Instance()->VibratePeek();
}

void ObjectUseAction::SendUseCommand() {
    auto command = New<ObjectUseCommand>(target, 1);
    auto* resources = userData->resourcesHandler();
    // Without a handler the use is still sent, but neither costs nor room for the reward are
    // attached.
    if (!resources) return Send(command);
    // The room is tied to the command before it goes out, for the same resource and amount that
    // CanCollectUseRewards tested.
    if (useRewardResource) resources->KeepRoom(command, useRewardResource, useRewardAmount);
    Send(command, resources->CreateCostModels(useCosts, ""));
}

namespace {
class SocialObjectUse : public DropLootCommand {
public:
    // Here object_id carries the id of the one placed object, whereas a removal or an upgrade
    // sends its kind under that key.
    explicit SocialObjectUse(ObjectModel* target)
        : DropLootCommand(SocialCommandType::SOCIAL_OBJECT_USE, {{"object_id", target->instanceId()}}) {}

protected:
    std::string GetDropLootPosition() const override { return "avatar"; }
    void ProcessUpdate(ServerResponse& response) override {
        DropLootCommand::ProcessUpdate(response);
        // The base handles the reply first; then the list of followed players is brought up to
        // date from the same reply.
        userData->neighboursHandler()->UpdateFollowings(response.following);
    }
    bool repeatable() const override { return true; }
    void ProcessErrorResponse() override { userData->locationHandler()->ClearAvatarGoals(); }
};

// Each use in the avatar's queue holds a place in the object's.
class ObjectSocialUseGoal : public AvatarGoal {
public:
    using AvatarGoal::AvatarGoal;
    bool CheckGoalCosts() override { return target->CheckSocialUseCosts(); }
    bool canEnqueueTarget() const override { return target->isSocialUseLimitReached(); }
    void EnqueueTarget() override {
        // The panel is told -1 for each use that joins the queue and 0 when the queue is cleared.
        // DequeueTarget gives back the place without telling the panel.
        ChangeQueueAmount(-1);
        target->AddToSocialUseQueue();
    }
    void DequeueTarget() override { target->RemoveFromSocialUseQueue(); }
    void ClearTargetQueue() override {
        ChangeQueueAmount(0);
        target->RemoveFromSocialUseQueue();
    }

private:
    void ChangeQueueAmount(int amount) const {
        if (auto* ui = target->userData->uiModel()) ui->panelModel->OnChangeQueueSocialEnergy(amount);
    }
};
}  // namespace

Ref<AvatarGoal> ObjectSocialUseAction::workerGoal() { return New<ObjectSocialUseGoal>(target.get(), this); }
void ObjectSocialUseAction::AfterExecute() {
    Send(New<SocialObjectUse>(target), userData->resourcesHandler()->GetSocialUseCosts());
}

void ObjectVisitAction::Execute() {
    // Replaces the whole common course: no hooks, no command and no sound, just the notice.
    target->ShowObjectNotification(Translator::Translate("ui_visit_object_use_not_available"));
}
