/*
 * A quest of a wave set whose reward can be held back: SetPendingReward stores it and signals the
 * views, and ApplyPendingReward later adds it to the player's resources.
 */
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "net/AppliedCostData.h"
#include "services/analytics/AnalyticsHandler.h"

QuestWaveSetQuestModel::~QuestWaveSetQuestModel() = default;
// Counts on at least one reward, as at(0) throws on an empty list; later rewards are ignored.
int QuestWaveSetQuestModel::RewardAmount() const { return rewards().at(0).delta; }
void QuestWaveSetQuestModel::ExecuteNotificationAction() {
    if (auto* waves = userData->questWaveSetHandler()) waves->ShowTasks();
}
Ref<AbstractCommand> QuestWaveSetQuestModel::GetRewardCommand() { return New<QuestWaveSetGetQuestRewardCommand>(this); }
void QuestWaveSetQuestModel::SendCompleteQuestAnalytics() {
    auto* waves = userData->questWaveSetHandler();
    auto* set = waves ? waves->ActiveQuestWaveSet() : nullptr;
    // Hidden quests and quests without a running set aren't reported.
    if (set && !hidden()) Analytics().QuestWaveSetQuestCompleted(instanceId(), set->GetQuestIndex(instanceId()));
}
void QuestWaveSetQuestModel::SetPendingReward(AppliedCostData* applied) {
    _pendingReward = applied;
    OnGetRewardSignal.Invoke();
}
void QuestWaveSetQuestModel::ApplyPendingReward() {
    // The field is emptied before the reward is applied, so a second call adds nothing.
    if (auto reward = std::exchange(_pendingReward, nullptr)) userData->UpdateResourceCosts(reward->positiveCosts);
}
