#pragma once
#include <functional>
#include "ui/lists/ItemLoader.h"
#include "ui/lists/PlainLoaders.h"

class ILocationListItemModel;
class VisitButton;

// A location in the popup that offers some.
class LocationListItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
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
    void Init() override {
        if (itemType.empty()) SimpleItemLoader::Init("location-popup-item");
    }
    void DrawLoader() override;
    void SetOnLocationReady(const std::function<void()>& value);
    VIEW(LocationListLoader)
};
