#pragma once
#include "features/hud/actions/GoToActions.h"
#include "features/pastimes/collections/CollectionModel.h"
#include "ui/windows/WindowBaseModel.h"

class GameNotificationModel;
class IPurchaseResource;

class CollectionWindowModel : public WindowBaseModel {
public:
    CollectionWindowModel();

    std::vector<Ref<CollectionModel>> collections;
    int concreteCollectionId = 0;  // is brought into view; 0: none
};

// All collections of the player, their window, and the badge of their button.
class CollectionsHandler : public Object {
public:
    using Collections = std::vector<Ref<CollectionModel>>;
    explicit CollectionsHandler(IUserData* userData);

    int NotificationsCount() const { return notificationsCount; }  // whole sets of all that are alive
    Collections GetAliveCollections() const;
    Collections GetCollectionsWithResult(int resourceId) const;

    void Init();
    void InitNotifications();
    void ShowCollectionsWindow(int concreteCollectionId);

    // Those of an event or a season live while it runs.
    void InitEventEntities();
    void RemoveEventEntities() { InitEventEntities(); }
    void AddSeasonEntities(int seasonId);
    void RemoveSeasonEntities();

    // What a collection asks of the rest of the game
    bool CanExchange(const CollectionModel* collection) const;
    std::vector<Ref<CostModel>> CreateCostModels(const std::vector<CostData>& costs) const;
    GameResource* GetResourceById(int id) const;
    void ExchangeCollection(CollectionModel* collection, int count);
    void OpenPurchaseWindow(IPurchaseResource* action);
    void ShowReward(GameResource* resource, int amount);
    void ShowErrorNotification(const std::string& message);
    void ShowGameNotification(GameNotificationModel* notification);

private:
    void UpdateNotificationCount();
    void UpdateTopPanel(bool hasNew);
    void OnResourcesChange();
    void OnShowWindowRequest() { ShowCollectionsWindow(0); }

    IUserData* const userData;
    Collections collections;
    Ref<CollectionWindowModel> collectionsWindowModel;
    int notificationsCount = 0;
    std::vector<Ref<GameNotificationModel>> earlyNotifications;  // from before the display could show them
    bool canNotify = false;
};

class ShowCollectionWindowAction : public HubAction {
public:
    ShowCollectionWindowAction(IUserData* userData, int collectionId)
        : HubAction(userData), collectionId(collectionId) {}
    static Ref<IAction> OverAllWindows(IUserData* userData, int collectionId);  // which close first
    void Execute() override;

private:
    const int collectionId;
};
