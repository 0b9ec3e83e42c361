#pragma once
#include "data/economy/RandomCosts.h"
#include "data/objects/Explorings.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/costs/SpendUnits.h"
#include "features/rewards/RewardWindowModels.h"
#include "world/entities/ObjectModel.h"
#include "world/entities/ObjectTimers.h"
#include "world/objects/IProduction.h"

// Workers leave from here for a while and come back with what they have found. The server draws the finds; the chances
// are only shown.
class ExploringModel : public ObjectModel, public IProduction, public IResourceSpendObject, public IAnimatedRewardData {
public:
    using RandomRewards = std::vector<Ref<RandomCostModel>>;

    using ObjectModel::ObjectModel;
    ~ExploringModel() override;

    bool isBusy() const override { return workersCount > 0 && timerBehavior && timerBehavior->running(); }
    bool isFull() const override { return !rewards.empty() && !isBusy(); }
    virtual int cycleTime() const { return attributes().cycleTime; }
    virtual int workerCapacity() const { return attributes().workerCapacity; }
    virtual std::string actionName() const;
    bool isEnoughResourceToStart();
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    int GetSkipPrice() const { return timerBehavior->GetSkipPrice(); }
    std::string GetObjectContextImageUrl() const;
    std::string GetCloseStateImageUrl() const override;
    std::string GetOpenStateImageUrl() const override;

    // What a window shows: both grow with the number of chosen workers
    virtual const Costs& GetStartCosts();
    RandomRewards& GetRewards();
    virtual void UpdateByWorkerAmount(int selectedWorkerCount);
    void ResetUpdateByWorkerAmount();
    void UpdateRewardsProbability(int count);

    void StartAction(const std::vector<int>& workerIds);  // or offers to buy what is missing
    virtual void SkipExploring();
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IEntityAction> GetBusyHintAction() override;

    // Where something is found or can be spent
    std::vector<int> GetProductionResourceIds() const override;
    std::vector<int> FilledWithResourceIds() const override;
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    std::vector<Ref<SpendUnit>> GetSpendUnits(int resourceId, int spendAmount) override;
    Ref<IAction> GetSpendAction();

    Signal<> skipCompleteSignal;
    Signal<> changeCostsSignal;     // the server has drawn other ones
    std::vector<CostData> rewards;  // found, and not yet collected
    int workersCount = 0;

protected:
    const ExploringAttributes& attributes() const;  // of the stage that the object has reached
    virtual const std::optional<WorkersConfigData>& workersConfigData() const { return attributes().workersConfigData; }
    virtual Ref<IEntityAction> GetUseAction();
    virtual Ref<IEntityAction> GetShowWindowAction();
    virtual void StartExploring(const std::vector<int>& workerIds);

    template<class Block>
    void UpdateRun(const Block& block) {
        UpdateRun(block.rewards, static_cast<int>(block.characters.size()), block.time_left);
    }
    // a record without any changes nothing
    void UpdateCosts(Costs& kept, const std::vector<Cost>& drawn, const std::string& costTarget);

    void InitRenderer() override;
    void ClearBehaviors() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    bool internalMovable() const override { return !isBusy() && !isFull(); }
    bool internalRemovable() const override;
    bool isEnableToShowNotification() const override { return isFull(); }
    bool NeedToShowBuildupOrUpgradeBubble() const override;
    bool NeedToShowConstructedBubble() const override { return isFull() && ObjectModel::NeedToShowConstructedBubble(); }
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

    Costs drawnStartCosts;  // by the server, in place of the definition's

private:
    void UpdateRun(const std::vector<Cost>& found, int workers, std::optional<int> timeLeft);
    void UpdateCostAmount(int count);
    void UpdateResultLayers();
    void UpdateWorkPlaceLayers();
    Ref<IAction> GetShowOnMapAction(Ref<IAction> afterwards);

    Ref<ObjectTimerBehavior> timerBehavior;
    Costs startCosts;
    RandomRewards randomRewards;
    const ExploringAttributes* shownAttributes = nullptr;  // that the costs and chances were made from
};
