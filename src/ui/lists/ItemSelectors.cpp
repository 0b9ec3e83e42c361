/*
 * Keeps one item of a list chosen and its view drawn active. The outer selectors hold the chosen
 * view, so AfterShowPage has to mark the new one when a page is drawn again; those in ItemLoader
 * hold the model, so the choice outlives its view. In both, SelectConcreteItem falls back to the
 * first item when the data isn't found, and changeSignal tells of a choice but not of mere
 * re-marking.
 */
#include "ui/lists/ItemSelectors.h"

using Items = std::vector<Ref<BaseRenderableItem>>;

static BaseRenderableItem* ViewOf(const Object* data, const Items& items) {
    const auto found = std::ranges::find_if(items, [=](auto& item) { return item->HasEqualData(data); });
    return found == items.end() ? nullptr : found->get();
}

static int IndexOf(const Object* data, const std::vector<Ref<IRenderableItem>>& all) {
    const auto found = std::ranges::find(all, data, [](auto& model) -> const Object* { return ObjectOf(model.get()); });
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

void SimpleItemSelector::SelectConcreteItem(const Object* data, const Items& items) {
    BaseRenderableItem* view = ViewOf(data, items);
    if (view || !items.empty()) SelectItem(view ? view : items.front().get(), true);
}

void SimpleItemSelector::AfterShowPage(const Object* data, const Items& items) {
    if (BaseRenderableItem* view = ViewOf(data, items)) SelectItem(view, false);
}

void SimpleItemSelector::SelectItem(BaseRenderableItem* item, bool dispatchSignal) {
    // Choosing the same view again sends no signal. The item must not be null, which the callers
    // see to.
    if (item == _selectedItem.get()) return;
    if (_selectedItem) _selectedItem->SetActive(false);
    _selectedItem = item;
    item->SetActive(true);
    if (dispatchSignal) changeSignal.Invoke();
}

void SimpleItemSelector::Clear() {
    if (Ref<BaseRenderableItem> before = std::exchange(_selectedItem, nullptr)) before->SetActive(false);
}

int ItemSelector::GetRenderedDataPage(const Object* data) const {
    const int perPage = loader->itemCountPerPage();
    // Pages count from 1 and a missing item gives 0: with 4 to a page, index 5 gives 9 / 4 = 2,
    // and -1 gives 3 / 4 = 0.
    return (IndexOf(data, loader->data()) + perPage) / perPage;
}

void ItemSelector::RenderConcreteItem(const Object* data) {
    loader->ShowPageHandler(GetRenderedDataPage(data), true, false);
    SelectConcreteItem(data, loader->items());
}

void ItemSelector::ScrollToConcreteItem(const Object* data) {
    const int index = IndexOf(data, loader->data());
    if (index < 0) return;
    // In a ring each item starts a page of its own, so the page number is the index plus one.
    loader->ShowPageHandler(index + 1, true, false);
    SelectConcreteItem(data, loader->items());
}

namespace ItemLoader {
void SimpleItemSelector::SelectConcreteItem(IRenderableItem* data) {
    auto& all = loader->data();
    const bool known = data && IndexOf(ObjectOf(data), all) >= 0;
    // An empty list clears the choice, and the signal still goes out.
    SelectItem(known ? data : all.empty() ? nullptr : all.front().get(), true);
}

void SimpleItemSelector::SelectConcreteItem(IRenderableItem* data, const Items& items) {
    BaseRenderableItem* view = data ? ViewOf(ObjectOf(data), items) : nullptr;
    if (view || !items.empty()) SelectItem(view ? view : items.front().get(), true);
}

void SimpleItemSelector::AfterShowItem(BaseRenderableItem* item) {
    // A view made anew for the chosen model is marked without a signal, as the choice itself
    // hasn't changed.
    if (_selectedItem && item->HasEqualData(ObjectOf(_selectedItem.get()))) SelectItem(item, false);
}

void SimpleItemSelector::SelectItem(BaseRenderableItem* item, bool dispatchSignal) {
    // The loop walks a copy, so the loader's array may change while SetActive runs.
    for (auto& other : Items(loader->itemArray()))
        if (other->active()) other->SetActive(false);
    item->SetActive(true);
    // This throws if dataIndex doesn't point into the loader's data.
    _selectedItem = loader->data().at(static_cast<size_t>(item->dataIndex));
    if (dispatchSignal) changeSignal.Invoke();
}

void SimpleItemSelector::SelectItem(IRenderableItem* data, bool dispatchSignal) {
    // Only views whose state differs are touched, and a null model turns off those that are
    // active.
    for (auto& item : Items(loader->itemArray()))
        if (const bool chosen = data && item->HasEqualData(ObjectOf(data)); item->active() != chosen)
            item->SetActive(chosen);
    _selectedItem = data;
    if (dispatchSignal) changeSignal.Invoke();
}

void SimpleItemSelector::Clear() {
    if (!_selectedItem) return;
    for (auto& item : Items(loader->itemArray())) item->SetActive(false);
    _selectedItem = nullptr;
}

// Views come and go as the list scrolls: each new one is looked at.
ItemSelector::ItemSelector(ScrollableItemLoader* loader) : SimpleItemSelector(loader) {
    loader->onAddedToLoaderSignal.Add(this, &ItemSelector::AfterShowItem);
}

void ItemSelector::RenderConcreteItem(IRenderableItem* data) {
    // The choice is made before the list moves, so that AfterShowItem can mark the view when it is
    // drawn.
    SelectConcreteItem(data);
    auto* list = static_cast<ScrollableItemLoader*>(loader);
    if (!list->ShowConcreteItem(data, {}, false, 0)) list->DrawLoader();
}

void ItemSelector::ScrollToConcreteItem(IRenderableItem* data) {
    auto* list = static_cast<ScrollableItemLoader*>(loader);
    list->ScrollToItemAt(data ? IndexOf(ObjectOf(data), list->data()) : -1,
                         [self = Weak<ItemSelector>(this), data = Ref(data)] {
                             if (self) self->SelectConcreteItem(data, self->loader->GetItems());
                         });
}
}  // namespace ItemLoader
