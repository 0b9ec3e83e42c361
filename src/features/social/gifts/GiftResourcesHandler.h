#pragma once
#include <optional>
#include <vector>
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"

class GameResource;
class GiftAcceptCategory;
class GiftObjectsCategory;
class GiftObjectsHandler;
class GiftResourceRequestCategory;
class GiftResourcesHandler;
class GiftSendWindowModel;
class GiftsWindowModel;
class InboxResourceHandler;
class IUserData;
class NeighbourHandler;
class NeighbourModel;
class PlayerModel;

// A resource that can be given away, and wished for.
class ResourceGiftModel : public Object, public TemplatedItem {
public:
    ResourceGiftModel(GameResource* resource, GiftResourcesHandler* handler);
    ~ResourceGiftModel() override;

    int resourceId() const;
    void HandleSendGift();
    void HandleLookFor();
    void HandleRemoveFromWishlist();
    std::string ItemTemplate(const std::string& itemType) override;

    const Ref<GameResource> resource;

private:
    GiftResourcesHandler* const handler;
};

// Gifts between neighbours: giving, accepting and declining, and the player's wishlist. The server decides what counts.
class GiftResourcesHandler : public Object {
public:
    using Gifts = std::vector<Ref<ResourceGiftModel>>;
    using Neighbours = std::vector<Ref<NeighbourModel>>;
    static constexpr size_t REQUESTS_LIMIT_COUNT = 50;  // receivers of one sending

    GiftResourcesHandler(IUserData* userData, NeighbourHandler* neighbourHandler);
    ~GiftResourcesHandler() override;
    void Init(PlayerModel* value);

    // Windows and badges
    void OnShowGiftsWindowSignal(const std::string& categoryName);  // empty: where it was left
    void ShowSendGiftWindow(ResourceGiftModel* gift);
    void UpdateCategoryNotifications();
    void OnLocationChange();

    // Giving
    const Gifts& GetGiftModels();
    ResourceGiftModel* GetGiftResourceModel(int resourceId);
    Neighbours GetNeighbours() const;  // who can get a gift now
    Neighbours GetNeighboursByWish(const ResourceGiftModel& gift) const;
    const Neighbours& GetSelectedFriends() const { return selectedFriends; }
    void HandleSelectGiftableFriend(NeighbourModel* neighbour);  // ticks, or takes the tick away
    void KeepSelectedFriendsAmong(const Neighbours& listed);
    void ClearSelectedFriends() { KeepSelectedFriendsAmong({}); }
    void HandleSendGifts(const ResourceGiftModel& gift, Neighbours receivers);

    // Receiving
    Neighbours GetInboxGifts() const;
    void HandleGiftAccept(const std::vector<int>& userIds);
    void HandleGiftDecline(int userId);
    InboxResourceHandler* inboxHandler() const;  // has what members of the player's group ask for

    // Wishing. The list changes when the server has answered.
    int wishlistSize() const;
    Gifts GetWishlistResources();
    bool CanAddedToWishlist(const ResourceGiftModel& gift);
    void AddToWishlist(const ResourceGiftModel& gift);
    void RemoveFromWishlist(const ResourceGiftModel& gift);

    Signal<>& changeWishlistSignal() const;
    Signal<>& changeNeighboursSignal() const;
    Signal<> giftableFriendSelectedSignal;

    const Ref<GiftObjectsHandler> giftObjectsHandler;

private:
    void OnGiftAccept(int userId) { HandleGiftAccept({userId}); }
    void RecountGiftObjects();
    void AddResourceRequestCategory();
    std::vector<int> wishes();  // as the player has asked for them
    void SetWishlist(std::vector<int> wishes);

    IUserData* const userData;
    const Ref<NeighbourHandler> neighbourHandler;
    const Ref<GiftAcceptCategory> giftAcceptCategory;
    const Ref<GiftObjectsCategory> giftObjectsCategory;
    const Ref<GiftResourceRequestCategory> giftResourceRequestCategory;
    Ref<PlayerModel> player;
    Ref<GiftsWindowModel> giftsWindowModel;
    Ref<GiftSendWindowModel> giftSendWindowModel;
    Gifts giftModels;
    std::vector<int> askedWishes;  // until the server has answered
    Neighbours selectedFriends;    // in the order in which they were ticked
    bool isLocationKnown = false;  // nothing is counted before
};
