/*
 * Fills the hint with the final rewards of a chain and loads the picture for them, replacing the
 * title with a translated one.
 */
#include "features/quests/book/QuestChainRewardView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/quests/map/QuestMapPhaseModel.h"

PARTS(QuestChainRewardView, ImageWithRewardHint)

void QuestChainRewardView::DrawReward(QuestMapQuestChainModel* chain) {
    Init(HintType::RewardHint);
    SetHintTitle(Translate("quest_map_reward_hint"));
    SetHintRewards(chain->GetFinalRewards());
    LoadImage(chain->finalRewardImageUrl());
}
