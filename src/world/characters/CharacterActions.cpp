/*
 * Runs what the player does to a character. Execute gives up if the character is over, otherwise
 * it calls BeforeExecute and then AfterExecute, where a kind may build a command and pass it to
 * Send. Buying takes a longer way: AfterExecute hands the action itself to the resources handler,
 * and the command goes out later, from ConfirmAction. Hiring has no character to work on yet, so
 * it starts from a plan and builds on SpendPremiumAction instead.
 */
#include "world/characters/CharacterActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/Characters.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/WareModel.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterCommands.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

AbstractCharacterAction::AbstractCharacterAction(CharacterModel* target)
    : target(target), userData(IUserData::current) {}
AbstractCharacterAction::~AbstractCharacterAction() = default;

bool AbstractCharacterAction::isOver() const { return target->isOver(); }

void AbstractCharacterAction::Execute() {
    if (target->isOver()) return;
    // Lives until Execute returns, so it covers both steps below.
    const About::Scope scope(target);
    BeforeExecute();
    AfterExecute();
}

void AbstractCharacterAction::OnStartMove() { target->SetMovableView(); }
void AbstractCharacterAction::OnStopMove() { target->RemoveMovableView(); }

// Claims the character only if BeforeExecute has set usesTarget; a kind that leaves that step
// empty sends without claiming him.
void AbstractCharacterAction::Send(AbstractCommand* command) {
    if (usesTarget) command->Use(target);
    command->once = true;
    userData->SendCommand(command);
}

void ShowCharacterPhraseAction::AfterExecute() { target->ShowCharacterPhrase(); }
void CharacterShowWindowAction::AfterExecute() {
    // CreateWindowModel gives nothing by default, and then there is nothing to show.
    if (!windowModel) return;
    windowModel->about.Inherit();
    userData->uiModel()->ShowWindow(windowModel);
}

void CharacterSettleAction::AfterExecute() { Send(New<CharacterSettleCommand>(dwellingId, target->instanceId())); }
void CharacterResettleAction::AfterExecute() {
    auto command = New<CharacterResettleCommand>(dwellingId, target);
    auto* home = userData->locationHandler()->GetObjectInstance(dwellingId);
    // The price is added only if the dwelling is found and lies in another location. A move within
    // location 2 is free, one from 2 to 5 is paid; a dwelling that isn't found adds no costs, and
    // the command is still sent.
    if (home && home->locationId() != target->locationId())
        ResourcesHandler::Pay(command, userData->resourcesHandler()->GetResettleCosts());
    Send(command);
}
void CharacterEvictAction::AfterExecute() { Send(New<CharacterEvictCommand>(target->instanceId())); }
void CharacterSetNameAction::AfterExecute() { Send(New<CharacterNameSetCommand>(target->instanceId(), name)); }
void CharacterAddQuestAction::AfterExecute() { Send(New<CharacterAddQuestCommand>(target)); }

// Buying

std::vector<std::string> CharacterBuyAction::iconUrls() const {
    // The ware is optional: without one the icon is the character's own, the amount is 0 and the
    // list of costs is empty.
    return {ware ? ware->wareIconUrl() : target->staticModel->iconUrl()};
}
int CharacterBuyAction::confirmAmount() const { return ware ? ware->premiumCost() : 0; }
std::vector<Ref<CostModel>> CharacterBuyAction::confirmCosts() const {
    auto* bought = dynamic_cast<WareModel*>(ware.get());
    return bought ? bought->costs() : std::vector<Ref<CostModel>>();
}
std::string CharacterBuyAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_character") + " " + target->GetName() + "?";
}

// The signal goes first, while the model is still whole. Nothing was sent yet, so no command has
// to be taken back, and the build count stays as it is.
void CharacterBuyAction::OnCancelMove() {
    target->DispatchRemoveSignal();
    target->Dispose();
}

void CharacterBuyAction::AfterExecute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

void CharacterBuyAction::ConfirmAction() {
    // Goes before the count is raised, because it reads the costs, and they may change with the
    // count.
    SendBuyCommand();
    target->IncreaseBuildCount();  // the next one may have another price
}

void CharacterBuyAction::SendBuyCommand() {
    Send(ResourcesHandler::Pay(New<CharacterBuyCommand>(target), confirmCosts()));
    // Reported right after sending, without waiting for the reply; the command itself deals with a
    // refusal.
    if (auto* bought = dynamic_cast<WareModel*>(ware.get())) bought->ReportPurchase();
}

// The raise and the removal cancel out: a count of 3 goes to 4 and back to 3.
void CharacterBuyAction::CancelAction() {
    target->IncreaseBuildCount();  // its removal counts it out
    target->Remove(true);
}

RecruitBuyAction::RecruitBuyAction(CharacterModel* character, HiringPlanModel* hiringPlan)
    : CharacterBuyAction(character), hiringPlan(hiringPlan) {}
RecruitBuyAction::~RecruitBuyAction() = default;
std::vector<std::string> RecruitBuyAction::iconUrls() const { return {hiringPlan->iconUrl()}; }
int RecruitBuyAction::confirmAmount() const { return hiringPlan->GetPremiumCostAmount(); }
std::vector<Ref<CostModel>> RecruitBuyAction::confirmCosts() const { return hiringPlan->GetCosts(); }
// Replaces the whole step of the base, so no ware is asked for costs or reported. The place is
// kept with the same command that is then paid for and sent.
void RecruitBuyAction::SendBuyCommand() {
    auto command = New<RecruitBuyCommand>(target, hiringPlan);
    userData->locationHandler()->workerController()->KeepPlace(command, hiringPlan->character());
    Send(ResourcesHandler::Pay(command, confirmCosts()));
}

// Hiring

CharacterHireAction::CharacterHireAction(HiringPlanModel* model, std::optional<Point> point)
    : model(model), point(point) {}
CharacterHireAction::~CharacterHireAction() = default;
int CharacterHireAction::confirmAmount() const { return model->GetPremiumCostAmount(); }
std::vector<Ref<CostModel>> CharacterHireAction::confirmCosts() const { return model->GetCosts(); }
std::vector<std::string> CharacterHireAction::iconUrls() const { return {model->iconUrl()}; }
std::string CharacterHireAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_character") + " " + model->character()->name + "?";
}
// Somebody may have come while the player was asked.
void CharacterHireAction::ConfirmAction() {
    // At the limit the base step isn't reached, so the purchase stops here.
    if (model->CheckTemporaryWorkerLimitAndNotify()) SpendPremiumAction::ConfirmAction();
}
// Points into the plan, which this action holds, so the address is good for as long as the action
// lives.
Signal<>* CharacterHireAction::skipCompleteSignal() { return &model->closeSignal; }

Ref<AbstractCommand> CharacterHireAction::command() {
    auto command = New<CharacterHireCommand>(model, point);
    userData->locationHandler()->workerController()->KeepPlace(command, model->character());
    // Has to be hooked up before the command leaves. It fires when the answer brings characters,
    // and not if the answer has none.
    command->onHireComplete.Add(model.get(), &HiringPlanModel::OnHired, 0, true);
    return command;
}
