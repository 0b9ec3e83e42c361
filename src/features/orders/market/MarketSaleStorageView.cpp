/*
 * Lists the goods that the player can sell, with category tabs and a search, and draws the eye to
 * one of them or to all. Each reload asks the window model for the goods of the active tab, sorts
 * them and hands them to the search field, whose findSignal brings the matches to ShowResources
 * and so to the loader. Choices travel the other way, from an item through the loader and this
 * view to the model. Two fields hold what is highlighted, and they are applied again to each item
 * that the loader adds. Init and SetModel have to come before DrawContent.
 */
#include "features/orders/market/MarketSaleStorageView.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/orders/market/MarketSaleSearchField.h"
#include "features/orders/market/MarketSaleWindowModel.h"
#include "ui/controls/Checkboxes.h"

PARTS(MarketSaleStorageLoader, ItemLoader::ScrollableItemLoader)
PARTS(MarketSaleStorageView, UIComponent, _marketSaleStorageLoader, searchField, sortingGroup, allMode, foodMode,
      ingredientsMode, materialsMode, emptyText)

// The list

SelectableStorageItem* MarketSaleStorageLoader::GetItemOf(const GameResource* resource) const {
    auto found = std::ranges::find_if(itemArray(), [resource](auto& item) { return item->HasEqualData(resource); });
    return found == itemArray().end() ? nullptr : As<SelectableStorageItem>(*found);
}

// Compares top and bottom only, since the list is judged by height. In a view from 100 to 400, an
// item at 350 that is 80 high ends at 430 and isn't in full view.
bool MarketSaleStorageLoader::IsInFullView(const GameResource* resource) const {
    SelectableStorageItem* item = GetItemOf(resource);
    if (!item) return false;
    const Rect place = item->node->worldRect(), view = viewport->worldRect();
    return place.y >= view.y && place.y + place.height <= view.y + view.height;
}

// The price is set as an item is added, so a new profit factor reaches only items added after
// SetProfitCoef.
void MarketSaleStorageLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    ScrollableItemLoader::AddedToLoader(item, model);
    As<SelectableStorageItem>(item)->InitPrice(_profitCoef);
}

// The loader repeats its items' signals as its own, so the view subscribes once and needn't know
// which items exist.
void MarketSaleStorageLoader::AddListeners(BaseRenderableItem* item) {
    auto* goods = As<SelectableStorageItem>(item);
    goods->ResourceAndSlotSelectedSignal.Add(this, &MarketSaleStorageLoader::OnSelect);
    goods->ResourceAnimationFinishedSignal.Add(this, &MarketSaleStorageLoader::OnAnimationFinished);
}

// Has to mirror AddListeners: a handler left behind would report a choice twice once the item got
// its listeners again.
void MarketSaleStorageLoader::RemoveListeners(BaseRenderableItem* item) {
    auto* goods = As<SelectableStorageItem>(item);
    goods->ResourceAndSlotSelectedSignal.Remove(this, &MarketSaleStorageLoader::OnSelect);
    goods->ResourceAnimationFinishedSignal.Remove(this, &MarketSaleStorageLoader::OnAnimationFinished);
}

// The panel

void MarketSaleStorageView::Init() {
    UIComponent::Init();
    const std::pair<RadioButton*, std::string> tabs[] = {{allMode, ResourceCategory::ALL},
                                                         {foodMode, ResourceCategory::FOOD},
                                                         {ingredientsMode, ResourceCategory::INGREDIENT},
                                                         {materialsMode, ResourceCategory::MATERIAL}};
    for (auto& [tab, category] : tabs) {
        // The category doubles as the button's id, which lets GetActiveButtonId go straight into
        // GetResourcesToSell.
        tab->checkId = category;
        tab->Init(Translate("storage_category_" + category));
        tab->DeselectWithoutNotify();
        sortingGroup->AddRadioButton(tab);
    }
    // The first tab is chosen before changeSignal is connected, so this choice doesn't start a
    // reload.
    sortingGroup->SetActiveButton(ResourceCategory::ALL);
    sortingGroup->SelectActiveButton();
    sortingGroup->changeSignal.Add(this, &MarketSaleStorageView::ReloadLoaderData);
    emptyText->SetText(Translate("storage-is-empty"));
    searchField->findSignal.Add(this, &MarketSaleStorageView::ShowResources);
    _marketSaleStorageLoader->ResourceAndSlotSelectedSignal.Add(this, &MarketSaleStorageView::OnResourceSelected);
    _marketSaleStorageLoader->ResourceAnimationFinishedSignal.Add(this,
                                                                  &MarketSaleStorageView::OnResourceAnimationFinished);
    // Items that scroll into the list later get the current highlight through this.
    _marketSaleStorageLoader->onAddedToLoaderSignal.Add(this, &MarketSaleStorageView::HighlightItem);
}

void MarketSaleStorageView::SetModel(MarketSaleWindowModel* model) { _model = model; }
void MarketSaleStorageView::AfterAddedToStage() {
    Hear(_marketSaleStorageLoader->refreshSignal, &MarketSaleStorageView::ReloadLoaderData);
    Hear(IUserData::current->resourcesHandler()->changeResourcesSignal, &MarketSaleStorageView::OnResourcesChange);
}

// Forgets the highlight, so that the view doesn't come back with an old one.
void MarketSaleStorageView::AfterRemovedFromStage() { StopResourceAnimation(); }

void MarketSaleStorageView::DrawContent() {
    // Must precede the reload below, because items take their price from the factor as they are
    // added.
    _marketSaleStorageLoader->SetProfitCoef(_model->stall()->ProfitCoef());
    searchField->Init();
    if (_model->ArrowAnimationTarget) {  // the tab that was left open may lack it
        sortingGroup->SetActiveButton(ResourceCategory::ALL);
        sortingGroup->SelectActiveButton();
    }
    ReloadLoaderData();
}

// The last ones come back when the stall doesn't get them.
void MarketSaleStorageView::OnResourcesChange() {
    // Compares the number of kinds, not their amounts, so the list isn't rebuilt at each change.
    // If 8 were listed and the model now returns 7, it reloads; a kind that drops from 9 to 4 and
    // is still returned keeps its place.
    if (_model && _model->GetResourcesToSell(sortingGroup->GetActiveButtonId()).size() != listedCount)
        ReloadLoaderData();
}

void MarketSaleStorageView::ReloadLoaderData() {
    if (!_model) return;
    auto resources = _model->GetResourcesToSell(sortingGroup->GetActiveButtonId());
    // Counted before the list is moved away and before the search narrows it, which is what
    // OnResourcesChange compares with.
    listedCount = resources.size();
    // Largest amounts first; equal ones keep the model's order, so they don't swap places between
    // reloads.
    std::ranges::stable_sort(resources, std::greater(), [](auto& resource) { return resource->amount(); });
    searchField->SetData(std::move(resources));
    searchField->SearchByCurrentQuery();
}

void MarketSaleStorageView::ShowResources(const std::vector<Ref<GameResource>>& resources) {
    // Appears for a search without matches as well as for an empty tab.
    emptyText->SetVisible(resources.empty());
    _marketSaleStorageLoader->Init("selectable-storage-item");
    _marketSaleStorageLoader->SetData(resources);
    _marketSaleStorageLoader->Redraw();
}

void MarketSaleStorageView::OnResourceSelected(GameResource* resource, int slotIndex, SceneObject* view) {
    if (_model) _model->SelectResourceAndSlot(resource, slotIndex, view);
}

// Guiding the eye

void MarketSaleStorageView::HighlightItem(BaseRenderableItem* item) {
    auto* goods = As<SelectableStorageItem>(item);
    // The null test keeps an item without goods from passing as chosen when nothing is
    // highlighted.
    const bool chosen = CurrentHighlightedResource && CurrentHighlightedResource == goods->ResourceData();
    // With all wanted, each item gets the first flag. With one chosen, it alone gets the first
    // flag and the others the second. With neither, both flags are false.
    goods->SetHighlight(isHighlightNeededForAll || chosen, CurrentHighlightedResource && !chosen, false);
}

void MarketSaleStorageView::HighlightItems() {
    for (auto& item : _marketSaleStorageLoader->itemArray()) HighlightItem(item);
}

// A resource with none left is treated like no resource: there is nothing of it to add, so all
// goods are highlighted. Otherwise the marks are set first and the list then moves to the chosen
// one.
void MarketSaleStorageView::ShowSelectedResource(GameResource* resource) {
    isHighlightNeededForAll = !resource || resource->amount() == 0;
    CurrentHighlightedResource = isHighlightNeededForAll ? nullptr : resource;
    HighlightItems();
    if (CurrentHighlightedResource) MoveToHighlightedResource();
}

// Scrolls only if the goods are listed and not yet fully visible. In the other cases the answer
// goes out at once.
void MarketSaleStorageView::MoveToHighlightedResource() {
    auto& listed = _marketSaleStorageLoader->data();
    const auto found =
        std::ranges::find_if(listed, [this](auto& one) { return CurrentHighlightedResource == As<GameResource>(one); });
    if (found == listed.end() || _marketSaleStorageLoader->IsInFullView(CurrentHighlightedResource))
        return OnHighlightedResourceInView();
    // The callback holds the view weakly, as the view may be gone by the time the scroll ends.
    _marketSaleStorageLoader->ShowConcreteItemWithoutRedraw(
        *found,
        [self = Weak(this)] {
            if (self) self->OnHighlightedResourceInView();
        },
        false);
}

// Goods that another tab or the search hides have no item.
void MarketSaleStorageView::OnHighlightedResourceInView() {
    // The highlight may have been stopped while the list was scrolling; then nobody is told.
    if (!CurrentHighlightedResource) return;
    SelectableStorageItem* item = _marketSaleStorageLoader->GetItemOf(CurrentHighlightedResource);
    ShowHighlightedResourceSignal.Invoke(item ? item->gameObject() : nullptr);
}

// The fields are cleared along with the marks, or items added later would be highlighted again.
void MarketSaleStorageView::StopResourceAnimation() {
    CurrentHighlightedResource = nullptr;
    isHighlightNeededForAll = false;
    DeselectResources();
}

// Touches only the items present now and leaves the two highlight fields as they are.
void MarketSaleStorageView::DeselectResources() {
    for (auto& item : _marketSaleStorageLoader->itemArray())
        As<SelectableStorageItem>(item)->SetHighlight(false, false, false);
}

void MarketSaleStorageView::ShowArrowAtResource() {
    if (!_model) return;
    // Taking the target also clears it in the model, so the arrow is shown once for each request.
    if (const auto resource = std::exchange(_model->ArrowAnimationTarget, nullptr))
        _marketSaleStorageLoader->ShowConcreteItem(resource);
}
