/*
 * Moves a placed object through the building steps of its definition, with upgrade_index as the
 * step it has reached. Upgrade checks, charges, starts the time and binds workers; EndUpgrade
 * follows at once for a step without time, or when Skip has paid for the rest. The object then
 * either moves on through Finish, or is marked with upgrade_ready until Complete calls Finish.
 * Workers are freed when the building time ends, not when the player completes the step.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Building objects up, step by step, with workers.

void SendWorkers(Game& game, const Value& params, int count, std::string_view work, int id) {
    auto& asked = List(params, params.Find("bot_ids") ? "bot_ids" : "worker_ids");
    std::vector<int> workers;
    // A worker named twice counts once, so [4, 4] can't pass for two. More than count may be
    // named, and then all of them are bound.
    for (auto& worker : asked)
        if (std::find(workers.begin(), workers.end(), Int(worker)) == workers.end()) workers.push_back(Int(worker));
    game.Need(static_cast<int>(workers.size()) >= count, "workers", std::to_string(count) + " workers are needed");
    for (int worker : workers) {
        Value& character = game.Change("characters", worker);
        game.Need(Text(character, "status") == "active" && !character.Find("work_object_id") &&
                      !character.Find("work_area_id"),
                  "workers", "a worker is busy");
        // FreeWorkers finds the workers again by this same key and id, so both calls must name the
        // same ones.
        character[work] = id;
        game.Happened("character_start_work", "character_ids", Int(character, "character_id"));
    }
}

void FreeWorkers(Game& game, std::string_view work, int id) {
    for (int worker : game.Ids("characters"))
        if (Int(*game.Look("characters", worker), work) == id) {
            Value& character = game.Change("characters", worker);
            Erase(character, work);
            game.Happened("character_finish_work", "character_ids", Int(character, "character_id"));
        }
}

bool NeedsBuilding(const Game& game, const Value& object) {
    auto& steps = List(game.Find("objects", Int(object, "object_id")), "upgrades");
    return std::any_of(steps.begin(), steps.end(), [&](auto& step) {
        return Text(step, "type") == "buildup" && Int(step, "index") > Int(object, "upgrade_index");
    });
}

// The lowest index above the one reached, whatever the order of the list: at 2, with steps 5, 3
// and 1, it is step 3.
static const Value& NextStep(const Game& game, const Value& object) {
    const Value* next = nullptr;
    for (auto& step : List(game.Find("objects", Int(object, "object_id")), "upgrades"))
        if (Int(step, "index") > Int(object, "upgrade_index") && (!next || Int(step, "index") < Int(*next, "index")))
            next = &step;
    game.Need(next, "upgrade", "there is nothing more to build");
    return *next;
}

static void Finish(Game& game, int id) {
    Value& object = game.Change("objects", id);
    // Taken before upgrade_index moves, as the attributes are read again below to see how many
    // slots the new step adds.
    const int freeBefore = FreeSlots(AttributesOf(game, object));
    object["upgrade_index"] = Int(NextStep(game, object), "index");
    object["upgrade_ready"] = 0;
    if (Text(object, "type") == "queue_factory") {  // beside those that were bought
        Value::List slots = List(object.At("queue_factory"), "slots");
        // With 3 free slots before and 5 now, two empty ones are appended; the slots already in
        // the list keep their place and content.
        for (int i = freeBefore; i < FreeSlots(AttributesOf(game, object)); ++i) slots.emplace_back(0);
        object["queue_factory"]["slots"] = std::move(slots);
    }
    OpenOrderSlots(game, id);
    const int definition = Int(object, "object_id");
    game.Happened("object_finish_work", "object_ids", definition);
    // Asked after upgrade_index has moved, so the step just finished no longer counts as one to
    // build.
    const bool cleared = Text(object, "type") == "place_locker" && !NeedsBuilding(game, object);
    if (cleared && Int(game.Find("objects", definition), "leaves_nothing")) game.Remove("objects", id);
}

void EndUpgrade(Game& game, int id) {
    Value& object = game.Change("objects", id);
    Erase(object, "upgrade_time_end");
    // Only Finish moves upgrade_index, so the next step is still the one whose time has just
    // ended.
    if (Int(NextStep(game, object), "ready_state_id")) object["upgrade_ready"] = 1;  // it waits to be woken
    else Finish(game, id);
    // Goes by id, because Finish may have removed the object and the reference above can't be
    // relied on any more.
    FreeWorkers(game, "work_object_id", id);
}

static void Upgrade(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    Value& object = game.Change("objects", id);
    const Value& step = NextStep(game, object);
    game.Need(!object.Find("upgrade_time_end") && !Int(object, "upgrade_ready"), "busy", "it is being built already");
    game.NeedLevel(step);
    game.Apply("object_upgrade", List(step, "costs"));
    game.Start(object, "upgrade_time_left", Int(step, "time"));
    SendWorkers(game, params, Int(step, "worker_count"), "work_object_id", id);
    game.Happened("object_start_work", "object_ids", Int(object, "object_id"));
    // A step without time ends within the same command. That must come after SendWorkers, or the
    // workers would stay bound to finished work.
    if (Int(step, "time") <= 0) EndUpgrade(game, id);
}

static void Skip(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const double left = game.Left(game.Change("objects", id), "upgrade_time_left");
    game.Need(left > 0, "upgrade", "nothing is being built");
    game.PaySkip(left);
    EndUpgrade(game, id);
}

static void Complete(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    game.Need(Int(game.Change("objects", id), "upgrade_ready") == 1, "upgrade", "nothing waits to be finished");
    // Finish sets upgrade_ready back to 0, so a repeated command is refused.
    Finish(game, id);
}

static const CommandTable commands{
    {"object/complete-upgrade", Complete}, {"object/skip-upgrade", Skip}, {"object/upgrade", Upgrade}};
