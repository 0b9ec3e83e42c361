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

static Value::List ListOf(const std::vector<int>& ids) { return {ids.begin(), ids.end()}; }

SocialGiftSend::SocialGiftSend(std::vector<Ref<NeighbourModel>> giftableFriends, int giftId)
    : SocialCommand(SocialCommandType::GIFT_SEND), giftableFriends(std::move(giftableFriends)), giftId(giftId) {
    for (auto& receiver : this->giftableFriends) Use(receiver);
}

SocialGiftSend::~SocialGiftSend() = default;

void SocialGiftSend::GetParams() {
    auto& userIds = payload["user_ids"].MakeList();
    for (auto& receiver : giftableFriends) userIds.emplace_back(receiver->id);
    payload["resource_id"] = giftId;
}

void SocialGiftSend::UpdateTarget(ServerResponse& response) {
    userData->neighboursHandler()->UpdateFollowings(response.following);
}

void SocialGiftSend::ProcessErrorResponse() { userData->neighboursHandler()->changeNeighboursSignal.Invoke(); }

SocialGiftAnswer::SocialGiftAnswer(std::string name, std::vector<int> userIds)
    : SocialCommand(std::move(name)), userIds(std::move(userIds)) {
    for (int id : this->userIds)
        if (NeighbourModel* sender = userData->neighboursHandler()->GetFollower(id)) Use(sender);
}

void SocialGiftAnswer::UpdateTarget(ServerResponse& response) {
    userData->neighboursHandler()->UpdateFollowers(response.followers, true);
}

void SocialGiftAnswer::ProcessErrorResponse() { userData->neighboursHandler()->changeNeighboursSignal.Invoke(); }

SocialGiftAccept::SocialGiftAccept(std::vector<int> userIds)
    : SocialGiftAnswer(SocialCommandType::GIFT_ACCEPT, std::move(userIds)) {}
void SocialGiftAccept::GetParams() { payload["user_ids"] = ListOf(userIds); }

SocialGiftDecline::SocialGiftDecline(int userId) : SocialGiftAnswer(SocialCommandType::GIFT_DECLINE, {userId}) {}

SocialWishlistSet::SocialWishlistSet(std::vector<int> resourceIds)
    : SocialCommand(SocialCommandType::WISHLIST_SET), resourceIds(std::move(resourceIds)) {}

void SocialWishlistSet::GetParams() { payload["resource_ids"] = ListOf(resourceIds); }

GiftViewCommand::GiftViewCommand(std::vector<int> userObjectIds, GiftObjectModel* processingModel)
    : BaseCommand(CommonCommandTypes::OBJECT_GIFT_VIEW),
      userObjectIds(std::move(userObjectIds)),
      processingModel(processingModel) {}

void GiftViewCommand::GetParams() { payload["user_object_ids"] = ListOf(userObjectIds); }

void GiftViewCommand::OnHandleComplete() {
    if (processingModel) processingModel->updateItemSignal.Invoke();
    userData->UpdateGiftObjectNotification({});
}

SocialObjectSend::SocialObjectSend(ObjectModel* target, bool anonymous, int wareId)
    : SocialCommand(SocialCommandType::SOCIAL_OBJECT_SEND), target(target), anonymous(anonymous), wareId(wareId) {}

SocialObjectSend::~SocialObjectSend() = default;

void SocialObjectSend::GetParams() {
    payload["ware_id"] = wareId;
    payload["x"] = target->isoX();
    payload["y"] = target->isoY();
    payload["anonymous"] = anonymous;
    payload["flipped"] = target->flipped() ? 1 : 0;
}

void SocialObjectSend::UpdateResources(AppliedCostData* appliedCosts) {
    userData->ProcessDropLocationLoot(appliedCosts->positiveCosts, DropLootPosition::WORLD_CENTER, true, {});
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    target->entityEffectSignal.Invoke("object_place", target);
}

void SocialObjectSend::OnHandleComplete() { target->afterBuildSignal.Invoke(); }  // the placing panel waits for it
void SocialObjectSend::ProcessErrorResponse() { target->Remove(false); }
