/*
 * Holds the state of one wave set: its timers, milestones, rewards and quests. Update takes a
 * server record and derives the flags from it, the player's points and the static data; a record
 * without time left goes to End instead. Rewards are taken by commands, whose gains come back
 * through OnGetReward. Reminders work in two steps: an update marks one as due, and
 * TryShowRewardsReminder shows it later.
 */
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/wavesets/QuestWaveSetCommands.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "features/shop/ProductModel.h"
#include "features/shop/ProductsHandler.h"
#include "services/notifications/PushNotificationsHandler.h"

namespace {
using QuestWaveSetTimerBehavior = TimerBehaviorOf<CommandTimer<TimerType::TYPE_QUEST_WAVE_SET, QuestWaveSetTrigger>>;
using QuestWaveSetWaveTimerBehavior =
    TimerBehaviorOf<CommandTimer<TimerType::TYPE_QUEST_WAVE_SET_WAVE, QuestWaveSetWaveTrigger>>;
}  // namespace

QuestWaveSetModel::QuestWaveSetModel(QuestWaveSetData* staticData, IUserData* userData)
    : StaticData(staticData),
      PointResource(userData->resourcesHandler()->GetResource(staticData->PointResourceId)),
      _userData(userData),
      _timerBehavior(New<QuestWaveSetTimerBehavior>(this, userData->timerController())),
      _activeWaveTimerBehavior(New<QuestWaveSetWaveTimerBehavior>(this, userData->timerController())) {
    // PremiumPassProduct stays empty if there is no products controller or no pass for this set,
    // and BuyPremiumPass then does nothing.
    auto* pass = Library::Instance().GetQuestWaveSetPremiumPassProductData(staticData->PremiumPassResourceId);
    if (auto* products = userData->productsController(); products && pass)
        PremiumPassProduct = products->GetProduct(pass->id);
}

QuestWaveSetModel::~QuestWaveSetModel() = default;

// The server's records

void QuestWaveSetModel::Update(const RawUserQuestWaveSetData& record) {
    if (!record.time_left) return End();
    // Stored first, as the steps below read the current wave and the achieved milestones from it.
    _record = record;
    IsActive = true;
    _timerBehavior->UpdateTime(record.time_left);
    _activeWaveTimerBehavior->UpdateTime(record.wave_time_left);
    UpdateNextMilestone();
    HasMilestoneReward =
        std::ranges::any_of(record.achieved_milestones, [this](auto& achieved) { return HasRewardToTake(achieved); });
    // The final reward opens when no milestone lies above the points and the server has recorded
    // at least one as achieved.
    FinalRewardAvailable = !NextMilestone && !record.achieved_milestones.empty();
    FinalRewardTaken = record.taken_final_reward == 1;
    // With nothing stored the value is -1, so even wave 0 counts as new. The flag is only raised
    // here; CheckUpNewWave lowers it.
    if (Preferences::GetInt(LastQuestWaveSetWaveIndexKey, -1) < currentWaveIndex()) HasNewWave = true;
    IsLastWave = !StaticData->Waves.empty() && currentWaveIndex() == StaticData->Waves.back().index;
    OnStateChange.Invoke();
    ScheduleWaveNotification();
}

void QuestWaveSetModel::ScheduleWaveNotification() const {
    const std::string kind = "quest_wave_set";
    const int delay = _record.wave_time_left.value_or(0);
    IPushNotificationsHandler* reminders = _userData->pushNotificationsHandler();
    // The id is part of the key, so set 7 uses "quest_wave_set7". Without a delay nothing is
    // scheduled.
    if (reminders && delay != 0) reminders->ScheduleNotification(kind + std::to_string(instanceId()), kind, delay);
}

void QuestWaveSetModel::End() {
    // A reminder that was due is dropped along with the set.
    IsActive = _needToShowRewardsReminder = false;
    _timerBehavior->Stop();
    _activeWaveTimerBehavior->Stop();
    OnClearSignal.Invoke();
}

// Every few milestones a player without the pass is reminded of it.
void QuestWaveSetModel::UpdateNextMilestone() {
    NextMilestone = GetMilestoneAbove(PointsAmount());
    // Swaps in the new index and keeps the old one, to see whether the player has moved on.
    const int previous = std::exchange(NextMilestoneIndex, GetIndexOfMilestone(NextMilestone));
    const int frequency = StaticData->ReminderFrequency;
    // A move away from index 0 doesn't count. With a frequency of 3 and a start of 2, going from 5
    // to 6 makes a reminder due, while going from 5 to 7 does not, as only the index reached is
    // tested.
    const bool hasMoved = previous > 0 && NextMilestoneIndex != previous;
    // The test for a frequency of at least 1 must stand before the remainder, which would
    // otherwise divide by zero.
    const bool isDue = NextMilestoneIndex > StaticData->ReminderStartMilestone && frequency >= 1 &&
                       NextMilestoneIndex % frequency == 0;
    if (hasMoved && isDue && !IsPremiumPassWasBought()) _needToShowRewardsReminder = true;
}

// Milestones

const QuestWaveSetModel::Milestone* QuestWaveSetModel::GetMilestoneAbove(int points) const {
    // Takes the first milestone that needs more than the given points, which relies on their being
    // in rising order. With 10, 20 and 30, 20 points give the one at 30, and 30 points give null.
    auto found =
        std::ranges::find_if(StaticData->Milestones, [=](auto& milestone) { return milestone.points > points; });
    return found == StaticData->Milestones.end() ? nullptr : &*found;
}

int QuestWaveSetModel::GetIndexOfMilestone(const Milestone* milestone) const {
    auto& all = StaticData->Milestones;
    // The pointer must point into StaticData->Milestones, as the index is its distance from the
    // start. Null, meaning all are passed, gives the last index: 2 for three milestones, -1 for
    // none.
    return milestone ? static_cast<int>(milestone - all.data()) : static_cast<int>(all.size()) - 1;
}

const QuestWaveSetModel::Achieved* QuestWaveSetModel::GetAchievedMilestoneData(int index) const {
    auto found = std::ranges::find(_record.achieved_milestones, index, &Achieved::index);
    return found == _record.achieved_milestones.end() ? nullptr : &*found;
}

bool QuestWaveSetModel::HasRewardToTake(const Achieved& achieved) const {
    // The index comes from the server, so it is checked before it is used on the static list.
    if (achieved.index < 0 || achieved.index >= static_cast<int>(StaticData->Milestones.size())) return false;
    const Milestone& milestone = StaticData->Milestones[static_cast<size_t>(achieved.index)];
    const bool hasFree = !milestone.rewards.empty() && achieved.taken_reward != 1;
    const bool hasPremium =
        !milestone.premium_rewards.empty() && achieved.taken_premium_reward != 1 && IsPremiumPassWasBought();
    // The points must also reach the milestone; a premium reward counts only with the pass, a free
    // one without it too.
    return IsMilestonePassed(milestone) && (hasFree || hasPremium);
}

// Collects the premium rewards of the passed milestones that haven't been taken. Whether the pass
// is owned is not asked, so the list also tells a player without it what is waiting. A milestone
// with no server record counts as not taken.
std::vector<Cost> QuestWaveSetModel::GetAvailablePremiumRewards() const {
    std::vector<Cost> rewards;
    for (auto& milestone : StaticData->Milestones) {
        const Achieved* achieved = GetAchievedMilestoneData(GetIndexOfMilestone(&milestone));
        if (!IsMilestonePassed(milestone) || (achieved && achieved->taken_premium_reward == 1)) continue;
        rewards.insert(rewards.end(), milestone.premium_rewards.begin(), milestone.premium_rewards.end());
    }
    return rewards;
}

// Quests

std::vector<int> QuestWaveSetModel::GetAvailableQuests() const {
    std::vector<int> ids;
    for (auto& wave : StaticData->Waves)
        if (wave.index <= currentWaveIndex()) ids.insert(ids.end(), wave.quest_ids.begin(), wave.quest_ids.end());
    return ids;
}

std::vector<Ref<QuestWaveSetQuestModel>> QuestWaveSetModel::GetWaveQuestsByIds(const std::vector<int>& ids) const {
    std::vector<Ref<QuestWaveSetQuestModel>> quests;
    // Ids whose quest is not found as a wave set quest are left out, so the result can be shorter
    // than the list of ids.
    for (int id : ids)
        if (auto* quest = As<QuestWaveSetQuestModel>(_userData->questsHandler()->GetQuestModel(id)))
            quests.emplace_back(quest);
    return quests;
}

bool QuestWaveSetModel::HasAvailableQuests() const {
    return std::ranges::any_of(GetWaveQuestsByIds(GetAvailableQuests()),
                               [](auto& quest) { return !quest->isCompleted() && !quest->isArchived(); });
}

// The place within the quest's own wave, not in the whole set: with waves {11, 12} and {13, 14},
// quest 14 gives 1. An unknown quest gives -1.
int QuestWaveSetModel::GetQuestIndex(int questId) const {
    for (auto& wave : StaticData->Waves)
        if (auto found = std::ranges::find(wave.quest_ids, questId); found != wave.quest_ids.end())
            return static_cast<int>(found - wave.quest_ids.begin());
    return -1;
}

void QuestWaveSetModel::ApplyTasksRewards() const {
    for (auto& quest : GetWaveQuestsByIds(GetAvailableQuests())) quest->ApplyPendingReward();
}

// What the player does

void QuestWaveSetModel::SendGetRewardCommand(int milestoneIndex) {
    _userData->SendCommand(New<QuestWaveSetTakeMilestoneRewardCommand>(this, milestoneIndex));
}

void QuestWaveSetModel::SendGetPremiumRewardCommand(int milestoneIndex) {
    _userData->SendCommand(New<QuestWaveSetTakeMilestonePremiumRewardCommand>(this, milestoneIndex));
}

void QuestWaveSetModel::SendGetFinalRewardCommand() {
    _userData->SendCommand(New<QuestWaveSetTakeFinalRewardCommand>(this));
}
void QuestWaveSetModel::OnGetReward(const std::vector<Cost>& costs) {
    // Called by the reward command when its reply has come; without gains no window is opened.
    if (!costs.empty()) _userData->ProcessDropWindowLoot(costs, "");
}
void QuestWaveSetModel::BuyPremiumPass() {
    if (PremiumPassProduct) PremiumPassProduct->Buy();
}

// The pass may have been bought since the reminder became due.
void QuestWaveSetModel::TryShowRewardsReminder() {
    // The mark is cleared on every call, even if the pass has been bought, so one due reminder is
    // shown at most once.
    if (!std::exchange(_needToShowRewardsReminder, false) || IsPremiumPassWasBought()) return;
    _userData->questWaveSetHandler()->ShowQuestWaveSetRewardsReminderWindow();
}

void QuestWaveSetModel::CheckUpNewWave() {
    // Stores the wave as seen, so the next Update doesn't raise the flag again for the same one.
    Preferences::SetInt(LastQuestWaveSetWaveIndexKey, currentWaveIndex());
    HasNewWave = false;
}
