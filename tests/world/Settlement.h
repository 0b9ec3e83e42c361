/*
 * Declares the things and the location that the world tests draw. Settlement answers the view
 * controller's questions from its own lists and library data, while PlacedThing carries a look, a
 * place and a renderer. Default objects, satellites and particles are left empty, so what is seen
 * comes from `objects`, `characters` and things announced by signal.
 */
#pragma once
#include <functional>
#include <memory>
#include "engine/Engine.h"
#include "server/LocalServer.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/view/LocationViewController.h"

class LocationData;

// Stands on the map with one look.
class PlacedThing : public LocationEntityModel, public IGridNodeEntity {
public:
    // `look` may be null. `plot` decides both the kind of renderer and whether the thing can be
    // walked over.
    PlacedThing(GraphicStateData* look, float x, float y, int width, int height, bool plot = false);
    ~PlacedThing() override;
    GraphicStateData* GetGraphicState() override { return look; }
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    bool requiredEngageNodes() const override { return true; }
    bool passable() const override { return plot; }
    // Goes with `passable`: 14 for a plot, and 0 for a thing that can't be crossed.
    int passableCost() const override { return plot ? 14 : 0; }
    bool SupportDecorationAbove() const override { return false; }

    Ref<GraphicStateData> look;
    // Empty until the thing's view has been rendered, and it doesn't keep the view alive.
    Weak<LocationEntityView> view;
    bool flipped = false;

private:
    void InitRenderer() override;
    bool plot;
};

// The first location of the sample world, as the local server sends it.
class Settlement : public DrawnLocation {
public:
    explicit Settlement(Ref<Screen> screen);
    ~Settlement() override;
    void Furnish();                     // with what the player owns
    void Draw(bool withGround = true);  // until all pictures are there; the ground's and people's are large
    void Leave();
    static void Frames(int count, float seconds = 1 / 60.f);

    // New things, of the view's or of Draw's making.
    Ref<PlacedThing> Make(int objectId, float x, float y, bool flipped = false, int cropId = 0, bool ripe = true);
    Ref<PlacedThing> MakeCharacter(int characterId, float x, float y, const std::string& state = "idle");

    int id() const override { return 1; }
    const LocationCameraConfig* cameraConfig() const override;
    LocationIsometricLayout* isometricLayout() const override { return layout; }
    std::vector<BackgroundData> GetBackgroundTextures() const override;
    Particles GetLocationParticles() override { return {}; }
    Entities GetDefaultObjects() override { return {}; }
    Entities GetSatelliteCharacters() override { return {}; }
    // Furnish fills this list without raising `entityAddSignal`.
    Entities GetLocationObjects() override { return objects; }
    Entities GetLocationCharacters() override { return characters; }
    void UpdateCharacterPositions(float frames) override {
        // A test may set `walk` to move people in step with the view; left empty, nothing is
        // moved.
        if (walk) walk(frames);
    }

    // Declared above the server made from it, so it is destroyed later.
    World world;
    std::unique_ptr<LocalServer> server;
    Ref<LocationData> location;
    Ref<LocationIsometricLayout> layout;
    Weak<LocationViewController> controller;
    Entities objects, characters;
    std::function<void(float)> walk;
};
