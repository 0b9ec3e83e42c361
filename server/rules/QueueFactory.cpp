/*
 * Runs production queues: a command loads the object's row into a Queue, changes that working copy
 * and writes it back with Keep. StartQueue sets an idle machine going, Enqueue adds plans behind
 * the one at work, and EndPlan, the hook for a timer that has run out, moves on to the next plan
 * or stops. A finished plan stays in its slot until TakeResult pays it out and closes the gap. The
 * order finished, at work, waiting holds because plans go into the first free slot and leave
 * through Take.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Objects that work off a row of slots: finished products, then the plan at work, then those in line. 0 is a free slot.

namespace {
struct Queue {
    // The members are initialised in the order of their declaration, so object must stay above
    // attributes, which is read from it.
    Queue(Game& game, int id)
        : game(game), id(id), object(game.Change("objects", id)), attributes(AttributesOf(game, object)) {
        game.Need(Text(object, "type") == "queue_factory", "queue", "there is no queue");
        for (auto& plan : List(work(), "slots")) slots.push_back(Int(plan));
        active = Int(work(), "active_slot", -1);
    }

    Value& work() { return object["queue_factory"]; }
    int size() const { return static_cast<int>(slots.size()); }
    // A slot out of range reads as 0, like a free one, so callers need only test for a plan above
    // 0.
    int At(int slot) const { return slot >= 0 && slot < size() ? slots[static_cast<size_t>(slot)] : 0; }
    // With no free slot this gives size(), which Fill must refuse before it writes.
    int Free() const { return static_cast<int>(std::ranges::find(slots, 0) - slots.begin()); }
    int CycleOf(int slot) const { return std::max(1, Int(game.Find("plans", At(slot)), "cycle", 1)); }

    // The others move up.
    void Take(int slot) {
        // The free slot added at the end keeps the number of bought slots. With slots 5, 7, 9 and
        // active 1, taking slot 0 leaves 7, 9, 0 and active 0, still plan 7.
        slots.erase(slots.begin() + slot);
        slots.push_back(0);
        if (active > slot) --active;
    }

    // Changes to slots and active are lost without this call.
    void Keep() {
        work()["slots"] = Value(slots);
        if (active >= 0) work()["active_slot"] = active;
        else Erase(work(), "active_slot");
    }

    Game& game;
    const int id;
    Value& object;
    const Value& attributes;
    std::vector<int> slots;
    // The index of the plan at work, or -1 when idle; an idle queue is stored without the key.
    int active;
};

// Changes only the working copy, so the caller still has to call Keep. The checks stand before
// Apply so that a refused plan costs nothing.
void Fill(Queue& queue, const Value& params) {
    Game& game = queue.game;
    const int plan = Int(params, "plan_id"), slot = queue.Free();
    const Value& data = game.Find("plans", plan);
    game.Need(Contains(List(queue.attributes, "plan_ids"), plan) && Int(data, "enabled", 1), "plan",
              "that isn't made here");
    game.Need(slot < queue.size(), "busy", "every slot is taken");
    NeedPlan(game, data);
    game.Apply("plan_start", List(data, "ingredients"));
    queue.slots[static_cast<size_t>(slot)] = plan;
}

void StartQueue(Game& game, const Value& params) {
    Queue queue(game, Int(params, "user_object_id"));
    game.Need(queue.active < 0, "busy", "it is at work");
    // Found before Fill, which takes this very slot. With products in slots 0 and 1 the new plan
    // goes to slot 2, and active becomes 2.
    const int slot = queue.Free();
    Fill(queue, params);
    SendWorkers(game, params, Int(queue.attributes, "character_count"), "work_object_id", queue.id);
    queue.active = slot;
    queue.Keep();
    game.Start(queue.work(), "time_left", queue.CycleOf(slot));
    CountPlanStart(game, queue.id, queue.At(slot), params);
}

void Enqueue(Game& game, const Value& params) {
    Queue queue(game, Int(params, "user_object_id"));
    // A waiting plan gets no timer of its own: EndPlan starts it, so something must already be at
    // work.
    game.Need(queue.active >= 0, "idle", "it isn't at work");
    Fill(queue, params);
    queue.Keep();
}

void Cancel(Game& game, const Value& params) {
    Queue queue(game, Int(params, "user_object_id"));
    const int slot = IntParam(params, "slot"), plan = queue.At(slot);
    // Only plans behind the active one can go; finished products and the plan at work stay.
    game.Need(plan > 0 && queue.active >= 0 && slot > queue.active, "slot", "nothing waits there");
    // The same ingredients that Fill applied, with -1 to turn them round.
    game.Apply("plan_cancel", List(game.Find("plans", plan), "ingredients"), -1);
    queue.Take(slot);
    queue.Keep();
}

void BuySlot(Game& game, const Value& params) {
    Queue queue(game, Int(params, "user_object_id"));
    auto& prices = List(queue.attributes, "slot_costs");
    game.Need(queue.slots.size() < prices.size(), "slot", "there are no more slots");
    // Prices are listed by slot number: an object with 3 slots looks at prices[3]. An entry that
    // isn't a list costs nothing.
    if (auto* price = prices[queue.slots.size()].As<Value::List>()) game.Apply("queue_factory_slot", *price);
    queue.slots.push_back(0);
    queue.Keep();
    game.Happened("queue_factory_slot_buy", "object_ids", Int(queue.object, "object_id"));
}

void TakeResult(Game& game, const Value& params) {
    Queue queue(game, Int(params, "user_object_id"));
    const int slot = IntParam(params, "slot"), plan = queue.At(slot);
    // With nothing at work every plan in the row is finished; otherwise only those before the
    // active one are.
    game.Need(plan > 0 && (queue.active < 0 || slot < queue.active), "not_ready", "nothing is finished there");
    const Value& data = game.Find("plans", plan);
    const int resource = Int(data.At("reward"), "resource_id"), amount = Int(data.At("reward"), "delta", 1);
    // Asked before the first Apply, so that a lack of room is found while nothing has been paid
    // yet.
    game.CheckRoom(resource, amount);
    game.Apply("usage_costs", List(queue.attributes, "usage_costs"));
    game.Apply("usage_costs", resource, amount);
    game.Apply("usage_costs", List(data, "additional_rewards"));
    DrawRandomRewards(game, List(game.Find("objects", Int(queue.object, "object_id")), "use_randoms"), "usage_costs");
    queue.Take(slot);
    queue.Keep();
    game.Happened("object_get_result", "object_ids", Int(queue.object, "object_id"));
}
}  // namespace

// The next in line begins when the last one ended, also while nobody looks.
static void EndPlan(Game& game, int id) {
    Queue queue(game, id);
    // The next plan counts from the end of the last, not from now. If that ended at 1000, it is
    // now 1500 and the cycle is 300, the new end is 1300, which has passed too.
    const double end = std::min(game.now, Real(queue.work().At("time_end"), game.now));
    Erase(queue.work(), "time_end");
    queue.active = queue.At(queue.active + 1) > 0 ? queue.active + 1 : -1;
    queue.Keep();
    if (queue.active >= 0) {
        queue.work()["time_end"] = end + queue.CycleOf(queue.active);
        CountPlanStart(game, id, queue.At(queue.active), {});
    } else {
        // The workers stay while one plan follows another and go only when the row has nothing
        // waiting.
        FreeWorkers(game, "work_object_id", id);
    }
    game.Happened("object_finish_work", "object_ids", Int(queue.object, "object_id"));
}

// Counts the slots before the first one with a price: two empty lists and then a cost give 2. If
// none has a price, the whole list is free.
int FreeSlots(const Value& attributes) {
    auto& prices = List(attributes, "slot_costs");
    auto hasPrice = [](const Value& price) { return price.As<Value::List>() && !price.As<Value::List>()->empty(); };
    return static_cast<int>(std::ranges::find_if(prices, hasPrice) - prices.begin());
}

static void NewQueue(Game&, const Value& attributes, Value& object) {
    object["queue_factory"]["slots"] = std::vector<int>(static_cast<size_t>(FreeSlots(attributes)));
}

// Finished products count as well, so the object is busy until they are collected.
static bool HasPlan(const Value& work) {
    return std::ranges::any_of(List(work, "slots"), [](auto& plan) { return Int(plan) > 0; });
}

static const ObjectKinds kinds{{.type = "queue_factory", .begin = NewQueue, .end = EndPlan, .isBusy = HasPlan}};

static const CommandTable commands{{"queue-factory/buy-slot", BuySlot}, {"queue-factory/cancel", Cancel},
                                   {"queue-factory/enqueue", Enqueue},  {"queue-factory/skip", SkipObjectTime},
                                   {"queue-factory/start", StartQueue}, {"queue-factory/take-result", TakeResult}};
