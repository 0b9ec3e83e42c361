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

AbstractCharacterAction::AbstractCharacterAction(CharacterModel* target)
    : target(target), userData(IUserData::current) {}
AbstractCharacterAction::~AbstractCharacterAction() = default;

bool AbstractCharacterAction::isOver() const { return target->isOver(); }

void AbstractCharacterAction::Execute() {
    if (target->isOver()) return;
    const About::Scope scope(target);
    BeforeExecute();
    AfterExecute();
}

void AbstractCharacterAction::OnStartMove() { target->SetMovableView(); }
void AbstractCharacterAction::OnStopMove() { target->RemoveMovableView(); }
void AbstractCharacterAction::BeforeExecute() { target->isProcessing = true; }

void AbstractCharacterAction::Send(AbstractCommand* command) {
    if (target->isProcessing) command->Hold(target);
    command->once = true;
    userData->SendCommand(command);
}

void ShowCharacterPhraseAction::AfterExecute() { target->ShowCharacterPhrase(); }
void CharacterShowWindowAction::AfterExecute() {
    if (!windowModel) return;
    windowModel->about.Inherit();
    userData->uiModel()->ShowWindow(windowModel);
}

void CharacterSettleAction::AfterExecute() { Send(New<CharacterSettleCommand>(dwellingId, target->instanceId())); }
void CharacterResettleAction::AfterExecute() { Send(New<CharacterResettleCommand>(dwellingId, target)); }
void CharacterEvictAction::AfterExecute() { Send(New<CharacterEvictCommand>(target->instanceId())); }
void CharacterSetNameAction::AfterExecute() { Send(New<CharacterNameSetCommand>(target->instanceId(), name)); }
void CharacterAddQuestAction::AfterExecute() { Send(New<CharacterAddQuestCommand>(target)); }

// Buying

std::vector<std::string> CharacterBuyAction::iconUrls() const {
    return {ware ? ware->wareIconUrl() : target->staticModel->iconUrl()};
}
int CharacterBuyAction::confirmAmount() const { return ware ? ware->premiumCost() : 0; }
std::string CharacterBuyAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_character") + " " + target->GetName() + "?";
}
std::string CharacterBuyAction::confirmButtonDescription() const { return Translate("ui_button_confirm"); }
std::string CharacterBuyAction::cancelButtonDescription() const { return Translate("ui_button_cancel"); }

void CharacterBuyAction::OnCancelMove() {
    target->DispatchRemoveSignal();
    target->Dispose();
}

void CharacterBuyAction::AfterExecute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

void CharacterBuyAction::ConfirmAction() {
    SendBuyCommand();
    target->IncreaseBuildCount();  // the next one may have another price
}

void CharacterBuyAction::SendBuyCommand() {
    Send(New<CharacterBuyCommand>(target));
    if (auto* bought = dynamic_cast<WareModel*>(ware.get())) bought->ReportPurchase();
}

void CharacterBuyAction::CancelAction() {
    target->IncreaseBuildCount();  // its removal counts it out
    target->Remove(true);
}

RecruitBuyAction::RecruitBuyAction(CharacterModel* character, HiringPlanModel* hiringPlan)
    : CharacterBuyAction(character), hiringPlan(hiringPlan) {}
RecruitBuyAction::~RecruitBuyAction() = default;
std::vector<std::string> RecruitBuyAction::iconUrls() const { return {hiringPlan->iconUrl()}; }
int RecruitBuyAction::confirmAmount() const { return hiringPlan->GetPremiumCostAmount(); }
void RecruitBuyAction::SendBuyCommand() { Send(New<RecruitBuyCommand>(target, hiringPlan)); }

// Hiring

CharacterHireAction::CharacterHireAction(HiringPlanModel* model, std::optional<Point> point)
    : SpendPremiumAction(model->premiumAmount()), model(model), point(point) {}
CharacterHireAction::~CharacterHireAction() = default;
std::vector<std::string> CharacterHireAction::iconUrls() const { return {model->iconUrl()}; }
std::string CharacterHireAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_character") + " " + model->character()->name + "?";
}
Signal<>* CharacterHireAction::skipCompleteSignal() { return &model->closeSignal; }

Ref<AbstractCommand> CharacterHireAction::command() {
    auto command = New<CharacterHireCommand>(model, point);
    command->onHireComplete.Add(model.get(), &HiringPlanModel::OnHired, 0, true);
    return command;
}
