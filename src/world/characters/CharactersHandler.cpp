#include "world/characters/CharactersHandler.h"
#include <fmt/format.h>
#include "app/IUserData.h"
#include "app/PlayerPreferences.h"
#include "data/Library.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/ServerResponse.h"
#include "world/LocationIsometricLayout.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/WorkerBehavior.h"
#include "world/characters/WorkerGoals.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"

CharactersHandler::CharactersHandler(IUserData* userData, ObjectsHandler* objectsHandler, LocationIsometricLayout* isometricLayout)
    : userData(userData), objectsHandler(objectsHandler), isometricLayout(isometricLayout),
      pathRequestQueueController(New<PathRequestQueueController>(isometricLayout, New<CharacterTeleportController>(isometricLayout), 2)) {
    objectsHandler->objectEngageNodes.Add(this, &CharactersHandler::MoveCharactersAwayBounds);
    objectsHandler->satelliteCharacterSpawn.Add(this, &CharactersHandler::OnSatelliteCharacterSpawn);
    objectsHandler->satelliteCharacterRemove.Add(this, &CharactersHandler::OnSatelliteCharacterRemove);
    objectsHandler->satelliteCharacterUpdate.Add(this, &CharactersHandler::OnSatelliteCharacterUpdate);
}

CharactersHandler::~CharactersHandler() = default;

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
}

Ref<CharacterModel> CharactersHandler::CreateCharacterModel(const RawCharacterLocationData& record) {
    try {
        auto* definition = Library::Instance().GetCharacterData(record.character_id);
        if (!definition) throw DataError("Unable to create character model. Library data must be not null. Character id " + std::to_string(record.character_id));
        auto* skin = FindSkin(record.character_id);
        if (!skin) throw DataError("Its appearance has no such outfit");
        Ref<CharacterModel> model = definition->type() == CharacterType::TYPE_AVATAR ? Ref<CharacterModel>(New<AvatarModel>(record, definition, userData, this))
                                                                                     : New<CharacterModel>(record, definition, userData, this);
        model->SetSkin(skin);
        return model;
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("[character] init model {} (character id {}) error. {}", record.id.value_or(0), record.character_id, error.what()));
        return {};
    }
}

SkinData* CharactersHandler::FindSkin(int characterId) const {
    auto* definition = Library::Instance().GetCharacterData(characterId);
    auto* chosen = appearances.Find(characterId);
    auto* appearance = !definition ? nullptr : chosen ? definition->GetAppearance(chosen->first) : definition->GetDefaultAppearance();
    return !appearance ? nullptr : chosen ? appearance->GetSkinByOutfitId(chosen->second) : appearance->GetDefaultSkin();
}

void CharactersHandler::UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) {
    for (auto& [id, record] : records) {
        if (!record) continue;
        appearances[record->character_id] = {record->appearance_id, record->outfit_id.value_or(0)};
        for (auto& character : characters)
            if (auto* skin = character->libraryId() == record->character_id ? FindSkin(record->character_id) : nullptr) character->SetSkin(skin);
    }
}

void CharactersHandler::UpdateCharacters(const Records<RawCharacterLocationData>& records) {
    for (auto& [id, record] : records) {
        Ref<CharacterModel> model = GetCharacterModel(record ? record->id.value_or(id) : id);
        if (!record) {
            if (!model) {
                Logger::LogError(fmt::format("Unable to remove character {}. Character not found", id));
                continue;
            }
            std::erase(characters, model), std::erase(locationCharacters, model);
            model->Remove(true);
            characterRemovedSignal.Invoke(model);
            if (auto* dwelling = objectsHandler->GetObjectInstance(model->dwellingId)) dwelling->DispatchChangeStateSignal();
            continue;
        }
        const int oldHome = model ? model->dwellingId : 0;
        if (model) {
            const bool wasActive = model->IsActiveStatus();
            model->Update(*record);
            if (model->IsActiveStatus() != wasActive) ChangeStatus(model);
        } else model = AddNewCharacter(*record, {});
        if (!model || model->dwellingId == oldHome) continue;
        SetDefaultAreaToCharacter(model);
        if (auto door = GetHomePoint(model)) model->MoveToPosition(door->x, door->y, false);
        for (int home : {oldHome, model->dwellingId})
            if (auto* dwelling = objectsHandler->GetObjectInstance(home)) dwelling->DispatchChangeStateSignal();
    }
}

// Only active ones are about.
void CharactersHandler::ChangeStatus(CharacterModel* character) {
    if (character->IsActiveStatus()) {
        if (std::ranges::count(locationCharacters, character, &Ref<CharacterModel>::get)) return;
        BindCharacter(character, true);
        locationCharacters.push_back(character);
        characterAddedSignal.Invoke(character, false);
    } else {
        character->removeEntitySignal.Invoke();
        BindCharacter(character, false);
        std::erase_if(locationCharacters, [=](auto& other) { return other.get() == character; });
        characterRemovedSignal.Invoke(character);
    }
}

Ref<CharacterModel> CharactersHandler::AddNewCharacter(const RawCharacterLocationData& record, std::optional<Point> startPoint) {
    auto model = CreateCharacterModel(record);
    if (!model) return {};
    BindCharacter(model, true);
    if (startPoint) model->SetStartPoint(*startPoint, isometricLayout->IsWaterAtPoint(*startPoint));
    else SetStartPoint(model);
    SetDefaultAreaToCharacter(model);
    model->IncreaseBuildCount();
    characters.push_back(model);
    locationCharacters.push_back(model);
    characterAddedSignal.Invoke(model, false);
    return model;
}

CharactersHandler::Characters CharactersHandler::AddNewCharacters(const Records<RawCharacterLocationData>& records, std::optional<Point> startPoint) {
    Characters added;
    for (auto& [id, record] : records)
        if (auto model = record ? AddNewCharacter(*record, startPoint) : nullptr) added.push_back(model);
    return added;
}

Ref<CharacterModel> CharactersHandler::CreateCharacterModelWithDefaultData(int characterId) {
    RawCharacterLocationData record;
    record.id = MathUtils::GenerateFakeId();
    record.character_id = characterId;
    record.status = CharacterModel::ACTIVE_STATUS;
    auto model = CreateCharacterModel(record);
    if (model) BindCharacter(model, true);
    return model;
}

void CharactersHandler::UpdatePlacedCharacter(CharacterModel* model, const Records<RawCharacterLocationData>& records) {
    for (auto& [id, record] : records) {
        if (!record || record->character_id != model->libraryId()) continue;
        model->Update(*record);
        model->SetStartPoint(model->GetPosition(), isometricLayout->IsWaterAtPoint(model->GetPosition()));
        if (auto* skin = FindSkin(model->libraryId())) model->SetSkin(skin);
        model->IncreaseBuildCount();
        characters.push_back(model);
        locationCharacters.push_back(model);
        return;
    }
}

// Those on the location

void CharactersHandler::InitLocationCharacters(int locationId, AvatarModel* avatar) {
    if (!avatar) throw std::invalid_argument("Avatar must be not null");
    locationCharacters = {avatar};
    for (auto& character : characters)
        if (character != avatar && character->locationId() == locationId && character->IsActiveStatus()) locationCharacters.push_back(character);
}

void CharactersHandler::InitCharactersBeforeDraw() {
    for (auto& character : locationCharacters) {
        BindCharacter(character, true);
        try {
            SetStartPoint(character);
        } catch (const std::exception& error) {
            Logger::LogError(fmt::format("Error [CharactersHandler] set character {} (lib id) start point error {}", character->libraryId(), error.what()));
        }
    }
}

void CharactersHandler::BindCharacter(CharacterModelBase* character, bool bind) {
    auto each = [&](auto& signal, auto method) {
        if (bind) signal.Add(this, method);
        else signal.Remove(this, method);
    };
    each(character->pathRequestSignal, &CharactersHandler::OnCharacterPathRequest);
    each(character->entityEffectSignal, &CharactersHandler::OnCharacterVisualEffect);
    auto* worker = As<CharacterModel>(character);
    if (!worker) return;
    each(worker->workTargetChangedSignal, &CharactersHandler::OnCharacterWorkStart);
    each(worker->needVisitSignal, &CharactersHandler::OnCharacterNeedVisit);
}

// Work

IWorkerTarget* CharactersHandler::GetWorkTarget(const CharacterModel* character) const {
    if (character->workObjectId > 0) {
        auto* object = objectsHandler->GetObjectInstance(character->workObjectId);
        auto* other = object && object->GetWorkObjectId() != object->instanceId() ? objectsHandler->GetObjectInstance(object->GetWorkObjectId()) : nullptr;
        return other ? other : object;
    }
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return character->workAreaId > 0 && locations && locations->areasHandler() ? locations->areasHandler()->GetArea(character->workAreaId) : nullptr;
}

void CharactersHandler::OnCharacterWorkStart(CharacterModel* character) {
    auto* target = GetWorkTarget(character);
    if (!target) return;
    if (auto bounds = target->GetWorkBounds()) MoveCharactersAwayBounds(*bounds, target->IsWaterWork());
    if (auto goal = target->GetWorkerGoal()) character->workBehavior->AddGoal(goal);
}

void CharactersHandler::OnCharacterNeedVisit(CharacterModel* character) {
    if (auto* object = objectsHandler->GetRandomVisitObjects()) character->workBehavior->AddVirtualGoal(New<VirtualGoal>(object));
}

std::optional<Point> CharactersHandler::GetHomePoint(CharacterModel* character) const {
    auto* home = objectsHandler->GetLocationObjectInstance(character->dwellingId);
    if (!home) return {};
    auto around = isometricLayout->GetFreePointsAroundBounds(home->bounds, false);
    if (around.empty()) return home->GetRandomBottomInnerBorderPoint();
    return around[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(around.size())))];
}

// Nobody starts on another one's feet, as long as there is room.
void CharactersHandler::SetStartPoint(CharacterModel* character) {
    auto* target = character->isWorking() ? GetWorkTarget(character) : nullptr;
    Ref<WorkerGoal> goal = target ? target->GetWorkerGoal() : nullptr;
    if (auto place = goal ? goal->GetGoalActionPoint({}) : std::nullopt) {
        character->workBehavior->SetInitGoal(goal);
        return character->SetStartPoint(place->position(), isometricLayout->IsWaterAtPoint(place->position()));
    }
    std::optional<Point> point;
    for (int attempt = 0; attempt < 11; ++attempt) {
        point = GetHomePoint(character);
        if (!point) point = isometricLayout->GetFreeStartPoint(1, 1, false);
        if (!point) throw std::runtime_error("there is no free point");
        if (std::ranges::none_of(characters, [&](auto& other) { return other != character && MathUtils::Equal(other->isoX(), point->x) && MathUtils::Equal(other->isoY(), point->y); })) break;
    }
    character->SetStartPoint(*point, isometricLayout->IsWaterAtPoint(*point));
    SetDefaultAreaToCharacter(character);
}

// It strolls around its home, or around something else.
void CharactersHandler::SetDefaultAreaToCharacter(CharacterModel* character) {
    auto* place = objectsHandler->GetLocationObjectInstance(character->dwellingId);
    if (!place) place = objectsHandler->GetRandomObject();
    character->SetMovementArea(place ? place->bounds : Rect{character->isoX(), character->isoY(), 1, 1}, DwellingModel::settlerMoveDistance, false);
}

// Satellites

Ref<SatelliteCharacterModel> CharactersHandler::CreateSatelliteCharacterModel(SatelliteCharacterParams* params, ISatelliteCharacterTarget* target) {
    auto* definition = Library::Instance().GetCharacterData(params->characterId);
    if (!definition) throw DataError("Satellite character library data not found or character type is not satellite. Character id" + std::to_string(params->characterId));
    auto model = params->CreateSatelliteCharacterModel(definition, userData ? userData->userPreferences() : nullptr);
    const Point spawn = target->GetSatelliteSpawnPoint();
    model->targetId = target->GetSatelliteTargetId();
    BindCharacter(model, true);
    model->SetStartPoint(spawn, isometricLayout->IsWaterAtPoint(spawn));
    if (isometricLayout->IsAreaUnlockedAtPoint(spawn.x, spawn.y)) model->SetMoveAreaId(isometricLayout->GetNodeAreaId(spawn.x, spawn.y));
    model->SetMovementArea(target->GetSatelliteMoveBounds(), params->moveDistance, true);
    return model;
}

void CharactersHandler::CreateLocationSatelliteCharacters(const std::vector<Ref<LocationSatelliteCharacterTarget>>& targets) {
    for (auto& target : targets) {
        try {
            auto model = CreateSatelliteCharacterModel(target->satelliteParams, target);
            model->eventId = target->eventId, model->AreaId = target->AreaId;
            satelliteCharacters.push_back(model);
        } catch (const std::exception& error) {
            Logger::LogError(std::string("Create satellite characters error. ") + error.what());
        }
    }
}

void CharactersHandler::OnSatelliteCharacterSpawn(ISatelliteCharacterTarget* target, const std::vector<Ref<StateCharacterParams>>& wanted) {
    for (auto& params : wanted)
        for (int i = 0; i < params->characterCount; ++i) {
            try {
                satelliteCharacters.push_back(CreateSatelliteCharacterModel(params, target));
                characterAddedSignal.Invoke(satelliteCharacters.back(), false);
            } catch (const std::exception& error) {
                Logger::LogError(fmt::format("create satellite character model error. {}. {}", params->characterId, error.what()));
            }
        }
}

template<class F> void CharactersHandler::RemoveSatellites(F which) {
    for (auto& model : Satellites(satelliteCharacters)) {
        if (!which(*model)) continue;
        std::erase(satelliteCharacters, model);
        model->Remove(true);
    }
}

void CharactersHandler::OnSatelliteCharacterRemove(ISatelliteCharacterTarget* target) {
    RemoveSatellites([id = target->GetSatelliteTargetId()](auto& model) { return model.targetId == id; });
}
void CharactersHandler::RemoveSatellitesFromArea(int areaId) {
    RemoveSatellites([=](auto& model) { return model.AreaId == areaId; });
}
void CharactersHandler::OnSatelliteCharacterUpdate(BaseObjectModel* target) {
    for (auto& model : satelliteCharacters)
        if (model->targetId == target->GetSatelliteTargetId()) model->SetMovementArea(target->GetSatelliteMoveBounds(), 5, true);
}

void CharactersHandler::Clear() {
    for (auto& character : std::exchange(locationCharacters, {})) BindCharacter(character, false);
    RemoveSatellites([](auto&) { return true; });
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

CharacterModel* CharactersHandler::GetCharacterModel(int id) const {
    for (auto& character : characters)
        if (character->instanceId() == id) return character;
    return nullptr;
}

template<class F> static CharactersHandler::Characters Those(const CharactersHandler::Characters& characters, F fits) {
    CharactersHandler::Characters found;
    std::ranges::copy_if(characters, std::back_inserter(found), fits);
    return found;
}
CharactersHandler::Characters CharactersHandler::GetCharacterModelsByLibraryId(int id) const { return Those(characters, [=](auto& one) { return one->libraryId() == id; }); }
CharactersHandler::Characters CharactersHandler::GetSettlers() const { return Those(characters, [](auto& one) { return one->isSettled(); }); }
CharactersHandler::Characters CharactersHandler::GetSettledCharactersInDwelling(int id) const { return Those(characters, [=](auto& one) { return one->IsSettledInDwelling(id); }); }
CharactersHandler::Characters CharactersHandler::GetWorkingCharactersInObject(int id) const { return Those(characters, [=](auto& one) { return one->IsWorkingInObject(id); }); }
CharactersHandler::Characters CharactersHandler::GetWorkingCharactersInArea(int id) const { return Those(characters, [=](auto& one) { return one->IsWorkingInArea(id); }); }

CharacterModelBase* CharactersHandler::GetCharacterAtCords(float gridX, float gridY) const {
    for (auto& character : locationCharacters)
        if (std::round(character->isoX()) == std::trunc(gridX) && std::round(character->isoY()) == std::trunc(gridY)) return character->visible ? character.get() : nullptr;
    return nullptr;
}

// Walking

void CharactersHandler::UpdateCharacterPositions(float enterFrameMultiplier) {
    auto* preferences = userData ? userData->userPreferences() : nullptr;
    const float speed = preferences ? preferences->GetCharacterSpeedMultiplier() : 1;
    auto advance = [&](auto& list) {
        for (size_t i = 0; i < list.size(); ++i) {
            Ref<CharacterModelBase> character = list[i];
            if (!isometricLayout->IsInGridBounds(character->isoX(), character->isoY())) isometricLayout->MoveEntityToGridBounds(character);
            if (auto* next = character->GetNextPathPoint()) character->UpdatePosition(enterFrameMultiplier, isometricLayout->IsWaterAtPoint(*next), 1, speed);
        }
    };
    advance(locationCharacters);
    advance(satelliteCharacters);
}

void CharactersHandler::MoveCharactersToRandomPosition() {
    for (auto& character : Satellites(satelliteCharacters)) character->MoveToRandomPosition(false);
    for (auto& character : Characters(locationCharacters)) character->MoveToRandomPosition(false);
}

void CharactersHandler::MoveActiveCharacter(float x, float y) {
    CharacterModelBase* character = activeCharacter;
    if (!character) return;
    activeCharacter = nullptr;
    character->DisableRandomMovement();
    character->MoveToPosition(x, y, false);
}

void CharactersHandler::OnCharacterPathRequest(CharacterModelBase* character, Vec2 point, bool ignorePassableTile, PathRequestPriority priority, int ignoreLockedAreaId) {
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
        } else to = isometricLayout->GetFreeRandomPoint(1, 1, water);
        if (!to) return character->MoveToRandomPosition(true);
        character->MoveToPosition(to->x, to->y, true);
    }
}
