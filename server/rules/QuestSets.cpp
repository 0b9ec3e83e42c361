/*
 * Moves a set of quests through the statuses recharged, active and finished, with end_generations
 * as the last stop of a set whose rounds are counted. Start deals the quests, and CountQuestOfSet
 * or EndTime ends a round when its last quest is taken or its time runs out. The commands then pay
 * bonuses or milestones and lead back to recharged, with a rest between if a cooldown is given.
 * Both kinds share one state, kept in the object under its own type name, and QuestSet opens it
 * for the length of a call. The status finished covers a resting set and a round that waits to be
 * closed; a running time tells them apart.
 */
#include <algorithm>
#include "server/Game.h"
#include "server/rules/Rules.h"

// Objects that hand out a few quests at a time: those of their type that name them. A plain set pays a bonus for all
// and then rests; a set in rounds pays at the milestones of its points, and rests between its rounds.

namespace {
// Stands in when the set's attributes have no max_quests.
constexpr int questsInRound = 3;

// Holds references into the game's state, so it must not outlive the object. The order of the
// fields matters: type, attributes and state are initialised from those declared before them.
struct QuestSet {
    QuestSet(Game& game, int id)
        : game(game),
          object(game.Change("objects", id)),
          type(Text(object, "type")),
          attributes(AttributesOf(game, object)),
          state(object[type]) {}
    // For commands: a plain command sent for a set in rounds, or the other way about, is refused
    // here.
    QuestSet(Game& game, const Value& params, const char* wanted) : QuestSet(game, Int(params, "user_object_id")) {
        game.Need(type == wanted, "quest_set", "that is no such set");
    }

    bool waits() const { return game.Left(state, "time_left") > 0; }
    void NeedStatus(const char* wanted) const {
        game.Need(Text(state, "status") == wanted, "quest_set", "the set is " + Text(state, "status"));
    }

    Game& game;
    Value& object;
    const std::string type;
    const Value& attributes;
    Value& state;
};

// An id whose quest record is gone counts for no state.
int CountQuests(const Game& game, const Value& state, const char* questState) {
    return static_cast<int>(std::ranges::count_if(List(state, "quest_ids"), [&](const Value& id) {
        auto* quest = game.Look("quests", Int(id));
        return quest && Text(*quest, "state") == questState;
    }));
}

// True for an empty list as well (0 == 0), so a caller that needs a running round must check that
// by itself.
bool AllTaken(const Game& game, const Value& state) {
    return CountQuests(game, state, "archived") == static_cast<int>(List(state, "quest_ids").size());
}

// The quests take turns, so that a round differs from the one before.
Value::List NextQuests(QuestSet& set) {
    std::vector<int> all;
    for (auto& quest : set.game.Table("quests"))
        if (Text(quest, "type") == set.type && Int(quest, "object_id") == Int(set.object, "object_id") &&
            Int(quest, "level") <= set.game.level())
            all.push_back(Int(quest, "id"));
    set.game.Need(!all.empty(), "quest_set", "it has no quests");
    // Capping the count at the number of quests keeps one quest from coming twice in a round. With
    // 5 quests and 3 a round, given = 0 deals places 0, 1, 2; given = 3 deals 3, 4, 0; given = 6
    // deals 1, 2, 3.
    const int count = std::min(static_cast<int>(all.size()), Int(set.attributes, "max_quests", questsInRound)),
              given = Int(set.state, "given");
    Value::List ids;
    for (int i = 0; i < count; ++i) ids.push_back(all[static_cast<size_t>(given + i) % all.size()]);
    // Recharge leaves this number alone, which is what carries the turn over to the next round.
    set.state["given"] = given + count;
    return ids;
}

void DropQuests(QuestSet& set) {
    for (auto& id : List(set.state, "quest_ids")) DropQuest(set.game, Int(id));
    set.state["quest_ids"] = Value::List();
}

// The count of generations and the issued rewards outlive this; they belong to the set and not to
// one round.
void Recharge(QuestSet& set) {
    DropQuests(set);
    Erase(set.state, "time_end");
    set.state["status"] = "recharged";
    set.state["bonus_applied"] = 0;
}

void Rest(QuestSet& set) {
    const int cooldown = Int(set.attributes, "cooldown");
    // Without a cooldown there would be no time whose end brings the set back, so it is ready at
    // once.
    if (cooldown <= 0) return Recharge(set);
    DropQuests(set);
    set.state["status"] = "finished";
    set.game.Start(set.state, "time_left", cooldown);
}

// What is done can still be taken. What is open counts no further; the player's game knows that by its own clock.
void EndRound(QuestSet& set) {
    // A round may end early, with its last quest taken. Its clock has to go then, or NeedRoundOver
    // would take the set for a resting one.
    Erase(set.state, "time_end");
    set.state["status"] = "finished";
    // The mark shuts active quests out of counting through IsOpen, while CloseQuest looks at the
    // state alone and still pays completed ones.
    for (auto& id : List(set.state, "quest_ids"))
        if (set.game.Look("quests", Int(id))) set.game.state["quests"][std::to_string(Int(id))]["expired"] = 1;
}

template<const char* Type>
void Start(Game& game, const Value& params) {
    QuestSet set(game, params, Type);
    set.NeedStatus("recharged");
    game.Need(!NeedsBuilding(game, set.object), "quest_set", "it isn't built yet");
    set.state["quest_ids"] = NextQuests(set);
    for (auto& id : List(set.state, "quest_ids")) BeginSeenQuest(game, Int(id));
    set.state["status"] = "active";
    // A set without a time has no clock, and its round stays active until its quests are taken.
    if (const int time = Int(set.attributes, "time")) game.Start(set.state, "time_left", time);
    // With a generations_count of 3 the starts leave 2, 1 and 0, and closing the third round ends
    // the set.
    if (const int left = Int(set.state, "generations_left")) set.state["generations_left"] = left - 1;
}

template<const char* Type>
void Skip(Game& game, const Value& params) {
    QuestSet set(game, params, Type);
    set.NeedStatus("finished");
    // A round that is over but not yet closed is finished too; it has no rest to buy off.
    game.Need(set.waits(), "quest_set", "there is nothing to wait for");
    game.PaySkip(game.Left(set.state, "time_left"));
    Recharge(set);
}

void NeedRoundOver(const QuestSet& set) {
    set.NeedStatus("finished");
    // Both callers drop the quests next, and a completed one would take its untaken reward with
    // it.
    set.game.Need(!set.waits() && !CountQuests(set.game, set.state, "completed"), "quest_set",
                  "it rests, or a reward waits");
}

// Arrays with names, because a string literal can't be a template argument.
constexpr char PLAIN[] = "quest_set", PHASE[] = "phase_quest_set";

void Finish(Game& game, const Value& params) {
    QuestSet set(game, params, PLAIN);
    NeedRoundOver(set);
    Recharge(set);
}

void GetBonus(Game& game, const Value& params) {
    QuestSet set(game, params, PLAIN);
    set.NeedStatus("active");
    // EndTime leaves a plain set active if its quests were done in time, so the bonus can be
    // fetched after the clock has run out.
    game.Need(AllTaken(game, set.state), "quest_set", "there is more to do");
    game.Apply("quest_set_bonus", List(set.attributes, "bonus"));
    if (auto& randoms = List(set.attributes, "random_resource_ids"); !randoms.empty())
        game.Apply("quest_set_bonus", Int(randoms[game.random() % randoms.size()]), 1);
    // Must come before Rest: without a cooldown Rest recharges at once and sets this back to 0.
    set.state["bonus_applied"] = 1;
    game.Happened("quest_set_get_bonus", "object_ids", Int(set.object, "object_id"));
    Rest(set);
}

// The smallest first, as the player's game counts them.
Value::List ReachedMilestones(const QuestSet& set) {
    // A copy, since the filtering and sorting below must not touch the game's own definitions.
    Value::List milestones = List(set.attributes, "milestones");
    const int points = set.game.Amount(Int(set.attributes, "milestone_resource_id"));
    std::erase_if(milestones, [=](const Value& milestone) { return Int(milestone, "amount") > points; });
    std::ranges::stable_sort(milestones, {}, [](const Value& milestone) { return Int(milestone, "amount"); });
    return milestones;
}

void GetMilestoneReward(Game& game, const Value& params) {
    QuestSet set(game, params, PHASE);
    // The index counts within the sorted list. With milestones at 10, 20 and 30 and 20 points, 0
    // and 1 can be taken; more points add 2 at the end and leave the others in place.
    const Value::List reached = ReachedMilestones(set);
    Value::List issued = List(set.state, "issued_rewards");
    const int index = IntParam(params, "index");
    game.Need(index >= 0 && index < static_cast<int>(reached.size()) && !Contains(issued, index), "quest_set",
              "that reward can't be taken");
    game.Apply("phase_quest_set_reward", List(reached[static_cast<size_t>(index)], "rewards"));
    issued.push_back(index);
    set.state["issued_rewards"] = std::move(issued);
}

void FinishRound(Game& game, const Value& params) {
    QuestSet set(game, params, PHASE);
    NeedRoundOver(set);
    game.Need(List(set.state, "issued_rewards").size() >= ReachedMilestones(set).size(), "quest_set",
              "a milestone's reward waits");
    // A generations_count of 0 means rounds without end; otherwise the last counted round leads to
    // a status that Start refuses.
    if (Int(set.attributes, "generations_count") == 0 || Int(set.state, "generations_left") > 0) return Rest(set);
    DropQuests(set);
    set.state["status"] = "end_generations";
}
}  // namespace

void DropQuest(Game& game, int id) {
    if (game.Look("quests", id)) game.Remove("quests", id);
}

// BeginQuest marks a quest as new; one dealt by a set starts without that mark.
void BeginSeenQuest(Game& game, int id) {
    BeginQuest(game, game.Find("quests", id));
    game.Change("quests", id)["is_new"] = 0;
}

static void NewQuestSet(Game&, const Value& attributes, Value& object) {
    Value& state = object[Text(object, "type")];
    state["status"] = "recharged";
    if (const int rounds = Int(attributes, "generations_count")) state["generations_left"] = rounds;
}

// Of its round, or of its rest.
static void EndTime(Game& game, int object) {
    QuestSet set(game, object);
    // If the set isn't active, the time that ended was its rest. A plain set with no quest left
    // active keeps its status, as GetBonus asks for it.
    if (Text(set.state, "status") != "active") return Recharge(set);
    // Who has done everything in time gets the bonus, too, whenever he comes for his rewards.
    if (set.type == PLAIN && !CountQuests(game, set.state, "active")) Erase(set.state, "time_end");
    else EndRound(set);
}

// CloseQuest calls this after it has archived the quest, so AllTaken already counts it.
void CountQuestOfSet(Game& game, int quest) {
    const Value& definition = game.Find("quests", quest);
    const std::string type = Text(definition, "type");
    if (type == PLAIN) game.Happened("quest_set_quest_complete", "object_ids", Int(definition, "object_id"));
    if (type != PHASE) return;
    for (int id : game.Ids("objects")) {
        const Value& state = game.Look("objects", id)->At(PHASE);
        // The search for the quest comes first, as objects of other kinds have no ids here and
        // AllTaken would hold for them.
        if (!Contains(List(state, "quest_ids"), quest) || Text(state, "status") != "active" || !AllTaken(game, state))
            continue;
        QuestSet set(game, id);
        EndRound(set);
    }
}

static const ObjectKinds kinds{{.type = PLAIN, .begin = NewQuestSet, .end = EndTime},
                               {.type = PHASE, .begin = NewQuestSet, .end = EndTime}};

static const CommandTable commands{{"quest-set/start", Start<PLAIN>},
                                   {"quest-set/skip", Skip<PLAIN>},
                                   {"quest-set/finish", Finish},
                                   {"quest-set/get-bonus", GetBonus},
                                   {"phase-quest-set/start", Start<PHASE>},
                                   {"phase-quest-set/skip", Skip<PHASE>},
                                   {"phase-quest-set/finish", FinishRound},
                                   {"phase-quest-set/get-reward", GetMilestoneReward}};
