/*
 * Buys missing resources with premium currency, from the question to the command. Execute passes
 * the action to the resources handler, and ConfirmAction sends the command, logs it, plays a sound
 * and invokes a signal. The subclasses supply the price, the texts and the command, for one
 * resource or for a list of costs. WorkPurchase wraps another purchase and reports it as over once
 * the work can't begin.
 */
#include "features/economy/costs/Purchases.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

bool MustWait(bool isProcessing) {
    if (isProcessing) IUserData::current->uiModel()->ShowErrorNotification(Translate("ui_notification_in_process"));
    return isProcessing;
}

std::string IPurchaseResource::purchaseButtonText() const { return Translate("ui_btn_ok"); }
std::string PurchaseSingleCostData::purchaseDescription() const { return Translate("ui_buy_cost"); }

WorkPurchase::WorkPurchase(IPurchaseResource* missing, const std::vector<int>& workerIds, int seconds)
    : WorkPurchase(missing, [=] {
          // The ids and seconds are copied into the function, which asks the worker controller
          // anew at each isOver.
          return IUserData::current->locationHandler()->workerController()->CanFinish(workerIds, seconds);
      }) {}
bool WorkPurchase::isOver() const {
    // What is missing need not be an ISubject; if it isn't, canBegin alone decides.
    auto* subject = As<ISubject>(missing);
    return (subject && subject->isOver()) || !canBegin();
}

SpendPremiumAction::SpendPremiumAction() : userData(IUserData::current) {}
void SpendPremiumAction::Execute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

void SpendPremiumAction::ConfirmAction() {
    // Has to come before LogFbEvent: BuyCostsAction fills its payload while it makes the command,
    // and the log reads that payload.
    SendCommand();
    LogFbEvent();
    if (auto* sound = skipSound()) SoundManager::PlayActionDataSound(sound);
    if (auto* signal = skipCompleteSignal()) signal->Invoke();
}

void SpendPremiumAction::SendCommand() {
    const Ref<AbstractCommand> sent = command();
    if (!sent) return;
    sent->Use(this);
    IsProcessing(sent);
    ResourcesHandler* resources = userData->resourcesHandler();
    userData->SendCommand(resources->Pay(sent, resources->GetCosts(this)));
}

std::string SpendPremiumAction::GetPremiumResourceName() { return Library::Instance().premiumResourceName(); }

const ISoundActionData* SpendPremiumAction::skipSound() const {
    auto* sounds = Library::Instance().GetDefaultSounds("window");
    return sounds ? sounds->Find("skip") : nullptr;
}

std::string BuyResourceAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_resource") + " " + model->name() + "?";
}
Ref<AbstractCommand> BuyResourceAction::command() {
    // Units are counted now, not when the action was made. With 5 owned and 10 missing, wanted is
    // 15; if 4 more have come, 15 - 9 = 6 are bought. If the stock has dropped to 2, the 13 are
    // clamped to the 10 first asked for.
    return New<ResourcesBuyCommand>(model.get(), units(), confirmAmount());
}
void BuyResourceAction::LogFbEvent() {
    Analytics().BuyResource(model->instanceId(), units(), confirmAmount(), costTarget);
}

void BuyCostsAction::Execute() {
    if (confirmAmount() == 0) return;  // a tap on the window that closes because all has just come
    // One cost still in process holds back the whole purchase, even if the others are free.
    if (std::ranges::any_of(costs, [](auto& cost) { return cost->isProcessing(); }))
        return userData->uiModel()->ShowErrorNotification(Translate("ui_error_wait_for_purchase"));
    SpendPremiumAction::Execute();
}

std::vector<std::string> BuyCostsAction::iconUrls() const {
    std::vector<std::string> urls;
    for (auto& cost : costs) urls.push_back(cost->iconURL());
    return urls;
}

std::string BuyCostsAction::descriptionText() const {
    std::string names;
    for (auto& cost : costs) {
        // Three names become "A, B" and then the translated ui_and before C; two names get only
        // that word between them.
        if (cost != costs.front()) names += cost == costs.back() ? " " + Translate("ui_and") + " " : ", ";
        names += cost->GetName();
    }
    return Translate("ui_window_confirm_buy_resource") + " " + names + "?";
}

Ref<AbstractCommand> BuyCostsAction::command() {
    // Emptied first, or a second confirmation would buy the earlier entries again.
    costsPurchasePayload.clear();
    for (auto& cost : CostModel::GetNotEnoughCosts(costs))
        costsPurchasePayload.push_back({cost->resourceId(), cost->GetNotEnoughAmount(), cost->GetPurchasePrice()});
    return New<ResourcesBuyCommand>(costsPurchasePayload, onCompleteHandler);
}
void BuyCostsAction::IsProcessing(AbstractCommand* sent) {
    // Names the resources of all costs, also of those that lack nothing and aren't in the payload.
    for (auto& cost : costs) sent->Use(cost->resource);
}

void BuyCostsAction::LogFbEvent() {
    for (auto& entry : costsPurchasePayload)
        Analytics().BuyResource(entry.resource_id, entry.amount, entry.price, costs.front()->costTarget);
}
