/*
 * Holds the part of unlocking that does not depend on what is opened: checks of price and level,
 * the window action, and the bubble. Before construction is finished, quests and costs are handled
 * by ObjectModel; afterwards the same hooks serve the unlock. Subclasses supply the costs, quests,
 * icons and the action that Unlock executes.
 */
#include "world/objects/EntityUnlockModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestLocker.h"
#include "world/actions/WindowActions.h"

// Without a resources handler nothing can be checked and the answer is yes; the level check below
// does the same.
bool EntityUnlockModel::IsEnoughResourcesToUnlock() const {
    return !userData->resourcesHandler() || userData->resourcesHandler()->CheckCostModels(GetUnlockCosts());
}
bool EntityUnlockModel::IsLevelReachedToUnlock() const {
    return !userData->resourcesHandler() || userData->resourcesHandler()->CheckLevel(GetRequiredLevel());
}
std::string EntityUnlockModel::GetIconUrl() const {
    return GetUnlockIconFileUrl().empty() ? iconUrl() : GetUnlockIconFileUrl();
}
std::string EntityUnlockModel::GetDescription() const { return Translate(GetDescriptionAlias()); }
// A subclass that is asked for its window type must override this, since the base has none to
// give.
std::string EntityUnlockModel::GetWindowType() const {
    throw std::invalid_argument("Parameter cannot be call in base class. GetWindowType");
}
void EntityUnlockModel::Unlock() { CreateUnlockAction()->Execute(); }

Ref<IEntityAction> EntityUnlockModel::GetShowBuildWindowAction() {
    return IsUnableToUnlock() ? New<EntityUnlockShowWindowAction>(this, userData) : Ref<IEntityAction>();
}

// The quest locker is shared by both phases, so a built object must replace the construction
// quests with those of the unlock.
void EntityUnlockModel::SetBlockedConstructionQuests() {
    if (isConstructed()) questLocker->SetQuestIds(GetRequiredQuestIds());
    else ObjectModel::SetBlockedConstructionQuests();
}

void EntityUnlockModel::UpdateConstructedBubbleState() {
    if (!isConstructed()) return;
    // Once the target is open the bubble goes, and no costs or quests are watched.
    if (!IsUnableToUnlock()) return HideBubble();
    ShowBubble();
    WatchCosts(GetUnlockCosts());
    if (IsLockedByQuest()) WatchQuests(GetRequiredQuestIds());
}

// Changes only the icon of a built object; the costs watched then are those of the unlock.
void EntityUnlockModel::OnCostsRequirementsMet() {
    if (isConstructed()) UpdateConstructedBubbleParams();
    else ObjectModel::OnCostsRequirementsMet();
}

void EntityUnlockModel::OnCostsRequirementsNotMet() {
    if (isConstructed()) UpdateConstructedBubbleParams();
    else ObjectModel::OnCostsRequirementsNotMet();
}
