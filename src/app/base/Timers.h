#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>
#include "engine/core/Signal.h"
#include "net/Forward.h"

class TimerController;

// Whom a timer tells that its time is up.
class ITriggerable {
public:
    virtual int instanceId() const = 0;
    virtual void OnTrigger() = 0;
};

// One countdown against the device's clock. A time of 0 fires at once, one below 0 never.
class BaseTimer : public Object {
public:
    explicit BaseTimer(ITriggerable* target) : target(target) {}

    int time() const { return secondsLeft; }
    bool running() const { return secondsLeft > 0; }
    bool canSkip() const { return secondsLeft > 0; }
    virtual std::string id() const;
    virtual Ref<AbstractCommand> GetTriggerCommand();  // tells the server; none tells nobody

    void UpdateTime(int newTimeLeft);
    void Tick(int64_t appTime);
    void Stop();
    void Clear();
    std::string GetDebugInfo() const;
    std::string GetTimeActiveFormat() const;  // "01:02:05"
    std::string GetTimeUSFormat() const;      // "2d 5h"
    void LogTime(bool value) { logEnabled = value; }

    Signal<> triggerSignal;
    Signal<> tickSignal;
    Signal<> updateSignal;
    Signal<> stopSignal;

    std::string type;
    bool sleep = true;
    bool logEnabled = false;
    bool due = false;           // its time is up, and no record has come since
    int64_t timeOfUpdate = 0;   // in milliseconds
    int64_t secondsToTick = 0;  // as given then
    int secondsLeft = 0;
    ITriggerable* target;

private:
    void CheckTime();
};

// Anything whose time runs out.
class ITemporary {
public:
    virtual BaseTimer* timer() const = 0;
};

// Binds one timer to its target, which owns it.
class TimerBehavior : public Object {
public:
    TimerBehavior(ITriggerable* target, TimerController* timerController)
        : target(target), timerController(timerController) {}
    ~TimerBehavior() override {
        if (timer && timerController) Clear();
    }

    bool running() const { return timer && timer->running(); }
    void SetSleep(bool value) { timer->sleep = value; }
    BaseTimer* GetTimer() const { return timer; }
    int GetSkipPrice() const { return CalculateSkipPrice(timer->secondsLeft); }
    int CalculateSkipPrice(int time) const;  // in premium currency

    virtual void OnTrigger();
    virtual void UpdateTime(std::optional<int> timeLeft);  // none stops it without firing
    void Stop() { timer->Stop(); }
    void Log() { timer->LogTime(true); }
    void Clear();

    Ref<BaseTimer> timer;
    ITriggerable* target;
    Weak<TimerController> timerController;  // at the end of the game it may go first

protected:
    void AfterNew() override;
    virtual Ref<BaseTimer> CreateTimer(ITriggerable* target) { return New<BaseTimer>(target); }
};

// Bears a type, and tells the server nothing.
template<const char* const& Type>
class TypedTimer : public BaseTimer {
public:
    explicit TypedTimer(ITriggerable* target) : BaseTimer(target) { type = Type; }
};

// Ends with a command that takes its target, or only the target's number where no class is named.
template<const char* const& Type, class Command, class Target = void>
class CommandTimer : public TypedTimer<Type> {
public:
    using TypedTimer<Type>::TypedTimer;
    Ref<AbstractCommand> GetTriggerCommand() override {
        if constexpr (std::is_void_v<Target>) return New<Command>(this->target->instanceId());
        else return New<Command>(static_cast<Target*>(this->target));
    }
};

// Binds a timer of this class.
template<class Timer>
class TimerBehaviorOf : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override { return New<Timer>(target); }
};

// Ticks every timer that is awake once a second, and keeps the server's clock.
class TimerController : public Object {
public:
    explicit TimerController(IDataAccessLayer* dataAccessLayer);

    void AddTimer(BaseTimer* timer) { _timers.push_back(timer); }
    void RemoveTimer(BaseTimer* timer);
    virtual void SendTrigger(BaseTimer* timer);
    void SendTriggerLater(BaseTimer* timer, int seconds);
    virtual void TriggerTarget(ITriggerable* target) {
        if (target) target->OnTrigger();
    }
    void Start();
    void OnDisconnect();
    void SetServerTimestamp(int value);
    int GetActualTime() const;
    bool IsTimeReached(int timestamp) const { return GetActualTime() > timestamp; }
    int GetTimeDifference(int timestamp) const { return timestamp - GetActualTime(); }

    int serverTimeStamp = 0;
    int64_t timeFromStart;  // the device's time when the server's was set; in milliseconds, or this clock ran ahead
    bool started = false;
    int nextTickSeconds = 0;
    float startTime = 0;

private:
    void OnFrame();
    void OnTimerTick();

    IDataAccessLayer* _dataAccessLayer;
    std::vector<Ref<BaseTimer>> _timers;
};

// The timers of a visited location stand still.
class VisitTimerController : public TimerController {
public:
    using TimerController::TimerController;
    void SendTrigger(BaseTimer* timer) override { timer->due = false; }
    void TriggerTarget(ITriggerable*) override {}
};

namespace TimerType {
inline constexpr const char* TYPE_PRE_PROLONG = "pre_prolong";
inline constexpr const char* TYPE_PRE_END_EVENT = "pre_end_event";
inline constexpr const char* TYPE_RESOURCE = "resource";
inline constexpr const char* TYPE_OBJECT = "object";
inline constexpr const char* TYPE_OBJECT_UPGRADE = "upgrade";
inline constexpr const char* TYPE_LIFE_TIME = "life_time";
inline constexpr const char* TYPE_CHARACTER = "character";
inline constexpr const char* TYPE_DAILY_BONUS = "daily_bonus";
inline constexpr const char* TYPE_RATING = "rating";
inline constexpr const char* TYPE_GIFT = "gift";
inline constexpr const char* TYPE_SPECIAL_OFFER = "special_offer";
inline constexpr const char* TYPE_RESTART = "restart";
inline constexpr const char* TYPE_USER_SAVE = "user_save";
inline constexpr const char* TYPE_ORDER = "order";
inline constexpr const char* TYPE_AREA_UNLOCK = "area";
inline constexpr const char* TYPE_DAILY_TASK = "daily";
inline constexpr const char* TYPE_FAKE_WORK = "fake_work";
inline constexpr const char* TYPE_EVENT = "event";
inline constexpr const char* TYPE_QUEST = "quest";
inline constexpr const char* TYPE_CONDITION = "quest_condition";
inline constexpr const char* TYPE_EPISODE = "episode";
inline constexpr const char* TYPE_STOCK_DESTROYER = "stock_destroyer";
inline constexpr const char* TYPE_OBJECT_WISH = "object_wish";
inline constexpr const char* TYPE_SEASON = "season";
inline constexpr const char* TYPE_SEASON_DAILY_TASK = "season_daily_task";
inline constexpr const char* TYPE_SEASON_DAILY_TASK_SLOT = "season_daily_task_slot";
inline constexpr const char* TYPE_SEASON_GLOBAL_TASK_STAGE = "season_global_task_stage";
inline constexpr const char* TYPE_SEASON_START = "season_start";
inline constexpr const char* TYPE_SEASON_RATING = "season_rating";
inline constexpr const char* TYPE_MODIFIER = "modifier";
inline constexpr const char* TYPE_LOCAL_RATING = "local_rating";
inline constexpr const char* TYPE_EVENT_MILESTONE = "event_milestone";
inline constexpr const char* TYPE_MERGE_MINI_GAME_DECK = "merge_mini_game_deck";
inline constexpr const char* TYPE_MERGE_MINI_GAME = "merge_game_object";
inline constexpr const char* TYPE_PIGGY_BANK_COOLDOWN = "piggy_bank_cooldown";
inline constexpr const char* TYPE_PIGGY_BANK = "piggy_bank";
inline constexpr const char* TYPE_PURCHASE_CHAIN = "purchase_chain";
inline constexpr const char* TYPE_LOCATION_ENTOURAGE = "location_entourage";
inline constexpr const char* TYPE_PLAYTIME_REWARD = "playtime_reward";
inline constexpr const char* TYPE_PLAYTIME_REWARD_MILESTONE = "playtime_reward_milestone";
inline constexpr const char* TYPE_QUEST_WAVE_SET = "quest_wave_set";
inline constexpr const char* TYPE_QUEST_WAVE_SET_WAVE = "quest_wave_set_wave";
inline constexpr const char* TYPE_QUEST_CHAIN_OFFER = "quest_chain_offer";
inline constexpr const char* TYPE_EVENT_SPAWN_OBJECT = "event_spawn_object";
}  // namespace TimerType
