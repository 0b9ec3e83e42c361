/*
 * Gives each thing the player does an event name, a payload and, where something was paid or
 * earned, a value. The public methods end in LogEvent, some by way of LogProduct, LogLevel or
 * SkipTimer. LogEvent checks the player's setting, builds the payload map and hands it to the
 * aggregator, which passes it to the four back ends registered in Init. Before Init, events are
 * dropped, so callers can reach the handler through Analytics() at any time without checking it.
 */
#include "services/analytics/AnalyticsHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "services/analytics/AnalyticsBackEnds.h"
#include "services/analytics/AnalyticsEventName.h"

namespace Name = AnalyticsEventName;

static std::string Text(int id) { return std::to_string(id); }  // the services take an event's subject as a text

// Returns a copy, and a default one if the library has no config or the config has no analytics
// part. It is read anew at each level change, so a config loaded later is picked up.
static IAnalyticsConfig Config() {
    auto& config = Library::Instance().config;
    return config ? config->analyticsConfig.value_or(IAnalyticsConfig()) : IAnalyticsConfig();
}

// Callers need no null check: with no user, or a user without analytics, they get a fresh handler
// that never went through Init, and its LogEvent drops everything.
AnalyticsHandler& Analytics() {
    auto* running = IUserData::current ? IUserData::current->analytics() : nullptr;
    // The reference is for use at once; keeping it beyond the frame would leave it dangling.
    return running ? *running : *New<AnalyticsHandler>();  // it lives to the end of the frame
}

// Both are defined here, where the back ends are complete types. AnalyticsBackEnds.h includes the
// handler's header, so that header cannot include it in turn.
AnalyticsHandler::AnalyticsHandler() = default;
AnalyticsHandler::~AnalyticsHandler() = default;

// The services are not spoken to before the player has answered the question of consent.
void AnalyticsHandler::Init(const AnalyticsConfig& config, PlayerPreferences* userPreferences,
                            ResourcesHandler* resourcesHandler) {
    Logger::LogInfo(std::string("[analytics] init. Personalized ads:") +
                    (config.IsPersonalizedAdsAccepted ? "True" : "False"));
    // LogEvent tests this pointer to tell whether Init has run, which also covers its use of
    // _aggregator.
    _userPreferences = userPreferences;
    _gameStatsAnalytics = New<GameStatsAnalytics>();
    // The game stats back end needs the resources for balances and the premium alias; without them
    // it sends empty ones.
    _gameStatsAnalytics->SetDependencies(resourcesHandler);
    _aggregator = New<AnalyticsAggregator>();
    // The order of registration is the order in which the services get each event.
    _aggregator->Register(New<GoogleAnalytics>());
    _aggregator->Register(New<FacebookAnalytics>());
    _aggregator->Register(New<AttributionAnalytics>());
    _aggregator->Register(_gameStatsAnalytics);
    // Last, because it walks the registered back ends; one added afterwards would not be
    // initialised.
    _aggregator->InitAggregators(config);
}

void AnalyticsHandler::LogEvent(const std::string& name, Value::Map parameters, int value) {
    // The setting is read at each event, so a change by the player counts from the next one. This
    // also stops events that come before Init.
    if (!_userPreferences || !_userPreferences->analyticsEnabled()) return;
    Value payload;
    // Makes the payload a map even without parameters; the back ends walk it as a map without a
    // check.
    payload.MakeMap() = std::move(parameters);
    // A value of 1 or more gets the default currency unless the payload names one.
    // SkipCooldown(12, 5) thus sends object_id "12" and currency "USD" with value 5; with a price
    // of 0 the currency is left out.
    if (value >= 1 && !payload.Find(Name::Currency)) payload[Name::Currency] = Name::DefaultCurrency;
    // A float holds whole numbers exactly up to 16,777,216; larger values may be rounded.
    _aggregator->LogEvent(name, static_cast<float>(value), payload);
}

// Product data carries its own price and currency, so the event's value stays 0 and no default
// currency is added. Data that is not a map still gives the event, with an empty payload.
void AnalyticsHandler::LogProduct(const std::string& name, const Value& data) {
    auto* product = data.As<Value::Map>();
    LogEvent(name, product ? *product : Value::Map());
}

// Sends the level event and, for a level on the conversion list, a second event with the level in
// its name. With 5 and 10 on the list, level 5 sends "level_up" and then "level_up_5", while level
// 6 sends just the first.
void AnalyticsHandler::LogLevel(const std::string& name, const std::string& conversion, int level,
                                const std::vector<int>& conversionLevels) {
    LogEvent(name, {{Name::Level, Text(level)}});
    // Count serves as a test for presence, so a level listed twice still gives one conversion
    // event.
    if (std::ranges::count(conversionLevels, level)) LogEvent(conversion + Text(level));
}

// The skipped timers below share one event name, and the action in "target" tells them apart. The
// price paid is the event's value.
void AnalyticsHandler::SkipTimer(int objectId, int confirmAmount, const std::string& action) {
    LogEvent("user_skip_timer", {{"object_id", Text(objectId)}, {Name::Target, action}}, confirmAmount);
}

// Purchases, premium currency and levels

void AnalyticsHandler::Purchase(const Value& data) { LogProduct(Name::Purchase, data); }
// Reaches Facebook as well as the two services that take every event; attribution drops it.
void AnalyticsHandler::BeginCheckout(const Value& data) { LogProduct(Name::BeginCheckout, data); }
void AnalyticsHandler::DeclineCheckout(const Value& data) { LogProduct(Name::DeclineCheckout, data); }
// The amount is the value, which game stats turns into a standard accrual. The reason
// "order_complete" makes it count as bought there.
void AnalyticsHandler::EarnVirtualCurrency(int value, const std::string& reason) {
    LogEvent(Name::EarnVirtualCurrency, {{"reason", reason}}, value);
}
// Game stats has no standard form for this event, so it goes out under its own name.
void AnalyticsHandler::SpendVirtualCurrency(int value, const std::string& reason) {
    LogEvent(Name::SpendVirtualCurrency, {{"reason", reason}}, value);
}
// The price is the value and the amount stays in the payload. Game stats reads both for its
// standard payment, so 5 pieces for 20 arrive as purchaseAmount 5 and purchasePrice 20.
void AnalyticsHandler::BuyResource(int resourceId, int amount, int price, const std::string& action) {
    LogEvent(Name::BuyResources, {{"target", action}, {"resource_id", resourceId}, {"amount", amount}}, price);
}
// Just the id, with no price: the event marks which one was bought and adds no value to it.
void AnalyticsHandler::PurchasePiggyBank(int piggyBankId) {
    LogEvent("purchase_piggy_bank", {{"piggy_bank_id", Text(piggyBankId)}});
}
// The name is shared through the constants, unlike that of the season pass below, which stands
// here alone.
void AnalyticsHandler::PurchaseQuestWaveSetPremiumPass(int premiumPassId) {
    LogEvent(Name::UserQuestWavePremiumPassBuy, {{"premium_pass_id", Text(premiumPassId)}});
}
void AnalyticsHandler::SeasonPremiumPassBuy(int seasonId) {
    LogEvent("user_season_premium_pass_buy", {{"season_id", Text(seasonId)}});
}
// The two events part ways in the back ends: Facebook takes both, attribution just the numbered
// one, and game stats rewrites the plain one as its standard level event.
void AnalyticsHandler::LevelUp(int level) {
    LogLevel(Name::LevelUp, Name::LevelUpConversion, level, Config().conversion_levels);
}
// Works like LevelUp with its own list of levels. The names do not match the "level_up_" prefix,
// so neither Facebook nor attribution takes them.
void AnalyticsHandler::VipLevelChange(int level) {
    LogLevel(Name::UserVipLevelChange, Name::VipLevelUpConversion, level, Config().conversion_vip_levels);
}

// Skips and other premium spending

void AnalyticsHandler::SkipCondition(int conditionId, const std::string& questType, int confirmAmount) {
    LogEvent("user_skip_condition", {{"quest_condition", Text(conditionId)}, {"target", questType}}, confirmAmount);
}
// No price is passed, so the value is 0 and the event carries neither value nor currency. The same
// goes for the failed task below.
void AnalyticsHandler::SkipDailyTaskActiveCondition(int conditionId) {
    LogEvent("user_skip_daily_task_active", {{"quest_condition", Text(conditionId)}});
}
void AnalyticsHandler::SkipDailyTaskFailedCondition(int conditionId) {
    LogEvent("user_skip_daily_task_failed", {{"quest_condition", Text(conditionId)}});
}
// Has an event of its own and does not go through SkipTimer, so it carries no target.
void AnalyticsHandler::SkipCooldown(int objectId, int confirmAmount) {
    LogEvent("user_skip_cooldown", {{"object_id", Text(objectId)}}, confirmAmount);
}
// From here to the queue and worker timers, the methods differ just in the action text. A new kind
// of timer needs a new action, not a new event.
void AnalyticsHandler::SkipTimerExploring(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "exploring");
}
void AnalyticsHandler::SkipTimerFactory(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "factory");
}
void AnalyticsHandler::SkipTimerFarm(int objectId, int confirmAmount) { SkipTimer(objectId, confirmAmount, "farm"); }
void AnalyticsHandler::SkipTimerResearch(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "research");
}
void AnalyticsHandler::SkipTimerUpgrade(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "upgrade");
}
void AnalyticsHandler::SkipTimerArtifactExchange(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "artifact_exchange");
}
void AnalyticsHandler::SkipTimerQueueFactory(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "queue_factory");
}
void AnalyticsHandler::SkipTimerLocalWorkerObject(int objectId, int confirmAmount) {
    SkipTimer(objectId, confirmAmount, "local_worker_object");
}
// The quest's id goes under "achievement_quest", not under the "quest_id" of the quest events.
void AnalyticsHandler::SkipAchievementQuest(int questId, int confirmAmount) {
    LogEvent("user_skip_achievement", {{"achievement_quest", Text(questId)}}, confirmAmount);
}
// Fake work and time wait use the same key as SkipCondition, but the event name tells the kind of
// condition and there is no target.
void AnalyticsHandler::SkipTimerFakeWork(int conditionId, int confirmAmount) {
    LogEvent("user_skip_fake_work", {{"quest_condition", Text(conditionId)}}, confirmAmount);
}
void AnalyticsHandler::SkipTimeWait(int conditionId, int confirmAmount) {
    LogEvent("user_skip_time_wait", {{"quest_condition", Text(conditionId)}}, confirmAmount);
}
// The price is the value; the id says which season it was, not which level was skipped.
void AnalyticsHandler::SeasonLevelSkip(int seasonId, int skipPrice) {
    LogEvent("user_season_pass_level_skip", {{"season_id", Text(seasonId)}}, skipPrice);
}
void AnalyticsHandler::MergeMiniGameDeckCooldownSkip(int objectId, int skipAmount) {
    LogEvent("user_merge_mini_game_deck_cooldown_skip", {{"object_id", Text(objectId)}}, skipAmount);
}
// The days come as a text made by the caller and are passed on unchanged; the price is the value.
void AnalyticsHandler::EpisodeProlong(int episodeId, int confirmAmount, const std::string& days) {
    LogEvent("user_episode_prolong", {{"episode_id", Text(episodeId)}, {"days", days}}, confirmAmount);
}
void AnalyticsHandler::CharacterProlong(int characterId, int confirmAmount, const std::string& days) {
    LogEvent("user_character_prolong", {{"character_id", Text(characterId)}, {"days", days}}, confirmAmount);
}
// The object is a text and the phase a number. Reactivating and prolonging take the same
// parameters and differ in the event name.
void AnalyticsHandler::ReactivateQuestMap(int objectId, int phaseIndex, int confirmAmount) {
    LogEvent("user_quest_map_reactivated", {{"object_id", Text(objectId)}, {"phase_index", phaseIndex}}, confirmAmount);
}
void AnalyticsHandler::ProlongQuestMap(int objectId, int phaseIndex, int confirmAmount) {
    LogEvent("user_quest_map_prolong", {{"object_id", Text(objectId)}, {"phase_index", phaseIndex}}, confirmAmount);
}
// This and the two iterated variants after it send the object and the price; the event name alone
// tells which costs were generated.
void AnalyticsHandler::TargetExploringGenerateCosts(int objectId, int confirmAmount) {
    LogEvent("user_target_exploring_generate_costs", {{"object_id", Text(objectId)}}, confirmAmount);
}
void AnalyticsHandler::IteratedExploringGenerateCosts(int objectId, int confirmAmount) {
    LogEvent("user_iterated_exploring_generate_costs", {{"object_id", Text(objectId)}}, confirmAmount);
}
void AnalyticsHandler::IteratedExploringGenerateRepairCosts(int objectId, int confirmAmount) {
    LogEvent("user_iterated_exploring_gen_rep_costs", {{"object_id", Text(objectId)}}, confirmAmount);
}

// Buying and unlocking

void AnalyticsHandler::BuyWare(int wareId, int confirmAmount, const std::string& category) {
    // The category travels beside the id, so purchases can be grouped without looking the ware up.
    LogEvent("user_buy_ware", {{"ware_id", Text(wareId)}, {"category", category}}, confirmAmount);
}
// The slot goes in as the index the caller gives, with no shift to count from one.
void AnalyticsHandler::BuySlotQueueFactory(int objectId, int confirmAmount, int slotIndex) {
    LogEvent("user_queue_factory_buy_slot", {{"object_id", Text(objectId)}, {"slot_index", slotIndex}}, confirmAmount);
}
// Time and target describe the hire, while the price is kept apart as the value.
void AnalyticsHandler::HireCharacter(int characterId, int confirmAmount, int time, const std::string& target) {
    LogEvent("user_hire_character", {{"character_id", Text(characterId)}, {"time", time}, {"target", target}},
             confirmAmount);
}
void AnalyticsHandler::UnlockAppearance(int appearanceId, int confirmAmount) {
    LogEvent("user_unlock_appearance ", {{"appearance_id", Text(appearanceId)}}, confirmAmount);
}
void AnalyticsHandler::UnlockOutfit(int outfitId, int confirmAmount) {
    LogEvent("user_unlock_outfit", {{"outfit_id", Text(outfitId)}}, confirmAmount);
}
// Areas and characters are unlocked here without a price; the appearances and outfits above carry
// one.
void AnalyticsHandler::UnlockArea(int areaId) { LogEvent("user_unlock_area", {{"area_id", Text(areaId)}}); }
void AnalyticsHandler::BuildArea(int areaId) { LogEvent("user_build_area", {{"area_id", Text(areaId)}}); }
void AnalyticsHandler::UnlockCharacter(int characterId) {
    LogEvent("user_unlock_character", {{"character_id", Text(characterId)}});
}
// State and layer unlocks have the same shape: the object, the index within it and the price as
// value.
void AnalyticsHandler::UnlockCustomState(int objectId, int index, int confirmAmount) {
    LogEvent("user_unlock_custom_state", {{"object_id", Text(objectId)}, {"index", index}}, confirmAmount);
}
void AnalyticsHandler::UnlockCustomLayer(int objectId, int index, int confirmAmount) {
    LogEvent("user_unlock_custom_layer", {{"object_id", Text(objectId)}, {"index", index}}, confirmAmount);
}
void AnalyticsHandler::UnlockAvatarIcon(int avatarIconId) {
    LogEvent("unlock_avatar_icon", {{"avatarIconId", Text(avatarIconId)}});
}
// The id goes in as a number here, not as a text like quest_id or object_id.
void AnalyticsHandler::UnlockAchievement(int achievementId) {
    LogEvent(Name::UnlockAchievement, {{"achievement_id", achievementId}});
}
// The resource stays a number beside the object's text. The exchange and its spending are two
// events with equal parameters.
void AnalyticsHandler::ArtifactExchange(int objectId, int resourceId) {
    LogEvent("user_artifact_exchange", {{"object_id", Text(objectId)}, {"resource_id", resourceId}});
}
void AnalyticsHandler::ArtifactExchangeSpend(int objectId, int resourceId) {
    LogEvent("user_artifact_exchange_spend", {{"object_id", Text(objectId)}, {"resource_id", resourceId}});
}

// Quests, dialogs, daily tasks and wave sets

void AnalyticsHandler::QuestComplete(int questId, const std::string& questType) {
    // The type goes along with the id, as it does in SkipCondition, though there its key is
    // "target".
    LogEvent("user_quest_completed", {{"quest_id", Text(questId)}, {"quest_type", questType}});
}
void AnalyticsHandler::QuestShow(int questId) { LogEvent("user_quest_shown", {{"quest_id", Text(questId)}}); }
// The dialog events of quests and objects share their names. The key tells them apart: "quest_id"
// here, "object_id" in the object methods below.
void AnalyticsHandler::QuestDialogViewed(int questId) { LogEvent("user_dialog_viewed", {{"quest_id", Text(questId)}}); }
void AnalyticsHandler::QuestDialogReview(int questId) { LogEvent("user_dialog_review", {{"quest_id", Text(questId)}}); }
void AnalyticsHandler::QuestDialogSkip(int questId) { LogEvent("user_dialog_skip", {{"quest_id", Text(questId)}}); }
void AnalyticsHandler::ObjectDialogViewed(int objectId) {
    LogEvent("user_dialog_viewed", {{"object_id", Text(objectId)}});
}
void AnalyticsHandler::ObjectDialogReview(int objectId) {
    LogEvent("user_dialog_review", {{"object_id", Text(objectId)}});
}
void AnalyticsHandler::ObjectDialogSkip(int objectId) { LogEvent("user_dialog_skip", {{"object_id", Text(objectId)}}); }
void AnalyticsHandler::DailyTaskTakeReward(int day) { LogEvent("user_daily_task_take_reward", {{"day", Text(day)}}); }
// The flag is a fixed text; the event says that the bonus was taken, not which day or how much.
void AnalyticsHandler::DailyTaskTakeBonus() { LogEvent("user_daily_task_take_bonus", {{"rewarded", "1"}}); }
// Sends both counts, so a bonus taken with 3 of 5 orders done can be told from one with all 5.
void AnalyticsHandler::OrderSetGetBonus(int objectId, int completeOrderCount, int orderCount) {
    LogEvent(
        "user_order_set_bonus_get",
        {{"object_id", Text(objectId)}, {"complete_order_count", completeOrderCount}, {"order_count", orderCount}});
}
// The index is sent next to the id, as the id alone does not give the quest's place in the set.
void AnalyticsHandler::QuestWaveSetQuestCompleted(int questId, int questIndex) {
    LogEvent(Name::UserQuestWaveCompleted, {{"quest_id", Text(questId)}, {"quest_index", questIndex}});
}
void AnalyticsHandler::QuestWaveSetClaimMilestoneReward(int milestoneIndex, bool isPremium) {
    LogEvent(Name::UserQuestWaveClaimMileStoneReward,
             {{"milestone_index", Text(milestoneIndex)}, {"is_premium ", isPremium}});
}
// The final reward is told by its object; there is no milestone index or premium flag as in the
// event before.
void AnalyticsHandler::QuestWaveSetClaimFinalReward(int objectId) {
    LogEvent(Name::UserQuestWaveClaimFinalReward, {{"object_id", Text(objectId)}});
}
void AnalyticsHandler::QuestWaveSetObjectPlaced(int objectId) {
    LogEvent(Name::UserQuestWaveObjectPlaced, {{"object_id", Text(objectId)}});
}

// Episodes and seasons

void AnalyticsHandler::EpisodeStart(int episodeId) { LogEvent(Name::EpisodeStart, {{"episode_id", Text(episodeId)}}); }
// The name has to stay the constant that game stats compares with, because this event makes it
// report the current balances first.
void AnalyticsHandler::EpisodeComplete(int episodeId) {
    LogEvent(Name::EpisodeComplete, {{"episode_id", Text(episodeId)}});
}
void AnalyticsHandler::EpisodeFail(int episodeId) { LogEvent("user_episode_fail", {{"episode_id", Text(episodeId)}}); }
void AnalyticsHandler::EpisodeBonusClick(int episodeId) {
    LogEvent("user_episode_bonus_click ", {{"episode_id", Text(episodeId)}});
}
// The season's level uses the key "lvl_id" and an event name of its own, so it is never taken for
// the player's level and leads to no conversion.
void AnalyticsHandler::SeasonLevelChange(int level, int seasonId) {
    LogEvent("user_season_pass_level_change", {{"lvl_id", Text(level)}, {"season_id", seasonId}});
}
void AnalyticsHandler::SeasonCompletedTasksView(int seasonId) {
    LogEvent("user_season_completed_tasks_view", {{"season_id", Text(seasonId)}});
}
void AnalyticsHandler::SeasonPerksCategoryView(int seasonId) {
    LogEvent("user_season_perks_category_view", {{"season_id", Text(seasonId)}});
}
// A tap on the arrow, a drag of the scroll bar and a held arrow are three separate events, each
// with just the season.
void AnalyticsHandler::SeasonArrowUse(int seasonId) { LogEvent("user_arrow_use", {{"season_id", Text(seasonId)}}); }
void AnalyticsHandler::SeasonScrollBarUse(int seasonId) {
    LogEvent("user_scroll_bar_use", {{"season_id", Text(seasonId)}});
}
void AnalyticsHandler::SeasonArrowHoldUse(int seasonId) {
    LogEvent("user_arrow_hold_use", {{"season_id", Text(seasonId)}});
}

// Market sale, storage and stock

void AnalyticsHandler::MarketSaleUnlock() { LogEvent(Name::MarketSaleUnlock); }
// The slot's id goes under "slot_index". Filling and cutting send the same three numbers, so they
// can be compared slot by slot.
void AnalyticsHandler::MarketSlotFill(int resourceId, int slotId, int resourceAmount) {
    LogEvent(Name::MarketSlotFill,
             {{"resource_id", resourceId}, {"slot_index", slotId}, {"resource_amount", resourceAmount}});
}
void AnalyticsHandler::MarketSlotCut(int resourceId, int slotId, int resourceAmount) {
    LogEvent(Name::MarketSlotCut,
             {{"resource_id", resourceId}, {"slot_index", slotId}, {"resource_amount", resourceAmount}});
}
// The cost of the slot is the value, so it gets the default currency if it is 1 or more.
void AnalyticsHandler::MarketSlotUnlock(int slotId, int value) {
    LogEvent(Name::MarketSlotUnlock, {{"slot_index", slotId}}, value);
}
// The arguments come as level and then slot, the level going under "slot_upgrade_index". Both are
// ints, so a swapped call would compile unnoticed.
void AnalyticsHandler::MarketSlotUpgrade(int slotLevel, int slotId) {
    LogEvent(Name::MarketSlotUpgrade, {{"slot_upgrade_index", slotLevel}, {"slot_index", slotId}});
}
void AnalyticsHandler::MarketUpgrade(int upgradeIndex) {
    LogEvent(Name::MarketUpgrade, {{"upgrade_index", upgradeIndex}});
}
// The coins are a parameter and not the value, so they are not counted as money and bring no
// currency.
void AnalyticsHandler::MarketRewardClaimed(int coinsAmount) {
    LogEvent(Name::MarketRewardClaimed, {{"coins_amount", coinsAmount}});
}
void AnalyticsHandler::MarketOpenWindow() { LogEvent(Name::MarketOpenWindow); }
void AnalyticsHandler::StorageResourceSell(int resourceId, int amount, int goalResourceAmount) {
    LogEvent("user_storage_resource_sell", {{"resource_id", Text(resourceId)},
                                            {"resource_amount", amount},
                                            {"goal_resource_amount", goalResourceAmount},
                                            {"exp_amount", goalResourceAmount}});
}
// Takes the index of the upgrade from the caller as it is; nothing is added to it here.
void AnalyticsHandler::StorageUpgrade(int storageId, int nextUpgradeIndex) {
    LogEvent("user_storage_upgrade", {{"storage_id", Text(storageId)}, {"upgrade_index", nextUpgradeIndex}});
}
void AnalyticsHandler::StorageUpgradeShow(int storageId) {
    LogEvent("user_storage_upgrade_notification_show", {{"storage_id", Text(storageId)}});
}
// The energy spent is a plain parameter; the event has no value.
void AnalyticsHandler::StockExplore(int resourceId, int energyCost, int resourceAmount) {
    LogEvent(Name::StockExplore,
             {{"resource_id", resourceId}, {"energy_cost", energyCost}, {"resource_amount", resourceAmount}});
}

// Ads, tracking, playtime rewards and the merge game

void AnalyticsHandler::AdShow() { LogEvent(Name::AdShow, {{"ad", "show"}}); }
// The ad events carry one fixed pair that repeats the state. AdsHandler sends show, completed,
// closed and failed as the network reports them.
void AnalyticsHandler::AdCompleted() { LogEvent(Name::AdCompleted, {{"ad", "completed"}}); }
void AnalyticsHandler::AdClosed() { LogEvent(Name::AdClosed, {{"ad", "closed"}}); }
void AnalyticsHandler::AdNotReady() { LogEvent(Name::AdNotReady, {{"ad", "not_ready"}}); }
void AnalyticsHandler::AdLoadFailed() { LogEvent(Name::AdLoadFailed, {{"ad", "failed"}}); }
// The revenue goes in the payload as a double and not as the value, which is an int and would cut
// off fractions: 0.02 would become 0. With the value at 0, no default currency is added either.
void AnalyticsHandler::AdImpression(const std::string& platform, const std::string& source,
                                    const std::string& identifier, double revenue) {
    LogEvent(Name::AdImpression, {{"ad", "impression"},
                                  {"ad_platform", platform},
                                  {"ad_source", source},
                                  {"ad_unit_name", identifier},
                                  {"ad_revenue", revenue}});
}
// The answer to the tracking question has two events as well as the flag "1" or "0", so either can
// be used to count it.
void AnalyticsHandler::AppTrackingAuthorized() { LogEvent(Name::ATTrackingAuthorized, {{"att", "1"}}); }
void AnalyticsHandler::AppTrackingRestricted() { LogEvent(Name::ATTrackingRestricted, {{"att", "0"}}); }
// Sent with an empty payload, which LogEvent still makes a map for the back ends.
void AnalyticsHandler::UserClaimedAllRewardMilestone() { LogEvent(Name::UserClaimedAllRewardMilestone); }
void AnalyticsHandler::UserStartPlaytimeReward() { LogEvent(Name::UserStartPlaytimeReward); }
void AnalyticsHandler::MergeMiniGameOrderCompleted(int objectId) {
    LogEvent("user_merge_mini_game_order_completed", {{"object_id", Text(objectId)}});
}

// Groups and their chat

void AnalyticsHandler::GroupResourceRequest(int resourceId) {
    // Request and donation name the resource alone, without an amount or the group.
    LogEvent("user_group_resource_request", {{"resource_id", Text(resourceId)}});
}
void AnalyticsHandler::GroupResourceDonate(int resourceId) {
    LogEvent("user_group_resource_donate", {{"resource_id", Text(resourceId)}});
}
// Starting a task names its category; the cancel event below has no parameters, so it does not say
// which task was dropped.
void AnalyticsHandler::GroupContestTaskStart(int categoryId) {
    LogEvent("user_group_contest_task_start", {{"category_id", Text(categoryId)}});
}
void AnalyticsHandler::GroupContestTaskCancel() { LogEvent("user_group_contest_task_cancel"); }
// The braces stand for an empty payload, needed to reach the value argument. With a price of 3,
// the payload then holds just the default currency.
void AnalyticsHandler::GroupContestTaskCooldownSkip(int confirmAmount) {
    LogEvent("user_group_contest_task_cooldown_skip", {}, confirmAmount);
}
// Reports that a message was sent and nothing of its text.
void AnalyticsHandler::ChatMessageSent() { LogEvent("user_chat_message_sent"); }
// Single stickers and packs have separate events and keys; both give the price as the value.
void AnalyticsHandler::ChatStickerBuy(int stickerId, int confirmAmount) {
    LogEvent("user_chat_sticker_buy", {{"sticker_id", Text(stickerId)}}, confirmAmount);
}
void AnalyticsHandler::ChatStickerPackBuy(int packId, int confirmAmount) {
    LogEvent("user_chat_sticker_pack_buy", {{"pack_id", Text(packId)}}, confirmAmount);
}
// The id is already a text here, unlike the int taken when a sticker is bought, so it needs no
// conversion.
void AnalyticsHandler::ChatStickerSent(const std::string& stickerId) {
    LogEvent("user_chat_sticker_sent", {{"sticker_id", stickerId}});
}
