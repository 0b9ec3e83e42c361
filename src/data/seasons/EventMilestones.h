#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "data/raw/EventMilestones.h"
#include "engine/core/Object.h"

class EventData;

struct EventMilestoneRelationType {
    static constexpr auto LOCAL_RATING = "local_rating";
};

class MilestoneData {
public:
    explicit MilestoneData(const IRawMilestone& raw)
        : points(raw.points), rewards(CostData::CreateRewards(raw.rewards)), _iconFileId(raw.icon_file_id) {}
    std::string iconUrl() const;

    int points;
    std::vector<CostData> rewards;

private:
    int _iconFileId;
};

class QualificationProgressBarConfig {
public:
    explicit QualificationProgressBarConfig(const IQualificationProgressBarConfig& raw)
        : baseColor(raw.base_color), _raw(raw) {}
    std::string fillUrl() const;
    std::string delimiterUrl() const;
    std::string completedDelimiterUrl() const;

    std::string baseColor;

private:
    IQualificationProgressBarConfig _raw;
};

class MilestoneProgressBarConfig {
public:
    explicit MilestoneProgressBarConfig(const IRawMilestoneProgressBarConfig& raw) : _raw(raw) {}
    std::string iconUrl() const;
    std::string backgroundUrl() const;
    std::string fillUrl() const;

private:
    IRawMilestoneProgressBarConfig _raw;
};

class EventMilestoneUIConfig {
public:
    explicit EventMilestoneUIConfig(const IRawEventMilestoneUIConfig& raw);
    std::string buttonIconUrl() const;
    std::string backgroundUrl() const;
    std::string targetRewardUrl() const;

    std::string name, description;
    std::optional<IEventMilestoneRelation> relation;
    QualificationProgressBarConfig qualificationProgressBarConfig;
    MilestoneProgressBarConfig milestoneProgressBarConfig;

private:
    int _buttonIconFileId, _backgroundFileId, _targetRewardFileId;
};

// A track of points with a reward at each of its milestones.
class EventMilestoneData : public Object {
public:
    explicit EventMilestoneData(const IRawEventMilestoneData& raw);
    int getMaxMilestoneIndex() const { return static_cast<int>(milestones.size()) - 1; }
    int GetMaxPoints() const { return milestones.empty() ? 0 : milestones.back().points; }
    const std::vector<CostData>& GetMilestoneRewards(int index) const { return milestones.at(index).rewards; }
    int GetFinalMilestoneRewardAmount() const;
    EventData* GetEvent() const;

    const int id;
    const float startTime, endTime;
    const int minLevel, unlockQuestId, goalQuestId;
    std::vector<MilestoneData> milestones;
    const bool cyclical;
    const int eventId;
    const EventMilestoneUIConfig ui;
};
