/*
 * Defines one behaviour class for each kind of relation a neighbour can have with the player. The
 * base class refuses most actions and ignores commands and answers, and the subclasses open up
 * what their relation allows. A behaviour works on the one model it was made for and sends its
 * commands through that model's handler. Views and filters ask it for permissions, prefab names
 * and category membership.
 */
#pragma once
#include "app/base/Timers.h"
#include "features/social/NeighbourModel.h"

// What a neighbour's category decides: what the player may do, what a command's answer leads to, and which views show
// it. This one is a stranger's.
class NeighbourBehavior : public Object {
public:
    // Reads the handler from the model, so the model must have its handler set before a behaviour
    // is made. The empty default category means that a stranger matches no named category.
    explicit NeighbourBehavior(NeighbourModel* model, std::string category = "");

    virtual bool canChangeBehavior() const { return true; }
    virtual bool objectSocialUseEnabled() const { return false; }
    virtual bool objectSocialGiftEnabled() const { return false; }
    virtual bool canBeUnfollowed() const { return false; }
    virtual bool canBeBlocked() const { return false; }
    virtual bool canBeGiftable() const { return false; }
    virtual bool IsBelongToCategory(const std::string& category) const {
        // An empty argument means no filter and matches here; some subclasses decide otherwise.
        return category.empty() || category == _category;
    }

    std::string GetViewType(const std::string& itemType) const;
    std::string ItemTemplate(const std::string& itemType) const;  // bears the name of the view's class

    // Empty defaults let a caller pass on timer values and answers without first asking which
    // category it is dealing with.
    virtual void UpdateGiftTimer(int /*timeLeft*/) {}
    virtual void UpdateVisitTimer(int /*timeLeft*/) {}
    virtual void Follow() {}
    virtual void OnFollowComplete(const RawUserFollowerData&) {}
    virtual void OnFollowError() {}
    virtual void Unfollow() {}
    virtual void OnUnfollowComplete() {}
    virtual void Decline() {}
    virtual void Clear() {}

protected:
    // Subclasses replace just the names that differ; a follower, for instance, keeps the panel and
    // search views given here.
    virtual std::string GetNeighbourPanelViewType() const { return "NeighbourPanelItem"; }
    virtual std::string GetNeighbourListItemType() const { return "NeighbourListItem"; }
    virtual std::string GetSearchingListItemType() const { return "SearchingNeighbourListItem"; }

    NeighbourModel* const model;
    NeighbourHandler* const handler;

private:
    const std::string _category;
};

// The player has asked, and waits for an answer.
class FollowingBehavior : public NeighbourBehavior {
public:
    explicit FollowingBehavior(NeighbourModel* model)
        : NeighbourBehavior(model, NeighbourCategoryType::CATEGORY_FOLLOWING) {}
    bool canBeUnfollowed() const override { return true; }
    bool IsBelongToCategory(const std::string& category) const override;
    void Unfollow() override;
    // Once the unfollowing is confirmed, the model itself goes; there is no step back to a
    // stranger's behaviour.
    void OnUnfollowComplete() override { model->Remove(); }

protected:
    std::string GetNeighbourListItemType() const override { return "FollowingListItem"; }
    std::string GetSearchingListItemType() const override { return "SearchingFollowingListItem"; }
};

// They follow each other. Gifts and help each have their waiting time.
class FriendBehavior : public FollowingBehavior, public ITriggerable {
public:
    explicit FriendBehavior(NeighbourModel* model);
    bool objectSocialUseEnabled() const override { return true; }
    bool objectSocialGiftEnabled() const override { return true; }
    // A running gift timer means that the waiting time isn't over yet. The answer is read from the
    // timer on request, so no separate flag has to be kept in step.
    bool canBeGiftable() const override { return !giftTimer->running(); }
    bool IsBelongToCategory(const std::string& category) const override;
    BaseTimer* GetVisitTimer() const { return visitTimer->GetTimer(); }
    void UpdateGiftTimer(int timeLeft) override { giftTimer->UpdateTime(timeLeft); }
    void UpdateVisitTimer(int timeLeft) override;
    // Called by the visit timer when it runs out. UpdateVisitTimer does the same refill when an
    // update leaves the timer stopped.
    void OnVisitTimerTrigger() { model->RefillVisitEnergy(); }
    void Clear() override;

    // Timers identify their target by this number, which is the neighbour's own id.
    int instanceId() const override { return model->id; }
    void OnTrigger() override {}  // whoever offers gifts asks canBeGiftable

protected:
    std::string GetNeighbourPanelViewType() const override { return "FriendPanelItem"; }
    std::string GetNeighbourListItemType() const override { return "FriendListItem"; }
    std::string GetSearchingListItemType() const override { return "SearchingFriendListItem"; }

private:
    // Created in the constructor and not replaced afterwards, so the methods above use them
    // without a null check.
    const Ref<TimerBehavior> giftTimer, visitTimer;
};

// The friend that every player has.
class ArtificialBehavior : public FriendBehavior {
public:
    using FriendBehavior::FriendBehavior;
    // Keeps this friend as he is: his behaviour can't be exchanged, he can't be unfollowed, and he
    // takes no gifts whatever his timer says. The social use of objects stays enabled, as for
    // other friends.
    bool canChangeBehavior() const override { return false; }
    bool canBeUnfollowed() const override { return false; }
    bool canBeGiftable() const override { return false; }
};

// Has asked the player, or is the other half of a friend.
class FollowerBehavior : public NeighbourBehavior {
public:
    explicit FollowerBehavior(NeighbourModel* model)
        : NeighbourBehavior(model, NeighbourCategoryType::CATEGORY_FOLLOWER) {}
    bool canBeUnfollowed() const override { return true; }
    bool canBeBlocked() const override { return true; }
    void Follow() override;
    // Leaves this model a follower and adds a separate one for the friendship, so one player can
    // then be present under two models.
    void OnFollowComplete(const RawUserFollowerData& record) override;
    void OnFollowError() override;
    void Decline() override;

protected:
    std::string GetNeighbourListItemType() const override { return "FollowerListItem"; }
};

// Proposed by the server, or found by id.
class SuggestedBehavior : public NeighbourBehavior {
public:
    explicit SuggestedBehavior(NeighbourModel* model)
        : NeighbourBehavior(model, NeighbourCategoryType::CATEGORY_SUGGESTED) {}
    void Follow() override;
    // A failed request needs no handling here: the model leaves the suggestions only on success,
    // so the base class's empty OnFollowError is enough.
    void OnFollowComplete(const RawUserFollowerData& record) override;

protected:
    std::string GetNeighbourListItemType() const override { return "SuggestedFriendListItem"; }
};
