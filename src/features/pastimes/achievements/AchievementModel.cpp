#include "features/pastimes/achievements/AchievementModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/Achievements.h"
#include "data/quests/Quests.h"
#include "data/seasons/Episodes.h"
#include "engine/platform/Preferences.h"
#include "features/economy/costs/Purchases.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/ConditionsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/locations/UserLocationModel.h"

static const QuestKind kind(QuestType::ACHIEVEMENT, MakeQuest<AchievementQuestModel>);

namespace {
class AchievementGetRewardCommand : public QuestGetRewardCommand {
public:
    using QuestGetRewardCommand::QuestGetRewardCommand;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override {
        WindowCollectLootCommand::UpdateResources(appliedCosts);
    }
};

// Buys what is left of a step.
class AchievementQuestSkipAction : public SpendPremiumAction, public ISubject {
public:
    explicit AchievementQuestSkipAction(AchievementQuestModel* model) : model(model) {}
    int confirmAmount() const override { return model->GetSkipPrice(); }
    std::vector<std::string> iconUrls() const override { return {model->iconUrl()}; }
    std::string descriptionText() const override { return Translate("ui_window_confirm_skip_quest"); }
    bool isOver() const override { return !model->isActive() || model->isOver(); }

protected:
    Ref<AbstractCommand> command() override {
        return New<BaseCommand>(CommonCommandTypes::QUEST_SKIP, Value::Map{{"quest_id", model->instanceId()}});
    }
    void IsProcessing(AbstractCommand* sent) override { sent->Use(model); }
    void LogFbEvent() override { Analytics().SkipAchievementQuest(model->instanceId(), confirmAmount()); }

private:
    const Ref<AchievementQuestModel> model;
};
}  // namespace

// The steps

std::string AchievementQuestModel::achievementName() const { return achievement->GetName(); }
bool AchievementQuestModel::HasProgressByConditions() const {
    return isCompleted() || conditionsHandler->HasProgressByConditions();
}
void AchievementQuestModel::SendCompleteQuestAnalytics() {
    QuestModel::SendCompleteQuestAnalytics();
    Analytics().UnlockAchievement(instanceId());
}

std::string AchievementQuestModel::GetNotificationText() const {
    return Translate("ui_notification_achievement_complete");
}
Ref<AbstractCommand> AchievementQuestModel::GetRewardCommand() { return New<AchievementGetRewardCommand>(this); }

void AchievementQuestModel::HandlePanelItemClick() {
    if (isArchived()) return;
    PlayerProfileHandler* profile = userData->playerProfileHandler();
    const bool limited = achievement && achievement->isTimeLimited();
    profile->ChangeActiveCategoryProfileWindow(limited ? CATEGORY_EVENT_ACHIEVEMENT : CATEGORY_ACHIEVEMENT);
    profile->ShowAchievementsWindow();
}

void AchievementQuestModel::GetAchievementReward() {
    if (isProcessing()) return Logger::LogError("[quests] unable to get rewards. Wait for server response");
    SendGetRewardsCommand();
}

int AchievementQuestModel::GetSkipPrice() const {
    double amount = 0;  // as the server counts: two thirds of three are two
    for (auto& condition : GetConditions())
        amount += condition->premiumSkipRate() *
                  (1 - static_cast<double>(condition->GetProgress()) / std::max(1, condition->capacity()));
    const GameConfig* config = Library::Instance().config.get();
    const bool adaptive = config && config->HasPremiumResourceExchangeConfig();
    return std::max(1, adaptive ? config->CalculateAdaptivePremiumAmountForQuestCondition(static_cast<float>(amount))
                                : static_cast<int>(amount));
}

void AchievementQuestModel::Skip() {
    if (!isProcessing()) New<AchievementQuestSkipAction>(this)->Execute();
}

std::string AchievementQuestModel::ItemTemplate(const std::string& itemType) {
    if (itemType == "achievement-quest-item") return "Prefabs/Items/Achievements/AchievementQuestItem";
    if (itemType == "event-achievement-silhouette-quest-item")
        return "Prefabs/Items/Achievements/EventAchievementQuestSilhouetteItem";
    return QuestModel::ItemTemplate(itemType);
}
BaseRenderableItem* AchievementQuestModel::Render(const std::string& itemType) {
    if (itemType != "achievement-quest-item") return QuestModel::Render(itemType);
    if (!achievementItemRenderer) achievementItemRenderer = QuestModel::Render(itemType);
    return achievementItemRenderer;
}

// The whole

AchievementModel::AchievementModel(AchievementData* staticData, IUserData* userData)
    : staticData(staticData),
      notificationPreferencesKey("isNewAchievementNotificationNeeded" + std::to_string(staticData->id)),
      userData(userData) {}
AchievementModel::~AchievementModel() = default;

void AchievementModel::SetQuestModels(Quests value) {
    questModels = std::move(value);
    for (auto& quest : questModels) quest->changeStateSignal.Add(this, &AchievementModel::OnQuestChange);
}

int AchievementModel::id() const { return staticData->id; }
int AchievementModel::index() const { return staticData->index; }
int AchievementModel::eventId() const { return staticData->eventId; }
int AchievementModel::episodeId() const { return staticData->episodeId; }
const std::string& AchievementModel::GetName() const { return staticData->name; }
const std::string& AchievementModel::iconURL() const { return staticData->iconURL; }
const std::string& AchievementModel::imageURL() const { return staticData->imageURL; }
const std::string& AchievementModel::progressFillUrl() const { return staticData->progressFillUrl; }
const std::string& AchievementModel::progressBackgroundUrl() const { return staticData->progressBackgroundUrl; }

int AchievementModel::GetArchivedQuestCount() const {
    return static_cast<int>(std::ranges::count_if(questModels, [](auto& quest) { return quest->isArchived(); }));
}
int AchievementModel::getCompletedQuestCount() const {
    return static_cast<int>(std::ranges::count_if(questModels, [](auto& quest) { return quest->isCompleted(); }));
}

AchievementQuestModel* AchievementModel::GetActualQuestModel() const {
    if (questModels.empty()) return nullptr;
    if (isArchived()) return questModels.back();
    auto found =
        std::ranges::find_if(questModels, [](auto& quest) { return quest->isActive() || quest->isCompleted(); });
    return found == questModels.end() ? nullptr : found->get();
}

bool AchievementModel::IsParticipated() const {
    auto* actual = GetActualQuestModel();
    return GetArchivedQuestCount() > 0 || (actual && actual->HasProgressByConditions());
}

bool AchievementModel::IsEventExpired() const {
    if (auto* event = eventModel()) return !event->timer()->running();
    return userData->eventsHandler() && userData->eventsHandler()->IsEventExpired(eventId());
}

bool AchievementModel::CanSkipEpisodeAchievement() const {
    EpisodeModel* own = userData->episodesHandler() ? userData->episodesHandler()->GetEpisode(episodeId()) : nullptr;
    return own && own->CanSkipEpisodeAchievement();
}

std::string AchievementModel::GetTimeLimitedImageUrl() const {
    if (eventId() > 0) return staticData->backgroundFileUrl;
    EpisodeData* own = staticData->episodeData();
    return own && own->uiConfig ? own->uiConfig->achievementBgrImageUrl : "";
}

void AchievementModel::InitNotificationPreferences() {
    _isNewNotificationNeeded =
        Preferences::GetInt(notificationPreferencesKey, isTimeLimited() && GetActualQuestModel()) == 1;
}
void AchievementModel::SetIsNewNotificationNeeded(bool value) {
    Preferences::SetInt(notificationPreferencesKey, value);
    _isNewNotificationNeeded = value;
    ChangeStateSignal.Invoke();
}

BaseRenderableItem* AchievementModel::Render(const std::string& itemType) {
    const char* view = itemType == "achievement-detailed-item"         ? "AchievementDetailedItem"
                       : itemType == "event-achievement-detailed-item" ? "EventAchievementDetailedItem"
                                                                       : nullptr;
    return view ? PrefabUtil::CreateItem<BaseRenderableItem>(this, std::string("Prefabs/Items/Achievements/") + view)
                : nullptr;
}
BaseRenderableItem* AchievementModel::ReRender(const std::string&, BaseRenderableItem* item) {
    if (item) item->Init(this);
    return item;
}
std::string AchievementModel::GetViewType(const std::string& itemType) {
    return itemType == "event-achievement-primary-item" ? "EventAchievementListItem" : "AchievementListItem";
}
EnhancedScrollerCellView* AchievementModel::GetItemPrefab(const std::string& itemType) {
    const bool listed = itemType == "achievement-primary-item" || itemType == "event-achievement-primary-item";
    return listed
               ? PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/Achievements/" + GetViewType(itemType))
               : nullptr;
}
