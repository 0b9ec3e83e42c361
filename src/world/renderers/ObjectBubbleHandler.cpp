/*
 * Ties one bubble to the view of a map object. RenderBubble hooks up the signals and places the
 * bubble; after that, finished renders move it, zoom changes scale it and changes of the view's
 * order sort it. Clear cuts these ties, and RemoveBubble also destroys the bubble.
 */
#include "world/renderers/ObjectBubbleHandler.h"
#include "engine/platform/Device.h"
#include "world/entities/ObjectModel.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/ObjectView.h"
#include "world/renderers/StateRenderer.h"
#include "world/view/CameraController.h"

void ObjectBubbleHandler::RenderBubble(ObjectBubble* objectBubble) {
    ObjectView* view = _targetObjectModel->GetBubbleTarget();
    // The handler takes the bubble over: if one is already held, or there is no view to hang it
    // on, the new one is destroyed.
    if (_objectBubble || !view) return objectBubble->node->Destroy();
    _stateRenderer = _targetObjectModel->renderer;
    _stateRenderer->renderCompleteSignal.Add(this, &ObjectBubbleHandler::AlignBubble);
    CameraController::zoomChangeSignal.Add(this, &ObjectBubbleHandler::OnZoomChange);
    _objectBubble = objectBubble;
    _bubbleTargetView = view;
    view->OnChangeSortingOrderSignal.Add(this, &ObjectBubbleHandler::UpdateBubbleSorting);
    objectBubble->node->SetParent(view->node, false);
    UpdateBubbleSorting();
    AlignBubble();
    OnZoomChange();
}

void ObjectBubbleHandler::RemoveBubble() {
    ObjectBubble* bubble = _objectBubble;
    if (!bubble) return;
    // The signals are cut before the bubble goes. The reset below lets RenderBubble accept
    // another.
    Clear();
    bubble->node->Destroy();
    _objectBubble = nullptr;
}

// The bubble is still held afterwards, so RenderBubble refuses a new one until RemoveBubble has
// run.
void ObjectBubbleHandler::Clear() {
    if (ObjectView* view = _bubbleTargetView)
        view->OnChangeSortingOrderSignal.Remove(this, &ObjectBubbleHandler::UpdateBubbleSorting);
    CameraController::zoomChangeSignal.Remove(this, &ObjectBubbleHandler::OnZoomChange);
    if (_stateRenderer) _stateRenderer->renderCompleteSignal.Remove(this, &ObjectBubbleHandler::AlignBubble);
}

void ObjectBubbleHandler::AlignBubble() {
    // Without a target the bubble keeps its last place.
    if (_objectBubble && _targetObjectModel->HasObjectTarget())
        _objectBubble->node->SetWorldPosition(GetBubblePosition());
}

Vec2 ObjectBubbleHandler::GetBubblePosition() const {
    const Vec2 top = _targetObjectModel->GetTopCenterObjectPoint();
    // With the top at 200 the bubble stands at 210; past the height threshold, with an offset of
    // 30, at 170.
    return {top.x, _targetObjectModel->CheckReachMaxObjectHeightThreshold()
                       ? top.y - _targetObjectModel->BubbleOffsetY()
                       : top.y + DefaultBubbleOffsetY};
}

void ObjectBubbleHandler::OnZoomChange() {
    if (!_objectBubble) return;
    // An inversed scale of 0.5 on a screen 2160 high gives 1, or 1.4 with the max icon. That icon
    // is looked at only here, so switch it on before RenderBubble.
    const float scale = CameraController::GetInversedOrthographicScale() * Device::screenSize.y / 1080 *
                        (_objectBubble->HasMaxIcon() ? 1.4f : 1.f);
    _objectBubble->node->SetScale({_targetObjectModel->flipped() ? -scale : scale, scale});
}

void ObjectBubbleHandler::OnObjectFlipped() {
    if (!_objectBubble) return;
    const Vec2 scale = _objectBubble->node->scale();
    // This turns the current sign, so it must run once for each flip; a zoom change sets the sign
    // from the model instead.
    _objectBubble->node->SetScale({-scale.x, scale.y});
    AlignBubble();
}

void ObjectBubbleHandler::UpdateBubbleSorting() {
    ObjectView* view = _bubbleTargetView;
    // One above the view: at 7 the plate gets 8 and its icons 9.
    if (view && _objectBubble) _objectBubble->ChangeSortingOrder(view->sortingOrder() + 1);
}
