/*
 * Turns social actions into server commands: sending, accepting and declining gifts, setting the
 * wish list, viewing gifts and sending a placed object. Each command keeps its subjects from
 * construction on, because they are needed both to fill the payload and to handle the answer. A
 * good answer updates the followings, the followers or the resources. A failed one releases the
 * neighbours marked as processing, or removes the object from the world.
 */
#include "features/gifts/GiftCommands.h"
#include "app/IUserData.h"
#include "features/gifts/GiftObjectsHandler.h"
#include "features/resources/AppliedCostData.h"
#include "features/resources/LootModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "world/ObjectModel.h"

static Value::List ListOf(const std::vector<int>& ids) { return {ids.begin(), ids.end()}; }

// The receivers are kept as references and not as ids, so a failure can reach the same models
// again.
SocialGiftSend::SocialGiftSend(std::vector<Ref<NeighbourModel>> giftableFriends, int giftId)
    : SocialCommand(SocialCommandType::GIFT_SEND), giftableFriends(std::move(giftableFriends)), giftId(giftId) {}

SocialGiftSend::~SocialGiftSend() = default;

void SocialGiftSend::GetParams() {
    auto& userIds = payload["user_ids"].MakeList();
    for (auto& receiver : giftableFriends) userIds.emplace_back(receiver->id);
    payload["resource_id"] = giftId;
}

void SocialGiftSend::UpdateTarget(ServerResponse& response) { userData->UpdateFollowings(response.following); }

void SocialGiftSend::ProcessErrorResponse() {
    for (auto& receiver : giftableFriends) receiver->SetProcessing(false);
    // Sent once after the loop, so listeners find every receiver released.
    userData->neighboursHandler()->changeNeighboursSignal.Invoke();
}

void SocialGiftAnswer::UpdateTarget(ServerResponse& response) { userData->UpdateFollowers(response.followers, true); }

void SocialGiftAnswer::ProcessErrorResponse() {
    NeighbourHandler* neighbours = userData->neighboursHandler();
    // Only ids are kept here, so each sender is looked up again. One that is no longer among the
    // followers is skipped.
    for (int id : userIds)
        if (NeighbourModel* sender = neighbours->GetFollower(id)) sender->SetProcessing(false);
    neighbours->changeNeighboursSignal.Invoke();
}

SocialGiftAccept::SocialGiftAccept(std::vector<int> userIds) : SocialGiftAnswer(SocialCommandType::GIFT_ACCEPT, std::move(userIds)) {}
void SocialGiftAccept::GetParams() { payload["user_ids"] = ListOf(userIds); }

// A single id becomes a list of one, so the shared handling of errors works for both answers.
SocialGiftDecline::SocialGiftDecline(int userId) : SocialGiftAnswer(SocialCommandType::GIFT_DECLINE, {userId}) {}

SocialWishlistSet::SocialWishlistSet(std::vector<int> resourceIds)
    : SocialCommand(SocialCommandType::WISHLIST_SET), resourceIds(std::move(resourceIds)) {}

void SocialWishlistSet::GetParams() { payload["resource_ids"] = ListOf(resourceIds); }

GiftViewCommand::GiftViewCommand(std::vector<int> userObjectIds, GiftObjectModel* processingModel)
    : BaseCommand(CommonCommandTypes::OBJECT_GIFT_VIEW), userObjectIds(std::move(userObjectIds)), processingModel(processingModel) {}

void GiftViewCommand::GetParams() { payload["user_object_ids"] = ListOf(userObjectIds); }

void GiftViewCommand::OnHandleComplete() {
    // The model is optional. The notification is refreshed with or without it.
    if (processingModel) processingModel->updateItemSignal.Invoke();
    userData->UpdateGiftObjectNotification({});
}

SocialObjectSend::SocialObjectSend(ObjectModel* target, bool anonymous, int wareId)
    : SocialCommand(SocialCommandType::SOCIAL_OBJECT_SEND), target(target), anonymous(anonymous), wareId(wareId) {}

SocialObjectSend::~SocialObjectSend() = default;

// The position and the flip are read when the payload is built, not when the command is made, so
// the latest placement counts.
void SocialObjectSend::GetParams() {
    payload["ware_id"] = wareId;
    payload["x"] = target->isoX();
    payload["y"] = target->isoY();
    payload["anonymous"] = anonymous;
    payload["flipped"] = target->flipped() ? 1 : 0;
}

void SocialObjectSend::UpdateResources(AppliedCostData* appliedCosts) {
    // Gains are handed out as loot dropped at the centre of the world, while expenses go straight
    // to the resource amounts.
    userData->ProcessDropLocationLoot(appliedCosts->positiveCosts, DropLootPosition::WORLD_CENTER, true, {});
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    target->entityEffectSignal.Invoke("object_place", target);
}

void SocialObjectSend::OnHandleComplete() { target->afterBuildSignal.Invoke(); }  // the placing panel waits for it
void SocialObjectSend::ProcessErrorResponse() { target->Remove(false); }
