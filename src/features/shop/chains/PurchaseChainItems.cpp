/*
 * Draws the cards of a purchase chain and keeps their buttons in step with the models. Init stores
 * the model and labels the button, DrawItem draws the state and the rewards, and AfterAddedToStage
 * begins to listen for clicks and state changes. A click goes to the model's Execute, and the card
 * shows a new state once the model signals it. The gift and purchase cards differ in label and in
 * whether they wait for a product in progress.
 */
#include "features/shop/chains/PurchaseChainItems.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/GridLayoutGroupEx.h"
#include "ui/images/Icon.h"

PARTS(PurchaseChainRewardItem, ResourceRewardWithX)
TEMPLATE(PurchaseChainRewardItem, "Prefabs/Items/Resource/PurchaseChainRewardItem")
PARTS(PurchaseChainRewardItemLoader, SimpleItemLoader, gridLayoutGroup)
PARTS(PurchaseChainBaseItem, BaseRenderableItem, resourceLoader, actionButton, tickIcon, lockIcon, lockedBackground)

void PurchaseChainRewardItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    content = gridLayoutGroup->node;
}

// The more rewards, the smaller the cells: one is 240 wide, two make 160 + 21 + 160 = 341, and
// three or more go in pairs of 121 + 46 + 121 = 288. No rewards at all use the layout for one.
void PurchaseChainRewardItemLoader::Show(const std::vector<Ref<CostModel>>& costs) {
    if (costs.size() < 2) SetItemParams(240, {}, 1);
    else if (costs.size() == 2) SetItemParams(160, {21, 0}, 2);
    else SetItemParams(121, {46, 20}, 2);
    Fill("purchase-chain-item-reward", costs);
}

void PurchaseChainRewardItemLoader::SetItemParams(float size, Vec2 spacing, int columns) {
    gridLayoutGroup->cellSize = {size, size};
    gridLayoutGroup->SetSpacing(spacing);
    gridLayoutGroup->SetConstraintCount(columns);
}

void PurchaseChainBaseItem::Init(IRenderableItem* renderedModel) {
    // Stored before the label is set, since a purchase card reads its price through the model.
    purchaseChainItemModel = As<PurchaseChainBaseItemModel>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    actionButton->SetLabelText(GetButtonName());
}

void PurchaseChainBaseItem::DrawItem() {
    DrawState(false);
    resourceLoader->Show(purchaseChainItemModel->GetResourcesModels());
}

void PurchaseChainBaseItem::AfterAddedToStage() {
    BaseRenderableItem::AfterAddedToStage();
    Hear(actionButton->OnButtonClickSignal, &PurchaseChainBaseItem::Execute);
    if (purchaseChainItemModel) Hear(purchaseChainItemModel->redrawStateSignal, &PurchaseChainBaseItem::OnStateChange);
}

// Keeps the caller's wish apart from the result: a locked or waiting card stays off, and DrawState
// and UpdateButton apply the kept value again once that changes. Needs a model, so Init must come
// first.
void PurchaseChainBaseItem::SetButtonEnabled(bool value) {
    buttonEnabled = value;
    actionButton->SetInteractable(value && !isWaiting() &&
                                  purchaseChainItemModel->state == PurchaseChainItemStateType::ACTIVE);
}

void PurchaseChainBaseItem::DrawState(bool withAnimation) {
    const std::string& state = purchaseChainItemModel->state;
    // A state still empty is neither: no lock, no tick, and a button that shows but can't be
    // pressed.
    const bool completed = state == PurchaseChainItemStateType::COMPLETED,
               closed = state == PurchaseChainItemStateType::CLOSED;
    lockIcon->SetVisible(closed);
    lockedBackground->SetActive(closed);
    actionButton->SetVisible(!completed);
    SetButtonEnabled(buttonEnabled);
    tickIcon->SetVisible(completed);
    // Full size is for a tick drawn without animation; otherwise it grows from 0 to 1.2 and
    // settles at 1 within half a second.
    tickIcon->node->SetScale(1);
    if (!completed || !withAnimation) return;
    tickIcon->node->SetScale(0);
    SceneObject* tick = tickIcon->node;
    New<Sequence>()->Append(Animate::Scale(tick, 1.2f, 0.3f))->Append(Animate::Scale(tick, 1, 0.2f));
}

namespace {
class PurchaseChainGiftItem : public PurchaseChainBaseItem {
protected:
    std::string GetButtonName() const override { return Translate("ui_purchase_chain_gift_button_name"); }
    VIEW(PurchaseChainGiftItem)
};
PARTS(PurchaseChainGiftItem, PurchaseChainBaseItem)
TEMPLATE(PurchaseChainGiftItem, "Prefabs/Items/PurchaseChain/PurchaseChainGiftItem")

class PurchaseChainPurchaseItem : public PurchaseChainBaseItem {
public:
    void AfterAddedToStage() override {
        PurchaseChainBaseItem::AfterAddedToStage();
        // A purchase that starts or ends changes isWaiting, so the button is worked out again.
        if (product()) Hear(product()->onChangeProcessingSignal, &PurchaseChainPurchaseItem::UpdateButton);
    }

protected:
    std::string GetButtonName() const override {
        return product() ? Translate("ui_button_buy_for") + " " + product()->usdLabel() : "";
    }
    bool isWaiting() const override { return product() && product()->isProcessing(); }

private:
    ProductModel* product() const {
        auto* step = As<PurchaseChainPurchaseItemModel>(purchaseChainItemModel);
        // Null for a model of another type as well as for a product the shop lacks; the callers
        // check for it.
        return step ? step->productModel() : nullptr;
    }
    VIEW(PurchaseChainPurchaseItem)
};
PARTS(PurchaseChainPurchaseItem, PurchaseChainBaseItem)
TEMPLATE(PurchaseChainPurchaseItem, "Prefabs/Items/PurchaseChain/PurchaseChainPurchaseItem")
}  // namespace
