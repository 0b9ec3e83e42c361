#pragma once
#include "features/quests/QuestModel.h"
#include "ui/scrollers/Scroller.h"

class AchievementModel;

// One step of an achievement. Without a record of the server it is still locked.
class AchievementQuestModel : public QuestModel {
public:
    static constexpr auto CATEGORY_ACHIEVEMENT = "achievement", CATEGORY_EVENT_ACHIEVEMENT = "event_achievement";

    using QuestModel::QuestModel;
    std::string achievementName() const;
    bool canBeAddedToQuestBook() const override { return false; }
    bool HasProgressByConditions() const;
    void GetAchievementReward();
    int GetSkipPrice() const;
    void Skip();
    Ref<AbstractCommand> GetRewardCommand() override;
    void ShowNewQuestNotification() override {}
    void HandlePanelItemClick() override;
    bool isLocked() const { return !isActive() && !isCompleted() && !isArchived(); }
    bool isOver() const override { return _isGone && !isArchived(); }  // after its festival it can still be bought
    std::string ItemTemplate(const std::string& itemType) override;
    BaseRenderableItem* Render(const std::string& itemType) override;

    Weak<AchievementModel> achievement;

protected:
    void OnCompleteCondition() override {}
    void SendCompleteQuestAnalytics() override;
    std::string GetNotificationText() const override;

private:
    Weak<BaseRenderableItem> achievementItemRenderer;
};

// A chain of steps under one name, as far as the player has climbed it.
class AchievementModel : public TimeLimitedEntity, public IRenderableItem, public IRenderableEnhancedModel {
public:
    using Quests = std::vector<Ref<AchievementQuestModel>>;

    AchievementModel(AchievementData* staticData, IUserData* userData);
    ~AchievementModel() override;
    void SetQuestModels(Quests value);
    const Quests& GetQuestModels() const { return questModels; }
    int id() const;
    int index() const;
    const std::string& GetName() const;
    const std::string& iconURL() const;
    const std::string& imageURL() const;
    const std::string& progressFillUrl() const;
    const std::string& progressBackgroundUrl() const;

    int GetArchivedQuestCount() const;
    int getCompletedQuestCount() const;  // rewards that wait
    int GetProgressLeft() const { return static_cast<int>(questModels.size()) - GetArchivedQuestCount(); }
    bool isArchived() const { return GetProgressLeft() == 0; }
    AchievementQuestModel* GetActualQuestModel() const;
    bool IsParticipated() const;

    int eventId() const override;
    int episodeId() const override;
    int seasonId() const override { return 0; }
    bool isOver() const override { return false; }  // its page tells of the end
    bool IsEventExpired() const;
    bool CanSkipEpisodeAchievement() const;
    std::string GetTimeLimitedImageUrl() const;

    bool IsNewNotificationNeeded() const { return _isNewNotificationNeeded; }
    void SetIsNewNotificationNeeded(bool value);
    void InitNotificationPreferences();

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<> ChangeStateSignal;
    const Ref<AchievementData> staticData;

private:
    void OnQuestChange() { ChangeStateSignal.Invoke(); }
    const std::string notificationPreferencesKey;
    IUserData* const userData;
    Quests questModels;
    bool _isNewNotificationNeeded = false;
};
