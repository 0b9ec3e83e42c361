/*
 * Ties a scene node to its model: SetModel listens for the hidden state and places the node, and
 * the draw group made ready in OnCreate carries the order.
 */
#include "world/renderers/IsoObjectView.h"
#include "engine/scene/Parts.h"
#include "world/view/HighlightCameraController.h"

PARTS(IsoObjectView, Component)

void IsoObjectView::OnCreate() { sortingGroup = node->Need<DrawGroup>(); }

void IsoObjectView::SetModel(IsoObjectModel* value) {
    model = value;
    model->switchHiddenStateSignal.Add(this, &IsoObjectView::SwitchHiddenStateHandler);
    UpdateScreenPosition();
}

// A worker's view may hang among the layers of the object where he works.
void IsoObjectView::UpdateScreenPosition() {
    SceneObject* parent = node->parent();
    // Inside another view a local position would be counted from that view, so the world position
    // is set instead.
    if (parent && parent->GetAbove<IsoObjectView>()) node->SetWorldPosition(model->screenPosition);
    else node->SetPosition(model->screenPosition);
}

void IsoObjectView::SetFilter() {
    if (canUseFilter) HighlightCameraController::SetTarget(this);
}

void IsoObjectView::ClearFilter() { HighlightCameraController::UnsetTarget(this); }

void IsoObjectView::ChangeSortingOrder(int value) {
    // Listeners hear of real changes only.
    if (value == sortingGroup->order) return;
    sortingGroup->order = value;
    OnChangeSortingOrderSignal.Invoke();
}
