#include "features/social/SocialIntegrationController.h"
#include "features/ratings/RatingsController.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"

SocialIntegrationController::SocialIntegrationController(IUserData* userData, UserCacheService* userCache)
    : neighboursHandler(New<NeighbourHandler>(userData, userCache)), ratingsController(New<RatingsController>(userData)) {
    neighboursHandler->neighbourPanel->showRatingWindowSignal.Add(ratingsController.get(), &RatingsController::ShowRatingWindow);
}

SocialIntegrationController::~SocialIntegrationController() = default;

void SocialIntegrationController::Init(PlayerModel* player, const ServerResponse& state) { neighboursHandler->Init(player, state); }
void SocialIntegrationController::InitArtificialFriends() { neighboursHandler->InitArtificialFriends(); }
