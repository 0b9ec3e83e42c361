/*
 * Declares the object at the centre of a session, with three groups of members. The calls without
 * override start the game and deal with a lost connection; those marked override are what features
 * reach through IUserData; the private part builds the services and handlers and reacts to changes
 * in the player's state. Start-up is asynchronous: InitLayer, Connect, Authenticate and
 * LoadCommonAssets return a Task, so their work is finished only once that has been awaited. The
 * Refs in the fields keep the objects alive, while most getters lend bare pointers to them.
 */
#pragma once
#include <memory>
#include "app/base/IUserData.h"
#include "engine/core/Signal.h"
#include "engine/core/Task.h"

// These types stay incomplete here, which spares every file that includes this header their
// definitions. The price is that a getter which turns one into its interface, such as PetsHandler
// into IPetsHandler, cannot have its body here: the compiler must see the full class to know its
// base. Returning the same type, as questStoryHandler() does, needs no definition.
class ATTrackingHandler;
class AppPolicyHandler;
class AppUpdateHandler;
class DataAccessLayer;
class EntityWaresHandler;
class FindResourceHelper;
class FirstHarvest;
class GroupHandler;
class ICmpHandler;
class ISupportService;
class LocationsHandler;
class ModifiersHandler;
class PiggyBankHandler;
class ResearchHandler;
class PreferencesController;
class PetsHandler;
class ProductsHandler;
class ProlongSessionHandler;
class PurchaseChainHandler;
class PushNotificationsHandler;
class QuestsHandler;
class QuestStoryHandler;
class QuickAccessHandler;
class RestartScheduler;
class SaveScheduler;
struct LoginData;

// The hub of a running game: it has the services, owns one handler for each feature, starts the game and tells the
// features what happens. To add a feature: a Ref to its handler below, the override that gives it to others, a line in
// the table of models, and one in that of the ready location if it waits for that.
class UserData : public Object, public IUserData {
public:
    UserData();
    // Defined in a source file, so that the Refs to the types declared above are released where
    // those types can be complete.
    ~UserData() override;

    // The answer comes through the Task, so the caller has to co_await it before going on to the
    // location, and the hub must stay alive until then.
    Task<bool> InitLayer();  // the start-up sequence: true when the game may go on to its location
    void SetEntryLocation();
    void OnLocationHandlerInitialized();
    void BeforeApplicationReload();
    void HandleInitializationFail();
    // Marked override, unlike the failure calls next to it, so code that knows only IUserData can
    // report this case.
    void HandleNotEnoughSpace() override;
    void HandleNotConnected();
    void DisconnectFromServer();

    void SendCommand(AbstractCommand* command) override;
    void AskToWait() override;
    IDataAccessLayer* dataAccessLayer() const override;
    // Hands out what the field holds at the moment of the call, with no check and no share in
    // ownership. Code that may outlive the hub's own reference has to make a Ref of its own. The
    // same goes for the other getters with a body here.
    PlayerModel* player() const override { return _player; }
    // Not to be confused with preferences() below, which returns the PreferencesController
    // instead.
    PlayerPreferences* userPreferences() const override;
    IPetsHandler* petsHandler() const override;
    // The Create methods return a Ref rather than a bare pointer: the caller shares in the
    // ownership and has to hold on to it for as long as it uses the object.
    Ref<PetRewardBehavior> CreatePetRewardBehavior() override;
    CustomizationHandler* customizationHandler() const override;
    TimerController* timerController() const override { return _timerController; }
    ILocationHandler* locationHandler() const override;
    ResourcesHandler* resourcesHandler() const override { return _resourcesHandler; }
    UserEntityCounter* entityCounter() const override { return _entityCounter; }
    IEntityWaresHandler* entityWaresHandler() const override;
    IQuestsHandler* questsHandler() const override;
    QuestActionHandler* questActionHandler() const override { return _questActionHandler; }
    QuestStoryHandler* questStoryHandler() const override { return _questStoryHandler; }
    IModifiersHandler* modifiersHandler() const override;
    IFindResourceHelper* resourceHelper() const override;
    UserInterfaceModel* uiModel() const override { return _uiModel; }
    CursorModeController* cursorModesController() const override;
    PhrasesBubbleHandler* phrasesBubbleHandler() const override;
    Ref<IOrderController> CreateOrderController() override;
    Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel* object) override;
    Ref<IQuestSetController> CreateQuestSetController() override;
    QuestWaveSetHandler* questWaveSetHandler() const override;
    QuestChainOfferHandler* questChainOfferHandler() const override;
    Ref<IMergeFieldController> CreateMergeMiniGameFieldController() override;
    Ref<IMergeOrderController> CreateMergeMiniGameOrderController() override;
    CollectionsHandler* collectionsHandler() const override { return _collectionsHandler; }
    CharacterCollectionHandler* characterCollectionHandler() const override;
    PlayerProfileHandler* playerProfileHandler() const override;
    ExternalLogger* externalLogger() const override;
    EpisodesHandler* episodesHandler() const override;
    EventsHandler* eventsHandler() const override;
    EventSpawnObjectHandler* eventSpawnObjectHandler() const override;
    EventMilestoneHandler* eventMilestonesHandler() const override;
    LocalRatingsHandler* localRatingsHandler() const override { return _localRatingsHandler; }
    NewsHandler* newsHandler() const override;
    // Named after a controller, but the type is ProductsHandler, like that of the _productsHandler
    // field.
    ProductsHandler* productsController() const override;
    PiggyBankHandler* piggyBankHandler() const override;
    IResearchHandler* researchHandler() const override;
    PurchaseChainHandler* purchaseChainHandler() const override;
    SeasonsHandler* seasonsHandler() const override;
    LoginHandler* login() const override;
    RateAppHandler* rateAppHandler() const override;
    IPushNotificationsHandler* pushNotificationsHandler() const override;
    AdsHandler* adsHandler() const override;
    AnalyticsHandler* analytics() const override;
    DailyBonusHandler* dailyBonusHandler() const override;
    PlaytimeRewardsHandler* playtimeRewardsHandler() const override;
    PreferencesController* preferences() const override;
    UserCacheService* userCache() const override { return _userCache; }
    SocialIntegrationController* socialIntegration() const override { return _socialIntegration; }
    NeighbourHandler* neighboursHandler() const override;
    VisitHandler* visitHandler() const override { return _visitHandler; }
    IGroupHandler* groupHandler() const override;

    void UpdateInboxNotifications() override;
    void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>& objects) override;
    void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>& objects) override;
    void ClearGiftObjectHandler() override;
    void ScheduleRestart(int seconds) override;
    void ShowObjectNotification(ObjectModel* object) override;

    // Services, in the order in which they need each other
    Ref<SocketConnectionFacade> socketConnection;
    Ref<DataAccessLayer> dataAccess;
    // Held through its interface, as cmpHandler is, so the concrete class matters only where the
    // object is created.
    Ref<ISupportService> supportService;
    Ref<LoginHandler> loginHandler;
    Ref<PreferencesController> preferencesController;
    Ref<ProlongSessionHandler> prolongSessionHandler;
    Ref<AppUpdateHandler> appUpdateHandler;
    Ref<AppPolicyHandler> appPolicyHandler;
    Ref<ATTrackingHandler> trackingHandler;
    Ref<ICmpHandler> cmpHandler;
    Ref<PushNotificationsHandler> reminders;
    // A standard shared_ptr among the Refs, with a count of its own. Pass on copies of it: a
    // second shared_ptr made from the bare pointer would delete the response twice. It is empty
    // until a response is assigned.
    std::shared_ptr<AuthResponse> authData;
    Ref<LocationsHandler> locationsHandler;  // the player's own locations, also during a visit

private:
    // Only named here and defined in a source file, so the shape of a step can change without
    // touching this header. Being nested, it may use the private members of the hub.
    struct ModelStep;
    static const std::vector<ModelStep>& ModelSteps();
    // Plain function pointers, so a step can be a lambda only if it captures nothing; it gets the
    // hub as its argument instead. The table can then be shared, as it holds nothing that belongs
    // to one UserData.
    static const std::vector<void (*)(UserData&)>& LocationReadySteps();

    void CreateServices();
    void CreateHandlers();
    Task<bool> Connect();
    // The token is taken by value on purpose: a coroutine keeps its own copy across each
    // suspension, where a reference could outlive the caller's string. Unlike Connect, the Task
    // carries no value, so a failure cannot be told from its result.
    Task<> Authenticate(std::string token);
    Task<> LoadCommonAssets();
    void ConfigureAnalytics(bool isPersonalizedAdsAccepted, const std::string& userId);
    void OnPlayerFirstSession();
    void InitPlayer();
    void InitTimerController();
    void InitModels();
    void OnSocketDisconnect();
    void OnLocationChanged();
    void OnLevelChange(int level);
    void UpdateAvatarName(const std::string& name);
    void OnUserLevelUp(int level, const std::vector<Cost>& costs);
    void OnVipLevelChange(int level, AppliedCostData* resources);

    // Members are destroyed in reverse order of declaration, so the references below are released
    // before those to the public services above. Keep a handler that uses a service in its
    // destructor on this side.
    Ref<AnalyticsHandler> _analytics;
    Ref<RateAppHandler> _rateAppHandler;
    Ref<ExternalLogger> _externalLogger;
    Ref<NewsHandler> _newsHandler;
    Ref<TimerController> _timerController;
    Ref<UserInterfaceModel> _uiModel;
    Ref<CursorModeController> _cursorModesController;
    Ref<PhrasesBubbleHandler> _phrasesBubbleHandler;
    Ref<RestartScheduler> _restartScheduler;
    Ref<SaveScheduler> _saveScheduler;
    Ref<PlayerModel> _player;
    // Kept as the concrete type while modifiersHandler() returns IModifiersHandler: the hub can
    // call what the interface does not offer. Other handlers with an I-type getter follow the same
    // pattern.
    Ref<ModifiersHandler> _modifiersHandler;
    Ref<FindResourceHelper> _resourceHelper;
    Ref<ResourcesHandler> _resourcesHandler;
    Ref<UserCacheService> _userCache;
    Ref<SocialIntegrationController> _socialIntegration;
    Ref<GroupHandler> _groupHandler;
    Ref<VisitHandler> _visitHandler;
    Ref<UserEntityCounter> _entityCounter;
    Ref<EntityWaresHandler> _entityWaresHandler;
    Ref<QuestsHandler> _questsHandler;
    Ref<QuestActionHandler> _questActionHandler;
    Ref<QuestStoryHandler> _questStoryHandler;
    Ref<PlayerProfileHandler> _playerProfileHandler;
    Ref<CollectionsHandler> _collectionsHandler;
    Ref<CharacterCollectionHandler> _characterCollectionHandler;
    Ref<QuickAccessHandler> _quickAccessHandler;
    Ref<EpisodesHandler> _episodesHandler;
    Ref<EventsHandler> _eventsHandler;
    Ref<EventSpawnObjectHandler> _eventSpawnObjectHandler;
    Ref<EventMilestoneHandler> _eventMilestonesHandler;
    Ref<LocalRatingsHandler> _localRatingsHandler;
    Ref<FirstHarvest> _firstHarvest;
    Ref<PetsHandler> _petsHandler;
    Ref<CustomizationHandler> _customizationHandler;
    Ref<AdsHandler> _adsHandler;
    Ref<DailyBonusHandler> _dailyBonusHandler;
    Ref<PlaytimeRewardsHandler> _playtimeRewardsHandler;
    Ref<ProductsHandler> _productsHandler;
    Ref<PurchaseChainHandler> _purchaseChainHandler;
    Ref<SeasonsHandler> _seasonsHandler;
    Ref<QuestWaveSetHandler> _questWaveSetHandler;
    Ref<QuestChainOfferHandler> _questChainOfferHandler;
    Ref<PiggyBankHandler> _piggyBankHandler;
    Ref<ResearchHandler> _researchHandler;
};
