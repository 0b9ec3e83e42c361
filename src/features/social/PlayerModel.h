/*
 * Declares what is known about a user at three depths. IUser is the narrow view that list rows
 * read, UserModel holds the data of one user record, and PlayerModel adds signals and the lists
 * that belong to the local player. Rows reach the portrait through pictureUrl(), which resolves
 * the avatar icon first. Changes to a UserModel are silent, so a view that must follow the player
 * subscribes to PlayerModel's signals.
 */
#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"
#include "net/UserRecords.h"

class AppliedCostData;
struct Cost;

// A user as lists draw them.
class IUser {
public:
    virtual std::string name() const = 0;
    virtual int level() const = 0;
    virtual void SetLevel(int value) = 0;
    virtual std::string pictureUrl() const = 0;
    virtual void SetPictureUrl(const std::string& value) = 0;
    virtual int avatarIconId() const = 0;
};

class UserModel : public Object, public IUser, public IRenderableItem {
public:
    static constexpr auto BASE_REQUEST_FIELDS =
        "id,facebook_id,name,level,picture_url,locations,group_id,group_role,avatar_icon_id";
    // The base fields plus the wishlist. A record fetched with the base fields brings no wishlist,
    // and UpdateUser then leaves the known one alone.
    static constexpr auto NEIGHBOUR_REQUEST_FIELDS =
        "id,facebook_id,name,level,picture_url,locations,group_id,group_role,avatar_icon_id,wishlist";

    explicit UserModel(const RawUserData& data);
    void UpdateUser(const RawUserData& data);  // a newer record

    std::string name() const override { return _name; }
    int level() const override { return _level; }
    void SetLevel(int value) override { _level = value; }
    // Gives the resolved portrait, not the stored _pictureUrl. What SetPictureUrl stores is
    // therefore seen only while the avatar icon id is 0.
    std::string pictureUrl() const override { return GetAvatarIconUrl(); }
    void SetPictureUrl(const std::string& value) override { _pictureUrl = value; }
    int avatarIconId() const override { return _avatarIconId; }
    virtual int groupId() const { return _groupId; }
    virtual void SetGroupId(int value) { _groupId = value; }
    virtual std::string GetAvatarIconUrl() const;
    virtual std::string GetDebugInfo() const;
    bool hasWishlist() const { return !wishlist.empty(); }
    bool HasWish(int resourceId) const;

    // Render yields no item, and the other two throw in this class; a subclass that is to be drawn
    // as a list item of its own has to override them.
    BaseRenderableItem* Render(const std::string&) override { return nullptr; }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    int id = 0;
    std::string facebookId;
    // Location 1 and zero for pet and VIP level are also what the constructor takes when a record
    // lacks them.
    int locationId = 1, petId = 0, vipLevel = 0;
    std::vector<int> wishlist;
    std::vector<RawLocationUserData> locations;

protected:
    std::string _name, _pictureUrl;
    int _level = 0, _groupId = 0, _avatarIconId = 0;
};

// The local player. Each reply's user block is applied to it.
class PlayerModel : public UserModel {
public:
    static constexpr float PayingUserThreshold = 5;

    explicit PlayerModel(const RawUserData& data);
    // Takes a pointer because a reply may come without a user block. The costs may be null too;
    // the new levels are then announced without gains.
    void Update(const RawUserData* data, AppliedCostData* appliedCosts);  // none changes nothing
    void UpdateName(const std::string& name);
    std::string GetDefaultAvatarIconUrl() const;
    std::string GetDebugInfo() const override;
    // Pet id 0 stands for no pet, which is also what Update stores when the record has none.
    bool hasPet() const { return petId > 0; }
    bool hasFavourites() const { return !favourites.empty(); }

    Signal<int, const std::vector<Cost>&> levelUpSignal;  // once a level; the last one has the gains
    // Carries the level reached, once for each step up, but only once for a fall of any size.
    Signal<int, AppliedCostData*> vipLevelChange;
    Signal<> changeWishlistSignal, changePetSignal, changeEventSignal, changeAvatarIconSignal,
        changeAvatarLockIconSignal;
    Signal<const std::string&> changeAvatarNameSignal;

    std::vector<int> favourites, blacklist, unlockedAvatarIconIds;
    int eventId = 0;
    bool IsAppRated = false, IsPaying = false;

private:
    // Both helpers compare with the stored level, so Update has to call them before it overwrites
    // that.
    void UpdateVipLevel(int value, AppliedCostData* appliedCosts);
    void UpdateLevel(std::optional<int> value, AppliedCostData* appliedCosts);
    float _averageCheck = 0;
};
