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

// What everybody asks of the player's locations, or of the one that is visited. What only the player's have is none
// there, and what a guest can't do does nothing.
class ILocationHandler {
public:
    using Objects = std::vector<Ref<ObjectModel>>;
    using Characters = std::vector<Ref<CharacterModel>>;
    using Ready = std::function<void()>;  // the location is drawn

    virtual const std::vector<Ref<UserLocationModel>>& Locations() const = 0;
    virtual void Init(const ILocationData& data) = 0;
    virtual BaseLocationModel* GetActiveLocationModel() const = 0;  // the drawn one
    virtual BaseLocationModel* GetLocationModel() const = 0;        // of the player, or of the neighbour
    std::string GetLocationContextImageUrl(bool isWaterObject) const;
    virtual AreasHandler* areasHandler() const = 0;
    virtual CustomDecorationHandler* customDecorationHandler() const { return nullptr; }
    virtual EpisodesAccessHandler* episodesAccessHandler() const { return nullptr; }  // the map of all locations

    // The player gets something to place.
    virtual void PrepareToRestoreObject(StoredObjectResource*, bool /*flipped*/, Point /*iso*/) {}
    virtual void PrepareToPlaceObject(int /*objectId*/, ObjectWareModel*, const std::string& /*placeMode*/,
                                      const std::string& /*cursorTextureName*/, bool /*flipped*/, Point /*iso*/) {}
    virtual void PrepareToPlaceCharacter(CharacterWareModel*, const std::string& /*placeMode*/,
                                         const std::string& /*cursorTextureName*/, HiringPlanModel*) {}

    // Replies
    virtual void UpdateLocations(const Records<RawUserLocationData>&) {}
    virtual void UpdateAreas(const Records<RawUserAreaData>&) {}
    virtual void UpdateObjects(const UserObjects&) {}
    virtual void UpdatePlacedObject(ObjectModel* /*placed*/, const UserObjects&) {}
    virtual void UpdateSpawnObject(const UserObjects&) {}  // matched by where they stand
    void UpdateCharacters(const Records<RawCharacterLocationData>& records);
    Characters AddNewCharacters(const Records<RawCharacterLocationData>& records, std::optional<Point> startPoint);
    void UpdatePlacedCharacter(CharacterModel* placed, const Records<RawCharacterLocationData>& records);
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records);
    virtual void HandleObjectsAfterAreaUnlock(const UserObjects&) {}
    virtual void AddInboxObjects(const Dictionary<std::string, RawInboxObject>&) {}
    virtual void ProcessChangedStatusCharacters(const Records<RawUserQuestData>&) {}  // after a reply's quests

    // Objects of all the player's locations
    ObjectModel* GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const;
    Objects GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const;
    virtual Objects GetObjectsByType(const std::string& /*objectType*/, bool /*isConstructed*/,
                                     bool /*onlyThisLocation*/) const {
        return {};
    }
    ObjectModel* GetObjectInstance(int id) const;
    virtual Objects GetMovableObjects() const { return {}; }
    virtual ObjectModel* GetOptimalMovableObjectOnLocation() const { return nullptr; }
    bool IsObjectOnLocation(ObjectModel* model) const;

    // Characters of all the player's locations
    virtual AvatarModel* GetAvatar() const { return nullptr; }
    virtual std::string GetAvatarName() const = 0;
    virtual Vec2 GetAvatarPosition() const { return {}; }
    CharacterModel* GetCharacter(int id) const;
    virtual Characters GetCharactersByLibraryId(int) const { return {}; }
    Characters GetSettlers() const;
    Characters GetSettledCharactersInDwelling(int dwellingId) const;
    Characters GetWorkingCharactersInObject(int objectId) const;
    Characters GetWorkingCharactersInArea(int areaId) const;
    virtual std::string GetAvatarGenderDeterminer() const = 0;  // "her"
    virtual void ClearAvatarGoals() = 0;
    virtual bool IsAvatarGoalsEmpty() const { return false; }
    WorkersController* workerController() const;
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
    virtual bool IsLocationUnlocked(int) const { return false; }
    virtual bool IsActiveLocation(int id) const = 0;  // 0: what belongs to none stands on every one
    virtual UserLocationModel* GetUserLocation(int /*locationId*/, bool /*ignoreEvent*/) const { return nullptr; }
    virtual UserLocationModel* GetLocationModelByArea(int) const { return nullptr; }
    virtual std::optional<Point> GetAreaAvgPoint(int) const { return {}; }
    virtual void ClearActiveLocation() = 0;
    virtual void ShowPointOnMap(Point, bool /*showPointer*/) {}
    virtual void InitVisitPortal(int /*isoX*/, int /*isoY*/) {}
    virtual void HideLocationPointerArrow() {}

    // What comes and goes with events, episodes and seasons
    virtual void InitEventEntities() {}
    virtual void RemoveEventEntities() {}
};
