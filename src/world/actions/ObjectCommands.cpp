#include "world/actions/ObjectCommands.h"
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "world/characters/work/SendHelpers.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

ObjectBuildCommand::ObjectBuildCommand(ObjectModel* target, int wareId)
    : DropLootCommand(CommonCommandTypes::OBJECT_BUILD), target(target), wareId(wareId) {}

void ObjectBuildCommand::GetParams() {
    payload["ware_id"] = wareId;
    payload["x"] = target->isoX();
    payload["y"] = target->isoY();
    payload["flipped"] = target->flipped() ? 1 : 0;
}

void ObjectBuildCommand::OnUpdateObjects(const UserObjects& objects) {
    if (objects.empty()) return Logger::LogWarn("ObjectBuildCommand. Update objects data is null. $" + ToString());
    userData->locationHandler()->UpdatePlacedObject(target, objects);
    DropLootCommand::OnUpdateObjects(objects);
}

void ObjectBuildCommand::OnHandleComplete() {
    target->InitializeBubble();
    target->AfterBuildCommandUpdate();
}

void ObjectBuildCommand::ProcessErrorResponse() { target->Remove(false); }

ObjectMoveCommand::ObjectMoveCommand(int userObjectId, int isoX, int isoY, bool flipped)
    : BaseCommand(CommonCommandTypes::OBJECT_MOVE),
      userObjectId(userObjectId),
      isoX(isoX),
      isoY(isoY),
      flipped(flipped ? "1" : "0") {}

void ObjectMoveCommand::GetParams() {
    payload["user_object_id"] = userObjectId;
    payload["x"] = isoX;
    payload["y"] = isoY;
    payload["flipped"] = flipped;
}

ObjectRemoveCommand::ObjectRemoveCommand(ObjectModel* target)
    : DropLootCommand(CommonCommandTypes::OBJECT_REMOVE), target(target) {}

void ObjectRemoveCommand::GetParams() {
    payload["object_id"] = target->libraryId();
    payload["user_object_id"] = target->instanceId();
    payload["library_id"] = target->libraryId();
}

ObjectStoreCommand::ObjectStoreCommand(ObjectModel* target)
    : DropLootCommand(CommonCommandTypes::OBJECT_STORE), target(target) {}
void ObjectStoreCommand::GetParams() { payload["user_object_id"] = target->instanceId(); }

ObjectRestoreCommand::ObjectRestoreCommand(int resourceId, ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_RESTORE), resourceId(resourceId), target(target) {}

void ObjectRestoreCommand::GetParams() {
    payload["resource_id"] = resourceId;
    payload["x"] = target->isoX();
    payload["y"] = target->isoY();
    payload["flipped"] = target->flipped() ? 1 : 0;
}

void ObjectRestoreCommand::OnUpdateObjects(const UserObjects& objects) {
    if (objects.empty()) return Logger::LogWarn("ObjectRestoreCommand. Update objects data is null. " + ToString());
    userData->locationHandler()->UpdatePlacedObject(target, objects);
    target->IncreaseBuildCount();
    responseSignal.Invoke();
    BaseCommand::OnUpdateObjects(objects);
}

void ObjectRestoreCommand::OnHandleComplete() { target->OnRestoreComplete(); }

void ObjectRestoreCommand::ProcessErrorResponse() {
    target->IncreaseBuildCount();  // it was never counted in, and its removal counts it out
    target->Remove(false);
    responseSignal.Invoke();
}

ObjectUpgradeCommand::ObjectUpgradeCommand(ObjectModel* target, std::vector<int> workerIds)
    : DropLootCommand(CommonCommandTypes::OBJECT_UPGRADE), target(target), workerIds(std::move(workerIds)) {
    SendHelpers(this, this->workerIds);
}

void ObjectUpgradeCommand::GetParams() {
    payload["object_id"] = target->libraryId();
    payload["user_object_id"] = target->instanceId();
    payload["worker_ids"] = workerIds;
}

void ObjectUpgradeCommand::OnHandleComplete() { target->AfterBuildCommandUpdate(); }

ObjectUpgradeSkipCommand::ObjectUpgradeSkipCommand(ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_UPGRADE_SKIP), target(target) {}

void ObjectUpgradeSkipCommand::GetParams() {
    payload["object_id"] = target->libraryId();
    payload["user_object_id"] = target->instanceId();
}

ObjectCompleteCommand::ObjectCompleteCommand(ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_COMPLETE_UPGRADE), target(target) {}
void ObjectCompleteCommand::GetParams() { payload["user_object_id"] = target->instanceId(); }
void ObjectCompleteCommand::OnHandleComplete() { target->AfterBuildCommandUpdate(); }

ObjectUseCommand::ObjectUseCommand(ObjectModel* userObject, int useCount)
    : DropLootCommand(CommonCommandTypes::OBJECT_USE), userObject(userObject), useCount(useCount) {}

void ObjectUseCommand::GetParams() {
    payload["user_object_id"] = std::to_string(userObject->instanceId());
    payload["count"] = std::to_string(useCount);
}

void ObjectUseCommand::UpdateResources(AppliedCostData* appliedCosts) {
    if (auto gains = appliedCosts->SplitPositiveCosts("usage_costs"); !gains.empty())
        userData->ProcessDropLocationLoot({{"usage_costs", std::move(gains)}}, GetDropLootPosition(), true,
                                          GetDropLootPoint());
    DropLootCommand::UpdateResources(appliedCosts);
}

std::optional<Vec2> ObjectUseCommand::GetDropLootPoint() const { return userObject->screenPosition; }

void ObjectUseCommand::ProcessErrorResponse() { userData->locationHandler()->ClearAvatarGoals(); }
