/*
 * Turns user records into models and tells listeners what changed on the local player. A record
 * first fills a UserModel through its constructor; UpdateUser later refreshes an ordinary user
 * without any signal. PlayerModel::Update goes further: it walks VIP level and level up one step
 * at a time, replaces the lists and flags, and invokes the matching signals. The portrait address
 * is worked out on request from icon id, picture and library, so it is never stored.
 */
#include "features/social/PlayerModel.h"
#include <algorithm>
#include <stdexcept>
#include "data/AvatarIcons.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "net/AppliedCostData.h"

static std::string DefaultIconUrl() {
    const Library& library = Library::Instance();
    // The config is tested before its icon id is read. Find gives a pointer to the stored
    // reference, hence the double dereference below.
    auto* icon = library.config ? library.avatarIcons.Find(library.config->defaultAvatarIconId) : nullptr;
    return icon ? (*icon)->iconUrl() : "";
}

UserModel::UserModel(const RawUserData& data)
    : id(data.id),
      facebookId(data.facebook_id),
      locationId(data.location_id.value_or(1)),
      petId(data.pet_id.value_or(0)),
      vipLevel(data.current_vip_level.value_or(0)),
      wishlist(data.wishlist),
      locations(data.locations),
      _name(data.name),
      _pictureUrl(data.picture_url),
      _level(data.level.value_or(0)),
      _groupId(data.group_id.value_or(0)),
      _avatarIconId(data.avatar_icon_id.value_or(0)) {}

// Pet and group keep their old value when the record lacks them, while level and icon fall back to
// 0 and location to 1.
void UserModel::UpdateUser(const RawUserData& data) {
    id = data.id;
    _level = data.level.value_or(0);
    facebookId = data.facebook_id;
    locationId = data.location_id.value_or(1);
    petId = data.pet_id.value_or(petId);
    _groupId = data.group_id.value_or(_groupId);
    _avatarIconId = data.avatar_icon_id.value_or(0);
    // Whoever asked for him first may not have asked for these.
    if (!data.locations.empty()) locations = data.locations;
    if (!data.wishlist.empty()) wishlist = data.wishlist;
}

std::string UserModel::GetAvatarIconUrl() const {
    // The picture counts only while no icon is chosen. With icon 7 chosen but disabled or unknown,
    // the default icon is shown, even if a picture is set.
    if (!_avatarIconId && !_pictureUrl.empty()) return _pictureUrl;
    auto* icon = Library::Instance().avatarIcons.Find(_avatarIconId);
    return icon && (*icon)->enabled ? (*icon)->iconUrl() : DefaultIconUrl();
}

bool UserModel::HasWish(int resourceId) const { return std::ranges::find(wishlist, resourceId) != wishlist.end(); }
std::string UserModel::GetDebugInfo() const {
    return "id: " + std::to_string(id) + ", name: " + _name + ", level: " + std::to_string(_level);
}
BaseRenderableItem* UserModel::ReRender(const std::string&, BaseRenderableItem*) {
    throw std::logic_error("a plain user has no list item");
}
std::string UserModel::GetViewType(const std::string&) { throw std::logic_error("a plain user has no list item"); }

// The base constructor has already taken both levels from the same record, so Update finds no rise
// and announces none.
PlayerModel::PlayerModel(const RawUserData& data) : UserModel(data) { Update(&data, nullptr); }

std::string PlayerModel::GetDefaultAvatarIconUrl() const { return DefaultIconUrl(); }

std::string PlayerModel::GetDebugInfo() const {
    return UserModel::GetDebugInfo() + ", is paying:" + (IsPaying ? "True" : "False") +
           ", check avg last 2 weeks:" + std::to_string(_averageCheck);
}

// Writes the value and tells whether it differed: 4 to 7 gives true, 7 to 7 gives false.
static bool Change(int& value, int to) { return std::exchange(value, to) != to; }

void PlayerModel::UpdateVipLevel(int value, AppliedCostData* appliedCosts) {
    // A fall is announced once, with the new value, while vipLevel still holds the old one; Update
    // stores it afterwards. A rise from 2 to 5 is announced as 3, 4 and 5, with vipLevel already
    // raised at each call.
    if (value < vipLevel) vipLevelChange.Invoke(value, appliedCosts);
    while (vipLevel < value) vipLevelChange.Invoke(++vipLevel, appliedCosts);
}

// The gains of all levels come in one list, and go with the last of them. Without a new level they stay in the reply.
void PlayerModel::UpdateLevel(std::optional<int> value, AppliedCostData* appliedCosts) {
    if (!value) return;
    // From 3 to 5, level 4 is announced with an empty list and level 5 with the gains.
    while (_level < *value) {
        const bool brings = ++_level == *value && appliedCosts;
        levelUpSignal.Invoke(_level, brings ? appliedCosts->SplitPositiveCosts("level_up") : std::vector<Cost>());
    }
    // Matters only for a lower value, which skips the loop and is taken without a signal.
    _level = *value;
}

void PlayerModel::Update(const RawUserData* data, AppliedCostData* appliedCosts) {
    if (!data) return;
    if (data->current_vip_level) UpdateVipLevel(*data->current_vip_level, appliedCosts);
    // Must follow UpdateVipLevel, which compares the new value with the old vipLevel.
    vipLevel = data->current_vip_level.value_or(0);
    _groupId = data->group_id.value_or(0);
    UpdateLevel(data->level, appliedCosts);
    favourites = data->favourites;
    blacklist = data->blacklist;
    wishlist = data->wishlist;
    changeWishlistSignal.Invoke();
    petId = data->pet_id.value_or(0);
    changePetSignal.Invoke();
    // A record without an event keeps the current one, so no signal follows; a missing icon in the
    // next line means 0.
    if (Change(eventId, data->event_id.value_or(eventId))) changeEventSignal.Invoke();
    if (Change(_avatarIconId, data->avatar_icon_id.value_or(0))) changeAvatarIconSignal.Invoke();
    unlockedAvatarIconIds = data->unlocked_avatar_icons;
    changeAvatarLockIconSignal.Invoke();
    if (data->name != _name) {
        _name = data->name;
        changeAvatarNameSignal.Invoke(_name);
    }
    IsAppRated = data->rate_app == 1;
    _averageCheck = data->check_average_last_two_weeks.value_or(0);
    // The threshold itself counts: an average of exactly 5 is paying.
    IsPaying = _averageCheck >= PayingUserThreshold;
}

void PlayerModel::UpdateName(const std::string& name) {
    // An empty or unchanged name is dropped, so listeners hear of real changes only.
    if (name.empty() || name == _name) return;
    _name = name;
    changeAvatarNameSignal.Invoke(name);
}
