/*
 * Commands that buy resources, turn boosters into energy and open loot boxes. Each constructor
 * fills the payload for the server. The loot box command does most after the response: it splits
 * the applied costs into gains, which go to an animation or a window, and losses, which are passed
 * to the resources handler.
 */
#include "features/economy/resources/ResourceCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowBaseModel.h"

ResourcesBuyCommand::ResourcesBuyCommand(const std::vector<CostPurchasePayload>& payloadData,
                                         std::function<void()> purchaseCompleteHandler)
    : BaseCommand(CommonCommandTypes::RESOURCES_BUY), purchaseCompleteHandler(std::move(purchaseCompleteHandler)) {
    auto& resources = payload["resources"].MakeList();
    for (auto& entry : payloadData)
        resources.emplace_back().MakeMap() = {{"resource_id", entry.resource_id}, {"amount", entry.amount}};
}

// The price fills the purchase entry but is not sent, since the payload takes only id and amount.
ResourcesBuyCommand::ResourcesBuyCommand(GameResource* resource, int amount, int price)
    : ResourcesBuyCommand({{resource->instanceId(), amount, price}}, {}) {}

void ResourcesBuyCommand::OnHandleComplete() {
    // Reached after an error too, through ProcessErrorResponse, so the handler cannot take the
    // call as proof of a purchase.
    if (purchaseCompleteHandler) purchaseCompleteHandler();
}

EnergizeCommand::EnergizeCommand(int resourceId, int count)
    : BaseCommand(CommonCommandTypes::ENERGIZE, {{"resource_id", resourceId}, {"count", count}}) {
    Use(userData->resourcesHandler()->GetResource(resourceId), count);
}

LootBoxOpenCommand::LootBoxOpenCommand(LootBoxResource* lootBox, bool fromReward)
    : BaseCommand(CommonCommandTypes::OPEN_LOOTBOX, {{"resource_id", lootBox->instanceId()}}),
      lootBox(lootBox),
      fromReward(fromReward) {
    Use(lootBox);
    Use(lootBox, 1);
}
// Defined here because the header only declares LootBoxResource, while releasing the reference
// needs the full type.
LootBoxOpenCommand::~LootBoxOpenCommand() = default;

// The box stays with the player; whoever waits for what is in it must not wait for ever.
void LootBoxOpenCommand::ProcessErrorResponse() {
    // An empty list tells the listeners that nothing will fly out.
    if (fromReward) lootBox->animateOpenSignal.Invoke({});
}

void LootBoxOpenCommand::UpdateResources(AppliedCostData* appliedCosts) {
    ResourcesHandler* resources = userData->resourcesHandler();
    const std::vector<Cost> gains = ResourcesHandler::FilterResourcesForLoot(appliedCosts->positiveCosts);
    // Noted before any loot is shown, for AfterStorageLootCollected to read when the window
    // closes. Without a UI model it is false.
    lootBox->isMenuAside = userData->uiModel() && userData->uiModel()->panelModel->isBuildMenuOpen();
    if (fromReward && lootBox->animateOpenSignal.numListeners()) {
        lootBox->animateOpenSignal.Invoke(resources->GetLootModelsForLoot(gains, false));
    } else if (auto window = resources->DropWindowLoot(gains); window && !fromReward) {
        // Bound to the box and not to this command, which need not last until the window is
        // closed.
        window->closeSignal.AddOnce(lootBox.get(), &LootBoxResource::AfterStorageLootCollected);
    }
    resources->UpdateResourceCosts(appliedCosts->negativeCosts);
}
