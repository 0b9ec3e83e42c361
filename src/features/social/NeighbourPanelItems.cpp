/*
 * Draws the neighbours' cards on the panel, the empty slots beside them, and the list of locations
 * that a card opens. A card listens to its model and redraws when the model's state changes; a
 * click goes back to the model, which has the handler open the list. The location view adds a
 * favourites checkbox that mirrors the model given to SetInvokerNeighbourModel(), so that call
 * must come before the checkbox is used.
 */
#include "features/social/NeighbourPanelItems.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "ui/controls/Checkboxes.h"

// NeighbourPanelItem is registered under two templates, so the friend card and the neighbour card
// share all of this code.
PARTS(NeighbourPanelItem, UserItemBase)
PARTS(LocationListNeighbourView, LocationsListView)
TEMPLATE(NeighbourPanelItem, "Prefabs/Panels/NeighbourPanelItem")
TEMPLATE(NeighbourPanelItem, "Prefabs/Panels/FriendPanelItem")
TEMPLATE(LocationListNeighbourView, "Prefabs/Controls/Components/Popup/LocationListNeighbourView")

static constexpr Vec2 cardSize{196, 236};

void NeighbourPanelItem::OnCreate() {
    node->SetSizeDelta(cardSize);
    content = SceneObject::Make("content", node);
    content->Fill();
    // Portrait, title and favourite mark all lie under content, so one alpha value fades them
    // together.
    stateContainerCanvas = content->Add<FadeGroup>();
    // The insets leave a square portrait: 196 - 32 - 32 = 132 wide and 236 - 78 - 26 = 132 high.
    MakePortrait(content)->Fill(32, 78, 32, 26);

    title = Templates::Make<TextField>("title", content);
    title->node->SetAnchors({0, 0}, {1, 0});
    // Stretched along the bottom edge, from 8 to 70 above it: 62 high, and 196 - 8 = 188 wide.
    title->node->SetOffsets({4, 8}, {-4, 70});
    TextStyle style = theme.Style("heading");
    style.size = 34;
    style.smallest = 24;
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    style.lineHeight = 1.05f;
    title->SetStyle(style);

    favouriteMark = SceneObject::Make("favouriteMark", content);
    favouriteMark->SetAnchors({0, 1}, {0, 1});
    favouriteMark->SetAnchoredPosition({32, -32});
    favouriteMark->SetSizeDelta({44, 42});
    favouriteMark->Add<Picture>()->SetSprite(EmojiSprite("💛"));
    UserItemBase::OnCreate();
}

void NeighbourPanelItem::Init(IRenderableItem* renderedModel) {
    // A card can be given another model, so what belongs to the previous one is cleared first.
    Clear();
    baseModel = renderedModel;
    neighbour = As<NeighbourModel>(renderedModel);
    // The cast picks the overload for users, not this one. The neighbour is set before, because
    // DrawItem() relies on it.
    Init(static_cast<IUser*>(neighbour->user.get()));
    Hear(neighbour->changeStateSignal, &NeighbourPanelItem::DrawItem);
    Hear(neighbour->changeVisitEnergySignal, &NeighbourPanelItem::OnVisitEnergyChange);
}

void NeighbourPanelItem::DrawItem() {
    UserItemBase::DrawItem();
    favouriteMark->SetActive(neighbour->favourite());
    // Faded only when helping is allowed but used up. The amount is also 0 where helping isn't
    // allowed, as with a blocked neighbour, so the first condition keeps those cards at full
    // strength.
    stateContainerCanvas->SetAlpha(neighbour->objectSocialUseEnabled() && neighbour->visitEnergyAmount() < 1 ? 0.5f
                                                                                                             : 1);
    As<PlateView>(background)->SetState(neighbour->isVisitStarted ? PlateState::Chosen : PlateState::Rest);
}

void NeighbourPanelItem::OnMouseClickHandler() {
    UserItemBase::OnMouseClickHandler();
    if (neighbour->blocked()) neighbour->handler->ShowBlockedNeighborNotificationText();
    else neighbour->ShowLocationsList(this);
}

namespace {
class EmptySlotItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        node->SetSizeDelta(cardSize);
        BaseRenderableItem::OnCreate();
    }

    // An empty slot has a single look, so there is no state to read from its model.
    void DrawItem() override { As<PlateView>(background)->SetState(PlateState::Locked); }

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        // The click is passed on through the model, which must be an EmptySlotModel; the slot
        // itself doesn't know what follows.
        As<EmptySlotModel>(baseModel)->clickSignal.Invoke();
    }
    VIEW(EmptySlotItem)
};
PARTS(EmptySlotItem, BaseRenderableItem)
TEMPLATE(EmptySlotItem, "Prefabs/Panels/EmptySlotItem")
}  // namespace

void LocationListNeighbourView::OnCreate() {
    LocationsListView::OnCreate();
    hintDelimiter = Templates::Make<HintDelimiter>("hintDelimiter", node);
    hintDelimiter->DrawLine();
    favoriteCheckbox = Templates::Make<CheckboxSimple>("favoriteCheckbox", node);
    favoriteCheckbox->SetLabel(Translate("ui_checkbox_favorites"));
    favoriteCheckbox->textFieldLabel->SetColor({1, 1, 1, 1});
    favoriteCheckbox->trigger.Add(this, &LocationListNeighbourView::HandleFavouriteCheckboxClick);
}

void LocationListNeighbourView::DrawView(const Locations& locations) {
    LocationsListView::DrawView(locations);
    // The line separates the locations from the checkbox, so with no locations it goes, while the
    // checkbox stays.
    hintDelimiter->SetVisible(!locations.empty());
    favoriteCheckbox->SetVisible(true);
}

void LocationListNeighbourView::Clear() {
    LocationsListView::Clear();
    hintDelimiter->SetVisible(false);
    favoriteCheckbox->SetVisible(false);
    // A cleared view must not go on reacting to the last neighbour's changes.
    StopListening();
}

void LocationListNeighbourView::StopListening() {
    if (!invokerNeighbourModel) return;
    invokerNeighbourModel->changeStateSignal.Remove(this, &LocationListNeighbourView::HandleFavouriteCheckboxState);
}

void LocationListNeighbourView::SetInvokerNeighbourModel(NeighbourModel* value) {
    // Must come before the pointer changes; afterwards the old model could no longer be reached
    // and would keep calling this view.
    StopListening();
    invokerNeighbourModel = value;
    value->changeStateSignal.Add(this, &LocationListNeighbourView::HandleFavouriteCheckboxState);
    // The signal tells only of later changes, so the present state is drawn here.
    HandleFavouriteCheckboxState();
}

void LocationListNeighbourView::HandleFavouriteCheckboxState() {
    favoriteCheckbox->SetSelected(invokerNeighbourModel->favourite());
}

void LocationListNeighbourView::HandleFavouriteCheckboxClick(const std::string&) {
    HandleFavouriteCheckboxState();  // the tick waits for the server
    // Once SetFavourite() changes the model, its changeStateSignal moves the tick through
    // HandleFavouriteCheckboxState(). If the state never changes, the tick stays as it was.
    ChangePlayerFavouriteStatus.Invoke();
}
