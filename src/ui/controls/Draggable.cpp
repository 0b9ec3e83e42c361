/*
 * Moves things with the pointer: content that slides a limited way, an icon lifted out of its
 * item, an image that follows over the map, a whole view, and a list entry picked up by holding.
 * Draggable serves the first two: at the start it decides whether the drag is its own or to be
 * passed on, then calls hooks that the subclasses fill, for drag, trigger and end. DraggableIcon
 * and DragHandler take no drag events but read Input in each frame. Whatever is moved to another
 * parent has its old parent noted first, so that it can go back.
 */
#include "ui/controls/Draggable.h"
#include "engine/core/Time.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "foundation/Logger.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"

PARTS(Draggable, Component, dragDirection, dragTriggerThreshold, dragEventPropagation, interactable)
PARTS(DraggablePanelElement, Draggable, triggeredColor, OPTIONAL, children)
PARTS(DraggablePanelIconElement, Draggable, childrenOffset, OPTIONAL, iconRectTransform, children, iconContainer,
      triggerTransform, graphicRaycaster)
PARTS(DraggableIcon, Component)
PARTS(DraggableSimpleComponent, UIComponent, OPTIONAL, containerForDraggedItem)
PARTS(DragHandler, Component, holdTime, maxScrollVelocityInDrag, OPTIONAL, customerScrollRect, dragParent)
TEMPLATE(Icon, "Prefabs/Windows/BaseComponent/Icon")

static DragDirection DirectionOf(Vec2 way) {
    // The longer axis decides, and a tie goes to the vertical: (5, -3) is Right, (4, 4) is Up, and
    // no movement at all counts as Down.
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? DragDirection::Right : DragDirection::Left;
    return way.y > 0 ? DragDirection::Up : DragDirection::Down;
}

// Of a direction: a step of one.
static Vec2 StepOf(DragDirection direction) {
    switch (direction) {
        case DragDirection::Up: return {0, 1};
        case DragDirection::Down: return {0, -1};
        case DragDirection::Left: return {-1, 0};
        case DragDirection::Right: return {1, 0};
        case DragDirection::Any: break;
    }
    // Any has no step, so a way measured along it comes out as 0.
    return {};
}

// Passed on in every case, as it isn't known yet who will take the drag.
void Draggable::OnInitDrag(PointerEvent& event) { Input::PassOn(node, &IDrag::OnInitDrag, event); }

void Draggable::OnBeginDrag(PointerEvent& event) {
    // Sent before the decision below, so listeners also hear of drags that are passed on.
    onDragStart.Invoke(event);
    // The direction is judged once, by the first movement; a later turn of the finger doesn't give
    // the drag away.
    if (interactable && (dragDirection == DragDirection::Any || dragDirection == DirectionOf(event.delta))) {
        isDragged = true;
        startPosition = event.position;
        DragStartHandler(event);
    } else PassOn(&IDrag::OnBeginDrag, event);
}

void Draggable::OnDrag(PointerEvent& event) {
    if (!isDragged) {
        PassOn(&IDrag::OnDrag, event);
        return;
    }
    // One event can run all three hooks in turn: the drag, the start of the trigger and the
    // trigger itself. The start comes once in a drag.
    DragHandler(event);
    if (!isStartTrigger && IsThresholdPassed(event)) {
        isStartTrigger = true;
        TriggerStartHandler(event);
    }
    if (isStartTrigger) TriggerHandler(event);
}

void Draggable::OnEndDrag(PointerEvent& event) {
    onDragEnd.Invoke(event);
    if (!isDragged) {
        PassOn(&IDrag::OnEndDrag, event);
        return;
    }
    // The flags are cleared only after both hooks, which may still read them.
    DragEndHandler(event);
    if (isStartTrigger) TriggerEndHandler(event);
    isDragged = isStartTrigger = false;
}

bool Draggable::PassesThreshold(const PointerEvent& event) const {
    // Measures the way along the wanted direction. For Left, a way of (-30, 12) counts as 30, and
    // moving to the right counts as negative and never passes. For Any the plain length counts:
    // (30, 40) is 50.
    const Vec2 way = event.position - startPosition, step = StepOf(dragDirection);
    return (dragDirection == DragDirection::Any ? way.length() : way.x * step.x + way.y * step.y) >
           dragTriggerThreshold;
}

// The item that carries it lends its parts where a template names none.
static BaseRenderableItem* ItemOf(const Component* element) { return element->node->Get<BaseRenderableItem>(); }

// Sliding content

void DraggablePanelElement::OnCreate() {
    Draggable::OnCreate();
    if (auto* item = ItemOf(this); item && !children) children = item->content;
    if (!children) Logger::LogError("DraggableElement children is null");
}

void DraggablePanelElement::DragHandler(PointerEvent& event) {
    Draggable::DragHandler(event);
    // Once triggered, the content no longer follows. TriggerStartHandler moves it one last time,
    // after the flag is set.
    if (!isStartTrigger) SetChildPosition(event);
}
void DraggablePanelElement::TriggerStartHandler(PointerEvent& event) {
    Draggable::TriggerStartHandler(event);
    SetChildPosition(event);
}

void DraggablePanelElement::SetChildPosition(const PointerEvent& event) {
    const Vec2 way = event.position - startPosition, step = StepOf(dragDirection);
    if (!children) return;
    // The return from an earlier drag may still be running and would pull against the finger.
    if (dropTween) dropTween->Kill();
    // Noted once and kept from drag to drag. If the content is caught on its way back, the place
    // halfway must not become its home.
    if (!home) home = children->anchoredPosition();
    // Never backwards and never beyond the threshold. With a threshold of 80, ways of -20, 50 and
    // 120 give 0, 50 and 80.
    const float far = std::clamp(way.x * step.x + way.y * step.y, 0.f, dragTriggerThreshold);
    children->SetAnchoredPosition(*home + step * far);
}

void DraggablePanelElement::DragEndHandler(PointerEvent& event) {
    Draggable::DragEndHandler(event);
    if (dropTween) dropTween->Kill();
    if (children && home) dropTween = Animate::Move(children, *home, 0.2f, Space::Anchored);
}

// Jumps back without a tween and forgets the home, so the next drag measures it afresh.
void DraggablePanelElement::Reset() {
    if (dropTween) dropTween->Kill();
    if (children && home) children->SetAnchoredPosition(*home);
    home.reset();
}

// A lifted icon

void DraggablePanelIconElement::OnCreate() {
    Draggable::OnCreate();
    if (auto* item = ItemOf(this)) {
        if (!iconRectTransform && item->imageLoader) iconRectTransform = item->imageLoader->node;
        if (!children) children = item->content;
    }
    if (!iconRectTransform) Logger::LogError("DraggableElement iconRectTransform is null");
    // The content shifts at the press, before there is any drag, and returns at the release.
    onPointerDown.Add(this, &DraggablePanelIconElement::SetChildPosition);
    onPointerUp.Add(this, &DraggablePanelIconElement::ClearChildPosition);
}

void DraggablePanelIconElement::SetupTrigger(SceneObject* trigger, SceneObject* raycaster) {
    triggerTransform = trigger;
    graphicRaycaster = raycaster;
}

void DraggablePanelIconElement::SetChildPosition() {
    if (!children || childrenOffset == 0) return;
    // Taken only when empty, so a second press before the release doesn't add the offset twice.
    if (!home) home = children->anchoredPosition();
    children->SetAnchoredPosition(*home + StepOf(dragDirection) * childrenOffset);
}

void DraggablePanelIconElement::ClearChildPosition() {
    if (children && home) children->SetAnchoredPosition(*home);
    home.reset();
}

void DraggablePanelIconElement::DragHandler(PointerEvent& event) {
    // The trigger has already put the icon back, so the rest of the drag must not move it.
    if (isStartTrigger) return;
    // isStartDragged keeps the threshold as passed: if there was no icon to lift, the next event
    // tries again even when the finger has come back.
    if (!isStarted && (isStartDragged || PassesThreshold(event))) {
        isStartDragged = true;
        StartHandler(event);
    }
    // Reckoned from the start of the drag, not from event to event, so the icon keeps its distance
    // to the finger and no rounding adds up.
    if (isStarted && iconRectTransform)
        iconRectTransform->SetWorldPosition(iconOriginalPosition + event.position - startPosition);
}

void DraggablePanelIconElement::StartHandler(PointerEvent& event) {
    if (isStarted || !iconRectTransform) return;
    onDirectionDragStart.Invoke(event);
    isStarted = true;
    SceneObject* icon = iconRectTransform;
    // All of this is read before SetParent changes it; StopHandler restores the icon from it.
    iconOriginalPosition = icon->worldPosition();
    iconOriginalPlace = icon->place();
    iconOriginalParent = icon->parent();
    iconOriginalIndex = icon->index();
    const Vec2 size = icon->size();
    Canvas* canvas = Canvas::Of(node);
    // The named container comes first, then the canvas. With neither, the icon stays under its own
    // parent and still follows the finger.
    SceneObject* container = iconContainer ? static_cast<SceneObject*>(iconContainer) : canvas ? canvas->node : nullptr;
    if (!container) return;
    icon->SetParent(container, true);
    icon->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    icon->SetSizeDelta(size);
    // Set again, since new anchors and size may have shifted it.
    icon->SetWorldPosition(iconOriginalPosition);
}

void DraggablePanelIconElement::StopHandler(PointerEvent& event) {
    // Comes before the check, because the shift at the press happens without a lifted icon too.
    ClearChildPosition();
    if (!isStarted) return;
    onDirectionDragEnd.Invoke(event);
    isStarted = false;
    if (!iconRectTransform || !iconOriginalParent) return;
    // The parent goes first, as index and place have a meaning only under it.
    iconRectTransform->SetParent(iconOriginalParent);
    iconRectTransform->SetIndex(iconOriginalIndex);
    iconRectTransform->SetPlace(iconOriginalPlace);
}

bool DraggablePanelIconElement::IsThresholdPassed(PointerEvent& event) {
    // Here the threshold is no distance: it is passed as soon as triggerTransform is not among the
    // things under the pointer.
    const auto hits = Input::HitAll(event.position, graphicRaycaster);
    return std::ranges::find(hits, static_cast<SceneObject*>(triggerTransform)) == hits.end();
}

void DraggablePanelIconElement::TriggerStartHandler(PointerEvent& event) {
    Draggable::TriggerStartHandler(event);
    // The icon goes home while the finger is still down. The real end of the drag calls this
    // again, and StopHandler then finds nothing started.
    DragEndHandler(event);
}
void DraggablePanelIconElement::DragEndHandler(PointerEvent& event) {
    isStartDragged = false;
    StopHandler(event);
}

void DraggablePanelIconElement::OnDisable() {
    // Disabled in the middle of a drag, the icon would stay in the foreign container. Listeners to
    // the end get an empty event.
    PointerEvent none;
    StopHandler(none);
    Draggable::OnDisable();
}

// Over the map

void DraggableIcon::Init(SceneObject* target) {
    parent = target;
    CreateFakeDragObject();
}
void DraggableIcon::Init(SceneObject* target, Texture* texture) {
    if (texture) {
        imageFake = texture;
        // A sprite is preferred when drawing, so an old one has to go for the texture to show. The
        // other overload needn't clear the texture.
        spriteFake = nullptr;
    }
    Init(target);
}
void DraggableIcon::Init(SceneObject* target, Sprite* sprite) {
    if (sprite) spriteFake = sprite;
    Init(target);
}

void DraggableIcon::CreateFakeDragObject() {
    // One image at a time: until Clear, a further Init keeps the one that is there.
    if (!parent || fake) return;
    fake = Templates::Create<Icon>("Prefabs/Windows/BaseComponent/Icon", parent);
    if (!fake) return;
    fake->node->name = "FakeFake";
    fake->node->SetSizeDelta({100, 100});
    fake->SetHitAreaEnabled(false);  // the map below it answers
    auto* canvas = fake->node->Add<Canvas>();
    canvas->order = 9999;
    if (spriteFake) fake->Render(spriteFake);
    else if (imageFake) fake->Render(imageFake);
    _isDragging = true;
    // Placed at once, so it isn't seen for a frame where it was created.
    OnFrame();
}

void DraggableIcon::OnFrame() {
    if (fake) UpdatePositionFakeObject(Camera::main()->screenToWorld(Input::mousePosition));
}

// The finger would hide it.
void DraggableIcon::UpdatePositionFakeObject(Vec2 position) {
    fake->node->SetWorldPosition(position + Vec2{-20, 30});
    // A camera size of 540 gives scale 1, and 1080 gives 2.
    scaleFake = Camera::main()->size() / 540;  // as large on the screen at each zoom
    fake->node->SetScale(scaleFake);
}

void DraggableIcon::IncreaseFakeIcon(float width, float height) {
    if (fake) fake->node->SetSizeDelta({width, height});
}

void DraggableIcon::Clear() {
    if (fake) fake->node->Destroy();
    fake = nullptr;
    _isDragging = false;
}

// The view itself

void DraggableSimpleComponent::OnBeginDrag(PointerEvent& event) {
    startParent = node->parent();
    if (containerForDraggedItem) node->SetParent(containerForDraggedItem, true);
    // Read after the change of parent, as the place to return to.
    startPosition = node->worldPosition();
    DragStartHandler(event);
}
void DraggableSimpleComponent::OnDrag(PointerEvent& event) {
    node->SetWorldPosition(event.position);
    DragHandler(event);
}
void DraggableSimpleComponent::OnEndDrag(PointerEvent& event) {
    // Returns only if it still has the parent from the start; under another one it stays where it
    // was dropped.
    if (startParent == node->parent()) node->SetWorldPosition(startPosition);
    DragEndHandler(event);
}

// Out of a list

void DragHandler::OnCreate() { canvasGroup = node->Need<FadeGroup>(); }

void DragHandler::OnFrame() {
    // Only the selected object listens; the others leave the mouse alone.
    if (Input::selected() != node) return;
    if (Input::buttonDown) {
        scrollRect = customerScrollRect ? customerScrollRect->Get<ScrollArea>() : nullptr;
        isPointerOverGameObject = isHolding = true;
        Start(&DragHandler::HoldCoroutine);
    }
    if (Input::buttonUp) {
        // HoldCoroutine notices this on its next frame and gives up.
        isHolding = false;
        if (canDrag) Drop();
    } else if (Input::buttonHeld) {
        if (canDrag) node->SetWorldPosition(Input::mousePosition);
        else if (!isPointerOverGameObject) isHolding = false;
    }
}

Task<> DragHandler::HoldCoroutine() {
    while (timer > 0) {
        // A list that moves this fast is being swiped, so the press doesn't count as a hold.
        if (scrollRect && scrollRect->velocity.x >= maxScrollVelocityInDrag) isHolding = false;
        if (!isHolding) {
            // Refilled for the next press; after a hold that succeeded, Drop does it. With a
            // holdTime of 0.5 and frames of 0.1 the lift comes after about five frames.
            timer = holdTime;
            co_return;
        }
        timer -= Time::frameTime;
        co_await NextFrame();
    }
    if (isHolding) Lift();
    else timer = holdTime;
}

void DragHandler::Lift() {
    isCustomerDragged = true;
    itemBeingDragged = node;
    // Place and parent are noted before dragParent takes the item.
    startPos = node->position();
    startParent = node->parent();
    canDrag = true;
    // Lets the pointer reach what lies under the item, such as a place to drop it.
    canvasGroup->blocksRays = false;
    Input::CancelDrag(pointer);  // the list doesn't scroll with it
    if (scrollRect) scrollRect->SetEnabled(false);
    if (dragParent) node->SetParent(dragParent, true);
}

void DragHandler::Drop() {
    itemBeingDragged = nullptr;
    isCustomerDragged = false;
    canDrag = false;
    timer = holdTime;
    if (scrollRect) scrollRect->SetEnabled(true);
    // This and the lines above come before the early return, because an item that was taken must
    // be pressable again and its list must scroll.
    canvasGroup->blocksRays = true;
    if (dragParent && node->parent() != dragParent) return;  // somebody has taken it
    if (dragParent && startParent) node->SetParent(startParent, true);
    node->SetPosition(startPos);
}

void DragHandler::OnDisable() {
    // Otherwise an item disabled while lifted would leave its list unable to scroll.
    if (canDrag) Drop();
}
