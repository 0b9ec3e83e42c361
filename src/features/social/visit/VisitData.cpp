/*
 * Builds the hub that a neighbour's location works with, and takes it down again. The constructor
 * creates the visit's own handlers, with the location handler last, and the getters hand them out
 * as the general interfaces. The Create methods supply visit versions of controllers, so that
 * objects written for the player's hub run here unchanged.
 */
#include "features/social/visit/VisitData.h"
#include "app/base/Timers.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/orders/OrderModel.h"
#include "features/orders/wishes/ObjectWishController.h"
#include "features/pastimes/merge/MergeControllers.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/sets/QuestSetController.h"
#include "features/social/PlayerModel.h"
#include "features/social/visit/VisitFindResourceHelper.h"
#include "features/social/visit/VisitVariants.h"
#include "features/social/visit/VisitedLocationHandler.h"

// The research handler receives this hub half built: the members declared after it don't exist
// yet, so its constructor must not ask for them.
VisitData::VisitData(IUserData* userData, LocationIsometricLayout* isometricLayout)
    : userData(userData),
      _timerController(New<VisitTimerController>(userData->dataAccessLayer())),
      _playerModel(New<PlayerModel>(RawUserData())),
      _waresController(New<VisitedEntityWaresHandler>()),
      _questHandler(New<VisitQuestHandler>()),
      _researchHandler(New<VisitedResearchHandler>(this)),
      _modifiersHandler(New<VisitModifiersHandler>()),
      _groupHandler(New<VisitGroupHandler>()),
      _visitPetsHandler(New<VisitPetsHandler>()),
      _resourceHelper(New<VisitFindResourceHelper>(userData)) {
    // Starts the visit's clock at the player's current time, so that timers on both sides agree.
    _timerController->SetServerTimestamp(userData->timerController()->GetActualTime());
    // last: it asks for the others
    _locationHandler = New<VisitedLocationHandler>(this, userData->locationHandler(), isometricLayout);
}

// Defined here and not in the header, where the handler types are merely declared.
VisitData::~VisitData() = default;

void VisitData::OnVisitLocationDrawComplete() { _locationHandler->OnVisitLocationDrawComplete(); }

void VisitData::DisposeVisit() {
    // Research is cleared while the location is still there. The handlers themselves stay alive
    // until the hub is destroyed.
    _researchHandler->Clear();
    _locationHandler->DisposeVisitedLocation();
}

void VisitData::SetGroupId(int groupId) { _groupHandler->groupId = groupId; }
// The getters that turn a handler into its interface need the complete type, which is why they
// aren't inline in the header.
ILocationHandler* VisitData::locationHandler() const { return _locationHandler; }
IEntityWaresHandler* VisitData::entityWaresHandler() const { return _waresController; }
IQuestsHandler* VisitData::questsHandler() const { return _questHandler; }
IFindResourceHelper* VisitData::resourceHelper() const { return _resourceHelper; }
IGroupHandler* VisitData::groupHandler() const { return _groupHandler; }
IModifiersHandler* VisitData::modifiersHandler() const { return _modifiersHandler; }
IPetsHandler* VisitData::petsHandler() const { return _visitPetsHandler; }
IResearchHandler* VisitData::researchHandler() const { return _researchHandler; }
// Each call makes a new controller, and the hub keeps no reference to it.
Ref<IOrderController> VisitData::CreateOrderController() { return New<VisitOrderController>(); }
Ref<IQuestSetController> VisitData::CreateQuestSetController() { return New<VisitQuestSetController>(); }
Ref<ObjectWishControllerBase> VisitData::CreateObjectWishController(ObjectWishModel* object) {
    // The common base class is enough here. It is given this hub, so what it asks for comes from
    // the visit and not from the player's handlers.
    return New<ObjectWishControllerBase>(object, this);
}
Ref<PetRewardBehavior> VisitData::CreatePetRewardBehavior() { return New<VisitPetRewardBehavior>(); }
Ref<IMergeFieldController> VisitData::CreateMergeMiniGameFieldController() {
    return New<MergeMiniGameVisitFieldController>();
}
Ref<IMergeOrderController> VisitData::CreateMergeMiniGameOrderController() {
    return New<MergeMiniGameVisitOrderController>();
}
