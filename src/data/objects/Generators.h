/*
 * Describes generators, which fill up over cycles, and crops, which reuse their attributes and
 * behaviour with another type and user record. GeneratorAttributes holds the values read from the
 * record, and GeneratorObjectData exposes them through Generator(), so a new setting needs a field
 * there and a getter here. Recharging is optional: its data sits in a separate object, and the
 * attributes' getters hide whether it is present.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"

struct RawRechargeConfig;

// How workers refill a generator.
class RechargeConfig : public Object {
public:
    // The members are const, so the config is fixed once built; the constructor is the only place
    // to set them.
    RechargeConfig(const RawRechargeConfig& raw, const GraphicStateHelper& states);

    const std::string actionAlias;
    const int workerCount, rechargeTime;
    const Ref<GraphicStateData> stateReadyToRecharge, stateRechargeBusy;
    const std::vector<IActionPointDataObject> actionPoints;
    // Decides whether a newly constructed generator is full or first has to be recharged.
    const bool fullAfterUnlock;
    const int backgroundImageFileId;
};

// Its recharge getters give 0, an empty value or null when there is no recharge config, so callers
// need not test for it.
class GeneratorAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    bool hasStartCosts() const { return !startCosts.empty(); }
    int rechargeWorkerCount() const { return rechargeConfig ? rechargeConfig->workerCount : 0; }
    int rechargeTime() const { return rechargeConfig ? rechargeConfig->rechargeTime : 0; }
    std::string rechargeAlias() const { return rechargeConfig ? rechargeConfig->actionAlias : ""; }
    // Returns by value, since without a config there is no stored list to refer to.
    std::vector<IActionPointDataObject> rechargeActionPoints() const {
        return rechargeConfig ? rechargeConfig->actionPoints : std::vector<IActionPointDataObject>();
    }
    GraphicStateData* stateRechargeBusy() const {
        return rechargeConfig ? rechargeConfig->stateRechargeBusy.get() : nullptr;
    }
    // Borrowed from the config's Ref; null means that the generator has no recharging.
    GraphicStateData* stateReadyToRecharge() const {
        return rechargeConfig ? rechargeConfig->stateReadyToRecharge.get() : nullptr;
    }
    std::string backgroundImageUrl() const;

    int capacity = 0, cycleTime = 0, cycleCount = 0;
    std::vector<CostData> useCosts, useRewards;
    CostData collectReward;
    std::vector<CostData> startCosts;
    std::string startCycleStateAlias, animationStateAlias;
    Ref<GraphicStateData> emptyState, intermediateState, stateReadyToStartCycle, fullState;
    // A plain pointer that this class does not delete; null makes the generator unfertilizable.
    FertilizerGroupData* fertilizerGroup = nullptr;
    int socialBonusChance = 0;
    // Stays null unless the record has a recharge config.
    Ref<RechargeConfig> rechargeConfig;
    bool fullAfterLastBuildup = false, needShowBubble = false, showBubbleMaxIcon = false;
};

// Fills up in cycles and is then collected.
class GeneratorObjectData : public AbstractObjectData {
public:
    GeneratorObjectData() : GeneratorObjectData(ObjectType::TYPE_GENERATOR) {}
    // The getters below depend on this cast, so a derived class must create GeneratorAttributes or
    // a class derived from it.
    const GeneratorAttributes& Generator() const { return AttributesAs<GeneratorAttributes>(); }
    const CostData& collectReward() const { return Generator().collectReward; }
    int capacity() const { return Generator().capacity; }
    const std::vector<CostData>& startCosts() const { return Generator().startCosts; }
    bool hasStartCosts() const { return Generator().hasStartCosts(); }
    const std::vector<CostData>& useCosts() const { return Generator().useCosts; }
    const std::vector<CostData>& useRewards() const { return Generator().useRewards; }
    int cycleTime() const { return Generator().cycleTime; }
    // Whole-number division drops the remainder: a cycle time of 7 gives 3.
    int halfCycleTime() const { return cycleTime() / 2; }
    int cycleCount() const { return Generator().cycleCount; }
    GraphicStateData* emptyState() const { return Generator().emptyState; }
    GraphicStateData* intermediateState() const { return Generator().intermediateState; }
    GraphicStateData* fullState() const { return Generator().fullState; }
    int socialBonusChance() const { return Generator().socialBonusChance; }
    // May be null, so test it before use, or take the single values from the getters that do so
    // themselves.
    RechargeConfig* rechargeConfig() const { return Generator().rechargeConfig; }
    GraphicStateData* stateReadyToRecharge() const { return Generator().stateReadyToRecharge(); }
    int rechargeTime() const { return Generator().rechargeTime(); }
    // Returns startCycleStateAlias under another name.
    const std::string& startCycleIconTextureName() const { return Generator().startCycleStateAlias; }
    // A capacity of 30 with a delta of 10 gives true, 10 with 10 gives false.
    bool isAccumulative() const { return capacity() != collectReward().delta; }  // holds more than one collection
    // The test to make before touching the group, as the fertilizer methods do.
    bool fertilizable() const { return Generator().fertilizerGroup; }
    // A copy of the group's ids, or an empty list when there is no group.
    std::vector<int> fertilizeResourceIds() const;
    // Not const, because it stores the converted points on first use.
    const ActionPoints& rechargeActionPoints();

    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<GeneratorAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
    std::vector<AbstractResourceData*> GetProdResources() const override;
    bool CanUseFertilizer(int resourceId) const { return GetFertilizeCost(resourceId); }
    const CostData* GetFertilizeCost(int resourceId) const;
    const CostData* GetExperienceReward() const;

    static constexpr auto EFFECT_GENERATOR_FERTILIZE_ID = "generator_fertilize";

protected:
    using AbstractObjectData::AbstractObjectData;

private:
    // Filled by rechargeActionPoints(); emptiness means that there is nothing stored yet.
    ActionPoints _rechargeActionPoints;
};

// Grows on a plot.
class CropObjectData : public GeneratorObjectData {
public:
    // Adds no attributes class, so Generator() and the getters built on it work for crops as well.
    CropObjectData() : GeneratorObjectData(ObjectType::TYPE_CROP) {}
    std::string wareItemType() const override { return "CropWareItem"; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;

    static constexpr auto EFFECT_CROP_FERTILIZE_ID = "crop_fertilize";
};
