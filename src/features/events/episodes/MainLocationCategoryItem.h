#pragma once
#include "features/events/episodes/BaseEpisodeCategoryItem.h"

// The tab that leads home, or to the list of open locations.
class MainLocationCategoryItem : public BaseEpisodeCategoryItem {
public:
    void DrawItem() override;

private:
    VIEW(MainLocationCategoryItem)
};
