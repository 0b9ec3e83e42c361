#pragma once
#include "data/objects/Farms.h"
#include "features/economy/costs/SpendUnits.h"
#include "features/production/PlanControllers.h"
#include "world/entities/ObjectModel.h"
#include "world/entities/ObjectTimers.h"
#include "world/input/ProductionCursorModes.h"
#include "world/objects/IProduction.h"

class FarmHint;
struct RawFarmResponse;

// Runs one of its production plans at a time, and keeps the product until it is collected.
class FarmModel : public ObjectModel, public IProduction, public IFeedableObject, public IResourceSpendObject {
public:
    using GetPlan = std::function<PlanModelBase*()>;
    using Plans = PlanControllerBase::Plans;
    using ObjectModel::ObjectModel;
    ~FarmModel() override;

    bool isBusy() const override { return activePlanId > 0 && timerBehavior && timerBehavior->running(); }
    bool isFull() const override { return resourceAmount >= 1 && !isBusy(); }
    virtual bool isFree() const { return !isFull() && !isBusy(); }
    bool canUse() const override { return isFull(); }
    virtual BaseTimer* GetTimer() const;
    PlanModelBase* GetActivePlan() const { return planController ? planController->activePlan() : nullptr; }
    Plans GetPlanModels() const { return planController ? planController->GetPlans() : Plans(); }
    Plans GetPlanItems() const;  // to feed it with
    int capacity() const { return attributes().cycleCount; }
    const std::vector<IRawCommentatorData>& commentatorsData() const { return attributes().commentators; }
    int commentatorsChangeTargetCount() const { return attributes().changeTargetItemCount; }
    const std::string& useStateAlias() const { return attributes().animationStateAlias; }

    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IEntityAction> GetBusyHintAction() override;

    // Feeding: a plan is dragged onto it
    void StartFeed(PlanModelBase* plan);
    Ref<IEntityAction> GetFarmFeedAction(PlanModelBase* plan) override;

    // Where something is made or can be spent
    std::vector<int> GetProductionResourceIds() const override;
    std::vector<int> FilledWithResourceIds() const override;
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    bool needRefreshOnLevelChange() const override { return true; }
    std::vector<Ref<SpendUnit>> GetSpendUnits(int resourceId, int spendAmount) override;
    Ref<IAction> GetSpendAction(PlanModelBase* plan);
    Ref<IAction> GetShowPlanByIdAction(int planId);
    void FindProduction(int resourceId);  // the player has tapped an ingredient

    Ref<PlanControllerBase> planController;  // none in a preview
    int resourceAmount = 0, cyclesLeft = 0, activePlanId = 0;

protected:
    const FarmAttributes& attributes() const;  // of the stage that the object has reached
    void Prepare();                            // once the server knows it: before its first record is read
    void UpdateFarmProperties(const RawFarmResponse& data);
    void InitializeActive() override;
    void AfterUpgrade() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    bool internalMovable() const override { return !isBusy() && !isFull(); }
    bool internalRemovable() const override;
    ObjectHintBase* CreateHint() override;
    void UpdateHint() override;
    FarmHint* CreateFarmHint(const char* path);
    FarmHint* farmHint() const;  // while it is shown
    bool isEnableToShowNotification() const override { return isFull(); }

    virtual Ref<ObjectTimerBehavior> CreateObjectTimerBehavior();
    virtual Ref<PlanControllerBase> CreatePlanController();
    virtual void InitSpecifiedComponents() {}
    virtual void UpdatePlans();
    virtual void UpdateResultLayers();
    virtual Ref<IEntityAction> GetShowWindowAction();
    virtual PlanModelBase* GetPlanWithRewards() const;  // the one at work, else the first; none if none is listed
    virtual int GetMostWorkers() const { return 1; }    // each of them takes the ingredients once
    virtual void StartPlan(PlanModelBase* plan);
    virtual void SkipPlan(PlanModelBase* plan);
    virtual bool CanBegin(PlanModelBase* plan) const;  // as far as those go who are to work
    virtual Ref<IEntityAction> GetConstructedShowPlanAction(const GetPlan& getPlan, Ref<IAction>& closeAllWindowAction);
    Ref<IAction> GetShowPlanAction(const GetPlan& getPlan);
    bool CheckIngredients(PlanModelBase* plan);  // false: it has offered to buy what is missing
    // what the work needs more time than there is for is asked first
    void ExecuteInTime(PlanModelBase* plan, IAction* action);
    void StartInTime(PlanModelBase* plan, IAction* action);  // nothing is bought before the player knows of the time

    Ref<ObjectTimerBehavior> timerBehavior;

private:
    void UpdateHintCycleField(FarmHint& shown, const PlanModelBase& plan) const;
    void UpdateHintPrice();
    void OnSkipButtonClick();
};

// Characters of the place work its plans.
class FactoryModel : public FarmModel {
public:
    using Workers = PlanModelBase::Workers;
    using FarmModel::FarmModel;
    ~FactoryModel() override;

    bool canUse() const override { return resourceAmount > 0; }
    int workerCapacity() const { return factoryAttributes().workerCapacity; }
    void UpdatePlansReward(const Workers& workers);  // chosen for the next plan
    void ResetPlansUpdate();
    std::vector<int> GetSelectedWorkerIds() const;

    int workersCount = 0;
    Workers selectedWorkers;

protected:
    const FactoryAttributes& factoryAttributes() const { return static_cast<const FactoryAttributes&>(attributes()); }
    FactoryPlanController* factoryPlans() const { return static_cast<FactoryPlanController*>(planController.get()); }
    void InitRenderer() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void UpdateWorkPlaceLayers();
    ObjectHintBase* CreateHint() override;
    void UpdateHint() override;
    int GetMostWorkers() const override { return workerCapacity(); }
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    Ref<PlanControllerBase> CreatePlanController() override;
    void UpdatePlans() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void StartPlan(PlanModelBase* plan) override;
    void SkipPlan(PlanModelBase* plan) override;
};
