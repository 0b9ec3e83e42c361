/*
 * Shows costs as chips, either bare or in a column under a title. MakeParts builds the board that
 * places the chips, Init picks the item type and the title, and DrawLoader draws the items and
 * then works out the width.
 */
#include "ui/lists/CostItemLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/controls/TextField.h"
#include "ui/lists/ItemBoard.h"

PARTS(SimpleCostItemLoader, BaseItemLoader)
PARTS(CostItemLoader, SimpleCostItemLoader, titleTF, OPTIONAL, horizontalLayoutGroup, background)
PARTS(SmallCostLoader, SimpleItemLoader)
PARTS(FarmCostsLoader, SimpleItemLoader)

static constexpr float usualChip = 112;

void SimpleCostItemLoader::MakeParts() { node->Need<ItemBoard>()->chipSize = usualChip; }

void SimpleCostItemLoader::DrawInactiveView(BaseRenderableItem* item) {
    item->SetActive(false);
    item->SetVisible(false);
}

void CostItemLoader::MakeParts() {
    auto* column = node->Add<Column>();
    column->spacing = {0, 8};
    column->align = {0.5f, 0.5f};
    TextStyle style = theme.Style("text");
    style.align = Align::Center;
    titleTF->SetStyle(style);
    // The board gets a node of its own, so that it places the chips and not the title. SetChips
    // has an effect here only if it was called before.
    content = SceneObject::Make("content", node);
    content->Add<ItemBoard>()->chipSize = chipSize > 0 ? chipSize : usualChip;
}

void CostItemLoader::Init() {
    Init("cost-item");
    SetPageVisibility(false);
}

void CostItemLoader::Init(const std::string& type) {
    SimpleCostItemLoader::Init(type);
    // This replaces an earlier title, so a different one has to be set after Init.
    SetTitleText(Translate("ui_window_required") + ":");
}

void CostItemLoader::SetTitleText(const std::string& value) {
    if (titleTF) titleTF->SetText(value);
}
void CostItemLoader::SetTitleVisibility(bool value) {
    if (titleTF) titleTF->SetVisible(value);
}

void CostItemLoader::DrawLoader() {
    SimpleCostItemLoader::DrawLoader();
    AlignItemsContainer();
    // Read anew at each draw and before the width is calculated; a value from SetItemOffsetX
    // arrives here with the next draw.
    itemOffsetX = ItemOffsetX();
    CalculateContainerWidth();
}

float CostItemLoader::ItemOffsetX() const { return horizontalLayoutGroup ? horizontalLayoutGroup->spacing.x : 0; }
void CostItemLoader::SetItemOffsetX(float value) {
    if (horizontalLayoutGroup) horizontalLayoutGroup->spacing.x = value;
}
