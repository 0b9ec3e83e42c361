/*
 * Stands in for a hub where there is no game to reach: getters answer null, factories give empty
 * Refs, and updates drop their arguments. It holds no state, so the order of calls doesn't matter.
 * The exception is a paid order, whose gains go on to UpdateResourceArray. That does nothing here
 * either, but the call is virtual, so a subclass that overrides it receives the gains.
 */
#pragma once
#include "app/base/IUserData.h"

// A hub that has nobody and forgets what it is told. Who derives from it overrides what is needed.
class EmptyHub : public Object, public IUserData {
public:
    // The command is neither sent nor kept, and the caller isn't told. Code that waits for a reply
    // gets none from this hub.
    void SendCommand(AbstractCommand*) override {}
    void AskToWait() override {}
    // Null is the regular answer of all these getters, so a caller tests it before use. RoleOf
    // from app/Roles.h does so itself: given a null handler, it returns null without trying the
    // cast.
    PlayerModel* player() const override { return nullptr; }
    ResourcesHandler* resourcesHandler() const override { return nullptr; }
    ILocationHandler* locationHandler() const override { return nullptr; }
    QuestActionHandler* questActionHandler() const override { return nullptr; }
    CursorModeController* cursorModesController() const override { return nullptr; }
    UserInterfaceModel* uiModel() const override { return nullptr; }
    IDataAccessLayer* dataAccessLayer() const override { return nullptr; }
    TimerController* timerController() const override { return nullptr; }
    AnalyticsHandler* analytics() const override { return nullptr; }
    NeighbourHandler* neighboursHandler() const override { return nullptr; }
    // Null rather than a set of defaults, so whoever wants a setting must choose a value of their
    // own for this case.
    PlayerPreferences* userPreferences() const override { return nullptr; }
    UserCacheService* userCache() const override { return nullptr; }
    IEntityWaresHandler* entityWaresHandler() const override { return nullptr; }
    VisitHandler* visitHandler() const override { return nullptr; }
    PhrasesBubbleHandler* phrasesBubbleHandler() const override { return nullptr; }
    EventsHandler* eventsHandler() const override { return nullptr; }
    EpisodesHandler* episodesHandler() const override { return nullptr; }
    SeasonsHandler* seasonsHandler() const override { return nullptr; }
    IQuestsHandler* questsHandler() const override { return nullptr; }
    CustomizationHandler* customizationHandler() const override { return nullptr; }
    IFindResourceHelper* resourceHelper() const override { return nullptr; }
    IResearchHandler* researchHandler() const override { return nullptr; }
    AdsHandler* adsHandler() const override { return nullptr; }
    IPetsHandler* petsHandler() const override { return nullptr; }
    IGroupHandler* groupHandler() const override { return nullptr; }
    UserEntityCounter* entityCounter() const override { return nullptr; }
    QuestWaveSetHandler* questWaveSetHandler() const override { return nullptr; }
    IModifiersHandler* modifiersHandler() const override { return nullptr; }
    ProductsHandler* productsController() const override { return nullptr; }
    IPushNotificationsHandler* pushNotificationsHandler() const override { return nullptr; }
    ExternalLogger* externalLogger() const override { return nullptr; }
    NewsHandler* newsHandler() const override { return nullptr; }
    SocialIntegrationController* socialIntegration() const override { return nullptr; }
    CollectionsHandler* collectionsHandler() const override { return nullptr; }
    CharacterCollectionHandler* characterCollectionHandler() const override { return nullptr; }
    PlayerProfileHandler* playerProfileHandler() const override { return nullptr; }
    LocalRatingsHandler* localRatingsHandler() const override { return nullptr; }
    EventMilestoneHandler* eventMilestonesHandler() const override { return nullptr; }
    EventSpawnObjectHandler* eventSpawnObjectHandler() const override { return nullptr; }
    PurchaseChainHandler* purchaseChainHandler() const override { return nullptr; }
    PiggyBankHandler* piggyBankHandler() const override { return nullptr; }
    PlaytimeRewardsHandler* playtimeRewardsHandler() const override { return nullptr; }
    DailyBonusHandler* dailyBonusHandler() const override { return nullptr; }
    QuestChainOfferHandler* questChainOfferHandler() const override { return nullptr; }
    QuestStoryHandler* questStoryHandler() const override { return nullptr; }
    RateAppHandler* rateAppHandler() const override { return nullptr; }
    LoginHandler* login() const override { return nullptr; }
    // Independent of userPreferences above: a subclass that overrides one of the two leaves the
    // other null.
    PreferencesController* preferences() const override { return nullptr; }
    // An empty Ref, with nothing allocated. The factories below answer alike, so their callers
    // test the result before they use it.
    Ref<IOrderController> CreateOrderController() override { return {}; }
    Ref<IQuestSetController> CreateQuestSetController() override { return {}; }
    Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel*) override { return {}; }
    Ref<PetRewardBehavior> CreatePetRewardBehavior() override { return {}; }
    Ref<IMergeFieldController> CreateMergeMiniGameFieldController() override { return {}; }
    Ref<IMergeOrderController> CreateMergeMiniGameOrderController() override { return {}; }
    // The lists of gifts are only borrowed. Nothing here keeps a Ref to the objects, so their
    // lifetime stays with the caller.
    void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) override {}
    void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>&) override {}
    void ClearGiftObjectHandler() override {}
    void UpdateInboxNotifications() override {}
    void ShowObjectNotification(ObjectModel*) override {}
    // Returns as if nothing had happened, so the caller runs on. A subclass that has to stop the
    // game must override this.
    void HandleNotEnoughSpace() override {}
    void SendResourceUpdateAnalytics(AppliedCostData*) override {}
    // The overload that OnOrderPaid calls, and so the one to override for receiving paid gains. In
    // a subclass, overriding just one of the two overloads hides the other from calls through the
    // subclass type, unless a using declaration brings it back.
    void UpdateResourceArray(const std::vector<Cost>&) override {}
    void UpdateResourceArray(const std::vector<CommonResourceParam>&) override {}
    // Costs grouped by reason are dropped here and not handed on to UpdateResourceArray, so a
    // subclass that overrides only that one doesn't see them.
    void UpdateResourceCosts(const Costs&) override {}
    // Loot isn't credited either, in contrast to the gains of a paid order below. A subclass that
    // counts resources has to override both loot methods as well.
    void ProcessDropWindowLoot(const std::vector<Cost>&, const std::string&) override {}
    void ProcessDropLocationLoot(const Costs&, const std::string&, bool, std::optional<Vec2>) override {}
    // Neither pointer is read, so null is as good as a record here. An override has to deal with
    // null itself.
    void UpdateUser(RawUserData*, AppliedCostData*) override {}
    void UpdateLocations(const Records<RawUserLocationData>&) override {}
    void UpdateAreas(const Records<RawUserAreaData>&) override {}
    void UpdateDecorationStates(const Records<RawDecoratorStates>&) override {}
    void UpdateStorages(const Records<RawUserStorageData>&) override {}
    // Doesn't lead to UpdateSpawnObject, nor the other way round, though both take the same type.
    // A subclass interested in all objects overrides both.
    void UpdateObjects(const UserObjects&) override {}
    void UpdateSpawnObject(const UserObjects&) override {}
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>&) override {}
    void UpdateCharacters(const Records<RawCharacterLocationData>&) override {}
    void UpdateEpisodes(const Records<RawEpisode>&) override {}
    void UpdateQuests(const Records<RawUserQuestData>&) override {}
    void OnUpdateOrders(const Records<RawUserOrder>&) override {}
    void UpdateSpecialOffers(const Records<RawUserSpecialOffer>&) override {}
    // The gains go the way of the record: nothing passes them to UpdateResourceArray.
    void UpdateDailyBonus(RawDailyBonusUserData*, const std::vector<Cost>&) override {}
    void UpdateResearches(const Records<RawResearchResponse>&) override {}
    void UpdateDailyTask(RawUserDailyTask*) override {}
    void UpdateQuestActionPlans(const Records<RawUserQuestActionPlanData>&) override {}
    void UpdateSeasons(const Records<RawUserSeasonData>&, bool) override {}
    void UpdateLocalRatings(const Records<RawUserLocalRatingData>&) override {}
    void UpdateModifiers(const Records<RawUserModifierData>&) override {}
    void UpdateEventMilestones(const Records<IRawUserEventMilestoneData>&) override {}
    void UpdatePurchaseChain(const Records<RawUserPurchaseChainData>&) override {}
    void UpdatePiggyBanks(const Records<RawPiggyBankAuthData>&) override {}
    void UpdatePlaytimeRewards(const Records<RawUserPlaytimeRewardData>&) override {}
    void UpdateQuestWaveSet(const Records<RawUserQuestWaveSetData>&) override {}
    void UpdateQuestChainOffer(const Records<RawUserQuestChainOfferData>&) override {}
    void UpdateQuestStoryRecords(const Records<RawUserQuestStoryRecord>&) override {}
    void UpdateInboxResources(const Dictionary<std::string, RawUserInboxResourceData>&) override {}
    void AddInboxObjects(const Dictionary<std::string, RawInboxObject>&) override {}
    // Followers, followings and the three notices below are separate entries. None calls another,
    // so a subclass that keeps a list of followers must also handle the removed and added ones.
    void UpdateFollowers(const Records<RawUserFollowerData>&, bool) override {}
    void UpdateFollowings(const Records<RawUserFollowerData>&) override {}
    void OnFollowerRemoved(const Records<RawUserFollowerData>&) override {}
    void OnFollowerAdded(const Records<RawUserFollowerData>&) override {}
    void OnFollowingDeclined(const Records<RawUserFollowerData>&) override {}
    // No timer is started, so a restart that is asked for here doesn't come.
    void ScheduleRestart(int) override {}
    void DispatchPassBoughtSignal() override {}
    void AfterPremiumPassBuy(int) override {}

    // Without a window that shows them, a paid order's gains are credited at once.
    void OnOrderPaid(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) override {
        // Two calls, never one merged list: with one VIP reward and two loots, the first call
        // brings one entry and the second brings two. A resource that is in both lists therefore
        // arrives twice, and an override has to add amounts up rather than replace them. An empty
        // list still causes its call.
        UpdateResourceArray(vipRewards);
        UpdateResourceArray(loots);
    }
    void OnPiggyBankOrderUpdate(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) override {
        // Goes through the virtual OnOrderPaid, so a subclass that overrides that one, to show a
        // window for example, treats piggy bank orders the same way without a second override.
        OnOrderPaid(loots, vipRewards);
    }
};
