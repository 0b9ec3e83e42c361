/*
 * Gathers texture names as constants and builds further names from a prefix and a category or
 * rank. The first group spells out its texts because they differ from the identifiers; in the
 * second a macro makes the text from the identifier itself.
 */
#pragma once
#include <string>

// The names of interface pictures that code asks for.
struct UITextureNames {
    // These identifiers can be renamed freely, as the text beside them is what the lookup gets.
    static constexpr auto ico_home_map = "icon-map", ico_home_location = "icon-home-location",
                          ui_ico_resettle = "ui_icon_resettle", ui_ico_dwelling = "ui_ico_unsettled",
                          ui_ico_category_prefix = "ui_ico_ctg_", ui_icon_quest_set_bonus = "ui_icon_bonus",
                          ui_icon_rank_prefix = "ui_icon_rank", ui_achievement_prefix = "ui_achievement_frame",
                          sticker_extra_offer = "ui_offer_extra_label";
// NAMED(ui_ico_tick) becomes ui_ico_tick = "ui_ico_tick", so renaming such a constant also changes
// the texture that is asked for. The macro is undefined after the list to keep it out of the files
// that include this header.
#define NAMED(name) static constexpr auto name = #name;
    NAMED(preloader_small)
    NAMED(ui_btn_game_mode_move)
    NAMED(ui_btn_game_mode_remove)
    NAMED(ui_btn_game_mode_store)
    NAMED(ui_btn_icon_open)
    NAMED(ui_button_refresh)
    NAMED(ui_btn_exit_red)
    NAMED(ui_btn_upgrade)
    NAMED(ui_bgr_quest_item_base)
    NAMED(ui_vip_bonus_following)
    NAMED(ui_phase_orderboard_progress_bg)
    NAMED(ui_icon_bookmark)
    NAMED(ui_icon_bookmark_disabled)
    NAMED(ui_icon_fake_work)
    NAMED(ui_ico_cross)
    NAMED(ui_ico_arrow)
    NAMED(ui_ico_in_work)
    NAMED(ui_ico_expired)
    NAMED(ui_ico_inactive)
    NAMED(ui_achievement_progress_delimiter)
    NAMED(ui_icon_locked_event_condition)
    NAMED(sticker_green)
    NAMED(ui_offer_discount_label)
    NAMED(ui_icon_town_point)
    NAMED(sticker_vip_coins_reward)
    NAMED(ui_season_quick_access_button_back)
    NAMED(ui_fast_access_text_back)
    NAMED(ui_season_quick_access_reward_icon)
    NAMED(ui_season_level_back)
    NAMED(ui_icon_season_global_task_future)
    NAMED(ui_progress_bar_part_season_reward)
    NAMED(ui_check_lvl_passed)
    NAMED(icon_anonymous)
    NAMED(ui_icon_pet_hp_2x)
    NAMED(ui_icon_perk)
    NAMED(ui_season_reward_lock_back)
    NAMED(ico_home_map_bgr)
    NAMED(ui_season_icon_lock)
    NAMED(ui_empty_reward_icon)
    NAMED(quest_bg_base)
    NAMED(ui_icon_question_mark)
    NAMED(ui_ico_tick)
    NAMED(ui_bgr_quest_panel_item)
#undef NAMED
    static std::string getCategoryIconTextureName(const std::string& textureName) {
        // "map" gives "ui_ico_ctg_map".
        return ui_ico_category_prefix + textureName;
    }
    // Rank 3 gives "ui_icon_rank3". The number must become a string first: the prefix is a plain
    // character pointer, and adding an int would move it along the text.
    static std::string getRankIconTextureName(int rank) { return ui_icon_rank_prefix + std::to_string(rank); }
    static std::string GetAchievementRankTextureName(int rank) { return ui_achievement_prefix + std::to_string(rank); }
};
