/*
 * Works out for a list that recycles its items which indices should exist, where each lies and
 * which page is current. The content's shift divided by the pitch gives a column or row, and that
 * times the items across gives an index. CalculateItemsPerPageCount has to run first, since pages
 * and windows are built on its counts. UpdateBounds notes the outermost items; the scroll handlers
 * compare them with an enlarged view and write a new window just when items run short in the
 * direction of travel.
 */
#include "ui/lists/AxisSystem.h"
#include <stdexcept>

// Until its first item is measured a list divides by a size of 0.
static int Floor(float value) { return std::isfinite(value) ? static_cast<int>(std::floor(value)) : 0; }
// Ceil(2.1) is -Floor(-2.1) = 3; going through Floor also turns a division by 0 into 0.
static int Ceil(float value) { return -Floor(-value); }
// without items high is below low
static int Clamped(int value, int low, int high) { return value < low ? low : std::min(value, high); }
static float Count(int value) { return static_cast<float>(value); }

float ItemLoaderAxisSystem::GetItemXPosition(const BaseRenderableItem* item, float positionX, int indexX,
                                             float itemOffsetX) const {
    // With a padding of 5, a position of 0, a width of 100, an offset of 10 and a pivot of 0.5,
    // column 2 lies at 5 + 220 + 50 = 275.
    return padding.x + positionX + (item->baseWidth() + itemOffsetX) * Count(indexX) +
           item->pivot().x * item->baseWidth();
}

float ItemLoaderAxisSystem::GetItemYPosition(const BaseRenderableItem* item, int index, float itemOffsetY) const {
    // Negative because rows run downwards from the top of the content, while y grows upwards.
    return -(padding.width + (item->baseHeight() + itemOffsetY) * Count(CalculateRow(index)) +
             item->pivot().y * item->baseHeight());
}

void ItemLoaderAxisSystem::UpdateBounds(const std::vector<Ref<BaseRenderableItem>>& items) {
    if (items.empty()) return;
    boundsUpdated = true;
    mostMinItem = mostMaxItem = items[0];
    Range low = GetRange(items[0]), high = low;
    for (auto& item : items) {
        const Range range = GetRange(item);
        // Strict comparisons, so of several items at the same edge the first one keeps its role.
        if (range.min < low.min) {
            low = range;
            mostMinItem = item;
        }
        if (range.max > high.max) {
            high = range;
            mostMaxItem = item;
        }
    }
}

void ItemLoaderAxisSystem::SetRecyclingBounds() {
    const Rect view = viewport->worldRect();
    // A threshold of 0.2 on a view 500 wide adds 100 on both sides, so items are made before they
    // come into sight.
    const Vec2 margin = view.size() * recyclingThreshold;
    recyclableViewBounds = {view.x - margin.x, view.y - margin.y, view.width + 2 * margin.x,
                            view.height + 2 * margin.y};
}

int ItemLoaderAxisSystem::Turn(int page, float way, bool forward) const {
    // A swipe no longer than the threshold stays on its page.
    if (std::abs(way) - swipeThreshold <= 0) return page;
    // The callers pass whether the content's pivot is above 0: if so, a positive way leads to the
    // next page, else to the one before.
    return (way > 0) == forward ? page + 1 : page - 1;
}

// Sideways

int ItemLoaderHorizontalSystem::currentPage() const {
    // The middle of the view decides. With a pitch of 100, a view of 300, three columns a page and
    // no padding, a shift of 140 gives column 2 and page 0, a shift of 160 column 3 and page 1.
    const float column =
        std::floor(std::max((-content->anchoredPosition().x - padding.x + viewport->size().x / 2) / pitch().x, 0.f));
    return Clamped(Floor(column / Count(itemsPerAxis)), 0, pagesCount() - 1);
}
int ItemLoaderHorizontalSystem::pagesCount() const { return Ceil(Count(itemsCount) / Count(itemsPerPage)); }

ItemLoaderHorizontalSystem::Edge ItemLoaderHorizontalSystem::Reached(Vec2 velocity) {
    SetRecyclingBounds();
    if (!boundsUpdated || !mostMinItem || !mostMaxItem) return Edge::None;
    // Moving right uncovers the left side; once the first item's right edge is inside the enlarged
    // view, items before it are needed.
    if (velocity.x > 0 && GetRange(mostMinItem).max > recyclableViewBounds.x) return Edge::Start;
    if (velocity.x < 0 && GetRange(mostMaxItem).min < recyclableViewBounds.right()) return Edge::End;
    return Edge::None;
}

bool ItemLoaderHorizontalSystem::ScrollValueChangedHandler(Vec2 velocity, Window* window) {
    const Edge edge = Reached(velocity);
    if (edge == Edge::Start) {
        const float shown =
            std::max(-content->anchoredPosition().x, 0.f) + viewport->size().x - padding.x + itemOffset.x;
        // Counted back from the right edge of the view, so the spare items lie on the side being
        // uncovered. Two rows, a pitch of 100, a view of 300 and a shift of 250 show up to 550:
        // six columns, so end is 12, and a render count of 8 puts start at 4.
        window->end = std::min(rows * Ceil(shown / pitch().x), itemsCount);
        window->start = std::max(window->end - preferredRenderCount, 0);
    } else if (edge == Edge::End) *window = GetVisibleIndexRange();
    return edge != Edge::None;
}

ItemLoaderAxisSystem::Window ItemLoaderHorizontalSystem::GetIndexRange() const {
    // Pulling past the far end must not push the window on, so the shift stops at the scrollable
    // length; the max below does the same at the near end.
    const float moved = std::min(-content->anchoredPosition().x, content->size().x - viewport->size().x);
    // Adding the offset drops a column once just its gap is left: with items of 90, gaps of 10 and
    // a pitch of 100, column 1 comes first from a shift of 90. Multiplying by rows keeps start at
    // the top of a column.
    const int start = rows * Floor(std::max((itemOffset.x + moved - padding.x) / pitch().x, 0.f));
    // The end may lie beyond the last item: the plain list cuts it in GetVisibleIndexRange, the
    // looping one uses it as it is.
    return {start, start + preferredRenderCount};
}
ItemLoaderAxisSystem::Window ItemLoaderHorizontalSystem::GetVisibleIndexRange() const {
    const Window all = GetIndexRange();
    return {std::max(all.start, 0), std::min(all.end, itemsCount)};
}
ItemLoaderAxisSystem::Window ItemLoaderHorizontalSystem::GetViewportIndexRange() const {
    const int start = GetIndexRange().start;
    return {start, start + itemsPerPage};
}

// Indices run down a column first: with two rows, item 5 is in column 2, row 1.
int ItemLoaderHorizontalSystem::CalculateColumn(int itemIndex) const { return Floor(Count(itemIndex) / Count(rows)); }
int ItemLoaderHorizontalSystem::CalculateRow(int itemIndex) const { return itemIndex % rows; }

ItemLoaderAxisSystem::Range ItemLoaderHorizontalSystem::GetRange(const BaseRenderableItem* item) const {
    const Rect place = item->node->worldRect();
    return {place.x, place.right()};
}

void ItemLoaderHorizontalSystem::CalculateItemsPerPageCount() {
    const float view = viewport->size().x;
    // Before the first item is measured the counts stay as they were.
    if (pitch().x <= 0) return;
    // At least 1, so an item wider than the view still makes a page and later divisions have no 0.
    itemsPerAxis = std::max(1, Floor(view / pitch().x));
    itemsPerPage = rows * itemsPerAxis;
    // One column more than fits, as a view between two columns shows parts of both. With two rows,
    // a view of 300 and a pitch of 100 that is 8; a minCoverage of 2 raises it to 12.
    preferredRenderCount = std::max(rows + itemsPerPage, rows * Ceil(view * minCoverage / pitch().x));
}

int ItemLoaderHorizontalSystem::GetNextPageHandler(int page, Vec2 swipeDirection) const {
    return Turn(page, swipeDirection.x, content->pivot().x > 0);
}
int ItemLoaderHorizontalSystem::GetNextPage(int fromPage, Vec2 swipeDirection) const {
    return Clamped(GetNextPageHandler(fromPage, swipeDirection), 0, pagesCount() - 1);
}

Vec2 ItemLoaderHorizontalSystem::GetPageSize() const {
    // Gaps count just between items: three columns of 90 with gaps of 10 are 290 wide.
    return {itemOffset.x * Count(std::max(itemsPerAxis - 1, 0)) + itemSize.x * Count(itemsPerAxis),
            itemOffset.y * Count(std::max(rows - 1, 0)) + itemSize.y * Count(rows)};
}

// By pages

bool ItemLoaderHorizontalPagedSystem::ScrollValueChangedHandler(Vec2 velocity, Window* window) {
    if (Reached(velocity) == Edge::None) return false;
    // The window spans the page before, the current one and the next: page 2 with 6 items a page
    // asks for 6 to 24, which Limit then takes.
    const int page = currentPage();
    *window = Limit({(page - 1) * itemsPerPage, (page + 2) * itemsPerPage});
    return true;
}

int ItemLoaderHorizontalPagedSystem::CalculateColumn(int itemIndex) const {
    // Here indices run along a row and then to the next page: with two rows of three, item 7 is in
    // column 4. Adding itemsPerPage keeps the remainder positive for a looping list, so item -1
    // lands in column -1.
    return (itemsPerPage + itemIndex % itemsPerPage) % itemsPerAxis +
           itemsPerAxis * Floor(Count(itemIndex) / Count(itemsPerPage));
}
int ItemLoaderHorizontalPagedSystem::CalculateRow(int itemIndex) const {
    return std::abs(Floor(Count(itemIndex) / Count(itemsPerAxis))) % rows;
}

void ItemLoaderHorizontalPagedSystem::CalculateItemsPerPageCount() {
    ItemLoaderHorizontalSystem::CalculateItemsPerPageCount();
    preferredRenderCount = 2 * itemsPerPage;
}

int ItemLoaderHorizontalLoopPagedSystem::currentPage() const {
    // Not held at 0 or at the last page, so a looping list can go on to page -1 and beyond.
    const float column = std::floor((-content->anchoredPosition().x - padding.x + viewport->size().x / 2) / pitch().x);
    return Floor(column / Count(itemsPerAxis));
}
ItemLoaderAxisSystem::Window ItemLoaderHorizontalLoopPagedSystem::GetVisibleIndexRange() const {
    const Window all = GetIndexRange();
    // Adds a page in front, which may be negative, and cuts neither end: a start of 6 with 6 items
    // a page and a render count of 12 gives 0 to 18.
    return {all.start - itemsPerPage, all.end};
}

// Downwards

int ItemLoaderVerticalSystem::currentPage() const {
    // The content's y grows as the list moves on, so it is not negated as x is sideways;
    // padding.width is the gap before the first row.
    const float row =
        std::floor(std::max((content->anchoredPosition().y - padding.width + viewport->size().y / 2) / pitch().y, 0.f));
    return Clamped(Floor(row / Count(itemsPerAxis)), 0, pagesCount() - 1);
}
int ItemLoaderVerticalSystem::pagesCount() const { return Ceil(Count(itemsCount) / Count(itemsPerAxis)); }

bool ItemLoaderVerticalSystem::ScrollValueChangedHandler(Vec2 velocity, Window* window) {
    SetRecyclingBounds();
    if (!boundsUpdated || !mostMinItem || !mostMaxItem) return false;
    // World y grows upwards, so mostMaxItem is in the top row and mostMinItem in the bottom one.
    // Going back up, new rows are needed once the top row's lower edge is below the upper bound.
    if (velocity.y < 0 && GetRange(mostMaxItem).min < recyclableViewBounds.top()) {
        const float shown =
            std::max(content->anchoredPosition().y, 0.f) + viewport->size().y - padding.width + itemOffset.y;
        // Counted back from the lower edge of the view, as the sideways list does from its right
        // edge.
        window->end = std::min(cols * Ceil(shown / pitch().y), itemsCount);
        window->start = std::max(window->end - preferredRenderCount, 0);
        return true;
    }
    if (velocity.y > 0 && GetRange(mostMinItem).max > recyclableViewBounds.y) {
        *window = GetVisibleIndexRange();
        return true;
    }
    return false;
}

ItemLoaderAxisSystem::Window ItemLoaderVerticalSystem::GetVisibleIndexRange() const {
    const float moved = std::min(content->anchoredPosition().y, content->size().y - viewport->size().y);
    const int start = std::max(cols * Floor(std::max((itemOffset.y + moved - padding.width) / pitch().y, 0.f)), 0);
    // Cut to the list at once, as no looping system builds on this one here.
    return {start, std::min(start + preferredRenderCount, itemsCount)};
}
ItemLoaderAxisSystem::Window ItemLoaderVerticalSystem::GetViewportIndexRange() const {
    throw std::logic_error("a vertical list has no pages side by side");
}

int ItemLoaderVerticalSystem::CalculateRow(int itemIndex) const { return Floor(Count(itemIndex) / Count(cols)); }

ItemLoaderAxisSystem::Range ItemLoaderVerticalSystem::GetRange(const BaseRenderableItem* item) const {
    const Rect place = item->node->worldRect();
    return {place.y, place.top()};
}

void ItemLoaderVerticalSystem::CalculateItemsPerPageCount() {
    const float view = viewport->size().y;
    if (pitch().y <= 0) return;
    // The same floor of 1 as sideways, for a row taller than the view.
    itemsPerAxis = std::max(1, Floor(view / pitch().y));
    itemsPerPage = cols * itemsPerAxis;
    // Includes a spare row: three columns, a view of 400 and a pitch of 100 make a page of 12 and
    // at least 15 items.
    preferredRenderCount = std::max(cols + itemsPerPage, cols * Ceil(view * minCoverage / pitch().y));
}

int ItemLoaderVerticalSystem::GetNextPage(int fromPage, Vec2 swipeDirection) const {
    return Clamped(Turn(fromPage, swipeDirection.y, content->pivot().y > 0), 0, pagesCount() - 1);
}

Vec2 ItemLoaderVerticalSystem::GetPageSize() const {
    return {itemOffset.x * Count(std::max(cols - 1, 0)) + itemSize.x * Count(cols),
            itemOffset.y * Count(std::max(itemsPerAxis - 1, 0)) + itemSize.y * Count(itemsPerAxis)};
}
