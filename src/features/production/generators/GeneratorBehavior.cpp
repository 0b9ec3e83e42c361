/*
 * Turns the server's records about a generator or a crop into stored state, and derives from it
 * the picture to draw and the action that a click should run. Update fills the amount, recharge
 * costs, timer and fertilized flag, then signals; the getters work their answers out from those
 * fields when asked. Virtual hooks for readiness, use and skipping let the crop share this flow
 * with simpler rules. Skipping runs as an action, and AfterSkip then leads the player on to
 * another object of the same type.
 */
#include "features/production/generators/GeneratorBehavior.h"
#include "app/base/IUserData.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/ProductionActions.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/view/LocationViewController.h"

GeneratorBehavior::GeneratorBehavior(CycleTimerBehavior* timerBehavior, GeneratorObjectData* staticModel,
                                     IUserData* userData, ObjectModel* targetModel)
    : staticModel(staticModel), timerBehavior(timerBehavior), userData(userData), targetModel(targetModel) {}
GeneratorBehavior::~GeneratorBehavior() = default;

const GeneratorAttributes& GeneratorBehavior::attributes() const {
    auto* reached = As<GeneratorAttributes>(targetModel->objectAttributes);
    // When the object's current attributes are not a generator's, the static model's values stand
    // in, so callers get a usable reference either way.
    return reached ? *reached : staticModel->Generator();
}

GameResource* GeneratorBehavior::resultResource() const {
    return userData->resourcesHandler()->GetResource(staticModel->collectReward().resourceId);
}

void GeneratorBehavior::Update(const RawGeneratorResponse& data) {
    amount = data.amount;
    const auto costs = CostData::CreateCosts(data.recharge_costs);
    rechargeCosts =
        costs.empty() ? decltype(rechargeCosts)() : userData->resourcesHandler()->CreateCostModels(costs, "");
    UpdateCyclesLeftValue(data.cycles_left);
    timerBehavior->UpdateTime(data.time_left);
    // Readiness reads the amount and, unless stock is gathered, whether the timer runs, so both
    // must be brought up to date before this test.
    if (isReadyToUse()) timerBehavior->ResetIntermediateSignal();
    // A record without the field keeps the old flag. The signal goes out just on the change from
    // false to true, so repeated records do not replay the effect.
    const bool wasFertilized = fertilized;
    if (data.fertilized) fertilized = *data.fertilized == 1;
    if (fertilized && !wasFertilized) fertilizedSignal.Invoke();
    // Comes last so that listeners, such as an open hint, read the complete new state.
    changeStateSignal.Invoke();
}

void GeneratorBehavior::Clear() {
    fertilizedSignal.RemoveAll();
    timerBehavior->Clear();
}

GraphicStateData* GeneratorBehavior::GetConstructedState() const {
    // The order decides: a pending recharge hides every other state, and a startable cycle comes
    // before the stock. With capacity 10, an amount of 10 gives the full state and 4 the
    // intermediate one. At 0, a running cycle past its half also gives the intermediate state, but
    // not for an accumulative generator, whose picture follows its stock.
    auto& now = attributes();
    if (HasRechargeCosts()) return isBusy() ? now.stateRechargeBusy() : now.stateReadyToRecharge();
    if (isReadyToStartCycle()) return now.stateReadyToStartCycle;
    if (isFull()) return now.fullState;
    return amount > 0 || (isHalfCycleReached() && !isAccumulative()) ? now.intermediateState : now.emptyState;
}

Ref<IEntityAction> GeneratorBehavior::GetMainAction() {
    // Collecting goes first, so waiting product can be taken even when a recharge is due. An
    // accumulative generator is ready from its first unit, while still running.
    if (isReadyToUse()) return GetUseAction();
    if (HasRechargeCosts()) return New<GeneratorShowRechargeWindowAction>(targetModel, userData);
    if (isReadyToStartCycle()) return New<ShowStartCycleMenuAction>(targetModel, userData, staticModel->startCosts());
    return isFertilizable() ? GetFertilizerGeneratorAction() : targetModel->GetBusyHintAction();
}

Ref<IEntityAction> GeneratorBehavior::GetRewardUseAction() {
    auto use = New<ObjectUseAction>(targetModel, userData, staticModel->useCosts());
    use->SetUseReward(userData->resourcesHandler()->GetResource(staticModel->collectReward().resourceId), amount);
    return use;
}

Ref<IEntityAction> GeneratorBehavior::GetUseAction() {
    // Stock is handed over at once by an accumulative generator or while the player is in
    // collecting mode; otherwise a click opens the generator first.
    if (isAccumulative() || IsCollecting(userData)) return GetRewardUseAction();
    return New<ShowGeneratorAction>(targetModel, userData);
}

Ref<IEntityAction> GeneratorBehavior::GetBubbleClickedAction() {
    if (isReadyToUse()) return GetRewardUseAction();
    return HasRechargeCosts() ? New<GeneratorShowRechargeWindowAction>(targetModel, userData) : GetMainAction();
}

Ref<IEntityAction> GeneratorBehavior::GetFertilizerGeneratorAction() {
    return New<ShowFertilizerGeneratorAction>(targetModel, userData, staticModel->fertilizeResourceIds());
}

Ref<IEntityAction> GeneratorBehavior::GetRecycleAction() {
    return New<GeneratorRecycleAction>(targetModel, userData, *staticModel);
}

Ref<IEntityAction> GeneratorBehavior::GetFertilizeAction(int fertilizerResourceId) {
    // The result is an empty Ref when the object is already fertilized, is ready to collect, or
    // has no cost for this resource, so callers must test it.
    auto* cost = isFertilizable() ? staticModel->GetFertilizeCost(fertilizerResourceId) : nullptr;
    return cost ? New<FertilizeAction>(targetModel, userData, *cost) : Ref<FertilizeAction>();
}

// To the full store, for what holds more than one collection.
int GeneratorBehavior::GetSkipPrice() const {
    // The price covers all cycles until the store is full, rounded up. With capacity 10, amount 3
    // and delta 2 that is (7 + 1) / 2 = 4 cycles: the time left of the running one plus 3 whole
    // cycle times. A delta below 1 takes the plain timer price, which also keeps the division from
    // meeting zero.
    const int delta = attributes().collectReward.delta;
    if (!isAccumulative() || delta < 1) return timerBehavior->GetSkipPrice();
    const int cycles = (attributes().capacity - amount + delta - 1) / delta;
    return timerBehavior->CalculateSkipPrice(timeLeft() + (cycles - 1) * GetCycleTime());
}

void GeneratorBehavior::Skip() { CreateSkipAction()->Execute(); }
void GeneratorBehavior::AfterSkip() {
    // An object that now asks for a recharge still needs the player, so the view stays with it.
    if (!HasRechargeCosts()) TryShowNearestTarget();
}

void GeneratorBehavior::TryShowNearestTarget() {
    auto others = userData->locationHandler()->GetObjectsByType(targetModel->type(), true, true);
    // A single hit is taken as it is, without the checks below. Among several, this object and
    // those that are idle or full drop out, and the nearest in a straight line wins.
    ObjectModel* best = others.size() == 1 ? others[0].get() : nullptr;
    if (!best) {
        std::erase_if(others, [this](auto& one) { return one == targetModel || !one->isBusy() || one->isFull(); });
        auto nearest = std::ranges::min_element(
            others, {}, [this](auto& one) { return (one->GetPosition() - targetModel->GetPosition()).length(); });
        if (nearest != others.end()) best = nearest->get();
    }
    if (best)
        return best->ShowObjectOnMap(
            {}, false, New<CustomAction>([best = Ref(best)] {
                // Runs later, so the Ref keeps the target alive until then, and whether it can act
                // is asked at that moment.
                if (auto action = best->canHandleActions() ? best->GetMainAction() : Ref<IEntityAction>())
                    action->Execute();
            }));
    // Reached when no target was found: what the skip left on screen is closed instead.
    if (WorldView* view = LocationViewController::worldView) view->HideHelperIsoCursor();
    userData->uiModel()->CloseAllPanels();
    userData->uiModel()->HideHintView();
}

std::vector<Ref<RandomSetChoice>> GeneratorBehavior::GetSocialUseRandom() {
    // A list with entries is kept and returned again, so the bonus is settled by the call that
    // builds it; an empty list is built anew each time.
    if (!socialUseRandom.empty()) return socialUseRandom;
    socialUseRandom = staticModel->socialUseRandomChoices();
    if (staticModel->socialBonusChance() != 0 && enabledSocialBonusOnUse())
        socialUseRandom.push_back(
            New<RandomSetChoice>(staticModel->collectReward().resourceId, staticModel->socialBonusChance()));
    return socialUseRandom;
}

Ref<IEntityAction> GeneratorBehavior::CreateSkipAction() {
    return New<GeneratorSkipAction>(targetModel, this, userData);
}

CropBehavior::CropBehavior(CycleTimerBehavior* timerBehavior, CropObjectData* staticModel, IUserData* userData,
                           ObjectModel* targetModel)
    : GeneratorBehavior(timerBehavior, staticModel, userData, targetModel), renderer(New<CropStateRenderer>()) {}
CropBehavior::~CropBehavior() = default;

GraphicStateData* CropBehavior::GetConstructedState() const {
    // Reads the static model directly, and neither recharge costs nor start costs play a part. A
    // stopped timer with amount 0 gives the empty state.
    return isReadyToUse()         ? staticModel->fullState()
           : isHalfCycleReached() ? staticModel->intermediateState()
                                  : staticModel->emptyState();
}

Ref<IEntityAction> CropBehavior::GetMainAction() {
    if (isReadyToUse()) return GetUseAction();
    if (isFertilizable()) return GetFertilizerGeneratorAction();
    // What gets here is neither ready nor fertilizable. With the timer stopped there is no time
    // left to hint at, so the skip action is returned.
    return isBusy() ? targetModel->GetBusyHintAction() : CreateSkipAction();
}

Ref<IEntityAction> CropBehavior::GetUseAction() {
    return IsCollecting(userData) ? GetRewardUseAction() : New<ShowCropAction>(targetModel, userData);
}

std::string CropBehavior::iconUrl() const {
    auto* resource = Library::Instance().GetResourceData(staticModel->collectReward().resourceId);
    return resource ? resource->iconUrl : "";
}

// Update does not call this itself; a caller or listener has to, once the new record is in.
void CropBehavior::UpdateCropRendererState() { renderer->SetCropState(GetConstructedState()); }
Ref<IEntityAction> CropBehavior::CreateSkipAction() { return New<CropSkipAction>(targetModel, this, userData); }
