#pragma once
#include "app/Timers.h"
#include "data/Forward.h"
#include "engine/Geometry.h"
#include "foundation/Point.h"
#include "world/Forward.h"

class ActionPointData;
class AreaUnlockBuildupData;
class CharacterModel;
class IActionPointStrategy;
class ILocationHandler;
class IRenderableItem;
class IUserData;
struct CostData;
struct RawUserAreaData;
struct UserObjects;

// One area of the player: whether it is open, and how far the works are that open it.
class UserAreaModel : public Object, public ITriggerable {
public:
    UserAreaModel(IUserData* userData, int areaId);
    ~UserAreaModel() override;
    UserAreaModel* Update(const RawUserAreaData& record);

    int instanceId() const override { return id; }
    void OnTrigger() override { isProcessing = true; }
    std::string GetName() const;
    std::string GetIconUrl() const;
    std::string GetDescription() const;
    std::string GetUnlockButtonAlias() const;
    const std::vector<IRenderableItem*>& GetUnlockEntities() const;
    std::string GetLocationContextImageUrl() const;
    Point GetHelperArrowPoint(ILocationHandler* locations) const;

    // The stage that comes next, or is under way
    int buildupIndex() const { return _buildupIndex.value_or(0); }
    void SetBuildupIndex(int value);
    bool HasBuildups() const;
    int GetBuildupCount() const;
    int GetBuildupLevel() const;
    int GetBuildupTime() const;
    int GetBuildupWorkerCount() const;
    std::string GetAnimationStateAlias() const;
    const std::vector<CostData>& GetBuildupCosts() const;
    std::optional<Point> GetRandomBottomInnerBorderPoint() const;
    std::vector<Ref<CharacterModel>> GetWorkingCharacters() const;
    bool isConstructed() const { return !buildupData; }
    bool isUnderConstruction() const { return timerBehavior && timerBehavior->running(); }
    BaseTimer* GetUpgradeTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    int GetConstructionSkipPrice() const { return timerBehavior ? timerBehavior->GetSkipPrice() : 0; }
    bool CanUpgrade() const;
    bool IsEnoughTimeForWork(int seconds) const;

    // Where its workers build
    std::optional<Rect> GetWorkBounds() const;
    bool IsWaterWork() const { return false; }
    ActionPointData* GetGoalActionPoint(float startX, float startY);

    void Upgrade(const std::vector<int>& selectedWorkerIds, bool closeWindowRequired);
    void OnAreaUnlock(const UserObjects& updatedObjects);  // acts only if it is open now

    Signal<> skipUpgradeCompleteSignal, changeStateSignal;
    const int id;  // of the library
    bool unlocked = false;
    bool isProcessing = false;  // a command about it awaits its reply
    const Ref<AreaData> staticData;

private:
    IUserData* const userData;
    Ref<TimerBehavior> timerBehavior;
    std::optional<int> _buildupIndex;
    Ref<AreaUnlockBuildupData> buildupData;
    Ref<IActionPointStrategy> actionPointStrategy;
};
