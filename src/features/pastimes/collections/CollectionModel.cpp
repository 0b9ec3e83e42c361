/*
 * Keeps one collection's ingredients, reward and number of whole sets, and runs its exchange. A
 * recount that finds more sets can raise a notice, and a changed count is signalled to the views.
 * An exchange passes through a short-lived action, which either has the handler send the command
 * or opens the purchase window. The command then reports back through the OnExchange methods,
 * first the start and later success or failure.
 */
#include "features/pastimes/collections/CollectionModel.h"
#include <fmt/format.h>
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/NotificationService.h"
#include "world/locations/UserLocationModel.h"

namespace {
// After buying what was missing, the player exchanges again by hand.
class CollectionExchangeAction : public Object, public IPurchaseResource {
public:
    CollectionExchangeAction(CollectionModel* model, int count, CollectionsHandler* handler)
        : model(model), count(count), handler(handler) {}

    std::vector<Ref<CostModel>> costs() const override { return model->ingredients; }
    std::string iconUrl() const override { return model->iconUrl(); }
    std::string purchaseDescription() const override { return Translate("ui_buy_resource_collection"); }

    void Execute() {
        // Whether the ingredients suffice is asked at this moment. If not, the action hands itself
        // over as the description of what to buy.
        if (model->CanExchange()) handler->ExchangeCollection(model, count);
        else handler->OpenPurchaseWindow(this);
    }

private:
    const Ref<CollectionModel> model;
    const int count;
    CollectionsHandler* const handler;
};

class CollectionExchangeNotification : public GameNotificationModel {
public:
    CollectionExchangeNotification(const CollectionModel* collection, CollectionsHandler* handler)
        : collectionId(collection->instanceId()), handler(handler) {
        notificationText = collection->GetName() + " " + Translate("ui_notification_collection_pt2");
        iconUrl = collection->iconUrl();
    }
    void ExecuteButtonAction() override { handler->ShowCollectionsWindow(collectionId); }

private:
    // Only the id is kept, so a notice that waits doesn't hold on to the model.
    const int collectionId;
    CollectionsHandler* const handler;
};
}  // namespace

CollectionModel::CollectionModel(CollectionData* staticModel, CollectionsHandler* handler,
                                 PlayerPreferences* preferences)
    : staticModel(staticModel), handler(handler), preferences(preferences) {
    try {
        ingredients = handler->CreateCostModels(staticModel->ingredients);
    } catch (const std::exception& fault) {
        // Rethrown with the stage that failed, and the handler's Init adds the collection's id.
        throw std::runtime_error(std::string("Create ingredient models error. ") + fault.what());
    }
    const int rewardId = staticModel->reward.resourceId;
    reward = handler->GetResourceById(rewardId);
    // A collection without its reward must not exist: iconUrl and the rows use reward without
    // checking it.
    if (!reward)
        throw std::runtime_error(fmt::format("[collection] init reward error. Resource {0} not found.", rewardId));
}

std::string CollectionModel::GetName() const { return Translate(staticModel->alias); }

EnhancedScrollerCellView* CollectionModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/Collections/CollectionItem");
}

// Counting

int CollectionModel::CalculateCompleted() const {
    auto sets = [](auto& ingredient) { return ingredient->GetMaxItemsByCost(); };
    // The scarcest ingredient decides: if one is enough for 2 sets and another for 5, the result
    // is 2. The empty case comes first because min_element would return the end, which can't be
    // read.
    return ingredients.empty() ? 0 : sets(*std::ranges::min_element(ingredients, {}, sets));
}

// Not before its event or season runs: the window wouldn't show what the notice tells of.
void CollectionModel::UpdateCompletedCount() {
    if (alive()) SetCompletedCount(CalculateCompleted());
}

void CollectionModel::SetCompletedCount(int value) {
    if (value == _completedCount) return;
    // One notice until the next exchange: going from 0 to 1 tells the player, from 1 to 2 stays
    // silent. With notices switched off the count still moves on, but isNotified stays false, so a
    // later rise can tell.
    if (value > _completedCount && !isNotified && preferences && preferences->collectionNotificationEnabled) {
        handler->ShowGameNotification(New<CollectionExchangeNotification>(this, handler));
        isNotified = true;
    }
    _completedCount = value;
    // Sent after the count is stored, because listeners read completedCount.
    onCompletedUpdateSignal.Invoke();
}

// Exchanging

bool CollectionModel::CanExchange() const { return handler->CanExchange(this); }

void CollectionModel::Exchange(int count) {
    if (isProcessing()) return handler->ShowErrorNotification(Translate("ui_button_wait"));
    // 0 becomes the number of whole sets, and with none complete still 1. So a press without
    // enough pieces asks for one set and ends at the purchase window.
    New<CollectionExchangeAction>(this, std::max(1, count == 0 ? CalculateCompleted() : count), handler)->Execute();
}

void CollectionModel::LockIngredients(AbstractCommand* exchange) {
    for (auto& ingredient : ingredients) exchange->Use(ingredient->resource);
}

void CollectionModel::OnExchangeStarted(AbstractCommand* exchange) {
    // From here on a new rise in the count may raise a notice again.
    isNotified = false;
    // Marks the collection as in use, which isProcessing asks about, so a second Exchange
    // meanwhile only gets the wait message.
    exchange->Use(this);
    LockIngredients(exchange);
}

void CollectionModel::OnExchangeComplete(int count) {
    // With a delta of 50, 3 sets show a reward of 150.
    handler->ShowReward(reward, count * delta());
    onExchangeCompleteSignal.Invoke(false);
}

void CollectionModel::OnExchangeError() { onExchangeCompleteSignal.Invoke(true); }
