/*
 * Highlights one view at a time by moving its nodes to render layer 8, after the former one, which
 * is held weakly and skipped if it is gone, went back to layer 0.
 */
#include "world/view/HighlightCameraController.h"
#include "world/renderers/IsoObjectView.h"

static Weak<IsoObjectView> highlighted;

static void SetLayer(IsoObjectView* view, int layer) {
    view->node->Visit([=](const SceneObject& object) {
        const_cast<SceneObject&>(object).renderLayer = static_cast<uint8_t>(layer);
        return true;
    });
    view->node->MarkChanged();
}

IsoObjectView* HighlightCameraController::target() { return highlighted; }

void HighlightCameraController::SetTarget(IsoObjectView* view) {
    UnsetCurrentTarget();
    highlighted = view;
    SetLayer(view, HighlightedLayerIndex);
}

void HighlightCameraController::UnsetCurrentTarget() {
    if (IsoObjectView* view = highlighted) SetLayer(view, DefaultLayerIndex);
    highlighted = nullptr;
}

void HighlightCameraController::UnsetTarget(const IsoObjectView* view) {
    // A view that is no longer the target leaves the present highlight alone.
    if (target() == view) UnsetCurrentTarget();
}
