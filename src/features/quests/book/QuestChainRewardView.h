#pragma once
#include "features/hud/hints/InterfaceHints.h"

class QuestMapQuestChainModel;

// What waits at the end of a quest map's chain. A tap tells what is in it.
class QuestChainRewardView : public ImageWithRewardHint {
public:
    void DrawReward(QuestMapQuestChainModel* chain);
    VIEW(QuestChainRewardView)
};
