#pragma once
#include "engine/core/Signal.h"
#include "ui/lists/BaseRenderableItem.h"

// Shows a short list of models as item views. Set the data, then draw.
class AbstractItemLoader : public UIComponent {
public:
    using Data = std::vector<Ref<IRenderableItem>>;

    const Data& data() const { return _data; }
    template<class T>
    void SetData(const std::vector<Ref<T>>& value) {
        SetData(Data(value.begin(), value.end()));
    }
    template<class T>
    void Fill(const std::string& type, const std::vector<Ref<T>>& models) {  // all at once
        if (itemType != type) Init(type);
        SetData(models);
        DrawLoader();
    }
    virtual void SetData(Data value);
    std::vector<Ref<BaseRenderableItem>> items() const { return itemArray; }
    std::vector<Ref<BaseRenderableItem>>& GetItems() { return itemArray; }

    using UIComponent::Init;
    virtual void Init(const std::string& itemType);  // passed to every model
    virtual void DrawLoader() {}
    virtual void RemoveItems();
    void RefreshItems();
    void PreventRender();
    void DispatchRefreshSignal() { refreshSignal.Invoke(); }
    void DispatchRefreshItemSignal(IRenderableItem* model) { refreshItemSignal.Invoke(model); }
    void DispatchCloseSignal() { closeSignal.Invoke(); }
    void OnFrame() override;

    Signal<> closeSignal;  // these four come from the items
    Signal<IRenderableItem*> refreshItemSignal;
    Signal<> refreshSignal;
    Signal<IHintTarget*> selectItem;
    Ref<SceneObject> content;  // where the views stand; without one, the loader itself
    std::string itemType;

protected:
    virtual void InitItemContainer() {}
    virtual void InitBackground() {}
    virtual void AfterDataSet() {}
    virtual void AddedToLoader(BaseRenderableItem*) {}
    virtual void BeforeRemoveFromLoader(BaseRenderableItem*) {}
    virtual void AddListeners(BaseRenderableItem*) {}
    virtual void RemoveListeners(BaseRenderableItem*) {}
    virtual BaseRenderableItem* GetRenderableItem(const Data& data, int count);
    virtual BaseRenderableItem* RenderItem(IRenderableItem* renderable) { return renderable->Render(itemType); }
    SceneObject* holder() const { return content ? static_cast<SceneObject*>(content) : node; }

    Data _data;
    std::vector<Ref<BaseRenderableItem>> itemArray;
    Routine renderCoroutine;  // a draw that waits for the next frame

private:
    About _about;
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
    virtual BaseRenderableItem* GetItem(int itemIndex) { return itemArray.at(static_cast<size_t>(itemIndex)); }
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
