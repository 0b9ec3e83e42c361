/*
 * Lays out lists of rewards, as a grid sized to its content or as a scrolling list of one or two
 * rows. Both loaders start with large reward items as their default and choose their columns or
 * rows in AfterDataSet, once the item count is known. RewardLoaderBackground is a backdrop whose
 * decoration stays hidden until asked for.
 */
#include "features/rewards/RewardLoaders.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/lists/AxisSystem.h"

PARTS(BundleResourceLoader, SimpleItemLoader)
PARTS(TweenCostItemLoader, ItemLoader::ScrollableItemLoader)
PARTS(RewardLoaderBackground, UIContainer, decoration)

void BundleResourceLoader::Init(const std::string& type) {
    SimpleItemLoader::Init(type.empty() ? "resource-reward-big" : type);
    isCentered = true;
    itemOffsetY = 18;
    rowsCount = 2;
}

void BundleResourceLoader::AfterDataSet() {
    // The division rounds down: 6 items give 3 columns, and a single item still gets
    // minColumnCount. Without data the former count stays.
    if (!_data.empty()) columnCount = std::max(minColumnCount, totalItemCount() / rowsCount);
}

void BundleResourceLoader::DrawLoader() {
    SimpleItemLoader::DrawLoader();
    if (_itemArray.empty()) return;
    auto* grid = holder()->Need<Grid>();
    grid->cellSize = {_itemArray[0]->baseWidth(), _itemArray[0]->baseHeight()};
    grid->spacing = {itemOffsetX, itemOffsetY};
    grid->columns = columnCount;
    grid->align = {0.5f, 0.5f};
    const auto rows = static_cast<float>((totalItemCount() + columnCount - 1) / columnCount);
    // The last row has no gap after it: two rows of cells 100 high take (100 + 18) * 2 - 18 = 218.
    containerSize = {CalculateContainerWidth(), (grid->cellSize.y + itemOffsetY) * rows - itemOffsetY};
}

float BundleResourceLoader::CalculateContainerWidth() {
    if (_itemArray.empty()) return 0;
    return (_itemArray[0]->baseWidth() + itemOffsetX) * static_cast<float>(columnCount) - itemOffsetX;
}

void TweenCostItemLoader::Init() {
    auto* settings = node->Need<ItemLoaderConfigurator>();
    settings->cellsCount = 1;
    settings->itemOffset.y = 22;
    Init("resource-reward-big");
    isCentered = true;
}

void TweenCostItemLoader::AfterDataSet() {
    constexpr int mostInOneRow = 5;
    // Five items stay in one row and a sixth brings the second. Only a changed row count rebuilds
    // the layout: the old items go first, then the axis system is replaced, and the base method
    // runs last so that it works with the new one.
    if (const int rows = totalItemCount() > mostInOneRow ? 2 : 1; rows != _rowsCount) {
        RemoveItems();
        configurator->cellsCount = rows;
        SetRowsCount(rows);
        const Vec2 gaps{itemOffsetX(), itemOffsetY()};
        axisSystem = New<ItemLoaderHorizontalSystem>(viewport, content, rows, padding, gaps);
        itemSizeSet = false;
    }
    ItemLoader::ScrollableItemLoader::AfterDataSet();
}

void RewardLoaderBackground::Init() {
    UIContainer::Init();
    DecorationVisible(false);
}

void RewardLoaderBackground::DecorationVisible(bool value) { decoration->SetVisible(value); }
