/*
 * Looks up the running event, episode or season behind an entity's ids and picks the one whose
 * time is shown. The handlers of the current user are asked on every call and nothing is cached,
 * so the answers change as soon as theirs do.
 */
#include "features/events/TimeLimitedEntity.h"
#include "app/base/IUserData.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/SeasonsHandler.h"

template<class H, class M>
static M* Running(H* (IUserData::*handler)() const, M* (H::*find)(int) const, int id) {
    // An id of 0 or below, or no current user, gives null before a handler is asked.
    const H* found = id > 0 && IUserData::current ? (IUserData::current->*handler)() : nullptr;
    return found ? (found->*find)(id) : nullptr;
}
EventModel* TimeLimitedEntity::eventModel() const {
    return Running(&IUserData::eventsHandler, &EventsHandler::GetStartedEvent, eventId());
}
EpisodeModel* TimeLimitedEntity::episode() const {
    return Running(&IUserData::episodesHandler, &EpisodesHandler::GetRunningEpisode, episodeId());
}
SeasonModel* TimeLimitedEntity::season() const {
    SeasonModel* running = Running(&IUserData::seasonsHandler, &SeasonsHandler::GetRunningSeason, seasonId());
    // A running season that isn't activated counts only for entities that don't wait for its
    // level.
    return running && (running->isActivated || !waitsForSeasonLevel()) ? running : nullptr;
}

ILocationHost* TimeLimitedEntity::temporaryModel() const {
    return TimeLimitedEntityUtil::GetTemporaryTarget(eventModel(), episode(), season());
}

ILocationHost* TimeLimitedEntityUtil::GetTemporaryTarget(ILocationHost* eventModel, ILocationHost* episode,
                                                         ILocationHost* season) {
    if (eventModel) return eventModel;
    if (!episode) return season;
    // An endless episode without a running timer gives null, even when a season was passed.
    const bool counts = episode->timer() && episode->timer()->running();
    return !episode->isEndless() || counts ? episode : nullptr;
}
