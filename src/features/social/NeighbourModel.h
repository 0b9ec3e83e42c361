#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"

class AbstractResourceData;
class LocationListItemModel;
class NeighbourBehavior;
class NeighbourHandler;
class NeighbourPanelItem;
class UserModel;
struct RawUserFollowerData;

namespace NeighbourCategoryType {
inline constexpr const char* CATEGORY_NEIGHBOUR = "neighbour";  // friends, and those who haven't answered yet
inline constexpr const char* CATEGORY_FRIEND = "friend";
inline constexpr const char* CATEGORY_FOLLOWING = "following";
inline constexpr const char* CATEGORY_FOLLOWER = "follower";
inline constexpr const char* CATEGORY_FAVORITE = "favorite_neighbour";
inline constexpr const char* CATEGORY_CLAN = "clan";
inline constexpr const char* CATEGORY_SUGGESTED = "suggested";
}  // namespace NeighbourCategoryType

// Somebody who can be ticked in a list.
class ISelectableUser : public Object {
public:
    virtual void HandleSelect() = 0;

    bool selected = false;
    Ref<UserModel> user;  // none until the server has told who it is
};

// Another player, as the player knows them. What differs between friends, followers and strangers lies in its
// behaviour.
class NeighbourModel : public ISelectableUser, public TemplatedItem, public IWaiting {
public:
    using Locations = std::vector<Ref<LocationListItemModel>>;

    NeighbourModel(int id, NeighbourHandler* handler);
    NeighbourModel(const RawUserFollowerData& record, NeighbourHandler* handler);
    ~NeighbourModel() override;

    bool blocked() const { return _blocked; }
    void SetBlocked(bool value);
    bool favourite() const { return _favourite; }
    void SetFavourite(bool value);
    bool isProcessing() const { return IsInUse(this); }
    void UpdateWaiting() override { changeStateSignal.Invoke(); }
    bool hasGift() const { return giftResourceId > 0; }
    bool hasUserModel() const { return user; }
    int level() const;
    std::string facebookId() const;
    bool objectSocialUseEnabled() const;
    bool objectSocialGiftEnabled() const;
    bool canBeUnfollowed() const;
    bool canBeBlocked() const;
    bool canBeGiftable() const;
    int visitEnergyAmount() const;  // how often the player may still help there
    bool isFriend() const;
    bool isFollowed() const;
    bool isArtificialFriend() const;
    bool checkMinVisitLevelReached() const;
    bool IsBelongToCategory(const std::string& category) const;
    bool HasWish(int resourceId) const;
    AbstractResourceData* GetGiftResource() const;
    const Locations& GetLocations();
    Locations GetUnlockedLocations();
    std::string ToString() const;

    void SetFriendBehavior();
    void SetFollowingBehavior();
    void SetFollowerBehavior();
    void SetArtificialBehavior();  // for good
    void SetSuggestedBehavior();

    // What the player asks for. What a blocked neighbour rules out throws.
    void HandleFollow();
    void HandleUnfollow();
    void HandleDecline();
    void HandleBlockOrRemove();  // asks which
    void HandleBlock();
    void HandleUnblock(std::function<void()> onUnblocked = {});
    void HandleChangeFavouriteState();
    void HandleVisit(int locationId, std::function<void()> onLocationReady);
    void HandleSelect() override;
    void SendProductGift();
    void AcceptGift();
    void DeclineGift();
    void ShowLocationsList(NeighbourPanelItem* panelItem);

    // What the server says
    void Update(const RawUserFollowerData& record);
    void OnFollowComplete(const RawUserFollowerData& record);
    void OnUnfollowComplete();
    void OnBlockComplete();
    void OnUnblockComplete();
    void OnDeclineComplete();
    void RefillVisitEnergy();
    void Remove();
    void RemoveFromList();
    void OnVisitStart() { SetVisitStarted(true); }
    void OnVisitEnd() { SetVisitStarted(false); }

    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> changeStateSignal;
    Signal<> changeBlockStateSignal;
    Signal<int> changeVisitEnergySignal;  // by how much

    NeighbourHandler* const handler;
    const int id;
    Ref<NeighbourBehavior> behavior;
    int giftResourceId = 0;                   // of a follower: it waits in the player's inbox
    int giftTimeLeft = 0, visitTimeLeft = 0;  // as last told
    int visitEnergyUsed = 0;
    bool deleted = false, declined = false;
    bool isVisitStarted = false;

private:
    void SetBehavior(NeighbourBehavior* value);
    void SetVisitEnergyUsed(int value);
    void SetVisitStarted(bool value);
    void Refuse(bool condition, const char* message) const;
    bool CanRequest(const char* whenBlocked) const;

    Locations locationModels;
    bool _blocked = false, _favourite = false;
};
