/*
 * Shows one category view at a time inside a single container and swaps views as the tab or the
 * chosen research changes. RenderCategory decides how: the first view, or the same category again,
 * is drawn at once, while another category waits in a coroutine for the old view's hide animation.
 * DrawCategory then unbinds the old pair of category model and view before it binds the new one,
 * and tab changes stay blocked in between. The commentators slide in and out beside this,
 * following the research tab's current research.
 */
#include "app/base/IUserData.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/production/research/ResearchCategories.h"
#include "features/production/research/ResearchCategoryItem.h"
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/production/research/ResearchHandler.h"
#include "features/production/research/ResearchWindowModels.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/TextField.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/WindowShape.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// Two tabs: what can be researched here, with one research in full, and all there is to find, group by group.
class ResearchCenterWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &ResearchCenterWindow::OnCategoryChange);
        if (auto* shape = frame->transformContent->Get<WindowShape>())
            shape->keepsRoomForCast = false;  // they are rare guests
    }

protected:
    ResearchCenterObjectModel* centre() const { return As<ResearchCenterObjectModel>(target); }
    ResearchWindowModel& researchWindowModel() const { return dynamic_cast<ResearchWindowModel&>(*model); }
    ResearchHandler& handler() const { return *As<ResearchHandler>(target->userData->researchHandler()); }

    void InitParameters() override {
        // There may be no timer to listen to. When it does fire, the window closes rather than
        // redraws, as OnObjectStateChange shows.
        if (auto* timer = centre()->GetTimer()) Hear(timer->triggerSignal, &ResearchCenterWindow::OnObjectStateChange);
        Hear(centre()->OnDrawViewSignal, &ResearchCenterWindow::DrawCommentator);
        commentatorController->SetCommentatorsData(centre()->commentatorsData());
        commentatorController->DrawCommentators(true);
        // Alpha zero also tells SlideCommentators that they are out of view and must be placed
        // aside before they move.
        commentatorController->SetAlpha(0);
    }
    void RemoveTargetListeners() override {
        // The routine stops first, or it would wake after the clean-up and draw a category for a
        // target that is gone. Since a stopped routine never gets to DrawCategory, the tab block
        // it left behind has to be lifted here.
        categoryChange.Stop();
        RemoveCategory();
        categoryLoader->SetIsCategoryChangeBlocked(false);
        Tween::KillAll(commentatorController);
        commentatorController->ClearCommentators();
    }
    void OnObjectStateChange() override { Close(); }

    void DrawContent() override {
        DrawUpgradeButton(target->HasUpgrade());
        categoryLoader->SetItems(handler().categories());
        // The request is taken out of the window's model, so a later redraw stays on the current
        // tab instead of jumping back to this research.
        if (auto research = std::exchange(researchWindowModel().activeResearch, nullptr))
            OpenConcreteResearch(research);
        else OnCategoryChange(categoryLoader->GetActiveCategory());
    }

private:
    void OpenConcreteResearch(ResearchModel* research) {
        if (activeCategoryView && activeCategoryView->IsHideAnimPlaying) return;
        // The tab is switched before the category is fetched, for the cast below relies on the
        // research tab being the active one.
        categoryLoader->SetActiveItem(ResearchCategoryModel::NAME);
        categoryLoader->UpdateActiveCategory();
        auto* category = As<ResearchCategoryModel>(categoryLoader->GetActiveCategory());
        category->activeResearch = research;
        // Taken out as well, so the arrow is shown for one opening only.
        category->showArrowPointer = std::exchange(researchWindowModel().showArrowPointer, false);
        RenderCategory(category);
    }

    void OnCategoryChange(CategoryModelBase* category) {
        RenderCategory(As<ResearchCenterWindowCategoryModel>(category));
    }

    void RenderCategory(ResearchCenterWindowCategoryModel* category) {
        if (!category) throw std::invalid_argument("[research center window] Category  must implement IRenderable");
        // A view that is on its way out already has a successor waiting in ChangeCategory; a
        // second request would start a rival swap, so it is dropped.
        if (activeCategoryView && activeCategoryView->IsHideAnimPlaying) return;
        categoryTitle->SetText(category->GetButtonName());
        // Picking another research within the research tab takes this path: the category is the
        // same, so it is redrawn without a hide animation.
        if (!activeCategoryView || activeCategory == category) return DrawCategory(category);
        categoryLoader->SetIsCategoryChangeBlocked(true);
        DrawCommentator();
        // The coroutine outlives this call, so it gets a Ref to keep the category alive across its
        // frames.
        categoryChange = Start(&ResearchCenterWindow::ChangeCategory, Ref(category));
    }

    Task<> ChangeCategory(Ref<ResearchCenterWindowCategoryModel> category) {
        activeCategoryView->PlayHideAnim();
        while (activeCategoryView->IsHideAnimPlaying) co_await NextFrame();
        DrawCategory(category);
    }

    void DrawCategory(ResearchCenterWindowCategoryModel* category) {
        // Needed even when the same category is drawn again: it takes the old listeners off, so
        // the ones added below are not doubled.
        RemoveCategory();
        activeCategory = category;
        category->showConcreteResearchSignal.Add(this, &ResearchCenterWindow::OpenConcreteResearch);
        category->SetObject(centre());
        activeCategoryView = As<ResearchCategoryItemBase>(category->Render(""));
        activeCategoryView->SetVisible(true);
        activeCategoryView->closeSignal.Add(this, &ResearchCenterWindow::Close);
        // A view that is handed out again already sits in the container and needs no new layout.
        if (activeCategoryView->node->parent() != containerActiveCategoryView) {
            activeCategoryView->node->SetParent(containerActiveCategoryView);
            activeCategoryView->node->Fill();
        }
        activeCategoryView->DrawItem();
        categoryLoader->SetIsCategoryChangeBlocked(false);
    }

    void RemoveCategory() {
        // The members are emptied before the old objects are unbound, which also makes a second
        // call harmless: it finds null and does nothing.
        if (auto shown = std::exchange(activeCategory, nullptr)) {
            shown->showConcreteResearchSignal.Remove(this, &ResearchCenterWindow::OpenConcreteResearch);
            shown->SetObject(nullptr);
        }
        if (auto shown = std::exchange(activeCategoryView, nullptr)) {
            shown->closeSignal.Remove(this, &ResearchCenterWindow::Close);
            shown->Clear();
            shown->SetVisible(false);
        }
    }

    // The commentators come in for a research that is running or done.

    void DrawCommentator() {
        // On the other tab the cast gives null, which counts as no research and sends the
        // commentators out.
        auto* shown = As<ResearchCategoryModel>(categoryLoader->GetActiveCategory());
        const ResearchModel* research = shown ? shown->activeResearch.get() : nullptr;
        const bool speaks = research && (research->completed || research->researchInProgress);
        SlideCommentators(speaks);
        // While they are hidden their hit area must not catch taps.
        commentatorController->SetHitAreaEnabled(speaks);
        commentatorController->HideComments();
        if (!speaks) return;
        const char* comment = research->completed ? "completed_research_comment" : "duration_research_comment";
        commentatorController->ShowActionComment(comment);
    }

    // By its pivot, for the window's layout keeps its place.
    void SlideCommentators(bool in) {
        SceneObject* cast = commentatorController->node;
        // The pivot is a share of the width, so dividing by the width gives the same 1000 units of
        // travel for every size: a width of 400 gives 2.5, and 2.5 times 400 is 1000. The lower
        // bound of 1 avoids a division by zero before layout.
        const float hidden = 1000 / std::max(1.f, cast->size().x);
        // Only a hidden cast is put at the far end. One caught in mid-slide carries on from where
        // it is, without a jump.
        if (commentatorController->alpha() == 0) cast->SetPivot({hidden, 0});
        if (in) commentatorController->SetAlpha(1);
        // An unfinished slide out would otherwise end by setting alpha to 0 on commentators who
        // have just been called back.
        Tween::KillAll(commentatorController);
        const auto now = [cast] { return cast->pivot().x; };
        Tween::To(
            now, [cast](float value) { cast->SetPivot({value, 0}); }, in ? 0 : hidden, in ? 0.5f : 0.2f)
            ->SetTarget(commentatorController)
            ->OnComplete([this, in] { commentatorController->SetAlpha(in ? 1 : 0); });
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> categoryTitle;
    Ref<SceneObject> containerActiveCategoryView;
    Ref<CommentatorViewController> commentatorController;
    Ref<ResearchCenterWindowCategoryModel> activeCategory;
    Ref<ResearchCategoryItemBase> activeCategoryView;
    Routine categoryChange;
    VIEW(ResearchCenterWindow)
};
PARTS(ResearchCenterWindow, UpgradableObjectWindow, categoryLoader, categoryTitle, containerActiveCategoryView,
      commentatorController)
WINDOW(ResearchCenterWindow, "research_center", "ResearchCenter/ResearchCenterWindow")
}  // namespace
