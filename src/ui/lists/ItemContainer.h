#pragma once
#include <stdexcept>
#include "ui/lists/BaseRenderableItem.h"

// Rows of a few items that change often: the costs on a button, a hint's rewards. The container is a part of the
// window:
//     Ref<ItemContainer> itemContainer;
//     costs = New<RenderableItemLoader<CostItem>>("small-cost-item-white", itemContainer);
//     costs->DrawLoader(models);                        // the same views, with what they show now

class ItemContainer : public UIElementSimple {
public:
    void AddItem(BaseRenderableItem* item);
    BaseRenderableItem* GetCachedItem(int index) const {
        return static_cast<size_t>(index) < cache.size() ? cache[static_cast<size_t>(index)].get() : nullptr;
    }
    void CacheItem(BaseRenderableItem* item) { cache.emplace_back(item); }
    void RemoveCacheItem(BaseRenderableItem* item) {
        std::erase_if(cache, [=](auto& other) { return other == item; });
    }
    void DisableCachedItems(int count);  // if there are more than that

    std::vector<Ref<BaseRenderableItem>> cache;  // in the order of their places

private:
    VIEW(ItemContainer)
};

// Draws new views each time; the former ones stay unless their Clear removes them.
template<class Item = BaseRenderableItem, class Model = IRenderableItem>
class CachlessItemLoader : public Object {
public:
    CachlessItemLoader(std::string itemType, ItemContainer* container)
        : container(container), itemType(std::move(itemType)) {
        if (!container) throw std::invalid_argument("container");
        if (this->itemType.empty()) throw std::invalid_argument("itemType");
    }
    template<class M>
    void DrawLoader(const std::vector<Ref<M>>& models) {
        Draw({models.begin(), models.end()});
    }
    virtual std::vector<Ref<Item>>& GetItems() { return items; }
    void SetVisible(bool value) { container->SetVisible(value); }
    void Clear() {
        for (auto& item : std::exchange(items, {})) {
            if (!item) continue;
            item->Clear();
            if (unsubscribeFromItemEvent) unsubscribeFromItemEvent(item);
        }
    }

    // of each item that is shown, and let go
    std::function<void(Item*)> subscribeForItemEvent, unsubscribeFromItemEvent;

protected:
    virtual void Draw(const std::vector<Ref<Model>>& models) {
        Clear();
        for (size_t i = 0; i < models.size(); ++i) Show(GetItemInstance(models[i], static_cast<int>(i)));
    }
    virtual Item* GetItemInstance(Model* model, int) { return As<Item>(model->Render(itemType)); }
    void Show(Item* item) {
        if (!item) throw std::invalid_argument("a model gives no view for " + itemType);
        container->AddItem(item);
        item->DrawItem();
        item->SetVisible(true);
        if (subscribeForItemEvent) subscribeForItemEvent(item);
        items.emplace_back(item);
    }

    Ref<ItemContainer> container;
    std::string itemType;
    std::vector<Ref<Item>> items;
};

// Keeps its views in the container: the first model takes the first one, and so on.
template<class Item = BaseRenderableItem, class Model = IRenderableItem>
class RenderableItemLoader : public CachlessItemLoader<Item, Model> {
public:
    using CachlessItemLoader<Item, Model>::CachlessItemLoader;

protected:
    void Draw(const std::vector<Ref<Model>>& models) override {
        this->Clear();
        HideCachedItems(static_cast<int>(models.size()));
        for (size_t i = 0; i < models.size(); ++i) {
            Item* item = GetItemInstance(models[i], static_cast<int>(i));
            if (item) item->Init(static_cast<IRenderableItem*>(models[i]));
            this->Show(item);
        }
    }
    Item* GetItemInstance(Model* model, int index) override {
        if (BaseRenderableItem* cached = this->container->GetCachedItem(index); Alive(cached)) return As<Item>(cached);
        Item* item = As<Item>(model->Render(this->itemType));
        if (item) this->container->CacheItem(item);
        return item;
    }
    void HideCachedItems(int count) { this->container->DisableCachedItems(count); }
};
