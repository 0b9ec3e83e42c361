/*
 * Describes three kinds of map object around closed areas: one that opens an area at a cost, one
 * that stands on it while it is closed, and one that opens it phase by phase. Each data class
 * creates its own attributes in CreateObjectAttributes, their Apply takes the values from a raw
 * record, and the getters read them back through AttributesAs. The class created and the class
 * named in AttributesAs must therefore stay the same. Both openers share IAreaUnlocker, so a
 * caller can ask which area is meant without knowing how it gets opened.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "engine/core/Dictionary.h"

// Opens an area.
class IAreaUnlocker {
public:
    virtual int GetId() const = 0;
    virtual int GetLocationId() const = 0;
    // Both implementations take this id from their attributes, while the other two ids come from
    // the object itself. It therefore needs attributes that have been created and filled.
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

class AreaLockAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> state;
    // Keyed by stage number, so stages may have gaps and need not begin at 0.
    Dictionary<int, Ref<GraphicStateData>> buildupStates;  // by the stage at which the area waits
};

// Stands on an area as long as it is closed; the location places it.
class AreaLockObjectData : public AbstractObjectData {
public:
    AreaLockObjectData() : AbstractObjectData(ObjectType::TYPE_AREA_LOCK_OBJECT) {}
    // The pointer turns into a bool here, so the answer is true exactly when GetAreaBuildUpState
    // has a picture for the stage.
    bool HasGraphicState(int stage) const { return GetAreaBuildUpState(stage); }
    GraphicStateData* GetAreaBuildUpState(int stage) const;
    GraphicStateData* firstGraphicState() const;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<AreaLockAttributes>(); }
    Ref<DefaultObjectModel> CreateDefaultObjectModel(DefaultObjectData* data, PlayerPreferences* preferences,
                                                     AreasHandler* areas) override;
};

// One step of working an area open.
struct PhaseAreaUnlockData {
    int StateId;
    CostData UsageCost;
    // Empty when the phase has no reward, so test it before reading the cost.
    std::optional<CostData> RewardCost;
};

class PhaseAreaUnlockObjectAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    // The bound is checked by at(): with three phases, 0 to 2 are valid and 3 throws
    // std::out_of_range. A negative phase becomes a huge size_t in the cast and throws as well.
    // The reference points into phases, so it must not outlive a change to that vector.
    const PhaseAreaUnlockData& GetPhaseByIndex(int phase) const { return phases.at(static_cast<size_t>(phase)); }
    GraphicStateData* GetGraphicStateByPhase(int phase) const;  // the last one for phases beyond

    // Can be shorter than phases, since a phase may come without a picture; a valid phase number
    // is not by itself a valid position here.
    std::vector<Ref<GraphicStateData>> graphicStates;  // of the phases that have a picture
    int AreaId = 0;
    std::string AnimationStateAlias;
    std::vector<int> RequiredQuestIds;
    std::vector<PhaseAreaUnlockData> phases;
};

class PhaseAreaUnlockObjectData : public AbstractObjectData, public IAreaUnlocker {
public:
    PhaseAreaUnlockObjectData() : AbstractObjectData(ObjectType::TYPE_PHASE_AREA_UNLOCK) {}
    const PhaseAreaUnlockObjectAttributes& Phases() const { return AttributesAs<PhaseAreaUnlockObjectAttributes>(); }
    const CostData& GetUsageCostByPhase(int phase) const { return Phases().GetPhaseByIndex(phase).UsageCost; }
    // Throws for a phase out of range, as GetPhaseByIndex does. An empty result means something
    // else: the phase exists but has no reward.
    const std::optional<CostData>& GetRewardCostByPhase(int phase) const {
        return Phases().GetPhaseByIndex(phase).RewardCost;
    }
    GraphicStateData* GetGraphicStateByPhase(int phase) const { return Phases().GetGraphicStateByPhase(phase); }
    const std::string& AnimationStateAlias() const { return Phases().AnimationStateAlias; }
    const std::vector<int>& RequiredQuestIds() const { return Phases().RequiredQuestIds; }
    int GetId() const override { return id; }
    int GetLocationId() const override { return locationId; }
    int UnlockAreaId() const override { return Phases().AreaId; }
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override {
        return New<PhaseAreaUnlockObjectAttributes>();
    }
    GraphicStateData* GetDefaultConstructedState() const override { return GetGraphicStateByPhase(0); }
};
