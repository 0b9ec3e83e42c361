/*
 * Gives three resource kinds as string constants, with an array to loop over them, and a small
 * model that carries a category's name, fixed at construction.
 */
#pragma once
#include <string>
#include "engine/Object.h"

// The kinds of resources that the booster window offers.
struct BoosterTypes {
    static constexpr auto ENERGETIC = "energetic", FERTILIZER = "fertilizer", STOCK_DESTROYER = "stock_destroyer";
    static constexpr const char* BOOSTER_TYPES[] = {ENERGETIC, FERTILIZER, STOCK_DESTROYER};
};

class BoosterCategoryModel : public Object {
public:
    explicit BoosterCategoryModel(std::string name) : _name(std::move(name)) {}
    const std::string& name() const { return _name; }

private:
    std::string _name;
};
