/*
 * Fills the places of an order board and takes the player's commands for them. A place holds
 * either an order, with costs and rewards, or a rest, told by its time_end. NewOrder makes the
 * first kind, Rest puts the second in its stead after Complete or Cancel, and Skip, Refill or
 * EndSlotTimes brings a new order when the rest is paid off or over.
 */
#include "server/Game.h"
#include "server/Rules.h"

// Order boards: random goods against coins and experience.

Value NewOrder(Game& game, const Value& board, int slot) {
    std::vector<const Value*> goods;
    for (auto& resource : game.Table("resources"))
        if (Int(resource, "sellable") == 1 && Int(resource, "storage_id") && Int(resource, "level", 1) <= game.level()) goods.push_back(&resource);
    Value order;
    order["index"] = slot;
    order["difficulty"] = 1;
    Value::List costs, rewards;
    auto entry = [](int resource, int delta) { Value cost; cost["resource_id"] = resource, cost["delta"] = delta; return cost; };
    auto pick = [&](int from, int to) { return std::uniform_int_distribution<int>(from, to)(game.random); };
    const int coins = Int(Member(game.Find("objects", Int(board, "object_id")), "attributes"), "reward_resource_id", 1);
    // At least 1, as the reward is divided by it.
    const double coin = std::max(1.0, Real(Member(game.Find("resources", coins), "nominal_value")));
    double value = 0;
    int units = 0;
    // Without goods there are no rounds, so pick never gets an empty range; the order then has no
    // costs and the smallest rewards.
    for (int kinds = std::min<int>(pick(1, 2), goods.size()); kinds > 0; --kinds) {
        const int place = pick(0, static_cast<int>(goods.size()) - 1), amount = pick(1, 5);
        costs.push_back(entry(Int(*goods[place], "id"), -amount));
        value += Real(Member(*goods[place], "nominal_value")) * amount;
        units += amount;
        // Taken out, so that the second kind differs from the first.
        goods.erase(goods.begin() + place);
    }
    // Three goods worth 10 and two worth 5 make 40, and 48 with the factor 1.2: that is 48 coins
    // of value 1, or 5 of value 10, and 5 experience for the five units.
    rewards.push_back(entry(coins, std::max(1, static_cast<int>(std::lround(value * 1.2 / coin)))));
    rewards.push_back(entry(game.Config("main_resources", "experience", 3), std::max(1, units)));
    order["costs"] = std::move(costs);
    order["rewards"] = std::move(rewards);
    return order;
}

namespace {
struct Slot { Value& value; const Value& board; int index; };

Slot Find(Game& game, const Value& params) {
    Value& board = game.Change("objects", Int(params, "user_object_id"));
    const int index = Int(params, "slot_index");
    game.Need(Member(board, "orderboard").As<Value::Map>(), "order", "that is no order board");
    // The index field decides, not the position in the list.
    for (auto& slot : List(board["orderboard"], "slots"))
        if (Int(slot, "index") == index) return {const_cast<Value&>(slot), board, index};
    throw Refusal{"order", "the board has no such place"};
}

void Rest(Game& game, const Slot& slot, const char* cooldown) {
    Value waiting;
    waiting["index"] = slot.index;
    game.Start(waiting, "time_left", std::max(1, Int(AttributesOf(game, slot.board), cooldown, 60)));
    slot.value = std::move(waiting);
}
}

void EndSlotTimes(Game& game, int id) {
    // Change is called only for a place that is due; the new order has no time_end and so isn't
    // due again.
    for (auto& slot : List(Member(*game.Look("objects", id), "orderboard"), "slots"))
        if (auto* end = slot.Find("time_end"); end && Real(*end) <= game.now)
            const_cast<Value&>(slot) = NewOrder(game, game.Change("objects", id), Int(slot, "index"));
}

static void Complete(Game& game, const Value& params) {
    const Slot slot = Find(game, params);
    game.Need(!slot.value.Find("time_end"), "order", "there is no order yet");
    game.Apply("orderboard_costs", List(slot.value, "costs"));
    game.Apply("orderboard_rewards", List(slot.value, "rewards"));
    // Rest overwrites the order, so costs and rewards must be applied before.
    Rest(game, slot, "cooldown_complete");
    game.Happened("order_complete", "object_ids", Int(slot.board, "object_id"));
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
    game.CheckDue(slot.value, "time_left");
    slot.value = NewOrder(game, slot.board, slot.index);
}

std::vector<Command> OrderCommands() {
    return {{"orderboard-cancel", Cancel}, {"orderboard-complete", Complete}, {"orderboard-skip", Skip}, {"orderboard-trigger-slot", Refill}};
}
