#pragma once
#include "engine/core/Object.h"
#include "world/locations/ILocationHandler.h"

class IUserData;
class InboxObjectsHandler;

// A neighbour's location. It is read once and stays as it came: nothing is placed on it, and no reply changes it.
class VisitedLocationHandler : public Object, public ILocationHandler {
public:
    VisitedLocationHandler(IUserData* userData, ILocationHandler* home, LocationIsometricLayout* isometricLayout);
    ~VisitedLocationHandler() override;

    void Init(const ILocationData& data) override;
    void ClearActiveLocation() override;
    void DisposeVisitedLocation();
    void OnVisitLocationDrawComplete();

    bool isVisiting() const override { return true; }
    bool IsActiveLocation(int id) const override;
    BaseLocationModel* GetActiveLocationModel() const override { return locationModel; }
    AreasHandler* areasHandler() const override { return _areasHandler; }
    CustomDecorationHandler* customDecorationHandler() const override { return _customDecorationHandler; }
    std::string GetLocationContextImageUrl(bool isWaterObject) const override;
    ObjectModel* GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const override;
    Objects GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const override;
    ObjectModel* GetObjectInstance(int id) const override;
    bool IsObjectOnLocation(ObjectModel* model) const override;
    CharacterModel* GetCharacter(int id) const override;
    Characters GetSettlers() const override;
    Characters GetSettledCharactersInDwelling(int dwellingId) const override;
    Characters GetWorkingCharactersInObject(int objectId) const override;
    Characters GetWorkingCharactersInArea(int areaId) const override;
    WorkersController* workerController() const override;
    void UpdateCharacters(const Records<RawCharacterLocationData>& records) override;
    Characters AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                std::optional<Point> startPoint) override;
    void UpdatePlacedCharacter(CharacterModel* placed, const Records<RawCharacterLocationData>& records) override;
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) override;

    // The avatar is the player's.
    std::string GetAvatarName() const override { return home->GetAvatarName(); }
    std::string GetAvatarGenderDeterminer() const override { return home->GetAvatarGenderDeterminer(); }
    void ClearAvatarGoals() override { home->ClearAvatarGoals(); }

    // What only the player's own locations have
    const std::vector<Ref<UserLocationModel>>& Locations() const override { return noLocations; }
    Objects GetObjectsByType(const std::string&, bool, bool) const override { return {}; }
    Objects GetMovableObjects() const override { return {}; }
    ObjectModel* GetOptimalMovableObjectOnLocation() const override { return nullptr; }
    AvatarModel* GetAvatar() const override { return nullptr; }
    Vec2 GetAvatarPosition() const override { return {}; }
    bool IsAvatarGoalsEmpty() const override { return false; }
    Characters GetCharactersByLibraryId(int) const override { return {}; }
    bool IsLocationUnlocked(int) const override { return false; }
    UserLocationModel* GetUserLocation(int, bool) const override { return nullptr; }
    UserLocationModel* GetLocationModelByArea(int) const override { return nullptr; }
    std::optional<Point> GetAreaAvgPoint(int) const override { return {}; }

    // What a guest can't do
    void PrepareToRestoreObject(StoredObjectResource*, bool, Point) override {}
    void PrepareToPlaceObject(int, ObjectWareModel*, const std::string&, const std::string&, bool, Point) override {}
    void UpdateLocations(const Records<RawUserLocationData>&) override {}
    void UpdateAreas(const Records<RawUserAreaData>&) override {}
    void UpdateObjects(const UserObjects&) override {}
    void UpdatePlacedObject(ObjectModel*, const UserObjects&) override {}
    void UpdateSpawnObject(const UserObjects&) override {}
    void HandleObjectsAfterAreaUnlock(const UserObjects&) override {}
    void ShowPointOnMap(Point, bool) override {}
    void InitVisitPortal(int, int) override {}
    void HideLocationPointerArrow() override {}
    void InitEventEntities() override {}
    void RemoveEventEntities() override {}

private:
    void ShowWhereToHelp();
    void ShowClosestToAvatarInteractableObject();

    IUserData* const userData;  // the visit's
    ILocationHandler* const home;
    const Ref<AreasHandler> _areasHandler;
    const Ref<CustomDecorationHandler> _customDecorationHandler;
    const Ref<BaseLocationModel> locationModel;
    const Ref<InboxObjectsHandler> inboxObjects;
    const std::vector<Ref<UserLocationModel>> noLocations;
    uint32_t closestToAvatarInteractableObjectTimeout = 0;
};
