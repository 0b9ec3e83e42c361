#pragma once
#include "app/base/Timers.h"
#include "features/seasons/tasks/SeasonQuestModel.h"
#include "net/InUse.h"
#include "ui/scrollers/Scroller.h"

class SeasonModel;
struct RawUserSeasonDailyTaskSlotsData;
struct SeasonGlobalTaskData;

// Holds one of the day's tasks, or rests until the next one.
class SeasonDailyTaskSlotModel : public Object, public ITriggerable, public TemplatedItem {
public:
    explicit SeasonDailyTaskSlotModel(SeasonModel* season);

    int instanceId() const override { return index; }
    SeasonDailyTaskQuestModel* quest() const { return _quest; }
    bool IsOnCooldown() const { return slotTimerBehavior->running(); }
    BaseTimer* GetTimer() const { return slotTimerBehavior->GetTimer(); }
    bool isProcessing() const { return IsInUse(this); }  // its rest is over, or paid for
    int GetSkipPrice() const { return slotTimerBehavior->GetSkipPrice(); }

    void Update(const RawUserSeasonDailyTaskSlotsData& data);
    void OnTrigger() override;
    void SkipCooldown();
    void Clear();

    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Controls/Item/Season/Task/SeasonDailyTaskSlotItem";
    }

    Signal<> changeStateSignal;  // it has another task
    SeasonModel* const season;
    int index = 0, questId = 0;

private:
    Ref<SeasonDailyTaskQuestModel> _quest;
    Ref<TimerBehavior> slotTimerBehavior;
};

// Some tasks that open together and stay until the season ends.
class SeasonGlobalTaskStageModel : public Object, public IRenderableEnhancedModel {
public:
    SeasonGlobalTaskStageModel(const SeasonGlobalTaskData& staticData, int index, SeasonModel* season);

    bool WaitNextStage() const { return timerBehavior->running(); }
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    bool hasActiveTasks() const { return !WaitNextStage() && !quests.empty(); }
    bool hasCompletedTasks() const { return !GetCompletedQuests().empty(); }
    std::vector<Ref<QuestModel>> GetCompletedQuests() const;  // whose reward is taken
    std::vector<Ref<QuestModel>> GetFutureQuests() const;     // all that the server has told of, also before it opens

    void UpdateTime(std::optional<int> time);  // until it opens
    void Clear() { timerBehavior->Clear(); }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const SeasonGlobalTaskData& staticData;
    const int index;
    std::vector<Ref<QuestModel>> quests;

private:
    SeasonModel* const season;
    const Ref<TimerBehavior> timerBehavior;
};

class SeasonGlobalTaskQuestModel : public SeasonQuestModel {
public:
    using SeasonQuestModel::SeasonQuestModel;
    SeasonTaskPointsModifierModel* pointModifier() const override;
    std::optional<float> pointModifierValue() const override;
};
