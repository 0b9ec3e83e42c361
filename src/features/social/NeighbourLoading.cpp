// How the neighbour handler's lists are filled, and kept as the server has them.
#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/SuggestedFriends.h"
#include "features/social/UserCacheService.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "net/ServerResponse.h"

using Neighbours = NeighbourHandler::Neighbours;
using Users = NeighbourHandler::Users;

static Task<Users> RequestUserRecords(std::vector<int> ids, const char* fields) {
    // The ids go out as one comma-separated string: {3, 7} becomes "3,7".
    Api::Params params{{"ids", fmt::format("{}", fmt::join(ids, ","))}, {"fields", fields}};
    auto reply = co_await Api::Post<std::optional<Users>>("users/get", std::move(params));
    // Both a reported error and a reply without data end in an exception, so whoever awaits this
    // must be ready to catch.
    if (reply.error) throw std::runtime_error(reply.error->ToString());
    if (!reply.data) throw std::runtime_error("Server responded with no data");
    co_return std::move(*reply.data);
}

Task<Users> NeighbourHandler::SendNeighbourUserRequest(std::vector<int> ids) {
    // Not a coroutine itself: it hands on the task, and the ids move into that task's own
    // parameter, so they outlive this call.
    return RequestUserRecords(std::move(ids), UserModel::NEIGHBOUR_REQUEST_FIELDS);
}
Task<Users> NeighbourHandler::SendSimpleUserRequest(std::vector<int> ids) {
    return RequestUserRecords(std::move(ids), UserModel::BASE_REQUEST_FIELDS);
}
UserModel* NeighbourHandler::CreateUser(const RawUserData& record) { return userCache->CreateUser(record, true); }

// Of those who were asked for: somebody else's record may still be on its way.
static void RemoveNeighboursWithoutUser(Neighbours& list, const std::vector<int>& asked) {
    std::erase_if(list, [&](auto& one) {
        const bool missing = !one->hasUserModel() && std::ranges::count(asked, one->id) > 0;
        // No signal is raised for a removal. Both callers of LoadUsers() redraw the views
        // afterwards.
        if (missing) Logger::LogError(fmt::format("[neighbours] Neighbour {} was removed. User not found", one->id));
        return missing;
    });
}

// Gives the listed neighbours their user models. A failed request is logged, not passed on, and
// the cleanup still runs: those asked for who have no user by then leave the lists, while those
// who already had one stay.
Task<> NeighbourHandler::LoadUsers(std::vector<int> ids) {
    if (ids.empty()) co_return;
    try {
        // The ids are copied here, not moved, because the cleanup below needs them after the wait.
        const Users users = co_await SendNeighbourUserRequest(ids);
        // A friend can have a model in both lists, and both get the user. The models are looked up
        // after the wait, so one that has left meanwhile is simply not found.
        for (auto& [id, record] : users)
            for (NeighbourModel* model : {GetFollowing(id), GetFollower(id)})
                if (model && record) model->user = CreateUser(*record);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[neighbours] Request users error. ") + fault.what());
    }
    RemoveNeighboursWithoutUser(followers, ids);
    RemoveNeighboursWithoutUser(followings, ids);
}

// The start

void NeighbourHandler::Init(PlayerModel* value, const ServerResponse& state) {
    // Set before any list is built, since both builders compare ids with playerId() to keep the
    // player out of their own lists.
    player = value;
    for (auto& [id, record] : state.followers)
        if (record) CreateFollower(*record);
    CreateNeighbours(state.following, state.followers);
    // Init() doesn't wait for the users. Until the request is done the lists may hold models
    // without one, and isNeighboursReady isn't set yet.
    RequestUsers().Forget();
}

// Returns null when the record is the player's own, so callers must check. The followers list owns
// the model; the returned pointer is only borrowed.
NeighbourModel* NeighbourHandler::CreateFollower(const RawUserFollowerData& record) {
    if (record.id == playerId()) {
        Logger::LogError(fmt::format("[neighbours] Try to Add yourself to follower {}", record.id));
        return nullptr;
    }
    auto follower = New<NeighbourModel>(record, this);
    // The cache may not know this user yet. The model then stays without one until LoadUsers()
    // fills it in.
    follower->user = userCache->GetUser(record.id);
    follower->SetFollowerBehavior();
    followers.push_back(follower);
    return follower.get();
}

// Sorts the followed into friends and pending ones. A following record with deleted or declined at
// 1 is passed over. The rest are friends only if the other side's record exists with 0 in both
// fields: a follower record with deleted 0 and declined 1 still gives a pending following.
void NeighbourHandler::CreateNeighbours(const FollowerRecords& followingRecords,
                                        const FollowerRecords& followerRecords) {
    for (auto& [id, record] : followingRecords) {
        if (!record) {
            Logger::LogError(fmt::format("[neighbours] unable create neighbour {} with null data", id));
        } else if (id == playerId()) {
            LogError("[neighbours] Try to add yourself to following", id);
        } else if (record->deleted != 1 && record->declined != 1) {
            auto following = New<NeighbourModel>(*record, this);
            auto* back = followerRecords.Find(id);
            if (back && *back && (*back)->deleted == 0 && (*back)->declined == 0) following->SetFriendBehavior();
            else following->SetFollowingBehavior();
            followings.push_back(following);
        }
    }
}

void NeighbourHandler::InitArtificialFriends() {
    for (auto& following : followings)
        if (Library::Instance().config->IsArtificialFriend(following->id)) following->SetArtificialBehavior();
    UpdateNeighbourViews();
}

// Somebody in both lists is asked for once, through followings: followings {1, 2} and followers
// {2, 3} ask for 1, 2, 3. With nobody to ask for, LoadUsers() returns at once and the completion
// step still runs.
Task<> NeighbourHandler::RequestUsers() {
    std::vector<int> ids;
    for (auto& following : followings) ids.push_back(following->id);
    for (auto& follower : followers)
        if (!GetFollowing(follower->id)) ids.push_back(follower->id);
    co_await LoadUsers(std::move(ids));
    AfterUsersRequestComplete();
}

void NeighbourHandler::AfterUsersRequestComplete() {
    for (auto& following : followings) following->SetFavourite(IsFavourite(following->id));
    for (auto& neighbour : GetNeighbours(false))  // of a friend it is the model that lists show
        if (IsBlocked(neighbour->id)) BlockNeighbour(neighbour);
    Sort(followers);
    Sort(followings);
    // Set before the views are updated, so that anything reading the flag during the redraw finds
    // it true.
    isNeighboursReady = true;
    UpdateNeighbourViews();
}

// Replies and pushes. An entry that can't be used doesn't hold up the others.

void NeighbourHandler::UpdateFollowings(const FollowerRecords& records) {
    if (records.empty()) return;
    // A null record or an id that isn't followed is passed over without a log entry. The signal
    // comes once, after all the updates.
    for (auto& [id, record] : records)
        if (NeighbourModel* following = record ? GetFollowing(id) : nullptr) following->Update(*record);
    changeNeighboursSignal.Invoke();
}

// With invokeChangeSignal false the models change quietly and telling the views is left to the
// caller.
void NeighbourHandler::UpdateFollowers(const FollowerRecords& records, bool invokeChangeSignal) {
    if (records.empty()) return;
    for (auto& [id, record] : records) {
        if (!record) continue;
        if (NeighbourModel* follower = GetFollower(record->id)) follower->Update(*record);
        else Logger::LogError(fmt::format("Unable to update follower {}", id));
    }
    if (invokeChangeSignal) changeNeighboursSignal.Invoke();
}

// Sorts each new follower into one of three cases: blocked ones only get their data updated, those
// the player already follows become friends at once, and the rest are announced after their users
// have loaded. For example, an unknown id 5 who isn't followed gets a new model, and is asked for
// only if the cache has no user.
void NeighbourHandler::OnFollowerAdded(const FollowerRecords& records) {
    std::vector<int> unknown;
    Neighbours newFollowers;
    for (auto& [id, record] : records) {
        if (!record) continue;
        suggestedFriendsHandler->RemoveFriendById(id);
        if (IsBlocked(id)) {
            UpdateBlocked(id, *record);
            continue;
        }
        NeighbourModel* follower = GetFollower(id);
        // A known follower keeps their model, so the list doesn't get a second one.
        // CreateFollower() gives null for the player's own id, which the next check passes over.
        if (follower) follower->Update(*record);
        else follower = CreateFollower(*record);
        if (!follower) continue;
        if (NeighbourModel* following = GetFollowing(id)) {
            following->deleted = false;  // he may have left while he was blocked
            following->SetFriendBehavior();
            // A friend is shown through the following model, so the follower's goes and the
            // following's comes in its place.
            removedNeighbourSignal.Invoke(follower);
            addedNeighbourSignal.Invoke(following);
            continue;
        }
        newFollowers.emplace_back(follower);
        if (!follower->hasUserModel()) unknown.push_back(id);
    }
    // Called even when nobody is unknown: followers whose user came from the cache are announced
    // there too.
    RequestFollowers(std::move(unknown), std::move(newFollowers)).Forget();
}

Task<> NeighbourHandler::RequestFollowers(std::vector<int> ids, Neighbours newFollowers) {
    co_await LoadUsers(std::move(ids));
    UpdateNeighbourViews();
    // A follower whose user couldn't be loaded has already been dropped by LoadUsers() and isn't
    // announced. The list passed in keeps such models alive until this loop is done.
    for (auto& follower : newFollowers)
        if (follower->hasUserModel()) OnNeighbourAdded(follower);
}

void NeighbourHandler::OnFollowerRemoved(const FollowerRecords& records) {
    for (auto& [id, record] : records) {
        // A blocked follower isn't removed but updated, so the models keep the deleted and
        // declined flags for later. Removing an unblocked one needs only the id, so a null record
        // will do.
        if (!IsBlocked(id)) {
            if (NeighbourModel* follower = GetFollower(id)) follower->Remove();
            continue;
        }
        if (record) UpdateBlocked(id, *record);
    }
}

// A blocked friend has two models, and the blacklist holds the one that he comes back with.
void NeighbourHandler::UpdateBlocked(int id, const RawUserFollowerData& record) {
    NeighbourModel* follower = GetFollower(id);
    if (follower) follower->Update(record);
    // Goes over a copy, as Update() can raise a signal whose listeners might change the blacklist.
    // The follower model was updated above and is left out here.
    for (auto& blocked : Neighbours(blacklist))
        if (blocked->id == id && blocked.get() != follower) blocked->Update(record);
}

void NeighbourHandler::OnFollowingDeclined(const FollowerRecords& records) {
    // The Ref keeps the model alive after the list has dropped it, so the signal's listeners still
    // get a valid object.
    for (auto& [id, record] : records)
        if (Ref<NeighbourModel> following = GetFollowing(id)) {
            std::erase(followings, following);
            removedNeighbourSignal.Invoke(following);
        }
    UpdateNeighbourViews();
}

// The search by id

Ref<NeighbourModel> NeighbourHandler::CreateStranger(UserModel* user) {
    auto stranger = New<NeighbourModel>(user->id, this);
    stranger->user = user;
    stranger->SetSuggestedBehavior();
    stranger->SetBlocked(IsBlocked(user->id));
    // Replaces any earlier stranger with this id. Keeping it here lets FindKnownUser() return the
    // same model while its request is running.
    strangers[user->id] = stranger;
    return stranger;
}

// Goes from the most specific source to the least: a suggestion, a neighbour whose user is loaded,
// a stranger with a request on its way, then a new stranger from the cached user. Null means that
// the server has to be asked.
Ref<NeighbourModel> NeighbourHandler::FindKnownUser(int id) {
    if (NeighbourModel* suggested = suggestedFriendsHandler->GetSuggestedFriend(id)) return suggested;
    if (NeighbourModel* neighbour = GetNeighbour(id); neighbour && neighbour->hasUserModel()) return neighbour;
    // A fresh model would not show that a request is running, so the waiting one is returned. An
    // idle one is made anew.
    if (NeighbourModel* asked = strangers[id]; asked && asked->isProcessing()) return asked;
    UserModel* user = userCache->GetUser(id);
    return user ? CreateStranger(user) : nullptr;
}

Task<> NeighbourHandler::FindUserById(int id) {
    isRequestedUserReady = false;
    Ref<NeighbourModel> found;
    // The player's own id skips both the lookup and the request, and so ends as not found.
    if (id != playerId() && !(found = FindKnownUser(id))) {
        try {
            const Users users = co_await SendNeighbourUserRequest(std::vector{id});
            for (auto& [key, record] : users)
                if (record) found = CreateStranger(CreateUser(*record));
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[neighbours] Request user error. ") + fault.what());
        }
    }
    isRequestedUserReady = true;
    // Fires in every outcome, with null when nobody was found or the request failed, and after the
    // flag is set, so listeners see the search as finished.
    searchUserCompleteSignal.Invoke(found);
}
