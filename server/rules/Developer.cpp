/*
 * Grants and takes resources, raises the level, moves the rank, lets time pass and removes records
 * on request. A level or rank is reached through its points: the code works out the difference to
 * the mark in the table and applies that as a resource. Time is moved by an offset in the state.
 */
#include "server/Game.h"

// What a developer, or a story, asks for to reach a later state of the game at once.

static void RaiseLevel(Game& game, int count) {
    const int experience = game.Config("main_resources", "experience", 3);
    // The table holds totals, not steps: if the target level stands at 500 and the player has 420,
    // he gets 80. If he has enough already, nothing is applied.
    const int missing = Int(game.Find("levels", game.level() + count), "experience") - game.Amount(experience);
    if (missing > 0) game.Apply("developer", experience, missing);
}

static bool IsInPack(const Game& game, const Value& resource) {
    // Experience and rank points stay outside the pack unless they have a storage, so filling or
    // emptying it doesn't move the level or the rank.
    const int id = Int(resource, "id");
    return Int(resource, "storage_id") || id == game.Config("main_resources", "basic", 1) ||
           id == game.Config("main_resources", "premium", 2);
}

static void GetResources(Game& game, const Value& params) {
    if (const int levels = Int(params, "level_count"); levels > 0) RaiseLevel(game, levels);
    const int amount = Int(params, "resource_count");
    if (amount == 0) return;
    // A resource asked for by its id is given even if it isn't in the pack; without an id, the
    // whole pack gets the amount.
    if (const int one = Int(params, "resource_id")) return game.Apply("developer", one, amount);
    for (auto& resource : game.Table("resources"))
        if (IsInPack(game, resource)) game.Apply("developer", Int(resource, "id"), amount);
}

static void ResetResources(Game& game, const Value&) {
    for (auto& resource : game.Table("resources"))
        if (const int amount = game.Amount(Int(resource, "id")); amount > 0 && IsInPack(game, resource))
            game.Apply("developer", Int(resource, "id"), -amount);
}

// The rank follows from its points.
static void MoveVipLevel(Game& game, int step) {
    // Rank 0 is the floor and isn't looked up in the table: it stands for 0 points.
    const int points = game.Config("main_resources", "vip", 10),
              level = std::max(0, Int(game.state.At("user"), "current_vip_level") + step);
    // With 750 points, a rank that begins at 1000 applies 250, and one that begins at 300 applies
    // -450.
    game.Apply("developer", points,
               (level == 0 ? 0 : Int(game.Find("vip_levels", level), "amount")) - game.Amount(points));
    // On the way up the rank is left to its points; on the way down it is written here.
    if (step > 0) return;
    game.state["user"]["current_vip_level"] = level;
    game.ChangeUser();
}

static void PassTime(Game& game, const Value& params) {
    const int seconds = Int(params, "seconds");
    game.Need(seconds > 0, "time", "time passes only forwards");
    // Added to what has passed before, so two requests for 60 make 120.
    game.state["own"]["time_passed"] = game.timePassed() + seconds;
}

// Whatever it is, it goes, as if its time were up.
static void End(Game& game, const Value& params) {
    const std::string block = Text(params, "block");
    const int id = IntParam(params, "id");
    game.Need(game.Look(block, id), "not_found", "there is nothing to end");
    game.Remove(block, id);
}

static const CommandTable commands{
    {"developer/end", End},
    {"developer/get-resources", GetResources},
    {"developer/pass-time", PassTime},
    {"developer/reset-resources", ResetResources},
    {"developer/vip-level-down", [](Game& game, const Value&) { MoveVipLevel(game, -1); }},
    {"developer/vip-level-up", [](Game& game, const Value&) { MoveVipLevel(game, 1); }},
};
