/*
 * Builds the commands of a wave set and handles their replies. Two are sent when a timer of the
 * set or of its wave runs out, and their reply may fill the inbox. Three take a reward: the
 * reply's gains are picked out by the command's reason, the base class applies the resources, the
 * set shows the gains, and Report tells analytics which reward it was.
 */
#include "features/quests/wavesets/QuestWaveSetCommands.h"
#include "app/base/IUserData.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"

QuestWaveSetTimeTrigger::QuestWaveSetTimeTrigger(const char* name, int setId, const char* type)
    : TriggerCommand(name, setId, type) {
    payload["quest_wave_set_id"] = setId;
}

QuestWaveSetTrigger::QuestWaveSetTrigger(int setId)
    : QuestWaveSetTimeTrigger(CommonCommandTypes::QUEST_WAVE_SET_TRIGGER, setId, TimerType::TYPE_QUEST_WAVE_SET) {}

QuestWaveSetWaveTrigger::QuestWaveSetWaveTrigger(int setId)
    : QuestWaveSetTimeTrigger(CommonCommandTypes::QUEST_WAVE_SET_WAVE_TRIGGER, setId,
                              TimerType::TYPE_QUEST_WAVE_SET_WAVE) {}

void QuestWaveSetTimeTrigger::ProcessUpdate(ServerResponse& response) {
    TriggerCommand::ProcessUpdate(response);
    // Comes after the common handling of the reply and passes on what it holds for the inbox.
    userData->UpdateInboxResources(response.inbox_resources);
}

QuestWaveSetRewardCommand::QuestWaveSetRewardCommand(const char* name, const char* reason, QuestWaveSetModel* target)
    : BaseCommand(name, {{"quest_wave_set_id", target->instanceId()}}), target(target), reason(reason) {
    once = true;
}

// Defined here because the header only declares QuestWaveSetModel, while the Ref to it is released
// with the command.
QuestWaveSetRewardCommand::~QuestWaveSetRewardCommand() = default;

// What the reply brings for other reasons is the player's, too.
void QuestWaveSetRewardCommand::OnUpdateResources(AppliedCostData* appliedCosts) {
    // Only gains booked under this command's reason go to the window. They are picked out before
    // the base class handles the costs, and gains for other reasons still go through the base.
    const std::vector<Cost> gains = appliedCosts->SplitPositiveCosts(reason);
    BaseCommand::OnUpdateResources(appliedCosts);
    target->OnGetReward(gains);
    Report(Analytics());
}

QuestWaveSetTakeMilestoneRewardCommand::QuestWaveSetTakeMilestoneRewardCommand(QuestWaveSetModel* target,
                                                                               int milestoneIndex)
    : QuestWaveSetRewardCommand(CommonCommandTypes::QUEST_WAVE_SET_TAKE_MILESTONE_REWARD,
                                "quest_wave_set_milestone_reward", target),
      milestoneIndex(milestoneIndex) {
    // The index is kept twice: in the payload for the server and in the member for Report.
    payload["milestone_index"] = milestoneIndex;
}

QuestWaveSetTakeMilestonePremiumRewardCommand::QuestWaveSetTakeMilestonePremiumRewardCommand(QuestWaveSetModel* target,
                                                                                             int milestoneIndex)
    : QuestWaveSetRewardCommand(CommonCommandTypes::QUEST_WAVE_SET_TAKE_MILESTONE_PREMIUM_REWARD,
                                "quest_wave_set_milestone_premium_reward", target),
      milestoneIndex(milestoneIndex) {
    payload["milestone_index"] = milestoneIndex;
}

QuestWaveSetTakeFinalRewardCommand::QuestWaveSetTakeFinalRewardCommand(QuestWaveSetModel* target)
    : QuestWaveSetRewardCommand(CommonCommandTypes::QUEST_WAVE_SET_TAKE_FINAL_REWARD, "quest_wave_set_final_reward",
                                target) {}

void QuestWaveSetTakeMilestoneRewardCommand::Report(AnalyticsHandler& analytics) const {
    // The flag tells the rewards apart: false for the free one, true for the premium one of the
    // same milestone.
    analytics.QuestWaveSetClaimMilestoneReward(milestoneIndex, false);
}

void QuestWaveSetTakeMilestonePremiumRewardCommand::Report(AnalyticsHandler& analytics) const {
    analytics.QuestWaveSetClaimMilestoneReward(milestoneIndex, true);
}

void QuestWaveSetTakeFinalRewardCommand::Report(AnalyticsHandler& analytics) const {
    // A set without a final reward in its static data has no resource to name, so nothing is
    // reported.
    if (auto& reward = target->StaticData->FinalReward) analytics.QuestWaveSetClaimFinalReward(reward->resource_id);
}
