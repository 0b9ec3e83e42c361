#pragma once
#include <optional>
#include "engine/core/Signal.h"
#include "features/economy/costs/Purchases.h"
#include "features/events/TimeLimitedEntity.h"
#include "features/production/research/IResearchReward.h"
#include "features/quests/QuestLocker.h"
#include "foundation/Point.h"

class AbstractWareData;
class LevelLimitData;
class RandomSetChoice;
class UserEntityCounter;
class BaseResearchModel;
class WareCategoryModel;

// One entry of the build menu, with what it means to the player now: its price, how many more there may be, and what
// locks it.
class WareModel : public TimeLimitedEntity, public TemplatedItem, public IPurchaseResource, public IResearchReward {
public:
    WareModel(AbstractWareData* staticModel, IUserData* userData);
    ~WareModel() override;

    int libraryId() const;
    const std::vector<std::string>& categories() const;
    int locationId() const;
    bool isSocial() const;
    std::string GetName() const;
    virtual std::string GetDebugInfo() const;
    const std::string& title() const;
    std::string iconUrl() const override;
    const std::string& GetDescription();
    const std::string& GetActionButtonLabel() const;
    std::string purchaseButtonText() const override { return GetActionButtonLabel(); }
    std::string purchaseDescription() const override;
    std::string requiredQuestDescription() const;
    const std::string& GetPlaceMode() const;
    const std::string& GetCursorTextureName() const;
    int GetIndex(const std::string& category) const;
    bool IsBelongToCategory(const std::string& category) const;
    int seasonStageIndex() const;
    bool levelUpDisabled() const;

    // What the player's level gives
    void UpdateDataByLevel(int level);
    LevelLimitData* GetWareDataByLevel(int level, bool canGetNull) const;
    int level() const;                            // from which on this much of it is offered
    virtual int GetBuildLimit() const;            // 0: none
    virtual int GetBuildObjectCount() const = 0;  // how many the player has
    bool isEnabledToBuild() const { return GetBuildLimit() == 0 || GetBuildObjectCount() < GetBuildLimit(); }
    int GetUnlockedLimit() const;  // how many more than at the level before
    bool IsNew() const;

    // What locks it
    bool isEnabledForLevel() const;
    bool isLockedByQuest() const { return questLocker->IsLockedByQuest(); }
    std::optional<QuestLockerData> GetLockedQuest() const { return questLocker->GetQuestLockerData(); }
    bool hasRequiredResearch() const;
    bool isLockedByResearch() const;
    bool isLockedForStoreByResearch() const;  // not even shown yet
    void ShowResearchWindow() const;
    bool isEnabledForVipLevel() const;
    bool IsLockedBySeasonStage() const;
    virtual bool isCanBuildHere() const;
    bool IsEnabledForLocation(int id) const { return locationId() == 0 || locationId() == id; }
    virtual bool IsHidden() const { return false; }
    virtual bool isOffered() const;  // the build menu has it, be it with a lock
    bool canUse() const;             // none of it does, and there may be more

    // Its time: an event, an episode or a season
    int eventId() const override;
    int episodeId() const override;
    int seasonId() const override;
    bool waitsForSeasonLevel() const override { return true; }
    int GetTime() const;  // seconds left

    // Its price
    virtual const std::vector<Ref<CostModel>>& GetBuildCostModels() const;
    std::vector<Ref<CostModel>> costs() const override { return GetBuildCostModels(); }
    void SetBuildCostModels(std::vector<Ref<CostModel>> value);
    const std::vector<Ref<CostModel>>& GetSocialRewards();  // what a present brings in the eyes of the neighbours
    virtual std::vector<Ref<RandomSetChoice>> GetRandomChoices() const;
    void ResetCosts();
    void ClearCostsCache() { ResetCosts(); }
    bool isEnoughResourcesToBuild();
    bool CheckCostsAndConfirm();  // false: it has offered to buy what is missing
    void ShowPurchaseResourceWindow();
    int GetPremiumCostAmount() const;
    void ReportPurchase();  // to the analytics, if it has cost premium currency
    int spinnerMaxCount() const override;
    void OnPurchaseComplete() override;

    // Building it

    // none: in the middle of the view
    virtual void HandleBuild(bool flipped, bool activatedDrag, std::optional<Point> iso);
    virtual void BuildWare(bool /*flipped*/, bool /*activatedDrag*/, std::optional<Point>) {}
    virtual void ShowBuiltObject() {}
    std::string researchTitle() const override { return title(); }
    std::string researchIconUrl() const override { return iconUrl(); }
    void ExecuteResearchHelper(IUserData*) override;
    void NavigateToWarePanel();
    std::vector<Ref<WareCategoryModel>> GetWareCategoryModels() const;  // its own tabs open, the others locked

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string ItemTemplate(const std::string& itemType) override;
    virtual std::string wareItemType() const { return "BaseWareItem"; }
    virtual BaseRenderableItem* RenderWareItem() { return TemplatedItem::Render("ware-item"); }
    virtual BaseRenderableItem* ReRenderWareItem(BaseRenderableItem* item) {
        return TemplatedItem::ReRender("ware-item", item);
    }

    Signal<> buildSignal;  // it is being placed
    const Ref<AbstractWareData> staticModel;
    Ref<LevelLimitData> levelLimitData;
    // where the player wanted it, and how it was turned, until what is missing has been bought
    std::optional<Point> iso;
    bool isFlipped = false;
    IUserData* const userData;
    bool isAllowToDrag = true;  // not while its list is dragged

protected:
    UserEntityCounter* entityCounter() const;
    int playerLevel() const;

private:
    BaseResearchModel* GetLockedResearch() const;  // none: no idea is needed
    const Ref<QuestLocker> questLocker;
    mutable std::vector<Ref<CostModel>> buildCostModels;
    std::vector<Ref<CostModel>> socialRewards;
    mutable LevelLimitData* pricedBy = nullptr;  // an entry of the record; the next one has other prices
    std::string description;
    mutable std::string actionText;
};
