/*
 * Runs the calendar of daily presents. The handler builds the days from the library and the
 * server's record, keeps one of them active with the shared timer, and brings the window model and
 * the HUD up to date after each change. Taking a day sends the trigger command; its answer moves
 * the active day on, shows the day's loot and only then the month's reward. The server's record
 * has to come before the days exist, and the HUD is touched only once a location is loaded.
 */
#include "features/rewards/bonus/DailyBonusHandler.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/HudButtonModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/rewards/bonus/RewardCommands.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/commands/TriggerCommand.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
// Takes the day. First its reward is shown, then what the whole month has brought.
class DailyBonusTrigger : public TriggerCommand {
public:
    explicit DailyBonusTrigger(int day)
        : TriggerCommand(CommonCommandTypes::DAILY_BONUS_TRIGGER, day, TimerType::TYPE_DAILY_BONUS) {
        // Ties the command to the active day. isProcessing asks IsInUse about that same day, which
        // holds back a second request.
        Use(userData->dailyBonusHandler()->activeDay());
    }

protected:
    // Empty on purpose of order: the costs are handled in OnUpdateDailyBonuses, where the day's
    // loot and the month's reward can be shown one after the other.
    void OnUpdateResources(AppliedCostData*) override {}
    void OnUpdateDailyBonuses(RawDailyBonusUserData* dailyBonus, AppliedCostData* appliedCosts) override {
        ResourcesHandler* resources = userData->resourcesHandler();
        resources->UpdateResourceCosts(appliedCosts->negativeCosts);
        const std::vector<Cost> month = appliedCosts->SplitPositiveCosts("daily_bonus_extra_reward");
        // Must run before any window opens. It stores the month's reward in the handler, where
        // GetExtraReward looks for it afterwards.
        userData->UpdateDailyBonus(dailyBonus, month);
        Ref<DailyBonusHandler> handler = userData->dailyBonusHandler();
        FramelessRewardContentData content{Translate("ui_congratulations") + "!"};
        content.ShowRewardedAdsButton = !userData->player()->IsPaying;
        // A weak reference, so the window's content does not keep the handler alive. If the
        // handler is gone, the request does nothing.
        content.RequestDoubleRewards = [handler = Weak<DailyBonusHandler>(handler)](IAdsRewardReceiver* receiver) {
            if (handler) handler->RequestDoubleRewardAds(receiver);
        };
        auto window =
            resources->DropWindowLoot(ResourcesHandler::FilterResourcesForLoot(appliedCosts->positiveCosts), content);
        // The month's reward waits until the day's window closes. When there is no such window,
        // nothing would ever close, so it follows at once. Without a month's reward GetExtraReward
        // simply returns.
        if (window) window->closeSignal.AddOnce(handler.get(), &DailyBonusHandler::GetExtraReward);
        else handler->GetExtraReward();
    }
};

using DailyBonusTimer = CommandTimer<TimerType::TYPE_DAILY_BONUS, DailyBonusTrigger>;
}  // namespace

// Its end only makes the day ready: the player takes it, and decides himself whether to try again.
class DailyBonusTimerBehavior : public TimerBehaviorOf<DailyBonusTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { static_cast<DailyBonusHandler*>(target)->OnCountdownEnd(); }
    // Sends the command that the timer builds. GetDayReward calls this, so the player's wish and
    // not the countdown starts it.
    void SendTrigger() { IUserData::current->SendCommand(timer->GetTriggerCommand()); }
};

// ---- A day ----

void DailyBonusDayModel::SetStatus(const std::string& value) {
    // A repeated status stays silent, so listeners do not redraw for nothing.
    if (value == _status) return;
    _status = value;
    refreshSignal.Invoke();
}

void DailyBonusDayModel::SetTimer(BaseTimer* value) {
    // Lets go of the old timer before taking the new one, or a used day would go on ticking. Null
    // just detaches.
    if (_timer) _timer->tickSignal.Remove(this, &DailyBonusDayModel::OnTick);
    _timer = value;
    if (_timer) _timer->tickSignal.Add(this, &DailyBonusDayModel::OnTick);
}

// Checks only for a request under way. That the day is ready is up to the caller, unlike in
// DailyBonusWindowModel::GetDayReward.
void DailyBonusDayModel::HandleGetReward() {
    if (!isProcessing()) dailyBonusHandler->GetDayReward();
}

void DailyBonusDayModel::Reset() {
    // Written directly, without refreshSignal: OnFinalTimer resets many days and then asks for one
    // redraw.
    _status = "closed";
    SetTimer(nullptr);
}

std::string DailyBonusDayModel::ItemTemplate(const std::string& itemType) {
    if (itemType != "daily-bonus-item")
        throw std::invalid_argument("DailyBonusDayModel. Item renderer type " + itemType + " is not supported");
    return "Prefabs/Items/DailyBonusItem";
}

// ---- The window's model ----

DailyBonusWindowModel::DailyBonusWindowModel(DailyBonusHandler* handler)
    : WindowBaseModel("daily_bonus"), dailyBonusHandler(handler) {
    _headerText = Translate("ui_window_header_daily_bonus");
}
// The window may open only later.
void DailyBonusWindowModel::HandleExtraReward(const std::vector<Ref<LootModel>>& loot) {
    // Kept as well as announced: an open window hears the signal, and one that opens afterwards
    // finds the loot here.
    extraReward = loot;
    extraRewardSignal.Invoke(loot);
}
void DailyBonusWindowModel::GetDayReward() {
    // CanGetReward comes first because it also proves that there is an active day. The other way
    // round, the second test could follow a null pointer.
    if (dailyBonusHandler->CanGetReward() && !dailyBonusHandler->activeDay()->isProcessing())
        dailyBonusHandler->GetDayReward();
}
const std::vector<Ref<DailyBonusDayModel>>& DailyBonusWindowModel::days() const { return dailyBonusHandler->days(); }

// ---- The calendar ----

DailyBonusHandler::DailyBonusHandler(IUserData* userData) : userData(userData) {
    windowModel = New<DailyBonusWindowModel>(this);
    userData->uiModel()->panelModel->leftMiddleHudPanelModel->showDailyBonusWindowSignal.Add(
        this, &DailyBonusHandler::ShowDailyBonusWindow);
    timerBehavior = New<DailyBonusTimerBehavior>(this, userData->timerController());
}
// Defined here because the header only forward-declares DailyBonusTimerBehavior, and releasing it
// needs the full type.
DailyBonusHandler::~DailyBonusHandler() = default;

// The time is set before the models are made, since the active day takes over that timer. The
// status comes last because it returns at once while there are no days.
void DailyBonusHandler::Init(const RawDailyBonusUserData& data) {
    timerBehavior->UpdateTime(data.time_left);
    CreateModels(data);
    DailyBonusStatus({});
    isInitialized = true;
}

void DailyBonusHandler::CreateModels(const RawDailyBonusUserData& data) {
    _days.clear();
    for (auto& definition : Library::Instance().dailyBonuses) {
        auto day = New<DailyBonusDayModel>(definition, this);
        // With current_day 3, days 1 and 2 become used, day 3 active, and from day 4 on they keep
        // their initial "closed".
        if (day->day() < data.current_day) day->SetStatus("used");
        if (day->day() == data.current_day) {
            day->SetTimer(timerBehavior->GetTimer());
            day->SetStatus("active");
            _activeDay = day;
        }
        _days.push_back(day);
    }
    // IsLastDayUsed reads the back of the list, so the order by day is a rule and not only for
    // show.
    std::ranges::sort(_days, {}, [](auto& day) { return day->day(); });
    windowModel->monthRewards =
        userData->resourcesHandler()->CreateCostModels(Library::Instance().config->dailyBonusExtraReward, "");
}

void DailyBonusHandler::UpdateDailyBonus(const RawDailyBonusUserData* data, const std::vector<Cost>& extra) {
    if (!data) return;
    // After this first Init the active day already matches the record, so the change below is
    // skipped and only the status is brought up to date with the extra reward.
    if (!isInitialized) Init(*data);
    auto found = std::ranges::find(_days, data->current_day, [](auto& day) { return day->day(); });
    // Null once the month is over: with days 1 to 28 and current_day 29, day 28 becomes used and
    // no day is active.
    Ref<DailyBonusDayModel> current = found == _days.end() ? nullptr : *found;
    if (current != _activeDay) {
        if (_activeDay) {
            _activeDay->SetTimer(nullptr);
            _activeDay->SetStatus("used");
        }
        timerBehavior->UpdateTime(data->time_left);
        if (current) {
            // The timer goes in before the status, because SetStatus fires refreshSignal and its
            // listeners may ask CanGetReward, which reads the timer.
            current->SetTimer(timerBehavior->GetTimer());
            current->SetStatus("active");
        }
        _activeDay = current;
        OnUpdateActiveDaySignal.Invoke();
    }
    DailyBonusStatus(extra);
}

// Earlier status calls stopped short of the HUD, so the status is worked out again now. Below the
// needed level the handler listens for level changes, and DailyBonusStatus shows the button once
// the level is reached.
void DailyBonusHandler::OnLocationLoad() {
    isLocationLoaded = true;
    DailyBonusStatus({});
    if (IsLevelReached()) ShowHudButton();
    else userData->resourcesHandler()->onLvLChangeSignal().Add(this, &DailyBonusHandler::OnLevelChange);
}
void DailyBonusHandler::OnLevelChange(const std::vector<Cost>&) { DailyBonusStatus({}); }

bool DailyBonusHandler::IsLevelReached() const {
    return userData->resourcesHandler()->CheckLevel(Library::Instance().config->dailyBonusMinLevel);
}

void DailyBonusHandler::ShowHudButton() {
    auto* panel = userData->uiModel()->panelModel->leftMiddleHudPanelModel.get();
    // After the last day there is no active day. The button then still appears, but its badge is
    // left as it was.
    if (_activeDay) panel->dailyBonusButton->Show({.badge = CanGetReward() ? HudBadge::Gift : HudBadge::None});
    panel->ShowDailyBonusButton();
}

void DailyBonusHandler::GetDayReward() { timerBehavior->SendTrigger(); }

void DailyBonusHandler::RequestDoubleRewardAds(IAdsRewardReceiver* receiver) {
    userData->SendCommand(New<DailyBonusGetRewardAdsCommand>(1, receiver));
}

// Goes in stages: without days it does nothing, before a location is loaded it fills only the
// window model, and after that it also updates the HUD.
void DailyBonusHandler::DailyBonusStatus(const std::vector<Cost>& extra) {
    if (_days.empty()) return;
    windowModel->isCompleteMonth = IsLastDayUsed();
    windowModel->timer = timerBehavior->GetTimer();
    // With the last day used, the end of the countdown opens a new round of the calendar.
    if (IsLastDayUsed()) timerBehavior->GetTimer()->triggerSignal.AddOnce(this, &DailyBonusHandler::OnFinalTimer);
    if (!isLocationLoaded) return;
    userData->uiModel()->panelModel->topPanelModel->UpdatePremiumResourceBarNotification(IsLevelReached() &&
                                                                                         CanGetReward());
    if (IsLevelReached()) ShowHudButton();
    // Leaves a reward that is already waiting untouched, so the many calls with an empty list do
    // not wipe it.
    if (extra.empty()) return;
    extraReward = extra;
    windowModel->closeSignal.Add(this, &DailyBonusHandler::OnCloseWindow);
}

void DailyBonusHandler::OnCountdownEnd() {
    // The day stays "active" and only its timer has ended, so SetStatus would not speak up. The
    // signal is sent by hand.
    if (_activeDay) _activeDay->refreshSignal.Invoke();
    OnUpdateActiveDaySignal.Invoke();
    DailyBonusStatus({});
}

void DailyBonusHandler::OnFinalTimer() {
    windowModel->isCompleteMonth = false;
    for (auto& day : _days)
        if (day != _activeDay) day->Reset();
    windowModel->redrawSignal.Invoke();
}

void DailyBonusHandler::GetExtraReward() {
    if (extraReward.empty()) return;
    ShowDailyBonusWindow();
    // Emptied before the loot is handed over, so a second call finds nothing and OnCloseWindow can
    // tell that the reward was given out.
    const auto reward = std::exchange(extraReward, {});
    windowModel->HandleExtraReward(userData->resourcesHandler()->HandleExtraRewardLoot(reward));
}

void DailyBonusHandler::OnCloseWindow() {
    // A window closed before the month's reward was handed over does not count. The next close
    // after it removes the listener and opens the shop.
    if (!extraReward.empty()) return;
    windowModel->closeSignal.Remove(this, &DailyBonusHandler::OnCloseWindow);
    userData->resourcesHandler()->ShowShopWindow();
}

void DailyBonusHandler::ShowDailyBonusWindow() {
    // Does nothing when the window is already open or the calendar has no days yet.
    if (!windowModel->isOpenWindow && !_days.empty()) userData->uiModel()->ShowWindow(windowModel);
}
void DailyBonusHandler::GreetPlayer() {
    if (IsLevelReached() && CanGetReward()) ShowDailyBonusWindow();
}
void DailyBonusHandler::CloseWindows() { userData->uiModel()->CloseAllWindows(); }
