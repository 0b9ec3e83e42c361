/*
 * Leads the player through a cycle of daily quest sets, kept in the single "daily_task" block.
 * EndDailyTask drives it: it begins the first day if there is no block, does nothing while time is
 * left, and after that goes on to the next day, grants a second period or starts over. BeginDay
 * fills the block from the quest table, and IsDone judges it by the states of its quests. The
 * reward of a finished day is paid by TakeReward on request, or else sent by letter when the day
 * ends.
 */
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// A few small quests a day, for five days in a row: those whose sort_major_index is the day. What is left undone can be
// made up for on the next day; after that the days begin anew.

namespace {
constexpr int days = 5, dayLength = 24 * 60 * 60;

const Value& Settings(const Game& game) { return game.Library().At("config").At("daily_task"); }

void BeginDay(Game& game, int day) {
    Value::List tasks;
    for (auto& quest : game.Table("quests")) {
        const int id = Int(quest, "id");
        if (Text(quest, "type") != "daily_task" || Int(quest, "enabled") != 1 ||
            Int(quest, "sort_major_index") != day || Int(quest, "level") > game.level())
            continue;
        // A record left from an earlier cycle goes first, so the quest begins anew.
        if (game.Look("quests", id)) game.Remove("quests", id);
        BeginQuest(game, quest);
        tasks.push_back(id);
    }
    // A day without quests isn't written, since IsDone holds for an empty list and would take it
    // for finished.
    if (tasks.empty()) return;
    Value task;
    task["day"] = day;
    auto& rewards = List(Settings(game), "day_rewards");
    // Days count from 1 and the list from 0, so day 3 takes entry 2. A day beyond the list has an
    // empty reward, which TakeReward refuses.
    task["day_reward"] = static_cast<size_t>(day) <= rewards.size()
                             ? List(rewards[static_cast<size_t>(day - 1)], "costs")
                             : Value::List();
    task["failed"] = 0;
    task["quest_ids"] = std::move(tasks);
    game.Start(task, "time_left", game.LeftOfRound(dayLength));
    game.state["daily_task"] = std::move(task);
    game.ChangeBlock("daily_task");
}

// Only a quest that is still there and active holds the day up; one whose record is gone counts as
// done.
bool IsDone(const Game& game, const Value& task) {
    auto& quests = List(task, "quest_ids");
    return std::none_of(quests.begin(), quests.end(), [&](const Value& id) {
        auto* quest = game.Look("quests", Int(id));
        return quest && Text(*quest, "state") == "active";
    });
}

void TakeReward(Game& game, const Value&) {
    const Value& task = game.state["daily_task"];
    // The reward is copied and the day read before the first Apply, because the reference to the
    // task may not outlive it.
    const Value::List reward = List(task, "day_reward");
    const bool last = Int(task, "day") == days;
    game.Need(!reward.empty() && IsDone(game, task), "daily_task", "the day isn't done, or its reward was taken");
    game.Apply("daily_task_day", reward);  // a first perk adds a block, which moves the others
    if (last) game.Apply("daily_task_rewards", List(Settings(game), "rewards"));
    // The empty list marks the day as paid, for a second request as well as for the letter in
    // EndDailyTask.
    game.state["daily_task"]["day_reward"] = Value::List();
    game.ChangeBlock("daily_task");
}
}  // namespace

void EndDailyTask(Game& game) {
    const Value& task = game.state.At("daily_task");
    if (task.isNone()) return BeginDay(game, 1);
    if (game.Left(task, "time_left") > 2) return;
    BringStocks(game);
    if (IsDone(game, task)) {
        const int day = Int(task, "day");
        if (Value::List reward = List(task, "day_reward"); !reward.empty()) {
            if (day == days) std::ranges::copy(List(Settings(game), "rewards"), std::back_inserter(reward));
            LeaveLetter(game, "inbox_resource", "unlocker_letter_caption", "unlocker_letter_message", reward);
        }
        // The remainder closes the circle: 3 % 5 + 1 is 4, and 5 % 5 + 1 is 1.
        return BeginDay(game, day % days + 1);
    }
    // The first miss sets this mark and gives the same quests one more period; the second leads
    // back to day 1.
    if (Int(task, "failed")) return BeginDay(game, 1);
    game.state["daily_task"]["failed"] = 1;
    game.Start(game.state["daily_task"], "time_left", game.LeftOfRound(dayLength));
    game.ChangeBlock("daily_task");
}

static const CommandTable commands{{"daily-task/take-reward", TakeReward},
                                   {"daily-task/trigger", [](Game& game, const Value&) {
                                        EndDailyTask(game);
                                        game.ChangeBlock("daily_task");
                                    }}};
