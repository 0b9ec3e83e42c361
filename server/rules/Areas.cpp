/*
 * Clears land step by step until it opens, opens it through a built object or one worked off in
 * phases, and moves the player between locations. The player's area record holds the number of
 * steps done and whether the land is open; the definition holds steps, costs and parents. Build
 * starts a step, and EndBuildup finishes it, at once if it takes no time or after Skip is paid.
 * Clearing, Unlock and WorkPhase all lead to Open, which does nothing on land that is open
 * already.
 */
#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"

// Land: areas that workers clear or a building opens, and the way to another location.

static void Open(Game& game, int id) {
    Value& area = game.Change("areas", id);
    if (Int(area, "unlocked") == 1) return;
    area["unlocked"] = 1;
    const int location = Int(game.Find("areas", id), "location_id", 1);
    // A location record without an "unlocked" value counts as open, so this writes just when there
    // is a record and it says 0.
    if (auto* known = game.Look("locations", location); known && !Int(*known, "unlocked", 1))
        game.Change("locations", location)["unlocked"] = 1;
    for (auto& place : List(game.Find("areas", id), "default_objects")) {
        auto* definition = game.TryFind("objects", Int(place, "object_id"));
        // what only showed the works goes
        if (!definition || Text(*definition, "type") == "area_lock_object") continue;
        Value object = place;
        object["location_id"] = location;
        game.Add("objects", NewObject(game, Int(place, "object_id"), object));
    }
    game.Happened("area_unlock", "area_ids", id);
}

// The number of steps done is also the index of the next one: with three buildups, 0 to 2 are
// valid and 3 is refused. Open land is refused too, so Build stops here before anything is paid.
static const Value& Buildup(const Game& game, const Value& area) {
    auto& steps = List(game.Find("areas", Int(area, "area_id")).At("attributes"), "buildups");
    const int step = Int(area, "buildup_index");
    game.Need(Int(area, "unlocked") != 1 && step >= 0 && step < static_cast<int>(steps.size()), "area",
              "there is nothing to clear");
    return steps[step];
}

// With three buildups, ending index 2 makes it 3, which is no longer below the size, and the land
// opens; ending index 1 leaves it waiting for the next Build. The end time must go, because Build
// takes its presence for work under way.
void EndBuildup(Game& game, int id) {
    Value& area = game.Change("areas", id);
    Erase(area, "buildup_time_end");
    const int done = Int(area, "buildup_index") + 1;
    area["buildup_index"] = done;
    FreeWorkers(game, "work_area_id", id);
    if (done >= static_cast<int>(List(game.Find("areas", id).At("attributes"), "buildups").size())) Open(game, id);
}

// Land can be reached from any of its neighbours.
static void NeedParent(const Game& game, const Value& definition) {
    game.NeedLevel(definition);
    auto& parents = List(definition, "parent_area_ids");
    // Land without parents can be reached from the start. A parent that the player has no record
    // of counts as closed.
    const bool isReached = parents.empty() || std::ranges::any_of(parents, [&](auto& parent) {
                               auto* before = game.Look("areas", Int(parent));
                               return before && Int(*before, "unlocked") == 1;
                           });
    game.Need(isReached, "area", "another area comes first");
}

static void Build(Game& game, const Value& params) {
    const int id = Int(params, "area_id");
    Value& area = game.Change("areas", id);
    const Value& step = Buildup(game, area);
    game.Need(!area.Find("buildup_time_end"), "busy", "it is being cleared already");
    NeedParent(game, game.Find("areas", id));
    game.Apply("area_build", List(step, "costs"));
    game.Start(area, "buildup_time_left", Int(step, "time"));
    SendWorkers(game, params, Int(step, "worker_count"), "work_area_id", id);
    // A step that takes no time ends here, after SendWorkers, so that EndBuildup can free the
    // workers just sent.
    if (Int(step, "time") <= 0) EndBuildup(game, id);
}

static void Skip(Game& game, const Value& params) {
    const int id = Int(params, "area_id");
    const double left = game.Left(game.Change("areas", id), "buildup_time_left");
    game.Need(left > 0, "area", "nobody works there");
    game.PaySkip(left);
    EndBuildup(game, id);
}

static void Unlock(Game& game, const Value& params) {
    const Value& object = game.Change("objects", Int(params, "user_object_id"));
    const Value& attributes = AttributesOf(game, object);
    const int id = Int(attributes, "area_id");
    game.Need(Text(object, "type") == "area_unlock", "area", "that opens no area");
    // Open returns silently on open land, so without this check the costs would be taken for
    // nothing.
    game.Need(Int(game.Change("areas", id), "unlocked") != 1, "area", "it is open already");
    game.Need(!NeedsBuilding(game, object), "area", "it must be built first");
    game.NeedLevel(attributes);
    game.Apply("area_unlock", List(attributes, "costs"));
    Open(game, id);
}

// The last phase opens the area, and nothing is left of the object.
static void WorkPhase(Game& game, int id, const Value&) {
    Value& object = game.Change("objects", id);
    const Value& attributes = AttributesOf(game, object);
    auto& phases = List(attributes, "phases");
    const int phase = Int(object.At("phase_area_unlock"), "phase_index");
    game.Need(phase >= 0 && phase < static_cast<int>(phases.size()), "area", "nothing is left to do here");
    game.NeedLevel(attributes);
    const Value &cost = phases[phase].At("usage_cost"), &reward = phases[phase].At("reward_cost");
    game.Apply("usage_costs", Int(cost, "resource_id"), Int(cost, "delta"));
    if (Int(reward, "resource_id"))
        game.Apply("usage_costs", Int(reward, "resource_id"), std::abs(Int(reward, "delta")));
    // One use does one phase. With three phases, index 1 becomes 2 and the object stays; index 2
    // becomes 3, and the object is removed and the area opened.
    object["phase_area_unlock"]["phase_index"] = phase + 1;
    if (phase + 1 < static_cast<int>(phases.size())) return;
    const int area = Int(attributes, "area_id");
    game.Remove("objects", id);
    Open(game, area);
}

static void ChangeLocation(Game& game, const Value& params) {
    const int id = Int(params, "location_id");
    auto* location = game.Look("locations", id);
    game.Need(location && Int(*location, "unlocked", 1), "location", "the way there is closed");
    // Read before EndVisit, as it must tell whether a visit was on when the command came. Ending a
    // visit counts as a return home whatever the location; otherwise just the start area does.
    const bool wasGuest = game.state.At("own").Find("visit");
    EndVisit(game);
    game.state["user"]["location_id"] = id;
    game.state["own"]["been"][std::to_string(id)] = 1;
    game.CatchUp();  // nobody told of the times that ran out over there
    game.Happened("location_change", "location_id", id);
    if (wasGuest || id == game.Config("start_area", "id", 1)) game.Happened("return_home");
}

static const ObjectKinds kinds{{.type = "phase_area_unlock", .use = WorkPhase}};

static const CommandTable commands{
    {"area-build", Build}, {"area-build-skip", Skip}, {"area-unlock", Unlock}, {"location-change", ChangeLocation}};
