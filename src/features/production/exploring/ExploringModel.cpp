/*
 * Carries an exploration from the server's record to the finds that the player collects. Records
 * arrive in UpdateDomainProperties and go on to UpdateRun, which stores finds, workers and time
 * left and then redraws. Whether the object is busy or full is not stored but derived from these
 * three, and it decides the look, the bubble and the main action. Costs and chances are models
 * made on first use and shared with the windows, so a multiplier set for the chosen workers stays
 * on them until it is changed or the models are replaced. StartAction checks those costs and then
 * either calls StartExploring, which the subclasses override, or opens a purchase.
 */
#include "features/production/exploring/ExploringModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "data/objects/ObjectUpgrades.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/panels/PanelActions.h"
#include "features/production/exploring/ExploringActions.h"
#include "net/UserObjectData.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/windows/ObjectNotifications.h"

namespace {
// Leads from a resource to an object where it can be spent. The cast is not checked: GetSpendUnits
// creates these units with an ExploringModel, and any other object would break GetAction.
class ExploringSpendUnit : public SpendUnit {
public:
    using SpendUnit::SpendUnit;
    Ref<IAction> GetAction() override { return As<ExploringModel>(GetObject())->GetSpendAction(); }
};

// Buying what is missing starts nothing: the player presses the button again.
class ExploringPurchase : public PurchaseResourceDefaultImpl {
public:
    explicit ExploringPurchase(ExploringModel* object)
        : PurchaseResourceDefaultImpl(object->GetStartCosts(),
                                      Translate("ui_confirm_exploring_start", {{"object_name", object->GetName()}})),
          buttonText(object->actionName()) {}
    std::string purchaseButtonText() const override { return buttonText; }

private:
    const std::string buttonText;
};
}  // namespace

ExploringModel::~ExploringModel() = default;

const ExploringAttributes& ExploringModel::attributes() const {
    // The reached stage may have no attributes of this type, and then the definition's own are
    // used. UpdateRun compares the address of the result, so this has to return a reference to the
    // lasting data and not to a copy.
    auto* reached = As<ExploringAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<ExploringAttributes>();
}

std::string ExploringModel::actionName() const { return Translate(attributes().actionAlias); }
std::string ExploringModel::GetObjectContextImageUrl() const {
    return Library::Instance().GetFileUrl(attributes().contextImageFileId);
}
std::string ExploringModel::GetCloseStateImageUrl() const {
    return Library::Instance().GetFileUrl(attributes().closeStateImageFileId);
}
std::string ExploringModel::GetOpenStateImageUrl() const {
    return Library::Instance().GetFileUrl(attributes().openStateImageFileId);
}

// The server's records

void ExploringModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawExploringUserObjectData*>(&record);
    if (!own || !own->exploring) throw std::runtime_error("ExploringModel. Property exploring must be not null");
    UpdateRun(*own->exploring);
}

void ExploringModel::UpdateRun(const std::vector<Cost>& found, int workers, std::optional<int> timeLeft) {
    // Compares addresses, not contents. The emptied lists are filled again by GetStartCosts() and
    // GetRewards() at the next request. Costs drawn by the server are not dropped here; they stay
    // until a record brings others.
    if (std::exchange(shownAttributes, &attributes()) != &attributes()) {  // an upgrade has other costs and chances
        randomRewards.clear();
        startCosts.clear();
    }
    // GetTimer() and GetSkipPrice() use the timer behavior without a check, so a first record must
    // have come through here before they are called.
    if (!timerBehavior) timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    // Finds, workers and time all have to be set before the layers are refreshed, because isBusy()
    // and isFull() read them. Finds that arrive while two workers are out and the timer runs leave
    // the object busy; it counts as full once the timer no longer runs.
    rewards = CostData::CreateRewards(found);
    workersCount = workers;
    timerBehavior->UpdateTime(timeLeft);
    UpdateResultLayers();
    UpdateWorkPlaceLayers();
}

void ExploringModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    // There may be nothing to clear if no record has arrived yet.
    if (timerBehavior) timerBehavior->Clear();
}

// Its look

void ExploringModel::InitRenderer() { renderer = New<WorkObjectStateRenderer>(); }

GraphicStateData* ExploringModel::GetConstructedState() {
    auto& looks = attributes();
    // Full already excludes busy, so at most one of the two holds.
    return isFull() ? looks.fullState : isBusy() ? looks.busyState : looks.idleState;
}

void ExploringModel::UpdateResultLayers() {
    if (!isFull()) {
        UpdateBubble();
        return renderer->ClearDynamicLayerParams();
    }
    for (auto& reward : rewards)
        if (auto* resource = userData->resourcesHandler()->GetResource(reward.resourceId))
            renderer->SetDynamicLayerParams({resource->staticModel->atlasParams()});
    UpdateBubble();
    DispatchChangeStateEffectSignal(true);
}

void ExploringModel::UpdateWorkPlaceLayers() {
    // The cast relies on InitRenderer() and is not checked: a subclass that creates another
    // renderer must derive it from WorkObjectStateRenderer.
    auto& places = static_cast<WorkObjectStateRenderer&>(*renderer);
    if (!isBusy()) places.ClearWorkerCharacters();
    if (auto& workers = attributes().workersConfigData)
        places.SetWorkPlaceLayerParams(workerCapacity(), workers->workPlaceLayerParams);
}

Ref<WorkerGoal> ExploringModel::GetSpecifiedWorkerGoal() {
    auto& workers = workersConfigData();
    // An absent configuration or an empty animation name falls back to the animation of the
    // attributes; without a configuration the worker is not hidden.
    const bool named = workers && !workers->animation.empty();
    return New<FactoryWorkerGoal>(this, named ? workers->animation : attributes().animationStateAlias,
                                  workers && workers->hide);
}

bool ExploringModel::NeedToShowBuildupOrUpgradeBubble() const {
    const bool buildupAsks = GetNextBuildup() && GetNextBuildup()->show_bubble;
    // Waiting finds take the place of the buildup or upgrade bubble, unless the next buildup asks
    // for its bubble itself. Even then the base class has the last word.
    return (!isFull() || buildupAsks) && ObjectModel::NeedToShowBuildupOrUpgradeBubble();
}

void ExploringModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble() || NeedToShowBuildupOrUpgradeBubble()) ShowBubble();
    else HideBubble();
}

void ExploringModel::UpdateConstructedBubbleParams() {
    // A reference cast throws if the bubble is of another kind, so this object needs a bubble with
    // an icon.
    dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView).SetIcon(AssetsBase::GetSupportedBubbleIcons().IconLootBox);
}

// Costs and chances

void ExploringModel::UpdateCosts(Costs& kept, const std::vector<Cost>& drawn, const std::string& costTarget) {
    const auto costs = CostData::CreateCosts(drawn);
    if (costs.empty()) return;
    // New models replace the old ones together with any multiplier set on them. The assignment
    // comes before the signal so that listeners find the new costs.
    kept = userData->resourcesHandler()->CreateCostModels(costs, costTarget);
    changeCostsSignal.Invoke();
}

// Costs drawn by the server win over those of the definition, which are built once and kept until
// the attributes change. Callers get the shared models, not a copy.
const ExploringModel::Costs& ExploringModel::GetStartCosts() {
    if (!drawnStartCosts.empty()) return drawnStartCosts;
    if (startCosts.empty())
        startCosts =
            userData->resourcesHandler()->CreateCostModels(attributes().startCosts, CostTarget::EXPLORING_START);
    return startCosts;
}

ExploringModel::RandomRewards& ExploringModel::GetRewards() {
    if (randomRewards.empty())
        for (auto& reward : attributes().rewards) randomRewards.push_back(reward->CreateModel(userData->uiModel()));
    return randomRewards;
}

bool ExploringModel::isEnoughResourceToStart() {
    // Checks the models with the multiplier last set by UpdateCostAmount, so the number of chosen
    // workers has to be applied before this is asked.
    return userData->resourcesHandler()->CheckCostModels(GetStartCosts());
}

void ExploringModel::UpdateByWorkerAmount(int selectedWorkerCount) {
    UpdateCostAmount(selectedWorkerCount);
    UpdateRewardsProbability(selectedWorkerCount);
}

// Undoes a choice made in the window: costs go back to those for one worker, chances to the
// workers really sent. If 3 were chosen while 2 are out, the multipliers become 1 and 2.
void ExploringModel::ResetUpdateByWorkerAmount() {
    UpdateCostAmount(1);
    UpdateRewardsProbability(workersCount);
}

void ExploringModel::UpdateCostAmount(int count) {
    // With no worker chosen the price for one is shown, not zero.
    for (auto& cost : GetStartCosts()) cost->SetDeltaMultiplier(static_cast<float>(std::max(count, 1)));
}

void ExploringModel::UpdateRewardsProbability(int count) {
    for (auto& reward : GetRewards()) reward->probabilityMultiplier = count;
}

// What the player does with it

Ref<IEntityAction> ExploringModel::GetMainAction() { return isFull() ? GetUseAction() : GetShowWindowAction(); }
Ref<IEntityAction> ExploringModel::GetUseAction() {
    return New<ExploringUseAction>(this, userData, attributes().useCosts);
}
Ref<IEntityAction> ExploringModel::GetShowWindowAction() {
    return New<ExploringShowWindowAction>(this, userData, "exploring");
}
Ref<IEntityAction> ExploringModel::GetLongPressAction() {
    return movable() ? New<ShowEditingModePanelAction>(this, userData) : GetBusyHintAction();
}
Ref<IEntityAction> ExploringModel::GetBusyHintAction() { return New<ShowBusyTextNotificationAction>(this, userData); }

void ExploringModel::StartAction(const std::vector<int>& workerIds) {
    // Both the costs and cycleTime() are virtual, so for a broken object this checks, and offers
    // to complete, the repair instead of a run.
    if (isEnoughResourceToStart()) StartExploring(workerIds);
    else
        userData->resourcesHandler()->OpenPurchaseWindow(
            New<WorkPurchase>(New<ExploringPurchase>(this), workerIds, cycleTime()));
}

void ExploringModel::StartExploring(const std::vector<int>& workerIds) {
    New<ExploringStartAction>(this, userData, New<ExploringStartCommand>(this, workerIds))->Execute();
}

void ExploringModel::SkipExploring() {
    New<ExploringSkipAction>(this, userData, New<ExploringSkipCommand>(instanceId()))->Execute();
}

bool ExploringModel::internalRemovable() const {
    // The busy and full flags go to this call alone; the answer below comes from
    // internalMovable(), which refuses in both cases.
    TellWhyItStays(*this, isBusy(), isFull());
    return internalMovable();
}

// Leading the player here

std::vector<int> ExploringModel::GetProductionResourceIds() const {
    // These are the resources that may be found here by definition, whereas
    // FilledWithResourceIds() lists those that have been found and wait. There a resource appears
    // once for each find.
    std::vector<int> ids;
    for (auto* resource : attributes().rewardResources()) ids.push_back(resource->id);
    return ids;
}

std::vector<int> ExploringModel::FilledWithResourceIds() const {
    std::vector<int> ids;
    for (auto& reward : rewards) ids.push_back(reward.resourceId);
    return ids;
}

Ref<IAction> ExploringModel::GetShowOnMapAction(Ref<IAction> afterwards) {
    // Windows are left as part of showing the object on the map. The flag is true if nothing is to
    // follow, and otherwise the follow-up action is handed over.
    return New<LeaveWindowsAction>(
        userData->uiModel(),
        std::vector<Ref<IAction>>{New<ShowObjectOnMapAction>(this, !afterwards, afterwards.get()).get()});
}

Ref<IAction> ExploringModel::GetProductionAction(const std::vector<GameResource*>&) {
    Ref<IEntityAction> action = GetShowBuildWindowAction();
    // With finds waiting there is no window to open, so the action stays null and the object is
    // just shown.
    if (!action && !isFull()) action = GetShowWindowAction();
    return GetShowOnMapAction(action.get());
}

Ref<IAction> ExploringModel::GetSpendAction() {
    // The callback calls this method again, so that the action is chosen by the state at that
    // time. It holds a Ref to keep the object alive until then.
    if (!isOnActiveLocation())
        return GetShowLocationPopupAction([self = Ref(this)] { self->GetSpendAction()->Execute(); });
    Ref<IEntityAction> action = GetShowBuildWindowAction();
    if (!action) action = GetMainAction();
    // Anything but a window action becomes null here: finds are not collected on this path, the
    // player is just led to the object.
    return GetShowOnMapAction(As<ShowWindowAction>(action));
}

std::vector<Ref<SpendUnit>> ExploringModel::GetSpendUnits(int resourceId, int) {
    const int amount = SpendUnit::GetCostAmount(resourceId, GetStartCosts());
    std::vector<Ref<SpendUnit>> units;
    // One unit for each possible number of workers: an amount of 4 and a capacity of 3 give 4, 8
    // and 12. A resource that costs nothing here gives an empty list.
    for (int workers = 1; amount > 0 && workers <= workerCapacity(); ++workers)
        units.push_back(New<ExploringSpendUnit>(workers * amount, this));
    return units;
}
