#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/episodes/EpisodesAccessHandler.h"
#include "ui/BaseRenderableItem.h"
#include "ui/BaseWindow.h"

namespace {
// The map of everywhere the player can go.
class EpisodeAccessWindow : public BaseWindow {
public:
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        access()->mainCategory->redrawWindowSignal.Add(this, &EpisodeAccessWindow::DrawContent);
    }
    void AfterRemovedFromStage() override {
        access()->mainCategory->redrawWindowSignal.Remove(this, &EpisodeAccessWindow::DrawContent);
        RemoveDetailedView();
        BaseWindow::AfterRemovedFromStage();
    }
    Ref<SceneObject> detailedCategoryItemContainer;

protected:
    void DrawContent() override {
        RemoveDetailedView();
        detailedCategoryItem = access()->mainCategory->Render(BaseEpisodeCategoryModel::DETAILED_ITEM);
        detailedCategoryItem->node->SetParent(detailedCategoryItemContainer);
        detailedCategoryItem->node->Fill(6, 6, 6, 6);
        detailedCategoryItem->DrawItem();
    }

private:
    EpisodeAccessWindowModel* access() const { return static_cast<EpisodeAccessWindowModel*>(model.get()); }
    void RemoveDetailedView() {
        if (auto shown = std::exchange(detailedCategoryItem, nullptr)) shown->node->Destroy();
    }
    Ref<BaseRenderableItem> detailedCategoryItem;
    VIEW(EpisodeAccessWindow)
};
PARTS(EpisodeAccessWindow, BaseWindow, detailedCategoryItemContainer)
TEMPLATE(EpisodeAccessWindow, "Prefabs/Windows/EpisodeAccessWindow")
}
