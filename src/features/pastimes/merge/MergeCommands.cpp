/*
 * Carries the field to the server and brings the answer back to the controllers. Each command here
 * builds on MergeFieldCommand, which copies cells and deck in its constructor and reports the
 * field as sent, then as answered, whether the server accepts or refuses. The two timer behaviors
 * differ in timer type and command name; at the end of a pause their timer supplies a trigger
 * command that carries the field as well. Completing an order also collects what a finished cycle
 * brings and hands it to the order controller as a callback.
 */
#include "features/pastimes/merge/MergeCommands.h"
#include "app/base/IUserData.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "foundation/Ticker.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"

namespace {
class MergeTimer : public BaseTimer {
public:
    MergeTimer(ITriggerable* target, const char* timerType, const char* commandName)
        : BaseTimer(target), commandName(commandName) {
        type = timerType;
    }
    Ref<AbstractCommand> GetTriggerCommand() override {
        return New<MergeTriggerCommand>(As<MergeMiniGameModel>(target), commandName);
    }

private:
    const char* const commandName;
};
}  // namespace

// As long as a reward is shown, the last cycle's field still lies there.
void MergeTimerBehavior::OnTrigger() {
    // Asked afresh after every wait of 1000, until the response is dealt with. The retries also
    // end when the timer is no longer due or the controller is gone.
    if (!As<MergeMiniGameModel>(target)->isResponseProcessing()) return timerController->SendTrigger(timer);
    Ticker::SetTimeout(
        this,
        [this] {
            if (timerController && timer->due) OnTrigger();
        },
        1000);
}

Ref<BaseTimer> MergeMiniGameDeckTimerBehavior::CreateTimer(ITriggerable* game) {
    return New<MergeTimer>(game, TimerType::TYPE_MERGE_MINI_GAME_DECK,
                           CommonCommandTypes::MERGE_MINI_GAME_DECK_TRIGGER);
}

Ref<BaseTimer> MergeMiniGameOrdersTimeBehavior::CreateTimer(ITriggerable* game) {
    return New<MergeTimer>(game, TimerType::TYPE_MERGE_MINI_GAME, CommonCommandTypes::MERGE_MINI_GAME_TRIGGER);
}

MergeFieldCommand::MergeFieldCommand(MergeMiniGameModel* objectModel, std::string name)
    : BaseCommand(std::move(name), {{"user_object_id", objectModel->instanceId()}}), objectModel(objectModel) {
    auto& cells = payload["cells"].MakeList();
    for (auto& cell : objectModel->GetCellsData())
        cells.emplace_back().MakeMap() = {{"index", cell.index}, {"resource_id", cell.resource_id}};
    const RawMergeMiniGameDeckData deck = objectModel->GetDeckData();
    payload["deck"].MakeMap() = {{"position", deck.position}, {"amount", deck.amount}, {"time_left", Value()}};
    // Comes last, when the payload is complete. Making a command already counts as sending it, so
    // one that is made and then dropped would leave OnFieldSent without its OnFieldAnswered.
    objectModel->fieldController->OnFieldSent();
}

void MergeFieldCommand::OnHandleComplete() { objectModel->fieldController->OnFieldAnswered(); }
void MergeFieldCommand::ProcessErrorResponse() { objectModel->fieldController->OnFieldAnswered(); }

MergeMiniGameSaveStateCommand::MergeMiniGameSaveStateCommand(MergeMiniGameModel* objectModel)
    : MergeFieldCommand(objectModel, CommonCommandTypes::MERGE_MINI_GAME_SAVE_STATE) {}

// The player hasn't asked for it: the chip that he has chosen or thrown away meanwhile stays so.
void MergeMiniGameSaveStateCommand::OnUpdateObjects(const UserObjects& objects) {
    objectModel->recyclerHandler->isKept = true;
    Guarded([&] { MergeFieldCommand::OnUpdateObjects(objects); });
    // The flag must come down again, or the recycler handler would ignore every later
    // DeselectItem.
    objectModel->recyclerHandler->isKept = false;
}

MergeMiniGameSkipDeckCooldownCommand::MergeMiniGameSkipDeckCooldownCommand(MergeMiniGameModel* objectModel)
    : MergeFieldCommand(objectModel, CommonCommandTypes::MERGE_MINI_GAME_SKIP_DECK_COOLDOWN) {}

MergeMiniGameCompleteOrderCommand::MergeMiniGameCompleteOrderCommand(MergeMiniGameOrderController* orderController,
                                                                     MergeMiniGameModel* objectModel,
                                                                     MergeMiniGameOrderModel* order)
    : MergeFieldCommand(objectModel, CommonCommandTypes::MERGE_MINI_GAME_COMPLETE_ORDER),
      orderController(orderController),
      order(order) {
    // The base constructor has copied the field by now; chips taken off after this point are still
    // in the payload.
    payload["order_index"] = order->index;
}

// The gains are split off before the base call, so that they are held back here and not booked
// with the rest.
void MergeMiniGameCompleteOrderCommand::UpdateResources(AppliedCostData* appliedCosts) {
    for (const char* reason : {"merge_game_rewards", "merge_game_conversion"})
        for (const Cost& gain : appliedCosts->SplitPositiveCosts(reason)) rewards.push_back(gain);
    MergeFieldCommand::UpdateResources(appliedCosts);
}

void MergeMiniGameCompleteOrderCommand::OnHandleComplete() {
    orderController->OnOrderComplete(order);
    MergeFieldCommand::OnHandleComplete();
    // An order that brings no such gains ends here, without a callback.
    if (rewards.empty()) return;
    // The callback takes the gains and the user data with it, so it can run after this command is
    // gone.
    orderController->OnGetReward(
        [hub = userData, gains = std::exchange(rewards, {})] { hub->ProcessDropWindowLoot(gains, ""); });
}

void MergeMiniGameCompleteOrderCommand::ProcessErrorResponse() {
    MergeFieldCommand::ProcessErrorResponse();
    // Told after the base has closed the exchange, so the game model reacts to a field that is no
    // longer awaiting its answer.
    objectModel->OnOrderRefused();
}
