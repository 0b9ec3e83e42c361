/*
 * Three purely abstract views of things that are built, opened or worked on; they hold no state of
 * their own. The first lets a window read the level, time, workers and costs of the next stage and
 * then start or skip it, the second does the same for opening something, and the third tells a
 * worker what to do and where to stand. ObjectModel supplies such answers for objects from its
 * static data and the player's state.
 */
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "app/base/Forward.h"
#include "engine/core/Signal.h"
#include "foundation/Point.h"

class ActionPointData;
class BaseTimer;
class CharacterModel;
class CostModel;
class IPurchaseResource;
class WorkerGoal;
struct QuestLockerData;

// What the build and upgrade windows ask of an object or an area.
class IUpgradable {
public:
    using Costs = std::vector<Ref<CostModel>>;
    virtual void Upgrade(const std::vector<int>& workerIds, bool closeWindowRequired) = 0;
    virtual void UpgradeSkip() = 0;
    virtual std::string GetName() const = 0;
    virtual bool isLifetimeLimited() const = 0;
    virtual bool IsPendingNow() const = 0;
    virtual BaseTimer* GetUpgradeTimer() const = 0;
    virtual std::vector<Ref<CharacterModel>> GetWorkingCharacters() const = 0;
    virtual std::string GetUpgradeButtonAlias() const = 0;
    virtual bool IsLevelReachedToBuild() const = 0;
    virtual bool CanUpgrade() const = 0;
    virtual bool HasBuildups() const = 0;
    virtual int GetBuildupIndexInUpgrades() const = 0;
    virtual std::string GetLocationContextImageUrl() const = 0;
    virtual bool isUnderConstruction() const = 0;
    virtual std::string GetQuestDescriptionAlias() const = 0;
    virtual std::optional<QuestLockerData> GetLockedQuest() const = 0;
    virtual bool IsLockedByQuest() const = 0;
    virtual bool isConstructed() const = 0;
    virtual int GetBuildupCount() const = 0;
    // For objects this is the player level that the next stage demands, not the number of stages
    // already done.
    virtual int GetBuildupLevel() const = 0;
    virtual int GetBuildupTime() const = 0;
    virtual int GetBuildupWorkerCount() const = 0;
    // Returned by value: an object makes the list anew at each call, so keep the result rather
    // than asking repeatedly.
    virtual Costs GetBuildupCosts() const = 0;
    virtual bool isProcessing() const = 0;
    virtual int GetConstructionSkipPrice() const = 0;
    virtual bool IsEnoughTimeForWork(int seconds) const = 0;
    // The action is a callback, so the caller must not count on it having run when this returns.
    virtual void ConfirmActivation(std::function<void()> confirmAction) = 0;  // the work may not end in time
    virtual void OpenPurchaseWindow(IPurchaseResource* resource) = 0;
    // A reference, so that listeners attach to the owner's signal and not to a copy.
    virtual Signal<>& ChangeStateSignal() = 0;
    virtual Signal<>& SkipUpgradeCompleteSignal() = 0;
};

// What the windows ask that open something.
class IUnlocker {
public:
    virtual bool IsEnoughResourcesToUnlock() const = 0;
    virtual bool IsLevelReachedToUnlock() const = 0;
    virtual std::string GetUnlockButtonAlias() const = 0;
    virtual IUpgradable::Costs GetUnlockCosts() const = 0;
    virtual int GetRequiredLevel() const = 0;
    virtual std::string GetIconUrl() const = 0;
    virtual std::string GetDescription() const = 0;
    virtual bool isEnabledToUnlock() const = 0;  // by hand: an area opens with its last stage
    virtual std::string GetBuildButtonAlias() const = 0;
};

// Where characters work.
class IWorkerTarget {
public:
    // An object under construction makes a new goal at each call; two calls don't give the same
    // one.
    virtual Ref<WorkerGoal> GetWorkerGoal() = 0;  // none: there is nothing to do
    virtual std::optional<Rect> GetWorkBounds() const = 0;
    virtual bool IsWaterWork() const = 0;
    virtual ActionPointData* GetGoalActionPoint(float startX, float startY, bool engagePointRequired) = 0;
};
