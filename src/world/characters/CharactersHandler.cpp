/*
 * Keeps two lists of models: everybody the player has, and those standing on the shown location.
 * Records from the server create, update or remove models in the first list, and the second
 * follows when place or status changes. Entering a location runs InitLocationCharacters and then
 * InitCharactersBeforeDraw, which needs the list and location id set by the former; Clear undoes
 * this, while Dispose lets go of the models themselves. Signals from the models come back here
 * through BindCharacter, and views learn of arrivals and departures through characterAddedSignal
 * and characterRemovedSignal.
 */
#include "world/characters/CharactersHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/assets/LoadManager.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/CharacterAppearanceHandler.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/ServerResponse.h"
#include "ui/lists/CategoryModel.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharacterStrategies.h"
#include "world/characters/FakeCharacters.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/work/PopulationHandler.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/characters/work/WorkersController.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/StateEffects.h"

// Members are initialised in the order of their declaration, so both controllers receive this
// before userData, objectsHandler and the lists are set. Their constructors may keep the pointer
// but must not read those fields through it.
CharactersHandler::CharactersHandler(IUserData* userData, ObjectsHandler* objectsHandler,
                                     LocationIsometricLayout* isometricLayout, PopulationHandler* populationController)
    : workerController(New<WorkersController>(this, userData)),
      fakeGoalsController(New<FakeCharacterGoalsController>(this)),
      userData(userData),
      objectsHandler(objectsHandler),
      isometricLayout(isometricLayout),
      populationController(populationController),
      pathRequestQueueController(
          New<PathRequestQueueController>(isometricLayout, New<CharacterTeleportController>(isometricLayout), 2)) {
    objectsHandler->objectEngageNodes.Add(this, &CharactersHandler::MoveCharactersAwayBounds);
    objectsHandler->satelliteCharacterSpawn.Add(this, &CharactersHandler::OnSatelliteCharacterSpawn);
    objectsHandler->satelliteCharacterRemove.Add(this, &CharactersHandler::OnSatelliteCharacterRemove);
    objectsHandler->satelliteCharacterUpdate.Add(this, &CharactersHandler::OnSatelliteCharacterUpdate);
}

// Defaulted here because the header only forward-declares many of the types held by Ref.
CharactersHandler::~CharactersHandler() = default;

void CharactersHandler::CountPopulation() {
    // Without a population handler there is nothing to update, so callers need not check for one.
    if (populationController) populationController->UpdateLocationCharacterCount();
}

// Compares the pointers themselves, not the ids, so two models of the same kind are told apart.
// Any count above zero converts to true.
static bool Holds(const CharactersHandler::Characters& characters, const CharacterModel* one) {
    return std::ranges::count(characters, one, &Ref<CharacterModel>::get);
}

// Tells whether a character gets an area to walk in. It must require one, and a neutral NPC must
// also be allowed to walk by its static data; for others that second flag is not looked at.
bool CharactersHandler::Strolls(CharacterModel* character) {
    return character->requiredDefaultArea() && (!As<NeutralNPCModel>(character) || character->staticModel->NpcCanWalk);
}

// The player's characters

void CharactersHandler::Init(const ILocationData& data) {
    // Appearances come before the models, because CreateCharacterModel rejects a character whose
    // applied outfit cannot be found. Empty data throws here, whereas a single bad record later is
    // only logged and skipped.
    if (data.appearances.empty()) throw DataError("Appearances must be not null");
    if (data.characters.empty()) throw DataError("Characters must be not null. At least one character must be added");
    UpdateCharacterAppearances(data.appearances);
    for (auto& [id, record] : data.characters)
        if (auto model = record ? CreateCharacterModel(*record) : nullptr) {
            model->IncreaseBuildCount();
            characters.push_back(model);
        }
    // A second pass, once the list is complete. A pet created before the avatar was in the list
    // got no avatar from AttachPetToHouse, so it is set again here.
    for (auto& character : characters) {
        GetWorkTarget(character);
        if (auto* pet = As<PetModel>(character)) pet->avatar = GetAvatar();
    }
}

// Builds and connects a model but does not add it to any list; that is left to the caller. Any
// standard exception on the way is logged and gives an empty Ref, so one broken record does not
// stop the others and callers must check the result.
Ref<CharacterModel> CharactersHandler::CreateCharacterModel(const RawCharacterLocationData& record) {
    try {
        auto* definition = Library::Instance().GetCharacterData(record.character_id);
        if (!definition)
            throw DataError("Unable to create character model. Library data must be not null. Character id " +
                            std::to_string(record.character_id));
        // GetCharacterAppearance creates the wardrobe if it is not known yet, so this check also
        // works for a kind of character that no appearance record has mentioned.
        if (!GetCharacterAppearance(record.character_id)->GetAppliedSkinData())
            throw DataError("Its appearance has no such outfit");
        auto model = CharacterKinds::Create(record, definition, userData, this);
        BindCharacter(model, true);
        // Home signals are connected here and not in BindCharacter, so leaving the map does not
        // disconnect them.
        model->settleBehavior->settleSignal.Add(this, &CharactersHandler::CharacterSettleHandler);
        model->settleBehavior->evictSignal.Add(this, &CharactersHandler::CharacterEvictHandler, 1);
        if (auto* worker = As<LocalWorkerModel>(model)) objectsHandler->AttachLocalWorkerToObject(worker);
        if (auto* pet = As<PetModel>(model)) AttachPetToHouse(pet);
        return model;
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("[character] init model {} (character id {}) error. {}", record.id.value_or(0),
                                     record.character_id, error.what()));
        return {};
    }
}

void CharactersHandler::AttachPetToHouse(PetModel* pet) {
    pet->avatar = GetAvatar();
    objectsHandler->AttachPetToHouse(pet);
    if (auto* pets = userData->petsHandler()) pets->Update(pet);
}

// Wardrobes are shared by kind: two characters with library id 7 get the same handler. It is
// created at the first request and kept; an unknown id throws before anything is stored.
CharacterAppearanceHandler* CharactersHandler::GetCharacterAppearance(int characterId) {
    if (auto* known = appearances.Find(characterId)) return *known;
    auto* definition = Library::Instance().GetCharacterData(characterId);
    if (!definition) throw DataError("there is no such character");
    auto created = CharacterAppearanceHandler::Create(definition, userData);
    return appearances[characterId] = created;
}

void CharactersHandler::UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) {
    for (auto& [id, record] : records) {
        // The try is inside the loop, so a record that fails is logged and the next one is still
        // applied. Null records are passed over and leave the known appearance as it is.
        try {
            if (record) GetCharacterAppearance(record->character_id)->Update(*record);
        } catch (const std::exception& error) {
            Logger::LogError(
                fmt::format("Update appearance error. Character id {}. {}", record->character_id, error.what()));
        }
    }
}

void CharactersHandler::UpdateAppearancesByLevel(int level) {
    for (auto& [id, appearance] : appearances) appearance->UpdateAppearanceByLevel(level);
}

// The first wardrobe that knows the outfit decides, and later ones are not asked. If that wardrobe
// has the appearance but not the skin, the answer is false as well.
bool CharactersHandler::IsOutfitLocked(int outfitId) const {
    for (auto& [id, handler] : appearances) {
        auto* appearance = handler->GetAppearanceByOutfitId(outfitId, "");
        if (!appearance) continue;
        auto* skin = appearance->GetSkinByOutfitId(outfitId);
        return skin && !skin->unlocked();
    }
    return false;
}

void CharactersHandler::UpdateCharacters(const Records<RawCharacterLocationData>& records) {
    AddNewCharacters(records, {});
}

void CharactersHandler::UpdateCharacter(CharacterModel* model, const RawCharacterLocationData& record) {
    // Both values are copied before Update, which may overwrite them.
    const std::string status = model->status();
    const int place = model->locationId();
    model->Update(record);
    // A change of status takes precedence over a change of place. If a character becomes active
    // and moves from location 3 to 5 in one record, it is only queued here, and
    // ProcessChangedStatusCharacters handles it when the quests are known; ChangePlace is not
    // called.
    if (model->status() != status) changedStatusCharacters.emplace_back(model);  // a quest says where he goes
    else if (model->locationId() != place && !As<AvatarModel>(model) && !As<PetModel>(model)) ChangePlace(model);
}

void CharactersHandler::ChangePlace(CharacterModel* model) {
    // With location 3 shown, a character sent from 3 to 5 is taken off the map, and one sent from
    // 5 to 3 appears if its status is active. The helpers ignore one that is already absent or
    // already present.
    if (model->locationId() != shownLocationId) RemoveFromLocationCharacters(model);
    else if (model->IsActiveStatus()) ActivateCharacter(model, nullptr);
    CountPopulation();
}

void CharactersHandler::RemoveCharacter(int id) {
    // A strong reference, because the model is erased from both lists below and is still needed
    // for the last signal.
    Ref<CharacterModel> model = GetCharacterModel(id);
    if (!model) return Logger::LogError(fmt::format("Unable to remove character {}. Character not found", id));
    BindCharacter(model, false);
    model->workCompleteSignal.RemoveAll();
    // Eviction is called directly while the model is still in the lists and still knows its
    // dwelling.
    if (model->isSettled()) CharacterEvictHandler(model, model->dwellingId());
    model->Remove(true);
    std::erase(locationCharacters, model);
    std::erase(characters, model);
    CountPopulation();
    characterRemovedSignal.Invoke(model);
}

Ref<CharacterModel> CharactersHandler::AddNewCharacter(const RawCharacterLocationData& record,
                                                       std::optional<Point> startPoint) {
    auto model = CreateCharacterModel(record);
    if (!model) return {};
    model->IncreaseBuildCount();
    characters.push_back(model);
    // The test for a shown location comes first, since 0 means none and a model whose location is
    // 0 would otherwise match it.
    if (shownLocationId && model->locationId() == shownLocationId) {
        // The position is set before the model joins the location list and before
        // characterAddedSignal, so listeners find it already in place.
        if (startPoint) model->SetStartPoint(*startPoint, isometricLayout->IsWaterAtPoint(*startPoint));
        else SetStartPoint(model);
        SetDefaultAreaIfNone(model);
        locationCharacters.push_back(model);
    }
    characterAddedSignal.Invoke(model, false);
    CountPopulation();
    return model;
}

// Sorts each record into one of three cases: null removes the character with that key, a known id
// updates its model, and an unknown id creates one. The record's own id wins over the key where it
// has one. Only newly created models are returned, and those that failed to be created are left
// out.
CharactersHandler::Characters CharactersHandler::AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                                                  std::optional<Point> startPoint) {
    Characters added;
    for (auto& [id, record] : records) {
        if (!record) RemoveCharacter(id);
        else if (Ref known = GetCharacterModel(record->id.value_or(id))) UpdateCharacter(known, *record);
        else if (auto model = AddNewCharacter(*record, startPoint)) added.push_back(model);
    }
    return added;
}

Ref<CharacterModel> CharactersHandler::CreateCharacterModelWithDefaultData(int characterId) {
    RawCharacterLocationData record;
    // The id is made up locally so that the model can exist before the server has given it one.
    // The model is not in the characters list yet; UpdatePlacedCharacter puts it there.
    record.id = MathUtils::GenerateFakeId();
    record.character_id = characterId;
    record.status = CharacterModel::ACTIVE_STATUS;
    return CreateCharacterModel(record);
}

void CharactersHandler::UpdatePlacedCharacter(CharacterModel* model, const Records<RawCharacterLocationData>& records) {
    // Looks for the record that belongs to the placed model: same kind, and an id no model has
    // yet. For a model of kind 7 and records 50 and 51 of that kind, with 50 already known, it
    // takes 51.
    const auto placed = std::ranges::find_if(records, [&](auto& entry) {
        auto& [id, record] = entry;
        return record && record->character_id == model->libraryId() && !GetCharacterModel(record->id.value_or(id));
    });
    if (placed != records.end()) {
        model->Update(*placed->second);
        characters.emplace_back(model);
        if (shownLocationId) {
            model->SetStartPoint(model->GetPosition(), isometricLayout->IsWaterAtPoint(model->GetPosition()));
            SetDefaultAreaIfNone(model);
            locationCharacters.emplace_back(model);
        }
        CountPopulation();
    }
    // Comes after the model has been added. The other way round, the record with the unknown id
    // would have led to a second model for the same character.
    UpdateCharacters(records);  // and who else has changed
}

void CharactersHandler::ChangeCharacterLocation(CharacterModel* character, int homeId) {
    // Does nothing without a shown location or for a character already here, which keeps the list
    // free of duplicates.
    if (!shownLocationId || Holds(locationCharacters, character)) return;
    BindCharacter(character, true);
    locationCharacters.push_back(character);
    auto* dwelling = As<DwellingModel>(objectsHandler->GetObjectInstance(homeId));
    if (!dwelling) return;
    const Point door = dwelling->GetDwellerStartPoint();
    character->SetStartPoint(door, isometricLayout->IsWaterAtPoint(door));
}

// Starts the pet where the avatar stands. The state effects are told the location id too, as
// InitLocationCharacters does for those who are present from the start.
bool CharactersHandler::ChangePetLocation(PetModel* pet, AvatarModel* avatar) {
    if (!shownLocationId || Holds(locationCharacters, pet)) return false;
    BindCharacter(pet, true);
    locationCharacters.push_back(pet);
    pet->UpdateStateEffectLocationId(shownLocationId);
    pet->SetStartPoint(avatar->GetPosition(), isometricLayout->IsWaterAtPoint(avatar->GetPosition()));
    return true;
}

void CharactersHandler::RemoveFromLocationCharacters(CharacterModel* character) {
    if (Holds(locationCharacters, character)) DeactivateCharacter(character);
}

// Those whom quests bring and send away

static const CharacterQuestAction* ActionOf(IQuestsHandler* handler, const Records<RawUserQuestData>& quests, int who) {
    // Gives the first action found for this character among the quests of the reply; later quests
    // are not looked at. Without a quest handler, or for a quest it has no model of, there is
    // none.
    for (auto& [id, record] : quests) {
        auto* quest = handler ? handler->GetQuestModel(record ? record->id : id) : nullptr;
        if (auto* action = quest ? quest->GetCharacterQuestAction(who) : nullptr) return action;
    }
    return nullptr;
}

void CharactersHandler::ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests) {
    if (changedStatusCharacters.empty()) return;
    // The queue is emptied before the loop, so anything queued while it runs waits for the next
    // reply. A character without a matching quest action is dropped from the queue without a
    // window or a change on the map.
    for (auto& character : std::exchange(changedStatusCharacters, {})) {
        auto* action = ActionOf(userData->questsHandler(), quests, character->libraryId());
        if (!action) continue;
        character->ShowChangedStatusInfoWindow(action->description);
        // The window is shown wherever the character is, but only one on the active location is
        // put on the map or taken off it.
        if (!character->IsOnActiveLocation()) continue;
        if (character->IsActiveStatus()) ActivateCharacter(character, action);
        else DeactivateCharacter(character);
    }
    CountPopulation();
}

void CharactersHandler::ShowInfoWindowForChangedStatusCharacters(const std::vector<CharacterQuestAction>& actions) {
    for (auto& action : actions)
        for (auto& character : GetCharacterModelsByLibraryId(action.characterId))
            character->ShowChangedStatusInfoWindow(action.description);
}

// Puts a character on the map unless it is there already, so it is neither listed nor announced
// twice. An action with a point decides where it starts; a null action, or one without a point,
// leaves that to SetStartPoint.
void CharactersHandler::ActivateCharacter(CharacterModel* character, const CharacterQuestAction* action) {
    if (!shownLocationId || Holds(locationCharacters, character)) return;
    BindCharacter(character, true);
    if (action && action->point) {
        const Point point{static_cast<float>(action->point->x), static_cast<float>(action->point->y)};
        character->SetStartPoint(point, isometricLayout->IsWaterAtPoint(point));
        // An area it already has is kept; only a character that walks and has none gets one around
        // the quest's point.
        if (!character->moveBehavior->hasMoveArea() && Strolls(character)) character->SetDefaultArea(point.x, point.y);
    } else {
        SetStartPoint(character);
    }
    locationCharacters.push_back(character);
    characterAddedSignal.Invoke(character, false);
}

void CharactersHandler::DeactivateCharacter(CharacterModel* character) {
    // Both signals are sent while the handler is still connected, so its own handlers can still
    // react. BindCharacter disconnects it only afterwards.
    character->DispatchRemoveEffectSignal();
    character->DispatchRemoveSignal();  // it still counts as the player's
    BindCharacter(character, false);
    std::erase_if(locationCharacters, [=](auto& other) { return other.get() == character; });
    characterRemovedSignal.Invoke(character);
}

// Those on the location

void CharactersHandler::InitLocationCharacters(int locationId, AvatarModel* avatar) {
    if (!avatar) throw std::invalid_argument("Avatar must be not null");
    shownLocationId = locationId;
    // The pet comes from the avatar's owner and is not looked up in this handler's own list.
    const LocationCharactersStrategy strategy(locationId, avatar, avatar->owner()->GetPet());
    locationCharacters = strategy.GetCharacters(characters);
    for (auto& character : locationCharacters) character->UpdateStateEffectLocationId(locationId);
}

void CharactersHandler::InitCharactersBeforeDraw() {
    for (auto& character : locationCharacters) {
        BindCharacter(character, true);
        // A character whose start point fails stays connected and in the list; the error is logged
        // and the others still get theirs.
        try {
            SetStartPoint(character);
        } catch (const std::exception& error) {
            Logger::LogError(fmt::format("Error [CharactersHandler] set character {} (lib id) start point error {}",
                                         character->libraryId(), error.what()));
        }
    }
}

// Connects the path request alone, for models that are not a CharacterModel and lack its work,
// visit and home signals.
void CharactersHandler::BindWalker(CharacterModelBase* character) {
    character->pathRequestSignal.Add(this, &CharactersHandler::OnCharacterPathRequest);
}

// For what it does on the map; its home is heard of wherever the player is.
void CharactersHandler::BindCharacter(CharacterModel* character, bool bind) {
    // One list serves both connecting and disconnecting, so a signal added below is also released
    // when the character leaves.
    auto each = [&](auto& signal, auto method) {
        if (bind) signal.Add(this, method);
        else signal.Remove(this, method);
    };
    each(character->entityEffectSignal, &CharactersHandler::OnCharacterVisualEffect);
    each(character->pathRequestSignal, &CharactersHandler::OnCharacterPathRequest);
    each(character->unloadAtlases, &CharactersHandler::OnCharacterUnloadAtlases);
    each(character->workTargetAddedSignal, &CharactersHandler::OnCharacterWorkStart);
    each(character->workCompleteSignal, &CharactersHandler::OnCharacterWorkComplete);
    each(character->needVisitSignal, &CharactersHandler::OnCharacterNeedVisit);
    each(character->showOnMapSignal, &CharactersHandler::OnShowCharacterOnLocation);
    each(character->stateEffectHandler->addStateEffectSignal, &CharactersHandler::AddStateEffect);
    each(character->stateEffectHandler->removeStateEffectSignal, &CharactersHandler::RemoveStateEffect);
}

// A state effect is announced like a character, so listeners of these signals must expect models
// of other types.
void CharactersHandler::AddStateEffect(StateEffectModel* effect) { characterAddedSignal.Invoke(effect, false); }
void CharactersHandler::RemoveStateEffect(StateEffectModel* effect) { characterRemovedSignal.Invoke(effect); }

void CharactersHandler::OnCharacterUnloadAtlases(CharacterModelBase* character, const std::vector<int>& atlasIds) {
    // A copy, since each of the others on the location may strike out the atlases it uses. If 3
    // and 8 are given up and somebody else still uses 8, only 3 is unloaded.
    std::vector<int> unused = atlasIds;
    for (auto& other : locationCharacters)
        if (other.get() != character) other->FilterUsedAtlases(unused);
    for (int id : unused) LoadManager::Instance()->UnloadAtlas(id);
}

void CharactersHandler::Clear() {
    // Set to 0 first, so that from here on ActivateCharacter and the two location changes do
    // nothing. The models themselves stay in the characters list for the next location.
    shownLocationId = 0;
    // The list is already empty while its former members are disconnected one by one.
    for (auto& character : std::exchange(locationCharacters, {})) BindCharacter(character, false);
    RemoveSatellites([](auto&) { return true; });
    StopCameraFollow();
    fakeGoalsController->Clear();
    fakeCharacters.clear();
    activeCharacter = nullptr;
}

void CharactersHandler::Dispose() {
    for (auto& character : std::exchange(characters, {})) character->Remove(true);
    appearances.clear();
}

// Finding one

AvatarModel* CharactersHandler::GetAvatar() const {
    for (auto& character : characters)
        if (auto* avatar = As<AvatarModel>(character)) return avatar;
    return nullptr;
}

// Passes over pets that do not follow, so null can also mean that the player has pets but none of
// them is a follower.
PetModel* CharactersHandler::GetPet() const {
    for (auto& character : characters)
        if (auto* pet = As<PetModel>(character); pet && pet->isFollower()) return pet;
    return nullptr;
}

// Looks by the id of the single character, unlike GetCharacterModelsByLibraryId, which can find
// several of one kind.
CharacterModel* CharactersHandler::GetCharacterModel(int id) const {
    for (auto& character : characters)
        if (character->instanceId() == id) return character;
    return nullptr;
}

template<class F>
static CharactersHandler::Characters Those(const CharactersHandler::Characters& characters, F fits) {
    CharactersHandler::Characters found;
    std::ranges::copy_if(characters, std::back_inserter(found), fits);
    return found;
}
CharactersHandler::Characters CharactersHandler::GetCharacterModelsByLibraryId(int id) const {
    return Those(characters, [=](auto& one) { return one->libraryId() == id; });
}

// An exception in the strategy is logged and becomes an empty list, so a caller cannot tell a
// failure from nobody fitting. The lists of workers, settlers and customization characters all go
// through here.
CharactersHandler::Characters CharactersHandler::GetCharactersByStrategy(const ICharacterStrategy& strategy) const {
    try {
        return strategy.GetCharacters(characters);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("Error CharacterHandler GetCharactersByStrategy") + error.what());
        return {};
    }
}

CharactersHandler::Characters CharactersHandler::GetCharactersByCategory(
    const ICategoryStrategy<CharacterModel>& strategy) const {
    try {
        return strategy.GetItems(characters);
    } catch (const std::exception& error) {
        Logger::LogError(error.what());
        return {};
    }
}

CharactersHandler::Characters CharactersHandler::GetWorkers() const {
    return GetCharactersByStrategy(WorkerStrategy());
}
CharactersHandler::Characters CharactersHandler::GetSettlers() const {
    return GetCharactersByStrategy(SettlerStrategy());
}

CharactersHandler::Characters CharactersHandler::GetCustomizationCharacters() const {
    return GetCharactersByStrategy(CustomizationCharactersStrategy());
}

// Narrows the settlers further, so it is also empty when their strategy has failed.
CharactersHandler::Characters CharactersHandler::GetSettledCharactersInDwelling(int id) const {
    return Those(GetSettlers(), [=](auto& one) { return one->IsSettledInDwelling(id); });
}
CharactersHandler::Characters CharactersHandler::GetWorkingCharactersInObject(int id) const {
    return Those(GetWorkers(), [=](auto& one) { return one->IsWorkingInObject(id); });
}
CharactersHandler::Characters CharactersHandler::GetWorkingCharactersInArea(int id) const {
    return Those(GetWorkers(), [=](auto& one) { return one->IsWorkingInArea(id); });
}

CharacterModelBase* CharactersHandler::GetCharacterAtCords(float gridX, float gridY) const {
    // Coordinates are cut toward zero to whole tiles: 4.7 and 9.2 ask for tile 4, 9. The first
    // character there ends the search even if it is hidden, in which case the result is null and
    // satellites are not considered.
    for (auto& character : locationCharacters)
        if (character->AtPoint(std::trunc(gridX), std::trunc(gridY)))
            return character->visible ? character.get() : nullptr;
    for (auto& satellite : satelliteCharacters)
        if (satellite->isoX() == gridX && satellite->isoY() == gridY) return satellite;
    return nullptr;
}
