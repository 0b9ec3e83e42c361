/*
 * Turns the server's records into the state of the player's chain. PurchaseChainHandler takes the
 * first record, makes or replaces the PurchaseChainModel for its id and hands the record to
 * Update, which gives each step its state; steps signal the change and cards redraw. Execute on a
 * step sends a command or starts a purchase and leaves the state alone, so progress comes back as
 * a new record. A null record ends the chain. The window opens by itself only for a new chain,
 * once the location is ready.
 */
#include "features/shop/chains/PurchaseChainModel.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/chains/PurchaseChainWindowModels.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

namespace {
// What it gives flies from its card, so that it counts only when the chain moves on.
class PurchaseChainGetGiftCommand : public BaseCommand {
public:
    explicit PurchaseChainGetGiftCommand(PurchaseChainBaseItemModel* target)
        : BaseCommand(CommonCommandTypes::PURCHASE_CHAIN_GET_GIFT, {{"item_index", target->id()}}) {
        Use(target);
    }

protected:
    // Left empty: the costs are applied in OnUpdatePurchaseChain instead, before the base class
    // handles the record.
    void OnUpdateResources(AppliedCostData*) override {}
    void OnUpdatePurchaseChain(const Records<RawUserPurchaseChainData>& chains,
                               AppliedCostData* appliedCosts) override {
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
        userData->UpdateResourceCosts(appliedCosts->positiveCosts);
        BaseCommand::OnUpdatePurchaseChain(chains, appliedCosts);
    }
};

// The model's own OnTrigger is empty, so what follows the end of the time rests on this command.
class PurchaseChainTimer : public BaseTimer {
public:
    explicit PurchaseChainTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_PURCHASE_CHAIN; }
    Ref<AbstractCommand> GetTriggerCommand() override {
        return New<BaseCommand>(CommonCommandTypes::PURCHASE_CHAIN_TRIGGER);
    }
};
using PurchaseChainTimerBehavior = TimerBehaviorOf<PurchaseChainTimer>;

template<class List>
bool Has(const List& list, int value) {
    return std::ranges::count(list, value) > 0;
}
}  // namespace

// The steps

void PurchaseChainBaseItemModel::SetState(const std::string& value) {
    // A record that repeats the state raises no signal, so a card doesn't play its tick again.
    if (state == value) return;
    state = value;
    redrawStateSignal.Invoke();
}

const PurchaseChainBaseItemModel::Costs& PurchaseChainGiftItemModel::GetResourcesModels() {
    if (_giftModels.empty())
        _giftModels = userData->resourcesHandler()->CreateCostModels(CostData::CreateRewards(staticData.gift), "");
    return _giftModels;
}

void PurchaseChainGiftItemModel::Execute() {
    if (!isProcessing()) userData->SendCommand(New<PurchaseChainGetGiftCommand>(this));
}

Ref<ProductModel> PurchaseChainPurchaseItemModel::GetProductModel(int productId) const {
    auto* data = Library::Instance().GetProduct(productId);
    if (!data) throw std::runtime_error("Library product not found");
    return userData->productsController()->GetProduct(data->id);
}

ProductModel* PurchaseChainPurchaseItemModel::productModel() {
    // A null product isn't kept as an answer: the next call asks the shop again. A step without an
    // id looks for product 0, and an id the library lacks throws.
    if (!_productModel) _productModel = GetProductModel(staticData.product_id.value_or(0));
    return _productModel;
}

const PurchaseChainBaseItemModel::Costs& PurchaseChainPurchaseItemModel::GetResourcesModels() {
    // Gives the returned reference something to refer to when there is no product.
    static const Costs nothing;
    auto* product = productModel();
    return product ? product->costs() : nothing;
}

// The chain

PurchaseChainModel::PurchaseChainModel(PurchaseChainData* staticData, IUserData* userData)
    : _staticData(staticData), _userData(userData) {
    timerBehavior = New<PurchaseChainTimerBehavior>(this, userData->timerController());
    for (auto& item : staticData->items) {
        if (item.type == PurchaseChainItemType::GIFT)
            _itemModels.push_back(New<PurchaseChainGiftItemModel>(item, userData));
        else _itemModels.push_back(New<PurchaseChainPurchaseItemModel>(item, userData));
    }
}
// Defined here, where PurchaseChainWindowModel is a complete type; the header only declares it.
PurchaseChainModel::~PurchaseChainModel() = default;

void PurchaseChainModel::Update(const RawUserPurchaseChainData& data) {
    isNew = data.is_new == 1;
    timerBehavior->UpdateTime(data.time_left);
    for (auto& item : _itemModels) {
        // Completed wins over active, and a step in neither list is closed: with completed {0} and
        // active {1}, step 0 is completed, 1 active and 2 closed.
        const char* state = Has(data.completed_items, item->id()) ? PurchaseChainItemStateType::COMPLETED
                            : Has(data.active_items, item->id())  ? PurchaseChainItemStateType::ACTIVE
                                                                  : PurchaseChainItemStateType::CLOSED;
        // Raised in the middle of the loop, so a listener sees later steps in their old states
        // too. On a model's first record it is also raised for steps finished earlier, as their
        // state is still empty. The first == compares pointers, which works because state is taken
        // from the same constants.
        if (state == PurchaseChainItemStateType::COMPLETED && item->state != state) onCompleteStateSignal.Invoke(item);
        item->SetState(state);
    }
    // Comes after the loop, so that the window opens on the new states. Before the location is
    // ready, OnLocationInitialized does this later.
    if (isNew && locationInitialized) ShowWindow();
}

void PurchaseChainModel::OnLocationInitialized() {
    locationInitialized = true;
    if (isNew) ShowWindow();
}

PurchaseChainWindowModel* PurchaseChainModel::GetWindowModel() {
    if (!windowModel) windowModel = New<PurchaseChainWindowModel>(this);
    return windowModel;
}

void PurchaseChainModel::ShowWindow() { _userData->uiModel()->ShowWindow(GetWindowModel()); }
void PurchaseChainModel::UpdateState() {
    // Just tells the server; isNew keeps its value until the next record or Clear.
    if (isNew) _userData->SendCommand(New<BaseCommand>(CommonCommandTypes::PURCHASE_CHAIN_VIEW));
}

void PurchaseChainModel::Clear() {
    OnClearSignal.Invoke(this);
    isNew = false;
    if (auto window = std::exchange(windowModel, nullptr)) window->EndWithChain();
    // Time left means the chain ended early and gets the closing message; otherwise it ran out and
    // the player is told so. The timer must be read before it is cleared below.
    if (timer()->running()) ShowFinalMessageWindow();
    else if (auto* ui = _userData->uiModel())
        ui->ShowInfoWindow(
            New<PurchaseChainExpiredTimeInfoWindowData>("purchase_chain_expired_time_message_description"));
    timerBehavior->Clear();
}

void PurchaseChainModel::ShowFinalMessageWindow() {
    if (auto* ui = _userData->uiModel()) ui->ShowWindow(New<PurchaseChainInfoWindowModel>(uiConfig()));
}

PurchaseChainBaseItemModel* PurchaseChainModel::GetActiveItem() const {
    auto found =
        std::ranges::find(_itemModels, PurchaseChainItemStateType::ACTIVE, [](auto& item) { return item->state; });
    return found == _itemModels.end() ? nullptr : found->get();
}
int PurchaseChainModel::GetCoinResourceAmount() const {
    return _userData->resourcesHandler()->basicResource()->amount();
}
int PurchaseChainModel::GetPremiumResourceAmount() const {
    return _userData->resourcesHandler()->premiumResource()->amount();
}

// The player's one chain

PurchaseChainHandler::PurchaseChainHandler(IUserData* userData) : _userData(userData) {
    if (auto* ui = userData->uiModel())
        ui->panelModel->openPurchaseChainWindowSignal.Add(this, &PurchaseChainHandler::ShowWindow);
}
PurchaseChainHandler::~PurchaseChainHandler() = default;

void PurchaseChainHandler::Init(const Records<RawUserPurchaseChainData>& chains) {
    if (chains.empty() || !chains.begin()->second) return;
    // A chain whose time is already up gets no model; the trigger command is sent instead.
    if (chains.begin()->second->time_left == 0)
        return _userData->SendCommand(New<BaseCommand>(CommonCommandTypes::PURCHASE_CHAIN_TRIGGER));
    UpdatePurchaseChain(chains);
}

void PurchaseChainHandler::UpdatePurchaseChain(const Records<RawUserPurchaseChainData>& chains) {
    if (chains.empty()) return;
    auto& record = chains.begin()->second;
    // An empty set changes nothing, but a null record means that the chain is over.
    if (!record) return ClearPurchaseChain();
    if (InitPurchaseChainModel(record->id)) _purchaseChainModel->Update(*record);
}

bool PurchaseChainHandler::InitPurchaseChainModel(int libraryId) {
    if (_purchaseChainModel && _purchaseChainModel->LibraryId() == libraryId) return true;
    // Another id ends the old chain first, with its message and window. If the library lacks the
    // new one, no chain is left and the record is dropped.
    ClearPurchaseChain();
    auto* data = Library::Instance().GetPurchaseChain(libraryId);
    if (!data) {
        Logger::LogError("Init PurchaseChain error. No library data.");
        return false;
    }
    _purchaseChainModel = New<PurchaseChainModel>(data, _userData);
    // A model made after the location was ready missed the handler's call, so it is told here.
    // isNew is still false, so the window waits for Update.
    if (locationInitialized) _purchaseChainModel->OnLocationInitialized();
    UpdateQuickAccessButtons();
    return true;
}

void PurchaseChainHandler::ClearPurchaseChain() {
    // The member is emptied before Clear, so whatever Clear sets off finds no chain here.
    auto chain = std::exchange(_purchaseChainModel, nullptr);
    if (!chain) return;
    chain->Clear();
    UpdateQuickAccessButtons();
}

void PurchaseChainHandler::UpdateQuickAccessButtons() {
    if (auto* ui = _userData->uiModel()) ui->panelModel->purchaseChainChangeSignal.Invoke(_purchaseChainModel);
}

void PurchaseChainHandler::OnLocationInitialized() {
    locationInitialized = true;
    UpdateQuickAccessButtons();
    if (_purchaseChainModel) _purchaseChainModel->OnLocationInitialized();
}

void PurchaseChainHandler::UpdateRewards(const std::vector<Cost>& costs) {
    if (!costs.empty()) _userData->resourcesHandler()->DropWindowLoot(costs);
}
