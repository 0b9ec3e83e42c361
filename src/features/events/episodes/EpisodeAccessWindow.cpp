/*
 * Shows the map window: a row of tabs, the main category's own tab beside it, and one detailed
 * view at a time. DrawContent filters the categories, draws the tabs and selects the opening one;
 * a change in the tab selector comes back through OnSelectCategory to ShowDetailedView. Detailed
 * views come from a pool and go back to it when another is shown or the window leaves the stage.
 * The main category isn't picked through the selector, so its view is shown directly.
 */
#include <algorithm>
#include "engine/scene/Parts.h"
#include "features/events/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "foundation/Logger.h"
#include "ui/controls/Arrows.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemSelectors.h"
#include "ui/windows/BaseWindow.h"

namespace {
// The row of tabs; it takes no more of the map than they need.
class EpisodeCategoryLoader : public ItemLoader::ScrollableItemLoader {
public:
    using ItemLoader::ScrollableItemLoader::Init;
    void Init() override {
        Init("episode-category-item");
        // Each Init makes a new selector, so whoever listens to changeSignal has to subscribe
        // after it.
        itemSelector = New<ItemLoader::ItemSelector>(this);
        isCentered = false;
    }
    void DrawTabs(const EpisodeAccessWindowModel::Categories& categories) {
        constexpr float tabStep = 316, edge = 40, arrowWidth = 100;
        const int count = static_cast<int>(categories.size());
        const float room = node->parent()->size().x - node->anchoredPosition().x - edge;
        // With 5 tabs in a room of 1300, 1300 / 316 gives 4, so the row scrolls. Its arrows take
        // 200, the remaining 1100 holds 3 tabs, and the row becomes 3 * 316 + 200 = 1148 wide.
        // With 4 tabs there are no arrows and the width is 1264.
        const bool scrolls = count > std::min(fitItemCount, static_cast<int>(room / tabStep));
        const float arrowsWidth = scrolls ? 2 * arrowWidth : 0;
        const int shown = std::min({count, fitItemCount, static_cast<int>((room - arrowsWidth) / tabStep)});
        node->SetSizeDelta({static_cast<float>(shown) * tabStep + arrowsWidth, node->sizeDelta().y});
        arrows->node->Fill(arrowWidth / 2, 0, arrowWidth / 2, 0);
        if (scrolls) scroll->node->Fill(arrowWidth, 0, arrowWidth, 0);
        else scroll->node->Fill();
        SetData(categories);
        DrawLoader();
        arrows->SetVisible(scrolls);
        scroll->SetDraggable(scrolls);
    }
    // None, if it is the player's own places that are shown.
    void Select(BaseEpisodeCategoryModel* category) {
        // Only a category that has a tab in the row can be selected; for another one, or null, the
        // selection is cleared.
        const bool listed = std::ranges::count(data(), category, [](auto& one) { return one.get(); }) > 0;
        if (listed) itemSelector->RenderConcreteItem(category);
        else itemSelector->Clear();
    }
    BaseEpisodeCategoryModel* selected() const { return As<BaseEpisodeCategoryModel>(itemSelector->selectedItem()); }
    void Clear() override {
        ScrollableItemLoader::Clear();
        // Clear may come before Init has made the selector.
        if (itemSelector) itemSelector->Clear();
    }

    Ref<ItemLoader::ItemSelector> itemSelector;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        item->onClick.Add(this, &EpisodeCategoryLoader::OnItemClick);
    }
    void RemoveListeners(BaseRenderableItem* item) override {
        item->onClick.Remove(this, &EpisodeCategoryLoader::OnItemClick);
    }

private:
    static constexpr int fitItemCount = 6;
    void OnItemClick(BaseRenderableItem* item) { itemSelector->SelectItem(item, true); }
    VIEW(EpisodeCategoryLoader)
};
PARTS(EpisodeCategoryLoader, ItemLoader::ScrollableItemLoader)

// The map of everywhere the player can go.
class EpisodeAccessWindow : public BaseWindow {
public:
    void Init() override {
        // The pool is made once and kept if Init runs again.
        if (!detailedItemPool)
            detailedItemPool = ItemLoader::ItemLoaderPool::Create(BaseEpisodeCategoryModel::DETAILED_ITEM, node, true);
        BaseWindow::Init();
        frame->textField->node->ToFirst();  // a place's popup may reach up to the title
        categoryLoader->Init();
        categoryLoader->itemSelector->changeSignal.Add(this, &EpisodeAccessWindow::OnSelectCategory);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // Disabled categories are heard too: one that loses its last episode is already disabled
        // when it asks for the redraw that removes its tab.
        for (auto& category : access()->categories)
            Hear(category->redrawWindowSignal, &EpisodeAccessWindow::DrawContent);
    }
    void AfterRemovedFromStage() override {
        RemoveDetailedView();
        BaseWindow::AfterRemovedFromStage();
    }
    // An arrow can't find its place while the window is still growing.
    void OnAnimationEnd() override {
        // The flag is reset as it is read, so one request gives one arrow.
        if (!std::exchange(access()->mainCategory->ShowHelper, false)) return;
        // Without a place to point at, the arrow goes to the main category's tab.
        SceneObject* place = detailedCategoryItem ? detailedCategoryItem->soughtPlace() : nullptr;
        PanelArrowPointer::ShowArrowPointerAt(place ? place : mainCategoryItemContainer.get(), 0, 0, 6);
    }

protected:
    void DrawContent() override {
        // A copy, so that filtering leaves the model's own list whole.
        EpisodeAccessWindowModel::Categories enabled = access()->categories;
        std::erase_if(enabled, [](auto& category) { return !category->IsEnabled(); });
        DrawMainCategoryItem();
        categoryLoader->DrawTabs(enabled);
        BaseEpisodeCategoryModel* category = access()->GetOpeningCategory();
        categoryLoader->Select(category);
        if (category == access()->mainCategory.get()) ShowDetailedView(category);
    }

private:
    EpisodeAccessWindowModel* access() const { return static_cast<EpisodeAccessWindowModel*>(model.get()); }

    void DrawMainCategoryItem() {
        // The main tab is built and given its listener once; later draws only refresh it.
        if (!mainCategoryItem) {
            mainCategoryItem = access()->mainCategory->Render("");
            mainCategoryItem->node->SetParent(mainCategoryItemContainer);
            mainCategoryItem->node->Fill();
            mainCategoryItem->onClick.Add(
                this, [this](BaseRenderableItem*) { access()->mainCategory->OnCategoryItemClick(); });
        }
        mainCategoryItem->DrawItem();
    }

    void OnSelectCategory() {
        if (BaseEpisodeCategoryModel* category = categoryLoader->selected()) return ShowDetailedView(category);
        Logger::LogError("[episodes] unable to select category");
    }

    void ShowDetailedView(BaseEpisodeCategoryModel* category) {
        // The main tab looks active only while its own view is shown, so this runs for the other
        // categories too.
        mainCategoryItem->SetActive(category == access()->mainCategory.get());
        // The old view goes back first, which lets the pool hand out the same instance again.
        RemoveDetailedView();
        detailedCategoryItem = As<BaseEpisodeCategoryDetailedItem>(detailedItemPool->GetItemInstance(category));
        // Given before DrawItem, so that whatever is drawn already has a place for its popups.
        detailedCategoryItem->SetPopupContainer(popupContainer);
        detailedCategoryItem->node->SetParent(detailedCategoryItemContainer);
        detailedCategoryItem->node->Fill();
        detailedCategoryItem->DrawItem();
    }

    void RemoveDetailedView() {
        // The field is emptied before the item is cleared and stored, so nothing that runs
        // meanwhile can reach an item on its way to the pool. With nothing shown this does
        // nothing.
        auto shown = std::exchange(detailedCategoryItem, nullptr);
        if (!shown) return;
        shown->Clear();
        detailedItemPool->StoreItemInstance(shown);
    }

    Ref<EpisodeCategoryLoader> categoryLoader;
    Ref<SceneObject> mainCategoryItemContainer, detailedCategoryItemContainer, popupContainer;
    Ref<ItemLoader::ItemLoaderPool> detailedItemPool;
    Ref<BaseRenderableItem> mainCategoryItem;
    Ref<BaseEpisodeCategoryDetailedItem> detailedCategoryItem;
    VIEW(EpisodeAccessWindow)
};
PARTS(EpisodeAccessWindow, BaseWindow, categoryLoader, mainCategoryItemContainer, detailedCategoryItemContainer,
      popupContainer)
WINDOW(EpisodeAccessWindow, "episode_access", "EpisodeAccessWindow")
}  // namespace
