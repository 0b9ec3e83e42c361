/*
 * Declares the owner of the neighbour, gift and rating handlers. The references are const, so the
 * handlers stay the same for the owner's whole life.
 */
#pragma once
#include "app/base/Forward.h"
#include "engine/core/Object.h"
#include "net/Forward.h"

class GiftResourcesHandler;
class IUserData;
class RatingsController;

// Owns the handlers that deal with other players.
class SocialIntegrationController : public Object {
public:
    SocialIntegrationController(IUserData* userData, UserCacheService* userCache);
    ~SocialIntegrationController() override;

    void Init(PlayerModel* player, const ServerResponse& state);
    void InitArtificialFriends();

    // Must stay declared before giftResourceHandler: members are initialised in this order, and
    // that one receives this handler.
    const Ref<NeighbourHandler> neighboursHandler;
    const Ref<GiftResourcesHandler> giftResourceHandler;
    const Ref<RatingsController> ratingsController;
};
