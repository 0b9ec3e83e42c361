/*
 * Lists the fields of events and of their UI block.
 */
#include "data/raw/Events.h"
#include "engine/records/Record.h"

// Both lists use the member names of the structs, so a rename has to be made here too.
RECORD(RawEventUI, title_color, final_quest_id, end_title_alias, start_title_alias, panel_image_file_id,
       event_background_file_id, end_congratulation_alias, end_reward_image_file_id, hide_panel_button,
       description_alias, context_image_file_id, quest_color_id)
RECORD(RawEventData, id, alias, start_time, end_time, area_id, start_costs, ui, camera_position, target_object_ids,
       min_level, required_area_ids, progress_quest_ids, recommended_level)
