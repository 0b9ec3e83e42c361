/*
 * A quest whose reward is shown in a window and not taken automatically.
 */
#pragma once
#include "features/quests/QuestModel.h"

class QuestStoryQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool NeedToShowRewardWindow() const override { return true; }
    bool CanTakeRewardAutomatically() const override { return false; }
    bool IsTargetQuestAvailable() const;
};
