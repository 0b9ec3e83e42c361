/*
 * Shows a quest chain's final reward as its picture, with the rewards themselves listed in the
 * hint attached to that image.
 */
#include "features/questwindows/QuestChainRewardView.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "features/questwindows/QuestMapPhases.h"

PARTS(QuestChainRewardView, ImageWithRewardHint)

void QuestChainRewardView::DrawReward(QuestMapQuestChainModel* chain) {
    Init(HintType::RewardHint);
    SetHintTitle(Translate("quest_map_reward_hint"));
    SetHintRewards(chain->GetFinalRewards());
    LoadImage(chain->finalRewardImageUrl());
}
