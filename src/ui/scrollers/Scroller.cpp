/*
 * Shows a list of models as cells of a recycling scroller, singly or several to a row, and keeps
 * track of the selected model. SetData stores the models and reloads the scroller, which asks its
 * delegate for the count, the sizes and the cells. The delegate finds a model's template, takes a
 * cell for it from the scroller, binds the model and draws it. The grid answers the same questions
 * in rows, so the index it gets there is a row's. Init has to hand the delegate to the scroller
 * first, as without one the scroller counts no cells.
 */
#include "ui/scrollers/Scroller.h"
#include <stdexcept>
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/WhatEnds.h"

PARTS(RenderableCellView, EnhancedScrollerCellView)
PARTS(RenderableEnhancedScroller, EnhancedScroller, scrollerOffset, OPTIONAL, arrows)
PARTS(RenderableScrollerDelegate, UIComponent, itemType, chipSize, OPTIONAL, scroll)
PARTS(RenderableRowItem, EnhancedScrollerCellView, cachedRowCellViews, spacing)
PARTS(GridItemLoader, RenderableScrollerDelegate, cellsPerRow, OPTIONAL, renderableRowItemPrefab)

// The class that cells name in their PARTS is the template's, which has no name of its own.
Component* DrawableCell::MakeView() { return new DrawableCell; }
void DrawableCell::OwnParts(PartList& list) {
    list.Add("plate, OPTIONAL, title, description, icon", plate, OPTIONAL, title, description, icon);
}
// OwnParts belongs to the derived class, so its pointer needs the cast. Calling it is valid only
// on a DrawableCell, which is what MakeView creates.
const ViewClass DrawableCell::_viewClass{"DrawableCellView", "RenderableCellView", &DrawableCell::MakeView,
                                         static_cast<void (Component::*)(PartList&)>(&DrawableCell::OwnParts)};

// Cells

void DrawableCell::OnCreate() {
    RenderableCellView::OnCreate();
    // A template that brings its own graphic keeps it; a plate is added only to a bare one.
    if (node->Get<Graphic>()) return;
    node->Add<PlateView>()->plate = plate;
}

void DrawableCell::DrawItem() {
    SetTitleText(GetTitle());
    SetDescriptionText(GetDescription());
    SetIconUrl(GetIconUrl());
}

void DrawableCell::SetActive(bool value) {
    isActive = value;
    Redraw();
}

// Switches between Rest and Chosen alone; a card in another state keeps that state.
void DrawableCell::ShowChosen(bool value) {
    if (auto* card = node->Get<PlateView>();
        card && (card->state == PlateState::Rest || card->state == PlateState::Chosen))
        card->SetState(value ? PlateState::Chosen : PlateState::Rest);
}

void DrawableCell::SetTitleText(const std::string& text) {
    if (title) title->SetText(text);
}
void DrawableCell::SetDescriptionText(const std::string& text) {
    if (description) description->SetText(text);
}
void DrawableCell::LoadIcon(const std::string& url) {
    // The load isn't awaited, so without this a reused cell could go on showing the former model's
    // icon meanwhile.
    icon->ClearImage();
    icon->LoadImage(url).Forget();
}

// The scroller

void RenderableEnhancedScroller::OnCreate() {
    EnhancedScroller::OnCreate();
    _snapInertia = inertia;
    if (!arrows) return;
    arrows->showPreviousPage.Add(this, &RenderableEnhancedScroller::ShowPreviousPage);
    arrows->showNextPage.Add(this, &RenderableEnhancedScroller::ShowNextPage);
}

void RenderableEnhancedScroller::OnEnable() {
    EnhancedScroller::OnEnable();
    if (content) content->SetAnchoredPosition({});
    // A drag cut off while the scroller was disabled must not be reported as ended later.
    isDragging = false;
    snapping = true;
}

void RenderableEnhancedScroller::SetAlong(float value) {
    const Vec2 now = content->anchoredPosition();
    content->SetAnchoredPosition(isHorizontal() ? Vec2{value, now.y} : Vec2{now.x, value});
}

// Off stops both axes. On frees just the axis of the current direction and leaves the other as it
// was.
void RenderableEnhancedScroller::SetIsScrolled(bool value) {
    if (!value) horizontal = vertical = false;
    else (isHorizontal() ? horizontal : vertical) = true;
}

void RenderableEnhancedScroller::SetCountItemsToScrollByArrows(int value) {
    if (arrows) arrows->SetShiftAmount(value);
}
void RenderableEnhancedScroller::ArrowsVisibility(bool isVisible) {
    if (arrows) arrows->SetVisible(isVisible);
}

void RenderableEnhancedScroller::ReloadData(float scrollPositionFactor) {
    EnhancedScroller::ReloadData(scrollPositionFactor);
    // Comes after the base has reloaded, so listeners are told once that work is done.
    OnDrawCompleted.Invoke();
}

static void ClearCells(const std::vector<Ref<EnhancedScrollerCellView>>& cells) {
    // Walks a copy, so a Clear() that changes the list can't upset the loop. Cells of other kinds
    // are passed over.
    for (auto& cell : std::vector(cells))
        if (auto* own = As<RenderableCellView>(cell)) own->Clear();
}

void RenderableEnhancedScroller::ClearActive() {
    // The cells are cleared while they are still in the list, before the base deals with it.
    ClearCells(_activeCellViews);
    EnhancedScroller::ClearActive();
}
void RenderableEnhancedScroller::ClearRecycled() {
    ClearCells(_recycledCellViews);
    EnhancedScroller::ClearRecycled();
}
// Unlike ClearActive, this leaves the cells in the active list and has them refreshed there.
void RenderableEnhancedScroller::ClearAndRefreshActiveCellViews() {
    ClearCells(_activeCellViews);
    RefreshActiveCellViews();
}

void RenderableEnhancedScroller::ClearCell(EnhancedScrollerCellView* cell) {
    if (auto* own = As<RenderableCellView>(cell)) own->Clear();
}

void RenderableEnhancedScroller::_RefreshActive() {
    EnhancedScroller::_RefreshActive();
    if (!arrows) return;
    const bool fits = ScrollSize() <= 0 || _cellViewOffsetArray.empty();
    const float share = ScrollPosition() <= 0 ? 0 : NormalizedScrollPosition();
    // The start reaches about half a percent into the list: a share of 0.004 rounds to 0 and hides
    // the left arrow, 0.006 rounds to 1 and shows it.
    const bool start = std::nearbyint(share * 100) == 0;
    arrows->SetLeftArrowVisibility(!fits && !start);
    // At the start the right arrow shows whatever the share; elsewhere it goes once the share is
    // within TOLERANCE of the end.
    arrows->SetRightArrowVisibility(!fits && (start || std::abs(share - 1) >= TOLERANCE));
}

void RenderableEnhancedScroller::TurnPage(int way) {
    // The remainder below would otherwise divide by zero.
    if (!NumberOfCells()) return;
    // The remainder turns a looped list's cell index into a data index: with 10 models, cell 14 is
    // 4, and a shift of 3 forwards makes the target 7.
    const int middle = GetCellViewIndexAtPosition(ScrollPosition() + ScrollRectSize() * snapCellCenterOffset + 1) %
                       NumberOfCells(),
              target = middle + way * arrows->shiftAmount();
    SetDataBeforeSimpleJump(target);
    JumpToDataIndex(target, scrollerOffset, snapCellCenterOffset, snapUseCellSpacing, snapTweenType, snapTweenTime,
                    [this] { SnapJumpComplete(); });
}

void RenderableEnhancedScroller::SetDataBeforeSimpleJump(int cellViewIndex) { PrepareSnap(cellViewIndex); }

void RenderableEnhancedScroller::SnapJumpComplete() {
    EnhancedScroller::SnapJumpComplete();
    snapping = true;
}

void RenderableEnhancedScroller::OnBeginDrag(PointerEvent& event) {
    EnhancedScroller::OnBeginDrag(event);
    // The base may not have started a drag; then neither the flag nor the signal is set off, and
    // OnEndDrag stays silent too.
    if (!dragging()) return;
    isDragging = true;
    OnBeginDragSignal.Invoke();
}

void RenderableEnhancedScroller::OnEndDrag(PointerEvent& event) {
    EnhancedScroller::OnEndDrag(event);
    if (!std::exchange(isDragging, false)) return;
    OnEndDragSignal.Invoke();
    if (Alive(this))
        _ScrollRect_OnValueChanged(normalizedPosition());  // what is destroyed meanwhile hears the end, too
}

// The delegate

void RenderableScrollerDelegate::OnCreate() {
    UIComponent::OnCreate();
    // A scroller from the template keeps its own layout and direction. Only one made here fills
    // the node and takes its direction from the cells.
    if (scroll) return;
    scroll = Templates::Make<RenderableEnhancedScroller>("scroll", node);
    scroll->node->Fill();
    followsCells = true;
    if (chipSize > 0) scroll->padding = {};
}

void RenderableScrollerDelegate::SetDirection(ScrollDirection value) {
    // A direction set by hand ends the choice by cells. SetData calls the scroller directly, so
    // its own choice doesn't end it.
    followsCells = false;
    scroll->SetDirection(value);
}

// Vertical needs both a Row look and no chip size; a template without a look scrolls horizontally.
ScrollDirection RenderableScrollerDelegate::DirectionFor(const ItemLook* look) const {
    return look && look->shape == ItemShape::Row && chipSize <= 0 ? ScrollDirection::Vertical
                                                                  : ScrollDirection::Horizontal;
}

void RenderableScrollerDelegate::Init() {
    UIComponent::Init();
    scroll->SetDelegate(this);
    WatchCells();
}

void RenderableScrollerDelegate::WatchCells() {
    // Assigned, not added: it replaces any handler set before.
    scroll->cellViewVisibilityChanged = [this](EnhancedScrollerCellView* cell) { OnCellVisibilityChanged(cell); };
}

void RenderableScrollerDelegate::SetData(Data value) {
    _data = std::move(value);
    // The first model decides for a mixed list, and an empty list keeps the direction it had. This
    // precedes the reload because GetCellViewSize measures along the direction.
    if (followsCells && !_data.empty())
        if (auto* original = GetItemPrefab(_data.front()))
            scroll->SetDirection(DirectionFor(original->node->Get<ItemLook>()));
    _about = AboutAll(_data);
    scroll->ReloadData();
}

void RenderableScrollerDelegate::DropEnded() { SetData(WithoutEnded(_data)); }

void RenderableScrollerDelegate::EnableScroll(bool value) {
    scroll->SetIsScrolled(value);
    // Switching on also returns the content to its start; switching off leaves it where it stands.
    if (value) scroll->SetContainerPosition(0);
}

int RenderableScrollerDelegate::GetNumberOfCells(EnhancedScroller*) { return static_cast<int>(_data.size()); }

EnhancedScrollerCellView* RenderableScrollerDelegate::GetItemPrefab(IRenderableEnhancedModel* model) {
    EnhancedScrollerCellView* original = model->GetItemPrefab(itemType);
    // Templates whose nodes share a name also share waiting cells, so kinds that differ need
    // different names.
    if (original) original->cellIdentifier = original->node->name;  // one list may show models of several kinds
    return original;
}

// A template without a size gets one by its look.
float RenderableScrollerDelegate::GetCellViewSize(EnhancedScroller* scroller, int dataIndex) {
    auto* original = As<RenderableCellView>(GetItemPrefab(_data.at(static_cast<size_t>(dataIndex))));
    if (!original) return 0;
    const bool across = scroller->scrollDirection == ScrollDirection::Horizontal;
    // A size set on the template wins; the look is asked only when that is zero.
    if (const float own = across ? original->width() : original->height(); own > 0) return own;
    auto* look = original->node->Get<ItemLook>();
    // The padding's x and y are left and right, its width and height top and bottom. A node of 400
    // by 300 with 26 on each side leaves 348 by 248.
    const Vec2 room = scroller->node->size() - Vec2{scroller->padding.x + scroller->padding.y,
                                                    scroller->padding.width + scroller->padding.height};
    return across ? std::max(92.f, LargestItemSize(look, room, true).x) : UsualItemSize(look, room).y;
}

EnhancedScrollerCellView* RenderableScrollerDelegate::GetCellView(EnhancedScroller* scroller, int dataIndex, int) {
    IRenderableEnhancedModel* model = _data.at(static_cast<size_t>(dataIndex));
    EnhancedScrollerCellView* original = GetItemPrefab(model);
    EnhancedScrollerCellView* cell = original ? scroller->GetCellView(original) : nullptr;
    // A model without a template ends here with an exception, though GetCellViewSize gives it the
    // size 0.
    if (!cell) throw std::runtime_error("Cell view is empty.");
    if (auto* drawable = As<IDrawableCell>(cell)) DrawCellView(drawable, ObjectOf(model));
    return cell;
}

void RenderableScrollerDelegate::DrawCellView(IDrawableCell* cell, Object* model) {
    // DrawItem reads the bound model, so Bind has to come first.
    cell->Bind(model);
    cell->DrawItem();
}

void RenderableScrollerDelegate::JumpToDataIndex(int dataIndex, float scrollerOffset, float cellOffset, bool useSpacing,
                                                 TweenType tweenType, float tweenTime,
                                                 std::function<void()> jumpComplete,
                                                 LoopJumpDirection loopJumpDirection, bool forceCalculateRange) {
    scroll->JumpToDataIndex(dataIndex, scrollerOffset, cellOffset, useSpacing, tweenType, tweenTime,
                            std::move(jumpComplete), loopJumpDirection, forceCalculateRange);
}

// The grid

int GridItemLoader::columns() const {
    // A fixed number wins. Without data there is no template to measure, so the answer is 1, which
    // also keeps the divisions by it valid.
    if (cellsPerRow > 0 || _data.empty()) return std::max(1, cellsPerRow);
    EnhancedScrollerCellView* original = _data.front()->GetItemPrefab(itemType);
    const float room = scroll->node->size().x - scroll->padding.x - scroll->padding.y,
                own = original ? original->width() : 0;
    const float width =
        own > 0 ? own : UsualItemSize(original ? original->node->Get<ItemLook>() : nullptr, {room, 0}).x;
    // The last cell needs no space after it, so one spacing is added to the room: 500 wide with
    // cells of 150 and spacing 20 gives 520 / 170, so 3.
    return std::max(1, static_cast<int>((room + scroll->spacing) / (width + scroll->spacing)));
}

int GridItemLoader::GetNumberOfCells(EnhancedScroller*) {
    // Rounds up, so a partly filled last row counts: 10 models in 4 columns give 13 / 4 = 3 rows.
    return (static_cast<int>(_data.size()) + columns() - 1) / columns();
}

float GridItemLoader::GetCellViewSize(EnhancedScroller* scroller, int dataIndex) {
    EnhancedScrollerCellView* original = GetItemPrefab(_data.at(static_cast<size_t>(dataIndex)));
    if (!original || original->height() > 0) return original ? original->height() : 0;
    const float room = scroller->node->size().x - scroller->padding.x - scroller->padding.y,
                count = static_cast<float>(columns());
    // Shares out the room less the gaps: 500 wide with 3 columns and spacing 20 gives about 153
    // for each cell.
    const float width = (room + scroller->spacing) / count - scroller->spacing;
    return LargestItemSize(original->node->Get<ItemLook>(), {width, 0}).y;
}

EnhancedScrollerCellView* GridItemLoader::GetCellView(EnhancedScroller* scroller, int row, int) {
    // The first model's template serves the whole grid, so its models should be of one kind.
    EnhancedScrollerCellView* original = GetItemPrefab(_data.front());
    if (!original) throw std::runtime_error("Cell view is empty.");
    if (!renderableRowItemPrefab) {
        renderableRowItemPrefab = Templates::Make<RenderableRowItem>("row", node);
        renderableRowItemPrefab->SetVisible(false);
    }
    renderableRowItemPrefab->cellIdentifier = original->cellIdentifier;  // a row keeps its cells
    auto* view = As<RenderableRowItem>(scroller->GetCellView(renderableRowItemPrefab));
    if (!view) throw std::runtime_error("Cell view is empty.");
    view->SetVisible(true);
    const int count = columns();
    // A reused row still has its cells, shown or cached, so only the shortfall is copied. When the
    // columns become fewer, the surplus stays cached.
    while (static_cast<int>(view->cachedRowCellViews.size() + view->activeCells.size()) < count) {
        auto* cell = As<DrawableCell>(Templates::Copy(original, view->node));
        if (!cell) throw std::runtime_error("Cell view is empty.");
        cell->SetVisible(false);
        view->cachedRowCellViews.emplace_back(cell);
    }
    // A reused row still carries the handler from its last use, and a second one would run twice
    // for each cell.
    view->onEnableCellSignal.RemoveAll();
    view->onEnableCellSignal.Add(this, &GridItemLoader::OnEnableCellHandler);
    // Has to be set before DrawCells, which places the cells by it.
    view->spacing = scroller->spacing;
    view->DrawCells(std::vector(_data), row, count);
    // The second number is one past the row's end and isn't cut to the data: row 1 of 4 columns
    // reads 4 - 8.
    view->node->name = "Indexes: " + std::to_string(row * count) + " - " + std::to_string((row + 1) * count);
    view->dataIndex = row;
    AfterDrawRow(view->activeCells);
    return view;
}

void RenderableRowItem::DrawCells(const std::vector<Ref<IRenderableEnhancedModel>>& data, int startIndex,
                                  int cellsPerRow) {
    for (auto& cell : cachedRowCellViews) cell->SetVisible(false);
    // Going backwards and inserting at the front keeps the order: active A, B and cached C become
    // A, B, C, so each place gets the same cell again.
    for (auto at = activeCells.rbegin(); at != activeCells.rend(); ++at) {
        (*at)->Clear();
        cachedRowCellViews.insert(cachedRowCellViews.begin(), *at);
        (*at)->SetVisible(false);
    }
    activeCells.clear();
    places = std::max(1, cellsPerRow);
    isOnlyRow = static_cast<int>(data.size()) <= places;
    // startIndex is a row, not a model: row 2 with 4 to a row and 10 models covers 8 and 9.
    const int first = startIndex * cellsPerRow, end = std::min(first + cellsPerRow, static_cast<int>(data.size()));
    for (int i = first; i < end; ++i) {
        // Throws when the cache runs out, so the caller has to provide enough cells first, as
        // GridItemLoader does. The Ref holds the cell while it is in neither list.
        Ref<DrawableCell> cell = cachedRowCellViews.at(0);
        cachedRowCellViews.erase(cachedRowCellViews.begin());
        cell->SetVisible(true);
        // Listeners get the cell before the new model is bound to it.
        onEnableCellSignal.Invoke(cell);
        cell->Bind(ObjectOf(data[static_cast<size_t>(i)].get()));
        cell->DrawItem();
        cell->dataIndex = i;
        activeCells.push_back(cell);
    }
    PlaceCells();
}

// Where its template has no layout of its own.
void RenderableRowItem::PlaceCells() {
    if (node->Get<LayoutGroup>()) return;
    const Vec2 room = node->size();
    // A room of 500 with 4 places and spacing 20 gives a step of 130, so 110 for a cell and 20 for
    // the gap.
    const float count = static_cast<float>(places), step = (room.x + spacing) / count;
    // Only a lone row is centred: 2 cells in 4 places begin one place in. A short last row below
    // others starts at the left, in line with them.
    const float first = isOnlyRow ? (count - static_cast<float>(activeCells.size())) / 2 : 0;
    for (size_t i = 0; i < activeCells.size(); ++i) {
        SceneObject* cell = activeCells[i]->node;
        // Only cells without a size get one. Their width is capped by the row's height, at 1 time
        // for a chip and 8 times for others, so few columns don't stretch them.
        if (NeedsSize(cell))
            cell->SetSizeDelta(
                {std::min(step - spacing,
                          room.y > 0 ? room.y * (cell->Get<ItemLook>()->shape == ItemShape::Chip ? 1 : 8) : step),
                 room.y});
        // Positions count from the row's pivot. With the step of 130 the first centre lies 65 - 10
        // = 55 from the left edge, which is -195 for a pivot in the middle of 500.
        cell->SetPosition({(first + static_cast<float>(i) + 0.5f) * step - spacing / 2 - room.x * node->pivot().x,
                           room.y * (0.5f - node->pivot().y)});
    }
}

// The chosen one

void EnhancedItemSelector::DeselectAll() {
    // Walks a copy, as Deselect() may lead to a change of the data. Models that can't be selected
    // are skipped.
    for (auto& model : std::vector(scrollerDelegate->data()))
        if (auto* selectable = dynamic_cast<IRenderableSelectable*>(ObjectOf(model.get()))) selectable->Deselect();
}

void EnhancedItemSelector::SelectItem(Object* itemModel, bool dispatchSignal) {
    DeselectAll();
    // A null or unselectable model leaves nothing selected, and the signal still goes out if asked
    // for.
    selectedItem = dynamic_cast<IRenderableSelectable*>(itemModel);
    if (selectedItem) selectedItem->Select();
    if (dispatchSignal) changeSignal.Invoke();
}

void EnhancedItemSelector::SelectConcreteItem(Object* data) {
    auto& all = scrollerDelegate->data();
    // Named with its class, so this check uses the plain search below even where a derived class
    // has its own. Unknown data falls back to the first model, and an empty list to no selection.
    const bool known = EnhancedItemSelector::GetDataItemIndex(data) >= 0;
    SelectItem(known ? data : all.empty() ? nullptr : ObjectOf(all.front().get()), true);
}

void EnhancedItemSelector::SelectConcreteItemWithJump(Object* data) {
    SelectConcreteItem(data);
    // Brings the point a fifth into the cell to a fifth of the view: in a view of 500, a cell of
    // 100 starts at about 80, spacing aside.
    scrollerDelegate->JumpToDataIndex(GetDataItemIndex(data), 0.2f, 0.2f, true, TweenType::spring, 1);
}

void EnhancedItemSelector::Clear() {
    // Clearing sends no change signal, and without a selection it touches no model.
    if (!selectedItem) return;
    DeselectAll();
    selectedItem = nullptr;
}

int EnhancedItemSelector::GetDataItemIndex(const Object* data) const {
    auto& all = scrollerDelegate->data();
    // Compares addresses, not contents; for a model listed twice the first place counts.
    const auto found = std::ranges::find(all, data, [](auto& model) -> const Object* { return ObjectOf(model.get()); });
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}
