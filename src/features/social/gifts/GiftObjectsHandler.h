#pragma once
#include <optional>
#include <vector>
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "foundation/IRenderableItem.h"

class GiftObjectsDetailedWindowModel;
class GiftObjectsHandler;
class IUserData;
class NeighbourModel;
class ObjectModel;
class UserModel;

// One gift, as a row of its sender's window.
class RenderableGiftObjectModel : public Object, public TemplatedItem {
public:
    RenderableGiftObjectModel(ObjectModel* giftObject, GiftObjectsHandler* handler);
    ~RenderableGiftObjectModel() override;

    void HandleShowGift();
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Controls/Item/Gift/GiftObjectDetailedItem";
    }

    const Ref<ObjectModel> giftObject;

private:
    GiftObjectsHandler* const handler;
};

// The gifts of one sender that stand on the location. Those who don't tell their names count as one sender.
class GiftObjectModel : public Object, public TemplatedItem {
public:
    using Rows = std::vector<Ref<RenderableGiftObjectModel>>;

    GiftObjectModel(int fromUserId, GiftObjectsHandler* handler);
    ~GiftObjectModel() override;

    bool isAnonymousGifts() const { return fromUserId == 0; }
    int GetNumberGifts() const { return static_cast<int>(gifts.size()); }
    int hasNew() const;                    // how many the player hasn't seen
    int indexOfLastGift() const;           // the newest one's id
    NeighbourModel* GetNeighbour() const;  // none unless the sender is a friend
    bool IsArtificialFriend() const;
    Rows GetRenderableGiftObjects() const;  // the newest first

    void AddGift(ObjectModel* gift);
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Controls/Item/Gift/GiftObjectItem"; }

    Signal<> updateItemSignal;  // its gifts, their marks or its sender's record

    GiftObjectsHandler* const handler;
    const int fromUserId;
    Ref<UserModel> user;  // none until known

private:
    void RemoveGift(ObjectModel* gift);

    std::vector<Ref<ObjectModel>> gifts;
};

// The objects that other players have given, by sender. They stand on the map like any other; here they are only found
// again.
class GiftObjectsHandler : public Object {
public:
    using Groups = std::vector<Ref<GiftObjectModel>>;

    explicit GiftObjectsHandler(IUserData* userData);
    ~GiftObjectsHandler() override;

    Groups GetGiftObjectData();  // in the order in which they are shown
    int hasNew();                // how many gifts the player hasn't seen

    void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>& objects);
    void HandleGiftObjectRemove(GiftObjectModel* group);  // it has lost one
    void ClearGiftObjectData() { giftObjectModels.reset(); }

    void ShowDetailedWindow(GiftObjectModel* group);
    void HandleShowGift(ObjectModel* gift);
    void VisitFriendLocation(NeighbourModel* neighbour);
    void SendCommandViewed(std::vector<int> ids, GiftObjectModel* group);

    Signal<> updateCategorySignal, updateCategoryButtonSignal;

    IUserData* const userData;

private:
    const Groups& groups();
    GiftObjectModel* GroupOf(const ObjectModel& gift);  // a new one for a sender's first
    Task<> RequestSenders();

    std::optional<Groups> giftObjectModels;  // of the location; found when first needed
    Ref<GiftObjectsDetailedWindowModel> detailedWindowModel;
};
