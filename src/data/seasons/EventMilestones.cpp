#include "data/seasons/EventMilestones.h"
#include "data/library/Library.h"

std::string MilestoneData::iconUrl() const { return Library::Instance().GetFileUrl(_iconFileId); }

std::string QualificationProgressBarConfig::fillUrl() const {
    return Library::Instance().GetFileUrl(_raw.fill_file_id);
}
std::string QualificationProgressBarConfig::delimiterUrl() const {
    return Library::Instance().GetFileUrl(_raw.delimiter_file_id);
}
std::string QualificationProgressBarConfig::completedDelimiterUrl() const {
    return Library::Instance().GetFileUrl(_raw.completed_delimiter_file_id);
}

std::string MilestoneProgressBarConfig::iconUrl() const { return Library::Instance().GetFileUrl(_raw.icon_file_id); }
std::string MilestoneProgressBarConfig::backgroundUrl() const {
    return Library::Instance().GetFileUrl(_raw.background_file_id);
}
std::string MilestoneProgressBarConfig::fillUrl() const { return Library::Instance().GetFileUrl(_raw.fill_file_id); }

EventMilestoneUIConfig::EventMilestoneUIConfig(const IRawEventMilestoneUIConfig& raw)
    : name(raw.name),
      description(raw.description),
      relation(raw.relation),
      qualificationProgressBarConfig(raw.qualification_progress_bar_config.value_or(IQualificationProgressBarConfig())),
      milestoneProgressBarConfig(raw.milestone_progress_bar_config.value_or(IRawMilestoneProgressBarConfig())),
      _buttonIconFileId(raw.button_icon_file_id),
      _backgroundFileId(raw.background_file_id),
      _targetRewardFileId(raw.target_reward_file_id) {}
std::string EventMilestoneUIConfig::buttonIconUrl() const { return Library::Instance().GetFileUrl(_buttonIconFileId); }
std::string EventMilestoneUIConfig::backgroundUrl() const { return Library::Instance().GetFileUrl(_backgroundFileId); }
std::string EventMilestoneUIConfig::targetRewardUrl() const {
    return Library::Instance().GetFileUrl(_targetRewardFileId);
}

EventMilestoneData::EventMilestoneData(const IRawEventMilestoneData& raw)
    : id(raw.id),
      startTime(raw.start_time),
      endTime(raw.end_time),
      minLevel(raw.min_level),
      unlockQuestId(raw.unlock_quest_id),
      goalQuestId(raw.goal_quest_id),
      milestones(raw.milestones.begin(), raw.milestones.end()),
      cyclical(raw.cyclical == 1),
      eventId(raw.event_id.value_or(0)),
      ui(Need(raw.ui, "ui")) {}

int EventMilestoneData::GetFinalMilestoneRewardAmount() const {
    return milestones.empty() || milestones.back().rewards.empty() ? 0 : milestones.back().rewards[0].delta;
}

EventData* EventMilestoneData::GetEvent() const { return Library::Instance().GetEvent(eventId); }
