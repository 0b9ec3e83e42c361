/*
 * Shows one achievement condition as a row with a title, a tick once the condition is completed
 * and a hint on a press. While the row is locked its title is hidden, it fades to lockedAlpha and
 * a press brings up no hint.
 */
#include "features/achievements/AchievementConditionItem.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/quests/QuestConditionModel.h"
#include "ui/Hints.h"
#include "ui/TextField.h"

PARTS(AchievementConditionItem, QuestConditionItemBase, tick)
TEMPLATE(AchievementConditionItem, "Prefabs/Windows/QuestWindow/Conditions/AchievementConditionItem")

void AchievementConditionItem::SetLockStatus(bool locked) {
    isLocked = locked;
    title->SetVisible(!locked);
    SetAlpha(locked ? lockedAlpha : 1);
}

void AchievementConditionItem::OnUpdateConditionData() {
    SetTitleText(GetTitle());
    tick->SetActive(condition->completed());
}

void AchievementConditionItem::Clear() {
    // A row may be cleared before it has a condition, hence the test. Without the removal a later
    // change of the condition would still call this row.
    if (condition) condition->changeStateSignal.Remove(this, &AchievementConditionItem::OnConditionStateChange);
}

void AchievementConditionItem::OnMouseClickHandler() {
    if (!isLocked) ShowHint();
}

void AchievementConditionItem::InitHint() { hintBase->Init(condition->GetDescription(), ""); }

namespace {
class EventAchievementConditionItem : public AchievementConditionItem {
    VIEW(EventAchievementConditionItem)
};
PARTS(EventAchievementConditionItem, AchievementConditionItem)
TEMPLATE(EventAchievementConditionItem, "Prefabs/Items/Achievements/EventAchievementConditionItem")
}
