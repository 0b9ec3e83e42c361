/*
 * Runs a pet on the map and in the player's hands: its hunger, level, coins, following and way
 * home. A server record enters through UpdateDomainProperties, which sets timers, costs, coins and
 * level first and only then lets UpdateMoveBehavior decide where the pet belongs and changeSignal
 * tell the views. Two timers carry the main state: the pet is hungry whenever the following timer
 * isn't running. VisitorPetModel holds the part that needs no owner, namely movement and the
 * reward state; PetModel adds the player, the house and the actions.
 */
#include "features/characters/pets/PetModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/characters/Pets.h"
#include "data/library/Library.h"
#include "data/objects/ActionPoints.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/pets/PetActions.h"
#include "features/characters/pets/PetAppearance.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetWindowModels.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/PlayerModel.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/views/CharacterStateRenderer.h"
#include "world/characters/views/CharacterViewRenderer.h"
#include "world/characters/views/HintTitle.h"
#include "world/characters/work/CharacterTimers.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/StateRenderer.h"

// The user data may supply its own behavior; if it returns null, the one for visits steps in, so
// petRewardBehavior is always set.
static Ref<PetRewardBehavior> CreateRewardBehavior(IUserData* userData) {
    if (auto behavior = userData->CreatePetRewardBehavior()) return behavior;
    return New<VisitPetRewardBehavior>();
}

VisitorPetModel::VisitorPetModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel,
                                 IUserData* userData, CharactersHandler* handler)
    : CharacterModel(record, staticModel, userData, handler), petRewardBehavior(CreateRewardBehavior(userData)) {}
VisitorPetModel::~VisitorPetModel() = default;

Ref<MoveBehavior> VisitorPetModel::CreateMoveBehavior(float speed) {
    auto behavior = New<PetMoveBehavior>(speed);
    // The reward behavior works on the very object that moves the pet, so a new move behavior has
    // to be handed over here too.
    petRewardBehavior->SetMoveBehavior(behavior);
    return behavior;
}

// The unchecked cast rests on CreateMoveBehavior above, which makes a PetMoveBehavior.
PetMoveBehavior& VisitorPetModel::petMoveBehavior() const { return static_cast<PetMoveBehavior&>(*moveBehavior); }
bool VisitorPetModel::isRewardState() const { return petRewardBehavior->isRewardState(); }
int VisitorPetModel::rewardedModifierIndex() const { return petRewardBehavior->rewardedModifierIndex(); }
Signal<bool>& VisitorPetModel::rewardStateChangeSignal() { return petRewardBehavior->rewardStateChangeSignal; }
void VisitorPetModel::MoveToAvatarPosition(float x, float y, bool ignorePassableTile) {
    moveBehavior->RequestMove(x, y, ignorePassableTile, 0);
}

// The player's

PetModel::PetModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData,
                   CharactersHandler* handler)
    : VisitorPetModel(record, staticModel, userData, handler), player(userData->player()) {}
PetModel::~PetModel() = default;

void PetModel::AfterNew() {
    // Both timers are made ahead of the base AfterNew, because isHungry and UpdateTimers use them
    // without a null check.
    followingTimerBehavior = New<CharacterTimerBehavior>(this, userData->timerController());
    feedReshuffleTimerBehavior = New<CharacterTimerBehavior>(this, userData->timerController());
    rewardStateChangeSignal().Add(this, [this](bool rewarding) { ChangeIsoBounds(rewarding); });
    if (player) player->changePetSignal.Add(this, &PetModel::OnChangePetId);
    VisitorPetModel::AfterNew();
}

// Undoes what AfterNew and AttachPet set up. With viewInitialized false again, later coin gains
// are booked at once and no longer dropped on the map.
void PetModel::ClearBehaviors() {
    VisitorPetModel::ClearBehaviors();
    viewInitialized = false;
    followingTimerBehavior->Clear();
    feedReshuffleTimerBehavior->Clear();
    removeFromAvatarSignal.Invoke();
    if (player) player->changePetSignal.Remove(this, &PetModel::OnChangePetId);
    if (auto* pets = userData->petsHandler()) pets->Remove(this);
    if (petHouse) petHouse->AttachPet(nullptr);
}

void PetModel::ClearSpecifiedSignals() {
    VisitorPetModel::ClearSpecifiedSignals();
    // This also drops the handler that the pet's house added in AttachPet.
    changeSignal.RemoveAll();
}

void PetModel::InitRenderer() { renderer = New<PetStateRenderer>(); }
Ref<ViewRenderer> PetModel::GetViewRenderer(SceneObject*) { return New<PetViewRenderer>(this); }
Ref<WorkerBehaviorBase> PetModel::CreateWorkerBehavior() { return New<WorkerBehavior>(moveBehavior); }
Ref<AppearanceBehavior> PetModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<PetAppearanceBehavior>(appearance);
}

const PetData& PetModel::petData() const { return static_cast<PetData&>(*staticModel); }
std::string PetModel::panelIconUrl() const { return appearanceBehavior->panelIconUrl(); }

// How it is

bool PetModel::isHungry() const { return !followingTimerBehavior->running(); }
// The player's petId alone isn't enough. Once the time has run out the id may still name this pet,
// but it no longer counts as a follower.
bool PetModel::isFollower() const { return player && player->petId == instanceId() && !isHungry(); }
bool PetModel::isFeedReshuffling() const { return feedReshuffleTimerBehavior->running(); }
// Tells what the avatar holds at this moment, which can lag behind isFollower until
// UpdateMoveBehavior has run.
bool PetModel::isAttachedToAvatar() const { return avatar && avatar->GetPet() == this; }
bool PetModel::canFollow() const { return isFree() && player && !player->hasPet(); }
bool PetModel::canWork() const { return isFree() && !isProcessing() && workBehavior->canWork() && IsActiveStatus(); }
bool PetModel::canMove() const { return petMoveBehavior().canMove; }
BaseTimer* PetModel::GetFollowingTimer() const { return followingTimerBehavior->GetTimer(); }
BaseTimer* PetModel::GetFeedReshuffleTimer() const { return feedReshuffleTimerBehavior->GetTimer(); }
int PetModel::reshuffleSkipPrice() const { return feedReshuffleTimerBehavior->GetSkipPrice(); }

void PetModel::UpdateDomainProperties(const RawCharacterLocationData& record) {
    // No level yet means that no record has been applied. SetPetLevel below fills levelData, so
    // this has to be read before it.
    const bool isFirstRecord = !levelData;
    // The timers come first, since isHungry and isFollower, on which the later steps depend, are
    // read from them.
    UpdateTimers(record);
    supplyCosts = userData->resourcesHandler()->CreateCostModels(CostData::CreateCosts(record.supply_costs),
                                                                 CostTarget::PET_SUPPLY);
    SetPetCoinAmount(record.petcoin);
    SetPetLevel();
    petRewardBehavior->UpdateModifierState(record.modifiers);
    // The first record only fills in the data; OnViewInit makes the first call to
    // UpdateMoveBehavior once there is a view.
    if (isFirstRecord) return;
    UpdateMoveBehavior();
    changeSignal.Invoke();
}

// One field, time_left, serves both timers and is_shuffling says which. With is_shuffling set and
// time_left 600, the reshuffle timer gets the 600 and the following timer stays untouched; without
// it, the reshuffle timer stops and the following timer gets the value.
void PetModel::UpdateTimers(const RawCharacterLocationData& record) {
    if (record.is_shuffling) return feedReshuffleTimerBehavior->UpdateTime(record.time_left);
    feedReshuffleTimerBehavior->Stop();
    followingTimerBehavior->UpdateTime(record.time_left);
}

void PetModel::OnChangePetId() {
    // Each of the player's pets hears this signal, but only two are concerned: the one that now
    // follows, and the one still attached to the avatar that has to be let go.
    if (!isFollower() && !isAttachedToAvatar()) return;
    UpdateMoveBehavior();
    changeSignal.Invoke();
}

// Its level

int PetModel::level() const { return levelData->level; }
int PetModel::GetMaxLevel() const { return petData().maxLevelData()->level; }
int PetModel::GetLevelMinCoins() const { return levelData->petCoin; }
int PetModel::GetLevelMaxCoins() const { return petData().GetLevelData(level() + 1)->petCoin; }
int PetModel::followDuration() const { return levelData->cycle; }
std::string PetModel::GetModifierIconUrl() const {
    // A file id of 0 means no icon, and the URL is then empty.
    return levelData->iconFileId ? Library::Instance().GetFileUrl(levelData->iconFileId) : "";
}

std::vector<Ref<RandomCostModel>> PetModel::GetRewards() const {
    // The coin reward is always there and comes first; the level's other rewards follow it.
    std::vector rewards{levelData->petCoinReward->CreateModel(userData->uiModel())};
    for (auto& reward : levelData->reward) rewards.push_back(reward->CreateModel(userData->uiModel()));
    return rewards;
}

// A gain falls on the map first. What it has and what lies there always add up to the server's amount.
void PetModel::SetPetCoinAmount(std::optional<int> value) {
    if (!value) return;
    // Coins still lying on the map are subtracted, so a repeated record drops nothing twice. With
    // 100 coins and a record of 130, delta is 30 and goes to droppedDelta; the same record again
    // gives 130 - 100 - 30 = 0.
    const int delta = *value - petCoinAmount - droppedDelta;
    // A loss, or a gain before the view exists, is booked at once. With 100 coins, 30 on the map
    // and a record of 110, delta is -20: the pet has 80, and 80 + 30 is 110 again.
    if (delta <= 0 || !viewInitialized) {
        petCoinAmount += delta;
        return;
    }
    droppedDelta += delta;
    userData->resourcesHandler()->DropPetCoinFakeLoot(
        delta, isFollower() ? DropLootPosition::PET : DropLootPosition::FAKE_WORLD_CENTER, this);
}

// Moves coins from the map to the pet, so the sum of both stays the same. After a drop of 30 on
// 100 coins, a call with 30 leaves droppedDelta at 0 and the pet at 130. Only now can the level
// rise from that gain.
void PetModel::UpdatePetCoinAmount(int delta) {
    if (delta == 0) return;
    droppedDelta -= delta;
    petCoinAmount += delta;
    SetPetLevel();
    changeSignal.Invoke();
}

void PetModel::SetPetLevel() {
    PetLevelData* reached = petData().GetLevelDataByPoint(petCoinAmount);
    // Too few coins for any level still gives the first one, so levelData is never left empty by
    // this.
    if (!reached) reached = petData().levels.front();
    if (levelData == reached) return;
    // Needs an earlier level, so loading a pet opens no window; a fall in level changes the look
    // but isn't celebrated. It has to be worked out before levelData is replaced, because level()
    // reads from there.
    const bool hasGrown = levelData && reached->level > level();
    levelData = reached;
    As<PetAppearanceBehavior>(appearanceBehavior)->SetPetLevel(level());
    if (hasGrown && userData->uiModel()) userData->uiModel()->ShowWindow(New<PetLevelUpWindowModel>(this), true);
}

// What the player does with it

void PetModel::Feed() { New<PetSupplyAction>(this)->Execute(); }
void PetModel::ReshuffleFeedCosts() { New<PetFeedReshuffleAction>(this)->Execute(); }
void PetModel::SkipReshuffle() { New<PetFeedReshuffleSkipAction>(this)->Execute(); }
void PetModel::ShowRenameWindow(bool isModal) { New<PetRenameShowWindowAction>(this, isModal)->Execute(); }
Ref<IEntityAction> PetModel::GetMainAction() { return New<PetModifierRewardGetAction>(this); }

Ref<IEntityAction> PetModel::GetAction(AbstractCursorMode*) {
    return canHandleActions() ? GetMainAction() : Ref<IEntityAction>();
}

void PetModel::UpdateHint(HintTitle& shown) {
    VisitorPetModel::UpdateHint(shown);
    if (isRewardState()) shown.UpdateDescriptionText(Translate("pet_reward_state_description"));
    else shown.ClearDescription();
}

// Sends the pet along at once if it is free and the player has no other. In the remaining cases
// the player is asked first, and a yes is expected to end in ConfirmChangeFollower.
void PetModel::Follow() {
    if (isProcessing()) return userData->AskToWait();  // it has been sent elsewhere
    auto* ui = userData->uiModel();
    if (canFollow()) {
        New<PetFollowAction>(this)->Execute();
        if (ui) ui->HideActiveWindow();
        return;
    }
    if (ui) ui->ShowConfirmWindow(New<ChangeFollowerConfirm>(this, ui).get());
}

void PetModel::ConfirmChangeFollower() {
    // The follower is looked up anew, because it may have changed while the confirm window was
    // open. If there still is one, a single action swaps the two.
    if (auto* follower = charactersHandler->GetPet()) return New<ChangeFollowerAction>(follower, this)->Execute();
    if (isFree()) New<PetFollowAction>(this)->Execute();  // the other one's time has run out
}

void PetModel::Dismiss() {
    New<PetDismissAction>(this)->Execute();
    if (petHouse) petHouse->showActionButtonHelper = false;
}

void PetModel::ShowCustomizationWindow(std::vector<int> appearanceIds, std::vector<int> outfitIds, bool) {
    userData->customizationHandler()->ShowPetCustomization(this, std::move(appearanceIds), std::move(outfitIds));
}

void PetModel::ShowPetHouseWindowWithActionButtonHelper(bool showActionButtonHelper) {
    if (auto* pets = As<PetsHandler>(userData->petsHandler()))
        pets->ShowPetsWindowWithActionButtonHelper(petHouse, true, showActionButtonHelper);
}

// The window opens for this pet's house, while petModel is the pet it should point to;
// PetHelpers.cpp passes the same pet for both.
void PetModel::ShowPetHouseWindowWithPetLevelHelper(PetModel* petModel) {
    if (auto* pets = As<PetsHandler>(userData->petsHandler()))
        pets->ShowPetsWindowWithPetLevelHelper(petHouse, petModel, true);
}

void PetModel::ShowObjectWorkingAt() {
    if (workObject) workObject->ShowObjectOnMap();
}

// On the map

bool PetModel::isHouseOnLocation() const {
    // True only for the location shown now; a house on another location, or none at all, gives
    // false.
    auto* shown = userData->locationHandler()->GetActiveLocationModel();
    return petHouse && shown && shown->objectsHandler->IsObjectOnLocation(petHouse);
}

// Needs petHouse to be set. The house's action point is an offset from its position: a house at
// (10, 20) with the point (2, 1) gives (12, 21). If it offers no point, its isoHeight is used
// along y, so a height of 3 gives (10, 23).
Point PetModel::GetDoorstep() const {
    auto* point = petHouse->GetGoalActionPoint(isoX(), isoY(), false);
    const Vec2 offset =
        point ? Vec2{static_cast<float>(point->x), static_cast<float>(point->y)} : Vec2{0, petHouse->isoHeight()};
    return petHouse->GetPosition() + offset;
}

// The order matters: a hungry pet waits at the door, a fed follower starts at the avatar, and any
// other pet somewhere along the lower edge inside its house. A follower without an avatar is
// placed like the last kind.
std::optional<Point> PetModel::GetPetHouseStartPoint() const {
    if (!petHouse) return {};
    if (isHungry()) return GetDoorstep();
    if (isFollower() && avatar) return avatar->GetPosition();
    return petHouse->GetRandomBottomInnerBorderPoint();
}

bool PetModel::ChangePetLocation() {
    auto* shown = userData->locationHandler()->GetActiveLocationModel();
    return shown && avatar && shown->charactersHandler->ChangePetLocation(this, avatar);
}

void PetModel::AddCharacterView(bool force) {
    userData->locationHandler()->GetActiveLocationModel()->charactersHandler->characterAddedSignal.Invoke(this, force);
}

void PetModel::OnViewInit() {
    VisitorPetModel::OnViewInit();
    // From here on a gain in coins falls on the map instead of being booked silently.
    viewInitialized = true;
    UpdateMoveBehavior();
    UpdateDirectionAccordingHouse();
    petRewardBehavior->UpdateRewardState();
}

// Decides anew where the pet belongs, and is called after each change that could matter: a later
// record, a new petId or a new view. A follower goes to the avatar and nothing else happens. Any
// other pet is first taken from the avatar, then sent home if its house is on the shown location,
// or removed from that location's characters if not. A working pet stays with its work.
void PetModel::UpdateMoveBehavior() {
    if (!workBehavior->hasHideCharacterGoal()) SetVisible(true);
    // Set before the early returns below, so that it holds for followers too. A pet with a nonzero
    // rewarded index, at work or hungry may not move about.
    petMoveBehavior().canMove = rewardedModifierIndex() == 0 && !isWorking() && !isHungry();
    // A follower without an avatar falls through and is treated like a pet at home.
    if (isFollower() && avatar) return avatar->AttachPet(this);
    removeFromAvatarSignal.Invoke();
    if (!petHouse || isWorking()) return;
    if (isHouseOnLocation()) MoveToHome();
    else if (auto* shown = userData->locationHandler()->GetActiveLocationModel())
        shown->charactersHandler->RemoveFromLocationCharacters(this);
}

// Callers must know that there is a house. A hungry pet goes to the door, a free one roams within
// moveDistance of the house bounds, and one that is neither stays as it is.
void PetModel::MoveToHome() {
    if (isWorking()) return;
    if (isHungry()) MoveToDwelling();
    else if (isFree()) SetMovementArea(petHouse->bounds, moveDistance, true);
}

void PetModel::MoveToDwelling() {
    // This also rules out a missing house, which GetDoorstep couldn't bear.
    if (!isHouseOnLocation()) return;
    const Point doorstep = GetDoorstep();
    // A pet that still has to walk takes on its hungry look in OnMoveComplete, when it arrives.
    if (!isHungry() || GetPosition() != doorstep) return moveBehavior->RequestMove(doorstep.x, doorstep.y, true, 0);
    // Already at the door, so there will be no arrival to wait for. The current path is dropped by
    // hand and the hungry state set right here.
    moveBehavior->OnPathNotFound();
    SetHungryState();
}

void PetModel::OnStartMoveHome() {
    // Only a hungry pet is bound to the doorstep, which is now being carried off.
    // RemoveMovableView in the house later calls MoveToHome, which sends it to the new door.
    if (isHungry()) ClearGoals();
}

void PetModel::ClearGoals() {
    // Called directly and not after a failed search; it must come before SetIdleState, so that the
    // pet stands idle without a path.
    moveBehavior->OnPathNotFound();
    SetIdleState();
    petRewardBehavior->UpdateRewardState();
}

void PetModel::OnPathFound(const std::vector<Point>& path) {
    VisitorPetModel::OnPathFound(path);
    petRewardBehavior->UpdateRewardState();
}

void PetModel::OnMoveComplete() {
    // At work the base class alone handles the arrival; the hungry or idle look must not replace
    // what the work sets.
    if (isWorking()) return VisitorPetModel::OnMoveComplete();
    if (isHungry()) SetHungryState();
    else SetIdleState();
    // Walking may have turned the pet, so on arrival it is aligned with its house again.
    UpdateDirectionAccordingHouse();
    petRewardBehavior->UpdateRewardState();
}

void PetModel::SetHungryState() { appearanceBehavior->SetHungryState(); }

void PetModel::UpdateDirectionAccordingHouse() {
    // A scale of -1 mirrors the pet, so it faces the same way as a flipped house.
    if (petHouse) moveBehavior->SetDirectionScale(petHouse->flipped() ? -1.f : 1.f);
}
