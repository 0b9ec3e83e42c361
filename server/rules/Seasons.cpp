// Seasons: tasks bring points, points bring the levels of a pass, and at the end the points become coins.
// A season without dates begins when the player has its level, and again at his first visit after its end.
#include <algorithm>
#include <cmath>
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Ratings.h"
#include "server/rules/Rules.h"

namespace {
// IsDue, CanBegin and LimitPerks all allow for it. A countdown with 2 seconds or less left already
// counts as over.
constexpr double leeway = 2;  // the player's clock may be a little ahead

// One season of the player: its definition and its record.
struct Season {
    Season(Game& game, int id) : game(game), id(id), data(game.Find("seasons", id)) {}

    // Looked up again at each call, so it shows what Change has just written. It is none while the
    // player has no record of the season, which is how Start and SettleSeasons tell a new one.
    const Value& record() const { return game.state.At("seasons").At(std::to_string(id)); }
    Value& Change() const { return game.Change("seasons", id); }
    // The index isn't checked here: callers stay below slotCount() or test it first, as SkipRest
    // does.
    Value& Slot(int index) const { return Entries(Change(), "daily_task_slots")[static_cast<size_t>(index)]; }
    int slotCount() const { return static_cast<int>(List(record(), "daily_task_slots").size()); }
    bool runs() const { return game.Left(record(), "time_left") > 0; }
    bool hasPass() const { return Int(record(), "premium_pass"); }
    int pointResource() const { return Int(data, "point_resource_id"); }
    const Value& rating() const { return data.At("rating_reward_config"); }
    // Decides how the season ends: rated points are held until the rating delay is over, others
    // are converted at once.
    bool isRated() const {
        return Contains(List(game.Library().At("config").At("rating"), "resources"), pointResource());
    }
    int Daily(const char* setting) const { return Int(data.At("daily_tasks"), setting); }
    // The countdown is asked for as "..._left" but stored as "..._end", so erasing the "_end" key
    // stops it. Where Left gives 0 nothing is due, which keeps a stopped countdown from firing
    // again.
    bool IsDue(const Value& holder, const char* key) const {
        return game.Left(holder, key) > 0 && game.Left(holder, key) <= leeway;
    }

    Game& game;
    const int id;
    const Value& data;
};

// Empty when the player doesn't have the quest, so a task that was paid and removed counts as
// neither active nor completed.
std::string StateOf(const Game& game, int quest) {
    auto* record = game.Look("quests", quest);
    return record ? Text(*record, "state") : "";
}

// The levels

const Value* WrittenLevel(const Season& season, int level) {
    for (auto& record : season.game.Table("season_levels"))
        if (Int(record, "season_id") == season.id && Int(record, "level") == level) return &record;
    return nullptr;
}

// Counts up from level 1 and stops at the first gap: with levels 1, 2 and 4 written it gives 2.
int LastWrittenLevel(const Season& season) {
    int last = 0;
    while (WrittenLevel(season, last + 1)) ++last;
    return last;
}

// The total needed from zero, not the step from the level before. If level 10 is the last written
// one at 5000 points and a generated level takes 300, level 12 needs 5000 + 2 * 300 = 5600. The
// step is at least 1, so that the totals keep rising.
int64_t PointsFor(const Season& season, int level) {
    if (level == 0) return 0;
    if (auto* written = WrittenLevel(season, level)) return Int(*written, "points");
    const int last = LastWrittenLevel(season);
    return PointsFor(season, last) +
           int64_t{level - last} * std::max(1, Int(season.data.At("auto_generated_level"), "points"));
}

// Points are compared, not spent, and a level once reached is never lowered here. With levels at
// 100, 250 and 450 points, a player who holds 300 goes from 0 to 2 in one call, with an entry for
// each level so that each reward can be taken.
void RaiseLevel(const Season& season) {
    constexpr int highest = 1000;
    const int points = season.game.Amount(season.pointResource());
    for (int next = Int(season.record(), "level") + 1; next <= highest && PointsFor(season, next) <= points; ++next) {
        Value achieved;
        achieved["level"] = next;
        achieved["auto_generated"] = WrittenLevel(season, next) ? 0 : 1;
        achieved["taken_reward"] = 0;
        achieved["taken_premium_reward"] = 0;
        Value::List levels = List(season.record(), "achieved_levels");
        levels.push_back(std::move(achieved));
        season.Change()["achieved_levels"] = std::move(levels);
        season.Change()["level"] = next;
    }
}

// What the player can still take there. A level beyond the written ones gives one of its two rewards.
Value::List WaitingReward(const Season& season, const Value& achieved, bool premium) {
    // Empty means that nothing can be taken, whether it was taken before, the pass is missing or
    // the level has no such reward. The pass is asked for at each call, so buying it late also
    // opens the premium rewards of levels reached earlier.
    const Value* written = WrittenLevel(season, Int(achieved, "level"));
    const bool tookFree = Int(achieved, "taken_reward"), tookPremium = Int(achieved, "taken_premium_reward");
    const bool taken = written ? (premium ? tookPremium : tookFree) : tookFree || tookPremium;
    if (taken || (premium && !season.hasPass())) return {};
    return List(written ? *written : season.data.At("auto_generated_level"), premium ? "premium_rewards" : "rewards");
}

// The tasks

// The day's tasks take turns; one that is open or whose points wait is passed over.
void FillSlot(const Season& season, int index) {
    Game& game = season.game;
    std::vector<const Value*> tasks;
    for (auto& quest : game.Table("quests"))
        if (Text(quest, "type") == "season_daily_task" && Int(quest, "season_id") == season.id && Int(quest, "enabled"))
            tasks.push_back(&quest);
    // One round at most. The turn is kept in the season's record and shared by all slots, so each
    // slot goes on where the last one stopped: with 5 tasks, turn 7 tries the one at index 2.
    for (size_t tried = 0; tried < tasks.size(); ++tried) {
        const int turn = Int(season.record(), "task_turn");
        season.Change()["task_turn"] = turn + 1;
        const Value& task = *tasks[static_cast<size_t>(turn) % tasks.size()];
        // The slot's own old task is still in the player's quests here, so it can't be drawn again
        // at once. Removing it before the search would allow that.
        if (game.Look("quests", Int(task, "id"))) continue;
        BeginQuest(game, task);
        // Only an unfinished task is dropped. A completed one stays among the quests until PayTask
        // has given its points.
        if (const int before = Int(season.Slot(index), "quest_id"); StateOf(game, before) == "active")
            game.Remove("quests", before);
        season.Slot(index)["quest_id"] = Int(task, "id");
        return Erase(season.Slot(index), "time_end");
    }
    // No task was free. An empty slot rests and tries again later; one that still has a task keeps
    // it.
    if (!Int(season.Slot(index), "quest_id"))
        game.Start(season.Slot(index), "time_left", season.Daily("slot_cooldown"));
}

// Needs the season's record to be in place, as the slots are read from it. Resting slots are
// filled too, which ends their rest.
void BeginDay(const Season& season) {
    for (int index = 0; index < season.slotCount(); ++index) FillSlot(season, index);
    season.game.Start(season.Change(), "reset_time_left", season.game.LeftOfRound(season.Daily("reset_time")));
}

void RestFinishedSlots(const Season& season) {
    for (int index = 0; index < season.slotCount(); ++index) {
        const int quest = Int(List(season.record(), "daily_task_slots")[static_cast<size_t>(index)], "quest_id");
        // An empty slot is passed over, or its rest would start afresh with each call and never
        // end.
        if (!quest || StateOf(season.game, quest) == "active") continue;
        season.Slot(index)["quest_id"] = 0;
        season.game.Start(season.Slot(index), "time_left", season.Daily("slot_cooldown"));
    }
}

// `since` is when it should have opened.
void OpenStage(const Season& season, int index, double since) {
    Value::List stages = List(season.data, "global_tasks");
    // The index counts in this sorted order, and the sort is stable, so stages with equal
    // "sort_index" keep the same place from call to call.
    std::ranges::stable_sort(stages, {}, [](const Value& stage) { return Int(stage, "sort_index"); });
    if (index >= static_cast<int>(stages.size())) return;
    const Value& stage = stages[static_cast<size_t>(index)];
    for (auto& quest : List(stage, "global_task_ids")) BeginQuest(season.game, season.game.Find("quests", Int(quest)));
    Value open;
    open["stage_index"] = index;
    // Counted from the planned opening, not from now, so a late visit doesn't shift the later
    // stages. The last stage gets no end, which is what stops the loop in Advance.
    if (index + 1 < static_cast<int>(stages.size())) open["time_end"] = since + Int(stage, "time");
    season.Change()["global_task_stage"] = std::move(open);
}

// Ids of other seasons and tasks that aren't completed are passed over without an error, so
// callers can hand in whole lists.
void PayTask(const Season& season, int id) {
    Game& game = season.game;
    const Value& task = game.Find("quests", id);
    if (Int(task, "season_id") != season.id || StateOf(game, id) != "completed") return;
    const bool daily = Text(task, "type") == "season_daily_task";
    // With no fitting modifier the factor stays 1.
    double together = 0, best = 1;
    for (auto& [key, held] : game.All("modifiers")) {
        const Value& modifier = game.Find("modifiers", Int(held, "modifier_id"));
        const Value& attributes = modifier.At("attributes");
        if (Text(modifier, "type") != "season_task_points" || Int(attributes, "resource_id") != season.pointResource())
            continue;
        auto& kinds = List(attributes, "task_types");
        auto isThisKind = [&](const Value& kind) { return *kind.As<std::string>() == (daily ? "daily" : "global"); };
        // A modifier without "task_types" fits daily and global tasks alike.
        if (!kinds.empty() && std::ranges::none_of(kinds, isThisKind)) continue;
        const double factor = 1 + Real(attributes.At("bonus_percentage")) / 100;
        Text(modifier, "effect_mode") == "include" ? together += factor : best = std::max(best, factor);
    }
    for (auto& reward : List(task, "rewards")) {
        // Only the season's points get the bonus; other rewards are paid as written. Fractions are
        // cut off: 15 points with a single modifier of 25 percent give 18.75, so 18.
        const double factor = Int(reward, "resource_id") == season.pointResource() ? std::max(together, best) : 1;
        game.Apply("season_task", Int(reward, "resource_id"), static_cast<int>(Int(reward, "delta") * factor));
    }
    // Either way the task is no longer "completed" and can't be paid twice. A daily one is removed
    // entirely, because FillSlot passes over tasks that the player still has.
    if (daily) game.Remove("quests", id);
    else game.Change("quests", id)["state"] = "archived";
}

// Beginning and end

std::vector<int> QuestsOf(const Season& season) {
    // A list of its own, so callers may remove or change quests while they go through it. Quests
    // without a definition are left out.
    std::vector<int> quests = season.game.Ids("quests");
    std::erase_if(quests, [&](int id) {
        auto* quest = season.game.TryFind("quests", id);
        return !quest || Int(*quest, "season_id") != season.id;
    });
    return quests;
}

bool CanBegin(const Season& season) {
    const Game& game = season.game;
    const int start = Int(season.data, "start_time"), end = Int(season.data, "end_time");
    // An end of 0 means no end date. A season must have more than the leeway left, or it would be
    // due to end as soon as it began: with an end at 1000 it can still begin at 997, but not at
    // 998.
    return game.level() >= Int(season.data, "min_level") && start <= game.now && (!end || game.now + leeway < end);
}

void Begin(const Season& season) {
    Game& game = season.game;
    const int start = Int(season.data, "start_time"), end = Int(season.data, "end_time");
    Value record;
    record["id"] = season.id;
    record["is_new"] = 1;
    record["level"] = 0;
    record["achieved_levels"] = Value::List();
    Value::List slots(static_cast<size_t>(season.Daily("slot_count")));
    for (size_t index = 0; index < slots.size(); ++index) slots[index]["index"] = static_cast<int>(index);
    record["daily_task_slots"] = std::move(slots);
    game.Start(record, "time_left", end ? end - game.now : Int(season.data, "time"));
    // Must come before BeginDay and OpenStage, which both read and change the record through the
    // season.
    game.Add("seasons", std::move(record));
    BeginDay(season);
    // With a start date the stages follow the calendar, also for a player who joins late: the next
    // Advance opens those that should have come meanwhile.
    OpenStage(season, 0, start ? start : game.now);
    // the season is the news, not each of its tasks
    for (int quest : QuestsOf(season)) game.Change("quests", quest)["is_new"] = 0;
}

// In the player's inbox.
void Leave(const Season& season, Value::List rewards, Value entry = {}) {
    // Callers needn't check for an empty prize: it leaves no letter.
    if (rewards.empty()) return;
    entry["type"] = "season";
    entry["state"] = "new";
    entry["season_id"] = season.id;
    entry["resources"] = std::move(rewards);
    LeaveLetter(season.game, std::move(entry));
}

void ConvertPoints(const Season& season) {
    const int points = season.game.Amount(season.pointResource());
    const Value& rate = season.data.At("conversion");
    if (points == 0) return;
    // All points go at once, so a second call finds none and gives nothing. The gain is rounded
    // up: 7 points at 0.5 each bring 4.
    season.game.Apply("season_end", season.pointResource(), -points);
    Value gain;
    gain["resource_id"] = Int(rate, "resource_id");
    gain["delta"] = static_cast<int>(std::ceil(points * Real(rate.At("per_point"))));
    Value entry;
    entry["taken_resources"] = Value::List{season.pointResource()};
    if (Int(gain, "delta") > 0) Leave(season, Value::List{gain}, std::move(entry));
}

Value::List TakeForgottenRewards(const Season& season) {
    Value::List forgotten, levels = List(season.record(), "achieved_levels");
    for (Value& achieved : levels) {
        // Premium is asked for first because a generated level gives only one reward: the premium
        // one with the pass, the free one without it. A written level can give both. The marks are
        // set only afterwards, since WaitingReward goes by them.
        const Value::List premium = WaitingReward(season, achieved, true);
        std::ranges::copy(premium, std::back_inserter(forgotten));
        if (premium.empty() || !Int(achieved, "auto_generated"))
            std::ranges::copy(WaitingReward(season, achieved, false), std::back_inserter(forgotten));
        achieved["taken_reward"] = 1;
        achieved["taken_premium_reward"] = season.hasPass() ? 1 : 0;
    }
    season.Change()["achieved_levels"] = std::move(levels);
    return forgotten;
}

void Rank(const Season& season) {
    // The record is changed only when the place differs.
    if (const int place = SeasonRank(season.game, season.id); place != Int(season.record(), "ranking"))
        season.Change()["ranking"] = place;
}

void EndRating(const Season& season) {
    Value entry;
    entry["caption"] = Text(season.rating(), "inbox_caption");
    entry["message"] = Text(season.rating(), "inbox_message");
    const Value::List& prize = RewardsOfRank(List(season.rating(), "awards"), Int(season.record(), "ranking"));
    // Has to be read before ConvertPoints, which takes the points away. Without points there is no
    // prize, whatever the rank.
    const bool hasPoints = season.game.Amount(season.pointResource()) > 0;
    ConvertPoints(season);
    if (hasPoints) Leave(season, prize, std::move(entry));
    // Stops the delay, so that it isn't due again and ResumeSeasons can see that the season is
    // wholly over.
    Erase(season.Change(), "rating_delay_time_end");
}

// The perks of the pass end with it. Those whose time is up are left to their own countdowns.
void LimitPerks(const Season& season) {
    Game& game = season.game;
    const double left = game.Left(season.record(), "time_left");
    for (int id : game.Ids("modifiers")) {
        const Value& modifier = *game.Look("modifiers", id);
        auto* perk = game.TryFind("resources", Int(modifier, "resource_id"));
        // Perks that end with the season or sooner are left alone, so repeated calls don't restart
        // their countdowns. With 100 seconds of season left, a perk of 500 is cut to 100 and then
        // passed over.
        if (!perk || Int(*perk, "season_id") != season.id || game.Left(modifier, "time_left") <= left + leeway)
            continue;
        season.runs() ? game.Start(game.Change("modifiers", id), "time_left", left) : EndModifier(game, id);
    }
}

// Nothing that the player has earned is lost: it waits in his inbox.
void End(const Season& season) {
    // The order matters: completed tasks bring their points first, then those points raise the
    // level, and only then are the untaken rewards gathered. The conversion comes after that,
    // since it removes the points that levels are reckoned from.
    for (int quest : QuestsOf(season)) PayTask(season, quest);
    RaiseLevel(season);
    for (int quest : QuestsOf(season)) season.game.Remove("quests", quest);
    const Value::List forgotten = TakeForgottenRewards(season);
    if (season.isRated()) {  // the points stay until they are counted
        // The delay runs from the real end. If the season ended at 1000 with a delay of 600, a
        // player who returns at 5000 gets 1600, not 5600. When a season is stopped early, now is
        // the smaller value and counts instead.
        const double end = std::min(season.game.now, Real(season.record().At("time_end")));
        season.Change()["rating_delay_time_end"] = end + Int(season.rating(), "delay_time");
        season.Change()["final_points"] = season.game.Amount(season.pointResource());
        Erase(season.Change(), "time_end");
        Rank(season);
        if (season.IsDue(season.record(), "rating_delay_time_left")) EndRating(season);
    } else {
        ConvertPoints(season);
    }
    Leave(season, forgotten);  // behind the letter that says that the season is over
    season.game.Happened("season_end");
    // Without "time_end" the season no longer runs, and without slots there is nothing to fill.
    // The rest of the record stays, which keeps SettleSeasons from beginning the season again.
    for (auto* key : {"time_end", "reset_time_end", "daily_task_slots", "global_task_stage"})
        Erase(season.Change(), key);
    // Comes after "time_end" is erased: only then does it end the perks instead of shortening
    // them.
    LimitPerks(season);
}

// All whose time has come, whichever of the player's countdowns has asked.
void Advance(const Season& season) {
    // The end goes first, since the slots and stages below are gone after it. The new day comes
    // before the single slots, because it fills them all and clears their rests, so none is filled
    // twice.
    if (season.IsDue(season.record(), "time_left")) End(season);
    if (season.IsDue(season.record(), "rating_delay_time_left")) EndRating(season);
    if (!season.runs()) return;
    if (season.IsDue(season.record(), "reset_time_left")) BeginDay(season);
    for (int index = 0; index < season.slotCount(); ++index)
        if (season.IsDue(season.Slot(index), "time_left")) FillSlot(season, index);
    // Catches up stage by stage. If stages last 100 seconds from 1000 on, a visit at 1250 opens
    // the second as of 1100 and the third as of 1200, and the tasks of each are begun.
    while (season.IsDue(season.record().At("global_task_stage"), "time_left")) {
        // A copy, because OpenStage replaces the stage in the record.
        const Value stage = season.record().At("global_task_stage");
        OpenStage(season, Int(stage, "stage_index") + 1, Real(stage.At("time_end")));
    }
}

// Commands. Each answers with the season's record, also when it is refused: that frees the season.

Season Asked(Game& game, const Value& params) {
    const Season season(game, Int(params, "season_id"));
    // Called only for its effect on the answer; the result isn't needed.
    season.Change();
    return season;
}

Season Running(Game& game, const Value& params) {
    // The record is marked through Asked before the check, so a refusal carries it too.
    const Season season = Asked(game, params);
    game.Need(season.runs(), "season", "the season is over");
    return season;
}

void Start(Game& game, const Value& params) {
    const Season season(game, Int(params, "season_id"));
    game.Need(CanBegin(season), "season", "the season isn't open");
    // Starting a season that the player already has is no error; he just gets its record.
    if (season.record().isNone()) Begin(season);
    season.Change();
}

void Trigger(Game& game, const Value& params) { Advance(Asked(game, params)); }
void See(Game& game, const Value& params) { Asked(game, params).Change()["is_new"] = 0; }

void SeeTasks(Game& game, const Value& params) {
    for (auto& id : List(params, "quest_ids"))
        if (game.Look("quests", Int(id))) game.Change("quests", Int(id))["is_new"] = 0;
}

void TakeTaskRewards(Game& game, const Value& params) {
    const Season season = Running(game, params);
    // An id given twice is paid once, as the first payment takes the task out of the completed
    // state. The level isn't raised here but by the next RaiseLevel.
    for (auto& id : List(params, "quest_ids")) PayTask(season, Int(id));
}

template<bool premium>
void TakeLevelReward(Game& game, const Value& params) {
    const Season season = Running(game, params);
    // These are the record's own entries, so the mark set below needs no writing back.
    const auto levels = Entries(season.Change(), "achieved_levels");
    auto achieved =
        std::ranges::find(levels, IntParam(params, "level"), [](const Value& one) { return Int(one, "level"); });
    game.Need(achieved != levels.end(), "season", "that level isn't reached");
    // Fetched before the mark is set, as it would be empty afterwards. On a generated level either
    // mark uses up both rewards.
    const Value::List reward = WaitingReward(season, *achieved, premium);
    game.Need(!reward.empty(), "season", "there is nothing to take");
    (*achieved)[premium ? "taken_premium_reward" : "taken_reward"] = 1;
    game.Apply("season_level_reward", reward);
}

// Gives points, not the level itself, which RaiseLevel then adds with its entry. A player at level
// 3 with 380 points, where level 4 needs 450, gets 70.
void AddLevel(const Season& season) {
    const int64_t missing =
        PointsFor(season, Int(season.record(), "level") + 1) - season.game.Amount(season.pointResource());
    season.game.Apply("season_level_skip", season.pointResource(), static_cast<int>(missing));
}

void SkipLevel(Game& game, const Value& params) {
    const Season season = Running(game, params);
    const Value& config = season.data.At("skip_config");
    const int level = Int(season.record(), "level"), skipped = Int(season.record(), "skip_count");
    const bool allowed =
        level >= Int(config, "level") && level < LastWrittenLevel(season) && skipped < Int(config, "count");
    game.Need(allowed, "season", "no level can be skipped");
    season.Change()["skip_count"] = skipped + 1;
    game.Apply("season_skip_costs", List(config, "costs"));
    AddLevel(season);
}

void SkipRest(Game& game, const Value& params) {
    const Season season = Running(game, params);
    const int index = IntParam(params, "slot_index");
    // The range is tested first because Slot doesn't do it.
    game.Need(index >= 0 && index < season.slotCount() && game.Left(season.Slot(index), "time_left") > 0, "season",
              "no slot rests there");
    // Has to be paid before FillSlot, which erases the time that the price is made from.
    game.PaySkip(game.Left(season.Slot(index), "time_left"));
    FillSlot(season, index);
}

// For testers

void SkipTask(Game& game, const Value& params) {
    const int id = Int(params, "quest_id");
    game.Need(Text(game.Change("quests", id), "state") == "active", "quest", "that task isn't open");
    // The points aren't paid here: the task still has to be taken like one that was played.
    game.Change("quests", id)["state"] = "completed";
}
}  // namespace

void ResumeSeasons(Game& game) {
    for (int id : game.Ids("seasons")) {
        if (!game.TryFind("seasons", id)) continue;
        const Season season(game, id);
        // Comes first, so that a season that ran out meanwhile is closed before the next line asks
        // whether it is over.
        Advance(season);
        const bool over = !season.runs() && game.Left(season.record(), "rating_delay_time_left") == 0;
        // A season with an end date isn't begun again, even if its time is over.
        if (over && !Int(season.data, "end_time") && CanBegin(season)) Begin(season);
    }
}

void SettleSeasons(Game& game) {
    // Goes through the definitions, not the player's records, so that seasons new to him can
    // begin. Ending them is left to Advance.
    for (auto& data : game.Table("seasons")) {
        const Season season(game, Int(data, "id"));
        if (season.record().isNone() && CanBegin(season)) Begin(season);
        if (!season.runs()) continue;
        RestFinishedSlots(season);
        RaiseLevel(season);
        if (season.isRated()) Rank(season);
        // Also catches perks gained since the last call that would outlast the season.
        LimitPerks(season);
    }
}

void NeedSeason(const Game& game, const Value& record) {
    const int id = Int(record, "season_id");
    // A record that belongs to no season is open to all.
    if (!id) return;
    auto* season = game.Look("seasons", id);
    game.Need(season && game.Left(*season, "time_left") > 0, "season", "its season doesn't run");
    // A record for stage 2 is refused while stage 1 is open, and stays open once stage 2 has come.
    game.Need(Int(season->At("global_task_stage"), "stage_index") >= Int(record, "season_stage_index"), "season",
              "that comes later");
}

void SellSeasonPass(Game& game, const Value& product) {
    const Season season = Running(game, product.At("attributes"));
    game.Need(!season.hasPass(), "season", "the player has the pass already");
    season.Change()["premium_pass"] = 1;
}

// The five triggers share one handler, since Advance looks at all countdowns itself and doesn't
// need to know which one the player's game saw run out.
static const CommandTable commands{
    {"developer/quest-skip", SkipTask},
    {"developer/season-level-skip", [](Game& game, const Value& params) { AddLevel(Running(game, params)); }},
    {"developer/season-reset-timer-skip", [](Game& game, const Value& params) { BeginDay(Running(game, params)); }},
    {"developer/season-stop", [](Game& game, const Value& params) { End(Running(game, params)); }},
    {"season/start", Start},
    {"season/take", See},
    {"season/take-quests", SeeTasks},
    {"season/take-tasks-rewards", TakeTaskRewards},
    {"season/take-level-up-reward", TakeLevelReward<false>},
    {"season/take-level-up-premium-reward", TakeLevelReward<true>},
    {"season/skip-level", SkipLevel},
    {"season/skip-daily-task-slot-timer", SkipRest},
    {"season/trigger", Trigger},
    {"season/trigger-daily-task-slot", Trigger},
    {"season/trigger-delay-rating-timer", Trigger},
    {"season/trigger-global-task-stage", Trigger},
    {"season/trigger-reset-timer", Trigger}};
