/*
 * Keeps the bubble over an object in step with the object's state. UpdateBubble works out what can
 * be offered next; where a level, a quest or resources decide, it leaves a watch whose callback
 * leads back into this code, so the bubble follows later changes. Level and quest watches start
 * the whole update again, while cost watches go straight to showing or hiding. bubbleView and
 * bubbleIcon remember what is on display, and HideBubble clears both.
 */
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/objects/ObjectUpgrades.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Logger.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/BubbleRequirementsWatcher.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/ObjectBubbleHandler.h"

// The sign over an object: its next stage can be built, or what its kind has to tell.

void ObjectModel::InitializeBubble() {
    try {
        // An exception ends here in the log, so one object that fails doesn't stop whoever is
        // initializing it.
        UpdateBubble();
    } catch (const std::exception& error) {
        Logger::LogError("[object] init bubble error. Object: " + GetDebugInfo() + ". " + error.what());
    }
}

void ObjectModel::UpdateBubble() {
    // These early exits leave the present bubble and its watches as they are; only the hidden
    // state further down takes the bubble away.
    if (isProcessing() || _isDragged || !HasObjectTarget() || IsPendingNow() || !userData) return;
    auto* modes = userData->cursorModesController();
    if ((modes && modes->isVisiting()) ||
        (userData && userData->locationHandler() && userData->locationHandler()->isVisiting()))
        return;
    if (hideable && playerPreferences && playerPreferences->hiddenStateEnabled) return PutBubbleAside();
    UpdateBuildupOrUpgradeBubbleState();
    if (!isUnderConstruction()) UpdateConstructedBubbleState();
}

void ObjectModel::UpdateBuildupOrUpgradeBubbleState() {
    if (!isConstructed() && !isUnderConstruction() && CheckUpgradeRequirementsOrListen(GetNextBuildup()))
        return WatchCosts(GetBuildupCosts());
    // The watches have to end before the bubble goes: a cost callback during the work could still
    // find a next buildup and call ShowBubble.
    if (isUnderConstruction()) {
        StopBubbleWatch();
        return HideBubble();
    }
    if (isConstructed() && CheckUpgradeRequirementsOrListen(GetNextUpgrade())) WatchCosts(GetUpgradeCosts());
}

// Answers true only when the step can be offered now. Obstacles are watched one at a time: with
// the level too low only the level is watched, and once it is reached UpdateBubble runs again and
// gets as far as the quests. userData is used untested because UpdateBubble has tested it.
bool ObjectModel::CheckUpgradeRequirementsOrListen(ObjectUpgrade* step) {
    if (!step || !step->show_bubble) return false;
    auto* resources = userData->resourcesHandler();
    if (resources && !resources->CheckLevel(step->level)) {
        bubbleRequirementsWatcher->StartWatchLevel(step->level, [this] { UpdateBubble(); });
        return false;
    }
    if (!IsLockedByQuest()) return true;
    WatchQuests(step->requiredQuestIds);
    return false;
}

// Both outcomes are needed: when resources run short, an unbuilt object has to change its icon,
// and a built one has to lose its upgrade bubble.
void ObjectModel::WatchCosts(Costs costs) {
    bubbleRequirementsWatcher->StartWatchCosts(
        std::move(costs), [this] { OnCostsRequirementsMet(); }, [this] { OnCostsRequirementsNotMet(); });
}
void ObjectModel::WatchQuests(const std::vector<int>& questIds) {
    bubbleRequirementsWatcher->StartWatchQuests(GetQuestWatcherID(), questIds, [this] { UpdateBubble(); });
}

std::string ObjectModel::GetQuestWatcherID() const { return "object:" + std::to_string(instanceId()); }

// An unbuilt object wants its bubble whether or not it can be paid for; a built one only while the
// upgrade is affordable.
bool ObjectModel::NeedToShowBuildupOrUpgradeBubble() const {
    if (!isConstructed()) return GetNextBuildup() && GetNextBuildup()->show_bubble;
    auto* next = GetNextUpgrade();
    return next && next->show_bubble && IsEnoughResourcesToUpgrade();
}

void ObjectModel::OnCostsRequirementsMet() {
    if (NeedToShowBuildupOrUpgradeBubble()) ShowBubble();
}

// A built object may carry a bubble that has nothing to do with the upgrade, so that one stays.
void ObjectModel::OnCostsRequirementsNotMet() {
    if (NeedToShowBuildupOrUpgradeBubble()) ShowBubble();
    else if (!NeedToShowConstructedBubble()) HideBubble();
}

Sprite* ObjectModel::GetBubbleRequirementsNotMetIcon() const { return AssetsBase::GetSupportedBubbleIcons().IconBuild; }
Sprite* ObjectModel::GetBubbleRequirementsMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconBuildReady;
}
ObjectBubble* ObjectModel::CreateConstructedBubbleInstance() { return ObjectBubbleFactory::CreateBubbleWithIcon(); }

void ObjectModel::ShowBubble() {
    Sprite* icon = nullptr;
    const bool construction = NeedToShowBuildupOrUpgradeBubble();
    if (construction) {
        // Only the unbuilt case has two icons; the upgrade bubble is not shown at all while
        // resources are short.
        icon = isConstructed()              ? AssetsBase::GetSupportedBubbleIcons().IconUpgrade.get()
               : isEnoughResourcesToBuild() ? GetBubbleRequirementsMetIcon()
                                            : GetBubbleRequirementsNotMetIcon();
        if (bubbleView && bubbleIcon == icon) return;  // it goes on hopping
    }
    // The old bubble goes before the next test, so a call for an object with nothing to show ends
    // without one.
    HideBubble();
    if (!HasObjectTarget() || (!construction && !isConstructed())) return;
    if (construction) {
        auto* bubble = ObjectBubbleFactory::CreateBubbleWithIcon();
        if (icon) bubble->SetIcon(icon);
        bubbleView = bubble;
        bubbleIcon = icon;
    } else {
        bubbleView = CreateConstructedBubbleInstance();
    }
    bubbleView->SetRelatedEntity(this);
    if (!construction) UpdateConstructedBubbleParams();
    _bubbleHandler->RenderBubble(bubbleView);
}

void ObjectModel::StopBubbleWatch() {
    bubbleRequirementsWatcher->StopAllWatch();
    // Quest watches are stopped by the id they were started with, so both places must take it from
    // GetQuestWatcherID.
    bubbleRequirementsWatcher->StopWatchQuests(GetQuestWatcherID());
}

// A watch that went on would bring it back with the next coin, and keep the refresh from showing it.
void ObjectModel::PutBubbleAside() {
    // Level and quest watches go on; their callbacks run UpdateBubble, which comes back here while
    // the hidden state lasts.
    bubbleRequirementsWatcher->StopWatchCosts();
    HideBubble();
}

void ObjectModel::OnViewFlipped() { _bubbleHandler->OnObjectFlipped(); }

void ObjectModel::HideBubble() {
    _bubbleHandler->RemoveBubble();
    bubbleView = nullptr;
    bubbleIcon = nullptr;
}
