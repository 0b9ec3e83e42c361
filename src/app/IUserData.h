/*
 * Declares the one interface through which commands, windows and features reach the player's
 * models and pass on what the server answers. Only SendCommand must be implemented; everything
 * else has a default that returns nothing or does nothing, so an implementation overrides just the
 * parts it has. Callers therefore have to expect null from the getters and an empty Ref from the
 * Create methods. The Update methods take the blocks of a reply, and the last group deals with
 * paid orders and passes.
 */
#pragma once
#include <string>
#include <vector>
#include "app/Forward.h"
#include "engine/Object.h"
#include "engine/graphics/Matrix.h"
#include "net/Forward.h"

// Names are enough here, because these types appear only behind pointers and references or as
// template arguments. A source that builds or reads such a value needs the full definition.
class AppliedCostData;
struct Cost;
struct CommonResourceParam;
struct UserObjects;

// The hub: how features, commands and windows reach the player's models.
class IUserData {
public:
    using Costs = Dictionary<std::string, std::vector<Cost>>;  // by reason
    // Only declared here: one source has to define it. It is a plain pointer, so setting it or
    // clearing it neither creates nor destroys the object behind it.
    static IUserData* current;                                 // the running game's

    // The one pure method, which keeps this class from being created by itself.
    virtual void SendCommand(AbstractCommand* command) = 0;

    // Who is responsible for what. None until the start has got that far, and for features that aren't there.
    virtual PlayerModel* player() const { return nullptr; }
    // This getter and those after it hand out plain pointers. Test the result before using it, and
    // don't delete it.
    virtual ResourcesHandler* resourcesHandler() const { return nullptr; }
    virtual ILocationHandler* locationHandler() const { return nullptr; }
    virtual QuestActionHandler* questActionHandler() const { return nullptr; }
    virtual CursorModeController* cursorModesController() const { return nullptr; }
    virtual UserInterfaceModel* uiModel() const { return nullptr; }
    virtual IDataAccessLayer* dataAccessLayer() const { return nullptr; }
    virtual TimerController* timerController() const { return nullptr; }
    virtual AnalyticsHandler* analytics() const { return nullptr; }
    virtual NeighbourHandler* neighboursHandler() const { return nullptr; }
    virtual PlayerPreferences* userPreferences() const { return nullptr; }
    virtual UserCacheService* userCache() const { return nullptr; }
    virtual IEntityWaresHandler* entityWaresHandler() const { return nullptr; }
    virtual VisitHandler* visitHandler() const { return nullptr; }
    virtual PhrasesBubbleHandler* phrasesBubbleHandler() const { return nullptr; }
    virtual EventsHandler* eventsHandler() const { return nullptr; }
    virtual EpisodesHandler* episodesHandler() const { return nullptr; }
    virtual SeasonsHandler* seasonsHandler() const { return nullptr; }
    virtual IQuestsHandler* questsHandler() const { return nullptr; }
    virtual CustomizationHandler* customizationHandler() const { return nullptr; }
    virtual IFindResourceHelper* resourceHelper() const { return nullptr; }
    virtual IResearchHandler* researchHandler() const { return nullptr; }
    virtual AdsHandler* adsHandler() const { return nullptr; }
    virtual IPetsHandler* petsHandler() const { return nullptr; }
    virtual IGroupHandler* groupHandler() const { return nullptr; }
    virtual UserEntityCounter* entityCounter() const { return nullptr; }
    virtual QuestWaveSetHandler* questWaveSetHandler() const { return nullptr; }
    virtual IModifiersHandler* modifiersHandler() const { return nullptr; }
    virtual ProductsHandler* productsController() const { return nullptr; }
    virtual IPushNotificationsHandler* pushNotificationsHandler() const { return nullptr; }
    virtual ExternalLogger* externalLogger() const { return nullptr; }
    virtual NewsHandler* newsHandler() const { return nullptr; }
    virtual SocialIntegrationController* socialIntegration() const { return nullptr; }
    virtual RatingController* ratingController() const { return nullptr; }
    virtual CollectionsHandler* collectionsHandler() const { return nullptr; }
    virtual QuickAccessHandler* quickAccessHandler() const { return nullptr; }
    virtual CharacterCollectionHandler* characterCollectionHandler() const { return nullptr; }
    virtual PlayerProfileHandler* playerProfileHandler() const { return nullptr; }
    virtual LocalRatingsHandler* localRatingsHandler() const { return nullptr; }
    virtual EventMilestoneHandler* eventMilestonesHandler() const { return nullptr; }
    virtual EventSpawnObjectHandler* eventSpawnObjectHandler() const { return nullptr; }
    virtual PurchaseChainHandler* purchaseChainHandler() const { return nullptr; }
    virtual PiggyBankHandler* piggyBankHandler() const { return nullptr; }
    virtual PlaytimeRewardsHandler* playtimeRewardsHandler() const { return nullptr; }
    virtual DailyBonusHandler* dailyBonusHandler() const { return nullptr; }
    virtual QuestChainOfferHandler* questChainOfferHandler() const { return nullptr; }
    virtual QuestStoryHandler* questStoryHandler() const { return nullptr; }
    virtual RateAppHandler* rateAppHandler() const { return nullptr; }
    virtual LoginHandler* login() const { return nullptr; }
    virtual PreferencesController* preferences() const { return nullptr; }

    // Made anew at each call. None as long as the feature isn't there.
    virtual Ref<IOrderController> CreateOrderController() { return {}; }
    // The defaults return an empty Ref, so check it before calling anything on the controller.
    virtual Ref<IQuestSetController> CreateQuestSetController() { return {}; }
    // Unlike its neighbours it takes the model it is meant for, so each wish object can have a
    // controller of its own.
    virtual Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel*) { return {}; }
    virtual Ref<PetRewardBehavior> CreatePetRewardBehavior() { return {}; }
    virtual Ref<IMergeFieldController> CreateMergeMiniGameFieldController() { return {}; }
    virtual Ref<IMergeOrderController> CreateMergeMiniGameOrderController() { return {}; }

    // Gifts of neighbours that the player has placed, or not yet.
    virtual void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) {}
    // This and the method above take the same kind of list; which one is called is all that tells
    // the two cases apart.
    virtual void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>&) {}
    virtual void ClearGiftObjectHandler() {}

    // Parameter names that stand in comments avoid warnings about unused parameters in the empty
    // default. An override can name them as usual.
    virtual void OnLevelChange(int /*level*/) {}
    virtual void UpdateInboxNotifications() {}
    virtual void ShowObjectNotification(ObjectModel*) {}
    virtual void HandleNotEnoughSpace() {}  // the device is full: the game can't go on

    // A reply's blocks, in the order in which a command applies them. A missing or empty block changes nothing.
    virtual void SendResourceUpdateAnalytics(AppliedCostData*) {}
    // Two overloads share this name. A class that overrides just one of them hides the other for
    // calls through its own type, unless it brings it in with a using declaration. A bare {} as
    // argument would be ambiguous.
    virtual void UpdateResourceArray(const std::vector<Cost>&) {}
    virtual void UpdateResourceArray(const std::vector<CommonResourceParam>&) {}
    // Takes costs grouped by reason, where UpdateResourceArray gets a flat list.
    virtual void UpdateResourceCosts(const Costs&) {}
    virtual void ProcessDropWindowLoot(const std::vector<Cost>&, const std::string& /*message*/) {}
    // The last argument may be empty, so an override has to manage without a point on the screen.
    virtual void ProcessDropLocationLoot(const Costs&, const std::string& /*position*/, bool /*collectWindowRequired*/, std::optional<Vec2>) {}
    // Both arguments are pointers and may be null when a reply lacks the block; the lists below
    // are references and can only be empty.
    virtual void UpdateUser(RawUserData*, AppliedCostData*) {}
    // The order of these declarations only documents the sequence. Nothing in the class enforces
    // it, so whoever applies a reply has to make the calls in this order, and a new block needs
    // its place in both.
    virtual void UpdateLocations(const Records<RawUserLocationData>&) {}
    virtual void UpdateAreas(const Records<RawUserAreaData>&) {}
    virtual void UpdateDecorationStates(const Records<RawDecoratorStates>&) {}
    virtual void UpdateStorages(const Records<RawUserStorageData>&) {}
    virtual void UpdateObjects(const UserObjects&) {}
    // Takes the same type as UpdateObjects, so the compiler won't notice if the two are mixed up.
    // Records matched by position must not go through the other method.
    virtual void UpdateSpawnObject(const UserObjects&) {}  // matched by where they stand
    virtual void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>&) {}
    virtual void UpdateCharacters(const Records<RawCharacterLocationData>&) {}
    virtual void UpdateEpisodes(const Records<RawEpisode>&) {}
    virtual void UpdateQuests(const Records<RawUserQuestData>&) {}
    virtual void OnUpdateOrders(const Records<RawUserOrder>&) {}
    virtual void UpdateSpecialOffers(const Records<RawUserSpecialOffer>&) {}
    // The gains come as a list of their own beside the record, and the record may be null.
    virtual void UpdateDailyBonus(RawDailyBonusUserData*, const std::vector<Cost>& /*gains*/) {}
    virtual void UpdateResearches(const Records<RawResearchResponse>&) {}
    virtual void UpdateDailyTask(RawUserDailyTask*) {}
    virtual void UpdateQuestActionPlans(const Records<RawUserQuestActionPlanData>&) {}
    // The flag is the caller's choice at each call, as there is no default value for it.
    virtual void UpdateSeasons(const Records<RawUserSeasonData>&, bool /*checkInbox*/) {}
    virtual void UpdateLocalRatings(const Records<RawUserLocalRatingData>&) {}
    virtual void UpdateModifiers(const Records<RawUserModifierData>&) {}
    virtual void UpdateEventMilestones(const Records<IRawUserEventMilestoneData>&) {}
    virtual void UpdatePurchaseChain(const Records<RawUserPurchaseChainData>&) {}
    virtual void UpdatePiggyBanks(const Records<RawPiggyBankAuthData>&) {}
    virtual void UpdatePlaytimeRewards(const Records<RawUserPlaytimeRewardData>&) {}
    virtual void UpdateQuestWaveSet(const Records<RawUserQuestWaveSetData>&) {}
    virtual void UpdateQuestChainOffer(const Records<RawUserQuestChainOfferData>&) {}
    virtual void UpdateQuestStoryRecords(const Records<RawUserQuestStoryRecord>&) {}

    // What only some pushes and commands bring.
    virtual void UpdateInboxResources(const Dictionary<std::string, RawUserInboxResourceData>&) {}
    virtual void AddInboxObjects(const Dictionary<std::string, RawInboxObject>&) {}
    virtual void UpdateFollowers(const Records<RawUserFollowerData>&, bool /*dispatchSignal*/) {}
    // Followers and followings share one record type. The direction lies only in the method that
    // is called, so passing a list to the wrong one compiles without complaint.
    virtual void UpdateFollowings(const Records<RawUserFollowerData>&) {}
    virtual void OnFollowerRemoved(const Records<RawUserFollowerData>&) {}
    virtual void OnFollowerAdded(const Records<RawUserFollowerData>&) {}
    virtual void OnFollowingDeclined(const Records<RawUserFollowerData>&) {}
    // The delay is in whole seconds, not milliseconds.
    virtual void ScheduleRestart(int /*seconds*/) {}

    // A paid order's gains, which nobody has credited yet: without a window that shows them they are credited at once.
    virtual void OnOrderPaid(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) { UpdateResourceArray(vipRewards), UpdateResourceArray(loots); }
    // Goes through the virtual OnOrderPaid, so an override there also catches piggy bank orders
    // unless this method is overridden too. By default the VIP rewards are credited first and the
    // loots after them. Crediting here as well as in OnOrderPaid would give the gains twice.
    virtual void OnPiggyBankOrderUpdate(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) { OnOrderPaid(loots, vipRewards); }
    virtual void DispatchPassBoughtSignal() {}
    // Gets the season's id, while the signal above carries no data, so its listeners have to look
    // up for themselves what has changed.
    virtual void AfterPremiumPassBuy(int /*seasonId*/) {}
};
