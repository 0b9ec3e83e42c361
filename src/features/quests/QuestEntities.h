#pragma once
#include <string>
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
    virtual bool alive() const = 0;  // not limited, or its time has come
    bool isOver() const override { return !alive(); }
};

// A page of the quest book.
class IQuestBookEntity {
public:
    virtual int instanceId() const = 0;
    virtual std::string name() const = 0;
    virtual int sortMajorIndex() const = 0;
    virtual int sortMinorIndex() const = 0;
    virtual bool isCompleted() const = 0;
    virtual bool isNew() const = 0;
    virtual bool isDailyTask() const = 0;
    virtual bool isTimeLimited() const = 0;
    virtual bool isArchived() const = 0;
    virtual bool hasDialogsToReview() const = 0;
    virtual void ReviewDialogs() = 0;
    virtual int LocationId() const = 0;
    virtual std::string GetItemPrefab(const std::string& itemType) const = 0;  // the template of its card
};
