/*
 * Implements the slots, ingredients and targets that an exchange's window shows. They pass the
 * player's choices to the controller, whose answers decide what may be done. A slot changes its
 * own cost and then signals, which makes the controller announce a new total. A target starts an
 * exchange by the same path whether its button was pressed or a purchase has just gone through.
 */
#include "features/pastimes/exchange/ExchangeModels.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "foundation/PrefabUtil.h"

// A slot

ExchangeSlotModel::ExchangeSlotModel(ExchangeController* controller, int index) : index(index), controller(controller) {
    // A new target can turn the slot's content into the target's own resource, which doesn't
    // count, so the slot has to announce a change then.
    controller->ChangeTargetResourceSignal.Add(this, &ExchangeSlotModel::OnTargetChange);
}

Signal<>& ExchangeSlotModel::ChangeTotalValueSignal() const { return controller->ChangeTotalValueSignal; }
void ExchangeSlotModel::OnSlotSelect() { controller->OnSlotSelect(this); }

bool ExchangeSlotModel::IsActiveTargetResource() const {
    const TargetResourceModel* target = controller->activeTargetResource();
    return cost && target && cost->resourceId() == target->resource->instanceId();
}

bool ExchangeSlotModel::isMaxReached() const {
    // An empty slot is never at its maximum. A filled one is when its resource has no unit left to
    // add, or when the controller takes no more, for instance because the offer already suffices.
    return cost && (cost->resource->fakeAmount() == 0 || !controller->canFillSlot());
}

void ExchangeSlotModel::Engage(CostModel* ingredientCost) {
    SetEditableCost(ingredientCost);
    // Signalled after the cost is set, because the total is worked out from the slots' costs. The
    // three methods below keep the same order.
    UpdateTotalValueSignal.Invoke();
}

void ExchangeSlotModel::HandleIncrease() {
    Increase();
    UpdateTotalValueSignal.Invoke();
}

void ExchangeSlotModel::HandleDecrease() {
    Decrease();
    UpdateTotalValueSignal.Invoke();
}

void ExchangeSlotModel::HandleRelease() {
    Reset();
    UpdateTotalValueSignal.Invoke();
}

// An ingredient

bool ExchangedIngredientModel::CanFillSlot() const { return controller->canFillSlot(); }
Signal<>& ExchangedIngredientModel::ChangeTotalValueSignal() const { return controller->ChangeTotalValueSignal; }
void ExchangedIngredientModel::UpdateByTargetResource(const TargetResourceModel* target) {
    // The models themselves are compared here, whereas a slot compares ids. The target must not be
    // null.
    Active = target->resource.get() != Resource.get();
}
void ExchangedIngredientModel::SelectIngredient() { controller->OnIngredientSelect(this); }
void ExchangedIngredientModel::OnReachIngredientSlotPoint() { controller->OnIngredientReachTargetSlot(this); }

// The first reason that applies hides the rest, so the order matters: what concerns the whole
// exchange comes before what concerns this ingredient, and a shortage is named before its being
// the target itself. If no reason applies, nothing is shown.
void ExchangedIngredientModel::ShowExchangeIngredientNotification() const {
    if (controller->HasActiveExchangeTarget()) controller->ShowExchangeInProgressErrorNotification();
    else if (controller->isTargetLocked()) controller->ShowTargetLockedNotification();
    else if (controller->CanStartExchange()) controller->ShowExchangeReadyToStartNotification();
    else if (Resource->fakeAmount() < 1) controller->ShowNotEnoughIngredientErrorNotification();
    else if (!Active) controller->ShowExchangeIngredientSimilarErrorNotification();
}

EnhancedScrollerCellView* ExchangedIngredientModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/ExchangedIngredientItem");
}

// A target

TargetResourceModel::TargetResourceModel(GameResource* resource, int amount, int slotIndex, ExchangeController* handler)
    : resource(resource),
      amount(amount),
      slotIndex(slotIndex),
      exchangeValue(handler->attributes().exchangeCoefficient *
                    static_cast<float>(resource->staticModel->nominalValue) * static_cast<float>(amount)),
      handler(handler) {}

bool TargetResourceModel::IsActive() const { return handler->IsTargetResourceActive(this); }
// The level is asked as well, because CanStartExchange() looks only at the total: the slots may
// have been filled under another target.
bool TargetResourceModel::CanStart() const { return isEnabledForLevel() && handler->CanStartExchange(); }
bool TargetResourceModel::IsNotCompletelyFilledToExchange() const { return handler->IsNotCompletelyFilledToExchange(); }
int TargetResourceModel::GetSkipPrice() const { return handler->objectModel->GetSkipPrice(); }
BaseTimer* TargetResourceModel::GetTimer() const { return handler->objectModel->GetTimer(); }
std::string TargetResourceModel::GetStringCycleTime() const {
    return StringUtils::TimeInUSFormat(handler->attributes().exchangeTime, 2);
}
Signal<>& TargetResourceModel::changeTotalValueSignal() const { return handler->ChangeTotalValueSignal; }
void TargetResourceModel::HandleChangeTarget() { handler->HandleChangeTarget(this); }
void TargetResourceModel::ShowExchangeStartError() const { handler->ShowExchangeStartError(); }

std::vector<Ref<CostModel>> TargetResourceModel::costs() const { return handler->GetExchangeCosts(); }
std::string TargetResourceModel::iconUrl() const { return handler->objectModel->iconUrl(); }
std::string TargetResourceModel::purchaseDescription() const {
    return Translate("ui_purchase_description_exchange_start");
}

// It is marked as processing only when its command is sent: the player may still call the start off.
void TargetResourceModel::OnPurchaseComplete() {
    if (handler->CanStartExchange())
        handler->StartExchange();  // its slots may have been emptied while the purchase was on its way
}

void TargetResourceModel::HandleStart() {
    // While a command uses this target, further clicks do nothing, so the start isn't sent twice.
    if (!isProcessing()) OnPurchaseComplete();
}

void TargetResourceModel::HandleSkip() {
    if (!isProcessing()) handler->SkipExchange();
}

EnhancedScrollerCellView* TargetResourceModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/Resource/TargetResourceItem");
}
