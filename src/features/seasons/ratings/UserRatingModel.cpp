#include "features/seasons/ratings/UserRatingModel.h"
#include <algorithm>
#include "features/seasons/SeasonNames.h"
#include "features/seasons/ratings/RatingItems.h"
#include "foundation/PrefabUtil.h"

RECORD(RawUserRatingData, id, rank, score)
DERIVED_RECORD(RawLocalRatingResponseData, RawUserRatingData, user)

namespace {
struct RowView {
    std::string viewType, folder;
};

RowView ViewFor(const std::string& itemType, bool isMe) {
    if (itemType == RatingItemType::PLAYER_RATING_ITEM) return {"PlayerRatingItem", "Rating/"};
    if (itemType == RatingItemType::RATING_ITEM) return {"RatingItem", ""};
    if (itemType == RatingItemType::LOCAL_RATING_ITEM) return {isMe ? "UserLocalRatingItem" : "LocalRatingItem", ""};
    if (itemType == SeasonItemType::SEASON_RATING_ITEM) return {"SeasonRatingItem", "Season/Rating/"};
    return {};
}
}  // namespace

UserRatingModel::UserRatingModel(const RawUserRatingData& data, std::string categoryIconUrl)
    : id(data.id.value_or(0)),
      topRank(data.rank.value_or(0)),
      score(data.score.value_or(0)),
      categoryIconUrl(std::move(categoryIconUrl)) {}

void UserRatingModel::UpdateScore(int64_t value) {
    if (std::exchange(score, value) != value) updateScoreSignal.Invoke();
}

BaseRenderableItem* UserRatingModel::Render(const std::string& itemType) {
    const RowView view = ViewFor(itemType, isMe());
    if (view.viewType.empty()) return nullptr;
    return ReRender(itemType,
                    PrefabUtil::GetPrefabInstance<RatingItem>("Prefabs/Controls/Item/" + view.folder + view.viewType));
}

BaseRenderableItem* UserRatingModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (GetViewType(itemType).empty()) return nullptr;
    if (auto* row = As<RatingItem>(item)) row->Init(static_cast<IRenderableItem*>(this));
    return item;
}

std::string UserRatingModel::GetViewType(const std::string& itemType) { return ViewFor(itemType, isMe()).viewType; }

void SortByScore(UserRatings& rows) {
    std::ranges::stable_sort(
        rows, [](auto& a, auto& b) { return a->score != b->score ? a->score > b->score : a->topRank < b->topRank; });
}
