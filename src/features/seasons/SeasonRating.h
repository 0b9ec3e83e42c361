#pragma once
#include "features/seasons/SeasonCategories.h"

// A player in the season's rating.
struct SeasonRatingRow {
    std::string name, pictureUrl;
    int level = 0, topRank = 0;
    int64_t score = 0;
    bool isMe = false;
};

// Where the rating tab has its players from.
class SeasonTopList : public Object {
public:
    virtual bool isRatingsReady() const = 0;
    virtual std::vector<SeasonRatingRow> GetRatings() = 0;  // asking may fetch them
    virtual BaseTimer* GetTimer() const = 0;                // until they are stale; or none

    Signal<> ratingsCompleteSignal;
};

// Some places of the rating, what they bring, and who holds them now.
class SeasonRatingRewardCategoryModel : public Object, public IRenderableEnhancedModel {
public:
    static constexpr size_t MaxCategoryItems = 30;
    static constexpr float DefaultSeasonRatingItemHeight = 131, UserRatingItemHeight = 106, SeasonRatingItemSpacing = 10;

    SeasonRatingRewardCategoryModel(SeasonRatingAwardData* award, SeasonTopList* topList, SeasonModel* season)
        : season(season), _rewardCategoryData(award), _topList(topList) {}

    const std::string& Name() const { return _rewardCategoryData->Name; }
    float CellHeight() const;
    bool FilterUserByRank(const SeasonRatingRow& user) const;
    std::vector<SeasonRatingRow> GetUsers() const;  // the best first
    std::vector<Ref<CostModel>> GetRewards() const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    SeasonModel* const season;

private:
    const Ref<SeasonRatingAwardData> _rewardCategoryData;
    const Ref<SeasonTopList> _topList;
};

// It stays open after the season's end, while the places are counted.
class SeasonRatingCategoryModel : public SeasonCategoryModelBase {
public:
    explicit SeasonRatingCategoryModel(SeasonModel* season);

    bool enabled() const override { return true; }
    BaseTimer* GetTimer() const { return season->enableEntities() ? topList->GetTimer() : season->GetRatingDelayTimer(); }
    const std::vector<Ref<SeasonRatingRewardCategoryModel>>& GetRatings() const { return _rewardCategoryModels; }

    const Ref<SeasonTopList> topList;

private:
    std::vector<Ref<SeasonRatingRewardCategoryModel>> _rewardCategoryModels;
};
