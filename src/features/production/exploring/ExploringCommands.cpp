/*
 * Builds the requests that start, skip, re-price and empty explorations. The start commands share
 * one constructor, which puts the worker ids into the payload and hands them to SendHelpers; the
 * variants pass it another command name, and the targeted one adds a resource id. Skip and price
 * commands carry just the id of the object. Two commands also work on the answer: one edits the
 * records before the base class gets them, the other reorders the finds before the window shows
 * them.
 */
#include "features/production/exploring/ExploringCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardWindowModels.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "world/characters/work/SendHelpers.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

using namespace CommonCommandTypes;

ExploringStartCommand::ExploringStartCommand(const char* name, ObjectModel* object, const std::vector<int>& workersIds)
    : ProductionCommand(name, object, {{"bot_ids", workersIds}}) {
    SendHelpers(this, workersIds);
}
ExploringStartCommand::ExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds)
    : ExploringStartCommand(EXPLORING_PLAN_START, object, workersIds) {}
IteratedExploringStartCommand::IteratedExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds)
    : ExploringStartCommand(ITERATED_EXPLORING_PLAN_START, object, workersIds) {}
IteratedExploringRepairCommand::IteratedExploringRepairCommand(ObjectModel* object, const std::vector<int>& workersIds)
    : ExploringStartCommand(ITERATED_EXPLORING_REPAIR, object, workersIds) {}
TargetExploringStartCommand::TargetExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds,
                                                         int targetResourceId)
    : ExploringStartCommand(TARGET_EXPLORING_START, object, workersIds) {
    // Zero is sent as it stands when the player has chosen nothing.
    payload["target_resource_id"] = targetResourceId;
}

ExploringSkipCommand::ExploringSkipCommand(int id) : ExploringCommand(EXPLORING_PLAN_SKIP, id) {}
IteratedExploringSkipCommand::IteratedExploringSkipCommand(int id)
    : ExploringCommand(ITERATED_EXPLORING_PLAN_SKIP, id) {}
IteratedExploringChangeCostCommand::IteratedExploringChangeCostCommand(int id)
    : ExploringCommand(ITERATED_EXPLORING_GENERATE_COSTS, id) {}
IteratedExploringChangeRepairCostCommand::IteratedExploringChangeRepairCostCommand(int id)
    : ExploringCommand(ITERATED_EXPLORING_GENERATE_REPAIR_COSTS, id) {}
TargetExploringSkipCommand::TargetExploringSkipCommand(int id) : ExploringCommand(TARGET_EXPLORING_SKIP, id) {}

TargetExploringChangeCostCommand::TargetExploringChangeCostCommand(int id)
    : ExploringCommand(TARGET_EXPLORING_GENERATE_COSTS, id), userObjectId(id) {}

// The list is const but the records behind its pointers are not, so the target can be zeroed in
// place. TargetExploringModel reads zero as "keep the present choice", which is why this has to
// happen before the base class receives the records.
void TargetExploringChangeCostCommand::OnUpdateObjects(const UserObjects& objects) {
    for (auto& [id, record] : objects) {
        // Records of other kinds give null here and pass through untouched, as do those of other
        // objects.
        auto* own = dynamic_cast<RawExploringUserObjectData*>(record.get());
        if (own && own->id == userObjectId && own->target_exploring)
            own->target_exploring->target_resource_id = 0;  // the player may have chosen another one since
    }
    ExploringCommand::OnUpdateObjects(objects);
}

ExploringUseCommand::ExploringUseCommand(ObjectModel* object, int targetResourceId)
    : WindowCollectLootCommand(OBJECT_USE, {{"user_object_id", object->instanceId()}}),
      object(object),
      targetResourceId(targetResourceId) {}
ExploringUseCommand::~ExploringUseCommand() = default;

void ExploringUseCommand::ShowRewardWindow(const std::vector<Cost>& gains) {
    std::vector<Cost> finds = gains;
    // Brings the finds of the wanted resource to the front and keeps the order within both groups:
    // with target 7, finds of 3, 7, 5 become 7, 3, 5. It works on a copy because the gains are
    // const.
    std::ranges::stable_partition(finds, [this](const Cost& find) { return find.resource_id == targetResourceId; });
    userData->resourcesHandler()->ShowInteractiveRewardWindow(As<IAnimatedRewardData>(object), finds, {}, true);
}

void ExploringUseCommand::ProcessErrorResponse() { userData->locationHandler()->ClearAvatarGoals(); }
