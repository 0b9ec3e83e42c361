/*
 * Holds the settings of a market stall as read from its record, together with the definition class
 * that creates them. A fresh attributes object is empty, so Apply has to fill it before the
 * getters can give real answers. Slots and upgrade steps stay private and are reached by index,
 * while the remaining settings are open fields.
 */
#pragma once
#include "data/objects/ObjectAttributes.h"
#include "data/objects/SingleStateObjects.h"
#include "data/raw/TradeObjectAttributes.h"
#include "foundation/Point.h"

// The stall at which the player sells goods to passers-by.

struct MarketSaleCustomerConfig {
    std::vector<RawMarketSaleCustomerData> Customers;
    std::vector<Point> CustomerDespawnPoints;
    int Distance = 0;  // how far from the stall they stroll, in cells
    int MaxCustomers = 0;
    float DelayBetweenCustomersLeave = 0;  // in milliseconds
};

struct MarketSaleSlotData {
    std::vector<CostData> Costs;
    int Index = 0;
};

// Filled by position, and Index and Capacity are both int, so swapping them would still compile
// and mix up the values.
struct MarketSaleSlotUpgradeData {
    int Index = 0, Capacity = 0;
    std::vector<CostData> Costs;
};

class MarketSaleObjectAttributes : public SingleStateAttributes {
public:
    int SlotCount() const { return static_cast<int>(slots.size()); }

    void Apply(const RawObjectAttributes& raw) override;
    int GetSlotCapacity(int upgradeIndex) const;
    std::vector<CostData> GetUpgradeCosts(int upgradeIndex) const;  // of the step after this one
    std::vector<CostData> GetSlotCostData(int index) const;
    // A count of steps, which is the highest index only if they are numbered from 1 without gaps:
    // steps 1, 2 and 3 give 3.
    int GetMaxUpgradeIndex() const { return static_cast<int>(slotUpgrades.size()); }

    std::optional<RawMarketSaleUiConfig> UiConfig;
    Ref<GraphicStateData> BusyState;
    MarketSaleCustomerConfig CustomerConfig;
    std::optional<float> ProfitCoef;
    std::optional<int> SaleCostPercent;
    std::optional<int> SaleCycleTimeMin;  // in seconds

private:
    std::vector<MarketSaleSlotUpgradeData> slotUpgrades;
    std::vector<MarketSaleSlotData> slots;
    int slotDefaultCapacity = 0;
};

class MarketSaleObjectData : public SingleStateObjectData {
public:
    MarketSaleObjectData() : SingleStateObjectData(ObjectType::TYPE_MARKET_SALE) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<MarketSaleObjectAttributes>(); }
};
