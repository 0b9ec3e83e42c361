/*
 * Gives an entity one particle effect that follows it and fades out in the states its config
 * names. StateEffectHandler creates and drops the effect's model and reports both through signals.
 * The model checks state names against its list and signals a change; its renderer builds a
 * StateEffectView, which owns the emitter and sets it at the target's screen position plus an
 * offset.
 */
#include "world/renderers/StateEffects.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/Library.h"
#include "data/raw/Characters.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(StateEffectView, LocationEntityView)
TEMPLATE(StateEffectView, "Prefabs/Isometric/StateEffectView")

namespace {
class SkinEffectViewRenderer : public ViewRenderer {
public:
    explicit SkinEffectViewRenderer(StateEffectModel* model) : model(model) {}
    LocationEntityView* Render() override {
        auto* view = Templates::Create<StateEffectView>("Prefabs/Isometric/StateEffectView");
        view->SetModel(model);
        view->Init();
        return view;
    }

private:
    // A strong reference, so the model lives at least as long as this renderer.
    Ref<StateEffectModel> model;
};
}  // namespace

StateEffectModel::StateEffectModel(const EffectConfig& data, LocationEntityModel* model,
                                   PlayerPreferences* playerPreferences)
    : LocationEntityModel(1, playerPreferences, 0, 0, 1, 1),
      offsetX(data.offset_x),
      offsetY(data.offset_y),
      particleConfig(Library::Instance().GetParticle(data.particle_id)),
      ignoreStateNames(data.ignore_state_names),
      model(model) {}
StateEffectModel::~StateEffectModel() = default;

void StateEffectModel::CheckEnabledForState(const std::string& stateName) {
    const bool enabled = !IsStateIgnored(stateName);
    // Signals changes alone. With "build" on the list, "build" sends false, a second "build"
    // nothing, and "idle" then sends true.
    if (enabled == effectEnabled) return;
    effectEnabled = enabled;
    changeEffectEnabledSignal.Invoke(enabled);
}

Ref<ViewRenderer> StateEffectModel::GetViewRenderer(SceneObject*) { return New<SkinEffectViewRenderer>(this); }

StateEffectHandler::StateEffectHandler(LocationEntityModel* model, PlayerPreferences* preferences)
    : locationId(model->locationId()), model(model), preferences(preferences) {}
StateEffectHandler::~StateEffectHandler() = default;

void StateEffectHandler::UpdateLocationId(int id) {
    // Kept even without an effect, so that one created later starts with the right id.
    locationId = id;
    if (stateEffect) stateEffect->UpdateLocationId(id);
}

void StateEffectHandler::CreateEffect(const EffectConfig& config, const std::string& stateName) {
    // A second config is ignored while an effect exists; RemoveStateEffect has to come first.
    if (stateEffect) return;
    stateEffect = New<StateEffectModel>(config, model, preferences);
    stateEffect->UpdateLocationId(locationId);
    // Location and enabled flag are set before the signal, so listeners receive a model that is
    // ready to show.
    stateEffect->CheckEnabledForState(stateName);
    addStateEffectSignal.Invoke(stateEffect);
}

void StateEffectHandler::CheckSkinEffectEnabled(const std::string& stateName) {
    if (stateEffect) stateEffect->CheckEnabledForState(stateName);
}

void StateEffectHandler::RemoveStateEffect() {
    if (!stateEffect) return;
    // Empties the member first, so a listener that asks for a new effect isn't turned away by the
    // old one. The local reference keeps the model alive until the signal has returned.
    auto effect = std::exchange(stateEffect, nullptr);
    effect->Remove(true);
    removeStateEffectSignal.Invoke(effect);
}

void StateEffectHandler::MoveStateEffect(float isoX, float isoY) {
    if (stateEffect) stateEffect->Move(isoX, isoY);
}

void StateEffectView::SetModel(IsoObjectModel* value) {
    auto* effect = static_cast<StateEffectModel*>(value);
    // Made before the base call, so that a position update during it already finds the emitter.
    // Without a particle config there is none, and the later steps pass over it.
    if (effect->particleConfig) particle = {New<ParticleData>(effect->particleConfig->id), node};
    LocationEntityView::SetModel(value);
    // The signal tells of later changes, so the present flag is read here.
    ChangeParticleVisible(effect->effectEnabled);
}

void StateEffectView::AddSpecifiedModelListeners() {
    stateEffectModel()->changeEffectEnabledSignal.Add(this, &StateEffectView::ChangeParticleVisible);
    // The target is held weakly and may be gone, in which case there is nothing to follow.
    if (auto* target = stateEffectModel()->targetModel())
        target->changePositionSignal.Add(this, &StateEffectView::OnTargetMoved);
}

void StateEffectView::RemoveSpecifiedModelListeners() {
    stateEffectModel()->changeEffectEnabledSignal.Remove(this, &StateEffectView::ChangeParticleVisible);
    if (auto* target = stateEffectModel()->targetModel())
        target->changePositionSignal.Remove(this, &StateEffectView::OnTargetMoved);
}

// offsetY counts downwards and the screen's y upwards: a target at (100, 50) with offsets 10 and
// 20 puts the emitter at (110, 30).
void StateEffectView::UpdateScreenPosition() {
    auto* target = stateEffectModel()->targetModel();
    if (particle.view && target)
        particle.view->SetPosition(target->screenPosition +
                                   Vec2{stateEffectModel()->offsetX, -stateEffectModel()->offsetY});
}

void StateEffectView::AfterRemovedFromStage() {
    if (particle.view) particle.view->Destroy();
    // Drops the reference to the destroyed emitter, so a late change of visibility or position
    // does nothing.
    particle = {};
    LocationEntityView::AfterRemovedFromStage();
}
