/*
 * Runs the one event that the player can have joined, along with the spawners and milestone
 * tracks. Start checks the terms, takes the costs, notes the event and the end of its round, and
 * then opens the place and scatters objects. SettleEvents first ends a round that is over, then
 * brings spawners and tracks in line with time and level. EndEventTime serves a single timer, and
 * Stop ends the event on request. The end closes quests, removes objects and turns leftover
 * resources into coins.
 */
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Qualification.h"
#include "server/rules/Rules.h"

// The event: joining it, the objects that it scatters, its tracks of milestones, and what is left when it is over.
// An event may come again under the same id, so whatever belongs to one round knows that round's end.

namespace {
constexpr double GRACE = 2;  // the player's clock may be a little ahead

int JoinedEvent(const Game& game) { return Int(game.state.At("user"), "event_id"); }
// The start belongs to the season and the end doesn't: from 100 to 200, 100 is inside and 200
// outside.
bool InSeason(const Game& game, const Value& record) {
    return Real(record.At("start_time")) <= game.now && game.now < Real(record.At("end_time"));
}

// Compares the end noted at the beginning of the round with the table. If 500 was noted and the
// table now says 900, the old round is over even though the event runs again. An event that has
// left the tables is over too.
bool IsRoundOver(const Game& game, const Value* definition, double end, double grace = 0) {
    return !definition || end != Real(definition->At("end_time")) || end <= game.now + grace;
}

// An event owns a location if the location's definition names it. Only such a place is opened,
// furnished and cleared with the event; elsewhere it is a guest.
bool HasOwnLocation(const Game& game, const Value& event) {
    const int location = Int(game.Find("areas", Int(event, "area_id")), "location_id");
    return Int(game.Find("locations", location), "event_id") == Int(event, "id");
}

// Its quests can't be done before the way there is open.
bool IsPlaceOpen(const Game& game, const Value& event) {
    // An own location counts as open because Start opens it. So does one without a record; only a
    // record whose "unlocked" isn't 1 keeps the event out.
    auto* place = game.Look("locations", Int(game.Find("areas", Int(event, "area_id")), "location_id"));
    return HasOwnLocation(game, event) || !place || Int(*place, "unlocked", 1) == 1;
}

// Objects

std::vector<int> PlaceWhereFree(Game& game, const Value& event, const Value::List& places, int most) {
    std::vector<int> kinds;
    const int location = Int(game.Find("areas", Int(event, "area_id")), "location_id");
    for (Value place : places) {
        // An object that still stands keeps its id taken, so its place is passed over without
        // using up the count.
        if (most <= 0 || game.Look("objects", Int(place, "id"))) continue;
        place["location_id"] = location;
        // The place is a copy, as it may be shifted here. If it isn't free even then, it is
        // skipped and the next one gets its turn.
        place = OnFreeGround(game, place);
        if (!StandsFree(game, place)) continue;
        PlaceObject(game, place, location);
        kinds.push_back(Int(place, "object_id"));
        --most;
    }
    return kinds;
}

void Spawn(Game& game, const Value& spawner) {
    if (!EventRuns(game, Int(spawner, "event_id"))) return;
    const Value& event = game.Find("events", Int(spawner, "event_id"));
    // Only what a spawner brings is reported; the objects that Start lays out itself aren't.
    for (int kind : PlaceWhereFree(game, event, List(spawner, "places"), Int(spawner, "spawn_count", 1)))
        game.Happened("object_get_from_spawn", "object_ids", kind);
}

void RemoveCollectedObjects(Game& game, const Value& spawner) {
    for (auto& place : List(spawner, "places")) {
        auto* object = game.Look("objects", Int(place, "id"));
        // PlaceObject fills the generator, so an empty one means that the object has been
        // collected. Removing it frees the id, without which PlaceWhereFree would pass over this
        // place.
        if (object && !Int(object->At("generator"), "amount")) game.Remove("objects", Int(place, "id"));
    }
}

// The player's game learns of spawners only at its start, so they are there a level ahead of their event.
void SettleSpawner(Game& game, const Value& spawner) {
    const int id = Int(spawner, "id");
    const Value& event = game.Find("events", Int(spawner, "event_id"));
    const bool wanted = InSeason(game, event) && game.level() + 1 >= Int(event, "min_level");
    RemoveCollectedObjects(game, spawner);
    // Nothing to do if the record is there and wanted, or neither. Leaving it alone also keeps its
    // timer running.
    if (wanted == (game.Look("event_spawn_objects", id) != nullptr)) return;
    if (!wanted) return game.Remove("event_spawn_objects", id);
    Value record;
    record["id"] = id;
    record["spawn_count"] = Int(spawner, "spawn_count", 1);
    record["timer_type"] = "event_spawn_object";
    game.Start(record, "time_left", Int(spawner, "time"));
    game.Add("event_spawn_objects", std::move(record));
}

// Milestones

void PayMilestones(Game& game, const Value& track, int points) {
    auto& milestones = List(track, "milestones");
    // SettleTrack makes the record before it calls, so it is read without a test.
    const int before = Int(*game.Look("event_milestones", Int(track, "id")), "points");
    if (points == before || milestones.empty()) return;
    const int round = Int(track, "cyclical") == 1 ? Int(milestones.back(), "points") : 0;
    // Tells how often a mark is passed on the way to a sum. In a cyclical track with marks 10, 20
    // and 50 a round is 50 points, so 120 points reach mark 10 three times: 110 / 50 + 1. If 30
    // points had reached it once, its rewards are now applied twice. Without cycles the answer is
    // 0 or 1.
    auto timesReached = [=](int mark, int sum) { return sum < mark ? 0 : round > 0 ? (sum - mark) / round + 1 : 1; };
    int reached = 0;
    for (auto& milestone : milestones) {
        const int mark = Int(milestone, "points");
        game.Apply("event_milestone_rewards", List(milestone, "rewards"),
                   timesReached(mark, points) - timesReached(mark, before));
        // Counts the marks of the current round only: 120 % 50 is 20, which reaches 10 and 20. At
        // exactly 100 a new round begins and the count is 0.
        reached += mark <= (round > 0 ? points % round : points);
    }
    Value& record = game.Change("event_milestones", Int(track, "id"));
    // These points are what the next call starts from, which keeps a milestone from being paid
    // again.
    record["points"] = points;
    record["milestone_index"] = reached;
}

// A track of an event has that event's time.
const Value& ScheduleOf(const Game& game, const Value& track) {
    return Int(track, "event_id") ? game.Find("events", Int(track, "event_id")) : track;
}

void EndTrackIfOver(Game& game, const Value& track, double grace) {
    auto* record = game.Look("event_milestones", Int(track, "id"));
    if (!record || !IsRoundOver(game, &ScheduleOf(game, track), Real(record->At("time_end")), grace)) return;
    game.Remove("event_milestones", Int(track, "id"));
    ForgetContestQuests(game, Int(track, "unlock_quest_id"), Int(track, "goal_quest_id"));
}

void SettleTrack(Game& game, const Value& track) {
    // The old round must go first, so that the same call can begin the next one if the schedule
    // has a new end.
    EndTrackIfOver(game, track, 0);
    if (!game.Look("event_milestones", Int(track, "id"))) {
        const Value& schedule = ScheduleOf(game, track);
        // A round with no more than GRACE left isn't begun, since EndEventTime would already take
        // it for over.
        if (!InSeason(game, schedule) || IsRoundOver(game, &schedule, Real(schedule.At("end_time")), GRACE)) return;
        if (game.level() < Int(track, "min_level")) return;
        if (Int(track, "event_id") && !IsPlaceOpen(game, schedule)) return;
        Value record;
        record["id"] = Int(track, "id");
        record["points"] = 0;
        record["milestone_index"] = 0;
        record["time_end"] = Real(schedule.At("end_time"));
        game.Add("event_milestones", std::move(record));
    }
    const int goal = Int(track, "goal_quest_id");
    if (Qualify(game, Int(track, "unlock_quest_id"), goal)) PayMilestones(game, track, GoalPoints(game, goal));
}

// The end

// What is left of the event's resources is bought off the player, by a letter in his inbox.
void ConvertResources(Game& game, int event) {
    Value::List taken;
    int coins = 0;
    for (auto& resource : game.Table("resources")) {
        const int id = Int(resource, "id"), amount = game.Amount(id);
        if (Int(resource, "event_id") != event || amount == 0) continue;
        // 30 of a resource worth 2 and 5 of one without a rate make 65 coins.
        coins += amount * Int(resource, "coins_after_event", 1);
        game.Apply("event_end", id, -amount);
        taken.push_back(id);
    }
    if (taken.empty()) return;
    Value reward, letter;
    reward["resource_id"] = game.Config("main_resources", "basic", 1);
    reward["delta"] = coins;
    letter["event_id"] = event;
    letter["event_finish_reward"] = true;
    letter["taken_resources"] = std::move(taken);
    letter["resources"] = Value::List{reward};
    LeaveLetter(game, std::move(letter));
}

void EndEventIfOver(Game& game, double grace) {
    const int id = JoinedEvent(game);
    if (!id || !IsRoundOver(game, game.TryFind("events", id), Real(game.state.At("own").At("event_ends")), grace))
        return;
    // Set to 0 before the rest, so from here on EventRuns denies the event to whatever is called
    // below.
    game.state["user"]["event_id"] = 0;
    game.ChangeUser();
    LeaveLetter(game, "event", "unlocker_letter_caption", "unlocker_letter_message",
                CloseQuestsOf(game, "event_id", id));
    // Only those of type "quest" are forgotten, so other types, such as achievements, are left out
    // here.
    for (auto& quest : game.Table("quests"))
        if (Int(quest, "event_id") == id && Text(quest, "type") == "quest") ForgetQuest(game, Int(quest, "id"));
    // Runs before ClearLocation, which would otherwise put the event's removable objects into the
    // player's storage.
    for (int object : game.Ids("objects")) {
        auto* definition = game.TryFind("objects", Int(*game.Look("objects", object), "object_id"));
        if (definition && Int(*definition, "event_id") == id) game.Remove("objects", object);
    }
    if (auto* event = game.TryFind("events", id); event && HasOwnLocation(game, *event)) {
        ClearLocation(game, *event);
        SetLocationOpen(game, *event, false);
    }
    ConvertResources(game, id);
}

void Start(Game& game, const Value& params) {
    const int id = Int(params, "event_id");
    const Value& event = game.Find("events", id);
    game.Need(!JoinedEvent(game) && InSeason(game, event), "event", "that can't be joined now");
    game.Need(game.level() >= Int(event, "min_level"), "level", "that needs a higher level");
    for (auto& required : List(event, "required_area_ids")) {
        auto* area = game.Look("areas", Int(required));
        game.Need(area && Int(*area, "unlocked") == 1, "area", "an area must be opened before");
    }
    if (!IsPlaceOpen(game, event)) return;  // the player's game asks again at its next start or level
    game.Apply("event_start", List(event, "start_costs"));
    game.state["user"]["event_id"] = id;
    // Kept apart from the table, so that a changed end_time there marks this round as over.
    game.state["own"]["event_ends"] = Int(event, "end_time");
    game.ChangeUser();
    if (HasOwnLocation(game, event)) {
        SetLocationOpen(game, event, true);
        Furnish(game, game.Find("areas", Int(event, "area_id")));
    }
    PlaceWhereFree(game, event, List(event, "objects"), static_cast<int>(List(event, "objects").size()));
    // Spawn asks EventRuns, so the event must be noted above before this; spawners of other events
    // do nothing.
    for (auto& spawner : game.Table("event_spawners")) Spawn(game, spawner);
    OpenQuests(game);
}

// Another command may have ended it already, and its letter was not read then.
void Stop(Game& game, const Value&) {
    EndEventIfOver(game, game.developer ? 1e9 : GRACE);  // a developer may end it at any time
    if (!game.All("inbox_resources").empty()) game.ChangeBlock("inbox_resources");
}
}  // namespace

bool EventRuns(const Game& game, int event) { return event && JoinedEvent(game) == event; }

bool IsTimeForQuest(const Game& game, const Value& quest) {
    // its steps can be bought afterwards
    if (Text(quest, "type") == "achievement" && Int(quest, "parent_id")) return true;
    const int event = Int(quest, "event_id"), episode = Int(quest, "episode_id");
    // A quest tied to neither is in its time, and one tied to both needs both to run.
    return (!event || EventRuns(game, event)) && (!episode || EpisodeRuns(game, episode));
}

void SettleEvents(Game& game) {
    EndEventIfOver(game, 0);
    for (auto& spawner : game.Table("event_spawners")) SettleSpawner(game, spawner);
    for (auto& track : game.Table("event_milestone")) SettleTrack(game, track);
}

void EndEventTime(Game& game, const std::string& type, int id) {
    // Anything but a milestone track is taken for a spawner.
    const bool isTrack = type == "event_milestone";
    if (!game.Look(isTrack ? "event_milestones" : "event_spawn_objects", id)) return;  // it has gone with its event
    if (isTrack) {
        // Marks the track as changed even if its round isn't over and the next call leaves it
        // alone.
        game.Change("event_milestones", id);
        return EndTrackIfOver(game, game.Find("event_milestone", id), GRACE);
    }
    const Value& spawner = game.Find("event_spawners", id);
    game.CheckDue(game.Change("event_spawn_objects", id), "time_left");
    // The timer begins anew before the spawning and whatever comes of it, even if no place is free
    // or the event isn't joined.
    game.Start(game.Change("event_spawn_objects", id), "time_left", Int(spawner, "time"));
    Spawn(game, spawner);
}

static const CommandTable commands{
    {"event/start", Start},
    {"event/stop", Stop},
};
