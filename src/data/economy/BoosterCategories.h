#pragma once
// The kinds of resources that the booster window offers.
struct BoosterTypes {
    static constexpr auto ENERGETIC = "energetic", FERTILIZER = "fertilizer", STOCK_DESTROYER = "stock_destroyer";
    static constexpr const char* BOOSTER_TYPES[] = {ENERGETIC, FERTILIZER, STOCK_DESTROYER};
};
