/*
 * Splits an effect that trails an entity into three roles joined by signals. The handler owns the
 * model and announces its arrival and removal; the model keeps the config values and the enabled
 * flag; the view turns that flag into the emitter's alpha, and moves of the target into screen
 * positions.
 */
#pragma once
#include "world/renderers/LocationEntityView.h"
#include "world/renderers/Particles.h"

class ParticleConfig;
struct EffectConfig;

// A particle effect that follows an entity, but for some of its states.
class StateEffectModel : public LocationEntityModel {
public:
    StateEffectModel(const EffectConfig& data, LocationEntityModel* model, PlayerPreferences* playerPreferences);
    ~StateEffectModel() override;
    void UpdateLocationId(int id) { _locationId = id; }
    void CheckEnabledForState(const std::string& stateName);
    // Names must match exactly; with an empty list no state is ignored.
    bool IsStateIgnored(const std::string& stateName) const { return std::ranges::count(ignoreStateNames, stateName); }
    LocationEntityModel* targetModel() const { return model; }
    void OnPreferencesChange() override { changeGraphicQualitySignal.Invoke(); }
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;

    Signal<> changeGraphicQualitySignal;
    Signal<bool> changeEffectEnabledSignal;
    const float offsetX, offsetY;
    const Ref<ParticleConfig> particleConfig;
    const std::vector<std::string> ignoreStateNames;
    // Starts as true, so the first check sends a signal just when the state is on the list.
    bool effectEnabled = true;

protected:
    void ClearSpecifiedSignals() override { changeGraphicQualitySignal.RemoveAll(); }

private:
    // Weak, so the effect doesn't keep its entity alive; targetModel gives null once that is gone.
    Weak<LocationEntityModel> model;
};

// The one effect of an entity.
class StateEffectHandler : public Object {
public:
    StateEffectHandler(LocationEntityModel* model, PlayerPreferences* preferences);
    ~StateEffectHandler() override;
    void UpdateLocationId(int id);
    void CreateEffect(const EffectConfig& config, const std::string& stateName);
    void CheckSkinEffectEnabled(const std::string& stateName);
    void RemoveStateEffect();
    void MoveStateEffect(float isoX, float isoY);

    Signal<StateEffectModel*> addStateEffectSignal, removeStateEffectSignal;

private:
    Ref<StateEffectModel> stateEffect;
    int locationId;
    // Not owned: the entity must outlive this handler, which passes the pointer on to each effect
    // it creates.
    LocationEntityModel* model;
    Ref<PlayerPreferences> preferences;
};

class StateEffectView : public LocationEntityView {
public:
    void SetModel(IsoObjectModel* value) override;
    void UpdateScreenPosition() override;

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    // Nothing is left to draw here, as SetModel has already made the emitter.
    void AfterAddedToStage() override {}
    void AfterRemovedFromStage() override;

private:
    StateEffectModel* stateEffectModel() const { return static_cast<StateEffectModel*>(model.get()); }
    // Works by alpha and leaves the active flag to ParticleController, which sets it by graphics
    // quality, so neither undoes the other.
    void ChangeParticleVisible(bool visible) { particle.SetEmitterAlpha(visible ? 1 : 0); }
    void OnTargetMoved() { UpdateScreenPosition(); }
    MapObjectParticle particle;
    VIEW(StateEffectView)
};
