/*
 * Joins a NeighbourPanelModel to the controls that show it: the card loader, the search field, the
 * category buttons and a popup made on demand. Init connects the controls, SetModel brings the
 * data, and the show and hide handlers connect the model's signals and let them go again.
 */
#pragma once
#include "features/social/NeighbourModel.h"
#include "ui/controls/BasePanel.h"

class ArrowTipPointer;
class BaseButtonSimple;
class EmptySlotModel;
class LocationListNeighbourView;
class NeighbourBookButton;
class NeighbourPanelLoader;
class NeighbourPanelModel;
class NeighbourSearchField;
class NotificationButtonWithLabel;
class PanelModelBase;
class RadioButton;
class RadioButtonGroup;

// The player's friends at the foot of the screen: all or the favourites, a search, and the way to the book.
class NeighbourPanelView : public BasePanel {
public:
    static constexpr size_t COLS_COUNT = 6;  // free places make up for missing friends

    using BasePanel::Init;
    void Init() override;
    void SetModel(PanelModelBase* value);  // before each showing

    Signal<> closeSignal;

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    void InitSortingButton(RadioButton* button, const std::string& category, const std::string& alias);
    void OnChangeSortingParams();
    void DrawPanel();
    void OnFoundNeighbour(const std::vector<Ref<NeighbourModel>>& found);
    // Works as a toggle: called for the card whose list is open, it closes that list and opens
    // none.
    void DrawLocationsList(const NeighbourModel::Locations& locations, NeighbourPanelItem* card);
    void CloseLocationsList();
    void OnDragStart();
    void ShowConcreteNeighbour(NeighbourModel* neighbour);
    void ShowVisitHelper();
    void HideVisitHelper();

    Ref<NeighbourPanelLoader> neighboursLoader;
    Ref<NeighbourBookButton> bookBtn;
    Ref<NotificationButtonWithLabel> giftsButton, ratingButton;
    Ref<BaseButtonSimple> closeButton;
    Ref<NeighbourSearchField> searchField;
    Ref<RadioButtonGroup> sortingGroup;
    Ref<RadioButton> allMode, favouritesMode;
    // Null while no popup is open; at most one exists, since the old one is closed before another
    // is made.
    Ref<LocationListNeighbourView> locationsListView;
    Ref<ArrowTipPointer> arrow;
    Ref<EmptySlotModel> emptySlot;
    // Null until the first SetModel. HideHandler allows for that, while ShowHandler and DrawPanel
    // need it set.
    Ref<NeighbourPanelModel> model;
    VIEW(NeighbourPanelView)
};
