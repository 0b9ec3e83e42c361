/*
 * Lets a quest condition about a resource be paid for as well as earned. The cost is built on
 * first use with the capacity as a negative delta and follows the capacity as server records
 * change it. Price and purchase take the same fork: purchaseDisabled() sends them to the
 * condition's own skip, otherwise just the missing amount of the resource is bought. The variants
 * change what counts: one caps progress by the current stock, another weighs the whole cost
 * against the stock and sends a command to hand it over.
 */
#include "features/quests/conditions/ResourceConditions.h"
#include <cmath>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestSkipAction.h"

// Both spending kinds get a model outside the ConditionResourceModel family, so no cost and no
// purchase is attached to them.
static const ConditionModelKind resourceConditionsTable[] = {
    {"Resource", MakeConditionModel<ConditionResourceModel>},
    {"ResourceEqual", MakeConditionModel<ConditionResourceModel>},
    {"ResourceGet", MakeConditionModel<ConditionResourceModel>},
    {"ResourceHave", MakeConditionModel<ConditionResourceHaveModel>},
    {"ResourceGive", MakeConditionModel<ConditionResourceGiveModel>},
    {"ResourceSpend", MakeConditionModel<ConditionResourceSpendModel>},
    {"ResourceSpendInObject", MakeConditionModel<ConditionResourceSpendModel>},
};

CostModel* ConditionResourceModel::resourceCost() {
    if (!_resourceCost) {
        const CostData cost{staticModel->attribute().resource_id, -capacity()};
        _resourceCost =
            userData->resourcesHandler()->CreateCostModel(cost, questData->GetResourceConditionPurchaseTarget());
    }
    return _resourceCost;
}

// Until resourceCost() has been called there is nothing to adjust, as it reads the capacity
// itself. Afterwards a capacity that goes from 20 to 30 moves the delta from -20 to -30.
void ConditionResourceModel::UpdateDomainProperties() {
    if (_resourceCost && _resourceCost->delta() != -capacity()) _resourceCost->SetDelta(-capacity());
}

bool ConditionResourceModel::hasResource() const { return staticModel->attribute().resource_id != 0; }
bool ConditionResourceModel::purchaseDisabled() const { return canBeSkipped() || !hasResource() || isFailed; }

int ConditionResourceModel::skipPrice() const {
    if (completed()) return 0;
    // With a rate of 0.5, a capacity of 10 and a progress of 4, the price before rounding is 0.5 *
    // 6 = 3.
    const float price = GameConfig::RoundPrice(premiumSkipRate() * static_cast<float>(GetProgressLeft()));
    const GameConfig* config = Library::Instance().config.get();
    return config && config->HasPremiumResourceExchangeConfig()
               ? config->CalculateAdaptivePremiumAmountForResource(price)
               : static_cast<int>(price);
}

// Zero stands both for nothing missing and for a resource that can't be purchased. At 7 of 10 the
// price is that of 3 units, not of the whole capacity.
int ConditionResourceModel::GetSkipPrice() {
    if (purchaseDisabled()) return skipPrice();
    const int missing = GetProgressLeft();
    return missing < 1 || !resourceCost()->canBePurchased() ? 0 : resourceCost()->resource->GetPurchasePrice(missing);
}

void ConditionResourceModel::SkipCondition() {
    if (isProcessing()) return;
    const int missing = GetProgressLeft();
    // Progress may exceed the capacity: 12 of 10 leaves -2, which must not reach the purchase as
    // an amount.
    if (completed() || missing < 1) return ShowAlreadyCompletedNotification();  // nobody pays for what is done
    if (purchaseDisabled()) return New<QuestSkipAction>(this)->Execute();
    resourceCost()->resource->PurchaseResource(missing, resourceCost()->costTarget);
}

void ConditionResourceHaveModel::AfterNew() {
    ConditionResourceModel::AfterNew();
    if (resource()) resource()->changeAmountSignal.Add(this, &ConditionResourceHaveModel::OnAmountChange);
}

GameResource* ConditionResourceHaveModel::resource() const {
    return userData->resourcesHandler()->GetResource(staticModel->attribute().resource_id);
}

int ConditionResourceHaveModel::GetProgress() const {
    const int progress = ConditionResourceModel::GetProgress();
    // The recorded progress is the ceiling and the stock can only lower it: with 8 recorded, a
    // stock of 5 shows 5 and a stock of 20 still shows 8. Once completed, spending the resource no
    // longer matters.
    return resource() && !completed() ? std::min(progress, resource()->amount()) : progress;
}

void ConditionResourceGiveModel::Give() {
    if (resourceCost()->isEnough()) {
        // With enough in stock the method ends here even while a command is under way, so a
        // repeated call neither sends twice nor starts the helper.
        if (!isProcessing()) userData->SendCommand(New<ResourceGiveCommand>(this));
        return;
    }
    UpdateHelperAction();
    if (CanHelp()) Help();
    else if (userData->uiModel()) userData->resourcesHandler()->CheckCostsAndNotify({resourceCost()->costData});
}

bool ConditionResourceGiveModel::CanHelp() { return !resourceCost()->isEnough() && ConditionResourceModel::CanHelp(); }

// The amount is left to the cost model instead of GetProgressLeft(), because handing over depends
// on the stock.
void ConditionResourceGiveModel::SkipCondition() {
    if (isProcessing()) return;
    if (completed()) return ShowAlreadyCompletedNotification();
    resourceCost()->Purchase();
}

const std::string& ConditionResourceGiveModel::actionName() {
    // The translation is kept after the first call, so a later change of language doesn't reach
    // it.
    if (_actionName.empty()) _actionName = Translate(staticModel->attribute().action);
    return _actionName;
}
