/*
 * Leads one window through two stages: the object is built, then what it opens is paid for.
 * built() is asked anew by each getter, so costs, level, icon and texts come from BuildWindow
 * before construction ends and from the unlocker afterwards, while the inherited drawing stays the
 * same. The click follows the same split: it starts the building, or else unlocks or offers the
 * missing resources.
 */
#include "world/windows/EntityUnlockWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/objects/EntityUnlockModel.h"

PARTS(EntityUnlockWindow, BuildWindow)
WINDOW(EntityUnlockWindow, "entity_unlock", "ObjectWindow/UpgradeWindow/EntityUnlockWindow")

// What is built, and then opened

EntityUnlockModel* EntityUnlockWindow::opener() const { return As<EntityUnlockModel>(target); }
bool EntityUnlockWindow::built() const { return unlockTarget()->isConstructed(); }
IUnlocker* EntityUnlockWindow::unlocker() const { return opener(); }
bool EntityUnlockWindow::IsEnableToDraw() const { return !unlocked && unlockTarget(); }

int EntityUnlockWindow::GetRequiredConstructionLevel() const {
    return built() ? unlocker()->GetRequiredLevel() : BuildWindow::GetRequiredConstructionLevel();
}

// Opening takes no workers and, in GetConstructionTime, no time either: both fall to 0 once the
// object stands.
int EntityUnlockWindow::GetRequiredWorkerCount() const { return built() ? 0 : BuildWindow::GetRequiredWorkerCount(); }

EntityUnlockWindow::Costs EntityUnlockWindow::GetConstructionCosts() const {
    return built() ? unlocker()->GetUnlockCosts() : BuildWindow::GetConstructionCosts();
}

bool EntityUnlockWindow::IsEnoughResourceToConstruction() const {
    return built() ? unlocker()->IsEnoughResourcesToUnlock() : BuildWindow::IsEnoughResourceToConstruction();
}

bool EntityUnlockWindow::IsLevelReachedToConstruction() const {
    return built() ? unlocker()->IsLevelReachedToUnlock() : BuildWindow::IsLevelReachedToConstruction();
}

int EntityUnlockWindow::GetConstructionTime() const { return built() ? 0 : BuildWindow::GetConstructionTime(); }

std::string EntityUnlockWindow::GetIconUrl() const {
    return built() ? unlocker()->GetIconUrl() : BuildWindow::GetIconUrl();
}

std::string EntityUnlockWindow::GetDescription() const {
    return built() ? unlocker()->GetDescription() : BuildWindow::GetDescription();
}

std::string EntityUnlockWindow::GetBuildButtonLabel() const {
    // An alias of the object's own wins in both stages; only an empty one leaves the choice to the
    // unlocker.
    const std::string own = unlockTarget()->GetUpgradeButtonAlias();
    if (!own.empty()) return Translate(own);
    return Translate(built() ? unlocker()->GetUnlockButtonAlias() : unlocker()->GetBuildButtonAlias());
}

// The last segment of the bar is the opening.
int EntityUnlockWindow::GetProgressSegmentCount() const {
    // 3 buildups give 4 segments; without buildups the opening is the only one.
    return unlockTarget()->HasBuildups() ? unlockTarget()->GetBuildupCount() + 1 : 1;
}

int EntityUnlockWindow::GetProgressIndex() const {
    return unlockTarget()->HasBuildups() ? BuildWindow::GetProgressIndex() : 0;
}

void EntityUnlockWindow::DrawContent() {
    // Reset before the base draws, since IsEnableToDraw refuses as long as the flag is set.
    unlocked = false;
    BuildWindow::DrawContent();
}

// It opens

void EntityUnlockWindow::BuildButtonClickHandler() {
    if (!built()) return Build(GetRequiredWorkerCount() > 0);
    if (!unlocker()->isEnabledToUnlock()) return;  // nor is anything bought for it
    if (IsEnoughResourceToConstruction()) Unlock();
    else OpenPurchaseWindow(unlocker()->GetUnlockCosts());
}

void EntityUnlockWindow::Unlock() {
    // Set before the unlocking, so that a change of resources caused by it doesn't refresh the
    // button that has just been put to wait.
    refreshBlocked = true;
    buildButton->SetStateWait();
    opener()->Unlock();
    unlocked = true;  // the next redraw closes it
    // The model is its own subject and is over once the object is unlocked; forgetting the
    // subjects keeps the window there to show the last step.
    model->about.Forget();
    RemoveLifeTimeView();
    // Without buildups the index is 0, so the bar moves to 1 of 1.
    MoveProgress(GetProgressIndex() + 1);
}
