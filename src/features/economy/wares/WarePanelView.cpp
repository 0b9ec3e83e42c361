/*
 * Drives the build menu's sliding panel. SetModel fills purses and tabs, then ReloadLoaderData
 * asks GetLoaderData for the wares of the active tab and hands them to the item loader, which
 * reports each card back to be wired up. The tabs have to be drawn before the wares are fetched,
 * as the active tab decides what is fetched. Showing and hiding switch the cards on and off and
 * tell the model.
 */
#include "features/economy/wares/WarePanelView.h"
#include "app/base/IUserData.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/BaseWareItem.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/WaresItemLoader.h"
#include "features/production/crops/CropWarePanelState.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/lists/CategoryLoader.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"

PARTS(WarePanelView, BasePanel, itemLoader, closeButton, paper, iconContainer, purses, basicPurse, premiumPurse,
      OPTIONAL, categoryLoader, categoryTitle, decoration)
PARTS(WareSocialPanelView, WarePanelView)
TEMPLATE(WarePanelView, "Prefabs/Panels/WarePanelView")
TEMPLATE(WareSocialPanelView, "Prefabs/Panels/WareSocialPanelView")

void WarePanelView::OnCreate() {
    BasePanel::OnCreate();
    showPosition = 20;
    // The two positions lie the panel's height plus 150 apart, so OnLateFrame, which divides by
    // their distance, doesn't divide by zero.
    hidePosition = -node->size().y - 130;  // with its title
    // Tabs are an optional part, so a panel without them has no signal to listen to.
    if (categoryLoader) categoryLoader->changeCategorySignal.Add(this, &WarePanelView::OnCategoryChange);
    closeButton->OnButtonClickSignal.Add(this, &WarePanelView::Close);
    itemLoader->closeSignal.Add(this, &WarePanelView::OnCloseSignal);
    itemLoader->changeLocationSignal.Add(this, &WarePanelView::OnChangeLocation);
    itemLoader->onAddedToLoaderSignal.Add(this, &WarePanelView::AddedToLoaderHandler);
    // Comes last, when both positions are known.
    Hide(true);
}

// The purses stand at the screen's upper edge, clear of the cards' hints, and don't slide with the panel.
void WarePanelView::OnLateFrame() {
    constexpr float edge = 20;
    const float y = node->anchoredPosition().y;
    // Runs from 0 when hidden to 1 when shown. With a height of 300 the panel hides at -430 and
    // shows at 20, so at -205 the purses are half transparent.
    const float share = (y - hidePosition) / (showPosition - hidePosition);
    purses->node->SetActive(share > 0.01f);
    purses->SetAlpha(std::clamp(share, 0.f, 1.f));
    // Subtracting y cancels the panel's own movement. On a canvas 1000 high with a panel of 300,
    // the offset is 660 at y 20 and 1110 at y -430; offset, y and height add up to 980 both times,
    // 20 below the edge.
    purses->node->SetAnchoredPosition({0, Canvas::Of(node)->node->size().y - edge - y - node->size().y});
}

void WarePanelView::Close() { IUserData::current->uiModel()->CloseAllPanels(); }

static void FillPurse(ResourceProgressBar* purse, GameResource* resource) {
    purse->SetVisible(resource);
    // A purse that already shows this resource isn't set up a second time when the panel gets
    // another model.
    if (!resource || purse->resource == resource) return;
    purse->UseResourceBuyButton(false);
    purse->Init(resource);
    purse->SetUseBarFill(false);
}

void WarePanelView::SetModel(PanelModelBase* value) {
    // Becomes null for a model of another kind, and then nothing is drawn.
    model = As<WarePanelModel>(value);
    if (!model) return;
    SetVisible(true);  // below the screen's edge, still: hidden views don't load their pictures
    const auto& money = IUserData::current->resourcesHandler()->mainResourcesProvider;
    FillPurse(basicPurse, money->basic);
    FillPurse(premiumPurse, money->premium);
    itemLoader->Init(GetItemType());
    if (categoryLoader) DrawCategories();
    // Has to be read before ReloadLoaderData, because loading may clear the concrete wares.
    const bool sentHere = model->hasConcreteWares();
    ReloadLoaderData();
    if (!sentHere || itemLoader->data().empty()) return;
    // The Ref keeps the ware alive during the wait, and isShow is tested at the end of it because
    // the panel may have been closed meanwhile.
    auto showHow = [this, ware = Ref(As<WareModel>(itemLoader->data().front()))] {
        if (isShow) itemLoader->SelectItem(ware.get());
    };
    // Waits until the panel has finished sliding in, so the card is selected at its final place.
    Tween::DelayedCall(showHow, toggleDuration + 0.1f)->SetTarget(itemLoader->node);
}

// On a narrow screen the tabs are drawn smaller.
void WarePanelView::DrawCategories() {
    constexpr float tabStep = 138;
    categoryLoader->SetItems(model->categories);
    // Six tabs need 828; on a width of 621 they are scaled to 0.75. Tabs are never enlarged, and
    // counting at least one avoids a division by zero.
    const float needed = tabStep * static_cast<float>(std::max<size_t>(1, model->categories.size()));
    categoryLoader->node->SetScale(std::min(1.f, categoryLoader->node->size().x / needed));
}

WarePanelModel::Wares WarePanelView::GetLoaderData() {
    // Concrete wares choose the tab: the first category of the first ware is made active before
    // the active tab is read below.
    if (model->hasConcreteWares()) {
        const std::vector<std::string>& tabs = model->concreteWares().front()->categories();
        if (!tabs.empty()) categoryLoader->SetActiveItem(tabs.front());
    }
    auto* tab = As<WareCategoryModel>(categoryLoader->GetActiveCategory());
    if (!tab) return {};
    WarePanelModel::Wares wares;
    // Concrete wares go before ware ids, and ids before the whole tab.
    if (model->hasConcreteWares()) wares = model->GetConcreteWaresByCategory(*tab->wareStrategy());
    else if (model->hasSpecifiedWares()) wares = model->GetSpecifiedWaresByCategory(*tab->wareStrategy());
    else wares = model->GetWaresByCategory(*tab->wareStrategy());
    // Called after the wares are fetched, never before. Models that clear their lists here show
    // the whole tab on the next load; the others stay narrowed.
    model->ClearConcreteWares();
    model->ClearSpecifiedWares();
    return wares;
}

WarePanelModel::Wares WareSocialPanelView::GetLoaderData() {
    // The social panel doesn't look at tabs or narrowed lists: it shows all the wares of its first
    // category, or nothing if there is none.
    if (model->categories.empty()) return {};
    return model->GetWaresByCategory(*model->categories.front()->wareStrategy());
}

void WarePanelView::ReloadLoaderData() {
    // Fetched before the tab's title is read, since GetLoaderData may switch the active tab.
    const auto wares = GetLoaderData();
    CategoryModelBase* tab = categoryLoader ? categoryLoader->GetActiveCategory() : nullptr;
    if (categoryTitle) categoryTitle->SetText(tab ? tab->GetButtonName() : "");
    // One card is centred and decorated only if some tab is locked, as when the panel was opened
    // for that ware. A tab that merely happens to hold one ware keeps the usual layout.
    const bool single = wares.size() == 1 && std::ranges::any_of(model->categories, &WareCategoryModel::isLocked);
    if (decoration) decoration->SetActive(single);
    itemLoader->RemoveItems();
    itemLoader->isCentered = single;
    itemLoader->SetData(wares);
    itemLoader->Redraw();
}

void WarePanelView::AddedToLoaderHandler(BaseRenderableItem* item) {
    // Each card added to the loader has to be a BaseWareItem; it gets the shared icon container
    // and the paper as its trigger here.
    auto* ware = As<BaseWareItem>(item);
    ware->SetIconContainer(iconContainer);
    ware->SetupTrigger(paper);
    ware->onTriggerStart.Add(this, &WarePanelView::OnItemDragStart);
    ware->onTriggerEnd.Add(this, &WarePanelView::OnItemDragEnd);
}

// The map's input goes on with the same drag.
void WarePanelView::OnItemDragStart(IRenderableItem* ware) {
    auto* crop = As<CropWareModel>(ware);
    auto* input = IUserData::current->cursorModesController()->inputStateHandler();
    // Only crops hand their drag over to the map, and only while there is an input handler; other
    // wares leave the input state alone.
    if (crop && input) input->SetState(New<CropWarePanelState>(crop, input->dependenceLinks.get()));
}

// It makes way for a drag, and still counts as shown.
void WarePanelView::SlideTo(float position) {
    if (!isShow) return;
    // A slide still running would pull the panel towards its old target.
    Tween::KillAll(node);
    Animate::Move(node, GetShowPosition(position), toggleDuration, Space::Anchored);
}

void WarePanelView::ShowHandler() {
    for (BaseWareItem* item : itemLoader->cards()) item->Enable();
    model->OnPanelOpen();
}

void WarePanelView::HideHandler() {
    // SetModel can leave the panel without a model, and then there is nothing to switch off or
    // report.
    if (!model) return;
    // The selection is dropped while its card is still enabled.
    if (itemLoader->selectedItem) itemLoader->DropSelection();
    for (BaseWareItem* item : itemLoader->cards()) item->Disable();
    model->OnPanelClose();
}
