/*
 * Keeps the active plan ids as a toggled list: with {5} stored, an update naming 5 and 7 erases 5,
 * appends 7 and leaves {7}.
 */
#include "features/quests/QuestActionHandler.h"
#include "net/UserRecords.h"

void QuestActionHandler::Update(const Records<RawUserQuestActionPlanData>& plans) {
    for (auto& [id, plan] : plans)
        if (!std::erase(actionPlansId, id)) actionPlansId.push_back(id);
}
