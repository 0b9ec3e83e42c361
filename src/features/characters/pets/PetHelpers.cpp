/*
 * Turns quest conditions about pets into helpers that lead the player to the right place. The
 * table at the end maps a condition name to a factory. "PetInteract" searches the pet houses on
 * the strength of two merits, while "PetLevelGet" opens the pet window at one particular pet.
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/objects/Buildings.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "foundation/Action.h"

// Where the quests about pets lead.
namespace {
// Picks library ids of pet houses by the character they are for or by tag; either match is enough.
// With both lists empty, every pet house is taken. With characterIds {7} and no tags, only houses
// whose characterId() is 7 remain.
std::vector<int> HouseIds(const std::vector<int>& characterIds, const std::vector<int>& tags) {
    const std::vector<int> tagged = tags.empty() ? std::vector<int>() : ObjectHelper::GetIdsFromTags(tags);
    // Must look at the arguments and not at tagged: tags that match no object should give no
    // houses, not all of them.
    const bool any = characterIds.empty() && tags.empty();
    std::vector<int> ids;
    for (auto* house : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_PET_HOUSE})) {
        const bool named = std::ranges::count(characterIds, As<PetHouseObjectData>(house)->characterId());
        if (any || named || std::ranges::count(tagged, house->id)) ids.push_back(house->id);
    }
    return ids;
}

// The house of a pet with which that can be done now.
class PetInteractHelper : public FindObjectHelper {
public:
    PetInteractHelper(const std::vector<int>& characterIds, const std::vector<int>& tags, std::string actionType,
                      IUserData* userData)
        : FindObjectHelper(HouseIds(characterIds, tags), Tags(), userData), actionType(std::move(actionType)) {}

protected:
    // Two separate merits, so a finished house whose pet isn't ready still scores {1, 0}. A house
    // without a pet gets 0 for the second.
    std::vector<int> GetMerits(ObjectModel* object) const override {
        auto* house = As<PetHouseModel>(object);
        const PetModel* pet = house ? house->GetPetModel() : nullptr;
        return {object->isConstructed(), pet && IsReady(*pet)};
    }

private:
    bool IsReady(const PetModel& pet) const {
        if (actionType == "supply") return pet.isHungry();
        if (actionType == "follow") return pet.isFree();
        // An action type other than these three makes no pet ready.
        return actionType == "dismiss" && pet.canDismiss();
    }

    const std::string actionType;
};

class ShowConditionPetLeveInPetHouseWindowHelper : public Helper {
public:
    ShowConditionPetLeveInPetHouseWindowHelper(IUserData* userData, int characterId)
        : Helper(userData), characterId(characterId) {}

    void UpdateAction() override {
        const auto owned = userData->locationHandler()->GetCharactersByLibraryId(characterId);
        const Ref<PetModel> pet = owned.empty() ? nullptr : As<PetModel>(owned.front());
        // Cleared first, so that an update after the pet has gone leaves no action pointing at it.
        action = nullptr;
        // The lambda holds a Ref, which keeps the pet alive until the action is run or dropped.
        if (pet) action = CloseWindowsAnd(New<CustomAction>([pet] { pet->ShowPetHouseWindowWithPetLevelHelper(pet); }));
    }

private:
    const int characterId;
};

const ConditionHelper kinds[] = {
    {"PetInteract",
     [](auto& condition, auto* userData) -> Ref<Helper> {
         auto& about = condition.attribute();
         return New<PetInteractHelper>(about.character_ids, condition.tags.value_or(std::vector<int>()), about.action,
                                       userData);
     }},
    {"PetLevelGet",
     [](auto& condition, auto* userData) -> Ref<Helper> {
         return New<ShowConditionPetLeveInPetHouseWindowHelper>(userData,
                                                                condition.attribute().character_id.value_or(0));
     }},
};
}  // namespace
