/*
 * Picks characters out of a list for the various windows and puts them in the order in which they
 * are shown. Each strategy filters into a new list of references, leaving the given one as it was,
 * and some then sort by a tuple in which false comes before true. The groups at the end are fixed
 * sections that filter by group name.
 */
#include "world/characters/CharacterStrategies.h"
#include <tuple>
#include "app/base/Translator.h"
#include "world/characters/AvatarModel.h"

template<class F>
static ICharacterStrategy::Characters Filtered(const ICharacterStrategy::Characters& characters, F fits) {
    ICharacterStrategy::Characters chosen;
    std::ranges::copy_if(characters, std::back_inserter(chosen), [&](auto& character) { return fits(*character); });
    return chosen;
}

ICharacterStrategy::Characters CharacterGroupStrategy::GetCharacters(const Characters& characters) const {
    return Filtered(characters, [this](CharacterModel& character) { return character.groupName() == groupName; });
}

ICharacterStrategy::Characters LocationCharactersStrategy::GetCharacters(const Characters& characters) const {
    // The avatar and the pet are left out by address, because they are added below whatever their
    // location or status; otherwise they could appear twice.
    Characters here = Filtered(characters, [this](CharacterModel& one) {
        return &one != avatar && &one != pet && one.locationId() == locationId && one.IsActiveStatus();
    });
    // Inserted in reverse: [a, b] becomes [pet, a, b] and then [avatar, pet, a, b]. The pet may be
    // missing, the avatar may not.
    if (pet) here.insert(here.begin(), pet);
    here.insert(here.begin(), avatar);
    return here;
}

ICharacterStrategy::Characters SettlerStrategy::GetCharacters(const Characters& characters) const {
    auto settlers = Filtered(characters, [](CharacterModel& character) {
        return character.isSettler() && !character.IsDeactivatedStatus();
    });
    // An unsettled character with id 9 gives (false, 9) and so precedes a settled one with id 2,
    // (true, 2).
    std::ranges::sort(settlers, {},
                      [](auto& character) { return std::tuple(character->isSettled(), character->instanceId()); });
    return settlers;
}

ICharacterStrategy::Characters WorkerStrategy::GetCharacters(const Characters& characters) const {
    auto workers = Filtered(characters, [](CharacterModel& character) {
        return character.isWorker() && character.IsOnActiveLocation() && !character.IsDeactivatedStatus();
    });
    // The second key depends on the first: among the free the temporary lead, among the busy the
    // settled. The id comes last to fix the order of equals, which this sort does not preserve.
    std::ranges::sort(workers, {}, [](auto& character) {
        const bool free = character->canWork();
        return std::tuple(!free, free ? !character->isTemporary() : !character->isSettled(), character->instanceId());
    });
    return workers;
}

ICharacterStrategy::Characters CustomizationCharactersStrategy::GetCharacters(const Characters& characters) const {
    auto chosen = Filtered(characters, [](CharacterModel& character) { return character.canChangeSkin(); });
    std::ranges::sort(chosen, {}, [](auto& character) { return character->instanceId(); });
    return chosen;
}

const CharacterGroup::Groups& CharacterGroup::GetWorkerGroups() {
    static const Groups groups{CharacterGroup(HEROES), CharacterGroup(PEASANTS)};
    return groups;
}
const CharacterGroup::Groups& CharacterGroup::GetSettlerGroups() {
    static const Groups groups{CharacterGroup(AVATAR), CharacterGroup(HEROES), CharacterGroup(PEASANTS)};
    return groups;
}
// Hands out the very same list object as the settlers, so a change there shows here too.
const CharacterGroup::Groups& CharacterGroup::GetCustomGroups() { return GetSettlerGroups(); }
const CharacterGroup::Groups& CharacterGroup::GetPetGroups() {
    static const Groups groups{CharacterGroup(PETS)};
    return groups;
}
// The type is part of the translation key: "heroes" looks up "character_group_heroes".
std::string CharacterGroup::GetGroupName() const { return Translate("character_group_" + type); }
