/*
 * Models the configuration as one root, RawConfigData, whose sections are mostly small structs of
 * their own. A reader first checks that an optional section is there and then uses its fields.
 * Inside a section, a plain number starts at 0, while an optional one keeps the difference between
 * missing and 0. The types hold values without checking them, so ranges are up to the code that
 * reads them.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/core/Dictionary.h"

struct RawArtifactExchangeConfig {
    float progress_overflow_value = 0;
};
struct RawCharacterTitles {
    std::vector<std::string> female, male;
};
struct RawConfirmLimits {
    int spend_premium = 0;
};
struct RawDailyBonus {
    std::vector<Cost> bonus_costs;
    int min_level = 0, premium_shop_card_icon_id = 0;
};
struct RawDailyTask {
    int open_chest_image_file_id = 0, close_chest_image_file_id = 0;
    std::vector<int> tutorial_slide_ids;
    std::vector<Cost> rewards;
    std::vector<std::string> reward_random_sets;
};
struct RawTemporaryAreaConfig {
    std::string coming_up_event_message, coming_up_event_window_header;
    int coming_up_image_file_id = 0;
};
struct RawGUI {
    int active_location_icon_file_id = 0, coming_soon_image_file_id = 0;
    std::string coming_soon_message_alias;
    int main_location_category_icon_file_id = 0, profile_image_fallback_file_id = 0, raiting_refresh_time = 0;
    // The bounds can be missing one by one, so a maximum without a minimum is possible.
    std::optional<int> mobile_zoom_min, mobile_zoom_max, mobile_zoom_default;
    int episode_recommendation_level = 0;
};
struct RawUser {
    int default_avatar_icon_id = 0;
};
struct RawMainResources {
    // Every resource here can be unset on its own, so a section that is present does not
    // guarantee, say, water.
    std::optional<int> basic, energy, experience, premium, social_energy, social_negative, social_positive,
        social_result, vip, water;
};
// Wraps a lone number; object_use_count, user_save_interval and main_location_id share it.
struct RawIntValueConfig {
    int value = 0;
};
struct IQuestHelperConfig {
    std::vector<int> check_ware_spend_resource_ids;
};
struct RawRandomMoveConfig {
    int weight = 0;
};
struct RawRating {
    int limit = 0;
    std::vector<int> resources;
};
struct RawSkip {
    double ratio = 0;
};
struct RawSocialConfig {
    std::vector<int> artificial_friend_ids;
    // An unset limit is not a limit of 0; the reader has to handle both.
    std::optional<int> blacklist_limit, favourites_limit, following_limit, max_energy_per_visit;
    std::vector<Cost> usage_result;
    std::optional<int> visit_min_level, visit_portal_id, wishlist_size;
};
struct RawStartAreaConfig {
    int id = 0;
};
struct RawTemporaryWorker {
    std::optional<int> limit;
};
struct RawPushNotificationMessage {
    std::string alias, small_icon_id, large_icon_id;
};
struct RawPushNotificationData {
    std::optional<int> delay;
    std::vector<RawPushNotificationMessage> messages;
};
struct RawQuestsToPointConfig {
    std::vector<int> ids;
};
struct RawSurveyConfig {
    std::string url;
    // Starts as false, so the section being present does not by itself switch the survey on.
    bool enabled = false;
    int minimal_survey_level = 0;
};
struct MobileParticlesConfig {
    int android_bundle_file_id = 0, ios_bundle_file_id = 0, win_bundle_file_id = 0, webgl_bundle_file_id = 0;
};
// Unlike MobileParticlesConfig, this has no WebGL bundle.
struct BundleConfig {
    int android_bundle_file_id = 0, ios_bundle_file_id = 0, win_bundle_file_id = 0;
};
struct LootBoxAnimationsConfig {
    Dictionary<std::string, BundleConfig> bundles_сonfigs;
};  // the key's c is Cyrillic
struct RawDialogSlideBackgroundData {
    int slide_id = 0, background_file_id = 0;
};
struct RawDialogsConfig {
    std::vector<RawDialogSlideBackgroundData> slide_backgrounds;
};
struct IAnalyticsConfig {
    std::vector<int> conversion_levels, conversion_vip_levels;
};
struct RawTariff {
    // Only a from value is stored, with no upper end, so one tariff alone does not tell where it
    // stops.
    int from = 0;
    float coefficient = 0;
};
struct RawPremiumCoefficientRange {
    // Three independent lists. Nothing here sorts them by from; they keep the order in which they
    // were filled.
    std::vector<RawTariff> resource, time, quest_condition;
};

struct RawConfigData {
    std::optional<RawArtifactExchangeConfig> artifact_exchange;
    std::optional<RawCharacterTitles> character_titles;
    std::optional<RawConfirmLimits> confirm_limits;
    std::optional<RawDailyBonus> daily_bonus;
    std::optional<RawDailyTask> daily_task;
    std::optional<RawTemporaryAreaConfig> temporary_area_config;
    std::optional<RawGUI> gui;
    std::optional<RawUser> user;
    std::optional<RawMainResources> main_resources;
    std::optional<RawIntValueConfig> object_use_count;
    std::optional<IQuestHelperConfig> quest_condition_helper;
    // Keyed by int, while the other dictionaries of the configuration use string keys.
    std::optional<Dictionary<int, RawRandomMoveConfig>> random_move;
    std::optional<RawRating> rating;
    std::optional<Cost> resettle_cost;
    std::optional<RawSkip> skip;
    std::optional<RawSocialConfig> social;
    // Reading a value takes two lookups, and either key may be absent.
    std::optional<Dictionary<std::string, Dictionary<std::string, int>>> sounds;
    std::optional<RawStartAreaConfig> start_area;
    std::optional<RawTemporaryWorker> temporary_worker;
    std::optional<RawIntValueConfig> user_save_interval, main_location_id;
    // Not optional, unlike the other members: a section that was not given looks the same as an
    // empty one.
    Dictionary<std::string, RawPushNotificationData> push_notifications;
    std::optional<RawQuestsToPointConfig> quests_to_point_with_arrow;
    std::optional<RawSurveyConfig> survey_button;
    std::optional<MobileParticlesConfig> mobile_particles;
    std::optional<LootBoxAnimationsConfig> loot_box_animations;
    std::optional<RawDialogsConfig> dialogs;
    std::optional<IAnalyticsConfig> analytics_сonfig;  // the key's c is Cyrillic
    std::optional<RawPremiumCoefficientRange> premium_coefficient_range;
};
