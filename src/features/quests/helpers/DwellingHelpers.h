#pragma once
#include "features/quests/helpers/Helper.h"

class CharacterModel;

// For whoever leads the player to a character's house outside of a quest.
Ref<Helper> CreateConcreteCharacterSettleHelper(const CharacterModel& character, IUserData* userData);
Ref<Helper> CreateConcreteCharacterSettleWindowHelper(const CharacterModel& character, IUserData* userData);
Ref<Helper> CreateFindDwellingAndOpenWindowHelper(int dwellingId, IUserData* userData);
