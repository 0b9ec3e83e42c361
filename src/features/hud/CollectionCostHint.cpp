/*
 * Offers to buy what is missing of a cost from inside its hint. SetResource must run before a
 * click, which reads the stored cost.
 */
#include "features/hud/CollectionCostHint.h"
#include "data/Resources.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostModel.h"
#include "ui/ButtonKinds.h"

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
    // The button shows only while something is missing.
    purchaseButton->SetVisible(!cost->isEnough());
}

void CollectionCostHint::OnPurchaseClick() {
    GameResource* resource = costModel->resource;
    // Checked again at the click, since the amount may have changed after the button was drawn.
    // The hint closes either way.
    if (!costModel->isEnough())
        resource->PurchaseResource(costModel->GetNotEnoughAmount(), resource->staticModel->type());
    HintController::Instance()->RemoveHint(false);
}
