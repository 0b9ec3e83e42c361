/*
 * Registers the base of the detailed category views, naming no parts.
 */
#include "features/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "engine/Parts.h"

PARTS(BaseEpisodeCategoryDetailedItem, BaseRenderableItem)
