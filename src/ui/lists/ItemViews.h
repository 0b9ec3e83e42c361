#pragma once
#include "engine/core/Signal.h"
#include "ui/lists/BaseRenderableItem.h"

// The root of all lists, never taken by itself: holds the models and their views, drops those that end, and passes on
// what the views ask for.
class ItemViews : public UIComponent {
public:
    using Data = std::vector<Ref<IRenderableItem>>;

    const Data& data() const { return _data; }
    template<class T>
    void SetData(const std::vector<Ref<T>>& value) {
        SetData(Data(value.begin(), value.end()));
    }
    virtual void SetData(Data value);
    // in the order in which they were drawn
    const std::vector<Ref<BaseRenderableItem>>& itemArray() const { return _itemArray; }
    std::vector<Ref<BaseRenderableItem>>& GetItems() { return _itemArray; }
    template<class T>
    void Fill(const std::string& type, const std::vector<Ref<T>>& models) {  // all at once
        if (!isInitialized || itemType != type) Init(type);
        SetData(models);
        DrawLoader();
    }

    using UIComponent::Init;
    virtual void Init(const std::string& type);
    virtual void DrawLoader() {}
    void RefreshItems();
    void OnFrame() override;

    Signal<> closeSignal, refreshSignal;  // a view asks for it
    Signal<IRenderableItem*> refreshItemSignal;
    std::string itemType;  // passed to every model
    bool isInitialized = false;

protected:
    virtual void AddListeners(BaseRenderableItem*) {}
    virtual void RemoveListeners(BaseRenderableItem*) {}
    virtual void BeforeRemoveFromLoader(BaseRenderableItem*) {}
    virtual void BeforeDataSet() {}
    virtual void AfterDataSet() {}
    virtual BaseRenderableItem* GetRenderableItem(const Data& data, int count);
    virtual BaseRenderableItem* RenderItem(IRenderableItem* renderable) { return renderable->Render(itemType); }
    void Relay(BaseRenderableItem* item);  // passes on what it asks for
    void LetGo(BaseRenderableItem* item);  // all that comes before it goes
    void Destroy(BaseRenderableItem* item);

    Data _data;
    std::vector<Ref<BaseRenderableItem>> _itemArray;

private:
    void DispatchRefreshSignal() { refreshSignal.Invoke(); }
    void DispatchRefreshItemSignal(IRenderableItem* model) { refreshItemSignal.Invoke(model); }
    void DispatchCloseSignal() { closeSignal.Invoke(); }
    About _about;
    VIEW(ItemViews)
};
