#include "features/quests/QuestKinds.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "data/seasons/Seasons.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"
#include "net/AppliedCostData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/lists/BaseRenderableItem.h"

static const QuestKind questKindsTable[] = {
    {QuestType::QUEST_SET, MakeQuest<QuestSetModel>},
    {QuestType::QUEST_WAVE_SET, MakeQuest<QuestWaveSetQuestModel>},
    {QuestType::QUEST_UNLOCKER, MakeQuest<QuestUnlockerQuestModel>},
    {QuestType::GROUP_CONTEST_QUEST, MakeQuest<ContestQuestModel>},
    {QuestType::GROUP_CONTEST_QUEST_GIVE, MakeQuest<ContestQuestModel>},
    {QuestType::SEASON_DAILY_TASK, MakeQuest<SeasonDailyTaskQuestModel>},
    {QuestType::LOCAL_RATING_GOAL, MakeQuest<LocalRatingGoalQuestModel>},
    {QuestType::LOCAL_RATING_UNLOCK, MakeQuest<LocalRatingUnlockQuestModel>},
    {QuestType::EVENT_MILESTONE_GOAL, MakeQuest<EventMilestoneGoalQuestModel>},
    {QuestType::EVENT_MILESTONE_UNLOCK, MakeQuest<EventMilestoneUnlockQuestModel>},
    {QuestType::CHARACTER_COLLECTION, MakeQuest<CharacterCollectionQuestModel>},
    {QuestType::QUEST_STORY, MakeQuest<QuestStoryQuestModel>},
    {QuestType::QUEST_MAP, MakeQuest<QuestMapQuestModel>},
};

void QuestMapQuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    HomeQuestModel::UpdateConditions(conditions);
    if (isCompleted()) completeConditionSignal.Invoke();
}
void QuestMapQuestModel::OnCompleteCondition() {
    if (!isActive() || hidden()) return;
    if (notificationsEnabled()) ShowQuestNotification(Translate("ui_notification_quest_progress"));
    completeConditionSignal.Invoke();
}

int QuestSetModel::difficulty() const { return staticModel->difficulty; }
void QuestSetModel::HandlePanelItemClick() {
    if (isProcessing()) return;
    SetProcessing(true);
    userData->SendCommand(New<QuestSetGetRewardCommand>(this));
}
std::string QuestSetModel::GetNotificationText() const { return Translate("ui_notification_quest_set_task_complete"); }

QuestWaveSetQuestModel::~QuestWaveSetQuestModel() = default;
int QuestWaveSetQuestModel::RewardAmount() const { return rewards().at(0).delta; }
Ref<AbstractCommand> QuestWaveSetQuestModel::GetRewardCommand() { return New<QuestWaveSetGetQuestRewardCommand>(this); }
void QuestWaveSetQuestModel::SendCompleteQuestAnalytics() {
    auto* waves = userData->questWaveSetHandler();
    auto* set = waves ? waves->ActiveQuestWaveSet() : nullptr;
    if (set && !hidden()) Analytics().QuestWaveSetQuestCompleted(instanceId(), set->GetQuestIndex(instanceId()));
}
void QuestWaveSetQuestModel::SetPendingReward(AppliedCostData* applied) {
    _pendingReward = applied;
    OnGetRewardSignal.Invoke();
}
void QuestWaveSetQuestModel::ApplyPendingReward() {
    if (auto reward = std::exchange(_pendingReward, nullptr)) userData->UpdateResourceCosts(reward->positiveCosts);
}

SeasonQuestModel::SeasonQuestModel(QuestData* staticModel, IUserData* userData)
    : HomeQuestModel(staticModel, userData), seasonData(Library::Instance().GetSeason(staticModel->seasonId)) {
    if (!seasonData) throw std::invalid_argument("Season data not found");
    if (auto* player = userData->player(); player && !isLevelReached())
        player->levelUpSignal.AddOnce(this, &SeasonQuestModel::OnLevelUp);
}
SeasonQuestModel::~SeasonQuestModel() = default;
int SeasonQuestModel::level() const { return staticModel->level; }
bool SeasonQuestModel::isLevelReached() const { return !userData->player() || userData->player()->level() >= level(); }
int SeasonQuestModel::seasonResourceId() const { return seasonData->pointResourceId; }
void SeasonQuestModel::OnLevelUp(int, const std::vector<Cost>&) { levelReachedSignal.Invoke(); }
void SeasonQuestModel::OnDisplayQuest() {
    if (isNew() && !isProcessing()) userData->SendCommand(New<QuestTakeCommand>(instanceId()));
}

bool SeasonQuestModel::canSkipQuest() const {
    return userData->userPreferences() && userData->userPreferences()->seasonDeveloperMode() && isActive() &&
           !isProcessing();
}
void SeasonQuestModel::Skip() {
    if (isProcessing()) return;
    SetProcessing(true);
    auto command = New<DeveloperQuestSkipCommand>(instanceId());
    command->Hold(this);
    userData->SendCommand(command);
}
void SeasonQuestModel::ClearSignals() {
    HomeQuestModel::ClearSignals();
    levelReachedSignal.RemoveAll();
}

static const std::string SEASON_TASK_ITEM = "season-task";
BaseRenderableItem* SeasonQuestModel::Render(const std::string& itemType) {
    return itemType == SEASON_TASK_ITEM
               ? PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Controls/Item/Season/Task/" + itemView())
               : nullptr;
}
BaseRenderableItem* SeasonQuestModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (itemType != SEASON_TASK_ITEM || !item) return nullptr;
    item->Init(this);
    return item;
}
std::string SeasonQuestModel::GetViewType(const std::string& itemType) {
    return itemType == SEASON_TASK_ITEM ? itemView() : "";
}

Ref<AbstractCommand> CharacterCollectionQuestModel::GetRewardCommand() {
    return New<CharacterCollectionQuestGetRewardCommand>(this);
}

bool QuestStoryQuestModel::IsTargetQuestAvailable() const {
    for (auto& condition : GetConditions()) {
        if (condition->staticModel->kind != "QuestComplete" || !userData->questsHandler()) continue;
        auto* target = userData->questsHandler()->GetQuestModel(condition->staticModel->targetQuestId());
        if (target && target->isActive()) return true;
    }
    return false;
}

int LocalRatingGoalQuestModel::GetConditionProgress() const {
    return GetConditions().empty() ? 0 : GetConditions().front()->GetProgress();
}
void LocalRatingUnlockQuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    HomeQuestModel::UpdateConditions(conditions);
    if (isCompleted()) completeConditionSignal.Invoke();
}
