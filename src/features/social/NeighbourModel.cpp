/*
 * Keeps what the player knows of another player, and stands between the views, the neighbour
 * handler and the neighbour's behaviour. A click arrives at one of the Handle methods, which check
 * for a running request and a block before passing it to the behaviour or the handler. The
 * server's answers come back through Update() and the On...Complete() methods, which change the
 * fields or the handler's lists, and signals tell the views. What depends on the category is asked
 * of the behaviour, which SetBehavior() exchanges. The user may be missing at first, and
 * facebookId(), HasWish() and the location getters need it.
 */
#include "features/social/NeighbourModel.h"
#include <algorithm>
#include <stdexcept>
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "features/social/LocationListItemModel.h"
#include "features/social/NeighbourBehaviors.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/PlayerModel.h"

// Starts with a plain behaviour, so the methods that ask it work before a category is set. The
// behaviour gets this while later fields are still unset, so its constructor must not read them.
NeighbourModel::NeighbourModel(int id, NeighbourHandler* handler)
    : handler(handler), id(id), behavior(New<NeighbourBehavior>(this)) {}
NeighbourModel::NeighbourModel(const RawUserFollowerData& record, NeighbourHandler* handler)
    : NeighbourModel(record.id, handler) {
    // The other constructor has finished by now, so Update() finds the defaults in place and a
    // behaviour to pass the timers to.
    Update(record);
}
NeighbourModel::~NeighbourModel() = default;

void NeighbourModel::SetBlocked(bool value) {
    _blocked = value;
    // Raised on every call, even when the value stays the same, unlike for the favourite flag
    // below.
    changeBlockStateSignal.Invoke();
}

void NeighbourModel::SetFavourite(bool value) {
    // The exchange stores the new value and returns the old one, so the signal comes only on a
    // real change.
    if (std::exchange(_favourite, value) != value) changeStateSignal.Invoke();
}

void NeighbourModel::SetVisitStarted(bool value) {
    isVisitStarted = value;
    changeStateSignal.Invoke();
}

int NeighbourModel::level() const { return user ? user->level() : 0; }
std::string NeighbourModel::facebookId() const { return user->facebookId; }
bool NeighbourModel::objectSocialUseEnabled() const { return !_blocked && behavior->objectSocialUseEnabled(); }
bool NeighbourModel::objectSocialGiftEnabled() const { return !_blocked && behavior->objectSocialGiftEnabled(); }
bool NeighbourModel::canBeUnfollowed() const { return behavior->canBeUnfollowed(); }
bool NeighbourModel::canBeBlocked() const { return behavior->canBeBlocked(); }
// One gift at a time: a gift still waiting from this neighbour rules out another.
bool NeighbourModel::canBeGiftable() const { return behavior->canBeGiftable() && giftResourceId == 0; }
int NeighbourModel::visitEnergyAmount() const {
    // With a limit of 5 and 3 used, 2 are left; with 6 used the result is 0, not -1. A blocked
    // neighbour always gives 0.
    return objectSocialUseEnabled() ? std::max(0, handler->maxEnergyPerVisit() - visitEnergyUsed) : 0;
}
// The category is read from the behaviour's class, so there is no separate flag to keep in step.
bool NeighbourModel::isFriend() const { return As<FriendBehavior>(behavior); }
bool NeighbourModel::isFollowed() const { return As<FollowingBehavior>(behavior); }
bool NeighbourModel::isArtificialFriend() const { return As<ArtificialBehavior>(behavior); }
bool NeighbourModel::checkMinVisitLevelReached() const { return handler->CheckMinVisitLevelReached(); }
bool NeighbourModel::IsBelongToCategory(const std::string& category) const {
    return behavior->IsBelongToCategory(category);
}
bool NeighbourModel::HasWish(int resourceId) const { return user->HasWish(resourceId); }
AbstractResourceData* NeighbourModel::GetGiftResource() const {
    return hasGift() ? Library::Instance().GetResourceData(giftResourceId) : nullptr;
}
std::string NeighbourModel::ToString() const { return user ? user->GetDebugInfo() : std::to_string(id); }

const NeighbourModel::Locations& NeighbourModel::GetLocations() {
    // The list is built once and then reused. While the user has no locations nothing is stored,
    // so a later call tries again.
    if (!locationModels.empty() || user->locations.empty()) return locationModels;
    for (auto& [locationId, data] : Library::Instance().GetLocations()) {
        if (data->isTimeLimited() || !data->uiNavigationEnabled) continue;
        // Locked locations are listed too, marked as such. Only time-limited ones and those
        // without navigation are left out above.
        const bool unlocked = std::ranges::count(user->locations, locationId, &RawLocationUserData::location_id) > 0;
        locationModels.push_back(New<LocationListItemModel>(data, this, unlocked));
    }
    return locationModels;
}

NeighbourModel::Locations NeighbourModel::GetUnlockedLocations() {
    // Works on a copy, so the stored list keeps its locked locations.
    Locations open = GetLocations();
    std::erase_if(open, [](auto& location) { return !location->unlocked(); });
    return open;
}

// Its category

void NeighbourModel::SetBehavior(NeighbourBehavior* value) {
    // A behaviour that refuses to be changed stays, and the new one is dropped without a signal.
    // Otherwise the old one is cleared before it is let go, and the new one gets the last known
    // times, since earlier updates reached only its predecessor.
    if (!behavior->canChangeBehavior()) return;
    behavior->Clear();
    behavior = value;
    behavior->UpdateGiftTimer(giftTimeLeft);
    behavior->UpdateVisitTimer(visitTimeLeft);
    changeStateSignal.Invoke();
}

void NeighbourModel::SetFriendBehavior() { SetBehavior(New<FriendBehavior>(this)); }
void NeighbourModel::SetFollowingBehavior() { SetBehavior(New<FollowingBehavior>(this)); }
void NeighbourModel::SetFollowerBehavior() { SetBehavior(New<FollowerBehavior>(this)); }
void NeighbourModel::SetArtificialBehavior() { SetBehavior(New<ArtificialBehavior>(this)); }
void NeighbourModel::SetSuggestedBehavior() { SetBehavior(New<SuggestedBehavior>(this)); }

// The player's requests

void NeighbourModel::Refuse(bool condition, const char* message) const {
    // Throws when the condition holds, so callers pass what must not be. ToString() falls back to
    // the id when there is no user.
    if (condition) throw std::logic_error(message + ToString());
}

// Not while another one is on its way.
bool NeighbourModel::CanRequest(const char* whenBlocked) const {
    // Checked before the block: while a request is running a click is ignored quietly, even for a
    // blocked neighbour, and nothing is thrown.
    if (isProcessing()) return false;
    Refuse(_blocked, whenBlocked);
    return true;
}

void NeighbourModel::HandleFollow() {
    if (CanRequest("Unable to follow blocked user ")) behavior->Follow();
}

void NeighbourModel::HandleUnfollow() {
    if (CanRequest("Unable to unfollow blocked user ")) behavior->Unfollow();
}

void NeighbourModel::HandleDecline() {
    // The extra conditions let CanRequest() decide first: a running request is still ignored, and
    // a blocked user still gets the message about the block.
    Refuse(declined && !_blocked && !isProcessing(), "User already declined  ");
    if (CanRequest("Unable to decline blocked user ")) behavior->Decline();
}

void NeighbourModel::HandleBlockOrRemove() { handler->SendBlockAddOrRemove(this); }

void NeighbourModel::HandleBlock() {
    if (CanRequest("User already blocked. ")) handler->ConfirmBlacklistAdd(this);
}

void NeighbourModel::HandleUnblock(std::function<void()> onUnblocked) {
    if (isProcessing()) return;
    // The reverse of CanRequest(): here it is not being blocked that is an error.
    Refuse(!_blocked, "User is not blocked. ");
    handler->SendBlacklistRemove(this, std::move(onUnblocked));
}

void NeighbourModel::HandleChangeFavouriteState() {
    if (!CanRequest("Unable to change favourite state for blocked user ")) return;
    // The flag itself isn't touched here; it changes through SetFavourite().
    if (_favourite) handler->SendFavouriteRemove(this);
    else handler->SendFavouriteAdd(this);
}

void NeighbourModel::HandleVisit(int locationId, std::function<void()> onLocationReady) {
    if (isProcessing()) return;
    Refuse(_blocked, "Unable to visit blocked user ");
    if (checkMinVisitLevelReached()) handler->Visit(this, locationId, std::move(onLocationReady));
}

void NeighbourModel::HandleSelect() { handler->HandleSelectNeighbour(this); }

void NeighbourModel::SendProductGift() {
    if (isProcessing()) return;
    Refuse(_blocked, "");
    handler->neighbourSendGiftSignal.Invoke(this);
}

void NeighbourModel::AcceptGift() {
    if (!isProcessing()) handler->AcceptGift(id);
}

void NeighbourModel::DeclineGift() {
    if (!isProcessing()) handler->DeclineGift(id);
}

void NeighbourModel::ShowLocationsList(NeighbourPanelItem* panelItem) {
    // GetLocations() reads the user, so without one there is nothing to show.
    if (!user) return;
    if (!checkMinVisitLevelReached()) return handler->ShowVisitLevelNotReachedNotification();
    handler->ShowLocationsList(GetLocations(), panelItem);
}

// The server's answers

void NeighbourModel::Update(const RawUserFollowerData& record) {
    // Energy used and the gift keep their value when the record leaves them out, whereas both
    // times fall back to 0. A record without gift fields leaves gift 12 in place but sets its time
    // to 0.
    if (record.visit_energy_used) SetVisitEnergyUsed(*record.visit_energy_used);
    giftResourceId = record.gift_resource_id.value_or(giftResourceId);
    giftTimeLeft = record.gift_time_left.value_or(0);
    visitTimeLeft = record.visit_time_left.value_or(0);
    deleted = record.deleted == 1;
    declined = record.declined == 1;
    behavior->UpdateGiftTimer(giftTimeLeft);
    behavior->UpdateVisitTimer(visitTimeLeft);
}

void NeighbourModel::SetVisitEnergyUsed(int value) {
    const int before = std::exchange(visitEnergyUsed, value);
    // Sends the change in what is left, not in what is used: going from 3 used to 5 gives -2, and
    // a refill from 3 gives 3.
    if (before != value) changeVisitEnergySignal.Invoke(before - value);
}

void NeighbourModel::RefillVisitEnergy() {
    // Asks the behaviour directly, so a blocked neighbour is refilled too and has the energy once
    // unblocked.
    if (behavior->objectSocialUseEnabled()) SetVisitEnergyUsed(0);
}

void NeighbourModel::OnFollowComplete(const RawUserFollowerData& record) { behavior->OnFollowComplete(record); }
void NeighbourModel::OnUnfollowComplete() { behavior->OnUnfollowComplete(); }

void NeighbourModel::OnBlockComplete() {
    handler->BlockNeighbour(this);
    handler->UpdateNeighbourViews();
}

void NeighbourModel::OnUnblockComplete() {
    handler->UnblockNeighbour(this);
    handler->UpdateNeighbourViews();
}

void NeighbourModel::OnDeclineComplete() { RemoveFromList(); }

void NeighbourModel::Remove() {
    // Clears the behaviour before the model leaves the list. RemoveFromList() alone leaves it as
    // it is, for a model that is still to be used, as when a follower is accepted.
    behavior->Clear();
    RemoveFromList();
}

void NeighbourModel::RemoveFromList() { handler->RemoveNeighbour(this); }

std::string NeighbourModel::ItemTemplate(const std::string& itemType) { return behavior->ItemTemplate(itemType); }
