#pragma once
#include "features/hud/LocationsListView.h"
#include "features/social/UserItems.h"

class CheckboxSimple;
class NeighbourModel;

// A neighbour's card on the panel. A tap offers their locations.
class NeighbourPanelItem : public UserItemBase {
public:
    using UserItemBase::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;

    Ref<NeighbourModel> neighbour;

protected:
    void OnMouseClickHandler() override;

private:
    void OnVisitEnergyChange(int) { DrawItem(); }

    Ref<FadeGroup> stateContainerCanvas;  // pale when there is nothing left to help with
    Ref<SceneObject> favouriteMark;
    VIEW(NeighbourPanelItem)
};

// Room for one more friend.
class EmptySlotModel : public Object, public TemplatedItem {
public:
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Panels/EmptySlotItem"; }

    Signal<> clickSignal;
};

// A neighbour's locations, and the tick that makes them a favourite.
class LocationListNeighbourView : public LocationsListView {
public:
    void OnCreate() override;
    void DrawView(const Locations& locations) override;
    void Clear() override;
    void SetInvokerNeighbourModel(NeighbourModel* value);

    Signal<> ChangePlayerFavouriteStatus;  // the tick was tapped; it changes with the neighbour
    Ref<NeighbourModel> invokerNeighbourModel;

private:
    void StopListening();
    void HandleFavouriteCheckboxState();
    void HandleFavouriteCheckboxClick(const std::string&);

    Ref<HintDelimiter> hintDelimiter;
    Ref<CheckboxSimple> favoriteCheckbox;
    VIEW(LocationListNeighbourView)
};
