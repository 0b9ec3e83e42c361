#pragma once
#include "engine/Dictionary.h"
#include "engine/Signal.h"
#include "net/Forward.h"
#include "world/PathRequestQueue.h"

class AppearanceData;
class AvatarModel;
class CharacterModel;
class CharacterModelBase;
class IUserData;
class ISatelliteCharacterTarget;
class LocationSatelliteCharacterTarget;
class SatelliteCharacterModel;
class SatelliteCharacterParams;
class IWorkerTarget;
class SkinData;
class StateCharacterParams;

// The characters of one player, and among them those of the location that is shown.
class CharactersHandler : public Object {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    CharactersHandler(IUserData* userData, ObjectsHandler* objectsHandler, LocationIsometricLayout* isometricLayout);
    ~CharactersHandler() override;

    void Init(const ILocationData& data);
    void InitLocationCharacters(int locationId, AvatarModel* avatar);
    void InitCharactersBeforeDraw();
    void Clear();    // the location is left
    void Dispose();  // a visit is over

    void UpdateCharacters(const Records<RawCharacterLocationData>& records);
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records);
    Characters AddNewCharacters(const Records<RawCharacterLocationData>& records, std::optional<Point> startPoint);  // none: at home, or where there is room
    Ref<CharacterModel> CreateCharacterModelWithDefaultData(int characterId);                                        // for the player to place
    void UpdatePlacedCharacter(CharacterModel* model, const Records<RawCharacterLocationData>& records);             // the server knows it now

    // Animals and others that only walk around
    using Satellites = std::vector<Ref<SatelliteCharacterModel>>;
    void CreateLocationSatelliteCharacters(const std::vector<Ref<LocationSatelliteCharacterTarget>>& targets);  // before the location is drawn
    void RemoveSatellitesFromArea(int areaId);
    const Satellites& GetSatelliteCharacters() const { return satelliteCharacters; }

    AvatarModel* GetAvatar() const;
    CharacterModel* GetCharacterModel(int id) const;
    Characters GetCharacterModelsByLibraryId(int id) const;
    const Characters& GetCharacters() const { return characters; }
    const Characters& GetLocationCharacters() const { return locationCharacters; }
    Characters GetSettlers() const;
    Characters GetSettledCharactersInDwelling(int dwellingId) const;
    Characters GetWorkingCharactersInObject(int objectId) const;
    Characters GetWorkingCharactersInArea(int areaId) const;
    CharacterModelBase* GetCharacterAtCords(float gridX, float gridY) const;

    void UpdateCharacterPositions(float enterFrameMultiplier);
    void MoveCharactersToRandomPosition();
    void SetActiveCharacter(CharacterModelBase* character) { activeCharacter = character; }  // the next tap on the map sends it there
    void MoveActiveCharacter(float x, float y);
    void MoveCharactersAwayBounds(const Rect& bounds, bool water);

    Signal<LocationEntityModel*, bool> characterAddedSignal;
    Signal<LocationEntityModel*> characterRemovedSignal;
    Signal<const std::string&, LocationEntityModel*> effectSignal;

    Weak<CharacterModelBase> activeCharacter;

private:
    Ref<CharacterModel> CreateCharacterModel(const RawCharacterLocationData& record);
    SkinData* FindSkin(int characterId) const;  // what the player has chosen
    Ref<CharacterModel> AddNewCharacter(const RawCharacterLocationData& record, std::optional<Point> startPoint);
    void ChangeStatus(CharacterModel* character);
    void BindCharacter(CharacterModelBase* character, bool bind);
    Ref<SatelliteCharacterModel> CreateSatelliteCharacterModel(SatelliteCharacterParams* params, ISatelliteCharacterTarget* target);
    template<class F> void RemoveSatellites(F which);
    void OnSatelliteCharacterSpawn(ISatelliteCharacterTarget* target, const std::vector<Ref<StateCharacterParams>>& characters);
    void OnSatelliteCharacterRemove(ISatelliteCharacterTarget* target);
    void OnSatelliteCharacterUpdate(BaseObjectModel* target);
    void SetStartPoint(CharacterModel* character);
    std::optional<Point> GetHomePoint(CharacterModel* character) const;
    IWorkerTarget* GetWorkTarget(const CharacterModel* character) const;
    void OnCharacterWorkStart(CharacterModel* character);
    void OnCharacterNeedVisit(CharacterModel* character);
    void SetDefaultAreaToCharacter(CharacterModel* character);
    void OnCharacterPathRequest(CharacterModelBase* character, Vec2 point, bool ignorePassableTile, PathRequestPriority priority, int ignoreLockedAreaId);
    void OnCharacterVisualEffect(const std::string& effectId, LocationEntityModel* entity) { effectSignal.Invoke(effectId, entity); }

    IUserData* const userData;
    ObjectsHandler* const objectsHandler;
    Ref<LocationIsometricLayout> isometricLayout;
    Ref<PathRequestQueueController> pathRequestQueueController;
    Dictionary<int, std::pair<int, int>> appearances;  // by character: its appearance and its outfit
    Characters characters, locationCharacters;
    Satellites satelliteCharacters;
};
