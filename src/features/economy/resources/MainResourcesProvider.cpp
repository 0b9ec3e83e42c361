/*
 * Ties the level to the experience resource, and builds the list of social object costs at its
 * first use.
 */
#include "features/economy/resources/MainResourcesProvider.h"

void MainResourcesProvider::InitLevel(GameResource* value) {
    experience = value;
    levelModel = New<LevelModel>(value->amount());
}

const std::vector<Ref<CostModel>>& MainResourcesProvider::GetSocialObjectUseCosts() {
    if (socialObjectUseCosts.empty()) socialObjectUseCosts.push_back(GetSocialObjectUseCost());
    return socialObjectUseCosts;
}
