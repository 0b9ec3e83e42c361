#pragma once
#include "data/graphics/Particles.h"
#include "engine/core/Dictionary.h"
#include "foundation/Singleton.h"
#include "world/renderers/LocationEntityView.h"

class LocationParticleData;
class PlayerPreferences;

// The emitters of the game: templates in one bundle. They play only while the graphics quality is high.
class ParticleController : public Singleton<ParticleController> {
public:
    Task<> LoadBundle();
    // "fire-default" stands in for a missing one; none without it
    SceneObject* GetAsset(const std::string& assetName) const;
    void AddParticleView(SceneObject* view);
    void SetPlayerPreferences(PlayerPreferences* preferences);
    void RemoveDestroyedViews();

private:
    void UpdateViews();
    void UpdateView(SceneObject* view) const;

    std::vector<Weak<SceneObject>> viewsContainer;
    Ref<PlayerPreferences> playerPreferences;
    Dictionary<std::string, Ref<SceneObject>> particleBundle;
    VIEW(ParticleController)
};

// One emitter on the map.
class MapObjectParticle {
public:
    MapObjectParticle() = default;
    MapObjectParticle(const ParticleData* data, SceneObject* parent);
    void SetSortingOrder(int order);
    void SetEmitterAlpha(float alpha);

    Ref<SceneObject> view;  // none without an emitter
};

// An emitter on a cell of the location.
class LocationParticleModel : public IsoObjectModel {
public:
    explicit LocationParticleModel(LocationParticleData* data);
    ~LocationParticleModel() override;
    void Remove() { removeEntitySignal.Invoke(); }
    int eventId() const;
    bool placeBelowObjects() const;

    Signal<> removeEntitySignal;
    const Ref<LocationParticleData> staticModel;
};

class LocationParticleView : public IsoObjectView {
public:
    void SetModel(IsoObjectModel* value) override;
    MapObjectParticle particle;

private:
    void GoAway() { node->Destroy(); }
    VIEW(LocationParticleView)
};
