#pragma once
#include <limits>
#include "data/objects/Generators.h"
#include "world/entities/ObjectTimers.h"

class CostModel;
class CropStateRenderer;
class CropWareModel;
class GameResource;
class RandomSetChoice;
class IAction;
class IEntityAction;
class IUserData;
struct RawCropResponse;
struct RawGeneratorResponse;

// What a plot or a generator looks like at the moment, and what the player can do with it.
class IGeneratorBehavior {
public:
    virtual GraphicStateData* GetConstructedState() const = 0;
    virtual Ref<IEntityAction> GetMainAction() = 0;
    virtual std::vector<Ref<RandomSetChoice>> GetSocialUseRandom() = 0;  // what a neighbour may win by using it
    virtual Ref<IEntityAction> GetPlantAction(CropWareModel*) { return {}; }
    virtual Ref<IEntityAction> GetFertilizeAction(int /*fertilizerResourceId*/) { return {}; }
    virtual Ref<IAction> GetProductionAction(const std::vector<GameResource*>&) { return {}; }
    virtual int objectId() const = 0;
    virtual int timeLeft() const { return std::numeric_limits<int>::max(); }
    virtual std::string GetName() const = 0;
};

// Produces one resource in cycles, as the server's records tell.
class GeneratorBehavior : public Object, public IGeneratorBehavior {
public:
    GeneratorBehavior(CycleTimerBehavior* timerBehavior, GeneratorObjectData* staticModel, IUserData* userData,
                      ObjectModel* targetModel);
    ~GeneratorBehavior() override;
    void Update(const RawGeneratorResponse& data);
    void Clear();

    GraphicStateData* GetConstructedState() const override;
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetFertilizeAction(int fertilizerResourceId) override;
    Ref<IEntityAction> GetRecycleAction();
    Ref<IEntityAction> GetBubbleClickedAction();        // collects without a menu
    Ref<IEntityAction> GetFertilizerGeneratorAction();  // its hint, and what makes it faster
    std::vector<Ref<RandomSetChoice>> GetSocialUseRandom() override;
    int objectId() const override { return staticModel->id; }
    int timeLeft() const override { return timerBehavior->running() ? timerBehavior->GetTimer()->time() : 0; }
    std::string GetName() const override { return staticModel->name; }

    virtual bool isReadyToUse() const { return amount >= 1 && (!isBusy() || isAccumulative()); }
    virtual int GetSkipPrice() const;
    void Skip();
    void AfterSkip();  // it is paid for: the next one that the player may want to finish is shown
    bool isBusy() const { return timerBehavior->running(); }
    bool isFull() const { return amount == attributes().capacity; }
    bool isFillingUp() const { return isAccumulative() && amount != 0 && amount < attributes().capacity; }
    bool isAccumulative() const { return staticModel->isAccumulative(); }
    bool isFertilizable() const { return !fertilized && !isReadyToUse() && staticModel->fertilizable(); }
    bool isReadyToStartCycle() const { return staticModel->hasStartCosts() && !isBusy() && !isFull(); }
    bool HasRechargeCosts() const { return !rechargeCosts.empty(); }
    int GetCycleTime() const { return attributes().cycleTime >= 1 ? attributes().cycleTime : staticModel->cycleTime(); }
    GameResource* resultResource() const;

    Signal<> fertilizedSignal;
    Signal<> changeStateSignal;  // after each of the server's records
    const Ref<GeneratorObjectData> staticModel;
    const Ref<CycleTimerBehavior> timerBehavior;
    int amount = 0, cyclesLeft = 0;  // units that wait in it; cycles until the player has to look after it
    bool fertilized = false;
    std::vector<Ref<CostModel>> rechargeCosts;  // the server asks for workers and these

    const GeneratorAttributes& attributes() const;  // of the stage that the object has reached

protected:
    bool isHalfCycleReached() const { return isBusy() && timerBehavior->isHalfCycleReached(); }
    virtual void UpdateCyclesLeftValue(int value) { cyclesLeft = value; }
    virtual Ref<IEntityAction> CreateSkipAction();
    virtual Ref<IEntityAction> GetUseAction();
    Ref<IEntityAction> GetRewardUseAction();
    void TryShowNearestTarget();
    virtual bool enabledSocialBonusOnUse() const { return isFull(); }

    IUserData* const userData;
    ObjectModel* const targetModel;

private:
    std::vector<Ref<RandomSetChoice>> socialUseRandom;
};

// A crop on its plot.
class CropBehavior : public GeneratorBehavior {
public:
    CropBehavior(CycleTimerBehavior* timerBehavior, CropObjectData* staticModel, IUserData* userData,
                 ObjectModel* targetModel);
    ~CropBehavior() override;
    GraphicStateData* GetConstructedState() const override;
    Ref<IEntityAction> GetMainAction() override;
    bool isReadyToUse() const override { return amount >= 1 && !isBusy(); }
    int GetSkipPrice() const override { return timerBehavior->GetSkipPrice(); }
    std::string iconUrl() const;
    void UpdateCropRendererState();

    const Ref<CropStateRenderer> renderer;

protected:
    void UpdateCyclesLeftValue(int) override {}
    Ref<IEntityAction> CreateSkipAction() override;
    Ref<IEntityAction> GetUseAction() override;
    bool enabledSocialBonusOnUse() const override { return isReadyToUse(); }
};
