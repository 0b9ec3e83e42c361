/*
 * Runs the work of placed objects: crops, generators and plans are started, sped up, finished and
 * collected here. The working state is a part inside the object's record, found by WorkOf, and a
 * "time_end" in it means that something is under way. Commands begin work after checking that none
 * runs; the end handlers then erase the time and store an amount, and the use handlers pay that
 * amount out and clear it or let the next cycle begin. An amount of zero therefore stands for "not
 * ready" throughout.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// What grows and what is made: crops on plots, farms and factories with their plans, generators. Queues are in
// QueueFactory.cpp.

namespace {
// The part of an object that works: its key is the object's type, but a plot's is its crop.
std::string WorkKey(const Value& object) {
    const std::string type = Text(object, "type");
    return type == "plot" ? "crop" : type;
}

// Gives a reference into the object's own record, so what callers write to it is kept. The part is
// looked up with At before it is indexed, because indexing would create it: a plot without a crop
// is refused as empty instead of getting a blank one.
Value& WorkOf(Game& game, int id) {
    Value& object = game.Change("objects", id);
    const std::string key = WorkKey(object);
    game.Need(!key.empty() && object.At(key).As<Value::Map>(), "empty", "nothing is made here");
    return object[key];
}

// How many times over a plan is made: once by each of a factory's workers.
int TimesOf(const Value::List& workers) { return std::max(1, static_cast<int>(workers.size())); }

const Value& CropOf(const Game& game, const Value& crop) {
    return game.Find("objects", Int(crop, "object_id")).At("attributes");
}
// What a plot yields and costs is defined by its crop, not by the plot, so a plot must have a crop
// when this is called. For everything else the object's own attributes count.
const Value& GrowthOf(const Game& game, const Value& object) {
    return Text(object, "type") == "plot" ? CropOf(game, object.At("crop")) : AttributesOf(game, object);
}
}  // namespace

// Does nothing while a cycle runs, while a recharge is owed, or when each cycle has to be paid
// for; then only StartCycle sets it going. The new end counts from the given time, not from now,
// so a late call loses nothing: a cycle of 60 that follows an end at 1000 ends at 1060, even if it
// is 1500 by now.
static void StartNextCycle(Value& work, const Value& attributes, double from) {
    if (!work.Find("time_end") && !work.Find("recharge_costs") && List(attributes, "start_costs").empty())
        work["time_end"] = from + std::max(1, Int(attributes, "cycle_time", 60));
}

// While it grows the crop's amount is 0, which makes Harvest refuse it; setting the yield here is
// what makes it ripe. A crop has no next cycle.
static void EndGrowth(Game& game, int id) {
    Value& crop = WorkOf(game, id);
    Erase(crop, "time_end");
    crop["amount"] = Int(CropOf(game, crop), "delta", 1);
}

// Ends either a gathering cycle or a recharge, whichever was under way; "recharge_costs" in the
// work tells them apart.
static void EndCycle(Game& game, int id) {
    Value& work = WorkOf(game, id);
    // The earlier of the two times counts: a cycle that ended at 1000 and is handled at 1500 gives
    // 1000, while one skipped at 1000 that would have run until 1040 gives 1000 as well.
    const double end = std::min(game.now, Real(work.At("time_end"), game.now));  // it may have been skipped
    Erase(work, "time_end");
    const Value& object = *game.Look("objects", id);
    const Value& attributes = AttributesOf(game, object);
    // Nothing is gathered by a recharge, so this leaves before the amount grows and before the
    // completion is reported. The costs must be erased before StartNextCycle, which would
    // otherwise refuse to start.
    if (work.Find("recharge_costs")) {  // it has been seen to, and works again
        Erase(work, "recharge_costs");
        work["cycles_left"] = std::max(1, Int(attributes, "cycle_count", 1));
        FreeWorkers(game, "work_object_id", id);
        return StartNextCycle(work, attributes, end);
    }
    // The last cycle may yield less than its delta: with 4 gathered, a delta of 3 and a capacity
    // of 5 the amount becomes 5.
    const int capacity = Int(attributes, "capacity", 1),
              amount = std::min(capacity, Int(work, "amount") + Int(attributes, "delta", 1));
    work["amount"] = amount;
    work["fertilized"] = 0;
    // Cycles are counted down only where a recharge costs something. When the count reaches 0 the
    // costs are copied into the work, which stops further cycles until Recharge has been paid and
    // its time is over.
    if (const Value::List& costs = List(attributes, "recharge_costs"); !costs.empty()) {
        work["cycles_left"] = std::max(0, Int(work, "cycles_left", 1) - 1);
        if (Int(work, "cycles_left") == 0) work["recharge_costs"] = costs;
    }
    // This has to follow the countdown, so that a recharge now owed holds back the next cycle. A
    // full generator stops as well, and Harvest sets it going again.
    if (amount < capacity) StartNextCycle(work, attributes, end);
    game.Happened("generator_complete", "object_ids", Int(object, "object_id"));
}

// Only the time and the workers are released here. The plan's id stays, so the place remains taken
// until TakeProduct has handed the product over.
static void EndPlan(Game& game, int id) {
    Value& work = WorkOf(game, id);
    const Value& object = *game.Look("objects", id);
    Erase(work, "time_end");
    // The workers are counted before their list is emptied below: a delta of 2 made by three
    // workers gives 6. Work without a list of characters counts as done once.
    work["resource_amount"] =
        Int(game.Find("plans", Int(work, "plan_id")).At("reward"), "delta", 1) * TimesOf(List(work, "characters"));
    game.Happened("object_finish_work", "object_ids", Int(object, "object_id"));
    if (Text(object, "type") == "factory") work["characters"] = Value::List();
    FreeWorkers(game, "work_object_id", id);
}

// The ware gives the price, and the crop's definition, which the ware points to, gives the growing
// time. All checks come before the price is paid and before the crop entry exists, since that
// entry is what marks the plot as taken.
static void PlantCrop(Game& game, const Value& params) {
    Value& plot = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(plot, "type") == "plot" && !plot.Find("crop"), "busy", "something grows there");
    const Value& ware = game.Find("wares", Int(params, "ware_id"));
    const int definition = Int(ware.At("attributes"), "object_id");
    const Value& data = game.Find("objects", definition);
    game.Need(Text(data, "type") == "crop", "crop", "that is no crop");
    game.Apply("crop_plant", PriceOf(game, ware));
    Value& crop = plot["crop"];
    crop["object_id"] = definition;
    crop["amount"] = 0;
    crop["fertilized"] = 0;
    crop["cycles_left"] = 0;
    game.Start(crop, "time_left", std::max(1, Int(data.At("attributes"), "cycle_time", 60)));
    game.Happened("crop_plant", "crop_object_id", definition);
}

// Serves crops, plans, generators and recharges alike. The time left is paid for, and then the
// work is ended in the same way as if its time had run out.
static void SkipWork(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const double left = game.Left(WorkOf(game, id), "time_left");
    game.Need(left > 0, "idle", "nothing is under way");
    const Value& object = *game.Look("objects", id);
    int cycles = 1;  // a generator that gathers is filled up
    int cycleTime = 0;
    // A recharge under way is skipped as a single step, so for it the count of cycles stays 1 and
    // no further time is added.
    if (Text(object, "type") == "generator" && !WorkOf(game, id).Find("recharge_costs")) {
        const Value& attributes = AttributesOf(game, object);
        const int delta = std::max(1, Int(attributes, "delta", 1));
        // Rounded up, so that a last partial cycle counts too: with 3 of 10 gathered and a delta
        // of 4 it takes 2 cycles, and EndCycle cuts the second one off at 10.
        cycles = std::max(1, (Int(attributes, "capacity", 1) - Int(WorkOf(game, id), "amount") + delta - 1) / delta);
        cycleTime = Int(attributes, "cycle_time", 60);
    }
    // The running cycle costs only what is left of it, the others their full time: 20 left, 2
    // cycles of 60 each, makes 80.
    game.PaySkip(left + (cycles - 1) * cycleTime);
    // The first end always happens. Before each later one the work is looked at afresh, because a
    // cycle may have used up the count; another end would then be taken for the end of a recharge
    // that nobody has begun.
    for (int i = 0; i < cycles && !(i > 0 && WorkOf(game, id).Find("recharge_costs")); ++i) EndObjectTime(game, id);
}

// An event or episode of 0 means that the plan isn't tied to one.
void NeedPlan(const Game& game, const Value& plan) {
    game.NeedLevel(plan);
    const int event = Int(plan, "event_id");
    const int episode = Int(plan, "episode_id");
    game.Need(!event || EventRuns(game, event), "event", "its event doesn't run");
    game.Need(!episode || EpisodeRuns(game, episode), "episode", "its episode doesn't run");
}

// Every choice of a matching set is drawn by itself, so one set may give several rewards or none.
// The ids of sets are text and are compared as such.
void DrawRandomRewards(Game& game, const Value::List& setIds, const std::string& reason) {
    const auto draw = [&](int least, int most) { return std::uniform_int_distribution<int>(least, most)(game.random); };
    for (auto& id : setIds) {
        for (auto& set : game.Table("random_sets")) {
            if (Text(set, "id") != *id.As<std::string>()) continue;
            for (auto& choice : List(set, "choices")) {
                // The draw runs from 1 to 100, so a chance of 30 wins with 1 to 30, a chance of 0
                // never and 100 always.
                if (draw(1, 100) > Int(choice, "chance")) continue;
                // The least amount must not be greater than the most, as the distribution demands;
                // without either, exactly 1 is given.
                game.Apply(reason, Int(choice, "resource_id"), draw(Int(choice, "min", 1), Int(choice, "max", 1)));
            }
        }
    }
}

static void StartPlan(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), planId = Int(params, "plan_id");
    Value& work = WorkOf(game, id);
    const Value& object = *game.Look("objects", id);
    const Value& plan = game.Find("plans", planId);
    game.Need(Int(plan, "object_id") == Int(object, "object_id") && Int(plan, "enabled", 1), "plan",
              "that isn't made here");
    // The id is cleared only by TakeProduct, so a finished product that still lies there blocks a
    // new plan too.
    game.Need(!Int(work, "plan_id"), "busy", "something is made there already");
    NeedPlan(game, plan);
    const Value& attributes = AttributesOf(game, object);
    // In a factory each worker makes the plan once over, which multiplies ingredients and product;
    // elsewhere it is made once.
    const int times = Text(object, "type") == "factory" ? TimesOf(List(params, "bot_ids")) : 1;
    game.Need(times <= std::max(1, Int(attributes, "capacity")), "workers", "there is no room for so many");
    game.Apply("plan_start", List(plan, "ingredients"), times);
    work["plan_id"] = planId;
    work["resource_amount"] = 0;
    // The narrowing matters because the time is rounded up: 0.1 as a float is slightly more than
    // 0.1, so two workers on a cycle of 10 need 12, not 11.
    const double ratio = static_cast<float>(Real(attributes.At("plan_ratio")));  // as exact as the game has it
    // The first worker counts in full and each further one by the ratio: three workers at 0.5 on a
    // cycle of 60 take 120.
    game.Start(work, "time_left", std::ceil((1 + (times - 1) * ratio) * std::max(1, Int(plan, "cycle", 1))));
    if (Text(object, "type") == "factory") {
        // Kept because EndPlan works out the product from the number of these workers.
        work["characters"] = List(params, "bot_ids");
        SendWorkers(game, params, times, "work_object_id", id);
    } else if (Text(object, "type") == "local_worker_object") {
        // The worker must be the one the object itself names. The command brings a single id, so
        // it is wrapped in a list under "bot_ids", the form in which a factory's command brings
        // its workers.
        game.Need(Int(params, "bot_id") == Int(work, "character_index"), "workers", "somebody else works there");
        Value worker;
        worker["bot_ids"] = std::vector<int>{Int(params, "bot_id")};
        SendWorkers(game, worker, 1, "work_object_id", id);
    }
    CountPlanStart(game, id, planId, params);
}

// For generators whose every cycle has its price, which StartNextCycle leaves alone. There must be
// room for more, and neither a cycle nor a recharge may be pending.
static void StartCycle(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    Value& work = WorkOf(game, id);
    const Value& attributes = AttributesOf(game, *game.Look("objects", id));
    game.Need(!List(attributes, "start_costs").empty() && !work.Find("time_end") && !work.Find("recharge_costs") &&
                  Int(work, "amount") < Int(attributes, "capacity", 1),
              "busy", "it can't start now");
    game.Apply("generator_start", List(attributes, "start_costs"));
    game.Start(work, "time_left", std::max(1, Int(attributes, "cycle_time", 60)));
}

// Costs without a running time mean that the generator waits for this command. Afterwards both are
// present, which EndCycle reads as a recharge that is over, and it removes the two together.
static void Recharge(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    Value& work = WorkOf(game, id);
    game.Need(work.Find("recharge_costs") && !work.Find("time_end"), "busy", "it needs nothing now");
    const Value& config = AttributesOf(game, *game.Look("objects", id)).At("recharge_config");
    game.Apply("generator_recharge", List(work, "recharge_costs"));
    SendWorkers(game, params, Int(config, "worker_count"), "work_object_id", id);
    game.Start(work, "time_left", std::max(1, Int(config, "recharge_time")));
    game.Happened("object_recharge", "object_ids", Int(*game.Look("objects", id), "object_id"));
}

// An amount of 0 means that the work isn't done, and room is checked before anything is added.
static void Collect(Game& game, int resource, int amount) {
    game.Need(amount > 0, "not_ready", "there is nothing to collect yet");
    game.CheckRoom(resource, amount);
    game.Apply("usage_costs", resource, amount);
}

static void CountUse(Game& game, int definition) {
    DrawRandomRewards(game, List(game.Find("objects", definition), "use_randoms"), "usage_costs");
    game.Happened("object_get_result", "object_ids", definition);
}

static void TakeProduct(Game& game, int id, const Value&) {
    Value& work = WorkOf(game, id);
    const Value& object = *game.Look("objects", id);
    game.Need(Int(work, "plan_id") && !work.Find("time_end"), "not_ready", "it isn't ready yet");
    const Value& plan = game.Find("plans", Int(work, "plan_id"));
    const Value& attributes = AttributesOf(game, object);
    game.Apply("usage_costs", List(attributes, "usage_costs"));
    Collect(game, Int(plan.At("reward"), "resource_id"), Int(work, "resource_amount"));
    game.Apply("usage_costs", List(plan, "additional_rewards"));
    work["plan_id"] = 0;
    work["resource_amount"] = 0;
    // With a cycle count of 3 the value goes 3, 2, 1 and then back to 3.
    const int left = Int(work, "cycles_left") - 1;  // after the last one the count begins anew
    work["cycles_left"] = left > 0 ? left : std::max(1, Int(attributes, "cycle_count", 1));
    CountUse(game, Int(object, "object_id"));
}

static void Harvest(Game& game, int id, const Value&) {
    Value& work = WorkOf(game, id);
    Value& object = game.Change("objects", id);
    const Value& growth = GrowthOf(game, object);
    game.Apply("usage_costs", List(growth, "costs"));
    Collect(game, Int(growth, "resource_id"), Int(work, "amount"));
    if (Text(object, "type") == "plot") {
        // This destroys the part that the work refers to, so the work mustn't be touched from here
        // on.
        Erase(object, "crop");
    } else {
        work["amount"] = 0;
        // Does nothing if a cycle is still running, as when a generator is emptied before it is
        // full. One that stood still because it was full starts from now, as the time in between
        // doesn't count.
        StartNextCycle(work, growth, game.now);
    }
    CountUse(game, Int(object, "object_id"));
}

static void Fertilize(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), fertilizer = Int(params, "fertilizer_resource_id");
    Value& work = WorkOf(game, id);
    const Value& resource = game.Find("resources", fertilizer);
    const std::string group = Text(GrowthOf(game, *game.Look("objects", id)), "fertilizer_group_id");
    const bool suits = std::ranges::any_of(game.Table("fertilizer_groups"), [&](auto& one) {
        return Text(one, "id") == group && Contains(List(one, "resource_ids"), fertilizer);
    });
    game.Need(suits, "fertilizer", "that is no fertilizer for it");
    // Once per cycle: EndCycle sets the mark back to 0, and a new crop begins with 0. The time of
    // a recharge can't be shortened this way.
    game.Need(work.Find("time_end") && !Int(work, "fertilized") && !work.Find("recharge_costs"), "fertilizer",
              "that needs no fertilizer");
    game.Apply("fertilize", fertilizer, -1);
    work["fertilized"] = 1;
    // An effect of 50 turns 60 left into 30. The limits of 1 and 99 see to it that some time is
    // always saved and some always remains.
    game.Start(work, "time_left",
               game.Left(work, "time_left") * (100 - std::clamp(Int(resource, "fertilizer_effect", 50), 1, 99)) / 100);
    game.Happened("fertilize", "resource_id", fertilizer);
}

// The part is put under the object's type, which is where WorkOf looks for it.
static void NewWorkshop(Game&, const Value& attributes, Value& object) {
    const std::string type = Text(object, "type");
    Value& work = object[type];
    work["cycles_left"] = std::max(1, Int(attributes, "cycle_count", 1));
    work["plan_id"] = 0;
    work["resource_amount"] = 0;
    if (type == "factory") work["characters"] = Value::List();
    if (type == "local_worker_object") work["character_index"] = 0;
}

// The first cycle begins at once, unless cycles have to be paid for.
static void NewGenerator(Game& game, const Value& attributes, Value& object) {
    Value& work = object["generator"];
    work["amount"] = 0;
    work["fertilized"] = 0;
    work["cycles_left"] = std::max(1, Int(attributes, "cycle_count", 1));
    StartNextCycle(work, attributes, game.now);
}

// These kinds differ only in their type. The last function counts work as busy from the start of a
// plan until its product is taken.
static ObjectKind Workshop(const char* type) {
    return {type, NewWorkshop, EndPlan, TakeProduct, [](const Value& work) { return Int(work, "plan_id") != 0; }};
}

// A plot has no begin step, because its work comes into being only when something is planted.
static const ObjectKinds kinds{
    Workshop("factory"),
    Workshop("farm"),
    Workshop("local_worker_object"),
    {.type = "generator", .begin = NewGenerator, .end = EndCycle, .use = Harvest},
    {.type = "plot", .end = EndGrowth, .use = Harvest},
};

// The skip commands share one handler, which goes by the object's type and not by the command's
// name. Collecting has no command here; it goes through the use step of the kinds above.
static const CommandTable commands{{"crop-plant", PlantCrop},
                                   {"crop-skip", SkipWork},
                                   {"factory-plan-skip", SkipWork},
                                   {"factory-plan-start", StartPlan},
                                   {"farm-plan-skip", SkipWork},
                                   {"farm-plan-start", StartPlan},
                                   {"fertilize", Fertilize},
                                   {"local-worker-object/plan-skip", SkipWork},
                                   {"local-worker-object/plan-start", StartPlan},
                                   {"object/generator-recharge", Recharge},
                                   {"object/generator-skip", SkipWork},
                                   {"object/generator-start-cycle", StartCycle}};
