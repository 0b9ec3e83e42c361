#pragma once
#include "data/economy/Plans.h"
#include "features/economy/costs/Purchases.h"
#include "features/events/TimeLimitedEntity.h"
#include "foundation/IRenderableItem.h"

class BaseTimer;
class CharacterModel;
class ObjectTimerBehavior;

// One recipe at one object: what it takes, what it gives, and whether the player may start it there now.
class PlanModelBase : public TimeLimitedEntity, public TemplatedItem {
public:
    using Workers = std::vector<Ref<CharacterModel>>;
    using Costs = std::vector<Ref<CostModel>>;
    PlanModelBase(IUserData* userData, PlanData* planData, ObjectTimerBehavior* timerBehavior);
    ~PlanModelBase() override;

    int libraryId() const { return planData->id; }
    int index() const { return planData->index; }
    int level() const { return planData->level; }
    const std::string& title() const { return planData->title(); }
    std::string titleWithAmount() const {
        return rewardAmount() > 1 ? title() + " x" + std::to_string(rewardAmount()) : title();
    }
    virtual int cycleTime() const { return planData->cycleTime; }
    std::string GetStringCycleTime() const;
    const Costs& ingredients() const { return _ingredients; }
    CostModel* reward() const { return _reward; }
    AbstractResourceData* rewardResource() const { return planData->rewardResource; }
    int rewardAmount() const { return _reward->GetDelta(); }
    bool HasIngredient(int resourceId) const;
    bool IsEnoughResourceToStart() const;
    int GetSkipPrice() const;
    BaseTimer* GetTimer() const;

    // What may keep the player from it
    bool isEnabledForLevel() const;
    bool isResearchRequired() const { return planData->requiredResearchId > 0; }
    bool isResearchStated() const;  // from then on it is listed
    bool isResearchCompleted() const;
    void ShowResearchWindow() const;
    bool isEnabled() const { return isEnabledForLevel() && isResearchCompleted(); }
    bool isActionPlan() const { return planData->isActionPlan; }
    int eventId() const override { return planData->eventId; }
    int episodeId() const override { return planData->episodeId; }
    int seasonId() const override { return planData->seasonId; }
    bool isEnabledForSeason() const override;  // its stage has come
    bool enoughEventTimeToStart() const;
    virtual bool IsPossibleToStartWork(bool /*withNotify*/) const { return true; }  // as far as the chosen workers go

    void SkipPlan() { skipSignal.Invoke(this); }
    void DispatchStartPlanSignal() { startSignal.Invoke(this); }
    virtual void Clear();

    std::string ItemTemplate(const std::string& itemType) override;

    bool active = false, canStart = false, selected = false;
    Signal<PlanModelBase*> startSignal, skipSignal;  // to the object, which decides
    Signal<> closeWindowSignal;                      // it has begun, or is over: its window has done its work
    std::string actionAlias;                         // what the object calls it: "Bake"
    Costs additionalRewards;
    IUserData* const userData;
    const Ref<PlanData> planData;

protected:
    void AfterNew() override;
    virtual const char* GetCostsTarget() const { return CostTarget::FARM_PLAN; }
    bool CanWork(const Workers& workers, bool withNotify) const;

    const Ref<ObjectTimerBehavior> timerBehavior;  // the object's

private:
    Costs _ingredients;
    Ref<CostModel> _reward;
};

// More workers make more of it, and take a little longer.
class FactoryPlanModel : public PlanModelBase {
public:
    FactoryPlanModel(IUserData* userData, PlanData* planData, ObjectTimerBehavior* timerBehavior)
        : PlanModelBase(userData, planData, timerBehavior), _cycleTime(planData->cycleTime) {}
    int cycleTime() const override { return _cycleTime; }
    int CycleTimeOf(int workerCount) const;
    void SetWorkerCount(int count, float ratio);
    bool IsPossibleToStartWork(bool withNotify) const override { return CanWork(selectedWorkers, withNotify); }

    Workers selectedWorkers;

protected:
    const char* GetCostsTarget() const override { return CostTarget::FACTORY_PLAN; }

private:
    int _cycleTime;
    float planRatio = 0;  // so much longer with each worker more
};

class QueueFactoryPlanModel : public PlanModelBase, public IPurchaseResource {
public:
    using PlanModelBase::PlanModelBase;
    void StartPlan();  // or the object offers what is missing, and it starts then
    void StartAnimation() { AnimationStarted.Invoke(); }
    bool HasSelectedWorkers() const { return !selectedWorkers.empty(); }
    bool IsPossibleToStartWork(bool withNotify) const override {
        return !HasSelectedWorkers() || CanWork(selectedWorkers, withNotify);
    }
    void Clear() override;

    Costs costs() const override { return ingredients(); }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    std::string purchaseButtonText() const override { return actionAlias; }
    void OnPurchaseComplete() override { StartPlan(); }

    Signal<> changeState;       // whether it can start, or with whom
    Signal<> AnimationStarted;  // it has a slot: its product flies there
    Workers selectedWorkers;

protected:
    const char* GetCostsTarget() const override { return CostTarget::QUEUE_FACTORY_PLAN; }
};
