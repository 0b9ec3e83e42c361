/*
 * Adapts the common exploration to three kinds of object: one that breaks after a number of runs,
 * one with a chosen target and one for pets. Each takes its own block out of the server record,
 * throws if a required block is absent, and passes the rest to UpdateRun of the base class. The
 * base class still drives the flow, calling the overridden hooks for costs, windows and commands.
 * For the breakable kind, IterationLeft decides between exploring and repair in nearly all of
 * them, so it has to be current before anything else is refreshed.
 */
#include "features/production/exploring/ExploringKinds.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/production/exploring/ExploringActions.h"
#include "net/UserObjectData.h"

void IteratedExploringModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawExploringUserObjectData*>(&record);
    // IterationLeft starts at zero, which counts as broken, so an object still being placed gets
    // the full number of runs here. The empty block still goes through UpdateRun, because that is
    // what creates the timer behavior.
    if (own && !own->iterated_exploring && !isActive()) {  // it is being placed, and as good as new
        IterationLeft = IterationCount();
        return UpdateRun(RawExploringLocationData());
    }
    // Once the object is active, a record without the block is an error and no longer means a
    // fresh one.
    if (!own || !own->iterated_exploring)
        throw std::runtime_error("IteratedExploringModel. Property iterated_exploring must be not null");
    auto& block = *own->iterated_exploring;
    // Set before UpdateRun, which refreshes the work places by workerCapacity(), and that depends
    // on isBroken(). The other way round, the last run's state would give the number of places.
    IterationLeft = block.iteration_left;
    UpdateRun(block);
    // Repair and start prices are kept apart, so a record that brings just one list leaves the
    // other as it was. A record with both raises changeCostsSignal twice.
    UpdateCosts(_repairCosts, block.repair_costs, "");
    UpdateCosts(drawnStartCosts, block.start_costs, "");
}

GraphicStateData* IteratedExploringModel::GetConstructedState() {
    if (!isBroken()) return ExploringModel::GetConstructedState();
    // A broken object that is busy is being repaired; otherwise it waits for repair.
    return isBusy() ? iterated().brokenUnderConstructionState : iterated().rechargeState;
}

const std::optional<WorkersConfigData>& IteratedExploringModel::workersConfigData() const {
    return isBroken() ? iterated().brokenStateWorkersConfigState : ExploringModel::workersConfigData();
}

std::string IteratedExploringModel::actionName() const {
    return isBroken() ? Translate(iterated().repairAlias) : ExploringModel::actionName();
}

std::string IteratedExploringModel::brokenPreviewTitle() const {
    return Translate(isBusy() ? iterated().previewBusyTitleAlias : iterated().previewTitleAlias);
}

std::string IteratedExploringModel::brokenPreviewDescription() const {
    return Translate(isBusy() ? iterated().previewBusyDescriptionAlias : iterated().previewDescriptionAlias);
}

std::string IteratedExploringModel::counterHintText() const {
    auto& counter = iterated().counterData;
    // The counter is optional, and without one the hint is empty.
    return counter ? Translate(isBroken() ? counter->broken_state_hint_alias : counter->active_state_hint_alias) : "";
}

void IteratedExploringModel::UpdateByWorkerAmount(int selectedWorkerCount) {
    // The price of a repair does not grow with the number of workers, and there are no chances to
    // show, so nothing is scaled while it is broken.
    if (!isBroken()) ExploringModel::UpdateByWorkerAmount(selectedWorkerCount);
}

Ref<IEntityAction> IteratedExploringModel::GetShowWindowAction() {
    return New<ExploringShowWindowAction>(this, userData, "iterated_exploring");
}

void IteratedExploringModel::StartExploring(const std::vector<int>& workerIds) {
    // StartAction has checked GetStartCosts(), which chooses by the same isBroken(), so the price
    // that was checked belongs to the command sent here.
    if (isBroken())
        New<ExploringStartAction>(this, userData, New<IteratedExploringRepairCommand>(this, workerIds))->Execute();
    else
        New<ExploringStartAction>(this, userData, New<IteratedExploringStartCommand>(this, workerIds), "start")
            ->Execute();
}

void IteratedExploringModel::SkipExploring() {
    New<ExploringSkipAction>(this, userData, New<IteratedExploringSkipCommand>(instanceId()))->Execute();
}

// Those who repair it have places of their own, if it names any.
ActionPointData* IteratedExploringModel::GetGoalActionPoint(float startX, float startY, bool engagePointRequired) {
    // Under construction the ordinary places apply even at zero runs left.
    if (!isBroken() || isUnderConstruction() || iterated().brokenStateActionPoints.empty()) {
        return ExploringModel::GetGoalActionPoint(startX, startY, engagePointRequired);
    }
    // Created at the first request and kept, so that later requests are answered by the same
    // strategy object.
    if (!brokenActionPointStrategy) {
        const auto& points = StaticAs<IteratedExploringObjectData>().brokenActionPoints();
        brokenActionPointStrategy = New<ActionPointWithoutRepeatsStrategy>(points);
    }
    return brokenActionPointStrategy->GetPoint(isoX(), isoY(), flipped(), startX, startY, engagePointRequired);
}

void IteratedExploringModel::ChangeCosts() {
    auto& definition = StaticAs<IteratedExploringObjectData>();
    // What gets new prices is what GetStartCosts() shows at this moment: the repair if broken,
    // otherwise the next run.
    if (isBroken())
        New<IteratedExploringChangeRepairCostsAction>(this, userData, definition.GetChangeRepairCostsPrice())
            ->Execute();
    else New<IteratedExploringChangeCostAction>(this, userData, definition.GetChangeCostsPrice())->Execute();
}

// With a target

void TargetExploringModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawExploringUserObjectData*>(&record);
    if (!own || !own->target_exploring)
        throw std::runtime_error("TargetExploringModel. Property target_exploring must be not null");
    auto& block = *own->target_exploring;
    // Zero leaves the choice alone: with 7 chosen, a record with 0 keeps 7 and one with 9 makes it
    // 9. A record can therefore replace a choice but not clear it. Neither changeTargetSignal nor
    // the multipliers of the rewards are touched here.
    if (block.target_resource_id != 0) _targetResourceId = block.target_resource_id;
    UpdateRun(block);
    // GetStartCosts() of this kind returns the drawn costs with no fallback to the definition, so
    // it stays empty until a record has brought some.
    UpdateCosts(drawnStartCosts, block.start_costs, CostTarget::TARGET_EXPLORING_START);
}

// The result points at the same models that GetRewards() keeps, so changes to their multipliers
// are visible through both.
std::vector<Ref<TargetRandomCostModel>> TargetExploringModel::targetableRewards() {
    std::vector<Ref<TargetRandomCostModel>> targetable;
    for (auto& reward : GetRewards())
        if (auto* target = As<TargetRandomCostModel>(reward); target && target->isTargetable())
            targetable.emplace_back(target);
    return targetable;
}

void TargetExploringModel::UpdateTargetRewardsProbability(int resourceId) {
    // The comparison gives 1 for the chosen resource and 0 for the others. This is done even if
    // the choice is unchanged, since the models may have been rebuilt after an upgrade and know
    // nothing of it.
    for (auto& reward : GetRewards())
        if (auto* target = As<TargetRandomCostModel>(reward))
            target->targetMultiplier = target->resourceId() == resourceId;
    // Raised after the multipliers and the id are in place, so listeners read the new state;
    // choosing the same resource again raises nothing.
    if (std::exchange(_targetResourceId, resourceId) != resourceId) changeTargetSignal.Invoke();
}

Ref<IEntityAction> TargetExploringModel::GetShowWindowAction() {
    return New<ExploringShowWindowAction>(this, userData, "target-exploring");
}

void TargetExploringModel::StartExploring(const std::vector<int>& workerIds) {
    New<ExploringStartAction>(this, userData, New<TargetExploringStartCommand>(this, workerIds, _targetResourceId),
                              "start")
        ->Execute();
}

void TargetExploringModel::SkipExploring() {
    New<ExploringSkipAction>(this, userData, New<TargetExploringSkipCommand>(instanceId()))->Execute();
}
void TargetExploringModel::ChangeCost() {
    New<TargetExploringChangeCostAction>(this, userData, GetChangeCostPrice())->Execute();
}

// With pets

void PetExploringModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawPetExploringUserObjectData*>(&record);
    if (!own || !own->pet_exploring)
        throw std::runtime_error("PetExploringModel. Property pet_exploring must be not null");
    // The pet block comes in a record type of its own, but feeds the same rewards, workers and
    // timer as the other kinds.
    UpdateRun(*own->pet_exploring);
}

Ref<IEntityAction> PetExploringModel::GetShowWindowAction() {
    return New<ExploringShowWindowAction>(this, userData, "pet_exploring");
}

void PetExploringModel::ShowPetHouseWindowWithHelper() {
    if (auto* pets = As<PetsHandler>(userData->petsHandler()))
        pets->ShowPetsWindowWithActionButtonHelper(nullptr, true, true);
}
