#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "data/seasons/EventMilestones.h"
#include "engine/core/Object.h"

struct RawLocalRatingData;
struct RawLocalRatingRewardConfig;
struct RawLocalRatingUIConfig;

// What the players of a range of ranks win.
class LocalRatingRewardConfig {
public:
    explicit LocalRatingRewardConfig(const RawLocalRatingRewardConfig& raw);

    int from, to;  // 0: up to the group's size
    std::vector<CostData> costs;
    std::string name;
};

class LocalRatingUIConfig {
public:
    explicit LocalRatingUIConfig(const RawLocalRatingUIConfig& raw);
    std::string buttonIconFileUrl() const;
    std::string rewardBlockUrl() const;
    std::string ratingIconUrl() const;
    std::string progressDelimiterUrl() const { return qualificationProgressBarConfig.delimiterUrl(); }
    std::string progressCompletedDelimiterUrl() const { return qualificationProgressBarConfig.completedDelimiterUrl(); }
    std::string progressBarFillUrl() const { return qualificationProgressBarConfig.fillUrl(); }

    std::string name;
    int ratingIconFileId, rewardBlockFileId, buttonIconFileId;
    QualificationProgressBarConfig qualificationProgressBarConfig;
};

// A contest between the players of a small group.
class LocalRatingData : public Object {
public:
    explicit LocalRatingData(const RawLocalRatingData& raw);

    const int id, startTime, endTime, goalQuestId, unlockCompleteQuestId;
    std::vector<LocalRatingRewardConfig> rewardConfigs;
    const int groupLimit;
    const LocalRatingUIConfig uiConfig;
    const int level, eventId;
};
