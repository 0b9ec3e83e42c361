/*
 * Holds the services and features of one session together and wires them to each other. The
 * constructor makes most of them, InitLayer fetches the server's state into authData, InitModels
 * feeds that state to the features, and OnLocationHandlerInitialized wakes them once the first
 * location is ready. From then on the hub passes signals on: a new level, another location or a
 * lost socket reaches the features concerned. The order in both step tables matters, since later
 * steps use what earlier ones have set up.
 */
#include "app/shell/UserData.h"
#include "app/base/ISupportService.h"
#include "app/base/LocalSetting.h"
#include "app/base/PreloaderModel.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "app/shell/AppUpdateHandler.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Schedules.h"
#include "data/economy/Levels.h"
#include "data/library/Library.h"
#include "features/characters/collection/CharacterCollectionHandler.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/economy/costs/FindResourceHelper.h"
#include "features/economy/modifiers/ModifiersHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/events/EventMilestoneHandler.h"
#include "features/events/EventSpawnObjectHandler.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/hud/QuickAccess.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/tutorial/FirstHarvest.h"
#include "features/hud/tutorial/TutorialService.h"
#include "features/orders/OrderModel.h"
#include "features/orders/wishes/ObjectWishController.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/pastimes/merge/MergeMiniGameFieldController.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/QuestActionHandler.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/quests/sets/QuestSetController.h"
#include "features/quests/story/QuestStoryHandler.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/rewards/bonus/DailyBonusHandler.h"
#include "features/rewards/bonus/PlaytimeRewards.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "features/social/GroupHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/PlayerModel.h"
#include "features/social/SocialIntegrationController.h"
#include "features/social/UserCacheService.h"
#include "features/social/gifts/GiftObjectsHandler.h"
#include "features/social/gifts/GiftResourcesHandler.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "features/social/news/NewsHandler.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "features/social/visit/VisitData.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/DataAccessLayer.h"
#include "net/ExternalLogger.h"
#include "net/ProlongSessionHandler.h"
#include "net/ServerResponse.h"
#include "net/SocketConnectionFacade.h"
#include "services/ads/AdsHandler.h"
#include "services/analytics/AnalyticsHandler.h"
#include "services/consent/AppPolicyHandler.h"
#include "services/consent/CmpHandler.h"
#include "services/login/AvatarIconUpdateNotifier.h"
#include "services/login/LoginHandler.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "services/rate/RateAppHandler.h"
#include "services/settings/PreferencesController.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"
#include "ui/windows/SystemAlerts.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/views/Phrases.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/UserEntityCounter.h"

// current is set first, so code that runs inside the constructors below can already find the hub,
// though its members are still being filled. Services come before handlers because some handlers
// are built on _timerController, _uiModel and dataAccess.
UserData::UserData() {
    current = this;
    CreateServices();
    CreateHandlers();
}

UserData::~UserData() {
    // During a reload a new hub may already have taken over current before the old one dies. The
    // old one must then leave both current and the replacement table alone, or the new hub would
    // lose its names. If no other hub has taken over, the table goes, because its lambdas point to
    // this object.
    if (current == this) {
        current = nullptr;
        Translator::replacementConfig.clear();
    }
}

// Each service takes plain pointers to services made above it, so a line moved up could pass on
// one that doesn't exist yet. The chain runs from the socket to dataAccess, then to the login, the
// preferences and the UI model.
void UserData::CreateServices() {
    socketConnection = New<SocketConnectionFacade>(LocalSetting::link_websocket());
    dataAccess = New<DataAccessLayer>(socketConnection.get());
    _timerController = New<TimerController>(dataAccess.get());
    supportService = ISupportService::Create();
    loginHandler = New<LoginHandler>(dataAccess.get());
    auto notificationService = New<NotificationService>();
    preferencesController = New<PreferencesController>(socketConnection.get(), loginHandler.get(), supportService.get(),
                                                       notificationService.get());
    prolongSessionHandler = New<ProlongSessionHandler>(socketConnection.get());
    auto preloader = New<PreloaderModel>(LanguageUtil::GetDefaultLanguage(), supportService.get());
    auto alerts = New<SystemAlertController>(preloader.get(), supportService.get());
    auto windows = New<WindowObjectService>();
    auto tutorial = New<TutorialService>(windows.get(), preferencesController.get());
    _uiModel =
        New<UserInterfaceModel>(dataAccess.get(), preferencesController.get(), preloader.get(),
                                notificationService.get(), windows.get(), alerts.get(), tutorial.get(),
                                New<PanelModelController>(preferencesController.get()).get(), New<HintService>().get());
    // The login handler and the UI model need each other: the preferences are built on the login
    // handler, and the UI model on the preferences. The circle is closed here, by giving the UI
    // model to the login handler afterwards.
    loginHandler->Init(_uiModel);
    // The panel and hint services are read out of the finished UI model, so this can't move above
    // it. The bubble handler below needs the cursor controller in turn.
    _cursorModesController =
        New<CursorModeController>(_uiModel->panelModel.get(), windows.get(), _uiModel->hintService.get());
    _phrasesBubbleHandler = New<PhrasesBubbleHandler>(_cursorModesController.get());
    appUpdateHandler = New<AppUpdateHandler>(alerts.get(), dataAccess.get());
    appPolicyHandler = New<AppPolicyHandler>(alerts.get());
    reminders = New<PushNotificationsHandler>();
    _rateAppHandler = New<RateAppHandler>(windows.get());
    _analytics = New<AnalyticsHandler>();
    trackingHandler = New<ATTrackingHandler>();
    cmpHandler = ICmpHandler::Create();
}

// Many handlers receive the hub itself while it is still incomplete, so what they can use in their
// constructors depends on their place in this list. Nothing here has data from the server yet;
// that comes with the Init and Update calls in InitLayer and ModelSteps.
void UserData::CreateHandlers() {
    // The listener stays until BeforeApplicationReload removes it, which it does before it
    // disconnects on purpose.
    dataAccess->disconnectSignal().Add(this, &UserData::OnSocketDisconnect);
    _externalLogger = New<ExternalLogger>();
    _newsHandler = New<NewsHandler>(this);
    // The scheduler doesn't know the socket. It gets a callback that ends in
    // socketConnection->GiveUp(), and ScheduleRestart is the way to start it.
    _restartScheduler =
        New<RestartScheduler>(_timerController.get(), _uiModel.get(), [this] { DisconnectFromServer(); });
    _saveScheduler = New<SaveScheduler>(_timerController.get(), dataAccess.get());
    _entityCounter = New<UserEntityCounter>();
    _modifiersHandler = New<ModifiersHandler>(this);
    _resourceHelper = New<FindResourceHelper>(this);
    _resourcesHandler = New<ResourcesHandler>(this);
    _userCache = New<UserCacheService>();
    _socialIntegration = New<SocialIntegrationController>(this, _userCache.get());
    _groupHandler = New<GroupHandler>(this);
    _visitHandler = New<VisitHandler>(this);
    _entityWaresHandler = New<EntityWaresHandler>(this);
    _questsHandler = New<QuestsHandler>(this);
    // The seasons handler, and the profile handler further down, take the quests handler directly,
    // so that one has to be made above both.
    _seasonsHandler = New<SeasonsHandler>(this, _questsHandler.get());
    _questActionHandler = New<QuestActionHandler>();
    _questStoryHandler = New<QuestStoryHandler>(_uiModel.get());
    _questWaveSetHandler = New<QuestWaveSetHandler>(this);
    _questChainOfferHandler = New<QuestChainOfferHandler>(this);
    _playerProfileHandler = New<PlayerProfileHandler>(this, _questsHandler.get(), _uiModel.get());
    _collectionsHandler = New<CollectionsHandler>(this);
    _characterCollectionHandler = New<CharacterCollectionHandler>(this);
    locationsHandler = New<LocationsHandler>(this);
    // The visit handler is made before the locations handler and so can't get it in its
    // constructor. It is handed over here, as soon as both exist.
    _visitHandler->ownLocations = locationsHandler;
    locationsHandler->locationChangedSignal.Add(this, &UserData::OnLocationChanged);
    // The gift handler belongs to _socialIntegration, which therefore has to be made earlier. It
    // hears of a change of location through its own listener, beside OnLocationChanged.
    locationsHandler->locationChangedSignal.Add(_socialIntegration->giftResourceHandler.get(),
                                                &GiftResourcesHandler::OnLocationChange);
    // This signal starts LocationReadySteps. It is connected here, long before
    // locationsHandler->Init runs in ModelSteps, so the signal finds its listener whenever it
    // comes.
    locationsHandler->initializedSignal.Add(this, &UserData::OnLocationHandlerInitialized);
    _quickAccessHandler = New<QuickAccessHandler>(locationsHandler.get(), _uiModel.get());
    _episodesHandler = New<EpisodesHandler>(this);
    _eventsHandler = New<EventsHandler>(this);
    _eventSpawnObjectHandler = New<EventSpawnObjectHandler>(this);
    _eventMilestonesHandler = New<EventMilestoneHandler>(this);
    _localRatingsHandler = New<LocalRatingsHandler>(this);
    _firstHarvest = New<FirstHarvest>(this);
    _petsHandler = New<PetsHandler>(this);
    _researchHandler = New<ResearchHandler>(this);
    _adsHandler = New<AdsHandler>();
}

void UserData::SendCommand(AbstractCommand* command) { dataAccess->SendCommand(command); }
void UserData::AskToWait() { _uiModel->ShowErrorNotification(Translator::Translate("ui_button_wait")); }
// The getters hand out plain pointers, while the objects stay held by the hub's members. Callers
// get access, not ownership.
IDataAccessLayer* UserData::dataAccessLayer() const { return dataAccess; }
PlayerProfileHandler* UserData::playerProfileHandler() const { return _playerProfileHandler; }
ExternalLogger* UserData::externalLogger() const { return _externalLogger; }
EpisodesHandler* UserData::episodesHandler() const { return _episodesHandler; }
EventsHandler* UserData::eventsHandler() const { return _eventsHandler; }
EventSpawnObjectHandler* UserData::eventSpawnObjectHandler() const { return _eventSpawnObjectHandler; }
EventMilestoneHandler* UserData::eventMilestonesHandler() const { return _eventMilestonesHandler; }
NewsHandler* UserData::newsHandler() const { return _newsHandler; }
IPetsHandler* UserData::petsHandler() const { return _petsHandler; }
// The Create methods make a new object on each call and give it away as a Ref, whereas the getters
// around them return what the hub holds.
Ref<PetRewardBehavior> UserData::CreatePetRewardBehavior() { return New<PetRewardBehavior>(); }
// InitLayer makes this handler and _productsHandler. The handlers for the daily bonus, the piggy
// bank, the purchase chain and the playtime rewards come later still, in ModelSteps. Until then
// their getters have no object to return.
CustomizationHandler* UserData::customizationHandler() const { return _customizationHandler; }
CharacterCollectionHandler* UserData::characterCollectionHandler() const { return _characterCollectionHandler; }
ProductsHandler* UserData::productsController() const { return _productsHandler; }
PiggyBankHandler* UserData::piggyBankHandler() const { return _piggyBankHandler; }
IResearchHandler* UserData::researchHandler() const { return _researchHandler; }
PurchaseChainHandler* UserData::purchaseChainHandler() const { return _purchaseChainHandler; }
RateAppHandler* UserData::rateAppHandler() const { return _rateAppHandler; }
IPushNotificationsHandler* UserData::pushNotificationsHandler() const { return reminders; }
SeasonsHandler* UserData::seasonsHandler() const { return _seasonsHandler; }
LoginHandler* UserData::login() const { return loginHandler; }
PreferencesController* UserData::preferences() const { return preferencesController; }
CursorModeController* UserData::cursorModesController() const { return _cursorModesController; }
Ref<ObjectWishControllerBase> UserData::CreateObjectWishController(ObjectWishModel* object) {
    return New<ObjectWishController>(object, this);
}
Ref<IOrderController> UserData::CreateOrderController() { return New<OrderController>(this); }
Ref<IMergeFieldController> UserData::CreateMergeMiniGameFieldController() {
    return New<MergeMiniGameFieldController>();
}
Ref<IMergeOrderController> UserData::CreateMergeMiniGameOrderController() {
    return New<MergeMiniGameOrderController>();
}
PhrasesBubbleHandler* UserData::phrasesBubbleHandler() const { return _phrasesBubbleHandler; }
IModifiersHandler* UserData::modifiersHandler() const { return _modifiersHandler; }
// During a visit the helper of the visited place answers, otherwise the player's own. Callers
// should ask again after a visit begins or ends instead of keeping the pointer.
IFindResourceHelper* UserData::resourceHelper() const {
    return _visitHandler->isVisiting ? locationsHandler->visitData()->resourceHelper() : _resourceHelper.get();
}
PlayerPreferences* UserData::userPreferences() const { return preferencesController->preferences; }

// The features' models

struct UserData::ModelStep {
    const char* failure;  // what the player reads before the reason; none: the reason alone
    // A plain function pointer, so the lambdas in the table can't capture anything; the hub and
    // the state come in as arguments. That lets one static table serve each new hub after a
    // reload.
    void (*init)(UserData& hub, AuthResponse& state);
};

// In the order in which they need each other: locations read resources, wares and quests, and so on.
const std::vector<UserData::ModelStep>& UserData::ModelSteps() {
    using State = AuthResponse;
    // Built on the first call and kept for the whole run. To add a feature, put its step below the
    // ones it reads from and above the ones that read from it.
    static const std::vector<ModelStep> steps{
        {"Init resources error ",
         [](UserData& hub, State& state) {
             // The listener is added after Init, so a level signal raised inside Init doesn't
             // reach OnLevelChange while the wares and locations are still empty. A later step
             // calls OnLevelChange once by hand, when both are ready.
             hub._resourcesHandler->Init(state);
             // Before the window that shows what the new level unlocks.
             auto update = [&hub](const std::vector<Cost>&) { hub.OnLevelChange(hub._resourcesHandler->GetLevel()); };
             hub._resourcesHandler->onLvLChangeSignal().Add(&hub, update, 1);
         }},
        {"Init ads error ", [](UserData& hub, State&) { hub._adsHandler->SetPreferences(hub.userPreferences()); }},
        {"Init daily bonus error ",
         [](UserData& hub, State& state) {
             hub._dailyBonusHandler = New<DailyBonusHandler>(&hub);
             // Without a daily bonus in the state the handler still exists, only without data. It
             // has to, because the location steps call it without a test for null.
             if (state.daily_bonus) hub._dailyBonusHandler->Init(*state.daily_bonus);
         }},
        {"Init products error. ",
         [](UserData& hub, State& state) { hub._productsHandler->InitUserOrders(state.orders, state.special_offers); }},
        {"Init wares error ",
         [](UserData& hub, State& state) {
             // Init comes first, and then the amounts from the server go in. The resources step
             // has already run by now.
             hub._entityWaresHandler->Init();
             hub._entityWaresHandler->UpdateResourceWares(state.ware_resources);
         }},
        {"Init research error: ", [](UserData& hub, State& state) { hub._researchHandler->Init(state.researches); }},
        {"Init quest wave set error: ",
         [](UserData& hub, State& state) { hub._questWaveSetHandler->UpdateQuestWaveSet(state.quest_wave_sets); }},
        {"Init quest chain offer error: ",
         [](UserData& hub, State& state) {
             hub._questChainOfferHandler->UpdateQuestChainOffer(state.quest_chain_offers);
         }},
        {"Init locations error ", [](UserData& hub, State& state) { hub.locationsHandler->Init(state); }},
        {nullptr,
         [](UserData& hub, State& state) {  // the game can be played without the quests that fail
             // The exception stops here, so InitModels goes on with the daily task, which uses the
             // same quests handler even after a failure.
             try {
                 hub._questsHandler->Init(state.quests, state.completed_quests);
             } catch (const std::exception& fault) {
                 Logger::LogError(std::string("Init quests error. ") + fault.what());
             }
         }},
        {"Init daily task error ",
         [](UserData& hub, State& state) {
             // Turns the optional into a pointer: the address of the task inside the state, or
             // null when the server sent none.
             hub._questsHandler->InitDailyTaskData(state.daily_task ? &*state.daily_task : nullptr);
         }},
        {"Init collections error: ", [](UserData& hub, State&) { hub._collectionsHandler->Init(); }},
        {"Init character collections error: ", [](UserData& hub, State&) { hub._characterCollectionHandler->Init(); }},
        {nullptr, [](UserData& hub, State&) { hub.OnLevelChange(hub._resourcesHandler->GetLevel()); }},
        {nullptr,
         [](UserData& hub, State&) {
             // The replacements read the location handler and the player, so they are set up after
             // both have been initialized.
             Translator::Init(&hub);
             Library::Instance().UpdateLanguages();  // only now can a name speak of the player
         }},
        {nullptr, [](UserData& hub, State&) { hub._eventsHandler->InitStartedEvent(); }},
        {"Init episodes error. ", [](UserData& hub, State& state) { hub._episodesHandler->Init(state.episodes); }},
        {"Init quick access error: ", [](UserData& hub, State&) { hub._quickAccessHandler->Init(); }},
        {nullptr, [](UserData& hub, State& state) { hub._questActionHandler->Init(state.quest_action_plans); }},
        {nullptr, [](UserData& hub, State&) { hub._petsHandler->Init(); }},
        {"Init seasons error. ", [](UserData& hub, State& state) { hub._seasonsHandler->Init(state.seasons); }},
        {"Init localRatings error. ",
         [](UserData& hub, State& state) { hub._localRatingsHandler->Init(state.local_ratings); }},
        {"Init modifiers error. ", [](UserData& hub, State& state) { hub._modifiersHandler->Init(state.modifiers); }},
        {nullptr,
         [](UserData& hub, State& state) { hub._piggyBankHandler = New<PiggyBankHandler>(&hub, state.piggy_banks); }},
        {"Init event milestones error. ",
         [](UserData& hub, State& state) { hub._eventMilestonesHandler->Init(state.event_milestones); }},
        {"Init purchaseChain error. ",
         [](UserData& hub, State& state) {
             // Stored in the member before Init runs, so code called from Init can already reach
             // it through the hub's getter.
             hub._purchaseChainHandler = New<PurchaseChainHandler>(&hub);
             hub._purchaseChainHandler->Init(state.purchase_chain);
         }},
        {"Init playtime rewards error ",
         [](UserData& hub, State& state) {
             // The state goes straight into the constructor and there is no Init. An exception
             // from the constructor still gets this step's text in front.
             hub._playtimeRewardsHandler = New<PlaytimeRewardsHandler>(&hub, state.playtime_rewards);
         }},
        {"Init quest story error: ",
         [](UserData& hub, State& state) {
             hub._questStoryHandler->UpdateQuestStoryRecords(state.quest_story_records);
         }},
    };
    return steps;
}

// Runs the steps in order on the hub and authData, and the first exception to leave a step ends
// the loop. If the wares step throws \"bad id\", the caller gets \"Init wares error bad id\", and
// neither research nor anything below it is initialized.
void UserData::InitModels() {
    for (const ModelStep& step : ModelSteps()) {
        try {
            step.init(*this, *authData);
        } catch (const std::exception& fault) {
            // A null text must not be joined to a string, so this exception goes on unchanged and
            // keeps its type. With a text, a runtime_error takes its place and only the message
            // survives.
            if (!step.failure) throw;
            throw std::runtime_error(step.failure + std::string(fault.what()));
        }
    }
}

// Told once, when the first location is drawn. A step that fails ends the chain.
const std::vector<void (*)(UserData&)>& UserData::LocationReadySteps() {
    // These steps rely on a finished InitModels: the daily bonus, purchase chain and piggy bank
    // handlers, for instance, exist only after it. A new step that can fail without harm has to
    // catch its own exception, or it takes all later steps with it.
    static const std::vector<void (*)(UserData&)> steps{
        // Whoever comes back after some hours finds his present before all other windows.
        [](UserData& hub) {
            // Zero or less means that no earlier login is known, so a new player isn't greeted as
            // one who comes back.
            const int before = hub.loginHandler->previousLoginTime();
            // A moment in the past gives a negative difference in seconds, and the limit is
            // -14400. A login five hours ago gives -18000 and brings the greeting; three hours
            // give -10800 and don't. Exactly four hours are not enough.
            if (before > 0 && hub._timerController->GetTimeDifference(before) < -4 * 3600)
                hub._dailyBonusHandler->GreetPlayer();
        },
        [](UserData& hub) { hub._petsHandler->UpdatePetPanelView(); },
        [](UserData& hub) { hub._newsHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._eventsHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._questsHandler->OnLocationHandlerInit(); },
        [](UserData& hub) { hub._customizationHandler->OnLocationInit(); },
        [](UserData& hub) { hub._resourcesHandler->inboxHandler->ShowResourceInbox(); },
        [](UserData& hub) { hub.UpdateInboxNotifications(); },
        [](UserData& hub) { hub.neighboursHandler()->InitNeighboursPanel(); },
        [](UserData& hub) { hub._productsHandler->OnLocationLoad(); },
        [](UserData& hub) { hub._dailyBonusHandler->OnLocationLoad(); },
        [](UserData& hub) { hub._uiModel->panelModel->CheckQuickAccessButtonVisibility(); },
        // The pushes that were held back come now: those whom they concern are ready.
        [](UserData& hub) { hub.dataAccess->Initialize(); },
        [](UserData& hub) { hub._episodesHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._firstHarvest->OnLocationInitialized(); },
        [](UserData& hub) {
            // The step runs at each start, so the test has to be made here; OnPlayerFirstSession
            // itself doesn't check.
            if (hub.loginHandler->isFirstSession()) hub.OnPlayerFirstSession();
        },
        [](UserData& hub) { hub.loginHandler->OnLocationInitialized(*hub.resourcesHandler()->mainResourcesProvider); },
        [](UserData& hub) { hub._seasonsHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._localRatingsHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._playerProfileHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._eventMilestonesHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub.reminders->OnLocationInitialized(); },
        [](UserData& hub) { hub.preferencesController->OnLocationInitialized(); },
        [](UserData& hub) { hub.supportService->OnLocationInitialized(); },
        [](UserData& hub) { hub._purchaseChainHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._piggyBankHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._uiModel->notificationService->Initialize(); },
        [](UserData& hub) { hub._collectionsHandler->InitNotifications(); },
        [](UserData& hub) { hub._modifiersHandler->OnLocationInitialized(); },
        [](UserData& hub) { hub._uiModel->panelModel->leftMiddleHudPanelModel->onLocationLoaded(); },
    };
    return steps;
}

void UserData::OnLocationHandlerInitialized() {
    // There is no try here as there is in InitModels: an exception leaves through
    // initializedSignal, with no text added to it.
    for (auto* step : LocationReadySteps()) step(*this);
}

void UserData::OnPlayerFirstSession() {
    // A new player is pointed to the quests and reported at level 1 directly. Levels reached later
    // are reported by OnUserLevelUp, through the player's signal.
    _questsHandler->PointToHUDButton();
    _analytics->LevelUp(1);
}

AnalyticsHandler* UserData::analytics() const { return _analytics; }

void UserData::ConfigureAnalytics(bool isPersonalizedAdsAccepted, const std::string& userId) {
    // InitLayer calls this after SetLoginData, so the preferences passed on here already know the
    // login. The resources handler is passed before its own Init, so analytics can't count on its
    // values yet.
    _analytics->Init({isPersonalizedAdsAccepted, userId}, userPreferences(), _resourcesHandler);
    // There are three cases: granted, refused and no answer at all. An empty optional equals
    // neither true nor false, so then nothing is reported. A bare test of the optional would take
    // a refusal for a grant, because it only asks whether a value is there.
    const std::optional<bool> tracking = trackingHandler->GetIOSAttStatus();
    if (tracking == true) _analytics->AppTrackingAuthorized();
    if (tracking == false) _analytics->AppTrackingRestricted();
}

void UserData::InitPlayer() {
    // The one check for a missing user. SetEntryLocation and the rest of InitLayer dereference
    // authData->user and count on this having run.
    if (!authData->user) throw std::runtime_error("the server has sent no player");
    // The model is made first because the cache, the panel, the stories, the rating prompt and the
    // avatar notifier below all receive this same object.
    _player = New<PlayerModel>(*authData->user);
    _userCache->Add(_player);
    _uiModel->panelModel->SetPlayerProfile(_player);
    _questStoryHandler->AdditionalInitialize(this, _player);
    _rateAppHandler->Init(_player);
    // From here on a change in the player model comes back to the hub, which passes it to
    // resources, analytics or the avatar. The signals belong to this player, so a new PlayerModel
    // would need them connected again.
    _player->levelUpSignal.Add(this, &UserData::OnUserLevelUp);
    _player->vipLevelChange.Add(this, &UserData::OnVipLevelChange);
    _player->changeAvatarNameSignal.Add(this, &UserData::UpdateAvatarName);
    loginHandler->avatarIconUpdateNotifier->playerModel = _player;
    Logger::LogInfo("Authenticated player " + _player->GetDebugInfo());
}

void UserData::InitTimerController() {
    // The server's time goes in before Start, so the timers don't begin on a clock that hasn't
    // been set.
    _timerController->SetServerTimestamp(HostDataServer(authData->server).time);
    _timerController->Start();
}

IEntityWaresHandler* UserData::entityWaresHandler() const { return _entityWaresHandler; }
IQuestsHandler* UserData::questsHandler() const { return _questsHandler; }
Ref<IQuestSetController> UserData::CreateQuestSetController() { return New<QuestSetController>(); }
QuestWaveSetHandler* UserData::questWaveSetHandler() const { return _questWaveSetHandler; }
QuestChainOfferHandler* UserData::questChainOfferHandler() const { return _questChainOfferHandler; }
void UserData::OnLocationChanged() {
    // Zero stands for no active location of the player's own, and the wares are told that too, so
    // they don't stay with the location before.
    _entityWaresHandler->SetLocationId(locationsHandler->activeUserLocation ? locationsHandler->activeUserLocation->id()
                                                                            : 0);
}
ILocationHandler* UserData::locationHandler() const { return locationsHandler; }
void UserData::ShowObjectNotification(ObjectModel* object) {
    _uiModel->ShowGameNotification(object->GetNotificationModel());
}

NeighbourHandler* UserData::neighboursHandler() const { return _socialIntegration->neighboursHandler; }
IGroupHandler* UserData::groupHandler() const { return _groupHandler; }

// Follows the path to the gift objects for the three methods below. No link is tested for null, so
// it may be used only once _socialIntegration has its gift handlers.
static GiftObjectsHandler& GiftObjects(const UserData& hub) {
    return *hub.socialIntegration()->giftResourceHandler->giftObjectsHandler;
}
void UserData::UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) {
    // The objects themselves don't matter here: listeners are only told to refresh the category's
    // button.
    GiftObjects(*this).updateCategoryButtonSignal.Invoke();
}
void UserData::HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>& objects) {
    GiftObjects(*this).HandleGiftObjectsPlacing(objects);
}
void UserData::ClearGiftObjectHandler() { GiftObjects(*this).ClearGiftObjectData(); }
void UserData::UpdateInboxNotifications() { _socialIntegration->giftResourceHandler->UpdateCategoryNotifications(); }

AdsHandler* UserData::adsHandler() const { return _adsHandler; }
DailyBonusHandler* UserData::dailyBonusHandler() const { return _dailyBonusHandler; }
PlaytimeRewardsHandler* UserData::playtimeRewardsHandler() const { return _playtimeRewardsHandler; }

// Called from two places: once by hand in ModelSteps for the level the player starts with, and
// then by the resources handler's signal for each change. Both need the wares and locations to be
// initialized.
void UserData::OnLevelChange(int level) {
    _entityWaresHandler->UpdateWaresByLevel(level);
    locationsHandler->UpdateAppearancesByLevel(level);
    // This is the player's own helper, not the one from resourceHelper(), so a level gained during
    // a visit doesn't touch the helper of the visited place.
    _resourceHelper->OnLevelChange();
}

// The player's own avatar, also during a visit.
void UserData::UpdateAvatarName(const std::string& name) {
    // Without an avatar in the world there is nothing to rename, and the call does nothing.
    if (AvatarModel* avatar = locationsHandler->GetAvatar()) avatar->OnUserNameUpdate(name);
}

void UserData::OnUserLevelUp(int level, const std::vector<Cost>& costs) {
    // Resources come first, so analytics, which holds the same handler, is told of a level that
    // the resources already have. OnLevelChange isn't called from here; it depends on the
    // resources handler's own signal.
    _resourcesHandler->UpdateLevel(level, costs);
    _analytics->LevelUp(level);
    _rateAppHandler->OnLevelChanged(Library::Instance().GetLevelDataByLevel(level));
}

void UserData::OnVipLevelChange(int level, AppliedCostData* resources) {
    // The same order as for a normal level: resources, then analytics. The rating prompt isn't
    // told about VIP levels.
    _resourcesHandler->UpdateVipLevel(level, resources);
    _analytics->VipLevelChange(level);
}

void UserData::ScheduleRestart(int seconds) { _restartScheduler->Schedule(seconds); }

// The end of the line

void UserData::OnSocketDisconnect() {
    // Timers and locations are stopped before the UI learns of the loss, so the game is already at
    // rest when the player is told. Clearing the session handler ends what InitLayer began with
    // its Init.
    _timerController->OnDisconnect();
    locationsHandler->OnDisconnect();
    _uiModel->OnSocketDisconnect();
    supportService->OnSocketDisconnect();
    prolongSessionHandler->Clear();
    Logger::LogError("[network] disconnected");
}

void UserData::BeforeApplicationReload() {
    // Stops the same timers and locations as a lost connection does, but leaves out the UI and the
    // error log, since this end is intended.
    _timerController->OnDisconnect();
    locationsHandler->OnDisconnect();
    _adsHandler->Clear();
    // The listeners have to go before Disconnect. Otherwise the hub's own disconnect would run
    // OnSocketDisconnect, stop everything a second time and show the player a lost connection.
    dataAccess->disconnectSignal().RemoveAll();
    dataAccess->Disconnect();
}

// InitLayer starts the session handler soon after authentication, so it may be running when a
// later step fails.
void UserData::HandleInitializationFail() { prolongSessionHandler->Clear(); }
void UserData::HandleNotEnoughSpace() {
    // The text comes from PreloaderTranslator because Translator gets its translations only late
    // in InitLayer, and space can run out before that. The alert's callback ends the application.
    _uiModel->ShowSystemAlert(PreloaderTranslator::Translate("message_not_enough_space"),
                              [] { ApplicationBase::Exit(); });
}
void UserData::HandleNotConnected() { _uiModel->ShowNotConnectedWindow(); }
// Gives up the socket itself and, unlike BeforeApplicationReload, leaves the disconnect listeners
// in place.
void UserData::DisconnectFromServer() { socketConnection->GiveUp(); }
void UserData::SetEntryLocation() {
    // A player without a stored location passes 0, and GetEntryLocation decides what to enter.
    // This needs authData with a user in it, so it can be called only after InitPlayer has
    // succeeded.
    locationsHandler->SetLocation(locationsHandler->GetEntryLocation(authData->user->location_id.value_or(0)), {},
                                  false);
}
