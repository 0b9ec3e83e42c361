/*
 * Declares the season's actions: two premium purchases and a jump to the pass window. The
 * purchases hold their season or slot in a Ref, so the price, icons and text can be read from it
 * at any time while the question is open. Nothing is cached except the level at which the skip was
 * offered.
 */
#pragma once
#include "features/economy/costs/Purchases.h"
#include "features/hud/actions/GoToActions.h"

class SeasonDailyTaskSlotModel;
class SeasonModel;

// Buys the next level of the pass. The player is always asked.
class SeasonSkipLevelAction : public SpendPremiumAction, public ISubject {
public:
    explicit SeasonSkipLevelAction(SeasonModel* season);
    ~SeasonSkipLevelAction() override;
    void Execute() override;
    void ConfirmAction() override;
    int confirmAmount() const override;
    // True once the entities are disabled or the level differs from the one noted at creation.
    bool isOver() const override;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

private:
    const Ref<SeasonModel> season;
    // Compared as an optional: two empty values are equal, while an empty one differs from any
    // number, including 0.
    const std::optional<int> level;  // from which it leads on
};

class SeasonSkipDailyTaskSlotTimerAction : public SpendPremiumAction, public ISubject {
public:
    explicit SeasonSkipDailyTaskSlotTimerAction(SeasonDailyTaskSlotModel* slot);
    ~SeasonSkipDailyTaskSlotTimerAction() override;
    int confirmAmount() const override;
    bool isOver() const override;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

protected:
    Ref<AbstractCommand> command() override;
    void IsProcessing(AbstractCommand* sent) override;

private:
    // Must not be null: its price, cooldown and season are read without a check.
    const Ref<SeasonDailyTaskSlotModel> slot;
};

class ShowPassWindowAction : public HubAction {
public:
    explicit ShowPassWindowAction(IUserData* userData, int seasonId = 0) : HubAction(userData), seasonId(seasonId) {}
    void Execute() override;

private:
    const int seasonId;  // 0: the first one
};
