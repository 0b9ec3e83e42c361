/*
 * Adapts a home quest to the album: its reward is not taken automatically, and its completion
 * sends no analytics.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class CharacterCollectionQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void ExecuteNotificationAction() override;
    bool CanTakeRewardAutomatically() const override { return false; }
    Ref<AbstractCommand> GetRewardCommand() override;

protected:
    void SendCompleteQuestAnalytics() override {}
};
