/*
 * Declares the item for a current order and the two lists that lay orders out, one for each state
 * of the cycle. MergeOrderItem has to be bound by Init before it is drawn or tapped, since both
 * read its model without a check.
 */
#pragma once
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemLoader.h"

class ButtonSimpleWithLabel;
class MergeMiniGameOrderModel;
class TickIcon;

// A tap shows how its chip is made.
class MergeOrderItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;

    Ref<ImageLoader> resourceIcon;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<TextField> counterTB, doneLabel;
    Ref<TickIcon> tick;
    Ref<SceneObject> counterContainer, lineSeparator, doneStamp;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    void OnCompleteButtonClick();

    // Set anew by each Init, since a pooled item can serve one order after another.
    Ref<MergeMiniGameOrderModel> model;
    VIEW(MergeOrderItem)
};

// A column of three.
class MergeMiniGameOrdersLoader : public ItemLoader::PooledItemLoader {
public:
    using PooledItemLoader::Init;
    void Init(const std::string& itemType) override;
    void RenderItems(int startIndex, int endIndex) override;
    // Gives null when no item has that place, so the caller needs a fallback.
    MergeOrderItem* GetItemByOrderIndex(int orderIndex) const;
    VIEW(MergeMiniGameOrdersLoader)
};

// A row of three.
class MergeMiniGameNextOrdersLoader : public ItemLoader::PooledItemLoader {
public:
    using PooledItemLoader::Init;
    void Init(const std::string& itemType) override;
    VIEW(MergeMiniGameNextOrdersLoader)
};
