#include "world/characters/CharactersHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/assets/LoadManager.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/CharacterAppearanceHandler.h"
#include "features/characters/customization/SkinModel.h"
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
#include "world/characters/PopulationHandler.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/WorkerBehavior.h"
#include "world/characters/WorkerGoals.h"
#include "world/characters/WorkersController.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"
#include "world/objects/SmallObjects.h"
#include "world/renderers/StateEffects.h"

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

CharactersHandler::~CharactersHandler() = default;

void CharactersHandler::CountPopulation() {
    if (populationController) populationController->UpdateLocationCharacterCount();
}

static bool Holds(const CharactersHandler::Characters& characters, const CharacterModel* one) {
    return std::ranges::count(characters, one, &Ref<CharacterModel>::get);
}

static bool Strolls(CharacterModel* character) {
    return character->requiredDefaultArea() && (!As<NeutralNPCModel>(character) || character->staticModel->NpcCanWalk);
}

// The player's characters

void CharactersHandler::Init(const ILocationData& data) {
    if (data.appearances.empty()) throw DataError("Appearances must be not null");
    if (data.characters.empty()) throw DataError("Characters must be not null. At least one character must be added");
    UpdateCharacterAppearances(data.appearances);
    for (auto& [id, record] : data.characters)
        if (auto model = record ? CreateCharacterModel(*record) : nullptr) {
            model->IncreaseBuildCount();
            characters.push_back(model);
        }
    for (auto& character : characters) {
        GetWorkTarget(character);
        if (auto* pet = As<PetModel>(character)) pet->avatar = GetAvatar();
    }
}

Ref<CharacterModel> CharactersHandler::CreateCharacterModel(const RawCharacterLocationData& record) {
    try {
        auto* definition = Library::Instance().GetCharacterData(record.character_id);
        if (!definition)
            throw DataError("Unable to create character model. Library data must be not null. Character id " +
                            std::to_string(record.character_id));
        if (!GetCharacterAppearance(record.character_id)->GetAppliedSkinData())
            throw DataError("Its appearance has no such outfit");
        auto model = CharacterKinds::Create(record, definition, userData, this);
        BindCharacter(model, true);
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

CharacterAppearanceHandler* CharactersHandler::GetCharacterAppearance(int characterId) {
    if (auto* known = appearances.Find(characterId)) return *known;
    auto* definition = Library::Instance().GetCharacterData(characterId);
    if (!definition) throw DataError("there is no such character");
    auto created = CharacterAppearanceHandler::Create(definition, userData);
    return appearances[characterId] = created;
}

void CharactersHandler::UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) {
    for (auto& [id, record] : records) {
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
    for (auto& [id, record] : records) {
        if (!record) {
            RemoveCharacter(id);
            continue;
        }
        Ref<CharacterModel> model = GetCharacterModel(record->id.value_or(id));
        if (!model) {
            AddNewCharacter(*record, {});
            continue;
        }
        const std::string before = model->status();
        model->Update(*record);
        if (model->status() != before) changedStatusCharacters.push_back(model);
    }
}

void CharactersHandler::RemoveCharacter(int id) {
    Ref<CharacterModel> model = GetCharacterModel(id);
    if (!model) return Logger::LogError(fmt::format("Unable to remove character {}. Character not found", id));
    BindCharacter(model, false);
    model->workCompleteSignal.RemoveAll();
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
    if (startPoint) model->SetStartPoint(*startPoint, isometricLayout->IsWaterAtPoint(*startPoint));
    else SetStartPoint(model);
    SetDefaultAreaIfNone(model);
    characters.push_back(model);
    locationCharacters.push_back(model);
    characterAddedSignal.Invoke(model, false);
    CountPopulation();
    return model;
}

CharactersHandler::Characters CharactersHandler::AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                                                  std::optional<Point> startPoint) {
    Characters added;
    for (auto& [id, record] : records) {
        if (!record) continue;
        if (auto* known = GetCharacterModel(record->id.value_or(id))) known->Update(*record);
        else if (auto model = AddNewCharacter(*record, startPoint)) added.push_back(model);
    }
    return added;
}

Ref<CharacterModel> CharactersHandler::CreateCharacterModelWithDefaultData(int characterId) {
    RawCharacterLocationData record;
    record.id = MathUtils::GenerateFakeId();
    record.character_id = characterId;
    record.status = CharacterModel::ACTIVE_STATUS;
    return CreateCharacterModel(record);
}

void CharactersHandler::UpdatePlacedCharacter(CharacterModel* model, const Records<RawCharacterLocationData>& records) {
    for (auto& [id, record] : records) {
        if (!record || record->character_id != model->libraryId() || GetCharacterModel(record->id.value_or(id)))
            continue;
        model->Update(*record);
        model->SetStartPoint(model->GetPosition(), isometricLayout->IsWaterAtPoint(model->GetPosition()));
        SetDefaultAreaIfNone(model);
        characters.push_back(model);
        locationCharacters.push_back(model);
        return CountPopulation();
    }
}

void CharactersHandler::ChangeCharacterLocation(CharacterModel* character, int homeId) {
    if (Holds(locationCharacters, character)) return;
    BindCharacter(character, true);
    locationCharacters.push_back(character);
    auto* dwelling = As<DwellingModel>(objectsHandler->GetObjectInstance(homeId));
    if (!dwelling) return;
    const Point door = dwelling->GetDwellerStartPoint();
    character->SetStartPoint(door, isometricLayout->IsWaterAtPoint(door));
}

bool CharactersHandler::ChangePetLocation(PetModel* pet, AvatarModel* avatar) {
    if (Holds(locationCharacters, pet)) return false;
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
    for (auto& [id, record] : quests) {
        auto* quest = handler ? handler->GetQuestModel(record ? record->id : id) : nullptr;
        if (auto* action = quest ? quest->GetCharacterQuestAction(who) : nullptr) return action;
    }
    return nullptr;
}

void CharactersHandler::ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests) {
    if (changedStatusCharacters.empty()) return;
    for (auto& character : std::exchange(changedStatusCharacters, {})) {
        auto* action = ActionOf(userData->questsHandler(), quests, character->libraryId());
        if (!action) continue;
        character->ShowChangedStatusInfoWindow(action->description);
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

void CharactersHandler::ActivateCharacter(CharacterModel* character, const CharacterQuestAction* action) {
    if (Holds(locationCharacters, character)) return;
    BindCharacter(character, true);
    if (action->point) {
        const Point point{static_cast<float>(action->point->x), static_cast<float>(action->point->y)};
        character->SetStartPoint(point, isometricLayout->IsWaterAtPoint(point));
        if (!character->moveBehavior->hasMoveArea() && Strolls(character)) character->SetDefaultArea(point.x, point.y);
    } else {
        SetStartPoint(character);
    }
    locationCharacters.push_back(character);
    characterAddedSignal.Invoke(character, false);
}

void CharactersHandler::DeactivateCharacter(CharacterModel* character) {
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
    const LocationCharactersStrategy strategy(locationId, avatar, avatar->owner()->GetPet());
    locationCharacters = strategy.GetCharacters(characters);
    for (auto& character : locationCharacters) character->UpdateStateEffectLocationId(locationId);
}

void CharactersHandler::InitCharactersBeforeDraw() {
    for (auto& character : locationCharacters) {
        BindCharacter(character, true);
        try {
            SetStartPoint(character);
        } catch (const std::exception& error) {
            Logger::LogError(fmt::format("Error [CharactersHandler] set character {} (lib id) start point error {}",
                                         character->libraryId(), error.what()));
        }
    }
}

void CharactersHandler::BindWalker(CharacterModelBase* character) {
    character->pathRequestSignal.Add(this, &CharactersHandler::OnCharacterPathRequest);
}

void CharactersHandler::BindCharacter(CharacterModel* character, bool bind) {
    auto each = [&](auto& signal, auto method, int priority = 0) {
        if (bind) signal.Add(this, method, priority);
        else signal.Remove(this, method);
    };
    each(character->entityEffectSignal, &CharactersHandler::OnCharacterVisualEffect);
    each(character->pathRequestSignal, &CharactersHandler::OnCharacterPathRequest);
    each(character->unloadAtlases, &CharactersHandler::OnCharacterUnloadAtlases);
    each(character->settleBehavior->settleSignal, &CharactersHandler::CharacterSettleHandler);
    each(character->settleBehavior->evictSignal, &CharactersHandler::CharacterEvictHandler, 1);
    each(character->workTargetAddedSignal, &CharactersHandler::OnCharacterWorkStart);
    each(character->workCompleteSignal, &CharactersHandler::OnCharacterWorkComplete);
    each(character->needVisitSignal, &CharactersHandler::OnCharacterNeedVisit);
    each(character->showOnMapSignal, &CharactersHandler::OnShowCharacterOnLocation);
    each(character->stateEffectHandler->addStateEffectSignal, &CharactersHandler::AddStateEffect);
    each(character->stateEffectHandler->removeStateEffectSignal, &CharactersHandler::RemoveStateEffect);
}

void CharactersHandler::AddStateEffect(StateEffectModel* effect) { characterAddedSignal.Invoke(effect, false); }
void CharactersHandler::RemoveStateEffect(StateEffectModel* effect) { characterRemovedSignal.Invoke(effect); }

void CharactersHandler::OnCharacterUnloadAtlases(CharacterModelBase* character, const std::vector<int>& atlasIds) {
    std::vector<int> unused = atlasIds;
    for (auto& other : locationCharacters)
        if (other.get() != character) other->FilterUsedAtlases(unused);
    for (int id : unused) LoadManager::Instance()->UnloadAtlas(id);
}

// Where they start. Nobody starts on another one's feet, as long as there is room.

bool CharactersHandler::SetWorkStartPoint(CharacterModel* character) {
    auto* target = GetWorkTarget(character);
    Ref<WorkerGoal> goal = target ? target->GetWorkerGoal() : nullptr;
    auto place = goal ? goal->GetGoalActionPoint({}) : std::nullopt;
    if (!place) return false;
    character->SetInitWorkGoal(goal);
    character->SetStartPoint(place->position(), isometricLayout->IsWaterAtPoint(place->position()));
    SetDefaultAreaIfNone(character);  // for when the work is over
    return true;
}

std::optional<Point> CharactersHandler::GetOwnStartPoint(CharacterModel* character, bool& needsDefaultArea) const {
    if (auto* avatar = As<AvatarModel>(character); avatar && avatar->randomizeStartPoint) {
        auto* shown = userData ? userData->locationHandler()->GetActiveLocationModel() : nullptr;
        auto* object = shown ? objectsHandler->GetVisitStartPointObject(shown->id()) : nullptr;
        avatar->RequireVisitPortal = !object;
        if (object) return object->GetCharacterStartPoint();
        return isometricLayout->GetFreeStartPoint(1, 1, false);
    }
    if (auto* pet = As<PetModel>(character)) return pet->GetPetHouseStartPoint();
    if (character->isWorking()) return {};
    if (character->isSettled()) {
        auto* dwelling = As<DwellingModel>(objectsHandler->GetLocationObjectInstance(character->dwellingId()));
        return dwelling ? std::optional(dwelling->GetDwellerStartPoint()) : std::nullopt;
    }
    if (auto* worker = As<LocalWorkerModel>(character)) return worker->GetLocalWorkerObjectStartPoint();
    if (auto* npc = As<NeutralNPCModel>(character)) {
        needsDefaultArea = npc->staticModel->NpcCanWalk;
        return npc->GetDefaultStartPoint();
    }
    return {};
}

void CharactersHandler::SetStartPoint(CharacterModel* character) {
    if (!character->randomizeStartPoint && character->isWorking() && SetWorkStartPoint(character)) return;
    std::optional<Point> point;
    bool needsDefaultArea = false;
    auto standsThere = [&](auto& other) {
        return MathUtils::Equal(other->isoX(), point->x) && MathUtils::Equal(other->isoY(), point->y);
    };
    for (int attempt = 0; attempt < 11; ++attempt) {
        needsDefaultArea = false;
        point = GetOwnStartPoint(character, needsDefaultArea);
        if (!point) {
            point = isometricLayout->GetFreeStartPoint(static_cast<int>(character->isoWidth()),
                                                       static_cast<int>(character->isoHeight()), false);
            needsDefaultArea = true;
        }
        if (!point) throw std::runtime_error("there is no free point");
        if (std::ranges::none_of(characters, standsThere)) break;
    }
    character->SetStartPoint(*point, isometricLayout->IsWaterAtPoint(*point));
    if (needsDefaultArea) SetDefaultAreaToCharacter(character);
}

// It strolls around its home, or around something else.
void CharactersHandler::SetDefaultAreaToCharacter(CharacterModel* character) {
    if (!character->requiredDefaultArea()) return;
    if (auto* place = objectsHandler->GetRandomObject()) return character->SetMovementArea(place->bounds, 5, false);
    if (auto point = isometricLayout->GetFreeStartPoint(1, 1, false))
        return character->SetDefaultArea(point->x, point->y);
    Logger::LogError("Error [CharacterHandler] unable to set default area to character " +
                     std::to_string(character->instanceId()));
}

void CharactersHandler::SetDefaultAreaIfNone(CharacterModel* character) {
    if (!character->moveBehavior->hasMoveArea() && Strolls(character)) SetDefaultAreaToCharacter(character);
}

// Houses

DwellingModel& CharactersHandler::GetDwelling(int dwellingId) const {
    auto* dwelling = As<DwellingModel>(objectsHandler->GetObjectInstance(dwellingId));
    if (!dwelling)
        throw DataError("Character dwelling object not found. Dwelling instance id " + std::to_string(dwellingId));
    return *dwelling;
}

void CharactersHandler::CharacterSettleHandler(CharacterModel* character, int dwellingId) {
    try {
        auto& dwelling = GetDwelling(dwellingId);
        character->SetMovementArea(dwelling.bounds, DwellingModel::settlerMoveDistance, true);
        character->homeObject = &dwelling;
        dwelling.SettleCharacter(character);
        character->settleCompleteSignal.Invoke();
    } catch (const std::exception& error) {
        Logger::LogError(error);
    }
}

void CharactersHandler::CharacterEvictHandler(CharacterModel* character, int dwellingId) {
    try {
        auto& dwelling = GetDwelling(dwellingId);
        character->homeObject = nullptr;
        dwelling.EvictCharacter(character);
        SetDefaultAreaToCharacter(character);
    } catch (const std::exception& error) {
        Logger::LogError(error);
    }
}

// Work

IWorkerTarget* CharactersHandler::GetWorkTarget(CharacterModel* character) const {
    const int id = character->GetWorkTargetId();
    if (character->IsWorkingInObject(id)) {
        auto* object = objectsHandler->GetObjectInstance(id);
        const int otherId = object ? object->GetWorkObjectId() : id;
        auto* other = otherId != id ? objectsHandler->GetObjectInstance(otherId) : nullptr;
        if (other) object = other;
        if (object) character->workObject = object;
        return object;
    }
    auto* locations = userData ? userData->locationHandler() : nullptr;
    auto* areas = locations ? locations->areasHandler() : nullptr;
    auto* area = areas && character->IsWorkingInArea(id) ? areas->GetArea(id) : nullptr;
    if (area) character->workArea = area;
    return area;
}

void CharactersHandler::OnCharacterWorkStart(CharacterModel* character, int, const std::string&) {
    auto* target = GetWorkTarget(character);
    if (!target) return;
    if (auto bounds = target->GetWorkBounds()) MoveCharactersAwayBounds(*bounds, target->IsWaterWork());
    try {
        if (auto goal = target->GetWorkerGoal()) character->AddGoal(goal);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[characters] unable to add goal to character. ") + error.what());
    }
    if (populationController) populationController->ChangeWorkingCharacterCount(character);
}

void CharactersHandler::OnCharacterWorkComplete(CharacterModel* character) {
    Ref<ObjectModel> workplace = character->workObject;
    character->workArea = nullptr;
    character->workObject = nullptr;
    if (!As<AvatarModel>(character) && !character->IsOnActiveLocation()) return;
    if (populationController) populationController->ChangeWorkingCharacterCount(character);
    if (character->moveBehavior->hasMovePath()) return;  // it is on its way home
    Ref<BaseObjectModel> place = workplace;
    if (!place) place = As<BaseObjectModel>(isometricLayout->GetPlacedObject(character->isoX(), character->isoY()));
    if (!place) character->MoveToRandomPosition(true);
    else if (place->needMoveAwayCharacterAfterWork()) MoveCharactersAwayBounds(place->bounds, place->waterObject);
}

void CharactersHandler::OnCharacterNeedVisit(CharacterModel* character) {
    if (auto* object = objectsHandler->GetRandomVisitObjects()) character->AddVirtualGoal(New<VirtualGoal>(object));
}

// Satellites

Ref<SatelliteCharacterModel> CharactersHandler::CreateSatelliteCharacterModel(SatelliteCharacterParams* params,
                                                                              ISatelliteCharacterTarget* target) {
    auto* definition = Library::Instance().GetCharacterData(params->characterId);
    if (!definition)
        throw DataError("Satellite character library data not found or character type is not satellite. Character id" +
                        std::to_string(params->characterId));
    auto model = params->CreateSatelliteCharacterModel(definition, userData ? userData->userPreferences() : nullptr);
    const Point spawn = target->GetSatelliteSpawnPoint();
    model->target = target;
    model->moveDistance = params->moveDistance;
    BindWalker(model);
    model->entityEffectSignal.Add(this, &CharactersHandler::OnCharacterVisualEffect);
    model->SetStartPoint(spawn, isometricLayout->IsWaterAtPoint(spawn));
    if (isometricLayout->IsAreaUnlockedAtPoint(spawn.x, spawn.y))
        model->SetMoveAreaId(isometricLayout->GetNodeAreaId(spawn.x, spawn.y));
    model->SetMovementArea(target->GetSatelliteMoveBounds(), params->moveDistance, true);
    return model;
}

void CharactersHandler::CreateLocationSatelliteCharacters(
    const std::vector<Ref<LocationSatelliteCharacterTarget>>& targets) {
    for (auto& target : targets) {
        try {
            auto model = CreateSatelliteCharacterModel(target->satelliteParams, target);
            model->eventId = target->eventId;
            model->AreaId = target->AreaId;
            satelliteCharacters.push_back(model);
        } catch (const std::exception& error) {
            Logger::LogError(std::string("Create satellite characters error. ") + error.what());
        }
    }
}

void CharactersHandler::OnSatelliteCharacterSpawn(ISatelliteCharacterTarget* target,
                                                  const std::vector<Ref<StateCharacterParams>>& wanted) {
    for (auto& params : wanted)
        for (int i = 0; i < params->characterCount; ++i) {
            try {
                satelliteCharacters.push_back(CreateSatelliteCharacterModel(params, target));
                characterAddedSignal.Invoke(satelliteCharacters.back(), false);
            } catch (const std::exception& error) {
                Logger::LogError(
                    fmt::format("create satellite character model error. {}. {}", params->characterId, error.what()));
            }
        }
}

template<class F>
void CharactersHandler::RemoveSatellites(F which) {
    for (auto& model : Satellites(satelliteCharacters)) {
        if (!which(*model)) continue;
        std::erase(satelliteCharacters, model);
        model->Remove(true);
    }
}

void CharactersHandler::OnSatelliteCharacterRemove(ISatelliteCharacterTarget* target) {
    RemoveSatellites([=](auto& model) { return model.target == target; });
}
void CharactersHandler::RemoveSatellitesFromArea(int areaId) {
    RemoveSatellites([=](auto& model) { return model.AreaId == areaId; });
}
void CharactersHandler::OnSatelliteCharacterUpdate(BaseObjectModel* target) {
    for (auto& model : satelliteCharacters)
        if (model->target == target)
            model->SetMovementArea(target->GetSatelliteMoveBounds(), model->moveDistance, false);
}

// Everybody who came for an event leaves its area, or the map.
void CharactersHandler::RemoveEventEntities(int eventId) {
    RemoveSatellites([=](auto& model) { return model.eventId == eventId; });
    for (auto& character : Characters(locationCharacters)) {
        if (!Library::Instance().IsEventArea(isometricLayout->GetNodeAreaId(character->isoX(), character->isoY())))
            continue;
        auto point = isometricLayout->GetFreeRandomPoint(1, 1, false);
        if (!point) return character->MoveToRandomPosition(true);
        character->MoveToPosition(point->x, point->y, true);
    }
}

// Customers

template<class T>
static const T& OneOf(const std::vector<T>& all) {
    return all[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(all.size())))];
}

Ref<MarketSaleCustomerModel> CharactersHandler::CreateCustomer(const RawMarketSaleCustomerData& customer, int outfitId,
                                                               Point point) {
    auto* definition = Library::Instance().GetCharacterData(customer.character_id);
    if (!definition) throw DataError("there is no character " + std::to_string(customer.character_id));
    auto model = New<MarketSaleCustomerModel>(customer.waiting_appearance_id, outfitId, definition, userData, customer);
    model->SetStartPoint(point, false);
    BindWalker(model);
    marketSaleCustomers.push_back(model);
    characterAddedSignal.Invoke(model, false);
    return model;
}

CharactersHandler::Customers CharactersHandler::AddMarketSaleCustomer(
    const std::vector<RawMarketSaleCustomerData>& customers, const Rect& buildingBounds, int distance) {
    Customers added;
    auto free = isometricLayout->GetFreePointsAroundBounds(buildingBounds, false);
    if (free.empty())
        if (auto other = isometricLayout->GetFreeRandomPoint(1, 1, false)) free.push_back(*other);
    if (free.empty()) return added;
    for (auto& customer : customers) {
        try {
            const Point point = OneOf(free);
            added.push_back(CreateCustomer(customer, customer.waiting_outfit_id, point));
            added.back()->MoveToPosition(point.x, point.y, true);
            added.back()->SetMovementArea(buildingBounds, distance, false);
        } catch (const std::exception& error) {
            Logger::LogError(std::string("[characters] create market customer error. ") + error.what());
        }
    }
    return added;
}

void CharactersHandler::AddWalkingMarkerSaleCustomer(MarketSaleCustomerModel* oldCustomer,
                                                     const std::vector<Point>& deSpawnPoints) {
    const RawMarketSaleCustomerData customer = oldCustomer->CachedCustomerData;
    const Point from = oldCustomer->GetPosition();
    RemoveMarketSaleCustomersInstant({oldCustomer});
    if (deSpawnPoints.empty()) return;
    auto model = CreateCustomer(customer, customer.walk_outfit_id, from);
    model->moveCompleteSignal.Add(
        this, [this, model = model.get()] { RemoveMarketSaleCustomersInstant({model}); }, 0, true);
    const Point to = OneOf(deSpawnPoints);
    model->MoveToPosition(to.x, to.y, true);
}

void CharactersHandler::RemoveMarketSaleCustomersInstant(const Customers& customers) {
    for (auto& customer : customers) {
        customer->Remove(true);
        std::erase(marketSaleCustomers, customer);
    }
}

// Who only passes by

Ref<FakeCharacterModel> CharactersHandler::CreateFakeCharacter(int characterId, Point startPoint) {
    auto* definition = Library::Instance().GetCharacterData(characterId);
    if (!definition) {
        Logger::LogError("[characters] there is no character " + std::to_string(characterId) + " to come by");
        return {};
    }
    auto model = New<FakeCharacterModel>(MathUtils::GenerateFakeId(), definition,
                                         userData ? userData->userPreferences() : nullptr);
    BindWalker(model);
    model->SetStartPoint(startPoint, isometricLayout->IsWaterAtPoint(startPoint));
    characterAddedSignal.Invoke(model, false);
    fakeCharacters.push_back(model);
    return model;
}

void CharactersHandler::RemoveFakeCharacter(FakeCharacterModel* character) {
    std::erase_if(fakeCharacters, [=](auto& other) { return other.get() == character; });
}

void CharactersHandler::Clear() {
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

PetModel* CharactersHandler::GetPet() const {
    for (auto& character : characters)
        if (auto* pet = As<PetModel>(character); pet && pet->isFollower()) return pet;
    return nullptr;
}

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
    for (auto& character : locationCharacters)
        if (character->AtPoint(std::trunc(gridX), std::trunc(gridY)))
            return character->visible ? character.get() : nullptr;
    for (auto& satellite : satelliteCharacters)
        if (satellite->isoX() == gridX && satellite->isoY() == gridY) return satellite;
    return nullptr;
}

// Walking

void CharactersHandler::UpdateCharacterPositions(float enterFrameMultiplier) {
    auto* preferences = userData ? userData->userPreferences() : nullptr;
    const float speed = preferences ? preferences->GetCharacterSpeedMultiplier() : 1;
    auto advance = [&](auto& list) {
        for (size_t i = 0; i < list.size(); ++i) {
            Ref<CharacterModelBase> character = list[i];
            if (!isometricLayout->IsInGridBounds(character->isoX(), character->isoY()))
                isometricLayout->MoveEntityToGridBounds(character);
            if (auto* next = character->GetNextPathPoint())
                character->UpdatePosition(enterFrameMultiplier, isometricLayout->IsWaterAtPoint(*next), 1, speed);
        }
    };
    advance(locationCharacters);
    advance(satelliteCharacters);
    advance(fakeCharacters);
    advance(marketSaleCustomers);
}

void CharactersHandler::MoveCharactersToRandomPosition() {
    for (auto& character : Satellites(satelliteCharacters)) character->MoveToRandomPosition(false);
    for (auto& character : Characters(locationCharacters)) character->MoveToRandomPosition(false);
    for (auto& character : Customers(marketSaleCustomers)) character->MoveToRandomPosition(false);
}

void CharactersHandler::MoveActiveCharacter(float x, float y) {
    CharacterModelBase* character = activeCharacter;
    if (!character) return;
    activeCharacter = nullptr;
    character->DisableRandomMovement();
    character->MoveToPosition(x, y, false);
}

void CharactersHandler::OnCharacterPathRequest(CharacterModelBase* character, Vec2 point, bool ignorePassableTile,
                                               PathRequestPriority priority, int ignoreLockedAreaId) {
    pathRequestQueueController->RequestPath(character, point, ignorePassableTile, ignoreLockedAreaId, priority);
}

void CharactersHandler::MoveCharactersAwayBounds(const Rect& bounds, bool water) {
    auto free = isometricLayout->GetFreePointsAroundBounds(bounds, water);
    for (auto& character : Characters(locationCharacters)) {
        if (!bounds.Contains(character->GetPosition())) continue;
        std::optional<Point> to;
        if (!free.empty()) {
            auto chosen = free.begin() + MathUtils::Random.Next(static_cast<int>(free.size()));
            to = *chosen;
            free.erase(chosen);
        } else
            to = isometricLayout->GetFreeRandomPoint(1 + MathUtils::Random.Next(8), 1 + MathUtils::Random.Next(8),
                                                     water);
        if (!to) return character->MoveToRandomPosition(true);
        character->MoveToPosition(to->x, to->y, true);
    }
}

// The camera follows one

void CharactersHandler::OnShowCharacterOnLocation(CharacterModel* character, Vec2 offset, bool showArrowPointer,
                                                  bool followCamera) {
    if (!followCamera) return showCharacterSignal.Invoke(character, offset, showArrowPointer);
    ClearFollowTargetSignals();
    followTarget = character;
    character->moveCompleteSignal.Add(this, &CharactersHandler::OnFollowTargetMoveComplete);
    character->changePositionSignal.Add(this, &CharactersHandler::UpdateFollowCameraPosition);
    character->removeEntitySignal.Add(this, &CharactersHandler::OnFollowTargetMoveComplete);
}

void CharactersHandler::UpdateFollowCameraPosition() { showCharacterSignal.Invoke(followTarget, {}, false); }

void CharactersHandler::OnFollowTargetMoveComplete() {
    ClearFollowTargetSignals();
    CharacterModel* target = followTarget;
    if (!target || !target->workObject) return;
    target->workObject->ShowObjectOnMap();
    followTarget = nullptr;
}

void CharactersHandler::ClearFollowTargetSignals() {
    CharacterModel* target = followTarget;
    if (!target) return;
    target->moveCompleteSignal.Remove(this, &CharactersHandler::OnFollowTargetMoveComplete);
    target->changePositionSignal.Remove(this, &CharactersHandler::UpdateFollowCameraPosition);
    target->removeEntitySignal.Remove(this, &CharactersHandler::OnFollowTargetMoveComplete);
}

void CharactersHandler::StopCameraFollow() {
    ClearFollowTargetSignals();
    followTarget = nullptr;
}
