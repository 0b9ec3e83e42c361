/*
 * Carries out what each neighbour category does with commands, their answers, timers and view
 * names. Commands go out through the handler, and the answers come back to OnFollowComplete or
 * OnFollowError, which move models between the handler's lists and then refresh the views. A
 * follower who is followed back gets a second model, while a suggested player keeps his one model
 * and changes its behaviour.
 */
#include "features/social/NeighbourBehaviors.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/PlayerModel.h"

using namespace NeighbourCategoryType;

namespace {
class GiftTimerBehavior : public TimerBehaviorOf<TypedTimer<TimerType::TYPE_GIFT>> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { timerController->TriggerTarget(target); }
};

class VisitTimerBehavior : public TimerBehavior {
public:
    VisitTimerBehavior(FriendBehavior* friendBehavior, TimerController* timers)
        : TimerBehavior(friendBehavior, timers) {}
    // The cast holds because the constructor accepts nothing but a FriendBehavior as target.
    void OnTrigger() override { static_cast<FriendBehavior*>(target)->OnVisitTimerTrigger(); }
};
}  // namespace

NeighbourBehavior::NeighbourBehavior(NeighbourModel* model, std::string category)
    : model(model), handler(model->handler), _category(std::move(category)) {}

std::string NeighbourBehavior::GetViewType(const std::string& itemType) const {
    if (itemType == "neighbour-panel-item") return GetNeighbourPanelViewType();
    if (itemType == "neighbour-list-item") return GetNeighbourListItemType();
    if (itemType == "user-searching-list-item") return GetSearchingListItemType();
    if (itemType == "neighbour-blacklist-item") return "BlacklistItem";
    if (itemType == "neighbour-send-gift-item") return "SelectableUserListItem";
    if (itemType == "neighbour-inbox-item") return "GiftInboxItem";
    // An unknown item type throws, so a new kind of list needs a branch here before it can show
    // neighbours.
    throw std::invalid_argument("not implemented");
}

std::string NeighbourBehavior::ItemTemplate(const std::string& itemType) const {
    std::string folder = "Prefabs/Controls/Item/Neighbour/";
    if (itemType == "neighbour-panel-item") folder = "Prefabs/Panels/";
    if (itemType == "neighbour-inbox-item") folder = "Prefabs/Controls/Item/Gift/";
    // A friend in the panel gives "Prefabs/Panels/FriendPanelItem", the virtual getters supplying
    // the last part.
    return folder + GetViewType(itemType);
}

bool FollowingBehavior::IsBelongToCategory(const std::string& category) const {
    // Unlike the base class, this doesn't match an empty category, so a player who is merely
    // followed is left out when no category is named.
    return category == CATEGORY_FOLLOWING || category == CATEGORY_NEIGHBOUR;
}
void FollowingBehavior::Unfollow() { handler->SendUnfollow(model); }

FriendBehavior::FriendBehavior(NeighbourModel* model)
    : FollowingBehavior(model),
      giftTimer(New<GiftTimerBehavior>(this, handler->timerController())),
      visitTimer(New<VisitTimerBehavior>(this, handler->timerController())) {}

bool FriendBehavior::IsBelongToCategory(const std::string& category) const {
    // Leaves out CATEGORY_FOLLOWING, although the class derives from FollowingBehavior, so friends
    // don't appear among the unanswered requests.
    return category.empty() || category == CATEGORY_FRIEND || category == CATEGORY_NEIGHBOUR;
}

void FriendBehavior::UpdateVisitTimer(int timeLeft) {
    visitTimer->UpdateTime(timeLeft);
    // If the update leaves the timer stopped, no trigger will follow to refill the energy, so it
    // is done here.
    if (!visitTimer->running()) model->RefillVisitEnergy();
}

// The timers stay until this goes: a late answer may still set them.
void FriendBehavior::Clear() {
    giftTimer->Stop();
    visitTimer->Stop();
}

void FollowerBehavior::Follow() { handler->SendFollow(model); }
void FollowerBehavior::Decline() { handler->SendDecline(model); }

// A friend is a second model, among the followings.
void FollowerBehavior::OnFollowComplete(const RawUserFollowerData& record) {
    handler->AddNeighbour(model);  // its list item has taken it out
    // The new model gets its user, favourite mark and friend behaviour before it is added, so the
    // handler receives it complete. The old model stays in place as the follower half.
    auto made = New<NeighbourModel>(record, handler);
    made->user = model->user;
    made->SetFavourite(handler->IsFavourite(made->id));
    made->SetFriendBehavior();
    handler->AddNeighbour(made);
    handler->UpdateNeighbourViews();
    handler->OnNeighbourAdded(made);
}

void FollowerBehavior::OnFollowError() {
    // The list item took the model out when the request was sent, so a failed request has to put
    // it back.
    handler->AddNeighbour(model);
    handler->UpdateNeighbourViews();
}

void SuggestedBehavior::Follow() { handler->SendFollow(model); }

void SuggestedBehavior::OnFollowComplete(const RawUserFollowerData& record) {
    // The one model turns from suggested into followed and changes lists, so no second model is
    // made as for a follower.
    model->SetFollowingBehavior();
    handler->RemoveSuggestedFriend(model);
    handler->AddNeighbour(model);
    model->Update(record);
    handler->UpdateNeighbourViews();
    handler->OnNeighbourAdded(model);
}
