/*
 * Describes episodes and the categories that group them. An episode owns its costs, prolongation
 * plans and optional UI block, while a category's pages list episodes by id.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Characters.h"

struct RawEpisodeGenerator {
    int cycle_time = 0;
};
struct RawEpisodeUI {
    std::optional<int> icon_file_id, cover_image_file_id, quest_color_id, reward_icon_file_id, context_image_file_id;
    std::optional<int> achievement_bgr_image_file_id, prolong_character_image_file_id;
};

struct RawEpisodeData {
    int id = 0, parent_id = 0;
    std::string alias, description_alias;
    int start_date = 0, end_date = 0;
    std::optional<int> end_time, time;
    int area_id = 0;
    std::vector<Cost> start_costs;
    int level = 0;
    std::vector<int> required_quest_ids;
    /* The same plan type that characters use in prolong_hiring_plans, hence the include of
       Characters.h. */
    std::vector<RawProlongEntityData> prolong;
    int permanent_access = 0, after_complete_time = 0;
    std::optional<RawEpisodeGenerator> generator;
    std::optional<RawEpisodeUI> ui;
    int enabled = 0, complete_quest_id = 0;
    std::vector<int> progress_quest_ids;
    int category_id = 0;
    std::string parent_status;
    int sticker_new = 0, sticker_best_choice = 0;
};

struct RawEpisodeCategoryUiPageData {
    int index = 0;
    std::vector<int> episode_ids;
    int background_file_id = 0;
};
struct RawEpisodeCategoryData {
    int id = 0;
    std::string alias;
    int icon_file_id = 0, index = 0;
    /* Three cases are possible: no list at all, an empty list and a filled one. */
    std::optional<std::vector<RawEpisodeCategoryUiPageData>> ui_pages;
};
