/*
 * Declares what the map of episodes and locations is built from: single locations, the painted
 * land or sea behind them, the page that holds both, the tab, and the popup list of locations. The
 * page keeps one background view, a pool and a list of location items, plus separate references to
 * the home and target items. The items get their data through Init and read it from their model
 * when drawn.
 */
#pragma once
#include <algorithm>
#include <functional>
#include "engine/scene/Canvas.h"
#include "features/events/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "features/events/episodes/BaseEpisodeCategoryItem.h"
#include "ui/lists/ItemLoader.h"
#include "ui/lists/PlainLoaders.h"

// These types appear here only inside Ref, so declaring them spares users of the header their
// includes.
class ArrowPointer;
class ILocationListItemModel;
class MainLocationCategory;
class PathwayRenderer;
class RibbonBigTimerView;
class Sequence;
class ShineEffectView;
class UIEffect;
class UserLocationModel;
class VisitButton;

// A location on the map of all locations.
class MapWindowItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    // Overriding one Init hides the other overloads of that name. The using-declaration above
    // keeps them callable on this type.
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    // Passing true draws the place as closed whatever its model says, and then the model is not
    // read.
    void DrawLockedView(bool ignoreModel);
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void SetIconUrl(const std::string& iconUrl) override;
    void StartAnimation();  // its lock flies off
    void AttractAttention() override;
    int id() const;
    bool isUnlocked() const;

    Signal<> animationCompleteSignal;
    // Filled by Init. The id, the lock state, the title and the drawing all read it, so Init has
    // to come first.
    Ref<UserLocationModel> model;

protected:
    void OnMouseClickHandler() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    void DrawActiveView() override;

private:
    void DrawTemporaryState();
    void OnChangeState();

    Ref<ShineEffectView> lightContainer;
    Ref<UIEffect> iconEffect;  // a closed place has no colours
    Ref<ImageLoader> activeStateIcon, lock;
    Ref<RibbonBigTimerView> temporaryView;
    Ref<Sequence> lightAnimation;
    Vec2 lockPosition;
    VIEW(MapWindowItem)
};

// The painted land.
class LocationsMapView : public Graphic {
public:
    // it covers the room
    static float ScaleFor(Vec2 room) { return std::max({0.01f, room.x / Size.x, room.y / Size.y}); }
    void Draw(Painter& painter, const Rect& rect) override;
    // The native size that ScaleFor divides by. A room of 1600 by 1200 gives the larger of 1 and
    // 1.5, so the land becomes 2400 by 1200 and spills over the sides. A room without any size
    // still gets 0.01, never zero.
    static constexpr Vec2 Size{1600, 800};

protected:
    // The step a derived map replaces to paint something else, as EpisodesMapView does.
    virtual void DrawLand(Painter& painter);

    Color shallow = Color::Hex(0x8fdde0), deep = Color::Hex(0x3fa3c6);

private:
    VIEW(LocationsMapView)
};

// The open sea, with an island under each episode.
class EpisodesMapView : public LocationsMapView {
public:
    void ChooseSea(int categoryId);

    std::vector<Vec2> islands;

protected:
    void DrawLand(Painter& painter) override;
    VIEW(EpisodesMapView)
};

class MainLocationCategoryDetailedItem : public BaseEpisodeCategoryDetailedItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void OnRectChanged() override;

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
    Ref<MapWindowItem> homeLocationItem, targetLocationItem;
    Ref<MainLocationCategory> model;
    VIEW(MainLocationCategoryDetailedItem)
};

// The tab that leads home, or to the list of open locations.
class MainLocationCategoryItem : public BaseEpisodeCategoryItem {
public:
    void DrawItem() override;

private:
    VIEW(MainLocationCategoryItem)
};

// A location in the popup that offers some.
class LocationListItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    // Calling an empty std::function throws, so test it or set it before the call.
    std::function<void()> OnLocationReady;

private:
    void HandleItemClick();
    Ref<VisitButton> visitButton;
    Ref<ILocationListItemModel> model;
    VIEW(LocationListItem)
};

// It grows with its first few locations, and scrolls through more.
class LocationListLoader : public ScrollableItemLoader {
public:
    using ScrollableItemLoader::Init;
    void OnCreate() override;
    // The default type is applied only while none is set. A type chosen earlier survives, and this
    // call then does nothing.
    void Init() override {
        if (itemType.empty()) SimpleItemLoader::Init("location-popup-item");
    }
    void DrawLoader() override;
    void SetOnLocationReady(const std::function<void()>& value);
    VIEW(LocationListLoader)
};
