/*
 * Turns raw rating records into rows, picks the prefab for each kind of list, and orders rows by
 * score. Fields absent from a record become 0.
 */
#include "features/seasons/ratings/UserRatingModel.h"
#include <algorithm>
#include "features/seasons/SeasonNames.h"
#include "features/seasons/ratings/RatingItems.h"

RECORD(RawUserRatingData, id, rank, score)
DERIVED_RECORD(RawLocalRatingResponseData, RawUserRatingData, user)

UserRatingModel::UserRatingModel(const RawUserRatingData& data, std::string categoryIconUrl)
    : id(data.id.value_or(0)),
      topRank(data.rank.value_or(0)),
      score(data.score.value_or(0)),
      categoryIconUrl(std::move(categoryIconUrl)) {}

void UserRatingModel::UpdateScore(int64_t value) {
    // The new score is stored before the signal goes out, so listeners read the current value; an
    // equal score sends nothing.
    if (std::exchange(score, value) != value) updateScoreSignal.Invoke();
}

std::string UserRatingModel::ItemTemplate(const std::string& itemType) {
    if (itemType == RatingItemType::PLAYER_RATING_ITEM) return "Prefabs/Controls/Item/Rating/PlayerRatingItem";
    if (itemType == RatingItemType::RATING_ITEM) return "Prefabs/Controls/Item/RatingItem";
    if (itemType == RatingItemType::LOCAL_RATING_ITEM)
        return isMe() ? "Prefabs/Controls/Item/UserLocalRatingItem" : "Prefabs/Controls/Item/LocalRatingItem";
    if (itemType == SeasonItemType::SEASON_RATING_ITEM) return "Prefabs/Controls/Item/Season/Rating/SeasonRatingItem";
    // An item type not known here gives an empty path.
    return "";
}

// With scores 500, 900 and 500 at places 3, 8 and 2, the order becomes 8, 2, 3. Rows equal in both
// keep their order.
void SortByScore(UserRatings& rows) {
    std::ranges::stable_sort(
        rows, [](auto& a, auto& b) { return a->score != b->score ? a->score > b->score : a->topRank < b->topRank; });
}
