#pragma once
#include "data/economy/Cost.h"
#include "features/quests/HomeQuestModel.h"

class RandomSetChoice;

// One small task of the day.
class DailyTaskQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void Init(const RawUserQuestData* data) override;
    QuestConditionModel* GetCondition() const { return condition; }
    void UpdateConditions(const RawUserQuestConditions& conditions) override;
    void ShowNewQuestNotification() override {}
    void ExecuteNotificationAction() override;
    std::string ItemTemplate(const std::string& itemType) override;

    Signal<int> skipConditionSignal;

protected:
    void OnCompleteCondition() override;

private:
    void OnSkipCondition() { skipConditionSignal.Invoke(instanceId()); }
    Ref<QuestConditionModel> condition;
};

// The tasks of five days in a row. Each day has its reward, and the last one a chest.
class DailyTaskModel : public Object, public IQuestBookEntity, public ITriggerable {
public:
    static constexpr int DAY_COUNT = 5;
    using Costs = std::vector<Ref<CostModel>>;

    DailyTaskModel(const RawUserDailyTask& block, IUserData* userData);
    ~DailyTaskModel() override;
    void Update(const RawUserDailyTask& block);

    bool IsAllQuestCompleted() const;
    bool hasRewards() const { return !rewards.empty(); }
    bool readyToReward() const { return IsAllQuestCompleted() && hasRewards(); }
    bool isCompleted() const override { return IsAllQuestCompleted() && !hasRewards(); }
    bool isLastDay() const { return day == DAY_COUNT; }
    bool HasBonusCosts() const { return !bonusCosts.empty(); }
    Costs GetBonus() const;  // what waits in the chest
    void SendGetDayRewardCommand();
    void OnGetReward(const std::vector<Cost>& rewardCosts, const std::vector<Cost>& bonus);
    void GetBonusReward();
    const Costs& GetBonusRewards();
    std::vector<Ref<RandomSetChoice>> GetBonusRandoms() const;  // what the chest may hold besides
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }

    bool hasTutorial() const;
    void ShowTutorial();
    void ShowFirstUsageTutorial();

    int instanceId() const override { return 0; }
    void OnTrigger() override {}
    std::string name() const override;
    bool isDailyTask() const override { return true; }
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/QuestWindow/DailyTaskWindowItem";
    }

    Signal<const Costs&> readyBonusRewardSignal;  // the chest can be opened
    Signal<> refreshSignal;
    const std::string openChestFileUrl, closeChestFileUrl;
    std::vector<Ref<DailyTaskQuestModel>> quests;  // with a gap for a missing one
    Costs rewards;
    int day = 0;
    bool failed = false;               // not done in time: it may be made up for
    bool needAutoBonusReward = false;  // open the chest without the player

private:
    void InitQuests(const std::vector<int>& ids);
    void OnQuestCompleted();
    void OnSkipCondition(int questId);
    void OnRewardWindowClosed();

    IUserData* const userData;
    const Ref<TimerBehavior> timerBehavior;
    std::vector<Cost> bonusCosts;
    Costs bonusRewards;
};
