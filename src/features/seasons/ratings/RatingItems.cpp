/*
 * Builds the rows of a rating and the titled range that holds such rows. A row gets its rank and
 * score views in OnCreate, its model in Init, and paints them in DrawItem; from then on a score
 * signal repaints the score alone. A range has to come from Create, which sets up the loader that
 * DrawRows fills and GetCurrentUserItem searches.
 */
#include "features/seasons/ratings/RatingItems.h"
#include <algorithm>
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/controls/UserLevelView.h"
#include "ui/images/UITextureNames.h"
#include "ui/lists/SimpleItemLoader.h"

// A medal for the first three, a number for the others.
class RatingRankView : public UIComponent {
public:
    void DrawItem(int rank) {
        const bool medal = rank >= 1 && rank <= 3;
        // Rank 2 gives a medal and no text, rank 4 the text "4" and no medal. Zero or less shows
        // neither.
        rankTB->SetText(rank > 3 ? std::to_string(rank) : "");
        imageLoader->SetVisible(medal);
        if (medal) imageLoader->SetImage(UIAssets::GetFrame(UITextureNames::getRankIconTextureName(rank)));
    }

private:
    Ref<TextField> rankTB;
    Ref<ImageLoader> imageLoader;
    VIEW(RatingRankView)
};
PARTS(RatingRankView, UIComponent, rankTB, imageLoader)

class RatingScoreView : public UIComponent {
public:
    void DrawItem(int64_t score, const std::string& iconUrl) {
        scoreTB->SetText(std::to_string(score));
        imageLoader->LoadImage(iconUrl).Forget();
    }

private:
    Ref<ImageLoader> imageLoader;
    Ref<TextField> scoreTB;
    VIEW(RatingScoreView)
};
PARTS(RatingScoreView, UIComponent, imageLoader, scoreTB)

PARTS(RatingItem, UserListItem)
TEMPLATE(RatingItem, "Prefabs/Controls/Item/RatingItem")

void RatingItem::OnCreate() {
    UserListItem::OnCreate();
    node->Get<Row>()->padding = {12, 7, 24, 7};
    auto* size = node->Need<SizeHint>();
    // The same constant sets the least and the preferred height, and HeightFor counts with it, so
    // a row must not outgrow it.
    size->least = size->preferred = {-1, Height};
    rankView = PrefabUtil::GetPrefabInstance<RatingRankView>("Prefabs/Controls/Item/Rating/RatingRankView", node);
    // Moved ahead of the children that the base has made.
    rankView->node->ToFirst();
    scoreView = PrefabUtil::GetPrefabInstance<RatingScoreView>("Prefabs/Controls/Item/Rating/RatingScoreView", node);
}

void RatingItem::Init(IRenderableItem* renderedModel) {
    Clear();
    baseModel = renderedModel;
    // The overrides for title, icon and level read this field, so it is set before control passes
    // to the inherited Init. The cast below selects the overload for IUser instead of this one.
    rating = As<UserRatingModel>(renderedModel);
    Init(static_cast<IUser*>(rating.get()));
}

void RatingItem::DrawItem() {
    UserListItem::DrawItem();
    imageLoader->SetVisible(rating->hasUserModel());
    // The player's own row is tested first, so it is Done even without a user model.
    if (auto* card = As<PlateView>(background))
        card->SetState(rating->isMe()           ? PlateState::Done
                       : rating->hasUserModel() ? PlateState::Rest
                                                : PlateState::Locked);
    rankView->DrawItem(rating->topRank);
    DrawScoreView();
    Hear(rating->updateScoreSignal, &RatingItem::DrawScoreView);
}

void RatingItem::DrawLevelView() {
    // A free place has no level, so the view is hidden and the base, which would draw one, is not
    // called.
    levelView->SetVisible(rating->hasUserModel());
    if (rating->hasUserModel()) UserListItem::DrawLevelView();
}

void RatingItem::DrawScoreView() { scoreView->DrawItem(rating->score, rating->categoryIconUrl); }

// Each list has its own templates, so that it can be given a look of its own.
TEMPLATE(RatingItem, "Prefabs/Controls/Item/Rating/PlayerRatingItem")
TEMPLATE(RatingItem, "Prefabs/Controls/Item/LocalRatingItem")
TEMPLATE(RatingItem, "Prefabs/Controls/Item/UserLocalRatingItem")
TEMPLATE(RatingItem, "Prefabs/Controls/Item/Season/Rating/SeasonRatingItem")

// A range of places

PARTS(RankRangeView, UIComponent, title, emptyText, picture, rewardsLoader, rowContainer)

float RankRangeView::HeightFor(size_t rows) {
    // Three rows need 131 + 3 * 116 - 10 = 469, as the last row has no gap after it. Zero rows
    // count as one and need 237.
    return HeadHeight + static_cast<float>(std::max<size_t>(rows, 1)) * (RatingItem::Height + Spacing) - Spacing;
}

RankRangeView* RankRangeView::Create(const char* rowType, SceneObject* parent) {
    auto* view = PrefabUtil::GetPrefabInstance<RankRangeView>("Prefabs/Controls/Item/Rating/RankRangeView", parent);
    view->rowsLoader = New<RenderableItemLoader<RatingItem>>(rowType, view->rowContainer);
    view->emptyText->SetText(Translate("ui_rating_range_empty"));
    return view;
}

void RankRangeView::DrawHead(const std::string& name, const std::string& pictureUrl,
                             const std::vector<Ref<CostModel>>& rewards) {
    title->SetText(name);
    picture->LoadImage(pictureUrl).Forget();
    rewardsLoader->Fill("resource-reward-with-x", rewards);
}

void RankRangeView::DrawRows(const UserRatings& rows) {
    rowsLoader->DrawLoader(rows);
    emptyText->SetVisible(rows.empty());
}

// Searches the row views and not the models, so it has to follow DrawRows. The result is null if
// the player isn't among the rows, and the loader still owns what is returned.
RatingItem* RankRangeView::GetCurrentUserItem() const {
    auto& rows = rowsLoader->GetItems();
    auto found = std::ranges::find_if(rows, [](auto& row) { return row->rating->isMe(); });
    return found == rows.end() ? nullptr : found->get();
}
