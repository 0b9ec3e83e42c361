/*
 * Limits the query to 20 characters and accepts a resource when its lowercased name contains the
 * query anywhere; null never matches.
 */
#include "features/orders/market/MarketSaleSearchField.h"
#include "engine/scene/Parts.h"

PARTS(MarketSaleSearchField, SearchTextInput)

void MarketSaleSearchField::Init() {
    SearchCore::Init();
    SetMaxLength(20);
    SetPatterns({DEFAULT_PATTERN});
}

bool MarketSaleSearchField::IsContainSearchData(GameResource* resource, const std::string& query) {
    return resource && Letters::Lower(resource->name()).find(HEAD_TAIL_SPACES(query)) != std::string::npos;
}
