/*
 * Ties a signed amount to a resource and answers what it costs, whether the player can meet it and
 * what the missing rest would cost. The amount is scaled by a multiplier in GetDelta, and the
 * comparisons, prices and texts build on that result. Stock, purchases and the amount signal
 * belong to the resource, which several costs can share. A cost may lack a resource and is then
 * free; the calls that go straight to the resource need one.
 */
#pragma once
#include "data/economy/CostData.h"
#include "features/economy/resources/GameResource.h"
#include "foundation/IRenderableEnhancedModel.h"

// So many units of one resource: below 0 a price, above 0 a reward.
class CostModel : public Object, public IRenderableItem, public IRenderableEnhancedModel {
public:
    CostModel(GameResource* resource, const CostData& costData) : costData(costData), resource(resource) {}
    // Reads the id from the resource, so unlike the constructor it can't take null.
    static Ref<CostModel> Create(GameResource* resource, int delta) {
        return New<CostModel>(resource, CostData(resource->instanceId(), delta));
    }
    // The copy shares the resource but starts with a multiplier of 1, no costTarget and no
    // listeners.
    Ref<CostModel> Clone() const { return New<CostModel>(resource, costData); }

    // The stored amount, before the multiplier; GetDelta gives the scaled one.
    int delta() const { return costData.delta; }
    void SetDelta(int value);
    float deltaMultiplier() const { return _deltaMultiplier; }
    void SetDeltaMultiplier(float value);
    // Floor rounds towards minus infinity, so prices grow and rewards shrink: at 1.5 a price of -5
    // becomes -8, a reward of 5 becomes 7.
    int GetDelta() const { return static_cast<int>(std::floor(_deltaMultiplier * static_cast<float>(costData.delta))); }
    int GetAbsoluteDelta() const { return std::abs(GetDelta()); }
    // Judged after scaling: at 0.1 a reward of 5 comes to 0 and counts as free, while a price of
    // -5 still comes to -1.
    bool isFree() const { return !resource || GetDelta() == 0; }
    // isFree goes first and keeps a null resource from being used.
    bool isEnough() const { return isFree() || resource->IsEnoughForCost(this); }
    // Negative if there is more than needed: 3 in stock for a price of 5 gives 2, 8 in stock gives
    // -3.
    int GetNotEnoughAmount() const { return GetAbsoluteDelta() - resource->amount(); }
    // The test for enough keeps negative amounts of a met cost from reaching the resource, and
    // covers a missing resource too.
    int GetPurchasePrice() const { return isEnough() ? 0 : resource->GetPurchasePrice(GetNotEnoughAmount()); }
    int GetMaxItemsByCost() const { return resource->GetMaxItemsByCost(this); }
    // Buys just the missing part and passes costTarget along, so set that beforehand. The amount
    // isn't checked here; call it while something is missing.
    void Purchase() { resource->PurchaseResource(GetNotEnoughAmount(), costTarget); }
    void PurchaseWithWindow() { resource->PurchaseCostWithWindow(this); }
    bool canBePurchased() const { return resource->canBePurchased(); }
    bool isProcessing() const { return resource->isProcessing(); }
    int resourceId() const { return resource->instanceId(); }
    const std::string& iconURL() const { return resource->iconUrl(); }
    const std::string& GetName() const { return resource->name(); }
    const std::string& GetNotEnoughText() const { return resource->name(); }
    int GetLevel() const { return resource->staticModel->level; }
    // The value of the whole amount, without its sign: a nominal value of 4 and a delta of -5 give
    // 20.
    int nominalValue() const { return resource->staticModel->nominalValue * GetAbsoluteDelta(); }
    // This and the next three ask the cost data, so they work without a resource.
    bool IsPremium() const { return costData.IsPremiumCost(); }
    bool IsBasic() const { return costData.IsBasicCost(); }
    bool IsEnergy() const { return costData.IsEnergyCost(); }
    bool IsWater() const { return costData.IsWaterCost(); }
    // The signal is the resource's own, so a listener also hears changes caused through other
    // costs of that resource, and must remove itself when it turns to another cost.
    Signal<int>& changeAmountSignal() const { return resource->changeAmountSignal; }
    Signal<>& changeFakeAmountSignal() const { return resource->changeFakeAmountSignal; }

    std::string GetRequirementsWithAbbreviation() const;  // "12.3K/5"
    std::string GetRequirementsWithFullAmount() const;
    std::string GetAbstractDeltaWithAbbreviation() const;
    std::string GetNotEnoughAmountWithAbbreviation() const;
    // that can be bought
    static std::vector<Ref<CostModel>> GetNotEnoughCosts(const std::vector<Ref<CostModel>>& costs);
    static int GetSummaryPrice(const std::vector<Ref<CostModel>>& costs);

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    // Writing the delta here directly raises no signal; SetDelta does.
    CostData costData;
    Ref<GameResource> resource;
    std::string costTarget;  // what it is paid for, a CostTarget
    Signal<> changeDeltaSignal;
    // Carries the new multiplier as an int, not the difference from the old one.
    Signal<int> multiplierChangeSignal;

private:
    float _deltaMultiplier = 1;
};

namespace CostTarget {
// Values for costTarget, which Purchase hands to the resource unchanged.
inline constexpr const char *STORAGE_UPGRADE = "storage_upgrade", *RESETTLE = "resettle", *WARE = "ware",
                            *COLLECTION = "collection", *EVENT_START = "event_start", *EPISODE_START = "episode_start",
                            *EPISODE_PROLONG = "episode_prolong", *OBJECT_BUILDUP = "object_buildup",
                            *OBJECT_UPGRADE = "object_upgrade", *OBJECT_USE = "object_use",
                            *GENERATOR_USE = "generator_use", *STOCK_USE = "stock_use",
                            *ORDERBOARD_ORDER = "orderboard_order", *ORDER_SET_ORDER = "order_set_order",
                            *FARM_PLAN = "farm_plan", *FACTORY_PLAN = "factory_plan",
                            *QUEUE_FACTORY_PLAN = "queue_factory_plan", *QUEUE_FACTORY_SLOT = "queue_factory_slot",
                            *PET_SUPPLY = "pet_supply", *ARTIFACT_EXCHANGE_START = "artifact_exchange_start",
                            *FORTUNE_WHEEL_SPIN = "fortune_wheel_spin", *EXPLORING_START = "exploring_start",
                            *TARGET_EXPLORING_START = "target_exploring_start",
                            *RESOURCE_CONDITION = "resource_condition", *BOOSTER = "booster",
                            *ENERGY_TO_CAPACITY = "energy_to_capacity", *STOCK_DESTROYER = "stock_destroyer",
                            *AREA_BUILDUP = "area_buildup", *AREA_UNLOCK = "area_unlock",
                            *CUSTOM_DECORATION_STATE = "custom_decoration_state",
                            *CUSTOM_DECORATION_LAYER = "custom_decoration_layer",
                            *CHARACTER_UNLOCK = "character_unlock", *APPEARANCE_UNLOCK = "appearance_unlock",
                            *SKIN_UNLOCK = "skin_unlock", *HIRE_PLAN = "hire_plan", *OBJECT_WISH = "object_wish",
                            *RECRUIT_PROLONG = "recruit_prolong";
}
