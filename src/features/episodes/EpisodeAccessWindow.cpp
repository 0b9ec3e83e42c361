/*
 * Shows the episode categories as a row of tabs, with the main category apart from them and the
 * chosen category's detailed view beside. DrawContent draws the main item and the tabs first and
 * then calls Select, which needs both in place to mark them. A tapped tab reaches Select through
 * changeSignal. Each selection destroys the detailed view and makes another, so at most one
 * exists. While the window is on stage, a category can ask for everything to be drawn again.
 */
#include <algorithm>
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "features/episodes/EpisodesAccessHandler.h"
#include "ui/ArrowPointer.h"
#include "ui/BaseRenderableItem.h"
#include "ui/BaseWindow.h"
#include "ui/lists/PlainLoaders.h"

namespace {
// The row of tabs; it takes no more of the map than they need.
class EpisodeCategoryLoader : public MaskedItemLoader {
public:
    void DrawTabs(const EpisodeAccessWindowModel::Categories& categories) {
        constexpr float tabStep = 216, arrowsWidth = 112;
        maxVisibleCount = fitItemCount;
        // Four categories give 4 * 216 + 112 = 976. Nine are cut to the six that fit, 6 * 216 +
        // 112 = 1408, and the rest are reached by scrolling.
        SetWidth(static_cast<float>(std::min(static_cast<int>(categories.size()), fitItemCount)) * tabStep + arrowsWidth);
        Fill("episode-category-item", categories);
    }
    void MarkSelected(BaseEpisodeCategoryModel* category) {
        // A category that has no tab leaves all tabs unmarked.
        for (auto& item : items()) item->SetActive(As<BaseEpisodeCategoryModel>(item->baseModel) == category);
    }

    Signal<BaseEpisodeCategoryModel*> changeSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &EpisodeCategoryLoader::OnItemClick); }

private:
    static constexpr int fitItemCount = 6;
    void OnItemClick(BaseRenderableItem* item) { changeSignal.Invoke(As<BaseEpisodeCategoryModel>(item->baseModel)); }
    VIEW(EpisodeCategoryLoader)
};
PARTS(EpisodeCategoryLoader, MaskedItemLoader)

// The map of everywhere the player can go.
class EpisodeAccessWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeSignal.Add(this, &EpisodeAccessWindow::Select);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // Joined on entering the stage and undone on leaving it, so that the model's categories do
        // not call a window that is no longer shown.
        for (auto& category : access()->categories) category->redrawWindowSignal.Add(this, &EpisodeAccessWindow::DrawContent);
    }
    void AfterRemovedFromStage() override {
        for (auto& category : access()->categories) category->redrawWindowSignal.Remove(this, &EpisodeAccessWindow::DrawContent);
        RemoveDetailedView();
        BaseWindow::AfterRemovedFromStage();
    }
    // An arrow can't find its place while the window is still growing.
    void OnAnimationEnd() override {
        // Reading the request also clears it, so one request brings the arrow up once.
        if (std::exchange(access()->mainCategory->ShowHelper, false))
            PanelArrowPointer::ShowArrowPointerAt(mainCategoryItemContainer, 0, 0, 6);
    }

protected:
    void DrawContent() override {
        // A copy, because the disabled categories are erased from it and the model must keep its
        // full list.
        EpisodeAccessWindowModel::Categories enabled = access()->categories;
        std::erase_if(enabled, [](auto& category) { return !category->IsEnabled(); });
        DrawMainCategoryItem();
        categoryLoader->DrawTabs(enabled);
        // A redraw returns to the opening category, whatever tab was chosen before.
        Select(access()->GetOpeningCategory());
    }

private:
    // The cast is unchecked: this window must be given an EpisodeAccessWindowModel.
    EpisodeAccessWindowModel* access() const { return static_cast<EpisodeAccessWindowModel*>(model.get()); }

    void DrawMainCategoryItem() {
        // Made once and kept through later redraws, which also keeps the click handler from being
        // added twice.
        if (!mainCategoryItem) {
            mainCategoryItem = access()->mainCategory->Render("");
            mainCategoryItem->node->SetParent(mainCategoryItemContainer);
            mainCategoryItem->node->Fill();
            mainCategoryItem->onClick.Add(this, [this](BaseRenderableItem*) {
                // The click goes to the model and does not select anything here directly.
                access()->mainCategory->OnCategoryItemClick();
            });
        }
        mainCategoryItem->DrawItem();
    }

    void Select(BaseEpisodeCategoryModel* category) {
        categoryLoader->MarkSelected(category);
        mainCategoryItem->SetActive(category == access()->mainCategory.get());
        // Choosing the category that is already shown rebuilds its view too.
        RemoveDetailedView();
        BaseRenderableItem* made = category->Render(BaseEpisodeCategoryModel::DETAILED_ITEM);
        detailedCategoryItem = As<BaseEpisodeCategoryDetailedItem>(made);
        // The container, parent and size are set before DrawItem, because the detailed view may
        // scale its content by the size of its node while drawing.
        detailedCategoryItem->SetPopupContainer(popupContainer);
        detailedCategoryItem->node->SetParent(detailedCategoryItemContainer);
        detailedCategoryItem->node->Fill();
        detailedCategoryItem->DrawItem();
    }

    void RemoveDetailedView() {
        // The member is emptied before the node is destroyed, and a call with nothing shown does
        // nothing.
        if (auto shown = std::exchange(detailedCategoryItem, nullptr)) shown->node->Destroy();
    }

    Ref<EpisodeCategoryLoader> categoryLoader;
    Ref<SceneObject> mainCategoryItemContainer, detailedCategoryItemContainer, popupContainer;
    Ref<BaseRenderableItem> mainCategoryItem;
    Ref<BaseEpisodeCategoryDetailedItem> detailedCategoryItem;
    VIEW(EpisodeAccessWindow)
};
PARTS(EpisodeAccessWindow, BaseWindow, categoryLoader, mainCategoryItemContainer, detailedCategoryItemContainer,
      popupContainer)
}
