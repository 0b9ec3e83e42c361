#pragma once
#include "app/base/Forward.h"
#include "engine/core/Matrix.h"
#include "engine/core/Task.h"
#include "features/economy/resources/LootModel.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/economy/resources/ResourcesProvider.h"
#include "foundation/Point.h"

class AppliedCostData;
class EnergeticResource;
class FertilizerResource;
class FramelessRewardWindowModel;
class IAction;
class IAnimatedRewardData;
class IConfirmPurchase;
class IConfirmPurchaseResource;
class IPurchaseResource;
class InboxResourceHandler;
class PetModel;
class StorageHandler;
class VipLevelHandler;
class VipLevelModel;
class WindowBaseModel;
struct FramelessRewardContentData;
template<class T>
class ICategoryStrategy;
struct AuthResponse;

// The one owner of the player's resources, and the door to them: what there is, whether it is enough, how it is bought,
// what a reply changed, and how gains reach the player.
class ResourcesHandler : public Object {
public:
    using Costs = Dictionary<std::string, std::vector<Cost>>;  // by reason
    using CostModels = std::vector<Ref<CostModel>>;
    using Loot = std::vector<Ref<LootModel>>;

    explicit ResourcesHandler(IUserData* userData);
    ~ResourcesHandler() override;
    void Init(const AuthResponse& data);

    // What there is
    GameResource* GetResource(int resourceId) const { return resourcesProvider->GetResource(resourceId); }
    const ResourcesProvider::List& GetResources() const { return resourcesProvider->Resources(); }
    ResourcesProvider::List GetResourcesWithTags(const std::vector<int>& tags) const {
        return resourcesProvider->GetResourcesWithTags(tags);
    }
    ResourcesProvider::List GetStoredResourcesByType(const std::string& type) const {
        return resourcesProvider->GetStoredResourcesByType(type);
    }
    StoredObjectResource* GetResourcesByObjectId(int storableObjectId) const {
        return resourcesProvider->GetResourcesByObjectId(storableObjectId);
    }
    ResourcesProvider::List GetResourcesByParams(const ICategoryStrategy<GameResource>& strategy) const {
        return resourcesProvider->GetResourcesByParams(strategy);
    }
    ResourcesProvider::List GetSpecifiedResourcesByParams(const ICategoryStrategy<GameResource>& strategy,
                                                          const std::vector<int>& ids) const {
        return resourcesProvider->GetSpecifiedResourcesByParams(strategy, ids);
    }
    RenewableResource* energyResource() const { return mainResourcesProvider->energy; }
    GameResource* socialEnergyResource() const { return mainResourcesProvider->socialEnergy; }
    GameResource* experienceResource() const { return mainResourcesProvider->experience; }
    GameResource* basicResource() const { return mainResourcesProvider->basic; }
    GameResource* premiumResource() const { return mainResourcesProvider->premium; }
    int GetExperience() const { return experienceResource()->amount(); }
    int GetLevel() const { return mainResourcesProvider->GetLevel(); }
    LevelModel* GetLevelModel() const { return mainResourcesProvider->levelModel; }
    bool CheckLevel(int requiredLevel) const { return GetLevel() >= requiredLevel; }
    Signal<const std::vector<Cost>&>& onLvLChangeSignal() const { return mainResourcesProvider->onLvLChangeSignal(); }
    bool IsCoin(const GameResource* resource) const { return resource == basicResource(); }
    bool IsPremium(const GameResource* resource) const { return resource == premiumResource(); }
    bool IsEnergy(const GameResource* resource) const { return resource == energyResource(); }
    bool IsSocial(const GameResource* resource) const { return resource == mainResourcesProvider->social.get(); }
    bool IsSocialReward(const GameResource* resource) const;  // what a neighbour's help brings
    bool IsSocialEnergy(const GameResource* resource) const { return resource == socialEnergyResource(); }
    TimerController* timerController() const;
    IModifiersHandler* modifiersHandler() const;
    BaseModifierStrategy* GetModifierStrategy(const std::string& type) const;

    void UpdateVipLevel(int level, AppliedCostData* appliedCosts);

    // A reply's blocks. What the player has no model of is skipped.
    void UpdateResourceCosts(const Costs& costs);
    void UpdateResourceArray(const std::vector<Cost>& data);
    void UpdateResourceArray(const std::vector<CommonResourceParam>& data);

    // Costs

    // throws for an unknown resource
    Ref<CostModel> CreateCostModel(const CostData& cost, const std::string& costTarget) const;
    CostModels CreateCostModels(const std::vector<CostData>& costs, const std::string& costTarget) const;
    CostModels CreateMergedCostModel(const std::vector<Cost>& data) const;
    bool CheckCostModels(const CostModels& costs) const;  // enough of all, and none is being bought
    bool CheckCostsAndNotify(const std::vector<CostData>& costs) const;
    bool CheckAvatarUseCosts(IPurchaseResource* model);  // else offers what is missing
    bool CheckSocialUseCosts() const;
    CostModels GetSocialUseRewards() const;  // what every help brings
    const CostModels& GetSocialUseCosts() const { return mainResourcesProvider->GetSocialObjectUseCosts(); }
    const CostModels& GetResettleCosts();
    static std::string GetNotificationTextOfNotEnoughCosts(const CostModels& costs);
    static int GetPremiumAmountFromCosts(const CostModels& costs);

    // Storages

    // else the player is told
    bool CanCollectResource(const GameResource* resource, int amount, bool canOverflow) const;
    bool CanCollectRewards(const CostModels& rewards) const;
    bool CanCollectRewards(const std::vector<CostData>& rewards) const {
        return CanCollectRewards(CreateCostModels(rewards, ""));
    }
    void SellResource(GameResource* resource, int amount);
    void ShowStorageWindow();
    void AddToStorageNotifiers(GameResource* resource);

    // Where a resource comes from, and where it goes. None: nowhere.
    Ref<IAction> GetProductionAction(int resourceId) const;
    Ref<IAction> GetSpendAction(int resourceId, int amount) const;
    Ref<IAction> GetSpendInObjectsAction(int resourceId, int amount, const std::vector<std::string>& objectTypes) const;
    Ref<IAction> FindNearestStockResource(int resourceId, Vec2 targetPosition) const;
    // the nearest first
    std::vector<Ref<ObjectModel>> GetStockResourceObjects(int resourceId, Vec2 targetPosition) const;

    // Premium currency. Each way ends in one of the target's two actions.
    void ConfirmSpendPremiumResource(IConfirmPurchase* target);
    void Purchase(IConfirmPurchase* target, bool checkSpendLimit);
    void OpenPurchaseWindow(IPurchaseResource* model);
    CostModels GetPremiumCostModels(int amount) const { return {mainResourcesProvider->GetPremiumCostModel(amount)}; }
    void ShowShopWindow();
    void ConfirmSpendResource(IConfirmPurchaseResource* target, const CostModels& costs);  // of any kind
    void ConfirmSell(IConfirmPurchase* target, const CostModels& sellCosts);

    // Gains. Loot is credited as it lands.
    void CollectResourceLoot(GameResource* resource, int delta, bool collectWindowRequired);
    Loot CreateLootModels(const std::vector<Cost>& costs) const;
    // one for each resource
    Loot GetLootModelsForLoot(const std::vector<Cost>& costs, bool collectWindowRequired) const;
    static std::vector<Cost> MergeCostsForLoot(const std::vector<Cost>& costs);
    static std::vector<Cost> FilterResourcesForLoot(const Costs& costs);  // of all reasons
    void DropLocationLoot(const std::vector<Cost>& costs, const std::string& position, bool collectWindowRequired,
                          std::optional<Vec2> point = {});
    void DropPetCoinFakeLoot(int amount, const std::string& position, PetModel* pet);
    void DropInterfaceLoot(const Loot& loot) { DispatchDropLootSignal(loot, DropLootPosition::WORLD_CENTER, {}); }
    // credited when the window closes
    Ref<WindowBaseModel> DropWindowLoot(const std::vector<Cost>& costs, const std::string& message = "");
    // its window, or none
    Ref<WindowBaseModel> DropWindowLoot(const std::vector<Cost>& costs, const FramelessRewardContentData& content);
    // An order's rewards: the common ones are announced at that point, the rare and random ones get a window, or none.
    Task<Ref<WindowBaseModel>> ProcessDropOrderLoot(int rareRewardResourceId, Costs positiveCosts,
                                                    Vec2 notificationPosition);
    // of what has been credited
    void ShowFramelessRewardWindow(const std::vector<Cost>& costs, const FramelessRewardContentData& content);
    void ShowInteractiveRewardWindow(IAnimatedRewardData* rewardData, const std::vector<Cost>& costs,
                                     const FramelessRewardContentData& content, bool isModal);
    void ShowVipLevelUpWindow(int level, const std::vector<Cost>& costs);
    Loot HandleExtraRewardLoot(const std::vector<Cost>& costs);
    void ProcessDropLocationLoot(const Costs& costs, const std::string& position, bool collectWindowRequired,
                                 std::optional<Vec2> point);
    void ShowResourceCollectWindow(GameResource* resource, int delta);

    // Levels
    void UpdateLevel(int level, const std::vector<Cost>& costs) { mainResourcesProvider->UpdateLevel(level, costs); }
    ResourcesProvider::List GetUnlockedPlanResources() const;  // that can be made from this level on

    // Using them
    void RemoveEventEntities(int eventId);
    void ShowBoosterWindow();
    bool HasOpenPlaceFor(GameResource* booster) const;  // else the player is told where it is of use
    void UseEnergetic(EnergeticResource* resource, int useAmount);
    void UseFertilizer(FertilizerResource* resource);
    // none: in the middle of the view
    void UseStoredObject(StoredObjectResource* resource, std::optional<Point> iso = {});
    bool IsObjectRestorableOnLocation(int objectId, bool notify) const;
    int GetObjectLocationId(int objectId) const;
    void OnVisitStart() { useFertilizeEnabled = useStorableResourceEnabled = false; }
    void OnVisitEnd() { useFertilizeEnabled = useStorableResourceEnabled = true; }
    void UpdateNeighbourEnergyAmount(int delta) { mainResourcesProvider->visitSocialEnergy->UpdateAmount(delta, true); }
    void ResetNeighbourEnergyAmount() {
        UpdateNeighbourEnergyAmount(-mainResourcesProvider->visitSocialEnergy->amount());
    }

    void SendCommand(AbstractCommand* command);
    void ShowItemNotification(const std::string& message, const Color& color, Vec2 point) const;
    void ShowNotSellableErrorNotification() const;

    CostModels GetCosts(const IConfirmPurchase* target) const;  // all that it takes now

    // What the command costs is gone from the moment when it is sent. Both give the command back.
    static AbstractCommand* Pay(AbstractCommand* command, const CostModels& costs);
    AbstractCommand* PayPremium(AbstractCommand* command, int amount) const;
    void KeepRoom(AbstractCommand* command, const GameResource* resource, int amount) const;  // for what it brings

    Signal<> changeResourcesSignal;  // after each batch of changes
    Signal<> outfitResourceChangeSignal;
    Signal<const Loot&, const std::string&, std::optional<Vec2>> lootAddedSignal;  // to fly; who listens collects it
    Signal<int, const std::string&, PetModel*> petCoinAddedSignal;                 // the same
    const Ref<MainResourcesProvider> mainResourcesProvider = New<MainResourcesProvider>();
    const Ref<ResourcesProvider> resourcesProvider = New<ResourcesProvider>();
    const Ref<StorageHandler> storageHandler;
    const Ref<InboxResourceHandler> inboxHandler;
    Ref<VipLevelHandler> vipLevelHandler;
    bool useFertilizeEnabled = true, useStorableResourceEnabled = true;  // not on a visit

private:
    void InitResources(const AuthResponse& data);
    void InitMainResources();
    void OnLevelChange(const std::vector<Cost>& rewards);
    void ShowAndCollect(FramelessRewardWindowModel* window);
    void OnVipLevelChange(VipLevelModel* level, const std::vector<Cost>& rewards);
    void DispatchDropLootSignal(const Loot& loot, const std::string& position, std::optional<Vec2> point);
    void OnSocialEnergyCapacityChange();
    bool HasPremium(IConfirmPurchase* target);
    void NotifyNotEnough(const std::string& names) const;

    IUserData* userData;
    CostModels resettleCosts;
    Ref<WindowBaseModel> avatarGoalWindow;  // asks for what the avatar's work lacks
};
