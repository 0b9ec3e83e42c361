/*
 * Leads each order set through the states in "timer_type", which share one "time_end". While
 * "active", CompleteOrder serves customers one at a time; once all are served, Begin or the end of
 * the time starts "work". When that is over, TakeBonus pays the bonus and sets the state to
 * "wait", after which EndTime lets the next customers in. If the time runs out with orders still
 * open, the set goes to "wait" without a bonus.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Order sets: customers come together, are served one by one, stay for a while and leave a bonus. Then the next ones
// are on their way.

static constexpr double timeToServe = 8 * 3600, timeOfWork = 60, timeToWait = 90;

static void InviteCustomers(Game& game, const Value& attributes, Value& set) {
    auto pick = [&](int from, int to) { return std::uniform_int_distribution<int>(from, to)(game.random); };
    // Both numbers are at least 1, so the range for first and the remainder below stay valid when
    // there are no commentators.
    const int count = std::max(1, Int(attributes, "max_orders", 4)),
              faces = std::max<int>(1, static_cast<int>(List(attributes, "order_commentators").size())),
              first = pick(0, faces - 1);
    const int coins = game.Config("main_resources", "basic", 1);
    Value::List orders;
    for (int i = 0; i < count; ++i) {
        Value order;
        order["index"] = i;
        Value::List rewards;
        // Returns the costs and fills rewards on the way, so it has to run before rewards is moved
        // into the order.
        order["costs"] = NewPaidOrder(game, 3, coins, rewards);
        order["rewards"] = std::move(rewards);
        // Has to be a bool: CompleteOrder reads it back with As<bool>() and dereferences the
        // result.
        order["completed"] = false;
        // Goes round from a random start: with 4 faces and first at 3, the orders get 3, 0, 1, 2.
        // A face returns only when there are more orders than faces.
        order["commentator"] = (first + i) % faces;
        orders.push_back(std::move(order));
    }
    set["orders"] = std::move(orders);
    set["order_count"] = count;
    set["complete_order_count"] = 0;
    // The bonus is drawn when the customers arrive; until then the set holds none.
    set["rewards"] = Value::List();
}

static void ReceiveCustomers(Game& game, const Value& attributes, Value& set) {
    set["timer_type"] = "active";
    game.Start(set, "time_left", timeToServe);
    Value::List bonus{CostEntry(game.Config("main_resources", "basic", 1), 60),
                      CostEntry(game.Config("main_resources", "premium", 2), 1)};
    // One surprise is sure; a perk is the chance of another.
    const Value::List& randoms = List(attributes, "random_resource_ids");
    const double luck = ModifierValue(game, "order_set_random", "probability_bonus");
    // Luck is a percentage: at 20, a draw from 0 to 100 has to fall below 20.
    const bool lucky = luck > 0 && std::uniform_real_distribution<double>(0, 100)(game.random) < luck;
    for (int left = lucky ? 2 : 1; left > 0 && !randoms.empty(); --left) {
        // Each draw is made from the whole list, so two surprises can be the same.
        const size_t place = std::uniform_int_distribution<size_t>(0, randoms.size() - 1)(game.random);
        bonus.push_back(CostEntry(Int(randoms[place]), 1));
    }
    set["rewards"] = std::move(bonus);
}

static void NewOrderSet(Game& game, const Value& attributes, Value& object) {
    Value& set = object["order_set"];
    // A new set skips the waiting time and has its customers at once.
    InviteCustomers(game, attributes, set);
    ReceiveCustomers(game, attributes, set);
}

static void WaitForCustomers(Game& game, Value& object) {
    Value& set = object["order_set"];
    InviteCustomers(game, AttributesOf(game, object), set);
    set["timer_type"] = "wait";
    game.Start(set, "time_left", timeToWait);
}

static bool IsServed(const Value& set) {
    return Text(set, "timer_type") == "active" && Int(set, "complete_order_count") == Int(set, "order_count");
}

static void BeginWork(Game& game, Value& set) {
    set["timer_type"] = "work";
    game.Start(set, "time_left", timeOfWork);
}

static void EndTime(Game& game, int id) {
    Value& object = game.Change("objects", id);
    Value& set = object["order_set"];
    // After "work" no branch below applies, so the missing end time is all that changes, and it is
    // what TakeBonus looks for.
    Erase(set, "time_end");
    // Checked first, so a set that was fully served keeps its bonus even if nobody sent Begin in
    // time.
    if (IsServed(set)) return BeginWork(game, set);
    const std::string state = Text(set, "timer_type");
    if (state == "wait") ReceiveCustomers(game, AttributesOf(game, object), set);
    else if (state == "active") WaitForCustomers(game, object);  // they have lost their patience
}

static Value& SetOf(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(object, "type") == "order_set", "order", "that is no order set");
    return object;
}

static void CompleteOrder(Game& game, const Value& params) {
    Value& object = SetOf(game, params);
    Value& set = object["order_set"];
    game.Need(Text(set, "timer_type") == "active", "order", "nobody waits for anything");
    for (Value& order : Entries(set, "orders")) {
        if (Int(order, "index") != IntParam(params, "order_index")) continue;
        game.Need(!*order["completed"].As<bool>(), "order", "it has been delivered");
        game.Apply("order_set_costs", List(order, "costs"));
        game.Apply("order_set_rewards", List(order, "rewards"));
        order["completed"] = true;
        set["complete_order_count"] = Int(set, "complete_order_count") + 1;
        return game.Happened("order_complete", "object_ids", Int(object, "object_id"));
    }
    throw Refusal{"order", "there is no such order"};
}

static void Begin(Game& game, const Value& params) {
    Value& set = SetOf(game, params)["order_set"];
    // IsServed also asks for "active", so a second Begin can't start the work over.
    game.Need(IsServed(set), "order", "somebody still waits");
    BeginWork(game, set);
}

static void Skip(Game& game, const Value& params) {
    const Value& set = SetOf(game, params)["order_set"];
    const double left = game.Left(set, "time_left");
    game.Need(left > 0 && Text(set, "timer_type") != "active", "order", "there is nothing to wait for");
    game.PaySkip(left);
    // Ends the time the usual way: from "wait" the customers arrive, from "work" the bonus is
    // ready.
    EndTime(game, Int(params, "user_object_id"));
}

static void TakeBonus(Game& game, int id, const Value&) {
    Value& object = game.Change("objects", id);
    const Value& set = object["order_set"];
    // The bonus is already listed while customers are being served, so the list alone doesn't show
    // that it is due; the time must be gone too.
    game.Need(!set.Find("time_end") && !List(set, "rewards").empty(), "not_ready", "there is nothing to collect yet");
    game.Apply("order_set_bonus", List(set, "rewards"));
    // Must follow the payment, since it empties the rewards that set refers to.
    WaitForCustomers(game, object);
}

static const ObjectKinds kinds{{.type = "order_set", .begin = NewOrderSet, .end = EndTime, .use = TakeBonus}};

static const CommandTable commands{
    {"order-set-full-complete", Begin}, {"order-set-order-complete", CompleteOrder}, {"order-set-skip", Skip}};
