/*
 * Turns a drag on a recipe card into a floating copy of its product or a scroll of the list behind
 * it. The choice falls once, when the drag begins, and draggableItemImage carries it: while it is
 * set the copy follows the finger, else the events are passed on.
 */
#include "features/production/queues/QueueFactoryPlanRewardItem.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/production/queues/QueueFactorySlots.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/WindowLayers.h"

PARTS(QueueFactoryDraggableComponent, Component)
PARTS(QueueFactoryPlanRewardItem, PlanRewardItem)
TEMPLATE(QueueFactoryPlanRewardItem, "Prefabs/Items/QueueFactory/QueueFactoryPlanRewardItem")

QueueFactoryPlanRewardItem* QueueFactoryDraggableComponent::planRewardItem() const {
    return node->Get<QueueFactoryPlanRewardItem>();
}

void QueueFactoryDraggableComponent::OnBeginDrag(PointerEvent& event) {
    // Up means that more than 0.4 of the way's length is vertical: (90, 40) gives 0.41 and lifts,
    // (90, 35) gives 0.36 and scrolls.
    if (!planRewardItem()->IsEnabledForLevel() || !DraggedUp(event.position - event.pressPosition)) {
        Input::PassOn(node, &IDrag::OnBeginDrag, event);
        return;
    }
    draggableItemImage = planRewardItem()->CloneIcon(Canvas::Of(node)->node);
    draggableItemImage->SetHitAreaEnabled(false);
    DragStarted.Invoke();
    OnDrag(event);
}

void QueueFactoryDraggableComponent::OnDrag(PointerEvent& event) {
    if (draggableItemImage) draggableItemImage->node->SetWorldPosition(event.position);
    else Input::PassOn(node, &IDrag::OnDrag, event);
}

void QueueFactoryDraggableComponent::OnEndDrag(PointerEvent& event) {
    const auto hit = Input::HitAll(event.position);
    // Decided before DropImage, since the test reads draggableItemImage.
    const bool starts = !hit.empty() && CanActivateThePlanOn(hit.front());
    if (!draggableItemImage) Input::PassOn(node, &IDrag::OnEndDrag, event);
    DropImage();
    DragEnded.Invoke();
    if (starts) planRewardItem()->StartPlan();
}

// A finger that only slips off the list while it scrolls must not spend anything.
bool QueueFactoryDraggableComponent::CanActivateThePlanOn(SceneObject* object) const {
    return object->GetAbove<QueueFactorySlotItem>() || (draggableItemImage && object->GetAbove<WindowOverlay>());
}

void QueueFactoryDraggableComponent::DropImage() {
    // Also runs from OnDisable, so a card that goes away in mid-drag takes its copy along.
    if (draggableItemImage) draggableItemImage->node->Destroy();
    draggableItemImage = nullptr;
}

void QueueFactoryPlanRewardItem::OnCreate() {
    PlanRewardItem::OnCreate();
    auto* draggable = node->Need<QueueFactoryDraggableComponent>();
    draggable->DragStarted.Add(this, &QueueFactoryPlanRewardItem::OnDragStarted);
    draggable->DragEnded.Add(this, &QueueFactoryPlanRewardItem::OnDragEnded);
}

void QueueFactoryPlanRewardItem::DrawItem() {
    PlanRewardItem::DrawItem();
    // The lift comes from the plan's flag, so a card made anew for the chosen plan stands higher
    // without another tap.
    SetRaised(Plan->selected);
}

void QueueFactoryPlanRewardItem::SetRaised(bool value) {
    content->SetAnchoredPosition({0, value ? 30.f : 0.f});
    SetActive(value);
}

void QueueFactoryPlanRewardItem::StartPlan() {
    recipe()->StartPlan();
    HelperController::HideHelper(true);
}
