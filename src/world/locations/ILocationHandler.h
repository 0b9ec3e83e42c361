#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Object.h"
#include "foundation/Point.h"
#include "net/Forward.h"
#include "world/Forward.h"

class AvatarModel;
class CharacterModel;
class CharacterModelBase;
class CharacterWareModel;
class CustomDecorationHandler;
class EpisodesAccessHandler;
class FakeCharacterGoalsConfig;
class HiringPlanModel;
class MarketSaleCustomerModel;
class ObjectWareModel;
class StoredObjectResource;
class UserLocationModel;
class WorkersController;
struct RawMarketSaleCustomerData;
struct UserObjects;
template<class T>
class IObjectStrategy;

// What everybody asks of the player's locations, or of the one that is visited.
class ILocationHandler {
public:
    using Objects = std::vector<Ref<ObjectModel>>;
    using Characters = std::vector<Ref<CharacterModel>>;
    using Ready = std::function<void()>;  // the location is drawn

    virtual const std::vector<Ref<UserLocationModel>>& Locations() const = 0;
    virtual void Init(const ILocationData& data) = 0;
    virtual BaseLocationModel* GetActiveLocationModel() const = 0;  // the drawn one
    virtual std::string GetLocationContextImageUrl(bool isWaterObject) const = 0;
    virtual AreasHandler* areasHandler() const = 0;
    virtual CustomDecorationHandler* customDecorationHandler() const { return nullptr; }
    virtual EpisodesAccessHandler* episodesAccessHandler() const { return nullptr; }  // the map of all locations

    // The player gets something to place.
    virtual void PrepareToRestoreObject(StoredObjectResource* resource, bool flipped, Point iso) = 0;
    virtual void PrepareToPlaceObject(int objectId, ObjectWareModel* ware, const std::string& placeMode,
                                      const std::string& cursorTextureName, bool flipped, Point iso) = 0;
    virtual void PrepareToPlaceCharacter(CharacterWareModel*, const std::string& /*placeMode*/,
                                         const std::string& /*cursorTextureName*/, HiringPlanModel*) {}

    // Replies
    virtual void UpdateLocations(const Records<RawUserLocationData>& records) = 0;
    virtual void UpdateAreas(const Records<RawUserAreaData>& records) = 0;
    virtual void UpdateObjects(const UserObjects& records) = 0;
    virtual void UpdatePlacedObject(ObjectModel* placed, const UserObjects& records) = 0;
    virtual void UpdateSpawnObject(const UserObjects& records) = 0;  // matched by where they stand
    virtual void UpdateCharacters(const Records<RawCharacterLocationData>& records) = 0;
    virtual Characters AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                        std::optional<Point> startPoint) = 0;
    virtual void UpdatePlacedCharacter(CharacterModel* placed, const Records<RawCharacterLocationData>& records) = 0;
    virtual void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) = 0;
    virtual void HandleObjectsAfterAreaUnlock(const UserObjects& records) = 0;
    virtual void AddInboxObjects(const Dictionary<std::string, RawInboxObject>&) {}
    virtual void ProcessChangedStatusCharacters(const Records<RawUserQuestData>&) {}  // after a reply's quests

    // Objects of all the player's locations
    virtual ObjectModel* GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const = 0;
    virtual Objects GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const = 0;
    virtual Objects GetObjectsByType(const std::string& objectType, bool isConstructed,
                                     bool onlyThisLocation) const = 0;
    virtual ObjectModel* GetObjectInstance(int id) const = 0;
    virtual Objects GetMovableObjects() const = 0;
    virtual ObjectModel* GetOptimalMovableObjectOnLocation() const = 0;
    virtual bool IsObjectOnLocation(ObjectModel* model) const = 0;

    // Characters of all the player's locations
    virtual AvatarModel* GetAvatar() const = 0;
    virtual std::string GetAvatarName() const = 0;
    virtual Vec2 GetAvatarPosition() const = 0;
    virtual CharacterModel* GetCharacter(int id) const = 0;
    virtual Characters GetCharactersByLibraryId(int id) const = 0;
    virtual Characters GetSettlers() const = 0;
    virtual Characters GetSettledCharactersInDwelling(int dwellingId) const = 0;
    virtual Characters GetWorkingCharactersInObject(int objectId) const = 0;
    virtual Characters GetWorkingCharactersInArea(int areaId) const = 0;
    virtual std::string GetAvatarGenderDeterminer() const = 0;  // "her"
    virtual void ClearAvatarGoals() = 0;
    virtual bool IsAvatarGoalsEmpty() const = 0;
    virtual WorkersController* workerController() const { return nullptr; }
    // people come by, or leave
    virtual void CreateFakeCharacterGoal(const std::string& /*action*/, const FakeCharacterGoalsConfig*, ObjectModel*) {
    }
    using Customers = std::vector<Ref<MarketSaleCustomerModel>>;
    virtual Customers AddMarketSaleCharacters(const std::vector<RawMarketSaleCustomerData>&,
                                              const Rect& /*buildingBounds*/, int /*distance*/) {
        return {};
    }
    // it walks away
    virtual void RemoveMarketSaleCharacters(MarketSaleCustomerModel*, const std::vector<Point>& /*deSpawnPoints*/) {}
    virtual void RemoveMarketSaleCharactersInstant(const Customers&) {}

    // Locations
    virtual bool isVisiting() const { return false; }  // a neighbour
    virtual bool IsLocationUnlocked(int id) const = 0;
    virtual bool IsActiveLocation(int id) const = 0;  // 0: what belongs to none stands on every one
    virtual UserLocationModel* GetUserLocation(int locationId, bool ignoreEvent) const = 0;
    virtual UserLocationModel* GetLocationModelByArea(int areaId) const = 0;
    virtual std::optional<Point> GetAreaAvgPoint(int areaId) const = 0;
    virtual void ClearActiveLocation() = 0;
    virtual void ShowPointOnMap(Point point, bool showPointer) = 0;
    virtual void InitVisitPortal(int isoX, int isoY) = 0;
    virtual void HideLocationPointerArrow() = 0;

    // What comes and goes with events, episodes and seasons
    virtual void InitEventEntities() = 0;
    virtual void RemoveEventEntities() = 0;
};
