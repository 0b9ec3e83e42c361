#pragma once
#include "data/Forward.h"
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "world/locations/ILocationHandler.h"

class CropWareModel;
class EpisodeModel;
class IUserData;
class InboxObjectsHandler;
class PlotModel;
class PopulationHandler;
class VisitData;

// The player's locations, and the way from one to the next. All objects and characters of all locations live in one
// model, which shows one location at a time.
class LocationsHandler : public Object, public ILocationHandler {
public:
    explicit LocationsHandler(IUserData* userData);
    ~LocationsHandler() override;

    // The start: Init with the reply of the authorisation, then SetLocation for where the player was.
    void Init(const ILocationData& data) override;
    UserLocationModel* GetEntryLocation(int savedLocationId) const;
    void SetLocation(UserLocationModel* target, Ready onLocationReady, bool ignorePhase);

    // Going elsewhere
    void ChangeLocation(UserLocationModel* target, Ready onLocationReady);  // the player's wish; it may be refused
    void ConfirmChangeLocation(UserLocationModel* target, Ready onLocationReady);
    void ShowLocationUnlocker(UserLocationModel* location);
    void ShowOnMapWindow(UserLocationModel* location);  // in place of the open windows
    void SetHomeLocation();
    void ReplaceExpiredHomeLocationToMain();
    UserLocationModel* GetMainLocation() const;
    void OnDisconnect();

    // A neighbour's location takes the place of the player's, until the next change of location.
    VisitData* visitData();  // made for the first visit
    void OnVisitStart() { LeaveLocation(); }
    void HandleVisitNeighbour(int locationId, const ILocationData& data, int groupId, Ready onLocationReady);

    // Objects as gifts: one for the neighbour who is visited, and those that have come for the player.
    void PrepareToPlaceSocialGiftObject(ObjectWareModel* ware, const std::string& placeMode,
                                        const std::string& cursorTextureName, bool flipped, Point iso);
    void AddInboxObjects(const Dictionary<std::string, RawInboxObject>& records) override;

    BaseLocationModel* GetLocationModel() const override { return locationModel; }
    LocationIsometricLayout* GetIsometricLayout() const { return isometricLayout; }
    UserAreaModel* GetLocationArea(int id) const;
    int GetObjectAreaId(const LocationEntityModel* entity) const;
    void MoveCameraToAvatar();
    void RedrawAreaDefaultObjects(int areaId);
    Objects FilterProductionsForActiveLocation(const Objects& objects) const;
    Objects FindNearestObjectsOnMap(const std::vector<int>& libObjectIds, Vec2 target) const;
    using Comparison = int (*)(ObjectModel*, ObjectModel*);                         // below 0: the first comes first
    Objects& SortObjects(Objects& objects, Comparison comparison = nullptr) const;  // none: farthest from the avatar
    BaseObjectModel* GetOptimalAreaUnlocker(int areaId) const;  // also one that still belongs to nobody
    PlotModel* GetFreePlotAction() const;                       // the first field here with nothing on it
    bool hasFreePlot() const { return GetFreePlotAction(); }
    Ref<IEntityAction> GetFreePlotPlantAction(CropWareModel* crop) const;
    void ShowNearestStockObject(ObjectModel* stockModel);        // goes on with the next one that stands close by
    int CountMinUnlocks(int areaId, int accumulator = 0) const;  // until it can be opened; the greatest int: never
    bool IsAdjacentArea(AreaData* area) const;

    const std::vector<Ref<UserLocationModel>>& Locations() const override { return locations; }
    BaseLocationModel* GetActiveLocationModel() const override { return activeModel; }
    void UpdateAppearancesByLevel(int level);
    AreasHandler* areasHandler() const override { return _areasHandler; }
    CustomDecorationHandler* customDecorationHandler() const override;
    EpisodesAccessHandler* episodesAccessHandler() const override { return _episodesAccessHandler; }
    void PrepareToRestoreObject(StoredObjectResource* resource, bool flipped, Point iso) override;
    void PrepareToPlaceObject(int objectId, ObjectWareModel* ware, const std::string& placeMode,
                              const std::string& cursorTextureName, bool flipped, Point iso) override;
    void PrepareToPlaceCharacter(CharacterWareModel* ware, const std::string& placeMode,
                                 const std::string& cursorTextureName, HiringPlanModel* plan) override;
    void UpdateLocations(const Records<RawUserLocationData>& records) override;
    void UpdateAreas(const Records<RawUserAreaData>& records) override;
    void UpdateObjects(const UserObjects& records) override;
    void UpdatePlacedObject(ObjectModel* placed, const UserObjects& records) override;
    void UpdateSpawnObject(const UserObjects& records) override;
    void HandleObjectsAfterAreaUnlock(const UserObjects& records) override;
    Objects GetObjectsByType(const std::string& objectType, bool isConstructed, bool onlyThisLocation) const override;
    Objects GetMovableObjects() const override;
    ObjectModel* GetOptimalMovableObjectOnLocation() const override;
    AvatarModel* GetAvatar() const override;
    std::string GetAvatarName() const override;
    Vec2 GetAvatarPosition() const override;
    Characters GetCharactersByLibraryId(int id) const override;
    std::string GetAvatarGenderDeterminer() const override;
    void ClearAvatarGoals() override;
    void CreateFakeCharacterGoal(const std::string& action, const FakeCharacterGoalsConfig* config,
                                 ObjectModel* object) override;
    Customers AddMarketSaleCharacters(const std::vector<RawMarketSaleCustomerData>& customers,
                                      const Rect& buildingBounds, int distance) override;
    void RemoveMarketSaleCharacters(MarketSaleCustomerModel* customer,
                                    const std::vector<Point>& deSpawnPoints) override;
    void RemoveMarketSaleCharactersInstant(const Customers& customers) override;
    void ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests) override;
    void UpdateLocationCharacterCount();
    bool isVisiting() const override { return activeModel && activeModel != locationModel; }
    bool IsAvatarGoalsEmpty() const override;
    bool IsLocationUnlocked(int id) const override;
    bool IsActiveLocation(int id) const override;
    UserLocationModel* GetUserLocation(int locationId, bool ignoreEvent) const override;
    UserLocationModel* GetLocationModelByArea(int areaId) const override;
    std::optional<Point> GetAreaAvgPoint(int areaId) const override;
    void ClearActiveLocation() override;
    void ShowPointOnMap(Point point, bool showPointer) override;
    void InitVisitPortal(int isoX, int isoY) override;
    void HideLocationPointerArrow() override { hideLocationPointerArrowSignal.Invoke(); }
    void InitEventEntities() override;
    void RemoveEventEntities() override;
    void AddEpisodeEntities(EpisodeModel* episode);

    Signal<> initializedSignal;      // once, after the first drawing
    Signal<> locationChangedSignal;  // the view is to draw GetActiveLocationModel()
    Signal<> townHallConstructedSignal, hideLocationPointerArrowSignal;
    Signal<ObjectModel*> UpdatePlacedObjectSignal;
    Ref<UserLocationModel> activeUserLocation;
    bool isLocationLoading = false;
    Ref<PopulationHandler> populationHandler;

private:
    struct ChangeLocationParams {
        int LocationId = 0;
        Ref<BaseLocationModel> LocationModel;
        bool RandomizeAvatarStartPoint = false;
        Ready OnLocationReady;
        bool IgnorePhase = true;  // a change, not the entry at the start
    };
    void InitLocations(const Records<RawUserLocationData>& records);
    void InitAreas(const Records<RawUserAreaData>& records);
    void InitPopulation();
    void InitLocationModel(const ILocationData& data);
    std::vector<int> GetOutdatedLocationIds() const;
    UserLocationModel* FindLocation(int id) const;
    void UpdateLocation(const RawUserLocationData& record);
    void DeleteLocation(int id);
    Task<> ChangeLocationModel(ChangeLocationParams params);
    Task<bool> LoadPictures(Ref<LocationData> location);
    void OnLocationDrawn();
    void OnLocationReady();
    void LeaveLocation();
    void OnAreaUnlocked(UserAreaModel* area);
    void OnAreaLocked(UserAreaModel* area);
    void OnTownHallConstructed() { townHallConstructedSignal.Invoke(); }
    void SetMovableObject(int objectId, bool flipped, Point iso, ObjectWareModel* ware);
    void OnCancelMode();
    void ShowError(const std::string& alias) const;

    IUserData* const userData;
    const Ref<CustomDecorationHandler> _customDecorationHandler;
    std::vector<Ref<UserLocationModel>> locations;
    Ref<AreasHandler> _areasHandler;
    Ref<EpisodesAccessHandler> _episodesAccessHandler;
    Ref<LocationIsometricLayout> isometricLayout;
    Ref<VisitData> _visitData;
    Ref<InboxObjectsHandler> inboxObjects;
    Ref<BaseLocationModel> locationModel, activeModel;
    Ready locationReadyHandler;
};
