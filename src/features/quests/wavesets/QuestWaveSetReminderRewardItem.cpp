/*
 * Shows a premium reward in the reminder's scroller as an icon and an amount. The model looks up
 * the resource once, when it is made, and the cell view reads it from there when drawn.
 */
#include "features/quests/wavesets/QuestWaveSetReminderRewardItem.h"
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/scrollers/Scroller.h"

namespace {
constexpr auto path = "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetRewards/QuestWaveSetReminderRewardItem";

class QuestWaveSetReminderRewardItem : public DrawableCellView<QuestWaveSetReminderRewardItemModel> {
protected:
    std::string GetIconUrl() const override { return model->Resource->iconUrl(); }
    // A reward with a delta of 50 reads "x50".
    std::string GetDescription() const override { return "x" + std::to_string(model->Amount); }

private:
    VIEW(QuestWaveSetReminderRewardItem)
};
PARTS(QuestWaveSetReminderRewardItem, DrawableCellView, icon, description)
TEMPLATE(QuestWaveSetReminderRewardItem, path)
}  // namespace

// The resource is found by the reward's id through the user's handler, so userData must be set and
// have one.
QuestWaveSetReminderRewardItemModel::QuestWaveSetReminderRewardItemModel(const Cost& reward, IUserData* userData)
    : Resource(userData->resourcesHandler()->GetResource(reward.resource_id)), Amount(reward.delta) {}

QuestWaveSetReminderRewardItemModel::~QuestWaveSetReminderRewardItemModel() = default;

EnhancedScrollerCellView* QuestWaveSetReminderRewardItemModel::GetItemPrefab(const std::string& itemType) {
    // Answers to one item type only; for another the scroller gets no prefab from this model.
    if (itemType != "quest-wave-set-reminder-reward") return nullptr;
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(path);
}
