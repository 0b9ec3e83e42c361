/*
 * Lists the members of a quest condition and of the wide attribute record inside it. The lists go
 * by name, so look-alikes such as character_id and character_ids, or ware_id and ware_ids, each
 * need their own entry.
 */
#include "data/raw/QuestConditions.h"
#include "engine/records/Record.h"

RECORD(RawConditionDecorationState, object_id)
RECORD(RawQuestChooseOption, index, costs, rewards)
RECORD(RawQuestConditionAttribute, action, action_points, appearance_ids, area_ids, busy_state_alias, category,
       character_compare_mode, character_ids, character_id, character_tags, collection_id, compareMode, crop_object_id,
       dialog_id, episode_id, event_id, location_id, object_ids, options, outfit_ids, plan_id, research_id, resource_id,
       resource_ids, slide_id, status, target, target_quest_id, quest_ids, time, type, upgrade_index, ware_id, ware_ids,
       worker_animation, worker_hide, object_types, state, phase_index)
RECORD(RawQuestCondition, attributes, capacity, description_alias, icon_file_id, id, level, object_id,
       premium_skip_rate, quest_id, sort_index, tags, time, type)
