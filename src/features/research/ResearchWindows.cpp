#include "app/IUserData.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/research/ResearchDetailedView.h"
#include "features/research/ResearchHandler.h"
#include "features/research/ResearchWindowModels.h"
#include "ui/CategoryLoader.h"
#include "ui/Commentators.h"
#include "ui/ImageLoader.h"
#include "ui/UnlockedItemWindow.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// The column of researches, of which one is selected.
class ResearchScrollLoader : public ItemLoader::ScrollableItemLoader {
public:
    void SelectResearch(ResearchModel* research) {
        activeResearch = research;
        for (auto& card : GetItems()) card->SetActive(card->HasEqualData(research));
        showDetailedViewSignal.Invoke(research);
    }

    Signal<ResearchModel*> showDetailedViewSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override { As<ScrollResearchItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchScrollLoader::SelectResearch); }
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override {
        ScrollableItemLoader::AddedToLoader(item, model);
        item->SetActive(item->HasEqualData(activeResearch));
    }

private:
    Ref<ResearchModel> activeResearch;
    VIEW(ResearchScrollLoader)
};
PARTS(ResearchScrollLoader, ItemLoader::ScrollableItemLoader)

class ResearchGroupScroll : public ItemLoader::ScrollableItemLoader {
public:
    Signal<ResearchModel*> ShowDetailedViewSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override { As<ResearchGroupListItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchGroupScroll::OnShow); }

private:
    void OnShow(ResearchModel* research) { ShowDetailedViewSignal.Invoke(research); }
    VIEW(ResearchGroupScroll)
};
PARTS(ResearchGroupScroll, ItemLoader::ScrollableItemLoader)

// Two tabs: what can be researched here, with one research in full, and all there is to find, group by group.
class ResearchCenterWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        detailedItem->Init();
        researchScrollLoader->settings()->axis = ItemLoader::Axis::Vertical;
        researchScrollLoader->settings()->cellsCount = 1;
        researchScrollLoader->settings()->itemOffset = {0, 22};
        researchScrollLoader->settings()->containerOffset = {14, 14, 14, 18};
        commentatorController->isNameFieldNeeded = false;
        researchScrollLoader->showDetailedViewSignal.Add(this, &ResearchCenterWindow::DrawDetailedView);
        researchGroupScroll->ShowDetailedViewSignal.Add(this, &ResearchCenterWindow::OpenConcreteResearch);
        categoryLoader->changeCategorySignal.Add(this, &ResearchCenterWindow::RenderCategory);
    }

protected:
    ResearchCenterObjectModel* centre() const { return As<ResearchCenterObjectModel>(target); }
    ResearchWindowModel& researchWindowModel() const { return dynamic_cast<ResearchWindowModel&>(*model); }
    ResearchHandler& handler() const { return *As<ResearchHandler>(target->userData->researchHandler()); }

    void InitParameters() override {
        centre()->GetTimer()->triggerSignal.Add(this, &ResearchCenterWindow::Close);
        commentatorController->SetCommentatorsData(centre()->commentatorsData());
        commentatorController->DrawCommentators(true);
    }
    void RemoveTargetListeners() override {
        if (auto* timer = target ? centre()->GetTimer() : nullptr) timer->triggerSignal.Remove(this, &ResearchCenterWindow::Close);
        commentatorController->ClearCommentators();
    }
    void OnObjectStateChange() override { Close(); }

    void DrawContent() override {
        DrawUpgradeButton(target->HasUpgrade());
        categoryLoader->SetItems(handler().GetCategories());
        if (auto research = std::exchange(researchWindowModel().activeResearch, nullptr)) OpenConcreteResearch(research);
        else RenderCategory(categoryLoader->GetActiveCategory());
    }

private:
    void OpenConcreteResearch(ResearchModel* research) {
        handler().shownResearch = research;
        categoryLoader->SetActiveItem(ResearchHandler::RESEARCH_CATEGORY);
        categoryLoader->UpdateActiveCategory();
        RenderCategory(categoryLoader->GetActiveCategory());
    }

    void RenderCategory(CategoryModelBase* tab) {
        const bool groups = tab && tab->name() == ResearchHandler::RESEARCH_GROUP_CATEGORY;
        researchCategoryItem->SetActive(!groups);
        researchGroupScroll->SetVisible(groups);
        DrawCommentator(nullptr);
        if (groups) researchGroupScroll->Fill("research_group_list_item", handler().GetResearchGroups(target->libraryId()));
        else DrawResearches();
    }

    void DrawResearches() {
        const auto researches = handler().GetResearchModels(target->libraryId());
        researchScrollLoader->Fill("research-scroll-item", researches);
        detailedItem->SetVisible(!researches.empty());
        if (researches.empty()) return;
        ResearchModel* shown = std::ranges::count(researches, handler().shownResearch) ? handler().shownResearch.get() : researches.front().get();
        researchScrollLoader->SelectResearch(shown);
        researchScrollLoader->ShowConcreteItem(shown, {}, false);
    }

    void DrawDetailedView(ResearchModel* research) {
        handler().shownResearch = research;
        detailedItem->DrawView(centre(), research, std::exchange(researchWindowModel().showArrowPointer, false));
        DrawCommentator(research);
    }

    // They come in for a research that is running or done.
    void DrawCommentator(const ResearchModel* research) {
        const bool speaks = research && (research->completed || research->researchInProgress);
        Tween::KillAll(commentatorController->canvasGroup());
        Animate::Fade(commentatorController->canvasGroup(), speaks ? 1 : 0, speaks ? 0.5f : 0.2f);
        commentatorController->SetHitAreaEnabled(speaks);
        commentatorController->HideComments();
        if (speaks) commentatorController->ShowActionComment(research->completed ? "completed_research_comment" : "duration_research_comment");
    }

    Ref<SceneObject> researchContent, researchCategoryItem;
    Ref<CategoryLoader> categoryLoader;
    Ref<ResearchScrollLoader> researchScrollLoader;
    Ref<ResearchCenterDetailedView> detailedItem;
    Ref<ResearchGroupScroll> researchGroupScroll;
    Ref<CommentatorViewController> commentatorController;
    VIEW(ResearchCenterWindow)
};
PARTS(ResearchCenterWindow, UpgradableObjectWindow, categoryLoader, researchContent, researchCategoryItem, researchScrollLoader, detailedItem,
      researchGroupScroll, commentatorController)
TEMPLATE(ResearchCenterWindow, "Prefabs/Windows/ResearchCenter/ResearchCenterWindow")

class ResearchCompleteWindow : public UnlockedItemWindow {
public:
    void Init() override {
        UnlockedItemWindow::Init();
        topText->SetText(Translate("ui_research_complete_window_congratulations"));
        newItemsText->SetText(Translate("ui_discovered_new_items"));
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &ResearchCompleteWindow::Close);
    }

protected:
    void AfterModelSet() override { modelWindow = As<ReseachCompleteWindowModel>(model); }

    void DrawContent() override {
        ResearchModel* research = modelWindow->research;
        contextImage->SetContextImage(modelWindow->locationUrl);
        researchItemContainer->DestroyChildren();
        auto* card = As<ScrollResearchGroupItem>(research->Render("research-group-scroll-item"));
        card->node->SetParent(researchItemContainer);
        card->node->Fill();
        card->announcesNews = false;
        card->clickEventEnabled = false;
        card->DrawItem();
        researchTitle->SetText(research->title());
        DrawRewards({modelWindow->rewards.begin(), modelWindow->rewards.end()});
        newItemsText->SetVisible(!research->rewardModels.empty());
        unlockedWaresLoader->Fill("research_unlocked-item", research->rewardModels);
    }

    void AfterRemovedFromStage() override {
        if (auto closed = std::exchange(modelWindow, nullptr)) closed->getRewardsCommand->GetRewards(closed->rewards);
    }

private:
    Ref<SceneObject> completeContent, researchItemContainer;
    Ref<TextField> topText, researchTitle, newItemsText;
    Ref<ItemLoader::ScrollableItemLoader> unlockedWaresLoader;
    Ref<ButtonSimpleWithLabel> okButton;
    Ref<ReseachCompleteWindowModel> modelWindow;
    VIEW(ResearchCompleteWindow)
};
PARTS(ResearchCompleteWindow, UnlockedItemWindow, completeContent, researchItemContainer, topText, researchTitle, newItemsText, unlockedWaresLoader, okButton)
TEMPLATE(ResearchCompleteWindow, "Prefabs/Windows/UnlockedItemWindow/ResearchCompleteWindow")
}
