/*
 * Runs a building that works through production plans, and a factory that does so with workers.
 * Prepare creates the timer and the plan controller once the object is active; server records then
 * set the plan, the amount and the cycles left, from which the looks, hint and actions follow.
 * Requests to start or skip a plan arrive by signal, are tested against the current state and
 * leave as actions. Other methods lead the player here from a resource that is made or spent.
 * FactoryModel replaces the steps that depend on workers.
 */
#include "features/production/FarmModel.h"
#include <fmt/format.h>
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelActions.h"
#include "features/production/FarmHint.h"
#include "features/production/PlanActions.h"
#include "features/production/ProductionActions.h"
#include "foundation/Action.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/Hints.h"
#include "world/actions/WindowActions.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectTimers.h"
#include "world/input/CursorModeController.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/windows/ObjectNotifications.h"

namespace {
// One way to spend a resource on a plan. Its action leads the player to the plan and does not
// start it.
class FarmSpendUnit : public SpendUnit {
public:
    FarmSpendUnit(FarmModel* farm, PlanModelBase* plan, int amount) : SpendUnit(amount, farm), farm(farm), plan(plan) {}
    Ref<IAction> GetAction() override { return farm->GetSpendAction(plan); }
    bool IsLevelEnabled() const override { return plan->isEnabledForLevel(); }

private:
    FarmModel* const farm;
    const Ref<PlanModelBase> plan;
};

// Dragged onto the farm, a plan starts as from its window: where the time is short, the player is asked.
class FarmFeedAction : public FarmStartPlanAction {
public:
    FarmFeedAction(FarmModel* farm, PlanModelBase* plan)
        : FarmStartPlanAction(farm, farm->userData, plan), plan(plan) {}
    // Replaces the inherited direct start with the plan's signal, so that the start passes the
    // tests in StartPlan.
    void Execute() override { plan->DispatchStartPlanSignal(); }

private:
    const Ref<PlanModelBase> plan;
};
}  // namespace

FarmModel::~FarmModel() = default;

const FarmAttributes& FarmModel::attributes() const {
    // The object's own attributes win if they are of the farm's type; otherwise those of the
    // static model serve.
    auto* reached = As<FarmAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<FarmAttributes>();
}

// Its parts

Ref<ObjectTimerBehavior> FarmModel::CreateObjectTimerBehavior() {
    return New<ObjectTimerBehavior>(this, userData->timerController());
}
Ref<PlanControllerBase> FarmModel::CreatePlanController() { return New<FarmPlanController>(timerBehavior, userData); }

void FarmModel::InitializeActive() {
    ObjectModel::InitializeActive();
    Prepare();
}

void FarmModel::Prepare() {
    // Called on activation and again with each server record, so whichever comes first does the
    // work. Later calls stop here, which keeps the signals from being connected twice. An object
    // that is not active gets no controller, so the callers have to allow for null.
    if (planController || !isActive()) return;
    // The timer comes first, because CreatePlanController passes it on.
    timerBehavior = CreateObjectTimerBehavior();
    planController = CreatePlanController();
    planController->InitPlans(StaticAs<FarmObjectData>().plans());
    planController->startPlanSignal.Add(this, &FarmModel::StartPlan);
    planController->skipPlanSignal.Add(this, &FarmModel::SkipPlan);
    planController->actionAlias = Translate(attributes().actionAlias);
    InitSpecifiedComponents();
}

void FarmModel::AfterUpgrade() {
    ObjectModel::AfterUpgrade();
    // The upgrade may have changed the attributes, so the caption set in Prepare is read again.
    if (planController) planController->actionAlias = Translate(attributes().actionAlias);
}

void FarmModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    if (planController) planController->Clear();
    if (timerBehavior) timerBehavior->Clear();
}

// The server's records

void FarmModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawFarmUserObjectData*>(&record);
    // Thrown before anything is changed, so a record of another kind leaves the model as it was.
    if (!own || !own->farm) throw std::runtime_error("FarmModel. Property farm must be not null");
    Prepare();
    UpdateFarmProperties(*own->farm);
}

void FarmModel::UpdateFarmProperties(const RawFarmResponse& data) {
    // Has to be worked out before the fields are overwritten. An open hint stays only if both
    // amount and plan are the same: with plan 7 going on, an amount that rises from 0 to 12 closes
    // it. Missing values count as 0.
    const bool goesOn = resourceAmount == data.resource_amount.value_or(0) && activePlanId == data.plan_id.value_or(0);
    if (!goesOn && farmHint()) userData->uiModel()->HideHintView();
    resourceAmount = data.resource_amount.value_or(0);
    activePlanId = data.plan_id.value_or(0);
    cyclesLeft = data.cycles_left.value_or(0);
    // Without a controller the numbers are kept, but there is no timer and there are no plans to
    // update.
    if (!planController) return;
    timerBehavior->UpdateTime(data.time_left);
    // The plans come before the layers, since a full farm draws the reward of its active plan and
    // throws if there is none.
    UpdatePlans();
    UpdateResultLayers();
}

void FarmModel::UpdatePlans() { planController->UpdatePlans(activePlanId, true); }

void FarmModel::UpdateResultLayers() {
    if (!isFull()) return renderer->ClearDynamicLayerParams();
    if (!GetActivePlan()) throw std::runtime_error("Can't update result layer. Active plan must be not null");
    renderer->SetDynamicLayerParams({GetActivePlan()->rewardResource()->atlasParams()});
    DispatchChangeStateEffectSignal(true);
}

GraphicStateData* FarmModel::GetConstructedState() {
    auto& looks = attributes();
    // Full is asked before busy, so the full look wins if both hold.
    return isFull() ? looks.fullState : isBusy() ? looks.busyState : looks.idleState;
}

// Null until Prepare has made the timer.
BaseTimer* FarmModel::GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }

bool FarmModel::internalRemovable() const {
    TellWhyItStays(*this, isBusy(), isFull());
    // The answer is that of internalMovable alone; busy and full are passed on above only for the
    // telling.
    return internalMovable();
}

// What a tap does

Ref<IEntityAction> FarmModel::GetMainAction() {
    // A farm that is not full opens its window or menu. A full one is emptied by the tap only
    // while IsCollecting holds, and otherwise gets the generator action.
    if (!isFull()) return GetShowWindowAction();
    if (!IsCollecting(userData)) return New<ShowGeneratorAction>(this, userData);
    auto use = New<ObjectUseAction>(this, userData, attributes().useCosts);
    if (auto* plan = GetPlanWithRewards()) use->SetUseReward(plan->reward()->resource, resourceAmount);
    return use;
}

Ref<IEntityAction> FarmModel::GetShowWindowAction() {
    const bool hasMenu = attributes().useFeedMenu == 1;
    if (hasMenu && isBusy()) return New<ShowBusyHintAction>(this, userData);
    // With no enabled plan the menu would be empty, so the window opens instead.
    if (hasMenu && !GetPlanItems().empty()) return New<ShowFarmFeedMenuAction>(this, userData);
    return New<FarmShowWindowAction>(this, userData);
}

Ref<IEntityAction> FarmModel::GetLongPressAction() {
    return movable() ? New<ShowEditingModePanelAction>(this, userData) : GetBusyHintAction();
}
Ref<IEntityAction> FarmModel::GetBusyHintAction() { return New<ShowBusyTextNotificationAction>(this, userData); }

// Its hint

ObjectHintBase* FarmModel::CreateHint() {
    return isConstructed() && !isUnderConstruction() ? CreateFarmHint("Prefabs/Hints/FarmHint")
                                                     : ObjectModel::CreateHint();
}

FarmHint* FarmModel::farmHint() const { return As<FarmHint>(static_cast<ObjectHintBase*>(hint)); }

FarmHint* FarmModel::CreateFarmHint(const char* path) {
    auto* made = Templates::Create<FarmHint>(path);
    made->preferences = userData->userPreferences();
    made->skipSignal.Add(this, &FarmModel::OnSkipButtonClick);
    // Keeps the skip price in step with the time left. UpdateHintPrice looks up the hint and the
    // plan on each tick and does nothing if either is missing.
    GetTimer()->tickSignal.Add(this, &FarmModel::UpdateHintPrice);
    return made;
}

void FarmModel::UpdateHint() {
    auto* shown = farmHint();
    // While the object is being built, CreateHint makes the base class's hint, which is then
    // filled by the base class too.
    if (!shown) return ObjectModel::UpdateHint();
    shown->SetUseRandoms(useRandom(), FarmHint::Chances::RollUp);
    shown->SetButtonVisibility(isBusy() && GetActivePlan());
    if (attributes().useFeedMenu == 1 && isFree()) shown->SetRightPosition();
    if (isBusy()) shown->SetTimer(GetTimer());
    UpdateHintPrice();
    // An idle farm has no active plan, so its first plan stands in and the hint tells what could
    // be made here.
    PlanModelBase* plan = GetPlanWithRewards();
    if (!plan) return;
    shown->SetGuaranteedResource(plan->rewardResource()->iconUrl, plan->rewardAmount());
    shown->SetStorageResourceAmount(plan->reward()->resource->amount());
    // The idle farm shows the whole cycle time as fixed text, where a busy one has its running
    // timer.
    if (!isBusy()) shown->SetStaticTimerText(StringUtils::TimeInActiveFormat(plan->cycleTime()));
    UpdateHintCycleField(*shown, *plan);
}

void FarmModel::UpdateHintCycleField(FarmHint& shown, const PlanModelBase& plan) const {
    if (capacity() < 1) return shown.SetTitle(plan.title());
    // Counts the rounds done, not those left: a capacity of 5 with 2 cycles left reads (3/5). A
    // capacity below 1 has no rounds to count and shows the bare title.
    shown.SetTitle(fmt::format("{} \n({}/{})", plan.title(), capacity() - cyclesLeft, capacity()));
    shown.SetDescription(Translate("ui_hint_rounds_done"));
}

void FarmModel::UpdateHintPrice() {
    if (auto* shown = farmHint(); shown && GetActivePlan()) shown->SetPrice(GetActivePlan()->GetSkipPrice());
}

void FarmModel::OnSkipButtonClick() {
    if (PlanModelBase* plan = GetActivePlan()) plan->SkipPlan();
    // The hint goes away even if there was no plan to skip.
    userData->uiModel()->HideHintView();
}

// Plans

PlanModelBase* FarmModel::GetPlanWithRewards() const {
    if (PlanModelBase* plan = GetActivePlan()) return plan;
    const Plans plans = GetPlanModels();
    return plans.empty() ? nullptr : plans.front().get();
}

void FarmModel::StartPlan(PlanModelBase* plan) {
    // Nothing starts while another plan is active or isProcessing holds, so a repeated click has
    // no effect then.
    if (plan->alive() && !isProcessing() && activePlanId == 0)
        ExecuteInTime(plan, New<FarmStartPlanAction>(this, userData, plan));
}

bool FarmModel::CanBegin(PlanModelBase* plan) const { return plan->IsPossibleToStartWork(false); }

// Answers whether the work can go on at once. If something is missing, it opens the purchase
// window and returns false, so the caller must not run its action.
bool FarmModel::CheckIngredients(PlanModelBase* plan) {
    if (plan->IsEnoughResourceToStart()) return true;
    const auto missing =
        New<PurchaseResourceDefaultImpl>(plan->ingredients(), Translate("ui_buy_resource_farm_supply"));
    // A plan that can handle the purchase itself is preferred to the default made above.
    auto* goesOn = As<IPurchaseResource>(plan);
    // The references keep the farm and the plan alive for as long as the purchase window holds
    // this test.
    auto canBegin = [self = Ref(this), plan = Ref(plan)] { return self->CanBegin(plan); };
    userData->resourcesHandler()->OpenPurchaseWindow(New<WorkPurchase>(goesOn ? goesOn : missing.get(), canBegin));
    return false;
}

void FarmModel::StartInTime(PlanModelBase* plan, IAction* action) {
    // The ingredients are checked inside the action, so only after the time test and the player's
    // consent. Nobody is asked to buy for work they then decline.
    ExecuteInTime(plan, New<CustomAction>([self = Ref(this), plan = Ref(plan), action = Ref(action)] {
                      if (self->CheckIngredients(plan)) action->Execute();
                  }));
}

void FarmModel::ExecuteInTime(PlanModelBase* plan, IAction* action) {
    // Both the event and the farm must have time for the plan; if either falls short, the action
    // waits for the player's confirmation.
    if (plan->enoughEventTimeToStart() && IsEnoughTimeForWork(plan->cycleTime())) return action->Execute();
    About about;
    about.Add(this);
    about.Add(plan);
    // Has to be a named variable: a temporary would end on this line, before ConfirmActivation
    // runs.
    const About::Scope scope(about.subjects());
    ConfirmActivation([action = Ref(action)] { action->Execute(); });
}

void FarmModel::SkipPlan(PlanModelBase* plan) {
    // The reverse of the test in StartPlan: there must be an active plan to skip.
    if (!isProcessing() && activePlanId != 0) New<FarmSkipPlanAction>(this, userData, plan)->Execute();
}

FarmModel::Plans FarmModel::GetPlanItems() const {
    Plans plans = GetPlanModels();
    // Erases from a local list, so the plans behind GetPlanModels all remain.
    std::erase_if(plans, [](auto& plan) { return !plan->isEnabled(); });
    return plans;
}

void FarmModel::StartFeed(PlanModelBase* plan) {
    auto* modes = userData->cursorModesController();
    // The mode has to know the plan before dragging is switched on.
    modes->SetModeFarmFeed(plan);
    modes->activateDragModeSignal.Invoke(nullptr);
}

Ref<IEntityAction> FarmModel::GetFarmFeedAction(PlanModelBase* plan) {
    for (auto& own : GetPlanModels())
        if (isFree() && own->libraryId() == plan->libraryId()) return New<FarmFeedAction>(this, own);
    return {};
}

// Leading the player here

std::vector<int> FarmModel::GetProductionResourceIds() const {
    return planController ? planController->GetProductionResourceIds() : std::vector<int>();
}
std::vector<int> FarmModel::FilledWithResourceIds() const {
    // Names the active plan's result even before it is ready, since isFull is not asked.
    return GetActivePlan() ? std::vector{GetActivePlan()->reward()->resourceId()} : std::vector<int>();
}

Ref<IAction> FarmModel::GetProductionAction(const std::vector<GameResource*>& resources) {
    // A function rather than a plan, so that it can be asked again when the action runs later. An
    // active plan that yields one of the resources comes first, then the first plan that does. The
    // call at the end only finds out whether there is one.
    GetPlan getPlan = [this, resources]() -> PlanModelBase* {
        PlanModelBase* active = GetActivePlan();
        if (active && std::ranges::count(resources, active->reward()->resource.get())) return active;
        const auto plans = planController->GetPlansByResults(resources);
        return plans.empty() ? nullptr : plans[0].get();
    };
    return getPlan() ? GetShowPlanAction(getPlan) : Ref<IAction>();
}

std::vector<Ref<SpendUnit>> FarmModel::GetSpendUnits(int resourceId, int) {
    std::vector<Ref<SpendUnit>> units;
    for (auto& plan : GetPlanModels()) {
        const int amount = SpendUnit::GetCostAmount(resourceId, plan->ingredients());
        // One unit for each possible number of workers: a plan that takes 3, with at most 2
        // workers, gives units of 3 and 6. An amount of 0 adds none.
        for (int workers = 1; amount > 0 && workers <= GetMostWorkers(); ++workers) {
            units.push_back(New<FarmSpendUnit>(this, plan.get(), workers * amount));
        }
    }
    return units;
}

Ref<IAction> FarmModel::GetSpendAction(PlanModelBase* plan) {
    return GetShowPlanAction([plan = Ref(plan)] { return plan.get(); });
}
Ref<IAction> FarmModel::GetShowPlanByIdAction(int planId) {
    return GetShowPlanAction([=, this] { return planController->GetPlanByPlanId(planId); });
}

Ref<IEntityAction> FarmModel::GetConstructedShowPlanAction(const GetPlan& getPlan, Ref<IAction>& closeAllWindowAction) {
    // Opens the window on the plan only if that window is what a tap would open and the farm is
    // not busy. In the other cases the result is empty and the second parameter receives an action
    // that closes the windows, which the caller runs before it shows the object.
    if (auto action = GetMainAction(); !isBusy() && As<FarmShowWindowAction>(action)) {
        static_cast<FarmShowWindowAction&>(*action).SetTargetPlan(getPlan());
        return action;
    }
    closeAllWindowAction = New<CustomAction>([userData = userData] { userData->uiModel()->CloseAllWindows(); });
    return {};
}

Ref<IAction> FarmModel::GetShowPlanAction(const GetPlan& getPlan) {
    if (!isOnActiveLocation()) {
        // After the change of location everything is worked out anew, as the farm's state may
        // differ by then. The lambda copies getPlan, because the reference need not outlast this
        // call.
        return GetShowLocationPopupAction([self = Ref(this), getPlan] { self->GetShowPlanAction(getPlan)->Execute(); });
    }
    Ref<IAction> close;
    Ref<IAction> show = GetShowBuildWindowAction();
    // The window for building comes before that for plans.
    if (show) close = New<CustomAction>([userData = userData] { userData->uiModel()->CloseAllWindows(); });
    else show = GetConstructedShowPlanAction(getPlan, close);
    return New<CustomAction>([self = Ref(this), close, show] {
        if (close) close->Execute();
        self->ShowObjectOnMap({}, !As<ShowWindowAction>(show), show);
    });
}

void FarmModel::FindProduction(int resourceId) {
    auto* resource = userData->resourcesHandler()->GetResource(resourceId);
    const auto plans = planController->GetPlansByResults({resource});
    // The farm's own window is used if one of its plans makes the resource and a tap would open
    // that window. Otherwise the way leads to wherever the resource is produced, if there is such
    // an action.
    auto action = plans.empty() ? Ref<IEntityAction>() : GetMainAction();
    if (auto* show = As<FarmShowWindowAction>(action)) {
        // The target has to be set before the window opens.
        show->SetTargetPlan(plans[0]);
        show->Execute();
    } else if (auto elsewhere = resource->GetProductionAction()) {
        HintController::Instance()->RemoveHint(true);  // the ingredient's, which the way there would lie on
        elsewhere->Execute();
    }
}

// A factory

FactoryModel::~FactoryModel() = default;
// UpdateWorkPlaceLayers casts the renderer to this type without a test, so another type must not
// be put here.
void FactoryModel::InitRenderer() { renderer = New<WorkObjectStateRenderer>(); }

Ref<PlanControllerBase> FactoryModel::CreatePlanController() {
    return New<FactoryPlanController>(timerBehavior, userData);
}

void FactoryModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawFactoryUserObjectData*>(&record);
    if (!own || !own->factory) throw std::runtime_error("FactoryModel. Property factory must be not null");
    Prepare();
    // Counted before UpdateFarmProperties, which calls the factory's UpdatePlans, and that reads
    // the count.
    workersCount = static_cast<int>(own->factory->characters.size());
    UpdateFarmProperties(*own->factory);
    UpdateWorkPlaceLayers();
}

void FactoryModel::UpdatePlans() {
    // Ratio and worker count go in before the update, so the plans are worked out with the new
    // values.
    factoryPlans()->planRatio = factoryAttributes().planRatio;
    factoryPlans()->SetWorkerCount(workersCount);
    planController->UpdatePlans(activePlanId, workersCount > 0);
}

void FactoryModel::UpdateWorkPlaceLayers() {
    auto& workers = factoryAttributes().workersConfigData;
    if (!workers) return;
    auto& places = static_cast<WorkObjectStateRenderer&>(*renderer);
    // The figures are removed only when work has stopped, so an update in the middle of it leaves
    // them in place.
    if (!isBusy()) places.ClearWorkerCharacters();
    places.SetWorkPlaceLayerParams(workerCapacity(), workers->workPlaceLayerParams);
}

ObjectHintBase* FactoryModel::CreateHint() {
    if (!isConstructed() || isUnderConstruction()) return ObjectModel::CreateHint();
    return CreateFarmHint("Prefabs/Hints/FactoryHint");
}

void FactoryModel::UpdateHint() {
    FarmModel::UpdateHint();
    auto* shown = As<FactoryHint>(farmHint());
    if (!shown) return;
    // Replaces the plan's title, which the base class may have just written, with the factory's
    // name.
    shown->SetTitle(GetName());
    if (isBusy()) shown->SetCharacters(GetWorkingCharacters());
}

Ref<WorkerGoal> FactoryModel::GetSpecifiedWorkerGoal() {
    auto& workers = factoryAttributes().workersConfigData;
    // An empty animation name counts as none, and the alias of the use state serves instead.
    // Without worker settings the last argument below is false.
    const bool named = workers && !workers->animation.empty();
    return New<FactoryWorkerGoal>(this, named ? workers->animation : useStateAlias(), workers && workers->hide);
}

Ref<IEntityAction> FactoryModel::GetShowWindowAction() { return New<FactoryShowWindowAction>(this, userData); }

void FactoryModel::StartPlan(PlanModelBase* plan) {
    if (!plan->alive() || isProcessing() || activePlanId != 0) return;
    // Unlike a plain farm, a factory also checks the ingredients. The worker ids are read now, so
    // a selection changed while the player is being asked does not alter the command.
    StartInTime(plan, New<FactoryStartPlanAction>(this, userData, GetSelectedWorkerIds(), plan));
}

void FactoryModel::SkipPlan(PlanModelBase* plan) {
    if (!isProcessing() && activePlanId != 0) New<FactorySkipPlanAction>(this, userData, plan)->Execute();
}

// Shows what the plans would yield with the chosen workers. The choice is kept here for the start
// and in the controller for the rewards, so both copies must change together.
void FactoryModel::UpdatePlansReward(const Workers& workers) {
    selectedWorkers = workers;
    factoryPlans()->selectedWorkers = workers;
    factoryPlans()->UpdatePlansReward(static_cast<int>(workers.size()));
}

void FactoryModel::ResetPlansUpdate() {
    selectedWorkers.clear();
    factoryPlans()->selectedWorkers.clear();
    // Goes back to the count from the last server record: with 2 workers there and 3 chosen, the
    // rewards are again those for 2.
    factoryPlans()->UpdatePlansReward(workersCount);
}

// Keeps the order of the selection; with nobody chosen the list is empty.
std::vector<int> FactoryModel::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}
