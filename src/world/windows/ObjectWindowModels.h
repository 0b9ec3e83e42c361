#pragma once
#include "ui/windows/WindowModels.h"

class EntityUnlockModel;
class PlaceLockerModel;
class UserAreaModel;
class UserLocationModel;

// The windows in which something of the map is built, extended or opened.

class UpgradeWindowModel : public ObjectWindowModel {
public:
    explicit UpgradeWindowModel(ObjectModel* target) : ObjectWindowModel(target, "upgrade") {}
};

class BuildWindowModel : public ObjectWindowModel {
public:
    explicit BuildWindowModel(ObjectModel* target) : ObjectWindowModel(target, "build") {}
};

class EntityUnlockWindowModel : public ObjectWindowModel {
public:
    EntityUnlockWindowModel(EntityUnlockModel* target, std::string type);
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
