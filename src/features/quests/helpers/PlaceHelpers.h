#pragma once
#include <vector>
#include "features/quests/helpers/Helper.h"

class UserLocationModel;

// For whoever leads the player to a place outside of a quest.
Ref<Helper> CreateAreaUnlockHelper(std::vector<int> areaIds, IUserData* userData);
Ref<Helper> CreateLocationUnlockHelper(const UserLocationModel* location,
                                       IUserData* userData);  // its gate on another location
Ref<Helper> CreateLocationChangeHelper(int locationId, IUserData* userData);
