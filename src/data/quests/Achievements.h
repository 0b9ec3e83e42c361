/*
 * Describes an achievement whose quests, names and pictures are added after construction.
 */
#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "engine/core/Object.h"

struct RawAchievement;

// A chain of quests under one name.
class AchievementData : public Object {
public:
    explicit AchievementData(const RawAchievement& raw);

    // An id of 0 stands for no event or episode; one positive id is enough.
    bool isTimeLimited() const { return eventId > 0 || episodeId > 0; }
    EventData* eventData() const;
    EpisodeData* episodeData() const;
    bool CheckQuestChainLength() const;

    const int id, index, eventId, episodeId;
    const std::string alias;
    std::string name, iconURL, imageURL;
    // Must be filled before CheckQuestChainLength is called, or the check fails.
    std::vector<Ref<QuestData>> questChain;
    std::string progressFillUrl, progressBackgroundUrl, backgroundFileUrl;  // of time-limited ones
};
