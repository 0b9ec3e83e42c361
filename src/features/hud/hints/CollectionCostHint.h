#pragma once
#include "ui/hints/Hints.h"

class CostModel;
class PremiumButtonLarge;

// Over a piece of a collection: buys what is missing of it.
class CollectionCostHint : public HintBaseView {
public:
    void SetResource(CostModel* cost);
    void OnCreate() override;

    Ref<PremiumButtonLarge> purchaseButton;

private:
    void OnPurchaseClick();

    Ref<CostModel> costModel;
    VIEW(CollectionCostHint)
};
