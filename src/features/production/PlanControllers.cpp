/*
 * Builds an object's plan models from data, keeps them sorted and decides which are shown, active
 * or startable. InitPlans creates the models through the virtual CreatePlanModel and relays their
 * start and skip signals; UpdatePlans then pushes the current state into each through
 * UpdatePlanModel. Subclasses pair the two overrides: the model type that one creates is the type
 * that the other casts to. Queries such as GetPlans read the models without changing them.
 */
#include "features/production/PlanControllers.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestActionHandler.h"
#include "world/characters/CharacterModelBase.h"
#include "world/entities/ObjectTimers.h"

PlanControllerBase::PlanControllerBase(ObjectTimerBehavior* timerBehavior, IUserData* userData)
    : timerBehavior(timerBehavior), userData(userData) {}
PlanControllerBase::~PlanControllerBase() = default;

void PlanControllerBase::InitPlans(const std::vector<Ref<PlanData>>& value) {
    // Old models are cleared before the list lets go of them, so a second call replaces the set
    // instead of adding to it.
    for (auto& plan : planModels) plan->Clear();
    planModels.clear();
    for (auto& data : value) {
        auto plan = CreatePlanModel(data);
        plan->startSignal.Add(this, &PlanControllerBase::OnStartPlan);
        plan->skipSignal.Add(this, &PlanControllerBase::OnSkipPlan);
        planModels.push_back(plan);
    }
    // False sorts before true, so time-limited plans lead whatever their index: a limited plan
    // with index 9 comes before an unlimited one with index 1. The library id settles equal
    // indexes and keeps the order stable between calls.
    std::ranges::sort(planModels, {},
                      [](auto& plan) { return std::tuple(!plan->isTimeLimited(), plan->index(), plan->libraryId()); });
}

PlanControllerBase::Plans PlanControllerBase::GetPlans() const {
    const QuestActionHandler* quests = userData->questActionHandler();
    Plans available, locked;
    int nearest = std::numeric_limits<int>::max();
    for (auto& plan : planModels) {
        if (!plan->alive() || !plan->isResearchStated()) continue;
        // Action plans are shown only while their quest action runs; with no quest handler they
        // are left out.
        if (plan->isActionPlan() && !(quests && quests->IsQuestActionPlanActive(plan->libraryId()))) continue;
        if (plan->isEnabledForLevel()) {
            available.push_back(plan);
            continue;
        }
        const int distance = std::abs(userData->resourcesHandler()->GetLevel() - plan->reward()->GetLevel());
        // Keeps just the locked plans closest to the player's level, ties included. At level 5,
        // rewards of levels 7, 6, 6 and 8 give distances 2, 1, 1 and 3: the first is stored, then
        // dropped when 1 beats 2, both sixes stay, and 8 is ignored. The list must be cleared
        // before nearest is lowered.
        if (distance < nearest) locked.clear();
        nearest = std::min(nearest, distance);
        if (distance == nearest) locked.push_back(plan);
    }
    available.insert(available.end(), locked.begin(), locked.end());
    return available;
}

void PlanControllerBase::UpdatePlans(int planId, bool startEnabled) {
    activePlanId = planId;
    // Reset first, because UpdatePlanModel sets it only on a match; an unknown id thus leaves no
    // active plan.
    _activePlan = nullptr;
    for (auto& plan : planModels) {
        plan->actionAlias = actionAlias;
        UpdatePlanModel(plan, startEnabled);
    }
}

void PlanControllerBase::UpdatePlanModel(PlanModelBase* plan, bool startEnabled) {
    plan->active = plan->libraryId() == activePlanId;
    if (plan->active) _activePlan = plan;
    // Id 0 stands for no running plan. UpdatePlans(12, true) blocks the start of all plans, 12
    // included, while UpdatePlans(0, true) allows them.
    plan->canStart = startEnabled && activePlanId == 0;
}

PlanModelBase* PlanControllerBase::GetPlanByPlanId(int planId) const {
    auto found = std::ranges::find(planModels, planId, [](auto& plan) { return plan->libraryId(); });
    return found == planModels.end() ? nullptr : found->get();
}

PlanControllerBase::Plans PlanControllerBase::GetPlansByResults(const std::vector<GameResource*>& resources) const {
    Plans plans = GetPlans();
    // Compares resources by pointer, so callers must pass the same objects that the rewards hold.
    // Nearest locked plans can be among the results, as they come from GetPlans.
    std::erase_if(plans, [&](auto& plan) { return !std::ranges::count(resources, plan->reward()->resource.get()); });
    return plans;
}

std::vector<int> PlanControllerBase::GetProductionResourceIds() const {
    std::vector<int> ids;
    // Looser than GetPlans: neither alive nor the quest state is checked, and two plans with the
    // same reward give its id twice.
    for (auto& plan : planModels)
        if (plan->isEnabledForLevel() && plan->isResearchStated()) ids.push_back(plan->reward()->resourceId());
    return ids;
}

bool PlanControllerBase::HasIngredient(int resourceId) const {
    return std::ranges::any_of(planModels, [=](auto& plan) { return plan->HasIngredient(resourceId); });
}

// Also drops the subscribers of this controller's signals; whoever wants to hear from it
// afterwards must subscribe again.
void PlanControllerBase::Clear() {
    _activePlan = nullptr;
    for (auto& plan : planModels) plan->Clear();
    planModels.clear();
    startPlanSignal.RemoveAll();
    skipPlanSignal.RemoveAll();
}

Ref<PlanModelBase> FarmPlanController::CreatePlanModel(PlanData* plan) const {
    return New<PlanModelBase>(userData, plan, timerBehavior);
}

Ref<PlanModelBase> FactoryPlanController::CreatePlanModel(PlanData* plan) const {
    return New<FactoryPlanModel>(userData, plan, timerBehavior);
}

void FactoryPlanController::UpdatePlanModel(PlanModelBase* plan, bool startEnabled) {
    PlanControllerBase::UpdatePlanModel(plan, startEnabled);
    // The cast holds because CreatePlanModel above makes nothing but FactoryPlanModel.
    static_cast<FactoryPlanModel*>(plan)->SetWorkerCount(_workerCount, planRatio);
}

// A preview: the count goes to the models but not into _workerCount, so the next UpdatePlans
// returns to the stored number. Starting needs at least one worker and no running plan.
void FactoryPlanController::UpdatePlansReward(int workerCount) {
    for (auto& one : planModels) {
        auto* plan = static_cast<FactoryPlanModel*>(one.get());
        plan->SetWorkerCount(workerCount, planRatio);
        plan->canStart = workerCount >= 1 && activePlanId == 0;
        plan->selectedWorkers = selectedWorkers;
    }
}

void FactoryPlanController::Clear() {
    PlanControllerBase::Clear();
    selectedWorkers.clear();
}

Ref<PlanModelBase> QueueFactoryPlanController::CreatePlanModel(PlanData* plan) const {
    return New<QueueFactoryPlanModel>(userData, plan, timerBehavior);
}

// Leaves out the base version on purpose of the queue: a running plan doesn't block another start,
// and no plan is marked active, so activePlan() is null after UpdatePlans. changeState comes last
// so that listeners see the new canStart.
void QueueFactoryPlanController::UpdatePlanModel(PlanModelBase* plan, bool startEnabled) {
    plan->canStart = startEnabled;
    static_cast<QueueFactoryPlanModel*>(plan)->changeState.Invoke();
}

void QueueFactoryPlanController::SetSelectedWorkers(const PlanModelBase::Workers& workers, bool startEnabled) {
    for (auto& one : planModels) {
        auto* plan = static_cast<QueueFactoryPlanModel*>(one.get());
        // Both values are set before the signal fires, but plan by plan: a listener of the first
        // plan may still find old values in the later ones.
        plan->canStart = startEnabled;
        plan->selectedWorkers = workers;
        plan->changeState.Invoke();
    }
}
