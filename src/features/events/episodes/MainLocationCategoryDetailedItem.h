/*
 * Declares the map view of a category: the painted land, the location items drawn on it from a
 * pool, the paths between them and a passing arrow. Init has to give it the model before anything
 * is drawn.
 */
#pragma once
#include "features/events/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "ui/lists/ItemLoader.h"

class ArrowPointer;
class LocationsMapView;
class MainLocationCategory;
class MapWindowItem;
class PathwayRenderer;

class MainLocationCategoryDetailedItem : public BaseEpisodeCategoryDetailedItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void OnRectChanged() override;
    SceneObject* soughtPlace() const override;

protected:
    void AfterRemovedFromStage() override;

private:
    void DrawLocationItems();
    void RemoveLocationItems();
    void DrawPathItems();
    void OnPathAnimationStart(float seconds);
    void ShowArrow();
    void RemoveArrow(bool animated);

    Ref<LocationsMapView> map;
    Ref<PathwayRenderer> pathwayRenderer;
    Ref<ArrowPointer> arrowPointer;
    Ref<ItemLoader::ItemLoaderPool> itemsPool;
    std::vector<Ref<MapWindowItem>> locationItems;
    /* Both are also in locationItems, and are null between a removal and the next draw or if no
       location fits. */
    Ref<MapWindowItem> homeLocationItem, targetLocationItem;
    Ref<MainLocationCategory> model;
    VIEW(MainLocationCategoryDetailedItem)
};
