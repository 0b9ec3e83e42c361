/*
 * Draws the strip of neighbour cards and keeps two extras in step with it: the popup with one
 * neighbour's locations and the arrow at the visit target. A redraw runs from DrawPanel through
 * the search field to OnFoundNeighbour, which fills the loader; when the loader has finished,
 * ShowVisitHelper places the arrow. Init wires the controls, SetModel must come before showing,
 * and the model's signals are heard from ShowHandler to HideHandler. Dragging, changing the
 * category or hiding the panel closes the popup and drops the target.
 */
#include "features/social/NeighbourPanelView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/social/LocationListItemModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourList.h"
#include "features/social/NeighbourPanelItems.h"
#include "features/social/NeighbourPanelModel.h"
#include "ui/buttons/NotificationButtons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/lists/ItemLoader.h"

using namespace NeighbourCategoryType;

class NeighbourPanelLoader : public ItemLoader::ScrollableItemLoader {
public:
    // Searches the loader's present items and skips those that aren't neighbour cards. The result
    // is null when the neighbour has no card at the moment, so callers must check it.
    NeighbourPanelItem* FindCard(const NeighbourModel* neighbour) const {
        for (auto& item : itemArray())
            if (auto* card = As<NeighbourPanelItem>(item); card && card->neighbour.get() == neighbour) return card;
        return nullptr;
    }

    Signal<> onDragStart;

protected:
    void DragStartHandler() override {
        ScrollableItemLoader::DragStartHandler();
        onDragStart.Invoke();
    }
    VIEW(NeighbourPanelLoader)
};
PARTS(NeighbourPanelLoader, ItemLoader::ScrollableItemLoader)

PARTS(NeighbourPanelView, BasePanel, neighboursLoader, bookBtn, giftsButton, ratingButton, closeButton, searchField,
      sortingGroup, allMode, favouritesMode)
TEMPLATE(NeighbourPanelView, "Prefabs/Panels/NeighbourPanelView")

void NeighbourPanelView::Init() {
    BasePanel::Init();
    arrow = New<ArrowTipPointer>();
    emptySlot = New<EmptySlotModel>();
    // A free place asks for the window with true, the book button below with false.
    emptySlot->clickSignal.Add(this, [this] { model->showNeighbourWindowSignal.Invoke(true); });
    bookBtn->Init();
    bookBtn->onClick().Add(this, [this] { model->DelegateShowNeighbourWindow(); });
    ratingButton->SetLabelText(Translate("ui_window_header_rating"));
    ratingButton->OnButtonClickSignal.Add(this, [this] { model->showRatingWindowSignal.Invoke(); });
    giftsButton->SetLabelText(Translate("ui_window_header_gifts"));
    giftsButton->OnButtonClickSignal.Add(this, [this] { model->showGiftsWindowSignal.Invoke(); });
    closeButton->OnButtonClickSignal.Add(this, [this] { closeSignal.Invoke(); });
    InitSortingButton(allMode, CATEGORY_FRIEND, "ui_category_all");
    InitSortingButton(favouritesMode, CATEGORY_FAVORITE, "ui_category_favorite_neighbour");
    sortingGroup->changeSignal.Add(this, &NeighbourPanelView::OnChangeSortingParams);
    searchField->findSignal.Add(this, &NeighbourPanelView::OnFoundNeighbour);
    neighboursLoader->Init("neighbour-panel-item");
    neighboursLoader->onDragStart.Add(this, &NeighbourPanelView::OnDragStart);
    // The arrow needs a card to point at, so it is placed after a draw is complete and not when
    // the target is set.
    neighboursLoader->completeDrawSignal.Add(this, &NeighbourPanelView::ShowVisitHelper);
    Hide(true);
}

// The button's id is the category's name. That lets OnChangeSortingParams pass the group's active
// id straight to SetCategory, and DrawPanel find the button by the active category.
void NeighbourPanelView::InitSortingButton(RadioButton* button, const std::string& category, const std::string& alias) {
    button->checkId = category;
    button->Init(Translate(alias));
    sortingGroup->AddRadioButton(button);
}

void NeighbourPanelView::SetModel(PanelModelBase* value) {
    model = As<NeighbourPanelModel>(value);
    SetVisible(true);  // below the screen's edge, still: hidden views don't load their pictures
    searchField->Init();
    // Drawn by hand, because the model's change signals aren't connected until ShowHandler.
    DrawPanel();
}

// Listening starts before OnPanelOpen, so a change signalled during that call is heard. Each Add
// here has its Remove in HideHandler; a new signal needs both, or handlers would pile up over
// repeated showings.
void NeighbourPanelView::ShowHandler() {
    model->categoryChangeSignal.Add(this, &NeighbourPanelView::DrawPanel);
    model->neighboursChangeSignal.Add(this, &NeighbourPanelView::DrawPanel);
    model->showLocationsListSignal.Add(this, &NeighbourPanelView::DrawLocationsList);
    model->showConcreteNeighbourSignal.Add(this, &NeighbourPanelView::ShowConcreteNeighbour);
    model->OnPanelOpen();
}

void NeighbourPanelView::HideHandler() {
    // Init hides the panel before SetModel has supplied a model, so there may be nothing to
    // disconnect. The check also covers HideVisitHelper, which uses the model.
    if (!model) return;
    model->categoryChangeSignal.Remove(this, &NeighbourPanelView::DrawPanel);
    model->neighboursChangeSignal.Remove(this, &NeighbourPanelView::DrawPanel);
    model->showLocationsListSignal.Remove(this, &NeighbourPanelView::DrawLocationsList);
    model->showConcreteNeighbourSignal.Remove(this, &NeighbourPanelView::ShowConcreteNeighbour);
    CloseLocationsList();
    HideVisitHelper();
    model->OnPanelClose();
}

// The cards

void NeighbourPanelView::OnChangeSortingParams() {
    CloseLocationsList();
    HideVisitHelper();
    neighboursLoader->ResetScrollPosition();
    // DrawPanel sets the active button itself. Should the group report that as a change,
    // SetCategory sees that the category is already active and returns without a signal, so
    // drawing doesn't run in a circle.
    model->SetCategory(sortingGroup->GetActiveButtonId());
}

// No cards are made here. The search field gets the active category's neighbours and repeats its
// current query on them, so a typed search survives a redraw; the result comes back through
// findSignal.
void NeighbourPanelView::DrawPanel() {
    sortingGroup->SetActiveButton(model->GetActiveCategory()->name());
    sortingGroup->SelectActiveButton();
    bookBtn->SetNotificationNumber(model->GetFollowersCount());
    giftsButton->DisplayNotification(model->giftCount() > 0);
    searchField->SetData(model->GetNeighbours());
    searchField->SearchByCurrentQuery();
}

void NeighbourPanelView::OnFoundNeighbour(const std::vector<Ref<NeighbourModel>>& found) {
    // The popup stays open over a redraw as long as its neighbour is still among those found.
    if (locationsListView && std::ranges::count(found, locationsListView->invokerNeighbourModel) == 0)
        CloseLocationsList();
    // Just the arrow goes; the target is kept, so ShowVisitHelper can put the arrow back once the
    // new cards are drawn.
    arrow->RemoveArrow();
    ItemLoader::AbstractItemLoader::Data cards(found.begin(), found.end());
    // Two found friends get four free places after them. With eight found, max keeps the size at
    // eight and nothing is added or cut. The added entries share one model, and so one click
    // signal.
    cards.resize(std::max(cards.size(), COLS_COUNT), emptySlot);
    neighboursLoader->SetData(std::move(cards));
    neighboursLoader->DrawLoader();
}

void NeighbourPanelView::OnDragStart() {
    CloseLocationsList();
    HideVisitHelper();
}

// A neighbour's locations

void NeighbourPanelView::DrawLocationsList(const NeighbourModel::Locations& locations, NeighbourPanelItem* card) {
    // Must be read before CloseLocationsList resets the pointer. A second tap on the same card
    // then just closes its list.
    const bool wasOpen = locationsListView && locationsListView->invokerNeighbourModel == card->neighbour;
    CloseLocationsList();
    HideVisitHelper();
    // HandleSelect is called where the present state differs from the wanted one. Wanted is true
    // for the tapped neighbour if a gift is possible, and false for the others; when the tap
    // closes the list, it is false for everybody, so the selection is dropped too.
    for (auto& one : card->neighbour->handler->GetFriends())  // whose places are open gets the next present
        if (one->selected != (!wasOpen && one == card->neighbour && one->canBeGiftable())) one->HandleSelect();
    if (wasOpen) return;
    locationsListView = Templates::Create<LocationListNeighbourView>(
        "Prefabs/Controls/Components/Popup/LocationListNeighbourView", node);
    locationsListView->Init();
    locationsListView->SetInvokerNeighbourModel(card->neighbour);
    locationsListView->DrawView({locations.begin(), locations.end()});
    locationsListView->closeSignal.Add(this, &NeighbourPanelView::CloseLocationsList);
    locationsListView->ChangePlayerFavouriteStatus.Add(card->neighbour.get(),
                                                       &NeighbourModel::HandleChangeFavouriteState);
    // The popup has just been filled, and the placing below depends on its size, so the layout
    // can't wait for a later frame.
    Layout::Now(locationsListView->node);
    ScreenSpaceDeterminant::RotateRelativeToScreen(card->node, locationsListView, Canvas::Of(node), HintDirection::Top);
    SceneObject* list = locationsListView->node;  // above the first or last card it may leave the screen
    // The measured offset is taken off the position, so an offset of zero leaves the list where it
    // is.
    list->SetWorldPosition(list->worldPosition() - ScreenSpaceDeterminant::GetTargetBoundsOffsetRelativeToScreen(list));
}

// Can be called at any time: with no popup open it changes nothing. The pointer is reset because
// other methods take non-null to mean that a list is open.
void NeighbourPanelView::CloseLocationsList() {
    if (locationsListView) locationsListView->node->Destroy();
    locationsListView = nullptr;
}

// The arrow at the friend to whom the player is led

void NeighbourPanelView::ShowConcreteNeighbour(NeighbourModel* neighbour) {
    neighboursLoader->ShowConcreteItem(neighbour, {}, false);
}

void NeighbourPanelView::ShowVisitHelper() {
    if (NeighbourPanelItem* card = neighboursLoader->FindCard(model->neighbourVisitTarget))
        arrow->Show(card->node, ArrowTipDirection::BOTTOM, {}, 6, node);
}

// The target has to be forgotten along with the arrow, or the next finished draw would bring the
// arrow back.
void NeighbourPanelView::HideVisitHelper() {
    model->ClearNeighbourVisitTarget();
    arrow->RemoveArrow();
}
