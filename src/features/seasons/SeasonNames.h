/*
 * Fixes the string ids by which the season screens name their tabs and list items. The rating tab,
 * for example, is looked up by RATING and fills its scroller under
 * SEASON_RATING_REWARD_CATEGORY_ITEM. They are plain pointers, so == between two of them compares
 * addresses; compare the text through std::string.
 */
#pragma once

// The tabs of the pass window.
namespace SeasonCategoryName {
// The star belongs to each name, not to the type, so a name added to this list needs its own.
inline constexpr const char *TASK = "season_task", *REWARD = "season_reward", *RATING = "season_rating",
                            *PERKS = "season_perks";
}

namespace SeasonItemType {
inline constexpr const char* SEASON_TASK = "season-task";
inline constexpr const char* SEASON_TASK_CONDITION_ITEM = "season-task-condition-item";
inline constexpr const char* SEASON_TASK_COMPLETED = "season-task-completed";
inline constexpr const char* SEASON_REWARD_ITEM = "season-reward-item";
inline constexpr const char* SEASON_AUTO_GENERATED_LEVEL = "season-auto-generated-level";
inline constexpr const char* SEASON_PREMIUM_REWARD_ITEM = "season-premium-reward-item";
inline constexpr const char* SEASON_RATING_ITEM = "season-rating-item";
inline constexpr const char* SEASON_RATING_REWARD_CATEGORY_ITEM = "season-rating-reward-category-item";
inline constexpr const char* SEASON_PERK_ITEM = "season-perk-item";
inline constexpr const char* SEASON_PERK_SIMPLE_ITEM = "season-perk-simple-item";
}  // namespace SeasonItemType
