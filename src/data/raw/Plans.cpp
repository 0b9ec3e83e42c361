/*
 * Lists the members of plans, of the costs for prolonging them and of the workers' settings that
 * the attribute records share.
 */
#include "data/raw/Plans.h"
#include "engine/records/Record.h"

RECORD(RawPlanData, id, object_id, cycle, index, enabled, reward, event_id, episode_id, season_id, season_stage_index,
       ingredients, additional_rewards, research_id, quest_action)
RECORD(RawProlongPlanData, time, costs)
RECORD(RawWorkersConfigData, hide, animation, work_place_behavior, work_places_visible)
