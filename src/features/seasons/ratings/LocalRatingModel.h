#pragma once
#include "features/events/IQualificationEntity.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "features/seasons/ratings/RatingsHandler.h"
#include "net/InUse.h"

class CostModel;
class EventMilestoneModel;
class IUserData;
class LocalRatingData;
class LocalRatingGoalQuestModel;
class LocalRatingModel;
class LocalRatingRewardConfig;
class LocalRatingUIConfig;
class LocalRatingUnlockQuestModel;
class LocalRatingWindowModel;
class QuestData;
struct CostData;

// A range of places of a local rating, with what they win.
class LocalRatingRankModel : public Object, public TemplatedItem {
public:
    LocalRatingRankModel(LocalRatingModel* model, const LocalRatingRewardConfig& rewardConfig);

    std::string title() const;
    std::string rewardBackgroundUrl() const;
    std::vector<Ref<CostModel>> GetRewards() const;
    UserRatings GetRatingModels() const;  // its players, then its free places

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/LocalRatingRankItem"; }

private:
    LocalRatingModel* const model;
    const LocalRatingRewardConfig& rewardConfig;
};

// A contest in a small group. The player qualifies by a chain of quests; his score is what the goal quest counts.
// Its life is in LocalRatingModel.cpp, the list of its players in LocalRatingRanks.cpp.
class LocalRatingModel : public TemporaryPanelItemModel, public IQualificationEntity {
public:
    LocalRatingModel(LocalRatingData* staticData, IUserData* userData);
    ~LocalRatingModel() override;

    int instanceId() const override;
    BaseTimer* timer() const override { return TemporaryPanelItemModel::timer(); }
    const LocalRatingUIConfig& ui() const;
    bool isCompleted() const { return !timerBehavior->running(); }
    bool canGetReward() const { return isCompleted() && _isPlayerInRating && !rewarded; }
    bool isAvailable() const { return !isCompleted() || canGetReward(); }
    bool isEnoughLevels() const;
    EventMilestoneModel* eventMilestone() const;  // the unfinished track that its window shows, or none

    // Its life
    void UpdateTimeBeforeStart(int time) { beforeStartTimerBehavior->UpdateTime(time); }
    void TryStartRating();
    void OnStartComplete();
    void Update(const RawUserLocalRatingData& data);
    void AfterTrigger();  // the server has answered the end of its time
    void GetReward();
    std::string GetRewardWindowMessage() const;
    void Remove();

    // Its quests
    const QualificationProgressBarConfig& qualificationProgressBarConfig() const override;
    bool isLocked() const override { return _unlockQuest && !isCompleted(); }
    int unlockQuestChainLength() const override { return static_cast<int>(unlockCompleteQuestChain.size()); }
    int GetActiveUnlockQuestIndex() const override;
    QuestModel* unlockQuest() const override;
    LocalRatingGoalQuestModel* goalQuest() const { return _goalQuest; }
    bool IsUnlockQuest(int questId) const { return IndexInChain(questId) >= 0; }
    void SetUnlockQuest(LocalRatingUnlockQuestModel* quest);
    void SetGoalQuest(LocalRatingGoalQuestModel* quest);
    bool isSeen() const override;
    void SendWasSeen() override;

    // Its players
    Task<> RequestRating();  // at once, while the last reply is fresh
    const UserRatings& users() const { return _users; }
    const std::vector<Ref<LocalRatingRankModel>>& rankModels() const { return _rankModels; }
    std::vector<Ref<CostModel>> CreateCostModels(const std::vector<CostData>& costs) const;
    void OnTrigger() override;  // that reply is too old

    // Its window and its button
    void ShowLocalRatingWindow(bool canClose);
    void OnShortcutClick() override { ShowLocalRatingWindow(true); }
    std::string GetIconUrl() const override;
    std::string shortcutNameAlias() const override { return "ui_hud_rating"; }
    TemporaryPanelInternalItem* GetInternalItemPrefab() const override;

    Signal<> updateStateSignal;  // its state, its quests or its places
    Signal<> lastQuestCompleteSignal;
    Signal<LocalRatingModel*> onStartCompleteSignal;

    const Ref<LocalRatingData> staticData;

private:
    void UpdateActiveQuest();
    LocalRatingUnlockQuestModel* FindActiveUnlockQuest() const;
    void RemoveUnlockQuest();
    void RemoveQuests();
    void OnUnlockQuestChange();
    int IndexInChain(int questId) const;
    void UpdateShortcut() { (isAvailable() ? OnChangeSignal : OnClearSignal).Invoke(this); }

    void CreateUsersRatingModels(const std::vector<std::optional<RawLocalRatingResponseData>>& records);
    void UpdateUserRating();
    void ClearRating();

    const Weak<IUserData> userData;  // a list may arrive after a reload
    const std::vector<Ref<QuestData>> unlockCompleteQuestChain;
    Ref<RatingTimerBehavior> ratingTimerBehavior;
    Ref<TimerBehavior> beforeStartTimerBehavior;
    Weak<LocalRatingWindowModel> windowModel;
    Ref<LocalRatingUnlockQuestModel> _unlockQuest;
    Ref<LocalRatingGoalQuestModel> _goalQuest;
    std::vector<Ref<LocalRatingRankModel>> _rankModels;
    UserRatings _users;
    int userRank = 0;
    bool hasRating = false, rewarded = false, _isPlayerInRating = false;
};
