/*
 * Opens quests, counts towards their conditions and pays their rewards. A quest's record holds its
 * state and a map of conditions, keyed by the id of the definition in the quest_conditions table.
 * Events arrive through Happened, CountIf and CountCosts, while CountWhatIsThere works progress
 * out afresh from the game's state; both go through EachCondition to SetProgress, which completes
 * the quest with its last condition. TakeQuestRewards then archives it, notes it in
 * completed_quests and calls OpenQuests, so that the quests that waited for it can begin.
 */
#include <set>
#include "server/Game.h"
#include "server/Rules.h"

// Quests: which are open, how far their conditions are, and what they give.

namespace {
bool IsOpen(const Value& quest) { return Text(quest, "state") == "active" && !Int(quest, "expired"); }  // a set's quest ends with its round

// Calls each with the quest's id, the definition and the progress so far, for open quests and
// conditions not yet completed; an empty type stands for any type. The condition is looked up
// afresh for each definition, because the callback before it may have changed the record. The
// callback must leave the quest in place, as it is looked up again. A definition that the record
// doesn't hold is passed over.
template<class F> void EachCondition(Game& game, const std::string& type, F&& each) {
    for (int quest : game.Ids("quests")) {
        if (!IsOpen(*game.Look("quests", quest))) continue;
        for (auto& definition : game.Table("quest_conditions")) {
            if (Int(definition, "quest_id") != quest || (!type.empty() && Text(definition, "type") != type)) continue;
            const std::string key = std::to_string(Int(definition, "id"));
            auto* condition = Member(*game.Look("quests", quest), "conditions").Find(key);
            if (condition && !Int(*condition, "completed")) each(quest, definition, Int(Member(*condition, "state"), "progress"));
        }
    }
}

// Takes the new total, not a step. With a capacity of 5, a total of 7 is stored as 5 and completes
// the condition; a negative one is stored as 0. A capacity below 1 counts as 1, or the condition
// would be done with no progress.
void SetProgress(Game& game, int id, const Value& definition, int progress) {
    Value& quest = game.Change("quests", id);
    Value& condition = quest["conditions"][std::to_string(Int(definition, "id"))];
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    const bool done = progress >= capacity;
    condition["state"]["capacity"] = capacity;
    condition["state"]["progress"] = std::clamp(progress, 0, capacity);
    condition["state"]["completed"] = done;
    // The flag beside state is the one that EachCondition and the check below read.
    condition["completed"] = done;
    auto& all = Map(quest, "conditions");
    if (std::all_of(all.begin(), all.end(), [](auto& each) { return Int(each.second, "completed"); })) quest["state"] = "completed";
}

bool Share(const Value::List& some, const Value::List& others) {
    return std::any_of(some.begin(), some.end(), [&](const Value& value) { return Contains(others, Int(value)); });
}

// A condition that names neither a thing nor a tag counts everything of its type.
bool Means(const Game& game, const Value& definition, std::string_view attribute, int id) {
    // An event without an attribute, such as show_episode, fits any condition of its type.
    if (attribute.empty()) return true;
    const Value& wanted = Member(Member(definition, "attributes"), attribute);
    auto* list = wanted.As<Value::List>();
    auto& tags = List(definition, "tags");
    // With tags but no id the condition isn't general: the thing's own tags decide below.
    if (tags.empty() && (list ? list->empty() : !Int(wanted))) return true;
    if (list ? Contains(*list, id) : Int(wanted) == id) return true;
    // The attribute's name tells where to look the thing up: object_ids leads to the table
    // objects, resource_id to resources.
    const char* table = attribute.find("object") != attribute.npos ? "objects" : attribute.find("character") != attribute.npos ? "characters" : attribute.find("resource") != attribute.npos ? "resources" : "";
    auto* thing = game.TryFind(table, id);
    return thing && Share(tags, List(*thing, "tags"));
}
}

void Game::Happened(std::string_view condition, std::string_view attribute, int id, int count) {
    EachCondition(*this, std::string(condition), [&](int quest, const Value& definition, int progress) {
        if (Means(*this, definition, attribute, id)) SetProgress(*this, quest, definition, progress + count);
    });
}

void CountIf(Game& game, const std::string& type, const std::function<bool(const Value&)>& fits) {
    EachCondition(game, type, [&](int quest, const Value& definition, int progress) {
        if (fits(Member(definition, "attributes"))) SetProgress(game, quest, definition, progress + 1);
    });
}

// With phase 2 wanted, a current phase of 3 is enough for both types. In phase 2 itself
// quest_map_phase_start is met, but quest_map_phase_completed needs the map's status to be
// completed or finished. Phase 0 doesn't count as begun.
static bool HasReachedPhase(const Value& object, const Value& condition) {
    const Value& map = Member(object, "quest_map");
    const int phase = Int(map, "current_phase"), wanted = Int(Member(condition, "attributes"), "phase_index");
    const bool isOver = Text(map, "status") == "completed" || Text(map, "status") == "finished";
    return phase > wanted || (phase > 0 && phase == wanted && (isOver || Text(condition, "type") == "quest_map_phase_start"));
}

// What the player has already, or has done once and for all. A condition that is met may meet another.
static bool CountOnce(Game& game) {
    // The result replaces the progress, so it can also fall: with 10 wanted, 7 in stock and 3
    // spent, it goes from 7 to 4. Once a condition is completed EachCondition leaves it out, and
    // it stays met.
    bool changed = false;
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        const std::string type = Text(definition, "type");
        const Value& attributes = Member(definition, "attributes");
        auto count = [](auto&& records, auto&& fits) { return static_cast<int>(std::count_if(records.begin(), records.end(), fits)); };
        auto stateOf = [&](int id) { auto* record = game.Look("quests", id); return record ? Text(*record, "state") : std::string(); };
        int there = 0;
        if (type == "level_get") {
            // Not a count: the whole capacity or nothing, so that the condition is met in one go
            // when the level is reached.
            there = game.level() >= Int(definition, "level") ? Int(definition, "capacity", 1) : 0;
        } else if (type == "resource_have" || type == "resource_equal") {
            there = game.Amount(Int(attributes, "resource_id"));
        } else if (type == "object_have_placed" || type == "object_have_upgraded") {
            const int step = Int(attributes, "upgrade_index");
            // Things that aren't placed don't count for either type; the upgrade matters for
            // object_have_upgraded alone.
            there = count(game.All("objects"), [&](auto& object) {
                return !Int(object.second, "is_not_placed") && Means(game, definition, "object_ids", Int(object.second, "object_id")) && (type == "object_have_placed" || Int(object.second, "upgrade_index") >= step);
            });
        } else if (type == "character_unlock" || type == "character_unlock_first_time") {
            there = count(game.All("characters"), [&](auto& one) { return Means(game, definition, "character_ids", Int(one.second, "character_id")); });
        } else if (type == "quest_map_phase_start" || type == "quest_map_phase_completed") {
            there = count(game.All("objects"), [&](auto& object) {
                return Means(game, definition, "object_ids", Int(object.second, "object_id")) && HasReachedPhase(object.second, definition);
            });
        } else if (type == "pet_level_get") {
            there = PetLevel(game, Int(attributes, "character_id")) >= Int(definition, "level", 1) ? Int(definition, "capacity", 1) : 0;
        } else if (type == "character_have_appearance") {
            there = Wears(game, attributes);
        } else if (type == "object_wish_level_have") {
            // The highest level among the matching objects, not their number.
            for (auto& [id, object] : game.All("objects"))
                if (Means(game, definition, "object_ids", Int(object, "object_id"))) there = std::max(there, Int(Member(object, "object_wish"), "level"));
        } else if (type == "area_unlock") {
            there = count(List(attributes, "area_ids"), [&](const Value& id) { auto* area = game.Look("areas", Int(id)); return area && Int(*area, "unlocked"); });
        } else if (type == "event_start") {
            there = EventRuns(game, Int(attributes, "event_id"));
        } else if (type == "episode_status_check") {
            auto* episode = game.Look("episodes", Int(attributes, "episode_id"));
            there = episode && Text(*episode, "status") == Text(attributes, "status");
        } else if (type == "quest_get_reward") {
            // Needs the reward taken, for TakeQuestRewards sets archived. The quest types below
            // are content with completed.
            there = stateOf(Int(attributes, "target_quest_id")) == "archived";
        } else if (type == "quest" || type == "quest_complete") {
            const std::string state = stateOf(Int(attributes, "target_quest_id"));
            there = state == "archived" || state == "completed";
        } else if (type == "quest_count_complete") {
            there = count(List(attributes, "quest_ids"), [&](const Value& id) { return stateOf(Int(id)) == "archived" || stateOf(Int(id)) == "completed"; });
        } else if (type == "time_wait") {
            there = game.Left(Member(Member(Member(*game.Look("quests", quest), "conditions"), std::to_string(Int(definition, "id"))), "state"), "time_left") <= 0.001 ? Int(definition, "capacity", 1) : 0;
        } else {
            // Types that live on events end here; going on would set their progress back to 0.
            return;
        }
        // Without this each round would report a change, and CountWhatIsThere would use up its
        // rounds.
        if (there == progress) return;
        SetProgress(game, quest, definition, there);
        changed = true;
    });
    return changed;
}

// A quest that is completed in one round can meet a quest_complete condition of a quest looked at
// before it, which the next round finds. It stops when a round changes nothing, after five at the
// latest.
void CountWhatIsThere(Game& game) { for (int i = 0; i < 5 && CountOnce(game); ++i) {} }

// All that a command has gained and spent
void CountCosts(Game& game, const Value& costs, const Value& params) {
    // costs maps a reason to a list of changes. The object is the one the command names and may be
    // missing; then spending isn't counted for an object.
    auto* object = game.Look("objects", Int(params, "user_object_id"));
    auto* reasons = costs.As<Value::Map>();
    if (!reasons) return;
    for (auto& [reason, list] : *reasons)
        for (auto& cost : *list.As<Value::List>()) {
            const int resource = Int(cost, "resource_id"), delta = Int(cost, "delta");
            game.Happened(delta > 0 ? "resource_get" : "resource_spend", "resource_id", resource, std::abs(delta));
            if (delta > 0 || !object) continue;
            EachCondition(game, "resource_spend_in_object", [&](int quest, const Value& definition, int progress) {
                auto& types = List(Member(definition, "attributes"), "object_types");
                const std::string type = Text(*object, "type");
                const bool counts = types.empty() ? type == "farm" || type == "factory" || type == "queue_factory" || type == "exploring"
                                                  : std::any_of(types.begin(), types.end(), [&](const Value& one) { return *one.As<std::string>() == type; });
                // delta isn't positive here, so subtracting it adds: 10 less -30 makes 40.
                if (counts && Means(game, definition, "resource_id", resource)) SetProgress(game, quest, definition, progress - delta);
            });
        }
}

void BeginQuest(Game& game, const Value& definition) {
    const int id = Int(definition, "id");
    Value quest, conditions;
    for (auto& condition : game.Table("quest_conditions"))
        if (Int(condition, "quest_id") == id) {
            const int key = Int(condition, "id");
            Value& entry = conditions[std::to_string(key)];
            entry["id"] = key;
            entry["completed"] = false;
            entry["state"]["capacity"] = std::max(1, Int(condition, "capacity", 1));
            entry["state"]["completed"] = false;
            entry["state"]["progress"] = 0;
            if (Text(condition, "type") == "time_wait") game.Start(entry["state"], "time_left", Int(condition, "time"));
        }
    // A quest is completed by SetProgress on one of its conditions, so one without any could not
    // end; it isn't opened.
    if (conditions.isNone()) return;
    quest["id"] = id;
    quest["is_new"] = 1;
    quest["state"] = "active";
    quest["viewed_dialogs"] = Value::List();
    quest["conditions"] = std::move(conditions);
    game.Add("quests", std::move(quest));
}

// Some characters wait until the player speaks to them.
static bool WaitsForTheirPlayer(const Game& game, const Value& quest) {
    // A quest without a character, or whose character isn't among the player's, waits for nobody.
    const int who = Int(quest, "character_id");
    auto& all = game.All("characters");
    return who && std::any_of(all.begin(), all.end(), [=](auto& one) { return Int(one.second, "character_id") == who && Int(one.second, "has_quest"); });
}

// Goes once through the definitions, which is enough: BeginQuest adds nothing to completed_quests,
// so no further quest becomes ready on the way.
void OpenQuests(Game& game) {
    for (auto& quest : game.Table("quests")) {
        const int parent = Int(quest, "parent_id");
        // Quests of a season aren't begun here, nor those outside their time.
        const bool timed = Int(quest, "season_id") || !IsTimeForQuest(game, quest);
        const std::string type = Text(quest, "type");
        if ((type != "quest" && type != "achievement") || Int(quest, "enabled") != 1 || timed || Int(quest, "level") > game.level()) continue;
        if (WaitsForTheirPlayer(game, quest)) continue;
        // A record in any state, even archived, keeps the quest from beginning again, and so does
        // completed_quests once the record is gone.
        if (game.Look("quests", Int(quest, "id")) || Contains(List(game.state, "completed_quests"), Int(quest, "id"))) continue;
        // A parent counts when its reward has been taken, for only then TakeQuestRewards puts it
        // into the list.
        if (!parent || Contains(List(game.state, "completed_quests"), parent)) BeginQuest(game, quest);
    }
}

static void Take(Game& game, const Value& params) { game.Change("quests", Int(params, "quest_id"))["is_new"] = 0; }

// The state is changed before the rewards are given, so a second call is refused. completed_quests
// is written before OpenQuests, which looks there for parents.
void TakeQuestRewards(Game& game, int id) {
    Value& quest = game.Change("quests", id);
    game.Need(Text(quest, "state") == "completed", "quest", "the quest isn't done, or its reward was taken");
    NeedChainOfferPaid(game, id);
    quest["state"] = "archived";
    game.Apply("quest_rewards", List(game.Find("quests", id), "rewards"));
    Value::List done = List(game.state, "completed_quests");
    done.push_back(id);
    game.state["completed_quests"] = std::move(done);
    ContinueChain(game, id);
    CountQuestOfSet(game, id);
    OpenQuests(game);
}

static void GetRewards(Game& game, const Value& params) { TakeQuestRewards(game, Int(params, "quest_id")); }

// Does nothing when the condition is completed already or its quest isn't open.
void MeetCondition(Game& game, int id) {
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        if (Int(definition, "id") == id) SetProgress(game, quest, definition, progress + 1);
    });
}

static void SkipCondition(Game& game, const Value& params) {
    const int id = Int(params, "condition_id");
    const Value& definition = game.Find("quest_conditions", id);
    const int quest = Int(definition, "quest_id");
    auto* condition = Member(game.Change("quests", quest), "conditions").Find(std::to_string(id));
    // Only a rate above 0 allows the skip. Except for time_wait it is the price of one missing
    // step: rate 2, capacity 10 and progress 7 cost 6. The price is worked out before SetProgress
    // fills the progress.
    const double rate = Real(Member(definition, "premium_skip_rate"));
    game.Need(condition && !Int(*condition, "completed") && rate > 0 && IsOpen(*game.Look("quests", quest)), "quest", "that can't be skipped");
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    const Value& state = Member(*condition, "state");
    if (Text(definition, "type") == "time_wait") game.PaySkip(game.Left(state, "time_left"));
    else game.PayPremium(rate * (capacity - Int(state, "progress")));
    SetProgress(game, quest, definition, capacity);
}

// A step of an achievement, whole
static void SkipQuest(Game& game, const Value& params) {
    const int id = Int(params, "quest_id");
    game.Need(Text(game.Find("quests", id), "type") == "achievement" && Text(game.Change("quests", id), "state") == "active", "quest", "that can't be skipped");
    double price = 0;
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        if (quest != id) return;
        const int capacity = std::max(1, Int(definition, "capacity", 1));
        // Here the rate is the price of the whole condition, less the part that is done: rate 8,
        // capacity 4 and progress 1 cost 6. The sum over the conditions is rounded down once, at
        // the end.
        price += Real(Member(definition, "premium_skip_rate")) * (1 - static_cast<double>(progress) / capacity);
        SetProgress(game, quest, definition, capacity);
    });
    game.PayPremium(std::floor(price));
}

static void ViewDialog(Game& game, const Value& params) {
    if (!Int(params, "quest_id")) return;
    Value& quest = game.Change("quests", Int(params, "quest_id"));
    Value::List viewed = List(quest, "viewed_dialogs");
    const std::string event = Text(params, "event");
    if (std::none_of(viewed.begin(), viewed.end(), [&](const Value& seen) { return *seen.As<std::string>() == event; })) viewed.push_back(event);
    quest["viewed_dialogs"] = std::move(viewed);
}

// The quest and the definition of a condition that is still open; else a refusal.
static std::pair<int, const Value*> OpenCondition(Game& game, const Value& params, const char* type) {
    const Value& definition = game.Find("quest_conditions", Int(params, "condition_id"));
    const int quest = Int(definition, "quest_id");
    const Value& record = game.Change("quests", quest);
    auto* condition = Member(record, "conditions").Find(std::to_string(Int(definition, "id")));
    // The type is checked too, so that resource-give can't complete a condition of another kind by
    // its id.
    game.Need(IsOpen(record) && condition && !Int(*condition, "completed") && Text(definition, "type") == type, "quest", "that isn't asked for");
    return {quest, &definition};
}

static void Give(Game& game, const Value& params) {
    const auto [quest, definition] = OpenCondition(game, params, "resource_give");
    const int capacity = std::max(1, Int(*definition, "capacity", 1));
    // The whole capacity is handed over at once; there is no giving in parts.
    game.Apply("resource_give", Int(Member(*definition, "attributes"), "resource_id"), -capacity);
    SetProgress(game, quest, *definition, capacity);
}

static void ChooseOption(Game& game, const Value& params) {
    const auto [quest, definition] = OpenCondition(game, params, "quest_choose_option");
    for (auto& option : List(Member(*definition, "attributes"), "options")) {
        // The option's own index counts, not its place in the list. The first that fits ends the
        // command; the refusal below is reached when none does.
        if (Int(option, "index") != Int(params, "option_index")) continue;
        game.Apply("quest_option", List(option, "costs"));
        game.Apply("quest_option", List(option, "rewards"));
        return SetProgress(game, quest, *definition, Int(*definition, "capacity", 1));
    }
    game.Need(false, "option", "there is no such answer");
}

// The player's clock may be a little ahead. A wait that isn't over is told again, which starts its countdown anew.
static void EndWaits(Game& game, const Value&) {
    EachCondition(game, "time_wait", [&](int quest, const Value& definition, int) {
        const Value& condition = Member(Member(game.Change("quests", quest), "conditions"), std::to_string(Int(definition, "id")));
        if (game.Left(Member(condition, "state"), "time_left") <= 2) SetProgress(game, quest, definition, Int(definition, "capacity", 1));
    });
}

static void EndLife(Game& game, const Value& params) {
    const int id = Int(params, "id"), end = Int(game.Find("quests", id), "end_time");
    // A quest without an end_time can't be ended like this. Up to 2 seconds early is accepted.
    game.Need(end > 0 && end <= game.now + 2, "too_early", "no time has run out here");
    // The quest doesn't enter completed_quests, so no quest that has it as parent follows.
    game.Remove("quests", id);
}

// What the player has looked at; the condition may name it.
template<const char* Type, const char* Key> static void Saw(Game& game, const Value& params) {
    // Saw<LINK, TYPE> counts link_click conditions and compares their type with that of the
    // command. A condition that names none counts any.
    EachCondition(game, Type, [&](int quest, const Value& definition, int progress) {
        const std::string wanted = Text(Member(definition, "attributes"), Key);
        if (wanted.empty() || wanted == Text(params, Key)) SetProgress(game, quest, definition, progress + 1);
    });
}
// Named arrays, because a string literal can't be a template argument.
static constexpr char LINK[] = "link_click", TYPE[] = "type", ACHIEVEMENT[] = "show_achievement", CATEGORY[] = "category";

// The lambdas only report an event. Without an attribute it counts for each open condition of that
// type.
std::vector<Command> QuestCommands() {
    return {{"dialog-view", ViewDialog}, {"quest-get-rewards", GetRewards}, {"quest-skip-condition", SkipCondition, Refused::Error}, {"quest-take", Take},
            {"quest-skip", SkipQuest, Refused::Error}, {"resource-give", Give}, {"quest-choose-option", ChooseOption}, {"trigger-time-wait-quest", EndWaits}, {"trigger-quest", EndLife},
            {"user/show-ware", [](Game& game, const Value& params) { game.Happened("show_ware", "ware_ids", Int(params, "ware_id")); }},
            {"open-object-window", [](Game& game, const Value& params) { game.Happened("open_object_window", "object_ids", Int(params, "object_id")); }, Refused::Error},
            {"episode/show", [](Game& game, const Value&) { game.Happened("show_episode"); }},
            {"season/show-window", [](Game& game, const Value&) { game.Happened("show_pass_window"); }},
            {"user/close-customization-window", [](Game& game, const Value&) { game.Happened("close_customization_window"); }},
            {"user/get-fullscreen", [](Game& game, const Value&) { game.Happened("get_fullscreen"); }},
            {"user/show-hidden-button", [](Game& game, const Value&) { game.Happened("show_hidden_button"); }},
            {"user/link-click", Saw<LINK, TYPE>}, {"user/show-achievement", Saw<ACHIEVEMENT, CATEGORY>}};
}
