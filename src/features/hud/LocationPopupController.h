#pragma once
#include "features/hud/LocationsListView.h"
#include "ui/hints/HintServices.h"

// Shows the locations to which a pressed thing leads, beside it.
class LocationPopupController : public UIComponent {
public:
    using UIComponent::Init;
    void Init(ChangeLocationPopupService* service);
    void OnFrame() override;

private:
    void ShowLocationList(const LocationsListView::Locations& locations,
                          const std::function<void()>& onCompleteLoadLocation, bool isAboveClick);
    void HideLocationList();  // unless it is pressed itself
    void RemoveLocationsListView();
    bool isHoveredLocationListView() const;

    Weak<LocationsListView> locationList;
    int shownAt = 0;
    VIEW(LocationPopupController)
};
