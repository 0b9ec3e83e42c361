/*
 * Turns what the player asks of a pet into server commands. An action checks the price where there
 * is one and sends a command that carries the pet's instance id; the answer ends in the pet's
 * afterUpdateSignal, which views listen to. Calling and dismissing go through SendOnce, the other
 * requests through Send in AfterExecute. Changing the follower chains two commands: the follow is
 * sent only after the dismissal has been answered.
 */
#include "features/characters/pets/PetActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/characters/pets/PetWindowModels.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "ui/UserInterfaceModel.h"

namespace {
class PetCommand : public DropLootCommand {
public:
    PetCommand(const char* name, PetModel* pet, const char* key = "character_id")
        : DropLootCommand(name, {{key, pet->instanceId()}}), pet(pet) {}

protected:
    void OnHandleComplete() override { pet->afterUpdateSignal.Invoke(); }
    // The qualified call bypasses overrides, so a refused dismissal still fires the signal but
    // doesn't go on to call the new follower, as ChangeFollowerCommand does on success.
    void ProcessErrorResponse() override { PetCommand::OnHandleComplete(); }

    // A Ref, so that the pet still exists when the answer comes.
    const Ref<PetModel> pet;
};

class PetSupplyCommand : public PetCommand {
public:
    explicit PetSupplyCommand(PetModel* pet) : PetCommand(CommonCommandTypes::PET_SUPPLY, pet) {}
};

class PetFollowCommand : public PetCommand {
public:
    explicit PetFollowCommand(PetModel* pet) : PetCommand(CommonCommandTypes::PET_FOLLOW, pet) {}

protected:
    void ProcessUpdate(ServerResponse& response) override {
        // The pet changes place before the answer is applied; its view is added only afterwards,
        // when isFollower reflects that answer.
        const bool arrives = pet->ChangePetLocation();
        PetCommand::ProcessUpdate(response);
        if (arrives && pet->isFollower()) pet->AddCharacterView(true);
    }
};

class PetDismissCommand : public PetCommand {
public:
    explicit PetDismissCommand(PetModel* pet) : PetCommand(CommonCommandTypes::PET_DISMISS, pet) {}
};

class ChangeFollowerCommand : public PetDismissCommand {
public:
    ChangeFollowerCommand(PetModel* currentFollower, PetModel* newFollower)
        : PetDismissCommand(currentFollower), newFollower(newFollower) {
        Use(newFollower);
    }

protected:
    void OnHandleComplete() override {
        PetDismissCommand::OnHandleComplete();
        // Asked only now, because the newcomer's state may have changed while the dismissal was on
        // its way.
        if (newFollower->canFollow()) New<PetFollowAction>(newFollower)->Execute();
    }

private:
    const Ref<PetModel> newFollower;
};

class PetFeedReshuffleCommand : public PetCommand {
public:
    // Sends the same instance id as the other commands, but under another key.
    explicit PetFeedReshuffleCommand(PetModel* pet, const char* name = CommonCommandTypes::PET_RESHUFFLE_SUPPLY)
        : PetCommand(name, pet, "character_index") {}
};

class PetFeedReshuffleSkipCommand : public PetFeedReshuffleCommand {
public:
    explicit PetFeedReshuffleSkipCommand(PetModel* pet)
        : PetFeedReshuffleCommand(pet, CommonCommandTypes::PET_RESHUFFLE_SUPPLY_SKIP) {}
};

class PetModifierRewardGetCommand : public PetCommand {
public:
    explicit PetModifierRewardGetCommand(PetModel* pet) : PetCommand(CommonCommandTypes::PET_MODIFIER_REWARD_GET, pet) {
        // Read when the command is built, so it names the find that was waiting at that moment.
        payload["modifier_index"] = pet->rewardedModifierIndex();
    }
};

// The pet isn't in use while it is called or sent home, so the player may ask again before the answer.
void SendOnce(IUserData* userData, AbstractCommand* command) {
    command->once = true;
    userData->SendCommand(command);
}
}  // namespace

void PetFollowAction::Execute() { SendOnce(userData, New<PetFollowCommand>(pet)); }
void PetDismissAction::Execute() { SendOnce(userData, New<PetDismissCommand>(pet)); }
void ChangeFollowerAction::AfterExecute() { Send(New<ChangeFollowerCommand>(pet, newFollower)); }
void PetFeedReshuffleAction::AfterExecute() { Send(New<PetFeedReshuffleCommand>(pet)); }
void PetFeedReshuffleSkipAction::AfterExecute() {
    // The price is read from the pet again here, not kept from the check in Execute.
    Send(userData->resourcesHandler()->PayPremium(New<PetFeedReshuffleSkipCommand>(pet), pet->reshuffleSkipPrice()));
}
void PetModifierRewardGetAction::AfterExecute() { Send(New<PetModifierRewardGetCommand>(pet)); }
void PetRenameShowWindowAction::Execute() { userData->uiModel()->ShowWindow(New<PetRenameWindowModel>(pet), isModal); }

void PetFeedReshuffleSkipAction::Execute() {
    auto* resources = userData->resourcesHandler();
    // The exact price is enough: at a price of 5, an amount of 5 goes on, while 4 opens the shop
    // and sends nothing.
    if (resources->premiumResource()->amount() >= pet->reshuffleSkipPrice()) PetAction::Execute();
    else resources->ShowShopWindow();
}

void PetSupplyAction::Execute() {
    auto* resources = userData->resourcesHandler();
    if (resources->CheckCostModels(costs())) PetAction::Execute();
    else resources->OpenPurchaseWindow(this);
}

void PetSupplyAction::AfterExecute() { Send(ResourcesHandler::Pay(New<PetSupplyCommand>(pet), costs())); }
std::string PetSupplyAction::purchaseDescription() const { return Translate("ui_buy_resource_pet_supply"); }

std::string ChangeFollowerConfirm::descriptionText() const { return Translate("ui_confirm_descr_change_follower"); }

void ChangeFollowerConfirm::ConfirmAction() {
    target->ConfirmChangeFollower();
    uiModel->CloseAllWindowsAndPanels();
}

// Nothing is sent; the signal makes PetDetailedView redraw its button for the unchanged pet.
void ChangeFollowerConfirm::CancelAction() { target->changeSignal.Invoke(); }
