#include "features/social/SocialIntegrationController.h"
#include "features/social/NeighbourHandler.h"

SocialIntegrationController::SocialIntegrationController(IUserData* userData, UserCacheService* userCache)
    : neighboursHandler(New<NeighbourHandler>(userData, userCache)) {}

SocialIntegrationController::~SocialIntegrationController() = default;

void SocialIntegrationController::Init(PlayerModel* player, const ServerResponse& state) { neighboursHandler->Init(player, state); }
void SocialIntegrationController::InitArtificialFriends() { neighboursHandler->InitArtificialFriends(); }
