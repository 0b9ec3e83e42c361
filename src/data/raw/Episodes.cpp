/*
 * Lists the fields of episodes and episode categories, with the generator, UI and page parts ahead
 * of the records that contain them.
 */
#include "data/raw/Episodes.h"
#include "engine/records/Record.h"

// The names have to match the members in Episodes.h, so rename in both places.
RECORD(RawEpisodeGenerator, cycle_time)
RECORD(RawEpisodeUI, icon_file_id, cover_image_file_id, quest_color_id, reward_icon_file_id, context_image_file_id,
       achievement_bgr_image_file_id, prolong_character_image_file_id)
RECORD(RawEpisodeData, id, parent_id, alias, description_alias, start_date, end_date, end_time, time, area_id,
       start_costs, level, required_quest_ids, prolong, permanent_access, after_complete_time, generator, ui, enabled,
       complete_quest_id, progress_quest_ids, category_id, parent_status, sticker_new, sticker_best_choice)
RECORD(RawEpisodeCategoryUiPageData, index, episode_ids, background_file_id)
RECORD(RawEpisodeCategoryData, id, alias, icon_file_id, index, ui_pages)
