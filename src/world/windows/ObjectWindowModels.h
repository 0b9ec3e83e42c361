#pragma once
#include "ui/windows/WindowBaseModel.h"

class EntityUnlockModel;
class ObjectModel;
class PlaceLockerModel;
class PlanModelBase;
class UserAreaModel;
class UserLocationModel;

// A window about an object of the map.
class ObjectWindowModel : public WindowBaseModel {
public:
    ObjectWindowModel(ObjectModel* target, std::string type);
    std::string headerText() const override;
    void UpdateBy(WindowBaseModel* baseModel) override;
    bool ShowsSame(const WindowBaseModel* other) const override;
    void TurnTo(ObjectModel* other);  // the same window, about another object

    Ref<ObjectModel> target;
};

class UpgradableObjectWindowModel : public ObjectWindowModel {
public:
    using ObjectWindowModel::ObjectWindowModel;
    void UpdateBy(WindowBaseModel* baseModel) override;

    bool showUpgradeButton = false;
};

class WindowModelWithPlans : public UpgradableObjectWindowModel {
public:
    using UpgradableObjectWindowModel::UpgradableObjectWindowModel;
    void UpdateBy(WindowBaseModel* baseModel) override;

    Ref<PlanModelBase> targetPlan;
};

// The windows in which something of the map is built, extended or opened.

class UpgradeWindowModel : public ObjectWindowModel {
public:
    explicit UpgradeWindowModel(ObjectModel* target) : ObjectWindowModel(target, "upgrade") {}
};

class BuildWindowModel : public ObjectWindowModel {
public:
    explicit BuildWindowModel(ObjectModel* target) : ObjectWindowModel(target, "build") {}
};

// What the object opens may also open in another way.
class EntityUnlockWindowModel : public ObjectWindowModel, public ISubject {
public:
    EntityUnlockWindowModel(EntityUnlockModel* target, std::string type);
    bool isOver() const override;
};

class PlaceLockerWindowModel : public ObjectWindowModel {
public:
    explicit PlaceLockerWindowModel(PlaceLockerModel* target);
};

class AreaBuildWindowModel : public WindowBaseModel {
public:
    explicit AreaBuildWindowModel(UserAreaModel* area);
    ~AreaBuildWindowModel() override;
    std::string headerText() const override;
    void SetAreaModel(UserAreaModel* area);
    UserAreaModel* GetAreaModel() const { return target; }

private:
    Ref<UserAreaModel> target;
};

// Offers the way to the location that an object has opened.
class ChangeLocationWindowModel : public ObjectWindowModel {
public:
    ChangeLocationWindowModel(ObjectModel* target, UserLocationModel* location);
    ~ChangeLocationWindowModel() override;
    void HandleChangeLocation();
    std::string GetDescription() const;
    std::string backgroundImageUrl() const;

    const Ref<UserLocationModel> location;
};

// What the notice says when something was opened.
struct EntityUnlockRewardData {
    std::string headerText, descriptionText, backgroundImageUrl, iconUrl;
};

class EntityUnlockRewardWindowModel : public WindowBaseModel {
public:
    explicit EntityUnlockRewardWindowModel(EntityUnlockRewardData value, std::string type = "entity_unlock_reward");
    const EntityUnlockRewardData data;
};
