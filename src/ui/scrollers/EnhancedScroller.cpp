/*
 * Shows a long row or column of cells with few views. Resize asks the delegate for sizes and
 * stores where each cell ends, which turns positions into indices and back. _RefreshActive then
 * recycles the views that left the visible range and asks the delegate for those that entered.
 * Jumps and snaps share one _jump record, which goes from StartJump to FinishJump and which
 * OnLateFrame carries over a reload. In a looped list the data repeat in laps: cellIndex counts
 * through all laps, dataIndex is its remainder by _count.
 */
#include "ui/scrollers/EnhancedScroller.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"

PARTS(EnhancedScrollerCellView, UIContainer, cellIdentifier)
PARTS(EnhancedScroller, ScrollArea, scrollDirection, spacing, padding, _loop, snapping, snapVelocityThreshold,
      snapWatchOffset, snapJumpToOffset, snapCellCenterOffset, snapUseCellSpacing, snapWhileDragging, loopWhileDragging,
      snapTweenType, snapTweenTime)

void EnhancedScroller::OnCreate() {
    ScrollArea::OnCreate();
    if (!viewport) node->Need<ClipMask>();
    if (!content) content = SceneObject::Make("Container", node);
    SetDirection(scrollDirection);
    onMoved.Add(this, &EnhancedScroller::_ScrollRect_OnValueChanged);
}

void EnhancedScroller::SetDirection(ScrollDirection value) {
    scrollDirection = value;
    horizontal = isHorizontal();
    vertical = !horizontal;
    // The content hangs on the left edge or on the top edge and stretches across the list.
    // ScrollPosition and PlaceCell count from that edge.
    content->SetAnchors({0, horizontal ? 0.f : 1.f}, {horizontal ? 0.f : 1.f, 1});
    content->SetPivot({horizontal ? 0 : 0.5f, horizontal ? 0.5f : 1});
    content->SetSizeDelta({});
}

void EnhancedScroller::OnEnable() { _reloadData = _reloadData || _delegate; }

void EnhancedScroller::OnDisable() {
    ScrollArea::OnDisable();
    StopJump();
    _dragFingerCount = 0;
}

void EnhancedScroller::SetDelegate(IEnhancedScrollerDelegate* value) {
    _delegate = value;
    _delegateKept = value ? ObjectOf(value) : nullptr;
    // Nothing is read from the delegate here. The reload happens in the next late frame, or
    // earlier if a jump is asked for.
    _reloadData = true;
}

void EnhancedScroller::SetLoop(bool value) {
    if (value == _loop) return;
    // The way from data cell 0 is what stays the same. If that cell lies at 900 in the loop and
    // the list at 1300, the list goes to 400 without the loop, where cell 0 lies at 0. A place
    // before cell 0 becomes cell 0 itself.
    const float from = _count ? ScrollPosition() - GetScrollPositionForDataIndex(0) : 0;
    _loop = value;
    if (!_count) return;
    Resize(false);
    SetScrollPosition(std::max(0.f, from) + GetScrollPositionForDataIndex(0));
}

// Places

float EnhancedScroller::ScrollSize() const { return std::max(0.f, Along(content->size()) - ScrollRectSize()); }
// Zero is the start and the value grows towards the last cell, while the content moves left or up:
// content at x = -250 means position 250.
float EnhancedScroller::ScrollPosition() const {
    return isHorizontal() ? -content->anchoredPosition().x : content->anchoredPosition().y;
}

void EnhancedScroller::PlaceContent(float position) {
    content->SetAnchoredPosition(isHorizontal() ? Vec2{-position, 0} : Vec2{0, position});
}

void EnhancedScroller::SetScrollPosition(float value) {
    PlaceContent(value);
    _RefreshActive();
}

int EnhancedScroller::GetCellViewIndexAtPosition(float position) const {
    // As PlaceCell uses them, padding.x and padding.y are left and right, padding.width and
    // padding.height top and bottom.
    const float before = isHorizontal() ? padding.x : padding.width;
    // Finds the first cell that ends beyond the position. With ends at 100, 210 and 320, position
    // 100 gives cell 1, so the gap before a cell counts as that cell. Past the last end the last
    // cell is returned.
    const auto at = std::ranges::upper_bound(_cellViewOffsetArray, position - before);
    return static_cast<int>(std::min<std::ptrdiff_t>(at - _cellViewOffsetArray.begin(), std::max(0, _cells - 1)));
}

float EnhancedScroller::GetScrollPositionForCellViewIndex(int index) const {
    // The first cell answers 0, not its padding, so that going to it also shows the padding before
    // it.
    if (!_cells || index <= 0) return 0;
    const size_t at = static_cast<size_t>(std::min(index, _cells - 1));
    // The stored size includes the gap before the cell, so the gap is added back to reach the
    // cell's own edge. Cells of 100 with a spacing of 10 put cell 1 at 210 - 110 + 10 = 110, plus
    // the padding.
    return (isHorizontal() ? padding.x : padding.width) + _cellViewOffsetArray[at] - _cellViewSizeArray[at] +
           (at ? spacing : 0);
}

EnhancedScrollerCellView* EnhancedScroller::GetCellViewAtDataIndex(int dataIndex) const {
    const auto found = std::ranges::find(_activeCellViews, dataIndex, [](auto& cell) { return cell->dataIndex; });
    return found == _activeCellViews.end() ? nullptr : found->get();
}

void EnhancedScroller::Resize(bool keepPosition) {
    const float before = ScrollPosition();
    _cellViewSizeArray.clear();
    _cellViewOffsetArray.clear();
    _count = _delegate && _delegateKept ? _delegate->GetNumberOfCells(this) : 0;
    // OnLateFrame reloads when the frame differs from this size, so it is noted along with the
    // measuring.
    _seenSize = frameSize();
    std::vector<float> sizes;
    float lap = 0;
    for (int i = 0; i < _count; ++i) {
        sizes.push_back(_delegate->GetCellViewSize(this, i));
        // The gap counts for every cell here, the first too, because in a loop the first cell of a
        // lap follows the last one of the lap before.
        lap += sizes.back() + spacing;
    }
    // Three laps, each at least as long as the view, so that there is always a next cell on both sides.
    const int laps = !_loop || lap <= 0 ? 1 : 3 * std::max(1, static_cast<int>(std::ceil(ScrollRectSize() / lap)));
    // A lap of 200 in a view of 500 needs 3 to cover it, so there are 9 laps. Without a loop, or
    // with laps of no length, there is one, which also avoids dividing by zero.
    _cells = _count * laps;
    float end = 0;
    for (int i = 0; i < _cells; ++i) {
        _cellViewSizeArray.push_back(sizes[static_cast<size_t>(i % _count)] + (i ? spacing : 0));
        _cellViewOffsetArray.push_back(end += _cellViewSizeArray.back());
    }
    const Vec2 around = {padding.x + padding.y, padding.width + padding.height};
    content->SetSizeDelta(isHorizontal() ? Vec2{end + around.x, 0} : Vec2{0, end + around.y});
    // A row shorter than its view is centred: cells of 300 with paddings of 20 in a view of 500
    // start 90 further right.
    _lead = isHorizontal() && !_loop ? std::max(0.f, (ScrollRectSize() - end - around.x) / 2) : 0;
    if (keepPosition) PlaceContent(std::clamp(before, 0.f, ScrollSize()));
}

// Cells

void EnhancedScroller::ReloadData(float scrollPositionFactor) {
    // Cleared before the delegate is called, so that a reload requested from inside one of its
    // calls is not lost, and a jump requested there does not reload again.
    _reloadData = false;
    StopJump();
    Stop();
    while (!_activeCellViews.empty()) _RecycleCell(_activeCellViews.back().get());
    Resize(false);
    // In a loop the factor covers one lap, starting at data cell 0, so 0.5 is half a lap further.
    // Otherwise it covers the whole way the list can scroll.
    const float share = std::clamp(scrollPositionFactor, 0.f, 1.f), start = GetScrollPositionForDataIndex(0);
    SetScrollPosition(_loop ? start + share * (GetScrollPositionForCellViewIndex(2 * loopedFirst()) - start)
                            : share * ScrollSize());
}

EnhancedScrollerCellView* EnhancedScroller::GetCellView(EnhancedScrollerCellView* cellPrefab) {
    for (auto& waiting : _recycledCellViews) {
        if (!waiting || waiting->cellIdentifier != cellPrefab->cellIdentifier) continue;
        // This has to be a copy: waiting refers to a slot of the vector, and the erase below moves
        // other entries into it.
        Ref<EnhancedScrollerCellView> cell = waiting;
        std::erase_if(_recycledCellViews, [&](auto& other) { return other == cell; });
        cell->SetVisible(true);
        return cell.get();
    }
    return Templates::Copy(cellPrefab, content);
}

void EnhancedScroller::_AddCellView(int cellIndex, ListPosition listPosition) {
    if (!_count) return;
    // With 5 data cells, cell 7 shows data cell 2.
    const int dataIndex = cellIndex % _count;
    EnhancedScrollerCellView* cell = _delegate->GetCellView(this, dataIndex, cellIndex);
    // A delegate may return null; that cell then gets no view.
    if (!cell) return;
    cell->isActive = true;
    cell->cellIndex = cellIndex;
    cell->dataIndex = dataIndex;
    if (cell->node->parent() != content) cell->node->SetParent(content);
    cell->node->SetScale(1);
    PlaceCell(cell);
    // The active views stay sorted by cellIndex, as _RefreshActive reads the range shown from the
    // front and the back.
    if (listPosition == ListPosition::First) _activeCellViews.emplace(_activeCellViews.begin(), cell);
    else _activeCellViews.emplace_back(cell);
    if (cellViewVisibilityChanged) cellViewVisibilityChanged(cell);
}

// Across the list a cell takes all the room, or stands in the middle with the size of its template.
void EnhancedScroller::PlaceCell(EnhancedScrollerCellView* cell) {
    const size_t at = static_cast<size_t>(cell->cellIndex);
    // Takes the gap out again: for cell 1 with a stored size of 110 and an end at 210, the size is
    // 100 and the start 110.
    const float size = _cellViewSizeArray[at] - (at ? spacing : 0), start = _cellViewOffsetArray[at] - size;
    const Vec2 own = cell->node->sizeDelta();
    // A filling cell is given minus the paddings as its size delta. With paddings that are not
    // negative this stays at or below zero, so the next placing fills again.
    const bool fills = isHorizontal() ? own.y <= 0 : own.x <= 0;
    if (isHorizontal()) {
        cell->node->SetAnchors({0, fills ? 0 : 0.5f}, {0, fills ? 1 : 0.5f});
        cell->node->SetPivot({0.5f, 0.5f});
        cell->node->SetSizeDelta({size, fills ? -padding.width - padding.height : own.y});
        // The pivot is the middle, hence half the size. Across the list, paddings of 20 above and
        // 10 below take 30 off the height and move the middle down by 5.
        cell->node->SetAnchoredPosition({padding.x + _lead + start + size / 2, (padding.height - padding.width) / 2});
    } else {
        cell->node->SetAnchors({fills ? 0 : 0.5f, 1}, {fills ? 1 : 0.5f, 1});
        cell->node->SetPivot({0.5f, 0.5f});
        cell->node->SetSizeDelta({fills ? -padding.x - padding.y : own.x, size});
        cell->node->SetAnchoredPosition({(padding.x - padding.y) / 2, -(padding.width + start + size / 2)});
    }
}

void EnhancedScroller::_RecycleCell(EnhancedScrollerCellView* cell) {
    Ref<EnhancedScrollerCellView> kept = cell;
    // Told while the cell still has its indices and its place among the active ones. By the
    // visibility call at the end both indices are 0 and isActive is false.
    if (cellViewWillRecycle) cellViewWillRecycle(cell);
    std::erase_if(_activeCellViews, [=](auto& other) { return other == cell; });
    _recycledCellViews.emplace_back(cell);
    ClearCell(cell);
    cell->SetVisible(false);
    cell->isActive = false;
    cell->cellIndex = cell->dataIndex = 0;
    if (cellViewVisibilityChanged) cellViewVisibilityChanged(cell);
}

void EnhancedScroller::_RefreshActive() {
    if (!_cells || ScrollRectSize() <= 0) {
        while (!_activeCellViews.empty()) _RecycleCell(_activeCellViews.back().get());
        return;
    }
    const int first = GetCellViewIndexAtPosition(ScrollPosition()),
              last = GetCellViewIndexAtPosition(ScrollPosition() + ScrollRectSize());
    // Goes through a copy, since _RecycleCell erases from the list itself.
    for (auto& cell : std::vector(_activeCellViews))
        if (cell->cellIndex < first || cell->cellIndex > last) _RecycleCell(cell);
    if (_activeCellViews.empty())
        for (int i = first; i <= last; ++i) _AddCellView(i, ListPosition::Last);
    else {
        // Counts down, so that each view put at the front keeps the order. With 4 to 6 active and
        // 3 to 7 wanted, cell 3 is added here and cell 7 by the next loop.
        for (int i = _activeCellViews.front()->cellIndex - 1; i >= first; --i) _AddCellView(i, ListPosition::First);
        for (int i = _activeCellViews.back()->cellIndex + 1; i <= last; ++i) _AddCellView(i, ListPosition::Last);
    }
}

void EnhancedScroller::RefreshActiveCellViews() {
    for (auto& cell : std::vector(_activeCellViews)) cell->RefreshCellView();
}

void EnhancedScroller::ClearAll() {
    ClearActive();
    ClearRecycled();
}
void EnhancedScroller::ClearActive() {
    // The list is emptied before anything is destroyed, so code that runs during the destruction
    // finds no dying cells in it.
    for (auto& cell : std::exchange(_activeCellViews, {}))
        if (cell) cell->node->DestroyNow();
}
void EnhancedScroller::ClearRecycled() {
    for (auto& cell : std::exchange(_recycledCellViews, {}))
        if (cell) cell->node->DestroyNow();
}

// Moves

void EnhancedScroller::KeepInLap() {
    if (!_loop || !_cells) return;
    const float lap = GetScrollPositionForCellViewIndex(2 * loopedFirst()) -
                      GetScrollPositionForCellViewIndex(loopedFirst()),
                at = ScrollPosition();
    // The list may stray half a lap before its home place or a full lap beyond it. With that place
    // at 900 and a lap of 900, position 400 becomes 1300 and 1900 becomes 1000, where the same
    // data are shown.
    const float first = GetScrollPositionForCellViewIndex(loopedFirst()), shift = at < first - lap / 2 ? lap
                                                                                  : at > first + lap   ? -lap
                                                                                                       : 0;
    // A running tween has its end fixed in the present coordinates, so the shift waits until it is
    // over.
    if (shift == 0 || (_positionTween && _positionTween->playing())) return;
    PlaceContent(at + shift);
    MoveUnderFinger(isHorizontal() ? Vec2{-shift, 0} : Vec2{0, shift});
    const int cells = static_cast<int>(std::copysign(loopedFirst(), shift));
    // The views keep their data and only take the numbers of the other lap. Without this
    // _RefreshActive would recycle them all as out of range.
    for (auto& cell : _activeCellViews) {
        cell->cellIndex += cells;
        PlaceCell(cell);
    }
}

void EnhancedScroller::OnLateFrame() {
    if (_reloadData) ReloadKeepingJump(0);
    else if (_delegate && frameSize() != _seenSize) ReloadKeepingJump(NormalizedScrollPosition());
    // A jump asked for while the list was inactive or had no size is tried again here each frame
    // until it can start.
    if (_jump && !_jump->started) StartJump();
    KeepInLap();
    ScrollArea::OnLateFrame();
    if (_letGo && restsOnCells() && velocity == Vec2() && !Input::buttonHeld) Snap();  // a tap stopped its coasting
}

// The data are the same, so a jump still means the same cell.
void EnhancedScroller::ReloadKeepingJump(float scrollPositionFactor) {
    // ReloadData ends in StopJump, which drops the record, so a copy is taken first. A jump that
    // has arrived is kept only while the list is still within 1 of its end; after that the user or
    // the owner has moved on.
    std::optional<Jump> kept = _jump;
    if (kept && kept->arrived && std::abs(kept->end - ScrollPosition()) > 1) kept.reset();
    ReloadData(scrollPositionFactor);
    // A jump begun during the reload is newer and wins.
    if (!kept || _jump || !_count) return;
    if (kept->arrived) {
        // The list was already there, so it returns without a tween. FinishJump has used up the
        // first callback, and only the snap's own is set again.
        kept->tweenType = TweenType::immediate;
        kept->snaps = restsOnCells();  // the owner marks the new view of the cell in the middle
        if (kept->snaps) kept->complete = [this] { SnapJumpComplete(); };
    }
    // Must come before _jump is set, because PrepareSnap calls StopJump, which would clear it.
    if (kept->snaps) PrepareSnap(kept->dataIndex);
    kept->started = kept->arrived = false;
    _jump = std::move(kept);
}

void EnhancedScroller::_ScrollRect_OnValueChanged(Vec2 value) {
    if (scrollerScrolled) scrollerScrolled(this, value, ScrollPosition());
    const float speed = std::abs(Along(velocity)), at = ScrollPosition();
    const bool pastEnd = !_loop && (at < -1 || at > ScrollSize() + 1);  // there it loses its speed at once
    // Within the ends a speed of zero does not count as slow, so a position set from code starts
    // no snap. Past an end any speed does, unless a tween has carried the list there, as a spring
    // may.
    const bool slow = pastEnd ? !IsTweening : speed > 0 && speed <= snapVelocityThreshold;
    if (restsOnCells() && !_snapJumping && !dragging() && slow) Snap();
    _RefreshActive();
}

void EnhancedScroller::OnWheel() {
    if (!restsOnCells()) {
        StopJump();
        ScrollArea::OnWheel();
        return;
    }
    const int notches = wheel.Take();
    if (notches == 0 || !_count) return;
    // Counts from the target of a running jump, so that quick notches add up: on the way to cell
    // 3, one more notch down, which is -1, leads to cell 4.
    const int wanted = (IsTweening ? _jump->dataIndex : WatchedCell() % _count) - notches;
    // With 5 cells, -1 becomes 4 in a loop and 0 without one.
    SnapTo(_loop ? (wanted % _count + _count) % _count : std::clamp(wanted, 0, _count - 1));
}

int EnhancedScroller::WatchedCell() const {
    return GetCellViewIndexAtPosition(ScrollPosition() + ScrollRectSize() * std::clamp(snapWatchOffset, 0.f, 1.f));
}

void EnhancedScroller::Snap() {
    if (NumberOfCells()) SnapTo(WatchedCell());
}

void EnhancedScroller::PrepareSnap(int cellIndex) {
    // StopJump comes first because it gives back the inertia a running snap had switched off.
    // Otherwise the next line would save that snap's false as the value to restore.
    StopJump();
    _snapJumping = true;
    _snapInertia = std::exchange(inertia, false);
    _snapCellViewIndex = cellIndex;
    _snapDataIndex = NumberOfCells() ? cellIndex % NumberOfCells() : 0;
}

void EnhancedScroller::SnapTo(int cellIndex) {
    PrepareSnap(cellIndex);
    JumpToDataIndex(_snapDataIndex, snapJumpToOffset, snapCellCenterOffset, snapUseCellSpacing, snapTweenType,
                    snapTweenTime, [this] { SnapJumpComplete(); });
}

void EnhancedScroller::SnapJumpComplete() {
    // State and inertia are restored before the owner is told, so it may start a new jump or snap
    // from the callback.
    _snapJumping = false;
    inertia = _snapInertia;
    if (scrollerSnapped)
        scrollerSnapped(this, _snapCellViewIndex, _snapDataIndex, GetCellViewAtDataIndex(_snapDataIndex));
}

void EnhancedScroller::JumpToDataIndex(int dataIndex, float scrollerOffset, float cellOffset, bool useSpacing,
                                       TweenType tweenType, float tweenTime, std::function<void()> jumpComplete,
                                       LoopJumpDirection loopJumpDirection, bool forceCalculateRange) {
    // The target is computed from _count and the stored sizes, so a waiting reload is done now.
    if (_reloadData) ReloadData();
    if (_jump) StopJump();  // a snap that is only prepared has no jump yet
    if (!_count) return;
    _jump = Jump{std::clamp(dataIndex, 0, _count - 1),
                 scrollerOffset,
                 cellOffset,
                 useSpacing,
                 tweenType,
                 tweenTime,
                 std::move(jumpComplete),
                 loopJumpDirection,
                 _snapJumping};
    StartJump();
    // Also fills the visible range when StartJump had to put the jump off.
    if (forceCalculateRange) _RefreshActive();
}

float EnhancedScroller::JumpTarget(const Jump& jump) const {
    const int known = std::min(jump.dataIndex, _count - 1), lap = loopedFirst();
    const float size = _cellViewSizeArray[static_cast<size_t>(known)] - (known ? spacing : 0);
    const float gap = jump.useSpacing ? spacing : 0;
    // Puts the point cellOffset of the cell on the point scrollerOffset of the view. With both at
    // 0.5, a size of 100, a spacing of 10 in use and a view of 300, this is 120 * 0.5 - 10 - 150 =
    // -100: a cell starting at 500 is reached at 400, with its middle at 550 in the middle of the
    // view.
    const float offset = (size + 2 * gap) * jump.cellOffset - gap - ScrollRectSize() * jump.scrollerOffset;
    auto target = [&](int cell) { return GetScrollPositionForCellViewIndex(cell) + offset; };
    float to = target(lap + known);
    if (_loop) {
        const float now = ScrollPosition();
        // The same data cell also lies in other laps. The nearest copy is taken, or with Up or
        // Down the nearest on that side of the present position. A copy out of the scrolling range
        // is passed over, and if none fits the first choice stays.
        for (int cell : {known, 2 * lap + known}) {
            const float other = target(cell);
            bool wanted = std::abs(other - now) < std::abs(to - now);
            if (jump.loopDirection == LoopJumpDirection::Up) wanted = other < now && (to >= now || other > to);
            if (jump.loopDirection == LoopJumpDirection::Down) wanted = other > now && (to <= now || other < to);
            if (wanted && other >= 0 && other <= ScrollSize()) to = other;
        }
    }
    return std::clamp(to, 0.f, ScrollSize());
}

void EnhancedScroller::StartJump() {
    if (!_count || ScrollRectSize() <= 0 || !node->activeInTree()) return;
    Stop();
    _letGo = false;
    _jump->started = true;
    _jump->end = JumpTarget(*_jump);
    // A snap has set this in PrepareSnap. Other jumps note their cell too, so the field names the
    // last target of either kind.
    if (!_jump->snaps) _snapCellViewIndex = loopedFirst() + _jump->dataIndex;
    if (_jump->tweenType == TweenType::immediate || _jump->tweenTime <= 0) {
        SetScrollPosition(_jump->end);
        FinishJump();
        return;
    }
    auto get = [this] { return ScrollPosition(); };
    // Each step of the tween goes through SetScrollPosition, so cells are recycled and added along
    // the way.
    auto set = [this](float value) { SetScrollPosition(value); };
    _positionTween = Tween::To(get, set, _jump->end, _jump->tweenTime)->SetTarget(this);
    _positionTween->OnComplete([this] { FinishJump(); });
    if (_jump->tweenType == TweenType::linear) _positionTween->SetEase(Ease::Linear);
    if (_jump->tweenType == TweenType::spring) _positionTween->SetEase(Ease::OutBack);
    SetTweening(true);
}

void EnhancedScroller::FinishJump() {
    if (!_jump) return;
    // The record stays after the arrival, so that ReloadKeepingJump can bring the list back to the
    // same cell.
    _jump->arrived = true;
    // Taken out before the call: the callback may start another jump, which replaces _jump, and it
    // must not run a second time.
    const auto complete = std::exchange(_jump->complete, nullptr);
    SetTweening(false);
    if (complete) complete();
}

void EnhancedScroller::StopJump() {
    if (_positionTween) _positionTween->Kill();
    // A snap cut short never reaches SnapJumpComplete, so its inertia is given back here.
    if (std::exchange(_snapJumping, false)) inertia = _snapInertia;
    _jump.reset();
    SetTweening(false);
}

void EnhancedScroller::SetTweening(bool value) {
    // The new value is stored before the owner hears of it, and setting the same value again is
    // silent.
    if (std::exchange(IsTweening, value) != value && scrollerTweeningChanged) scrollerTweeningChanged(this, value);
}

void EnhancedScroller::OnBeginDrag(PointerEvent& event) {
    ScrollArea::OnBeginDrag(event);
    if (!dragging()) return;  // the area around it has this one
    StopJump();
    // Only the first finger saves the settings. A second would save the values already changed for
    // the drag, and they would remain after it.
    if (++_dragFingerCount != 1) return;
    _snapBeforeDrag = snapping;
    snapping = snapping && snapWhileDragging;
    _loopBeforeDrag = _loop;
    SetLoop(_loop && loopWhileDragging);
}

void EnhancedScroller::OnEndDrag(PointerEvent& event) {
    // Asked before the base handles the end, which may change the answer.
    const bool own = dragging();
    ScrollArea::OnEndDrag(event);
    if (!own) return;
    snapping = _snapBeforeDrag;
    SetLoop(_loopBeforeDrag);
    _dragFingerCount = std::max(0, _dragFingerCount - 1);
    _letGo = true;
    // A slow release snaps at once. A faster one coasts until _ScrollRect_OnValueChanged sees the
    // speed fall to the threshold.
    if (restsOnCells() && !_snapJumping && std::abs(Along(velocity)) <= snapVelocityThreshold) Snap();
}
