#pragma once
#include <functional>
#include "data/Forward.h"
#include "engine/core/Dictionary.h"
#include "features/hud/panels/LeftPanelModel.h"
#include "features/quests/IQuestsHandler.h"
#include "net/Forward.h"

class AchievementModel;
class DailyTaskModel;
class IQuestBookEntity;
class IUserData;
class QuestBookWindowModel;

// All quests of the player, by id: built at the start, then as every reply says. It also keeps the quest book, the
// stories that wait to be told and the daily task.
class QuestsHandler : public Object, public IQuestsHandler, public IQuestBookState {
public:
    explicit QuestsHandler(IUserData* userData);
    ~QuestsHandler() override;

    void Init(const Records<RawUserQuestData>& quests, std::vector<int> completedQuestIds);
    void UpdateQuests(const Records<RawUserQuestData>& records) override;
    void OnLocationHandlerInit();  // the first location is ready

    QuestModel* GetQuestModel(int id) const override;
    void RemoveQuest(int id) override;
    QuestConditionModel* GetConditionModel(int id) const override;
    Quests GetQuests() const override;
    QuestsWatcher* questsWatcher() const override { return _questsWatcher; }
    ShowObjectConditionHandler* showObjectConditionHandler() const override { return _showObjectConditionHandler; }
    ShownToPlayer& shown() override { return _shown; }

    // The quest book
    bool HasNewQuest() const override;
    bool HasCompletedQuest() const override;  // but the daily task
    bool HasOpenDailyTask() const override;
    bool HasNewOrCompletedQuest() const { return HasNewQuest() || HasCompletedQuest(); }
    void ShowQuestBookWindow(IQuestBookEntity* target);
    void SetQuestBookNotification();
    void InitQuestBook();
    void PointToHUDButton() override;

    // The daily task
    void InitDailyTaskData(const RawUserDailyTask* record);
    void UpdateDailyTask(const RawUserDailyTask* record) override;

    // Achievements, in the library's order
    int GetCompletedAchievementsCount() const;  // rewards that wait
    int GetNewAchievementsCount() const;
    static bool IsValidAchievementCategory(const std::string& category);
    std::vector<Ref<AchievementModel>> achievements;

    // Stories: those of one reply are told together, in the order of the quest book.
    void AddQuestToDialogQueue(QuestModel* quest) override { dialogQueue.emplace_back(quest); }

    // Quests of events, episodes and seasons
    void AddEpisodeToQuests(int episodeId) override;
    void RemoveEpisodeFromQuests(int episodeId);
    void AddEpisodeQuestsToPanel(int episodeId) override;
    void AddSeasonToQuests(int seasonId) override;
    void RemoveSeasonFromQuests(int seasonId) override;
    void WatchFinalQuest(int questId, std::function<void()> onCompleted);  // once, when it is there and done
    Signal<int> seasonQuestChangeSignal;                                   // its season

    Quests GetSeasonQuests(int seasonId) const;
    Quests GetNewSeasonQuests(int seasonId) const override;
    Quests GetCompletedSeasonQuests(int seasonId) const override;
    Quests GetCompletedSeasonDailyTaskQuests(int seasonId) const;
    Quests GetAllSeasonGlobalTaskQuests(int seasonId) const;
    Quests GetSeasonGlobalTaskQuests(int seasonId, bool onlyArchived) const;
    QuestModel* GetSeasonQuest(int seasonId, int questId) const override;

    Signal<> questWithArrowNeedAppeared;
    Signal<> updateAchievementsNotificationSignal;
    Signal<> questsUpdatedSignal;          // a reply's quests are in
    Signal<QuestModel*> questAddedSignal;  // one that a reply brought
    Ref<DailyTaskModel> dailyTaskModel;
    std::vector<int> completedQuestIds;  // while the player was away
    const Ref<QuestBookWindowModel> questBookWindowModel;

private:
    Ref<QuestModel> CreateQuest(const RawUserQuestData& record) const;
    void AddQuest(QuestModel* quest);
    void AddNewQuest(const RawUserQuestData& record);
    void UpdateQuest(int id, const RawUserQuestData& record);
    void ShowDialogsFromQueue();
    void CheckCompletedQuestForAction();
    void CheckIfHelperArrowNeeded(int id);
    void ShowQuestArrow();
    void InitAchievements();
    void UpdateAchievementNotifications() { updateAchievementsNotificationSignal.Invoke(); }
    void CheckFinalQuests();
    template<class F>
    Quests Where(F fits) const;
    template<class F>
    Quests SeasonQuestsWhere(int seasonId, F fits) const;
    LeftPanelModel* leftPanel() const;

    IUserData* const userData;
    Weak<LeftPanelModel> _leftPanel;
    Dictionary<int, Ref<QuestModel>> quests;
    std::vector<Ref<QuestModel>> dialogQueue, seasonQuests;
    std::vector<std::pair<int, std::function<void()>>> finalQuests;
    const Ref<QuestsWatcher> _questsWatcher;
    const Ref<ShowObjectConditionHandler> _showObjectConditionHandler;
    ShownToPlayer _shown;
};
