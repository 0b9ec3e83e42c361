/*
 * Tells whether a quest this one waits for is running: only QuestComplete conditions count, and
 * one active target is enough. No condition or no handler gives false.
 */
#include "features/quests/story/QuestStoryQuestModel.h"
#include "data/quests/QuestConditions.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"

bool QuestStoryQuestModel::IsTargetQuestAvailable() const {
    for (auto& condition : GetConditions()) {
        if (condition->staticModel->kind != "QuestComplete" || !userData->questsHandler()) continue;
        auto* target = userData->questsHandler()->GetQuestModel(condition->staticModel->targetQuestId());
        if (target && target->isActive()) return true;
    }
    return false;
}
