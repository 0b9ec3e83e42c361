/*
 * Declares the requests that collect bonus rewards, each built with the ids that the server needs
 * and sent by the caller. Replies arrive through the overridden protected methods, which book the
 * costs and pass the gains on. Commands that need their feature again at that point hold it in a
 * Ref, so it outlives the wait for the server.
 */
#pragma once
#include <functional>
#include "data/economy/Cost.h"
#include "engine/core/Signal.h"
#include "net/Command.h"

class CinemaObjectModel;
class IAdsRewardReceiver;
class PlaytimeRewardsModel;

// Each takes out of the reply what its feature presents itself.

class CinemaGetRewardCommand : public BaseCommand {
public:
    CinemaGetRewardCommand(CinemaObjectModel* cinema, int rewardIndex, std::vector<Cost> extraRewardCosts,
                           std::function<void()> action, bool isForPayingUser);
    ~CinemaGetRewardCommand() override;
    void HandleError(const SocketCommandError&) override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;

private:
    Ref<CinemaObjectModel> cinema;
    std::vector<Cost> extraRewardCosts;  // none: it isn't the last video
    // Runs when handling completes; may be empty.
    std::function<void()> action;
    // Only chooses the message in the loot window, not the reward.
    bool isForPayingUser;
};

class DailyBonusGetRewardAdsCommand : public BaseCommand {
public:
    DailyBonusGetRewardAdsCommand(int dayOffset, IAdsRewardReceiver* receiver);
    ~DailyBonusGetRewardAdsCommand() override;

protected:
    void OnUpdateResources(AppliedCostData* appliedCosts) override;
    void ProcessErrorResponse() override;

private:
    // Told of either outcome: the loot models on success, or the error.
    Ref<IAdsRewardReceiver> adsRewardReceiver;
};

// Keeps no reference to the wheel, only its id in the request, so whoever shows the result must
// listen to rewardSignal before the reply comes.
class FortuneWheelSpinCommand : public DropLootCommand {
public:
    explicit FortuneWheelSpinCommand(int instanceId);

    // the rewards and the jackpot; empty: none
    Signal<const std::vector<Cost>&, const std::vector<Cost>&> rewardSignal;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
};

class FortuneWheelSkipCommand : public BaseCommand {
public:
    explicit FortuneWheelSkipCommand(int instanceId);
};

class PlaytimeGetRewardCommand : public BaseCommand {
public:
    PlaytimeGetRewardCommand(PlaytimeRewardsModel* target, int milestoneIndex);
    ~PlaytimeGetRewardCommand() override;

protected:
    void OnUpdateResources(AppliedCostData* appliedCosts) override;

private:
    // Receives the milestone's gains apart from the others in the reply.
    Ref<PlaytimeRewardsModel> target;
};
