/*
 * Declares a second implementation of IUserData for the time of a visit. Code that takes an
 * IUserData works on a neighbour's location without knowing it: shared services are forwarded to
 * the player's hub, while player, time, location, quests, research and the like come from handlers
 * that belong to the visit. Which of the two a getter uses decides whose state an object sees, so
 * a new member of the interface has to be placed on the right side.
 */
#pragma once
#include "app/base/IUserData.h"

// Declarations are enough for the Ref members, and they keep the handlers' headers out of all the
// code that includes this one.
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
// is the player's own. Replies are applied by the player's hub.
class VisitData : public Object, public IUserData {
public:
    // Keeps userData as a plain pointer, so the player's hub has to outlive this one.
    VisitData(IUserData* userData, LocationIsometricLayout* isometricLayout);
    ~VisitData() override;

    void SetGroupId(int groupId);
    void OnVisitLocationDrawComplete();
    void DisposeVisit();  // forgets the neighbour

    // The player's
    void SendCommand(AbstractCommand* command) override { userData->SendCommand(command); }
    // These calls are forwarded each time and nothing is cached, so a service that is replaced in
    // the player's hub is replaced here too.
    void AskToWait() override { userData->AskToWait(); }
    ResourcesHandler* resourcesHandler() const override { return userData->resourcesHandler(); }
    QuestActionHandler* questActionHandler() const override { return userData->questActionHandler(); }
    CursorModeController* cursorModesController() const override { return userData->cursorModesController(); }
    UserInterfaceModel* uiModel() const override { return userData->uiModel(); }
    IDataAccessLayer* dataAccessLayer() const override { return userData->dataAccessLayer(); }
    AnalyticsHandler* analytics() const override { return userData->analytics(); }
    NeighbourHandler* neighboursHandler() const override { return userData->neighboursHandler(); }
    PlayerPreferences* userPreferences() const override { return userData->userPreferences(); }
    UserCacheService* userCache() const override { return userData->userCache(); }
    // The player's, although it concerns the visit: it knows which location is being visited.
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
    // Separate from the player's controller, which merely supplies the starting time.
    TimerController* timerController() const override { return _timerController; }
    // From here on the bodies are in the source file, because the conversion to the interface
    // needs the handlers' full types.
    ILocationHandler* locationHandler() const override;
    IEntityWaresHandler* entityWaresHandler() const override;
    IQuestsHandler* questsHandler() const override;
    IFindResourceHelper* resourceHelper() const override;
    IGroupHandler* groupHandler() const override;
    IModifiersHandler* modifiersHandler() const override;
    IPetsHandler* petsHandler() const override;
    IResearchHandler* researchHandler() const override;
    // The caller owns what the Create methods return.
    Ref<IOrderController> CreateOrderController() override;
    Ref<IQuestSetController> CreateQuestSetController() override;
    Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel* object) override;
    Ref<PetRewardBehavior> CreatePetRewardBehavior() override;
    Ref<IMergeFieldController> CreateMergeMiniGameFieldController() override;
    Ref<IMergeOrderController> CreateMergeMiniGameOrderController() override;

private:
    // Borrowed, never deleted here.
    IUserData* const userData;
    // Members are built in the order of declaration, not in that of the initializer list. Moving
    // one changes what _researchHandler can find in the hub when it is built.
    const Ref<TimerController> _timerController;
    const Ref<PlayerModel> _playerModel;  // nobody
    const Ref<VisitedEntityWaresHandler> _waresController;
    const Ref<VisitQuestHandler> _questHandler;
    const Ref<VisitedResearchHandler> _researchHandler;
    const Ref<VisitModifiersHandler> _modifiersHandler;
    const Ref<VisitGroupHandler> _groupHandler;
    const Ref<VisitPetsHandler> _visitPetsHandler;
    const Ref<VisitFindResourceHelper> _resourceHelper;
    // Not const, because it is set in the constructor's body once all the others exist; until then
    // locationHandler() gives null. Being declared last, it is also released first, while the
    // handlers it asks for are still there.
    Ref<VisitedLocationHandler> _locationHandler;
};
