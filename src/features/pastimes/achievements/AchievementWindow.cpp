#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/pastimes/achievements/AchievementCategories.h"
#include "foundation/Logger.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class AchievementWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categories->changeCategorySignal.Add(this, &AchievementWindow::OnCategoryChange);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        RemoveActiveCategoryView();
    }

    Ref<CategoryLoader> categories;
    Ref<SceneObject> contentTransform;

protected:
    void DrawContent() override {
        auto* achievements = As<AchievementWindowModel>(model);
        categories->SetItems(achievements->GetCategories());
        const std::string wanted = std::exchange(achievements->activeCategoryName, "");
        if (!wanted.empty()) categories->SetActiveItem(wanted);
        if (categories->GetActiveCategory()) RenderCategory(categories->GetActiveCategory());
    }

private:
    void OnCategoryChange(CategoryModelBase* category) {
        try {
            RenderCategory(category);
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[Achievement window] Render category error. ") + fault.what());
        }
    }
    void RenderCategory(CategoryModelBase* target) {
        auto* category = As<AchievementCategoryModel>(target);
        if (!category) throw std::invalid_argument("[Achievement window] Category  must implement IRenderable");
        RemoveActiveCategoryView();
        activeCategoryView = category->Render("");
        activeCategoryView->node->SetParent(contentTransform);
        activeCategoryView->node->Fill();
    }
    void RemoveActiveCategoryView() {
        auto old = std::exchange(activeCategoryView, nullptr);
        if (!old) return;
        old->Clear();
        old->node->Destroy();
    }
    Ref<BaseRenderableItem> activeCategoryView;
    VIEW(AchievementWindow)
};
PARTS(AchievementWindow, BaseWindow, categories, contentTransform)
WINDOW(AchievementWindow, "achievements", "PlayerProfile/AchievementsWindow")
}  // namespace
