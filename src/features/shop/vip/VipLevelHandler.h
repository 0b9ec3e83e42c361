/*
 * Declares the VIP levels and the handler that tracks where the player stands among them. The
 * handler owns one model per level; each wraps a row of fixed data and carries the flags that the
 * handler rewrites whenever the level changes. Other code reads the handler's public fields, calls
 * UpdateLevel to move the player, and listens to OnLevelChangeSignal for the result.
 */
#pragma once
#include <optional>
#include "data/economy/Cost.h"
#include "data/offers/VipLevels.h"
#include "engine/core/Signal.h"
#include "ui/scrollers/Scroller.h"

class CostModel;
class GameResource;
class IUserData;
class ResourcesHandler;
class VipLevelsWindowModel;

// One rank of honour, and what it gives.
class VipLevelModel : public Object, public IRenderableEnhancedModel {
public:
    using Costs = std::vector<Ref<CostModel>>;
    VipLevelModel(VipLevelData* staticModel, ResourcesHandler* resourcesHandler)
        : staticModel(staticModel), resourcesHandler(resourcesHandler) {}

    int Level() const { return staticModel->level; }
    // A running total, not the size of a step: the progress bar runs from the previous level's
    // amount to this one.
    int Amount() const { return staticModel->amount; }  // of VIP points
    int EnergyBonus() const { return staticModel->energyBonus; }
    int SocialEnergyBonus() const { return staticModel->socialEnergyBonus; }
    int FollowingBonus() const { return staticModel->followingBonus; }
    GameResource* VipResource() const;
    // Returns the cached list itself, so the reference is good only as long as the model lives.
    const Costs& Rewards();
    const Costs& AdditionalRewards();
    Costs GetAdditionalRewards() const;  // made anew
    Costs GetTotalRewards();
    VipLevelModel* GetPreviousLevel() const;       // none before the first
    bool HasResourceReward(int resourceId) const;  // as its special present
    // Only leaves a mark. The level's scroll item takes it when it next draws, and plays the
    // animation then.
    void PlayCompleteAnimation() { needToPlayCompleteAnimation = true; }
    bool NeedToPlayCompleteAnimation() { return std::exchange(needToPlayCompleteAnimation, false); }  // true once
    std::string LockIconUrl() const;
    std::string UnlockIconUrl() const;
    std::string EmptyLockIconUrl() const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const Ref<VipLevelData> staticModel;
    // Both are written by VipLevelHandler::SetLevel and hold only for the player's current level.
    // IsNext marks the level exactly one above it.
    bool Unlocked = false, IsNext = false;

private:
    ResourcesHandler* const resourcesHandler;
    Costs rewards, additionalRewards;
    bool needToPlayCompleteAnimation = false;
};

// The player's rank of honour. Points come with purchases, the rank itself from the server.
class VipLevelHandler : public Object {
public:
    VipLevelHandler(IUserData* userData, ResourcesHandler* resourcesHandler);
    ~VipLevelHandler() override;
    void UpdateLevel(int level, std::vector<Cost>* costs);  // takes its rewards out of them
    // VipLevel is set from the constructor on; below the first level it is the zero level, not
    // null.
    int Level() const { return VipLevel->Level(); }
    VipLevelModel* GetVipLevelDataByLevel(int level);  // a number outside the table: the nearest one
    // Takes the last entry for the highest, so the table has to be in rising order.
    VipLevelModel* GetMaxVipLevel() const { return LevelModels.empty() ? nullptr : LevelModels.back().get(); }
    VipLevelModel* GetZeroLevelModel();
    std::vector<Cost> GetSplitLevelUpCosts(int level, std::vector<Cost>& costs);
    static bool HasReward(const Cost& cost, const VipLevelModel::Costs& rewards);
    std::optional<int> GetVipLevelIndexByRewardId(int resourceId) const;
    void ShowVipLevelsWindow(std::optional<int> levelIndex = {});
    void ShowTutorial();

    // The costs are the new level's share, and empty if UpdateLevel was given none.
    Signal<VipLevelModel*, const std::vector<Cost>&> OnLevelChangeSignal;
    // Totals of the configured base and the bonuses of all unlocked levels; SetLevel overwrites
    // them, so a change made from outside doesn't last.
    int MaxEnergyPerVisit = 0, FollowingLimit = 0;
    // Set from the constructor's parameter; the private member of the same name is declared later
    // and has no value yet at that point.
    GameResource* const VipResource;  // the points
    Ref<VipLevelModel> VipLevel, NextVipLevel;
    std::vector<Ref<VipLevelModel>> LevelModels;

private:
    void SetLevel(int level);
    IUserData* const userData;
    ResourcesHandler* const resourcesHandler;
    // Not part of LevelModels, so loops over the table don't meet it.
    Ref<VipLevelModel> zeroLevel;
    Ref<VipLevelsWindowModel> windowModel;
};
