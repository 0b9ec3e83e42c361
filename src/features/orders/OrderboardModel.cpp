/*
 * Runs an order board: its slots, its bonus, its modifier and the ways that lead the player to it.
 * Server records enter through UpdateDomainProperties, which creates the order controller on first
 * use, hands it the slots and then tells renderer and listeners. The controller reports the
 * player's choices back through the listeners set in Prepare, and these become actions. A bonus
 * sets _isBonusProcessStarted, which in OrderboardModel holds back state changes until
 * OnBonusComplete releases them, so a bonus that has begun must end there.
 */
#include "features/orders/OrderboardModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/panels/PanelActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/orders/OrderActions.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderboardQuickAccessItem.h"
#include "features/seasons/SeasonNames.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/StateRendererKinds.h"

namespace {
// An order can be delivered.
class OrderboardReadyNotificationModel : public GameNotificationModel {
public:
    // The notification points to its board weakly, while the board keeps the notification through
    // readyNotificationModel. Neither therefore keeps the other alive for good.
    explicit OrderboardReadyNotificationModel(BaseOrderboardModel* board) : board(board) {
        notificationText = Translate("ui_notification_order_ready");
        iconUrl = board->iconUrl();
    }
    void ExecuteButtonAction() override {
        if (!board) return;
        // The main action runs only if it opens a window. If the board's main action is of another
        // kind at that moment, the button does nothing.
        if (auto action = board->GetMainAction(); As<ShowWindowAction>(action)) action->Execute();
    }
    bool SaysTheSame(const GameNotificationModel& other) const override {  // for whichever board
        return notificationText == other.notificationText;
    }

private:
    const Weak<BaseOrderboardModel> board;
};
}  // namespace

BaseOrderboardModel::~BaseOrderboardModel() = default;

BaseOrderboardAttributes& BaseOrderboardModel::orderboardAttributes() const {
    // The attributes held by the object itself go first. If there are none, or they are of another
    // kind, those of the static model stand in.
    auto* reached = As<BaseOrderboardAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<BaseOrderboardAttributes>();
}

// Its parts

void BaseOrderboardModel::InitRenderer() { renderer = New<OrderboardStateRenderer>(); }

// Builds the controller once and does nothing while userData is missing, so a later record can try
// again. User data that offers no order controller gets a VisitOrderController.
void BaseOrderboardModel::Prepare() {
    if (_orderController || !userData) return;
    _orderController = userData->CreateOrderController();
    if (!_orderController) _orderController = New<VisitOrderController>();
    _orderController->SetObjectModel(this);
    _orderController->InitSlots(StaticAs<SlottedObjectData>().CreateLockSlotList());
    _orderController->SetListeners({[this](int slot, Vec2 point) { SendComplete(slot, point); },
                                    [this](int slot) { SendCancel(slot); }, [this](int slot) { SendSkip(slot); }});
    skipCompleteSignal.Add(this, &BaseOrderboardModel::OnSkipComplete);
    // The renderer gets the controller in this one call, so InitRenderer has to have run before.
    if (auto* layers = As<OrderboardStateRenderer>(renderer)) layers->SetOrderController(_orderController);
}

void BaseOrderboardModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    if (_orderController) _orderController->Clear();
}

void BaseOrderboardModel::ClearSpecifiedSignals() {
    FakeWorkTargetModel::ClearSpecifiedSignals();
    bonusSignal.RemoveAll();
    messageSignal.RemoveAll();
    updateNotificationSignal.RemoveAll();
}

// The server's records

void BaseOrderboardModel::UpdateDomainProperties(const RawUserObjectData& record) {
    // Must come before the slots are read: without a controller UpdateOrderboardProperties drops
    // them and returns.
    Prepare();
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawOrderboardUserObjectData*>(&record);
    // A record of another type, or one without an orderboard part, ends up as null here and makes
    // the next call throw.
    UpdateOrderboardProperties(own && own->orderboard ? &*own->orderboard : nullptr);
    if (auto* layers = As<OrderboardStateRenderer>(renderer)) layers->UpdateOrderboardLayers();
    updateNotificationSignal.Invoke();
}

void BaseOrderboardModel::UpdateOrderboardProperties(const RawOrderboardLocationData* data) {
    if (!data) throw std::runtime_error("Orderboard. Property " + type() + " must be not null");
    if (data->slots.empty() || !_orderController) return;
    // A failure in the slots is logged and goes no further, so the bonus flag and the cooldown
    // message below are still handled.
    try {
        _orderController->UpdateSlots(data->slots, upgradeIndex);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[orderboard] update orders error.") + error.what());
    }
    // The flag is only ever raised here. A later record without a bonus doesn't lower it, as the
    // earlier bonus may still be on its way to the player; OnBonusComplete does that.
    _isBonusProcessStarted |= data->hasBonus.value_or(false);
    if (_isBonusProcessStarted) return;
    // A board that stays active says nothing new. Going from cooldown to active sends
    // NOT_ALL_COOLDOWN once, while a board without an active slot sends ALL_COOLDOWN with each
    // record that gets this far.
    const bool active = _orderController->hasActiveSlot();
    if (active && activeState) return;
    activeState = active;
    messageSignal.Invoke(active ? OrderboardMessages::NOT_ALL_COOLDOWN : OrderboardMessages::ALL_COOLDOWN);
}

// What the player does with an order

void BaseOrderboardModel::SendComplete(int, Vec2) { messageSignal.Invoke(OrderboardMessages::COMPLETE); }

// A visit needs both a location handler and a fakeGoalsConfig in the attributes; if either is
// missing, no visitor comes.
void BaseOrderboardModel::CreateVisit() {
    auto* locations = userData->locationHandler();
    if (locations && orderboardAttributes().fakeGoalsConfig)
        locations->CreateFakeCharacterGoal("order_complete", orderboardAttributes().fakeGoalsConfig, this);
}

void BaseOrderboardModel::SendCancel(int slotIndex) {
    New<OrderCancelAction>(this, userData, slotIndex)->Execute();
    messageSignal.Invoke(OrderboardMessages::CANCEL);
}

// The bonus

void BaseOrderboardModel::BonusProcess(const std::vector<Cost>& bonus) {
    messageSignal.Invoke(OrderboardMessages::BONUS);
    orderboardBonus.insert(orderboardBonus.end(), bonus.begin(), bonus.end());  // the last one may still be in the air
    // Listeners get this bonus alone, while orderboardBonus holds the sum. If a bonus with 1 entry
    // follows one with 2 before UpdateBonus runs, the signal carries 1 entry and DropWindowLoot
    // later gets 3.
    bonusSignal.Invoke(userData->resourcesHandler()->CreateCostModels(CostData::CreateRewards(bonus), ""), this);
}

void BaseOrderboardModel::UpdateBonus() {
    // The list is emptied as it is handed over, so a second call can't drop the same bonus again.
    // If a loot window opens, the bonus ends when it closes, otherwise at once.
    auto window = userData->resourcesHandler()->DropWindowLoot(std::exchange(orderboardBonus, {}));
    if (window) window->closeSignal.Add(this, &BaseOrderboardModel::OnBonusComplete, 0, true);
    else OnBonusComplete();
}

void BaseOrderboardModel::OnBonusComplete() {
    // The flag must fall before the signal is sent, because
    // OrderboardModel::DispatchChangeStateSignal stays silent while it is up.
    _isBonusProcessStarted = false;
    DispatchChangeStateSignal();
}

// An order is ready

GameNotificationModel* BaseOrderboardModel::GetReadyNotificationModel() {
    // Made on first use and kept, so repeated notices share one model.
    if (!readyNotificationModel) readyNotificationModel = New<OrderboardReadyNotificationModel>(this);
    return readyNotificationModel;
}
void BaseOrderboardModel::NotifyReadyToComplete() {
    if (auto* ui = userData->uiModel()) ui->ShowGameNotification(GetReadyNotificationModel());
}

// Leading the player here

Ref<IEntityAction> BaseOrderboardModel::GetLongPressAction() { return New<ShowEditingModePanelAction>(this, userData); }

// Lists showing the board on the map first and then the target. The target may be null, in which
// case the board is just shown.
Ref<IAction> BaseOrderboardModel::LeadHere(IAction* target, bool showPointerArrow) {
    return New<LeaveWindowsAction>(
        userData->uiModel(), std::vector<Ref<IAction>>{New<ShowObjectOnMapAction>(this, showPointerArrow), target});
}

// Tries the build window, then the main action, and keeps the result only if it opens a window.
// Otherwise no action follows and the arrow points at the board.
Ref<IAction> BaseOrderboardModel::GetProductionAction(const std::vector<GameResource*>&) {
    Ref<IEntityAction> target = GetShowBuildWindowAction();
    if (!As<ShowWindowAction>(target)) target = GetMainAction();
    if (!As<ShowWindowAction>(target)) target = nullptr;
    return LeadHere(target, !target);
}

// Differs from GetProductionAction in two ways. The main action is asked only if there is no build
// action at all, and an action that opens no window is kept and run, with the arrow shown as well.
Ref<IAction> BaseOrderboardModel::GetSpendAction(const std::vector<GameResource*>&) {
    Ref<IEntityAction> target = GetShowBuildWindowAction();
    if (!target) target = GetMainAction();
    if (As<PhaseOrderboardShowWindowAction>(target)) target = nullptr;  // it is only pointed out
    return LeadHere(target, !As<ShowWindowAction>(target));
}

// The plain board

OrderboardModel::~OrderboardModel() = default;

void OrderboardModel::Prepare() {
    // The check is repeated from the base class, whose own early return would not stop the lines
    // below from building the timer and the modifier controller again with each record.
    if (_orderController || !userData) return;
    BaseOrderboardModel::Prepare();
    _orderBonusTimeBehaviour = New<ObjectTimerBehavior>(this, userData->timerController());
    auto* modifiers = userData->modifiersHandler();
    _modifierController = New<EntityModifiersController>(modifiers, this);
    if (modifiers) modifiers->ModifiersInitSignal().Add(this, &OrderboardModel::OnModifiersInit);
    _modifierController->InitEntityModifiers();
}

void OrderboardModel::AfterRemove() {
    BaseOrderboardModel::AfterRemove();
    CheckQuickAccessButton();
}

// IsModifiedBy refuses modifiers until the board is constructed, which is why they are gone
// through again at this point.
void OrderboardModel::OnLastBuildupComplete() {
    BaseOrderboardModel::OnLastBuildupComplete();
    if (_modifierController) _modifierController->InitEntityModifiers();  // none fitted while it was built
    CheckQuickAccessButton();
}

void OrderboardModel::CheckQuickAccessButton() const {
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->panelModel->CheckQuickAccessButtonVisibility();
}

// The null checks matter because the board may be cleared before a record has made Prepare create
// these parts.
void OrderboardModel::ClearBehaviors() {
    if (_orderBonusTimeBehaviour) _orderBonusTimeBehaviour->Clear();
    if (_modifierController) _modifierController->Clear();
    BaseOrderboardModel::ClearBehaviors();
}

void OrderboardModel::ClearSpecifiedSignals() {
    BaseOrderboardModel::ClearSpecifiedSignals();
    ModifierChangeSignal.RemoveAll();
}

void OrderboardModel::UpdateDomainProperties(const RawUserObjectData& record) {
    BaseOrderboardModel::UpdateDomainProperties(record);
    // The bubble comes last because its icon depends on the slots that the base class has just
    // updated.
    UpdateBubble();
}

void OrderboardModel::UpdateOrderboardProperties(const RawOrderboardLocationData* data) {
    // The base class goes first because it throws on null, so data can be read without a check
    // afterwards. It may also return early on empty slots, and the order count and bonus time are
    // still updated then.
    BaseOrderboardModel::UpdateOrderboardProperties(data);
    orderCount = data->bonus_orders_amount.value_or(0);
    if (_orderBonusTimeBehaviour) _orderBonusTimeBehaviour->UpdateTime(data->time_left);
}

OrderboardModel::CostModels OrderboardModel::bonusRewards() const {
    return userData->resourcesHandler()->CreateCostModels(attributes().bonusRewards, "");
}
std::string OrderboardModel::rewardHolderImageUrl() const {
    return Library::Instance().GetFileUrl(attributes().rewardHolderFileId);
}
std::vector<int> OrderboardModel::GetProductionResourceIds() const {
    return {baseRewardResourceId(), Library::Instance().config->experienceResourceId};
}

// Its state

bool OrderboardModel::isBusy() const { return _orderController && _orderController->hasActiveSlot(); }
GraphicStateData* OrderboardModel::GetConstructedState() {
    return !_orderController || isBusy() ? attributes().stateIdle : attributes().stateBusy;
}
// Changes during a bonus are swallowed, not queued. OnBonusComplete sends one signal at the end,
// and listeners then read the current state.
void OrderboardModel::DispatchChangeStateSignal() {
    if (!isBonusProcessStarted()) BaseOrderboardModel::DispatchChangeStateSignal();
}

void OrderboardModel::ShowProcessing() {
    BaseOrderboardModel::ShowProcessing();
    // Switches the orders off while a command is pending and on again when ShowProcessing is
    // called after it has ended.
    if (_orderController) _orderController->SetEnabled(!isProcessing());
}

bool OrderboardModel::HasCompleteNotification() const {
    return _orderController && _orderController->hasReadyToCompleteOrder();
}
bool OrderboardModel::NeedToShowBuildupOrUpgradeBubble() const {
    // The upgrade bubble gives way only if an order is ready and a slot is active; otherwise the
    // base class decides.
    return !(HasCompleteNotification() && isBusy()) && BaseOrderboardModel::NeedToShowBuildupOrUpgradeBubble();
}
void OrderboardModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble()) ShowBubble();
}

void OrderboardModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    // bubbleView must exist and be an ObjectBubbleWithIcon, as the cast to a reference throws
    // std::bad_cast on another type. A ready order wins over an active slot, and the cooldown icon
    // is what remains.
    dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView)
        .SetIcon(HasCompleteNotification() ? icons.IconCheckmark
                 : isBusy()                ? icons.IconExclamationBlue
                                           : icons.IconCooldown);
}

// What the player does with it

Ref<IEntityAction> OrderboardModel::GetShowWindowAction() { return New<OrderboardShowWindowAction>(this, userData); }

// The commentator message goes out first, then the command, then the visitor is asked for.
void OrderboardModel::SendComplete(int slotIndex, Vec2 notificationPosition) {
    BaseOrderboardModel::SendComplete(slotIndex, notificationPosition);
    New<OrderCompleteAction>(this, userData, slotIndex, notificationPosition)->Execute();
    CreateVisit();
}

void OrderboardModel::BonusProcess(const std::vector<Cost>& bonus) {
    BaseOrderboardModel::BonusProcess(bonus);
    // With a listener, finishing the bonus is left to it, for instance after an animation. Without
    // one nobody else would call UpdateBonus, and the bonus flag would go on holding back state
    // changes.
    if (!bonusSignal.numListeners()) UpdateBonus();  // its window is closed
}

void OrderboardModel::SendSkip(int slotIndex) { New<OrderSkipAction>(this, userData, slotIndex)->Execute(); }

// Its modifier

void OrderboardModel::OnModifiersInit() {
    BaseModifierStrategy* strategy = userData->modifiersHandler()->GetStrategy(ModifierType::ORDERBOARD_RANDOM);
    _randomModifier = _modifierController->GetOptimalModifier(strategy);
    _randomProbabilityBonus = _modifierController->GetModifiersValue(strategy);
}

bool OrderboardModel::IsModifiedBy(const ModifierModel& modifier) const {
    return modifier.Type() == ModifierType::ORDERBOARD_RANDOM && isConstructed();
}
void OrderboardModel::OnModifierChange(const std::string&) {
    if (!_modifierController) return;
    // Recalculated before the signal, so that listeners read the new modifier and bonus.
    OnModifiersInit();
    ModifierChangeSignal.Invoke();
}
bool OrderboardModel::ShowModifier() const {
    return _randomModifier || (userData->seasonsHandler() && userData->seasonsHandler()->HasRunningSeason());
}
bool OrderboardModel::ShowPerkBanner() const {
    // The order of the tests protects the last one: if ShowModifier is true without a random
    // modifier, a season is running, and so seasonsHandler() isn't null.
    return ShowModifier() && !_randomModifier && !userData->seasonsHandler()->HasActivatedPremiumPass();
}

void OrderboardModel::OnPerkBannerClicked() {
    if (!ShowModifier()) return _modifierController->ShowPerksWindow();
    userData->uiModel()->CloseAllWindows();
    userData->seasonsHandler()->ShowSeasonPassWindow(SeasonCategoryName::PERKS);
}

// Its items

BaseRenderableItem* OrderboardModel::GetOrderboardQuickItem() {
    return ReRender("orderboard-quick-item", PrefabUtil::GetPrefabInstance<OrderboardQuickAccessItem>(
                                                 "Prefabs/Controls/Item/Orderboard/OrderboardQuickAccessItem"));
}
BaseRenderableItem* OrderboardModel::GetObjectCardItem() {
    return ReRender("object-card-item", PrefabUtil::GetPrefabInstance<ObjectCardItem>("Prefabs/Items/ObjectCardItem"));
}

BaseRenderableItem* OrderboardModel::Render(const std::string& itemType) {
    return itemType == "orderboard-quick-item" ? GetOrderboardQuickItem()
           : itemType == "object-card-item"    ? GetObjectCardItem()
                                               : nullptr;
}

// Fills an existing item again. Its class and itemType must both fit; otherwise the result is null
// and the item is left untouched.
BaseRenderableItem* OrderboardModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (auto* quick = As<OrderboardQuickAccessItem>(item); quick && itemType == "orderboard-quick-item") {
        quick->Init(this);
        return quick;
    }
    if (auto* card = As<ObjectCardItem>(item); card && itemType == "object-card-item") {
        card->Init(this, userData);
        return card;
    }
    return nullptr;
}

// The names of the item types must stay the same here as in Render and ReRender. An unknown type
// gives an empty name here and null there.
std::string OrderboardModel::GetViewType(const std::string& itemType) {
    return itemType == "orderboard-quick-item" ? "OrderboardQuickAccessItem"
           : itemType == "object-card-item"    ? "ObjectCardItem"
                                               : "";
}
