/*
 * Builds the neighbour, gift and rating handlers and links them. The neighbour panel's request for
 * a rating window goes by signal to the ratings controller, so the two handlers need not know each
 * other. Init has to run after construction to hand over the player and the server state.
 */
#include "features/social/SocialIntegrationController.h"
#include "features/seasons/ratings/RatingsController.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/gifts/GiftResourcesHandler.h"

SocialIntegrationController::SocialIntegrationController(IUserData* userData, UserCacheService* userCache)
    : neighboursHandler(New<NeighbourHandler>(userData, userCache)),
      giftResourceHandler(New<GiftResourcesHandler>(userData, neighboursHandler)),
      ratingsController(New<RatingsController>(userData)) {
    neighboursHandler->neighbourPanel->showRatingWindowSignal.Add(ratingsController.get(),
                                                                  &RatingsController::ShowRatingWindow);
}

SocialIntegrationController::~SocialIntegrationController() = default;

void SocialIntegrationController::Init(PlayerModel* player, const ServerResponse& state) {
    // Neighbours go first, because the gift handler was built on top of this handler.
    neighboursHandler->Init(player, state);
    giftResourceHandler->Init(player);
}

void SocialIntegrationController::InitArtificialFriends() { neighboursHandler->InitArtificialFriends(); }
