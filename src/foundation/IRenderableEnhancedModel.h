#pragma once
#include <string>

class EnhancedScrollerCellView;

// A model that a recycling list shows.
class IRenderableEnhancedModel {
public:
    virtual EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) = 0;  // the template of its cell
};
