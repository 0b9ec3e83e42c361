/*
 * Draws the season's rating tab: a title with a countdown and a vertical list of reward ranges
 * with their players. SeasonRatingCategoryItem listens to the rating handler and to the current
 * timer. Refresh fills the list if the ratings are ready and otherwise hides it and requests them;
 * the handler's ratingsCompleteSignal then leads to Refresh again. Clear takes back the
 * subscriptions that DrawItem and WatchTimer made.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/seasons/ratings/RatingItems.h"
#include "features/seasons/ratings/SeasonRating.h"
#include "ui/lists/ItemBoard.h"

namespace {
class SeasonRatingRewardCategoryItem : public DrawableCellView<SeasonRatingRewardCategoryModel> {
public:
    void DrawItem() override {
        // Made at the first drawing and kept, so later drawings of this cell only replace the head
        // and the rows.
        if (!range) range = RankRangeView::Create(SeasonItemType::SEASON_RATING_ITEM, node);
        // The background picture comes first; the icon stands in where the config gives no
        // background.
        const std::string& picture = model->BackgroundUrl.empty() ? model->RatingIconUrl : model->BackgroundUrl;
        range->DrawHead(Translate(model->Name()), picture, model->GetRewards());
        range->DrawRows(model->GetRatingModels());
    }

private:
    Ref<RankRangeView> range;
    VIEW(SeasonRatingRewardCategoryItem)
};
PARTS(SeasonRatingRewardCategoryItem, DrawableCellView)
TEMPLATE(SeasonRatingRewardCategoryItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingRewardCategoryItem")

class SeasonRatingRewardCategoriesLoader : public RenderableScrollerDelegate {
public:
    float GetCellViewSize(EnhancedScroller*, int dataIndex) override {
        // The scroller takes the height from the model, so it needs no drawn cell for it.
        return model<SeasonRatingRewardCategoryModel>(dataIndex)->CellHeight();
    }

protected:
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Vertical; }
    VIEW(SeasonRatingRewardCategoriesLoader)
};
PARTS(SeasonRatingRewardCategoriesLoader, RenderableScrollerDelegate)

class SeasonRatingCategoryItem : public SeasonCategoryBaseItem {
public:
    void DrawItem() override {
        category = As<SeasonRatingCategoryModel>(season->GetCategoryByName(SeasonCategoryName::RATING));
        // Both subscriptions come before Refresh, which may request ratings: an answer that came
        // at once would otherwise be missed.
        category->ratingHandler->ratingsCompleteSignal.Add(this, &SeasonRatingCategoryItem::Refresh);
        category->ratingHandler->triggerSignal.Add(this, &SeasonRatingCategoryItem::Refresh);
        Refresh();
    }
    void Refresh() override {
        DrawRatings();
        DrawTimer();
    }
    void Clear() override {
        // Without an earlier DrawItem there is no category and nothing to unsubscribe.
        if (!category) return;
        category->ratingHandler->ratingsCompleteSignal.Remove(this, &SeasonRatingCategoryItem::Refresh);
        category->ratingHandler->triggerSignal.Remove(this, &SeasonRatingCategoryItem::Refresh);
        WatchTimer(nullptr);
    }

private:
    void DrawRatings() {
        const bool ready = category->ratingHandler->isRatingsReady();
        ratingRewardCategoriesLoader->SetVisible(ready);
        if (ready)
            ratingRewardCategoriesLoader->Fill(SeasonItemType::SEASON_RATING_REWARD_CATEGORY_ITEM,
                                               category->GetRatings());
        else category->ratingHandler->RequestRatings();
    }
    void DrawTimer() {
        // Asked for anew each time, because the model hands out a different timer once the season
        // is over.
        WatchTimer(category->GetTimer());
        const std::string time = timer->GetTimeUSFormat();
        // During the season the title counts down to the next renewal and is empty while the timer
        // stands. Afterwards it counts down to the rewards, then says that the rating is over.
        if (season->enableEntities())
            SetTitleText(timer->running() ? Translate("ui_rating_refresh_in") + " " + time : "");
        else
            SetTitleText(timer->running() ? Translate("ui_season_rating_rewards_in", {{"time", time}})
                                          : Translate("ui_season_rating_over"));
    }
    void WatchTimer(BaseTimer* value) {
        // DrawTimer comes here on each tick, so an unchanged timer must leave at once; otherwise
        // its listeners would be taken off and put back every time.
        if (timer.get() == value) return;
        if (timer) timer->tickSignal.Remove(this, &SeasonRatingCategoryItem::DrawTimer);
        if (timer) timer->triggerSignal.Remove(this, &SeasonRatingCategoryItem::Refresh);
        // The old timer is unsubscribed before this and the new one subscribed after it. A null
        // value only ends the watching.
        timer = value;
        if (timer) timer->tickSignal.Add(this, &SeasonRatingCategoryItem::DrawTimer);
        if (timer) timer->triggerSignal.Add(this, &SeasonRatingCategoryItem::Refresh);
    }

    Ref<SeasonRatingRewardCategoriesLoader> ratingRewardCategoriesLoader;
    Ref<SeasonRatingCategoryModel> category;
    // Holds a reference so that the watched timer still exists when its listeners are removed.
    Ref<BaseTimer> timer;
    VIEW(SeasonRatingCategoryItem)
};
PARTS(SeasonRatingCategoryItem, SeasonCategoryBaseItem, ratingRewardCategoriesLoader)
TEMPLATE(SeasonRatingCategoryItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingCategoryItem")
}  // namespace
