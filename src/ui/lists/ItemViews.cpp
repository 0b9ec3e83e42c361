/*
 * Holds a list's models and wires their views to it. SetData swaps the models, OnFrame drops those
 * that have ended and draws anew, and GetRenderableItem turns one model into a view. Relay and
 * LetGo are a pair: what the first connects the second takes off, so a view's requests reach the
 * list's own signals only in between.
 */
#include "ui/lists/ItemViews.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "ui/lists/WhatEnds.h"

PARTS(ItemViews, UIComponent)

void ItemViews::Init(const std::string& type) {
    itemType = type;
    isInitialized = true;
}

void ItemViews::SetData(Data value) {
    // This hook still sees the old models, AfterDataSet the new ones.
    BeforeDataSet();
    _data = std::move(value);
    _about = AboutAll(_data);
    AfterDataSet();
}

void ItemViews::OnFrame() {
    if (!_about.isOver()) return;
    SetData(WithoutEnded(_data));
    DrawLoader();
}

BaseRenderableItem* ItemViews::GetRenderableItem(const Data& data, int count) {
    IRenderableItem* model = count >= 0 && static_cast<size_t>(count) < data.size()
                                 ? static_cast<IRenderableItem*>(data[static_cast<size_t>(count)])
                                 : nullptr;
    if (!model)
        throw std::invalid_argument(std::string(viewClass().name) +
                                    ". Render item error. Data must implement IRenderableItem");
    return RenderItem(model);
}

void ItemViews::Relay(BaseRenderableItem* item) {
    item->refreshSignal.Add(this, &ItemViews::DispatchRefreshSignal);
    item->refreshItemSignal.Add(this, &ItemViews::DispatchRefreshItemSignal);
    item->closeSignal.Add(this, &ItemViews::DispatchCloseSignal);
}

void ItemViews::LetGo(BaseRenderableItem* item) {
    // The hook runs while the view is still connected and not yet cleared.
    BeforeRemoveFromLoader(item);
    if (item->active()) item->SetActive(false);
    item->refreshSignal.Remove(this, &ItemViews::DispatchRefreshSignal);
    item->refreshItemSignal.Remove(this, &ItemViews::DispatchRefreshItemSignal);
    item->closeSignal.Remove(this, &ItemViews::DispatchCloseSignal);
    item->Clear();
    RemoveListeners(item);
}

void ItemViews::Destroy(BaseRenderableItem* item) {
    LetGo(item);
    item->SetVisible(false);  // it takes no room until it is gone
    item->node->Destroy();
}

void ItemViews::RefreshItems() {
    // A copy is walked, since a refresh may change the array.
    for (auto& item : std::vector(_itemArray))
        if (item) item->Refresh();
}
