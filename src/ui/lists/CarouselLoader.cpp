/*
 * Places items on a ring around _position, a float counted in items, and turns them by changing
 * that number. DrawLoader makes a view for each model; afterwards drags and tweens go through
 * SetPosition and then RenderCarouselItems, which picks the item nearest the middle, lays out its
 * neighbours and keeps the page number in step. A turn to a page runs from ShowPageHandler through
 * AnimateShift to TurnTo. Page numbers count from 1, while positions and data indices count from
 * 0.
 */
#include "ui/lists/CarouselLoader.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "ui/controls/Arrows.h"
#include "ui/lists/ItemBoard.h"

PARTS(CarouselLoader, BaseItemLoader, inactiveItemAlpha, itemScaleRatio, offSet, itemOffsetCount, minDragDelta)

int CarouselLoader::RepeatInt(float t, int length) {
    // Wraps into the ring and cuts the fraction off: of 5 items, -1 gives -1 + 5 = 4, 5 gives 0
    // and 2.7 gives 2.
    const float size = static_cast<float>(length);
    return length > 0 ? static_cast<int>(std::clamp(t - std::floor(t / size) * size, 0.f, size)) : 0;
}

void CarouselLoader::OnCreate() {
    BaseItemLoader::OnCreate();
    itemOffsetX = 30;
    rowsCount = columnCount = 1;
}

void CarouselLoader::MakeParts() {
    view = SceneObject::Make("viewport", node);
    view->Fill();
    view->Add<ClipMask>();
    view->Add<Graphic>()->SetAlpha(0);  // takes the drags between the items
    content = SceneObject::Make("content", view);
    content->Fill();
    offSet = 60;
    MakeControls();
}

void CarouselLoader::SetPosition(float value) {
    const float count = static_cast<float>(totalItemCount());
    // Keeps the fraction, unlike RepeatInt: -0.5 among 5 items becomes 4.5, halfway between the
    // last and the first.
    _position = count > 0 ? std::clamp(value - std::floor(value / count) * count, 0.f, count) : 0;
}

// Views

void CarouselLoader::DrawLoader() {
    if (_data.empty()) return;
    // Read before InitItems, whose rendering makes the item at _position active and overwrites the
    // page number.
    const int page = pagination ? pagination->currentPageNumber() : 1;
    InitItems();
    ShowPage(page);
    if (shiftTween) shiftTween->Kill(true);
    shiftTween = nullptr;
    maxDragDelta = itemWidth;
}

void CarouselLoader::InitItems() {
    RemoveItems();
    for (int i = 0; i < totalItemCount(); ++i) CreateItem(i);
    RenderCarouselItems();
}

void CarouselLoader::CreateItem(int index) {
    IRenderableItem* model = _data.at(static_cast<size_t>(index));
    if (!model) throw std::invalid_argument("CarouselLoader. Render item error. Data must implement IRenderableItem");
    BaseRenderableItem* item = model->Render(itemType);
    item->dataIndex = index;
    item->node->SetParent(holder());
    item->node->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    if (NeedsSize(item->node))
        item->node->SetSizeDelta(LargestItemSize(
            item->node->Get<ItemLook>(), {holder()->size().x, std::max(160.f, holder()->size().y * 0.9f)}, true));
    item->DrawItem();
    Relay(item);
    item->onClick.Add(this, &CarouselLoader::OnItemClick);
    AddSpecialSignals(item);
    item->node->SetPosition({0, 2 * item->height()});  // out of the way until it is placed
    itemWidth = item->width() + offSet;
    _itemArray.emplace_back(item);
}

void CarouselLoader::RemoveItems() {
    // The tween's steps render the items, so it must end before they go.
    StopTurning();
    renderedItems.clear();
    for (auto& item : _itemArray) {
        item->onClick.Remove(this, &CarouselLoader::OnItemClick);
        RemoveSpecialSignals(item);
    }
    BaseItemLoader::RemoveItems();
    activeItem = nullptr;
}

void CarouselLoader::Clear() {
    BaseItemLoader::Clear();
    activeItem = nullptr;
}

void CarouselLoader::OnLateFrame() {  // its items are as high as its room
    if (std::exchange(roomChanged, false) && !_itemArray.empty() && _itemArray[0]->node->Get<ItemLook>()) DrawLoader();
    if (!WheelNotches::Reaches(node)) return;
    if (const int notches = wheel.Take()) OnMouseWheel(static_cast<float>(notches));
}

std::vector<Ref<BaseRenderableItem>> CarouselLoader::GetItems() const {
    if (activeItem) return {activeItem};
    return {};
}

void CarouselLoader::RedrawRenderedItems() {
    for (auto& item : std::vector(renderedItems))
        if (item) item->DrawItem();
}

// The ring

void CarouselLoader::RenderCarouselItems() {
    const int count = static_cast<int>(_itemArray.size()), side = itemOffsetCount;
    if (!count) return;
    const int active = RepeatInt(std::nearbyint(_position), count);
    for (auto& item : std::exchange(renderedItems, {}))
        if (item) {
            item->SetAlpha(0);
            item->SetHitAreaEnabled(false);
        }
    if (count <= 2 * side + 1) {
        for (int i = 0; i < count; ++i) RenderItem(active, i - active);
    } else {
        const float at = static_cast<float>(active);
        // Between two places one more item is drawn on the side that opens: with one neighbour a
        // side, position 1.3 has item 1 active and offsets -1 to 2.
        const int first = _position < at || _position > static_cast<float>(count) - 0.5f ? -(side + 1) : -side,
                  last = _position > at ? side + 1 : side;
        for (int offset = first; offset <= last; ++offset) RenderItem(active, offset);
    }
    SetActiveItem(GetItem(active));
}

void CarouselLoader::RenderItem(int activeIndex, int offset) {
    const float count = static_cast<float>(_itemArray.size()), side = static_cast<float>(itemOffsetCount),
                smaller = GetScaleRatio(0);
    // Near the end of the ring the active item is already number 0, so the position is counted
    // from below zero: 4.7 of 5 becomes -0.3, and item 0 stands 0.3 to the right.
    const float from = _position >= count - 0.5f ? _position - count : _position,
                away = static_cast<float>(activeIndex + offset) - from, far = std::abs(away);
    BaseRenderableItem* item = GetItem(activeIndex + offset);
    float scale = smaller, alpha = inactiveItemAlpha;
    if (offset != 0) {
        // With one neighbour a side and a smaller scale of 0.83, an item 1.5 away gets 0.83 * 0.5
        // = 0.415 and one 2 away gets 0.
        if (far > side) scale = std::max(0.f, smaller * (side - far + 1));  // shrinks to nothing behind the last one
    } else {
        // Full size up to an eighth of an item from the middle, the neighbours' size from half an
        // item on; 0.3125 away, left is 0.5 and the scale 0.915 if the neighbours have 0.83.
        const float left = std::clamp((far - 0.125f) / 0.375f, 0.f, 1.f);
        scale = Lerp(1, smaller, left);
        alpha = left < 1 ? Lerp(1, inactiveItemAlpha, left) : 1;
    }
    const float pitch = GetPitch(item->width());
    item->node->SetScale(scale);
    // Without room for neighbours they keep their alpha up to 0.75 away, then fade to 0 at a whole
    // item, so at rest the active one stands alone.
    item->SetAlpha(pitch > 0 || offset == 0 ? alpha : alpha * std::clamp(4 * (1 - far), 0.f, 1.f));
    item->SetHitAreaEnabled(pitch > 0 || offset == 0);
    item->node->SetPosition({away * (pitch > 0 ? pitch : itemWidth), 0});
    renderedItems.emplace_back(item);
    if (offset == 0) RenderActiveItemComplete(item);
}

// In a narrow room the neighbours come closer; 0: there is no room for them.
float CarouselLoader::GetPitch(float cardWidth) const {
    constexpr float arrow = 46, gap = 10;
    const float smaller = GetScaleRatio(0), usual = itemWidth * (1 - itemScaleRatio / 2);
    // Half a full card, half a shrunken one and the gap: a card of 200 at 0.83 gives 100 + 83 + 10
    // = 193. With itemWidth 260 and one neighbour a side, a room of 700 leaves half = 267 and a
    // pitch of 267 - 46 = 221; a room of 500 leaves 167, too little, and the answer is 0.
    const float closest = cardWidth * (1 + smaller) / 2 + gap;
    const float side = static_cast<float>(itemOffsetCount), half = holder()->size().x / 2 - cardWidth * smaller / 2;
    if (half < closest * side) return 0;
    return std::clamp((half - arrow) / side, closest, std::max(usual, closest));
}

void CarouselLoader::SetActiveItem(BaseRenderableItem* item) {
    if (item == activeItem.get()) return;
    if (activeItem) {
        // The active item has no click handler; the one stepping back gets it again. The early
        // return above keeps it from being added twice.
        activeItem->SetActive(false);
        activeItem->onClick.Add(this, &CarouselLoader::OnItemClick);
    }
    activeItem = item;
    item->SetActive(true);
    SetCurrentPageNumber(item->dataIndex + 1);
    item->onClick.Remove(this, &CarouselLoader::OnItemClick);
}

// Turning

void CarouselLoader::ShowPageHandler(int pageNumber, bool, bool isHolding) {
    SetCurrentPageNumber(pageNumber);
    AnimateShift(pageNumber - 1, isHolding);
}

void CarouselLoader::ShowNeighbour(int way) {
    if (activeItem)
        ShowPage(RepeatInt(static_cast<float>(activeItem->dataIndex + way), static_cast<int>(_itemArray.size())) + 1);
}

void CarouselLoader::StopTurning() {
    if (Ref<Tween> turning = std::exchange(shiftTween, nullptr)) turning->Kill();
}

void CarouselLoader::TurnTo(float target, bool isHolding) {
    const float count = static_cast<float>(_itemArray.size());
    float start = _position;
    if (count <= 0) return;
    // From 4 to 0 among 5 the target becomes 5, one step forward instead of four back; SetPosition
    // wraps it to 0 again.
    if (std::abs(start - target) > count / 2) (target < start ? target : start) += count;  // the shorter way
    StopTurning();
    auto turn = [this, start, target](float share) {
        SetPosition(start + (target - start) * share);
        RenderCarouselItems();
    };
    shiftTween = Tween::Run(std::max(0.01f, std::abs(start - target) * 0.7f), {}, turn)
                     ->SetEase(Ease::OutQuart)
                     ->SetTarget(this)
                     ->OnComplete([this, start, target, isHolding] {
                         // While held, a finished turn starts the next one the same way, and the
                         // signal isn't sent.
                         if (isHolding) return TurnTo(target > start ? target + 1 : target - 1, true);
                         shiftTween = nullptr;
                         changeTargetItemSignal.Invoke();
                     });
}

void CarouselLoader::OnBeginDrag(PointerEvent&) {
    StopTurning();
    totalDragDelta = 0;
    if (pagination) activeItemIndexOnBeginDrag = activeItemIndex();
}

void CarouselLoader::OnDrag(PointerEvent& event) {
    if (_itemArray.empty() || std::abs(totalDragDelta) >= maxDragDelta) return;
    const float moved = event.delta.x / std::max(0.01f, content->worldScale().x);
    totalDragDelta += moved;
    float to = _position - moved / itemWidth;
    if (_itemArray.size() <= 3) to = std::clamp(to, 0.f, static_cast<float>(_itemArray.size() - 1));
    SetPosition(to);
    RenderCarouselItems();
}

void CarouselLoader::OnEndDrag(PointerEvent&) {
    if (!activeItem || !pagination) return;
    // A drag too short to bring another item to the middle still turns by one if it exceeds
    // minDragDelta: with the default 20, 30 to the right shows the previous item. Otherwise the
    // ring settles on the active one.
    if (std::abs(totalDragDelta) > minDragDelta && activeItemIndex() == activeItemIndexOnBeginDrag)
        return ShowNeighbour(totalDragDelta >= 0 ? -1 : 1);
    AnimateShift(activeItemIndex(), false);
}
