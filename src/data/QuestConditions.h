#pragma once
#include <string>
#include <vector>
#include "data/Tags.h"
#include "data/raw/QuestConditions.h"
#include "engine/Object.h"

struct QuestConditionState { static constexpr auto PROGRESS = "progress", COMPLETED = "completed"; };

// One thing to do for a quest. What its kind looks for stands in the attributes.
class QuestConditionData : public Object {
public:
    QuestConditionData(const RawQuestCondition& raw, bool completes);
    static Ref<QuestConditionData> Create(const RawQuestCondition& raw);

    bool canBeSkipped() const { return premiumSkipRate > 0; }
    const std::string& GetDescription() const { return description; }
    std::string GetStateType() const { return _completes ? QuestConditionState::COMPLETED : QuestConditionState::PROGRESS; }
    std::string GetTags() const;

    const int id, questId;
    const std::string type;
    const int capacity;  // how many, how much or how often
    const float premiumSkipRate;
    const std::string descriptionAlias;
    std::string description;
    const int iconFileId;
    std::string iconUrl;
    const int sortIndex, level, time;
    const std::optional<RawQuestConditionAttribute> attributes;
    const Tags tags;

private:
    bool _completes;
};
