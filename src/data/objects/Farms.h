/*
 * Pairs the farm kinds with their attributes and holds the plans they can run. Each object class
 * creates its own attributes class and reads it back through AttributesAs, so both sides must name
 * the same type. The plan and reward lists live in FarmObjectData, not in the attributes, and the
 * queue factory fills them from its attributes once these are created.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/WorkersConfigData.h"
#include "data/raw/Commentators.h"

// Used only by reference here, so the full raw type is needed just in the source file.
struct RawFarmObjectAttributes;

// Holds the settings common to the farm kinds; derived classes add theirs through the hook or by
// extending Apply.
class FarmAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> idleState, busyState, fullState;
    std::vector<CostData> useCosts;
    std::string animationStateAlias, actionAlias;
    // Read by the plain farm's hook, which the queue factory also inherits; it stays 0 for
    // factories and local workers.
    int cycleCount = 0;
    std::vector<IRawCommentatorData> commentators;
    int changeTargetItemCount = 3;
    int useFeedMenu = 0;

protected:
    // Called at the end of FarmAttributes::Apply. An override replaces the farm's version, so it
    // must call that one if it wants cycleCount.
    virtual void ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw);
};

class FactoryAttributes : public FarmAttributes {
public:
    int workerCapacity = 0;
    float planRatio = 0;
    // Holds a value after Apply, if need be a default one.
    std::optional<WorkersConfigData> workersConfigData;

protected:
    void ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw) override;
};

class LocalWorkerObjectAttributes : public FarmAttributes {
public:
    const std::string& characterStatusBoardIconUrl();

    int characterId = 0;  // whose workshop it is
    // Holds a value after a successful Apply, which throws when the record has none.
    std::optional<WorkersConfigData> workersConfigData;
    int characterStatusBoardFileId = 0;

protected:
    void ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw) override;  // it has no count of cycles

private:
    // Empty until the first call of characterStatusBoardIconUrl(), which is why that getter is not
    // const.
    std::string _characterStatusBoardIconUrl;
};

class QueueFactoryAttributes : public FarmAttributes {
public:
    // Extends the whole Apply instead of the hook, so the farm's hook still runs and reads
    // cycleCount.
    void Apply(const RawObjectAttributes& raw) override;
    int getMaxSlotCount() const { return static_cast<int>(slotCosts.size()); }
    // Goes by the character count alone; it does not tell whether workersConfigData holds a value.
    bool isRequireWorkers() const { return characterCount > 0; }

    Ref<GraphicStateData> resultBusyState, resultState;
    // The outer index is the slot, the inner list what that slot costs.
    std::vector<std::vector<CostData>> slotCosts;
    std::vector<Ref<PlanData>> plans;
    int characterCount = 0;
    // May be empty even after Apply, so check it before use.
    std::optional<WorkersConfigData> workersConfigData;
    int lockedSlotImageId = 0;
    bool discardedQueue = false;
    int InterfaceZoom = 300, ZoomOffsetX = 0, ZoomOffsetY = 0;
};

// Runs one of its production plans at a time.
class FarmObjectData : public AbstractObjectData {
public:
    FarmObjectData() : FarmObjectData(ObjectType::TYPE_FARM) {}
    const std::vector<Ref<PlanData>>& plans() const { return _plans; }
    // Replaces plans and rewards together, dropping what was there before.
    void SetPlans(std::vector<Ref<PlanData>> value);
    const std::vector<AbstractResourceData*>& GetRewardPlans();  // what can be made of what it makes

    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<FarmAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override { return AttributesAs<FarmAttributes>().idleState; }
    ActionPoints CreateDefaultActionPoints(bool requiredSeveralPoints) const override;
    // Returns a copy, so changes to the result do not reach rewards.
    std::vector<AbstractResourceData*> GetProdResources() const override { return rewards; }

    // Follows the plans one to one after SetPlans; AfterCreateAttributes adds only resources not
    // yet listed.
    std::vector<AbstractResourceData*> rewards;

protected:
    using AbstractObjectData::AbstractObjectData;
    // Open to derived classes because the queue factory appends its plans directly.
    std::vector<Ref<PlanData>> _plans;

private:
    // No value means that GetRewardPlans() has not been called yet.
    std::optional<std::vector<AbstractResourceData*>> _rewardPlans;
};

// Its plans are worked by characters.
class FactoryObjectData : public FarmObjectData {
public:
    FactoryObjectData() : FarmObjectData(ObjectType::TYPE_FACTORY) {}
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<FactoryAttributes>(); }
};

// Its plans are worked by the one character that it belongs to.
class LocalWorkerObjectData : public FarmObjectData {
public:
    LocalWorkerObjectData() : FarmObjectData(ObjectType::TYPE_LOCAL_WORKER_OBJECT) {}
    int characterId() const { return AttributesAs<LocalWorkerObjectAttributes>().characterId; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<LocalWorkerObjectAttributes>(); }
};

// Works off a row of slots. Its attributes, and those of its upgrades, name its plans.
class QueueFactoryObjectData : public FarmObjectData {
public:
    QueueFactoryObjectData() : FarmObjectData(ObjectType::TYPE_QUEUE_FACTORY) {}
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<QueueFactoryAttributes>(); }
    // Takes the new attributes as an argument and adds their plans to the lists, without removing
    // earlier ones.
    void AfterCreateAttributes(AbstractObjectAttributes& created) override;
};
