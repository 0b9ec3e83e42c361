#include "features/production/ProductionCommands.h"
#include "app/base/IUserData.h"
#include "net/CommandTypes.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

ProductionCommand::ProductionCommand(std::string name, ObjectModel* target)
    : BaseCommand(std::move(name)), target(target) {}
ProductionCommand::~ProductionCommand() = default;
void ProductionCommand::GetParams() { payload["user_object_id"] = target->instanceId(); }

CropPlantCommand::CropPlantCommand(ObjectModel* plot, int cropWareId)
    : ProductionCommand(CommonCommandTypes::CROP_PLANT, plot), cropWareId(cropWareId) {}
void CropPlantCommand::GetParams() {
    ProductionCommand::GetParams();
    payload["ware_id"] = cropWareId;
}

FertilizeCommand::FertilizeCommand(int fertilizerResourceId, ObjectModel* target)
    : ProductionCommand(CommonCommandTypes::FERTILIZE, target), fertilizerResourceId(fertilizerResourceId) {}
void FertilizeCommand::GetParams() {
    payload["fertilizer_resource_id"] = fertilizerResourceId;
    ProductionCommand::GetParams();
}

GeneratorStartCycleCommand::GeneratorStartCycleCommand(ObjectModel* generator)
    : ProductionCommand(CommonCommandTypes::GENERATOR_START_CYCLE, generator) {}
void GeneratorStartCycleCommand::ProcessErrorResponse() { userData->locationHandler()->ClearAvatarGoals(); }

GeneratorSkipCommand::GeneratorSkipCommand(ObjectModel* generator)
    : BaseCommand(CommonCommandTypes::GENERATOR_SKIP),
      userObjectId(generator->instanceId()),
      libraryObjectId(generator->libraryId()) {}
void GeneratorSkipCommand::GetParams() {
    payload["user_object_id"] = std::to_string(userObjectId);
    payload["library_object_id"] = std::to_string(libraryObjectId);
}

CropSkipCommand::CropSkipCommand(int userObjectId, int cropLibraryId)
    : BaseCommand(CommonCommandTypes::CROP_SKIP), userObjectId(userObjectId), cropLibraryId(cropLibraryId) {}
void CropSkipCommand::GetParams() {
    payload["user_object_id"] = userObjectId;
    payload["library_object_id"] = cropLibraryId;
}
