/*
 * Attribute records for order boards. The base record holds the looks, slots, cooldowns and
 * commentators, together with optional parts for the window's layout and for characters that visit
 * the object. RawOrderboardAttributes adds a busy look and bonus rewards.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Commentators.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Shared.h"

// A step of a character that visits an object, and all such visits under the names of the object's actions.
struct RawFakeGoalData {
    std::string type;
    int character_id = 0;
    std::vector<RawPoint> points;
};
struct RawFakeCharacterGoalsConfigData {
    std::optional<int> goal_limit;
    std::optional<RawPoint> object_source_point;
    // Three levels deep: an action's name leads to its visits, and a visit is a list of steps.
    // Under one name, [1][0] is the first step of the second visit. Check the sizes first, as a
    // visit or the list of visits may be empty.
    Dictionary<std::string, std::vector<std::vector<RawFakeGoalData>>> goals;
};

struct RawBaseOrderboarbAttributesLayout {
    std::string type;
    std::optional<int> image_file_id;
    std::string letter_text_alias, letter_signature_alias;
    int display_text = 0, progress_bar_file_id = 0, default_milestone_box_file_id = 0, background_file_id = 0;
    std::string amount_bg_color, text_board_title_alias, text_board_title_complete_state_alias,
        text_board_description_alias, text_board_description_complete_state_alias, progress_title_alias,
        milestones_hint_alias;
};

struct RawBaseOrderboarbAttributes : RawObjectAttributes {
    std::optional<int> idle_state_id, slot_count, cooldown_cancel, cooldown_complete, reward_resource_id,
        rare_reward_resource_id;
    // The optional tells a board without this setting from one with an empty list.
    std::optional<std::vector<std::vector<std::string>>> complete_slot_randoms;
    std::vector<std::string> rare_color;
    std::optional<RawFakeCharacterGoalsConfigData> fake_character_goals;
    std::optional<RawBaseOrderboarbAttributesLayout> layout;
    std::optional<int> reward_holder_file_id;
    std::vector<IRawCommentatorData> commentators;
};

struct RawOrderboardAttributes : RawBaseOrderboarbAttributes {
    std::optional<int> busy_state_id, bonus_order_count;
    std::vector<Cost> bonus_rewards;
};
