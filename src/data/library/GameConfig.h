/*
 * Keeps the global settings of the game as plain public fields, filled from one RawConfigData by
 * the constructor and its private Init helpers. Fields with an initializer hold that value until
 * the constructor sets another, so an object is readable as soon as it is built. Settings that may
 * be absent are optionals. The premium amount helpers share one static calculation and differ only
 * in the tariff list they pass to it, which they take from the same optional range.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/assets/SoundData.h"
#include "data/economy/CostData.h"
#include "data/raw/Config.h"
#include "engine/core/Dictionary.h"

// The global settings, read once from the library.
class GameConfig {
public:
    explicit GameConfig(const RawConfigData& raw);
    ~GameConfig();

    // The order of the list matters, as its first entry is the default. The empty test must come
    // before the index, because reading element 0 of an empty vector is undefined. A list of "Mr",
    // "Sir" gives "Mr", an empty one gives "".
    std::string defaultMaleTitle() const { return characterMaleTitles.empty() ? "" : characterMaleTitles[0]; }
    std::string defaultFemaleTitle() const { return characterFemaleTitles.empty() ? "" : characterFemaleTitles[0]; }
    // Guards the three wrappers below: they call value(), which throws std::bad_optional_access
    // when the range is absent.
    bool HasPremiumResourceExchangeConfig() const { return _premiumCoefficientRange.has_value(); }
    bool IsArtificialFriend(int id) const;

    static float RoundPrice(float price);  // up, as the server does

    // The callers ask HasPremiumResourceExchangeConfig first.
    static int CalculateAdaptivePremiumAmount(float amount, const std::vector<RawTariff>& tariffs);
    int CalculateAdaptivePremiumAmountForResource(float amount) const {
        return CalculateAdaptivePremiumAmount(amount, _premiumCoefficientRange.value().resource);
    }
    int CalculateAdaptivePremiumAmountForQuestCondition(float amount) const {
        return CalculateAdaptivePremiumAmount(amount, _premiumCoefficientRange.value().quest_condition);
    }
    int CalculateAdaptivePremiumAmountForTime(float amount) const {
        return CalculateAdaptivePremiumAmount(amount, _premiumCoefficientRange.value().time);
    }

    // The default equals the minimum, so an untouched configuration starts at 300, the lowest end
    // of the range 300 to 500.
    static constexpr int DEFAULT_MOBILE_ZOOM_MIN = 300, DEFAULT_MOBILE_ZOOM_MAX = 500,
                         DEFAULT_MOBILE_ZOOM_DEFAULT = 300;

    int basicResourceId = 0, premiumResourceId = 0, experienceResourceId = 0, energyResourceId = 0, waterResourceId = 0,
        vipResourceId = 0;
    int socialEnergyResourceId = 0, socialNegativeResourceId = 0, socialPositiveResourceId = 0,
        socialResultResourceId = 0;
    double skipTimeRatio = 0;
    int premiumSpendLimitAmount = 0;
    // When this is absent, Library::GetResettleCost builds its result from a default Cost instead.
    std::optional<Cost> resettleCost;
    float progressOverflowValue = 0;

    std::vector<CostData> dailyBonusExtraReward;
    int dailyBonusMinLevel = 0, dailyBonusPremiumShopCardIconId = 0;
    int dailyTaskOpenChestFileId = 0, dailyTaskCloseChestFileId = 0;
    std::vector<std::string> dailyTaskRewardRandomSets;
    std::vector<CostData> dailyTaskBonusRewards;
    std::vector<int> dailyTaskTutorialSlideIds;

    int activeLocationIconFileId = 0, mainLocationCategoryBackgroundFileId = 0, profileImageFallbackFileId = 0;
    std::string comingUpEventHeader, comingUpEventMessage, comingSoonMessageAlias;
    int comingUpEventImageFileId = 0, comingSoonImageFileId = 0;
    int mobileZoomMin = DEFAULT_MOBILE_ZOOM_MIN, mobileZoomMax = DEFAULT_MOBILE_ZOOM_MAX,
        mobileZoomDefault = DEFAULT_MOBILE_ZOOM_DEFAULT;
    int episode_recommendation_level = 0, defaultAvatarIconId = 0;
    // A lookup takes two keys, first the type and then the action, and either of them can be
    // missing.
    Dictionary<std::string, Dictionary<std::string, SoundActionData>> sounds;  // by sound type and action
    std::vector<RawDialogSlideBackgroundData> dialogSlideBackgrounds;

    int startAreaId = 0, mainLocationId = 0;
    // The save interval starts at 300 seconds, which is five minutes.
    int userSaveIntervalSeconds = 300, refreshRatingTime = 0;
    int objectUseCount = 0, temporaryWorkerLimit = 0;
    Dictionary<int, RawRandomMoveConfig> randomMoveObjects;  // by library id
    std::vector<std::string> characterMaleTitles, characterFemaleTitles;
    std::vector<int> questsToPointWithArrow;
    // This and the other optional blocks need a has_value test, or a fallback, before they are
    // read.
    std::optional<IQuestHelperConfig> questHelperConfig;
    Dictionary<std::string, RawPushNotificationData> pushNotifications;
    std::optional<IAnalyticsConfig> analyticsConfig;
    std::optional<MobileParticlesConfig> particlesConfig;
    std::optional<LootBoxAnimationsConfig> lootBoxAnimationsConfig;

    int blackListsLimit = 0, followingLimit = 0, favouritesLimit = 0, wishlistSize = 0;
    int maxEnergyPerVisit = 0, visitMinLevel = 0, visitPortalId = 0;
    std::vector<Cost> socialUsageCostsRaw;
    std::vector<int> ratingResourceIds;
    int ratingLimit = 0;
    std::string surveyUrl;
    bool surveyEnabled = false;
    int minimalSurveyLevel = 0;

private:
    void InitGui(const RawGUI& gui);
    void InitMainResources(const RawMainResources& main);
    void InitSocial(const RawSocialConfig& social);
    void CreateDefaultSounds(const Dictionary<std::string, Dictionary<std::string, int>>& raw);

    std::vector<int> _artificialFriendIds;
    // One optional covers the resource, quest condition and time tariffs together, so a single
    // test is enough for all three.
    std::optional<RawPremiumCoefficientRange> _premiumCoefficientRange;
};
