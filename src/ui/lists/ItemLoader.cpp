/*
 * Draws a list's models as views in rows and columns, all at once, starting at the upper left
 * corner. Settings are copied in first, since Init runs once; DrawLoader then removes the old
 * views, renders and places each index in turn, and fits the views to the room or the content to
 * the views. The shared _itemArray holds the views now shown, and removal, fitting and animation
 * all work from it. The pooled variant sends removed views to a pool that sorts them by view type,
 * and the next draw takes them from there.
 */
#include "ui/lists/ItemLoader.h"
#include <deque>
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "foundation/Logger.h"

PARTS(ItemLoader::AbstractItemLoader, ItemViews, chipSize, OPTIONAL, itemContainer)
PARTS(ItemLoader::SimpleItemLoader, ItemLoader::AbstractItemLoader, isCentered, padding, _animationDelayIndex,
      _columnCount, _rowsCount, _itemOffsetX, _itemOffsetY, horizontalLayout, verticalLayout, OPTIONAL, content)
PARTS(ItemLoader::PooledItemLoader, ItemLoader::SimpleItemLoader)

namespace ItemLoader {
static float Count(int value) { return static_cast<float>(value); }

// The root

void AbstractItemLoader::OnCreate() {
    UIComponent::OnCreate();
    if (auto* given = node->Get<ItemLoaderConfigurator>()) SetupHandler(given);
}

void AbstractItemLoader::SetupHandler(ItemLoaderConfigurator* value) {
    configurator = value;
    value->Init();
    itemContainer = value->itemContainer();
}

ItemLoaderConfigurator* AbstractItemLoader::settings() {
    // OnCreate may already have copied the settings; with this cleared, the first Init copies them
    // again, with what the caller changes now. Once initialized, Init returns early and such
    // changes go unread.
    configurator = nullptr;  // Init reads them
    return node->Need<ItemLoaderConfigurator>();
}

void AbstractItemLoader::Init(const std::string& type) {
    if (isInitialized) return;
    if (auto* given = node->Get<ItemLoaderConfigurator>(); given && !configurator) SetupHandler(given);
    ItemViews::Init(type);
    _itemArray.clear();
}

void AbstractItemLoader::DrawLoader() { throw std::logic_error("Must be implemented in inheritors"); }

void AbstractItemLoader::RemoveItems() {
    // A copy, because a RemoveItem override may erase from _itemArray during the walk.
    for (auto& item : std::vector(_itemArray))
        if (item) RemoveItem(item);
    _itemArray.clear();
}

// Rows and columns

void SimpleItemLoader::SetupHandler(ItemLoaderConfigurator* value) {
    AbstractItemLoader::SetupHandler(value);
    // 0 or less keeps the present count, 5 by default. It is a divisor in CalculateColumn and must
    // stay above 0.
    if (value->cellsCount > 0) _columnCount = value->cellsCount;
    _rowsCount = value->cellsCount2;
    _itemOffsetX = value->itemOffset.x;
    _itemOffsetY = value->itemOffset.y;
    content = value->content();
    horizontalLayout = value->horizontalLayout;
    verticalLayout = value->verticalLayout;
}

void SimpleItemLoader::Init(const std::string& type) {
    if (isInitialized) return;
    AbstractItemLoader::Init(type);
    addItemToBottom = true;
    if (!content) content = node;
    if (!itemContainer) itemContainer = CreateItemContainer(content);
}

SceneObject* SimpleItemLoader::CreateItemContainer(SceneObject* parent) {
    SceneObject* container = SceneObject::Make("Item Container", parent);
    container->SetAnchors({0, 1}, {0, 1});
    container->SetPivot({0, 1});
    return container;
}

// The order matters: FitToRoom resizes and moves views that RenderItems has made, and the content
// is measured only once they have their final places.
void SimpleItemLoader::DrawLoader() {
    startIndex = 0;
    RemoveItems();
    RenderItems(0, totalItemCount());
    FitToRoom();
    FitSizeByChildrenHandler();
}

void SimpleItemLoader::FitToRoom() {
    constexpr float edge = 26;
    const Vec2 room = node->size() - Vec2{2 * edge, 2 * edge};
    // Only for items without a size of their own, and only where neither settings nor chips decide
    // it; the first item stands for all.
    if (configurator || chipSize > 0 || _itemArray.empty() || room.x <= 0 || room.y <= 0 ||
        !NeedsSize(_itemArray[0]->node))
        return;
    const int count = static_cast<int>(_itemArray.size());
    auto* look = _itemArray[0]->node->Get<ItemLook>();
    // If this fit is more than 1 wider than the room, the columns follow from count and room
    // instead: 12 items in 800 by 400 give ceil(sqrt(12 * 1.24 * 2)) = 6.
    ItemBoard::Fit fit = ItemBoard::FitFor(count, look, room, columnsGiven ? _columnCount : 0);
    // it doesn't scroll: they become smaller
    if (Count(fit.columns) * (fit.cell.x + fit.gap.x) - fit.gap.x > room.x + 1)
        fit = ItemBoard::FitFor(count, look, room,
                                static_cast<int>(std::ceil(std::sqrt(Count(count) * 1.24f * room.x / room.y))));
    _columnCount = fit.columns;
    _itemOffsetX = fit.gap.x;
    _itemOffsetY = fit.gap.y;
    // Centres the block: 3 columns of 200 with gaps of 20 take 640 of 800, so left is 26 + 80 =
    // 106. It never goes below the edge.
    const float left = edge + std::max(0.f, (room.x - Count(fit.columns) * (fit.cell.x + fit.gap.x) + fit.gap.x) / 2);
    padding = {left, left, edge, edge};
    for (auto& item : _itemArray) {
        item->node->SetSizeDelta(fit.cell);
        UpdateItemPosition(item->renderIndex, startIndex, item);
    }
}

void SimpleItemLoader::RenderItems(int from, int to) {
    // RenderItem adds to these sums item by item, so each pass has to start from 0.
    _containerHeight = _containerWidth = positionX = 0;
    startIndex = from;
    endIndex = to;
    for (int i = from; i < GetMaxItemCount(); ++i) RenderItem(i);
    AlignItemsContainer();
}

BaseRenderableItem* SimpleItemLoader::RenderItem(int i) {
    const int dataIndex = GetDataIndex(i);
    BaseRenderableItem* item = GetRenderableItem(_data, dataIndex);
    if (!item) throw std::invalid_argument(std::string(viewClass().name) + ": a model gives no view for " + itemType);
    GiveSize(item);
    item->DrawItem();
    item->renderIndex = i;
    item->dataIndex = dataIndex;
    item->RefreshUI();
    const int column = CalculateColumn(i), row = CalculateRow(i);
    // Centres a last row that isn't full, using the width the first row has summed up. 7 items in
    // 3 columns, 100 wide, 10 apart, without padding: the width is 320, and at i = 6 one is left,
    // so positionX = (320 - 100) / 2 = 110, the middle column.
    if (isCentered && column == 0) {
        const int count = endIndex - startIndex, left = count - i;
        if (count > _columnCount && left < _columnCount)
            positionX = (_containerWidth - (itemOffsetX() * Count(left - 1) + item->baseWidth() * Count(left))) / 2;
    }
    Relay(item);
    AddListeners(item);
    // Only the first row adds to the width and only the first column to the height, so each column
    // and row counts once.
    if (row == 0) CalculateContainerWidth(item, column);
    if (column == 0) CalculateContainerHeight(item, row);
    _itemArray.emplace_back(item);
    // A view from the pool still sits under this list, as storing doesn't move it. It needs no new
    // parent, but the stage call that StoreItemInstance made on removal needs its counterpart.
    if (!item->node->IsBelow(node)) item->node->SetParent(itemContainer);
    else item->CallOnAddedToStageHandler();
    item->node->SetPosition({GetItemXPosition(item, positionX, column, i), GetItemYPosition(item, startIndex, i)});
    if (addItemToBottom) item->node->ToFirst();
    // A GetDataIndex override may give an index outside _data; AddedToLoader then gets null for
    // the model.
    AddedToLoader(item, dataIndex >= 0 && static_cast<size_t>(dataIndex) < _data.size()
                            ? static_cast<IRenderableItem*>(_data[static_cast<size_t>(dataIndex)])
                            : nullptr);
    return item;
}

// Counted from startIndex: with 5 columns, the item 7 places after it is in column 2 of row 1.
int SimpleItemLoader::CalculateColumn(int itemIndex) const { return (itemIndex - startIndex) % _columnCount; }
int SimpleItemLoader::CalculateRow(int itemIndex) const {
    return static_cast<int>(std::floor(Count(itemIndex - startIndex) / Count(_columnCount)));
}

float SimpleItemLoader::GetItemXPosition(BaseRenderableItem* item, float start, int indexX, int) {
    // Where the pivot goes: left padding 26, column 2, width 100, offset 10 and pivot 0.5 give 26
    // + 220 + 50 = 296.
    return padding.x + start + Count(indexX) * (item->baseWidth() + itemOffsetX()) +
           item->pivot().x * item->baseWidth();
}
float SimpleItemLoader::GetItemYPosition(BaseRenderableItem* item, int beginIndex, int index) {
    const float row = std::floor(Count(index - beginIndex) / Count(_columnCount));
    // Negative, as rows go down: top padding 26, row 1, height 100, offset 20 and pivot 0.5 give
    // -(26 + 120 + 50) = -196.
    return -(padding.width + row * (item->baseHeight() + itemOffsetY()) + item->pivot().y * item->baseHeight());
}

void SimpleItemLoader::UpdateItemPosition(int i, int start, BaseRenderableItem* item) {
    item->node->SetPosition({GetItemXPosition(item, 0, CalculateColumn(i), i), GetItemYPosition(item, start, i)});
}

void SimpleItemLoader::CalculateContainerWidth(BaseRenderableItem* item, int indexX) {
    _containerWidth += item->baseWidth() + (indexX > 0 ? itemOffsetX() : 0) + padding.x + padding.y;
}
void SimpleItemLoader::CalculateContainerHeight(BaseRenderableItem* item, int indexY) {
    _containerHeight += item->baseHeight() + (indexY > 0 ? itemOffsetY() : 0) + padding.width + padding.height;
}

// Rows go downwards: what counts there is how deep the lowest one ends.
void SimpleItemLoader::FitSizeByChildrenHandler() {
    if (horizontalLayout == FitLayout::None && verticalLayout == FitLayout::None) return;
    Vec2 extent;
    for (auto& item : _itemArray) {
        const Vec2 at = item->node->position(), size = item->node->size(), pivot = item->pivot();
        // The right edge is the pivot's place plus the width beyond it: at 296, 100 wide, pivot
        // 0.5, it is 346.
        extent.x = std::max(extent.x, at.x + size.x * (1 - pivot.x));
        extent.y = std::max(extent.y, size.y * pivot.y - at.y);
    }
    // A side that isn't set to FitSize keeps the size it has.
    Vec2 size = content->size();
    if (horizontalLayout == FitLayout::FitSize) size.x = extent.x + padding.x + padding.y;
    if (verticalLayout == FitLayout::FitSize) size.y = extent.y + padding.width + padding.height;
    content->SetSize(size);
}

Vec2 SimpleItemLoader::SizeFor(const ItemLook* look) {
    return chipSize > 0 ? Vec2{chipSize, chipSize} : UsualItemSize(look, node->size());
}

void SimpleItemLoader::GiveSize(BaseRenderableItem* item) {
    if (NeedsSize(item->node)) item->node->SetSizeDelta(SizeFor(item->node->Get<ItemLook>()));
}

LayoutSize SimpleItemLoader::MeasureWidth() {
    if (chipSize <= 0 || _data.empty()) return {};
    // The gap of 16 stands only between chips: 3 of 80 need 3 * 96 - 16 = 272.
    const float width = Count(totalItemCount()) * (chipSize + 16) - 16;
    return {width, width, -1};
}
LayoutSize SimpleItemLoader::MeasureHeight() {
    return chipSize > 0 && !_data.empty() ? LayoutSize{chipSize, chipSize, -1} : LayoutSize{};
}

void SimpleItemLoader::Animate(float delay, int repeat) {
    animationTween = Tween::DelayedCall([this, repeat] { StartAnimate(repeat); }, delay)->SetTarget(this);
}

void SimpleItemLoader::StartAnimate(int repeat) {
    float delay = 0;
    // Each item starts one step after the one before, the first after one step: 3 items at 0.06
    // wait 0.06, 0.12 and 0.18. StopHighlight comes at 0.18 too, with the last.
    for (auto& item : std::vector(_itemArray)) item->Animate(delay += _animationDelayIndex, repeat);
    Tween::DelayedCall([this] { StopHighlight(); }, _animationDelayIndex * Count(static_cast<int>(_itemArray.size())))
        ->SetTarget(this);
}

void SimpleItemLoader::StopHighlight() {
    // The member is emptied before Kill, so a call that comes back here from it finds nothing left
    // to end.
    if (Ref<Tween> ended = std::exchange(animationTween, nullptr)) ended->Kill(true);
}

void SimpleItemLoader::AfterRemovedFromStage() {
    Clear();
    StopHighlight();
}

// The pool

Ref<ItemLoaderPool> ItemLoaderPool::Create(const std::string& itemType, SceneObject* parent, bool hideItemsInPool) {
    SceneObject* container = SceneObject::Make("Pool Container", parent);
    container->SetActive(false);
    return New<ItemLoaderPool>(itemType, container, hideItemsInPool);
}

ItemLoaderPool::ItemLoaderPool(std::string itemType, SceneObject* poolContainer, bool hideItemsInPool)
    : itemType(std::move(itemType)), poolContainer(poolContainer), hideItemsInPool(hideItemsInPool) {}

BaseRenderableItem* ItemLoaderPool::GetItemInstance(IRenderableItem* model) {
    const std::string viewType = model->GetViewType(itemType);
    if (viewType.empty()) {
        const Object& object = *ObjectOf(model);
        const std::string fault = ClassName(typeid(object)) + " item type " + itemType + " is null";
        Logger::LogError(fault);
        throw std::invalid_argument(fault);
    }
    auto& queue = itemsPool[viewType];
    // Holds the view while it is between the queue and the list, since erase drops the queue's
    // reference.
    Ref<BaseRenderableItem> waiting;
    if (!queue.empty()) {
        // What it has shown before can be pressed at once.
        auto next = std::ranges::find(queue, model, [](auto& item) { return item ? item->baseModel.get() : nullptr; });
        // No view has shown this model, so the one waiting longest is taken; StoreItemInstance
        // adds at the back.
        if (next == queue.end()) next = queue.begin();
        waiting = *next;
        queue.erase(next);
    }
    // A view destroyed while it waited is dropped here, and the model renders a new one below.
    if (waiting && !waiting->isDestroyed()) {
        if (hideItemsInPool) waiting->SetVisible(true);
        return model->ReRender(itemType, waiting);
    }
    BaseRenderableItem* item = model->Render(itemType);
    // Remembered so that StoreItemInstance returns the view to the queue it will be looked for in,
    // which needn't bear its class name.
    if (item) viewTypes[item] = viewType;
    return item;
}

void ItemLoaderPool::StoreItemInstance(BaseRenderableItem* item) {
    item->CallOnRemovedFromStageHandler();
    if (hideItemsInPool) item->SetVisible(false);
    else item->node->SetPosition({-5 * item->width(), -5 * item->width()});
    auto known = viewTypes.find(item);
    itemsPool[known != viewTypes.end() ? known->second : static_cast<Component*>(item)->viewClass().name].emplace_back(
        item);
}

// Destroys only the views that wait here. Those still shown belong to the list, which has to store
// them first.
void ItemLoaderPool::Clear() {
    for (auto& [viewType, queue] : itemsPool)
        for (auto& item : queue)
            if (item) item->node->Destroy();
    itemsPool.clear();
    viewTypes.clear();
}

size_t ItemLoaderPool::idle() const {
    size_t count = 0;
    for (auto& [viewType, queue] : itemsPool) count += queue.size();
    return count;
}

void PooledItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    content = node;
}

void PooledItemLoader::Init(const std::string& type) {
    // Tested here as well: the base returns by itself, but a second call would still replace the
    // pool and lose the views waiting in it.
    if (isInitialized) return;
    isCentered = false;
    SimpleItemLoader::Init(type);
    pool = ItemLoaderPool::Create(type, node, true);
}

void PooledItemLoader::DrawLoader() {
    CalcItemSize();
    SimpleItemLoader::DrawLoader();
}

// Measures once, on a view of the first model, and keeps that size for later data. The view then
// goes to the pool, where the draw that follows finds it again by its model.
void PooledItemLoader::CalcItemSize() {
    if (itemSizeSet || _data.empty()) return;
    BaseRenderableItem* item = RenderItem(_data.front());
    GiveSize(item);
    itemSize = item->node->size();
    itemSizeSet = true;
    item->node->SetParent(itemContainer);
    RemoveItem(item);
}

void PooledItemLoader::RemoveItem(BaseRenderableItem* item) {
    LetGo(item);
    // The pool takes its reference before _itemArray gives up its own, so the view is never
    // without an owner.
    pool->StoreItemInstance(item);
    std::erase_if(_itemArray, [=](auto& other) { return other == item; });
}

// Ends only because RemoveItem erases the view from _itemArray; an override has to keep doing so.
void PooledItemLoader::RemoveItems() {
    while (!_itemArray.empty()) RemoveItem(_itemArray.back().get());
}

void PooledItemLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    SimpleItemLoader::AddedToLoader(item, model);
    onAddedToLoaderSignal.Invoke(item);
}
void PooledItemLoader::BeforeRemoveFromLoader(BaseRenderableItem* item) {
    SimpleItemLoader::BeforeRemoveFromLoader(item);
    onBeforeRemoveFromLoaderSignal.Invoke(item);
}

void PooledItemLoader::OnDestroy() {
    // Before the pool is emptied, so that the views still shown are stored and destroyed with the
    // rest. Without an Init there is no pool.
    Clear();
    if (pool) pool->Clear();
    SimpleItemLoader::OnDestroy();
}
}  // namespace ItemLoader
