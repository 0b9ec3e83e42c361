/*
 * Carries out the player's choices on an exploring object: opening its window, starting, skipping
 * the wait, changing costs and taking the finds. Start and skip send a command that they were
 * given, while the others build theirs from the target at the moment of sending. Costs, skip price
 * and rewards are read from the model when needed, so they follow its present state.
 */
#include "features/production/exploring/ExploringActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/exploring/ExploringKinds.h"
#include "services/analytics/AnalyticsHandler.h"

// A cast to a reference throws std::bad_cast when the target is of another kind, so these actions
// have to be made for exploring objects.
static ExploringModel& Exploring(ObjectModel* target) { return dynamic_cast<ExploringModel&>(*target); }

static int TargetResourceId(ObjectModel* target) {
    auto* aimed = As<TargetExploringModel>(target);
    // Zero means that the object has no target resource. The use command is given it all the same.
    return aimed ? aimed->targetResourceId() : 0;
}

Ref<WindowBaseModel> ExploringShowWindowAction::CreateWindowParameters() {
    return New<ExploringWindowModel>(target.get(), windowType);
}

ExploringStartAction::ExploringStartAction(ObjectModel* target, IUserData* userData, AbstractCommand* command,
                                           const std::string& sound)
    : AbstractObjectAction(target, userData), command(command) {
    soundType = sound;
}

void ExploringStartAction::AfterExecute() { Send(command, Exploring(target).GetStartCosts()); }

BaseTimer* ExploringSkipAction::wait() const { return Exploring(target).GetTimer(); }
int ExploringSkipAction::confirmAmount() const { return Exploring(target).GetSkipPrice(); }
Signal<>* ExploringSkipAction::skipCompleteSignal() const { return &Exploring(target).skipCompleteSignal; }

std::string ExploringSkipAction::descriptionText() const {
    // A price of 5 puts "5" after the translated question, then the currency's name and a question
    // mark.
    return Translate("ui_window_confirm_speedup_exploring") + " " + std::to_string(confirmAmount()) + " " +
           SpendPremiumAction::GetPremiumResourceName() + "?";
}

void ExploringSkipAction::AfterExecute() {
    // Reported before Send, because confirmAmount() asks the model anew and the sending could
    // change its answer.
    Analytics().SkipTimerExploring(target->libraryId(), confirmAmount());
    Send(command);
}

std::string ExploringChangeCostAction::descriptionText() const {
    return target->GetName() + ": " + Translate(questionAlias()) + "?";
}

void IteratedExploringChangeCostAction::AfterExecute() {
    Send(New<IteratedExploringChangeCostCommand>(target->instanceId()));
    // Here the report can follow the sending: the amount was fixed when the action was made.
    Analytics().IteratedExploringGenerateCosts(target->libraryId(), confirmAmount());
}

void IteratedExploringChangeRepairCostsAction::AfterExecute() {
    Send(New<IteratedExploringChangeRepairCostCommand>(target->instanceId()));
    Analytics().IteratedExploringGenerateRepairCosts(target->libraryId(), confirmAmount());
}

void TargetExploringChangeCostAction::AfterExecute() {
    Send(New<TargetExploringChangeCostCommand>(target->instanceId()));
    Analytics().TargetExploringGenerateCosts(target->libraryId(), confirmAmount());
}

bool ExploringUseAction::CanCollectUseRewards() const {
    return userData->resourcesHandler()->CanCollectRewards(Exploring(target).rewards);
}
void ExploringUseAction::SendUseCommand() {
    auto* resources = userData->resourcesHandler();
    auto command = New<ExploringUseCommand>(target.get(), TargetResourceId(target));
    // Each find is entered with the command before Send, by its own resource and amount. The costs
    // of use go separately, with the sending.
    for (const CostData& find : Exploring(target).rewards)
        resources->KeepRoom(command, resources->GetResource(find.resourceId), find.delta);
    Send(command, resources->CreateCostModels(useCosts, ""));
}
