/*
 * Holds the season's list of best players, splits it into ranges of places with rewards, and picks
 * the timer to show beside it. SeasonRatingCategoryModel creates the rating, then the handler for
 * it, then a range model for each award of the config, and all ranges share that handler. They
 * keep no rows of their own but filter the handler's current list whenever they are asked.
 */
#include "features/seasons/ratings/SeasonRating.h"
#include "app/base/IUserData.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/seasons/ratings/RatingItems.h"
#include "features/seasons/ratings/RatingsController.h"
#include "features/social/SocialIntegrationController.h"
#include "foundation/PrefabUtil.h"

SeasonTopRatingsHandler::SeasonTopRatingsHandler(SeasonModel* season, RatingCategoryModel* category,
                                                 TimerController* timerController)
    : TopRatingsHandler(category, timerController), season(season) {
    ratingsCompleteSignal.Add(this, &SeasonTopRatingsHandler::StopAfterEnd);
    season->completeSignal.Add(this, &SeasonTopRatingsHandler::OnSeasonComplete);
}

SeasonRatingRewardCategoryModel::SeasonRatingRewardCategoryModel(SeasonRatingAwardData* rewardCategoryData,
                                                                 RatingsHandler* ratingHandler,
                                                                 ResourcesHandler* resourcesHandler)
    : _rewardCategoryData(rewardCategoryData), _ratingHandler(ratingHandler), _resourcesHandler(resourcesHandler) {}

// Counts the same filtered rows that the cell draws, so height and content agree as long as both
// use GetRatingModels.
float SeasonRatingRewardCategoryModel::CellHeight() const { return RankRangeView::HeightFor(GetRatingModels().size()); }

UserRatings SeasonRatingRewardCategoryModel::GetRatingModels() const {
    // Rows keep the handler's order and end at MaxCategoryItems. An award from 4 to 10 takes
    // places 4 to 10; one from 11 to 0 has no upper end, so of 100 placed players 90 match and the
    // first 30 are returned.
    UserRatings rows;
    for (auto& row : _ratingHandler->GetRatings())
        if (rows.size() < MaxCategoryItems && row->IsInRange(_rewardCategoryData->from, _rewardCategoryData->to))
            rows.push_back(row);
    return rows;
}

std::vector<Ref<CostModel>> SeasonRatingRewardCategoryModel::GetRewards() const {
    return _resourcesHandler->CreateCostModels(_rewardCategoryData->rewards, "");
}

EnhancedScrollerCellView* SeasonRatingRewardCategoryModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(
        "Prefabs/Controls/Item/Season/Rating/SeasonRatingRewardCategoryItem");
}

// The class declares rating before ratingHandler, so it is already set when rating.get() is passed
// on; keep that order.
SeasonRatingCategoryModel::SeasonRatingCategoryModel(SeasonModel* season)
    : SeasonCategoryModelBase(season, SeasonCategoryName::RATING, "Rating/SeasonRatingCategoryItem"),
      rating(season->userData->socialIntegration()->ratingsController->CreateCategory(season->resource())),
      ratingHandler(New<SeasonTopRatingsHandler>(season, rating.get(), season->userData->timerController())) {
    rating->CanUpdateRank = false;
    const SeasonRatingRewardConfig* config = season->staticData->ratingRewardConfig;
    // Without a config the rating and its handler exist all the same, and only the list of ranges
    // stays empty.
    if (!config) return;
    for (auto& award : config->awards) {
        auto range = New<SeasonRatingRewardCategoryModel>(award.get(), ratingHandler.get(),
                                                          season->userData->resourcesHandler());
        range->BackgroundUrl = config->BackgroundFileUrl();
        range->RatingIconUrl = config->RatingIconUrl();
        _rewardCategoryModels.push_back(range);
    }
}

// The answer switches to another timer once enableEntities() turns false, so callers have to ask
// again instead of keeping the pointer.
BaseTimer* SeasonRatingCategoryModel::GetTimer() const {
    return season->enableEntities() ? ratingHandler->GetTimer() : season->GetRatingDelayTimer();
}
