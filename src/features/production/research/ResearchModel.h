#pragma once
#include "data/economy/Researches.h"
#include "features/economy/costs/Purchases.h"
#include "features/production/research/IResearchReward.h"
#include "ui/lists/CategoryModel.h"

class IAction;
class IUserData;
class ResearchHandler;
struct RawResearchResponse;

// How far a player is with one research. It can begin once he holds its unlock resource.
class BaseResearchModel : public Object {
public:
    static constexpr auto LOCKED = "locked", UNLOCKED = "unlocked", COMPLETED = "completed";

    BaseResearchModel(ResearchData* staticModel, IUserData* userData);

    int instanceId() const { return staticModel->id; }
    int objectId() const { return staticModel->objectId; }  // the kind of centre that runs it
    const std::string& title() const { return staticModel->title; }
    bool isGold() const { return staticModel->type == ResearchType::GOLD; }
    std::string_view status() const;
    bool isLocked() const { return status() == LOCKED; }
    bool isResearchStarted() const { return stageIndex > 0; }
    int stagesCount() const { return static_cast<int>(staticModel->stages.size()); }
    const RawStageData* stage() const;  // the next one to be worked; none after the last
    int cycleTime() const { return stage() ? stage()->time : 0; }
    int workerCount() const { return stage() ? stage()->worker_count : 0; }
    std::string GetStringCycleTime() const;

    virtual void Update(const RawResearchResponse& record);

    const Ref<ResearchData> staticModel;
    const Ref<GameResource> unlockResource;
    IUserData* const userData;
    int stageIndex = 0;  // how many stages are done
    bool completed = false;
    bool researchInProgress = false;  // its centre holds it
};

// An outfit or a plan that a research unlocks. Wares speak for themselves.
class ResearchRewardModel : public Object, public TemplatedItem, public IResearchReward {
public:
    using Rewards = std::vector<Ref<IRenderableItem>>;
    static Rewards CreateRewards(const RawResearchUnlockedEntities& entities, IUserData* userData);
    std::string ItemTemplate(const std::string& itemType) override { return ResearchTemplate(itemType); }
};

// One of the player's own researches.
class ResearchModel : public BaseResearchModel,
                      public IPurchaseResource,
                      public TemplatedItem,
                      public INotificationCounter {
public:
    ResearchModel(ResearchData* staticModel, IUserData* userData);

    int instanceId() const override { return BaseResearchModel::instanceId(); }
    bool isEnoughResourceToStart() const;
    // it is newly completed; the device remembers that
    bool IsNotificationNeeded() const { return isNotificationNeeded; }
    int GetNotificationCount() const override { return isNotificationNeeded ? 1 : 0; }

    void Update(const RawResearchResponse& record) override;
    void SetIsNotificationNeeded(bool value);
    void RewardHelper(IResearchReward* reward) { reward->ExecuteResearchHelper(userData); }
    void ShowResearchWindow();
    // none: there is neither a centre nor a way to build one
    Ref<IAction> GetShowResearchWindowAction(bool withArrow);

    std::vector<Ref<CostModel>> costs() const override { return ingredients; }
    std::string iconUrl() const override { return staticModel->imageFileUrl; }
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override;
    void OnPurchaseComplete() override { OnPurchaseCompleteSignal.Invoke(); }

    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> OnPurchaseCompleteSignal, notificationChangeSignal;
    const ResearchRewardModel::Rewards rewardModels;
    int groupIndex = 0;

private:
    void UpdateIngredients();
    void UpdateProductions() const;

    const std::string notificationPlayerPrefsKey;
    std::vector<Ref<CostModel>> ingredients;  // of the next stage
    bool isNotificationNeeded;
};

class ResearchGroupModel : public Object, public TemplatedItem {
public:
    ResearchGroupModel(ResearchGroupData* staticModel, std::vector<Ref<ResearchModel>> researchModels)
        : staticModel(staticModel), researchModels(std::move(researchModels)) {}

    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Items/ResearchCenter/ResearchGroupListItem";
    }

    const Ref<ResearchGroupData> staticModel;
    const std::vector<Ref<ResearchModel>> researchModels;  // in the order in which they are shown
};
