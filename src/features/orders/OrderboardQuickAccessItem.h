/*
 * Declares the two views of the quick access list: a small order card that reports clicks, and the
 * board item that holds such cards and turns a click into the board's main action.
 */
#pragma once
#include "features/orders/OrderItems.h"
#include "ui/lists/BaseRenderableItem.h"

class ObjectCardItem;
class OrderboardModel;

// The small card in the list of all boards. A ready one leads to its board.
class OrderInfoItem : public BaseOrderItem {
public:
    void DrawItem() override;

    // Fired only for an order that is ready to complete.
    Signal<> clickSignal;
    Ref<Graphic> activeBgBitmapData, cooldownBgBitmapData, lockBgBitmapData, rareBgBitmapData;
    Ref<ImageLoader> face;  // of who asks

protected:
    void OnMouseClickHandler() override;
    void DrawActiveState() override;
    void DrawCooldownState() override;
    void DrawLockState() override;

private:
    void CheckReadiness();
    VIEW(OrderInfoItem)
};

// A board in that list.
class OrderboardQuickAccessItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void Clear() override;
    std::string GetDescription() const override;

    Ref<SceneObject> orderInfoItemContainer, cardContainer;

protected:
    void AfterAddedToStage() override {
        // Without an Init there is no board yet, and nothing to draw.
        if (orderboardModel) DrawItem();
    }
    void AfterRemovedFromStage() override;

private:
    void OnComplete();
    Ref<OrderboardModel> orderboardModel;
    // Weak, since the scene holds the card; once it is gone, DrawItem makes another.
    Weak<ObjectCardItem> objectCard;
    std::vector<Ref<OrderInfoItem>> orderInfoItems;
    VIEW(OrderboardQuickAccessItem)
};
