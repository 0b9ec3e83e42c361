/*
 * Shows a local rating: the qualification while it is locked, and afterwards the ranges of places
 * with their players. The window takes its rating from the window model and redraws on
 * updateStateSignal. Each drawing of the unlocked view puts up head and foot at once, waits for
 * RequestRating and then fills the list. The views are made once and reused, so Init may be called
 * before every drawing.
 */
#include "features/seasons/ratings/LocalRatingWindow.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "data/seasons/LocalRatings.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/events/EventMilestoneModel.h"
#include "features/events/EventMilestoneWindow.h"
#include "features/events/QualificationEntityWindow.h"
#include "features/seasons/ratings/LocalRatingModel.h"
#include "features/seasons/ratings/RatingItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ArrowButton.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/scrollers/ScrollLoaderWithJump.h"

LocalRatingWindowModel::LocalRatingWindowModel(LocalRatingModel* localRatingModel)
    : WindowBaseModel("local_rating"), localRatingModel(localRatingModel) {
    _headerText = Translate(localRatingModel->ui().name);
}

void LocalRatingWindowModel::CloseWindow() {
    // Raised before the base class closes the window, as CloseButtonClick also does before its own
    // Close.
    canClose = true;
    WindowBaseModel::CloseWindow();
}

void LocalRatingWindowModel::GetReward() {
    // Claims first and closes second; the reward button comes here through
    // LocalRatingWindow::GetReward.
    localRatingModel->GetReward();
    CloseWindow();
}

namespace {
class LocalRatingRankItem : public BaseRenderableItem {
public:
    void DrawItem() override {
        auto* model = As<LocalRatingRankModel>(baseModel.get());
        const UserRatings rows = model->GetRatingModels();
        if (!range) range = RankRangeView::Create(RatingItemType::LOCAL_RATING_ITEM, node);
        range->DrawHead(model->title(), model->rewardBackgroundUrl(), model->GetRewards());
        range->DrawRows(rows);
        background->SetEnabled(false);
        // The height follows the number of rows, free places included: three players and seven
        // free places make HeightFor(10). Least and preferred size are equal, and MarkChanged
        // comes after both are set.
        auto* size = node->Need<SizeHint>();
        size->least = size->preferred = {-1, RankRangeView::HeightFor(rows.size())};
        node->MarkChanged(true);
    }
    // The range exists only after the first DrawItem, so this may be asked only of a drawn block.
    // It gives null where the player is not in the range.
    RatingItem* GetCurrentUserItem() const { return range->GetCurrentUserItem(); }

private:
    Ref<RankRangeView> range;
    VIEW(LocalRatingRankItem)
};
PARTS(LocalRatingRankItem, BaseRenderableItem)
TEMPLATE(LocalRatingRankItem, "Prefabs/Items/LocalRatingRankItem")

// It keeps its views from one drawing to the next, so that nothing flickers and the list stays where it is.
class LocalRatingScrollLoader : public ScrollLoaderWithJump {
public:
    using ScrollLoaderWithJump::Init;
    void Init(const std::string& type) override {
        // The unlocked view calls Init at every drawing; only the first call builds the column,
        // and a later type is ignored.
        if (blocks) return;
        auto* column =
            PrefabUtil::GetPrefabInstance<ItemContainer>("Prefabs/Windows/LocalRating/RankColumn", scroll->viewport());
        scroll->SetContent(column->node);
        blocks = New<RenderableItemLoader<LocalRatingRankItem>>(type, column);
        jumpButton->node->SetAnchoredPosition({10, 76});  // between the names and what stands at the right
    }
    void DrawRanks(const std::vector<Ref<LocalRatingRankModel>>& ranks) {
        blocks->DrawLoader(ranks);
        // Forgotten before the search, since the player may have moved to another block or be in
        // none.
        targetItem = nullptr;
        for (auto& block : blocks->GetItems())
            if (RatingItem* own = block->GetCurrentUserItem()) targetItem = own;
        hasMoved = true;
    }
    void OnLateFrame() override {
        // Passes the flag on by one frame. The first late frame after DrawRanks moves true from
        // hasMoved to isLaidOut and does nothing else; the second finds it there, clears it and
        // updates the jump button.
        if (std::exchange(isLaidOut, std::exchange(hasMoved, false))) UpdateJumpButton(0);
    }

private:
    Ref<RenderableItemLoader<LocalRatingRankItem>> blocks;
    bool hasMoved = false, isLaidOut = false;  // the player's row has its new place a frame after it is drawn
    VIEW(LocalRatingScrollLoader)
};
PARTS(LocalRatingScrollLoader, ScrollLoaderWithJump)

// The ranges with their players. Under them stands the reward, when it is due, or else the bar of a track that belongs
// to the rating.
class LocalRatingWindowUnlockedView : public UIContainer {
public:
    void Init() override {
        ratingLoader->Init("local-rating-rank-item");
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
    }
    using Component::Draw;
    // The reference is taken by value, so the rating lives through the wait even if its handler
    // drops it.
    Task<> Draw(Ref<LocalRatingModel> model) {
        localRatingModel = model;
        DrawHead();
        DrawFoot();
        co_await model->RequestRating();
        // If the view was given another rating during the wait, this late list must not be drawn
        // over it.
        if (model == localRatingModel) ratingLoader->DrawRanks(model->rankModels());
    }

    void DrawHead() {
        QuestModel* goal = localRatingModel->goalQuest();
        const bool runs = !localRatingModel->isCompleted();
        // A running rating without a goal quest gets an empty description.
        description->SetText(!runs ? Translate("ui_local_rating_over") : goal ? goal->description() : "");
        timerView->SetVisible(runs);
        if (runs) timerView->SetTimer(localRatingModel->timer());
    }

    Signal<> closeSignal;
    Ref<ButtonSimpleWithLabel> getRewardButton;

private:
    // Shows the reward button or the track's bar, or neither, but not both: a due reward leaves
    // track null, which also hides the bar's place.
    void DrawFoot() {
        const bool isRewardDue = localRatingModel->canGetReward();
        EventMilestoneModel* track = isRewardDue ? nullptr : localRatingModel->eventMilestone();
        getRewardButton->SetVisible(isRewardDue);
        progressPlace->SetActive(track);
        if (!track) return;
        if (!progress)
            progress = PrefabUtil::GetPrefabInstance<EventMilestoneProgressBar>(
                "Prefabs/Items/EventMilestoneProgressBar", progressPlace);
        progress->SetMilestone(track);
        progress->onClickProgress.Add(this, &LocalRatingWindowUnlockedView::ShowEventMilestoneWindow);
        // When the track's last milestone is done the foot is drawn again and asks for the track
        // anew, so the bar goes if none is left.
        track->lastMilestoneCompleteSignal.Add(this, &LocalRatingWindowUnlockedView::DrawFoot);
    }

    void ShowEventMilestoneWindow() {
        // This window closes before the track's opens. The track is asked for again because it may
        // have ended since the bar was drawn.
        closeSignal.Invoke();
        if (EventMilestoneModel* track = localRatingModel->eventMilestone()) track->ShowWindow();
    }

    Ref<TextField> description;
    Ref<LifetimeTimerView> timerView;
    Ref<LocalRatingScrollLoader> ratingLoader;
    Ref<SceneObject> progressPlace;
    Ref<EventMilestoneProgressBar> progress;
    Ref<LocalRatingModel> localRatingModel;
    VIEW(LocalRatingWindowUnlockedView)
};
PARTS(LocalRatingWindowUnlockedView, UIContainer, description, timerView, ratingLoader, getRewardButton, progressPlace)

class LocalRatingWindow : public QualificationEntityWindow {
public:
    void Init() override {
        QualificationEntityWindow::Init();
        unlockedView->getRewardButton->OnButtonClickSignal.Add(this, &LocalRatingWindow::GetReward);
        unlockedView->closeSignal.Add(this, &LocalRatingWindow::Close);
    }
    // Needs rating, so AfterModelSet must have run before.
    void AfterAddedToStage() override { Hear(rating->updateStateSignal, &LocalRatingWindow::Redraw); }

protected:
    void AfterModelSet() override { rating = windowModel()->localRatingModel; }
    IQualificationEntity* Instance() const override { return rating; }
    void DrawCloseButton() override { frame->buttonClose->SetVisible(true); }
    void DrawLockedState() override {
        unlockedView->SetVisible(false);
        QualificationEntityWindow::DrawLockedState();
    }
    void DrawActiveState() override {
        QualificationEntityWindow::DrawActiveState();
        unlockedView->SetVisible(true);
        // Init must come before Draw, as DrawRanks uses the blocks that it makes.
        unlockedView->Init();
        unlockedView->Draw(rating).Forget();
    }
    // With a goal quest only the text and the timer change when time runs out; the foot waits for
    // the next updateStateSignal. Without one the window closes.
    void OnActiveTimerTrigger() override { rating->goalQuest() ? unlockedView->DrawHead() : Close(); }
    void CloseButtonClick() override {
        model->canClose = true;
        // Closing also collects a reward that is due, so the player does not leave it behind.
        if (rating->canGetReward()) rating->GetReward();
        Close();
    }

private:
    LocalRatingWindowModel* windowModel() const { return As<LocalRatingWindowModel>(model); }
    void GetReward() { windowModel()->GetReward(); }

    // The qualification follows its quests by itself.
    void Redraw() {
        // A rating that is over and has nothing left to collect keeps its last drawing.
        if (rating->isAvailable() && !rating->isLocked()) DrawActiveState();
    }

    Ref<LocalRatingWindowUnlockedView> unlockedView;
    Ref<LocalRatingModel> rating;
    VIEW(LocalRatingWindow)
};
PARTS(LocalRatingWindow, QualificationEntityWindow, unlockedView)
WINDOW(LocalRatingWindow, "local_rating", "LocalRating/LocalRatingWindow")
}  // namespace
