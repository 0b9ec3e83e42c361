#pragma once
#include "ui/lists/ItemViews.h"

// To take for a few items that stay in sight: costs, rewards, what a hint shows. The template gives them their places.
class AbstractItemLoader : public ItemViews {
public:
    std::vector<Ref<BaseRenderableItem>> items() const { return _itemArray; }

    using ItemViews::Init;
    void Init(const std::string& itemType) override;
    virtual void RemoveItems();
    void PreventRender();

    Signal<IHintTarget*> selectItem;  // comes from the items
    Ref<SceneObject> content;         // where the views stand; without one, the loader itself

protected:
    virtual void InitItemContainer() {}
    virtual void InitBackground() {}
    virtual void AddedToLoader(BaseRenderableItem*) {}
    SceneObject* holder() const { return content ? static_cast<SceneObject*>(content) : node; }

    Routine renderCoroutine;  // a draw that waits for the next frame

private:
    VIEW(AbstractItemLoader)
};

class SimpleItemLoader : public AbstractItemLoader {
public:
    using AbstractItemLoader::Init;
    void Init(const std::string& itemType) override;
    virtual int totalItemCount() const { return static_cast<int>(_data.size()); }
    void DrawLoader() override { RenderItems(0, 0); }
    virtual void RenderItems(int startIndex, int endIndex);
    void RenderOnNextFrame();
    void DrawLoaderWithCoroutine(std::function<void()> callback);  // one view a frame
    virtual void Clear();
    virtual BaseRenderableItem* GetItem(int itemIndex) { return _itemArray.at(static_cast<size_t>(itemIndex)); }
    virtual float CalculateContainerWidth();
    virtual void OnMouseWheel(float) {}
    void AfterRemovedFromStage() override { Clear(); }

    int startIndex = 0, endIndex = 0, rowsCount = 2, columnCount = 5;
    float itemOffsetX = 0, itemOffsetY = 0;
    bool isCentered = false;
    Ref<BaseRenderableItem> itemPrefab;  // used for every model instead of its own view

protected:
    virtual void Render();
    void RenderItem(int index);
    using AbstractItemLoader::RenderItem;
    virtual BaseRenderableItem* GetItemPrefab(IRenderableItem*) { return itemPrefab; }
    virtual void AfterRenderItemCoroutineComplete() {}
    virtual void AlignItemsContainer() {}
    void RemoveListeners(BaseRenderableItem* item) override;
    void OnPressItem(IHintTarget* hintTarget) { selectItem.Invoke(hintTarget); }

private:
    Task<> DrawOneByOne(std::function<void()> callback);
    Routine drawCoroutine;
    VIEW(SimpleItemLoader)
};
