/*
 * Carries each episode through the states in its record: active from its start, then completed,
 * and in the end finished or failed. Start pays, opens the location, furnishes and peoples it; End
 * closes the quests and, unless the player may stay, the location. What the player hasn't taken
 * goes back from End to its caller, which sends it by letter when time ran out, or applies it at
 * once when the player ends the episode himself. Only a failed episode can become active again, by
 * Prolong. The functions for locations need just a definition with an area, and events use them
 * too.
 */
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// Episodes: a story on a location of its own, open from its start until its time is over.

static std::string StatusOf(const Game& game, int episode) {
    auto* record = game.Look("episodes", episode);
    return record ? Text(*record, "status") : "inactive";
}

// A completed episode still runs, because the player may stay until it ends; finished and failed
// ones don't.
bool EpisodeRuns(const Game& game, int episode) {
    return StatusOf(game, episode) == "active" || StatusOf(game, episode) == "completed";
}

static const Value& AreaOf(const Game& game, const Value& definition) {
    return game.Find("areas", Int(definition, "area_id"));
}

// The object takes the id of its place in the table, by which Refurnish and the spawners of events
// find it again. As removable is 0, ClearLocation drops it instead of storing it.
void PlaceObject(Game& game, const Value& place, int location) {
    Value object = NewObject(game, Int(place, "object_id"), place);
    object["id"] = Int(place, "id");
    object["location_id"] = location;
    object["movable"] = 0;
    object["removable"] = 0;
    if (object.Find("generator")) {  // it comes ripe
        // Filled up to its capacity, or to 1 if none is given, and without an end time, since
        // there is nothing left to wait for.
        object["generator"]["amount"] = Int(AttributesOf(game, object), "capacity", 1);
        Erase(object["generator"], "time_end");
    }
    game.Add("objects", std::move(object));
}

void SetLocationOpen(Game& game, const Value& definition, bool open) {
    const int id = Int(AreaOf(game, definition), "location_id");
    Value location;
    location["id"] = id;
    location["location_id"] = id;
    location["unlocked"] = open ? 1 : 0;
    game.Add("locations", std::move(location));
    // Whoever stands in a location that closes is sent to the start area, or he would be left in a
    // closed place.
    if (!open && Int(game.state.At("user"), "location_id") == id)
        game.state["user"]["location_id"] = game.Config("start_area", "id", 1);
}

void Furnish(Game& game, const Value& area) {
    Value record;
    record["id"] = Int(area, "id");
    record["area_id"] = Int(area, "id");
    record["unlocked"] = 1;
    record["buildup_index"] = 0;
    game.Add("areas", std::move(record));
    for (auto& place : List(area, "default_objects")) PlaceObject(game, place, Int(area, "location_id"));
}

// Brings the default objects that are still there back in line with the table. One of another kind
// is placed anew, and then each gets the table's position. A missing one is passed over, so what
// is gone doesn't come back.
void Refurnish(Game& game, const Value& area) {
    for (auto& place : List(area, "default_objects")) {
        const int id = Int(place, "id");
        auto* there = game.Look("objects", id);
        if (!there) continue;
        if (Int(*there, "object_id") != Int(place, "object_id")) PlaceObject(game, place, Int(area, "location_id"));
        // Looked up again, because PlaceObject may just have put another object under this id.
        Value& object = game.Change("objects", id);
        object["x"] = Int(place, "x");
        object["y"] = Int(place, "y");
    }
}

// An episode whose cycle_time is 0 has no generator to restart, and no timer begins.
static void RestartGenerator(Game& game, int id) {
    if (const int cycle = Int(game.Find("episodes", id).At("generator"), "cycle_time"))
        game.Start(game.Change("episodes", id), "generator_time_left", cycle);
}

static bool IsSold(const Game& game, int character) {
    const int who = Int(*game.Look("characters", character), "character_id");
    return std::ranges::any_of(game.Table("wares"),
                               [=](const Value& ware) { return Int(ware.At("attributes"), "character_id") == who; });
}

// What the player has put there, and who came at his invitation, comes home with him.
void ClearLocation(Game& game, const Value& definition) {
    const int place = Int(AreaOf(game, definition), "location_id");
    for (int id : game.Ids("objects")) {
        const Value& object = *game.Look("objects", id);
        if (Int(object, "location_id") != place) continue;
        // Storing comes before removal, as the reference points into the block from which the
        // object is about to go.
        if (Int(object, "removable")) KeepInStorage(game, object);
        game.Remove("objects", id);
    }
    const int home = game.Config("start_area", "id", 1);
    // Only characters that some ware offers are sent home; others who live in the place keep their
    // location.
    for (int id : game.Ids("characters"))
        if (Int(*game.Look("characters", id), "location_id") == place && IsSold(game, id))
            game.Change("characters", id)["location_id"] = home;
}

// What the player has earned there and not taken is the caller's to give.
static Value::List End(Game& game, int id) {
    const Value& definition = game.Find("episodes", id);
    // Without an end time the episode can't be found over a second time by SettleEpisodes.
    Erase(game.Change("episodes", id), "time_end");
    // Read before the status is overwritten below; after that, StatusOf no longer answers
    // "completed".
    const bool completed = StatusOf(game, id) == "completed", stays = Int(definition, "permanent_access") == 1;
    game.Change("episodes", id)["status"] = completed ? "finished" : "failed";
    Value::List earned = CloseQuestsOf(game, "episode_id", id);
    if (completed) {
        RestartGenerator(game, id);
        if (!stays) ClearLocation(game, definition);
    } else {
        // no quest waits for somebody who has let the boat go
        game.state["own"]["been"][std::to_string(Int(AreaOf(game, definition), "location_id"))] = 1;
    }
    // Only a completed episode with permanent access keeps its place open. A failed one is closed
    // but not cleared, because Prolong opens the location again without furnishing it.
    if (!completed || !stays) SetLocationOpen(game, definition, false);
    return earned;
}

// The player may have been away, so a letter tells him.
static void EndTime(Game& game, int id) {
    const Value& definition = game.Find("episodes", id);
    Value::List earned = End(game, id);
    // The farewell is added only here, so an episode that ends by Skip or Complete gives none.
    std::ranges::copy(List(definition, "farewell"), std::back_inserter(earned));
    LeaveLetter(game, "inbox_resource", Text(definition, "alias"), "journey_letter", std::move(earned));
}

// Zero doesn't count as over. With a grace of 2, a time with 1.5 left is over, but one with 3 or
// with exactly 0 isn't.
static bool IsOver(const Game& game, const Value& record, std::string_view key, double grace = 0.001) {
    const double left = game.Left(record, key);
    return left > 0 && left <= grace;
}

void SettleEpisodes(Game& game) {
    for (int id : game.Ids("episodes")) {
        // An episode that has left the tables is passed over, since both steps below need its
        // definition.
        if (!game.TryFind("episodes", id)) continue;
        if (IsOver(game, *game.Look("episodes", id), "time_left")) EndTime(game, id);
        // The record is looked up anew, because EndTime changes it and may have restarted the
        // generator.
        if (!IsOver(game, *game.Look("episodes", id), "generator_time_left")) continue;
        Value& episode = game.Change("episodes", id);
        // The timer goes and the rewards lie ready until UseGenerator takes them and starts the
        // next cycle. So they don't pile up while the player is away.
        Erase(episode, "generator_time_end");
        episode["generator_rewards"] = List(game.Find("episodes", id).At("generator"), "rewards");
    }
}

static void NeedItsTurn(const Game& game, const Value& definition) {
    // Both ends belong to the time, and an end_date of 0 or less means that there is none.
    const int from = Int(definition, "start_date"), until = Int(definition, "end_date");
    game.Need(Int(definition, "enabled") == 1 && from <= game.now && (until <= 0 || game.now <= until), "episode",
              "it isn't its time");
    game.Need(game.level() >= Int(definition, "level"), "level", "that needs a higher level");
    for (auto& id : List(definition, "required_quest_ids")) {
        auto* quest = game.Look("quests", Int(id));
        // The quest must have been begun and have left the active state; one without a record
        // counts as not done.
        game.Need(quest && Text(*quest, "state") != "active", "quest", "a quest must be done before");
    }
    if (const int parent = Int(definition, "parent_id")) {
        const std::string status = StatusOf(game, parent);
        // A finished parent is enough in any case. If parent_status is "active", the episode can
        // also begin while its parent is active, but not while it is completed.
        game.Need(status == "finished" || status == Text(definition, "parent_status"), "episode",
                  "another episode comes first");
    }
}

// Whoever lives there is at home.
static void Populate(Game& game, int location) {
    for (auto& who : game.Table("characters"))
        if (Text(who, "type") == "neutral_npc" && Int(who, "location_id") == location)
            AddCharacter(game, Int(who, "id"))["location_id"] = location;
}

static void Start(Game& game, const Value& params) {
    const int id = Int(params, "episode_id");
    const Value& definition = game.Find("episodes", id);
    game.Need(StatusOf(game, id) == "inactive", "episode", "it has begun already");
    NeedItsTurn(game, definition);
    // The costs come after all checks and before the first write.
    game.Apply("episode_start", List(definition, "start_costs"));
    Value episode;
    episode["id"] = id;
    episode["status"] = "active";
    episode["prolonged"] = 0;
    // A length in time counts from now, while end_time is a fixed moment and is stored as it is.
    // With neither, the episode has no end until it is completed.
    if (const int time = Int(definition, "time")) game.Start(episode, "time_left", time);
    else if (const int end = Int(definition, "end_time")) episode["time_end"] = end;
    game.Add("episodes", std::move(episode));
    SetLocationOpen(game, definition, true);
    Furnish(game, AreaOf(game, definition));
    Populate(game, Int(AreaOf(game, definition), "location_id"));
    // Comes last, since quests tied to an episode are in their time only once it runs.
    OpenQuests(game);
}

static void Prolong(Game& game, const Value& params) {
    const int id = Int(params, "episode_id"), time = IntParam(params, "prolong_time");
    const Value& definition = game.Find("episodes", id);
    auto& plans = List(definition, "prolong");
    auto plan = std::ranges::find(plans, time, [](const Value& one) { return Int(one, "time"); });
    // Must stand before the plan is read: a length that no plan offers leaves the iterator at the
    // end of the list.
    game.Need(StatusOf(game, id) == "failed" && plan != plans.end(), "episode", "that can't be prolonged");
    game.Apply("episode_prolong", List(*plan, "costs"));
    Value& episode = game.Change("episodes", id);
    episode["status"] = "active";
    episode["prolonged"] = Int(episode, "prolonged") + 1;
    game.Start(episode, "time_left", time);
    SetLocationOpen(game, definition, true);
    OpenQuests(game);
}

// The player may stay for the rest of its time; in an endless one for its time after completion.
static void Complete(Game& game, const Value& params) {
    const int id = Int(params, "episode_id");
    const Value& definition = game.Find("episodes", id);
    auto* quest = game.Look("quests", Int(definition, "complete_quest_id"));
    game.Need(StatusOf(game, id) == "active" && quest && Text(*quest, "state") != "active", "episode",
              "its last quest isn't done");
    Value& episode = game.Change("episodes", id);
    episode["status"] = "completed";
    // A time that is still running is kept, and the episode ends with it. Otherwise an
    // after_complete_time of 3600 starts a stay of that length. With neither, the episode ends at
    // once, unless access is permanent: then it just stays completed.
    if (episode.Find("time_end")) return;
    if (const int stay = Int(definition, "after_complete_time")) game.Start(episode, "time_left", stay);
    else if (Int(definition, "permanent_access") != 1) game.Apply("quest_rewards", End(game, id));
}

// The player's clock may be a little ahead. A time that isn't over is told again.
static void Trigger(Game& game, const Value& params) {
    const int id = Int(params, "episode_id");
    if (IsOver(game, game.Change("episodes", id), "time_left", 2)) EndTime(game, id);
}

static void Skip(Game& game, const Value& params) {
    const int id = Int(params, "episode_id");
    game.Need(StatusOf(game, id) == "completed", "episode", "it isn't completed");
    game.Apply("quest_rewards", End(game, id));
}

static void UseGenerator(Game& game, const Value& params) {
    const int id = Int(params, "episode_id");
    // The rewards are copied, since the next steps erase them from the record before they are
    // applied. The new cycle counts from this moment, not from when they became ready.
    const Value::List rewards = List(game.Change("episodes", id), "generator_rewards");
    game.Need(!rewards.empty(), "not_ready", "there is nothing to collect yet");
    Erase(game.Change("episodes", id), "generator_rewards");
    game.Apply("episode_generator", rewards);
    RestartGenerator(game, id);
}

static const CommandTable commands{
    {"episode/complete", Complete}, {"episode/generator-use", UseGenerator},
    {"episode/prolong", Prolong},   {"episode/skip", Skip},
    {"episode/start", Start},       {"episode/trigger", Trigger},
};
