/*
 * Holds the data behind the object windows and brings it up to date in place. Each UpdateBy takes
 * over the field of its own class from the newer model and then calls its base, down to
 * WindowBaseModel. Beside its target a model keeps its subjects in about, so a change of object
 * has to reach both.
 */
#include "world/windows/ObjectWindowModels.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/EntityUnlockModel.h"
#include "world/objects/PlaceLockerModel.h"

namespace {
// Only a newer model of the same kind can bring a window up to date.
template<class T>
const T& SameKind(WindowBaseModel* model) {
    // As gives null for another kind, and the exception then leaves before the caller has copied a
    // field.
    auto* same = As<T>(model);
    if (!same) throw std::invalid_argument("a window can't be updated by the model of another kind: " + model->type);
    return *same;
}
}  // namespace

ObjectWindowModel::ObjectWindowModel(ObjectModel* target, std::string type)
    : WindowBaseModel(std::move(type)), target(target) {
    about.Add(target);
}
std::string ObjectWindowModel::headerText() const { return target->GetName(); }
void ObjectWindowModel::UpdateBy(WindowBaseModel* baseModel) {
    target = SameKind<ObjectWindowModel>(baseModel).target;
    WindowBaseModel::UpdateBy(baseModel);
}

void ObjectWindowModel::TurnTo(ObjectModel* other) {
    target = other;
    // Without this the window would still be tied to the object before as well as to the new one.
    about.Forget();
    about.Add(other);
}

bool ObjectWindowModel::ShowsSame(const WindowBaseModel* other) const {
    // The base comparison has to stay in front: the cast checks nothing itself, and && reaches it
    // only when the base has found the two alike.
    return WindowBaseModel::ShowsSame(other) && static_cast<const ObjectWindowModel*>(other)->target == target;
}

void UpgradableObjectWindowModel::UpdateBy(WindowBaseModel* baseModel) {
    showUpgradeButton = SameKind<UpgradableObjectWindowModel>(baseModel).showUpgradeButton;
    ObjectWindowModel::UpdateBy(baseModel);
}

void WindowModelWithPlans::UpdateBy(WindowBaseModel* baseModel) {
    // The most derived kind is checked first. A model without plans throws here, before
    // showUpgradeButton or target could be replaced and leave a half updated window.
    targetPlan = SameKind<WindowModelWithPlans>(baseModel).targetPlan;
    UpgradableObjectWindowModel::UpdateBy(baseModel);
}

EntityUnlockWindowModel::EntityUnlockWindowModel(EntityUnlockModel* target, std::string type)
    : ObjectWindowModel(target, std::move(type)) {
    // The base constructor has already added the target; the model joins it as a second subject,
    // so that its own isOver counts too.
    about.Add(this);
}
// Over as soon as the target no longer reports that it is unable to unlock, whichever way that
// came about.
bool EntityUnlockWindowModel::isOver() const { return !As<EntityUnlockModel>(target)->IsUnableToUnlock(); }

PlaceLockerWindowModel::PlaceLockerWindowModel(PlaceLockerModel* target) : ObjectWindowModel(target, "place_locker") {}

AreaBuildWindowModel::AreaBuildWindowModel(UserAreaModel* area) : WindowBaseModel("area_build"), target(area) {}
AreaBuildWindowModel::~AreaBuildWindowModel() = default;
std::string AreaBuildWindowModel::headerText() const { return target->GetName(); }
void AreaBuildWindowModel::SetAreaModel(UserAreaModel* area) { target = area; }

ChangeLocationWindowModel::ChangeLocationWindowModel(ObjectModel* target, UserLocationModel* location)
    : ObjectWindowModel(target, "change_location"), location(location) {}
ChangeLocationWindowModel::~ChangeLocationWindowModel() = default;
// This and the two getters below use location unchecked; it is const, so the constructor must be
// given a valid one.
void ChangeLocationWindowModel::HandleChangeLocation() { location->HandleChangeLocation({}); }
std::string ChangeLocationWindowModel::GetDescription() const { return location->description(); }
std::string ChangeLocationWindowModel::backgroundImageUrl() const { return location->changeLocationImageUrl(); }

EntityUnlockRewardWindowModel::EntityUnlockRewardWindowModel(EntityUnlockRewardData value, std::string type)
    : WindowBaseModel(std::move(type)), data(std::move(value)) {
    canCloseByParent = false;
    // Read from data, because value has been moved from by now.
    _headerText = data.headerText;
}
