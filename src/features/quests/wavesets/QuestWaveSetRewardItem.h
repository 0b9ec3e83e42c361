#pragma once
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "ui/scrollers/Scroller.h"

class CostModel;

// One rung of the ladder of milestones.
class QuestWaveSetRewardItemModel : public Object, public IRenderableEnhancedModel {
public:
    QuestWaveSetRewardItemModel(QuestWaveSetModel* set, int index, IUserData* userData);
    ~QuestWaveSetRewardItemModel() override;

    bool IsCompleted() const { return ActiveQuestWaveSet->IsMilestonePassed(milestone); }
    bool IsRewardTaken() const;
    bool IsPremiumRewardTaken() const;
    bool IsPremiumRewardUnique() const { return milestone.premium_rewards_unique == 1; }
    bool IsLocked() const { return IsPassBoughtAnimationNeeded || !ActiveQuestWaveSet->IsPremiumPassWasBought(); }
    bool CanTakeReward() const;
    float Progress() const;  // from the milestone before, 0 to 1
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<> PlayHighlightPremiumAnimationSignal, UnlockAnimationFinishedSignal;
    const Ref<QuestWaveSetModel> ActiveQuestWaveSet;
    const int Index;
    Ref<CostModel> Reward, PremiumReward;      // the first of each, or none
    bool IsPassBoughtAnimationNeeded = false;  // its lock is still to be seen opening

private:
    const QuestWaveSetModel::Milestone& milestone;
};
