/*
 * Holds a chain of gifts and purchases together with the look of its window. The chain owns its
 * settings by value.
 */
#pragma once
#include <string>
#include <vector>
#include "data/raw/PurchaseChains.h"
#include "engine/core/Object.h"

struct PurchaseChainItemType {
    static constexpr auto GIFT = "gift", PURCHASE = "purchase";
};

class PurchaseChainUIConfig {
public:
    explicit PurchaseChainUIConfig(const RawPurchaseChainUIConfig& raw);

    // URLs are resolved once, at construction; a later change in the library's files doesn't reach
    // them.
    std::string cardGiftBackgroundImageURL, cardPurchaseBackgroundImageURL, pathToCardImageURL;
    std::string windowHeaderTextAlias, windowDescriptionAlias, windowTimerTextAlias;
    std::string finalMessageHeaderAlias, finalMessageDescriptionAlias, finalMessageImageURL;
    std::string quickAccessButtonBackgroundColor, quickAccessButtonImageURL;
};

// Offers and gifts that open one after the other.
class PurchaseChainData : public Object {
public:
    explicit PurchaseChainData(const RawPurchaseChainData& raw);

    const int id;
    const std::string alias;
    // Kept in raw form; PurchaseChainItemType has the strings for their kinds.
    const std::vector<RawPurchaseChainItemData> items;
    const PurchaseChainUIConfig uiConfig;
};
