/*
 * Chooses which dwelling a window shows and lets it step through the others. GetDwellings gathers
 * those in active locations, and ChangeDwellingByShiftIndex walks that list as a ring.
 * ForPopulation picks a house for a look at the whole population and prepares the action that
 * opens it.
 */
#include "features/characters/DwellingWindowModel.h"
#include "app/base/IUserData.h"
#include "data/objects/ObjectType.h"
#include "engine/scene/Parts.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/DwellingModel.h"

DwellingWindowModel::DwellingWindowModel(DwellingModel* target, IUserData* userData)
    : UpgradableObjectWindowModel(target, "dwelling"), userData(userData) {}
DwellingModel* DwellingWindowModel::dwelling() const { return As<DwellingModel>(target); }

// The list is gathered anew on each call, so dwellings that have come or gone since are taken into
// account.
std::vector<Ref<ObjectModel>> DwellingWindowModel::GetDwellings() const {
    auto* locations = userData->locationHandler();
    std::vector<Ref<ObjectModel>> dwellings;
    for (auto& object : locations->GetObjectsByType(ObjectType::TYPE_DWELLING, true, false))
        if (locations->IsActiveLocation(object->locationId())) dwellings.emplace_back(object);
    return dwellings;
}

bool DwellingWindowModel::ChangeDwellingByShiftIndex(int shift) {
    const auto dwellings = GetDwellings();
    if (dwellings.empty()) return false;
    const int count = static_cast<int>(dwellings.size());
    const int index = static_cast<int>(std::ranges::find(dwellings, target) - dwellings.begin());
    // Adding count keeps the remainder from going negative: with 3 dwellings, a shift of -1 from
    // index 0 gives (0 - 1 + 3) % 3 = 2, the last one. This holds for shifts down to -count. A
    // target that is no longer listed leads to the first dwelling.
    const auto& next = dwellings[static_cast<size_t>(index == count ? 0 : (index + shift + count) % count)];
    // With a single dwelling the ring leads back to itself, and the caller need not redraw.
    if (next == target) return false;
    TurnTo(next);
    return true;
}

Ref<WindowBaseModel> DwellingShowWindowAction::CreateWindowParameters() {
    // The cast to a reference throws std::bad_cast if the target is no dwelling.
    return New<DwellingWindowModel>(&dynamic_cast<DwellingModel&>(*target), userData);
}

// A full house hides its list unless somebody is to be pointed out in it.
Ref<DwellingShowWindowAction> DwellingShowWindowAction::ForPopulation(IUserData* userData) {
    auto* locations = userData->locationHandler();
    // The result is empty here and when no dwelling is found, so callers have to check it.
    if (!locations || locations->isVisiting()) return {};
    DwellingModel* chosen = nullptr;
    for (auto& object : locations->GetObjectsByType(ObjectType::TYPE_DWELLING, true, false)) {
        auto* dwelling = As<DwellingModel>(object);
        if (!dwelling || !locations->IsActiveLocation(dwelling->locationId())) continue;
        // The first dwelling is kept until one with room turns up, and that one then stays. Of A
        // full, B with room and C with room, B is chosen; if all are full, A.
        const bool isFirstWithRoom = chosen && !chosen->hasFreeSlot() && dwelling->hasFreeSlot();
        if (!chosen || isFirstWithRoom) chosen = dwelling;
    }
    if (!chosen) return {};
    auto action = New<DwellingShowWindowAction>(chosen, userData);
    std::vector<int> ids;
    if (!chosen->hasFreeSlot())
        for (auto& settler : locations->GetSettlers()) ids.push_back(settler->instanceId());
    action->SetCharacterIds(ids);
    return action;
}
