/*
 * Lists the fields of the game configuration section by section and ends with RawConfigData, which
 * gathers the sections. Parts come before their containers: RawTariff, then
 * RawPremiumCoefficientRange, then RawConfigData. Member names double as keys, so a spelling such
 * as raiting_refresh_time has to stay the same here and in the header.
 */
#include "data/raw/Config.h"
#include "engine/records/Record.h"

// A new section takes several edits: its struct and a RawConfigData member in the header, its own
// RECORD here, and its name in the RawConfigData list. The member of LootBoxAnimationsConfig and
// the analytics member contain a Cyrillic letter that looks like a Latin c. Copy those names
// instead of typing them, since the Latin spelling names no member.
RECORD(RawArtifactExchangeConfig, progress_overflow_value)
RECORD(RawCharacterTitles, female, male)
RECORD(RawConfirmLimits, spend_premium)
RECORD(RawDailyBonus, bonus_costs, min_level, premium_shop_card_icon_id)
RECORD(RawDailyTask, open_chest_image_file_id, close_chest_image_file_id, tutorial_slide_ids, rewards,
       reward_random_sets)
RECORD(RawTemporaryAreaConfig, coming_up_event_message, coming_up_event_window_header, coming_up_image_file_id)
RECORD(RawGUI, active_location_icon_file_id, coming_soon_image_file_id, coming_soon_message_alias,
       main_location_category_icon_file_id, profile_image_fallback_file_id, raiting_refresh_time, mobile_zoom_min,
       mobile_zoom_max, mobile_zoom_default, episode_recommendation_level)
RECORD(RawUser, default_avatar_icon_id)
RECORD(RawMainResources, basic, energy, experience, premium, social_energy, social_negative, social_positive,
       social_result, vip, water)
RECORD(RawIntValueConfig, value)
RECORD(IQuestHelperConfig, check_ware_spend_resource_ids)
RECORD(RawRandomMoveConfig, weight)
RECORD(RawRating, limit, resources)
RECORD(RawSkip, ratio)
RECORD(RawSocialConfig, artificial_friend_ids, blacklist_limit, favourites_limit, following_limit, max_energy_per_visit,
       usage_result, visit_min_level, visit_portal_id, wishlist_size)
RECORD(RawStartAreaConfig, id)
RECORD(RawTemporaryWorker, limit)
RECORD(RawPushNotificationMessage, alias, small_icon_id, large_icon_id)
RECORD(RawPushNotificationData, delay, messages)
RECORD(RawQuestsToPointConfig, ids)
RECORD(RawSurveyConfig, url, enabled, minimal_survey_level)
RECORD(MobileParticlesConfig, android_bundle_file_id, ios_bundle_file_id, win_bundle_file_id, webgl_bundle_file_id)
RECORD(BundleConfig, android_bundle_file_id, ios_bundle_file_id, win_bundle_file_id)
RECORD(LootBoxAnimationsConfig, bundles_сonfigs)
RECORD(RawDialogSlideBackgroundData, slide_id, background_file_id)
RECORD(RawDialogsConfig, slide_backgrounds)
RECORD(IAnalyticsConfig, conversion_levels, conversion_vip_levels)
RECORD(RawTariff, from, coefficient)
RECORD(RawPremiumCoefficientRange, resource, time, quest_condition)
RECORD(RawConfigData, artifact_exchange, character_titles, confirm_limits, daily_bonus, daily_task,
       temporary_area_config, gui, user, main_resources, object_use_count, quest_condition_helper, random_move, rating,
       resettle_cost, skip, social, sounds, start_area, temporary_worker, user_save_interval, main_location_id,
       push_notifications, quests_to_point_with_arrow, survey_button, mobile_particles, loot_box_animations, dialogs,
       analytics_сonfig, premium_coefficient_range)
