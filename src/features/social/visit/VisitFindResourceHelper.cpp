/*
 * Answers two questions during a visit: where a resource can be obtained, and where it can be
 * spent. Objects register what they may give through AddUseRandomProduction, and
 * GetProductionAction searches that register. GetSpendAction goes by the wares instead. Both
 * return an action for the caller to execute, or null if there is nowhere to go.
 */
#include "features/social/visit/VisitFindResourceHelper.h"
#include "app/base/IUserData.h"
#include "data/economy/RandomSets.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/social/visit/VisitActions.h"
#include "features/social/visit/VisitHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

// Files the object under the resource id of each possible random reward, so it can later be found
// by any one of them.
void VisitFindResourceHelper::AddUseRandomProduction(ObjectModel* object) {
    std::vector<int> ids;
    for (auto& choice : object->socialUseRandom()) ids.push_back(choice->resourceId);
    socialUseRandoms.Add(object, ids);
}

Ref<IAction> VisitFindResourceHelper::GetProductionAction(GameResource* resource) {
    ILocationHandler* locations = userData->locationHandler();
    const auto& host = locations->GetActiveLocationModel()->objectsHandler;
    Objects objects = socialUseRandoms.Get({resource->instanceId()});
    // some are the player's own
    std::erase_if(objects, [&](auto& object) { return !host->IsObjectOnLocation(object); });
    const auto everyHelp = userData->resourcesHandler()->GetSocialUseRewards();
    // Falls back on the rewards that helping gives in general, but only if no registered object is
    // left here. A specific source thus wins over a general one.
    if (objects.empty() && std::ranges::any_of(everyHelp, [=](auto& reward) { return reward->resource == resource; })) {
        objects = host->GetLocationObjects();
        std::erase_if(objects, [](auto& object) {
            return !object->isActive() || !object->selectable() || object->canHandleSocialActions();
        });
    }
    ObjectModel* nearest = SelectOptimalObject(objects, locations->GetAvatarPosition());
    if (!nearest) return {};
    // The object is shown from the callback, after the windows that would cover the map have
    // closed.
    return New<CloseAllWindowAction>(userData->uiModel(),
                                     [show = New<ShowObjectOnMapAction>(nearest)] { show->Execute(); });
}

Ref<IAction> VisitFindResourceHelper::GetSpendAction(const Resources& resources, int amount) {
    std::vector<int> wareIds, otherLocationIds;
    for (auto& ware : userData->entityWaresHandler()->GetSpendWares({resources.begin(), resources.end()})) {
        // A ware that can be built here settles the matter: with one such ware and two at other
        // locations, the ware window opens and the locations are ignored.
        if (ware->isCanBuildHere()) wareIds.push_back(ware->libraryId());
        else if (ware->isSocial() && ware->locationId() != userData->visitHandler()->locationId)
            otherLocationIds.push_back(ware->locationId());
    }
    if (!wareIds.empty()) return New<ShowWaresWindowAction>(userData, wareIds);
    // Once the chosen location is ready the question is asked again, as wares that were elsewhere
    // before may now be buildable here. The weak pointer covers a helper that has gone in the
    // meantime.
    auto popup = New<ShowFriendLocationPopupAction>(otherLocationIds, userData, [self = Weak(this), resources, amount] {
        if (auto action = self ? self->GetSpendAction(resources, amount) : nullptr) action->Execute();
    });
    return popup->canExecute() ? popup : nullptr;
}
