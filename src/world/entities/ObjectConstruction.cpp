/*
 * Answers, for an object, what its next stage costs and requires, who works on it and whether
 * there is time left for it. The static data hold the stages and upgradeIndex picks the one that
 * comes next; the user data lead to the resources, the player and the location. Costs, levels,
 * icons and quests are worked out from these at each call, apart from the quest locker and the
 * action point strategies, which keep state and must be renewed when the stage changes. Where a
 * part of the user data may be absent, each query has its own fallback.
 */
#include "app/base/IUserData.h"
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/ObjectUpgrades.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/quests/QuestLocker.h"
#include "features/social/PlayerModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

// Without a player nothing is held back. The required level itself is enough: level 5 passes a
// demand of 5.
static bool IsLevelReached(IUserData* userData, int level) {
    auto* player = userData ? userData->player() : nullptr;
    return !player || player->level() >= level;
}

// Costs

using CostModels = IUpgradable::Costs;
// Gives an empty list when there is no resources handler.
static CostModels CreateCosts(IUserData* userData, const std::vector<CostData>& costs, const char* target) {
    auto* resources = userData ? userData->resourcesHandler() : nullptr;
    return resources ? resources->CreateCostModels(costs, target) : CostModels();
}
// Without a handler everything counts as affordable, which fits the empty lists from CreateCosts.
static bool IsEnough(IUserData* userData, const CostModels& costs) {
    auto* resources = userData ? userData->resourcesHandler() : nullptr;
    return !resources || resources->CheckCostModels(costs);
}

CostModels ObjectModel::GetBuildupCosts() const {
    // There must be a next buildup when this is asked.
    return CreateCosts(userData, Ref(GetNextBuildup())->costs, CostTarget::OBJECT_BUILDUP);
}
bool ObjectModel::isEnoughResourcesToBuild() const { return IsEnough(userData, GetBuildupCosts()); }
CostModels ObjectModel::GetUpgradeCosts() const {
    const ObjectUpgrade* next = GetNextUpgrade();
    // At the last stage there is no next upgrade, and so an empty list of costs.
    return next ? CreateCosts(userData, next->costs, CostTarget::OBJECT_UPGRADE) : CostModels();
}
bool ObjectModel::IsEnoughResourcesToUpgrade() const { return IsEnough(userData, GetUpgradeCosts()); }
CostModels ObjectModel::sellCosts() const {
    // The sell cost is optional; when present it is wrapped as a list of one to fit CreateCosts.
    return staticModel->sellCost ? CreateCosts(userData, {*staticModel->sellCost}, "") : CostModels();
}
void ObjectModel::OpenPurchaseWindow(IPurchaseResource* resource) {
    userData->resourcesHandler()->OpenPurchaseWindow(resource);
}
bool ObjectModel::CheckAvatarUseCosts(IPurchaseResource* model) const {
    // A missing handler permits the use here, whereas CheckSocialUseCosts refuses it in the same
    // case.
    return !userData || !userData->resourcesHandler() || userData->resourcesHandler()->CheckAvatarUseCosts(model);
}
bool ObjectModel::CheckSocialUseCosts() const {
    return userData && userData->resourcesHandler() && userData->resourcesHandler()->CheckSocialUseCosts();
}

// Buildups

bool ObjectModel::HasBuildups() const { return staticModel->HasBuildups(); }
int ObjectModel::GetBuildupCount() const { return staticModel->GetBuildupCount(); }
int ObjectModel::GetBuildupLevel() const { return Ref(GetNextBuildup())->level; }
int ObjectModel::GetBuildupWorkerCount() const { return Ref(GetNextBuildup())->workerCount; }
int ObjectModel::GetBuildupTime() const { return Ref(GetNextBuildup())->time; }
int ObjectModel::GetBuildupIndexInUpgrades() const { return staticModel->GetBuildupIndexInUpgrades(GetNextBuildup()); }
bool ObjectModel::IsLevelReachedToBuild() const { return IsLevelReached(userData, GetBuildupLevel()); }

std::string ObjectModel::GetBuildupIconUrl() const {
    auto* buildup = GetNextBuildup();
    // Falls back to the object's own icon, both when no buildup is left and when the buildup names
    // none.
    return buildup && !buildup->iconUrl.empty() ? buildup->iconUrl : iconUrl();
}

// Upgrades

ObjectUpgrade* ObjectModel::GetNextUpgrade() const { return staticModel->GetNextUpgrade(upgradeIndex); }
ObjectUpgrade* ObjectModel::GetNextConstruction() const { return staticModel->GetNextConstruction(upgradeIndex); }
// The current upgrade is the one that was next a step earlier: at upgradeIndex 3 it asks for the
// one after 2.
ObjectUpgrade* ObjectModel::GetCurrentUpgrade() const { return staticModel->GetNextUpgrade(upgradeIndex - 1); }
int ObjectModel::GetUpgradeLevel() const { return Ref(GetNextUpgrade())->level; }
int ObjectModel::GetUpgradeIndex() const { return Ref(GetNextUpgrade())->index; }
int ObjectModel::GetUpgradeWorkerCount() const { return Ref(GetNextUpgrade())->workerCount; }
int ObjectModel::GetUpgradeTime() const { return Ref(GetNextUpgrade())->time; }
bool ObjectModel::IsLevelReachedToUpgrade() const { return IsLevelReached(userData, GetUpgradeLevel()); }

std::string ObjectModel::GetUpgradeIconUrl() const {
    auto* upgrade = GetNextUpgrade();
    // The attributes of an upgrade are optional, so they are tested before the icon is read.
    return upgrade && upgrade->attributes && !upgrade->attributes->iconUrl.empty() ? upgrade->attributes->iconUrl
                                                                                   : iconUrl();
}

std::string ObjectModel::GetUpgradeDescriptionAlias() const {
    auto* next = GetNextConstruction();
    return next ? next->descriptionAlias : "";
}
std::string ObjectModel::GetUpgradeButtonAlias() const {
    auto* next = GetNextConstruction();
    return next ? next->buildButtonAlias : "";
}
std::string ObjectModel::GetQuestDescriptionAlias() const {
    return isConstructed() ? "ui_upgrade_required_quest_descr" : "ui_buildup_required_quest_descr";
}

// IsLockedByQuest and GetLockedQuest only ask the locker, so this must run again whenever the next
// stage changes. With no stage left the locker gets an empty list.
void ObjectModel::SetBlockedConstructionQuests() {
    auto* next = GetNextConstruction();
    questLocker->SetQuestIds(next ? next->requiredQuestIds : std::vector<int>());
}
bool ObjectModel::IsLockedByQuest() const { return questLocker->IsLockedByQuest(); }
std::optional<QuestLockerData> ObjectModel::GetLockedQuest() const { return questLocker->GetQuestLockerData(); }

// Workers

Ref<WorkerGoal> ObjectModel::GetWorkerGoal() {
    // Building goes first: the goal of the particular kind of object is asked for only when no
    // construction is under way.
    return isUnderConstruction() ? New<BuildWorkerGoal>(this) : GetSpecifiedWorkerGoal();
}
// A plain object has no work of its own; derived kinds override this.
Ref<WorkerGoal> ObjectModel::GetSpecifiedWorkerGoal() { return {}; }

ActionPointData* ObjectModel::GetGoalActionPoint(float startX, float startY, bool engagePointRequired) {
    auto* construction = isUnderConstruction() ? GetNextConstruction() : nullptr;
    // A reference, so that the strategy made below is stored in the member and found again by the
    // next call. Construction and ordinary work have separate ones because their action points
    // come from different data.
    auto& strategy = construction ? constructionActionPointStrategy : actionPointStrategy;
    if (!strategy)
        strategy = New<ActionPointWithoutRepeatsStrategy>(construction ? construction->actionPoints
                                                                       : staticModel->actionPoints);
    return strategy->GetPoint(isoX(), isoY(), flipped(), startX, startY, engagePointRequired);
}

void ObjectModel::ClearEngagedPoint(ActionPointData* point) {
    if (actionPointStrategy) actionPointStrategy->ClearEngagedPoint(point);
}

void ObjectModel::ClearEngagedActionPoints() {
    constructionActionPointStrategy = nullptr;  // the next stage may have others
    // This strategy is kept and only emptied, as its points come from the static data and don't
    // change with the stage.
    if (actionPointStrategy) actionPointStrategy->Clear();
}

std::vector<Ref<CharacterModel>> ObjectModel::GetWorkingCharacters() const {
    // An idle object returns early and never touches the location handler.
    if (!isBusy() && !isUnderConstruction()) return {};
    return userData->locationHandler()->GetWorkingCharactersInObject(GetWorkObjectId());
}

// Time limits

static UserLocationModel* LocationOf(const ObjectModel& object) {
    // Gives null when the user data or the location handler is missing; the callers below each
    // decide what that means.
    auto* locations = object.userData ? object.userData->locationHandler() : nullptr;
    return locations ? locations->GetUserLocation(object.locationId(), true) : nullptr;
}

bool ObjectModel::IsTimeLimited() const {
    // The object's own lifetime outranks that of its location.
    if (isLifetimeLimited()) return true;
    auto* location = LocationOf(*this);
    if (!location) return false;
    // Episode id 0 means that the location decides by itself; with any other id the limit lasts
    // only while the episode's timer runs.
    if (location->episodeId() == 0) return location->isTimeLimited();
    const EpisodeModel* episode = location->episode();
    return episode && episode->timer()->running();
}

// Follows the same precedence as IsTimeLimited and may give null, when there is no location or no
// episode.
BaseTimer* ObjectModel::GetEventTimer() const {
    if (isLifetimeLimited()) return GetLifeTimer();
    auto* location = LocationOf(*this);
    const EpisodeModel* episode = location ? location->episode() : nullptr;
    return episode ? episode->timer() : nullptr;
}

bool ObjectModel::isAlive() const {
    // An object with its own lifetime doesn't depend on its location here. Any other is alive only
    // with a location that is, and not at all without one.
    if (isLifetimeLimited()) return true;
    auto* location = LocationOf(*this);
    return location && location->alive();
}

bool ObjectModel::IsEnoughTimeForWork(int seconds) const {
    // The work must end before the lifetime does: with 60 seconds left, 59 will do and 60 will
    // not.
    if (isLifetimeLimited()) return seconds < GetLifeTimer()->secondsLeft;
    auto* location = LocationOf(*this);
    return location && location->IsEnoughTimeForWork(seconds);
}

void ObjectModel::ConfirmActivation(std::function<void()> confirmAction) {
    // Nothing is run here: the action is moved to the events handler, which from then on holds it.
    userData->eventsHandler()->ConfirmActivation(this, std::move(confirmAction));
}
