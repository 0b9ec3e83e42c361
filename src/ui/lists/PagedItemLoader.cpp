/*
 * Lays a list out as pages side by side in one wide strip and slides the strip to the page the
 * pagination holds. PageGrid sizes the strip and places the items, while BaseItemLoader builds the
 * parts it lacks and hears the arrows, wheel and drags. ShowPageHandler sets the page number,
 * draws if asked and leads on to PageCloser for the slide; a finished drag sets the number itself
 * and goes straight there. The pagination must have the current counts before a page is shown,
 * since it can turn a number down.
 */
#include "ui/lists/PagedItemLoader.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/Arrows.h"

PARTS(PageGrid, Component, columns, rows, padding, spacing)
PARTS(OffsetToggleComponent, Component, target, normal, offset)
PARTS(BaseItemLoader, SimpleItemLoader, pageWidth, showEmptyItems, chipSize, OPTIONAL, pagination, arrows, scrollRect)

static constexpr float controlsHeight = 84, singleFoot = 10;  // below several pages, and below a single one

// The grid

void PageGrid::ApplyWidth() {
    // Rounded up: 13 items with 6 to a page give (13 + 5) / 6 = 3 pages. An empty list keeps the
    // width of one. Rows and columns must not be zero.
    const int pages = (static_cast<int>(Items().size()) + rows * columns - 1) / (rows * columns);
    node->SetSizeDelta({static_cast<float>(std::max(1, pages)) * node->parent()->size().x, node->sizeDelta().y});
}

void PageGrid::ApplyHeight() {
    auto items = Items();
    if (items.empty()) return;
    // A list that doesn't fill a page gets a smaller block, so that it can be centred: 3 items in
    // a grid of 4 columns and 2 rows make it 3 wide and 1 high.
    const int count = static_cast<int>(items.size()), wide = std::min(columns, count),
              high = std::min(rows, (count + wide - 1) / wide);
    const Vec2 view = node->parent()->size(), room = view - Vec2{padding.x + padding.width, padding.y + padding.height};
    Vec2 cell = items[0]->size();
    // Between n cells there are n - 1 gaps, so one gap is added before dividing: a room of 400
    // with gaps of 24 and 4 columns leaves 424 / 4 - 24 = 82 for a cell.
    if (NeedsSize(items[0]))
        cell =
            LargestItemSize(items[0]->Get<ItemLook>(), {(room.x + spacing.x) / static_cast<float>(wide) - spacing.x,
                                                        (room.y + spacing.y) / static_cast<float>(high) - spacing.y});
    const Vec2 step = cell + spacing;
    // Half of what is left over goes before the block; one larger than the room starts at the
    // padding.
    const Vec2 start{padding.x + std::max(0.f, (room.x - step.x * static_cast<float>(wide) + spacing.x) / 2),
                     padding.height + std::max(0.f, (room.y - step.y * static_cast<float>(high) + spacing.y) / 2)};
    for (int i = 0; i < count; ++i) {
        // With 4 columns and 2 rows, item 13 is on page 1 at place 5, so in column 1 of row 1, all
        // counted from 0.
        const int page = i / (rows * columns), at = i % (rows * columns);
        Put(items[static_cast<size_t>(i)], Across,
            static_cast<float>(page) * view.x + start.x + static_cast<float>(at % wide) * step.x, cell.x);
        Put(items[static_cast<size_t>(i)], Up, start.y + static_cast<float>(at / wide) * step.y, cell.y);
        Layout::Now(items[static_cast<size_t>(i)]);  // its widths were not known before
    }
}

// The loader

void BaseItemLoader::SetChips(float size) {
    chipSize = size;
    if (size > 0) node->Need<ItemBoard>()->chipSize = size;
}

void BaseItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    if (!content && !node->Get<LayoutGroup>()) MakeParts();
    // Without both, neither wheel nor drag is connected here; OnEndDrag and PageCloser use the two
    // unchecked.
    if (!scrollRect || !pagination) return;
    scrollRect->turnPage = [self = Weak(this)](float notches) {
        if (self) self->OnMouseWheel(notches);
    };
    scrollRect->onBeginDragSignal.Add(this, &BaseItemLoader::OnBeginDrag);
    scrollRect->onEndDragSignal.Add(this, &BaseItemLoader::OnEndDrag);
}

void BaseItemLoader::MakeParts() {
    view = SceneObject::Make("viewport", node);
    view->Fill(0, singleFoot, 0, 0);
    view->Add<ClipMask>();
    content = SceneObject::Make("content", view);
    content->SetAnchors({0, 0}, {0, 1});
    content->SetPivot({0, 0.5f});
    content->SetSizeDelta({});
    auto* grid = content->Add<PageGrid>();
    grid->spacing = {24, 24};
    grid->padding = {56, 16, 56, 26};
    scrollRect = view->Add<ScrollRectWithSignals>();
    scrollRect->content = content;
    scrollRect->horizontal = true;
    scrollRect->vertical = false;
    // PageCloser brings the strip to rest on a page, so it mustn't glide on by itself.
    scrollRect->inertia = false;
    MakeControls();
}

// Arrows half over its sides, the pages' buttons at its foot.
void BaseItemLoader::MakeControls() {
    if (!pagination) {
        pagination = Templates::Make<Pagination>("pagination", node);
        pagination->node->SetAnchors({0, 0}, {1, 0});
        pagination->node->SetPivot({0.5f, 0});
        pagination->node->SetSizeDelta({0, 64});
        pagination->node->SetAnchoredPosition({0, 14});
    }
    if (arrows) return;
    arrows = Templates::Make<Arrows>("arrows", node);
    arrows->node->Fill(0, controlsHeight, 0, 0);
}

void BaseItemLoader::Init(const std::string& type) {
    SimpleItemLoader::Init(type);
    CreatePagination();
    CreateArrows();
}

void BaseItemLoader::CreatePagination() {
    if (pagination) pagination->CreatePagination(GetPagesInRow(), GetPaginationType(), pageVisible(), false);
}
void BaseItemLoader::CreateArrows() {
    if (arrows) arrows->SetVisible(false);
}
void BaseItemLoader::SetUsePageArrowShifting(bool value) {
    if (arrows) arrows->useOnlyShifting = value;
}

void BaseItemLoader::SetSize(float width, float height) {
    SimpleItemLoader::SetSize(width, height);
    if (arrows) arrows->SetSize(width, height);
}

void BaseItemLoader::AfterDataSet() {
    if (!pagination) return;
    // The counts go in first, for ShowArrows asks the pagination whether arrows are due.
    pagination->InitPagination(totalItemCount(), itemCountPerPage(), baseWidth(), 0, false);
    ShowArrows();
}

void BaseItemLoader::ShowArrows() {
    if (!arrows || !pagination) return;
    const bool several = pagination->GetArrowEnable();
    arrows->SetVisible(several);
    // The view gives up 84 at its foot for the page buttons when there are several pages, and 10
    // otherwise.
    if (view) view->Fill(0, several ? controlsHeight : singleFoot, 0, 0);
}
void BaseItemLoader::RefreshPagination() {
    if (pagination) pagination->RefreshPagination(totalItemCount(), itemCountPerPage());
}

void BaseItemLoader::DrawLoader() {
    if (auto* grid = content ? content->Get<PageGrid>() : nullptr) {
        grid->columns = columnCount;
        grid->rows = rowsCount;
    }
    RemoveItems();
    startIndex = 0;
    // The pagination learns the new counts before the page is asked for, or it would judge the
    // number by the old ones.
    RefreshPagination();
    ShowArrows();
    ShowPageHandler(currentPageNumber(), true, false);
}

void BaseItemLoader::Redraw() { _data.empty() ? Clear() : DrawLoader(); }

void BaseItemLoader::Clear() {
    SimpleItemLoader::Clear();
    if (pagination) pagination->RemovePages();
}

// Views exist for all of them, unless a kind draws one page only.
BaseRenderableItem* BaseItemLoader::GetItem(int itemIndex) {
    // Where only one page has views, the index wraps into it: item 13 with 8 to a page is view 5.
    return SimpleItemLoader::GetItem(
        static_cast<size_t>(itemIndex) < _itemArray.size() ? itemIndex : itemIndex % itemCountPerPage());
}

void BaseItemLoader::OnMouseWheel(float delta) {
    if (!pagination || pagination->totalPageCount() <= 1) return;
    if (delta > 0) ShowPreviousPage();
    else ShowNextPage();
}

void BaseItemLoader::ShowPageHandler(int pageNumber, bool render, bool) {
    if (pagination) {
        // When the pagination turns a number down, nothing follows: no drawing, no signal, no
        // slide.
        if (pagination->CheckOnBorder(pageNumber)) return;
        pagination->SetCurrentPageNumber(pageNumber);
    }
    // Next and previous pass false here: the views stay and the strip only slides.
    if (render) RenderItems(0, 0);
    AfterShowPage(pageNumber);
}

void BaseItemLoader::AfterShowPage(int) {
    changeTargetItemSignal.Invoke();
    if (pagination && scrollRect) PageCloser();
}

void BaseItemLoader::ShowNextPageHandler(bool isHolding) {
    if (pagination) ShowPageHandler(pagination->nextPage(), false, isHolding);
}
void BaseItemLoader::ShowPreviousPageHandler() {
    if (pagination) ShowPageHandler(pagination->prevPage(), false, false);
}

void BaseItemLoader::ShowLastPage() {
    // The range is a full page counted back from the end: 13 items with 8 to a page give 5 to 13.
    if (totalItemCount() > itemCountPerPage()) RenderItems(totalItemCount() - itemCountPerPage(), totalItemCount());
}

bool BaseItemLoader::ShowConcreteItem(IRenderableItem* itemData) {
    // The very same model object is looked for, not one with equal data.
    const auto found = std::ranges::find(_data, itemData, [](auto& one) { return one.get(); });
    if (!itemData || found == _data.end()) return false;
    const int index = static_cast<int>(found - _data.begin());
    // The item is brought up first, so that its view is there to attract attention.
    ShowItemByIndex(index);
    GetItem(index)->AttractAttention();
    return true;
}

void BaseItemLoader::ScrollHorizontalToBegin(float time) {
    if (pagePositionTween) pagePositionTween->Kill();
    pagePositionTween = Animate::MoveX(content, 0, time, Space::Anchored);
}
void BaseItemLoader::ScrollHorizontalToEnd(float time) {
    if (pagePositionTween) pagePositionTween->Kill();
    // The target is minus what sticks out: a width of 800 with a strip of 2400 gives -1600.
    pagePositionTween = Animate::MoveX(content, width() - content->size().x, time, Space::Anchored);
}

// Held arrows

void BaseItemLoader::ShiftIndexesHandler(int value) {
    if ((value < 0 && startIndex == 0) || (value >= 1 && endIndex == totalItemCount())) return;
    UpdateIndexes(value);
}

void BaseItemLoader::StartShiftIndexesHandler(int value) {
    if (!pagination) return;
    shift = value;
    ShowPageHandler(value < 1 ? pagination->prevPage() : pagination->nextPage(), false, true);
}

void BaseItemLoader::StopShiftIndexesHandler() {
    // The field is emptied and the completion handler taken off before Kill, so that stopping the
    // turn can't run it. The current page is then shown again, to bring the strip to rest on it.
    if (Ref<Tween> turning = std::exchange(shiftTween, nullptr)) {
        turning->OnComplete({});
        turning->Kill();
    }
    if (pagination) ShowPageHandler(pagination->currentPageNumber(), false, false);
}

void BaseItemLoader::AddArrowSignals() {
    if (!arrows) return;
    // What is added here must be taken off in RemoveArrowSignals with the same method, or a loader
    // off the stage would still be called.
    arrows->showFirstPage.Add(this, &BaseItemLoader::ShowFirstPage);
    arrows->showLastPage.Add(this, &BaseItemLoader::ShowLastPage);
    arrows->shiftIndexes.Add(this, &BaseItemLoader::ShiftIndexes);
    arrows->startShiftIndexes.Add(this, &BaseItemLoader::StartShiftIndexesHandler);
    arrows->stopShiftIndexes.Add(this, &BaseItemLoader::StopShiftIndexesHandler);
}
void BaseItemLoader::RemoveArrowSignals() {
    if (!arrows) return;
    arrows->showFirstPage.Remove(this, &BaseItemLoader::ShowFirstPage);
    arrows->showLastPage.Remove(this, &BaseItemLoader::ShowLastPage);
    arrows->shiftIndexes.Remove(this, &BaseItemLoader::ShiftIndexes);
    arrows->startShiftIndexes.Remove(this, &BaseItemLoader::StartShiftIndexesHandler);
    arrows->stopShiftIndexes.Remove(this, &BaseItemLoader::StopShiftIndexesHandler);
}

void BaseItemLoader::AfterAddedToStage() {
    SimpleItemLoader::AfterAddedToStage();
    if (pagination) Hear(pagination->showPageSignal, &BaseItemLoader::ShowPageByPagination);
    AddArrowSignals();
}
void BaseItemLoader::AfterRemovedFromStage() {
    SimpleItemLoader::AfterRemovedFromStage();
    RemoveArrowSignals();
}

// Pages under the finger

float BaseItemLoader::pageStep() const {
    // Needs scrollRect. Without a pageWidth a page is as wide as the viewport, or as the scroll
    // area's own node if it has none.
    return pageWidth > 0 ? pageWidth
                         : (scrollRect->viewport ? scrollRect->viewport->size() : scrollRect->node->size()).x;
}

void BaseItemLoader::OnBeginDrag() {
    // A slide still running would pull against the finger.
    if (pagePositionTween) pagePositionTween->Kill();
}

void BaseItemLoader::OnEndDrag() {
    if (pagePositionTween) pagePositionTween->Kill();
    // halves to the even one
    const int page = static_cast<int>(std::nearbyint(-content->anchoredPosition().x / std::max(1.f, pageStep())));
    const int before = pagination->currentPageNumber();
    // Numbers start at 1 but places at 0: at x -1900 with steps of 800, 2.375 rounds to 2 and
    // makes page 3. The clamp catches a strip dragged past either end, and the inner max keeps its
    // bounds in order when there are no pages.
    pagination->SetCurrentPageNumber(std::clamp(page + 1, 1, std::max(1, pagination->totalPageCount())));
    PageCloser();
    // A drag that ends on the same page only slides back, without a signal.
    if (pagination->currentPageNumber() != before) changeTargetItemSignal.Invoke();
}

void BaseItemLoader::PageCloser() {
    scrollRect->Stop();
    Layout::Now(content);  // it may have been filled a moment ago
    const float room = scrollRect->room().x;
    // The position runs from 0 to 1 over the room: three pages of 800 in a view of 800 leave 1600,
    // so page 2 is at 800 / 1600 = 0.5. With no room it is 0.
    const float end = room > 0 ? pageStep() * static_cast<float>(pagination->currentPageNumber() - 1) / room : 0,
                height = scrollRect->normalizedPosition().y;
    if (pagePositionTween) pagePositionTween->Kill();
    // The height was read once before the slide, so only the horizontal position changes.
    pagePositionTween =
        Tween::To([this] { return scrollRect->normalizedPosition().x; },
                  [this, height](float value) { scrollRect->SetNormalizedPosition({value, height}); }, end, 0.4f)
            ->SetTarget(this);
}
