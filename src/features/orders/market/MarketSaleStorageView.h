#pragma once
#include "features/economy/storage/StorageItems.h"

class MarketSaleSearchField;
class MarketSaleWindowModel;
class RadioButton;
class RadioButtonGroup;

// Goods with the price that the stall gets for them.
class MarketSaleStorageLoader : public ItemLoader::ScrollableItemLoader {
public:
    void SetProfitCoef(float value) { _profitCoef = value; }
    SelectableStorageItem* GetItemOf(const GameResource* resource) const;  // none while it is out of view
    bool IsInFullView(const GameResource* resource) const;

    Signal<> ResourceAnimationFinishedSignal;
    Signal<GameResource*, int, SceneObject*> ResourceAndSlotSelectedSignal;

protected:
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void OnSelect(GameResource* resource, int slotIndex, SceneObject* view) {
        ResourceAndSlotSelectedSignal.Invoke(resource, slotIndex, view);
    }
    void OnAnimationFinished() { ResourceAnimationFinishedSignal.Invoke(); }

    float _profitCoef = 1;
    VIEW(MarketSaleStorageLoader)
};

// What the player can sell, the most plentiful first. All goods wave when any of them will do, or one alone when a slot
// wants more of it.
class MarketSaleStorageView : public UIComponent {
public:
    void Init() override;
    void SetModel(MarketSaleWindowModel* model);
    void DrawContent();
    void ShowSelectedResource(GameResource* resource);  // none: all of them
    void StopResourceAnimation();
    void DeselectResources();
    void ShowArrowAtResource();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Signal<SceneObject*> ShowHighlightedResourceSignal;  // its item is in view

    Ref<MarketSaleStorageLoader> _marketSaleStorageLoader;
    Ref<MarketSaleSearchField> searchField;
    Ref<RadioButtonGroup> sortingGroup;
    Ref<RadioButton> allMode, foodMode, ingredientsMode, materialsMode;
    Ref<TextField> emptyText;

private:
    void OnResourcesChange();
    void ReloadLoaderData();
    void ShowResources(const std::vector<Ref<GameResource>>& resources);
    void MoveToHighlightedResource();
    void OnHighlightedResourceInView();
    void HighlightItem(BaseRenderableItem* item);
    void HighlightItems();
    void OnResourceSelected(GameResource* resource, int slotIndex, SceneObject* view);
    void OnResourceAnimationFinished() { isHighlightNeededForAll = false; }

    size_t listedCount = 0;  // whatever the search hides
    bool isHighlightNeededForAll = false;
    Ref<GameResource> CurrentHighlightedResource;
    Weak<MarketSaleWindowModel> _model;
    VIEW(MarketSaleStorageView)
};
