/*
 * Holds the state behind the purchase windows: two confirmations that differ in the window they
 * open, and an offer to buy missing resources. The offer keeps its list of costs and works out
 * from it, on each call, what is missing, what that costs and whether a purchase is running.
 */
#pragma once
#include "features/economy/costs/Purchases.h"

class UserInterfaceModel;

// What the player confirms before much is spent or something is sold.
class ConfirmPurchaseWindowModel : public ConfirmItemOperationWindowBaseModel {
public:
    ConfirmPurchaseWindowModel(PlayerPreferences* userPreference, IConfirmPurchase* target,
                               std::vector<Ref<CostModel>> items, ConfirmPurchaseType purchaseType)
        : ConfirmItemOperationWindowBaseModel(userPreference, target, std::move(items), purchaseType,
                                              "confirm_purchase") {
        canCloseByParent = false;
    }
};

// Opens "purchase_window", which has no checkbox to stop the asking; otherwise it is built like
// ConfirmPurchaseWindowModel.
class PurchaseWindowModel : public ConfirmItemOperationWindowBaseModel {
public:
    PurchaseWindowModel(PlayerPreferences* userPreference, IConfirmPurchase* target, std::vector<Ref<CostModel>> items,
                        ConfirmPurchaseType purchaseType)
        : ConfirmItemOperationWindowBaseModel(userPreference, target, std::move(items), purchaseType,
                                              "purchase_window") {
        canCloseByParent = false;
    }
};

// Offers all that an operation lacks, for premium currency.
class PurchaseResourceWindowModel : public WindowBaseModel {
public:
    PurchaseResourceWindowModel(IPurchaseResource* target, std::vector<Ref<CostModel>> costs,
                                UserInterfaceModel* uiModel);
    std::vector<Ref<CostModel>> GetNotEnoughCosts() const { return CostModel::GetNotEnoughCosts(Costs); }
    int GetSummaryPurchasePrice() const { return CostModel::GetSummaryPrice(Costs); }
    // One processing cost out of three is enough to keep the window from being closed; an empty
    // list gives false.
    bool isBuying() const { return std::ranges::any_of(Costs, &CostModel::isProcessing); }
    void HandleBuyAllButtonClick();
    void OnBuyResourcesComplete();

    Signal<> PurchaseCompleteSignal;
    const std::vector<Ref<CostModel>> Costs;
    const std::string PurchaseDescription;
    // Set once nothing is missing, even if the player has left and the target isn't told.
    bool isComplete = false;  // what it was for goes on

private:
    Ref<IPurchaseResource> _target;
};
