/*
 * Shows a single list of locations beside the pressed button, or at the pointer if no button was
 * hit. The service's signals show and hide it, and OnFrame closes it on a press elsewhere. Showing
 * a new list removes the earlier one first, even when the new one turns out empty.
 */
#include "features/hud/LocationPopupController.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/ButtonFace.h"

PARTS(LocationPopupController, UIComponent)

void LocationPopupController::Init(ChangeLocationPopupService* service) {
    service->showLocationListSignal.Add(this, &LocationPopupController::ShowLocationList);
    service->hideLocationListSignal.Add(this, &LocationPopupController::HideLocationList);
}

void LocationPopupController::ShowLocationList(const LocationsListView::Locations& locations,
                                               const std::function<void()>& onCompleteLoadLocation, bool) {
    RemoveLocationsListView();
    if (locations.empty()) return;
    // Tested before the list exists, so that the list itself can't be taken for what was pressed.
    const auto pressed = Input::HitAll(Input::mousePosition);
    auto* button = pressed.empty() ? nullptr : pressed.front()->GetAbove<ButtonFace>();
    auto* list = Templates::Create<LocationsListView>("Prefabs/Controls/Components/Popup/LocationsListView", node);
    locationList = list;
    shownAt = Time::frameCount;
    list->Init();
    list->DrawView(locations);
    list->SetOnCompleteLoadLocation(onCompleteLoadLocation);
    list->closeSignal.Add(this, &LocationPopupController::RemoveLocationsListView);
    // Placing the list beside something needs its final size, so the layout can't wait for its
    // usual turn.
    Layout::Now(list->node);
    // A button may have gone with its hint.
    SceneObject* beside = button ? button->node : SceneObject::Make("pressed", list->node);
    if (!button) beside->SetWorldPosition(Input::mousePosition);
    ScreenSpaceDeterminant::RotateRelativeToScreen(beside, list, Canvas::Of(node), HintDirection::Auto);
}

bool LocationPopupController::isHoveredLocationListView() const {
    LocationsListView* list = locationList;
    return list && !Input::HitAll(Input::mousePosition, list->node).empty();
}

void LocationPopupController::OnFrame() {
    // The press that opened the list may still be reported in that frame: shown in frame 100, it
    // can be closed this way from 101 on.
    if (locationList && Time::frameCount > shownAt && Input::buttonDown) HideLocationList();
}
void LocationPopupController::HideLocationList() {
    if (!isHoveredLocationListView()) RemoveLocationsListView();
}
void LocationPopupController::RemoveLocationsListView() {
    if (LocationsListView* list = locationList) list->node->Destroy();
    locationList = nullptr;
}
