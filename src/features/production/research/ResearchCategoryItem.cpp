/*
 * Builds the two tab views of the research window: a column of cards beside one research in full,
 * and a sheet of research groups. In the first, a click on a card scrolls the column, the end of
 * that scroll selects the card, and the selection draws the full view, each step reaching the next
 * by a signal or callback. In the second, a chosen research goes up through the tab model's
 * signal. Both hide by way of RunHideAnim, and AfterHideAnim restores their shape whether the
 * animation ends by itself or Clear cuts it short.
 */
#include "features/production/research/ResearchCategoryItem.h"
#include "engine/core/Time.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/production/research/ResearchCategories.h"
#include "features/production/research/ResearchCenterDetailedView.h"

PARTS(ResearchCategoryItemBase, BaseRenderableItem)

void ResearchCategoryItemBase::RunHideAnim(Sequence* animation) {
    IsHideAnimPlaying = true;
    hideAnimation = animation;
    animation->SetTarget(this)->OnComplete([this] {
        // Dropped first, so that EndHideAnim does not kill the sequence from within its own
        // completion callback.
        hideAnimation = nullptr;
        EndHideAnim();
    });
}

void ResearchCategoryItemBase::EndHideAnim() {
    // The field is emptied before Kill, so a nested call finds nothing left to kill. Clear comes
    // here without an animation too; then only the flag and the shape are reset.
    if (auto cut = std::exchange(hideAnimation, nullptr)) cut->Kill();
    IsHideAnimPlaying = false;
    AfterHideAnim();
}

namespace {
// The column of researches, of which one is selected.
class ResearchScrollLoader : public ItemLoader::ScrollableItemLoader {
public:
    BaseRenderableItem* selectedResearchItem() const {
        const auto isSelected = [this](auto& card) { return card->HasEqualData(activeResearch); };
        // Null when none of the present cards holds the selected research; OnLateFrame then hides
        // the arrow.
        const auto found = std::ranges::find_if(itemArray(), isSelected);
        return found == itemArray().end() ? nullptr : found->get();
    }

    // Brings its card to the middle, and selects it there.
    void JumpToCellByModel(ResearchModel* research) {
        const auto found = std::ranges::find_if(data(), [=](auto& one) { return As<ResearchModel>(one) == research; });
        // A research that is not in the list is ignored: the column neither moves nor changes its
        // selection.
        if (found == data().end()) return;
        // The callback runs only when the scroll has ended, so it holds a Ref to keep the research
        // alive until then, even if the list is replaced meanwhile.
        const auto select = [this, research = Ref(research)] { SelectResearch(research); };
        SpringToItemAt(static_cast<int>(found - data().begin()), 0.5f, select);
    }

    void SelectResearch(ResearchModel* research) {
        // Stored before the cards are marked, since AddedToLoader reads it for cards that are
        // added later.
        activeResearch = research;
        for (auto& card : GetItems()) card->SetActive(card->HasEqualData(research));
        showDetailedViewSignal.Invoke(research);
    }

    Signal<ResearchModel*> showDetailedViewSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        As<ScrollResearchItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchScrollLoader::JumpToCellByModel);
    }
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override {
        ScrollableItemLoader::AddedToLoader(item, model);
        // A card may be added after SelectResearch has gone through the others, so it takes its
        // mark on arrival.
        item->SetActive(item->HasEqualData(activeResearch));
    }

private:
    Ref<ResearchModel> activeResearch;
    VIEW(ResearchScrollLoader)
};
PARTS(ResearchScrollLoader, ItemLoader::ScrollableItemLoader)

class ResearchCategoryItem : public ResearchCategoryItemBase {
public:
    void OnCreate() override {
        ResearchCategoryItemBase::OnCreate();
        SetColumnWidth(columnWidth);
        detailedItem->Init();
        researchScrollLoader->settings()->axis = ItemLoader::Axis::Vertical;
        researchScrollLoader->settings()->cellsCount = 1;
        researchScrollLoader->settings()->itemOffset = {0, 22};
        researchScrollLoader->settings()->containerOffset = {14, 14, 14, 18};
        researchScrollLoader->showDetailedViewSignal.Add(this, &ResearchCategoryItem::DrawDetailedView);
    }

    using ResearchCategoryItemBase::Init;
    void Init(IRenderableItem* category) override { model = As<ResearchCategoryModel>(category); }

    void DrawItem() override {
        const auto researches = model->GetResearchModels();
        researchScrollLoader->Fill("research-scroll-item", researches);
        detailedItem->SetVisible(!researches.empty());
        if (researches.empty()) return;
        // The remembered research is shown again only if the present list holds it. After a change
        // to another centre, or with nothing remembered, the front of the sorted list is taken,
        // which is a research under way if there is one.
        const bool isListed = std::ranges::count(researches, model->activeResearch);
        // A Ref of its own is needed here, because SelectResearch leads to DrawDetailedView, which
        // assigns model->activeResearch.
        const Ref<ResearchModel> shown = isListed ? model->activeResearch : researches.front();
        researchScrollLoader->SelectResearch(shown);
        researchScrollLoader->ShowConcreteItem(shown, {}, false);
    }

    // The column widens into the sheet of the other tab.
    void PlayHideAnim() override {
        // The cards go at once. Then the full view fades for 0.3 s and the column widens for 0.5
        // s, so the window waits 0.8 s.
        researchScrollLoader->SetData({});
        researchScrollLoader->RemoveItems();
        auto animation = New<Sequence>();
        animation->Append(Animate::Fade(detailedItem->canvasGroup(), 0, 0.3f));
        animation->Call([this] { detailedItem->SetVisible(false); });
        // The full width is read once, when the animation is built. With a column of 300 in a node
        // of 1000, a share of 0.5 gives a width of 650 and a share of 1 the whole 1000.
        animation->Append(Tween::Run(
            0.5f, {}, [this, wide = node->size().x](float share) { SetColumnWidth(Lerp(columnWidth, wide, share)); }));
        RunHideAnim(animation);
    }

    // The arrow keeps to the selected card.
    void OnLateFrame() override {
        ResearchCategoryItemBase::OnLateFrame();
        BaseRenderableItem* card = researchScrollLoader->selectedResearchItem();
        const float cardY = card ? card->node->worldRect().center().y : 0;
        const Rect room = scrollParent->worldRect();
        const Vec2 now = arrowForScroll->node->worldRect().center();
        // Read before SetVisible changes it: an arrow that has just appeared jumps straight to its
        // card, while one that was already there glides.
        const bool wasShown = arrowForScroll->visible();
        // The centre of the card decides, so the arrow goes as soon as half of the card has left
        // the scroll area. Without a card the 0 in cardY is not used.
        arrowForScroll->SetVisible(card && cardY > room.y && cardY < room.top());
        if (!arrowForScroll->visible() || std::abs(now.y - cardY) < 0.5f) return;
        // A frame of 0.015 s covers half of the remaining way, and one of 0.03 s or more covers
        // all of it. The limit of 1 keeps a long frame from carrying the arrow past the card.
        const float share = wasShown ? std::min(1.f, Time::frameTime / 0.03f) : 1;
        arrowForScroll->node->SetWorldPosition({now.x, Lerp(now.y, cardY, share)});
    }

private:
    void DrawDetailedView(ResearchModel* research) {
        if (!model->researchCenter()) return;  // the window has closed while the column still moved
        model->activeResearch = research;
        // The exchange spends the flag with this call, so later selections pass false until
        // someone sets it again.
        detailedItem->DrawView(model->researchCenter(), research, std::exchange(model->showArrowPointer, false));
    }

    void SetColumnWidth(float value) {
        scrollParent->Need<SizeHint>()->preferred.x = value;
        scrollParent->MarkChanged(true);
    }
    // Undoes the widening, the hiding and the fade, since the tab hands out the same view again.
    // DrawItem hides the full view once more if there is nothing to list.
    void AfterHideAnim() override {
        SetColumnWidth(columnWidth);
        detailedItem->SetVisible(true);
        detailedItem->SetAlpha(1);
    }

    Ref<ResearchScrollLoader> researchScrollLoader;
    Ref<ResearchCenterDetailedView> detailedItem;
    Ref<UIContainer> arrowForScroll;
    Ref<SceneObject> scrollParent;
    Ref<ResearchCategoryModel> model;
    float columnWidth = 0;
    VIEW(ResearchCategoryItem)
};
PARTS(ResearchCategoryItem, ResearchCategoryItemBase, researchScrollLoader, detailedItem, arrowForScroll, scrollParent,
      columnWidth)

class ResearchGroupScroll : public ItemLoader::ScrollableItemLoader {
public:
    Signal<ResearchModel*> ShowDetailedViewSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        As<ResearchGroupListItem>(item)->ShowDetailedViewSignal.Add(this, &ResearchGroupScroll::OnShow);
    }

private:
    void OnShow(ResearchModel* research) { ShowDetailedViewSignal.Invoke(research); }
    VIEW(ResearchGroupScroll)
};
PARTS(ResearchGroupScroll, ItemLoader::ScrollableItemLoader)

class ResearchGroupCategoryItem : public ResearchCategoryItemBase {
public:
    void OnCreate() override {
        ResearchCategoryItemBase::OnCreate();
        researchGroupScroll->ShowDetailedViewSignal.Add(this, &ResearchGroupCategoryItem::ShowConcreteResearch);
    }

    using ResearchCategoryItemBase::Init;
    void Init(IRenderableItem* category) override {
        // The cast to a reference throws std::bad_cast for a model of another kind, rather than
        // leaving a null to be met later.
        researchGroupCategoryModel = &dynamic_cast<ResearchGroupCategoryModel&>(*category);
    }

    void DrawItem() override {
        researchGroupScroll->Fill("research_group_list_item", researchGroupCategoryModel->GetResearchGroups());
    }

    // The sheet narrows into the column of the other tab.
    void PlayHideAnim() override {
        // The groups go at once, so that only the empty sheet is seen narrowing.
        researchGroupScroll->SetData({});
        researchGroupScroll->RemoveItems();
        auto animation = New<Sequence>();
        // As long as the fade in the other view, so both hide animations last 0.8 s.
        animation->AppendPause(0.3f);
        // The inset grows from 0 to all that exceeds the column. With a node of 1000 and a column
        // of 300 the rest is 700: a share of 0.5 insets 350, and the end leaves 300 for the sheet.
        animation->Append(Tween::Run(0.5f, {}, [this, rest = node->size().x - columnWidth](float share) {
            researchGroupScroll->node->Fill(0, 0, rest * share, 0);
        }));
        RunHideAnim(animation);
    }

private:
    void ShowConcreteResearch(ResearchModel* research) { researchGroupCategoryModel->ShowConcreteResearch(research); }
    // Takes away the inset that the animation has left, also when it was cut short halfway.
    void AfterHideAnim() override { researchGroupScroll->node->Fill(); }

    Ref<ResearchGroupScroll> researchGroupScroll;
    Ref<ResearchGroupCategoryModel> researchGroupCategoryModel;
    float columnWidth = 0;  // of the other tab
    VIEW(ResearchGroupCategoryItem)
};
PARTS(ResearchGroupCategoryItem, ResearchCategoryItemBase, researchGroupScroll, columnWidth)
}  // namespace
