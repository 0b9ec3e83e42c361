/*
 * Builds achievements, finds the event or episode they belong to, and tests whether their quest
 * chain is long enough.
 */
#include "data/quests/Achievements.h"
#include "data/library/Library.h"
#include "data/raw/Achievements.h"
#include "foundation/Logger.h"

AchievementData::AchievementData(const RawAchievement& raw)
    : id(raw.id),
      index(raw.index),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      alias(raw.alias) {}

EventData* AchievementData::eventData() const { return Library::Instance().GetEvent(eventId); }
EpisodeData* AchievementData::episodeData() const { return Library::Instance().GetEpisode(episodeId); }

bool AchievementData::CheckQuestChainLength() const {
    // With 4 quests and no event or episode, least is 5, so this logs and gives false; a
    // time-limited achievement passes with 1.
    size_t least = isTimeLimited() ? 1 : 5;
    if (questChain.size() >= least) return true;
    Logger::LogError("[library] achievement " + std::to_string(id) + " is disabled. Quest chain length less than " +
                     std::to_string(least));
    return false;
}
