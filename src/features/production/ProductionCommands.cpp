/*
 * Builds the requests that plant, fertilize, and start or skip work at an object. Planting,
 * fertilizing and starting a cycle go through ProductionCommand, which adds the object's id to
 * their own parameters. The two skip commands derive from BaseCommand directly and fill in both
 * the object's id and its library id themselves.
 */
#include "features/production/ProductionCommands.h"
#include "app/base/IUserData.h"
#include "net/CommandTypes.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

ProductionCommand::ProductionCommand(std::string name, ObjectModel* target, Value::Map params)
    : BaseCommand(std::move(name), std::move(params)) {
    // Written to payload because params has already been moved into the base and must not be used
    // any more.
    payload["user_object_id"] = target->instanceId();
}

CropPlantCommand::CropPlantCommand(ObjectModel* plot, int cropWareId)
    : ProductionCommand(CommonCommandTypes::CROP_PLANT, plot, {{"ware_id", cropWareId}}) {}

FertilizeCommand::FertilizeCommand(int fertilizerResourceId, ObjectModel* target)
    : ProductionCommand(CommonCommandTypes::FERTILIZE, target, {{"fertilizer_resource_id", fertilizerResourceId}}) {}

GeneratorStartCycleCommand::GeneratorStartCycleCommand(ObjectModel* generator)
    : ProductionCommand(CommonCommandTypes::GENERATOR_START_CYCLE, generator) {}
// When starting a cycle fails, the avatar's goals at the location are cleared, so it does not go
// on with what was planned for that cycle.
void GeneratorStartCycleCommand::ProcessErrorResponse() { userData->locationHandler()->ClearAvatarGoals(); }

// Both ids are sent as text here, for example 42 as "42", while CropSkipCommand sends numbers.
// Keep this difference in mind before merging the two.
GeneratorSkipCommand::GeneratorSkipCommand(ObjectModel* generator)
    : BaseCommand(CommonCommandTypes::GENERATOR_SKIP, {{"user_object_id", std::to_string(generator->instanceId())},
                                                       {"library_object_id", std::to_string(generator->libraryId())}}) {
}

CropSkipCommand::CropSkipCommand(int userObjectId, int cropLibraryId)
    : BaseCommand(CommonCommandTypes::CROP_SKIP,
                  {{"user_object_id", userObjectId}, {"library_object_id", cropLibraryId}}) {}
