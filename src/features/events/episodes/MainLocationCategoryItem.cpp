/*
 * Fills the tab's picture and title from its MainLocationCategory on each draw, so both follow
 * what the category returns then.
 */
#include "features/events/episodes/MainLocationCategoryItem.h"
#include "engine/scene/Parts.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "ui/images/ImageLoader.h"

PARTS(MainLocationCategoryItem, BaseEpisodeCategoryItem)

void MainLocationCategoryItem::DrawItem() {
    auto* category = As<MainLocationCategory>(baseModel);
    imageLoader->SetImage(category->GetIconSprite());
    SetTitleText(category->GetTitleText());
}
