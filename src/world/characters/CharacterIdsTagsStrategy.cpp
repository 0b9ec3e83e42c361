/*
 * Keeps those who pass both filters, in their old order: ids 3 and 5 without tags let through
 * kinds 3 and 5, whatever their tags.
 */
#include "world/characters/CharacterIdsTagsStrategy.h"
#include "data/characters/AbstractCharacterData.h"

CharacterIdsTagsStrategy::List CharacterIdsTagsStrategy::GetItems(const List& data) const {
    List found;
    std::ranges::copy_if(data, std::back_inserter(found), [this](auto& character) {
        return (_tags.empty() || character->staticModel->ContainsTag(_tags)) &&
               (_ids.empty() || std::ranges::find(_ids, character->libraryId()) != _ids.end());
    });
    return found;
}
