#pragma once
#include "data/objects/ObjectType.h"
#include "engine/core/Dictionary.h"
#include "world/entities/ObjectModel.h"

class IUserData;
class LocalWorkerModel;
class PetModel;
class SpawnObjectsHandler;
class VisitPortalModel;
class VisitStartPointModel;
struct UserObjects;
template<class T>
class IObjectStrategy;

// All placed objects of one player, and among them those of the location that is shown.
class ObjectsHandler : public Object {
public:
    using Objects = std::vector<Ref<ObjectModel>>;
    using DefaultObjects = std::vector<Ref<DefaultObjectModel>>;
    ObjectsHandler(IUserData* userData, LocationIsometricLayout* isometricLayout);
    ~ObjectsHandler() override;

    void Init(const UserObjects& records, const std::vector<int>& ignoreLocationIds);
    void InitLocationObjects(int locationId);
    void AfterLocationFirstInit();
    void PlaceSpawnObjects(std::vector<int>& ids, int locationId);  // uses them up
    void Clear();                                                   // the location is left
    void Dispose();                                                 // a visit is over

    // Replies
    void UpdateObjects(const UserObjects& records);
    void UpdatePlacedObject(ObjectModel* placed,
                            const UserObjects& records);  // the server knows now what the player has placed
    void UpdateObjectsByPosition(const UserObjects& records);
    void HandleObjectsAfterAreaUnlock(const UserObjects& records);

    // New models; none, with a line in the log, for what can't be made.
    Ref<ObjectModel> CreateObjectModel(const RawUserObjectData& record);
    Ref<ObjectModel> CreateObjectModelWithDefaultData(int objectId, std::optional<bool> flipped,
                                                      std::optional<Point> iso);  // for the player to place

    // What an area shows while it is locked
    void AddDefaultObjects(const std::vector<Ref<DefaultObjectData>>& data);    // before the location is drawn
    void PlaceDefaultObjects(const std::vector<Ref<DefaultObjectData>>& data);  // after it
    void DeleteDefaultObjects(int areaId);

    ObjectModel* GetObjectInstance(int id) const;
    ObjectModel* GetLocationObjectInstance(int id) const;
    Objects GetObjectsByType(const std::string& objectType, bool onlyConstructed,
                             int locationId) const;  // 0: of every location
    ObjectModel* GetObjectAtCords(float gridX, float gridY) const;
    ObjectModel* GetOutOfGridObjectAtCords(Vec2 point) const;
    ObjectModel* GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const;
    Objects GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const;
    ObjectModel* GetRandomObject() const;
    ObjectModel* GetRandomVisitObjects() const;  // for a character to walk to
    Objects GetMovableObjects() const;
    const Objects& GetLocationObjects() const { return locationObjects; }
    const DefaultObjects& GetDefaultObjects() const { return defaultObjects; }
    bool IsObjectOnLocation(ObjectModel* model) const {
        return std::ranges::count(locationObjects, model, &Ref<ObjectModel>::get);
    }
    VisitStartPointModel* GetVisitStartPointObject(int locationId) const;

    void InitVisitPortal(float isoX, float isoY, int locationId);
    void RemoveVisitPortal();
    void AttachLocalWorkerToObject(LocalWorkerModel* worker);  // to the workshop that is his
    void AttachPetToHouse(PetModel* pet);
    void AddOutOfGridObject(ObjectModel* model, bool addViewRequired);
    void RemoveOutOfGridObject(ObjectModel* model);

    Signal<const std::string&, const std::string&> cameraEffectSignal;
    Signal<const std::string&, LocationEntityModel*> effectSignal;
    Signal<LocationEntityModel*, bool> objectAddedSignal;  // it is to be drawn
    Signal<LocationEntityModel*> objectRemovedSignal;
    Signal<const Rect&, bool> objectEngageNodes;  // these cells are taken now; on water
    Signal<ISatelliteCharacterTarget*> satelliteCharacterRemove;
    Signal<ISatelliteCharacterTarget*, const BaseObjectModel::StateCharacters&> satelliteCharacterSpawn;
    Signal<BaseObjectModel*> satelliteCharacterUpdate;
    Signal<LocationEntityModel*> showHintSignal;
    Signal<ObjectModel*, Vec2, bool, IAction*> showObjectSignal;
    Signal<> townHallConstructedSignal;

    Objects objects, outOfGridObjects;

private:
    void AddObject(ObjectModel* model);
    void AddNewObject(const RawUserObjectData& record);
    void DeleteObject(int id);
    void BindObject(ObjectModel* model, bool bind);
    ObjectModel* GetSpawnedObject(float x, float y) const;
    Ref<DefaultObjectModel> CreateDefaultObjectModel(DefaultObjectData* data);

    void OnCameraEffectShow(const std::string& type, const std::string& quality) {
        cameraEffectSignal.Invoke(type, quality);
    }
    void OnStateCharacterSpawn(ISatelliteCharacterTarget* target, const BaseObjectModel::StateCharacters& characters) {
        satelliteCharacterSpawn.Invoke(target, characters);
    }
    void OnStateCharacterRemove(ISatelliteCharacterTarget* target) { satelliteCharacterRemove.Invoke(target); }
    void OnObjectShow(ObjectModel* model, Vec2 offset, bool showPointerArrow, IAction* onComplete) {
        showObjectSignal.Invoke(model, offset, showPointerArrow, onComplete);
    }
    void OnObjectVisualEffect(const std::string& effectId, LocationEntityModel* target) {
        effectSignal.Invoke(effectId, target);
    }
    void OnShowHint(LocationEntityModel* model) { showHintSignal.Invoke(model); }
    void OnObjectReleaseNodes(BaseObjectModel* model);
    void OnObjectEngageNodes(BaseObjectModel* model);
    void OnObjectSpawn(ObjectModel* model);
    void AddStateEffect(StateEffectModel* effect);
    void RemoveStateEffect(StateEffectModel* effect);

    IUserData* const userData;
    Ref<LocationIsometricLayout> isometricLayout;
    Objects locationObjects;
    std::vector<Weak<ObjectModel>> boundObjects;    // those of the shown location, and what is being placed there
    std::vector<Weak<ObjectModel>> spawnedObjects;  // the server hasn't answered yet
    DefaultObjects defaultObjects;
    Dictionary<std::string, Objects> objectsByType;
    Ref<VisitPortalModel> portal;
    const Ref<SpawnObjectsHandler> spawnObjects;
};
