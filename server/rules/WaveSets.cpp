/*
 * Runs timed campaigns from their level until their end, then pauses them for a day. RunWaveSets
 * brings the sets up to date: it ends what is over, begins what is due, opens waves that were
 * missed and then compares points and pass with the record. The commands take rewards or report
 * that a timer has run out. A record with "time_end" belongs to a running set; after End it holds
 * just the id and "begins_again".
 */
#include <algorithm>
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// Campaigns whose quests come in waves. One begins at its level, and again some time after its end.
// Its points and its pass are resources of the player; its record follows them.

namespace {
constexpr auto block = "quest_wave_sets";
constexpr double pauseLength = 24 * 60 * 60;
constexpr double justNow = 60;

// One track of milestone rewards: the key of its rewards in the definition, the key of its mark in
// the record, and the reason given when they are paid out. The two constants are told apart by
// address, so pass them by reference or pointer and never as a copy.
struct Prize {
    const char *rewards, *taken, *reason;
};
constexpr Prize freePrize{"rewards", "taken_reward", "quest_wave_set_milestone_reward"};
constexpr Prize premiumPrize{"premium_rewards", "taken_premium_reward", "quest_wave_set_milestone_premium_reward"};

struct WaveSet {
    WaveSet(Game& game, int id) : game(game), id(id), definition(game.Find(block, id)) {}

    // Looked up anew at each call, so it also shows a record that Begin or End has just replaced.
    const Value& record() const { return game.state.At(block).At(std::to_string(id)); }
    Value& Change() { return game.Change(block, id); }
    bool runs() const { return record().Find("time_end"); }
    // A missing key means not over. The last wave relies on this, as it gets no end of its own.
    bool isOver(std::string_view endKey) const {
        return record().Find(endKey) && Real(record().At(endKey)) <= game.now;
    }
    bool hasFinalReward() const {
        return List(record(), "achieved_milestones").size() == List(definition, "milestones").size() &&
               !Int(record(), "taken_final_reward");
    }

    Game& game;
    const int id;
    const Value& definition;
};

// A wave begins when the one before has ended, also while nobody looked.
void OpenNextWave(WaveSet& set) {
    auto& waves = List(set.definition, "waves");
    const Value& now = set.record();
    // The default of -1 lets a wave with index 0 be found when the set has just begun.
    auto wave =
        std::ranges::find_if(waves, [&](const Value& one) { return Int(one, "index") > Int(now, "wave_index", -1); });
    // The next wave starts where the last one ended, not when somebody looked. With waves of 3600,
    // one that ended at 10000 and is noticed at 15000 is followed by a wave from 10000 to 13600,
    // which is over too, so the loop in RunWaveSets opens yet another. Read it before the end is
    // erased below.
    const double start = std::min(set.game.now, Real(now.At("wave_time_end"), set.game.now));
    Erase(set.Change(), "wave_time_end");
    // Not set for the very first wave. TriggerWave uses it to recognise a wave that was opened a
    // moment ago.
    if (now.Find("wave_index")) set.Change()["next_wave_since"] = start;
    if (wave == waves.end()) return;
    for (auto& quest : List(*wave, "quest_ids")) BeginSeenQuest(set.game, Int(quest));
    CountWhatIsThere(set.game);
    set.Change()["wave_index"] = Int(*wave, "index");
    // The last wave gets no end and lasts as long as the set. Any other lasts at least one second.
    if (wave + 1 != waves.end())
        set.Change()["wave_time_end"] = start + std::max(1, Int(set.definition, "wave_duration"));
}

void Begin(WaveSet& set) {
    Value record;
    record["id"] = set.id;
    record["achieved_milestones"] = Value::List();
    set.game.Start(record, "time_left", Int(set.definition, "duration"));
    set.game.Add(block, std::move(record));
    // Only after the record is in the state, because OpenNextWave reads and changes it there.
    OpenNextWave(set);
}

void FollowResources(WaveSet& set) {
    const int points = set.game.Amount(Int(set.definition, "point_resource_id"));
    const int pass = set.game.Amount(Int(set.definition, "premium_pass_resource_id")) > 0;
    // Nothing new, so Change isn't called and the record stays untouched.
    if (points == Int(set.record(), "point_count") && pass == Int(set.record(), "premium_pass")) return;
    Value::List achieved = List(set.record(), "achieved_milestones");
    auto& milestones = List(set.definition, "milestones");
    // The number already achieved is also the index of the next milestone. With steps at 10, 30
    // and 60, 35 points give entries 0 and 1. Entries are never taken back, even if the points
    // fall.
    while (achieved.size() < milestones.size() && Int(milestones[achieved.size()], "points") <= points) {
        Value entry;
        entry["index"] = static_cast<int>(achieved.size());
        entry[freePrize.taken] = 0;
        entry[premiumPrize.taken] = 0;
        achieved.push_back(std::move(entry));
    }
    Value& record = set.Change();
    record["point_count"] = points;
    record["premium_pass"] = pass;
    record["achieved_milestones"] = std::move(achieved);
}

// What the player has earned and not taken comes in a letter.
void End(WaveSet& set) {
    constexpr auto reason = "quest_wave_set_end";
    Game& game = set.game;
    // Quest rewards come first, as they may bring points; FollowResources then turns those into
    // milestones before the unclaimed rewards are gathered.
    for (auto& wave : List(set.definition, "waves"))
        for (auto& id : List(wave, "quest_ids"))
            if (auto* quest = game.Look("quests", Int(id)); quest && Text(*quest, "state") == "completed")
                TakeQuestRewards(game, Int(id));
    FollowResources(set);
    const Value record = set.record();
    Value::List untaken;
    for (auto& achieved : List(record, "achieved_milestones")) {
        const Value& milestone = List(set.definition, "milestones").at(static_cast<size_t>(Int(achieved, "index")));
        // Premium rewards count only with the pass. Two milestones reached, the first free reward
        // taken and no pass: the letter holds just the second free reward.
        for (const Prize* prize : {&freePrize, &premiumPrize})
            if (!Int(achieved, prize->taken) && (prize == &freePrize || Int(record, "premium_pass")))
                std::ranges::copy(List(milestone, prize->rewards), std::back_inserter(untaken));
    }
    if (set.hasFinalReward()) untaken.push_back(set.definition.At("final_reward"));
    LeaveLetter(game, "inbox_resource", Text(set.definition, "inbox_reward_caption_alias"),
                Text(set.definition, "inbox_reward_message_alias"), std::move(untaken));
    // Points and pass go back to zero, so the next run starts afresh. This has to wait until
    // FollowResources has read them.
    for (auto* key : {"point_resource_id", "premium_pass_resource_id"})
        if (const int resource = Int(set.definition, key); game.Amount(resource))
            game.Apply(reason, resource, -game.Amount(resource));
    for (auto& wave : List(set.definition, "waves"))
        for (auto& quest : List(wave, "quest_ids")) DropQuest(game, Int(quest));
    Value ended;
    ended["id"] = set.id;
    ended["begins_again"] = game.now + pauseLength;
    // Replaces the whole record. Without "time_end" the set no longer runs, and "begins_again"
    // keeps RunWaveSets from starting it again in the same pass.
    set.Change() = std::move(ended);
}

WaveSet RunningSet(Game& game, const Value& params) {
    WaveSet set(game, Int(params, "quest_wave_set_id"));
    // Called before the check and without changing a value, so that the answer carries the record
    // even if the command then does nothing.
    set.Change();
    game.Need(set.runs(), "quest_wave_set", "it doesn't run");
    return set;
}

template<const Prize& prize>
void TakeMilestoneReward(Game& game, const Value& params) {
    WaveSet set = RunningSet(game, params);
    Value::List achieved = List(set.record(), "achieved_milestones");
    // A negative index turns into a huge number here and fails the size check below.
    const auto index = static_cast<size_t>(IntParam(params, "milestone_index"));
    game.Need(index < achieved.size() && !Int(achieved[index], prize.taken), "quest_wave_set",
              "that reward can't be taken");
    game.Need(&prize == &freePrize || Int(set.record(), "premium_pass"), "quest_wave_set", "that needs the pass");
    achieved[index][prize.taken] = 1;
    set.Change()["achieved_milestones"] = std::move(achieved);
    game.Apply(prize.reason, List(List(set.definition, "milestones")[index], prize.rewards));
}

void TakeFinalReward(Game& game, const Value& params) {
    WaveSet set = RunningSet(game, params);
    game.Need(set.hasFinalReward(), "quest_wave_set", "that reward can't be taken");
    // This mark also keeps End from putting the reward into the letter.
    set.Change()["taken_final_reward"] = 1;
    game.Apply("quest_wave_set_final_reward", {set.definition.At("final_reward")});
    game.Happened("quest_wave_set_complete");
}

// The timers of a player may be a moment late, when another command has ended a wave or the set already. The answer
// then tells how it stands.
void TriggerEnd(Game& game, const Value& params) {
    WaveSet ended(game, Int(params, "quest_wave_set_id"));
    // Gives back the moment at which End ran. If that was 1000, begins_again is 87400, and a
    // trigger at 1030 is only 30 seconds late: it gets the record instead of a refusal.
    const double since = Real(ended.record().At("begins_again")) - pauseLength;
    if (!ended.runs() && game.now - since < justNow) {
        ended.Change();
        return;
    }
    WaveSet set = RunningSet(game, params);
    game.CheckDue(set.record(), "time_left");
    End(set);
}

void TriggerWave(Game& game, const Value& params) {
    WaveSet set = RunningSet(game, params);
    // Another command has already opened this wave; RunningSet has put the record into the answer.
    if (game.now - Real(set.record().At("next_wave_since")) < justNow) return;
    game.CheckDue(set.record(), "wave_time_left");
    OpenNextWave(set);
}
}  // namespace

void RunWaveSets(Game& game) {
    for (auto& definition : game.Table(block)) {
        WaveSet set(game, Int(definition, "id"));
        // Ending comes before the waves, so no wave is opened in a set whose time is up. A set
        // begun below goes on through the rest of the loop body at once.
        if (set.isOver("time_end")) End(set);
        if (!set.runs() && game.level() >= Int(definition, "level") &&
            Real(set.record().At("begins_again")) <= game.now)
            Begin(set);
        if (!set.runs()) continue;
        while (set.isOver("wave_time_end")) OpenNextWave(set);
        FollowResources(set);
    }
}

// True while a running set uses this resource as its pass and its record doesn't show the pass
// yet.
bool SellsWaveSetPass(const Game& game, int resource) {
    return std::ranges::any_of(game.Table(block), [&](const Value& definition) {
        auto* record = game.Look(block, Int(definition, "id"));
        return Int(definition, "premium_pass_resource_id") == resource && record && record->Find("time_end") &&
               !Int(*record, "premium_pass");
    });
}

static const CommandTable commands{{"quest-wave-set/take-milestone-reward", TakeMilestoneReward<freePrize>},
                                   {"quest-wave-set/take-milestone-premium-reward", TakeMilestoneReward<premiumPrize>},
                                   {"quest-wave-set/take-final-reward", TakeFinalReward},
                                   {"quest-wave-set/trigger", TriggerEnd},
                                   {"quest-wave-set/wave-trigger", TriggerWave}};
