/*
 * Keeps the player's state of one area and answers the unlock, upgrade and worker interfaces from
 * one set of fields. The stage index, the stage data, its costs and the timer together describe
 * the works. Many of the inline answers are computed from these on demand, so they have no copies
 * to keep in step. Listeners learn through changeStateSignal that they should read the state
 * again; AreaLockObjectModel, for one, then asks for buildupIndex().
 */
#pragma once
#include "app/base/Timers.h"
#include "data/Forward.h"
#include "engine/core/Geometry.h"
#include "net/InUse.h"
#include "world/Forward.h"
#include "world/entities/IUpgradable.h"

// Forward declarations are enough here, because this header uses these types just through
// pointers, references and Ref.
class AreaUnlockBuildupData;
class IActionPointStrategy;
class ILocationHandler;
class IRenderableItem;
class IUserData;
class QuestLocker;
struct RawUserAreaData;
struct UserObjects;

// One area of the player: whether it is open, and how far the works are that open it.
class UserAreaModel : public Object,
                      public ITriggerable,
                      public IUpgradable,
                      public IWorkerTarget,
                      public IUnlocker,
                      public IWaiting {
public:
    UserAreaModel(IUserData* userData, int areaId);
    ~UserAreaModel() override;
    UserAreaModel* Update(const RawUserAreaData& record);

    // The library id doubles as the instance id, so anything keyed by it is keyed by area.
    int instanceId() const override { return id; }
    void OnTrigger() override {}
    // Use is asked first, so an area can be processing with no timer at all. A timerBehavior that
    // is present must have its timer set, as it is read without a check.
    bool isProcessing() const override { return IsInUse(this) || (timerBehavior && timerBehavior->timer->due); }
    // isProcessing() is computed and not stored, so a change in waiting has to be announced
    // through the signal.
    void UpdateWaiting() override { changeStateSignal.Invoke(); }
    std::string GetName() const override;
    std::string GetIconUrl() const override;
    std::string GetDescription() const override;
    std::string GetUnlockButtonAlias() const override;
    bool IsEnoughResourcesToUnlock() const override;
    bool IsLevelReachedToUnlock() const override { return IsLevelReachedToBuild(); }
    int GetRequiredLevel() const override { return GetBuildupLevel(); }
    // The same list as GetBuildupCosts(): opening an area means paying for its next stage.
    Costs GetUnlockCosts() const override { return nextBuildupCosts; }
    std::string GetUpgradeButtonAlias() const override { return "upgrade_button_alias"; }
    bool isEnabledToUnlock() const override { return false; }
    std::string GetBuildButtonAlias() const override { return ""; }
    const std::vector<IRenderableItem*>& GetUnlockEntities() const;
    std::string GetLocationContextImageUrl() const override;
    Point GetHelperArrowPoint(ILocationHandler* locations) const;
    // also of an area that the server hasn't told of
    static std::optional<Point> GetHelperArrowPoint(const AreaData& area, const ILocationHandler& locations);

    // The stage that comes next, or is under way
    int buildupIndex() const { return _buildupIndex.value_or(0); }
    void SetBuildupIndex(int value);
    bool HasBuildups() const override;
    int GetBuildupCount() const override;
    int GetBuildupLevel() const override;
    int GetBuildupTime() const override;
    int GetBuildupWorkerCount() const override;
    int GetBuildupIndexInUpgrades() const override { return buildupIndex(); }
    bool IsLevelReachedToBuild() const override;
    std::string GetAnimationStateAlias() const;
    Costs GetBuildupCosts() const override { return nextBuildupCosts; }
    std::optional<Point> GetRandomBottomInnerBorderPoint() const;
    std::vector<Ref<CharacterModel>> GetWorkingCharacters() const override;
    // Null stage data means that no works are left, so clearing buildupData is what makes the area
    // count as constructed.
    bool isConstructed() const override { return !buildupData; }
    bool isUnderConstruction() const override { return timerBehavior && timerBehavior->running(); }
    // Null without a timerBehavior, so callers must check it.
    BaseTimer* GetUpgradeTimer() const override { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    // A price of 0 is also the answer when there is nothing to skip; isUnderConstruction() tells
    // the two apart.
    int GetConstructionSkipPrice() const override { return timerBehavior ? timerBehavior->GetSkipPrice() : 0; }
    bool CanUpgrade() const override;
    bool IsEnoughTimeForWork(int seconds) const override;
    void ConfirmActivation(std::function<void()> confirmAction) override;
    void OpenPurchaseWindow(IPurchaseResource* resource) override;
    bool isLifetimeLimited() const override { return false; }
    bool IsPendingNow() const override { return false; }
    std::string GetQuestDescriptionAlias() const override { return "ui_area_unlock_required_quest_descr"; }
    bool IsLockedByQuest() const override;
    std::optional<QuestLockerData> GetLockedQuest() const override;
    Signal<>& ChangeStateSignal() override { return changeStateSignal; }
    Signal<>& SkipUpgradeCompleteSignal() override { return skipUpgradeCompleteSignal; }

    // Where its workers build
    Ref<WorkerGoal> GetWorkerGoal() override;
    std::optional<Rect> GetWorkBounds() const override;
    bool IsWaterWork() const override { return false; }
    ActionPointData* GetGoalActionPoint(float startX, float startY, bool engagePointRequired) override;

    void Upgrade(const std::vector<int>& selectedWorkerIds, bool closeWindowRequired) override;
    void UpgradeSkip() override;
    void OnAreaUnlock(const UserObjects& updatedObjects);  // acts only if it is open now

    Signal<> skipUpgradeCompleteSignal, changeStateSignal;
    const int id;  // of the library
    // A plain field: writing it does not invoke changeStateSignal.
    bool unlocked = false;
    const Ref<AreaData> staticData;

private:
    IUserData* const userData;
    // Null while there are no works to time; the inline getters above test for that.
    Ref<TimerBehavior> timerBehavior;
    // Left empty, it reads as 0 through buildupIndex(), so outside callers can't tell an unset
    // stage from stage 0.
    std::optional<int> _buildupIndex;
    Ref<AreaUnlockBuildupData> buildupData;
    // Serves both the unlock and the buildup getter, which hand out copies.
    Costs nextBuildupCosts;
    Ref<IActionPointStrategy> actionPointStrategy;
    Ref<QuestLocker> questLocker;
};
