#pragma once
#include "ui/About.h"

class EpisodeModel;
class EventModel;
class ILocationHost;
class SeasonModel;

// What belongs to an event, an episode or a season, and finds it while that runs.
class IEventEntity {
public:
    virtual int eventId() const = 0;  // 0: none
    virtual EventModel* eventModel() const = 0;
};

class IEpisodeEntity {
public:
    virtual int episodeId() const = 0;
    virtual EpisodeModel* episode() const = 0;
    virtual bool isTimerViewRequired() const = 0;
};

class ISeasonEntity {
public:
    virtual int seasonId() const = 0;
    virtual SeasonModel* season() const = 0;
};

class ITimeLimitedEntity : public ISubject {
public:
    virtual ILocationHost* temporaryModel() const = 0;  // whose time is shown
    virtual bool isTimeLimited() const = 0;
    virtual bool alive() const = 0;  // does that run to which it belongs? What the player has of it may stay longer
    bool isOver() const override { return !alive(); }
};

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
    virtual bool waitsForSeasonLevel() const { return false; }  // else it comes as soon as its season runs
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
