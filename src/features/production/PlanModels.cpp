/*
 * Turns a plan's fixed data into a model that views can draw and the player can try to start.
 * AfterNew builds the cost models, and the predicates then answer from the resources handler, the
 * research, the season and the workers' controller. No work begins here: starting and skipping
 * only fire signals, and the object listening to them decides. Factory plans also scale their time
 * and costs with the workers, while a queue plan can be offered as a purchase whose completion
 * leads back to StartPlan.
 */
#include "features/production/PlanModels.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/research/ResearchHandler.h"
#include "features/seasons/SeasonModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"

PlanModelBase::PlanModelBase(IUserData* userData, PlanData* planData, ObjectTimerBehavior* timerBehavior)
    : userData(userData), planData(planData), timerBehavior(timerBehavior) {}
PlanModelBase::~PlanModelBase() = default;

// GetCostsTarget is virtual, and inside the base constructor it would still give the farm target
// for a factory or queue plan. The costs are therefore built here, and reward() and rewardAmount()
// are of use only afterwards.
void PlanModelBase::AfterNew() {
    auto* resources = userData->resourcesHandler();
    _ingredients = resources->CreateCostModels(planData->ingredients, GetCostsTarget());
    _reward = resources->CreateCostModel(planData->reward, "");
    additionalRewards = resources->CreateCostModels(planData->additionalRewards, "");
}

std::string PlanModelBase::GetStringCycleTime() const { return StringUtils::TimeInUSFormat(cycleTime(), 2); }
bool PlanModelBase::HasIngredient(int resourceId) const {
    return std::ranges::any_of(_ingredients, [=](auto& cost) { return cost->resourceId() == resourceId; });
}
bool PlanModelBase::IsEnoughResourceToStart() const {
    return userData->resourcesHandler()->CheckCostModels(_ingredients);
}
BaseTimer* PlanModelBase::GetTimer() const { return timerBehavior->GetTimer(); }
int PlanModelBase::GetSkipPrice() const { return timerBehavior->GetSkipPrice(); }

bool PlanModelBase::isEnabledForLevel() const { return userData->resourcesHandler()->CheckLevel(level()); }
// A plan without required research passes at once. If research is required but no model is found
// for its id, it counts as not started.
bool PlanModelBase::isResearchStated() const {
    auto* research = FindResearch(userData, planData->requiredResearchId);
    return !isResearchRequired() || (research && research->isResearchStarted());
}

bool PlanModelBase::isResearchCompleted() const {
    auto* research = FindResearch(userData, planData->requiredResearchId);
    return !isResearchRequired() || (research && research->completed);
}

void PlanModelBase::ShowResearchWindow() const { ::ShowResearchWindow(userData, planData->requiredResearchId); }

// Stages count upwards and stay open: a plan of stage 2 is refused at active stage 1 and allowed
// at 2, 3 and later. Without a running season the answer is false.
bool PlanModelBase::isEnabledForSeason() const {
    const SeasonModel* running = season();
    return running && running->activeStageIndex() >= planData->seasonStageIndex;
}

// The whole cycle has to fit into the host's timer: with a cycle of 600, a time of 599 refuses and
// 600 passes. No host, or a host without a timer, sets no limit.
bool PlanModelBase::enoughEventTimeToStart() const {
    const ILocationHost* host = temporaryModel();
    return !host || !host->timer() || host->timer()->time() >= cycleTime();
}

bool PlanModelBase::CanWork(const Workers& workers, bool withNotify) const {
    auto* controller = userData->locationHandler()->workerController();
    return !controller || controller->IsCharactersCanStartWork(workers, static_cast<float>(cycleTime()), withNotify);
}

void PlanModelBase::Clear() {
    skipSignal.RemoveAll();
    startSignal.RemoveAll();
}

static std::string ViewOf(const std::string& itemType) {
    static constexpr std::pair<std::string_view, const char*> views[] = {
        {"farm-radial-menu-item", "FarmRadialMenuItem"},
        {"plan-reward-item", "PlanRewardItem"},
        {"queue-factory-plan-reward-item", "QueueFactory/QueueFactoryPlanRewardItem"},
        {"queue-factory-active-slot-item", "QueueFactory/QueueFactoryActiveSlotView"},
        {"queue-factory-in-queue-slot-item", "QueueFactory/QueueFactoryInQueueSlotItem"},
        {"queue-factory-ready-slot-item", "QueueFactory/QueueFactoryReadySlotItem"},
    };
    for (auto& [type, name] : views)
        if (itemType == type) return name;
    return "";
}

// "plan-reward-item" gives "Prefabs/Items/PlanRewardItem". An unknown type gives an empty string,
// not the bare folder, so the caller can tell that there is no template.
std::string PlanModelBase::ItemTemplate(const std::string& itemType) {
    const std::string name = ViewOf(itemType);
    return name.empty() ? "" : "Prefabs/Items/" + name;
}

// Only workers beyond the first add time. With a cycle of 101, a ratio of 0.25 and 3 workers the
// factor is 1 + 2 * 0.25 = 1.5, and 151.5 is rounded up to 152. Zero or one worker leaves the
// plain time.
int FactoryPlanModel::CycleTimeOf(int workerCount) const {
    const double factor = workerCount > 1 ? 1 + (workerCount - 1) * static_cast<double>(planRatio) : 1;
    return static_cast<int>(std::ceil(factor * planData->cycleTime));
}

void FactoryPlanModel::SetWorkerCount(int count, float ratio) {
    // The ratio is stored first because CycleTimeOf reads it on the next line.
    planRatio = ratio;
    _cycleTime = CycleTimeOf(count);
    // With nobody chosen the costs and the reward still show the amounts for one worker, not zero.
    // Three workers triple both.
    const auto times = static_cast<float>(std::max(1, count));
    reward()->SetDeltaMultiplier(times);
    for (auto& cost : ingredients()) cost->SetDeltaMultiplier(times);
}

// The workers are asked first, with notification on, so the player may hear about them even if the
// plan is locked. Costs are not checked here.
void QueueFactoryPlanModel::StartPlan() {
    if (IsPossibleToStartWork(true) && isEnabled()) DispatchStartPlanSignal();
}

void QueueFactoryPlanModel::Clear() {
    PlanModelBase::Clear();
    changeState.RemoveAll();
}

std::string QueueFactoryPlanModel::purchaseDescription() const {
    return Translate("ui_queue_factory_buy_resource_descr", {{"resource_name", title()}});
}
std::string QueueFactoryPlanModel::iconUrl() const { return rewardResource()->iconUrl; }
