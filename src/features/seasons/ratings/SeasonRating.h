#pragma once
#include "features/seasons/SeasonCategories.h"
#include "features/seasons/ratings/RatingsHandler.h"

class CostModel;
class RatingCategoryModel;
class ResourcesHandler;

// The best of a season, renewed at its end, too.
class SeasonTopRatingsHandler : public TopRatingsHandler {
public:
    SeasonTopRatingsHandler(SeasonModel* season, RatingCategoryModel* category, TimerController* timerController);

protected:
    void SortRatings() override { SortByScore(ratings); }

private:
    void OnSeasonComplete(SeasonModel*) {
        OnTrigger();  // who looks at it now sees the final places
        ratingsTimer->Stop();
    }
    void StopAfterEnd() {
        if (!season->enableEntities() && !ratings.empty()) ratingsTimer->Stop();  // what failed is asked for again
    }
    SeasonModel* const season;
};

// A range of places with its rewards, and the players who hold them now.
class SeasonRatingRewardCategoryModel : public Object, public IRenderableEnhancedModel {
public:
    static constexpr size_t MaxCategoryItems = 30;

    SeasonRatingRewardCategoryModel(SeasonRatingAwardData* rewardCategoryData, RatingsHandler* ratingHandler,
                                    ResourcesHandler* resourcesHandler);

    const std::string& Name() const { return _rewardCategoryData->Name; }
    float CellHeight() const;
    UserRatings GetRatingModels() const;
    std::vector<Ref<CostModel>> GetRewards() const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    std::string BackgroundUrl, RatingIconUrl;

private:
    const Ref<SeasonRatingAwardData> _rewardCategoryData;
    const Ref<RatingsHandler> _ratingHandler;
    ResourcesHandler* const _resourcesHandler;
};

// The only tab that stays after the season's end.
class SeasonRatingCategoryModel : public SeasonCategoryModelBase {
public:
    explicit SeasonRatingCategoryModel(SeasonModel* season);

    bool enabled() const override { return true; }
    BaseTimer* GetTimer() const;  // until the list is renewed; after the season, until the rewards are given
    const std::vector<Ref<SeasonRatingRewardCategoryModel>>& GetRatings() const { return _rewardCategoryModels; }

    const Ref<RatingCategoryModel> rating;
    const Ref<RatingsHandler> ratingHandler;

private:
    std::vector<Ref<SeasonRatingRewardCategoryModel>> _rewardCategoryModels;
};
