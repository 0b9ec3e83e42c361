/*
 * Plain data records for an event. RawEventData holds the times, the area, the level and quest
 * conditions and the start costs, and refers to objects, areas and quests by id. The texts and
 * pictures sit apart in RawEventUI, which an event may lack.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Shared.h"

struct RawEventUI {
    std::string title_color;
    std::optional<int> final_quest_id;
    std::string end_title_alias, start_title_alias;
    std::optional<int> panel_image_file_id, event_background_file_id;
    std::string end_congratulation_alias;
    std::optional<int> end_reward_image_file_id, hide_panel_button;
    std::string description_alias;
    std::optional<int> context_image_file_id, quest_color_id;
};

struct RawEventData {
    int id = 0;
    std::string alias;
    int start_time = 0, end_time = 0, area_id = 0;
    std::vector<Cost> start_costs;
    /* An event without a ui block has no value here, so test it before reading a title or an image
       id. */
    std::optional<RawEventUI> ui;
    std::optional<RawPosition> camera_position;
    std::vector<int> target_object_ids;
    int min_level = 0;
    std::vector<int> required_area_ids, progress_quest_ids;
    int recommended_level = 0;
};
