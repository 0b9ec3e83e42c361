#pragma once
#include "features/economy/costs/CostButtons.h"
#include "features/orders/OrderSetModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemLoader.h"

// A strip of one picture, repeated.
class PatternShirt : public UIComponent {
public:
    void SetPatternsCount(int value);
    void DrawPatterns();
    void RefreshLayout();
    SceneObject* CreatePatternItem();
    void OnCreate() override;

    int numInnerParts = 0;
    Ref<Sprite> pattern;
    std::vector<Ref<SceneObject>> patternsList;
    Ref<SceneObject> patternsContainer;
    Color patternsColor{1, 1, 1, 1};

private:
    VIEW(PatternShirt)
};

// A customer, what he gives, and the button that serves him.
class OrderSetOrderItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void Clear() override;
    void DefaultState();
    void ClearActiveView();
    void DrawCompleteState();
    void DrawActiveState();
    void OnActionButtonClick() { orderModel->HandleComplete(); }
    void OnOrderComplete();
    void OnCreate() override;

    Signal<Vec2, const OrderSetOrderModel::Costs&> PlayOrderSetRewardsAnimationSignal;  // where they start
    Ref<SimpleItemLoader> itemContainer;
    Ref<ButtonWithCosts> giveButton;
    Ref<UIContainer> completeView;
    Ref<TextField> completeLabel;
    Ref<OrderSetOrderModel> orderModel;

private:
    Ref<Tween> delivery;
    VIEW(OrderSetOrderItem)
};

// The orders of the set, and empty places up to a full grid. More of them scroll.
class OrderSetOrderItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    using Costs = OrderSetOrderModel::Costs;
    using ScrollableItemLoader::SetData;
    void SetData(Data value) override;
    Tween* SetLoaderAlpha(float alpha);

    Signal<Vec2, const Costs&> PlayOrderSetRewardsAnimationSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void DispatchOrderSetRewardsAnimationSignal(Vec2 position, const Costs& rewards);
    int maxItemCount = 0;  // the cells of its grid
    VIEW(OrderSetOrderItemLoader)
};

// Something that the next customers will ask for. A tap tells what it is and where it comes from.
class OrderSetNextOrderItem : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return ""; }
    void OnCreate() override;

protected:
    bool needDisplayHelperButton() const override { return true; }
    VIEW(OrderSetNextOrderItem)
};
