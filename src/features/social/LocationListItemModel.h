/*
 * Declares the list item that joins a location's static data with the neighbour to be visited
 * there.
 */
#pragma once
#include "world/locations/UserLocationModel.h"

class NeighbourModel;

// One of a neighbour's locations, in the list from which a visit begins.
class LocationListItemModel : public Object, public ILocationListItemModel, public TemplatedItem {
public:
    LocationListItemModel(LocationData* staticModel, NeighbourModel* neighbourModel, bool unlocked);

    int id() const;
    std::string iconUrl() const override;
    std::string name() const override;
    bool unlocked() const override { return _unlocked; }
    void HandleChangeLocation(const std::function<void()>& onLocationReady) override {
        ChangeLocation(onLocationReady);
    }
    void ChangeLocation(const std::function<void()>& onLocationReady) override;

    std::string ItemTemplate(const std::string& itemType) override;

private:
    const Ref<LocationData> staticModel;
    // Weak, so a list item doesn't keep a neighbour alive after he has been dropped;
    // ChangeLocation checks for that.
    const Weak<NeighbourModel> neighbourModel;
    // Fixed when the item is made, so a location unlocked later needs a new item.
    const bool _unlocked;
};
