/*
 * Keeps who follows whom in the blocks "following" and "followers", and favourites and blacklist
 * as id lists in the user record. Two players are friends when both relations stand and neither
 * list of flags nor the blacklist speaks against it. Commands find their user through Target, then
 * change a relation or a list with Relate, Mark and Unmark. A parting sets a flag and leaves the
 * record, which later calls read to know that the two have met. LetNeighboursAct adds what the
 * sample users do by themselves, each deed once.
 */
#include <sstream>
#include "server/Game.h"
#include "server/rules/Neighbours.h"

// Friends: who follows whom, favourites and the blacklist. The sample users answer a request at once, or never.

static bool Stands(const Value* relation) {
    // No record, a deleted one and a declined one all mean the same: no relation.
    return relation && !Int(*relation, "deleted") && !Int(*relation, "declined");
}
static const Value::List& Marked(const Game& game, std::string_view list) { return List(game.state.At("user"), list); }

const Value::List& SampleUsers(const Game& game) { return game.Table("neighbours"); }
bool IsBlocked(const Game& game, int id) { return Contains(Marked(game, "blacklist"), id); }
// Blocking leaves both relations as they are, so a friend who is unblocked is a friend again at
// once.
bool IsFriend(const Game& game, int id) {
    return Stands(game.Look("following", id)) && Stands(game.Look("followers", id)) && !IsBlocked(game, id);
}

Value UserRecord(const Game& game, int id) {
    const Value& player = game.state.At("user");
    const Value* user = id == Int(player, "id") ? &player : game.TryFind("neighbours", id);
    Value record;
    // An id that is neither the player nor a sample user gives an empty value, which UserRecords
    // leaves out of its answer.
    if (!user) return record;
    // Only these fields are handed out; settings such as "silent" or "asks_after" stay on the
    // server.
    for (auto* key : {"id", "name", "level", "avatar_icon_id", "wishlist", "locations"}) record[key] = user->At(key);
    return record;
}

// Who names no fields gets them all.
static Value OnlyFields(Value record, const std::string& fields) {
    if (fields.empty()) return record;
    Value chosen;
    chosen["avatar_icon_id"] = record.At("avatar_icon_id");  // the sample users have no other picture
    std::istringstream list(fields);
    // "name,level" gives the icon, the name and the level. Unknown names are passed over, and the
    // id is missing unless it is named.
    for (std::string field; std::getline(list, field, ',');)
        if (const Value* value = record.Find(field)) chosen[field] = *value;
    return chosen;
}

Value UserRecords(const Game& game, const std::string& ids, const std::string& fields) {
    Value records;
    // Makes the answer an empty map, not an empty value, when no id is known.
    records.MakeMap();
    std::istringstream list(ids);
    for (std::string text; std::getline(list, text, ',');) {
        const int id = Int(Value(text));
        Value record = UserRecord(game, id);
        if (!record.isNone()) records[std::to_string(id)] = OnlyFields(std::move(record), fields);
    }
    return records;
}

Value SuggestedUsers(const Game& game) {
    Value records;
    records.MakeMap();
    for (auto& user : SampleUsers(game)) {
        const int id = Int(user, "id");
        // Ended relations don't count here, so a user the player has parted from can be suggested
        // again.
        if (Int(user, "unlisted") || Stands(game.Look("following", id)) || Stands(game.Look("followers", id)) ||
            IsBlocked(game, id))
            continue;
        records[std::to_string(id)] = UserRecord(game, id);
    }
    return records;
}

static int Target(const Game& game, const Value& params) {
    return Int(game.Find("neighbours", Int(params, "user_id")), "id");
}

// One that was there before keeps its times: to part and meet again brings no new help.
static const Value& Relate(Game& game, std::string_view block, int id) {
    // Works on a copy of the old record where there is one; only the id and the two flags are set
    // anew.
    Value relation = game.Look(block, id) ? *game.Look(block, id) : Value();
    relation["id"] = id;
    relation["deleted"] = 0;
    relation["declined"] = 0;
    return game.Add(block, std::move(relation));
}

// An id that isn't in the list does no harm, so callers needn't look first.
static void Unmark(Game& game, std::string_view list, int id) {
    Value::List ids = Marked(game, list);
    std::erase_if(ids, [id](const Value& one) { return Int(one) == id; });
    game.state["user"][list] = std::move(ids);
    game.ChangeUser();
}

static void Mark(Game& game, std::string_view list, int id, const char* limit) {
    // Taking the id out first keeps it from standing twice and from counting against the limit.
    // With a limit of 3 and [4, 7, 9], marking 7 leaves [4, 9], passes the check and gives [4, 9,
    // 7].
    Unmark(game, list, id);
    Value::List ids = Marked(game, list);
    game.Need(std::ssize(ids) < game.Config("social", limit), "limit", "that list is full");
    ids.push_back(id);
    // No ChangeUser is needed here, as Unmark has called it already.
    game.state["user"][list] = std::move(ids);
}

// Bonuses add up over all levels reached: 50 with bonuses of 5 and 10 on levels 1 and 2 makes 65
// at level 2.
int WithVipBonus(const Game& game, int amount, std::string_view bonus) {
    for (auto& level : game.Table("vip_levels"))
        if (Int(level, "id") <= Int(game.state.At("user"), "current_vip_level")) amount += Int(level, bonus);
    return amount;
}

static void Follow(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(!IsBlocked(game, id) && !Stands(game.Look("following", id)), "social",
              "that player is blocked, or followed already");
    // Ended relations stay in the block, so its size would count players who are no longer
    // followed.
    const auto followed =
        std::ranges::count_if(game.All("following"), [](auto& entry) { return Stands(&entry.second); });
    game.Need(followed < WithVipBonus(game, game.Config("social", "following_limit"), "following_bonus"), "limit",
              "no more players can be followed");
    Relate(game, "following", id);
    // One who follows already needs no second record or push, and a silent user leaves the request
    // open. Anyone else follows back right away.
    if (Stands(game.Look("followers", id)) || Int(game.Find("neighbours", id), "silent")) return;
    Relate(game, "followers", id);
    game.PushAfterAnswer("follower-added", "followers", id);
}

// It ends a friendship on both sides: otherwise the friend would be a request again.
static void Unfollow(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(!Contains(List(game.Library().At("config").At("social"), "artificial_friend_ids"), id), "social",
              "that friend stays");
    game.Change("following", id)["deleted"] = 1;
    if (game.Look("followers", id)) {
        Value& follower = game.Change("followers", id);
        follower["declined"] = 1;
        // A gift still noted on the relation goes with the friendship.
        follower["gift_resource_id"] = 0;
    }
    // Favourites must be followed, as AddFavourite demands, so the mark can't outlive the
    // following.
    Unmark(game, "favourites", id);
}

// The declined record stays, and by it AskForFriendship knows not to ask again.
static void Decline(Game& game, const Value& params) { game.Change("followers", Target(game, params))["declined"] = 1; }

static void AddFavourite(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(Stands(game.Look("following", id)), "social", "only a followed player can be a favourite");
    Mark(game, "favourites", id, "favourites_limit");
}

static void RemoveFavourite(Game& game, const Value& params) { Unmark(game, "favourites", Target(game, params)); }
static void Block(Game& game, const Value& params) { Mark(game, "blacklist", Target(game, params), "blacklist_limit"); }
static void Unblock(Game& game, const Value& params) { Unmark(game, "blacklist", Target(game, params)); }

// What the others do by themselves is told by its push alone: it is no part of the answer at hand.

static void AskForFriendship(Game& game, int id) {
    if (game.Look("followers", id) || IsBlocked(game, id)) return;  // who was turned away doesn't ask again
    Value& relation = game.state["followers"][std::to_string(id)];
    relation["id"] = id;
    relation["deleted"] = 0;
    relation["declined"] = 0;
    game.PushAfterAnswer("follower-added", "followers", id);
}

static void EndFriendship(Game& game, int id) {
    // Who doesn't follow has nothing to end; the deed still counts as done in LetNeighboursAct.
    if (!Stands(game.Look("followers", id))) return;
    const std::string key = std::to_string(id);
    game.state["followers"][key]["deleted"] = 1;
    game.state["followers"][key]["gift_resource_id"] = 0;
    // This also frees a place, since Follow counts only relations that stand.
    if (game.Look("following", id)) game.state["following"][key]["declined"] = 1;
    Unmark(game, "favourites", id);
    game.PushAfterAnswer("follower-removed", "followers", id);
}

void LetNeighboursAct(Game& game) {
    constexpr int knownFromLevel = 5;
    if (game.level() < knownFromLevel) return;
    // The clock starts at the first call on level 5 or above, not when the game began.
    if (!game.state.At("own").Find("known_since")) game.state["own"]["known_since"] = game.now;
    const double known = game.now - Real(game.state.At("own").At("known_since"));
    // The order matters when both are due in one call: the user asks first and leaves after.
    const std::pair<const char*, void (*)(Game&, int)> deeds[] = {{"asks_after", AskForFriendship},
                                                                  {"leaves_after", EndFriendship}};
    for (auto& user : SampleUsers(game)) {
        for (auto& [when, act] : deeds) {
            // A user without the field never does that deed. With asks_after at 3600 nothing
            // happens at 3599 seconds, and it is due at 3600.
            if (!user.Find(when) || known < Int(user, when)) continue;
            const std::string id = std::to_string(Int(user, "id"));
            if (game.state.At("own").At(when).Find(id)) continue;
            // Noted under the deed and the user's id whether or not the deed changes anything, so
            // it isn't tried again.
            game.state["own"][when][id] = 1;
            act(game, Int(user, "id"));
        }
    }
}

static const CommandTable commands{{"social/blacklist-add", Block},
                                   {"social/blacklist-remove", Unblock},
                                   {"social/favourite-add", AddFavourite},
                                   {"social/favourite-remove", RemoveFavourite},
                                   {"social/follow", Follow},
                                   {"social/follower-decline", Decline},
                                   {"social/unfollow", Unfollow}};
