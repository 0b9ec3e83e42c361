/*
 * Leads the player through a chain of quests to a goal quest, adds up the goal's progress as
 * points, and can wipe them all for a new start. The chain isn't stored but rebuilt from its last
 * quest by parent ids.
 */
#include "server/rules/Qualification.h"
#include <algorithm>
#include "server/Game.h"
#include "server/rules/Rules.h"

static std::vector<int> UnlockChain(const Game& game, int last) {
    std::vector<int> chain;
    // Parents go in front, so 3 with parent 2 and grandparent 1 gives 1, 2, 3. The count ends the
    // walk if parents form a loop.
    for (int id = last; id && !std::ranges::count(chain, id); id = Int(game.Find("quests", id), "parent_id"))
        chain.insert(chain.begin(), id);
    return chain;
}

bool Qualify(Game& game, int lastUnlockQuest, int goalQuest) {
    for (int id : UnlockChain(game, lastUnlockQuest)) {
        if (!game.Look("quests", id)) BeginQuest(game, game.Find("quests", id));
        auto* quest = game.Look("quests", id);
        const std::string state = quest ? Text(*quest, "state") : "active";
        if (state == "active") return false;
        // Rewards of earlier quests are taken here; those of the last one are left, and don't hold
        // up the goal.
        if (state == "completed" && id != lastUnlockQuest) TakeQuestRewards(game, id);
    }
    if (!game.Look("quests", goalQuest)) BeginQuest(game, game.Find("quests", goalQuest));
    return true;
}

int GoalPoints(const Game& game, int goalQuest) {
    int points = 0;
    if (auto* goal = game.Look("quests", goalQuest))
        for (auto& [key, condition] : Map(*goal, "conditions")) points += Int(condition.At("state"), "progress");
    return points;
}

void ForgetContestQuests(Game& game, int lastUnlockQuest, int goalQuest) {
    ForgetQuest(game, goalQuest);
    for (int quest : UnlockChain(game, lastUnlockQuest)) ForgetQuest(game, quest);
}

void ForgetQuest(Game& game, int id) {
    if (game.Look("quests", id)) game.Remove("quests", id);
    Value::List done = List(game.state, "completed_quests");
    // The finished list must lose the id too, not just the record.
    std::erase_if(done, [=](const Value& one) { return Int(one) == id; });
    game.state["completed_quests"] = std::move(done);
}
