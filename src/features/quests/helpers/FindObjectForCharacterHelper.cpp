/*
 * Settles which characters a condition means and whether enough of them are present or on a
 * location. AnyOf and WantedBy build the Wanted, GetCharacters looks it up through the active
 * location's handler, and the two checks judge that list by compare mode. A mode other than "any"
 * or "all" fails both.
 */
#include "features/quests/helpers/FindObjectForCharacterHelper.h"
#include "app/base/IUserData.h"
#include "features/hud/actions/WareActions.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/CharacterIdsTagsStrategy.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"

Wanted AnyOf(const QuestConditionData& condition) {
    return {condition.attribute().character_ids, condition.tags.value_or(std::vector<int>())};
}

Wanted WantedBy(const QuestConditionData& condition) {
    Wanted wanted = AnyOf(condition);
    wanted.compareMode = condition.compareMode();
    return wanted;
}

// An empty result means there is nothing to open, which callers must expect.
Ref<IAction> GetBuildOrMainAction(ObjectModel* object) {
    if (auto build = object->GetShowBuildWindowAction()) return build;
    auto main = object->GetMainAction();
    if (As<ObjectUseAction>(main)) return {};
    return main;
}

FindObjectForCharacterHelper::Characters FindObjectForCharacterHelper::GetCharacters() const {
    const auto strategy = New<CharacterIdsTagsStrategy>(wanted.ids, wanted.tags);
    auto* shown = userData->locationHandler()->GetActiveLocationModel();
    return shown->charactersHandler->GetCharactersByCategory(*strategy);
}

// In mode "all" each wanted id needs a character; tags don't count. Ids 4 and 7 with just 4
// present give false.
bool FindObjectForCharacterHelper::IsCharactersUnlocked(const Characters& characters) const {
    if (wanted.compareMode == "any") return !characters.empty();
    auto isThere = [&](int id) {
        return std::ranges::any_of(characters, [id](auto& one) { return one->libraryId() == id; });
    };
    return wanted.compareMode == "all" && std::ranges::all_of(wanted.ids, isThere);
}

// For an empty list, "any" is false but "all" is true, so check presence first.
bool FindObjectForCharacterHelper::IsCharactersOnTargetLocation(const Characters& characters, int locationId) const {
    auto there = [locationId](auto& one) { return one->locationId() == locationId; };
    if (wanted.compareMode == "any") return std::ranges::any_of(characters, there);
    return wanted.compareMode == "all" && std::ranges::all_of(characters, there);
}
