/*
 * Connects generators and crops on the map with their behavior, hints, bubbles and workers.
 * AfterNew builds the timer and the behavior, which must exist before anything else here is
 * called. Server records then enter through UpdateDomainProperties, which feeds the behavior.
 * Clicks come back through GetMainAction, where a flag tells a click on the bubble from one on the
 * object. Which bubble appears depends on recharge, stock and upgrades, in rules that several
 * methods share.
 */
#include "features/production/generators/GeneratorModel.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/objects/ObjectUpgrades.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelActions.h"
#include "features/production/ProductionActions.h"
#include "features/production/generators/GeneratorHint.h"
#include "foundation/Action.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/renderers/ObjectBubble.h"

Ref<IEntityAction> FertilizableObjectModel::GetBusyHintAction() { return New<ShowBusyHintAction>(this, userData); }

void FertilizableObjectModel::UpdateHint() {
    ObjectModel::UpdateHint();
    GeneratorBehavior* work = production();
    if (!work || !isConstructed()) return;
    // Just the production kind of hint has these fields; with another kind, the base's update is
    // all that happens.
    auto* shown = As<ResultProductionHint>(static_cast<ObjectHintBase*>(hint));
    if (!shown) return;
    if (GameResource* result = work->resultResource())
        shown->SetGuaranteedResource(result->iconUrl(), work->staticModel->collectReward().delta);
    // A running cycle is tied to its live timer, while one waiting to be started shows its whole
    // length as fixed text.
    if (work->isBusy()) shown->SetTimer(work->timerBehavior->GetTimer(), Translate("ui_time_left") + ":");
    else if (work->isReadyToStartCycle())
        shown->SetStaticTimerText(StringUtils::TimeInActiveFormat(work->GetCycleTime()));
}

void FertilizableObjectModel::ShowHint(bool rightPosition) {
    GeneratorBehavior* behavior = production();
    if (!behavior) return;
    auto* shown = Templates::Create<GeneratorHint>("Prefabs/Hints/GeneratorHint");
    OpenHint(shown);
    shown->Follow(behavior);
    shown->UpdateUpgradeButton(HasUpgrade());
    // The hint merely reports the press; the window is opened by this model, which knows its
    // upgrade.
    shown->UpgradeSignal.Add(this, &FertilizableObjectModel::ShowUpgradeWindow);
    if (rightPosition) shown->SetRightPosition();
}

void FertilizableObjectModel::ShowUpgradeWindow() {
    // The hint is closed first, even when it turns out that there is no upgrade window to show.
    userData->uiModel()->HideHintView();
    if (auto action = GetShowUpgradeWindowAction()) action->Execute();
}

void FertilizableObjectModel::RestoreFertilizerMenu() {
    if (production()) production()->GetFertilizerGeneratorAction()->Execute();
}

std::vector<int> FertilizableObjectModel::GetProductionResourceIds() const {
    return production() ? std::vector{production()->staticModel->collectReward().resourceId} : std::vector<int>();
}

GeneratorModel::~GeneratorModel() = default;

Ref<IAction> GeneratorModel::GetProductionAction(const std::vector<GameResource*>&) {
    // The build window is preferred, then the main action, but just an action that opens a window
    // is kept. With none, the object is still shown on the map, with nothing to run afterwards.
    // The choice is made now and not when the returned action runs, and the Ref keeps the model
    // alive until then.
    Ref<IEntityAction> show = GetShowBuildWindowAction();
    if (!show) show = GetMainAction();
    if (!As<ShowWindowAction>(show)) show = nullptr;
    return New<CustomAction>([self = Ref(this), show] {
        self->userData->uiModel()->CloseAllWindows();
        self->ShowObjectOnMap({}, !show, show);
    });
}

// The product over the object, once it can be collected

bool GeneratorModel::HasActiveRecharge() const {
    // Stock that can be collected outranks the recharge. For an accumulative generator with
    // capacity 10 and costs due, amount 0 gives true, while 4 (filling up) and 10 (full) give
    // false and leave room for the product bubble.
    return generatorBehavior->HasRechargeCosts() && !isFull() && !generatorBehavior->isFillingUp();
}

bool GeneratorModel::NeedToShowConstructedBubble() const {
    if (!generatorBehavior->staticModel->Generator().needShowBubble) return false;
    // A due recharge shows a bubble without asking the base class; a product bubble needs the
    // base's consent and at least one unit.
    return HasActiveRecharge() || (ObjectModel::NeedToShowConstructedBubble() && generatorBehavior->amount > 0);
}

void GeneratorModel::UpdateConstructedBubbleState() {
    if (NeedToShowBuildupOrUpgradeBubble() || NeedToShowConstructedBubble()) ShowBubble();
    else HideBubble();
}

ObjectBubble* GeneratorModel::CreateConstructedBubbleInstance() {
    // The kind of bubble made here carries the meaning: one icon for a recharge, several for the
    // product. UpdateConstructedBubbleParams tells them apart by type, so the two methods must
    // change together.
    if (HasActiveRecharge()) return ObjectBubbleFactory::CreateBubbleWithIcon();
    return ObjectBubbleFactory::CreateBubbleWithIcons();
}

void GeneratorModel::UpdateConstructedBubbleParams() {
    ObjectBubble* bubble = bubbleView;
    // Goes by the bubble that is on display, not by the present state. A bubble of neither kind is
    // left untouched.
    if (auto* recharge = As<ObjectBubbleWithIcon>(bubble)) {
        return recharge->SetIcon(AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue);
    }
    auto* product = As<ObjectBubbleWithIcons>(bubble);
    if (!product) return;
    if (auto* resource = generatorBehavior->resultResource()) product->SetIconsUrls({resource->iconUrl()}).Forget();
    const bool marksMaximum = generatorBehavior->staticModel->Generator().showBubbleMaxIcon;
    // The mark needs all three: a generator configured for it, a full store and a finished
    // building.
    product->SetActiveMaxIcon(marksMaximum && isFull() && isConstructed());
}

bool GeneratorModel::NeedToShowBuildupOrUpgradeBubble() const {
    auto* next = GetNextBuildup();
    // The upgrade bubble gives way to stock unless the next stage insists on it. An accumulative
    // generator holding 4 of 10 shows none for a stage without show_bubble; at 0 the base class
    // decides.
    const bool asked = (next && next->show_bubble) || !(isFull() || generatorBehavior->isFillingUp());
    return asked && FertilizableObjectModel::NeedToShowBuildupOrUpgradeBubble();
}

void GeneratorModel::OnBubbleClick() {
    FertilizableObjectModel::OnBubbleClick();
    // Remembered for the next GetMainAction, which has no other way to learn where the click fell.
    isClickedOnBubble = true;
}

Ref<IEntityAction> GeneratorModel::GetMainAction() {
    // The flag is read and cleared in one step, so one bubble click affects one call and a later
    // click on the object gets the usual action.
    if (!std::exchange(isClickedOnBubble, false)) return generatorBehavior->GetMainAction();
    // Repeats the test that chose the bubble, so the click opens what the bubble promised. Product
    // that is ready is collected instead.
    if (NeedToShowBuildupOrUpgradeBubble() && !generatorBehavior->isReadyToUse()) return GetShowUpgradeWindowAction();
    return generatorBehavior->GetBubbleClickedAction();
}

// Whoever recharges it has places of their own.
ActionPointData* GeneratorModel::GetGoalActionPoint(float startX, float startY, bool engagePointRequired) {
    // Builders use the ordinary points even when recharge costs are pending.
    if (!generatorBehavior->HasRechargeCosts() || isUnderConstruction())
        return FertilizableObjectModel::GetGoalActionPoint(startX, startY, engagePointRequired);
    // Made on first need and dropped with each server record, so a new record starts with a fresh
    // strategy.
    if (!rechargeActionPointStrategy)
        rechargeActionPointStrategy =
            New<ActionPointWithoutRepeatsStrategy>(StaticAs<GeneratorObjectData>().rechargeActionPoints());
    return rechargeActionPointStrategy->GetPoint(isoX(), isoY(), flipped(), startX, startY, engagePointRequired);
}

std::string GeneratorModel::GetContextImageUrl() const {
    const std::string own = generatorAttributes().backgroundImageUrl();
    // An object without a picture of its own takes that of its location.
    return own.empty() ? GetLocationContextImageUrl() : own;
}

bool GeneratorModel::isEnoughResourcesToRecharge() const {
    return userData->resourcesHandler()->CheckCostModels(generatorBehavior->rechargeCosts);
}
void GeneratorModel::StartRecharge(const std::vector<int>& workerIds) {
    New<GeneratorRechargeAction>(this, userData, workerIds)->Execute();
}

void GeneratorModel::StartRecycle() {
    auto* modes = userData->cursorModesController();
    modes->SetModeGeneratorRecycle();
    // The handler learns which generator is meant after the mode is set and before the signal goes
    // out, so listeners find both in place.
    modes->inputStateHandler()->SetGeneratorRecycleState(this);
    modes->activateDragModeSignal.Invoke(nullptr);
}

void GeneratorModel::AfterNew() {
    auto* data = &StaticAs<GeneratorObjectData>();
    // The behavior takes the timer in its constructor, so the timer comes first. CreateBehavior is
    // virtual and would not reach a derived class from a base constructor, which is why this is
    // done here. The base's AfterNew runs last and finds the behavior ready.
    auto timer = New<CycleTimerBehavior>(this, userData->timerController(), data->halfCycleTime());
    timer->halfCycleSignal.Add(this, &GeneratorModel::OnHalfCycleTimeReached);
    generatorBehavior = CreateBehavior(timer);
    generatorBehavior->fertilizedSignal.Add(this, &GeneratorModel::OnFertilize);
    FertilizableObjectModel::AfterNew();
}

Ref<GeneratorBehavior> GeneratorModel::CreateBehavior(CycleTimerBehavior* timer) {
    return New<GeneratorBehavior>(timer, &StaticAs<GeneratorObjectData>(), userData, this);
}

void GeneratorModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawGeneratorUserObjectData*>(&record);
    // A record of the wrong type or without its generator part throws before any state has
    // changed.
    if (!own || !own->generator) throw std::runtime_error("GeneratorModel. Generator property must be not null");
    generatorBehavior->Update(*own->generator);
    rechargeActionPointStrategy = nullptr;
    // The bubble depends on the amount and the recharge costs, so it is refreshed after the
    // behavior has taken them in.
    UpdateBubble();
}

void GeneratorModel::ClearBehaviors() {
    FertilizableObjectModel::ClearBehaviors();
    // The behavior object itself stays; its timer is cleared and its fertilized listeners are
    // removed.
    generatorBehavior->Clear();
}

// It is moved while it produces, but not away from whoever repairs it.
bool GeneratorModel::internalMovable() const { return !isBusy() || !generatorBehavior->HasRechargeCosts(); }

Ref<IEntityAction> GeneratorModel::GetLongPressAction() {
    // Uses the same rule as moving: editing is refused just while it is busy and has recharge
    // costs.
    if (internalMovable()) return New<ShowEditingModePanelAction>(this, userData);
    return New<ShowBusyTextNotificationAction>(this, userData);
}

Ref<WorkerGoal> GeneratorModel::GetSpecifiedWorkerGoal() {
    auto* attributes = As<GeneratorAttributes>(objectAttributes);
    // Without generator attributes the goal gets an empty alias; unlike the behavior's
    // attributes(), this does not turn to the static model.
    return New<FactoryWorkerGoal>(this, attributes ? attributes->animationStateAlias : "", false);
}

void GeneratorModel::OnHalfCycleTimeReached() {
    // The half cycle alters the picture of a generator that does not gather stock; an accumulative
    // one is drawn by its amount, so no redraw is asked for.
    if (!generatorBehavior->isAccumulative()) DispatchChangeStateSignal();
}

void GeneratorModel::OnFertilize() {
    // The behavior signals this once per change to fertilized, so the effect is not repeated by
    // later records.
    entityEffectSignal.Invoke(GeneratorObjectData::EFFECT_GENERATOR_FERTILIZE_ID, this);
}

// A crop by itself

Ref<GeneratorBehavior> CropModel::CreateBehavior(CycleTimerBehavior* timer) {
    return New<CropBehavior>(timer, &StaticAs<CropObjectData>(), userData, this);
}

void CropModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawCropUserObjectData*>(&record);
    // A crop's data sits in a property of its own, and a record without it is refused before the
    // shared Update runs. Neither the bubble nor the recharge points are refreshed here.
    if (!own || !own->crop) throw std::runtime_error("CropModel. Crop property must be not null");
    generatorBehavior->Update(*own->crop);
}
