/*
 * Draws a board as an item of the quick access list: its object card with one small card per
 * order, or a description while the board is under construction. DrawItem throws the order cards
 * away and builds them anew, but keeps the object card until Init brings another board. A click on
 * a ready order travels over clickSignal to the board item, which asks for the list to be closed
 * and then executes the board's main action.
 */
#include "features/orders/OrderboardQuickAccessItem.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/hud/ObjectCards.h"
#include "features/orders/OrderItems.h"
#include "features/orders/OrderboardModel.h"
#include "ui/images/ImageLoader.h"

PARTS(OrderInfoItem, BaseOrderItem, activeBgBitmapData, cooldownBgBitmapData, lockBgBitmapData, rareBgBitmapData, face)
PARTS(OrderboardQuickAccessItem, BaseRenderableItem, description, cardContainer, orderInfoItemContainer)
TEMPLATE(OrderInfoItem, "Prefabs/Items/Orderboard/OrderInfoItem")
TEMPLATE(OrderboardQuickAccessItem, "Prefabs/Controls/Item/Orderboard/OrderboardQuickAccessItem")

// A small card

void OrderInfoItem::DrawItem() {
    // Each state switches on just its own background, so a card redrawn in another state would
    // otherwise show two.
    for (auto& one : {activeBgBitmapData, cooldownBgBitmapData, lockBgBitmapData, rareBgBitmapData})
        one->node->SetActive(false);
    face->SetVisible(model->isActiveState());
    BaseOrderItem::DrawItem();
}

// The signal tells of later changes only, so the first check is made by hand.
void OrderInfoItem::DrawActiveState() {
    (model->isRare() ? rareBgBitmapData : activeBgBitmapData)->node->SetActive(true);
    face->LoadImage(FaceOf(*model)).Forget();
    Hear(model->changeAmountSignal(), &OrderInfoItem::CheckReadiness);
    CheckReadiness();
}
// A ready order that is still waiting gets no tick.
void OrderInfoItem::CheckReadiness() { model->isReadyToComplete() && !model->isWaiting() ? DrawTick() : HideTick(); }

void OrderInfoItem::DrawCooldownState() {
    cooldownBgBitmapData->node->SetActive(true);
    InitTimer();
}
void OrderInfoItem::DrawLockState() {
    lockBgBitmapData->node->SetActive(true);
    BaseOrderItem::DrawLockState();
}

// An order that isn't ready ignores the click altogether: neither the base handler nor clickSignal
// hears of it.
void OrderInfoItem::OnMouseClickHandler() {
    if (!model->isReadyToComplete()) return;
    BaseOrderItem::OnMouseClickHandler();
    clickSignal.Invoke();
}

// A board with its small cards

void OrderboardQuickAccessItem::Init(IRenderableItem* renderedModel) {
    orderboardModel = As<OrderboardModel>(renderedModel);
    // With the pointer empty, the next DrawItem makes a card for the new board.
    if (objectCard) objectCard->node->Destroy();  // of the board that it showed before
    objectCard = nullptr;
    BaseRenderableItem::Init(renderedModel);
}

std::string OrderboardQuickAccessItem::GetDescription() const {
    return Translate("ui_orderboard_construction_description");
}

void OrderboardQuickAccessItem::DrawItem() {
    if (!objectCard) {
        auto* card = As<ObjectCardItem>(orderboardModel->Render("object-card-item"));
        // Closing the inner card closes the whole item.
        card->closeSignal.Add(this, &OrderboardQuickAccessItem::DispatchNeedCloseSignal);
        card->node->SetParent(cardContainer);
        card->node->Fill();
        card->DrawItem();
        objectCard = card;
    }
    // Outside the block above, because a kept card also needs its button brought up to date.
    objectCard->UpdateShowWindowButtonState();
    // DrawItem runs again each time the item comes on stage; without this the orders would pile
    // up.
    Clear();
    const bool built = !orderboardModel->isUnderConstruction();
    description->SetVisible(!built);
    if (!built) return SetDescriptionText(GetDescription());
    for (auto& order : orderboardModel->orderController()->orders()) {
        // Unchecked: the order must answer this name with an OrderInfoItem.
        auto* item = static_cast<OrderInfoItem*>(order->Render("order-info-item"));
        item->node->SetParent(orderInfoItemContainer);
        item->DrawItem();
        item->clickSignal.Add(this, &OrderboardQuickAccessItem::OnComplete);
        orderInfoItems.emplace_back(item);
    }
}

void OrderboardQuickAccessItem::OnComplete() {
    // Fetched before the close request, so that a board without an action leaves the list open.
    auto action = orderboardModel->GetMainAction();
    if (!action) return;
    DispatchNeedCloseSignal();
    action->Execute();
}

void OrderboardQuickAccessItem::Clear() {
    // The member is emptied before the first card is destroyed, so nothing can reach a
    // half-cleared list through it.
    for (auto& item : std::exchange(orderInfoItems, {})) {
        if (!item) continue;
        item->Clear();
        item->node->Destroy();
    }
}

void OrderboardQuickAccessItem::AfterRemovedFromStage() {
    description->SetVisible(false);
    BaseRenderableItem::AfterRemovedFromStage();
}
