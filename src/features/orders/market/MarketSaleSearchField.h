/*
 * A search control over resources; a search counts as started only when there is both data and
 * some text.
 */
#pragma once
#include "features/economy/resources/GameResource.h"
#include "ui/controls/SearchCore.h"

// Finds resources by their names.
class MarketSaleSearchField : public SearchCore<GameResource> {
public:
    void Init() override;
    bool IsSearchStarted() const { return data && !text().empty(); }

protected:
    bool IsContainSearchData(GameResource* resource, const std::string& query) override;
    VIEW(MarketSaleSearchField)
};
