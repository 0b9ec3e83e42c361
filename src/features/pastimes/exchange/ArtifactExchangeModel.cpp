/*
 * Holds the state of an object that exchanges goods for a target resource, and turns it into
 * actions, graphics and a bubble. A record sets the slot, the resource, the amount and the timer,
 * and from these isBusy and isFull are worked out anew at every call. The controller holds the
 * offer and the slots; its start and skip signals become actions here. A full object is collected
 * by its main action, otherwise that action opens the window.
 */
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "app/base/IUserData.h"
#include "data/graphics/GraphicStates.h"
#include "features/hud/actions/GoToActions.h"
#include "features/pastimes/exchange/ExchangeActions.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectOperations.h"
#include "world/entities/ObjectTimers.h"
#include "world/renderers/ObjectBubble.h"
#include "world/windows/ObjectNotifications.h"

namespace {
class ArtifactExchangeSpendUnit : public SpendUnit {
public:
    using SpendUnit::SpendUnit;
    // The empty list opens the window with no target chosen: the resource looked for is one to be
    // given here, not one to be received.
    Ref<IAction> GetAction() override { return As<ArtifactExchangeModel>(GetObject())->GetProductionAction({}); }
};
}  // namespace

const ArtifactExchangeAttributes& ArtifactExchangeModel::attributes() const {
    // The object's own attributes win if they are of this type, otherwise those of the static
    // model serve. The address of the result matters too, as CreateController compares it.
    auto* reached = As<ArtifactExchangeAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<ArtifactExchangeAttributes>();
}

void ArtifactExchangeModel::AfterNew() {
    // Timer and controller must exist before the base AfterNew: isBusy, isFull and the record
    // handling use them without a null check.
    _timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    GetTimer()->triggerSignal.Add(this, &ArtifactExchangeModel::OnTimerTrigger);
    CreateController();
    FakeWorkTargetModel::AfterNew();
}

// The next level has another offer.
void ArtifactExchangeModel::CreateController() {
    // Compared by address. While the attributes are the same object the controller stays, and with
    // it the subscriptions of an open window.
    if (controllerAttributes == &attributes()) return;
    controllerAttributes = &attributes();
    if (exchangeController) exchangeController->Dispose();
    exchangeController = New<ExchangeController>(this);
    exchangeController->StartSignal.Add(this, &ArtifactExchangeModel::Start);
    exchangeController->SkipSignal.Add(this, &ArtifactExchangeModel::Skip);
}

void ArtifactExchangeModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    _timerBehavior->Clear();
}

void ArtifactExchangeModel::ClearSpecifiedSignals() {
    FakeWorkTargetModel::ClearSpecifiedSignals();
    exchangeController->Dispose();
}

// The time comes last: one that is over fires at once.
void ArtifactExchangeModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawArtifactExchangeData*>(&record);
    // A record without the exchange part leaves the slot, the resource, the amount and the timer
    // as they were.
    if (!own || !own->artifact_exchange) return Logger::LogWarn("Artifact exchange data not found!");
    // Comes before the slot is looked up, because the slot id is an index into the targets of the
    // current attributes.
    CreateController();
    _slotId = own->artifact_exchange->slot_id;
    // Null when no slot is set or the controller has no such target; the object then counts as
    // neither busy nor full.
    resource = GetActiveTargetResource() ? GetActiveTargetResource()->resource.get() : nullptr;
    resourceAmount = own->artifact_exchange->resource_amount.value_or(0);
    exchangeController->ClearSlots();
    _timerBehavior->UpdateTime(own->artifact_exchange->time_left);
    UpdateBubble();
}

TargetResourceModel* ArtifactExchangeModel::GetActiveTargetResource() const {
    return _slotId ? exchangeController->GetTargetResourceBySlotIndex(*_slotId) : nullptr;
}

GraphicStateData* ArtifactExchangeModel::GetConstructedState() {
    return isBusy() ? attributes().stateBusy : isFull() ? attributes().stateFull : attributes().stateIdle;
}

bool ArtifactExchangeModel::internalRemovable() const {
    // This call is for the explanation; the answer is the same as for moving.
    TellWhyItStays(*this, isBusy() || engaged(), isFull());
    return internalMovable();
}

// What the player does with it

Ref<ArtifactExchangeWindowModel> ArtifactExchangeModel::CreateWindowModel() {
    return New<ArtifactExchangeWindowModel>(this, layout()->GetWindowType());
}

Ref<IEntityAction> ArtifactExchangeModel::GetMainAction() {
    if (isFull()) return GetUseAction();
    // CreateWindowModel uses the layout unchecked, so an object without one gets no window action.
    if (!layout()) return {};
    return New<ArtifactExchangeShowWindowAction>(this, userData);
}

Ref<IEntityAction> ArtifactExchangeModel::GetUseAction() {
    auto action = New<ObjectUseAction>(this, userData, attributes().usageCosts);
    action->SetUseReward(resource, resourceAmount);
    return action;
}

void ArtifactExchangeModel::Start(const std::vector<Cost>& costs) {
    // Built before the question is asked, so it carries the costs and the target of that moment.
    // The lambda holds it until the player confirms.
    auto action = New<ArtifactExchangeStartAction>(this, userData, costs, exchangeController->activeTargetResource());
    if (IsEnoughTimeForWork(attributes().exchangeTime)) return action->Execute();
    ConfirmActivation([action] { action->Execute(); });
}

void ArtifactExchangeModel::Skip() { New<ArtifactExchangeSkipAction>(this, userData)->Execute(); }

void ArtifactExchangeModel::OnTimerTrigger() {
    // Needs the resource, which UpdateDomainProperties therefore sets before the time.
    if (resource) Analytics().ArtifactExchange(libraryId(), resource->instanceId());
}

// For those who look for a resource

std::vector<int> ArtifactExchangeModel::GetProductionResourceIds() const {
    std::vector<int> ids;
    // Lists what the attributes offer, whether or not a target is locked at present.
    for (auto& target : attributes().targetResources) ids.push_back(target.resource_id);
    return ids;
}

std::vector<int> ArtifactExchangeModel::FilledWithResourceIds() const {
    // At most one id, and it is given while the exchange still runs as well as when it is done.
    return resource ? std::vector{resource->instanceId()} : std::vector<int>();
}

Ref<IAction> ArtifactExchangeModel::GetProductionAction(const std::vector<GameResource*>& resources) {
    // An object that is being built or is busy has no main action here and is just shown on the
    // map.
    const Ref<IEntityAction> main =
        isConstructed() && !isUnderConstruction() && !isBusy() ? GetMainAction() : Ref<IEntityAction>();
    // Null for a full object too, whose main action is to collect. The product isn't collected
    // from here; the player is led to the object.
    auto* showWindow = As<ArtifactExchangeShowWindowAction>(main);
    if (showWindow && !resources.empty()) showWindow->SetTargetResource(resources.front());
    return New<LeaveWindowsAction>(
        userData->uiModel(),
        std::vector<Ref<IAction>>{New<ShowObjectOnMapAction>(this, !showWindow).get(), showWindow});
}

std::vector<Ref<SpendUnit>> ArtifactExchangeModel::GetSpendUnits(int resourceId, int spendAmount) {
    // One unit with the whole amount is returned, even if several costs name the resource.
    if (std::ranges::count(attributes().exchangeCosts, resourceId, &CostData::resourceId) == 0) return {};
    return {New<ArtifactExchangeSpendUnit>(spendAmount, this)};
}

// The bubble

ObjectBubble* ArtifactExchangeModel::CreateConstructedBubbleInstance() {
    return ObjectBubbleFactory::CreateBubbleWithIcons();
}

void ArtifactExchangeModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble()) ShowBubble();
    else if (!NeedToShowBuildupOrUpgradeBubble()) HideBubble();
}

void ArtifactExchangeModel::UpdateConstructedBubbleParams() {
    // The cast to a reference throws if the bubble is of another kind, so this relies on
    // CreateConstructedBubbleInstance making one with icons.
    if (resource) dynamic_cast<ObjectBubbleWithIcons&>(*bubbleView).SetIconsUrls({resource->iconUrl()}).Forget();
}
