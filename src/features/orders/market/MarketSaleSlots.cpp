/*
 * Holds the state of a market stall's slots and turns what the player does with them into server
 * commands. The controller builds the slot models, and each slot owns a second model for its
 * capacity upgrade. Server records come in through SlotUpdate, which refreshes the slots they name
 * and then marks the one after them as the slot for sale. Player actions pass from a slot to the
 * controller by index, where GetReadySlot turns away a slot that a command still uses. The sending
 * code leaves a slot's amounts alone; UpdateData sets them from the next record.
 */
#include "features/orders/market/MarketSaleSlots.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/market/MarketSaleCommands.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"

namespace {
// The question put to the player before a slot is bought. It keeps a counting reference to the
// slot, and reads price and picture from it each time instead of storing them.
class ConfirmBuyMarketSaleSlotModel : public Object, public IConfirmPurchase, public ISubject {
public:
    ConfirmBuyMarketSaleSlotModel(MarketSaleSlotModel* slot, IUserData* userData, int marketInstanceId)
        : _userData(userData), _slot(slot), _marketInstanceId(marketInstanceId) {}

    std::vector<std::string> iconUrls() const override { return {_slot->GetLockedSlotImageUrl()}; }
    int confirmAmount() const override { return _slot->GetBuySlotPrice(); }
    bool confirmationRequired() const override { return true; }
    std::string descriptionText() const override { return Translate("ui_market_sale_confirm_unlock_slot"); }
    std::string confirmButtonDescription() const override { return Translate("ui_button_confirm_buy_for"); }

    // The server opens whichever is next: it has to be the one that was asked for.
    bool isOver() const override { return _slot->IsProcessing() || !_slot->IsBuySlot(); }
    // Marks the slot as used before sending, so isOver turns true as soon as the purchase is
    // confirmed.
    void ConfirmAction() override {
        Analytics().MarketSlotUnlock(_slot->Index(), confirmAmount());
        auto command = New<MarketSaleSlotBuyCommand>(_marketInstanceId);
        command->Use(_slot);
        // The unlock command goes out through PayPremium together with its price, not on its own.
        _userData->SendCommand(_userData->resourcesHandler()->PayPremium(command, confirmAmount()));
    }

private:
    IUserData* const _userData;
    const Ref<MarketSaleSlotModel> _slot;
    const int _marketInstanceId;
};

class MarketSaleUpgradePurchase : public PurchaseResourceDefaultImpl {
public:
    explicit MarketSaleUpgradePurchase(std::vector<Ref<CostModel>> costs)
        : PurchaseResourceDefaultImpl(std::move(costs), Translate("ui_buy_resource_market_sale_slot_upgrade")) {}
};
}  // namespace

// A larger slot

int64_t MarketSaleEntityUpgradeModel::Capacity() const { return _controller->attributes().GetSlotCapacity(Level()); }

// Costs are looked up by the present upgrade index, while Capacity asks for the index after it. At
// index 2 the slot holds GetSlotCapacity(2), the window promises GetSlotCapacity(3), and the price
// is that of entry 2.
std::vector<Ref<CostModel>> MarketSaleEntityUpgradeModel::GetUpgradeCosts() const {
    return _userData->resourcesHandler()->CreateCostModels(_controller->attributes().GetUpgradeCosts(_upgradeIndex),
                                                           CostTarget::STORAGE_UPGRADE);
}

// The slot calls this from its own UpdateData, which keeps the two upgrade indexes equal. The id
// is the slot's index, and the upgrade command sends it.
void MarketSaleEntityUpgradeModel::UpdateData(int index, int upgradeIndex) {
    _id = index;
    _upgradeIndex = upgradeIndex;
}

void MarketSaleEntityUpgradeModel::ShowUpgradeWindow() {
    if (IsProcessing()) return _userData->AskToWait();  // its next step will cost something else
    auto window = New<EntityUpgradeWindowModel>();
    window->SetUpgradeData(this);
    // Held weakly: Upgrade closes the window if it is still there, and a window that is already
    // gone leaves nothing to close.
    _upgradeWindowModel = window.get();
    _userData->uiModel()->ShowWindow(window, true);
}

// Costs are fetched once, so the check, the offer and the payment all work with the same list.
void MarketSaleEntityUpgradeModel::Upgrade() {
    if (IsProcessing()) return _userData->AskToWait();
    ResourcesHandler* resources = _userData->resourcesHandler();
    const auto costs = GetUpgradeCosts();
    // With something missing, only the purchase window opens: no command is sent and the upgrade
    // window stays.
    if (!resources->CheckCostModels(costs)) return resources->OpenPurchaseWindow(New<MarketSaleUpgradePurchase>(costs));
    Analytics().MarketSlotUpgrade(Level(), _id);
    auto command = New<MarketSaleSlotUpgradeCommand>(_controller->MarketInstanceId(), _id);
    // Marks this model and not the slot, so the IsProcessing of each answers for its own commands.
    command->Use(this);
    _userData->SendCommand(ResourcesHandler::Pay(command, costs));
    if (_upgradeWindowModel) _upgradeWindowModel->CloseWindow();
}

// A slot

MarketSaleSlotModel::MarketSaleSlotModel(IUserData* userData, MarketSaleSlotController* controller, int index)
    : upgradeModel(New<MarketSaleEntityUpgradeModel>(userData, controller)),
      _userData(userData),
      _controller(controller),
      _index(index) {}

int MarketSaleSlotModel::ResourceCapacity() const { return _controller->attributes().GetSlotCapacity(_upgradeIndex); }
// An index beyond the configured maximum counts as the maximum too.
bool MarketSaleSlotModel::IsMaxUpgrade() const {
    return _upgradeIndex >= _controller->attributes().GetMaxUpgradeIndex();
}
float MarketSaleSlotModel::ProfitCoef() const { return _controller->ProfitCoef(); }
// Unit price at the stall's profit factor times the units left: 5 units at 12 give 60. A slot
// without goods data gives 0.
int MarketSaleSlotModel::GetPendingCoinAmount() const {
    return ResourceData ? ResourceData->GetSellPrice(ProfitCoef()) * _resourceAmount : 0;
}

// Signals even when the value stays the same.
void MarketSaleSlotModel::SetIsBuySlot(bool value) {
    _isBuySlot = value;
    ChangeStateSignal.Invoke();
}

// The order decides. The slot for sale is usually one that no record has named, so IsGhost is
// still true and would win if it were tested first. After that the amounts speak: 0 goods with 30
// coins is Sold, 4 goods with 30 coins is NotEmpty, and 0 with 0 is Empty.
MarketSaleSlotModel::State MarketSaleSlotModel::GetState() const {
    if (_isBuySlot) return State::BuyNew;
    if (IsGhost) return State::Ghost;
    if (IsCompletelySold()) return State::Sold;
    return IsEmpty() ? State::Empty : State::NotEmpty;
}

// Reads the first cost entry only, and drops the sign of its delta: -50 becomes a price of 50. No
// entries means 0.
int MarketSaleSlotModel::GetBuySlotPrice() const {
    const auto costs = _controller->attributes().GetSlotCostData(_index);
    return costs.empty() ? 0 : std::abs(costs.front().delta);
}

std::string MarketSaleSlotModel::GetTargetResourceFullIconUrl() const {
    auto& pictures = _controller->attributes().UiConfig;
    return pictures ? Library::Instance().GetFileUrl(pictures->target_resource_full_slot_icon_file_id) : "";
}

std::string MarketSaleSlotModel::GetLockedSlotImageUrl() const {
    auto& pictures = _controller->attributes().UiConfig;
    return pictures ? Library::Instance().GetFileUrl(pictures->locked_slot_image_file_id) : "";
}

// Overwrites the whole state, with absent numbers read as 0. The buy mark is cleared here, so
// SlotUpdate has to set it afterwards. If goods or coins remain but the record's resource id is
// below 1, the earlier ResourceData stays.
void MarketSaleSlotModel::UpdateData(const RawMarkerSlotResponse& record) {
    IsGhost = false;
    _isBuySlot = false;
    _upgradeIndex = record.upgrade_index.value_or(0);
    _resourceAmount = record.resource_amount.value_or(0);
    _targetResourceAmount = record.target_resource_amount.value_or(0);
    upgradeModel->UpdateData(_index, _upgradeIndex);
    // A sold-out slot belongs to its last goods until the coins are taken.
    if (IsEmpty()) ResourceData = nullptr;
    else if (record.resource_id >= 1) ResourceData = _userData->resourcesHandler()->GetResource(record.resource_id);
    // Comes last, so that listeners read the new amounts, goods and upgrade index together.
    ChangeStateSignal.Invoke();
}

void MarketSaleSlotModel::Place(GameResource* resource, int amount) { _controller->Place(_index, resource, amount); }
void MarketSaleSlotModel::Unlock() { _controller->Buy(_index); }
void MarketSaleSlotModel::GetTargetResource() { _controller->GetTargetResource(_index); }
void MarketSaleSlotModel::SelectSlot() { _controller->SlotSelect(this); }

// All of them

MarketSaleSlotController::MarketSaleSlotController(IUserData* userData, MarketSaleObjectModel* marketObject)
    : _userData(userData), _marketObject(marketObject) {
    // A slot's position in Slots equals its index, and GetSlotByIndex relies on that.
    for (int index = 0; index < attributes().SlotCount(); ++index)
        Slots.push_back(New<MarketSaleSlotModel>(userData, this, index));
}

int MarketSaleSlotController::MarketInstanceId() const { return _marketObject->instanceId(); }
const MarketSaleObjectAttributes& MarketSaleSlotController::attributes() const {
    return _marketObject->MarketSaleAttributes();
}
float MarketSaleSlotController::ProfitCoef() const { return _marketObject->ProfitCoef(); }

// Gives null for an index outside the list, which SlotUpdate and GetReadySlot count on.
MarketSaleSlotModel* MarketSaleSlotController::GetSlotByIndex(int index) const {
    return index >= 0 && index < std::ssize(Slots) ? Slots[static_cast<size_t>(index)].get() : nullptr;
}

// Asks for the state and not for IsEmpty, because ghosts and the slot for sale may also have zero
// amounts and can't take goods.
MarketSaleSlotModel* MarketSaleSlotController::GetFirstEmptySlot() const {
    auto found =
        std::ranges::find(Slots, MarketSaleSlotModel::State::Empty, [](auto& slot) { return slot->GetState(); });
    return found == Slots.end() ? nullptr : found->get();
}

// Coins already earned and waiting in the slots, unlike GetPendingCoinAmount, which estimates what
// the remaining goods will bring.
int MarketSaleSlotController::GetTotalSellAmount() const {
    int coins = 0;
    for (auto& slot : Slots) coins += slot->TargetResourceAmount();
    return coins;
}

int MarketSaleSlotController::GetPendingCoinAmount() const {
    int coins = 0;
    for (auto& slot : Slots) coins += slot->GetPendingCoinAmount();
    return coins;
}

// The number of records serves as the index of the next slot, so they have to cover the indexes
// from 0 without gaps. Three records refresh slots 0 to 2 and put slot 3 up for sale; when all
// slots are named, there is no next one to mark. An empty list returns early, or slot 0 would be
// offered.
void MarketSaleSlotController::SlotUpdate(const std::vector<RawMarkerSlotResponse>& records) {
    if (records.empty()) return;
    for (auto& record : records)
        if (auto* slot = GetSlotByIndex(record.index)) slot->UpdateData(record);
    if (auto* next = GetSlotByIndex(static_cast<int>(records.size()))) next->SetIsBuySlot(true);
}

// A slot in use counts only if it holds coins, so filling an empty one is no claim.
bool MarketSaleSlotController::isClaiming() const {
    return std::ranges::any_of(Slots,
                               [](auto& slot) { return slot->IsProcessing() && slot->TargetResourceAmount() > 0; });
}

// Null has two causes: an index out of range, which passes silently, and a slot in use, for which
// the player is asked to wait. Callers just return.
MarketSaleSlotModel* MarketSaleSlotController::GetReadySlot(int index) const {
    MarketSaleSlotModel* slot = GetSlotByIndex(index);
    if (!slot || !slot->IsProcessing()) return slot;
    _userData->AskToWait();
    return nullptr;
}

void MarketSaleSlotController::Place(int slotIndex, GameResource* resource, int amount) {
    MarketSaleSlotModel* slot = GetReadySlot(slotIndex);
    if (!slot) return;
    Analytics().MarketSlotFill(resource->instanceId(), slotIndex, amount);
    auto command = New<MarketSaleResourcePlaceCommand>(MarketInstanceId(), slotIndex, resource->instanceId(), amount);
    command->Use(slot);
    // The goods are tied to the command along with the slot, in the amount being placed.
    command->Use(resource, amount);
    _userData->SendCommand(command);
}

// Sends nothing itself: the command is made in ConfirmAction, once the player agrees to the price.
void MarketSaleSlotController::Buy(int slotIndex) {
    if (MarketSaleSlotModel* slot = GetReadySlot(slotIndex))
        _userData->resourcesHandler()->Purchase(New<ConfirmBuyMarketSaleSlotModel>(slot, _userData, MarketInstanceId()),
                                                false);
}

void MarketSaleSlotController::GetTargetResource(int slotIndex) {
    MarketSaleSlotModel* slot = GetReadySlot(slotIndex);
    if (!slot) return;
    // Goes out before the command, so the coins can start flying from the slot without waiting for
    // the server.
    OnGetTargetResourceFromSlotSignal.Invoke(slotIndex, slot->TargetResourceAmount());
    Analytics().MarketRewardClaimed(slot->TargetResourceAmount());
    auto command = New<MarketSaleTargetResourceGet>(MarketInstanceId(), slotIndex);
    command->Use(slot);
    _userData->SendCommand(command);
}
