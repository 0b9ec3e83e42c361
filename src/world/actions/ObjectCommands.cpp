/*
 * Builds the commands that tell the server about one placed object, and brings that object in line
 * with the reply. The constructors read place, flip and ids from the object at once, so it must
 * already stand where it should before a command is made. For a build or a restore the object is
 * on the map before the server agrees: the reply's data goes to UpdatePlacedObject, and a refusal
 * takes the object off again. A use shows its gains as loot coming from the object.
 */
#include "world/actions/ObjectCommands.h"
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "world/characters/work/SendHelpers.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

// Where it has been put down.
static Value::Map PlaceOf(const ObjectModel& target, const char* key, int id) {
    // Taken when the command is made; moving the object afterwards doesn't change what is sent.
    return {{key, id}, {"x", target.isoX()}, {"y", target.isoY()}, {"flipped", target.flipped() ? 1 : 0}};
}

ObjectBuildCommand::ObjectBuildCommand(ObjectModel* target, int wareId)
    : DropLootCommand(CommonCommandTypes::OBJECT_BUILD, PlaceOf(*target, "ware_id", wareId)), target(target) {}

void ObjectBuildCommand::OnUpdateObjects(const UserObjects& objects) {
    // With no objects in the reply there is nothing to match the placed one with, so the base
    // handling is skipped as well.
    if (objects.empty()) return Logger::LogWarn("ObjectBuildCommand. Update objects data is null. $" + ToString());
    // Comes before the base handling, which then finds the placed object already updated.
    userData->locationHandler()->UpdatePlacedObject(target, objects);
    DropLootCommand::OnUpdateObjects(objects);
}

void ObjectBuildCommand::OnHandleComplete() {
    target->InitializeBubble();
    target->AfterBuildCommandUpdate();
}

// The object was put down before the server answered, so a refusal has to take it away.
void ObjectBuildCommand::ProcessErrorResponse() { target->Remove(false); }

ObjectMoveCommand::ObjectMoveCommand(int userObjectId, int isoX, int isoY, bool flipped)
    : BaseCommand(CommonCommandTypes::OBJECT_MOVE,
                  {{"user_object_id", userObjectId}, {"x", isoX}, {"y", isoY}, {"flipped", flipped ? "1" : "0"}}) {}

// The instance id names this one object, the library id its kind. The kind goes out under two
// keys, object_id and library_id.
ObjectRemoveCommand::ObjectRemoveCommand(ObjectModel* target)
    : DropLootCommand(CommonCommandTypes::OBJECT_REMOVE, {{"object_id", target->libraryId()},
                                                          {"user_object_id", target->instanceId()},
                                                          {"library_id", target->libraryId()}}) {}

ObjectStoreCommand::ObjectStoreCommand(ObjectModel* target)
    : DropLootCommand(CommonCommandTypes::OBJECT_STORE, {{"user_object_id", target->instanceId()}}) {}

ObjectRestoreCommand::ObjectRestoreCommand(int resourceId, ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_RESTORE, PlaceOf(*target, "resource_id", resourceId)), target(target) {}

void ObjectRestoreCommand::OnUpdateObjects(const UserObjects& objects) {
    if (objects.empty()) return Logger::LogWarn("ObjectRestoreCommand. Update objects data is null. " + ToString());
    userData->locationHandler()->UpdatePlacedObject(target, objects);
    target->IncreaseBuildCount();
    // Fired once the object is updated and counted, because a listener may open the build panel
    // next.
    responseSignal.Invoke();
    BaseCommand::OnUpdateObjects(objects);
}

void ObjectRestoreCommand::OnHandleComplete() { target->OnRestoreComplete(); }

void ObjectRestoreCommand::ProcessErrorResponse() {
    responseSignal.Invoke();       // while its panel is still open
    target->IncreaseBuildCount();  // it was never counted in, and its removal counts it out
    target->Remove(false);
}

ObjectUpgradeCommand::ObjectUpgradeCommand(ObjectModel* target, const std::vector<int>& workerIds)
    : DropLootCommand(
          CommonCommandTypes::OBJECT_UPGRADE,
          {{"object_id", target->libraryId()}, {"user_object_id", target->instanceId()}, {"worker_ids", workerIds}}),
      target(target) {
    // The workers are named in the parameters and also handed to the helpers' side of the command.
    SendHelpers(this, workerIds);
}
void ObjectUpgradeCommand::OnHandleComplete() { target->AfterBuildCommandUpdate(); }

ObjectUpgradeSkipCommand::ObjectUpgradeSkipCommand(ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_UPGRADE_SKIP,
                  {{"object_id", target->libraryId()}, {"user_object_id", target->instanceId()}}) {}

ObjectCompleteCommand::ObjectCompleteCommand(ObjectModel* target)
    : BaseCommand(CommonCommandTypes::OBJECT_COMPLETE_UPGRADE, {{"user_object_id", target->instanceId()}}),
      target(target) {}
void ObjectCompleteCommand::OnHandleComplete() { target->AfterBuildCommandUpdate(); }

ObjectUseCommand::ObjectUseCommand(ObjectModel* userObject, int useCount)
    : DropLootCommand(CommonCommandTypes::OBJECT_USE, {{"user_object_id", std::to_string(userObject->instanceId())},
                                                       {"count", std::to_string(useCount)}}),
      userObject(userObject) {}

void ObjectUseCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // Usage costs may hold gains as well as payments. The positive ones are shown as loot at the
    // position that the virtual GetDropLootPosition names, so collected taxes use "world-center"
    // instead of the object's own setting.
    if (auto gains = appliedCosts->SplitPositiveCosts("usage_costs"); !gains.empty())
        userData->ProcessDropLocationLoot({{"usage_costs", std::move(gains)}}, GetDropLootPosition(), true,
                                          GetDropLootPoint());
    DropLootCommand::UpdateResources(appliedCosts);
}

// Read when the loot is shown and not when the command is made, so it follows an object that has
// moved on the screen meanwhile.
std::optional<Vec2> ObjectUseCommand::GetDropLootPoint() const { return userObject->screenPosition; }

// A refused use also drops the goals that the avatar still has.
void ObjectUseCommand::ProcessErrorResponse() { userData->locationHandler()->ClearAvatarGoals(); }
