/*
 * Passes a quest's failure check, reward claim and dialog request on to its phase, held weakly, so
 * without a phase the quest counts as not failed and the calls do nothing.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class QuestMapQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    bool isFailed() const { return phase && phase->isFailed(); }
    void UpdateConditions(const RawUserQuestConditions& conditions) override;
    void OnGetRewardHandleComplete() override {
        if (phase) phase->OnQuestRewardClaimed(this);
    }
    void ExecuteNotificationAction() override {
        if (phase) phase->ShowQuest(this);
    }

    Weak<IQuestHome> phase;

protected:
    void OnCompleteCondition() override;
};
