/*
 * Ties each countdown of a season to its timer type, the command for its end and the model it is
 * about. The type is a reference parameter, so it needs a named constant with static storage, not
 * a literal. The target is the season unless an alias names another, as the daily task slot does.
 * The start countdown shares the template but overrides what happens at the end.
 */
#pragma once
#include "app/base/Timers.h"
#include "features/seasons/SeasonCommands.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/tasks/SeasonTasks.h"

// A countdown that ends with a command about its target.
template<const char* const& Type, class Command, class Target = SeasonModel>
using SeasonCountdown = TimerBehaviorOf<CommandTimer<Type, Command, Target>>;

using SeasonTimerBehavior = SeasonCountdown<TimerType::TYPE_SEASON, SeasonTriggerCommand>;
using SeasonRatingTimerBehavior = SeasonCountdown<TimerType::TYPE_SEASON_RATING, SeasonTriggerDelayRatingCommand>;
using SeasonDailyTaskResetTimerBehavior =
    SeasonCountdown<TimerType::TYPE_SEASON_DAILY_TASK, SeasonTriggerRestTimerCommand>;
using SeasonGlobalTaskStageTimerBehavior =
    SeasonCountdown<TimerType::TYPE_SEASON_GLOBAL_TASK_STAGE, SeasonTriggerGlobalTaskStageCommand>;
using SeasonDailyTaskSlotTimerBehavior = SeasonCountdown<TimerType::TYPE_SEASON_DAILY_TASK_SLOT,
                                                         SeasonTriggerDailyTaskSlotCommand, SeasonDailyTaskSlotModel>;

// Tells the handler instead of the server.
class SeasonStartTimerBehavior : public SeasonCountdown<TimerType::TYPE_SEASON_START, SeasonTriggerCommand> {
public:
    // The handler is kept as a plain pointer and must outlive the countdown.
    SeasonStartTimerBehavior(SeasonsHandler* seasonsHandler, SeasonModel* season, TimerController* timerController)
        : TimerBehaviorOf(season, timerController), seasonsHandler(seasonsHandler) {}
    // The cast holds because the constructor takes nothing but a SeasonModel as target.
    void OnTrigger() override { seasonsHandler->HandleStartSeason(static_cast<SeasonModel*>(target)); }

private:
    SeasonsHandler* const seasonsHandler;
};
