/*
 * Offers to buy the missing part of a cost: SetResource sets the price and shows the button only
 * while something is missing, and a click buys that amount and closes the hint.
 */
#include "features/hud/hints/CollectionCostHint.h"
#include "data/economy/Resources.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/buttons/PremiumPriceButtons.h"

PARTS(CollectionCostHint, HintBaseView, purchaseButton)
TEMPLATE(CollectionCostHint, "Prefabs/Hints/CollectionCostHint")

void CollectionCostHint::OnCreate() {
    HintBaseView::OnCreate();
    purchaseButton->Init("");
    purchaseButton->onClick().Add(this, &CollectionCostHint::OnPurchaseClick);
}

void CollectionCostHint::SetResource(CostModel* cost) {
    costModel = cost;
    purchaseButton->SetPrice(cost->GetPurchasePrice());
    purchaseButton->SetVisible(!cost->isEnough());
}

// SetResource must have been called before a click, as the cost is read here.
void CollectionCostHint::OnPurchaseClick() {
    GameResource* resource = costModel->resource;
    // Checked again, since the player may have gained the resource while the hint was open; the
    // hint closes either way.
    if (!costModel->isEnough())
        resource->PurchaseResource(costModel->GetNotEnoughAmount(), resource->staticModel->type());
    HintController::Instance()->RemoveHint(false);
}
