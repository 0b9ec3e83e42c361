#pragma once
#include "features/orders/OrderSetModel.h"
#include "ui/BaseRenderableItem.h"
#include "ui/CostButtons.h"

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
    void DefaultState();
    void ClearActiveView();
    void DrawCompleteState();
    void DrawActiveState();
    void OnActionButtonClick() { orderModel->HandleComplete(); }
    void OnOrderComplete();
    void AfterAddedToStage() override;
    void OnCreate() override;

    Signal<Vec2, const OrderSetOrderModel::Costs&> PlayOrderSetRewardsAnimationSignal;  // where they start
    Ref<SimpleItemLoader> itemContainer;
    Ref<ButtonWithCosts> giveButton;
    Ref<UIContainer> completeView;
    Ref<TextField> completeLabel;
    Ref<OrderSetOrderModel> orderModel;

protected:
    void AfterRemovedFromStage() override;

private:
    VIEW(OrderSetOrderItem)
};

// All places of the set; those without an order stay empty.
class OrderSetOrderItemLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    Tween* SetLoaderAlpha(float alpha);
    int GetMaxItemCount() const { return maxItemCount; }
    void SetMaxItemCount(int value) { maxItemCount = value; }
    int totalItemCount() const override { return std::max(maxItemCount, SimpleItemLoader::totalItemCount()); }
    void DispatchOrderSetRewardsAnimationSignal(Vec2 position, const OrderSetOrderModel::Costs& rewards) { PlayOrderSetRewardsAnimationSignal.Invoke(position, rewards); }

    Signal<Vec2, const OrderSetOrderModel::Costs&> PlayOrderSetRewardsAnimationSignal;

protected:
    BaseRenderableItem* GetRenderableItem(const Data& data, int count) override;
    BaseRenderableItem* GetEmptyRenderableItem();
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    int maxItemCount = 0;
    VIEW(OrderSetOrderItemLoader)
};

// Something that the next customers will ask for. A tap tells what it is and where it comes from.
class OrderSetNextOrderItem : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return ""; }
    void OnCreate() override;
    VIEW(OrderSetNextOrderItem)
};
