/*
 * Runs the daily tasks: the single quests, and the model that gathers a day's quests, its reward
 * and the chest. Update takes in the record of a day and subscribes to its quests; each completion
 * they report makes the day check whether one is still active. OnGetReward shows the day's loot
 * and keeps the bonus in bonusCosts until that window closes. Then needAutoBonusReward decides
 * whether the chest opens by itself or is announced through readyBonusRewardSignal.
 */
#include "features/quests/DailyTaskModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/Tutorials.h"
#include "data/economy/RandomSets.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestTimers.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowBaseModel.h"

// Constructed during static initialization, it pairs the daily task type with the function that
// makes its model.
static const QuestKind kind(QuestType::DAILY_TASK, MakeQuest<DailyTaskQuestModel>);

// The tasks

void DailyTaskQuestModel::Init(const RawUserQuestData* data) {
    // The base goes first, so that the conditions are read after it has taken in the data. Only
    // the first one is followed for skips; without any, `condition` is left unchanged.
    HomeQuestModel::Init(data);
    if (GetConditions().empty()) return;
    condition = GetConditions().front();
    condition->skipCompleteSignal.Add(this, &DailyTaskQuestModel::OnSkipCondition);
}

void DailyTaskQuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    HomeQuestModel::UpdateConditions(conditions);
    // Asked after the base has applied the records, so that it reflects them.
    if (isCompleted()) completeConditionSignal.Invoke();
}

void DailyTaskQuestModel::ExecuteNotificationAction() {
    if (auto* quests = As<QuestsHandler>(userData->questsHandler()))
        quests->ShowQuestBookWindow(quests->dailyTaskModel);
}

void DailyTaskQuestModel::OnCompleteCondition() {
    if (isActive() && !hidden()) completeConditionSignal.Invoke();
}

std::string DailyTaskQuestModel::ItemTemplate(const std::string& itemType) {
    return itemType == "daily-task-item" ? "Prefabs/Controls/Item/DailyTask/DailyTaskItem"
                                         : HomeQuestModel::ItemTemplate(itemType);
}

// The days

static std::string ChestUrl(int GameConfig::* file) {
    // The pointer to member lets one function serve both chest pictures. Without a config the URL
    // is empty.
    const Library& library = Library::Instance();
    return library.config ? library.GetFileUrl((*library.config).*file) : "";
}

DailyTaskModel::DailyTaskModel(const RawUserDailyTask& block, IUserData* userData)
    : openChestFileUrl(ChestUrl(&GameConfig::dailyTaskOpenChestFileId)),
      closeChestFileUrl(ChestUrl(&GameConfig::dailyTaskCloseChestFileId)),
      userData(userData),
      timerBehavior(New<DailyTaskTimerBehavior>(this, userData->timerController())) {
    Update(block);
}
DailyTaskModel::~DailyTaskModel() = default;

std::string DailyTaskModel::name() const { return Translate("ui_header_daily_task_alias"); }

// bonusCosts isn't touched, so a bonus still waiting outlasts a new record. The signal comes last,
// when all fields belong to the new day.
void DailyTaskModel::Update(const RawUserDailyTask& block) {
    rewards = userData->resourcesHandler()->CreateCostModels(CostData::CreateRewards(block.day_reward), "");
    day = block.day;
    failed = block.failed == 1;
    InitQuests(block.quest_ids);
    timerBehavior->UpdateTime(block.time_left);
    refreshSignal.Invoke();
}

void DailyTaskModel::InitQuests(const std::vector<int>& ids) {
    // The quest models come from the quests handler and may turn up again in the new list. Without
    // the removal they would be subscribed twice and report each event twice.
    for (auto& quest : quests) {
        if (!quest) continue;
        quest->completeConditionSignal.Remove(this, &DailyTaskModel::OnQuestCompleted);
        quest->skipConditionSignal.Remove(this, &DailyTaskModel::OnSkipCondition);
    }
    quests.clear();
    for (int id : ids) {
        auto* quest =
            userData->questsHandler() ? As<DailyTaskQuestModel>(userData->questsHandler()->GetQuestModel(id)) : nullptr;
        // Added before the null check, so positions match the ids: if the second of three is
        // missing, the list is quest, null, quest. Loops over it have to test for null.
        quests.emplace_back(quest);
        if (!quest) {
            Logger::LogError("[daily task] init quest:" + std::to_string(id) +
                             " error. Quest model not found. Probably quest type is not correct");
            continue;
        }
        quest->completeConditionSignal.Add(this, &DailyTaskModel::OnQuestCompleted);
        quest->skipConditionSignal.Add(this, &DailyTaskModel::OnSkipCondition);
    }
}

void DailyTaskModel::OnSkipCondition(int questId) {
    if (failed) Analytics().SkipDailyTaskFailedCondition(questId);
    else Analytics().SkipDailyTaskActiveCondition(questId);
}

// Gaps don't hold the day back, and an empty list counts as completed.
bool DailyTaskModel::IsAllQuestCompleted() const {
    return std::ranges::none_of(quests, [](auto& quest) { return quest && quest->isActive(); });
}

// A day that was made up for gives its reward by itself, and the chest, too, unless its card shows.
void DailyTaskModel::OnQuestCompleted() {
    if (!IsAllQuestCompleted()) return;
    if (failed && hasRewards()) {
        // Set before the command goes out, because OnRewardWindowClosed judges by it. With no
        // listener to announce the chest to, it will open by itself.
        needAutoBonusReward = readyBonusRewardSignal.numListeners() == 0;
        SendGetDayRewardCommand();
    }
    refreshSignal.Invoke();
}

void DailyTaskModel::SendGetDayRewardCommand() {
    auto command = New<DailyTaskGetDayRewardCommand>(this);
    // After an error no reward follows, so the flag must not linger and open a later chest
    // unasked.
    command->errorSignal.Add(this, [this] { needAutoBonusReward = false; });
    userData->SendCommand(command);
}

void DailyTaskModel::OnGetReward(const std::vector<Cost>& rewardCosts, const std::vector<Cost>& bonus) {
    Analytics().DailyTaskTakeReward(day);
    // Stored before the window is handled, since without a window OnRewardWindowClosed runs at
    // once and reads it.
    bonusCosts = bonus;
    if (auto window = userData->resourcesHandler()->DropWindowLoot(rewardCosts))
        window->closeSignal.AddOnce(this, &DailyTaskModel::OnRewardWindowClosed);
    else OnRewardWindowClosed();
}

// Without a bonus the flag is just reset. The automatic opening waits for the ticker, so it
// doesn't run inside the closing window's signal.
void DailyTaskModel::OnRewardWindowClosed() {
    if (!HasBonusCosts()) needAutoBonusReward = false;
    else if (!needAutoBonusReward) readyBonusRewardSignal.Invoke(GetBonus());
    else Ticker::SetTimeout(this, [this] { GetBonusReward(); }, 0);
}

DailyTaskModel::Costs DailyTaskModel::GetBonus() const {
    return userData->resourcesHandler()->CreateMergedCostModel(bonusCosts);
}

void DailyTaskModel::GetBonusReward() {
    if (!HasBonusCosts()) return;
    Analytics().DailyTaskTakeBonus();
    // The exchange empties bonusCosts before the loot is processed, so a repeated call stops at
    // the check above and the bonus is handed out once.
    userData->ProcessDropWindowLoot(std::exchange(bonusCosts, {}), "");
    needAutoBonusReward = false;
    refreshSignal.Invoke();
}

// Built from the config on first use and then kept. It is what a chest offers in general, whereas
// GetBonus shows what was actually received.
const DailyTaskModel::Costs& DailyTaskModel::GetBonusRewards() {
    if (bonusRewards.empty())
        bonusRewards =
            userData->resourcesHandler()->CreateCostModels(Library::Instance().config->dailyTaskBonusRewards, "");
    return bonusRewards;
}
std::vector<Ref<RandomSetChoice>> DailyTaskModel::GetBonusRandoms() const {
    return RandomSetChoice::GetRandomChoices(Library::Instance().config->dailyTaskRewardRandomSets,
                                             "[daily task] random sets error");
}

bool DailyTaskModel::hasTutorial() const { return !Library::Instance().config->dailyTaskTutorialSlideIds.empty(); }
void DailyTaskModel::ShowTutorial() {
    userData->uiModel()->ShowTutorial(New<TutorialData>(Library::Instance().config->dailyTaskTutorialSlideIds), "");
}

void DailyTaskModel::ShowFirstUsageTutorial() {
    static constexpr auto KEY = "daily_task";
    auto* preferences = userData->userPreferences();
    // With no slides it returns before anything is saved, so slides added later still get their
    // first showing.
    if (!hasTutorial() || !preferences || preferences->IsdTutorialViewed(KEY)) return;
    Ticker::SetTimeout(this, [this] { ShowTutorial(); }, 0);
    // Saved at once, not when the tutorial opens, so a second call before the ticker fires finds
    // it already viewed.
    preferences->SaveViewedTutorial(KEY);
}
