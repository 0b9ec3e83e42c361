#pragma once
#include "data/economy/Cost.h"
#include "engine/core/Object.h"
#include "foundation/IRenderableEnhancedModel.h"

class GameResource;
class IUserData;

// A premium reward that the player has earned, as the reminder lists it.
class QuestWaveSetReminderRewardItemModel : public Object, public IRenderableEnhancedModel {
public:
    QuestWaveSetReminderRewardItemModel(const Cost& reward, IUserData* userData);
    ~QuestWaveSetReminderRewardItemModel() override;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const Ref<GameResource> Resource;
    const int Amount;
};
