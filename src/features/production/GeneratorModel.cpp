/*
 * Objects on the map that make a product in cycles, with the hints and bubbles that tell about
 * them. FertilizableObjectModel draws both from whatever production() returns and copes with null;
 * GeneratorModel owns one GeneratorBehavior and asks it for almost everything. AfterNew builds the
 * behavior on a cycle timer, then UpdateDomainProperties feeds it each record and refreshes the
 * bubble. A bubble is either a call to recharge or the product itself, and the two are told apart
 * by their view type.
 */
#include "features/production/GeneratorModel.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/ObjectUpgrades.h"
#include "data/SpriteSets.h"
#include "engine/Templates.h"
#include "features/hud/PanelActions.h"
#include "features/production/GeneratorHint.h"
#include "features/production/ProductionActions.h"
#include "features/resources/GameResource.h"
#include "features/resources/ResourcesHandler.h"
#include "foundation/Action.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectBubbles.h"
#include "world/characters/WorkerGoals.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"

Ref<IEntityAction> FertilizableObjectModel::GetBusyHintAction() { return New<ShowBusyHintAction>(this, userData); }

void FertilizableObjectModel::UpdateHint() {
    ObjectModel::UpdateHint();
    GeneratorBehavior* work = production();
    if (!work || !isConstructed()) return;
    // The count is what one collection gives: a reward delta of 5 reads "x5".
    if (GameResource* result = work->resultResource()) hint->SetResult({{result->iconUrl(), "x" + std::to_string(work->staticModel->collectReward().delta)}});
    if (work->isBusy()) hint->SetTimer(work->timerBehavior->GetTimer(), Translate("ui_time_left") + ":");
}

void FertilizableObjectModel::ShowHint(bool rightPosition) {
    GeneratorBehavior* behavior = production();
    // An idle object gets no hint at all, so callers need not check for a running cycle first.
    if (!behavior || !behavior->isBusy()) return;
    auto* hint = Templates::Create<GeneratorHint>("Prefabs/Hints/GeneratorHint");
    userData->uiModel()->ShowHintView(hint);
    hint->Init(this, behavior);
    if (rightPosition) hint->SetRightPosition();
}

void FertilizableObjectModel::RestoreFertilizerMenu() {
    if (production()) production()->GetFertilizerGeneratorAction()->Execute();
}

void FertilizableObjectModel::OnBubbleClick() { isClickedOnBubble = true; }

std::vector<int> FertilizableObjectModel::GetProductionResourceIds() const {
    return production() ? std::vector{production()->staticModel->collectReward().resourceId} : std::vector<int>();
}

// Prefers the build window and falls back to a window for the given resources. The returned action
// holds a Ref to the object, so it can be run later.
Ref<IAction> FertilizableObjectModel::GetProductionAction(const std::vector<GameResource*>& resources) {
    Ref<IEntityAction> show = GetShowBuildWindowAction();
    if (!show) show = GetWindowOfResources(resources);
    // Anything that is not a window action is dropped. From here on, show is either a window to
    // open or null, and !show passes that choice on to ShowObjectOnMap.
    if (!As<ShowWindowAction>(show)) show = nullptr;
    return New<CustomAction>([self = Ref(this), show] {
        // Closed first, because closing afterwards could take down the window that show opens.
        self->userData->uiModel()->CloseAllWindows();
        self->ShowObjectOnMap({}, !show, show);
    });
}

// The product over the object, once it can be collected

bool FertilizableObjectModel::HasActiveRecharge() const {
    // True when the generator has recharge costs, is not full and is not filling up either, so it
    // stands still until somebody recharges it.
    auto* behavior = production();
    return behavior && behavior->HasRechargeCosts() && !behavior->isFull() && !behavior->isFillingUp();
}

bool FertilizableObjectModel::NeedToShowConstructedBubble() const {
    // The call to recharge skips the base class's conditions. The product has to pass them and
    // also needs an amount above 0.
    return HasActiveRecharge() || (ObjectModel::NeedToShowConstructedBubble() && production() && production()->amount > 0);
}

void FertilizableObjectModel::UpdateConstructedBubbleState() {
    if (NeedToShowBuildupOrUpgradeBubble() || NeedToShowConstructedBubble()) ShowBubble();
    else HideBubble();
}

// The view type chosen here decides which branch of UpdateConstructedBubbleParams fills it, so
// another kind of bubble has to be added in both methods.
ObjectBubble* FertilizableObjectModel::CreateConstructedBubbleInstance() {
    if (HasActiveRecharge()) return ObjectBubbleFactory::CreateBubbleWithIcon();
    return ObjectBubbleFactory::CreateBubbleWithIcons();
}

void FertilizableObjectModel::UpdateConstructedBubbleParams() {
    ObjectBubble* bubble = bubbleView;
    // A recharge bubble carries one fixed icon and is finished here; the rest of the method is for
    // the product.
    if (auto* recharge = As<ObjectBubbleWithIcon>(bubble)) return recharge->SetIcon(AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue);
    auto* product = As<ObjectBubbleWithIcons>(bubble);
    auto* behavior = production();
    if (!product || !behavior) return;
    if (auto* resource = behavior->resultResource()) product->SetIconsUrls({resource->iconUrl()}).Forget();
    // The max icon needs three things at once: the setting in the data, a full generator and a
    // constructed object.
    product->SetActiveMaxIcon(behavior->staticModel->Generator().showBubbleMaxIcon && behavior->isFull() && isConstructed());
}

GeneratorModel::~GeneratorModel() = default;

bool GeneratorModel::NeedToShowConstructedBubble() const {
    // The setting in the data silences both bubbles, the call to recharge as well as the product.
    return generatorBehavior->staticModel->Generator().needShowBubble && FertilizableObjectModel::NeedToShowConstructedBubble();
}

bool GeneratorModel::NeedToShowBuildupOrUpgradeBubble() const {
    auto* next = GetNextBuildup();
    // The buildup bubble gives way to the product unless the next buildup insists on it. For a
    // full generator whose next buildup has no show_bubble this is false || !(true), so false, and
    // the base class is not even asked.
    const bool asked = (next && next->show_bubble) || !(isFull() || generatorBehavior->isFillingUp());
    return asked && FertilizableObjectModel::NeedToShowBuildupOrUpgradeBubble();
}

Ref<IEntityAction> GeneratorModel::GetMainAction() { return std::exchange(isClickedOnBubble, false) ? generatorBehavior->GetBubbleClickedAction() : generatorBehavior->GetMainAction(); }

// Whoever recharges it has places of their own.
ActionPointData* GeneratorModel::GetGoalActionPoint(float startX, float startY, bool engagePointRequired) {
    // Without recharge costs, or while it is being built, the object uses the ordinary places.
    if (!generatorBehavior->HasRechargeCosts() || isUnderConstruction()) return FertilizableObjectModel::GetGoalActionPoint(startX, startY, engagePointRequired);
    // Made at the first request and kept between calls, so that it can remember which points it
    // has handed out. UpdateDomainProperties drops it, and the next request starts afresh.
    if (!rechargeActionPointStrategy) rechargeActionPointStrategy = New<ActionPointWithoutRepeatsStrategy>(StaticAs<GeneratorObjectData>().rechargeActionPoints());
    return rechargeActionPointStrategy->GetPoint(isoX(), isoY(), flipped(), startX, startY, engagePointRequired);
}

std::string GeneratorModel::GetContextImageUrl() const {
    // An empty url in the attributes means the picture of the location is used instead.
    const std::string own = generatorAttributes().backgroundImageUrl();
    return own.empty() ? GetLocationContextImageUrl() : own;
}

bool GeneratorModel::isEnoughResourcesToRecharge() const { return userData->resourcesHandler()->CheckCostModels(generatorBehavior->rechargeCosts); }
void GeneratorModel::StartRecharge(const std::vector<int>& workerIds) { New<GeneratorRechargeAction>(this, userData, workerIds)->Execute(); }

void GeneratorModel::StartRecycle() {
    auto* modes = userData->cursorModesController();
    modes->SetModeGeneratorRecycle();
    modes->inputStateHandler()->SetGeneratorRecycleState(this);
    modes->activateDragModeSignal.Invoke(nullptr);
}

void GeneratorModel::AfterNew() {
    auto* data = &StaticAs<GeneratorObjectData>();
    // The behavior takes the timer in its constructor, so the timer comes first. The base class
    // runs last and already finds a behavior behind production().
    auto timer = New<CycleTimerBehavior>(this, userData->timerController(), data->halfCycleTime());
    timer->halfCycleSignal.Add(this, &GeneratorModel::OnHalfCycleTimeReached);
    generatorBehavior = New<GeneratorBehavior>(timer, data, userData, this);
    generatorBehavior->fertilizedSignal.Add(this, &GeneratorModel::OnFertilize);
    FertilizableObjectModel::AfterNew();
}

void GeneratorModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawGeneratorUserObjectData*>(&record);
    // A record of another type and one without its generator part both end here, before anything
    // has been changed.
    if (!own || !own->generator) throw std::runtime_error("GeneratorModel. Generator property must be not null");
    generatorBehavior->Update(*own->generator);
    rechargeActionPointStrategy = nullptr;
    // Comes after the behavior's update, because the bubble conditions read its new amount and
    // state.
    UpdateBubble();
}

void GeneratorModel::ClearBehaviors() {
    FertilizableObjectModel::ClearBehaviors();
    generatorBehavior->Clear();
}

Ref<IEntityAction> GeneratorModel::GetLongPressAction() { return New<ShowEditingModePanelAction>(this, userData); }

Ref<WorkerGoal> GeneratorModel::GetSpecifiedWorkerGoal() {
    auto* attributes = As<GeneratorAttributes>(objectAttributes);
    // With attributes of another type the animation alias is empty. The last argument is the one
    // LocalWorkerObjectModel fills from hideWorkers(), so these workers stay in view.
    return New<FactoryWorkerGoal>(this, attributes ? attributes->animationStateAlias : "", false);
}

void GeneratorModel::OnHalfCycleTimeReached() {
    // Half a cycle changes the state only of a generator that does not accumulate.
    if (!generatorBehavior->isAccumulative()) DispatchChangeStateSignal();
}

void GeneratorModel::OnFertilize() { entityEffectSignal.Invoke(GeneratorObjectData::EFFECT_GENERATOR_FERTILIZE_ID, this); }
