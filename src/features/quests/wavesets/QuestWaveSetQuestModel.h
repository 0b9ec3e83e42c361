/*
 * Declares the wave set's kind of home quest, which keeps its reward aside until the flight of its
 * points has ended.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class AppliedCostData;

class QuestWaveSetQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    ~QuestWaveSetQuestModel() override;
    int RewardAmount() const;
    void ExecuteNotificationAction() override;
    Ref<AbstractCommand> GetRewardCommand() override;
    void SetPendingReward(AppliedCostData* applied);
    void ApplyPendingReward();  // once its animation is over
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetConditions/QuestWaveSetTaskItem";
    }

    Signal<> OnGetRewardSignal;

protected:
    void SendCompleteQuestAnalytics() override;

private:
    // Held from SetPendingReward to ApplyPendingReward, and empty otherwise. Setting another
    // before applying replaces the first.
    Ref<AppliedCostData> _pendingReward;
};
