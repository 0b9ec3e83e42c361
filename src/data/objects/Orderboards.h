#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/FakeCharacterGoals.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/OrderboardAttributes.h"

class SlottedObjectAttributes : public AbstractObjectAttributes {
public:
    int slotCount = 0;
};

// Which upgrade opens a slot: its index, and the how manieth it is. Both are 0 for slots that are there from the start.
struct UpgradeLabel { int upgradeLabel = 0, upgradeIndex = 0; };

class SlottedObjectData : public AbstractObjectData {
public:
    std::vector<UpgradeLabel> CreateLockSlotList() const;  // one for each slot

protected:
    using AbstractObjectData::AbstractObjectData;
};

class BaseOrderboardAttributes : public SlottedObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    const std::vector<Ref<RandomSetChoice>>& randomChoices();  // each resource once, the likeliest first

    Ref<GraphicStateData> stateIdle;
    int cooldownCancel = 0, cooldownComplete = 0, rewardResourceId = 0, rareRewardResourceId = 0;
    std::vector<std::string> randoms;
    Ref<FakeCharacterGoalsConfig> fakeGoalsConfig;  // may be none
    std::vector<std::string> rareOrderColor{"#ffda6a", "#fbea8a"};
    const std::vector<std::string> usualOrderColor{"#ffe7b1", "#fff1d0"};
    std::optional<RawBaseOrderboarbAttributesLayout> layoutData;
    int rewardHolderFileId = 0;
    std::vector<IRawCommentatorData> commentators;

private:
    std::optional<std::vector<Ref<RandomSetChoice>>> _randomChoices;
};

class OrderboardAttributes : public BaseOrderboardAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> stateBusy;
    std::vector<CostData> bonusRewards;
    int bonusOrderCount = 0;
};

class BaseOrderboardObjectData : public SlottedObjectData {
public:
    const std::vector<std::string>& GetRareOrderCardColor() const { return AttributesAs<BaseOrderboardAttributes>().rareOrderColor; }
    const std::vector<std::string>& GetUsualOrderColor() const { return AttributesAs<BaseOrderboardAttributes>().usualOrderColor; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    GraphicStateData* GetDefaultConstructedState() const override;
    std::vector<AbstractResourceData*> GetProdResources() const override;

protected:
    using SlottedObjectData::SlottedObjectData;
};

// A row of orders.
class OrderboardObjectData : public BaseOrderboardObjectData {
public:
    OrderboardObjectData() : BaseOrderboardObjectData(ObjectType::TYPE_ORDERBOARD) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<OrderboardAttributes>(); }
};
