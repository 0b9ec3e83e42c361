/*
 * Keeps the cycle of wishes on "object_wish" objects. "type_timer" says whether a wish or a pause
 * is on, and "time_end" when it is over; a new wish may be generated only when there is no
 * "time_end". Generate opens a wish, and Complete, Cancel or the end of its time leads to
 * BeginPause. When the pause runs out or is skipped, "time_end" goes away and the cycle can start
 * again.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Objects with wishes: a wish lasts for a while, a pause follows it, and then the player's game asks for the next.
// Their attributes tell the server "wish_resource_ids", "wish_time" and "wish_cooldown".

namespace {
constexpr auto active = "active", cooldown = "cooldown";

// Both ends are included.
int Pick(Game& game, int from, int to) { return std::uniform_int_distribution<int>(from, to)(game.random); }

Value& FindObject(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(object, "type") == "object_wish" && !NeedsBuilding(game, object), "wish", "that has no wishes");
    return object;
}

Value& OpenWishOf(Game& game, Value& object) {
    game.Need(Text(object["object_wish"], "type_timer") == active, "wish", "it wishes for nothing now");
    return object["object_wish"];
}

// The level and the happiness stay; only the wish itself is cleared. EndTime passes the wish's own
// end as from, so a late look doesn't prolong the pause: over at 1000, noticed at 1200, with a
// cooldown of 300 it still ends at 1300.
void BeginPause(Game& game, Value& object, double from) {
    Value& wish = object["object_wish"];
    for (auto* key : {"wish_costs", "wish_reward", "wish_coin_reward", "wish_xp_reward"}) Erase(wish, key);
    wish["type_timer"] = cooldown;
    wish["time_end"] = from + std::max(1, Int(AttributesOf(game, object), "wish_cooldown", 300));
}

// One or two of the things it likes, as far as the player knows them yet.
Value::List NewWishCosts(Game& game, const Value& attributes, int level) {
    std::vector<int> liked;
    for (auto& id : List(attributes, "wish_resource_ids"))
        if (Int(game.Find("resources", Int(id)), "level", 1) <= game.level()) liked.push_back(Int(id));
    // Nothing it likes is known at this level yet, so ordinary order costs stand in.
    if (liked.empty()) return NewOrderCosts(game, 1 + level);
    std::ranges::shuffle(liked, game.random);
    liked.resize(std::min<size_t>(liked.size(), Pick(game, 1, 2)));
    Value::List costs;
    // Amounts are negative because they are taken from the player. Here level is the wish's own:
    // at level 3 between 1 and 4 of each are asked for.
    for (int resource : liked) costs.push_back(CostEntry(resource, -Pick(game, 1, 1 + level)));
    return costs;
}

void Generate(Game& game, const Value& params) {
    Value& object = FindObject(game, params);
    Value& wish = object["object_wish"];
    game.Need(!wish.Find("time_end"), "wish", "it is too early for a new wish");
    const Value& attributes = AttributesOf(game, object);
    const int coins = game.Config("main_resources", "basic", 1);
    auto worth = [&](int resource) { return Real(game.Find("resources", resource).At("nominal_value")); };
    Value::List costs = NewWishCosts(game, attributes, Int(wish, "level", 1));
    double value = 0;
    int units = 0;
    for (auto& cost : costs) {
        // The deltas are below zero, so subtracting adds up: 2 units worth 30 and 3 worth 10 give
        // a value of 90 and 5 units. If a coin is worth 1, that becomes 90 coins, and 5 + 2 * 5 =
        // 15 experience.
        value -= worth(Int(cost, "resource_id")) * Int(cost, "delta");
        units -= Int(cost, "delta");
    }
    const Value::List& box = List(attributes, "reward_hint_costs");
    wish["wish_costs"] = std::move(costs);
    wish["wish_reward"] =
        box.empty() ? CostEntry(coins, 1) : box[static_cast<size_t>(Pick(game, 0, static_cast<int>(box.size()) - 1))];
    // A coin counts as worth at least 1, which rules out dividing by zero, and the reward is never
    // less than one coin.
    wish["wish_coin_reward"] = CostEntry(coins, std::max(1, static_cast<int>(value / std::max(1.0, worth(coins)))));
    wish["wish_xp_reward"] = 5 + 2 * units;
    wish["type_timer"] = active;
    game.Start(wish, "time_left", std::max(1, Int(attributes, "wish_time", 3600)));
}

void Complete(Game& game, const Value& params) {
    Value& object = FindObject(game, params);
    Value& wish = OpenWishOf(game, object);
    // Costs, rewards and experience are all read before BeginPause erases them.
    game.Apply("object_wish_costs", List(wish, "wish_costs"));
    game.Apply("object_wish_rewards", {wish.At("wish_reward"), wish.At("wish_coin_reward")});
    const int happiness = Int(wish, "object_wish_xp") + Int(wish, "wish_xp_reward");
    wish["object_wish_xp"] = happiness;
    for (auto& level : List(AttributesOf(game, object), "wish_levels"))
        if (Int(level, "wish_xp") <= happiness) wish["level"] = std::max(Int(wish, "level"), Int(level, "level"));
    BeginPause(game, object, game.now);
    game.Happened("object_wish_complete", "object_ids", Int(object, "object_id"));
}

void Cancel(Game& game, const Value& params) {
    Value& object = FindObject(game, params);
    OpenWishOf(game, object);
    BeginPause(game, object, game.now);
}

void SkipCooldown(Game& game, const Value& params) {
    Value& wish = FindObject(game, params)["object_wish"];
    const double left = game.Left(wish, "time_left");
    game.Need(left > 0 && Text(wish, "type_timer") != active, "wish", "there is no pause");
    game.PaySkip(left);
    // The state stays "cooldown"; the missing end is what lets Generate go ahead.
    Erase(wish, "time_end");
}

void NewWishes(Game&, const Value&, Value& object) {
    Value& wish = object["object_wish"];
    wish["level"] = 1;
    wish["object_wish_xp"] = 0;
    // Begins as a pause without an end, so the first wish can be asked for at once.
    wish["type_timer"] = cooldown;
}

// Of its wish, or of the pause after it.
void EndTime(Game& game, int id) {
    Value& object = game.Change("objects", id);
    Value& wish = object["object_wish"];
    // One end leads to the next: an expired wish turns into a pause, and an expired pause leaves
    // the object ready for Generate.
    if (Text(wish, "type_timer") == active) BeginPause(game, object, Real(wish.At("time_end")));
    else Erase(wish, "time_end");
}

void Trigger(Game& game, const Value& params) {
    // CheckDue comes first, since EndTime itself doesn't look at the clock.
    game.CheckDue(FindObject(game, params)["object_wish"], "time_left");
    EndTime(game, Int(params, "user_object_id"));
}
}  // namespace

static const ObjectKinds kinds{{.type = "object_wish", .begin = NewWishes, .end = EndTime}};

// An unchanged record would make the player's game ask for a wish again at once, without end.
static const CommandTable commands{{"wish-cancel", Cancel},
                                   {"wish-complete", Complete},
                                   {"wish-generate", Generate},
                                   {"wish-skip-cooldown", SkipCooldown},
                                   {"wish-trigger", Trigger}};
