#include "world/windows/ObjectWindowModels.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/EntityUnlockModel.h"
#include "world/objects/PlaceLockerModel.h"

EntityUnlockWindowModel::EntityUnlockWindowModel(EntityUnlockModel* target, std::string type)
    : ObjectWindowModel(target, std::move(type)) {}
PlaceLockerWindowModel::PlaceLockerWindowModel(PlaceLockerModel* target) : ObjectWindowModel(target, "place_locker") {}

AreaBuildWindowModel::AreaBuildWindowModel(UserAreaModel* area) : WindowBaseModel("area_build"), target(area) {}
AreaBuildWindowModel::~AreaBuildWindowModel() = default;
std::string AreaBuildWindowModel::headerText() const { return target->GetName(); }
void AreaBuildWindowModel::SetAreaModel(UserAreaModel* area) { target = area; }

ChangeLocationWindowModel::ChangeLocationWindowModel(ObjectModel* target, UserLocationModel* location)
    : ObjectWindowModel(target, "change_location"), location(location) {}
ChangeLocationWindowModel::~ChangeLocationWindowModel() = default;
void ChangeLocationWindowModel::HandleChangeLocation() { location->HandleChangeLocation({}); }
std::string ChangeLocationWindowModel::GetDescription() const { return location->description(); }
std::string ChangeLocationWindowModel::backgroundImageUrl() const { return location->changeLocationImageUrl(); }

EntityUnlockRewardWindowModel::EntityUnlockRewardWindowModel(EntityUnlockRewardData value, std::string type)
    : WindowBaseModel(std::move(type)), data(std::move(value)) {
    canCloseByParent = false;
    _headerText = data.headerText;
}
