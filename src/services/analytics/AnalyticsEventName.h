/*
 * Holds the texts shared by the senders of events and the back ends that filter or rewrite them.
 * The first group names events, the second names payload keys and ends with a default currency.
 * The texts go to the services as they stand, so changing one changes what the services receive.
 * Some senders write the same text as a literal, which has to be changed along with the constant.
 */
#pragma once

// The events and keys that the back ends know by name; the others stand where they are sent.
namespace AnalyticsEventName {
// Accepted by all four back ends; game stats sends it as a standard payment.
inline constexpr char Purchase[] = "purchase";
inline constexpr char BeginCheckout[] = "begin_checkout";
inline constexpr char DeclineCheckout[] = "decline_checkout";
inline constexpr char UnlockAchievement[] = "unlock_achievement";
// Game stats replaces this with a standard accrual; SpendVirtualCurrency has no such replacement.
inline constexpr char EarnVirtualCurrency[] = "earn_virtual_currency";
inline constexpr char SpendVirtualCurrency[] = "spend_virtual_currency";
inline constexpr char LevelUp[] = "level_up";
// A prefix, not a full name: the level is appended, as in "level_up_5". Facebook and attribution
// recognise conversions by it and a following digit.
inline constexpr char LevelUpConversion[] = "level_up_";
// Replaced by a standard virtual currency payment in game stats.
inline constexpr char BuyResources[] = "user_buy_resources";
// Makes game stats send the current balances first.
inline constexpr char EpisodeComplete[] = "user_episode_complete";
inline constexpr char EpisodeStart[] = "user_episode_start";
inline constexpr char ATTrackingAuthorized[] = "att_authorized";
inline constexpr char ATTrackingRestricted[] = "att_restricted";
inline constexpr char AdImpression[] = "ad_impression";
inline constexpr char AdClosed[] = "ad_closed";
inline constexpr char AdCompleted[] = "ad_completed";
inline constexpr char AdShow[] = "ad_show";
inline constexpr char AdLoadFailed[] = "ad_load_failed";
inline constexpr char AdNotReady[] = "ad_not_ready";
inline constexpr char MarketSaleUnlock[] = "market_sale_unlock";
inline constexpr char MarketSlotFill[] = "market_sale_slot_fill";
inline constexpr char MarketSlotCut[] = "market_sale_slot_cut";
inline constexpr char MarketSlotUnlock[] = "market_sale_slot_unlock";
inline constexpr char MarketSlotUpgrade[] = "market_sale_slot_upgrade";
inline constexpr char MarketUpgrade[] = "market_sale_upgrade";
inline constexpr char MarketRewardClaimed[] = "market_sale_reward_claimed";
inline constexpr char MarketOpenWindow[] = "market_sale_open_window";
inline constexpr char StockExplore[] = "stock_explore";
inline constexpr char UserClaimedAllRewardMilestone[] = "user_claimed_all_reward_milestone";
inline constexpr char UserStartPlaytimeReward[] = "user_start_playtime_reward";
inline constexpr char UserQuestWavePremiumPassBuy[] = "user_quest_wave_premium_pass_buy";
inline constexpr char UserQuestWaveCompleted[] = "user_quest_wave_quest_completed";
inline constexpr char UserQuestWaveClaimMileStoneReward[] = "user_quest_wave_claim_milestone_reward";
inline constexpr char UserQuestWaveClaimFinalReward[] = "user_quest_wave_claim_final_reward";
inline constexpr char UserQuestWaveObjectPlaced[] = "user_quest_wave_object_placed";
inline constexpr char UserVipLevelChange[] = "user_vip_level_change";
// Also a prefix. It does not begin with "level_up_", so "vip_level_up_3" is no conversion to the
// filters.
inline constexpr char VipLevelUpConversion[] = "vip_level_up_";

// Keys of the payload from here on. This one is filled from the event's value if that is above 0,
// or comes with the product data.
inline constexpr char Value[] = "value";
inline constexpr char Currency[] = "currency";
inline constexpr char ProductItemId[] = "item_id";
inline constexpr char ProductItemName[] = "item_name";
inline constexpr char TransactionId[] = "transaction_id";
inline constexpr char Level[] = "level";
// EarnVirtualCurrency writes this key as a literal and game stats reads it by the constant; if
// they differed, the source would be empty. The same holds for target and amount in BuyResource.
inline constexpr char Reason[] = "reason";
inline constexpr char Target[] = "target";
inline constexpr char ResourceId[] = "resource_id";
inline constexpr char Amount[] = "amount";
inline constexpr char AdPlatform[] = "ad_platform";
inline constexpr char AdSource[] = "ad_source";
inline constexpr char AdUnitName[] = "ad_unit_name";
inline constexpr char AdRevenue[] = "ad_revenue";
// A currency code, not a key; used for events with a value and no currency of their own.
inline constexpr char DefaultCurrency[] = "USD";
}  // namespace AnalyticsEventName
