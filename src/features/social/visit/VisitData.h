#pragma once
#include "app/base/IUserData.h"

class LocationIsometricLayout;
class VisitFindResourceHelper;
class VisitGroupHandler;
class VisitModifiersHandler;
class VisitPetsHandler;
class VisitQuestHandler;
class VisitedEntityWaresHandler;
class VisitedLocationHandler;
class VisitedResearchHandler;

// The hub of a neighbour's objects and characters. It lends them the player's services, and keeps them away from what
// is the player's own.
class VisitData : public Object, public IUserData {
public:
    VisitData(IUserData* userData, LocationIsometricLayout* isometricLayout);
    ~VisitData() override;

    VisitedLocationHandler* visitedLocation() const { return _locationHandler; }
    void SetGroupId(int groupId);
    void DisposeVisit();  // forgets the neighbour

    // The player's
    void SendCommand(AbstractCommand* command) override { userData->SendCommand(command); }
    ResourcesHandler* resourcesHandler() const override { return userData->resourcesHandler(); }
    QuestActionHandler* questActionHandler() const override { return userData->questActionHandler(); }
    CursorModeController* cursorModesController() const override { return userData->cursorModesController(); }
    UserInterfaceModel* uiModel() const override { return userData->uiModel(); }
    IDataAccessLayer* dataAccessLayer() const override { return userData->dataAccessLayer(); }
    AnalyticsHandler* analytics() const override { return userData->analytics(); }
    NeighbourHandler* neighboursHandler() const override { return userData->neighboursHandler(); }
    PlayerPreferences* userPreferences() const override { return userData->userPreferences(); }
    UserCacheService* userCache() const override { return userData->userCache(); }
    VisitHandler* visitHandler() const override { return userData->visitHandler(); }
    PhrasesBubbleHandler* phrasesBubbleHandler() const override { return userData->phrasesBubbleHandler(); }
    EventsHandler* eventsHandler() const override { return userData->eventsHandler(); }
    EpisodesHandler* episodesHandler() const override { return userData->episodesHandler(); }
    SeasonsHandler* seasonsHandler() const override { return userData->seasonsHandler(); }
    CustomizationHandler* customizationHandler() const override { return userData->customizationHandler(); }
    ExternalLogger* externalLogger() const override { return userData->externalLogger(); }
    void ClearGiftObjectHandler() override { userData->ClearGiftObjectHandler(); }

    // The visit's own
    PlayerModel* player() const override { return _playerModel; }
    TimerController* timerController() const override { return _timerController; }
    ILocationHandler* locationHandler() const override;
    IEntityWaresHandler* entityWaresHandler() const override;
    IQuestsHandler* questsHandler() const override;
    IFindResourceHelper* resourceHelper() const override;
    IGroupHandler* groupHandler() const override;
    IModifiersHandler* modifiersHandler() const override;
    IPetsHandler* petsHandler() const override;
    IResearchHandler* researchHandler() const override;
    Ref<IOrderController> CreateOrderController() override;
    Ref<IQuestSetController> CreateQuestSetController() override;
    Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel* object) override;
    Ref<PetRewardBehavior> CreatePetRewardBehavior() override;
    Ref<IMergeFieldController> CreateMergeMiniGameFieldController() override;
    Ref<IMergeOrderController> CreateMergeMiniGameOrderController() override;

    // The player's own, and so none here. Replies are applied by the player's hub.
    AdsHandler* adsHandler() const override { return nullptr; }
    UserEntityCounter* entityCounter() const override { return nullptr; }
    QuestWaveSetHandler* questWaveSetHandler() const override { return nullptr; }
    ProductsHandler* productsController() const override { return nullptr; }
    IPushNotificationsHandler* pushNotificationsHandler() const override { return nullptr; }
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
    PreferencesController* preferences() const override { return nullptr; }
    void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) override {}
    void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>&) override {}
    void UpdateInboxNotifications() override {}
    void ShowObjectNotification(ObjectModel*) override {}
    void HandleNotEnoughSpace() override {}
    void SendResourceUpdateAnalytics(AppliedCostData*) override {}
    void UpdateResourceArray(const std::vector<Cost>&) override {}
    void UpdateResourceArray(const std::vector<CommonResourceParam>&) override {}
    void UpdateResourceCosts(const Costs&) override {}
    void ProcessDropWindowLoot(const std::vector<Cost>&, const std::string&) override {}
    void ProcessDropLocationLoot(const Costs&, const std::string&, bool, std::optional<Vec2>) override {}
    void UpdateUser(RawUserData*, AppliedCostData*) override {}
    void UpdateLocations(const Records<RawUserLocationData>&) override {}
    void UpdateAreas(const Records<RawUserAreaData>&) override {}
    void UpdateDecorationStates(const Records<RawDecoratorStates>&) override {}
    void UpdateStorages(const Records<RawUserStorageData>&) override {}
    void UpdateObjects(const UserObjects&) override {}
    void UpdateSpawnObject(const UserObjects&) override {}
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>&) override {}
    void UpdateCharacters(const Records<RawCharacterLocationData>&) override {}
    void UpdateEpisodes(const Records<RawEpisode>&) override {}
    void UpdateQuests(const Records<RawUserQuestData>&) override {}
    void OnUpdateOrders(const Records<RawUserOrder>&) override {}
    void UpdateSpecialOffers(const Records<RawUserSpecialOffer>&) override {}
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
    void UpdateFollowers(const Records<RawUserFollowerData>&, bool) override {}
    void UpdateFollowings(const Records<RawUserFollowerData>&) override {}
    void OnFollowerRemoved(const Records<RawUserFollowerData>&) override {}
    void OnFollowerAdded(const Records<RawUserFollowerData>&) override {}
    void OnFollowingDeclined(const Records<RawUserFollowerData>&) override {}
    void ScheduleRestart(int) override {}
    void OnOrderPaid(const std::vector<Cost>&, const std::vector<Cost>&) override {}
    void OnPiggyBankOrderUpdate(const std::vector<Cost>&, const std::vector<Cost>&) override {}
    void DispatchPassBoughtSignal() override {}
    void AfterPremiumPassBuy(int) override {}

private:
    IUserData* const userData;
    const Ref<TimerController> _timerController;
    const Ref<PlayerModel> _playerModel;  // nobody
    const Ref<VisitedEntityWaresHandler> _waresController;
    const Ref<VisitQuestHandler> _questHandler;
    const Ref<VisitedResearchHandler> _researchHandler;
    const Ref<VisitModifiersHandler> _modifiersHandler;
    const Ref<VisitGroupHandler> _groupHandler;
    const Ref<VisitPetsHandler> _visitPetsHandler;
    const Ref<VisitFindResourceHelper> _resourceHelper;
    Ref<VisitedLocationHandler> _locationHandler;
};
