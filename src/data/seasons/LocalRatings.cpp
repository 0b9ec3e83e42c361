#include "data/seasons/LocalRatings.h"
#include "data/library/Library.h"
#include "data/raw/LocalRatings.h"

LocalRatingRewardConfig::LocalRatingRewardConfig(const RawLocalRatingRewardConfig& raw)
    : from(raw.from), to(std::max(raw.to, 0)), costs(CostData::CreateRewards(raw.costs)), name(raw.name) {}

LocalRatingUIConfig::LocalRatingUIConfig(const RawLocalRatingUIConfig& raw)
    : name(raw.name),
      ratingIconFileId(raw.rating_icon_file_id),
      rewardBlockFileId(raw.reward_block_file_id),
      buttonIconFileId(raw.button_icon_file_id),
      qualificationProgressBarConfig(
          raw.qualification_progress_bar_config.value_or(IQualificationProgressBarConfig())) {}
std::string LocalRatingUIConfig::buttonIconFileUrl() const { return Library::Instance().GetFileUrl(buttonIconFileId); }
std::string LocalRatingUIConfig::rewardBlockUrl() const { return Library::Instance().GetFileUrl(rewardBlockFileId); }
std::string LocalRatingUIConfig::ratingIconUrl() const { return Library::Instance().GetFileUrl(ratingIconFileId); }

LocalRatingData::LocalRatingData(const RawLocalRatingData& raw)
    : id(raw.id),
      startTime(raw.start_time),
      endTime(raw.end_time),
      goalQuestId(raw.goal_quest_id),
      unlockCompleteQuestId(raw.unlock_complete_quest_id),
      groupLimit(raw.group_limit),
      uiConfig(Need(raw.ui_config, "ui_config")),
      level(raw.level),
      eventId(raw.event_id.value_or(0)) {
    for (auto& config : Need(raw.reward_config, "reward_config")) rewardConfigs.emplace_back(config);
}
