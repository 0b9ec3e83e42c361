/*
 * Lets features reach the player's models without knowing the class of the running game. They take
 * the hub from IUserData::current, ask a getter for the handler they need and test the answer for
 * null. The defaults in this class do nothing: getters give null, factories give empty Refs and
 * notices have empty bodies, so a subclass overrides just what it has. The methods for parts of a
 * reply are only declared here and have their code elsewhere.
 */
#pragma once
#include <string>
#include <vector>
#include "app/base/Forward.h"
#include "engine/core/Matrix.h"
#include "engine/core/Object.h"
#include "net/Forward.h"

class AppliedCostData;
// The name is enough for this header, since its methods take lists of Cost by reference. Whoever
// builds or reads such a list must include the full type.
struct Cost;

// The hub: how features, commands and windows reach the player's models. Who derives from it overrides what is needed.
class IUserData {
public:
    using Costs = Dictionary<std::string, std::vector<Cost>>;  // by reason
    // A plain pointer that doesn't keep the hub alive. Whoever sets it has to clear or replace it
    // before that hub is destroyed, and whoever reads it must expect null before a game runs.
    static IUserData* current;                                 // the running game's

    // The default drops the command without a word, so a hub that talks to the server must
    // override this.
    virtual void SendCommand(AbstractCommand*) {}
    virtual void AskToWait() {}  // tells the player that the server hasn't answered yet

    // Who is responsible for what. None until the start has got that far, and for what a visit must not reach.
    virtual PlayerModel* player() const { return nullptr; }
    // Ask for a handler when it is needed rather than keeping the answer: a null fetched early in
    // the start stays null in the caller's copy, even after the hub has got its handler.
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
    // When the caller needs another role of the same handler, RoleOf from app/Roles.h finds it by
    // a cast at run time, and passes null on as null.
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
    virtual CollectionsHandler* collectionsHandler() const { return nullptr; }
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

    // Made anew at each call.
    virtual Ref<IOrderController> CreateOrderController() { return {}; }
    // The caller owns what it gets through the Ref, and without an override the Ref is empty, so
    // it has to be tested first.
    virtual Ref<IQuestSetController> CreateQuestSetController() { return {}; }
    virtual Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel*) { return {}; }
    virtual Ref<PetRewardBehavior> CreatePetRewardBehavior() { return {}; }
    virtual Ref<IMergeFieldController> CreateMergeMiniGameFieldController() { return {}; }
    virtual Ref<IMergeOrderController> CreateMergeMiniGameOrderController() { return {}; }

    // Gifts of neighbours that the player has placed, or not yet.
    virtual void UpdateGiftObjectNotification(const std::vector<Ref<ObjectModel>>&) {}
    // Takes Refs, so an override may keep the objects beyond the call by copying them; the list
    // itself belongs to the caller.
    virtual void HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>&) {}
    virtual void ClearGiftObjectHandler() {}

    virtual void UpdateInboxNotifications() {}
    virtual void ShowObjectNotification(ObjectModel*) {}
    virtual void HandleNotEnoughSpace() {}  // the device is full: the game can't go on
    // The time is counted in seconds. The default ignores it and schedules nothing.
    virtual void ScheduleRestart(int /*seconds*/) {}

    // Parts of a reply that commands take in ways of their own (app/shell/Replies.cpp). A missing one changes nothing.
    virtual void UpdateResourceCosts(const Costs& costs);
    // Has no empty body here, unlike the defaults above, so a hub that must not react to loot has
    // to override it with one, as EmptyHub does. The same holds for the location's loot below.
    virtual void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string& message);
    // An absent point differs from a point at (0, 0): the optional says whether the caller gave
    // one at all, so test it before reading the value.
    virtual void ProcessDropLocationLoot(const Costs& costs, const std::string& position, bool collectWindowRequired,
                                         std::optional<Vec2> point);
    void UpdateInboxResources(const Dictionary<std::string, RawUserInboxResourceData>& records);
    void UpdateUser(RawUserData* record, AppliedCostData* costs);
    void UpdateQuests(const Records<RawUserQuestData>& records);
    void UpdateDailyTask(RawUserDailyTask* record);
    // The record is a pointer and may be null, while gains is a reference: without gains the
    // caller passes an empty list.
    void UpdateDailyBonus(RawDailyBonusUserData* record, const std::vector<Cost>& gains);
    void UpdateResearches(const Records<RawResearchResponse>& records);
    void OnUpdateOrders(const Records<RawUserOrder>& records);
};
