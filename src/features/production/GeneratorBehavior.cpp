/*
 * Runs an object that produces in timed cycles, and picks its look, its main action and its skip
 * price from the state of those cycles. Update stores what a response brings; GetConstructedState
 * and GetMainAction only read it. Crops build on this with their own look and skip action.
 * Capacity, yield per cycle and looks follow the stage the object has reached, while use and start
 * costs come from the static model.
 */
#include "features/production/GeneratorBehavior.h"
#include "app/IUserData.h"
#include "data/Library.h"
#include "data/Resources.h"
#include "features/production/ProductionActions.h"
#include "features/resources/ResourcesHandler.h"
#include "net/UserObjectData.h"
#include "world/ObjectModel.h"
#include "world/StateRendererKinds.h"

GeneratorBehavior::GeneratorBehavior(CycleTimerBehavior* timerBehavior, GeneratorObjectData* staticModel, IUserData* userData, ObjectModel* targetModel)
    : staticModel(staticModel), timerBehavior(timerBehavior), userData(userData), targetModel(targetModel) {}
GeneratorBehavior::~GeneratorBehavior() = default;

const GeneratorAttributes& GeneratorBehavior::attributes() const {
    // Attributes of another kind make it fall back to those of the static model.
    auto* reached = As<GeneratorAttributes>(targetModel->objectAttributes);
    return reached ? *reached : staticModel->Generator();
}

GameResource* GeneratorBehavior::resultResource() const { return userData->resourcesHandler()->GetResource(staticModel->collectReward().resourceId); }

void GeneratorBehavior::Update(const RawGeneratorResponse& data) {
    amount = data.amount;
    const auto costs = CostData::CreateCosts(data.recharge_costs);
    // A response without recharge costs empties the list, so costs from an earlier one do not
    // linger.
    rechargeCosts = costs.empty() ? decltype(rechargeCosts)() : userData->resourcesHandler()->CreateCostModels(costs, "");
    UpdateCyclesLeftValue(data.cycles_left);
    timerBehavior->UpdateTime(data.time_left);
    if (isReadyToUse()) timerBehavior->ResetIntermediateSignal();
    if (data.fertilized && std::exchange(fertilized, *data.fertilized == 1) != fertilized && fertilized) fertilizedSignal.Invoke();
}

void GeneratorBehavior::Clear() {
    fertilizedSignal.RemoveAll();
    if (timerBehavior->GetTimer()) timerBehavior->Clear();
}

GraphicStateData* GeneratorBehavior::GetConstructedState() const {
    auto& now = attributes();
    // Pending recharge costs go before every other look, even the full one.
    if (HasRechargeCosts()) return isBusy() ? now.stateRechargeBusy() : now.stateReadyToRecharge();
    if (isReadyToStartCycle()) return now.stateReadyToStartCycle;
    if (isFull()) return now.fullState;
    // Past half a cycle a plain generator looks half done with nothing in store yet. An
    // accumulative one needs an amount above 0 for that.
    return amount > 0 || (isHalfCycleReached() && !isAccumulative()) ? now.intermediateState : now.emptyState;
}

Ref<IEntityAction> GeneratorBehavior::GetMainAction() {
    // Collecting comes first, even while recharge costs are pending. Those leave no main action at
    // all; the busy hint is what remains when nothing can be collected or started.
    if (isReadyToUse()) return New<ObjectUseAction>(targetModel, userData, staticModel->useCosts());
    if (HasRechargeCosts()) return {};
    if (isReadyToStartCycle()) return GetRecycleAction();
    return targetModel->GetBusyHintAction();
}

Ref<IEntityAction> GeneratorBehavior::GetRecycleAction() { return New<GeneratorRecycleAction>(targetModel, userData, staticModel->startCosts()); }

Ref<IEntityAction> GeneratorBehavior::GetFertilizeAction(int fertilizerResourceId) {
    // Null when the object cannot be fertilized now or this resource is no fertilizer for it.
    auto* cost = isFertilizable() ? staticModel->GetFertilizeCost(fertilizerResourceId) : nullptr;
    return cost ? New<FertilizeAction>(targetModel, userData, *cost) : Ref<FertilizeAction>();
}

// To the full store, for what holds more than one collection.
int GeneratorBehavior::GetSkipPrice() const {
    const int delta = attributes().collectReward.delta;
    if (!isAccumulative() || delta < 1) return timerBehavior->GetSkipPrice();
    // Rounds up to whole cycles: with a capacity of 10, an amount of 3 and a delta of 3, the
    // missing 7 take 3 cycles. The running one counts only with its time left, so two full cycles
    // are added to it. A delta below 1 has been turned away above, which also keeps the division
    // from zero.
    const int cycles = (attributes().capacity - amount + delta - 1) / delta;
    return timerBehavior->CalculateSkipPrice(timeLeft() + (cycles - 1) * GetCycleTime());
}

void GeneratorBehavior::Skip() { CreateSkipAction()->Execute(); }
Ref<IEntityAction> GeneratorBehavior::CreateSkipAction() { return New<GeneratorSkipAction>(targetModel, this, userData); }

CropBehavior::CropBehavior(CycleTimerBehavior* timerBehavior, CropObjectData* staticModel, IUserData* userData, ObjectModel* targetModel)
    : GeneratorBehavior(timerBehavior, staticModel, userData, targetModel), renderer(New<CropStateRenderer>()) {}
CropBehavior::~CropBehavior() = default;

GraphicStateData* CropBehavior::GetConstructedState() const {
    // Ready goes before half grown, because a ready crop may be past its half cycle too.
    // Recharging and the stored amount play no part here.
    return isReadyToUse() ? staticModel->fullState() : isHalfCycleReached() ? staticModel->intermediateState() : staticModel->emptyState();
}

std::string CropBehavior::iconUrl() const {
    auto* resource = Library::Instance().GetResourceData(staticModel->collectReward().resourceId);
    return resource ? resource->iconUrl : "";
}

void CropBehavior::UpdateCropRendererState() { renderer->SetCropState(GetConstructedState()); }
Ref<IEntityAction> CropBehavior::CreateSkipAction() { return New<CropSkipAction>(targetModel, this, userData); }
