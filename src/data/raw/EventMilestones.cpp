/*
 * Lists the fields of the event milestone records, with IRawEventMilestoneData last, after the
 * parts it contains.
 */
#include "data/raw/EventMilestones.h"
#include "engine/records/Record.h"

// A member renamed in EventMilestones.h has to be renamed in its list here as well.
RECORD(IRawMilestone, points, rewards, icon_file_id)
RECORD(IEventMilestoneRelation, id, type)
RECORD(IQualificationProgressBarConfig, fill_file_id, delimiter_file_id, completed_delimiter_file_id, base_color)
RECORD(IRawMilestoneProgressBarConfig, fill_file_id, background_file_id, icon_file_id)
RECORD(IRawEventMilestoneUIConfig, relation, qualification_progress_bar_config, milestone_progress_bar_config, name,
       description, button_icon_file_id, background_file_id, target_reward_file_id)
RECORD(IRawEventMilestoneData, id, start_time, end_time, min_level, unlock_quest_id, goal_quest_id, milestones,
       cyclical, event_id, ui)
