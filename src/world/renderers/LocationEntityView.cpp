/*
 * Connects a placed entity's model with its view for as long as the view is on the stage. SetModel
 * enters the stage at once: it adds the listeners, lends the view to the model's renderer and lets
 * the first state be drawn. OnRemovedFromStage undoes this, whether the entity is removed or the
 * node destroyed, and the onStage flag lets only the first of these through.
 */
#include "world/renderers/LocationEntityView.h"
#include <fmt/format.h>
#include "engine/scene/Parts.h"
#include "world/renderers/StateRenderer.h"

PARTS(LocationEntityView, IsoObjectView)

std::string LocationEntityView::ToString() const {
    return fmt::format("id {}, position ({:.2f}, {:.2f})", entity()->instanceId(), isoX(), isoY());
}

void LocationEntityView::SetModel(IsoObjectModel* value) {
    IsoObjectView::SetModel(value);
    OnAddedToStage();
}

void LocationEntityView::OnAddedToStage() {
    onStage = true;
    auto* model = entity();
    model->rollOutSignal.Add(this, &LocationEntityView::ClearFilter);
    model->rollOverSignal.Add(this, &LocationEntityView::OnViewRollOver);
    model->removeEntitySignal.Add(this, &LocationEntityView::OnEntityRemove);
    model->setMovableViewSignal.Add(this, &LocationEntityView::OnStartMove);
    model->changePositionSignal.Add(this, &LocationEntityView::OnPositionChange);
    AddSpecifiedModelListeners();
    // The renderer needs its target before AfterAddedToStage, which draws the first state by
    // default.
    model->renderer->SetTarget(this);
    model->OnViewInit();
    AfterAddedToStage();
    model->InitLocationSound();
}

// Once for each entry: a view that is destroyed later must not clear the renderer, which may serve the next one by
// then.
void LocationEntityView::OnRemovedFromStage() {
    if (!std::exchange(onStage, false)) return;
    auto* model = entity();
    model->rollOutSignal.Remove(this, &LocationEntityView::ClearFilter);
    model->rollOverSignal.Remove(this, &LocationEntityView::OnViewRollOver);
    model->removeEntitySignal.Remove(this, &LocationEntityView::OnEntityRemove);
    model->setMovableViewSignal.Remove(this, &LocationEntityView::OnStartMove);
    model->changePositionSignal.Remove(this, &LocationEntityView::OnPositionChange);
    // The base class added this one in its SetModel, so it is removed under the base's type.
    model->switchHiddenStateSignal.Remove(static_cast<IsoObjectView*>(this), &IsoObjectView::SwitchHiddenStateHandler);
    RemoveSpecifiedModelListeners();
    ClearFilter();
    ClearRenderer();
    setMovableViewSignal.RemoveAll();
    AfterRemovedFromStage();
}

void LocationEntityView::ClearRenderer() {
    // If another view has become the target, the renderer is left alone, or that view would lose
    // its picture.
    if (auto* renderer = stateRenderer(); renderer && renderer->GetTarget() == this) renderer->Clear();
}

void LocationEntityView::RenderState(bool forceRender) {
    stateRenderer()->Render(entity()->GetGraphicState(), forceRender, false);
}

// At once, not with the end of the frame: the entity may come back before that, with another view.
void LocationEntityView::OnEntityRemove() {
    OnRemovedFromStage();
    // Destroying the node may lead back to OnRemovedFromStage through OnDestroy, which then finds
    // the flag down and returns.
    node->Destroy();
}
