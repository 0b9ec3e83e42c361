/*
 * Creates and removes guests: satellites that stay around a target, market sale customers, and
 * fake characters who pass by. A creating method looks the character up in the Library, builds the
 * model, sets its start point and runs BindWalker on it. The model then goes into the list of its
 * kind, which UpdateCharacterPositions reads to advance walkers, so one outside the lists gets no
 * steps there. Where guests come in batches, errors are caught for each one, and a bad record
 * costs a single guest.
 */
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/UserRecords.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/entities/BaseObjectModel.h"
#include "world/grid/LocationIsometricLayout.h"

// Builds and places one satellite but doesn't list it: both callers push the result into
// satelliteCharacters themselves. An unknown character id throws DataError, so a caller needs a
// catch around it.
Ref<SatelliteCharacterModel> CharactersHandler::CreateSatelliteCharacterModel(SatelliteCharacterParams* params,
                                                                              ISatelliteCharacterTarget* target) {
    auto* definition = Library::Instance().GetCharacterData(params->characterId);
    if (!definition)
        throw DataError("Satellite character library data not found or character type is not satellite. Character id" +
                        std::to_string(params->characterId));
    auto model = params->CreateSatelliteCharacterModel(definition, userData ? userData->userPreferences() : nullptr);
    const Point spawn = target->GetSatelliteSpawnPoint();
    // Both values are needed after creation: OnSatelliteCharacterRemove finds satellites by
    // target, and OnSatelliteCharacterUpdate reuses moveDistance when the target's bounds change.
    model->target = target;
    model->moveDistance = params->moveDistance;
    BindWalker(model);
    model->entityEffectSignal.Add(this, &CharactersHandler::OnCharacterVisualEffect);
    model->SetStartPoint(spawn, isometricLayout->IsWaterAtPoint(spawn));
    // On a spawn point in a locked area no move area id is set, but the movement area below is
    // given all the same.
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
            // RemoveEventEntities and RemoveSatellitesFromArea pick satellites by these two ids,
            // so they have to be copied from the target. Unlike OnSatelliteCharacterSpawn, this
            // method doesn't invoke characterAddedSignal.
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
            // The try sits inside the inner loop, so a failed satellite is logged and the next one
            // is still attempted. Two entries with counts 2 and 3 make five attempts; a count of
            // zero makes none.
            try {
                satelliteCharacters.push_back(CreateSatelliteCharacterModel(params, target));
                characterAddedSignal.Invoke(satelliteCharacters.back(), false);
            } catch (const std::exception& error) {
                Logger::LogError(
                    fmt::format("create satellite character model error. {}. {}", params->characterId, error.what()));
            }
        }
}

void CharactersHandler::RemoveSatellites(const std::function<bool(const SatelliteCharacterModel&)>& which) {
    // Loops over a copy, because the erase below changes satelliteCharacters. The copy's Ref also
    // keeps the model alive for Remove after it has left the real list.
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
    // Only the bounds are new; each satellite keeps the moveDistance it was created with.
    for (auto& model : satelliteCharacters)
        if (model->target == target)
            model->SetMovementArea(target->GetSatelliteMoveBounds(), model->moveDistance, false);
}

// Everybody who came for an event leaves its area, or the map.
void CharactersHandler::RemoveEventEntities(int eventId) {
    RemoveSatellites([=](auto& model) { return model.eventId == eventId; });
    for (auto& character : Characters(locationCharacters)) {
        // The area is the one under the character's feet at this moment; whoever stands outside
        // event areas stays where he is.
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
    // The list must not be empty, since there is no valid index below a size of zero. Both callers
    // check that before they call.
    return all[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(all.size())))];
}

// Serves waiting and walking customers alike; the caller makes the difference through outfitId. It
// lists the model and announces it, so callers must not do so again. An unknown character id
// throws DataError before anything is listed.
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
    // With no room around the building, one random free point serves the whole group. Without even
    // that, nobody is created and the result is empty.
    if (free.empty())
        if (auto other = isometricLayout->GetFreeRandomPoint(1, 1, false)) free.push_back(*other);
    if (free.empty()) return added;
    for (auto& customer : customers) {
        try {
            // Chosen points stay in the list, so two customers can get the same one.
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
    // The record and the position are copied before the removal, which may release the old model
    // they come from.
    const RawMarketSaleCustomerData customer = oldCustomer->CachedCustomerData;
    const Point from = oldCustomer->GetPosition();
    RemoveMarketSaleCustomersInstant({oldCustomer});
    // The old customer is gone by now, so without a despawn point he simply vanishes and nobody
    // walks off in his place.
    if (deSpawnPoints.empty()) return;
    auto model = CreateCustomer(customer, customer.walk_outfit_id, from);
    // Added before MoveToPosition, so that a walk which ends at once is noticed too. The lambda
    // holds a plain pointer, because a Ref inside the model's own signal would make the model keep
    // itself alive.
    model->moveCompleteSignal.Add(
        this, [this, model = model.get()] { RemoveMarketSaleCustomersInstant({model}); }, 0, true);
    const Point to = OneOf(deSpawnPoints);
    model->MoveToPosition(to.x, to.y, true);
}

// Pass a separate list, never marketSaleCustomers itself, because the erase would change the list
// being looped over. The callers here build a list of one.
void CharactersHandler::RemoveMarketSaleCustomersInstant(const Customers& customers) {
    for (auto& customer : customers) {
        customer->Remove(true);
        std::erase(marketSaleCustomers, customer);
    }
}

// Who only passes by

Ref<FakeCharacterModel> CharactersHandler::CreateFakeCharacter(int characterId, Point startPoint) {
    auto* definition = Library::Instance().GetCharacterData(characterId);
    // Logs and returns an empty Ref instead of throwing; FakeCharacterGoalSequence::Execute tests
    // for that and goes on to its next goal.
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

// Only takes the character off the list. Calling Remove on the model is left to the caller, as
// FakeCharacterGoalSequence::RemoveCharacter does.
void CharactersHandler::RemoveFakeCharacter(FakeCharacterModel* character) {
    std::erase_if(fakeCharacters, [=](auto& other) { return other.get() == character; });
}
