/*
 * Draws one condition of an achievement's step, with a tick when it is met and a hint on tap
 * unless the step is locked.
 */
#include "features/pastimes/achievements/AchievementConditionItem.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"

PARTS(AchievementConditionItem, QuestConditionItemBase, tick)
TEMPLATE(AchievementConditionItem, "Prefabs/Windows/QuestWindow/Conditions/AchievementConditionItem")

void AchievementConditionItem::SetLockStatus(bool locked) {
    // Works in both directions, so an item can be unlocked again: the title returns and alpha goes
    // from 0.5 back to 1.
    isLocked = locked;
    title->SetVisible(!locked);
    SetAlpha(locked ? lockedAlpha : 1);
}

void AchievementConditionItem::OnUpdateConditionData() {
    SetTitleText(GetTitle());
    tick->SetActive(condition->completed());
}

void AchievementConditionItem::Clear() {
    StopHearing();
    // The condition may still be null here, if the item is cleared before it was given one.
    if (condition) condition->changeStateSignal.Remove(this, &AchievementConditionItem::OnConditionStateChange);
}

void AchievementConditionItem::OnMouseClickHandler() {
    if (!isLocked) ShowHint();
}

void AchievementConditionItem::InitHint() { hintBase->Init(condition->GetDescription(), ""); }

namespace {
// Behaves just like its base and differs only in the prefab.
class EventAchievementConditionItem : public AchievementConditionItem {
    VIEW(EventAchievementConditionItem)
};
PARTS(EventAchievementConditionItem, AchievementConditionItem)
TEMPLATE(EventAchievementConditionItem, "Prefabs/Items/Achievements/EventAchievementConditionItem")
}  // namespace
