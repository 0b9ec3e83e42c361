/*
 * Works out which whole percentage of the given quests is finished.
 */
#include "features/quests/QuestProgress.h"
#include <algorithm>
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"

int PercentOfQuestsDone(const IQuestsHandler& quests, const std::vector<int>& questIds) {
    const auto done = std::ranges::count_if(questIds, [&](int id) {
        auto* quest = quests.GetQuestModel(id);
        return quest && !quest->isActive();
    });
    // Multiplied before dividing: two of three gives 200 / 3 = 66. An empty list would divide by
    // zero.
    return questIds.empty() ? 0 : static_cast<int>(done * 100 / std::ssize(questIds));
}
