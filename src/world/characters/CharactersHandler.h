#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "net/Forward.h"
#include "world/grid/PathRequestQueue.h"

class AppearanceData;
class AvatarModel;
class CharacterAppearanceHandler;
class CharacterModel;
class CharacterModelBase;
class DwellingModel;
class FakeCharacterGoalsController;
class FakeCharacterModel;
class ICharacterStrategy;
class ISatelliteCharacterTarget;
class IUserData;
class IWorkerTarget;
class LocationSatelliteCharacterTarget;
class MarketSaleCustomerModel;
class PetModel;
class PopulationHandler;
class SatelliteCharacterModel;
class SatelliteCharacterParams;
class StateCharacterParams;
class WorkersController;
struct CharacterQuestAction;
struct RawMarketSaleCustomerData;
template<class T>
class ICategoryStrategy;

// The characters of one player, and among them those of the location that is shown.
class CharactersHandler : public Object {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    // On a visit nobody is counted.
    CharactersHandler(IUserData* userData, ObjectsHandler* objectsHandler, LocationIsometricLayout* isometricLayout,
                      PopulationHandler* populationController);
    ~CharactersHandler() override;

    void Init(const ILocationData& data);
    void InitLocationCharacters(int locationId, AvatarModel* avatar);
    void InitCharactersBeforeDraw();
    void Clear();    // the location is left
    void Dispose();  // a visit is over

    // Replies
    void UpdateCharacters(const Records<RawCharacterLocationData>& records);
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records);
    // A quest has brought them or sent them away.
    void ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests);
    void ShowInfoWindowForChangedStatusCharacters(const std::vector<CharacterQuestAction>& actions);
    // Gives those who are new. None: they start at home, or where there is room.
    Characters AddNewCharacters(const Records<RawCharacterLocationData>& records, std::optional<Point> startPoint);
    // For the player to place.
    Ref<CharacterModel> CreateCharacterModelWithDefaultData(int characterId);
    // The server knows it now.
    void UpdatePlacedCharacter(CharacterModel* model, const Records<RawCharacterLocationData>& records);
    // It moves in here.
    void ChangeCharacterLocation(CharacterModel* character, int homeId);
    // False: it is here already.
    bool ChangePetLocation(PetModel* pet, AvatarModel* avatar);
    void RemoveFromLocationCharacters(CharacterModel* character);

    // Their wardrobes
    // In its default looks until the server says otherwise.
    CharacterAppearanceHandler* GetCharacterAppearance(int characterId);
    void UpdateAppearancesByLevel(int level);
    bool IsOutfitLocked(int outfitId) const;  // not so if nobody can wear it

    // Animals and others that only walk around
    using Satellites = std::vector<Ref<SatelliteCharacterModel>>;
    // Before the location is drawn.
    void CreateLocationSatelliteCharacters(const std::vector<Ref<LocationSatelliteCharacterTarget>>& targets);
    void RemoveSatellitesFromArea(int areaId);
    const Satellites& GetSatelliteCharacters() const { return satelliteCharacters; }

    // The market stall's customers
    using Customers = std::vector<Ref<MarketSaleCustomerModel>>;
    Customers AddMarketSaleCustomer(const std::vector<RawMarketSaleCustomerData>& customers, const Rect& buildingBounds,
                                    int distance);
    // It is served and goes.
    void AddWalkingMarkerSaleCustomer(MarketSaleCustomerModel* oldCustomer, const std::vector<Point>& deSpawnPoints);
    void RemoveMarketSaleCustomersInstant(const Customers& customers);

    // Those who come by for one walk
    Ref<FakeCharacterModel> CreateFakeCharacter(int characterId, Point startPoint);
    void RemoveFakeCharacter(FakeCharacterModel* character);

    void RemoveEventEntities(int eventId);

    AvatarModel* GetAvatar() const;
    PetModel* GetPet() const;  // the one that follows
    CharacterModel* GetCharacterModel(int id) const;
    Characters GetCharacterModelsByLibraryId(int id) const;
    const Characters& GetCharacters() const { return characters; }
    const Characters& GetLocationCharacters() const { return locationCharacters; }
    Characters GetCharactersByStrategy(const ICharacterStrategy& strategy) const;
    Characters GetCharactersByCategory(const ICategoryStrategy<CharacterModel>& strategy) const;
    Characters GetWorkers() const;
    Characters GetSettlers() const;
    Characters GetCustomizationCharacters() const;
    Characters GetSettledCharactersInDwelling(int dwellingId) const;
    Characters GetWorkingCharactersInObject(int objectId) const;
    Characters GetWorkingCharactersInArea(int areaId) const;
    CharacterModelBase* GetCharacterAtCords(float gridX, float gridY) const;
    IWorkerTarget* GetWorkTarget(CharacterModel* character) const;  // the character knows it from then on

    // Who moves
    void UpdateCharacterPositions(float enterFrameMultiplier);
    void MoveCharactersToRandomPosition();
    // The next tap on the map sends it there.
    void SetActiveCharacter(CharacterModelBase* character) { activeCharacter = character; }
    void MoveActiveCharacter(float x, float y);
    void MoveCharactersAwayBounds(const Rect& bounds, bool water);
    void CharacterSettleHandler(CharacterModel* character, int dwellingId);
    void StopCameraFollow();
    void ClearFollowTargetSignals();

    Signal<LocationEntityModel*, bool> characterAddedSignal;
    Signal<LocationEntityModel*> characterRemovedSignal;
    Signal<const std::string&, LocationEntityModel*> effectSignal;
    // The camera goes there; with an offset and the pointer arrow.
    Signal<LocationEntityModel*, Vec2, bool> showCharacterSignal;

    const Ref<WorkersController> workerController;
    const Ref<FakeCharacterGoalsController> fakeGoalsController;
    Weak<CharacterModelBase> activeCharacter;

private:
    Ref<CharacterModel> CreateCharacterModel(const RawCharacterLocationData& record);
    void AttachPetToHouse(PetModel* pet);
    Ref<CharacterModel> AddNewCharacter(const RawCharacterLocationData& record, std::optional<Point> startPoint);
    void UpdateCharacter(CharacterModel* model, const RawCharacterLocationData& record);
    void ChangePlace(CharacterModel* model);  // the server has sent it to another location
    void RemoveCharacter(int id);
    void ActivateCharacter(CharacterModel* character, const CharacterQuestAction* action);
    void DeactivateCharacter(CharacterModel* character);
    void BindCharacter(CharacterModel* character, bool bind);
    void BindWalker(CharacterModelBase* character);
    void CountPopulation();

    Ref<SatelliteCharacterModel> CreateSatelliteCharacterModel(SatelliteCharacterParams* params,
                                                               ISatelliteCharacterTarget* target);
    void RemoveSatellites(const std::function<bool(const SatelliteCharacterModel&)>& which);
    void OnSatelliteCharacterSpawn(ISatelliteCharacterTarget* target,
                                   const std::vector<Ref<StateCharacterParams>>& characters);
    void OnSatelliteCharacterRemove(ISatelliteCharacterTarget* target);
    void OnSatelliteCharacterUpdate(BaseObjectModel* target);
    Ref<MarketSaleCustomerModel> CreateCustomer(const RawMarketSaleCustomerData& customer, int outfitId, Point point);

    static bool Strolls(CharacterModel* character);
    void SetStartPoint(CharacterModel* character);
    bool SetWorkStartPoint(CharacterModel* character);
    std::optional<Point> GetOwnStartPoint(CharacterModel* character, bool& needsDefaultArea) const;
    void SetDefaultAreaToCharacter(CharacterModel* character);
    void SetDefaultAreaIfNone(CharacterModel* character);

    void CharacterEvictHandler(CharacterModel* character, int dwellingId);
    DwellingModel& GetDwelling(int dwellingId) const;
    void OnCharacterWorkStart(CharacterModel* character, int targetId, const std::string& targetType);
    void OnCharacterWorkComplete(CharacterModel* character);
    void OnCharacterNeedVisit(CharacterModel* character);
    void OnCharacterPathRequest(CharacterModelBase* character, Vec2 point, bool ignorePassableTile,
                                PathRequestPriority priority, int ignoreLockedAreaId);
    void OnCharacterVisualEffect(const std::string& effectId, LocationEntityModel* entity) {
        effectSignal.Invoke(effectId, entity);
    }
    void OnCharacterUnloadAtlases(CharacterModelBase* character, const std::vector<int>& atlasIds);
    void OnShowCharacterOnLocation(CharacterModel* character, Vec2 offset, bool showArrowPointer, bool followCamera);
    void OnFollowTargetMoveComplete();
    void UpdateFollowCameraPosition();
    void AddStateEffect(StateEffectModel* effect);
    void RemoveStateEffect(StateEffectModel* effect);

    IUserData* const userData;
    ObjectsHandler* const objectsHandler;
    Ref<LocationIsometricLayout> isometricLayout;
    const Ref<PopulationHandler> populationController;
    Ref<PathRequestQueueController> pathRequestQueueController;
    Dictionary<int, Ref<CharacterAppearanceHandler>> appearances;  // by kind of character
    Characters characters, locationCharacters;
    std::vector<Ref<CharacterModel>> changedStatusCharacters;  // until the reply's quests are there
    Satellites satelliteCharacters;
    std::vector<Ref<FakeCharacterModel>> fakeCharacters;
    Customers marketSaleCustomers;
    int shownLocationId = 0;            // none between two places: there is no ground to stand on
    Weak<CharacterModel> followTarget;  // the camera goes along
};
