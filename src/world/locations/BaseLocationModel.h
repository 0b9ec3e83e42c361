#pragma once
#include "world/view/DrawnLocation.h"

class AvatarGoal;
class AvatarModel;
class CharactersHandler;
class IUserData;
class LocationEntourageHandler;
class LocationParticlesHandler;
class PopulationHandler;
struct ILocationData;

// A player's locations while one of them is shown: all objects and characters, and what the view must know of them.
class BaseLocationModel : public DrawnLocation {
public:
    // on a visit nobody is counted
    BaseLocationModel(IUserData* userData, LocationIsometricLayout* isometricLayout,
                      PopulationHandler* populationHandler);
    ~BaseLocationModel() override;

    void InitEntities(const ILocationData& data, const std::vector<int>& ignoreLocationIds);
    void SetStaticModel(LocationData* value) { staticModel = value; }
    void InitLayout();
    void Init();            // for each location that is entered, once its pictures are there
    void AfterFirstInit();  // once it is drawn
    void Clear();           // it is left
    void RemoveEventEntities(int eventId);
    void Dispose();  // a visit is over

    int id() const override;
    const LocationCameraConfig* cameraConfig() const override;
    LocationIsometricLayout* isometricLayout() const override { return _isometricLayout; }
    std::vector<BackgroundData> GetBackgroundTextures() const override;
    Particles GetLocationParticles() override;
    Particles GetEventParticles(int eventId) override;
    Entities GetEventSatelliteCharacters(int eventId) override;
    int activeEventId() const override;
    Entities GetDefaultObjects() override;
    Entities GetSatelliteCharacters() override;
    Entities GetLocationObjects() override;
    Entities GetLocationCharacters() override;
    void InitCharactersBeforeDraw() override;
    void OnDrawViewComplete() override;
    void UpdateCharacterPositions(float frames) override;
    void MoveCharactersToRandomPosition() override;
    void FixObjectPosition(LocationEntityModel* entity) override;
    void OnStageClick() override;
    std::string GetLocationContextImageUrl(bool isWaterObject) const;

    // What an area shows while it is locked
    bool containsArea(int areaId) const;
    void AddDefaultObjectsFromArea(int areaId);
    void RemoveDefaultEntitiesFromArea(int areaId);

    // What is at a point of the grid
    ObjectModel* GetObjectAtCords(float gridX, float gridY) const;
    LocationEntityModel* GetRolledEntityAt(float gridX, float gridY) const;  // a character, or else an object
    bool IsInGridBounds(float isoX, float isoY) const;
    bool IsAreaUnlockedAtPoint(float isoX, float isoY) const;
    std::string GetGridNodeDebugInfo(float isoX, float isoY) const;

    bool IsOutfitLocked(int outfitId) const;
    Ref<ObjectModel> CreateObjectInstance(int objectId, std::optional<bool> flipped, Point iso) const;
    // the player places it
    void SetMovableEntity(LocationEntityModel* entity, IEntityAction* action) {
        setMovableEntitySignal.Invoke(entity, action);
    }
    void SetActiveCharacter(LocationEntityModel* entity);
    void MoveActiveCharacter(float x, float y);  // the avatar, unless another one was tapped
    void AddAvatarGoal(AvatarGoal* goal);        // something to go and do
    void OnWaterClick(Vec2 point);
    void MoveCameraToPoint(Point point, bool showPointer) { moveCameraToPointSignal.Invoke(point, showPointer); }
    void MoveCameraToAvatar();

    Signal<> drawCompleteSignal;  // everything stands in its place
    Signal<> townHallConstructedSignal;
    Signal<LocationEntityModel*> entityRemoveSignal;

    const Ref<ObjectsHandler> objectsHandler;
    const Ref<CharactersHandler> charactersHandler;
    const Ref<LocationParticlesHandler> particlesHandler;
    const Ref<LocationEntourageHandler> locationEntourageHandler;  // what passes by
    Ref<LocationData> staticModel;
    Ref<AvatarModel> avatar;
    bool isFirstInit = true;  // nothing has been drawn yet
    bool isShown = false;     // it is drawn, and not yet left

private:
    bool AddEventDefaultObjects(const AreaData& area);  // false: it is no area of the event
    void AddEventSounds();
    void OnEntourageEntity(LocationEntityModel* model) { AddEntityToLocation(model, false); }
    void AddEntityToLocation(LocationEntityModel* model, bool force);
    void RemoveEntityFromLocation(LocationEntityModel* model);
    void OnEntityEffect(const std::string& effectId, LocationEntityModel* target);
    void OnMoveCameraToEntity(ObjectModel* entity, Vec2 offset, bool showPointer, IAction* onComplete);
    void OnShowCharacter(LocationEntityModel* character, Vec2 offset, bool showPointer) {
        moveCameraToEntitySignal.Invoke(character, offset, showPointer, nullptr);
    }
    void OnShowCameraEffect(const std::string& type, const std::string& quality) {
        showCameraEffectSignal.Invoke(type, quality);
    }
    void OnEntityHint(LocationEntityModel* entity) { showHintSignal.Invoke(entity); }
    void OnTownHallConstructed() { townHallConstructedSignal.Invoke(); }

    IUserData* const userData;
    const Ref<PopulationHandler> populationHandler;
    Ref<LocationIsometricLayout> _isometricLayout;
};
