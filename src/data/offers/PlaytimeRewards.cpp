/*
 * Turns a raw playtime reward into its lasting form, reading an absent cycle time as 0.
 */
#include "data/offers/PlaytimeRewards.h"
#include "data/library/Library.h"

PlaytimeRewardData::PlaytimeRewardData(const RawPlaytimeRewardData& raw)
    : Id(raw.id),
      CycleTime(raw.cycle_time.value_or(0)),
      RewardScales(raw.reward_scales),
      InboxRewardCaptionAlias(raw.inbox_reward_caption_alias),
      InboxRewardMessageAlias(raw.inbox_reward_message_alias) {
    // A record without a ui part leaves the URL empty.
    if (raw.ui) BackgroundImageUrl = Library::Instance().GetFileUrl(raw.ui->background_image_file_id);
}
