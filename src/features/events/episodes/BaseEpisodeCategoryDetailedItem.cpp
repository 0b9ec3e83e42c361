/*
 * Binds the item to its base without adding parts.
 */
#include "features/events/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "engine/scene/Parts.h"

PARTS(BaseEpisodeCategoryDetailedItem, BaseRenderableItem)
