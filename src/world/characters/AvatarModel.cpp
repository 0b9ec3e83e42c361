/*
 * Drives the player's figure by adding work goals, a pet and error messages to what CharacterModel
 * does. Factory methods choose the behaviors for moving, working, looks and settling, and other
 * methods rely on those choices. Movement and work events pass through the base class before the
 * pet or avatarGoalQueueChangeSignal hears of them. ClearGoals is the common way to stop, used
 * both for the player's cancel and for failed paths.
 */
#include "world/characters/AvatarModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/social/PlayerModel.h"
#include "net/UserRecords.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/locations/ILocationHandler.h"

Ref<MoveBehavior> AvatarModel::CreateMoveBehavior(float speed) { return New<AvatarMoveBehavior>(speed); }
Ref<AppearanceBehavior> AvatarModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<AvatarAppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> AvatarModel::CreateSettlerBehavior() { return New<ResettleBehavior>(this); }

Ref<WorkerBehaviorBase> AvatarModel::CreateWorkerBehavior() {
    // The work behavior is given moveBehavior, so that has to be set before this runs.
    auto behavior = New<AvatarWorkBehavior>(moveBehavior);
    // Without preferences the delay is 1000; OnPreferencesChange replaces it later.
    behavior->animationDelay = playerPreferences ? playerPreferences->GetAvatarAnimationDelay() : 1000;
    return behavior;
}

void AvatarModel::OnPreferencesChange() {
    CharacterModel::OnPreferencesChange();
    workBehavior->animationDelay = playerPreferences->GetAvatarAnimationDelay();
}

// The cast has no runtime check. It holds because CreateWorkerBehavior makes an
// AvatarWorkBehavior; an override that made another kind would break it.
AvatarWorkBehavior& AvatarModel::goals() const { return static_cast<AvatarWorkBehavior&>(*workBehavior); }

void AvatarModel::Update(const RawCharacterLocationData& record) {
    CharacterModel::Update(record);
    if (auto* player = userData ? userData->player() : nullptr) player->UpdateName(record.name);
}

void AvatarModel::OnUserNameUpdate(const std::string& value) {
    // The exchange stores the new name and returns the old one, so listeners already see the new
    // name, and the same name sent again raises no signal.
    if (std::exchange(name, value) != value) nameChangedSignal.Invoke();
}

std::string AvatarModel::possessiveDeterminer() const {
    const std::string gender = appearanceBehavior->gender();
    // A gender of "male" would look up "male_possessive_determiner"; with no gender the lookup is
    // skipped.
    return gender.empty() ? "" : Translate(gender + "_possessive_determiner");
}

bool AvatarModel::IsSettledOnActiveLocation() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations && !locations->isVisiting();
}

bool AvatarModel::CanEvict() const {
    if (isProcessing()) ShowError("ui_notification_cant_evict_character_processing");
    return !isProcessing();
}

bool AvatarModel::HasGoal() const { return !goals().isIdle(); }

void AvatarModel::ClearGoals() {
    // This is the move behavior's method. The avatar's own OnPathNotFound calls ClearGoals, so
    // using it here would recurse without end.
    moveBehavior->OnPathNotFound();
    goals().StopWork();
    if (petBehavior) petBehavior->ClearPetGoals();
}

void AvatarModel::OnCancelAvatarGoal() {
    // A plain walk with no goal can be cancelled too; the error is for an avatar that has neither.
    if (HasGoal() || moveBehavior->hasMovePath()) ClearGoals();
    else ShowError("avatar_goal_queue");
}

PetModel* AvatarModel::GetPet() const { return petBehavior ? petBehavior->GetPet() : nullptr; }

void AvatarModel::AttachPet(PetModel* pet) {
    if (!petBehavior) petBehavior = New<AvatarPetBehavior>(this);
    petBehavior->AttachPet(pet);
}

void AvatarModel::OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority,
                                int ignoreLockedAreaId) {
    CharacterModel::OnMoveRequest(position, ignorePassableTile, priority, ignoreLockedAreaId);
    if (petBehavior) petBehavior->OnAvatarMoveRequest(position, ignorePassableTile);
}

void AvatarModel::OnMoveComplete() {
    CharacterModel::OnMoveComplete();
    if (petBehavior) petBehavior->OnAvatarMoveComplete();
    goals().avatarGoalQueueChangeSignal.Invoke(goals().hasGoal());
}

void AvatarModel::OnWorkComplete(bool isTrueWork) {
    CharacterModel::OnWorkComplete(isTrueWork);
    goals().avatarGoalQueueChangeSignal.Invoke(false);
}

void AvatarModel::OnPathFound(const std::vector<Point>& path) {
    CharacterModel::OnPathFound(path);
    // A walk without a goal also counts as busy: it is announced here as true, and OnMoveComplete
    // announces false if there is still no goal.
    if (!goals().hasGoal()) goals().avatarGoalQueueChangeSignal.Invoke(true);
}

void AvatarModel::OnPathNotFound() {
    ClearGoals();
    ShowError("ui_notification_path_not_found");
}

// A mere tap on such ground does nothing, but a goal there would hold up all that come after it.
void AvatarModel::OnLockedPointRequest() {
    if (HasGoal()) OnPathNotFound();
}

void AvatarModel::TeleportImmediately(Point to, bool isWaterUnderCharacter) {
    moveBehavior->isWaterUnderCharacter = isWaterUnderCharacter;
    moveBehavior->SetStartPoint(to);
    Move(to.x, to.y);
    // A teleport ends like a finished walk, so the pet and the queue listeners are told as well.
    OnMoveComplete();
    AnimateTeleportSignal.Invoke();
}

void AvatarModel::TeleportAndMove(Point teleport, Point moveTo) {
    // The start point is set before the move is requested, so the walk begins at the teleport's
    // end. OnMoveComplete is not called here, as the walk is still to come.
    moveBehavior->SetStartPoint(teleport);
    Move(teleport.x, teleport.y);
    moveBehavior->RequestMove(moveTo.x, moveTo.y, true, 0);
    AnimateTeleportSignal.Invoke();
}

void AvatarModel::InitVisitPortal() {
    // The casts cut off the fraction: 12.9 becomes 12, and -0.5 becomes 0.
    userData->locationHandler()->InitVisitPortal(static_cast<int>(isoX()), static_cast<int>(isoY()));
}
