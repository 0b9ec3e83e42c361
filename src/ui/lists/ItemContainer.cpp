/*
 * Puts item views under the container's node and hides every cached view when fewer are needed,
 * since drawing shows the used ones again.
 */
#include "ui/lists/ItemContainer.h"
#include "engine/scene/Parts.h"

PARTS(ItemContainer, UIElementSimple)

void ItemContainer::AddItem(BaseRenderableItem* item) {
    if (item->node->parent() != node) item->node->SetParent(node, true);
    item->node->SetScale(1);
}

void ItemContainer::DisableCachedItems(int count) {
    if (static_cast<int>(cache.size()) > count)
        for (auto& item : cache)
            if (item) item->SetVisible(false);
}
