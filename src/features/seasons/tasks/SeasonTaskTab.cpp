/*
 * Builds the tab of season tasks from two blocks, the day's tasks and the season's own, each with
 * a title, a mark for the point bonus, a list and a text for when that list is empty. The category
 * item at the end owns both blocks and redraws them from the season model whenever a modifier
 * changes. Data runs down through DrawView into the lists, which make the cards. Rewards run the
 * other way: a card signals an amount and a position, and each level passes them on until the
 * category item hands them to its own listeners.
 */
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierIconView.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierViewHint.h"
#include "features/economy/modifiers/PerkBannerItems.h"
#include "features/seasons/SeasonCategories.h"
#include "features/seasons/tasks/SeasonTaskItems.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "foundation/Ticker.h"
#include "ui/controls/TimerViews.h"
#include "ui/lists/SimpleItemLoader.h"

namespace {
// A text with a time that runs down.
class SeasonCountdownView : public ObjectTimerView {
public:
    // Lets go of the timer followed so far before taking the new one, so that an old timer cannot
    // go on writing its time here. The value must not be null, since it is used at once. The text
    // is drawn right away and does not wait for the first tick.
    void Follow(BaseTimer* value, const char* descriptionAlias) {
        if (timer) timer->tickSignal.Remove(this, &SeasonCountdownView::OnTick);
        timer = value;
        timer->tickSignal.Add(this, &SeasonCountdownView::OnTick);
        DrawView(Translate(descriptionAlias), timer->GetTimeUSFormat(), false);
    }

private:
    void OnTick() { UpdateTime(timer->GetTimeUSFormat()); }

    Ref<BaseTimer> timer;
    VIEW(SeasonCountdownView)
};
PARTS(SeasonCountdownView, ObjectTimerView)

// Half of the tab: a title, the mark of the perk that brings more points, and a list.
class SeasonTaskBlock : public UIComponent {
public:
    Signal<int, Vec2> animateRewardSignal;
    Ref<TextField> title, emptyLoaderLabel;
    Ref<ModifierIconView> modifierView;

protected:
    // The modifier counts here only as present or absent: a null one hides the mark. The empty
    // text is set to nothing when there are tasks, so that a redraw takes away what an earlier one
    // wrote.
    void DrawBlock(const char* titleAlias, const char* emptyAlias, bool empty,
                   const SeasonTaskPointsModifierModel* modifier) {
        title->SetText(Translate(titleAlias));
        emptyLoaderLabel->SetText(empty ? Translate(emptyAlias) : "");
        modifierView->SetVisible(modifier);
        modifierView->SetHintModel(New<ModifierHintModel>(ModifierType::SEASON_TASK_POINTS));
    }
    void DispatchAnimateRewardSignal(int amount, Vec2 position) { animateRewardSignal.Invoke(amount, position); }

private:
    VIEW(SeasonTaskBlock)
};
PARTS(SeasonTaskBlock, UIComponent, title, emptyLoaderLabel, modifierView)

// The day's tasks

class SeasonDailyTaskLoader : public SimpleItemLoader {
public:
    // The cards go into the content of the scroll area, so the prefab must have a ScrollArea below
    // this node.
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        content = node->GetBelow<ScrollArea>()->content;
    }
    // The width of a card is worked out from the width of this list, so all of them are fitted
    // again when that changes.
    void OnRectChanged() override {
        for (auto& item : items()) FitCard(item);
    }

    Signal<int, Vec2> animateRewardSignal;

protected:
    // Passes the reward on first, then shrinks a quest card to nothing within 0.3 seconds and
    // hides it when the tween ends. Items of another kind pass their reward on but stay as they
    // are.
    void AddListeners(BaseRenderableItem* item) override {
        FitCard(item);
        As<SeasonTaskItem>(item)->animateRewardSignal.Add(this, [this, item](int amount, Vec2 position) {
            animateRewardSignal.Invoke(amount, position);
            if (As<SeasonTaskQuestItem>(item))
                Animate::Scale(item->node, 0, 0.3f)->OnComplete([item] { item->SetVisible(false); });
        });
    }

private:
    // Three stand in view, also on a narrow screen.
    void FitCard(BaseRenderableItem* item) const {
        // A list 672 wide gives (672 - 72) / 3 = 200 for each card. At 400 the share would be
        // about 109 and is raised to 160; at 1000 it would be about 309 and is cut to 240. Least
        // and preferred width are set alike, so the layout has no smaller width to fall back on.
        constexpr float gaps = 72, narrowest = 160, widest = 240;
        auto* size = item->node->Need<SizeHint>();
        size->least.x = size->preferred.x = std::clamp((node->size().x - gaps) / 3, narrowest, widest);
        item->node->MarkChanged();
    }
    VIEW(SeasonDailyTaskLoader)
};
PARTS(SeasonDailyTaskLoader, SimpleItemLoader)

class SeasonDailyTaskView : public SeasonTaskBlock {
public:
    // The models are fetched once, so that the empty text and the list are drawn from the same
    // answer.
    void DrawView(SeasonModel* season) {
        const auto models = season->GetDailyTaskRenderedModels();
        DrawBlock("ui_season_daily_task_item", "ui_season_empty_daily_task_loader", models.empty(),
                  season->dailyTaskPointModifier());
        loader->animateRewardSignal.Add(this, &SeasonDailyTaskView::DispatchAnimateRewardSignal);
        loader->Fill(SeasonItemType::SEASON_TASK, models);
        resetTimerView->Follow(season->GetResetDailyTaskTimer(), "ui_season_daily_task_refresh_timer_descr");
    }

    Ref<SeasonDailyTaskLoader> loader;
    Ref<SeasonCountdownView> resetTimerView;

private:
    VIEW(SeasonDailyTaskView)
};
PARTS(SeasonDailyTaskView, SeasonTaskBlock, loader, resetTimerView)

// The season's own

constexpr float TaskItemHeight = 316, NextStageItemHeight = 60, TaskItemsSpacing = 14;
constexpr int CellsInRow = 3;

// The cards of all that a stage brings, whether it is open or not.
class SeasonStageBaseItem : public DrawableCellView<SeasonGlobalTaskStageModel> {
public:
    // Rounds the rows up and leaves out the gap below the last one: 7 tasks make (7 + 2) / 3 = 3
    // rows, and 3 * 330 - 14 = 976. No tasks would give -14, which is raised to 0. It is static
    // because the list needs the height of a row without having its cell.
    static float GetHeight(size_t tasks) {
        const auto rows = static_cast<float>((tasks + CellsInRow - 1) / CellsInRow);
        return std::max(0.f, rows * (TaskItemHeight + TaskItemsSpacing) - TaskItemsSpacing);
    }
    // Starts by clearing, since a cell can be drawn again for another stage. A card's place is the
    // number of cards before it, so it must be placed before it is added to the list.
    void DrawItem() override {
        Clear();
        for (auto& quest : GetQuests()) {
            auto* card = As<SeasonTaskItem>(quest->Render(SeasonItemType::SEASON_TASK));
            Place(card->node, static_cast<int>(cards.size()));
            card->animateRewardSignal.Add(
                this, [this](int amount, Vec2 position) { animateRewardSignal.Invoke(amount, position); });
            card->DrawItem();
            cards.emplace_back(card);
        }
    }
    // Takes the cards out of the member before destroying them, so the cell already counts as
    // empty while they go.
    void Clear() override {
        for (auto& card : std::exchange(cards, {})) {
            card->SetVisible(false);
            card->node->Destroy();
        }
    }

    Signal<int, Vec2> animateRewardSignal;

protected:
    // Decides which cards the cell shows. Here it is every quest of the stage that is known, open
    // or not; a derived cell can narrow that down.
    virtual std::vector<Ref<QuestModel>> GetQuests() const { return model->GetFutureQuests(); }

private:
    void Place(SceneObject* card, int index) const {
        // Each card hangs from the top edge and spans a third of the width, less the spacing.
        // Index 4 gives column 1 and row 1: anchors from 1/3 to 2/3, and a top edge 330 below that
        // of the cell.
        const auto column = static_cast<float>(index % CellsInRow), row = static_cast<float>(index / CellsInRow);
        card->SetParent(node);
        card->SetAnchors({column / CellsInRow, 1}, {(column + 1) / CellsInRow, 1});
        card->SetPivot({0.5f, 1});
        card->SetSizeDelta({-TaskItemsSpacing, TaskItemHeight});
        card->SetAnchoredPosition({0, -row * (TaskItemHeight + TaskItemsSpacing)});
    }

    std::vector<Ref<SeasonTaskItem>> cards;
    VIEW(SeasonStageBaseItem)
};
PARTS(SeasonStageBaseItem, DrawableCellView)

class SeasonStageItem : public SeasonStageBaseItem {
protected:
    // Only the quests the stage has taken in since it opened. The loader works out the height of
    // the row from the same list, so the two must stay in step.
    std::vector<Ref<QuestModel>> GetQuests() const override { return model->quests; }
    VIEW(SeasonStageItem)
};
PARTS(SeasonStageItem, SeasonStageBaseItem)
TEMPLATE(SeasonStageItem, "Prefabs/Controls/Item/Season/Task/SeasonStageItem")

class SeasonNextStageItem : public DrawableCellView<SeasonGlobalTaskStageModel> {
public:
    // The stage picks this row only while it waits, so the time shown is what is left until it
    // opens.
    void DrawItem() override { stageTimerView->Follow(model->GetTimer(), "ui_season_future_stage_timer"); }

    Ref<SeasonCountdownView> stageTimerView;

private:
    VIEW(SeasonNextStageItem)
};
PARTS(SeasonNextStageItem, DrawableCellView, stageTimerView)
TEMPLATE(SeasonNextStageItem, "Prefabs/Controls/Item/Season/Task/SeasonNextStageItem")

class SeasonGlobalTaskStageLoader : public RenderableScrollerDelegate {
public:
    void Init() override {
        SetDirection(ScrollDirection::Vertical);
        RenderableScrollerDelegate::Init();
    }
    // The list asks this first whenever its data or its room have changed.
    int GetNumberOfCells(EnhancedScroller* scroller) override {
        // Adds up the length of all rows to set the padding before the list is laid out. It starts
        // at minus one spacing because n rows have n - 1 gaps: rows of 316 and 60 with a spacing
        // of 10 give -10 + 326 + 70 = 386.
        const int count = RenderableScrollerDelegate::GetNumberOfCells(scroller);
        float length = -scroller->spacing;
        for (int index = 0; index < count; ++index) length += GetCellViewSize(scroller, index) + scroller->spacing;
        UpdateContainer(length);
        return count;
    }
    float GetCellViewSize(EnhancedScroller*, int dataIndex) override {
        // Must agree with the prefab the stage chooses, which also goes by WaitNextStage: a low
        // row for the countdown, otherwise room for all the cards.
        auto* stage = model<SeasonGlobalTaskStageModel>(dataIndex);
        return stage->WaitNextStage() ? NextStageItemHeight : SeasonStageItem::GetHeight(stage->quests.size());
    }

    Signal<int, Vec2> animateRewardSignal;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* stage) override {
        // The choice is left to the stage, as one list mixes two kinds of row.
        return stage->GetItemPrefab(itemType);
    }
    void AddListeners(EnhancedScrollerCellView* cell) override {
        // A row that counts down has no cards and so no reward to pass on; the cast leaves it out.
        if (auto* stage = As<SeasonStageItem>(cell))
            stage->animateRewardSignal.Add(this, &SeasonGlobalTaskStageLoader::OnReward);
    }

private:
    // A short list stands still in the middle.
    void UpdateContainer(float length) {
        // Rows of 316 in a view of 500 leave 92 above and below, so they are centred and do not
        // scroll. Rows of 330 in a view of 340 would leave only 5, less than the edge of 8, so
        // they start at the edge and can scroll. From a length of 384 on the list scrolls, however
        // tall the view is.
        constexpr float shortLength = 384, topEdge = 8;
        const float spare = (scroll->ScrollRectSize() - length) / 2;
        const bool centred = length < shortLength && spare > topEdge;
        scroll->padding = {10, 10, centred ? spare : topEdge, 20};
        scroll->SetIsScrolled(!centred);
    }
    void OnReward(int amount, Vec2 position) { animateRewardSignal.Invoke(amount, position); }
    VIEW(SeasonGlobalTaskStageLoader)
};
PARTS(SeasonGlobalTaskStageLoader, RenderableScrollerDelegate)

class GlobalTaskView : public SeasonTaskBlock {
public:
    void DrawView(SeasonModel* season) {
        const auto stages = season->GetStageModels();
        DrawBlock("ui_season_global_task_item", "ui_season_empty_global_task_loader", stages.empty(),
                  season->globalTaskPointModifier());
        loader->animateRewardSignal.Add(this, &GlobalTaskView::DispatchAnimateRewardSignal);
        loader->Fill(SeasonItemType::SEASON_TASK, stages);
    }

    Ref<SeasonGlobalTaskStageLoader> loader;

private:
    VIEW(GlobalTaskView)
};
PARTS(GlobalTaskView, SeasonTaskBlock, loader)

class SeasonTaskCategoryItem : public SeasonCategoryBaseItem {
public:
    using SeasonCategoryBaseItem::Init;
    // The base goes first, because season, which is read at the end, is not set in this class. A
    // click on the banner leads to the perks by asking for another category.
    void Init(SeasonModel* value) override {
        SeasonCategoryBaseItem::Init(value);
        dailyTaskView->animateRewardSignal.Add(this, &SeasonTaskCategoryItem::DispatchAnimateRewardSignal);
        globalTaskView->animateRewardSignal.Add(this, &SeasonTaskCategoryItem::DispatchAnimateRewardSignal);
        _perkBannerItem->label->SetText(Translate("ui_season_perk_banner"));
        _perkBannerItem->OnBannerClickedSignal.Add(this,
                                                   [this] { ChangeCategorySignal.Invoke(SeasonCategoryName::PERKS); });
        Hear(season->modifierChangeSignal, &SeasonTaskCategoryItem::DrawItem);
    }
    void AfterAddedToStage() override {  // some were done while another tab was open
        // Asks after a delay, not at once as the tab appears.
        Ticker::SetTimeout(this, [this] { season->GetCompletedQuestRewards(); }, 500);
    }
    void DrawItem() override {
        dailyTaskView->DrawView(season);
        globalTaskView->DrawView(season);
        // The banner advertises perks, so it goes once the premium pass is active, and also when
        // the season has none.
        _perkBannerItem->SetVisible(!season->isPremiumPassActivated && !season->GetPerks().empty());
    }
    void Refresh() override { DrawItem(); }

    Ref<SeasonDailyTaskView> dailyTaskView;
    Ref<GlobalTaskView> globalTaskView;
    Ref<SimplePerkBannerItem> _perkBannerItem;

private:
    void DispatchAnimateRewardSignal(int amount, Vec2 position) { animateRewardSignal.Invoke(amount, position); }
    VIEW(SeasonTaskCategoryItem)
};
PARTS(SeasonTaskCategoryItem, SeasonCategoryBaseItem, dailyTaskView, globalTaskView, _perkBannerItem)
TEMPLATE(SeasonTaskCategoryItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskCategoryItem")
}  // namespace
