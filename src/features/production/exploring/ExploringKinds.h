#pragma once
#include "features/production/exploring/ExploringModel.h"

// Wears out: after some runs it is broken until workers have repaired it, which is a run of its own.
class IteratedExploringModel : public ExploringModel {
public:
    using ExploringModel::ExploringModel;

    bool isBroken() const { return IterationLeft == 0; }
    int IterationCount() const { return iterated().iterationCount; }
    bool changeCostDisabled() const { return iterated().changeCostDisabled; }
    int cycleTime() const override { return isBroken() ? iterated().repairTime : ExploringModel::cycleTime(); }
    int workerCapacity() const override {
        return isBroken() ? iterated().repairWorkerCount : ExploringModel::workerCapacity();
    }
    std::string actionName() const override;
    std::string brokenPreviewTitle() const;
    std::string brokenPreviewDescription() const;
    std::string counterHintText() const;

    const Costs& GetStartCosts() override { return isBroken() ? _repairCosts : ExploringModel::GetStartCosts(); }
    void UpdateByWorkerAmount(int selectedWorkerCount) override;
    void SkipExploring() override;
    ActionPointData* GetGoalActionPoint(float startX, float startY, bool engagePointRequired) override;
    void ChangeCosts();  // of the next run, or of the repair: for premium currency

    int IterationLeft = 0;

protected:
    const std::optional<WorkersConfigData>& workersConfigData() const override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void StartExploring(const std::vector<int>& workerIds) override;

private:
    const IteratedExploringAttributes& iterated() const {
        return static_cast<const IteratedExploringAttributes&>(attributes());
    }
    Costs _repairCosts;
    Ref<ActionPointStrategy> brokenActionPointStrategy;
};

// The player names one of the rewards, which then counts with a chance and an amount of its own.
class TargetExploringModel : public ExploringModel {
public:
    using ExploringModel::ExploringModel;

    int targetResourceId() const { return _targetResourceId; }  // 0: none is chosen
    std::vector<Ref<TargetRandomCostModel>> targetableRewards();
    int GetChangeCostPrice() const { return StaticAs<TargetExploringObjectData>().GetChangeCostsPrice(); }

    const Costs& GetStartCosts() override { return drawnStartCosts; }
    void UpdateTargetRewardsProbability(int resourceId);
    void SkipExploring() override;
    void ChangeCost();

    Signal<> changeTargetSignal;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void StartExploring(const std::vector<int>& workerIds) override;

private:
    int _targetResourceId = 0;
};

// Pets search here in place of workers.
class PetExploringModel : public ExploringModel {
public:
    using ExploringModel::ExploringModel;
    void ShowPetHouseWindowWithHelper();

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Ref<IEntityAction> GetShowWindowAction() override;
};
