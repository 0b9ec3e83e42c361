/*
 * Draws orders from goods the player can make, prices them by "nominal_value" and settles them on
 * the boards. A slot holds either an order or, while it rests, just its index and an end time.
 * Complete and Cancel send a slot to rest; Skip, Refill and EndSlotTimes put a new order there.
 * Each completed order also counts towards a bonus within a period or, on boards with a
 * "milestone_resource_id", towards milestones. NewPaidOrder, which sets costs and pay, serves the
 * order sets as well.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Order boards: random goods against coins and experience. Enough of them bring a bonus, or fill the bar of a board
// with phases.

static constexpr double bonusPeriod = 6 * 3600;

// A negative delta is what an order takes, a positive one what it gives.
Value CostEntry(int resource, int delta) {
    Value cost;
    cost["resource_id"] = resource;
    cost["delta"] = delta;
    return cost;
}

// What grows on the player's fields, what the things of his home give, and what its workshops make of these: as far as
// he has had it in his hands, so that nobody asks for what he has never seen.
static std::set<int> MakeableGoods(const Game& game) {
    constexpr int home = 1;
    std::set<int> goods, workshops;
    // True only if the resource is new to the set; the loop over the plans at the end relies on
    // this to know when to stop.
    const auto add = [&](int resource) {
        const Value* good = game.TryFind("resources", resource);
        return good && Int(*good, "level", 1) <= game.level() && game.Look("resources", resource) &&
               goods.insert(resource).second;
    };
    for (auto& definition : game.Table("objects")) {
        if (Text(definition, "type") == "crop") add(Int(definition.At("attributes"), "resource_id"));
    }
    for (auto& [id, object] : game.All("objects")) {
        if (Int(object, "location_id") != home) continue;
        const std::string type = Text(object, "type");
        if (type != "generator" && type != "farm" && type != "queue_factory" && type != "factory") continue;
        if (NeedsBuilding(game, object)) continue;
        if (type == "generator") add(Int(AttributesOf(game, object), "resource_id"));
        else workshops.insert(Int(object, "object_id"));
    }
    const auto canRun = [&](const Value& plan) {
        const auto atHand = [&](const Value& cost) { return goods.contains(Int(cost, "resource_id")); };
        for (auto* lock : {"research_id", "event_id", "episode_id", "season_id", "quest_action"}) {
            // A plan tied to any of these is left out altogether, whether or not the player has
            // met the condition.
            if (Int(plan, lock)) return false;
        }
        return Int(plan, "enabled") == 1 && Int(plan, "level") <= game.level() &&
               workshops.contains(Int(plan, "object_id")) && std::ranges::all_of(List(plan, "ingredients"), atHand);
    };
    // Goes over the plans until a pass adds nothing, as a plan may need what a later row makes. If
    // 7 is made of 5 and the plan for 5 comes after it, the first pass adds 5, the second 7, and
    // the third ends the loop. It must end, because goods only grows and the table is finite.
    for (bool more = true; more;) {
        more = false;
        for (auto& plan : game.Table("plans")) {
            if (canRun(plan)) more |= add(Int(plan.At("reward"), "resource_id"));
        }
    }
    return goods;
}

// Of what is dear, and takes long, nobody asks for so much.
static int MostOf(const Value& resource, int most) {
    constexpr double cheap = 600;
    // With most at 5, a value of 100 gives 30, cut to 5; 1000 gives 3; 5000 gives 0.6, raised to
    // 1. most must be at least 1, or the bounds of clamp would cross.
    return std::clamp(static_cast<int>(most * cheap / std::max(1.0, Real(resource.At("nominal_value")))), 1, most);
}

// Adds to value and units without resetting them, so the caller starts both at 0; either may be
// null. If the player has no fitting goods, the list comes back empty.
Value::List NewOrderCosts(Game& game, int most, double* value, int* units) {
    std::vector<const Value*> goods;
    for (int id : MakeableGoods(game)) {
        const Value& resource = game.Find("resources", id);
        if (Int(resource, "sellable") == 1 && Int(resource, "storage_id")) goods.push_back(&resource);
    }
    auto pick = [&](int from, int to) { return std::uniform_int_distribution<int>(from, to)(game.random); };
    Value::List costs;
    // One or two kinds, but no more than there are goods, so the draw of a place below never meets
    // an empty list.
    for (int kinds = std::min<int>(pick(1, 2), static_cast<int>(goods.size())); kinds > 0; --kinds) {
        const int place = pick(0, static_cast<int>(goods.size()) - 1), top = MostOf(*goods[place], most);
        // The least amount grows with the level: at level 8 with top 5 it is 2 to 5, at level 20
        // with top 3 always 3.
        const int amount = pick(std::clamp(game.level() / 4, 1, top), top);
        costs.push_back(CostEntry(Int(*goods[place], "id"), -amount));
        if (value) *value += Real(goods[place]->At("nominal_value")) * amount;
        if (units) *units += amount;
        // Taken out so that the same resource isn't asked for twice in one order.
        goods.erase(goods.begin() + place);
    }
    return costs;
}

Value::List NewPaidOrder(Game& game, int most, int coins, Value::List& rewards, int* unitCount) {
    double value = 0;
    int units = 0;
    Value::List costs = NewOrderCosts(game, most, &value, &units);
    const double coin = std::max(1.0, Real(game.Find("resources", coins).At("nominal_value")));
    // A fifth above the worth of the goods: a value of 100 with a coin worth 10 gives 12. Even an
    // order without costs has a price of 1.
    const int price = std::max(1, static_cast<int>(std::lround(value * 1.2 / coin)));
    // Whole-number division: a price of 12 pays 24 at level 4 and 33 at level 10.
    const int pay = price * (game.level() + 12) / 8;  // from the start as much as the orders that hang there at first
    // With 5 units and a price of 12 the base is 5; level 10 makes it 5 * 10 / 4, so 12. Up to
    // level 4 the base stays as it is.
    const int stars = std::max({1, units, price / 3}) * std::max(4, game.level()) / 4;  // levels take more and more
    const bool isHighest = game.level() >= Int(game.Table("levels").back(), "id");  // where stars are good for nothing
    // At the highest level the stars are paid as coins on top, so the order doesn't lose that part
    // of its reward.
    rewards.push_back(CostEntry(coins, pay + (isHighest ? stars : 0)));
    if (!isHighest) rewards.push_back(CostEntry(game.Config("main_resources", "experience", 3), stars));
    if (unitCount) *unitCount = units;
    return costs;
}

static Value NewOrder(Game& game, const Value& board, int slot) {
    const Value& attributes = AttributesOf(game, board);
    Value order;
    order["index"] = slot;
    order["difficulty"] = 1;
    int units = 0;
    Value::List rewards;
    // The limit for one kind is 3 at level 1, 4 at level 2 and 5 from level 3 on.
    order["costs"] = NewPaidOrder(game, std::clamp(game.level() + 2, 3, 5), Int(attributes, "reward_resource_id", 1),
                                  rewards, &units);
    // Where the board names a rare reward, one order in five carries it and is marked with the
    // higher difficulty.
    if (const int rare = Int(attributes, "rare_reward_resource_id");
        rare && std::uniform_int_distribution<int>(1, 5)(game.random) == 1) {
        order["difficulty"] = 4;
        rewards.push_back(CostEntry(rare, 1));
    }
    // Grows with the units asked for: an order for 4 pieces brings 6 towards the milestones.
    if (const int collected = Int(attributes, "milestone_resource_id"))
        rewards.push_back(CostEntry(collected, 2 + units));
    order["rewards"] = std::move(rewards);
    return order;
}

static void NewBoard(Game& game, const Value& attributes, Value& object) {
    Value::List slots;
    for (int slot = 0; slot < Int(attributes, "slot_count", 3); ++slot) slots.push_back(NewOrder(game, object, slot));
    Value& board = object[Text(object, "type")];
    board["slots"] = std::move(slots);
    // The choice made here matches the one in CountTowardsBonus: a board counts either orders or a
    // collected resource, not both.
    if (!Int(attributes, "milestone_resource_id")) board["bonus_orders_amount"] = 0;
    else {
        board["milestone_resource_amount"] = 0;
        board["milestone_index"] = 0;
    }
}

// An upgrade, or a changed world, may have given an order board room for more.
void OpenOrderSlots(Game& game, int id) {
    const Value& kept = *game.Look("objects", id);
    const std::string type = Text(kept, "type");
    // The ending covers both "orderboard" and "phase_orderboard". A board without a list of slots
    // is left as it is.
    if (!type.ends_with("orderboard") || !kept.At(type).At("slots").As<Value::List>()) return;
    Value& object = game.Change("objects", id);
    Value& slots = object[type]["slots"];
    // Only adds at the end: with 3 slots and room for 5, orders 3 and 4 are new. If the count has
    // shrunk, no slot is removed.
    for (int slot = static_cast<int>(slots.As<Value::List>()->size());
         slot < Int(AttributesOf(game, object), "slot_count"); ++slot)
        slots.As<Value::List>()->push_back(NewOrder(game, object, slot));
}

// Whoever hasn't got the bonus by then begins anew.
static void EndBonusTime(Game& game, int id) {
    Value& object = game.Change("objects", id);
    Value& board = object[Text(object, "type")];
    Erase(board, "time_end");
    board["bonus_orders_amount"] = 0;
}

namespace {
// Refers into the game's state: value is the one entry of the list, board the whole map object and
// not its inner block. Don't add or remove slots while one of these is in use.
struct Slot {
    Value& value;
    Value& board;
    int index;
};

Slot Find(Game& game, const Value& params) {
    Value& board = game.Change("objects", Int(params, "user_object_id"));
    const int index = IntParam(params, "slot_index");
    const std::string type = Text(board, "type");
    game.Need(type == "orderboard" || type == "phase_orderboard", "order", "that is no order board");
    // Looks for the slot's own index, not its position in the list.
    for (Value& slot : Entries(board[type], "slots"))
        if (Int(slot, "index") == index) return {slot, board, index};
    throw Refusal{"order", "the board has no such place"};
}

// Replaces the whole entry, so whatever is still needed of the order has to be read or copied
// before this call.
void Rest(Game& game, const Slot& slot, const char* cooldown) {
    Value waiting;
    waiting["index"] = slot.index;
    game.Start(waiting, "time_left", std::max(1, Int(AttributesOf(game, slot.board), cooldown, 60)));
    slot.value = std::move(waiting);
}
}  // namespace

// Each slot has a time of its own, apart from the board's bonus time that EndBonusTime handles.
void EndSlotTimes(Game& game, int id) {
    for (auto* type : {"orderboard", "phase_orderboard"}) {
        auto& slots = List(game.Look("objects", id)->At(type), "slots");
        for (size_t i = 0; i < slots.size(); ++i)
            if (auto* end = slots[i].Find("time_end"); end && Real(*end) <= game.now) {
                Value& object = game.Change("objects", id);
                Entries(object[type], "slots")[i] = NewOrder(game, object, Int(slots[i], "index"));
            }
    }
}

// What may come on top, one thing at most, and nothing that the order has just asked for.
static void GiveRandoms(Game& game, const Value& attributes, const Value::List& costs) {
    const auto wasAsked = [&](int resource) {
        return std::ranges::any_of(costs, [=](auto& cost) { return Int(cost, "resource_id") == resource; });
    };
    // Luck raises each chance in proportion: a chance of 20 with luck 50 becomes 30 percent.
    const double luck = ModifierValue(game, "orderboard_random", "probability_bonus");
    for (auto& sets : List(attributes, "complete_slot_randoms"))
        for (auto& name : *sets.As<Value::List>())
            for (auto& set : game.Table("random_sets")) {
                if (auto* wanted = name.As<std::string>(); !wanted || Text(set, "id") != *wanted) continue;
                // Choices are rolled in list order and the first hit ends the whole function, so
                // earlier ones have the better odds.
                for (auto& choice : List(set, "choices")) {
                    if (std::uniform_real_distribution<double>(0, 100)(game.random) >=
                            Int(choice, "chance") * (1 + luck / 100) ||
                        wasAsked(Int(choice, "resource_id")))
                        continue;
                    return game.Apply(
                        "orderboard_random_rewards", Int(choice, "resource_id"),
                        std::uniform_int_distribution<int>(Int(choice, "min", 1), Int(choice, "max", 1))(game.random));
                }
            }
}

static void CountTowardsBonus(Game& game, const Slot& slot, const Value::List& rewards) {
    const Value& attributes = AttributesOf(game, slot.board);
    Value& board = slot.board[Text(slot.board, "type")];
    if (const int collected = Int(attributes, "milestone_resource_id")) {
        int amount = Int(board, "milestone_resource_amount"), reached = Int(board, "milestone_index");
        for (auto& reward : rewards)
            if (Int(reward, "resource_id") == collected) amount += Int(reward, "delta");
        const Value::List& milestones = List(attributes, "milestones");
        // One order can pass several milestones, and each is paid: with an amount of 12 and
        // milestones at 5, 10 and 20, reached goes from 0 to 2. The amount isn't used up, so
        // milestones are totals that must ascend.
        for (; reached < static_cast<int>(milestones.size()) && Int(milestones[reached], "amount") <= amount; ++reached)
            game.Apply("orderboard_milestone_rewards", List(milestones[reached], "rewards"));
        board["milestone_resource_amount"] = amount;
        board["milestone_index"] = reached;
    } else if (const int wanted = Int(attributes, "bonus_order_count")) {
        const int count = Int(board, "bonus_orders_amount") + 1;
        // The period runs from the first order of a round; later ones don't prolong it.
        if (count == 1) game.Start(board, "time_left", bonusPeriod);
        // With 3 wanted, the stored count goes 1, 2, 0, so the next round starts by itself when
        // the bonus is paid.
        board["bonus_orders_amount"] = count % wanted;
        if (count < wanted) return;
        Erase(board, "time_end");
        game.Apply("orderboard_bonus", List(attributes, "bonus_rewards"));
        game.Happened("orderboard_bonus_get", "object_ids", Int(slot.board, "object_id"));
    }
}

static void Complete(Game& game, const Value& params) {
    const Slot slot = Find(game, params);
    // The end time marks a resting slot, even once it has passed; a new order has to take its
    // place first.
    game.Need(!slot.value.Find("time_end"), "order", "there is no order yet");
    game.Apply("orderboard_costs", List(slot.value, "costs"));
    // A copy, because Rest overwrites the slot before CountTowardsBonus reads the rewards.
    const Value::List rewards = List(slot.value, "rewards");
    game.Apply("orderboard_rewards", rewards);
    // Has to come before Rest as well, since it reads the costs straight from the slot.
    GiveRandoms(game, AttributesOf(game, slot.board), List(slot.value, "costs"));
    Rest(game, slot, "cooldown_complete");
    CountTowardsBonus(game, slot, rewards);
    for (auto* type : {"order_complete", "orderboard_item_complete", "orderboard_reward_get"})
        game.Happened(type, "object_ids", Int(slot.board, "object_id"));
}

static void Cancel(Game& game, const Value& params) {
    const Slot slot = Find(game, params);
    game.Need(!slot.value.Find("time_end"), "order", "there is no order yet");
    Rest(game, slot, "cooldown_cancel");
}

static void Skip(Game& game, const Value& params) {
    const Slot slot = Find(game, params);
    const double left = game.Left(slot.value, "time_left");
    game.Need(left > 0, "order", "the order is there");
    game.PaySkip(left);
    slot.value = NewOrder(game, slot.board, slot.index);
}

static void Refill(Game& game, const Value& params) {
    const Slot slot = Find(game, params);
    // Puts in a new order as Skip does but takes no payment, so the time is checked first.
    game.CheckDue(slot.value, "time_left");
    slot.value = NewOrder(game, slot.board, slot.index);
}

// Both types share their handlers, which find the right block by the object's own type.
static const ObjectKinds kinds{{.type = "orderboard", .begin = NewBoard, .end = EndBonusTime},
                               {.type = "phase_orderboard", .begin = NewBoard, .end = EndBonusTime}};

static const CommandTable commands{{"orderboard-cancel", Cancel},
                                   {"orderboard-complete", Complete},
                                   {"orderboard-skip", Skip},
                                   {"orderboard-trigger-slot", Refill}};
