/*
 * Keeps the player's current playtime reward in step with the server's records. The handler takes
 * each block of records, then creates, updates or clears the one active model, and after that
 * refreshes the HUD button and tells its listeners. The model runs two timers, one for the whole
 * cycle and one for the milestone under way, each with its own trigger command. Claims leave
 * through SendGetRewardCommand, and OnGetReward hands out what they brought.
 */
#include "features/rewards/bonus/PlaytimeRewards.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/HudButtonModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/rewards/bonus/RewardCommands.h"
#include "foundation/Logger.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "net/commands/TriggerCommand.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"

namespace {
// What is left over goes to the player's inbox.
class PlaytimeRewardsTrigger : public TriggerCommand {
public:
    using TriggerCommand::TriggerCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        TriggerCommand::ProcessUpdate(response);
        userData->UpdateInboxResources(response.inbox_resources);
    }
};

class PlaytimeRewardsTimer : public BaseTimer {
public:
    explicit PlaytimeRewardsTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_PLAYTIME_REWARD; }
    Ref<AbstractCommand> GetTriggerCommand() override {
        return New<PlaytimeRewardsTrigger>(CommonCommandTypes::PLAYTIME_REWARD_TRIGGER, target->instanceId(), type);
    }
};

// Differs from the cycle's timer in its type and in using the plain TriggerCommand, which leaves
// the inbox alone.
class PlaytimeRewardsMilestoneTimer : public BaseTimer {
public:
    explicit PlaytimeRewardsMilestoneTimer(ITriggerable* target) : BaseTimer(target) {
        type = TimerType::TYPE_PLAYTIME_REWARD_MILESTONE;
    }
    Ref<AbstractCommand> GetTriggerCommand() override {
        return New<TriggerCommand>(CommonCommandTypes::PLAYTIME_REWARD_MILESTONE_TRIGGER, target->instanceId(), type);
    }
};

using PlaytimeRewardsTimerBehavior = TimerBehaviorOf<PlaytimeRewardsTimer>;
using PlaytimeRewardsMilestoneTimerBehavior = TimerBehaviorOf<PlaytimeRewardsMilestoneTimer>;
}  // namespace

// Both behaviours receive this object while it is still being built and have no times yet; the
// first Update supplies them.
PlaytimeRewardsModel::PlaytimeRewardsModel(int instanceId, PlaytimeRewardData* staticData, IUserData* userData)
    : StaticData(staticData),
      _instanceId(instanceId),
      _userData(userData),
      _timerBehavior(New<PlaytimeRewardsTimerBehavior>(this, userData->timerController())),
      _activeMilestoneTimerBehavior(New<PlaytimeRewardsMilestoneTimerBehavior>(this, userData->timerController())) {}
PlaytimeRewardsModel::~PlaytimeRewardsModel() = default;

void PlaytimeRewardsModel::Update(const RawUserPlaytimeRewardData& record) {
    // A record replaces what was known rather than adding to it, so milestones it no longer lists
    // disappear.
    AchievedMilestones.clear();
    HasReward = false;
    for (auto& milestone : record.achieved_milestones) {
        AchievedMilestones[milestone.index] = milestone;
        // One untaken milestone is enough: with taken_reward 1 for the first and 0 for the second,
        // HasReward ends up true.
        HasReward |= milestone.taken_reward != 1;
    }
    CurrentPlaytime = record.active_milestone_playtime.value_or(0);
    _currentRewardScaleIndex = record.reward_scale_index.value_or(0);
    _timerBehavior->UpdateTime(record.time_left);
    _activeMilestoneTimerBehavior->UpdateTime(record.active_milestone_time_left);
    // A cycle with its full time left counts as just begun: with a CycleTime of 3600, a time_left
    // of 3600 is reported and 3599 is not.
    if (record.time_left == StaticData->CycleTime) Analytics().UserStartPlaytimeReward();
    // Comes last, so listeners that redraw at once find the milestones, playtime and timers
    // already updated.
    OnStateChange.Invoke();
}

// Its window may hold it for long: its times must not run out and be reported.
void PlaytimeRewardsModel::Clear() {
    _timerBehavior->UpdateTime(std::nullopt);
    _activeMilestoneTimerBehavior->UpdateTime(std::nullopt);
    // An open window holds its own reference to the model and learns from this signal that it has
    // to close.
    OnClearSignal.Invoke();
}

std::vector<RawPlaytimeRewardMilestoneData> PlaytimeRewardsModel::GetCurrentRewardScaleMilestones() const {
    // Looks for the scale's own index, not its place in the list. If no scale has it, the result
    // is empty and the window shows no cards.
    auto scale = std::ranges::find(StaticData->RewardScales, _currentRewardScaleIndex, &RawRewardScaleData::index);
    return scale == StaticData->RewardScales.end() ? std::vector<RawPlaytimeRewardMilestoneData>() : scale->milestones;
}

// Changes nothing in the model itself; the milestone counts as taken once an Update says so.
void PlaytimeRewardsModel::SendGetRewardCommand(int milestoneIndex) {
    _userData->SendCommand(New<PlaytimeGetRewardCommand>(this, milestoneIndex));
}

void PlaytimeRewardsModel::OnGetReward(const std::vector<Cost>& rewardCosts) {
    _userData->resourcesHandler()->DropWindowLoot(rewardCosts, FramelessRewardContentData());
    if (IsLastMilestone()) Analytics().UserClaimedAllRewardMilestone();
}

// The last milestone is the one with the longest playtime, wherever it stands in the list. With
// 10, 30 and 60, a CurrentPlaytime of 60 gives true and 30 gives false. A missing playtime counts
// as 0.
bool PlaytimeRewardsModel::IsLastMilestone() const {
    int longest = 0;
    for (auto& milestone : GetCurrentRewardScaleMilestones())
        longest = std::max(longest, milestone.playtime.value_or(0));
    return longest == CurrentPlaytime;
}

// ---- The handler ----

PlaytimeRewardsHandler::PlaytimeRewardsHandler(IUserData* userData, const Records<RawUserPlaytimeRewardData>& authData)
    : _userData(userData), _windowModel(New<PlaytimeRewardsWindowModel>(this, userData)) {
    userData->uiModel()->panelModel->leftMiddleHudPanelModel->showPlaytimeRewardsWindowSignal.Add(
        this, &PlaytimeRewardsHandler::ShowPlaytimeRewardsWindow);
    UpdatePlaytimeRewards(authData);
}
PlaytimeRewardsHandler::~PlaytimeRewardsHandler() = default;

void PlaytimeRewardsHandler::UpdatePlaytimeRewards(const Records<RawUserPlaytimeRewardData>& block) {
    // An empty block means no news, and the active reward stays. An entry without a record or
    // without time_left, in contrast, ends it.
    if (block.empty()) return;
    auto& [id, record] = *block.begin();  // one at a time
    if (!record || !record->time_left) {
        if (ActivePlaytimeReward) ActivePlaytimeReward->Clear();
        ActivePlaytimeReward = nullptr;
    } else {
        // The key tells one run of the reward from another, while record->id names its static
        // data. The same key keeps the model, so an open window goes on hearing it.
        if (!ActivePlaytimeReward || ActivePlaytimeReward->instanceId() != id) {
            auto& known = Library::Instance().playtimeRewards;
            auto data = std::ranges::find_if(known, [&](auto& one) { return one->Id == record->id; });
            if (data == known.end())
                return Logger::LogErrorOnce("[playtime rewards] no record " + std::to_string(record->id));
            // The old model is cleared only after the new data was found. With an unknown id the
            // method has already left, and the model, button and listeners stay as they were.
            if (ActivePlaytimeReward) ActivePlaytimeReward->Clear();
            ActivePlaytimeReward = New<PlaytimeRewardsModel>(id, *data, _userData);
        }
        ActivePlaytimeReward->Update(*record);
    }
    UpdateButton();
    ActivePlaytimeRewardChangedSignal.Invoke();
}

void PlaytimeRewardsHandler::UpdateButton() {
    auto* button = _userData->uiModel()->panelModel->leftMiddleHudPanelModel->playtimeRewardsButton.get();
    if (!IsActive()) return button->Hide();
    // A waiting reward takes precedence over the countdown, so the player sees that there is
    // something to claim even while the next milestone runs.
    if (ActivePlaytimeReward->HasReward)
        return button->Show({.badge = HudBadge::Gift, .label = Translate("ui_btn_claim")});
    if (ActivePlaytimeReward->MilestoneTimerEnded()) return button->Hide();
    button->Show({.timer = ActivePlaytimeReward->ActiveMilestoneTimer()});
}

void PlaytimeRewardsHandler::ShowPlaytimeRewardsWindow() {
    // The window reads its content from the active model, so without one there would be nothing to
    // show.
    if (IsActive()) _userData->uiModel()->ShowWindow(_windowModel);
}

std::string PlaytimeRewardsWindowModel::headerText() const {
    return PlaytimeRewards() ? Translate(PlaytimeRewards()->StaticData->InboxRewardCaptionAlias) : "";
}
std::string PlaytimeRewardsWindowModel::MessageText() const {
    return PlaytimeRewards() ? Translate(PlaytimeRewards()->StaticData->InboxRewardMessageAlias) : "";
}
