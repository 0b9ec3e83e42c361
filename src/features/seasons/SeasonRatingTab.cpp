/*
 * Draws the rating tab as a vertical scroller of reward bands, each with its rewards and a row for
 * each of its players. Init finds the category model, and Refresh fills the scroller from it: at
 * drawing, when the top list reports its ratings complete, and when the followed timer triggers.
 * Each cell takes its rows from the band model, which also tells the scroller the height, so row
 * layout and height constants must change together. Init has to come before Refresh and Clear, as
 * both use the category.
 */
#include "app/Translator.h"
#include "engine/Parts.h"
#include "features/resources/CostModel.h"
#include "features/seasons/SeasonRating.h"
#include "foundation/PrefabUtil.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/TextField.h"

namespace {
class SeasonRatingItem : public UIComponent {
public:
    void DrawItem(const SeasonRatingRow& user, const std::string& pointsIconUrl) {
        rankView->SetText(std::to_string(user.topRank));
        picture->LoadImage(user.pictureUrl).Forget();
        title->SetText(user.name);
        levelView->SetText(Translate("ui_level_requirement") + " " + std::to_string(user.level));
        scoreView->SetText(std::to_string(user.score));
        scoreIcon->LoadImage(pointsIconUrl).Forget();
        // The Done plate is what sets the player's own row apart from the others here.
        node->Get<PlateView>()->SetState(user.isMe ? PlateState::Done : PlateState::Rest);
    }

    Ref<TextField> rankView, title, levelView, scoreView;
    Ref<ImageLoader> picture, scoreIcon;

private:
    VIEW(SeasonRatingItem)
};
PARTS(SeasonRatingItem, UIComponent, rankView, title, levelView, scoreView, picture, scoreIcon)
TEMPLATE(SeasonRatingItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingItem")

// The name of some places with their rewards, and their players under it.
class SeasonRatingRewardCategoryItem : public DrawableCellView<SeasonRatingRewardCategoryModel> {
public:
    void DrawItem() override {
        DrawableCellView::DrawItem();
        rewardsLoader->Fill("resource-reward-with-x", model->GetRewards());
        // A cell can be drawn again, so the rows of the last drawing go first; hiding them keeps
        // them out of sight however soon they are destroyed.
        for (auto& row : players->children()) row->SetActive(false);
        players->DestroyChildren();
        // Asked once, because each call filters and sorts the ratings anew, and the rows and the
        // line for an empty band should speak of the same players.
        const auto users = model->GetUsers();
        for (auto& user : users) {
            auto* row = PrefabUtil::GetPrefabInstance<SeasonRatingItem>("Prefabs/Controls/Item/Season/Rating/SeasonRatingItem", players);
            row->DrawItem(user, model->season->resource()->iconUrl());
        }
        _emptyRatingComponent->SetText(users.empty() ? Translate("ui_season_rating_empty") : "");
    }

    Ref<SimpleItemLoader> rewardsLoader;
    Ref<SceneObject> players;
    Ref<TextField> _emptyRatingComponent;

protected:
    std::string GetTitle() const override { return Translate(model->Name()); }
    // The category model makes no bands without this config, so the cells it feeds can rely on it.
    std::string GetIconUrl() const override { return model->season->staticData->ratingRewardConfig->RatingIconUrl(); }
    VIEW(SeasonRatingRewardCategoryItem)
};
PARTS(SeasonRatingRewardCategoryItem, DrawableCellView, rewardsLoader, players, _emptyRatingComponent)
TEMPLATE(SeasonRatingRewardCategoryItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingRewardCategoryItem")

class SeasonRatingRewardCategoriesLoader : public RenderableScrollerDelegate {
public:
    void Init() override {
        SetDirection(ScrollDirection::Vertical);
        RenderableScrollerDelegate::Init();
    }
    // The height comes from the model, not from a drawn cell, so each request runs GetUsers with
    // its filter and sort.
    float GetCellViewSize(EnhancedScroller*, int dataIndex) override { return model<SeasonRatingRewardCategoryModel>(dataIndex)->CellHeight(); }
    VIEW(SeasonRatingRewardCategoriesLoader)
};
PARTS(SeasonRatingRewardCategoriesLoader, RenderableScrollerDelegate)

class SeasonRatingCategoryItem : public SeasonCategoryBaseItem {
public:
    using SeasonCategoryBaseItem::Init;
    void Init(SeasonModel* value) override {
        SeasonCategoryBaseItem::Init(value);
        category = As<SeasonRatingCategoryModel>(season->GetCategoryByName(SeasonCategoryName::RATING));
        category->topList->ratingsCompleteSignal.Add(this, &SeasonRatingCategoryItem::Refresh);
    }
    void DrawItem() override { Refresh(); }
    void Refresh() override {
        ratingRewardCategoriesLoader->Fill(SeasonItemType::SEASON_RATING_REWARD_CATEGORY_ITEM, category->GetRatings());
        // The bands are filled in either case; the scroller is only enabled once the list is
        // ready.
        ratingRewardCategoriesLoader->SetEnabled(category->topList->isRatingsReady());
        // The timer is asked for anew each time, since the category changes from the list's timer
        // to the rating delay timer when the season stops being enabled.
        Follow(category->GetTimer());
    }
    void Clear() override {
        // Takes back what Init and Follow subscribed, so that neither the list nor the timer calls
        // a cleared item.
        category->topList->ratingsCompleteSignal.Remove(this, &SeasonRatingCategoryItem::Refresh);
        Follow(nullptr);
    }

    Ref<SeasonRatingRewardCategoriesLoader> ratingRewardCategoriesLoader;

private:
    // Keeps at most one timer subscribed. The old one is let go even if the new one is the same,
    // so repeated refreshes don't pile up handlers; null just ends the following.
    void Follow(BaseTimer* value) {
        if (timer) timer->triggerSignal.Remove(this, &SeasonRatingCategoryItem::Refresh);
        timer = value;
        if (timer) timer->triggerSignal.Add(this, &SeasonRatingCategoryItem::Refresh);
    }

    Ref<SeasonRatingCategoryModel> category;
    Ref<BaseTimer> timer;
    VIEW(SeasonRatingCategoryItem)
};
PARTS(SeasonRatingCategoryItem, SeasonCategoryBaseItem, ratingRewardCategoriesLoader)
TEMPLATE(SeasonRatingCategoryItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingCategoryItem")
}
