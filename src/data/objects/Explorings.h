/*
 * Pairs each kind of exploring object with the attributes that hold its settings.
 * CreateObjectAttributes decides which attributes class an object gets, and the getters read it
 * back through AttributesAs with that same class, so the two must be changed together. The
 * iterated and target kinds bring their own attributes, while the pet kind keeps the plain ones
 * and differs in its type and user record.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/WorkersConfigData.h"
#include "data/raw/ExploringAttributes.h"

class RandomCostData;

// Holds the settings shared by the exploring kinds. The fields have their defaults until Apply has
// run.
class ExploringAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    std::vector<AbstractResourceData*> rewardResources() const;

    Ref<GraphicStateData> idleState, busyState, fullState;
    int workerCapacity = 0;
    std::string animationStateAlias;
    int cycleTime = 0;
    // May hold objects of a derived reward class, depending on which CreateRandomCosts ran.
    std::vector<Ref<RandomCostData>> rewards;
    std::vector<CostData> startCosts, useCosts;
    std::string actionAlias;
    // 0 when the record names no file.
    int contextImageFileId = 0, closeStateImageFileId = 0, openStateImageFileId = 0;
    std::optional<WorkersConfigData> workersConfigData;

protected:
    // Runs inside ExploringAttributes::Apply, before a derived Apply has read its own fields. An
    // override must not rely on those: in the target kind changeCostsPrice is still 0 at that
    // point.
    virtual std::vector<Ref<RandomCostData>> CreateRandomCosts(const std::vector<RawExploringRandomCost>& raw) const;
};

// Adds the limit on iterations and what the broken state and its repair need.
class IteratedExploringAttributes : public ExploringAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> rechargeState, brokenUnderConstructionState;
    int changeCostsPrice = 0, changeRepairCostsPrice = 0;  // in premium currency
    int iterationCount = 0;
    std::optional<IIteratedCounter> counterData;
    int repairWorkerCount = 0, repairTime = 0;
    std::string repairAlias, previewBusyTitleAlias, previewTitleAlias, previewBusyDescriptionAlias,
        previewDescriptionAlias;
    bool changeCostDisabled = false;
    // Empty before Apply; afterwards it holds the record's config or a default one.
    std::optional<WorkersConfigData> brokenStateWorkersConfigState;
    // When empty, brokenActionPoints() falls back to points at the left and right.
    std::vector<IActionPointDataObject> brokenStateActionPoints;
};

class TargetExploringAttributes : public ExploringAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    int changeCostsPrice = 0;

protected:
    std::vector<Ref<RandomCostData>> CreateRandomCosts(const std::vector<RawExploringRandomCost>& raw) const override;
};

// Where workers search for random rewards.
class ExploringObjectData : public AbstractObjectData {
public:
    // Passes its type to the inherited constructor, which the derived kinds below call with their
    // own types.
    ExploringObjectData() : ExploringObjectData(ObjectType::TYPE_EXPLORING) {}
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<ExploringAttributes>(); }
    // The pointer is borrowed: the attributes keep the state alive through their Ref.
    GraphicStateData* GetDefaultConstructedState() const override {
        return AttributesAs<ExploringAttributes>().idleState;
    }
    ActionPoints CreateDefaultActionPoints(bool requiredSeveralPoints) const override;
    std::vector<AbstractResourceData*> GetProdResources() const override {
        return AttributesAs<ExploringAttributes>().rewardResources();
    }

protected:
    using AbstractObjectData::AbstractObjectData;
};

// Breaks after some searches; workers repair it.
class IteratedExploringObjectData : public ExploringObjectData {
public:
    IteratedExploringObjectData() : ExploringObjectData(ObjectType::TYPE_ITERATED_EXPLORING) {}
    int GetChangeCostsPrice() const { return AttributesAs<IteratedExploringAttributes>().changeCostsPrice; }
    int GetChangeRepairCostsPrice() const { return AttributesAs<IteratedExploringAttributes>().changeRepairCostsPrice; }
    int iterationCount() const { return AttributesAs<IteratedExploringAttributes>().iterationCount; }
    // The optional may be empty, so check it before reading the counter.
    const std::optional<IIteratedCounter>& counterData() const {
        return AttributesAs<IteratedExploringAttributes>().counterData;
    }
    // Not const because the first call fills _brokenActionPoints. The reference lives as long as
    // this object.
    const ActionPoints& brokenActionPoints();
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<IteratedExploringAttributes>(); }

private:
    ActionPoints _brokenActionPoints;
};

// The player names the reward to look for.
class TargetExploringObjectData : public ExploringObjectData {
public:
    TargetExploringObjectData() : ExploringObjectData(ObjectType::TYPE_TARGET_EXPLORING) {}
    int GetChangeCostsPrice() const { return AttributesAs<TargetExploringAttributes>().changeCostsPrice; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<TargetExploringAttributes>(); }
};

// Pets search here.
class PetExploringObjectData : public ExploringObjectData {
public:
    // Without its own CreateObjectAttributes it gets plain ExploringAttributes, so the inherited
    // getters work unchanged.
    PetExploringObjectData() : ExploringObjectData(ObjectType::TYPE_PET_EXPLORING) {}
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
};
