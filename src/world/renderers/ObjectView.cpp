/*
 * Joins the model of a placed object to its picture on the map. ObjectViewBase draws the model's
 * graphic state through the renderer that the model holds, with a hidden form on request.
 * ObjectView adds a collider, whose outline is set through SetHitPolygon, and redraws, flips or
 * fades when its model signals. The two ViewRenderer classes build these views from templates, and
 * give them their model before Init.
 */
#include "world/renderers/ObjectView.h"
#include "app/base/PlayerPreferences.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/entities/ObjectModel.h"
#include "world/renderers/StateRenderer.h"

PARTS(ObjectViewBase, LocationEntityView)
TEMPLATE(ObjectViewBase, "Prefabs/Isometric/ObjectViewBase")
PARTS(ObjectView, ObjectViewBase)
TEMPLATE(ObjectView, "Prefabs/Isometric/ObjectView")

BaseObjectModel* ObjectViewBase::baseModel() const { return As<BaseObjectModel>(model); }

void ObjectViewBase::AfterAddedToStage() {
    RenderState(false);
    RenderFlippedView();
}

void ObjectViewBase::RenderFlippedView() {
    // FlipHorizontal takes no side and is called again for each later flip, so it works as a
    // toggle; running this twice would turn the picture back.
    if (baseModel()->flipped()) stateRenderer()->FlipHorizontal();
}

// Visibility and alpha are set even when Render returns early because the state is the same, so a
// change of either needs no forced drawing. While atlases still load, the renderer keeps the alpha
// for the layers to come.
void ObjectViewBase::RenderState(bool forceRender) {
    auto* object = baseModel();
    object->renderer->Render(object->GetGraphicState(), forceRender, hiddenStateEnabled);
    object->renderer->SetVisible(object->visible);
    object->renderer->SetAlpha(object->GetProcessingAlphaValue());
}

void ObjectViewBase::SwitchHiddenStateHandler() {
    auto* object = baseModel();
    // Both switches must be on: the player's preference and the object's own. Without preferences
    // nothing is hidden.
    const bool hidden = object->playerPreferences && object->playerPreferences->hiddenStateEnabled &&
                        object->internalHiddenStateEnabled;
    if (hidden == hiddenStateEnabled || !object->hideable) return;
    hiddenStateEnabled = hidden;
    // Forced, since the graphic state may be the same one as before and Render would then skip it.
    RenderState(true);
}

// The cast is unchecked: the model must be an ObjectModel, as ObjectViewRenderer makes sure.
ObjectModel* ObjectView::GetObjectModel() const { return static_cast<ObjectModel*>(model.get()); }

void ObjectView::OnCreate() {
    ObjectViewBase::OnCreate();
    collider = node->Need<PolygonCollider>();
}

void ObjectView::SetHitPolygon(const std::vector<Vec2>& points) {
    if (!collider) return;
    // An empty outline switches the collider off and leaves its last path in place.
    collider->SetEnabled(!points.empty());
    if (!points.empty()) collider->path = points;
}

float ObjectView::ObjectPolygonHeight() const { return collider->bounds().height; }
// y grows upwards here: bounds at (10, 20) of 40 by 60 give (30, 80), and (30, 50) for the centre.
Vec2 ObjectView::GetTopCenterPoint() const {
    const Rect bounds = collider->bounds();
    return {bounds.x + bounds.width / 2, bounds.y + bounds.height};
}
Vec2 ObjectView::GetCenterPoint() const {
    const Rect bounds = collider->bounds();
    return {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}

void ObjectView::AddSpecifiedModelListeners() {
    auto* object = GetObjectModel();
    object->SetObjectTarget(this);
    object->changeStateSignal.Add(this, &ObjectView::OnStateChange);
    object->flippedSignal.Add(this, &ObjectView::OnObjectFlipped);
    object->characterInteractionSignal.Add(this, &ObjectView::OnCharacterInteraction);
    object->stockDestroyerGroundSelectSignal.Add(this, &ObjectView::OnViewStockDestroyerGroundSelect);
    object->stockDestroyerGroundDeselectSignal.Add(this, &ObjectView::OnViewStockDestroyerGroundDeselect);
    // The subscriber here is the model, not this view, so the removal must name the model too.
    if (object->hideable && object->playerPreferences)
        object->playerPreferences->switchHiddenStateSignal.Add(object, &ObjectModel::SwitchHiddenState);
}

// Mirrors AddSpecifiedModelListeners. The last condition must give the same answer in both, or the
// model stays subscribed to the preferences.
void ObjectView::RemoveSpecifiedModelListeners() {
    auto* object = GetObjectModel();
    object->changeStateSignal.Remove(this, &ObjectView::OnStateChange);
    object->flippedSignal.Remove(this, &ObjectView::OnObjectFlipped);
    object->characterInteractionSignal.Remove(this, &ObjectView::OnCharacterInteraction);
    object->stockDestroyerGroundSelectSignal.Remove(this, &ObjectView::OnViewStockDestroyerGroundSelect);
    object->stockDestroyerGroundDeselectSignal.Remove(this, &ObjectView::OnViewStockDestroyerGroundDeselect);
    if (object->hideable && object->playerPreferences)
        object->playerPreferences->switchHiddenStateSignal.Remove(object, &ObjectModel::SwitchHiddenState);
}

void ObjectView::OnObjectFlipped() {
    // The picture turns first, so the model hears of a flip that is already done.
    stateRenderer()->FlipHorizontal();
    GetObjectModel()->OnViewFlipped();
}

void ObjectView::OnCharacterInteraction() {
    // Other kinds of renderer have no such reaction and are passed over.
    if (auto* renderer = As<ObjectStateRenderer>(stateRenderer())) renderer->OnCharacterInteraction();
}

// Goes straight to the renderer; the next RenderState puts back the alpha that the model asks for.
void ObjectView::OnViewStockDestroyerGroundSelect() { stateRenderer()->SetAlpha(0.5f); }
void ObjectView::OnViewStockDestroyerGroundDeselect() { stateRenderer()->SetAlpha(1); }

void ObjectView::OnViewRollOver() {
    stateRenderer()->AnimateOnRollOver();
    SetFilter();
}

void ObjectView::OnEntityRemove() {
    // Switched off ahead of the base class's work, so the collider is out of use while the removal
    // runs.
    if (collider) collider->SetEnabled(false);
    ObjectViewBase::OnEntityRemove();
}

template<class V, class M>
static V* CreateView(const char* path, M* model) {
    auto* view = Templates::Create<V>(path);
    // The model goes in before Init, which can then rely on it.
    view->SetModel(model);
    view->Init();
    return view;
}

ObjectViewBaseRenderer::ObjectViewBaseRenderer(BaseObjectModel* model) : model(model) {}
ObjectViewBaseRenderer::~ObjectViewBaseRenderer() = default;
LocationEntityView* ObjectViewBaseRenderer::Render() {
    return CreateView<ObjectViewBase>("Prefabs/Isometric/ObjectViewBase", model.get());
}
ObjectViewRenderer::ObjectViewRenderer(ObjectModel* model) : model(model) {}
ObjectViewRenderer::~ObjectViewRenderer() = default;
LocationEntityView* ObjectViewRenderer::Render() {
    return CreateView<ObjectView>("Prefabs/Isometric/ObjectView", model.get());
}
