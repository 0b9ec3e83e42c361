/*
 * Two commands that move a farm ahead, by giving resources and by letting time pass. They change
 * only amounts and the passed time; levels and timers follow when the game settles and catches up.
 */
#include "server/Game.h"

// What a developer, or a story, asks for to reach a later state of the game at once.

static void RaiseLevel(Game& game, int count) {
    const int experience = game.Config("main_resources", "experience", 3);
    // With level 4, a count of 2 and 300 points where level 6 asks for 900, 600 are given. Find
    // refuses a level beyond the table.
    const int missing = Int(game.Find("levels", game.level() + count), "experience") - game.Amount(experience);
    if (missing > 0) game.Apply("developer", experience, missing);
}

static bool IsInPack(const Game& game, const Value& resource) {
    const int id = Int(resource, "id");
    return Int(resource, "storage_id") || id == game.Config("main_resources", "basic", 1) || id == game.Config("main_resources", "premium", 2);
}

static void GetResources(Game& game, const Value& params) {
    if (const int levels = Int(params, "level_count"); levels > 0) RaiseLevel(game, levels);
    const int amount = Int(params, "resource_count");
    if (amount == 0) return;
    // A named resource gets the amount alone; without one, all goods of a storage, the coins and
    // the gems get it.
    if (const int one = Int(params, "resource_id")) return game.Apply("developer", one, amount);
    for (auto& resource : game.Table("resources"))
        if (IsInPack(game, resource)) game.Apply("developer", Int(resource, "id"), amount);
}

static void PassTime(Game& game, const Value& params) {
    const int seconds = Int(params, "seconds");
    game.Need(seconds > 0, "time", "time passes only forwards");
    // now itself stays as it is here; SetClock adds the passed time when it next sets the clock.
    game.state["own"]["time_passed"] = game.timePassed() + seconds;
}

std::vector<Command> DeveloperCommands() {
    return {
        {"developer/get-resources", GetResources, Refused::Error},
        {"developer/pass-time", PassTime, Refused::Error},
    };
}
