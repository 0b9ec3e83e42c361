#pragma once
#include "features/economy/costs/CostItems.h"
#include "ui/lists/SimpleItemLoader.h"

// An ingredient. Its hint tells the whole amounts; while it is missing, a tap leads to where it comes from.
class IngredientCostItemHint : public CostItem {
public:
    std::string GetDescription() const override { return cost->GetRequirementsWithFullAmount(); }

    Signal<int> ingredientClickSignal;
    Signal<> boughtSignal;  // while its window is open, only a purchase brings more of it

protected:
    void OnMouseClickHandler() override;
    void InitHint() override;
    void DrawInactiveView() override;
    void OnChangeAmount(int delta) override;

private:
    VIEW(IngredientCostItemHint)
};

class IngredientLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    void Init() override { SimpleItemLoader::Init("ingredient-cost-item"); }

    Signal<> buyResourceSignal;
    Signal<int> itemClickSignal;  // a resource

protected:
    void AddListeners(BaseRenderableItem* item) override;

private:
    void OnItemClick(int resourceId) { itemClickSignal.Invoke(resourceId); }
    void OnBuyResource() { buyResourceSignal.Invoke(); }
    VIEW(IngredientLoader)
};
