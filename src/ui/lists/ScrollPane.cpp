/*
 * Builds the pane that lists scroll in and moves its content by drag, wheel, tween or repeated
 * steps. Pointer and wheel input reaches ItemLoaderScrollRect, which turns it into drag and swipe
 * signals for the list. ScrollHandle reads the area's position in its late frame and places its
 * thumb from it, so moving the content is enough to move the handles. One scrollTween serves both
 * ScrollToPosition and the shifting, so starting either ends the other.
 */
#include "ui/lists/ScrollPane.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(ItemLoaderScrollRect, ScrollArea, swipe)
PARTS(PooledScrollRect, ScrollArea)
PARTS(ScrollHandle, UIElementSimple, permanent, OPTIONAL, thumb)
PARTS(BaseScrollPane, UIComponent, hideItemsInPool, OPTIONAL, scroll, horizontalScrollCache, verticalScrollCache)
TEMPLATE(BaseScrollPane, BaseScrollPane::PrefabPath)

DraggedDirection ItemLoaderScrollRect::GetDragDirection(const PointerEvent& event) {
    // Measured from the press, not from the last event. The longer axis wins and a tie counts as
    // vertical: a way of {30, -10} is Right, {0, 0} is Down.
    const Vec2 way = event.position - event.pressPosition;
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? DraggedDirection::Right : DraggedDirection::Left;
    return way.y > 0 ? DraggedDirection::Up : DraggedDirection::Down;
}

void ItemLoaderScrollRect::OnInitDrag(PointerEvent& event) {
    // In swipe mode the press already counts as a start, so OnPointerUp can end a gesture that did
    // not become a drag.
    dragStart = swipe;
    if (swipe) onSwipeStart.Invoke();
    ScrollArea::OnInitDrag(event);
}

void ItemLoaderScrollRect::OnBeginDrag(PointerEvent& event) {
    ScrollArea::OnBeginDrag(event);
    dragStart = dragging();  // else the area around it has this drag
    if (dragStart) onDragStart.Invoke();
}

void ItemLoaderScrollRect::OnEndDrag(PointerEvent& event) {
    ScrollArea::OnEndDrag(event);
    // OnPointerUp comes here as well, so one gesture can end twice; clearing the flag lets the
    // first call through and drops the second.
    if (!std::exchange(dragStart, false)) return;
    onDragEnd.Invoke(GetDragDirection(event));
    if (!swipe) return;
    Stop();
    onSwipe.Invoke(event.delta);
}

void ItemLoaderScrollRect::OnWheel() {
    if (!swipe) {
        ScrollArea::OnWheel();
        onDragEnd.Invoke(Input::wheel > 0 ? DraggedDirection::Right : DraggedDirection::Left);
        return;
    }
    const float notches = static_cast<float>(wheel.Take());
    if (notches == 0) return;
    // A wheel turn is told as a whole swipe, start included, so a listener that notes its starting
    // page on onSwipeStart needs no case for the wheel.
    onSwipeStart.Invoke();
    onSwipe.Invoke(horizontal ? Vec2{notches, 0} : Vec2{0, -notches});
}

// The handles

void ScrollHandle::OnCreate() {
    if (thumb) return;
    auto* plate = SceneObject::Make("thumb", node)->Add<PlateView>();
    plate->plate = Plate::BarFilling;
    plate->hitTarget = false;
    plate->node->Fill();
    thumb = plate;
}

void ScrollHandle::OnLateFrame() {
    if (!_area) return;
    const Vec2 position = _area->normalizedPosition();
    const SceneObject* view = _area->viewport ? static_cast<SceneObject*>(_area->viewport) : _area->node;
    const float room = _vertical ? _area->room().y : _area->room().x,
                seen = _vertical ? view->size().y : view->size().x;
    // The thumb's length is the seen share of the content, at least 0.08. With 300 seen and 900 of
    // room it is 0.25, and at value 0.5 the thumb runs from 0.375 to 0.625. The clamp keeps it on
    // its track while the content is pulled past an end.
    const float share = room > 0 ? std::max(0.08f, seen / (seen + room)) : 1,
                value = std::clamp(_vertical ? position.y : position.x, 0.f, 1.f);
    const float from = value * (1 - share);
    thumb->SetEnabled(room > 0);
    _vertical ? thumb->node->SetAnchors({0, from}, {1, from + share})
              : thumb->node->SetAnchors({from, 0}, {from + share, 1});
    // _value starts at -1, outside the clamped range, so the first frame with an area reports too.
    if (value != std::exchange(_value, value)) onValueChanged.Invoke(value);
}

void ScrollHandle::SetValue(float value) {
    const Vec2 now = _area->normalizedPosition();
    _area->SetNormalizedPosition(_vertical ? Vec2{now.x, value} : Vec2{value, now.y});
}

// The pane

void BaseScrollPane::OnCreate() {
    UIComponent::OnCreate();
    if (!scroll) {
        if (node->place() == SceneObject::Place()) node->Fill();
        node->Need<ClipMask>();
        scroll = node->Add<ItemLoaderScrollRect>();
        auto* content = SceneObject::Make("content", node);
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        scroll->content = content;
        auto handle = [&](const char* name, Vec2 low, Vec2 high, Vec2 offsetLow, Vec2 offsetHigh) {
            auto* made = SceneObject::Make(name, node)->Add<ScrollHandle>();
            made->node->SetAnchors(low, high);
            made->node->SetOffsets(offsetLow, offsetHigh);
            return made;
        };
        horizontalScrollCache = handle("horizontalScrollbar", {0, 0}, {1, 0}, {24, 4}, {-24, 14});
        verticalScrollCache = handle("verticalScrollbar", {1, 0}, {1, 1}, {-14, 24}, {-4, -24});
    }
    if (scroll->content) _source = scroll->content->Need<UIContainer>();
    if (horizontalScrollCache) horizontalScrollCache->Follow(scroll, false);
    if (verticalScrollCache) verticalScrollCache->Follow(scroll, true);
    // The bars start out invisible; ShowScrollbar and HideScrollbar work on this one list for both
    // of them.
    for (ScrollHandle* bar : {horizontalScrollCache.get(), verticalScrollCache.get()})
        if (bar)
            for (Graphic* graphic : bar->node->GetAllBelow<Graphic>(false)) {
                scrollbarGraphics.emplace_back(graphic);
                graphic->SetAlpha(0);
            }
}

void BaseScrollPane::Init(bool looped) {
    Init();
    isInitialized = true;
    if (looped) scroll->movement = ScrollMovement::Free;
}

void BaseScrollPane::SetSource(UIContainer* source) {
    SetNormalizedPosition({0, 0});
    // Walks a copy, since destroying a child may change the list. A source that already lies
    // directly in this content would be destroyed here, before it is taken over.
    for (auto& child : std::vector(content()->children())) child->Destroy();
    source->node->SetParent(content());
}

void BaseScrollPane::SetVerticalScrollVisible(bool value) {
    if (verticalScrollCache) verticalScrollCache->SetVisible(value);
}
void BaseScrollPane::SetHorizontalScrollVisible(bool value) {
    if (horizontalScrollCache) horizontalScrollCache->SetVisible(value);
}

void BaseScrollPane::StopScrollAnimation() {
    if (scrollTween) scrollTween->Kill();
    StopMovement();
}

Tween* BaseScrollPane::ScrollToPosition(Vec2 position, std::function<void()> callback, float duration) {
    StopScrollAnimation();
    scrollTween = Animate::Move(content(), position, duration, Space::Anchored)->OnComplete(std::move(callback));
    return scrollTween;
}

void BaseScrollPane::SetPosition(Vec2 position) {
    StopScrollAnimation();
    content()->SetAnchoredPosition(position);
}

bool BaseScrollPane::IsScrolling() const { return scrollTween && scrollTween->playing(); }

void BaseScrollPane::ShowScrollbar() {
    // A fade still running would pull the alpha down again.
    if (scrollbarGraphicsTween) scrollbarGraphicsTween->Kill();
    for (auto& graphic : scrollbarGraphics)
        if (graphic) graphic->SetAlpha(1);
}

void BaseScrollPane::HideScrollbar() {
    if (scrollbarGraphicsTween) scrollbarGraphicsTween->Kill();
    if (scrollbarGraphics.empty() || !scrollbarGraphics[0]) return;
    auto fade = [this](float alpha) {
        for (auto& graphic : scrollbarGraphics)
            if (graphic) graphic->SetAlpha(alpha);
    };
    // The first graphic's alpha is the starting value for all of them.
    scrollbarGraphicsTween =
        Tween::To([this] { return scrollbarGraphics[0]->alpha(); }, fade, 0, 1)->SetDelay(0.5f)->SetTarget(this);
}

void BaseScrollPane::StartShiftIndexes(Vec2 shift, float duration) {
    shiftForce = shift;
    shiftTime = duration;
    if (scrollTween) scrollTween->Kill();
    ShiftOnce();
}

void BaseScrollPane::ShiftOnce() {
    // Each step starts from where the content stands and starts the next on completion; linear
    // easing lets the steps join without slowing. The weak reference ends the chain once the pane
    // is gone.
    scrollTween = Animate::Move(content(), content()->anchoredPosition() + shiftForce, shiftTime, Space::Anchored)
                      ->SetEase(Ease::Linear)
                      ->OnComplete([this, self = Weak<BaseScrollPane>(this)] {
                          if (self) ShiftOnce();
                      });
}

void BaseScrollPane::StopShiftIndexes() {
    if (!scrollTween) return;
    // With its completion still in place, an ending tween could start another ShiftOnce.
    scrollTween->OnComplete({});
    scrollTween->Kill();
    scrollTween = nullptr;
}
