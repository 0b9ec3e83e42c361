#include "ui/lists/SimpleItemLoader.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "ui/lists/WhatEnds.h"

PARTS(AbstractItemLoader, UIComponent, OPTIONAL, content)
PARTS(SimpleItemLoader, AbstractItemLoader, rowsCount, columnCount, itemOffsetX, itemOffsetY, isCentered)

void AbstractItemLoader::SetData(Data value) {
    _data = std::move(value);
    _about = AboutAll(_data);
    AfterDataSet();
}

void AbstractItemLoader::OnFrame() {
    if (!_about.isOver()) return;
    SetData(WithoutEnded(_data));
    DrawLoader();
}

void AbstractItemLoader::Init(const std::string& value) {
    UIComponent::Init();
    itemType = value;
    InitBackground();
    InitItemContainer();
}

BaseRenderableItem* AbstractItemLoader::GetRenderableItem(const Data& data, int count) {
    IRenderableItem* model = count >= 0 && static_cast<size_t>(count) < data.size()
                                 ? static_cast<IRenderableItem*>(data[static_cast<size_t>(count)])
                                 : nullptr;
    if (!model)
        throw std::invalid_argument(std::string(viewClass().name) +
                                    ". Render item error. Data must implement IRenderableItem");
    return RenderItem(model);
}

void AbstractItemLoader::PreventRender() {
    renderCoroutine.Stop();
    renderCoroutine = {};
}

void AbstractItemLoader::RemoveItems() {
    PreventRender();
    for (auto& kept : std::exchange(itemArray, {})) {
        BaseRenderableItem* item = kept;
        if (!item) continue;
        BeforeRemoveFromLoader(item);
        item->refreshSignal.Remove(this, &AbstractItemLoader::DispatchRefreshSignal);
        item->refreshItemSignal.Remove(this, &AbstractItemLoader::DispatchRefreshItemSignal);
        item->closeSignal.Remove(this, &AbstractItemLoader::DispatchCloseSignal);
        item->Clear();
        RemoveListeners(item);
        item->SetVisible(false);  // it takes no room until it is gone
        item->node->Destroy();
    }
}

void AbstractItemLoader::RefreshItems() {
    for (auto& item : items())
        if (item) item->Refresh();
}

void SimpleItemLoader::Init(const std::string& itemType) {
    AbstractItemLoader::Init(itemType);
    if (itemType.empty()) throw std::invalid_argument("SimpleItemLoader. Item type must be not null");
}

void SimpleItemLoader::RenderItems(int, int) {
    RemoveItems();
    Render();
}

void SimpleItemLoader::Render() {
    for (int i = 0; i < totalItemCount(); ++i) RenderItem(i);
}

void SimpleItemLoader::RenderOnNextFrame() {
    renderCoroutine = Ticker::CallOnNextFrame(this, [this] { Render(); });
}

void SimpleItemLoader::RenderItem(int index) {
    try {
        BaseRenderableItem* original = _data.empty() ? nullptr : GetItemPrefab(_data[0]);
        BaseRenderableItem* item = original ? Templates::Copy(original) : GetRenderableItem(_data, index);
        if (original) item->Init(_data.at(static_cast<size_t>(index)));
        item->dataIndex = index;
        item->renderIndex = static_cast<int>(itemArray.size());
        item->node->SetParent(holder());
        item->DrawItem();
        item->refreshSignal.Add(this, &AbstractItemLoader::DispatchRefreshSignal);
        item->refreshItemSignal.Add(this, &AbstractItemLoader::DispatchRefreshItemSignal);
        item->closeSignal.Add(this, &AbstractItemLoader::DispatchCloseSignal);
        item->pressedItemSignal.Add(this, &SimpleItemLoader::OnPressItem);
        AddListeners(item);
        itemArray.emplace_back(item);
        AddedToLoader(item);
        AlignItemsContainer();
    } catch (const std::exception& fault) {
        Logger::LogError(fault);
        throw;
    }
}

void SimpleItemLoader::DrawLoaderWithCoroutine(std::function<void()> callback) {
    Clear();
    drawCoroutine = Ticker::Instance()->Start([&] { return DrawOneByOne(std::move(callback)); });
}

Task<> SimpleItemLoader::DrawOneByOne(std::function<void()> callback) {
    while (static_cast<int>(itemArray.size()) < totalItemCount()) {
        RenderItem(static_cast<int>(itemArray.size()));
        co_await EndOfFrame();
    }
    if (callback) callback();
    AfterRenderItemCoroutineComplete();
}

void SimpleItemLoader::Clear() {
    drawCoroutine.Stop();
    drawCoroutine = {};
    RemoveItems();
}

void SimpleItemLoader::RemoveListeners(BaseRenderableItem* item) {
    item->pressedItemSignal.Remove(this, &SimpleItemLoader::OnPressItem);
}

float SimpleItemLoader::CalculateContainerWidth() {
    float width = 0;
    for (auto& item : itemArray) width += (width > 0 ? itemOffsetX : 0) + item->baseWidth();
    return width;
}
