/*
 * Turns taps and amount changes on single ingredients into signals and gathers them in the list,
 * so that its owner listens to one loader and not to each item.
 */
#include "features/production/IngredientLoader.h"
#include <fmt/format.h>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/hints/Hints.h"

PARTS(IngredientCostItemHint, CostItem)
PARTS(IngredientLoader, SimpleItemLoader)
TEMPLATE(IngredientCostItemHint, "Prefabs/Items/Resource/Cost/IngredientCostItemHint")

void IngredientCostItemHint::OnMouseClickHandler() {
    CostItem::OnMouseClickHandler();
    // Sent only while the ingredient is short; otherwise a tap does just what the base class does.
    if (!cost->isEnough()) ingredientClickSignal.Invoke(cost->resourceId());
}

void IngredientCostItemHint::InitHint() {
    CostItem::InitHint();  // with the way to the ingredient
    // Owned over needed: 3 in stock with 5 required reads "3/5".
    hintBase->Init(cost->GetName(), fmt::format("{}/{}", cost->resource->amount(), cost->GetAbsoluteDelta()));
}

void IngredientCostItemHint::DrawInactiveView() {
    SetDescriptionText("");
    SetAlpha(0.55f);
}

void IngredientCostItemHint::OnChangeAmount(int delta) {
    CostItem::OnChangeAmount(delta);
    // Spending lowers the amount and sends nothing.
    if (delta > 0) boughtSignal.Invoke();
}

void IngredientLoader::AddListeners(BaseRenderableItem* item) {
    SimpleItemLoader::AddListeners(item);
    // Used unchecked, so the item template of this list must be an IngredientCostItemHint.
    auto* ingredient = As<IngredientCostItemHint>(item);
    ingredient->ingredientClickSignal.Add(this, &IngredientLoader::OnItemClick);
    ingredient->boughtSignal.Add(this, &IngredientLoader::OnBuyResource);
}
