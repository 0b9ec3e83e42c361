/*
 * Moves quest maps, quest unlockers and story letters through their states. Commands on a map
 * build a QuestMap, check its status and change it: a phase is active, then completed while
 * rewards wait, then finished, or it fails when its time runs out. Chains of quests aren't stored
 * as lists but followed from parent to child through the quest table. ContinueChain,
 * BeginQuestsOfObjects and BringLetters are called from outside, to begin the quests that are due
 * and to keep the letters in step with them.
 */
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// Objects with quests of their own: maps, whose phases are played one after the other, and unlockers. And the letters
// that people write when something is done.

namespace {
// Finds the next quest of a chain, or null at its end. If several quests share the parent and the
// type, the first in the table counts. Callers walk on until null, so a chain must not lead back
// into itself.
const Value* Child(const Game& game, int quest, const std::string& type) {
    for (auto& definition : game.Table("quests"))
        if (Int(definition, "parent_id") == quest && Text(definition, "type") == type) return &definition;
    return nullptr;
}

// The old record goes first, so that nothing of an earlier round is carried into the new one.
void BeginAgain(Game& game, int quest) {
    if (game.Look("quests", quest)) game.Remove("quests", quest);
    BeginQuest(game, game.Find("quests", quest));
}

// A quest without a record gives an empty text, which equals none of the states that callers
// compare with.
std::string StateOf(const Game& game, int quest) {
    auto* record = game.Look("quests", quest);
    return record ? Text(*record, "state") : "";
}

// Maps

const Value& RecordWith(const Value::List& records, std::string_view key, int value) {
    // The value is compared with a field of the record, not with its position in the list, so
    // indexes may have gaps or begin at 1.
    auto found =
        std::find_if(records.begin(), records.end(), [=](const Value& record) { return Int(record, key) == value; });
    if (found == records.end())
        throw Refusal{"quest_map", "there is no " + std::string(key) + " " + std::to_string(value)};
    return *found;
}

// One command's view of a map. It holds references into the game's state, so changes through it
// are kept, and it mustn't outlive the command.
struct QuestMap {
    QuestMap(Game& game, const Value& params)
        : game(game),
          object(game.Change("objects", Int(params, "user_object_id"))),
          attributes(AttributesOf(game, object)),
          state(object["quest_map"]) {
        game.Need(Text(object, "type") == "quest_map", "quest_map", "that is no quest map");
    }
    const Value::List& phases() const { return List(attributes, "quest_phases"); }
    const Value& phase() const { return RecordWith(phases(), "index", Int(state, "current_phase")); }
    const Value& chain() const {
        return RecordWith(List(phase(), "quest_chains"), "index", Int(state, "current_chain"));
    }
    std::string status() const { return Text(state, "status"); }
    void NeedStatus(const char* wanted) const {
        game.Need(status() == wanted, "quest_map", "the phase is " + status());
    }

    // Members are initialised in this order, whatever the constructor's list says: the object must
    // come before the attributes and the state, which are taken from it.
    Game& game;
    Value& object;
    const Value& attributes;
    Value& state;
};

// With phases 1, 2 and 3, the one after 2 is 3. The last one isn't matched by the loop, so after 3
// comes 1 again; StartPhase allows that only for cyclical maps.
int NextPhase(const QuestMap& map) {
    auto& phases = map.phases();
    for (size_t i = 0; i + 1 < phases.size(); ++i)
        if (Int(phases[i], "index") == Int(map.state, "current_phase")) return Int(phases[i + 1], "index");
    return Int(phases.at(0), "index");
}

// Without a chain the server takes one: any, or the one that failed.
void StartPhase(Game& game, const Value& params) {
    QuestMap map(game, params);
    const int phase = IntParam(params, "phase_index"), now = Int(map.state, "current_phase");
    // A failed phase may be tried again, and then keeps the chain it had unless the command names
    // another.
    const bool again = map.status() == "failed" && phase == now;
    const bool over =
        map.status() == "finished" && now == Int(map.phases().back(), "index") && Int(map.attributes, "cyclical") != 1;
    // Apart from a retry, the phase asked for must be the one after a finished phase, or else the
    // first. A current phase of 0 means that none was played yet. A phase that is active or still
    // owes its rewards has to be settled first.
    game.Need(!over &&
                  (again ||
                   phase == (now && map.status() == "finished" ? NextPhase(map) : Int(map.phases().at(0), "index"))) &&
                  map.status() != "active" && map.status() != "completed",
              "quest_map", "that phase can't begin now");
    const Value& data = RecordWith(map.phases(), "index", phase);
    auto& chains = List(data, "quest_chains");
    int chain = Int(params, "start_quest_id");
    if (!chain) chain = again ? Int(map.state, "current_chain") : Int(chains[game.random() % chains.size()], "index");
    const int first = Int(RecordWith(chains, "index", chain), "start_quest_id");
    // The quests after the first are cleared of an earlier round. Otherwise the last one could
    // still be archived from then, and CompletePhase would accept the new phase at once. The first
    // quest is left to BeginAgain below.
    for (auto* quest = Child(game, first, "quest_map"); quest; quest = Child(game, Int(*quest, "id"), "quest_map")) {
        const int id = Int(*quest, "id");
        if (again) Erase(game.state["quests"], std::to_string(id));  // the player's game drops these by itself
        else DropQuest(game, id);
    }
    BeginAgain(game, first);
    map.state["current_phase"] = phase;
    map.state["current_chain"] = chain;
    map.state["status"] = "active";
    map.state["prolong_count"] = 0;
    // A phase without a time has no limit, so the end of an earlier one mustn't stay behind.
    Erase(map.state, "time_end");
    if (const int time = Int(data, "time")) game.Start(map.state, "time_left", time);
}

// Only the end of the chain matters: for quests 10, 11 and 12 this is the state of 12, and an
// empty text if 12 hasn't begun.
std::string StateOfLastQuest(const QuestMap& map) {
    int last = Int(map.chain(), "start_quest_id");
    while (const Value* next = Child(map.game, last, "quest_map")) last = Int(*next, "id");
    return StateOf(map.game, last);
}

void CompletePhase(Game& game, const Value& params) {
    QuestMap map(game, params);
    // A failed phase may be completed too, as long as its last quest is archived.
    game.Need((map.status() == "active" || map.status() == "failed") && StateOfLastQuest(map) == "archived",
              "quest_map", "there is more to do");
    // Without rewards there is nothing to fetch, so the phase skips "completed" and the next one
    // can begin straight away.
    map.state["status"] = List(map.chain(), "rewards").empty() ? "finished" : "completed";
    Erase(map.state, "time_end");
}

void GetChainRewards(Game& game, const Value& params) {
    QuestMap map(game, params);
    map.NeedStatus("completed");
    game.Apply("quest_map_rewards", List(map.chain(), "rewards"));
    // This is what keeps the rewards from being fetched twice, as only a completed phase gives
    // them.
    map.state["status"] = "finished";
}

void Prolong(Game& game, const Value& params) {
    QuestMap map(game, params);
    map.NeedStatus("active");
    auto& prices = List(map.phase(), "prolong_config");
    // The number of times already bought picks the price: the first purchase takes entry 0, the
    // next entry 1, and after the last entry no more can be had.
    const size_t count = static_cast<size_t>(Int(map.state, "prolong_count"));
    const double left = game.Left(map.state, "time_left");
    // Time can be bought only near the end, with 2 to spare for the limit: if it is 60, up to 62
    // may be left.
    game.Need(count < prices.size() && left > 0 && left <= Int(map.phase(), "prolong_enabled_time") + 2, "quest_map",
              "there is no more time to be had");
    game.Apply("quest_map_prolong", List(prices[count], "costs"));
    // The bought time is added to what is left: 40 left and 300 bought make 340.
    game.Start(map.state, "time_left", left + Int(prices[count], "time"));
    map.state["prolong_count"] = static_cast<int>(count) + 1;
}

// Unlike a new start, this leaves the quests, the chain and the count of prolongations as they
// are; only the time is set afresh. A phase whose reactivation time is 0 can't be revived.
void Reactivate(Game& game, const Value& params) {
    QuestMap map(game, params);
    map.NeedStatus("failed");
    const int time = Int(map.phase(), "reactivate_time");
    game.Need(time > 0, "quest_map", "the phase can only be begun anew");
    game.Apply("quest_map_reactivate", List(map.phase(), "reactivate_costs"));
    map.state["status"] = "active";
    game.Start(map.state, "time_left", time);
}

// Who has done the last step in time takes his rewards when he comes.
void EndPhaseTime(const QuestMap& map) {
    // The time goes in either case. If the last quest is done the status stays active, now without
    // a limit, and CompletePhase can still follow.
    Erase(map.state, "time_end");
    const std::string last = StateOfLastQuest(map);
    if (last != "completed" && last != "archived") map.state["status"] = "failed";
}

void Fail(Game& game, const Value& params) {
    QuestMap map(game, params);
    map.NeedStatus("active");
    EndPhaseTime(map);
}

// The id is wrapped as a command would bring it, since QuestMap reads it from there. A const map
// can still change the game, because its members are references.
void EndMapTime(Game& game, int object) {
    Value params;
    params["user_object_id"] = object;
    const QuestMap map(game, params);
    game.CheckDue(map.state, "time_left");
    EndPhaseTime(map);
}

// Unlockers

void SaveState(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    const Value& attributes = AttributesOf(game, object);
    const int state = IntParam(params, "state_id");
    auto isThat = [=](const Value& one) { return Int(one, "state_id") == state; };
    // An unlocker may show its basic state or one of those listed for its quests' progress.
    const bool isKnown = isThat(attributes) || std::ranges::any_of(List(attributes, "quest_progress_states"), isThat);
    game.Need(Text(object, "type") == "quest_unlocker" && isKnown, "quest_unlocker", "it can't look like that");
    object["quest_unlocker"]["state_id"] = state;
}

void GetUnlockReward(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const Value& object = game.Change("objects", id);
    game.Need(Text(object, "type") == "quest_unlocker", "quest_unlocker", "this object unlocks nothing");
    const Value& attributes = AttributesOf(game, object);
    const Value& config = attributes.At("unlock_config");
    // Walks to the last quest of the unlocker's chain, the only one whose state decides about the
    // reward.
    int last = Int(attributes, "start_quest_id");
    while (const Value* next = Child(game, last, "quest_unlocker")) last = Int(*next, "id");
    game.Need(StateOf(game, last) == "archived" &&
                  Text(game.Look("objects", id)->At("quest_unlocker"), "status") != "completed",
              "quest_unlocker", "there is more to do");
    // Marks the reward as given; the check above refuses a second request by this status.
    game.Change("objects", id)["quest_unlocker"]["status"] = "completed";
    // A character joins at the place where the unlocker stands. Other rewards aren't added
    // directly but put into a letter.
    if (Text(config, "type") == "character")
        AddCharacter(game, Int(config, "character_id"))["location_id"] = Int(*game.Look("objects", id), "location_id");
    else
        LeaveLetter(game, "quest_unlocker", "unlocker_letter_caption", "unlocker_letter_message",
                    List(config, "rewards"));
}

// Letters

void ViewRecord(Game& game, const Value& params) {
    Value& record = game.Change("quest_story_records", Int(params, "quest_story_record_id"));
    // Only a new letter changes: a locked one stays locked when viewed, until its quest is done.
    if (Text(record, "status") == "new") record["status"] = "unlocked";
}
}  // namespace

// The quest's reward was taken: the next one of its chain begins, and its letter is open.
void ContinueChain(Game& game, int quest) {
    const std::string type = Text(game.Find("quests", quest), "type");
    // Quests of other types aren't continued here. The next quest is begun afresh, even if it has
    // a record from an earlier round.
    if (type == "quest_map" || type == "quest_unlocker")
        if (const Value* next = Child(game, quest, type)) BeginAgain(game, Int(*next, "id"));
    // The letter opens even if it was never viewed. Letters that have no record yet are passed
    // over.
    for (auto& letter : game.Table("quest_story_records"))
        if (Int(letter, "quest_id") == quest && game.Look("quest_story_records", Int(letter, "id")))
            game.Change("quest_story_records", Int(letter, "id"))["status"] = "unlocked";
}

// Quests of unlockers and letters begin by themselves.
void BeginQuestsOfObjects(Game& game) {
    for (int id : game.Ids("objects")) {
        const Value& object = *game.Look("objects", id);
        // An unlocker that still has to be built doesn't begin its quest yet.
        if (Text(object, "type") != "quest_unlocker" || NeedsBuilding(game, object)) continue;
        const int first = Int(AttributesOf(game, object), "start_quest_id");
        // Begun only if there is no record, so calling this again leaves running quests alone.
        if (!game.Look("quests", first)) BeginQuest(game, game.Find("quests", first));
    }
    for (auto& letter : game.Table("quest_story_records"))
        if (!game.Look("quests", Int(letter, "quest_id")))
            BeginQuest(game, game.Find("quests", Int(letter, "quest_id")));
}

// A letter comes when its quest is done.
void BringLetters(Game& game) {
    for (auto& letter : game.Table("quest_story_records")) {
        const int id = Int(letter, "id"), quest = Int(letter, "quest_id");
        // Each letter gets a locked record first, so that the lookup of its status below finds
        // one.
        if (!game.Look("quest_story_records", id)) {
            Value record;
            record["id"] = id;
            record["quest_story_record_id"] = id;
            record["status"] = "locked";
            game.Add("quest_story_records", std::move(record));
        }
        // Only a locked letter becomes new. Without that check, each call would turn a letter
        // already read into a new one while its quest stays completed.
        if (StateOf(game, quest) != "completed" || Text(*game.Look("quest_story_records", id), "status") != "locked")
            continue;
        Value& record = game.Change("quest_story_records", id);
        record["status"] = "new";
        record["update_time"] = static_cast<int>(game.now);
    }
}

// A map needs only an end step, for the time of its phase; everything else about it is done by
// commands.
static const ObjectKinds kinds{{.type = "quest_map", .end = EndMapTime}};

static const CommandTable commands{{"quest-map/start-phase", StartPhase},
                                   {"quest-map/complete", CompletePhase},
                                   {"quest-map/get-chain-rewards", GetChainRewards},
                                   {"quest-map/prolong", Prolong},
                                   {"quest-map/reactivate", Reactivate},
                                   {"quest-map/fail", Fail},
                                   {"quest-unlocker-save-state", SaveState},
                                   {"quest-unlocker-get-reward", GetUnlockReward},
                                   {"quest-story-record/view", ViewRecord}};
