/*
 * Opens the window of an artifact exchange and sends the commands that start an exchange or skip
 * its wait. The start action checks the price first; if it can't be paid, the purchase window
 * opens and no command goes out. Otherwise the slots are frozen and the command carries the
 * ingredients, and an error reply thaws the slots again. Both commands pass the target to Use
 * through their shared base.
 */
#include "features/pastimes/exchange/ExchangeActions.h"
#include "app/base/IUserData.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "services/analytics/AnalyticsHandler.h"

namespace {
// Its target waits from now until the reply, whatever that says.
class ExchangeCommand : public BaseCommand {
public:
    ExchangeCommand(const char* name, ObjectModel* target, TargetResourceModel* targetModel)
        : BaseCommand(name, {{"user_object_id", target->instanceId()}}), target(target) {
        Use(targetModel);
    }

protected:
    // Held by Ref, because the reply handlers still need it after the action that sent the command
    // has finished.
    const Ref<ObjectModel> target;
};

class ArtifactExchangeStartCommand : public ExchangeCommand {
public:
    ArtifactExchangeStartCommand(ObjectModel* target, TargetResourceModel* targetModel,
                                 std::vector<Cost> exchangedCosts)
        : ExchangeCommand(CommonCommandTypes::ARTIFACT_EXCHANGE_START, target, targetModel),
          exchangedCosts(std::move(exchangedCosts)) {
        auto& costs = payload["exchanged_costs"].MakeList();
        // The parameter of the same name was moved from in the initializer list, so the loop must
        // read the member through this->.
        for (const Cost& cost : this->exchangedCosts) {
            costs.emplace_back().MakeMap() = {{"resource_id", cost.resource_id}, {"delta", cost.delta}};
            // The payload keeps the sign while Use gets a number of units: a delta of -3 is sent
            // as -3 and used as 3.
            Use(userData->resourcesHandler()->GetResource(cost.resource_id), std::abs(cost.delta));
        }
        payload["slot_index"] = targetModel->slotIndex;
    }

protected:
    // Makes the slots editable again, since AfterExecute() froze them before sending.
    void ProcessErrorResponse() override {
        ExchangeCommand::ProcessErrorResponse();
        As<ArtifactExchangeModel>(target)->exchangeController->FreezeSlots(false);
    }

    void OnHandleComplete() override {
        // Reports one event for each unit, so a delta of -3 gives three.
        for (const Cost& cost : exchangedCosts)
            for (int unit = 0; unit < std::abs(cost.delta); ++unit)
                Analytics().ArtifactExchangeSpend(target->libraryId(), cost.resource_id);
    }

private:
    const std::vector<Cost> exchangedCosts;
};

class ArtifactExchangeSkipCommand : public ExchangeCommand {
public:
    ArtifactExchangeSkipCommand(ObjectModel* target, TargetResourceModel* targetModel)
        : ExchangeCommand(CommonCommandTypes::ARTIFACT_EXCHANGE_SKIP, target, targetModel) {}
};
}  // namespace

Ref<WindowBaseModel> ArtifactExchangeShowWindowAction::CreateWindowParameters() {
    return As<ArtifactExchangeModel>(target)->CreateWindowModel();
}

void ArtifactExchangeShowWindowAction::SetTargetResource(GameResource* resource) {
    As<ArtifactExchangeWindowModel>(windowParameters)->targetResource = resource;
}

ArtifactExchangeStartAction::ArtifactExchangeStartAction(ObjectModel* target, IUserData* userData,
                                                         std::vector<Cost> exchangeCosts,
                                                         TargetResourceModel* targetModel)
    : AbstractObjectAction(target, userData), exchangeCosts(std::move(exchangeCosts)), targetModel(targetModel) {}

void ArtifactExchangeStartAction::AfterExecute() {
    auto& controller = As<ArtifactExchangeModel>(target)->exchangeController;
    // Leaves before anything is frozen or sent. The purchase window gets the target, whose
    // OnPurchaseComplete() can lead to a new start.
    if (!controller->IsEnoughResourceToStart()) return controller->ShowPurchaseWindow(targetModel);
    // Frozen before the send, so that an error reply finds something to thaw. The ingredient list
    // was fixed when the action was built, so new cost models in the slots don't alter it.
    controller->FreezeSlots(true);
    Send(New<ArtifactExchangeStartCommand>(target, targetModel, exchangeCosts), targetModel->costs());
}

int ArtifactExchangeSkipAction::confirmAmount() const { return As<ArtifactExchangeModel>(target)->GetSkipPrice(); }

BaseTimer* ArtifactExchangeSkipAction::wait() const { return As<ArtifactExchangeModel>(target)->GetTimer(); }

void ArtifactExchangeSkipAction::AfterExecute() {
    auto* exchange = As<ArtifactExchangeModel>(target);
    Analytics().SkipTimerArtifactExchange(target->libraryId(), confirmAmount());
    Send(New<ArtifactExchangeSkipCommand>(target, exchange->GetActiveTargetResource()));
}
