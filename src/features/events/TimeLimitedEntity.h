#pragma once
#include "features/quests/QuestEntities.h"

class ILocationHost;

// What may belong to an event, an episode or a season, and is then in the game only while that runs. It says to which;
// nobody needs to tell it when that begins or ends.
class TimeLimitedEntity : public Object,
                          public ITimeLimitedEntity,
                          public IEventEntity,
                          public IEpisodeEntity,
                          public ISeasonEntity {
public:
    EventModel* eventModel() const override;
    EpisodeModel* episode() const override;
    SeasonModel* season() const override;
    virtual bool isEnabledForSeason() const { return season(); }
    bool isTimeLimited() const override { return eventId() > 0 || episodeId() > 0 || seasonId() > 0; }
    bool alive() const override { return !isTimeLimited() || eventModel() || episode() || isEnabledForSeason(); }
    bool isTimerViewRequired() const override { return alive() && temporaryModel(); }
    ILocationHost* temporaryModel() const override;
};

namespace TimeLimitedEntityUtil {
// Whose time a thing shows: its event's, else its episode's, else its season's. An endless episode has none
// until its last countdown runs.
ILocationHost* GetTemporaryTarget(ILocationHost* eventModel, ILocationHost* episode, ILocationHost* season);
}  // namespace TimeLimitedEntityUtil
