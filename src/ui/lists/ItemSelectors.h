#pragma once
#include "ui/lists/ItemLoader.h"
#include "ui/lists/PagedItemLoader.h"

// To take where one item of a list is the chosen one; it is drawn active:
//     selector = New<ItemSelector>(gifts);
//     selector->changeSignal.Add(this, &GiftWindow::ShowChosen);
//     selector->RenderConcreteItem(gift);               // the first one, if the list hasn't got it
// For ItemLoader's lists it is New<ItemLoader::ItemSelector>(skins).

class SimpleItemSelector : public Object {
public:
    explicit SimpleItemSelector(BaseItemLoader* loader) : loader(loader) {}
    BaseRenderableItem* selectedItem() const { return _selectedItem; }
    virtual void RenderConcreteItem(const Object* data) { SelectConcreteItem(data, loader->items()); }
    void SelectConcreteItem(const Object* data, const std::vector<Ref<BaseRenderableItem>>& items);
    // marks the new view of what was chosen
    void AfterShowPage(const Object* data, const std::vector<Ref<BaseRenderableItem>>& items);
    void SelectItem(BaseRenderableItem* item, bool dispatchSignal);
    void Clear();

    Signal<> changeSignal;

protected:
    BaseItemLoader* loader;

private:
    Ref<BaseRenderableItem> _selectedItem;
};

class ItemSelector : public SimpleItemSelector {
public:
    using SimpleItemSelector::SimpleItemSelector;
    void RenderConcreteItem(const Object* data) override;  // turns to its page
    void ScrollToConcreteItem(const Object* data);         // of a ring
    int GetRenderedDataPage(const Object* data) const;     // 0: it isn't there
};

namespace ItemLoader {

// The choice is a model: it stays when its view goes.
class SimpleItemSelector : public Object {
public:
    explicit SimpleItemSelector(SimpleItemLoader* loader) : loader(loader) {}
    IRenderableItem* selectedItem() const { return _selectedItem; }
    virtual void RenderConcreteItem(IRenderableItem* data) { SelectConcreteItem(data, loader->GetItems()); }
    void SelectConcreteItem(IRenderableItem* data);
    void SelectConcreteItem(IRenderableItem* data, const std::vector<Ref<BaseRenderableItem>>& items);
    void AfterShowItem(BaseRenderableItem* item);  // a view was drawn: from AddedToLoader
    void SelectItem(BaseRenderableItem* item, bool dispatchSignal);
    void SelectItem(IRenderableItem* data, bool dispatchSignal);
    void Clear();

    Signal<> changeSignal;

protected:
    SimpleItemLoader* loader;

private:
    Ref<IRenderableItem> _selectedItem;
};

class ItemSelector : public SimpleItemSelector {
public:
    explicit ItemSelector(ScrollableItemLoader* loader);
    void RenderConcreteItem(IRenderableItem* data) override;  // jumps to it
    void ScrollToConcreteItem(IRenderableItem* data);
};
}  // namespace ItemLoader
