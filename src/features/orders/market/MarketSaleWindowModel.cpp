/*
 * Backs the sale window of a market stall: it reads the money amount and the sellable resources
 * from the user data, and passes the choice of a resource and slot to a selection controller. That
 * controller exists only from InitSelectionController, which needs the storage view, until the
 * window closes. A selection that comes before or after that is dropped.
 */
#include "features/orders/market/MarketSaleWindowModel.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/orders/market/MarketSaleSelectionController.h"

MarketSaleWindowModel::MarketSaleWindowModel(MarketSaleObjectModel* stall, IUserData* userData)
    : UpgradableObjectWindowModel(stall, "market_sale"), _userData(userData) {}
MarketSaleWindowModel::~MarketSaleWindowModel() = default;

MarketSaleObjectModel* MarketSaleWindowModel::stall() const { return As<MarketSaleObjectModel>(target); }
int MarketSaleWindowModel::GetCurrentMoneyAmount() const {
    return _userData->resourcesHandler()->basicResource()->amount();
}

std::vector<Ref<GameResource>> MarketSaleWindowModel::GetResourcesToSell(const std::string& categoryName) const {
    return _userData->resourcesHandler()->storageHandler->GetSellableResources(categoryName);
}

void MarketSaleWindowModel::InitSelectionController(MarketSaleStorageView* storageView) {
    _marketSaleSelectionController =
        New<MarketSaleSelectionController>(stall()->SlotController.get(), _userData->uiModel(), storageView);
}

void MarketSaleWindowModel::SelectResourceAndSlot(GameResource* resource, int slotIndex, SceneObject* hintTargetView) {
    if (_marketSaleSelectionController)
        _marketSaleSelectionController->SelectResourceAndSlot(resource, slotIndex, hintTargetView);
}

void MarketSaleWindowModel::AfterWindowOpened() {
    if (_marketSaleSelectionController) _marketSaleSelectionController->ResetResourceAnimation();
    stall()->SetWindowOpenStatus(true);
}

void MarketSaleWindowModel::AfterWindowClosed() {
    // The member is emptied first, so that a selection arriving during the steps below finds no
    // controller, while the local Ref keeps it alive until it has stopped its timer and let go of
    // the slot.
    const auto selection = std::exchange(_marketSaleSelectionController, nullptr);
    if (!selection) return;
    selection->StopResourceAnimationTimer();
    selection->DeselectLastSlot();
    stall()->SetWindowOpenStatus(false);
}
