/*
 * Turns a raw wave set record into its definition, with defaults for what the record leaves out.
 */
#include "data/quests/QuestWaveSets.h"

QuestWaveSetData::QuestWaveSetData(const RawQuestWaveSetData& raw)
    : Id(raw.id),
      Alias(raw.alias),
      PointResourceId(raw.point_resource_id.value_or(-1)),
      PremiumPassResourceId(raw.premium_pass_resource_id.value_or(-1)),
      ObjectId(raw.object_id.value_or(-1)),
      Waves(raw.waves),
      Milestones(raw.milestones),
      InboxRewardCaptionAlias(raw.inbox_reward_caption_alias),
      InboxRewardMessageAlias(raw.inbox_reward_message_alias),
      FinalReward(raw.final_reward) {
    // Without a ui block the reminder fields keep their in-class defaults, 3 and 1; a block that
    // omits the level delta also gives 3.
    if (!raw.ui) return;
    ReminderFrequency = raw.ui->buy_premium_pass_remind_level_delta.value_or(DefaultReminderFrequency);
    ReminderStartMilestone = raw.ui->buy_premium_pass_remind_start_level.value_or(DefaultReminderStartMilestone);
    FinalRewardDescriptionAlias = raw.ui->final_reward_description_alias;
}
