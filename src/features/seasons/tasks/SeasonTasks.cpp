/*
 * Keeps the state behind the season's tasks: slots that hold a daily task or rest, stages that
 * open by time, and what the quests ask of their season. Slots and stages are fed from outside
 * through Update and UpdateTime, look their quests up in the quests handler and leave the waiting
 * to a timer behavior. Views read them and, for slots, listen for a change of task. Claims and
 * skipped rests leave as commands or actions.
 */
#include "features/seasons/tasks/SeasonTasks.h"
#include "app/base/IUserData.h"
#include "data/quests/Quests.h"
#include "features/quests/IQuestsHandler.h"
#include "features/seasons/SeasonActions.h"
#include "features/seasons/SeasonTimers.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "ui/lists/BaseRenderableItem.h"

static const std::string tasksFolder = "Prefabs/Controls/Item/Season/Task/";

// Slots

SeasonDailyTaskSlotModel::SeasonDailyTaskSlotModel(SeasonModel* season)
    : season(season),
      slotTimerBehavior(New<SeasonDailyTaskSlotTimerBehavior>(this, season->userData->timerController())) {}

// Its views hear of a new task once its rest is over, too.
void SeasonDailyTaskSlotModel::Update(const RawUserSeasonDailyTaskSlotsData& data) {
    // The comparison must come before the fields are overwritten, and the signal last, so that
    // listeners find the new task and time in place. Without a task the slot is emptied silently.
    // If it held quest 12 and gets 12 again nothing is signalled, unless OnTrigger has set questId
    // to 0 in between.
    auto* task = As<SeasonDailyTaskQuestModel>(season->userData->questsHandler()->GetQuestModel(data.quest_id));
    const bool other = task && (task != _quest.get() || data.quest_id != questId);
    index = data.index;
    questId = data.quest_id;
    _quest = task;
    slotTimerBehavior->UpdateTime(data.time_left);
    if (other) changeStateSignal.Invoke();
}

// Forgets the id but keeps the quest, so that the next Update reports its task as new even if it
// is the same model.
void SeasonDailyTaskSlotModel::OnTrigger() { questId = 0; }

void SeasonDailyTaskSlotModel::SkipCooldown() {
    // MustWait is asked only when there is a rest to skip.
    if (IsOnCooldown() && !MustWait(isProcessing())) New<SeasonSkipDailyTaskSlotTimerAction>(this)->Execute();
}

// Drops every listener too, so a view that is to hear of later changes has to add itself again.
void SeasonDailyTaskSlotModel::Clear() {
    slotTimerBehavior->Clear();
    changeStateSignal.RemoveAll();
}

// Stages

SeasonGlobalTaskStageModel::SeasonGlobalTaskStageModel(const SeasonGlobalTaskData& staticData, int index,
                                                       SeasonModel* season)
    : staticData(staticData),
      index(index),
      season(season),
      timerBehavior(New<SeasonGlobalTaskStageTimerBehavior>(season, season->userData->timerController())) {}

// The time goes first, because WaitNextStage reads the timer. Quests are gathered once the stage
// is open; ids the handler doesn't know are passed over, and while none is found each call tries
// again.
void SeasonGlobalTaskStageModel::UpdateTime(std::optional<int> time) {
    timerBehavior->UpdateTime(time);
    if (WaitNextStage() || !quests.empty()) return;
    for (int id : staticData.questIds)
        if (QuestModel* quest = season->userData->questsHandler()->GetSeasonQuest(season->instanceId(), id))
            quests.emplace_back(quest);
}

std::vector<Ref<QuestModel>> SeasonGlobalTaskStageModel::GetCompletedQuests() const {
    // Works on a copy, so the stage's own list stays whole.
    auto done = quests;
    std::erase_if(done, [](auto& quest) { return !quest->isArchived(); });
    return done;
}

std::vector<Ref<QuestModel>> SeasonGlobalTaskStageModel::GetFutureQuests() const {
    std::vector<Ref<QuestModel>> known;
    // Reads the ids from the static data and not from quests, which is still empty before the
    // stage opens.
    for (int id : staticData.questIds)
        if (QuestModel* quest = season->userData->questsHandler()->GetQuestModel(id)) known.emplace_back(quest);
    return known;
}

EnhancedScrollerCellView* SeasonGlobalTaskStageModel::GetItemPrefab(const std::string&) {
    auto* cell = PrefabUtil::GetPrefab<EnhancedScrollerCellView>(
        tasksFolder + (WaitNextStage() ? "SeasonNextStageItem" : "SeasonStageItem"));
    // The scroller reuses cells by this identifier, so the two kinds of row need different ones.
    if (cell) cell->cellIdentifier = WaitNextStage() ? "season-next-stage-item" : "season-stage-item";
    return cell;
}

// What the tasks' quests ask of their season

static const QuestKind globalTask(QuestType::SEASON_GLOBAL_TASK, MakeQuest<SeasonGlobalTaskQuestModel>);

// Does nothing while a claim is under way or without a season, and claims this one quest only.
void SeasonQuestModel::GetRewards() {
    if (!isProcessing() && season())
        userData->SendCommand(New<SeasonTakeTasksRewardsCommand>(season(), std::vector{instanceId()}));
}

void SeasonQuestModel::ExecuteNotificationAction() {
    if (auto* seasons = userData->seasonsHandler()) seasons->ShowActiveSeason(seasonId());
}

SeasonTaskPointsModifierModel* SeasonDailyTaskQuestModel::pointModifier() const {
    return season() ? season()->dailyTaskPointModifier() : nullptr;
}

std::optional<float> SeasonDailyTaskQuestModel::pointModifierValue() const {
    // Without a season the result is empty, which a caller can tell from a real multiplier.
    return season() ? std::optional(season()->dailyTaskPointModifierValue()) : std::nullopt;
}

SeasonTaskPointsModifierModel* SeasonGlobalTaskQuestModel::pointModifier() const {
    return season() ? season()->globalTaskPointModifier() : nullptr;
}

std::optional<float> SeasonGlobalTaskQuestModel::pointModifierValue() const {
    return season() ? std::optional(season()->globalTaskPointModifierValue()) : std::nullopt;
}
