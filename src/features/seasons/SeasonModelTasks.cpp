/*
 * Covers the season's tasks: collecting quests, filling the daily slots, timing the global stages
 * and reading the perks that raise task points. Quests are looked up in the quests handler by
 * season id and not stored here, whereas slots and stages are kept and updated from server
 * records. Getters that filter stages work on copies, so the stored list keeps its order and
 * indexes.
 */
#include "app/base/IUserData.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/seasons/SeasonCommands.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "net/UserRecords.h"

static std::vector<int> IdsOf(const IQuestsHandler::Quests& quests) {
    std::vector<int> ids;
    for (auto& quest : quests) ids.push_back(quest->instanceId());
    return ids;
}

bool SeasonModel::HasNewTask() const { return !userData->questsHandler()->GetNewSeasonQuests(instanceId()).empty(); }
bool SeasonModel::HasCompletedTask() const {
    return !userData->questsHandler()->GetCompletedSeasonQuests(instanceId()).empty();
}

void SeasonModel::TakeNewQuests() {
    const auto ids = IdsOf(userData->questsHandler()->GetNewSeasonQuests(instanceId()));
    // An empty list sends nothing, so opening the window without new quests costs no request.
    if (!ids.empty()) userData->SendCommand(New<SeasonTakeQuestsCommand>(this, ids));
}

void SeasonModel::GetCompletedQuestRewards() {
    const auto ids = IdsOf(userData->questsHandler()->GetCompletedSeasonQuests(instanceId()));
    // Also stops a second request for the same quests while the first is under way.
    if (isProcessing() || ids.empty()) return;
    // Set only when a request really goes out, and before it is sent, so the flag is in place when
    // the reply is handled.
    UpdateCategoryWithRedrawProgress = true;
    userData->SendCommand(New<SeasonTakeTasksRewardsCommand>(this, ids));
}

// The day's tasks

void SeasonModel::UpdateDailyTaskSlots(const RawUserSeasonData& data) {
    // A missing list clears the slots, while a present one only updates or adds: slots it doesn't
    // mention stay. With slots 0 and 1 known, a record for index 2 adds a third.
    if (!data.daily_task_slots) return ClearDailyTaskSlots();
    if (!enableEntities()) return;
    for (auto& record : *data.daily_task_slots) {
        auto slot = std::ranges::find(dailyTaskSlots, record.index, [](auto& known) { return known->index; });
        // Inserting may move the vector's storage, so the iterator that insert returns replaces
        // the old one before it is used below.
        if (slot == dailyTaskSlots.end()) slot = dailyTaskSlots.insert(slot, New<SeasonDailyTaskSlotModel>(this));
        (*slot)->Update(record);
    }
}

void SeasonModel::OnResetTimerTrigger(AbstractCommand* reset) {
    // All slots are tied to the one reset command, since the reset concerns the whole day.
    for (auto& slot : dailyTaskSlots) reset->Use(slot);
}

void SeasonModel::ClearDailyTaskSlots() {
    // The member is emptied first, so nothing called from Clear can find the old slots in it.
    for (auto& slot : std::exchange(dailyTaskSlots, {})) slot->Clear();
}

std::vector<Ref<IRenderableItem>> SeasonModel::GetDailyTaskRenderedModels() const {
    std::vector<Ref<IRenderableItem>> models;
    if (auto* quests = As<QuestsHandler>(userData->questsHandler())) {
        for (auto& quest : quests->GetCompletedSeasonDailyTaskQuests(instanceId())) {
            // A completed quest is listed separately unless an active slot already shows it. If
            // its slot is on cooldown, both appear: the quest here and the slot with its timer
            // below.
            const bool inSlot = std::ranges::any_of(
                dailyTaskSlots, [&](auto& slot) { return slot->quest() == quest.get() && !slot->IsOnCooldown(); });
            if (!inSlot) models.emplace_back(quest.get());
        }
    }
    for (auto& slot : dailyTaskSlots) models.emplace_back(slot.get());
    return models;
}

// The season's own

void SeasonModel::UpdateGlobalTaskStage(const RawUserGlobalTaskStageData& data) {
    const int before = std::exchange(_activeStageIndex, data.stage_index.value_or(0));
    // Listeners see the new index already, but the stages still have their old times, and on the
    // first record may not exist yet.
    if (_activeStageIndex > before) stageChangeSignal.Invoke(this);
    if (_stageModels.empty()) {
        // The size before each push serves as the index, giving 0, 1, 2 in the order of the static
        // data.
        for (auto& stage : staticData->globalTasks)
            _stageModels.push_back(New<SeasonGlobalTaskStageModel>(stage, static_cast<int>(_stageModels.size()), this));
    }
    for (auto& stage : _stageModels) {
        // With stage 1 active, stages 0 and 1 get no time, stage 2 gets the server's time left,
        // and stage 3 onwards count from their static start times.
        if (stage->index <= _activeStageIndex) stage->UpdateTime({});
        else if (stage->index == _activeStageIndex + 1) stage->UpdateTime(data.time_left);
        else stage->UpdateTime(userData->timerController()->GetTimeDifference(stage->staticData.startTime));
    }
}

SeasonModel::Stages SeasonModel::GetStageModels() const {
    Stages shown = _stageModels;
    // The next stage stays even without active tasks, so its countdown can be shown; the others
    // need active tasks to remain.
    std::erase_if(shown,
                  [this](auto& stage) { return stage->index != _activeStageIndex + 1 && !stage->hasActiveTasks(); });
    return shown;
}

SeasonModel::Stages SeasonModel::GetArchivedGlobalTasks() const {
    Stages done = _stageModels;
    std::erase_if(done, [](auto& stage) { return !stage->hasCompletedTasks(); });
    return done;
}

std::vector<Ref<QuestModel>> SeasonModel::GetAllGlobalTasks() const {
    auto* quests = As<QuestsHandler>(userData->questsHandler());
    if (!quests) return {};
    auto tasks = quests->GetAllSeasonGlobalTaskQuests(instanceId());
    // Completed tasks move to the front and both groups keep their order: open A, done B, open C,
    // done D becomes B, D, A, C.
    std::ranges::stable_partition(tasks, [](auto& task) { return task->isCompleted(); });
    return tasks;
}

// Perks that bring more points

bool SeasonModel::IsModifiedBy(const ModifierModel& modifier) const {
    // The pointer cast gives null for other kinds of modifier, so they are turned down instead of
    // throwing. Modifiers for another season's points fail the id check.
    auto* points = dynamic_cast<const SeasonTaskPointsModifierModel*>(&modifier);
    return points && points->pointResourceId() == staticData->pointResourceId;
}

// The argument is ignored: both kinds are read afresh on every change, and the signal follows when
// both values are current.
void SeasonModel::OnModifierChange(const std::string&) {
    auto read = [this](const char* kind, Weak<SeasonTaskPointsModifierModel>& modifier, float& value) {
        BaseModifierStrategy* strategy = userData->modifiersHandler()->GetStrategy(kind);
        modifier = As<SeasonTaskPointsModifierModel>(modifierController->GetOptimalModifier(strategy));
        // Without a suitable modifier the value returns to 1, so one that has ended leaves nothing
        // behind.
        value = modifier ? modifierController->GetModifiersValue(strategy) : 1;
    };
    read("season_daily_task_points", _dailyTaskPointModifier, _dailyTaskPointModifierValue);
    read("season_global_task_points", _globalTaskPointModifier, _globalTaskPointModifierValue);
    modifierChangeSignal.Invoke();
}
