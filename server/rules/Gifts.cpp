/*
 * Handles gifts in both directions. A friend's gift waits as "gift_resource_id" in the "followers"
 * record until the player accepts or declines it, and 0 there means none. A gift from the player
 * starts a day's timer in the "following" record, and the friend's answer is pushed afterwards.
 * Objects left at a neighbour's are kept per neighbour under "own". Meeting a wish and leaving a
 * first object both lead to Thank, which sends a parcel through the inbox.
 */
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"

// Gifts between friends. They cost nothing, and each friend can get one a day. The table "gift_habits" says what the
// sample users give every day, and which parcel they send back when the player has met a wish of theirs or left them an
// object.

static constexpr double day = 24 * 3600;
static constexpr int giftsFromLevel = 4;
// The second limit holds for each neighbour separately.
static constexpr size_t mostReceivers = 50, mostLeftObjects = 12;

// the player's clock may be a little ahead
static bool HasPassed(const Game& game, const Value& moment) { return Real(moment) <= game.now + 2; }
static bool CanGive(const Game& game, int id) {
    // The friendship is tested first because the follower's record is then used without a check
    // for null. A gift still waiting blocks the next, so gifts don't pile up.
    return IsFriend(game, id) && !Int(*game.Look("followers", id), "gift_resource_id");
}

static void NeedGiftable(const Game& game, int resource) {
    game.Need(Int(game.Find("resources", resource), "giftable") == 1, "gift", "that can't be given");
}

// What the friends give

void BringGifts(Game& game) {
    if (game.level() < giftsFromLevel || !HasPassed(game, game.state.At("own").At("next_gifts"))) return;
    // Counted from now and not from the last due time, so three days away bring one round of
    // gifts, not three.
    game.state["own"]["next_gifts"] = game.now + day;
    for (auto& habit : game.Table("gift_habits"))
        if (const int id = Int(habit, "id"); CanGive(game, id))
            game.Change("followers", id)["gift_resource_id"] = Int(habit, "resource_id");
}

// Once a day a friend reads the wishlist at once.
static void GrantWish(Game& game, int resource) {
    if (!HasPassed(game, game.state.At("own").At("next_wish"))) return;
    for (int id : game.Ids("followers")) {
        if (!CanGive(game, id)) continue;
        // The day is used up only when a friend is found who can give. Otherwise the next new wish
        // may try again.
        game.state["own"]["next_wish"] = game.now + day;
        game.state["followers"][std::to_string(id)]["gift_resource_id"] = resource;
        return game.PushAfterAnswer("gift-sent", "followers", id);
    }
}

static void Thank(Game& game, int neighbour) {
    const Value* habit = game.TryFind("gift_habits", neighbour);
    if (!habit) return;
    // A copy, so the sender can be filled in without touching the table. Sender 0 stands for
    // anonymous, and PlaceParcels reads it that way.
    Value parcel = habit->At("parcel");
    parcel["from_user_id"] = Int(*habit, "anonymous") ? 0 : neighbour;
    SendParcel(game, std::move(parcel));
}

// What the player does

static void SetWishlist(Game& game, const Value& params) {
    // Copied before the list is replaced, to tell below whether the last wish is new.
    const Value::List before = List(game.state.At("user"), "wishlist");
    Value::List wishes;
    for (auto& resource : List(params, "resource_ids")) {
        NeedGiftable(game, Int(resource));
        // Repeats are dropped before the limit is checked, so 4, 4, 6 counts as two wishes.
        if (!Contains(wishes, Int(resource))) wishes.emplace_back(Int(resource));
    }
    game.Need(std::ssize(wishes) <= game.Config("social", "wishlist_size"), "limit", "the wishlist is full");
    game.state["user"]["wishlist"] = wishes;
    game.ChangeUser();
    // Only the last entry can be granted. Going from 5, 7 to 5, 7, 9 asks for 9, while reordering
    // to 7, 5 asks for nothing.
    if (!wishes.empty() && !Contains(before, Int(wishes.back()))) GrantWish(game, Int(wishes.back()));
}

// Goes through the receivers twice: all of them are checked and their timers started before the
// first friend answers. So a refusal comes before any reply is pushed.
static void Send(Game& game, const Value& params) {
    const int resource = Int(params, "resource_id");
    auto& receivers = List(params, "user_ids");
    NeedGiftable(game, resource);
    game.Need(!receivers.empty() && receivers.size() <= mostReceivers, "limit", "too few or too many receivers");
    for (auto& id : receivers) {
        game.Need(IsFriend(game, Int(id)), "social", "only a friend can get a gift");
        Value& relation = game.Change("following", Int(id));
        // A friend named twice fails here the second time, since the first turn has started the
        // timer.
        game.Need(HasPassed(game, relation.At("gift_time_end")), "too_early", "that friend has had a gift today");
        game.Start(relation, "gift_time_left", day);
        game.Happened("social_send_gift");
    }
    for (auto& id : receivers) {
        const Value* habit = game.TryFind("gift_habits", Int(id));
        // A declined gift has used up the friend's day all the same.
        const bool unwanted = habit && Contains(List(*habit, "dislikes"), resource);
        game.PushAfterAnswer(unwanted ? "gift-declined" : "gift-accepted", "following", Int(id));
        if (Contains(List(game.Find("neighbours", Int(id)), "wishlist"), resource)) Thank(game, Int(id));
    }
}

// Gives the resource that waited; 0 if there was none.
static int TakeGift(Game& game, int sender) {
    Value& relation = game.Change("followers", sender);
    const int resource = Int(relation, "gift_resource_id");
    // Back to 0, which lets this friend give again.
    relation["gift_resource_id"] = 0;
    return resource;
}

// A sender without a gift, or named a second time, yields 0 and is passed over.
static void Accept(Game& game, const Value& params) {
    for (auto& sender : List(params, "user_ids"))
        if (const int resource = TakeGift(game, Int(sender))) game.Apply("gift_accept", resource, 1);
}

// Clears the gift just as accepting does, but the resource is not applied.
static void Decline(Game& game, const Value& params) { TakeGift(game, Int(params, "user_id")); }

// Objects left at a neighbour's wait in his inbox, where the player sees them at later visits.

Value LeftObjects(const Game& game, int neighbour) {
    Value block;
    auto& entries = block.MakeMap();
    for (Value left : List(game.state.At("own").At("left_objects"), std::to_string(neighbour))) {
        // Ids are places in the list, from 1 on, so they move up when the oldest object is
        // dropped.
        const std::string id = std::to_string(entries.size() + 1);
        left["id"] = id;
        entries.emplace_back(id, std::move(left));
    }
    return block;
}

static void LeaveObject(Game& game, const Value& params) {
    // The neighbour and the location come from the visit under way and not from the command, so an
    // object can be left only where the player is.
    const Value visit = game.state.At("own").At("visit");
    const int neighbour = Int(visit, "user_id");
    const Value& ware = game.Find("wares", Int(params, "ware_id"));
    auto isSocial = [](const Value& category) {
        // A category that isn't a text gives a null pointer and is skipped.
        return category.As<std::string>() && *category.As<std::string>() == "social";
    };
    game.Need(IsFriend(game, neighbour), "social", "only a friend's guest can leave something");
    game.Need(std::ranges::any_of(List(ware, "categories"), isSocial), "gift", "that can't be given");
    game.Apply("social_object_send", PriceOf(game, ware));

    // The list is edited as a copy and put back whole below.
    Value::List left = List(game.state.At("own").At("left_objects"), std::to_string(neighbour));
    // Noted before anything is added. Later objects only push out the oldest of twelve, so the
    // list doesn't become empty here again and the thanks come once.
    const bool first = left.empty();
    if (left.size() >= mostLeftObjects) left.erase(left.begin());  // he has unpacked it
    Value& object = left.emplace_back();
    object["object_id"] = Int(ware.At("attributes"), "object_id");
    object["location_id"] = Int(visit, "location_id");
    for (auto* key : {"x", "y", "flipped"}) object[key] = Int(params, key);
    game.state["own"]["left_objects"][std::to_string(neighbour)] = std::move(left);
    game.Happened("social_send_object", "ware_id", Int(ware, "id"));
    if (first) Thank(game, neighbour);
}

static const CommandTable commands{{"social/gift-accept", Accept},
                                   {"social/gift-decline", Decline},
                                   {"social/gift-send", Send},
                                   {"social/object-send", LeaveObject},
                                   {"social/wishlist-set", SetWishlist}};
