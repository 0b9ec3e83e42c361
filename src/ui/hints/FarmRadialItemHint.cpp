/*
 * Builds a hint that shows costs as small cells, with the title and description hidden. Init runs
 * the base's Init, fills and draws the loader, and lays the node out last, when the cells are
 * there to be measured.
 */
#include "ui/hints/FarmRadialItemHint.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/lists/ItemBoard.h"

PARTS(FarmRadialItemHint, HintBaseView, ingredientsLoader)
TEMPLATE(FarmRadialItemHint, "Prefabs/Hints/HintViews/FarmRadialItemHint")

void FarmRadialItemHint::OnCreate() {
    HintBaseView::OnCreate();
    title->SetVisible(false);
    description->SetVisible(false);
    SetVerticalOffset(8);
    // Added only where there is no layout group yet, so an existing arrangement is kept.
    if (!ingredientsLoader->node->Get<LayoutGroup>()) ingredientsLoader->node->Add<ItemBoard>()->chipSize = 104;
}

void FarmRadialItemHint::Init(const std::string& text, const AbstractItemLoader::Data& costs) {
    HintBaseView::Init(text, "", 8);
    ingredientsLoader->Init("small-cost-item");
    ingredientsLoader->SetData(costs);
    ingredientsLoader->DrawLoader();
    UpdateSize();
}
