/*
 * Turns the raw record of a market stall into checked attributes and answers questions about its
 * slots and their upgrades. Apply fills the lists once the base class has resolved the common
 * state, and throws when required data is absent. The getters then search those lists by the Index
 * stored in each entry, not by position, and fall back to a default or an empty list when nothing
 * matches.
 */
#include "data/objects/MarketSale.h"
#include "data/graphics/GraphicStates.h"

static MarketSaleCustomerConfig CreateCustomerConfig(const RawMarketSaleCustomerAttributes& raw) {
    MarketSaleCustomerConfig config;
    config.Customers = raw.customers;
    for (auto& point : raw.customer_despawn_points)
        config.CustomerDespawnPoints.push_back({static_cast<float>(point.x), static_cast<float>(point.y)});
    config.Distance = raw.distance;
    config.MaxCustomers = raw.max_customers;
    config.DelayBetweenCustomersLeave = static_cast<float>(raw.delay_between_customers_leave);
    return config;
}

void MarketSaleObjectAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawMarketSaleObjectAttributes&>(raw);
    // GetState needs the dependencies, so they must be set before Apply runs.
    BusyState = GetState(record.state_busy_id);
    UiConfig = record.ui;
    ProfitCoef = record.profit_coef;
    SaleCostPercent = record.sale_cost_percent;
    SaleCycleTimeMin = record.sale_cycle_time_min;

    // Only an absent value fails here; a given 0 is accepted.
    if (!record.slot_default_capacity) throw DataError("Slot default capacity is null");
    slotDefaultCapacity = *record.slot_default_capacity;
    for (auto& step : record.slot_upgrades)
        slotUpgrades.push_back({step.index, step.capacity, CostData::CreateCosts(step.costs)});

    if (!record.customer_config) throw DataError("Customers config data not found");
    CustomerConfig = CreateCustomerConfig(*record.customer_config);

    for (auto& slot : record.slots)
        slots.push_back({CostData::CreatePremiumCosts(slot.costs, "a shelf of the stall"), slot.index});
    if (slots.empty()) throw DataError("At least one new slot cost must be set");
}

int MarketSaleObjectAttributes::GetSlotCapacity(int upgradeIndex) const {
    // With a default of 10 and one step {1, 15}, index 1 gives 15, while 0 and 2 match no step and
    // give 10.
    auto found = std::ranges::find(slotUpgrades, upgradeIndex, &MarketSaleSlotUpgradeData::Index);
    return found == slotUpgrades.end() ? slotDefaultCapacity : found->Capacity;
}

std::vector<CostData> MarketSaleObjectAttributes::GetUpgradeCosts(int upgradeIndex) const {
    // Looks one step ahead: at index 0 it returns the costs of step 1. An empty list can mean that
    // no step follows or that the step has no costs.
    auto found = std::ranges::find(slotUpgrades, upgradeIndex + 1, &MarketSaleSlotUpgradeData::Index);
    return found == slotUpgrades.end() ? std::vector<CostData>() : found->Costs;
}

std::vector<CostData> MarketSaleObjectAttributes::GetSlotCostData(int index) const {
    auto found = std::ranges::find(slots, index, &MarketSaleSlotData::Index);
    return found == slots.end() ? std::vector<CostData>() : found->Costs;
}
