/*
 * Defines the commands for sending, accepting and declining gifts, setting the wishlist, marking
 * gift objects as seen and leaving an object with a neighbour. Each constructor builds the payload
 * at once. When an answer comes, the overrides bring the local state in line: gifts sent update
 * the followings, gifts answered update the followers. After a refusal the gift commands invoke
 * changeNeighboursSignal so that views catch up, while the object command removes its object.
 */
#include "features/social/gifts/GiftCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/LootModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/gifts/GiftObjectsHandler.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "world/entities/ObjectModel.h"

SocialGiftSend::SocialGiftSend(const std::vector<Ref<NeighbourModel>>& giftableFriends, int giftId)
    : SocialCommand(SocialCommandType::GIFT_SEND, {{"resource_id", giftId}}) {
    // The list is created even without receivers, so the payload has user_ids in any case.
    auto& userIds = payload["user_ids"].MakeList();
    for (auto& receiver : giftableFriends) {
        userIds.emplace_back(receiver->id);
        Use(receiver);
    }
}

void SocialGiftSend::UpdateTarget(ServerResponse& response) {
    userData->neighboursHandler()->UpdateFollowings(response.following);
}

void SocialGiftSend::ProcessErrorResponse() { userData->neighboursHandler()->changeNeighboursSignal.Invoke(); }

SocialGiftAnswer::SocialGiftAnswer(std::string name, const std::vector<int>& userIds, Value::Map params)
    : SocialCommand(std::move(name), std::move(params)) {
    for (int id : userIds)
        if (NeighbourModel* sender = userData->neighboursHandler()->GetFollower(id)) Use(sender);
}

void SocialGiftAnswer::UpdateTarget(ServerResponse& response) {
    userData->neighboursHandler()->UpdateFollowers(response.followers, true);
}

void SocialGiftAnswer::ProcessErrorResponse() { userData->neighboursHandler()->changeNeighboursSignal.Invoke(); }

SocialGiftAccept::SocialGiftAccept(const std::vector<int>& userIds)
    : SocialGiftAnswer(SocialCommandType::GIFT_ACCEPT, userIds, {{"user_ids", userIds}}) {}

SocialGiftDecline::SocialGiftDecline(int userId)
    : SocialGiftAnswer(SocialCommandType::GIFT_DECLINE, {userId}, {{"user_id", userId}}) {}

SocialWishlistSet::SocialWishlistSet(const std::vector<int>& resourceIds)
    : SocialCommand(SocialCommandType::WISHLIST_SET, {{"resource_ids", resourceIds}}) {}

GiftViewCommand::GiftViewCommand(const std::vector<int>& userObjectIds, GiftObjectModel* processingModel)
    : BaseCommand(CommonCommandTypes::OBJECT_GIFT_VIEW, {{"user_object_ids", userObjectIds}}),
      processingModel(processingModel) {}

void GiftViewCommand::OnHandleComplete() {
    // The model is held weakly and may be gone by now, so it is checked. The notification is
    // updated either way.
    if (processingModel) processingModel->updateItemSignal.Invoke();
    userData->UpdateGiftObjectNotification({});
}

SocialObjectSend::SocialObjectSend(ObjectModel* target, bool anonymous, int wareId)
    : SocialCommand(SocialCommandType::SOCIAL_OBJECT_SEND, {{"ware_id", wareId},
                                                            {"x", target->isoX()},
                                                            {"y", target->isoY()},
                                                            {"anonymous", anonymous},
                                                            {"flipped", target->flipped() ? 1 : 0}}),
      target(target) {}
SocialObjectSend::~SocialObjectSend() = default;

void SocialObjectSend::UpdateResources(AppliedCostData* appliedCosts) {
    // Gains and costs take separate ways: what the player receives drops as loot in the world's
    // centre, and what he pays is booked directly.
    userData->ProcessDropLocationLoot(appliedCosts->positiveCosts, DropLootPosition::WORLD_CENTER, true, {});
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    target->entityEffectSignal.Invoke("object_place", target);
}

void SocialObjectSend::OnHandleComplete() { target->afterBuildSignal.Invoke(); }  // the placing panel waits for it
// The object already stands in the world while the command is on its way, so a refusal has to take
// it out again. The command's own reference keeps it alive until then.
void SocialObjectSend::ProcessErrorResponse() { target->Remove(false); }
