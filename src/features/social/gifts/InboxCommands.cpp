/*
 * Two commands report to the server what became of inbox entries: one accepts resource entries,
 * the other gives the coordinates of objects that already stand on the map. Each fills its payload
 * in the constructor and keeps its models, since the reply handlers need them again. An accepted
 * entry is first recorded with the inbox handler, and only then does the reply's new inbox block
 * go back to the user data, after the reward window if there is one. A refused batch of objects is
 * split and sent again one by one.
 */
#include "features/social/gifts/InboxCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "features/social/gifts/InboxResourceModels.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

InboxResourceAcceptCommand::InboxResourceAcceptCommand(Models resourceInboxModels)
    : DropLootCommand(CommonCommandTypes::RESOURCE_INBOX_ACCEPT), resourceInboxModels(std::move(resourceInboxModels)) {
    auto& ids = payload["inbox_resource_ids"].MakeList();
    // The parameter of the same name has been moved from by now, so the loop has to go through the
    // member.
    for (auto& request : this->resourceInboxModels) {
        ids.emplace_back(request->id);
        Use(request);
        // Costs carry a negative delta, so a cost of -5 is passed on as 5, and gains are skipped.
        for (auto& cost : request->resources)
            if (cost.delta < 0) Use(userData->resourcesHandler()->GetResource(cost.resourceId), -cost.delta);
    }
}

InboxResourceAcceptCommand::~InboxResourceAcceptCommand() = default;

void InboxResourceAcceptCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // When several entries are accepted together, the window carries the texts of the first alone;
    // front() is why the list must not be empty.
    const BaseResourceInboxModel& first = *resourceInboxModels.front();
    const auto gains = ResourcesHandler::FilterResourcesForLoot(appliedCosts->positiveCosts);
    rewardWindow = userData->resourcesHandler()->DropWindowLoot(
        gains, FramelessRewardContentData{first.headerText(), first.message()});
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
}

void InboxResourceAcceptCommand::ProcessUpdate(ServerResponse& response) {
    // The ids must be recorded before the new block is handled, because Init uses them to turn
    // away entries that the block still calls new.
    for (auto& model : resourceInboxModels) userData->resourcesHandler()->inboxHandler->OnAccepted(model->id);
    DropLootCommand::ProcessUpdate(response);
    // The block is moved into the closure, which holds nothing of the command, so it can run long
    // after this reply has been dealt with.
    auto goOn = [hub = userData, inbox = std::move(response.inbox_resources)] { hub->UpdateInboxResources(inbox); };
    // UpdateResources sets this window, so it can be tested only after the base class has handled
    // the reply.
    if (rewardWindow) rewardWindow->closeSignal.Add(userData->resourcesHandler(), std::move(goOn), 0, true);
    else goOn();
}

void InboxResourceAcceptCommand::ProcessErrorResponse() { userData->resourcesHandler()->inboxHandler->OnRefused(); }

SocialObjectsPlaceCommand::SocialObjectsPlaceCommand(std::vector<Placed> readyToPlace)
    : SocialCommand(SocialCommandType::SOCIAL_OBJECT_PLACE), readyToPlace(std::move(readyToPlace)) {
    // The casts cut off fractions: an object at 12.7 is reported at 12.
    for (auto& [inboxId, object] : this->readyToPlace)
        payload["inbox_objects"][inboxId].MakeMap() = {{"x", static_cast<int>(object->isoX())},
                                                       {"y", static_cast<int>(object->isoY())}};
}
SocialObjectsPlaceCommand::~SocialObjectsPlaceCommand() = default;

// What the reply holds beyond the placed objects is news of others, which stand where they stood.
void SocialObjectsPlaceCommand::OnUpdateObjects(const UserObjects& objects) {
    if (objects.empty()) return Logger::LogWarn("[inbox objects] update objects data is null");
    for (auto& placed : readyToPlace) userData->locationHandler()->UpdatePlacedObject(placed.object, objects);
    SocialCommand::OnUpdateObjects(objects);
}

void SocialObjectsPlaceCommand::OnHandleComplete() {
    std::vector<Ref<ObjectModel>> known;
    for (auto& placed : readyToPlace)
        if (!placed.object->isFakeObject()) known.push_back(placed.object);
    userData->HandleGiftObjectsPlacing(known);
}

// One that has to go back into the inbox doesn't take the others with it.
void SocialObjectsPlaceCommand::ProcessErrorResponse() {
    // Three refused objects become three commands of one object each. A command of one doesn't
    // send itself again, which ends the splitting: its object is taken off the map.
    if (readyToPlace.size() == 1) {
        readyToPlace.front().object->Remove(true);
        return;
    }
    for (auto& placed : readyToPlace) userData->SendCommand(New<SocialObjectsPlaceCommand>(std::vector{placed}));
}
