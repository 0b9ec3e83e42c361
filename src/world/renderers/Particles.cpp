/*
 * Loads emitter templates from a bundle and puts copies of them on the map. LoadBundle fills a
 * table by asset name; a MapObjectParticle looks up its template there, copies it under a parent
 * and registers the copy with the controller, which switches it on or off with the graphics
 * quality. LocationParticleView does this for a model on a cell and destroys its node when that
 * model signals removal. The bundle has to be loaded before emitters are made, since a lookup in
 * an empty table finds none.
 */
#include "world/renderers/Particles.h"
#include <fmt/format.h>
#include "app/base/LocalSetting.h"
#include "app/base/PlayerPreferences.h"
#include "data/assets/LoadManager.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/LocationParticles.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"

PARTS(ParticleController, Component)
PARTS(LocationParticleView, IsoObjectView)

Task<> ParticleController::LoadBundle() {
    auto& config = Library::Instance().config->particlesConfig;
    if (!config) throw std::runtime_error("Particles configuration not found");
    const std::string path = Library::Instance().GetFileUrl(config->android_bundle_file_id);
    if (path.empty()) throw std::runtime_error("Particle asset url is not configured");
    Ref<AssetBundle> bundle = co_await LoadManager::Instance()->Get<AssetBundle>(LocalSetting::fileBaseUrl() + path);
    // Cleared after the bundle has arrived, so an error further up leaves the earlier templates
    // usable.
    particleBundle.clear();
    // The try stands inside the loop: a DataError costs one emitter and the rest still load.
    // Assets that yield no text are skipped.
    for (const std::string& name : bundle->GetAllAssetNames()) try {
            if (Ref<TextAsset> text = co_await bundle->LoadAsset<TextAsset>(name))
                particleBundle[name] = Templates::Build(FromJson<Value>(text->text));
        } catch (const DataError& error) {
            Logger::LogError(fmt::format("[particle] emitter {}: {}", name, error.what()));
        }
}

// The table keeps ownership of what is returned. Copy it, as MapObjectParticle does, since other
// emitters start from the same template.
SceneObject* ParticleController::GetAsset(const std::string& assetName) const {
    auto* found = particleBundle.Find(assetName);
    if (!found) found = particleBundle.Find("fire-default");
    return found ? found->get() : nullptr;
}

void ParticleController::AddParticleView(SceneObject* view) {
    viewsContainer.emplace_back(view);
    // Applied at once, because the signal reports later changes and not the present quality.
    UpdateView(view);
}

void ParticleController::SetPlayerPreferences(PlayerPreferences* preferences) {
    // Leaves the old preferences first, or they would go on switching the views.
    if (playerPreferences) playerPreferences->changePropertySignal.Remove(this, &ParticleController::UpdateViews);
    playerPreferences = preferences;
    if (preferences) preferences->changePropertySignal.Add(this, &ParticleController::UpdateViews);
}

void ParticleController::UpdateView(SceneObject* view) const {
    // Without preferences the emitters play.
    view->SetActive(!playerPreferences || playerPreferences->isHighGraphicQuality());
}

void ParticleController::UpdateViews() {
    for (auto& view : viewsContainer)
        if (SceneObject* alive = view) UpdateView(alive);
}

void ParticleController::RemoveDestroyedViews() {
    // The list holds weak references, so destroyed views leave empty entries behind; UpdateViews
    // skips them and this drops them.
    std::erase_if(viewsContainer, [](auto& view) { return !view; });
}

MapObjectParticle::MapObjectParticle(const ParticleData* data, SceneObject* parent) {
    // No data or no name is a normal case: view stays empty without a log entry, and the setters
    // below then do nothing.
    if (!data || data->emitterName.empty()) return;
    auto* controller = ParticleController::Instance();
    SceneObject* original = controller->GetAsset(data->emitterName);
    if (!original) {
        Logger::LogError(fmt::format("[particle] map object particle emitter `{}` not found. ", data->emitterName));
        return;
    }
    view = Templates::Copy(original, parent);
    controller->AddParticleView(view);
}

void MapObjectParticle::SetSortingOrder(int order) {
    if (view) view->Need<DrawGroup>()->order = order;
}
void MapObjectParticle::SetEmitterAlpha(float alpha) {
    if (view) view->Need<FadeGroup>()->SetAlpha(alpha);
}

LocationParticleModel::LocationParticleModel(LocationParticleData* data)
    : IsoObjectModel(data->x, data->y, 1, 1), staticModel(data) {}
LocationParticleModel::~LocationParticleModel() = default;
int LocationParticleModel::eventId() const { return staticModel->eventId; }
bool LocationParticleModel::placeBelowObjects() const { return staticModel->placeBelowObjects == 1; }

void LocationParticleView::SetModel(IsoObjectModel* value) {
    IsoObjectView::SetModel(value);
    // The cast is unchecked: value must be a LocationParticleModel and not null.
    auto* particleModel = static_cast<LocationParticleModel*>(value);
    particleModel->removeEntitySignal.Add(this, &LocationParticleView::GoAway);
    auto* data = particleModel->staticModel.get();
    // The emitter hangs under this view's node, so GoAway takes it along.
    particle = {data, node};
    if (!particle.view) Logger::LogWarn("[particle] empty view for particle emitter $" + data->emitterName);
}
