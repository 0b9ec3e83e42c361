#pragma once
#include <vector>
#include "features/quests/helpers/Helper.h"

// For whoever leads the player to a place outside of a quest.
Ref<Helper> CreateAreaUnlockHelper(std::vector<int> areaIds, IUserData* userData);
Ref<Helper> CreateLocationChangeHelper(int locationId, IUserData* userData);
