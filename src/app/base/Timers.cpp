/*
 * Counts timers down by the device's clock and tells the server when one runs out. Once started,
 * the controller ticks its awake timers about once a second, and each works out its remaining time
 * from the moment of its last update. A timer that reaches zero goes to rest and signals its
 * behavior, which tells the target first and then has the controller send the timer's command. The
 * due flag ties that firing to later attempts, and a new time or a stop clears it.
 */
#include "app/base/Timers.h"
#include <ctime>
#include "app/base/StringUtils.h"
#include "app/base/TimerAge.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/core/Time.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/Command.h"
#include "net/DataAccessLayer.h"
#include "net/InUse.h"

// The local time of day, for the trace.
static std::string Now() {
    const int64_t milliseconds = Time::utcMilliseconds();
    const std::time_t seconds = milliseconds / 1000;
    char text[32];
    const size_t length = std::strftime(text, sizeof text, "%I:%M:%S", std::localtime(&seconds));
    std::snprintf(text + length, sizeof text - length, ".%03d", static_cast<int>(milliseconds % 1000));
    return text;
}
static void Trace(const std::string& text) { Logger::LogInfo("[timer] " + text); }

std::string BaseTimer::id() const { return std::to_string(target ? target->instanceId() : 0) + "_" + type; }
Ref<AbstractCommand> BaseTimer::GetTriggerCommand() { return nullptr; }

// One value for all timers and the server's clock. TimerAge objects must not be nested, since the
// end of the inner one sets it to 0 for the outer one too.
static int64_t age = 0;
TimerAge::TimerAge(int64_t milliseconds) { age = milliseconds; }
TimerAge::~TimerAge() { age = 0; }
static int64_t Moment() { return Time::utcMilliseconds() - age; }

void BaseTimer::UpdateTime(int newTimeLeft) {
    // For a record 5000 ms old that gives 60 seconds, this lies 5 seconds back, so the next tick
    // shows about 55.
    timeOfUpdate = Moment();
    secondsToTick = secondsLeft = newTimeLeft;
    if (logEnabled) Trace("update time. Updated at:" + std::to_string(timeOfUpdate) + "ms. Now:" + Now());
    // A time of 0 leaves the timer awake, which lets CheckTime fire it right here.
    sleep = newTimeLeft < 0;
    due = false;
    CheckTime();
    updateSignal.Invoke();
}

void BaseTimer::Tick(int64_t appTime) {
    const int64_t remaining = timeOfUpdate + secondsToTick * 1000 - appTime;
    secondsLeft = static_cast<int>(std::max<int64_t>(remaining / 1000, 0));
    // In the last second secondsLeft is already 0 though time remains. With 400 ms left the check
    // is held back, or the timer would fire early; the next tick finds nothing remaining and fires
    // it.
    const bool lastPart = remaining >= 1 && remaining <= 999;
    if (logEnabled)
        Trace(std::string("tick. Wait for remaining ms ") + (lastPart ? "True" : "False") +
              ". Seconds left:" + std::to_string(secondsLeft) + ", timer:" + id() + ". Now:" + Now());
    if (!lastPart) CheckTime();
    tickSignal.Invoke();
}

// Ends the countdown without firing. Clearing due also makes an attempt that is still waiting in
// SendTriggerLater do nothing.
void BaseTimer::Stop() {
    if (logEnabled) Trace("stop  " + Now() + ". " + GetDebugInfo());
    secondsLeft = 0;
    sleep = true;
    timeOfUpdate = secondsToTick = 0;
    due = false;
    stopSignal.Invoke();
}

void BaseTimer::CheckTime() {
    const bool ready = !sleep && secondsLeft == 0;
    if (logEnabled)
        Trace(std::string("CheckTime. ReadyToTrigger ") + (ready ? "True" : "False") + ". " + GetDebugInfo());
    if (!ready) return;
    // Must come before the signal: a listener may give the timer a new time, which a later stop
    // would wipe out. It also clears due, so due is set only afterwards.
    Stop();
    due = true;
    if (logEnabled) Trace("send trigger " + Now() + ". " + GetDebugInfo());
    triggerSignal.Invoke();
}

// Listeners of updates and stops stay connected; only those for firing and ticking go.
void BaseTimer::Clear() {
    due = false;
    triggerSignal.RemoveAll();
    tickSignal.RemoveAll();
}

std::string BaseTimer::GetDebugInfo() const { return "id:" + id() + ", time:" + std::to_string(secondsLeft); }
std::string BaseTimer::GetTimeActiveFormat() const { return StringUtils::TimeInActiveFormat(secondsLeft); }
std::string BaseTimer::GetTimeUSFormat() const { return StringUtils::TimeInUSFormat(secondsLeft, 2, " "); }

void TimerBehavior::AfterNew() {
    timer = CreateTimer(target);
    timer->triggerSignal.Add(this, &TimerBehavior::OnTrigger);
    timerController->AddTimer(timer);
}

// The target goes first, so it can set a new time or clear this behavior before the server is
// told.
void TimerBehavior::OnTrigger() {
    timerController->TriggerTarget(target);
    if (timerController) timerController->SendTrigger(timer);  // the target may have let go of this
}

void TimerBehavior::UpdateTime(std::optional<int> timeLeft) { timeLeft ? timer->UpdateTime(*timeLeft) : timer->Stop(); }

int TimerBehavior::CalculateSkipPrice(int time) const {
    const GameConfig& config = *Library::Instance().config;
    auto amount = static_cast<float>(time / config.skipTimeRatio);
    if (config.HasPremiumResourceExchangeConfig())
        amount = static_cast<float>(config.CalculateAdaptivePremiumAmountForTime(amount));
    // Rounded up and never below 1, so even a time of 0 has a price.
    return std::max(1, static_cast<int>(std::ceil(amount)));
}

// The countdown stays, at rest: whoever shows it may still listen to it.
void TimerBehavior::Clear() {
    // This puts the timer to sleep too. Letting go of the controller afterwards keeps OnTrigger
    // from sending and the destructor from clearing again.
    if (timerController) timerController->RemoveTimer(timer);
    timerController = nullptr;
    timer->secondsLeft = 0;
    // The countdown may outlive its target; id() then uses 0 for the target's number.
    timer->target = nullptr;
}

TimerController::TimerController(IDataAccessLayer* dataAccessLayer)
    : timeFromStart(Time::utcMilliseconds()), _dataAccessLayer(dataAccessLayer) {}

void TimerController::RemoveTimer(BaseTimer* timer) {
    if (!timer) return Logger::LogError("Remove timer error. Timer must be not null");
    timer->Clear();
    // OnTimerTick may still hold this timer in its own list, and passes over it only because it
    // sleeps.
    timer->sleep = true;
    auto found = std::ranges::find(_timers, timer, &Ref<BaseTimer>::get);
    if (found != _timers.end()) _timers.erase(found);
}

// The server may have refused the first time, or may still be ending the wait for gems.
void TimerController::SendTriggerLater(BaseTimer* timer, int seconds) {
    Ticker::SetTimeout(
        this,
        [this, timer = Weak(timer)] {
            // A new time given during the wait has cleared due, so an outdated trigger isn't sent.
            // After a disconnect nothing is sent either.
            if (started && timer && timer->due) SendTrigger(timer);
        },
        static_cast<float>(seconds) * 1000);
}

void TimerController::SendTrigger(BaseTimer* timer) {
    // If the target has already set a new running time, the timer is awake and due becomes false,
    // so later attempts are dropped.
    timer->due = timer->sleep;  // also where its target has put it to rest: the server doesn't know yet
    try {
        Object* target = timer->target ? ObjectOf(timer->target) : nullptr;
        if (target && IsInUse(target)) return SendTriggerLater(timer, 1);
        const Ref<AbstractCommand> command = timer->GetTriggerCommand();
        if (command && !As<IStock>(timer->target)) command->Use(target, false);  // a stock can be used meanwhile
        // Connected before sending, so that an error raised while sending is heard as well. The
        // weak reference doesn't keep a removed timer alive for the 30 seconds.
        if (auto* sent = As<BaseCommand>(command))
            sent->errorSignal.Add(this, [this, timer = Weak(timer)] {
                if (timer) SendTriggerLater(timer, 30);
            });
        _dataAccessLayer->SendCommand(command);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("TimerController. Send trigger error. ") + fault.what() + ". " +
                         timer->GetDebugInfo());
    }
}

void TimerController::Start() {
    started = true;
    startTime = Ticker::currentTime();
    nextTickSeconds = 1;
    Ticker::Instance();
    Ticker::updateSignal.Add(this, &TimerController::OnFrame);
}

void TimerController::OnFrame() {
    if (!started) return;
    const float elapsed = Ticker::currentTime() - startTime;
    if (elapsed < static_cast<float>(nextTickSeconds)) return;
    // Skips missed seconds instead of making up for them. If a stall brings elapsed to 3.7, there
    // is one tick and the next is due at 4; timers lose nothing, as they reckon from the clock.
    nextTickSeconds = static_cast<int>(std::floor(elapsed)) + 1;
    OnTimerTick();
}

// A timer that fires may add and remove others: those removed are put to sleep, those added wait for the next tick.
void TimerController::OnTimerTick() {
    const int64_t now = Time::utcMilliseconds();
    // A separate list, because firing may change _timers during the loop; its references keep
    // removed timers alive until the end.
    std::vector<Ref<BaseTimer>> awake;
    for (auto& timer : _timers)
        if (!timer->sleep) awake.push_back(timer);
    for (auto& timer : awake)
        if (!timer->sleep) Guarded([&] { timer->Tick(now); });
}

void TimerController::OnDisconnect() {
    // Stops ticks and waiting attempts, but timers keep their moments, so the time until a new
    // Start counts as passed.
    started = false;
    Logger::LogInfo("[timers] stopped");
}

void TimerController::SetServerTimestamp(int value) {
    serverTimeStamp = value;
    // With a timestamp of 1000 from a record 5000 ms old, GetActualTime gives 1005 once the
    // TimerAge has ended.
    timeFromStart = Moment();
}

int TimerController::GetActualTime() const {
    return serverTimeStamp + static_cast<int>((Moment() - timeFromStart) / 1000);
}
