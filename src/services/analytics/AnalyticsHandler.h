/*
 * Declares the single entry point through which game code reports player actions to analytics. A
 * call names the action by its method and passes plain ids, amounts and strings; it returns
 * nothing, so a caller can't learn from it whether the event went out. Init must come first, as it
 * supplies the config, the preferences and the resources. The private loggers take an event name
 * with its details, and the three Refs at the end are the state that the methods share. Many
 * methods take several ints in a row, so the argument order has to be checked by eye.
 */
#pragma once
#include "engine/core/Object.h"
#include "engine/records/Value.h"

class AnalyticsAggregator;
class GameStatsAnalytics;
class PlayerPreferences;
class ResourcesHandler;

struct AnalyticsConfig {
    // Starts as a refusal, so a config that nobody filled in claims no consent. The flag behind
    // the box in the consent window starts as true instead, so take the value from the consent
    // result and don't rely on either default.
    bool IsPersonalizedAdsAccepted = false;
    std::string UserId;
};

// What the player does, one method an event: `Analytics().UnlockArea(id)`. Ids are the library's; a `confirmAmount` is
// the premium currency that the player has agreed to spend. Until Init every event is dropped.
class AnalyticsHandler : public Object {
public:
    AnalyticsHandler();
    ~AnalyticsHandler() override;
    // Both handlers come in as raw pointers. The class has a Ref field for the preferences but
    // none for the resources, so a method that needs the resources later has no field here to
    // reach them through.
    void Init(const AnalyticsConfig& config, PlayerPreferences* userPreferences, ResourcesHandler* resourcesHandler);

    // Purchases, premium currency and levels
    void Purchase(const Value& data);
    void BeginCheckout(const Value& data);
    void DeclineCheckout(const Value& data);
    // ReportPremiumCurrency calls this for a delta of 1 or more, and passes the reason under which
    // the reply listed the cost.
    void EarnVirtualCurrency(int value, const std::string& reason);
    // The value is the size of the spending, without a minus sign: ReportPremiumCurrency turns a
    // delta of -5 into 5. A delta of 0 also arrives here, as 0.
    void SpendVirtualCurrency(int value, const std::string& reason);
    void BuyResource(int resourceId, int amount, int price, const std::string& action);
    void PurchasePiggyBank(int piggyBankId);
    void PurchaseQuestWaveSetPremiumPass(int premiumPassId);
    void SeasonPremiumPassBuy(int seasonId);
    void LevelUp(int level);
    void VipLevelChange(int level);

    // Skips and other premium spending
    void SkipCondition(int conditionId, const std::string& questType, int confirmAmount);
    // Unlike SkipCondition, this and the next method carry no amount, so the price isn't known
    // from the call.
    void SkipDailyTaskActiveCondition(int conditionId);
    void SkipDailyTaskFailedCondition(int conditionId);
    void SkipCooldown(int objectId, int confirmAmount);
    void SkipTimerExploring(int objectId, int confirmAmount);
    void SkipTimerFactory(int objectId, int confirmAmount);
    void SkipTimerFarm(int objectId, int confirmAmount);
    void SkipTimerResearch(int objectId, int confirmAmount);
    void SkipTimerUpgrade(int objectId, int confirmAmount);
    void SkipTimerArtifactExchange(int objectId, int confirmAmount);
    void SkipTimerQueueFactory(int objectId, int confirmAmount);
    void SkipTimerLocalWorkerObject(int objectId, int confirmAmount);
    void SkipAchievementQuest(int questId, int confirmAmount);
    // This and SkipTimeWait take the id of a condition, while the SkipTimer methods above take the
    // id of an object. Both are ints, so the compiler won't notice a mix-up.
    void SkipTimerFakeWork(int conditionId, int confirmAmount);
    void SkipTimeWait(int conditionId, int confirmAmount);
    void SeasonLevelSkip(int seasonId, int skipPrice);
    void MergeMiniGameDeckCooldownSkip(int objectId, int skipAmount);
    // The days are text here and in CharacterProlong, so a number has to be turned into a string
    // by the caller.
    void EpisodeProlong(int episodeId, int confirmAmount, const std::string& days);
    void CharacterProlong(int characterId, int confirmAmount, const std::string& days);
    void ReactivateQuestMap(int objectId, int phaseIndex, int confirmAmount);
    void ProlongQuestMap(int objectId, int phaseIndex, int confirmAmount);
    void TargetExploringGenerateCosts(int objectId, int confirmAmount);
    void IteratedExploringGenerateCosts(int objectId, int confirmAmount);
    void IteratedExploringGenerateRepairCosts(int objectId, int confirmAmount);

    // Buying and unlocking
    void BuyWare(int wareId, int confirmAmount, const std::string& category);
    // The slot index comes last, after the amount. UnlockCustomState and UnlockCustomLayer have
    // the index before the amount, so arguments copied from one to the other compile and swap the
    // two values.
    void BuySlotQueueFactory(int objectId, int confirmAmount, int slotIndex);
    void HireCharacter(int characterId, int confirmAmount, int time, const std::string& target);
    void UnlockAppearance(int appearanceId, int confirmAmount);
    void UnlockOutfit(int outfitId, int confirmAmount);
    void UnlockArea(int areaId);
    void BuildArea(int areaId);
    void UnlockCharacter(int characterId);
    void UnlockCustomState(int objectId, int index, int confirmAmount);
    void UnlockCustomLayer(int objectId, int index, int confirmAmount);
    void UnlockAvatarIcon(int avatarIconId);
    void UnlockAchievement(int achievementId);
    void ArtifactExchange(int objectId, int resourceId);
    void ArtifactExchangeSpend(int objectId, int resourceId);

    // Quests, dialogs, daily tasks and wave sets
    void QuestComplete(int questId, const std::string& questType);
    void QuestShow(int questId);
    void QuestDialogViewed(int questId);
    void QuestDialogReview(int questId);
    void QuestDialogSkip(int questId);
    void ObjectDialogViewed(int objectId);
    void ObjectDialogReview(int objectId);
    void ObjectDialogSkip(int objectId);
    void DailyTaskTakeReward(int day);
    void DailyTaskTakeBonus();
    // The completed count goes before the total: 3 orders out of 5 are passed as 3, 5.
    void OrderSetGetBonus(int objectId, int completeOrderCount, int orderCount);
    void QuestWaveSetQuestCompleted(int questId, int questIndex);
    void QuestWaveSetClaimMilestoneReward(int milestoneIndex, bool isPremium);
    void QuestWaveSetClaimFinalReward(int objectId);
    void QuestWaveSetObjectPlaced(int objectId);

    // Episodes and seasons
    void EpisodeStart(int episodeId);
    void EpisodeComplete(int episodeId);
    void EpisodeFail(int episodeId);
    void EpisodeBonusClick(int episodeId);
    // The level comes first and the season second, the reverse of SeasonLevelSkip, which starts
    // with the season.
    void SeasonLevelChange(int level, int seasonId);
    void SeasonCompletedTasksView(int seasonId);
    void SeasonPerksCategoryView(int seasonId);
    void SeasonArrowUse(int seasonId);
    void SeasonScrollBarUse(int seasonId);
    void SeasonArrowHoldUse(int seasonId);

    // Market sale, storage and stock
    void MarketSaleUnlock();
    void MarketSlotFill(int resourceId, int slotId, int resourceAmount);
    void MarketSlotCut(int resourceId, int slotId, int resourceAmount);
    void MarketSlotUnlock(int slotId, int value);
    // The level comes before the slot id, whereas MarketSlotUnlock starts with the slot id.
    void MarketSlotUpgrade(int slotLevel, int slotId);
    void MarketUpgrade(int upgradeIndex);
    void MarketRewardClaimed(int coinsAmount);
    void MarketOpenWindow();
    void StorageResourceSell(int resourceId, int amount, int goalResourceAmount);
    void StorageUpgrade(int storageId, int nextUpgradeIndex);
    void StorageUpgradeShow(int storageId);
    void StockExplore(int resourceId, int energyCost, int resourceAmount);

    // Ads, tracking, playtime rewards and the merge game
    void AdShow();
    void AdCompleted();
    void AdClosed();
    void AdNotReady();
    void AdLoadFailed();
    // Three strings in a row, which the compiler can't tell apart. The revenue comes without a
    // currency.
    void AdImpression(const std::string& platform, const std::string& source, const std::string& identifier,
                      double revenue);
    void AppTrackingAuthorized();
    void AppTrackingRestricted();
    void UserClaimedAllRewardMilestone();
    void UserStartPlaytimeReward();
    void MergeMiniGameOrderCompleted(int objectId);

    // Groups and their chat
    void GroupResourceRequest(int resourceId);
    void GroupResourceDonate(int resourceId);
    void GroupContestTaskStart(int categoryId);
    void GroupContestTaskCancel();
    void GroupContestTaskCooldownSkip(int confirmAmount);
    void ChatMessageSent();
    void ChatStickerBuy(int stickerId, int confirmAmount);
    void ChatStickerPackBuy(int packId, int confirmAmount);
    // The sticker id is a string here but an int in ChatStickerBuy.
    void ChatStickerSent(const std::string& stickerId);

private:
    // An event without details needs only its name. The parameters are taken by value, so the
    // method has a map of its own that it may add to without touching the caller's.
    void LogEvent(const std::string& name, Value::Map parameters = {}, int value = 0);
    // Takes the same kind of Value as Purchase, BeginCheckout and DeclineCheckout, with the event
    // name in front.
    void LogProduct(const std::string& name, const Value& data);
    void LogLevel(const std::string& name, const std::string& conversion, int level,
                  const std::vector<int>& conversionLevels);
    // Has the object id and amount of the public SkipTimer methods, plus an action string that can
    // tell one kind of timer from another.
    void SkipTimer(int objectId, int confirmAmount, const std::string& action);

    // The three types are only forward-declared above, so code that calls into them must include
    // their own headers.
    Ref<PlayerPreferences> _userPreferences;
    Ref<AnalyticsAggregator> _aggregator;
    Ref<GameStatsAnalytics> _gameStatsAnalytics;
};

// Being a reference, the result needs no null check. Call it anew for each event, as
// ReportPremiumCurrency does, since the handler it gives depends on whether a game is running.
AnalyticsHandler& Analytics();  // the running game's; where none runs, one that drops everything
