#pragma once
#include <functional>
#include <string>
#include <vector>
#include "app/base/Forward.h"
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "net/Forward.h"
#include "net/InUse.h"

class IUserData;
class InvitableFriendsHandler;
class LocationListItemModel;
class NeighbourModel;
class NeighbourPanelItem;
class NeighbourPanelModel;
class NeighbourWindowModel;
class SuggestedFriendsHandler;
class UserModel;
template<class T>
class ICategoryStrategy;

// Places in a list that commands have asked for.
class AskedPlaces : public Object, public IStock {
public:
    bool Take(int amount) override {
        count += amount;
        return true;
    }
    void GiveBack(int amount) override { count -= amount; }
    int count = 0;
};

// Who follows the player and whom the player follows. A friend does both, and has a model in either list.
class NeighbourHandler : public Object {
public:
    using Neighbours = std::vector<Ref<NeighbourModel>>;
    using FollowerRecords = Records<RawUserFollowerData>;
    using Users = Records<RawUserData>;
    static constexpr auto FAVORITE_TEXT_NOTIFICATION_COLOR = "#5900FF";

    NeighbourHandler(IUserData* userData, UserCacheService* userCache);
    ~NeighbourHandler() override;

    // The start doesn't wait for it: the lists are whole once isNeighboursReady is set.
    void Init(PlayerModel* value, const ServerResponse& state);
    void InitArtificialFriends();
    void InitNeighboursPanel();

    int playerId() const;
    int neighbourLimit() const;
    int blacklistLimit() const;
    int favouriteLimit() const;
    int maxEnergyPerVisit() const;
    TimerController* timerController() const;
    bool CheckMinVisitLevelReached() const;
    bool IsFollowingLimitReached() const;  // and says so
    bool isBlacklistFull() const;

    NeighbourModel* GetFollower(int id) const;
    NeighbourModel* GetFollowing(int id) const;
    NeighbourModel* GetNeighbour(int id) const;  // none who is deleted or declined
    NeighbourModel* GetApplicationFollower(const std::string& facebookId) const;
    NeighbourModel* GetApplicationFollowing(const std::string& facebookId) const;
    bool IsBlocked(int id) const;
    bool IsFavourite(int id) const;
    Neighbours GetNeighbours(bool sort) const;  // each user once
    Neighbours GetFriends() const;              // the real ones
    Neighbours GetNeighboursByStrategy(const ICategoryStrategy<NeighbourModel>& strategy) const;
    Neighbours GetInboxGifts() const;
    const Neighbours& GetBlacklist() const { return blacklist; }
    const Neighbours& GetFollowers() const { return followers; }
    Task<Neighbours> GetSuggestedFriends();
    Task<> FindUserById(int id);  // ends with searchUserCompleteSignal

    // Other players' records. They fail when the server doesn't tell.
    static Task<Users> SendNeighbourUserRequest(std::vector<int> ids);
    static Task<Users> SendSimpleUserRequest(std::vector<int> ids);
    UserModel* CreateUser(const RawUserData& record);

    void SendFollow(NeighbourModel* model);
    void SendUnfollow(NeighbourModel* model);
    void SendDecline(NeighbourModel* model);
    void SendFavouriteAdd(NeighbourModel* model);
    void SendFavouriteRemove(NeighbourModel* model);
    void SendBlockAddOrRemove(NeighbourModel* model);  // asks first
    void ConfirmBlacklistAdd(NeighbourModel* model);
    void SendBlacklistRemove(NeighbourModel* model, std::function<void()> onUnblocked);

    // Replies and pushes
    void UpdateFollowings(const FollowerRecords& records);
    void UpdateFollowers(const FollowerRecords& records, bool invokeChangeSignal);
    void OnFollowerAdded(const FollowerRecords& records);
    void OnFollowerRemoved(const FollowerRecords& records);
    void OnFollowingDeclined(const FollowerRecords& records);
    void AddNeighbour(NeighbourModel* model);
    void RemoveNeighbour(NeighbourModel* model);
    void RemoveSuggestedFriend(NeighbourModel* model);
    void BlockNeighbour(NeighbourModel* model);
    void UnblockNeighbour(NeighbourModel* model);
    void OnNeighbourAdded(NeighbourModel* model) { addedNeighbourSignal.Invoke(model); }
    void UpdateNeighbourViews();

    // Panel, window and visit
    void ShowNeighbourPanel(NeighbourModel* model);  // with an arrow at this one, if there is one
    void OnNeighbourWindowSignal(bool checkCategoryPriority);
    void ShowLocationsList(const std::vector<Ref<LocationListItemModel>>& locations, NeighbourPanelItem* panelItem);
    void ShowInviteDialogWindow();
    void Visit(NeighbourModel* model, int locationId, std::function<void()> onLocationReady);
    void OnVisitComplete();
    void OnSocialEnergyCapacityChange();

    // For gifts
    void HandleSelectNeighbour(NeighbourModel* model) { neighbourSelectedSignal.Invoke(model); }
    void AcceptGift(int id) { giftAcceptSignal.Invoke(id); }
    void DeclineGift(int id) { giftDeclineSignal.Invoke(id); }
    void ShowGiftWindow() { giftWindowShowSignal.Invoke(""); }

    void ShowFavoriteAmountNotification() const;
    void ShowBlacklistAmountNotification() const;
    void ShowLocationLockedNotification() const { ShowError("ui_neighbour_panel_location_locked"); }
    void ShowVisitLevelNotReachedNotification() const { ShowError("ui_neighbour_visit_level_not_reached"); }
    void ShowMinVisitLevelNotReachedNotificationText() const { ShowError("ui_visit_level_not_reached_notification"); }
    void ShowBlockedNeighborNotificationText() const { ShowError("ui_blocked_neighbor_notification"); }
    void ShowWaitNotification() const { ShowError("ui_button_wait"); }
    static void LogError(const std::string& message, int userId);  // here and on the server

    Signal<> changeNeighboursSignal;  // any list, or somebody in it
    Signal<NeighbourModel*> addedNeighbourSignal, removedNeighbourSignal, blacklistChangedSignal;
    Signal<NeighbourModel*> searchUserCompleteSignal;  // none: there is no such player
    Signal<NeighbourModel*> neighbourSelectedSignal, neighbourSendGiftSignal;
    Signal<int> giftAcceptSignal, giftDeclineSignal;
    Signal<const std::string&> giftWindowShowSignal;

    const Ref<NeighbourPanelModel> neighbourPanel;
    bool isNeighboursReady = false;
    bool isRequestedUserReady = true;  // no search is on its way

private:
    static void Sort(Neighbours& list);
    NeighbourModel* CreateFollower(const RawUserFollowerData& record);
    void CreateNeighbours(const FollowerRecords& followingRecords, const FollowerRecords& followerRecords);
    Task<> RequestUsers();
    Task<> RequestFollowers(std::vector<int> ids, Neighbours newFollowers);
    Task<> LoadUsers(std::vector<int> ids);
    void AfterUsersRequestComplete();
    void UpdateBlocked(int id, const RawUserFollowerData& record);
    Ref<NeighbourModel> FindKnownUser(int id);
    Ref<NeighbourModel> CreateStranger(UserModel* user);
    std::map<int, Weak<NeighbourModel>> strangers;  // who has been found, by his number
    void HandleGiftsButtonClick();
    void ShowError(const std::string& alias) const;

    IUserData* const userData;
    UserInterfaceModel* const ui;
    const Ref<UserCacheService> userCache;
    const Ref<SuggestedFriendsHandler> suggestedFriendsHandler;
    const Ref<InvitableFriendsHandler> invitableFriendsHandler;
    const Ref<AskedPlaces> askedFollowings = New<AskedPlaces>(), askedFavourites = New<AskedPlaces>();
    Ref<PlayerModel> player;
    Ref<NeighbourWindowModel> windowModel;
    Neighbours followers;  // the deleted and declined ones too
    Neighbours followings;
    Neighbours blacklist;
    Neighbours neighbours;  // as the panel last got them
};
