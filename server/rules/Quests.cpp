/*
 * Opens the player's quests, counts their conditions and closes them for their rewards. Progress
 * comes in two ways: Happened, CountIf and their like add to it when something occurs, while
 * CountWhatIsThere measures the present state and overwrites it. Both walk the open conditions
 * with EachCondition and write through SetProgress, which completes the quest once its last
 * condition is met. CloseQuest then archives it, records it in completed_quests and opens what
 * follows. Throughout, Look, Change and Ids deal with the player's records, and Find, TryFind and
 * Table with the definitions; both use the same quest ids.
 */
#include <set>
#include "server/Game.h"
#include "server/rules/Rules.h"

// Quests: which are open, how far their conditions are, and what they give.

namespace {
// a set's quest ends with its round
bool IsOpen(const Value& quest) { return Text(quest, "state") == "active" && !Int(quest, "expired"); }

// Calls back with the quest's id, the condition's definition and the progress so far, for
// conditions that are still open. An empty type takes conditions of whatever type. The callback
// may set progress, but it must not remove quests: their ids are gathered beforehand and looked up
// without a check.
template<class F>
void EachCondition(Game& game, const std::string& type, F&& each) {
    for (int quest : game.Ids("quests")) {
        if (!IsOpen(*game.Look("quests", quest))) continue;
        for (auto& definition : game.Table("quest_conditions")) {
            if (Int(definition, "quest_id") != quest || (!type.empty() && Text(definition, "type") != type)) continue;
            const std::string key = std::to_string(Int(definition, "id"));
            // Looked up afresh for each definition, because the callback may have changed the
            // record. Completed conditions are passed over, which is why a condition once met
            // doesn't fall back.
            auto* condition = game.Look("quests", quest)->At("conditions").Find(key);
            if (condition && !Int(*condition, "completed"))
                each(quest, definition, Int(condition->At("state"), "progress"));
        }
    }
}

// Who is sent away leaves his bed to others.
void SetStatus(Game& game, int who, std::string_view status) {
    // The number given is a character_id, which differs from the id of the player's record, hence
    // the search.
    for (int id : game.Ids("characters")) {
        if (Int(*game.Look("characters", id), "character_id") != who) continue;
        Value& character = game.Change("characters", id);
        character["status"] = std::string(status);
        if (status == "deactivated") Erase(character, "home_id");
    }
}

// Somebody comes or leaves with the answer that tells that the quest is done.
void ApplyActions(Game& game, const Value& quest) {
    for (auto& action : List(quest, "quest_actions")) {
        for (auto& one : List(action.At("characters"), "activate")) {
            const int who = Int(one, "character_id");
            auto isHim = [=](auto& record) { return Int(record.second, "character_id") == who; };
            // Somebody who was sent away still has a record and is only made active again, not
            // added twice.
            if (std::ranges::none_of(game.All("characters"), isHim)) AddCharacter(game, who);
            SetStatus(game, who, "active");
        }
        for (auto& one : List(action.At("characters"), "deactivate"))
            SetStatus(game, Int(one, "character_id"), "deactivated");
    }
}

// Safe to call after each change of a condition, since it does nothing while one is open. An empty
// map passes the test, so a quest whose last condition was withdrawn is completed.
void CompleteIfDone(Game& game, int id) {
    Value& quest = game.Change("quests", id);
    auto& all = Map(quest, "conditions");
    if (!std::ranges::all_of(all, [](auto& each) { return Int(each.second, "completed"); })) return;
    quest["state"] = "completed";
    ApplyActions(game, game.Find("quests", id));
}

// Takes the whole new progress, not a step; callers add to the old one themselves. The result is
// stored twice, inside the state and beside it, and the code here decides by the one beside it.
void SetProgress(Game& game, int id, const Value& definition, int progress) {
    Value& condition = game.Change("quests", id)["conditions"][std::to_string(Int(definition, "id"))];
    // A capacity that is missing or 0 asks for one step; otherwise such a condition would be met
    // at progress 0.
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    const bool done = progress >= capacity;
    condition["state"]["capacity"] = capacity;
    // An overshoot is cut: 7 of 5 is stored as 5 and done.
    condition["state"]["progress"] = std::clamp(progress, 0, capacity);
    condition["state"]["completed"] = done;
    condition["completed"] = done;
    CompleteIfDone(game, id);
}

bool Share(const Value::List& some, const Value::List& others) {
    return std::any_of(some.begin(), some.end(), [&](const Value& value) { return Contains(others, Int(value)); });
}

// A condition that names neither a thing nor a tag counts everything of its type.
bool Means(const Game& game, const Value& definition, std::string_view attribute, int id) {
    // An event without an attribute, such as get_fullscreen, has nothing to compare and fits each
    // condition of its type.
    if (attribute.empty()) return true;
    const Value& wanted = definition.At("attributes").At(attribute);
    // The definition may hold one id or a list of them; the pointer is null for a single id.
    auto* list = wanted.As<Value::List>();
    auto& tags = List(definition, "tags");
    if (tags.empty() && (list ? list->empty() : !Int(wanted))) return true;
    if (list ? Contains(*list, id) : Int(wanted) == id) return true;
    // An id that isn't named may still fit by a tag. The table to look for its tags follows from
    // the attribute's name: object_ids leads to objects, resource_id to resources.
    const char* table = attribute.find("object") != attribute.npos      ? "objects"
                        : attribute.find("character") != attribute.npos ? "characters"
                        : attribute.find("resource") != attribute.npos  ? "resources"
                                                                        : "";
    auto* thing = game.TryFind(table, id);
    return thing && Share(tags, List(*thing, "tags"));
}
}  // namespace

// Those that it hasn't yet
static void AddConditions(Game& game, int quest, Value& conditions) {
    for (auto& definition : game.Table("quest_conditions")) {
        const int id = Int(definition, "id");
        const std::string key = std::to_string(id);
        // A condition the quest already has keeps its progress, so this serves new quests and
        // running ones alike.
        if (Int(definition, "quest_id") != quest || conditions.Find(key)) continue;
        Value& entry = conditions[key];
        entry["id"] = id;
        entry["completed"] = false;
        entry["state"]["capacity"] = std::max(1, Int(definition, "capacity", 1));
        entry["state"]["completed"] = false;
        entry["state"]["progress"] = 0;
        // The wait begins when the condition is added, and the check above keeps a later call from
        // starting it again.
        if (Text(definition, "type") == "time_wait") game.Start(entry["state"], "time_left", Int(definition, "time"));
    }
}

// An open quest waits for what the world asks for today, and for nothing else.
void FollowConditions(Game& game) {
    for (int id : game.Ids("quests")) {
        // A quest that has lost its definition is left as it is, for there is nothing to compare
        // its conditions with.
        if (!game.TryFind("quests", id) || !IsOpen(*game.Look("quests", id))) continue;
        auto isOld = [&](auto& condition) { return !game.TryFind("quest_conditions", Int(condition.second, "id")); };
        Value& conditions = game.Change("quests", id)["conditions"];
        auto* known = conditions.As<Value::Map>();
        // The pointer is null if the conditions aren't a map, and then nothing is erased.
        const bool asksForLess = known && std::erase_if(*known, isOld);
        AddConditions(game, id, conditions);
        // New conditions start open, so only a removal can finish a quest here. This comes after
        // the adding, so that a condition put in place of an old one holds the quest open.
        if (asksForLess) CompleteIfDone(game, id);
    }
}

// The id is that of the definition, such as an object_id, and not of the player's record. The
// count is added to the progress of each condition that fits, so one event may move several
// quests.
void Game::Happened(std::string_view condition, std::string_view attribute, int id, int count) {
    EachCondition(*this, std::string(condition), [&](int quest, const Value& definition, int progress) {
        if (Means(*this, definition, attribute, id)) SetProgress(*this, quest, definition, progress + count);
    });
}

// For conditions that Means can't judge: the caller tests the attributes itself, and a fit adds
// one step.
void CountIf(Game& game, const std::string& type, const std::function<bool(const Value&)>& fits) {
    EachCondition(game, type, [&](int quest, const Value& definition, int progress) {
        if (fits(definition.At("attributes"))) SetProgress(game, quest, definition, progress + 1);
    });
}

// A plan's condition may also ask who works it.
void CountPlanStart(Game& game, int objectId, int plan, const Value& params) {
    // An empty list accepts whoever works. Otherwise one of the wanted must be at the object
    // already or be named in the command's bot_ids, which hold ids of records and not
    // character_ids.
    auto isWanted = [&](const Value::List& wanted) {
        return wanted.empty() || std::ranges::any_of(game.All("characters"), [&](auto& one) {
                   const bool works = Int(one.second, "work_object_id") == objectId ||
                                      Contains(List(params, "bot_ids"), Int(one.second, "id"));
                   return works && Contains(wanted, Int(one.second, "character_id"));
               });
    };
    // A condition without a plan_id falls back to the plan just started and so accepts it.
    CountIf(game, "plan_start", [&](const Value& attributes) {
        return Int(attributes, "plan_id", plan) == plan && isWanted(List(attributes, "character_ids"));
    });
    game.Happened("object_start_work", "object_ids", Int(*game.Look("objects", objectId), "object_id"));
}

void CountVisit(Game& game, int neighbour) {
    auto& artificial = List(game.Library().At("config").At("social"), "artificial_friend_ids");
    // Just the target "artificial" narrows the visit, to the neighbours listed in the
    // configuration.
    CountIf(game, "social_visit", [&](const Value& attributes) {
        return Text(attributes, "target") != "artificial" || Contains(artificial, neighbour);
    });
}

// Conditions that look at the state: what the player has already, or has done once and for all.
namespace {
// What a measure may look at. It holds references and is built for a single call; CountOnce fills
// it by position, so the order of the fields must stay as it is there.
struct Asked {
    const Game& game;
    const Value& definition;
    const Value& attributes;
    const Value& state;  // of the player's condition

    // For questions of yes or no: a yes fills the whole capacity, so a condition with capacity 3
    // is met at once instead of standing at 1.
    int AllIf(bool met) const { return met ? std::max(1, Int(definition, "capacity", 1)) : 0; }
    // The :: is needed, since the bare name would find this method and not the free function.
    bool Means(std::string_view attribute, int id) const { return ::Means(game, definition, attribute, id); }
    // Counts the player's single objects, so two of the same kind are two.
    template<class F>
    int Objects(F fits) const {
        return static_cast<int>(std::ranges::count_if(game.All("objects"), [&](auto& one) {
            return Means("object_ids", Int(one.second, "object_id")) && fits(one.second);
        }));
    }
};

// Gives an empty string if the player has no such quest, which equals none of the states asked
// for.
std::string StateOfQuest(const Game& game, int id) {
    auto* record = game.Look("quests", id);
    return record ? Text(*record, "state") : std::string();
}

bool IsQuestDone(const Game& game, int id) {
    const std::string state = StateOfQuest(game, id);
    return state == "completed" || state == "archived";
}

// Without tags this is the amount of the one resource named. With tags the resources that fit are
// added up, in 64 bits, and the sum is cut to 2000000000 so that it fits an int.
int AmountHeld(const Asked& asked) {
    int64_t amount = 0;
    if (List(asked.definition, "tags").empty()) return asked.game.Amount(Int(asked.attributes, "resource_id"));
    for (int id : asked.game.Ids("resources"))
        if (asked.Means("resource_id", id)) amount += asked.game.Amount(id);
    return static_cast<int>(std::min<int64_t>(amount, 2000000000));
}

// Serves placing and upgrading alike: the upgrade asked for is a lower bound, and an object that
// is put away or still to be built doesn't count.
int ObjectsBuilt(const Asked& asked) {
    return asked.Objects([&](const Value& object) {
        return !Int(object, "is_not_placed") && !NeedsBuilding(asked.game, object) &&
               Int(object, "upgrade_index") >= Int(asked.attributes, "upgrade_index");
    });
}

// Somebody who was sent away keeps his record but isn't active, and so isn't counted.
int CharactersOwned(const Asked& asked) {
    return static_cast<int>(std::ranges::count_if(asked.game.All("characters"), [&](auto& one) {
        return Text(one.second, "status") == "active" && asked.Means("character_ids", Int(one.second, "character_id"));
    }));
}

int MapsAtPhase(const Asked& asked) {
    const int wanted = Int(asked.attributes, "phase_index");
    const bool startIsEnough = Text(asked.definition, "type") == "quest_map_phase_start";
    return asked.Objects([&](const Value& object) {
        const Value& map = object.At("quest_map");
        const int phase = Int(map, "current_phase");
        const bool isOver = Text(map, "status") == "completed" || Text(map, "status") == "finished";
        // With phase 2 asked for, a map in phase 3 counts in both cases. One in phase 2 counts at
        // once for a start, but for a completion only if the map itself is over. A map at phase 0
        // doesn't count even if 0 is asked for.
        return phase > wanted || (phase > 0 && phase == wanted && (isOver || startIsEnough));
    });
}

// The highest level among the objects that fit, not their sum.
int WishLevel(const Asked& asked) {
    int level = 0;
    for (auto& [id, object] : asked.game.All("objects"))
        if (asked.Means("object_ids", Int(object, "object_id")))
            level = std::max(level, Int(object.At("object_wish"), "level"));
    return level;
}

// Gives the number of listed areas that are open; the condition's capacity decides how many are
// enough.
int AreasOpen(const Asked& asked) {
    return static_cast<int>(std::ranges::count_if(List(asked.attributes, "area_ids"), [&](const Value& id) {
        auto* area = asked.game.Look("areas", Int(id));
        return area && Int(*area, "unlocked");
    }));
}

int EpisodeHasStatus(const Asked& asked) {
    auto* episode = asked.game.Look("episodes", Int(asked.attributes, "episode_id"));
    return episode && Text(*episode, "status") == Text(asked.attributes, "status");
}

// Who has been there needn't go again: the way may be closed by then. But a journey's own quest begins with the
// landing.
int HasBeenThere(const Asked& asked) {
    // Giving back the stored progress leaves the condition as it stands, so earlier journeys don't
    // count for it.
    if (Int(asked.game.Find("quests", Int(asked.definition, "quest_id")), "episode_id"))
        return Int(asked.state, "progress");
    const std::string place = std::to_string(Int(asked.attributes, "location_id"));
    // The larger of the two, so that progress already counted isn't lowered by a place missing
    // from the record.
    return std::max(Int(asked.state, "progress"), Int(asked.game.state.At("own").At("been"), place));
}

int PetHasLevel(const Asked& asked) {
    const int level = PetLevel(asked.game, Int(asked.attributes, "character_id"));
    return asked.AllIf(level >= Int(asked.definition, "level", 1));
}

int HasVipLevel(const Asked& asked) {
    const int level = Int(asked.game.state.At("user"), "current_vip_level");
    return asked.AllIf(level >= Int(asked.definition, "level", 1));
}

// The best storage counts; two storages at upgrade 2 give 2 and not 4.
int StorageUpgrades(const Asked& asked) {
    int most = 0;
    for (auto& [id, storage] : asked.game.All("storages")) most = std::max(most, Int(storage, "upgrade_index"));
    return most;
}

// Done before its reward is taken, unlike TargetRewarded, which waits until the quest is archived.
int TargetDone(const Asked& asked) { return IsQuestDone(asked.game, Int(asked.attributes, "target_quest_id")); }

int TargetRewarded(const Asked& asked) {
    return StateOfQuest(asked.game, Int(asked.attributes, "target_quest_id")) == "archived";
}

int QuestsDone(const Asked& asked) {
    auto isDone = [&](const Value& id) { return IsQuestDone(asked.game, Int(id)); };
    return static_cast<int>(std::ranges::count_if(List(asked.attributes, "quest_ids"), isDone));
}

// From a condition's type to its measure. A type that isn't listed moves by events alone. The
// entries are plain function pointers, so a lambda here can't capture and must return int. The
// measures that give a bare yes or no yield 1 or 0, whereas those with AllIf fill the capacity.
const std::pair<std::string_view, int (*)(const Asked&)> measures[] = {
    {"area_unlock", AreasOpen},
    {"character_have_appearance", [](auto& asked) -> int { return Wears(asked.game, asked.attributes); }},
    {"character_unlock", CharactersOwned},
    {"character_unlock_first_time", CharactersOwned},
    {"episode_status_check", EpisodeHasStatus},
    {"event_start", [](auto& asked) -> int { return EventRuns(asked.game, Int(asked.attributes, "event_id")); }},
    {"location_change", HasBeenThere},
    {"level_get", [](auto& asked) { return asked.AllIf(asked.game.level() >= Int(asked.definition, "level")); }},
    {"non_paying_user", [](auto& asked) { return asked.AllIf(asked.game.All("orders").empty()); }},
    {"object_have_placed", ObjectsBuilt},
    {"object_have_upgraded", ObjectsBuilt},
    {"object_wish_level_have", WishLevel},
    {"paying_user", [](auto& asked) { return asked.AllIf(!asked.game.All("orders").empty()); }},
    {"pet_level_get", PetHasLevel},
    {"quest", TargetDone},
    {"quest_complete", TargetDone},
    {"quest_count_complete", QuestsDone},
    {"quest_get_reward", TargetRewarded},
    {"quest_map_phase_completed", MapsAtPhase},
    {"quest_map_phase_start", MapsAtPhase},
    {"resource", AmountHeld},
    {"resource_equal", [](auto& asked) { return asked.AllIf(AmountHeld(asked) == Int(asked.definition, "capacity")); }},
    {"resource_have", AmountHeld},
    {"storage_upgrade", StorageUpgrades},
    {"time_wait", [](auto& asked) { return asked.AllIf(asked.game.Left(asked.state, "time_left") <= 0.001); }},
    {"unlock_outfit", [](auto& asked) { return OutfitsOwned(asked.game, asked.attributes); }},
    {"vip_level_have", HasVipLevel},
};
}  // namespace

// A condition that is met may meet another.
static bool CountOnce(Game& game) {
    // Tells the caller whether another pass could find more.
    bool changed = false;
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        auto* measure = std::ranges::find(measures, Text(definition, "type"), [](auto& one) { return one.first; });
        if (measure == std::end(measures)) return;
        const Value& conditions = game.Look("quests", quest)->At("conditions");
        const Value& state = (conditions.At(std::to_string(Int(definition, "id")))).At("state");
        const int there = measure->second({game, definition, definition.At("attributes"), state});
        // An open condition follows its measure downwards, too: whoever held 40 of a resource and
        // spends 30 stands at 10 again.
        if (there == progress) return;
        SetProgress(game, quest, definition, there);
        changed = true;
    });
    return changed;
}

std::vector<int> DoneQuests(const Game& game) {
    std::vector<int> ids = game.Ids("quests");
    std::erase_if(ids, [&](int id) { return !IsQuestDone(game, id); });
    return ids;
}

// An answer that names a plan turns it round for the player's game, so this runs once for each answer.
void SwitchActionPlans(Game& game) {
    // First the plans that open conditions ask for, then the difference to those already switched.
    // With 1 and 2 there and 2 and 3 wanted, 1 is removed, 2 stays and 3 is added.
    std::set<int> wanted;
    EachCondition(game, "plan_start", [&](int, const Value& definition, int) {
        const int id = Int(definition.At("attributes"), "plan_id");
        if (auto* plan = game.TryFind("plans", id); plan && Int(*plan, "quest_action")) wanted.insert(id);
    });
    // The erase does two things: it tells whether the plan is still wanted, and it strikes out
    // those that are there, so that the loop below adds just the rest.
    for (int id : game.Ids("quest_action_plans"))
        if (!wanted.erase(id)) game.Remove("quest_action_plans", id);
    for (int id : wanted) {
        Value record;
        record["id"] = id;
        record["plan_id"] = id;
        game.Add("quest_action_plans", std::move(record));
    }
}

void CountWhatIsThere(Game& game) {
    // Each pass may complete a quest that another condition waits for. The limit of 5 keeps
    // conditions that go on changing from looping forever; a longer chain continues at the next
    // call.
    for (int i = 0; i < 5 && CountOnce(game); ++i) {
    }
}

// All that a command has gained and spent
void CountCosts(Game& game, const Value& costs, const Value& params) {
    // Null if the command names no object of the player's; then the spending counts in general but
    // not for an object.
    auto* object = game.Look("objects", Int(params, "user_object_id"));
    auto* reasons = costs.As<Value::Map>();
    if (!reasons) return;
    for (auto& [reason, list] : *reasons) {
        if (reason == "plan_cancel") continue;  // what comes back was the player's before
        for (auto& cost : *list.As<Value::List>()) {
            const int resource = Int(cost, "resource_id"), delta = Int(cost, "delta");
            // The sign chooses the type and the size is the count: a delta of -5 is 5 steps of
            // resource_spend.
            game.Happened(delta > 0 ? "resource_get" : "resource_spend", "resource_id", resource, std::abs(delta));
            if (delta > 0 || !object) continue;
            EachCondition(game, "resource_spend_in_object", [&](int quest, const Value& definition, int progress) {
                auto& types = List(definition.At("attributes"), "object_types");
                const std::string type = Text(*object, "type");
                // A condition that lists no types means these four kinds of object and not every
                // kind.
                const bool counts = types.empty() ? type == "farm" || type == "factory" || type == "queue_factory" ||
                                                        type == "exploring"
                                                  : std::any_of(types.begin(), types.end(), [&](const Value& one) {
                                                        return *one.As<std::string>() == type;
                                                    });
                // The delta is negative or 0 here, so subtracting it adds: progress 3 and delta -5
                // give 8.
                if (counts && Means(game, definition, "resource_id", resource))
                    SetProgress(game, quest, definition, progress - delta);
            });
        }
    }
}

void BeginQuest(Game& game, const Value& definition) {
    const int id = Int(definition, "id");
    Value quest, conditions;
    AddConditions(game, id, conditions);
    // A definition without conditions adds nothing to the value, and no quest is begun for it.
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
    // A character's has_quest flag on the player's record holds the quest back; a quest that names
    // nobody doesn't wait.
    const int who = Int(quest, "character_id");
    auto& all = game.All("characters");
    return who && std::any_of(all.begin(), all.end(), [=](auto& one) {
               return Int(one.second, "character_id") == who && Int(one.second, "has_quest");
           });
}

// Also those before its parent: a world that has grown puts new quests into lines that a farm has long passed.
static bool IsLineDone(const Game& game, const Value& quest) {
    const Value::List& done = List(game.state, "completed_quests");
    size_t steps = 0;
    for (const Value* each = &quest; each && Int(*each, "parent_id");) {
        const int parent = Int(*each, "parent_id");
        // The parents must be done one by one up to the top. The count of steps ends the walk if
        // parents point in a circle: a line of different quests that are all done can't be longer
        // than the list of done ones. A parent without a definition ends the line as passed.
        if (!Contains(done, parent) || ++steps > done.size()) return false;
        each = game.TryFind("quests", parent);
    }
    return true;
}

void OpenQuests(Game& game) {
    for (auto& quest : game.Table("quests")) {
        const bool timed = Int(quest, "season_id") || !IsTimeForQuest(game, quest);
        const std::string type = Text(quest, "type");
        // Quests of other types need somebody to begin them, as a quest set does with
        // BeginSeenQuest.
        const bool opensByItself = type == "quest" || type == "achievement" || type == "character_collection";
        if (!opensByItself || Int(quest, "enabled") != 1 || timed || Int(quest, "level") > game.level()) continue;
        // An end_time of 0 stands for no end.
        if (const int end = Int(quest, "end_time"); end > 0 && end <= game.now) continue;
        if (WaitsForTheirPlayer(game, quest)) continue;
        // The list of completed quests is asked as well as the records, because a record may have
        // been removed since; without it such a quest would open again.
        if (game.Look("quests", Int(quest, "id")) || Contains(List(game.state, "completed_quests"), Int(quest, "id")))
            continue;
        if (IsLineDone(game, quest)) BeginQuest(game, quest);
    }
}

// One window serves two condition types, so the command reports both.
static void ShowPassWindow(Game& game, const Value&) {
    game.Happened("show_pass_window");
    game.Happened("open_pass_window");
}

static void Take(Game& game, const Value& params) { game.Change("quests", Int(params, "quest_id"))["is_new"] = 0; }

// Gives back the rewards without paying them, as a reference into the definition; the callers
// decide when to apply them.
static const Value::List& CloseQuest(Game& game, int id) {
    Value& quest = game.Change("quests", id);
    game.Need(Text(quest, "state") == "completed", "quest", "the quest isn't done, or its reward was taken");
    NeedChainOfferPaid(game, id);
    // Must come before the calls below. CountQuestOfSet counts archived quests, and OpenQuests
    // looks for finished parents in completed_quests. It also makes a second request for the same
    // reward fail the check above.
    quest["state"] = "archived";
    Value::List done = List(game.state, "completed_quests");
    done.push_back(id);
    game.state["completed_quests"] = std::move(done);
    ContinueChain(game, id);
    CountQuestOfSet(game, id);
    OpenQuests(game);
    return List(game.Find("quests", id), "rewards");
}

void TakeQuestRewards(Game& game, int id) { game.Apply("quest_rewards", CloseQuest(game, id)); }

// The host is the name of the field that ties a quest to its owner, and the id is that owner. The
// rewards are collected so that the caller can apply them together; quests not yet completed stay
// as they are.
Value::List CloseQuestsOf(Game& game, std::string_view host, int id) {
    Value::List rewards;
    // The ids are taken before the loop, so quests that CloseQuest opens on the way aren't
    // visited.
    for (int quest : game.Ids("quests")) {
        auto* definition = game.TryFind("quests", quest);
        if (!definition || Int(*definition, host) != id || Text(*definition, "type") != "quest") continue;
        if (Text(*game.Look("quests", quest), "state") == "completed")
            std::ranges::copy(CloseQuest(game, quest), std::back_inserter(rewards));
    }
    return rewards;
}

static void GetRewards(Game& game, const Value& params) { TakeQuestRewards(game, Int(params, "quest_id")); }

// A condition that is already met, or whose quest isn't open, is passed over without a refusal.
void MeetCondition(Game& game, int id) {
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        if (Int(definition, "id") == id) SetProgress(game, quest, definition, progress + 1);
    });
}

static void SkipCondition(Game& game, const Value& params) {
    const int id = Int(params, "condition_id");
    const Value& definition = game.Find("quest_conditions", id);
    const int quest = Int(definition, "quest_id");
    auto* condition = game.Change("quests", quest).At("conditions").Find(std::to_string(id));
    // A rate of 0 means that the condition can't be bought.
    const double rate = Real(definition.At("premium_skip_rate"));
    game.Need(condition && !Int(*condition, "completed") && rate > 0 && IsOpen(*game.Look("quests", quest)), "quest",
              "that can't be skipped");
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    const Value& state = condition->At("state");
    const std::string type = Text(definition, "type");
    // The rate is per missing step: at 0.5, with 4 of 10 done, the price is 3.
    const double price = rate * (capacity - Int(state, "progress"));
    // Conditions on having or getting resources are priced as goods; those on spending them fall
    // under the general tiers.
    const bool isForGoods = type.starts_with("resource") && !type.starts_with("resource_spend");
    // A wait is priced by the time left and not by the rate. For goods the price is rounded up,
    // and the small amount taken off first keeps a rounding error just above 3 from making it 4.
    if (type == "time_wait") game.PaySkip(game.Left(state, "time_left"));
    else if (isForGoods) game.PayPremium(game.TieredPrice("resource", std::ceil(price - 1e-6)));
    else game.PayPremium(game.TieredPrice("quest_condition", price));
    SetProgress(game, quest, definition, capacity);
}

// A step of an achievement, whole
static void SkipQuest(Game& game, const Value& params) {
    const int id = Int(params, "quest_id");
    game.Need(
        Text(game.Find("quests", id), "type") == "achievement" && Text(game.Change("quests", id), "state") == "active",
        "quest", "that can't be skipped");
    double price = 0;
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        if (quest != id) return;
        const int capacity = std::max(1, Int(definition, "capacity", 1));
        // Unlike in SkipCondition, the rate here is for the whole condition, and the missing share
        // of it is paid: a rate of 10 with 1 of 4 done costs 7.5.
        price += Real(definition.At("premium_skip_rate")) * (1 - static_cast<double>(progress) / capacity);
        SetProgress(game, quest, definition, capacity);
    });
    // Rounded down once, after adding up: two conditions at 7.5 cost 15, not 14.
    game.PayPremium(std::floor(price));
}

static void ViewDialog(Game& game, const Value& params) {
    // A dialog may belong to no quest; that is no error, and there is nothing to note.
    if (!Int(params, "quest_id")) return;
    Value& quest = game.Change("quests", Int(params, "quest_id"));
    Value::List viewed = List(quest, "viewed_dialogs");
    const std::string event = Text(params, "event");
    // An event is noted once, however often the dialog is viewed.
    if (std::none_of(viewed.begin(), viewed.end(), [&](const Value& seen) { return *seen.As<std::string>() == event; }))
        viewed.push_back(event);
    quest["viewed_dialogs"] = std::move(viewed);
}

// The quest and the definition of a condition that is still open; else a refusal.
static std::pair<int, const Value*> OpenCondition(Game& game, const Value& params, const char* type) {
    const Value& definition = game.Find("quest_conditions", Int(params, "condition_id"));
    const int quest = Int(definition, "quest_id");
    const Value& record = game.Change("quests", quest);
    auto* condition = record.At("conditions").Find(std::to_string(Int(definition, "id")));
    game.Need(IsOpen(record) && condition && !Int(*condition, "completed") && Text(definition, "type") == type, "quest",
              "that isn't asked for");
    return {quest, &definition};
}

// The whole capacity is handed over in one go, whatever progress is stored.
static void Give(Game& game, const Value& params) {
    const auto [quest, definition] = OpenCondition(game, params, "resource_give");
    const int capacity = std::max(1, Int(*definition, "capacity", 1));
    game.Apply("resource_give", Int(definition->At("attributes"), "resource_id"), -capacity);
    SetProgress(game, quest, *definition, capacity);
}

static void ChooseOption(Game& game, const Value& params) {
    const auto [quest, definition] = OpenCondition(game, params, "quest_choose_option");
    for (auto& option : List(definition->At("attributes"), "options")) {
        // An answer is found by its own index field, not by its place in the list; the first that
        // matches is taken.
        if (Int(option, "index") != IntParam(params, "option_index")) continue;
        // The costs go first, so what the answer gives isn't there yet when it is charged.
        game.Apply("quest_option", List(option, "costs"));
        game.Apply("quest_option", List(option, "rewards"));
        return SetProgress(game, quest, *definition, Int(*definition, "capacity", 1));
    }
    // Reached when no option had the index, so this is a plain refusal.
    game.Need(false, "option", "there is no such answer");
}

// The player's clock may be a little ahead. A wait that isn't over is told again, which starts its countdown anew.
static void EndWaits(Game& game, const Value&) {
    EachCondition(game, "time_wait", [&](int quest, const Value& definition, int) {
        // Opened with Change even if nothing gets written, since a wait that isn't over is to be
        // told again as well.
        const Value& condition =
            game.Change("quests", quest).At("conditions").At(std::to_string(Int(definition, "id")));
        // Up to 2 may be left here, where the measure for time_wait allows just 0.001. The command
        // thus ends a wait that the regular counting would still hold open.
        if (game.Left(condition.At("state"), "time_left") <= 2)
            SetProgress(game, quest, definition, Int(definition, "capacity", 1));
    });
}

static void EndLife(Game& game, const Value& params) {
    const int id = Int(params, "id"), end = Int(game.Find("quests", id), "end_time");
    // A quest without an end_time can't be removed this way. The 2 gives the player's clock the
    // same lead as in EndWaits.
    game.Need(end > 0 && end <= game.now + 2, "too_early", "no time has run out here");
    game.Remove("quests", id);
}

// What the player has looked at; the condition may name it.
template<const char* Type, const char* Key>
static void Saw(Game& game, const Value& params) {
    // The same key is read from the condition and from the command; a condition without it accepts
    // whatever was looked at.
    EachCondition(game, Type, [&](int quest, const Value& definition, int progress) {
        const std::string wanted = Text(definition.At("attributes"), Key);
        if (wanted.empty() || wanted == Text(params, Key)) SetProgress(game, quest, definition, progress + 1);
    });
}
// Named arrays again, as Saw takes them as template arguments.
static constexpr char LINK[] = "link_click", TYPE[] = "type", ACHIEVEMENT[] = "show_achievement",
                      CATEGORY[] = "category";

static const CommandTable commands{
    {"dialog-view", ViewDialog},
    {"quest-get-rewards", GetRewards},
    {"quest-skip-condition", SkipCondition},
    {"quest-take", Take},
    {"quest-skip", SkipQuest},
    {"resource-give", Give},
    {"quest-choose-option", ChooseOption},
    {"trigger-time-wait-quest", EndWaits},
    {"trigger-quest", EndLife},
    {"user/show-ware",
     [](Game& game, const Value& params) { game.Happened("show_ware", "ware_ids", Int(params, "ware_id")); }},
    {"open-object-window",
     [](Game& game, const Value& params) {
         // This is the kind of object, which the condition's object_ids are compared with, and not
         // the user_object_id of a single one.
         game.Happened("open_object_window", "object_ids", Int(params, "object_id"));
     }},
    {"episode/show", [](Game& game, const Value&) { game.Happened("show_episode"); }},
    {"season/show-window", ShowPassWindow},
    {"user/close-customization-window", [](Game& game, const Value&) { game.Happened("close_customization_window"); }},
    {"user/get-fullscreen", [](Game& game, const Value&) { game.Happened("get_fullscreen"); }},
    {"user/show-hidden-button", [](Game& game, const Value&) { game.Happened("show_hidden_button"); }},
    {"user/link-click", Saw<LINK, TYPE>},
    {"user/show-achievement", Saw<ACHIEVEMENT, CATEGORY>}};
