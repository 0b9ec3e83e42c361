/*
 * A quest that passes its claimed reward and its notification taps on to a home held weakly, and
 * drops both when no home is set.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class QuestUnlockerQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void GetStageRewards() { SendGetRewardsCommand(); }
    void OnGetRewardHandleComplete() override {
        if (target) target->OnQuestRewardClaimed(this);
    }
    void ExecuteNotificationAction() override {
        if (target) target->ShowQuest(this);
    }

    Weak<IQuestHome> target;
};
