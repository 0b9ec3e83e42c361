/*
 * Runs an order set, an object in the world with several customers' orders, one timer and a reward
 * for the whole. A server record enters through UpdateDomainProperties, which sets the timer and
 * the rewards, creates the order models or marks them completed, and then renews the bubble. An
 * open order listens to the amounts of its costs, has its card redrawn and asks the set for a
 * notification when it can first be served. Player choices leave as commands and actions, and
 * completion is read back from the record.
 */
#include "features/orders/OrderSetModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/orders/OrderActions.h"
#include "features/orders/OrderCommands.h"
#include "features/orders/OrderSetItems.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubble.h"
#include "world/windows/ObjectNotifications.h"

namespace {
// A customer can be served.
class OrderSetOrderNotificationModel : public ObjectGameNotificationModel {
public:
    explicit OrderSetOrderNotificationModel(OrderSetObjectModel* set) : ObjectGameNotificationModel(set) {
        notificationText = Translate("ui_order_set_order_ready_notification");
    }
    void ExecuteButtonAction() override {
        if (auto* set = As<OrderSetObjectModel>(static_cast<ObjectModel*>(target)))
            set->GetShowWindowAction()->Execute();
    }
};
}  // namespace

// An order

OrderSetOrderModel::OrderSetOrderModel(const RawOrderOrderSetResponse& data, OrderSetObjectModel* objectModel)
    : index(data.index), commentator(objectModel->GetOrderCommentator(data.commentator)), objectModel(objectModel) {
    // Run before the costs exist: an order that arrives completed gets neither costs nor listeners
    // nor rewards. Nobody can have joined changeStateSignal yet, so no card animates.
    UpdateCompleteState(data);
    if (completed) return;
    _costs = objectModel->CreateOrderCosts(data.costs);
    for (auto& cost : _costs) cost->changeAmountSignal().Add(this, &OrderSetOrderModel::OnChangeAmount);
    // An order that can be served from the start counts as notified, so the notice comes only when
    // an amount grows from too little to enough.
    notified = objectModel->IsEnoughResource(_costs);
    rewards = objectModel->CreateOrderRewards(data.rewards);
}
OrderSetOrderModel::~OrderSetOrderModel() = default;

bool OrderSetOrderModel::IsEnableToComplete() const {
    return !isProcessing() && !completed && objectModel->IsEnoughResource(_costs);
}

void OrderSetOrderModel::HandleComplete() {
    if (isProcessing() || completed || objectModel->isProcessing()) return;
    if (!objectModel->IsEnoughResource(_costs))
        return objectModel->userData->resourcesHandler()->OpenPurchaseWindow(this);
    objectModel->CompleteOrder(index);
}

void OrderSetOrderModel::Update(const RawOrderOrderSetResponse& data) { UpdateCompleteState(data); }

void OrderSetOrderModel::UpdateCompleteState(const RawOrderOrderSetResponse& data) {
    // Completion is one way: a later record cannot reopen the order, and the signal goes out once
    // at most.
    if (completed) return;
    completed = data.completed;
    if (!completed) return;
    // A change of amount would otherwise send RefreshSignal and redraw the card in the middle of
    // its completion animation.
    ClearCosts();
    changeStateSignal.Invoke();
}

void OrderSetOrderModel::ClearCosts() {
    for (auto& cost : std::exchange(_costs, {}))
        cost->changeAmountSignal().Remove(this, &OrderSetOrderModel::OnChangeAmount);
}

void OrderSetOrderModel::Clear() {
    // Whoever still holds a Ref learns from isOver that the order has left the set.
    _isGone = true;
    ClearCosts();
    changeStateSignal.RemoveAll();
    commentator = nullptr;
}

// A cleared order is over; a completed one still in the set is not, whatever the timer says; an
// open one is over once the set's timer is due. GetTimer uses timerBehavior, so Prepare must have
// run.
bool OrderSetOrderModel::isOver() const { return _isGone || (!completed && objectModel->GetTimer()->due); }

void OrderSetOrderModel::OnChangeAmount(int) {
    RefreshSignal.Invoke();
    // The card is refreshed on each change, but the notice goes out once. In a set that is not
    // active, notified stays false, so a later change can still raise it.
    if (completed || notified || !objectModel->IsEnoughResource(_costs) || !objectModel->isActiveState()) return;
    notified = true;
    objectModel->UpdateOrderNotification();
}

std::string OrderSetOrderModel::purchaseDescription() const { return Translate("ui_buy_resource_order_set"); }
std::string OrderSetOrderModel::iconUrl() const { return objectModel->iconUrl(); }

static void NeedType(const std::string& wanted, const std::string& itemType) {
    if (itemType != wanted) throw std::invalid_argument("no item of the type " + itemType);
}

std::string OrderSetOrderModel::ItemTemplate(const std::string& itemType) {
    NeedType("order_set_order_item", itemType);
    return "Prefabs/Items/OrderSet/OrderSetOrderItem";
}

// The set

OrderSetObjectModel::~OrderSetObjectModel() = default;

OrderSetAttributes& OrderSetObjectModel::attributes() const {
    // The object's own attributes win; without them, those of its static model serve.
    auto* reached = As<OrderSetAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<OrderSetAttributes>();
}

void OrderSetObjectModel::Prepare() {
    // Runs at each record, and timerBehavior marks that the work is done, so the signal is joined
    // once. Without userData nothing is made and a later call tries again.
    if (timerBehavior || !userData) return;
    timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    auto* modifiers = userData->modifiersHandler();
    modifierController = New<EntityModifiersController>(modifiers, this);
    if (modifiers) modifiers->ModifiersInitSignal().Add(this, &OrderSetObjectModel::OnModifiersInit);
    modifierController->InitEntityModifiers();
}

void OrderSetObjectModel::AfterLastBuildup() {
    if (modifierController) modifierController->InitEntityModifiers();  // none fitted while it was built
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->panelModel->CheckQuickAccessButtonVisibility();
}

void OrderSetObjectModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    if (timerBehavior) timerBehavior->Clear();
    if (modifierController) modifierController->Clear();
    ClearOrders();
}

void OrderSetObjectModel::ClearSpecifiedSignals() {
    FakeWorkTargetModel::ClearSpecifiedSignals();
    modifierChangeSignal.RemoveAll();
    messageSignal.RemoveAll();
}

void OrderSetObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawOrderSetUserObjectData*>(&record);
    // The pointer cast gives null for a record of another class, so that case and a missing
    // order_set end in the same error.
    if (!own || !own->order_set) throw std::runtime_error("OrderSetModel. Property order_set must be not null");
    Prepare();
    if (!userData) return;
    auto& data = *own->order_set;
    timerType = data.timer_type;
    // Timer and rewards come before the bubble is renewed, since isFullState looks at the timer
    // and the bubble's icon follows from it.
    timerBehavior->UpdateTime(data.time_left);
    rewards = userData->resourcesHandler()->CreateMergedCostModel(data.rewards);
    coinsReward = nullptr;
    // Takes the first reward in the basic resource; without one, coinsReward stays null.
    for (auto& reward : rewards)
        if (!coinsReward && reward->resourceId() == Library::Instance().config->basicResourceId) coinsReward = reward;
    UpdateOrders(data);
    UpdateBubble();
}

// While the next customers are awaited, the record tells what they will want.
void OrderSetObjectModel::UpdateOrders(const RawOrderSetResponse& data) {
    ordersCount = data.order_count.value_or(0);
    completeOrdersCount = data.complete_order_count.value_or(0);
    // An empty set or a waiting one is built anew from the record. An active one keeps its models,
    // so that cards bound to them stay valid and only completion is taken over. In any other state
    // the orders there are left alone.
    if (orders.empty() || isWaitState()) {
        ClearOrders();
        for (auto& order : data.orders) orders.push_back(New<OrderSetOrderModel>(order, this));
    }
    if (isActiveState())
        for (auto& order : data.orders) {
            if (auto* known = GetOrderByIndex(order.index)) known->Update(order);
            else Logger::LogError("[order set]. Enable to update order. Order model not found");
        }
    if (isWaitState()) CreateNextOrders();
}

void OrderSetObjectModel::ClearOrders() {
    for (auto& order : std::exchange(orders, {})) order->Clear();
    nextOrders.clear();
}

void OrderSetObjectModel::CreateNextOrders() {
    for (auto& order : orders) {
        if (static_cast<int>(nextOrders.size()) == nextOrdersAmount()) return;
        // A resource is listed once, by the first cost that asks for it: with orders for A and B,
        // then B and C, the second B is passed over. The cost models are shared with the orders,
        // not copied.
        for (auto& cost : order->costs())
            if (std::ranges::none_of(nextOrders, [&](auto& known) { return known->resource == cost->resource; }))
                nextOrders.push_back(cost);
    }
}

// Its state

bool OrderSetObjectModel::isFullState() const {
    return timerBehavior && !timerBehavior->running() && hasReward() && !isProcessing();
}
bool OrderSetObjectModel::HasReadyOrdersToComplete() const {
    return std::ranges::any_of(orders, [](auto& order) { return order->IsEnableToComplete(); });
}
int OrderSetObjectModel::skipPrice() const { return timerBehavior->GetSkipPrice(); }
BaseTimer* OrderSetObjectModel::GetTimer() const { return timerBehavior->GetTimer(); }
GraphicStateData* OrderSetObjectModel::GetConstructedState() {
    // Full is tested before waiting, so a set whose reward can be collected is drawn full even if
    // isWaitState holds too.
    return isFullState() ? attributes().stateFull : isWaitState() ? attributes().stateWait : attributes().stateActive;
}

bool OrderSetObjectModel::NeedToShowConstructedBubble() const {
    return FakeWorkTargetModel::NeedToShowConstructedBubble() && HasCompleteNotification();
}
void OrderSetObjectModel::UpdateConstructedBubbleState() {
    // Building and upgrading have a bubble too, so it is hidden only when they do not need it.
    if (NeedToShowConstructedBubble()) ShowBubble();
    else if (isConstructed() && !NeedToShowBuildupOrUpgradeBubble()) HideBubble();
}
void OrderSetObjectModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    // A reference cast: a bubble without an icon throws std::bad_cast here instead of being passed
    // over.
    auto& bubble = dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView);
    if (HasCompleteNotification()) bubble.SetIcon(isFullState() ? icons.IconLootBox : icons.IconExclamationBlue);
}

bool OrderSetObjectModel::internalRemovable() const {
    // Asked first and apart, because && would skip the base in a set that is not waiting. The
    // query is not silent: for a full set it shows the player a notification, so it should not be
    // called just to look.
    const bool idle = FakeWorkTargetModel::internalRemovable();
    if (isFullState()) ShowObjectNotification(Translate("ui_notification_remove_is_full"));
    return isWaitState() && idle;
}

OrderCommentatorData* OrderSetObjectModel::GetOrderCommentator(int index) const {
    auto& known = attributes().orderCommentators;
    // The index comes from the record. Out of range it gives null, and the card then loads no
    // picture.
    if (index >= 0 && index < static_cast<int>(known.size())) return known[static_cast<size_t>(index)];
    Logger::LogError("[order set] " + GetDebugInfo() + " has no order commentator " + std::to_string(index));
    return nullptr;
}

OrderSetOrderModel* OrderSetObjectModel::GetOrderByIndex(int index) const {
    auto found = std::ranges::find(orders, index, [](auto& order) { return order->index; });
    return found == orders.end() ? nullptr : found->get();
}

OrderSetObjectModel::Costs OrderSetObjectModel::CreateOrderCosts(const std::vector<Cost>& data) const {
    return userData->resourcesHandler()->CreateCostModels(CostData::CreateCosts(data), CostTarget::ORDER_SET_ORDER);
}
OrderSetObjectModel::Costs OrderSetObjectModel::CreateOrderRewards(const std::vector<Cost>& data) const {
    return userData->resourcesHandler()->CreateCostModels(CostData::CreateRewards(data), "");
}
bool OrderSetObjectModel::IsEnoughResource(const Costs& costs) const {
    return userData->resourcesHandler()->CheckCostModels(costs);
}

const std::vector<Ref<GameResource>>& OrderSetObjectModel::GetRandomResources() {
    // A list that is set but empty is a valid result, so ids that are not found are logged once
    // and not looked up at each call.
    if (randoms) return *randoms;
    randoms.emplace();
    for (int id : attributes().randomResourceIds) {
        if (GameResource* resource = userData->resourcesHandler()->GetResource(id)) randoms->emplace_back(resource);
        else Logger::LogError("[order set] random resource " + std::to_string(id) + " not found");
    }
    return *randoms;
}

// What the player does

void OrderSetObjectModel::CompleteOrder(int index) {
    // Has no checks of its own; HandleComplete makes them. The order is not marked here, as
    // UpdateCompleteState takes that from the record.
    userData->SendCommand(New<OrderSetOrderCompleteCommand>(this, index));
    auto* locations = userData->locationHandler();
    if (locations && attributes().fakeGoalsConfig)
        locations->CreateFakeCharacterGoal("order_complete", attributes().fakeGoalsConfig, this);
}

void OrderSetObjectModel::CompleteSet() {
    if (!isProcessing()) New<OrderSetCompleteAction>(this, userData)->Execute();
}
void OrderSetObjectModel::Skip() {
    if (!isProcessing()) New<OrderSetSkipAction>(this, userData)->Execute();
}

Ref<IEntityAction> OrderSetObjectModel::GetRewardAction() { return New<OrderSetUseAction>(this, userData); }
Ref<IEntityAction> OrderSetObjectModel::GetShowWindowAction() { return New<OrderSetShowWindowAction>(this, userData); }

void OrderSetObjectModel::UpdateOrderNotification() {
    // On a visit the bubble and the state change are left out along with the notice.
    if (userData->locationHandler()->isVisiting()) return;
    // Made at the first notice and used again, so several ready orders share one notification.
    if (!orderNotificationModel) orderNotificationModel = New<OrderSetOrderNotificationModel>(this);
    if (auto* ui = userData->uiModel()) ui->ShowGameNotification(orderNotificationModel);
    UpdateBubble();
    DispatchChangeStateSignal();
}

// Its modifier

void OrderSetObjectModel::OnModifiersInit() {
    BaseModifierStrategy* strategy = userData->modifiersHandler()->GetStrategy(ModifierType::ORDER_SET_RANDOM);
    randomModifier = modifierController->GetOptimalModifier(strategy);
    randomProbabilityBonus = modifierController->GetModifiersValue(strategy);
}

void OrderSetObjectModel::OnModifierChange(const std::string&) {
    // OnModifiersInit uses the controller unchecked, and before Prepare there is none. The signal
    // goes last so that listeners read the new bonus.
    if (!modifierController) return;
    OnModifiersInit();
    modifierChangeSignal.Invoke();
}

// Its card

BaseRenderableItem* OrderSetObjectModel::Render(const std::string& itemType) { return ReRender(itemType, nullptr); }
// A card passed in is not reused: Render and ReRender both make a new one.
BaseRenderableItem* OrderSetObjectModel::ReRender(const std::string& itemType, BaseRenderableItem*) {
    NeedType("object-card-item", itemType);
    auto* card = PrefabUtil::GetPrefabInstance<ObjectCardItem>("Prefabs/Items/ObjectCardItem");
    card->Init(this, userData);
    return card;
}
std::string OrderSetObjectModel::GetViewType(const std::string& itemType) {
    NeedType("object-card-item", itemType);
    return "ObjectCardItem";
}

bool OrderSetObjectModel::IsModifiedBy(const ModifierModel& modifier) const {
    // A set still being built takes no modifier; AfterLastBuildup fits them when the building is
    // done.
    return modifier.Type() == ModifierType::ORDER_SET_RANDOM && isConstructed();
}
