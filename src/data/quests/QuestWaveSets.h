/*
 * Holds the definition of a wave set, copied out of its raw record at construction and mostly
 * constant afterwards.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/QuestWaveSets.h"
#include "engine/core/Object.h"

// A campaign whose quests come in waves.
class QuestWaveSetData : public Object {
public:
    explicit QuestWaveSetData(const RawQuestWaveSetData& raw);

    static constexpr int DefaultReminderFrequency = 3, DefaultReminderStartMilestone = 1;

    const int Id;
    const std::string Alias;
    // -1 marks an id that the raw record lacks.
    const int PointResourceId, PremiumPassResourceId, ObjectId;
    const std::vector<RawQuestWaveSetWaveData> Waves;
    const std::vector<RawQuestWaveSetMilestoneData> Milestones;
    const std::string InboxRewardCaptionAlias, InboxRewardMessageAlias;
    const std::optional<Cost> FinalReward;
    // Not const, because the constructor assigns these in its body, after the check for a ui
    // block.
    int ReminderFrequency = DefaultReminderFrequency, ReminderStartMilestone = DefaultReminderStartMilestone;
    std::string FinalRewardDescriptionAlias;
};
