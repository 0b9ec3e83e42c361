/*
 * Names three booster kinds and lists them, in the same order, as strings.
 */
#pragma once
#include <string>
#include <vector>

struct BoosterTypes {
    static constexpr auto ENERGETIC = "energetic", FERTILIZER = "fertilizer", STOCK_DESTROYER = "stock_destroyer";
    static inline const std::vector<std::string> BOOSTER_TYPES = {ENERGETIC, FERTILIZER, STOCK_DESTROYER};
};
