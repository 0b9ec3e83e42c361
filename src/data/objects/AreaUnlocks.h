#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"

// Opens an area.
class IAreaUnlocker {
public:
    virtual int GetId() const = 0;
    virtual int GetLocationId() const = 0;
    virtual int UnlockAreaId() const = 0;
};

class AreaUnlockAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    int areaId = 0;
    std::vector<CostData> costs;
    Ref<GraphicStateData> state;
    std::string descriptionAlias;
    int level = 0;
    std::vector<int> requiredQuestIds;
    std::string buildDescription = "ui_button_build", unlockDescription = "ui_button_unlock";
};

class AreaUnlockObjectData : public AbstractObjectData, public IAreaUnlocker {
public:
    AreaUnlockObjectData() : AbstractObjectData(ObjectType::TYPE_AREA_UNLOCK) {}
    int GetId() const override { return id; }
    int GetLocationId() const override { return locationId; }
    int UnlockAreaId() const override { return AttributesAs<AreaUnlockAttributes>().areaId; }
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<AreaUnlockAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
};
