/*
 * Shows the wares of the chosen tab as a row of cards and lets a card dragged upwards out of it
 * start a building. A new model supplies the tabs; the active tab's strategy then selects the
 * wares, which are handed to the item loader and drawn. Switching tabs repeats that selection,
 * while a change of resources only redraws the cards already there. Showing and hiding pair the
 * resource subscription with the model's open and close calls, so a model must be set before the
 * panel is shown.
 */
#include "features/wares/WarePanelView.h"
#include "app/IUserData.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/production/CropWarePanelState.h"
#include "features/resources/ResourcesHandler.h"
#include "features/wares/ObjectWareModel.h"
#include "features/wares/WareItems.h"
#include "ui/CategoryLoader.h"
#include "ui/UserInterfaceModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputController.h"
#include "world/input/LocationInputStateHandler.h"

PARTS(WarePanelView, BasePanel, OPTIONAL, categoryLoader, itemLoader, closeButton)

void WarePanelView::OnCreate() {
    BasePanel::OnCreate();
    // categoryLoader alone decides: when the layout brings none, the whole panel is built here in
    // code.
    if (!categoryLoader) {
        node->SetAnchors({0, 0}, {1, 0});
        node->SetPivot({0.5f, 0});
        node->SetSizeDelta({-68, 474});
        node->Add<PlateView>()->plate = Plate::Frame;
        // The frame is 474 high with its pivot on the bottom edge, so at -520 its top lies at -46,
        // below the anchor line.
        showPosition = 20, hidePosition = -520;
        auto* paper = SceneObject::Make("paper", node);
        paper->Fill(18, 18, 18, 110);
        paper->Add<PlateView>()->plate = Plate::Paper;
        itemLoader = Templates::Make<WaresItemLoader>("itemLoader", paper);
        itemLoader->node->Fill(12, 8, 12, 8);
        categoryLoader = Templates::Make<CategoryLoader>("categoryLoader", node);
        categoryLoader->node->SetAnchors({0, 1}, {1, 1});
        categoryLoader->node->SetPivot({0.5f, 1});
        categoryLoader->node->SetSizeDelta({-180, 92});
        categoryLoader->node->SetAnchoredPosition({-46, -16});
        closeButton = Templates::Make<BaseButtonSimple>("closeButton", node);
        closeButton->node->SetAnchors({1, 1}, {1, 1});
        closeButton->node->SetSizeDelta({108, 108});
        closeButton->node->SetAnchoredPosition({-44, -34});
        closeButton->SetPlate(Plate::CloseButton);
        closeButton->SetSymbol("Cross");
    }
    categoryLoader->changeCategorySignal.Add(this, &WarePanelView::OnCategoryChange);
    closeButton->OnButtonClickSignal.Add(this, &WarePanelView::Close);
    itemLoader->Init("ware-item");
    Hide(true);
}

void WarePanelView::Close() { IUserData::current->uiModel()->CloseAllPanels(); }

void WarePanelView::SetModel(PanelModelBase* value) {
    model = As<WarePanelModel>(value);
    // A model of another type leaves the panel without one; the old cards stay, and HideHandler
    // checks for this.
    if (!model) return;
    SetVisible(true);  // below the screen's edge, still: hidden views don't load their pictures
    // The tabs go in first, since the reload asks them which category is active.
    categoryLoader->SetItems(model->categories);
    ReloadLoaderData();
}

WarePanelModel::Wares WarePanelView::GetLoaderData() {
    // Concrete wares bring their own tab to the front, so this comes before the active tab is
    // read. The first of them must have a category.
    if (model->hasConcreteWares()) categoryLoader->SetActiveItem(model->concreteWares().front()->categories().front());
    auto* tab = As<WareCategoryModel>(categoryLoader->GetActiveCategory());
    if (!tab) return {};
    WarePanelModel::Wares wares = model->hasConcreteWares() ? model->GetConcreteWaresByCategory(*tab->wareStrategy())
        : model->hasSpecifiedWares()                        ? model->GetSpecifiedWaresByCategory(*tab->wareStrategy())
                                                            : model->GetWaresByCategory(*tab->wareStrategy());
    // Both selections serve one reload; left in place, they would still narrow the row after the
    // player switches tabs. The early return above keeps them for the next reload.
    model->ClearConcreteWares();
    model->ClearSpecifiedWares();
    return wares;
}

void WarePanelView::ReloadLoaderData() {
    const auto wares = GetLoaderData();
    itemLoader->SetCentered(wares.size() == 1 && std::ranges::any_of(model->categories, &WareCategoryModel::isLocked));
    itemLoader->SetData(wares);
    itemLoader->DrawLoader();
}

void WarePanelView::OnBeginDrag(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    // Goes on only when the drag rises more than it moves sideways: (10, 30) passes, (30, 30)
    // doesn't.
    if (way.y <= std::abs(way.x)) return;
    // Looks under the point of the press, because the pointer may have left the card by now. The
    // first card found settles the matter.
    for (SceneObject* hit : Input::HitAll(event.pressPosition, itemLoader->node)) {
        auto* card = hit->GetAbove<BaseWareItem>();
        if (!card) continue;
        if (!card->canUse()) return card->Refuse();
        card->wareModel->HandleBuild(false, true, LocationInputController::GetCursorIsoPosition());
        auto* crop = As<CropWareModel>(card->wareModel);
        auto* input = IUserData::current->cursorModesController()->inputStateHandler();
        // Crops also switch the map's input to their own state, which takes over the links of the
        // current handler.
        if (crop && input) input->SetState(New<CropWarePanelState>(crop, input->dependenceLinks.get()));
        return;
    }
}

void WarePanelView::OnResourcesChange() { for (auto& item : itemLoader->items()) item->DrawItem(); }

void WarePanelView::ShowHandler() {
    IUserData::current->resourcesHandler()->changeResourcesSignal.Add(this, &WarePanelView::OnResourcesChange);
    model->OnPanelOpen();
}

void WarePanelView::HideHandler() {
    if (!model) return;
    IUserData::current->resourcesHandler()->changeResourcesSignal.Remove(this, &WarePanelView::OnResourcesChange);
    model->OnPanelClose();
}
