/*
 * Makes a view for each model in _data and keeps the views in _itemArray, in drawing order.
 * RenderItem builds a single view, and the ways to draw differ in timing: RenderItems replaces
 * everything at once, RenderOnNextFrame adds to what is there a frame later, and
 * DrawLoaderWithCoroutine clears first, then adds one view a frame. Clear stops both kinds of
 * waiting draw.
 */
#include "ui/lists/SimpleItemLoader.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"

PARTS(AbstractItemLoader, ItemViews, OPTIONAL, content)
PARTS(SimpleItemLoader, AbstractItemLoader, rowsCount, columnCount, itemOffsetX, itemOffsetY, isCentered)

void AbstractItemLoader::Init(const std::string& type) {
    UIComponent::Init();
    ItemViews::Init(type);
    InitBackground();
    InitItemContainer();
}

void AbstractItemLoader::PreventRender() {
    renderCoroutine.Stop();
    renderCoroutine = {};
}

void AbstractItemLoader::RemoveItems() {
    // A draw still waiting for the next frame would otherwise fill the list again after it was
    // emptied.
    PreventRender();
    for (auto& item : std::exchange(_itemArray, {}))
        if (item) Destroy(item);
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
        // The prefab is chosen by the first model alone and copied for all of them. A copy knows
        // no model yet, hence the Init two lines down.
        BaseRenderableItem* original = _data.empty() ? nullptr : GetItemPrefab(_data[0]);
        BaseRenderableItem* item = original ? Templates::Copy(original) : GetRenderableItem(_data, index);
        if (original) item->Init(_data.at(static_cast<size_t>(index)));
        item->dataIndex = index;
        item->renderIndex = static_cast<int>(_itemArray.size());
        item->node->SetParent(holder());
        item->DrawItem();
        Relay(item);
        item->pressedItemSignal.Add(this, &SimpleItemLoader::OnPressItem);
        AddListeners(item);
        _itemArray.emplace_back(item);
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
    // The number of views is also the progress: with 3 views standing, model 3 comes next. The
    // total is read anew each frame, so models added meanwhile are drawn too.
    while (static_cast<int>(_itemArray.size()) < totalItemCount()) {
        RenderItem(static_cast<int>(_itemArray.size()));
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
    // The offset goes between views, not before the first: three views of 50 with an offset of 10
    // make 170.
    for (auto& item : _itemArray) width += (width > 0 ? itemOffsetX : 0) + item->baseWidth();
    return width;
}
