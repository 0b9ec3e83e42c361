#pragma once

class ILocationHost;

namespace TimeLimitedEntityUtil {
// Whose time a thing shows: its event's, else its episode's, else its season's. An endless episode has none
// until its last countdown runs.
ILocationHost* GetTemporaryTarget(ILocationHost* eventModel, ILocationHost* episode, ILocationHost* season);
}  // namespace TimeLimitedEntityUtil
