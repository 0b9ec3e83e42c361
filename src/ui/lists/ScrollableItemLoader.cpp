/*
 * Draws a list or grid of pooled item views inside a scroll pane, holding views just for the index
 * window that its axis system names. DrawLoader hands the views back, measures the first item and
 * sizes the content; RenderLoader then waits for the layout, sets the position and fills the
 * window. From there on scroll events reach ScrollHandler, which swaps the views that left the
 * window for new ones. The axis system turns indices into rows, columns and pages and is built
 * anew when the list is fitted to its room. With ControlType::None there is no axis system, and
 * the base class does the layout.
 */
#include <stdexcept>
#include "engine/scene/Ease.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/RenderReady.h"
#include "ui/controls/Arrows.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/ItemLoader.h"

PARTS(ItemLoader::ScrollableItemLoader, ItemLoader::SimpleItemLoader)

namespace ItemLoader {
static constexpr float scrollSeconds = 0.5f, springSeconds = 1, shiftSeconds = 0.2f, edge = 26, shadow = 10;

static float CountOf(int value) { return static_cast<float>(value); }
static int Fitting(float room, float size, float gap) {
    // A row of n items has n - 1 gaps, so one gap is added to the room before dividing. Room 1000,
    // size 180 and gap 24 give 1024 / 204, so 5 items, which take 996. The result is at least 1,
    // even where not one item fits.
    return std::max(1, static_cast<int>((room + gap) / (size + gap)));
}

void ScrollableItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    renderReady = node->Need<RenderReady>();
    renderReady->SetAsync(true);
}

void ScrollableItemLoader::SetupHandler(ItemLoaderConfigurator* value) {
    SimpleItemLoader::SetupHandler(value);
    controlType = value->controlType;
    // A Shift list is one horizontal row whatever the configurator says. For the other scrolling
    // kinds cellsCount counts across the axis, as columns when it runs down and as rows when it
    // runs sideways, so the axis has to be known first.
    axis = controlType == ControlType::Shift ? Axis::Horizontal : value->axis;
    if (controlType == ControlType::Shift) SetRowsCount(1);
    else if (controlType != ControlType::None)
        axis == Axis::Vertical ? SetColumnCount(value->cellsCount) : SetRowsCount(value->cellsCount);
    scroll = value->baseScrollPane();
    scrollbarAutoHide = value->scrollbarAutoHide;
    viewport = value->viewport();
    padding = value->containerOffset;
    arrows = value->arrows;
    looped = value->looped();
    // Kept because UpdateContentCentering overwrites pivot and anchors and must be able to put
    // them back.
    originalContentPivot = content->pivot();
    originalContentAnchorMin = content->anchorLow();
    originalContentAnchorMax = content->anchorHigh();
    // A node that grew with its items would leave nothing to scroll, so FitSizeByChildrenHandler
    // is switched off for scrolling lists.
    if (controlType != ControlType::None) horizontalLayout = verticalLayout = FitLayout::None;
}

void ScrollableItemLoader::Init(const std::string& type, const std::string& itemContainerPrefab) {
    if (isInitialized) return;
    // A node without a configurator gets a default one, and the list then chooses axis, columns,
    // gaps and padding itself in FitToRoom.
    if (!node->Get<ItemLoaderConfigurator>()) {
        automatic = true;
        node->Add<ItemLoaderConfigurator>();
    }
    isCentered = false;
    SimpleItemLoader::Init(type);
    addItemToBottom = false;
    InitPool(itemContainerPrefab);
    InitScroll();
}

void ScrollableItemLoader::InitPool(const std::string& itemContainerPrefab) {
    if (pool) return;
    // Reads a flag of the scroll pane, so the pane has to be set before the pool is made; a list
    // without a pane hides its pooled items.
    pool = ItemLoaderPool::Create(itemType, node, !scroll || scroll->hideItemsInPool);
    itemContainer = itemContainerPrefab.empty()
                        ? CreateItemContainer(content)
                        : PrefabUtil::GetPrefabInstance<UIElementSimple>(itemContainerPrefab, content)->node;
    // This group covers the items alone. Its blocksRays is how presses are switched off during a
    // motion and on again after it.
    canvasGroup = itemContainer->Need<FadeGroup>();
}

void ScrollableItemLoader::InitScroll() {
    // An existing axis system means the listeners are already attached. FitToRoom replaces the
    // system without coming through here, so they are not added twice.
    if (controlType == ControlType::None || axisSystem) return;
    // Init may set free movement for a looped list, so the clamping for Shift has to follow it.
    scroll->Init(looped);
    // arrows don't push it beyond its ends
    if (controlType == ControlType::Shift) scroll->scroll->movement = ScrollMovement::Clamped;
    axisSystem = GetAxisSystem();
    if (!scrollbarAutoHide) scroll->ShowScrollbar();
    AddScrollListeners();
}

// Also tells the pane which way it may move, so it has to run again when the axis changes.
// Vertical lists share one system; sideways, Drag gets the plain one, while Swipe and Shift get a
// paged one, looped or not. The new system still needs its item count from CountLines and its item
// size from CalcItemSize.
Ref<ItemLoaderAxisSystem> ScrollableItemLoader::GetAxisSystem() {
    scroll->SetVertical(axis == Axis::Vertical);
    scroll->SetHorizontal(axis == Axis::Horizontal);
    const Vec2 gaps{itemOffsetX(), itemOffsetY()};
    if (axis == Axis::Vertical) return New<ItemLoaderVerticalSystem>(viewport, content, _columnCount, padding, gaps);
    if (controlType == ControlType::Drag)
        return New<ItemLoaderHorizontalSystem>(viewport, content, _rowsCount, padding, gaps);
    if (looped) return New<ItemLoaderHorizontalLoopPagedSystem>(viewport, content, _rowsCount, padding, gaps);
    return New<ItemLoaderHorizontalPagedSystem>(viewport, content, _rowsCount, padding, gaps);
}

void ScrollableItemLoader::AddScrollListeners() {
    // Arrows mean different things by control type: held down they shift a Shift list column by
    // column, while in a Swipe list they turn pages.
    if (arrows && controlType == ControlType::Shift) {
        arrows->startShiftIndexes.Add(this, &ScrollableItemLoader::StartShiftIndexesHandler);
        arrows->stopShiftIndexes.Add(this, &ScrollableItemLoader::StopShiftIndexesHandler);
    }
    if (arrows && controlType == ControlType::Swipe) {
        arrows->showPreviousPage.Add(this, &ScrollableItemLoader::PreviousPageHandler);
        arrows->showNextPage.Add(this, &ScrollableItemLoader::NextPageHandler);
    }
    scroll->onValueChanged().Add(this, &ScrollableItemLoader::ScrollHandler);
    if (controlType == ControlType::Swipe) {
        scroll->onSwipeStart().Add(this, &ScrollableItemLoader::SwipeStartHandler);
        scroll->onSwipe().Add(this, &ScrollableItemLoader::SwipeHandler);
    }
    if (scrollbarAutoHide) {
        scroll->onDragStart().Add(this, &ScrollableItemLoader::DragStartHandler);
        scroll->onDragEnd().Add(this, &ScrollableItemLoader::DragEndHandler);
    }
}

void ScrollableItemLoader::OnDestroy() {
    Clear();
    if (pool) pool->Clear();
    SimpleItemLoader::OnDestroy();
}

// Sizes

void ScrollableItemLoader::AfterDataSet() {
    SimpleItemLoader::AfterDataSet();
    if (!axisSystem) return;
    CountLines();
    // No page is counted as shown, so the next UpdatePageIndex reports page 0 even if the old data
    // stood on page 0 too.
    prevPageIndex = -1;
}

void ScrollableItemLoader::CountLines() {
    const int count = static_cast<int>(_data.size());
    // Rounds up, so a partly filled line counts: 10 items in 3 rows need (10 + 2) / 3 = 4 columns.
    // The lower bound of 1 prevents division by zero while the count across is not set.
    auto lines = [&](int across) { return (count + std::max(1, across) - 1) / std::max(1, across); };
    axisSystem->itemsCount = count;
    axis == Axis::Horizontal ? SetColumnCount(lines(_rowsCount)) : SetRowsCount(lines(_columnCount));
}

// From the first item, once; what the template leaves open follows the room and is looked at again.
void ScrollableItemLoader::CalcItemSize() {
    // Open means that the template leaves the measures to the room, so they are worked out on each
    // call instead of just the first. With empty data nothing is measured, and whatever asks for
    // itemSizeSet holds back until there is an item.
    const bool open = automatic || sizedByRoom || (configurator->cellsCount <= 0 && controlType == ControlType::Drag);
    if (_data.empty() || (itemSizeSet && !open)) return;
    BaseRenderableItem* item = RenderItem(_data.front());
    auto* look = item->node->Get<ItemLook>();
    sizedByRoom = look && look->sizedByList;
    if (!sizedByRoom) itemSize = item->node->size();
    if (controlType == ControlType::None) {
        fittedRoom = viewport->size();
        if (sizedByRoom) {
            // The usual size is kept unless the columns would not fit, and then it shrinks in
            // proportion. A room of 1000 with 20 of padding on each side, gap 10 and 4 columns
            // leaves (960 + 10) / 4 - 10 = 232.5, so a usual 300 by 200 becomes 232.5 by 155.
            const Vec2 usual = SimpleItemLoader::SizeFor(look);
            const float most =
                fittedRoom.x > 0
                    ? (fittedRoom.x - padding.x - padding.y + itemOffsetX()) / CountOf(_columnCount) - itemOffsetX()
                    : usual.x;
            itemSize = most < usual.x ? Vec2{most, usual.y * most / usual.x} : usual;
        }
    } else if (open || sizedByRoom) FitToRoom(look);
    itemSizeSet = true;
    if (!item->node->IsBelow(node)) item->node->SetParent(itemContainer);
    // The view was made just for measuring and goes back to the pool, where drawing can take it
    // again.
    RemoveItem(item);
    if (!axisSystem) return;
    // FitToRoom may have replaced the axis system a moment ago, and the new one has no item size
    // yet.
    axisSystem->SetItemSize(itemSize);
    axisSystem->CalculateItemsPerPageCount();
}

// Settles item size, gaps, padding, axis and the number of lines from the viewport, then builds
// the axis system from them. An automatic list decides all of these itself; a configured one keeps
// its axis and gaps. The data must not be empty, since the count is used as a divisor by way of
// the columns.
void ScrollableItemLoader::FitToRoom(const ItemLook* look) {
    fittedRoom = viewport->size();
    // not laid out yet: for the time being
    Vec2 room = fittedRoom.x > 0 && fittedRoom.y > 0 ? fittedRoom : Vec2{1200, 600};
    const int count = static_cast<int>(_data.size());
    const ItemShape shape = look ? look->shape : ItemShape::Card;
    if (automatic) {
        // The margin on each side, narrower for a row of chips than for a board.
        const float around = chipSize > 0 ? shadow : edge;
        room -= {2 * around, 2 * around};
        ItemBoard::Fit fit = chipSize > 0 ? ItemBoard::RowOfChips(count, chipSize - 2 * shadow, room.x)
                                          : ItemBoard::FitFor(count, look, room);
        if (!sizedByRoom) {
            // An item that brings its own size keeps it, and just the number of columns and rows
            // follows the room.
            fit = {Fitting(room.x, itemSize.x, 24), Fitting(room.y, itemSize.y, 24), itemSize, {24, 24}};
            const bool sideways = fit.columns * fit.rows < count && shape != ItemShape::Row && shape != ItemShape::Chip;
            // When not all items fit, the rows stay and the columns grow: 20 items with room for 4
            // columns and 3 rows become (20 + 2) / 3 = 7 columns, to be scrolled sideways. Shapes
            // Row and Chip take the other branch, where further lines are added below.
            if (sideways) fit.columns = (count + fit.rows - 1) / fit.rows;
            else {
                fit.columns = std::min(fit.columns, count);
                fit.rows = (count + fit.columns - 1) / fit.columns;
            }
        }
        itemSize = fit.cell;
        _itemOffsetX = fit.gap.x;
        _itemOffsetY = fit.gap.y;
        const float width = CountOf(fit.columns) * (itemSize.x + fit.gap.x) - fit.gap.x;
        // The spare unit keeps rounding in the widths from turning a board that just fits into one
        // that scrolls sideways.
        axis = width > room.x + 1 ? Axis::Horizontal : Axis::Vertical;
        axis == Axis::Horizontal ? SetRowsCount(fit.rows) : SetColumnCount(fit.columns);
        // Half of what is left over goes before the first column. With margin 26, room 1000 and 4
        // columns of 200 with gap 24, the width is 872 and the left padding 26 + 64 = 90.
        const float left = around + std::max(0.f, (room.x - width) / 2);
        const float above =
            axis == Axis::Vertical
                ? 0
                : std::max(0.f, (room.y - CountOf(fit.rows) * (itemSize.y + fit.gap.y) + fit.gap.y) / 2);
        // The order is left, right, top, bottom; the sums in UpdateContentContainer rely on it.
        padding = {left, around, around + above, around};
    } else {
        const bool down = axis == Axis::Vertical;
        const Vec2 gap{itemOffsetX(), itemOffsetY()};
        // Starts from the configured padding each time, because the centring below adds to it and
        // repeated fits would otherwise pile up.
        padding = configurator->containerOffset;
        room -= {padding.x + padding.y, padding.width + padding.height};
        const Vec2 usual = sizedByRoom ? SimpleItemLoader::SizeFor(look) : itemSize;
        int lines = configurator->cellsCount;
        // Without a configured count, paged and shifted lists get a single line, while a dragged
        // one gets as many as fit across.
        if (lines <= 0)
            lines = controlType != ControlType::Drag ? 1
                    : down                           ? Fitting(room.x, usual.x, gap.x)
                                                     : Fitting(room.y, usual.y, gap.y);
        if (sizedByRoom) {
            // The room for one item when the lines share it evenly: room 1000, gap 20 and 3 lines
            // give 1020 / 3 - 20 = 320.
            const Vec2 cell = (room + gap) / CountOf(lines) - gap;
            itemSize = shape == ItemShape::Page ? LargestItemSize(look, room)
                       : down                   ? LargestItemSize(look, {cell.x, 0})
                                                : LargestItemSize(look, {room.x, cell.y}, true);
            if (!down && controlType == ControlType::Swipe) {  // whole items on every page
                // The width is cut so that item plus gap divides the view exactly. With a view of
                // 1000, width 280 and gap 20, 1000 / 300 rounds up to 4 items, and each becomes
                // 250 - 20 = 230 wide. Half a gap at either end then makes every page start at a
                // multiple of the view's width.
                const float view = room.x + padding.x + padding.y;
                itemSize.x = view / std::ceil(view / (itemSize.x + gap.x)) - gap.x;
                padding.x = padding.y = gap.x / 2;
            }
        }
        const Vec2 left = room - (itemSize + gap) * CountOf(lines) + gap;  // they stand in the middle
        if (down) padding.x += std::max(0.f, left.x / 2);
        else if (sizedByRoom) padding.width += std::max(0.f, left.y / 2);
        down ? SetColumnCount(lines) : SetRowsCount(lines);
    }
    // Padding, gaps and line count are handed over when the system is made, so this has to wait
    // until all of them are settled.
    axisSystem = GetAxisSystem();
    CountLines();
}

void ScrollableItemLoader::OnLateFrame() {
    // The flag is cleared even when nothing is drawn. A list without an axis system takes part
    // just when its items are sized by the room.
    if (!std::exchange(roomChanged, false) || !itemSizeSet || _data.empty() || _itemArray.empty() ||
        (!axisSystem && !sizedByRoom))
        return;
    // Compares with the room last fitted, so a change that ends at the same size costs no redraw.
    if (viewport->size() != fittedRoom) DrawLoader();
}

LayoutSize ScrollableItemLoader::MeasureWidth() {
    LayoutSize size = SimpleItemLoader::MeasureWidth();
    // Lets the surroundings squeeze a row of chips down to the width of one chip.
    if (chipSize > 0) size.least = std::min(size.least, chipSize);
    return size;
}

void ScrollableItemLoader::UpdateContentContainer() {
    if (!itemSizeSet) return;
    UpdateContentCentering();
    const Vec2 pitch = itemSize + Vec2{itemOffsetX(), itemOffsetY()};
    // Each line is counted with a gap after it, so one gap too many is taken off again where the
    // padding is added.
    Vec2 size{pitch.x * CountOf(_columnCount), pitch.y * CountOf(_rowsCount)};
    // whole pages; the last one ends with its last column
    if (!isCentered && controlType != ControlType::Drag && axisSystem->itemsCount > 0) {
        const int pages = axisSystem->pagesCount(), across = axisSystem->itemsPerAxis;
        // Items on the last page. With 3 columns and 2 rows to a page, 8 items make 2 pages with 2
        // items on the last, so a sideways list is 3 + min(3, 2) = 5 columns wide. A vertical list
        // keeps its last page at full height.
        const int last = axisSystem->itemsCount - (pages - 1) * axisSystem->itemsPerPage;
        if (axis == Axis::Vertical) size.y = pitch.y * CountOf(pages * across);
        else size.x = pitch.x * CountOf((pages - 1) * across + std::min(across, last));
    }
    content->SetSize(
        {padding.x + padding.y - itemOffsetX() + size.x, padding.width + padding.height - itemOffsetY() + size.y});
    FitSizeByChildrenHandler();
}

void ScrollableItemLoader::UpdateContentCentering() {
    content->SetPivot({isCentered ? 0.5f : originalContentPivot.x, originalContentPivot.y});
    content->SetAnchors({isCentered ? 0.5f : originalContentAnchorMin.x, originalContentAnchorMin.y},
                        {isCentered ? 0.5f : originalContentAnchorMax.x, originalContentAnchorMax.y});
    scroll->SetDraggable(true);
}

void ScrollableItemLoader::FitSizeByChildrenHandler() {
    if (horizontalLayout == FitLayout::None && verticalLayout == FitLayout::None) return;
    // Fewer items than columns make the node narrower than a full row. 5 items in 3 columns of 100
    // with gap 10 and no padding give 3 * 110 - 10 = 320 across and two rows, or fewer if the row
    // count is lower.
    const int columns = std::max(1, _columnCount), total = totalItemCount();
    Vec2 size = node->size();
    if (horizontalLayout == FitLayout::FitSize)
        size.x =
            (itemSize.x + itemOffsetX()) * CountOf(std::min(total, columns)) - itemOffsetX() + padding.x + padding.y;
    if (verticalLayout == FitLayout::FitSize)
        size.y =
            (itemSize.y + itemOffsetY()) * CountOf(std::min((total + columns - 1) / columns, std::max(1, _rowsCount))) -
            itemOffsetY() + padding.width + padding.height;
    if (auto* hint = node->Get<SizeHint>()) {
        hint->least = hint->preferred = size;
        node->MarkChanged(true);
    }
    node->SetSize(size);
}

void ScrollableItemLoader::SetItemContainerOffsetY(float value) {
    SimpleItemLoader::SetItemContainerOffsetY(value);
    if (scroll) scroll->topOffset = value;
}

// Drawing

void ScrollableItemLoader::PrepareLoaderDraw() {
    RemoveItems();
    CalcItemSize();
    UpdateContentContainer();
    // CalcItemSize returns early when the size is already known, so the page count is brought up
    // to date here as well.
    axisSystem->CalculateItemsPerPageCount();
}

void ScrollableItemLoader::DrawLoader() {
    if (controlType == ControlType::None) {
        CalcItemSize();
        return SimpleItemLoader::DrawLoader();
    }
    PrepareLoaderDraw();
    // The drawing ends later, after the layout; whoever needs the views must wait for
    // completeDrawSignal or pass a callback through GoTo.
    RenderLoader().Forget();
}

void ScrollableItemLoader::Redraw() {
    if (controlType == ControlType::None) return DrawLoader();
    if (!_data.empty()) DrawLoader();
    else {
        RemoveItems();
        UpdateContentContainer();
    }
    ResetScrollPosition();
}

Task<> ScrollableItemLoader::RenderLoader(std::function<void()> callback) {
    if (!itemSizeSet) co_return;
    // Scroll events are ignored while the layout settles. SetPosition lifts this again.
    preventScrollHandler = true;
    // Noted before the wait, during which the layout may move the content.
    const Vec2 place = isCentered ? Vec2() : content->anchoredPosition();
    // Copied here but cleared just after the wait, so a DrawLoader that comes in meanwhile still
    // heads for the same item or page.
    const auto wanted = wantedPlace;
    co_await WhenLayoutIsRendered();
    wantedPlace = nullptr;
    // The room turned out different from the one the list was fitted to, so sizes and content are
    // worked out again before a position is taken from them.
    if (viewport->size() != fittedRoom) PrepareLoaderDraw();
    fittedRoom = viewport->size();
    axisSystem->CalculateItemsPerPageCount();
    SetPosition(wanted ? wanted() : OnAxis(place));
    // A centred list is drawn whole, without a window.
    const auto window = isCentered ? ItemLoaderAxisSystem::Window{0, static_cast<int>(_data.size())}
                                   : axisSystem->GetVisibleIndexRange();
    RenderItems(window.start, window.end, false);
    UpdateArrows();
    UpdatePageIndex(axisSystem->currentPage());
    completeDrawSignal.Invoke();
    // Comes last so that it finds the views drawn; AttractAttentionToItem, for one, reaches just
    // those.
    if (callback) callback();
}

// The list may have become shorter, or changed its axis, since it stood there.
Vec2 ScrollableItemLoader::OnAxis(Vec2 position) const {
    if (looped) return position;
    // How far the content sticks out of the view. Content 1500 in a view of 1000 allows x from
    // -500 to 0, so -800 becomes -500; content smaller than the view allows just 0. The other
    // coordinate is set to 0, which drops what an earlier axis left there.
    const Vec2 room = content->size() - viewport->size();
    if (axis == Axis::Vertical) return {0, std::clamp(position.y, 0.f, std::max(0.f, room.y))};
    return {std::clamp(position.x, std::min(0.f, -room.x), 0.f), 0};
}

// Where an item or a page lies is certain only once the list is fitted to its room.
void ScrollableItemLoader::GoTo(std::function<Vec2()> place, std::function<void()> callback) {
    if (!itemSizeSet) return;
    // Moves at once with the measures known now; RenderLoader asks the same function again once
    // the layout is done.
    SetPosition(place());
    wantedPlace = std::move(place);
    RenderLoader(std::move(callback)).Forget();
}

// Cancellation and failure are logged and swallowed, so RenderLoader and ResetWhenReady carry on
// after the wait in these cases too.
Task<> ScrollableItemLoader::WhenLayoutIsRendered() {
    try {
        co_await renderReady->ThenAsync();
    } catch (const Cancelled&) {
        Logger::LogWarn("[scrollable item loader] async task is cancelled. ");
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[scrollable item loader] wait for layout render error. ") + fault.what());
    }
}

// The range excludes its end. Views inside the new range stay as they are: going from 0-8 to 2-10
// puts 0 and 1 back in the pool first, then draws 8 and 9, which can use them. A looped list isn't
// limited to its data, since GetDataIndex folds the indices.
void ScrollableItemLoader::RenderItems(int start, int end, bool force) {
    if (controlType == ControlType::None) return SimpleItemLoader::RenderItems(start, end);
    if (!looped) {
        start = std::max(start, 0);
        end = std::min(end, static_cast<int>(_data.size()));
    }
    if (!force && start == startIndex && end == endIndex) return;
    // Goes through a copy because RemoveItem erases from _itemArray.
    for (auto& item : std::vector(_itemArray.rbegin(), _itemArray.rend()))
        if (item->renderIndex < start || item->renderIndex >= end) RemoveItem(item);
    RenderNewItemsInRange(start, end);
    startIndex = start;
    endIndex = end;
    AfterRenderItems();
}

// Whatever has no view yet.
void ScrollableItemLoader::RenderNewItemsInRange(int start, int end) {
    std::set<int> drawn;
    for (auto& item : _itemArray) drawn.insert(item->renderIndex);
    for (int i = start; i < end; ++i)
        if (!drawn.count(i)) SimpleItemLoader::RenderItem(i);
}

void ScrollableItemLoader::UpdateViewportItems() {
    const auto window = axisSystem->GetVisibleIndexRange();
    // Forced, so that missing views are filled in even when the window is the same as before.
    RenderItems(window.start, window.end, true);
}

void ScrollableItemLoader::GetVisibleIndexRange(int* start, int* end) const {
    const auto window = axisSystem->GetVisibleIndexRange();
    *start = window.start;
    *end = window.end;
}
void ScrollableItemLoader::GetViewportIndexRange(int* start, int* end) const {
    const auto window = axisSystem->GetViewportIndexRange();
    *start = window.start;
    *end = window.end;
}

BaseRenderableItem* ScrollableItemLoader::RenderItem(IRenderableItem* renderable) {
    BaseRenderableItem* item = pool->GetItemInstance(renderable);
    if (!item) return nullptr;
    GiveSize(item);
    onRemoveItemFromPoolrSignal.Invoke(item);
    return item;
}

// Listeners hear of the view before the pool stores it. It must also leave _itemArray here, as
// RemoveItems repeats until that array is empty.
void ScrollableItemLoader::RemoveItem(BaseRenderableItem* item) {
    LetGo(item);
    onAddedItemToPoolSignal.Invoke(item);
    pool->StoreItemInstance(item);
    std::erase_if(_itemArray, [=](auto& other) { return other == item; });
}

void ScrollableItemLoader::RemoveItems() {
    while (!_itemArray.empty()) RemoveItem(_itemArray.back().get());
    // An empty window, so the next RenderItems doesn't take the old range for one already drawn.
    if (controlType != ControlType::None) startIndex = endIndex = 0;
}

void ScrollableItemLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    SimpleItemLoader::AddedToLoader(item, model);
    onAddedToLoaderSignal.Invoke(item);
}
void ScrollableItemLoader::BeforeRemoveFromLoader(BaseRenderableItem* item) {
    SimpleItemLoader::BeforeRemoveFromLoader(item);
    onBeforeRemoveFromLoaderSignal.Invoke(item);
}

// The same rule holds for the next three methods: the axis system places the items where there is
// one, and a ControlType::None list falls back to the base grid.
int ScrollableItemLoader::CalculateColumn(int i) const {
    return axisSystem ? axisSystem->CalculateColumn(i) : SimpleItemLoader::CalculateColumn(i);
}
int ScrollableItemLoader::CalculateRow(int i) const {
    return axisSystem ? axisSystem->CalculateRow(i) : SimpleItemLoader::CalculateRow(i);
}
float ScrollableItemLoader::GetItemXPosition(BaseRenderableItem* item, float start, int indexX, int i) {
    return axisSystem ? axisSystem->GetItemXPosition(item, start, indexX, itemOffsetX())
                      : SimpleItemLoader::GetItemXPosition(item, start, indexX, i);
}
float ScrollableItemLoader::GetItemYPosition(BaseRenderableItem* item, int beginIndex, int index) {
    return axisSystem ? axisSystem->GetItemYPosition(item, index, itemOffsetY())
                      : SimpleItemLoader::GetItemYPosition(item, beginIndex, index);
}

int ScrollableItemLoader::GetDataIndex(int index) const {
    const int count = static_cast<int>(_data.size());
    // Adding the count once more keeps the result from being negative: with 5 items, index 7 is 2
    // and -1 is 4. An empty list returns the index as it is, since there is nothing to divide by.
    return looped && count ? (index % count + count) % count : index;
}

// Scrolling

void ScrollableItemLoader::ScrollHandler(Vec2) {
    if (preventScrollHandler) return;
    // The difference is old minus new, so going from 0.4 to 0.5 gives -0.1. prevScrollValue
    // already holds the new value when UpdateArrows reads it below.
    const Vec2 now = scroll->normalizedPosition(), velocity = std::exchange(prevScrollValue, now) - now;
    ItemLoaderAxisSystem::Window window;
    if (itemSizeSet && axisSystem->ScrollValueChangedHandler(velocity, &window))
        RenderItems(window.start, window.end, false);
    UpdateArrows();
    UpdatePageIndex(axisSystem->currentPage());
}

void ScrollableItemLoader::UpdatePageIndex(int page) {
    if (std::exchange(prevPageIndex, page) != page) changePageSignal.Invoke(page);
}

void ScrollableItemLoader::UpdateArrows() {
    if (!arrows || looped) return;
    // No arrows when the list is empty or fits into the view. The unit here and the 0.01 below
    // allow for rounding, so a list that stands practically at an end counts as being there.
    const bool still = _itemArray.empty() || content->size().x <= viewport->size().x + 1;
    arrows->SetLeftArrowVisibility(!still && prevScrollValue.x > 0.01f);
    arrows->SetRightArrowVisibility(!still && prevScrollValue.x < 0.99f);
}

void ScrollableItemLoader::SetPosition(Vec2 position) {
    if (!itemSizeSet) return;
    scroll->SetPosition(position);
    // The pane's SetPosition stops a running motion, for which BeforeScrollToPosition had switched
    // the presses off.
    canvasGroup->blocksRays = true;
    preventScrollHandler = false;
    prevScrollValue = scroll->normalizedPosition();  // the event that follows brings nothing new
}

Task<> ScrollableItemLoader::ResetWhenReady() {
    if (!scroll) co_return;
    co_await WhenLayoutIsRendered();
    scroll->StopMovement();
    // 1 is the top and 0 the left end, so both calls lead to the upper left corner.
    scroll->SetNormalizedPosition({0, 1});
    scroll->SetPosition({});
}

// To an item or a page

Vec2 ScrollableItemLoader::GetItemScrollPosition(int index) const {
    if (!itemSizeSet) return {};
    if (controlType == ControlType::Swipe) return GetPagePosition(GetPageByItemIndex(index));
    const Vec2 room = content->size() - viewport->size();
    // A vertical list brings the top of the item's row to the middle of the view: row 10 at 120
    // each lies at 1200, and a view of 600 gives 900, if the content reaches that far. A
    // horizontal one brings the item's column to the left edge instead.
    if (axis == Axis::Vertical)
        return room.y < 0 ? Vec2() : Vec2{0, std::clamp(GetItemY(index) - viewport->size().y / 2, 0.f, room.y)};
    return room.x < 0 ? Vec2()
                      : Vec2{-std::clamp((itemSize.x + itemOffsetX()) * CountOf(axisSystem->CalculateColumn(index)),
                                         0.f, room.x),
                             0};
}

float ScrollableItemLoader::GetItemY(int index) const {
    return (itemSize.y + itemOffsetY()) * CountOf(axisSystem->CalculateRow(index));
}

Vec2 ScrollableItemLoader::GetPagePosition(int page) const {
    const Vec2 room = content->size() - viewport->size();
    // Rows or columns that come before the page. With 3 columns of 200 to a page, page 2 lies at
    // -1200; if the content sticks out by just 800, a list with ends stops at -800.
    const float lines = CountOf(axisSystem->itemsPerAxis * page);
    if (axis == Axis::Vertical) {
        const float y = (itemSize.y + itemOffsetY()) * lines;
        return {0, looped ? y : std::min(y, std::max(0.f, room.y))};
    }
    float x = (itemSize.x + itemOffsetX()) * lines;
    if (isCentered && axisSystem->pagesCount() == 1) x -= viewport->size().x / 2;
    return {-(looped ? x : std::min(x, std::max(0.f, room.x))), 0};
}

// Returns false for null data, an empty list or an item that isn't in it, and then the callback
// isn't called. For a scrolling list true means that the jump was started; callback and highlight
// follow after the layout.
bool ScrollableItemLoader::JumpToItem(IRenderableItem* itemData, bool redraw, std::function<void()> callback,
                                      bool attractAttention, float offset) {
    if (!itemData || _data.empty()) return false;
    const auto found = std::ranges::find(_data, itemData, [](auto& one) { return one.get(); });
    if (found == _data.end()) {
        const Object& model = *ObjectOf(itemData);
        Logger::LogWarn("Not found item by data: " + ClassName(typeid(model)));
        return false;
    }
    const int index = static_cast<int>(found - _data.begin());
    if (controlType == ControlType::None) {
        if (redraw) DrawLoader();
        if (attractAttention) AttractAttentionToItem(itemData);
        if (callback) callback();
        return true;
    }
    if (redraw) PrepareLoaderDraw();
    // A function rather than a fixed position, because a later fit can change sizes and columns.
    // The offset is left out for the items with an index below the column count, which form the
    // first row.
    auto place = [this, index, offset] {
        return GetItemScrollPosition(index) + Vec2{0, index >= _columnCount ? offset : 0};
    };
    // Holds a reference to the model, since the callback runs after the wait.
    GoTo(place, [this, itemData = Ref(itemData), callback = std::move(callback), attractAttention] {
        if (attractAttention) AttractAttentionToItem(itemData);
        if (callback) callback();
    });
    return true;
}

bool ScrollableItemLoader::ShowConcreteItem(IRenderableItem* itemData, std::function<void()> callback,
                                            bool attractAttention, float offset) {
    return JumpToItem(itemData, true, std::move(callback), attractAttention, offset);
}
bool ScrollableItemLoader::ShowConcreteItemWithoutRedraw(IRenderableItem* itemData, std::function<void()> callback,
                                                         bool attractAttention, float offset) {
    return JumpToItem(itemData, false, std::move(callback), attractAttention, offset);
}

void ScrollableItemLoader::AttractAttentionToItem(IRenderableItem* itemData) {
    for (auto& item : std::vector(_itemArray))
        if (item->HasEqualData(ObjectOf(itemData))) item->AttractAttention();
}

void ScrollableItemLoader::ScrollToItemAt(int index, std::function<void()> callback) {
    if (index >= 0 && index < static_cast<int>(_data.size()) && scroll)
        ScrollTo(GetItemScrollPosition(index), std::move(callback));
}

// share says where the item comes to stand: 0 puts its start at the start of the view, 1 its end
// at the end, 0.5 its middle in the middle. An item of 200 in a view of 1000 with share 0.5 starts
// 400 into the view, unless OnAxis holds the list at one of its ends.
void ScrollableItemLoader::SpringToItemAt(int index, float share, std::function<void()> callback) {
    if (index < 0 || index >= totalItemCount() || !scroll || !itemSizeSet) return;
    const bool down = axis == Axis::Vertical;
    const int line = down ? axisSystem->CalculateRow(index) : axisSystem->CalculateColumn(index);
    const auto along = [=](Vec2 size) { return down ? size.y : size.x; };
    const float start = (along(itemSize) + (down ? itemOffsetY() : itemOffsetX())) * CountOf(line);
    const float place =
        start + (down ? padding.width : padding.x) + share * (along(itemSize) - along(viewport->size()));
    ScrollTo(OnAxis(down ? Vec2{0, place} : Vec2{-place, 0}), std::move(callback), true);
}

void ScrollableItemLoader::ShowPageHandler(int pageNumber) {
    if (!axisSystem) return;
    PrepareLoaderDraw();
    GoTo([this, pageNumber] { return GetPagePosition(pageNumber); }, [this, pageNumber] { AfterShowPage(pageNumber); });
}

// While it moves by itself its items take no presses.
void ScrollableItemLoader::BeforeScrollToPosition() { canvasGroup->blocksRays = false; }

void ScrollableItemLoader::AfterScrollToPosition() {
    canvasGroup->blocksRays = true;
    if (!looped) return;
    const int page = axisSystem->currentPage(), total = totalItemCount();
    // Brings a looped list back near its start once it has travelled far enough. With 5 items,
    // page 6 becomes page 1 and -6 becomes -1; a shift by as many pages as there are items shows
    // the same data, so the jump changes nothing to the eye.
    if (page != 0 && std::abs(page) >= total) ShowPageHandler(page % total);
}

void ScrollableItemLoader::ScrollTo(Vec2 position, std::function<void()> callback, bool springs) {
    auto arrive = [this, callback = std::move(callback)] {
        // The callback goes first, as AfterScrollToPosition may begin a new jump in a looped list.
        if (callback) callback();
        AfterScrollToPosition();
    };
    // Stopped before the distance is measured, so that the content is at rest for it.
    scroll->StopScrollAnimation();
    if ((content->anchoredPosition() - position).length() < 0.5f) return arrive();  // a tap on a page at rest
    BeforeScrollToPosition();
    Tween* motion = scroll->ScrollToPosition(position, arrive, springs ? springSeconds : scrollSeconds);
    // OutBack runs a little past the target and returns to it.
    if (springs) motion->SetEase(Ease::OutBack);
}

void ScrollableItemLoader::SwipeStartHandler() {
    // Remembered so that SwipeHandler can tell whether the drag itself already reached another
    // page.
    swipeStartPage = axisSystem->currentPage();
    scroll->StopScrollAnimation();
    canvasGroup->blocksRays = true;
}

void ScrollableItemLoader::SwipeHandler(Vec2 swipeDirection) {
    if (isCentered || !itemSizeSet) return;
    int page = axisSystem->currentPage();
    // A drag that crossed into another page settles there; otherwise the swipe's direction picks
    // the neighbour. Starting on page 2 and released on 3, the list goes to 3, not on to 4.
    if (page == swipeStartPage) page = axisSystem->GetNextPage(page, swipeDirection);
    ScrollTo(GetPagePosition(page), {});
    // Reports the target page at once, without waiting for the motion to end.
    UpdatePageIndex(page);
}

void ScrollableItemLoader::TurnPage(Vec2 swipeDirection) {
    // With the start set to the current page, SwipeHandler goes by the direction and doesn't take
    // the page for one reached by dragging.
    swipeStartPage = axisSystem->currentPage();
    SwipeHandler(swipeDirection);
}

void ScrollableItemLoader::StartShiftIndexesHandler(int value) {
    shift = value;
    // One step is value columns wide, and a positive value moves the content left: with 200 wide
    // items and gap 20, value 1 gives -220 every 0.2 seconds until it is stopped.
    scroll->StartShiftIndexes({-(itemSize.x + itemOffsetX()) * CountOf(value), 0}, shiftSeconds);
}

void ScrollableItemLoader::StopShiftIndexesHandler() {
    scroll->StopShiftIndexes();
    // The shift can stop between two columns, so the list goes on to a whole one in the direction
    // it was moving.
    ScrollToRest(shift > 0);
}

void ScrollableItemLoader::DragEndHandler(DraggedDirection draggedDirection) {
    scroll->HideScrollbar();
    // Dragging left brings later items into view, so the list then rests on the following item.
    if (controlType == ControlType::Shift) ScrollToRest(draggedDirection == DraggedDirection::Left);
}

// On the first item in view, or the one after it.
void ScrollableItemLoader::ScrollToRest(bool further) {
    // further adds 1. The clamp keeps the index in the data; an empty list gives 0, which
    // ScrollToItemAt turns down.
    const int first = axisSystem->GetViewportIndexRange().start + further;
    ScrollToItemAt(std::clamp(first, 0, std::max(0, totalItemCount() - 1)));
}
}  // namespace ItemLoader
