/*
 * Shows the locations of a category as items on the painted map, with pathways from home to the
 * unlocked ones. OnCreate builds the map, the scaled content and an item pool; Init stores the
 * model; DrawItem places the items and then joins them. If the model marks its target as just
 * unlocked, that item is first drawn locked, an arrow points at it, and its unlock animation
 * starts on the pathway renderer's signal. Leaving the stage gives the items back to the pool and
 * clears the target in the model.
 */
#include "features/events/episodes/MainLocationCategoryDetailedItem.h"
#include "data/locations/Locations.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/events/episodes/LocationsMapView.h"
#include "features/events/episodes/MapWindowItem.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/controls/Pathway.h"
#include "ui/hints/ArrowPointer.h"
#include "world/locations/UserLocationModel.h"

PARTS(MainLocationCategoryDetailedItem, BaseEpisodeCategoryDetailedItem)
TEMPLATE(MainLocationCategoryDetailedItem, "Prefabs/Items/MainLocationCategoryDetailedItem")

void MainLocationCategoryDetailedItem::OnCreate() {
    node->Fill();
    map = SceneObject::Make("map", node)->Add<LocationsMapView>();
    map->node->Fill();
    background = map;
    content = SceneObject::Make("content", node);
    content->SetSizeDelta(LocationsMapView::Size);
    pathwayRenderer = Templates::Make<PathwayRenderer>("pathwayRenderer", content);
    pathwayRenderer->node->Fill();
    pathwayRenderer->animationStartSignal.Add(this, &MainLocationCategoryDetailedItem::OnPathAnimationStart);
    itemsPool = ItemLoader::ItemLoaderPool::Create("map-window-item", node, true);
    BaseRenderableItem::OnCreate();
    OnRectChanged();
}

void MainLocationCategoryDetailedItem::OnRectChanged() {
    // The same factor that the map paints with, so a place in map units stays on its spot of land
    // at every size. The check covers calls made before OnCreate has made the content.
    if (content) content->SetScale(LocationsMapView::ScaleFor(node->size()));
}

void MainLocationCategoryDetailedItem::Init(IRenderableItem* renderedModel) {
    model = As<MainLocationCategory>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void MainLocationCategoryDetailedItem::DrawItem() {
    OnRectChanged();
    // Items come first: the paths read the list, the home and the target that this call fills in.
    DrawLocationItems();
    DrawPathItems();
}

SceneObject* MainLocationCategoryDetailedItem::soughtPlace() const {
    auto sought = std::ranges::find(locationItems, model->targetLocationId, [](auto& item) { return item->id(); });
    return sought == locationItems.end() ? nullptr : (*sought)->node;
}

void MainLocationCategoryDetailedItem::RemoveLocationItems() {
    for (auto& item : std::exchange(locationItems, {})) {
        item->Clear();
        itemsPool->StoreItemInstance(item);
    }
    homeLocationItem = targetLocationItem = nullptr;
}

void MainLocationCategoryDetailedItem::DrawLocationItems() {
    RemoveLocationItems();
    for (auto& location : model->locations) {
        auto* item = As<MapWindowItem>(itemsPool->GetItemInstance(location.get()));
        item->node->SetParent(content);
        item->node->SetAnchors({0, 1}, {0, 1});
        auto& place = location->staticModel->iconData;
        item->node->SetAnchoredPosition({place.x, -place.y});
        item->DrawItem();
        if (location->isHome()) homeLocationItem = item;
        if (location->id() == model->targetLocationId && model->afterLocationUnlock) {
            targetLocationItem = item;
            // Comes after DrawItem, which draws the lock by the model; the forced look is meant to
            // last until the unlock animation ends.
            item->DrawLockedView(true);
            Ticker::SetTimeout(this, [this] { ShowArrow(); }, 100);
        } else if (location->id() == model->targetLocationId) {
            item->AttractAttention();
        }
        locationItems.emplace_back(item);
    }
}

void MainLocationCategoryDetailedItem::DrawPathItems() {
    pathwayRenderer->Clear();
    for (auto& item : locationItems) {
        if (!homeLocationItem || item == homeLocationItem || !item->isUnlocked()) continue;
        pathwayRenderer->Join(homeLocationItem->node, item->node, item == targetLocationItem);
    }
}

void MainLocationCategoryDetailedItem::OnPathAnimationStart(float seconds) {
    MapWindowItem* item = targetLocationItem;
    // The item itself is captured, as the member may be null again when the delay is over.
    if (item) Tween::DelayedCall([item] { item->StartAnimation(); }, seconds)->SetTarget(item);
}

void MainLocationCategoryDetailedItem::ShowArrow() {
    // The timer may fire after the items have been removed, and then there is nothing to point at.
    if (!targetLocationItem) return;
    arrowPointer = PrefabUtil::GetPrefabInstance<ArrowPointer>(ArrowPointer::PrefabPath, content);
    arrowPointer->node->SetAnchors({0, 1}, {0, 1});
    arrowPointer->node->SetAnchoredPosition(targetLocationItem->node->anchoredPosition() + Vec2{0, 170});
    arrowPointer->Animate(6);
    Ticker::SetTimeout(this, [this] { RemoveArrow(true); }, 3500);
}

void MainLocationCategoryDetailedItem::RemoveArrow(bool animated) {
    // Emptying the member first makes a second call do nothing, as when the timer fires after the
    // view has left the stage.
    auto arrow = std::exchange(arrowPointer, nullptr);
    if (!arrow) return;
    if (animated) Animate::Fade(arrow.get(), 0, 0.5f);
    arrow->node->Destroy(animated ? 0.5f : 0);
}

void MainLocationCategoryDetailedItem::AfterRemovedFromStage() {
    BaseRenderableItem::AfterRemovedFromStage();
    RemoveLocationItems();
    pathwayRenderer->StopAnimation();
    if (model) {
        model->targetLocationId = 0;
        model->afterLocationUnlock = false;
    }
    RemoveArrow(false);
}
