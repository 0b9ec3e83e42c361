/*
 * Keeps the player's relations to the sample users in two blocks, "following" and "followers", and
 * the favourites and the blacklist as id lists in the user's record. A relation is never removed
 * here, only flagged as deleted or declined, so readers must ask Stands and not just whether a
 * record exists. The commands change these relations and lists, while the record functions build
 * what may be shown of a user.
 */
#include <sstream>
#include "server/Game.h"
#include "server/Neighbours.h"

// Friends: who follows whom, favourites and the blacklist. The sample users answer a request at once, or never.

static bool Stands(const Value* relation) { return relation && !Int(*relation, "deleted") && !Int(*relation, "declined"); }
static const Value::List& Marked(const Game& game, std::string_view list) { return List(Member(game.state, "user"), list); }

const Value::List& SampleUsers(const Game& game) { return game.Table("neighbours"); }
bool IsBlocked(const Game& game, int id) { return Contains(Marked(game, "blacklist"), id); }
// Blocking leaves both relations as they are, so a friendship is only suspended and returns when
// the player is unblocked.
bool IsFriend(const Game& game, int id) { return Stands(game.Look("following", id)) && Stands(game.Look("followers", id)) && !IsBlocked(game, id); }

Value UserRecord(const Game& game, int id) {
    const Value& player = Member(game.state, "user");
    // The player's own id is answered from the saved state, others from the library. An unknown id
    // gives an empty Value, which UserRecords leaves out.
    const Value* user = id == Int(player, "id") ? &player : game.TryFind("neighbours", id);
    Value record;
    if (!user) return record;
    for (auto* key : {"id", "name", "level", "avatar_icon_id", "wishlist", "locations"}) record[key] = Member(*user, key);
    return record;
}

Value UserRecords(const Game& game, const std::string& ids) {
    Value records;
    // Makes the answer an empty map, not an empty Value, when no id is known. For "12,99" with 99
    // unknown, only "12" is in it.
    records.MakeMap();
    std::istringstream list(ids);
    for (std::string id; std::getline(list, id, ',');)
        if (Value record = UserRecord(game, Int(Value(id))); !record.isNone()) records[std::to_string(Int(Value(id)))] = std::move(record);
    return records;
}

Value SuggestedUsers(const Game& game) {
    Value records;
    records.MakeMap();
    for (auto& user : SampleUsers(game)) {
        const int id = Int(user, "id");
        // A relation in either direction is enough to leave a user out, so a follower still
        // waiting for an answer isn't suggested.
        if (Int(user, "unlisted") || Stands(game.Look("following", id)) || Stands(game.Look("followers", id)) || IsBlocked(game, id)) continue;
        records[std::to_string(id)] = UserRecord(game, id);
    }
    return records;
}

// Each command here gets its id through this lookup, so the relations and lists hold ids taken
// from the library's records.
static int Target(const Game& game, const Value& params) { return Int(game.Find("neighbours", Int(params, "user_id")), "id"); }

// One that was there before keeps its times: to part and meet again brings no new help.
static const Value& Relate(Game& game, std::string_view block, int id) {
    Value relation = game.Look(block, id) ? *game.Look(block, id) : Value();
    relation["id"] = id;
    relation["deleted"] = 0;
    relation["declined"] = 0;
    return game.Add(block, std::move(relation));
}

// An id that isn't in the list is no error: the list is written back with the same entries.
static void Unmark(Game& game, std::string_view list, int id) {
    Value::List ids = Marked(game, list);
    std::erase_if(ids, [id](const Value& one) { return Int(one) == id; });
    game.state["user"][list] = std::move(ids);
    game.ChangeUser();
}

static void Mark(Game& game, std::string_view list, int id, const char* limit) {
    // Taking the id out first prevents duplicates and keeps a full list from refusing an id it
    // already holds: with a limit of 5 and 5 entries, 4 are left, and the id goes back in at the
    // end.
    Unmark(game, list, id);
    Value::List ids = Marked(game, list);
    game.Need(std::ssize(ids) < game.Config("social", limit), "limit", "that list is full");
    ids.push_back(id);
    game.state["user"][list] = std::move(ids);
}

// The bonuses add up over all levels reached. With 50 as the base, level 2, and bonuses of 5, 10
// and 20 for levels 1 to 3, the result is 65.
int WithVipBonus(const Game& game, int amount, std::string_view bonus) {
    for (auto& level : game.Table("vip_levels"))
        if (Int(level, "id") <= Int(Member(game.state, "user"), "current_vip_level")) amount += Int(level, bonus);
    return amount;
}

static void Follow(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(!IsBlocked(game, id) && !Stands(game.Look("following", id)), "social", "that player is blocked, or followed already");
    // Unfollowed players keep their records, so counting the entries themselves would use up the
    // limit for good.
    const auto followed = std::ranges::count_if(game.All("following"), [](auto& entry) { return Stands(&entry.second); });
    game.Need(followed < WithVipBonus(game, game.Config("social", "following_limit"), "following_bonus"), "limit", "no more players can be followed");
    Relate(game, "following", id);
    // One who follows already needs no new relation, and a silent user never answers, so the
    // request stays one-sided.
    if (Stands(game.Look("followers", id)) || Int(game.Find("neighbours", id), "silent")) return;
    // This also lifts an earlier decline, so following someone who was declined makes a friend
    // again.
    Relate(game, "followers", id);
    game.PushAfterAnswer("follower-added", "followers", id);
}

// It ends a friendship on both sides: otherwise the friend would be a request again.
static void Unfollow(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(!Contains(List(Member(Member(game.Library(), "config"), "social"), "artificial_friend_ids"), id), "social", "that friend stays");
    game.Change("following", id)["deleted"] = 1;
    // Change is called only if the record exists: a silent user may never have followed back.
    if (game.Look("followers", id)) game.Change("followers", id)["declined"] = 1;
    // A favourite must be a followed player, as AddFavourite demands, so the mark goes with the
    // relation.
    Unmark(game, "favourites", id);
}

// The player goes on following; only the other direction ends, and with it the friendship.
static void Decline(Game& game, const Value& params) { game.Change("followers", Target(game, params))["declined"] = 1; }

static void AddFavourite(Game& game, const Value& params) {
    const int id = Target(game, params);
    game.Need(Stands(game.Look("following", id)), "social", "only a followed player can be a favourite");
    Mark(game, "favourites", id, "favourites_limit");
}

static void RemoveFavourite(Game& game, const Value& params) { Unmark(game, "favourites", Target(game, params)); }
static void Block(Game& game, const Value& params) { Mark(game, "blacklist", Target(game, params), "blacklist_limit"); }
static void Unblock(Game& game, const Value& params) { Unmark(game, "blacklist", Target(game, params)); }

std::vector<Command> SocialCommands() {
    return {{"social/blacklist-add", Block, Refused::Error},        {"social/blacklist-remove", Unblock, Refused::Error},
            {"social/favourite-add", AddFavourite, Refused::Error}, {"social/favourite-remove", RemoveFavourite, Refused::Error},
            {"social/follow", Follow, Refused::Error},              {"social/follower-decline", Decline, Refused::Error},
            {"social/unfollow", Unfollow, Refused::Error}};
}
