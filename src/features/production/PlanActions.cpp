/*
 * Carries out what the player asks of farms, factories and queue factories. The window actions
 * differ only in the model they create and share the logic that shows it. The others do their work
 * in AfterExecute: they build a command, pass it to Send together with its costs if it has any,
 * and then close windows, vibrate or report to analytics. Starting a farm plan and taking a result
 * check the resources first and may send nothing.
 */
#include "features/production/PlanActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/PlanCommands.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/view/LocationViewController.h"

// Windows

Ref<WindowBaseModel> FarmShowWindowAction::CreateWindowParameters() {
    return New<FarmWindowModel>(As<FarmModel>(target));
}
Ref<WindowBaseModel> FactoryShowWindowAction::CreateWindowParameters() {
    return New<FactoryWindowModel>(As<FactoryModel>(target));
}
Ref<WindowBaseModel> QueueFactoryShowWindowAction::CreateWindowParameters() {
    auto model = New<QueueFactoryWindowModel>(As<QueueFactoryObjectModel>(target));
    // The type is set before the model is handed over, so the window never sees it unset.
    model->SetWindowType(windowType);
    return model;
}

void FarmShowWindowAction::AfterExecute() {
    auto* ui = userData->uiModel();
    // If this window is already open, only what lies on top of it is closed and it is refreshed in
    // place. Otherwise all windows and panels make way for it.
    if (ui->IsCurrentWindow(windowParameters)) {
        ui->CloseAnyWindowOnTop(windowParameters);
        return ui->UpdateWindow(windowParameters);
    }
    ui->CloseAllWindowsAndPanels();
    ui->ShowWindow(windowParameters);
}

// Farms and factories

std::string FarmStartPlanAction::purchaseDescription() const { return Translate("ui_buy_resource_farm_supply"); }
std::string FarmStartPlanAction::iconUrl() const { return target->iconUrl(); }

void FarmStartPlanAction::AfterExecute() {
    if (!plan->IsEnoughResourceToStart()) {
        // Nothing is sent and the plan's window is not told to close. The captured Ref keeps the
        // action alive until the next frame, when it is itself handed over as the purchase, with
        // its own description and icon.
        Ticker::CallOnNextFrame([self = Ref(this)] { self->userData->resourcesHandler()->OpenPurchaseWindow(self); });
        return;
    }
    Send(New<FarmStartPlanCommand>(target, plan->libraryId()), plan->ingredients());
    plan->closeWindowSignal.Invoke();
}

void FactoryStartPlanAction::AfterExecute() {
    // The chosen workers travel with the command, which a farm's start does not need.
    Send(New<FactoryStartPlanCommand>(target, plan->libraryId(), workerIds), plan->ingredients());
    plan->closeWindowSignal.Invoke();
}

std::vector<std::string> FarmSkipPlanAction::iconUrls() const { return {plan->rewardResource()->iconUrl}; }
std::string FarmSkipPlanAction::descriptionText() const {
    return Translate("ui_window_confirm_speedup_farm", {{"target_name", plan->title()}}) + "?";
}
void FarmSkipPlanAction::AfterExecute() {
    Send(New<FarmSkipPlanCommand>(target->instanceId(), plan->libraryId()));
    Analytics().SkipTimerFarm(target->libraryId(), confirmAmount());
    // A farm's timer can also be skipped from its hint, so the hint is taken down here as well.
    userData->uiModel()->HideHintView();
}

std::string FactorySkipPlanAction::descriptionText() const {
    return Translate("ui_window_confirm_speedup_factory") + "?";
}

void FactorySkipPlanAction::AfterExecute() {
    Send(New<FactorySkipPlanCommand>(target->instanceId(), plan->libraryId()));
    Analytics().SkipTimerFactory(target->libraryId(), confirmAmount());
}

// Queue factories

static QueueFactoryObjectModel* Factory(ObjectModel* target) { return As<QueueFactoryObjectModel>(target); }

void QueueFactoryStartAction::AfterExecute() {
    Send(New<QueueFactoryStartCommand>(Factory(target), plan, workerIds), plan->ingredients());
    VibrationController::Instance()->VibratePop();
}
void QueueFactoryEnqueueAction::AfterExecute() {
    Send(New<QueueFactoryEnqueueCommand>(Factory(target), plan), plan->ingredients());
    VibrationController::Instance()->VibratePop();
}
void QueueFactoryCancelAction::AfterExecute() { Send(New<QueueFactoryCancelCommand>(Factory(target), slot)); }

void QueueFactoryBuySlotAction::AfterExecute() {
    Send(New<QueueFactoryBuySlotCommand>(Factory(target), slotModel), slotModel->costModels);
    // Analytics gets only the premium part of the price, while Send is given all the costs.
    Analytics().BuySlotQueueFactory(
        target->libraryId(), ResourcesHandler::GetPremiumAmountFromCosts(slotModel->costModels), slotModel->index);
}

std::string QueueFactorySkipAction::descriptionText() const {
    // The price is part of the question: an amount of 12 reads as the text, then 12, the name of
    // the premium resource and a question mark.
    return Translate("ui_window_confirm_speedup_queue_factory") + " " + std::to_string(confirmAmount()) + " " +
           SpendPremiumAction::GetPremiumResourceName() + "?";
}

void QueueFactorySkipAction::AfterExecute() {
    Send(New<QueueFactorySkipCommand>(Factory(target)));
    Analytics().SkipTimerQueueFactory(target->libraryId(), confirmAmount());
}

// False in two cases: the resource handler refuses the reward, or the slot is missing or holds no
// plan. Only the second is logged, since a full store is nothing unusual.
bool QueueFactoryTakeResultAction::CanCollectUseRewards() const {
    auto* slot = Factory(target) ? Factory(target)->GetSlot(slotIndex) : nullptr;
    if (slot && slot->planModel)
        return userData->resourcesHandler()->CanCollectResource(slot->planModel->reward()->resource,
                                                                slot->planModel->rewardAmount(), false);
    Logger::LogWarn("[queue factory] unable to take result. Slot with index:" + std::to_string(slotIndex) +
                    " not found");
    return false;
}

void QueueFactoryTakeResultAction::AfterExecute() {
    // Also guards the lines below, which use the factory, the slot and its plan without checking
    // them again.
    if (!CanCollectUseRewards()) return;
    if (WorldView* view = LocationViewController::worldView) view->HideHelperIsoCursor();
    userData->locationHandler()->HideLocationPointerArrow();
    auto* plan = Factory(target)->GetSlot(slotIndex)->planModel.get();
    auto command = New<QueueFactoryTakeResultCommand>(Factory(target), slotIndex);
    // Given the command before it is sent, with the same resource and amount that
    // CanCollectUseRewards has just tested.
    userData->resourcesHandler()->KeepRoom(command, plan->reward()->resource, plan->rewardAmount());
    Send(command);
}
