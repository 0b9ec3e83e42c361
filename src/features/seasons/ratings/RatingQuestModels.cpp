/*
 * Reads a goal's progress from its first condition, and signals when an unlock quest is found
 * completed after an update.
 */
#include "features/seasons/ratings/RatingQuestModels.h"
#include "features/quests/conditions/QuestConditionModel.h"

int LocalRatingGoalQuestModel::GetConditionProgress() const {
    return GetConditions().empty() ? 0 : GetConditions().front()->GetProgress();
}
void LocalRatingUnlockQuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    HomeQuestModel::UpdateConditions(conditions);
    // Asked after the base has taken in the new conditions.
    if (isCompleted()) completeConditionSignal.Invoke();
}
