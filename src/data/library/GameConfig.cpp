/*
 * Unpacks the raw game configuration into the fields that the rest of the game reads, and computes
 * prices from it. The constructor goes through the sections one after another, handing the larger
 * ones to the Init methods and turning reward lists into cost data on the way. Some values that
 * are left out get a default here, often 0, while other sections are copied as they come. The
 * price functions at the end work only on their arguments.
 */
#include "data/library/GameConfig.h"
#include "engine/core/Failure.h"

GameConfig::~GameConfig() = default;

// Sections read through Need are used directly, without a test of their own. Give its second
// argument the section's path, as the others do. A section that may be left out must be tested
// first, like temporary_area_config.
GameConfig::GameConfig(const RawConfigData& raw) {
    skipTimeRatio = Need(raw.skip, "config.skip").ratio;

    const RawDailyBonus& bonus = Need(raw.daily_bonus, "config.daily_bonus");
    dailyBonusExtraReward = CostData::CreateRewards(bonus.bonus_costs);
    dailyBonusMinLevel = bonus.min_level;
    dailyBonusPremiumShopCardIconId = bonus.premium_shop_card_icon_id;

    const RawDailyTask& task = Need(raw.daily_task, "config.daily_task");
    dailyTaskOpenChestFileId = task.open_chest_image_file_id;
    dailyTaskCloseChestFileId = task.close_chest_image_file_id;
    dailyTaskRewardRandomSets = task.reward_random_sets;
    dailyTaskBonusRewards = CostData::CreateRewards(task.rewards);
    dailyTaskTutorialSlideIds = task.tutorial_slide_ids;

    userSaveIntervalSeconds = Need(raw.user_save_interval, "config.user_save_interval").value;
    // An interval below one second is replaced by five minutes: 0 becomes 300, while 1 stays 1.
    if (userSaveIntervalSeconds < 1) userSaveIntervalSeconds = 300;

    InitGui(Need(raw.gui, "config.gui"));
    startAreaId = Need(raw.start_area, "config.start_area").id;
    mainLocationId = Need(raw.main_location_id, "config.main_location_id").value;
    defaultAvatarIconId = Need(raw.user, "config.user").default_avatar_icon_id;
    CreateDefaultSounds(Need(raw.sounds, "config.sounds"));
    InitMainResources(Need(raw.main_resources, "config.main_resources"));
    premiumSpendLimitAmount = Need(raw.confirm_limits, "config.confirm_limits").spend_premium;
    resettleCost = raw.resettle_cost;

    // The whole section may be absent; the three fields then keep the values they had before.
    if (auto& area = raw.temporary_area_config) {
        comingUpEventHeader = area->coming_up_event_window_header;
        comingUpEventMessage = area->coming_up_event_message;
        comingUpEventImageFileId = area->coming_up_image_file_id;
    }

    const RawCharacterTitles& titles = Need(raw.character_titles, "config.character_titles");
    characterMaleTitles = titles.male;
    characterFemaleTitles = titles.female;
    temporaryWorkerLimit = Need(raw.temporary_worker, "config.temporary_worker").limit.value_or(0);
    particlesConfig = raw.mobile_particles;
    lootBoxAnimationsConfig = raw.loot_box_animations;
    dialogSlideBackgrounds = Need(raw.dialogs, "config.dialogs").slide_backgrounds;
    analyticsConfig = raw.analytics_сonfig;
    _premiumCoefficientRange = raw.premium_coefficient_range;
    InitSocial(Need(raw.social, "config.social"));

    const RawRating& rating = Need(raw.rating, "config.rating");
    ratingResourceIds = rating.resources;
    ratingLimit = rating.limit;

    const RawSurveyConfig& survey = Need(raw.survey_button, "config.survey_button");
    surveyUrl = survey.url;
    surveyEnabled = survey.enabled;
    minimalSurveyLevel = survey.minimal_survey_level;

    progressOverflowValue = Need(raw.artifact_exchange, "config.artifact_exchange").progress_overflow_value;
    randomMoveObjects = Need(raw.random_move, "config.random_move");
    objectUseCount = Need(raw.object_use_count, "config.object_use_count").value;
    questHelperConfig = raw.quest_condition_helper;
    pushNotifications = raw.push_notifications;
    questsToPointWithArrow = Need(raw.quests_to_point_with_arrow, "config.quests_to_point_with_arrow").ids;
}

void GameConfig::InitGui(const RawGUI& gui) {
    activeLocationIconFileId = gui.active_location_icon_file_id;
    mainLocationCategoryBackgroundFileId = gui.main_location_category_icon_file_id;
    profileImageFallbackFileId = gui.profile_image_fallback_file_id;
    refreshRatingTime = gui.raiting_refresh_time;
    // Each zoom value falls back by itself, so a configuration may set just one of the three.
    mobileZoomMin = gui.mobile_zoom_min.value_or(DEFAULT_MOBILE_ZOOM_MIN);
    mobileZoomMax = gui.mobile_zoom_max.value_or(DEFAULT_MOBILE_ZOOM_MAX);
    mobileZoomDefault = gui.mobile_zoom_default.value_or(DEFAULT_MOBILE_ZOOM_DEFAULT);
    episode_recommendation_level = gui.episode_recommendation_level;
    comingSoonMessageAlias = gui.coming_soon_message_alias;
    comingSoonImageFileId = gui.coming_soon_image_file_id;
}

// A resource that isn't configured gets id 0, so code that uses these ids has to expect 0.
void GameConfig::InitMainResources(const RawMainResources& main) {
    basicResourceId = main.basic.value_or(0);
    premiumResourceId = main.premium.value_or(0);
    experienceResourceId = main.experience.value_or(0);
    energyResourceId = main.energy.value_or(0);
    waterResourceId = main.water.value_or(0);
    vipResourceId = main.vip.value_or(0);
    socialEnergyResourceId = main.social_energy.value_or(0);
    socialNegativeResourceId = main.social_negative.value_or(0);
    socialPositiveResourceId = main.social_positive.value_or(0);
    socialResultResourceId = main.social_result.value_or(0);
}

// Limits left out become 0 here, not a special value for "no limit". The usage costs are kept in
// raw form.
void GameConfig::InitSocial(const RawSocialConfig& social) {
    _artificialFriendIds = social.artificial_friend_ids;
    blackListsLimit = social.blacklist_limit.value_or(0);
    followingLimit = social.following_limit.value_or(0);
    favouritesLimit = social.favourites_limit.value_or(0);
    wishlistSize = social.wishlist_size.value_or(0);
    maxEnergyPerVisit = social.max_energy_per_visit.value_or(0);
    visitMinLevel = social.visit_min_level.value_or(0);
    visitPortalId = social.visit_portal_id.value_or(0);
    socialUsageCostsRaw = social.usage_result;
}

// Files sounds by type and then by action. A type without actions still gets an empty entry, so
// finding the type doesn't mean that it has a sound.
void GameConfig::CreateDefaultSounds(const Dictionary<std::string, Dictionary<std::string, int>>& raw) {
    for (auto& [type, actions] : raw) {
        auto& made = sounds[type];
        for (auto& [action, fileId] : actions) made[action] = SoundActionData(fileId);
    }
}

bool GameConfig::IsArtificialFriend(int id) const { return std::ranges::count(_artificialFriendIds, id); }

// No rate is exact: 25 at 0.6 are 15, and not a little more.
float GameConfig::RoundPrice(float price) { return std::ceil(price * 0.999999f); }

// Prices an amount in tiers, each unit at the coefficient of the tier it falls in and units below
// the lowest tier at 1. Tariffs must be sorted by ascending from. With tiers from 11 at 0.5 and
// from 21 at 0.25, an amount of 25 has 5 units at 0.25 and 10 at 0.5, which makes 6.25; the first
// 10 add 10, and 16.25 is rounded up to 17.
int GameConfig::CalculateAdaptivePremiumAmount(float amount, const std::vector<RawTariff>& tariffs) {
    float rest = amount, sum = 0;
    // Runs from the highest tier down. The test comes before the decrement, so index 0 is still
    // handled and an empty list is skipped.
    for (size_t i = tariffs.size(); i--;) {
        const RawTariff& tariff = tariffs[i];
        // Compares with the full amount, not the rest: a tier that starts above it has no units
        // and leaves the rest alone.
        if (static_cast<float>(tariff.from) > amount) continue;
        // Both ends count, hence the 1: units 21 to 25 are 5.
        sum += (rest - static_cast<float>(tariff.from) + 1) * tariff.coefficient;
        // The next lower tier ends just below this one, so no unit is charged twice.
        rest = static_cast<float>(tariff.from - 1);
    }
    // What is left lies below all tiers used and is charged at 1. Without any tariffs that is the
    // whole amount. Rounding once, at the end, keeps fractions of several tiers from each being
    // rounded up.
    return static_cast<int>(RoundPrice(rest + sum));
}
