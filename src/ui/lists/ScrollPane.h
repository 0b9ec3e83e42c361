#pragma once
#include "engine/scene/Canvas.h"
#include "engine/scene/ScrollArea.h"
#include "ui/UIComponent.h"

enum class DraggedDirection { Up, Down, Right, Left };

// Tells of the drags it follows. With `swipe` it never coasts: its list decides where it comes to rest.
class ItemLoaderScrollRect : public ScrollArea, public IPointerDown, public IPointerUp {
public:
    static DraggedDirection GetDragDirection(const PointerEvent& event);
    void OnInitDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerUp(PointerEvent& event) override { OnEndDrag(event); }  // a swipe has begun with the press

    Signal<DraggedDirection> onDragEnd;
    Signal<> onDragStart, onSwipeStart;
    Signal<Vec2> onSwipe;  // with the last movement
    bool swipe = false;
    bool dragStart = false;

protected:
    void OnWheel() override;

private:
    VIEW(ItemLoaderScrollRect)
};

// A drag goes on from where code has put the content meanwhile.
class PooledScrollRect : public ScrollArea {
public:
    void AddOffset(Vec2 offset) { MoveUnderFinger(offset); }
    VIEW(PooledScrollRect)
};

// Shows along an edge how far a list has moved.
class ScrollHandle : public UIElementSimple {
public:
    void Follow(ScrollArea* area, bool vertical) {
        _area = area;
        _vertical = vertical;
    }
    float value() const { return _value; }  // 0 at the left end and at the foot
    void SetValue(float value);
    void OnCreate() override;
    void OnLateFrame() override;

    Signal<float> onValueChanged;
    bool permanent = false;  // off: hidden while the list rests
    Ref<Graphic> thumb;

private:
    Ref<ScrollArea> _area;
    bool _vertical = true;
    float _value = -1;
    VIEW(ScrollHandle)
};

// What a list scrolls in: a viewport that cuts off the rest, the content in it, and handles that show while it moves.
// Positions are those of the content's upper left corner: to the left below 0, upwards above 0.
class BaseScrollPane : public UIComponent {
public:
    static constexpr auto PrefabPath = "Prefabs/Windows/BaseComponent/BaseScrollPane";

    SceneObject* scrollRectTransform() const { return scroll ? scroll->node : nullptr; }
    SceneObject* viewport() const {
        return scroll->viewport ? static_cast<SceneObject*>(scroll->viewport) : scroll->node;
    }
    SceneObject* content() const { return scroll->content; }
    void SetContent(SceneObject* value) { scroll->content = value; }
    UIContainer* source() const { return _source; }
    bool vertical() const { return scroll->vertical; }
    void SetVertical(bool value) { scroll->vertical = value; }
    bool horizontal() const { return scroll->horizontal; }
    void SetHorizontal(bool value) { scroll->horizontal = value; }
    float scrollSensitivity() const { return scroll->sensitivity; }
    void SetScrollSensitivity(float value) { scroll->sensitivity = value; }
    bool horizontalScrollAutoHide() const { return horizontalScrollCache && !horizontalScrollCache->permanent; }
    bool verticalScrollAutoHide() const { return verticalScrollCache && !verticalScrollCache->permanent; }
    Signal<Vec2>& onValueChanged() const { return scroll->onMoved; }
    Signal<float>* onVerticalScrollbarValueChanged() const {
        return verticalScrollCache ? &verticalScrollCache->onValueChanged : nullptr;
    }
    Signal<float>* onHorizontalScrollbarValueChanged() const {
        return horizontalScrollCache ? &horizontalScrollCache->onValueChanged : nullptr;
    }
    Signal<>& onSwipeStart() const { return scroll->onSwipeStart; }
    Signal<Vec2>& onSwipe() const { return scroll->onSwipe; }
    Signal<>& onDragStart() const { return scroll->onDragStart; }
    Signal<DraggedDirection>& onDragEnd() const { return scroll->onDragEnd; }
    Vec2 normalizedPosition() const { return scroll->normalizedPosition(); }
    void SetNormalizedPosition(Vec2 value) { scroll->SetNormalizedPosition(value); }
    Vec2 velocity() const { return scroll->velocity; }
    void SetDraggable(bool value) { scroll->SetEnabled(value); }
    void SetActive(bool value) { SetDraggable(value); }
    float verticalScrollPercentage() const { return normalizedPosition().y; }
    float horizontalScrollPercentage() const { return normalizedPosition().x; }
    void SetVerticalScrollPercentage(float value) { SetNormalizedPosition({normalizedPosition().x, value}); }
    void SetHorizontalScrollPercentage(float value) { SetNormalizedPosition({value, normalizedPosition().y}); }
    void SetVerticalScrollVisible(bool value);
    void SetHorizontalScrollVisible(bool value);

    using UIComponent::Init;
    void Init(bool looped);  // looped: it has no ends
    void SetSource(UIContainer* source);
    Tween* ScrollToPosition(Vec2 position, std::function<void()> callback, float duration);
    void SetPosition(Vec2 position);
    void StopScrollAnimation();
    void StopMovement() { scroll->Stop(); }
    bool IsScrolling() const;
    void ShowScrollbar();
    void HideScrollbar();
    void StartShiftIndexes(Vec2 shift, float duration);  // by that much in that time, until it is stopped
    void StopShiftIndexes();
    bool OnWheel(float) { return false; }  // the scroll area takes the wheel itself
    virtual void HandleScrollDown() {}
    virtual void HandleScrollUp() {}
    void OnCreate() override;

    Ref<ItemLoaderScrollRect> scroll;
    bool hideItemsInPool = true;
    bool isInitialized = false;
    float topOffset = 0;
    Ref<ScrollHandle> horizontalScrollCache, verticalScrollCache;

private:
    void ShiftOnce();
    std::vector<Ref<Graphic>> scrollbarGraphics;
    Ref<UIContainer> _source;
    Ref<Tween> scrollTween, scrollbarGraphicsTween;
    Vec2 shiftForce;
    float shiftTime = 0;
    VIEW(BaseScrollPane)
};
