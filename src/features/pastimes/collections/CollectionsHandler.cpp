/*
 * Holds the collections and links them to resources, commands, notices and the top panel. Init
 * builds the models from the library, and from then on each change of resources recounts their
 * sets and updates the badge. Notices raised before InitNotifications wait in a queue until it is
 * called. An exchange goes out as a command that locks what it uses and tells the collection how
 * it ended. Several methods also work without a user interface and then simply show nothing.
 */
#include "features/pastimes/collections/CollectionsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/helpers/Helper.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"

namespace {
class CollectionExchangeCommand : public BaseCommand {
public:
    CollectionExchangeCommand(CollectionModel* collection, int count)
        : BaseCommand(CommonCommandTypes::COLLECTION_EXCHANGE,
                      {{"collection_id", collection->instanceId()}, {"count", count}}),
          collection(collection),
          count(count) {
        // Reserves the amount for all sets at once: an ingredient that costs 2 is used with 6 when
        // 3 sets are exchanged.
        for (auto& ingredient : collection->ingredients)
            Use(ingredient->resource.get(), ingredient->GetAbsoluteDelta() * count);
        // Tells the model while the command is still being built, so the collection counts as busy
        // before anything is sent.
        collection->OnExchangeStarted(this);
    }

protected:
    void OnHandleComplete() override { collection->OnExchangeComplete(count); }
    void ProcessErrorResponse() override { collection->OnExchangeError(); }

private:
    // The reference keeps the model alive until the reply has come, even if the collection leaves
    // the handler's list.
    const Ref<CollectionModel> collection;
    const int count;
};

Ref<Helper> CollectionExchangeHelper(const QuestConditionData& condition, IUserData* userData) {
    const int id = condition.attribute().collection_id;
    // The id is copied into the lambda, because the condition may be gone when the player asks for
    // help.
    return New<ActionHelper>(userData,
                             [id](IUserData* hub) { return ShowCollectionWindowAction::OverAllWindows(hub, id); });
}
// Constructed during static initialisation, it ties the condition's name to the function above.
const ConditionHelper helper{"CollectionExchange", CollectionExchangeHelper};
}  // namespace

CollectionWindowModel::CollectionWindowModel() : WindowBaseModel("collection") {
    _headerText = Translate("ui_window_header_collection");
}

Ref<IAction> ShowCollectionWindowAction::OverAllWindows(IUserData* userData, int collectionId) {
    // The order matters: the other way round, closing all windows would take the new one along.
    return New<ActionContainer>(
        std::vector<Ref<IAction>>{New<CloseAllWindowAction>(userData->uiModel()).get(),
                                  New<ShowCollectionWindowAction>(userData, collectionId).get()});
}

void ShowCollectionWindowAction::Execute() { userData->collectionsHandler()->ShowCollectionsWindow(collectionId); }

CollectionsHandler::CollectionsHandler(IUserData* userData) : userData(userData) {
    userData->resourcesHandler()->changeResourcesSignal.Add(this, &CollectionsHandler::OnResourcesChange);
    // Without a user interface there is no panel to listen to, but the resources are still
    // followed.
    if (auto* ui = userData->uiModel())
        ui->panelModel->topPanelModel->showCollectionsWindowSignal.Add(this, &CollectionsHandler::OnShowWindowRequest);
}

// The library has them in order already.
void CollectionsHandler::Init() {
    for (auto& definition : Library::Instance().collections) {
        try {
            // Disabled definitions get no model at all, so they can't turn up in counts or lists.
            if (definition->enabled)
                collections.push_back(New<CollectionModel>(definition, this, userData->userPreferences()));
        } catch (const std::exception& fault) {
            // One broken definition stops the whole loading; the id in the message tells which one
            // it was.
            throw std::runtime_error(
                fmt::format("Create collection model ${0} error. ${1}", definition->id, fault.what()));
        }
    }
}

CollectionsHandler::Collections CollectionsHandler::GetAliveCollections() const {
    // A copy of the list, so dropping entries leaves the handler's own list whole. The models
    // themselves are shared, not copied.
    Collections found = collections;
    std::erase_if(found, [](auto& collection) { return !collection->alive(); });
    return found;
}

CollectionsHandler::Collections CollectionsHandler::GetCollectionsWithResult(int resourceId) const {
    Collections found = GetAliveCollections();
    std::erase_if(found, [=](auto& collection) { return collection->reward->instanceId() != resourceId; });
    return found;
}

void CollectionsHandler::ShowCollectionsWindow(int concreteCollectionId) {
    // The window model is made at the first call and used again. Its list and target are set anew
    // each time, before the window is shown, because the window reads them while it draws.
    if (!collectionsWindowModel) collectionsWindowModel = New<CollectionWindowModel>();
    collectionsWindowModel->collections = GetAliveCollections();
    collectionsWindowModel->concreteCollectionId = concreteCollectionId;
    userData->uiModel()->ShowWindow(collectionsWindowModel, true);
    // Opening the window counts as having seen what is new, so the panel gets the same number
    // without the new mark.
    UpdateTopPanel(false);
}

// The badge

void CollectionsHandler::InitNotifications() {
    // Must come before the loop, or ShowGameNotification would put each notice back into the
    // queue.
    canNotify = true;
    // The queue is emptied before it is walked through, so a second call doesn't show the same
    // notices again.
    for (auto& notification : std::exchange(earlyNotifications, {})) ShowGameNotification(notification);
    UpdateNotificationCount();
    UpdateTopPanel(false);
}

void CollectionsHandler::UpdateNotificationCount() {
    // The total is built from zero each time: two living collections with 2 and 1 sets give 3.
    // Recounting a collection can also raise its notice, so this does more than add up.
    notificationsCount = 0;
    for (auto& collection : GetAliveCollections()) {
        collection->UpdateCompletedCount();
        notificationsCount += collection->completedCount();
    }
}

void CollectionsHandler::OnResourcesChange() {
    // Kept from before the recount to tell a gain from a loss: 2 to 3 marks something new, 3 to 1
    // or no change doesn't.
    const int before = notificationsCount;
    UpdateNotificationCount();
    UpdateTopPanel(before < notificationsCount);
}

void CollectionsHandler::UpdateTopPanel(bool hasNew) {
    if (auto* ui = userData->uiModel())
        ui->panelModel->topPanelModel->UpdateCollectionNotifications(notificationsCount, hasNew);
}

// Events and seasons

void CollectionsHandler::InitEventEntities() {
    UpdateNotificationCount();
    UpdateTopPanel(false);
}

void CollectionsHandler::AddSeasonEntities(int seasonId) {
    // Only this season's collections are recounted, and one that has whole sets can raise its
    // notice now that it runs.
    for (auto& collection : collections)
        if (collection->seasonId() == seasonId) collection->UpdateCompletedCount();
}

void CollectionsHandler::RemoveSeasonEntities() {
    // The recount leaves out collections that are no longer alive, so the badge drops their sets.
    OnResourcesChange();
    // An open window still holds the list from when it was opened, with the ended season's
    // collections in it, so it is closed.
    if (collectionsWindowModel && collectionsWindowModel->isOpenWindow) collectionsWindowModel->CloseWindow();
}

// For the collections

bool CollectionsHandler::CanExchange(const CollectionModel* collection) const {
    return userData->resourcesHandler()->CheckCostModels(collection->ingredients);
}
GameResource* CollectionsHandler::GetResourceById(int id) const {
    return userData->resourcesHandler()->GetResource(id);
}
void CollectionsHandler::OpenPurchaseWindow(IPurchaseResource* action) {
    userData->resourcesHandler()->OpenPurchaseWindow(action);
}

std::vector<Ref<CostModel>> CollectionsHandler::CreateCostModels(const std::vector<CostData>& costs) const {
    return userData->resourcesHandler()->CreateCostModels(costs, CostTarget::COLLECTION);
}

void CollectionsHandler::ExchangeCollection(CollectionModel* collection, int count) {
    userData->SendCommand(New<CollectionExchangeCommand>(collection, count));
}

void CollectionsHandler::ShowReward(GameResource* resource, int amount) {
    // Without a user interface the reward isn't shown; this method only displays it and gives
    // nothing itself.
    if (userData->uiModel()) userData->resourcesHandler()->ShowResourceCollectWindow(resource, amount);
}

void CollectionsHandler::ShowErrorNotification(const std::string& message) {
    if (auto* ui = userData->uiModel()) ui->ShowErrorNotification(message);
}

void CollectionsHandler::ShowGameNotification(GameNotificationModel* notification) {
    // Before InitNotifications the notice is kept for later. Afterwards it is shown at once, or
    // dropped if there is no user interface.
    if (!canNotify) earlyNotifications.emplace_back(notification);
    else if (auto* ui = userData->uiModel()) ui->ShowGameNotification(notification);
}
