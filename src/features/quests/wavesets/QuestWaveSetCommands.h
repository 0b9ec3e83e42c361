/*
 * Declares the wave set's commands in two families. The time triggers differ only in the command
 * name and timer type they pass up. The reward commands share the handling of the reply and differ
 * in name, reason, payload and the analytics they report.
 */
#pragma once
#include "net/commands/TriggerCommand.h"

class AnalyticsHandler;
class QuestWaveSetModel;

// A time of the set is up. What the player has left in it may come to the inbox.
class QuestWaveSetTimeTrigger : public TriggerCommand {
public:
    QuestWaveSetTimeTrigger(const char* name, int setId, const char* type);

protected:
    void ProcessUpdate(ServerResponse& response) override;
};

class QuestWaveSetTrigger : public QuestWaveSetTimeTrigger {
public:
    explicit QuestWaveSetTrigger(int setId);
};

// For the end of a single wave; the payload still carries the id of the set.
class QuestWaveSetWaveTrigger : public QuestWaveSetTimeTrigger {
public:
    explicit QuestWaveSetWaveTrigger(int setId);
};

// Takes a reward of the set, which shows it in a window.
class QuestWaveSetRewardCommand : public BaseCommand {
public:
    QuestWaveSetRewardCommand(const char* name, const char* reason, QuestWaveSetModel* target);
    ~QuestWaveSetRewardCommand() override;

protected:
    void OnUpdateResources(AppliedCostData* appliedCosts) override;
    // Called once the gains have been handed to the set.
    virtual void Report(AnalyticsHandler& analytics) const = 0;

    // Holds the set, so it is still there when the reply comes.
    const Ref<QuestWaveSetModel> target;

private:
    // Only the pointer is kept, so the text must outlive the command; the derived classes pass
    // string literals.
    const char* const reason;
};

class QuestWaveSetTakeMilestoneRewardCommand : public QuestWaveSetRewardCommand {
public:
    QuestWaveSetTakeMilestoneRewardCommand(QuestWaveSetModel* target, int milestoneIndex);

protected:
    void Report(AnalyticsHandler& analytics) const override;

private:
    const int milestoneIndex;
};

class QuestWaveSetTakeMilestonePremiumRewardCommand : public QuestWaveSetRewardCommand {
public:
    QuestWaveSetTakeMilestonePremiumRewardCommand(QuestWaveSetModel* target, int milestoneIndex);

protected:
    void Report(AnalyticsHandler& analytics) const override;

private:
    const int milestoneIndex;
};

class QuestWaveSetTakeFinalRewardCommand : public QuestWaveSetRewardCommand {
public:
    explicit QuestWaveSetTakeFinalRewardCommand(QuestWaveSetModel* target);

protected:
    void Report(AnalyticsHandler& analytics) const override;
};
