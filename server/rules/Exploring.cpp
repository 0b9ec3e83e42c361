/*
 * Runs searches as a cycle kept in the object's record, in the part named after its type. Start
 * takes the costs and SendOut binds the workers and starts the timer; when it ends, EndSearch
 * draws the finds and frees the workers, and CollectFinds hands the finds over. An
 * "iterated_exploring" site also counts its searches down and is broken at 0. Then Repair sends
 * workers through the same timer, and EndSearch sets the count and the costs anew instead of
 * drawing finds.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Places where workers or pets search. The finds are drawn when they come back, from a table whose chances count once
// for each of them.

namespace {
// A view of one place for the length of a command. Members are initialised in the order of their
// declaration, so object has to stay before type and attributes, which are read from it.
struct Site {
    Site(Game& game, int id)
        : id(id),
          object(game.Change("objects", id)),
          type(Text(object, "type")),
          attributes(AttributesOf(game, object)) {
        // The ending covers all four kinds registered below.
        game.Need(type.ends_with("exploring") && !NeedsBuilding(game, object), "exploring", "nobody can search there");
    }
    Value& run() const { return object[type]; }
    bool isBroken() const { return type == "iterated_exploring" && Int(run(), "iteration_left") == 0; }
    // Finds that wait count as work, so a new search can't overwrite them.
    bool isIdle() const { return !run().Find("time_end") && List(run(), "rewards").empty(); }

    const int id;
    Value& object;
    const std::string type;
    const Value& attributes;
};

// The next of the definition's sets of costs: never the same twice in a row.
void DrawCosts(Game& game, Value& run, const Value& attributes, const std::string& key) {
    Value::List sets = List(attributes, key + "_sets");
    // The set in use is dropped only if there are others, so a lone set comes again. With sets A,
    // B and C and A in use, the draw is between B and C. If nothing is left to draw from, the
    // present costs stay.
    if (sets.size() > 1) std::erase_if(sets, [&](auto& set) { return set.ToJson() == run.At(key).ToJson(); });
    if (!sets.empty()) run[key] = sets[game.random() % sets.size()];
}

// The chance is multiplied by the number of workers, and its fraction decides about one find more.
// With 0.3 and 4 workers it is 1.2: one find for certain, and a second in about a fifth of the
// cases. The workers are counted from "characters", so that list must still be full here.
Value::List DrawFinds(Game& game, const Site& site) {
    const int target = Int(site.run(), "target_resource_id");
    const auto workers = static_cast<double>(List(site.run(), "characters").size());
    Value::List finds;
    for (auto& reward : List(site.attributes, "rewards")) {
        const bool aimed = Int(reward, "resource_id") == target;
        const double chance = Real(reward.At(aimed ? "target_probability" : "probability")) * workers;
        // The draw stays below 1, so a chance of 0 finds nothing. It starts a little above 0
        // because 0.29 * 100 comes out just under 29 and would otherwise sometimes be cut to 28.
        const int times = static_cast<int>(chance + std::uniform_real_distribution<double>(1e-6, 1)(game.random));
        if (times == 0) continue;
        Value find;
        find["resource_id"] = Int(reward, "resource_id");
        find["delta"] = times * Int(reward, aimed ? "target_delta" : "delta");
        finds.push_back(std::move(find));
    }
    return finds;
}

// Serves searches and repairs alike; count and time are what differ. The workers are checked one
// by one before they are sent.
void SendOut(Game& game, const Site& site, const Value& params, int count, int time) {
    const Value::List& workers = List(params, "bot_ids");
    std::set<int> different;
    for (auto& worker : workers) {
        const Value& character = game.Change("characters", Int(worker));
        game.Need(site.type == "pet_exploring" ? IsFreePet(game, character) : !IsPet(game, character), "workers",
                  "that one doesn't search here");
        // The finds grow with the length of this list, so one worker named twice would count
        // double.
        game.Need(different.insert(Int(worker)).second, "workers", "nobody goes twice");
    }
    SendWorkers(game, params, count, "work_object_id", site.id);
    site.run()["characters"] = workers;
    // A time of 0 or less becomes 1, so the end still comes by way of the timer.
    game.Start(site.run(), "time_left", std::max(1, time));
}

bool IsTargetable(const Value& reward) {
    // A value that isn't a bool gives a null pointer and counts as no.
    auto* targetable = reward.At("targetable").As<bool>();
    return targetable && *targetable;
}

void Aim(Game& game, const Site& site, int target) {
    auto& rewards = List(site.attributes, "rewards");
    const bool offered = std::ranges::any_of(
        rewards, [=](auto& reward) { return IsTargetable(reward) && Int(reward, "resource_id") == target; });
    // A target of 0 means none, and passes only where no reward can be aimed at. As soon as one is
    // targetable, the player has to choose.
    game.Need(offered || (target == 0 && std::ranges::none_of(rewards, IsTargetable)), "target",
              "that can't be looked for");
    site.run()["target_resource_id"] = target;
}

void Start(Game& game, const Value& params) {
    const Site site(game, Int(params, "user_object_id"));
    const int workers = static_cast<int>(List(params, "bot_ids").size());
    game.Need(site.isIdle() && !site.isBroken(), "busy", "nobody can leave from there now");
    game.Need(site.type == "pet_exploring" || workers <= Int(site.attributes, "capacity"), "workers",
              "there is no room for so many");
    if (site.type == "target_exploring") Aim(game, site, Int(params, "target_resource_id"));
    // Costs drawn for this run go before the fixed ones of the definition. Either way the number
    // of workers is passed as the factor.
    game.Apply("exploring_start", List(site.run().Find("start_costs") ? site.run() : site.attributes, "start_costs"),
               workers);
    SendOut(game, site, params, 1, Int(site.attributes, "cycle"));
}

void Repair(Game& game, const Value& params) {
    const Site site(game, Int(params, "user_object_id"));
    // The last search leaves the site broken with its finds still waiting, so those have to be
    // collected before the repair.
    game.Need(site.isIdle() && site.isBroken(), "busy", "it needs no repair now");
    game.Apply("exploring_repair", List(site.run(), "repair_costs"));
    SendOut(game, site, params, Int(site.attributes, "repair_worker_count"), Int(site.attributes, "repair_time"));
}

void Redraw(Game& game, const Value& params, const std::string& costs, const char* price) {
    const Site site(game, Int(params, "user_object_id"));
    game.Need(
        site.run().Find(costs) && !site.run().Find("time_end") && Int(site.attributes, "change_costs_disabled") != 1,
        "costs", "these costs stay");
    // The size of the price counts, whichever sign its delta has.
    game.PayPremium(std::abs(Int(site.attributes.At(price), "delta")));
    DrawCosts(game, site.run(), site.attributes, costs);
}

void RedrawCosts(Game& game, const Value& params) { Redraw(game, params, "start_costs", "change_costs_price"); }
void RedrawRepairCosts(Game& game, const Value& params) {
    Redraw(game, params, "repair_costs", "change_repair_costs_price");
}

// Used for a new object as well as after a repair. A definition without iteration_count leaves the
// count alone.
void BeginAnew(Game& game, const Value& attributes, Value& object) {
    Value& run = object[Text(object, "type")];
    if (auto* iterations = attributes.Find("iteration_count")) run["iteration_left"] = Int(*iterations);
    DrawCosts(game, run, attributes, "start_costs");
    DrawCosts(game, run, attributes, "repair_costs");
}

// The workers are back, or have repaired it.
void EndSearch(Game& game, int id) {
    const Site site(game, id);
    Value& run = site.run();
    // Without a timer there is nothing to end; this keeps a second call from drawing again.
    if (!run.Find("time_end")) return;
    // Start refuses a broken site, so work that ends on one was a repair. This has to be asked
    // before the count goes down below.
    if (site.isBroken()) {
        BeginAnew(game, site.attributes, site.object);
    } else {
        run["rewards"] = DrawFinds(game, site);
        DrawCosts(game, run, site.attributes, "start_costs");
        if (site.type == "iterated_exploring") run["iteration_left"] = Int(run, "iteration_left") - 1;
        // Reads the count just lowered: a search that began with 1 left ends with 0 and reports
        // the break.
        if (site.isBroken()) game.Happened("iterated_exploring_broken", "object_ids", Int(site.object, "object_id"));
    }
    Erase(run, "time_end");
    run["characters"] = Value::List();
    FreeWorkers(game, "work_object_id", id);
}

void CollectFinds(Game& game, int id, const Value&) {
    const Site site(game, id);
    // A copy, because the list in the record is emptied below.
    const Value::List finds = List(site.run(), "rewards");
    game.Need(!finds.empty(), "not_ready", "nothing has been found yet");
    // Room is checked for each find before the first cost is applied.
    for (auto& find : finds) game.CheckRoom(Int(find, "resource_id"), Int(find, "delta"));
    game.Apply("usage_costs", List(site.attributes, "usage_costs"));
    game.Apply("usage_costs", finds);
    site.run()["rewards"] = Value::List();
    game.Happened("object_get_result", "object_ids", Int(site.object, "object_id"));
}
}  // namespace

// The members are given by position, so their order must match ObjectKind. The busy test here
// looks for waiting finds, not for the timer.
static ObjectKind Place(const char* type) {
    return {type, BeginAnew, EndSearch, CollectFinds, [](const Value& run) { return !List(run, "rewards").empty(); }};
}

static const ObjectKinds kinds{Place("exploring"), Place("iterated_exploring"), Place("pet_exploring"),
                               Place("target_exploring")};

// The type is read from the object and not from the command, so one function can serve several
// names.
static const CommandTable commands{{"exploring-start", Start},
                                   {"iterated-exploring-start", Start},
                                   {"target-exploring-start", Start},
                                   {"exploring-skip", SkipObjectTime},
                                   {"iterated-exploring-skip", SkipObjectTime},
                                   {"target-exploring-skip", SkipObjectTime},
                                   {"iterated-exploring-repair", Repair},
                                   {"iterated-exploring-generate-repair-costs", RedrawRepairCosts},
                                   {"iterated-exploring-generate-costs", RedrawCosts},
                                   {"target-exploring-generate-costs", RedrawCosts}};
