/*
 * Works out which players stand in each reward band of the rating, what the band brings and how
 * high its cell is. The category model makes one top list and hands it to a band model for each
 * award, so the bands read the same players. The list made here builds its single row anew at each
 * request, so a change of the season only has to be signalled, not copied.
 */
#include "features/seasons/SeasonRating.h"
#include "app/IUserData.h"
#include "features/resources/ResourcesHandler.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"

namespace {
// The player alone, at the place that his season's record tells.
class OwnPlaceList : public SeasonTopList {
public:
    explicit OwnPlaceList(SeasonModel* season) : season(season) {
        season->changeStateSignal.Add(this, [this] { ratingsCompleteSignal.Invoke(); });
    }
    bool isRatingsReady() const override { return true; }
    BaseTimer* GetTimer() const override { return nullptr; }
    std::vector<SeasonRatingRow> GetRatings() override {
        const PlayerModel* player = season->userData->player();
        return {{player->name(), player->pictureUrl(), player->level(), season->ranking, season->resource()->amount(), true}};
    }

private:
    SeasonModel* const season;
};
}

bool SeasonRatingRewardCategoryModel::FilterUserByRank(const SeasonRatingRow& user) const {
    // Both ends belong to the band, and a "to" of 0 leaves it open: from 11 to 20 takes place 20
    // but not 21, while from 101 to 0 takes 101 and all places after it.
    return user.topRank >= _rewardCategoryData->from && (_rewardCategoryData->to == 0 || user.topRank <= _rewardCategoryData->to);
}

std::vector<SeasonRatingRow> SeasonRatingRewardCategoryModel::GetUsers() const {
    std::vector<SeasonRatingRow> users = _topList->GetRatings();
    std::erase_if(users, [this](auto& user) { return !FilterUserByRank(user); });
    // Negating the score puts the highest first, and equal scores fall back to the smaller place:
    // scores 50, 80, 80 at places 3, 2, 1 come out as places 1, 2, 3.
    std::ranges::sort(users, {}, [](auto& user) { return std::pair(-user.score, user.topRank); });
    // The cut follows the sort so that the best stay, and min keeps resize from padding a short
    // list with blank rows.
    users.resize(std::min(users.size(), MaxCategoryItems));
    return users;
}

// Without players a line says so, as high as a row.
float SeasonRatingRewardCategoryModel::CellHeight() const {
    // Three users give 131 + 3 * 106 + 2 * 10 = 469; none count as one row and give 237.
    const auto rows = static_cast<float>(std::max<size_t>(1, GetUsers().size()));
    return DefaultSeasonRatingItemHeight + UserRatingItemHeight * rows + SeasonRatingItemSpacing * (rows - 1);
}

std::vector<Ref<CostModel>> SeasonRatingRewardCategoryModel::GetRewards() const {
    return season->userData->resourcesHandler()->CreateCostModels(_rewardCategoryData->rewards, "");
}

EnhancedScrollerCellView* SeasonRatingRewardCategoryModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Controls/Item/Season/Rating/SeasonRatingRewardCategoryItem");
}

SeasonRatingCategoryModel::SeasonRatingCategoryModel(SeasonModel* season)
    : SeasonCategoryModelBase(season, SeasonCategoryName::RATING, "Rating/SeasonRatingCategoryItem"), topList(New<OwnPlaceList>(season)) {
    // Without a rating config the tab simply has no bands.
    if (!season->staticData->ratingRewardConfig) return;
    for (auto& award : season->staticData->ratingRewardConfig->awards)
        _rewardCategoryModels.push_back(New<SeasonRatingRewardCategoryModel>(award.get(), topList.get(), season));
}
