/*
 * Picks the single host whose time is shown, by a fixed order of precedence.
 */
#include "features/events/TimeLimitedEntityUtil.h"
#include "app/base/Timers.h"
#include "world/locations/UserLocationModel.h"

ILocationHost* TimeLimitedEntityUtil::GetTemporaryTarget(ILocationHost* eventModel, ILocationHost* episode,
                                                         ILocationHost* season) {
    if (eventModel) return eventModel;
    if (!episode) return season;
    // The timer may be null; it matters only for an endless episode.
    const bool counts = episode->timer() && episode->timer()->running();
    return !episode->isEndless() || counts ? episode : nullptr;
}
