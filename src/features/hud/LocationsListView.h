#pragma once
#include "ui/hints/Hints.h"

class ILocationListItemModel;
class LocationListLoader;

// The locations to which a tapped thing leads, as a list beside it with an arrow.
class LocationsListView : public IHintView {
public:
    using Locations = std::vector<Ref<ILocationListItemModel>>;

    void Init() override;
    virtual void DrawView(const Locations& locations);
    virtual void Clear();
    void SetOnCompleteLoadLocation(const std::function<void()>& value);  // of the items that are drawn
    void OnCreate() override;

    Signal<> closeSignal, addPlayerToFavouritesSignal;
    Ref<TextField> caption;  // over a single place of the player's own
    Ref<LocationListLoader> locationLoader;
    Ref<Graphic> background;

private:
    void OnLoaderClose() { closeSignal.Invoke(); }
    VIEW(LocationsListView)
};
