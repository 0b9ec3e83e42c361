/*
 * Turns the server's records of a stall into its sale state, and decides what a tap, the bubble
 * and the notices offer. UpdateDomainProperties builds the helpers when first needed, passes the
 * slots to SlotController and lets SellingCheck tell the customers, who hear of changes only.
 * OnTrigger passes on the end of a cycle. Coins are claimed through GetAllTargetResources, which
 * sends one command for the whole stall.
 */
#include "features/orders/market/MarketSaleObjectModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/market/MarketSaleCommands.h"
#include "features/orders/market/MarketSaleCustomerController.h"
#include "features/orders/market/MarketSaleWindowModel.h"
#include "foundation/VibrationController.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"
#include "world/actions/WindowActions.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubble.h"

namespace {
class MarketSaleShowWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;
    void SetArrowAnimationTarget(GameResource* resource) {
        // The cast fits because CreateWindowParameters below makes just this kind of model.
        As<MarketSaleWindowModel>(windowParameters)->ArrowAnimationTarget = resource;
    }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return New<MarketSaleWindowModel>(As<MarketSaleObjectModel>(target), userData);
    }
};

class ShowMarketSaleUpgradeWindowAction : public ShowUpgradeWindowAction {
public:
    using ShowUpgradeWindowAction::ShowUpgradeWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override { return New<MarketSaleUpgradeWindowModel>(target.get()); }
};

class MarketSaleGetTargetResourceAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void BeforeExecute() override {}
    // The whole claim happens here. The vibration comes even if GetAllTargetResources turned the
    // tap down because a claim is still under way.
    void AfterExecute() override {
        As<MarketSaleObjectModel>(target)->GetAllTargetResources();
        VibrationController::Instance()->VibratePeek();
    }
};
}  // namespace

MarketSaleObjectModel::~MarketSaleObjectModel() = default;

const MarketSaleObjectAttributes& MarketSaleObjectModel::MarketSaleAttributes() const {
    // If objectAttributes holds no attributes of a stall, those of the static model stand in, so
    // callers get a reference either way.
    auto* reached = As<MarketSaleObjectAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<MarketSaleObjectAttributes>();
}

GraphicStateData* MarketSaleObjectModel::GetConstructedState() {
    return isBusy() ? MarketSaleAttributes().BusyState : MarketSaleAttributes().state;
}

// The server's records

void MarketSaleObjectModel::Prepare() {
    // UpdateDomainProperties takes this field as the sign that the helpers were built, so they are
    // made together and once.
    SlotController = New<MarketSaleSlotController>(userData, this);
    _saleTimerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    // Its constructor subscribes to the signals, so it has to exist before SellingCheck first
    // reports goods, or nobody would gather.
    _customerGroupController = New<MarketSaleCustomerController>(this, userData);
}

void MarketSaleObjectModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    if (_saleTimerBehavior) _saleTimerBehavior->Clear();
    if (auto customers = std::exchange(_customerGroupController, nullptr)) customers->DespawnAllCustomersInstant();
}

void MarketSaleObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    if (!userData) return;
    if (!SlotController) Prepare();
    auto* own = dynamic_cast<const RawMarketSaleUserObjectData*>(&record);
    if (!own || !own->market_sale || !_saleTimerBehavior) return;
    const RawMarketSaleResponse& sale = *own->market_sale;
    // An empty list means no news about the slots, not an empty stall: the goods, the slots and
    // the timer stay as they were, and only the bubble is refreshed.
    if (!sale.slots.empty()) {
        // A slot counts as loaded from a resource_id of 1 upwards, so slots with 0, 7 and 0 mean
        // that there are goods.
        _hasGoods = std::ranges::any_of(sale.slots, [](auto& slot) { return slot.resource_id >= 1; });
        SlotController->SlotUpdate(sale.slots);
        // The slots are updated first, so listeners to the signals find the new contents. The time
        // follows last and only with goods, so it can't undo the stop in SellingCheck.
        SellingCheck();
        if (_hasGoods) _saleTimerBehavior->UpdateTime(sale.time_left);
    }
    UpdateBubble();
}

void MarketSaleObjectModel::SellingCheck() {
    // Stores the new state and goes on only if it differs from the old one. The first record with
    // goods turns false into true and signals; the next one finds true and ends here.
    if (std::exchange(_isMarketsSelling, _hasGoods) == _hasGoods) return;
    if (_hasGoods) return FirstSlotLoadedSignal.Invoke();
    LastSlotEmptySignal.Invoke();
    _saleTimerBehavior->Stop();
}

void MarketSaleObjectModel::OnViewInit() {
    // The old crowd has to go before SellingCheck calls a new one, or the old customers would
    // count towards the maximum.
    MarketSaleViewInitStated.Invoke();
    ObjectModel::OnViewInit();
    // If there are no goods, SellingCheck now sees no change and returns before it touches the
    // timer, which may not have been built yet.
    _isMarketsSelling = false;  // a new view gets new customers
    SellingCheck();
}

void MarketSaleObjectModel::OnTrigger() {
    ObjectModel::OnTrigger();
    SlotSoldSignal.Invoke();
}

void MarketSaleObjectModel::ReportFirstUnlock() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    // The key holds the type and not the instance, so stalls of one type share a single report.
    // The stored flag also keeps the two callers, InitializeActive and AfterLastBuildup, from
    // reporting twice.
    const std::string key = type() + "_unlock_analytic_sent";
    if (!isConstructed() || (locations && locations->isVisiting()) || Preferences::Has(key)) return;
    Analytics().MarketSaleUnlock();
    Preferences::SetInt(key, 1);
}

// What the player does with it

Ref<IEntityAction> MarketSaleObjectModel::GetMainAction() {
    // Without waiting coins a tap opens the window, with no goods for the arrow to point at. The
    // sum is also 0 while SlotController is missing, so the claiming action is offered only once
    // it exists.
    if (GetTotalSellAmount() < 1) return GetPointToResourceByIdAction(nullptr);
    return New<MarketSaleGetTargetResourceAction>(this, userData);
}

Ref<IEntityAction> MarketSaleObjectModel::GetBusyHintAction() {
    return New<ShowBusyTextNotificationAction>(this, userData);
}
Ref<IEntityAction> MarketSaleObjectModel::GetShowUpgradeWindowAction() {
    return New<ShowMarketSaleUpgradeWindowAction>(this, userData);
}

Ref<IEntityAction> MarketSaleObjectModel::GetPointToResourceByIdAction(GameResource* resource) {
    auto action = New<MarketSaleShowWindowAction>(this, userData);
    action->SetArrowAnimationTarget(resource);
    return action;
}

void MarketSaleObjectModel::SetWindowOpenStatus(bool isWindowOpened) {
    Analytics().MarketOpenWindow();
    _isWindowOpened = isWindowOpened;
}

void MarketSaleObjectModel::GetAllTargetResources() {
    if (isClaiming()) return ShowObjectNotification(Translate("ui_button_wait"));
    // The notice and the report both read the waiting sum, so they come before the command that
    // claims it.
    ShowClaimNotification();
    Analytics().MarketRewardClaimed(GetTotalSellAmount());
    auto command = New<MarketSaleTargetResourceGet>(instanceId(), std::nullopt);
    // The command names no slot and so claims for the whole stall, but only slots that hold coins
    // are handed to it.
    for (auto& slot : SlotController->Slots)
        if (slot->TargetResourceAmount() > 0) command->Use(slot);
    userData->SendCommand(command);
}

void MarketSaleObjectModel::ShowClaimNotification() const {
    // With the window open the notice is left out, and without an object on the scene it would
    // have no place to appear.
    if (GetTotalSellAmount() <= 0 || _isWindowOpened || !HasObjectTarget()) return;
    auto note = New<NotificationWithIconAndValueModel>();
    note->Message = Translate("ui_market_sale_earned_info");
    note->IconUrl = userData->resourcesHandler()->basicResource()->iconUrl();
    note->ValueText = std::to_string(GetTotalSellAmount());
    note->Color = NotificationService::NOTIFICATION_COLOR;
    note->InterfacePoint = GetWorldToScreenPoint(0, stateHeight() + 30);
    userData->uiModel()->ShowNotificationWithParameters(note);
}

// Its bubble: the coins while some wait, a basket while it is empty, and in between only its upgrade.

bool MarketSaleObjectModel::NeedToShowBuildupOrUpgradeBubble() const {
    // Once the stall is built, the upgrade has to give way to coins and to the empty basket. With
    // 0 coins waiting and 40 to come it may show; with 15 waiting it may not.
    return ObjectModel::NeedToShowBuildupOrUpgradeBubble() && (!isConstructed() || IsOnlySelling());
}

bool MarketSaleObjectModel::NeedToShowConstructedBubble() const {
    // While the stall is only selling, this bubble shows just if the upgrade has something to say.
    // With coins waiting, or with nothing waiting and nothing to come, it shows regardless.
    return isConstructed() && !isUnderConstruction() && (!IsOnlySelling() || NeedToShowBuildupOrUpgradeBubble());
}

void MarketSaleObjectModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble()) ShowBubble();
    else if (!NeedToShowBuildupOrUpgradeBubble()) HideBubble();
}

ObjectBubble* MarketSaleObjectModel::CreateConstructedBubbleInstance() {
    if (GetTotalSellAmount() > 0) return ObjectBubbleFactory::CreateBubbleWithIconAndText();
    return ObjectBubbleFactory::CreateBubbleWithIcon();
}

void MarketSaleObjectModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    // The kind of bubble picked at creation decides the icon here, not the present sum. Both kinds
    // must be an ObjectBubbleWithIcon, since the cast to a reference throws on any other.
    auto* counted = dynamic_cast<ObjectBubbleWithIconAndText*>(&*bubbleView);
    dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView).SetIcon(counted ? icons.IconCoin : icons.IconMarketEmpty);
    if (counted) counted->SetText(std::to_string(GetTotalSellAmount()));
}

void MarketSaleObjectModel::OnCostsRequirementsNotMet() {
    // An upgrade that can't be paid for takes the bubble away only when it had nothing else to
    // show. Coins or the empty basket keep theirs.
    if (!isConstructed()) ObjectModel::OnCostsRequirementsNotMet();
    else if (IsOnlySelling()) HideBubble();
}
