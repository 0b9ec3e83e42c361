#pragma once
#include <optional>
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "ui/UIComponent.h"

class ScrollArea;
class Sprite;
class Texture;
class Tween;

NAMED_ENUM(DragDirection, Any, Up, Down, Left, Right)

// Can be dragged one way. After a while on that way the trigger starts, which does something with it. Drags another way
// go to the list behind.
class Draggable : public Component, public IDrag, public IPointerDown, public IPointerUp {
public:
    SceneObject* parent() const { return node->parent(); }

    void OnInitDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override { isDragged = isStartTrigger = false; }
    void OnPointerDown(PointerEvent&) override { onPointerDown.Invoke(); }
    void OnPointerUp(PointerEvent&) override { onPointerUp.Invoke(); }

    Signal<PointerEvent&> onDragStart, onDragEnd;                                     // of each drag, whatever its way
    Signal<PointerEvent&> onDirectionDragStart, onDirectionDrag, onDirectionDragEnd;  // of one the right way
    Signal<PointerEvent&> onTriggerStart, onTrigger, onTriggerEnd;
    Signal<> onPointerDown, onPointerUp;

    DragDirection dragDirection = DragDirection::Any;
    float dragTriggerThreshold = 30;   // pixels
    bool dragEventPropagation = true;  // off: drags another way are lost
    bool interactable = true;

protected:
    bool PassesThreshold(const PointerEvent& event) const;
    virtual bool IsThresholdPassed(PointerEvent& event) { return PassesThreshold(event); }
    virtual void DragStartHandler(PointerEvent& event) { onDirectionDragStart.Invoke(event); }
    virtual void DragHandler(PointerEvent& event) { onDirectionDrag.Invoke(event); }
    virtual void DragEndHandler(PointerEvent& event) { onDirectionDragEnd.Invoke(event); }
    virtual void TriggerStartHandler(PointerEvent& event) { onTriggerStart.Invoke(event); }
    virtual void TriggerHandler(PointerEvent& event) { onTrigger.Invoke(event); }
    virtual void TriggerEndHandler(PointerEvent& event) { onTriggerEnd.Invoke(event); }

    bool isDragged = false;  // this drag is its own
    bool isStartTrigger = false;
    Vec2 startPosition;

private:
    void PassOn(void (IDrag::*step)(PointerEvent&), PointerEvent& event) const {
        if (!interactable || dragEventPropagation) Input::PassOn(node, step, event);
    }
    VIEW(Draggable)
};

// Its content slides with the finger up to the trigger, and springs back.
class DraggablePanelElement : public Draggable {
public:
    void Reset();
    void OnCreate() override;

    Ref<SceneObject> children;  // what moves
    Color triggeredColor;

protected:
    void DragHandler(PointerEvent& event) override;
    void DragEndHandler(PointerEvent& event) override;
    void TriggerStartHandler(PointerEvent& event) override;

private:
    void SetChildPosition(const PointerEvent& event);
    Ref<Tween> dropTween;
    std::optional<Vec2> home;  // of the children, while they are away
    VIEW(DraggablePanelElement)
};

// Its icon lifts out of the item and follows the finger. Once the finger has left the panel the icon is back home, and
// the trigger starts: from there on a DraggableIcon follows over the map.
class DraggablePanelIconElement : public Draggable {
public:
    void SetContainer(SceneObject* container) { iconContainer = container; }
    void SetupTrigger(SceneObject* triggerTransform, SceneObject* graphicRaycaster);
    void OnCreate() override;
    void OnDisable() override;

    Ref<SceneObject> iconRectTransform;  // what lifts out
    Ref<SceneObject> children;           // what moves a little when pressed
    float childrenOffset = 0;
    Ref<SceneObject> iconContainer;     // holds it meanwhile; without one, the canvas does
    Ref<SceneObject> triggerTransform;  // counts as inside the panel: it needs a graphic that takes presses
    Ref<SceneObject> graphicRaycaster;  // only what is below it counts; none: everything

protected:
    bool IsThresholdPassed(PointerEvent& event) override;
    void DragStartHandler(PointerEvent&) override { isStartDragged = isStarted = false; }
    void DragHandler(PointerEvent& event) override;
    void DragEndHandler(PointerEvent& event) override;
    void TriggerStartHandler(PointerEvent& event) override;

private:
    void SetChildPosition();
    void ClearChildPosition();
    void StartHandler(PointerEvent& event);
    void StopHandler(PointerEvent& event);
    bool isStartDragged = false, isStarted = false;
    std::optional<Vec2> home;  // of the children, while they are away
    Vec2 iconOriginalPosition;
    SceneObject::Place iconOriginalPlace;
    int iconOriginalIndex = 0;
    Weak<SceneObject> iconOriginalParent;
    VIEW(DraggablePanelIconElement)
};

// A copy of an item's picture that follows the pointer over the map.
class DraggableIcon : public Component {
public:
    void Init(SceneObject* target);
    void Init(SceneObject* target, Texture* texture);
    void Init(SceneObject* target, Sprite* sprite);
    void IncreaseFakeIcon(float width, float height);
    void Clear();
    bool isDragging() const { return _isDragging; }
    void OnFrame() override;
    void OnDestroy() override { Clear(); }

private:
    void CreateFakeDragObject();
    void UpdatePositionFakeObject(Vec2 position);
    Weak<SceneObject> parent;
    Ref<Icon> fake;
    Ref<Texture> imageFake;
    Ref<Sprite> spriteFake;
    float scaleFake = 1;
    bool _isDragging = false;
    VIEW(DraggableIcon)
};

// The view itself is dragged, wherever the finger goes.
class DraggableSimpleComponent : public UIComponent, public IDrag {
public:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Signal<> OnDragStartSignal, OnDragEndSignal;
    Ref<SceneObject> containerForDraggedItem;

protected:
    virtual void DragStartHandler(PointerEvent&) { OnDragStartSignal.Invoke(); }
    virtual void DragHandler(PointerEvent&) {}
    virtual void DragEndHandler(PointerEvent&) { OnDragEndSignal.Invoke(); }
    Vec2 startPosition;
    Ref<SceneObject> startParent;

private:
    VIEW(DraggableSimpleComponent)
};

// An item of a scrolling list that can be dragged after it was held for a while.
class DragHandler : public Component, public ISelectable, public IPointerDown, public IPointerExit {
public:
    static inline Weak<SceneObject> itemBeingDragged;  // for those on which it is dropped
    static inline bool isCustomerDragged = false;

    SceneObject* StartParent() const { return startParent; }
    Vec2 StartPos() const { return startPos; }
    void Reset() { isPointerOverGameObject = isHolding = canDrag = false; }
    void OnPointerDown(PointerEvent& event) override { pointer = event.pointer; }
    void OnPointerExit(PointerEvent&) override { isPointerOverGameObject = false; }
    void OnCreate() override;
    void OnFirstFrame() override { timer = holdTime; }
    void OnFrame() override;
    void OnDisable() override;

    Ref<SceneObject> customerScrollRect;  // carries the list's scroll area
    Ref<SceneObject> dragParent;          // holds what is dragged
    float holdTime = 0.3f;                // seconds
    float maxScrollVelocityInDrag = 100;

private:
    Task<> HoldCoroutine();
    void Lift();
    void Drop();
    Ref<SceneObject> startParent;
    Ref<ScrollArea> scrollRect;
    Ref<FadeGroup> canvasGroup;
    float timer = 0;
    bool isHolding = false, canDrag = false, isPointerOverGameObject = false;
    Vec2 startPos;
    int pointer = 0;
    VIEW(DragHandler)
};
