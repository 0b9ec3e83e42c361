/*
 * Gives out the rewards for returning and for staying, each with its own timer and a record of
 * what was taken. The calendar moves on by a day with each bonus collected, and playtime rewards
 * run in cycles of milestones, with uncollected ones sent to the inbox at the end. The wheel and
 * the cinema are objects whose hooks prepare a new round when their timer runs out. Their random
 * prizes are drawn and stored beforehand, so the later command pays what the record already holds.
 */
#include <cmath>
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// Presents for coming back: a calendar of days, rewards for playing on, the wheel of fortune and the cinema.

namespace {
// In seconds; also the length of a cycle whose data gives none.
constexpr int dayLength = 24 * 60 * 60;

// Any index outside the list gives null, so callers may ask for the one before the first or after
// the last.
const Value* At(const Value::List& list, int index) {
    return index >= 0 && static_cast<size_t>(index) < list.size() ? &list[static_cast<size_t>(index)] : nullptr;
}

// ---- The calendar ----

const Value* DayOf(const Game& game, int day) {
    for (auto& one : game.Table("daily_bonuses"))
        if (Int(one, "day") == day) return &one;
    return nullptr;
}

void DoubleDailyBonus(Game& game, const Value& params) {
    Value& own = game.state["own"];
    // TakeDailyBonus leaves the day here. The key is erased before the payment, so each bonus can
    // be doubled once.
    const Value* day = DayOf(game, Int(own, "bonus_to_double"));
    game.Need(day && IntParam(params, "day_offset") == 1, "daily_bonus", "there is nothing to double");
    Erase(own, "bonus_to_double");
    game.Apply("daily_bonus_ads", Int(*day, "resource_id"), Int(*day, "delta"));
}

// ---- Rewards for playing on ----

const Value::List& MilestonesOf(const Game& game, const Value& reward) {
    static const Value::List none;
    // The scale is found by its "index" field, not by its place in the list.
    for (auto& scale : List(game.Find("playtime_rewards", Int(reward, "id")), "reward_scales"))
        if (Int(scale, "index") == Int(reward, "reward_scale_index")) return List(scale, "milestones");
    return none;
}

void NextMilestone(Game& game, Value& reward, double from) {
    auto& milestones = MilestonesOf(game, reward);
    // The number reached is also the position of the next one, so achieved_milestones must be up
    // to date before this is called.
    const auto reached = static_cast<int>(List(reward, "achieved_milestones").size());
    const Value *next = At(milestones, reached), *last = At(milestones, reached - 1);
    // Erased first, so that after the last milestone no timer is left.
    Erase(reward, "active_milestone_time_end");
    if (!next) return;
    reward["active_milestone_playtime"] = Int(*next, "playtime");
    // Playtimes are counted from the start of the cycle, so the wait is the difference: milestones
    // at 600 and 1500 give 600 seconds, then 900.
    reward["active_milestone_time_end"] = from + Int(*next, "playtime") - (last ? Int(*last, "playtime") : 0);
}

int CyclesDone(const Game& game, int id) { return Int(game.state.At("own").At("playtime_cycles"), std::to_string(id)); }

// Without a count it goes on for ever.
bool HasCycleLeft(const Game& game, const Value& data) {
    const int count = Int(data, "iteration_count");
    // With a count of 3, cycles done 0, 1 and 2 still allow another, and 3 doesn't.
    return count <= 0 || CyclesDone(game, Int(data, "id")) < count;
}

// The scales take turns.
void BeginCycle(Game& game, Value& reward) {
    auto& scales = List(game.Find("playtime_rewards", Int(reward, "id")), "reward_scales");
    const auto cycle = static_cast<size_t>(CyclesDone(game, Int(reward, "id")));
    // With 3 scales and 4 cycles done, 4 % 3 = 1 picks the second. An empty list is caught first,
    // as the remainder by zero is undefined.
    reward["reward_scale_index"] = scales.empty() ? 0 : Int(scales[cycle % scales.size()], "index");
    // Emptied before NextMilestone, which would otherwise count the milestones of the last cycle.
    reward["achieved_milestones"] = Value::List();
    game.Start(reward, "time_left", Int(game.Find("playtime_rewards", Int(reward, "id")), "cycle_time", dayLength));
    NextMilestone(game, reward, game.now);
}

void ReachMilestone(Game& game, const Value& params) {
    Value& reward = game.Change("playtime_rewards", Int(params, "id"));
    game.CheckDue(reward, "active_milestone_time_left");
    // The list is copied, extended and put back; NextMilestone then reads the new length from the
    // record.
    Value::List reached = List(reward, "achieved_milestones");
    Value& one = reached.emplace_back();
    one["index"] = static_cast<int>(reached.size()) - 1;
    one["taken_reward"] = 0;
    reward["achieved_milestones"] = std::move(reached);
    // Counts from now, so a milestone reported late pushes the next one back.
    NextMilestone(game, reward, game.now);
}

void TakeMilestone(Game& game, const Value& params) {
    Value& reward = game.Change("playtime_rewards", Int(params, "id"));
    Value::List reached = List(reward, "achieved_milestones");
    const int index = IntParam(params, "milestone_index");
    // The index is the position in the reached list, which is the position among the milestones
    // too, as they are reached in order.
    game.Need(At(reached, index) && Int(reached[static_cast<size_t>(index)], "taken_reward") == 0, "playtime",
              "that isn't there to take");
    // Marked and stored before the payment, so that it can't be taken twice, and EndCycle leaves
    // it out of the letter.
    reached[static_cast<size_t>(index)]["taken_reward"] = 1;
    reward["achieved_milestones"] = std::move(reached);
    if (const Value* milestone = At(MilestonesOf(game, reward), index))
        game.Apply("playtime_reward_milestone_get_reward", Value::List{milestone->At("reward")});
}

// What was reached and not taken is the player's all the same: it goes to the inbox.
void EndCycle(Game& game, int id) {
    Value& reward = game.Change("playtime_rewards", id);
    // Collected before BeginCycle, which empties the list and may choose another scale.
    Value::List left;
    for (auto& reached : List(reward, "achieved_milestones"))
        if (const Value* milestone = At(MilestonesOf(game, reward), Int(reached, "index"));
            milestone && Int(reached, "taken_reward") == 0)
            left.push_back(milestone->At("reward"));
    const Value& data = game.Find("playtime_rewards", id);
    const int done = CyclesDone(game, id) + 1;
    // Raised before HasCycleLeft and BeginCycle, which both read it: the one to see whether to
    // stop, the other to choose the scale.
    game.state["own"]["playtime_cycles"][std::to_string(id)] = done;
    if (HasCycleLeft(game, data)) BeginCycle(game, game.Change("playtime_rewards", id));
    else game.Remove("playtime_rewards", id);
    LeaveLetter(game, "inbox_resource", Text(data, "inbox_reward_caption_alias"),
                Text(data, "inbox_reward_message_alias"), std::move(left));
}

// ---- The wheel ----

void NextStop(Game& game, Value& wheel, const Value& attributes) {
    const size_t sectors = List(attributes, "rewards").size();
    // Decides where the next spin will stop. The bounds are inclusive, hence the - 1, which would
    // wrap round to a huge number without sectors.
    wheel["reward_index"] =
        sectors ? static_cast<int>(std::uniform_int_distribution<size_t>(0, sectors - 1)(game.random)) : 0;
}

void NewWheel(Game& game, const Value& attributes, Value& object) {
    Value& wheel = object["fortune_wheel"];
    wheel["payed_count"] = wheel["star_count"] = 0;
    // -1 means that no free retry is waiting.
    wheel["prev_reward_index"] = -1;
    NextStop(game, wheel, attributes);
}

Value& PartOf(Game& game, int id, const char* type) {
    Value& object = game.Change("objects", id);
    // The type is also the key of the object's own part, so one name serves for the check and the
    // lookup.
    game.Need(Text(object, "type") == type, "object", "that is another thing");
    return object[type];
}

void SpinWheel(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    Value& wheel = PartOf(game, id, "fortune_wheel");
    const Value& attributes = AttributesOf(game, *game.Look("objects", id));
    auto& prices = List(attributes, "spin_costs");
    // After a "retry" sector this index isn't -1, and the spin is neither paid for nor counted.
    if (Int(wheel, "prev_reward_index") == -1) {
        const int spins = Int(wheel, "payed_count");
        // Prices go by the number of spins already counted. Past the end of the list the wheel
        // rests until WakeWheel resets the count.
        const Value* price = At(prices, spins);
        game.Need(price, "wheel", "the wheel rests");
        // A price that isn't a map makes the spin free, but it still counts.
        if (price->As<Value::Map>()) game.Apply("fortune_wheel_spin", Value::List{*price});
        wheel["payed_count"] = spins + 1;
    }
    game.Happened("fortune_wheel_spin", "object_ids", Int(*game.Look("objects", id), "object_id"));
    // Uses up the retry; only landing on "retry" again sets it anew.
    wheel["prev_reward_index"] = -1;
    const int stop = Int(wheel, "reward_index");
    const Value* sector = At(List(attributes, "rewards"), stop);
    game.Need(sector, "wheel", "the wheel has no such sector");
    const std::string type = Text(*sector, "type");
    if (type == "resource") game.Apply("fortune_wheel", Int(*sector, "resource_id"), Int(*sector, "delta"));
    if (type == "retry") wheel["prev_reward_index"] = stop;
    if (type == "star") {
        auto& extras = List(attributes, "extra_rewards");
        const int stars = Int(wheel, "star_count") + 1;
        // Stars count from 1 and the list from 0. With 3 extras the third star pays extras[2] and
        // the jackpot as well, and the count goes back to 0.
        if (const Value* extra = At(extras, stars - 1)) game.Apply("fortune_wheel_star", Value::List{*extra});
        const bool all = static_cast<size_t>(stars) >= extras.size();
        if (all) game.Apply("fortune_wheel_jackpot", Value::List{attributes.At("jackpot")});
        wheel["star_count"] = all ? 0 : stars;
    }
    // Comes after the prize is paid, since it overwrites the stop that was just used.
    NextStop(game, wheel, attributes);
    // The rest begins when the priced spins are used up. If the last of them lands on "retry" it
    // waits, and the free spin that follows starts it.
    if (static_cast<size_t>(Int(wheel, "payed_count")) >= prices.size() && type != "retry")
        game.Start(wheel, "time_left", Int(attributes, "cycle_time", dayLength));
}

// The stars aren't reset, so they add up over several rounds.
void WakeWheel(Value& wheel) {
    Erase(wheel, "time_end");
    wheel["payed_count"] = 0;
}

// ---- The cinema ----

// The last of them whose level the player has reached.
const Value::List& RowOf(const Game& game, const Value& attributes, const char* key) {
    const Value::List* row = nullptr;
    for (auto& [level, rewards] : Map(attributes, key))
        if (Int(Value(level)) <= game.level()) row = rewards.As<Value::List>();
    static const Value::List none;
    // A player below the lowest level gets an empty row.
    return row ? *row : none;
}

void NewRow(Game& game, const Value& attributes, Value& object) {
    Value& cinema = object["reward_ads"];
    Value::List rewards, extras;
    for (auto& reward : RowOf(game, attributes, "rewards")) {
        Value& one = rewards.emplace_back();
        one["index"] = static_cast<int>(rewards.size()) - 1;
        // 0 is a film not yet watched, 1 one whose reward was taken.
        one["status"] = 0;
        // A reward with several choices gets one drawn now; only its index is stored, and
        // VideoReward looks up the rest. A reward without choices keeps no set.
        const size_t choices = List(reward, "rewards_set").size();
        if (!choices) continue;
        Value chosen;
        chosen["index"] = static_cast<int>(std::uniform_int_distribution<size_t>(0, choices - 1)(game.random));
        chosen["status"] = 1;
        one["rewards_set"] = Value::List{chosen};
    }
    for (auto& extra : RowOf(game, attributes, "extra_reward")) {
        Value& one = extras.emplace_back();
        one["index"] = Int(extra, "index");
        one["status"] = 1;
    }
    cinema["rewards"] = std::move(rewards);
    cinema["extra_reward"]["rewards_set"] = std::move(extras);
    // Both timers go, so that the first film of the new row can be watched at once.
    Erase(cinema, "time_end");
    Erase(cinema, "ads_time");
}

Value VideoReward(const Game& game, const Value& data, const Value& record) {
    const Value* chosen = At(List(record, "rewards_set"), 0);
    const Value* reward = chosen ? At(List(data, "rewards_set"), Int(*chosen, "index")) : nullptr;
    // The drawn choice is paid as it stands; only a reward without one grows with the level.
    if (reward) return *reward;
    Value cost;
    const int delta = Int(data, "delta");
    cost["resource_id"] = Int(data, "resource_id");
    // With a delta of 10, a multiplier of 0.25, base level 4 and player level 7: 10 + 0.25 * 10 *
    // 3 = 17.5, rounded down to 17.
    cost["delta"] = static_cast<int>(std::floor(delta + Real(data.At("level_multiplier")) * delta *
                                                            (game.level() - Int(data, "base_player_level"))));
    return cost;
}

void TakeVideoReward(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), index = IntParam(params, "index");
    Value& cinema = PartOf(game, id, "reward_ads");
    const Value& attributes = AttributesOf(game, *game.Look("objects", id));
    // A copy: record and before point into it, so it must not grow or be moved away while they are
    // in use.
    Value::List rewards = List(cinema, "rewards");
    const Value *record = At(rewards, index), *before = At(rewards, index - 1),
                *data = At(RowOf(game, attributes, "rewards"), index);
    // The films go in order, each paid once: this one must be untaken and the one before it taken.
    // The first has none before it.
    game.Need(record && data && Int(*record, "status") == 0 && (!before || Int(*before, "status") == 1), "cinema",
              "that video's turn hasn't come");
    // The 2 seconds allow for a request that comes slightly early. Without an ads_time there is no
    // wait.
    game.Need(Real(cinema.At("ads_time")) <= game.now + 2, "cinema", "the next film begins later");
    game.Apply("reward_ads", Value::List{VideoReward(game, *data, *record)});
    rewards[static_cast<size_t>(index)]["status"] = 1;
    const bool last = static_cast<size_t>(index) + 1 == rewards.size();
    cinema["rewards"] = std::move(rewards);
    if (!last) {
        // Between films there is only this pause; the long timer starts after the last one.
        cinema["ads_time"] = static_cast<int64_t>(game.now) + Int(attributes, "ads_time");
        return;
    }
    game.Apply("extra_reward_ads", RowOf(game, attributes, "extra_reward"));
    Erase(cinema, "ads_time");
    // When this ends, the object's end hook calls NewRow, which draws a fresh row.
    game.Start(cinema, "time_left", Int(attributes, "cycle_time", dayLength));
}
}  // namespace

void TakeDailyBonus(Game& game, int wanted) {
    Value& bonus = game.state["daily_bonus"];
    const int today = Int(bonus, "current_day", 1);
    game.ChangeBlock("daily_bonus");
    const Value* day = DayOf(game, today);
    // The wanted day must be the current one, so a request sent again after the day has moved on
    // is refused.
    game.Need(day && wanted == today && game.level() >= game.Config("daily_bonus", "min_level") &&
                  game.Left(bonus, "time_left") <= 2,
              "daily_bonus", "that day hasn't come");
    const double ahead = game.Left(bonus, "time_left") + 0.1;  // nearly nothing when it has waited for the player
    game.Apply("daily_bonus", Int(*day, "resource_id"), Int(*day, "delta"));
    // The calendar ends at the first day missing from the table: with 7 days, day 7 also pays the
    // extra reward and the next is day 1.
    const bool last = !DayOf(game, today + 1);
    if (last)
        game.Apply("daily_bonus_extra_reward", List(game.Library().At("config").At("daily_bonus"), "bonus_costs"));
    Value& next = game.state["daily_bonus"];  // a first perk adds a block, which moves the others
    next["current_day"] = last ? 1 : today + 1;
    game.Start(next, "time_left", game.LeftOfRound(dayLength, ahead));
    // Overwrites an earlier day that wasn't doubled, so only the latest bonus can be.
    game.state["own"]["bonus_to_double"] = today;
}

// The time away from the game doesn't count.
void ResumePlaytime(Game& game) {
    Value& bonus = game.state["daily_bonus"];
    if (!bonus.As<Value::Map>()) bonus["current_day"] = 1;
    if (game.Left(bonus, "time_left") < 1) Erase(bonus, "time_end");  // ready from the start, it greets the player
    // Without a last_seen no time counts as away.
    const double away = game.now - Real(game.state.At("own").At("last_seen"), game.now);
    for (int id : game.Ids("playtime_rewards")) {
        Value& reward = game.Change("playtime_rewards", id);
        if (auto* end = reward.Find("active_milestone_time_end"))
            reward["active_milestone_time_end"] = Real(*end) + away;
        // The cycle's own end isn't shifted, so it runs on in real time and may pass while the
        // player is away.
        if (Real(reward.At("time_end")) <= game.now) EndCycle(game, id);
    }
}

void CountPlaytime(Game& game) {
    // One playtime reward runs at a time: the first in the table that suits the level and has
    // cycles left.
    if (game.All("playtime_rewards").empty())
        for (auto& data : game.Table("playtime_rewards")) {
            if (Int(data, "level") > game.level() || !HasCycleLeft(game, data)) continue;
            Value reward;
            reward["id"] = Int(data, "id");
            // Fills the record while it is still a local value; it joins the state only when
            // complete.
            BeginCycle(game, reward);
            game.Add("playtime_rewards", std::move(reward));
            break;
        }
    // ResumePlaytime measures the absence from this moment, so it has to be refreshed during play.
    if (!game.All("playtime_rewards").empty()) game.state["own"]["last_seen"] = game.now;
}

// When the timer ends the wheel keeps its stars and next stop, while the cinema gets an entirely
// new row.
static const ObjectKinds kinds{
    {.type = "fortune_wheel",
     .begin = NewWheel,
     .end = [](Game& game, int id) { WakeWheel(game.Change("objects", id)["fortune_wheel"]); }},
    {.type = "reward_ads", .begin = NewRow, .end = [](Game& game, int id) {
         Value& object = game.Change("objects", id);
         NewRow(game, AttributesOf(game, object), object);
     }}};

static const CommandTable commands{{"daily-bonus/take-reward-ads", DoubleDailyBonus},
                                   {"playtime-reward/get-milestone-reward", TakeMilestone},
                                   {"playtime-reward/milestone-trigger", ReachMilestone},
                                   {"playtime-reward/trigger",
                                    [](Game& game, const Value& params) {
                                        // The cycle's timer is checked before EndCycle, which
                                        // would otherwise close a running cycle and count it as
                                        // done.
                                        game.CheckDue(game.Change("playtime_rewards", Int(params, "id")), "time_left");
                                        EndCycle(game, Int(params, "id"));
                                    }},
                                   {"reward-ads/get-reward", TakeVideoReward},
                                   {"wheel-skip-cooldown", SkipObjectTime},
                                   {"wheel-spin", SpinWheel}};
