/*
 * Sets up an engine, a local server and one location, so that things from the library can be
 * drawn. The constructor loads the library and lays out the grid, Furnish turns the player's
 * records into things, and Draw loads the pictures and hands the location to the view controller.
 * Each load goes through Wait, which steps the engine until the task is done. The engine is
 * started and stopped by static calls, so two settlements alive together would share it.
 */
#include "tests/world/Settlement.h"
#include <filesystem>
#include <thread>
#include <unistd.h>
#include "app/base/LocalSetting.h"
#include "data/assets/AssetsBase.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "data/objects/Buildings.h"
#include "data/objects/Generators.h"
#include "engine/platform/Device.h"
#include "engine/records/Record.h"
#include "server/Json.h"
#include "world/renderers/Particles.h"
#include "world/renderers/StateRendererKinds.h"

namespace {
// Makes the view for one thing and leaves it in `thing->view`, where a test can find it. The
// reference to the thing is strong and the one back to the view is weak, so the two don't keep
// each other alive.
struct ThingRenderer : ViewRenderer {
    explicit ThingRenderer(PlacedThing* thing) : thing(thing) {}
    LocationEntityView* Render() override {
        auto* view = SceneObject::Make("thing")->Add<LocationEntityView>();
        view->SetModel(thing);
        if (thing->flipped) view->FlipHorizontal();
        thing->view = view;
        return view;
    }
    Ref<PlacedThing> thing;
};

struct OpenAreas : AreaStates {
    bool IsAreaUnlocked(int id) const override { return id == 1; }
};

// Runs a task to its end from ordinary code. Each round steps the engine by a sixtieth of a second
// and sleeps a millisecond, which leaves time for work on other threads. After 20000 rounds, at
// least 20 real seconds, it throws instead of hanging the test.
template<class T>
T Wait(Task<T> task) {
    for (int i = 0; i < 20000 && !task.done(); ++i) {
        Engine::Step(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (!task.done()) throw std::runtime_error("it takes for ever");
    return task.await_resume();
}
}  // namespace

PlacedThing::PlacedThing(GraphicStateData* look, float x, float y, int width, int height, bool plot)
    : LocationEntityModel(1, nullptr, x, y, width, height), look(look), plot(plot) {
    // A thing may have no look at all; then the flatten setting stays untouched.
    if (look) SetFlatten(look->flat);
}
PlacedThing::~PlacedThing() = default;
void PlacedThing::InitRenderer() {
    // Make casts the renderer of a thing with a crop to PlotStateRenderer, so this choice and that
    // cast must agree.
    renderer = plot ? Ref<StateRenderer>(New<PlotStateRenderer>()) : Ref<StateRenderer>(New<ObjectStateRenderer>());
}
Ref<ViewRenderer> PlacedThing::GetViewRenderer(SceneObject*) { return New<ThingRenderer>(this); }

Settlement::Settlement(Ref<Screen> screen) : world(LoadWorld("content/world")) {
    Engine::Start(std::move(screen));
    // The process id in the name keeps test runs side by side out of each other's files.
    Device::SetPersistentFolder(std::filesystem::temp_directory_path().string() + "/larkfield-settlement-" +
                                std::to_string(getpid()));
    server = std::make_unique<LocalServer>(world);
    server->Start();
    // The address has to be set before the library's URL is asked for below.
    LocalSetting::server = server->address();
    LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    Ref<AssetBundle> library = Wait(LoadManager::Instance()->Get<AssetBundle>(LocalSetting::GetLibraryAssetUrl()));
    Library::Instance().LoadBytes(Wait(library->LoadAsset<TextAsset>(library->GetAllAssetNames().at(0)))->text);
    Wait(ParticleController::Instance()->LoadBundle());
    location = New<LocationData>(FromJson<RawLocation>(List(world.library, "locations").at(0).ToJson()));
    layout = New<LocationIsometricLayout>();
    layout->worldSize = location->layoutSize;
    layout->InitAreasHandler(New<OpenAreas>());
    layout->SetLayout(location->isometricLayout, location->areasLayout);
    controller = SceneObject::Make("location")->Add<LocationViewController>();
}

// Leave comes first because it still steps the engine. The server goes only after the engine has
// stopped, and the folder is removed last.
Settlement::~Settlement() {
    Leave();
    layout->Clear();
    layout = nullptr;
    location = nullptr;
    Engine::Stop();
    AssetsBase::Forget();
    server.reset();
    std::filesystem::remove_all(Device::persistentFolder());
}

const LocationCameraConfig* Settlement::cameraConfig() const {
    return location->cameraConfig ? &*location->cameraConfig : nullptr;
}
std::vector<BackgroundData> Settlement::GetBackgroundTextures() const { return location->backgrounds; }

void Settlement::Frames(int count, float seconds) {
    for (int i = 0; i < count; ++i) Engine::Step(seconds);
}

void Settlement::Furnish() {
    for (auto& [key, object] : Map(world.player, "objects")) {
        const Value& crop = object.At("crop");
        // The player's records cover other locations too; this one has id 1.
        if (Int(object, "location_id") == 1)
            objects.push_back(Make(Int(object, "object_id"), static_cast<float>(Int(object, "x")),
                                   static_cast<float>(Int(object, "y")), Int(object, "flipped"), Int(crop, "object_id"),
                                   Int(crop, "amount") > 0));
    }
    for (auto& [key, character] : Map(world.player, "characters")) {
        // Characters take the start points by their id: 3 and 11 both stand at point 3. A location
        // with fewer points than an id asks for makes `at` throw.
        const Point at = location->startPoints.at(static_cast<size_t>(Int(character, "id") % 8));
        characters.push_back(MakeCharacter(Int(character, "character_id"), at.x, at.y));
    }
}

void Settlement::Draw(bool withGround) {
    // This empties the location's own list, so a later Draw with ground finds no backgrounds
    // either.
    if (!withGround) location->backgrounds.clear();
    Wait(AssetsBase::LoadAtlases(withGround ? std::vector{1, 2, 3} : std::vector{2}));
    controller->OnLocationChanged(this);
    for (auto& background : location->backgrounds)
        Wait(AssetsBase::GetAtlasTexture(background.atlas_id, background.texture));
    // Twelve steps of 0.2 make 2.4 seconds of engine time.
    Frames(12, 0.2f);  // the fields' plants come to rest
}

void Settlement::Leave() {
    // The signal goes out while the lists still hold the things; two frames then run without them.
    clearViewSignal.Invoke(true);
    objects.clear();
    characters.clear();
    Frames(2);
}

// Builds a thing from library data without adding it to the location. `cropId` 0 means no crop;
// any other value must name a generator and needs an object of plot type, as the cast of the
// renderer is unchecked.
Ref<PlacedThing> Settlement::Make(int objectId, float x, float y, bool flipped, int cropId, bool ripe) {
    auto* data = Library::Instance().GetObjectData(objectId);
    GraphicStateData* look = data->GetDefaultConstructedState();
    // A dwelling is shown lived in rather than in its default state.
    if (auto* dwelling = As<DwellingAttributes>(data->GetAttributes())) look = dwelling->stateInhabited;
    auto thing =
        New<PlacedThing>(look, x, y, flipped ? data->isometricHeight : data->isometricWidth,
                         flipped ? data->isometricWidth : data->isometricHeight, data->type() == ObjectType::TYPE_PLOT);
    thing->flipped = flipped;
    if (cropId == 0) return thing;
    auto* crop = As<GeneratorObjectData>(Library::Instance().GetObjectData(cropId));
    auto cropRenderer = New<CropStateRenderer>();
    cropRenderer->SetCropState(ripe ? crop->fullState() : crop->intermediateState());
    static_cast<PlotStateRenderer*>(thing->renderer.get())->SetCropRenderer(cropRenderer);
    return thing;
}

// Takes the first skin of the first appearance and covers a single grid cell.
Ref<PlacedThing> Settlement::MakeCharacter(int characterId, float x, float y, const std::string& state) {
    auto* data = Library::Instance().GetCharacterData(characterId);
    return New<PlacedThing>(data->appearances.at(0)->skins.at(0)->GetState(state), x, y, 1, 1);
}
