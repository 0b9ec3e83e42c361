#pragma once
#include <string>
#include <vector>
#include "app/base/Forward.h"
#include "engine/core/Matrix.h"
#include "engine/core/Object.h"
#include "net/Forward.h"

class AppliedCostData;
struct Cost;
struct CommonResourceParam;
struct UserObjects;

// The hub: how features, commands and windows reach the player's models.
class IUserData {
public:
    using Costs = Dictionary<std::string, std::vector<Cost>>;  // by reason
    static IUserData* current;                                 // the running game's

    virtual void SendCommand(AbstractCommand* command) = 0;
    virtual void AskToWait() = 0;  // tells the player that the server hasn't answered yet

    // Who is responsible for what. None until the start has got that far, and for what a visit must not reach.
    virtual PlayerModel* player() const = 0;
    virtual ResourcesHandler* resourcesHandler() const = 0;
    virtual ILocationHandler* locationHandler() const = 0;
    virtual QuestActionHandler* questActionHandler() const = 0;
    virtual CursorModeController* cursorModesController() const = 0;
    virtual UserInterfaceModel* uiModel() const = 0;
    virtual IDataAccessLayer* dataAccessLayer() const = 0;
    virtual TimerController* timerController() const = 0;
    virtual AnalyticsHandler* analytics() const = 0;
    virtual NeighbourHandler* neighboursHandler() const = 0;
    virtual PlayerPreferences* userPreferences() const = 0;
    virtual UserCacheService* userCache() const = 0;
    virtual IEntityWaresHandler* entityWaresHandler() const = 0;
    virtual VisitHandler* visitHandler() const = 0;
    virtual PhrasesBubbleHandler* phrasesBubbleHandler() const = 0;
    virtual EventsHandler* eventsHandler() const = 0;
    virtual EpisodesHandler* episodesHandler() const = 0;
    virtual SeasonsHandler* seasonsHandler() const = 0;
    virtual IQuestsHandler* questsHandler() const = 0;
    virtual CustomizationHandler* customizationHandler() const = 0;
    virtual IFindResourceHelper* resourceHelper() const = 0;
    virtual IResearchHandler* researchHandler() const = 0;
    virtual AdsHandler* adsHandler() const = 0;
    virtual IPetsHandler* petsHandler() const = 0;
    virtual IGroupHandler* groupHandler() const = 0;
    virtual UserEntityCounter* entityCounter() const = 0;
    virtual QuestWaveSetHandler* questWaveSetHandler() const = 0;
    virtual IModifiersHandler* modifiersHandler() const = 0;
    virtual ProductsHandler* productsController() const = 0;
    virtual IPushNotificationsHandler* pushNotificationsHandler() const = 0;
    virtual ExternalLogger* externalLogger() const = 0;
    virtual NewsHandler* newsHandler() const = 0;
    virtual SocialIntegrationController* socialIntegration() const = 0;
    virtual CollectionsHandler* collectionsHandler() const = 0;
    virtual CharacterCollectionHandler* characterCollectionHandler() const = 0;
    virtual PlayerProfileHandler* playerProfileHandler() const = 0;
    virtual LocalRatingsHandler* localRatingsHandler() const = 0;
    virtual EventMilestoneHandler* eventMilestonesHandler() const = 0;
    virtual EventSpawnObjectHandler* eventSpawnObjectHandler() const = 0;
    virtual PurchaseChainHandler* purchaseChainHandler() const = 0;
    virtual PiggyBankHandler* piggyBankHandler() const = 0;
    virtual PlaytimeRewardsHandler* playtimeRewardsHandler() const = 0;
    virtual DailyBonusHandler* dailyBonusHandler() const = 0;
    virtual QuestChainOfferHandler* questChainOfferHandler() const = 0;
    virtual QuestStoryHandler* questStoryHandler() const = 0;
    virtual RateAppHandler* rateAppHandler() const = 0;
    virtual LoginHandler* login() const = 0;
    virtual PreferencesController* preferences() const = 0;

    // Made anew at each call.
    virtual Ref<IOrderController> CreateOrderController() = 0;
    virtual Ref<IQuestSetController> CreateQuestSetController() = 0;
    virtual Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel*) = 0;
    virtual Ref<PetRewardBehavior> CreatePetRewardBehavior() = 0;
    virtual Ref<IMergeFieldController> CreateMergeMiniGameFieldController() = 0;
    virtual Ref<IMergeOrderController> CreateMergeMiniGameOrderController() = 0;

    // Gifts of neighbours that the player has placed, or not yet.
    virtual void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) = 0;
    virtual void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>&) = 0;
    virtual void ClearGiftObjectHandler() = 0;

    virtual void UpdateInboxNotifications() = 0;
    virtual void ShowObjectNotification(ObjectModel*) = 0;
    virtual void HandleNotEnoughSpace() = 0;  // the device is full: the game can't go on

    // A reply's blocks, in the order in which a command applies them. A missing or empty block changes nothing.
    virtual void SendResourceUpdateAnalytics(AppliedCostData*) = 0;
    virtual void UpdateResourceArray(const std::vector<Cost>&) = 0;
    virtual void UpdateResourceArray(const std::vector<CommonResourceParam>&) = 0;
    virtual void UpdateResourceCosts(const Costs&) = 0;
    virtual void ProcessDropWindowLoot(const std::vector<Cost>&, const std::string& message) = 0;
    virtual void ProcessDropLocationLoot(const Costs&, const std::string& position, bool collectWindowRequired,
                                         std::optional<Vec2>) = 0;
    virtual void UpdateUser(RawUserData*, AppliedCostData*) = 0;
    virtual void UpdateLocations(const Records<RawUserLocationData>&) = 0;
    virtual void UpdateAreas(const Records<RawUserAreaData>&) = 0;
    virtual void UpdateDecorationStates(const Records<RawDecoratorStates>&) = 0;
    virtual void UpdateStorages(const Records<RawUserStorageData>&) = 0;
    virtual void UpdateObjects(const UserObjects&) = 0;
    virtual void UpdateSpawnObject(const UserObjects&) = 0;  // matched by where they stand
    virtual void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>&) = 0;
    virtual void UpdateCharacters(const Records<RawCharacterLocationData>&) = 0;
    virtual void UpdateEpisodes(const Records<RawEpisode>&) = 0;
    virtual void UpdateQuests(const Records<RawUserQuestData>&) = 0;
    virtual void OnUpdateOrders(const Records<RawUserOrder>&) = 0;
    virtual void UpdateSpecialOffers(const Records<RawUserSpecialOffer>&) = 0;
    virtual void UpdateDailyBonus(RawDailyBonusUserData*, const std::vector<Cost>& gains) = 0;
    virtual void UpdateResearches(const Records<RawResearchResponse>&) = 0;
    virtual void UpdateDailyTask(RawUserDailyTask*) = 0;
    virtual void UpdateQuestActionPlans(const Records<RawUserQuestActionPlanData>&) = 0;
    virtual void UpdateSeasons(const Records<RawUserSeasonData>&, bool checkInbox) = 0;
    virtual void UpdateLocalRatings(const Records<RawUserLocalRatingData>&) = 0;
    virtual void UpdateModifiers(const Records<RawUserModifierData>&) = 0;
    virtual void UpdateEventMilestones(const Records<IRawUserEventMilestoneData>&) = 0;
    virtual void UpdatePurchaseChain(const Records<RawUserPurchaseChainData>&) = 0;
    virtual void UpdatePiggyBanks(const Records<RawPiggyBankAuthData>&) = 0;
    virtual void UpdatePlaytimeRewards(const Records<RawUserPlaytimeRewardData>&) = 0;
    virtual void UpdateQuestWaveSet(const Records<RawUserQuestWaveSetData>&) = 0;
    virtual void UpdateQuestChainOffer(const Records<RawUserQuestChainOfferData>&) = 0;
    virtual void UpdateQuestStoryRecords(const Records<RawUserQuestStoryRecord>&) = 0;

    // What only some pushes and commands bring.
    virtual void UpdateInboxResources(const Dictionary<std::string, RawUserInboxResourceData>&) = 0;
    virtual void AddInboxObjects(const Dictionary<std::string, RawInboxObject>&) = 0;
    virtual void UpdateFollowers(const Records<RawUserFollowerData>&, bool dispatchSignal) = 0;
    virtual void UpdateFollowings(const Records<RawUserFollowerData>&) = 0;
    virtual void OnFollowerRemoved(const Records<RawUserFollowerData>&) = 0;
    virtual void OnFollowerAdded(const Records<RawUserFollowerData>&) = 0;
    virtual void OnFollowingDeclined(const Records<RawUserFollowerData>&) = 0;
    virtual void ScheduleRestart(int seconds) = 0;

    // A paid order's gains, which nobody has credited yet.
    virtual void OnOrderPaid(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) = 0;
    virtual void OnPiggyBankOrderUpdate(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) = 0;
    virtual void DispatchPassBoughtSignal() = 0;
    virtual void AfterPremiumPassBuy(int seasonId) = 0;
};
