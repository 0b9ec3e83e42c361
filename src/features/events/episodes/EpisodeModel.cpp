/*
 * Holds the state of one episode and turns the player's wishes into commands. Replies come in
 * through Update, which sets status and time, lets OnStatusChange bring in or remove what belongs
 * to the episode, and then raises changeStatusSignal, from which the views redraw. The start, the
 * end and a prolongation don't change the status here; they send a command or open a window.
 * Handlers for the player's taps first refuse while another request is under way. A child episode
 * listens to its parent and passes the signal on when it can be started.
 */
#include "features/events/episodes/EpisodeModel.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "data/quests/Quests.h"
#include "data/seasons/Episodes.h"
#include "features/characters/ProlongWindow.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/episodes/EpisodeCommands.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/quests/QuestModel.h"
#include "features/quests/QuestProgress.h"
#include "features/quests/QuestsHandler.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/locations/EndEventNotificationScheduler.h"
#include "world/locations/ILocationHandler.h"

namespace {
using EpisodeTimer = CommandTimer<TimerType::TYPE_EPISODE, EpisodeTrigger, EpisodeModel>;
using EpisodeTimerBehavior = TimerBehaviorOf<EpisodeTimer>;

// Of an episode's locations only the main one starts the countdown to the notice.
class EndEpisodeNotificationScheduler : public EndEventNotificationScheduler {
public:
    EndEpisodeNotificationScheduler(EpisodeModel* episode, IUserData* userData)
        : EndEventNotificationScheduler(episode, userData), episode(episode) {}

protected:
    bool StartsCountdown(const UserLocationModel& location) const override {
        return location.id() == episode->mainLocationId();
    }
    std::string GetNotificationMessage() const override {
        return Translate("ui_notification_close_episode_location", {{"episode_name", episode->name()}});
    }

private:
    // A plain pointer, since the episode itself holds this scheduler. A counted reference back
    // would keep both alive forever.
    EpisodeModel* const episode;
};

// Nothing is bought for a start whose last day passes while the player is asked.
class EpisodeStartPurchase : public PurchaseResourceDefaultImpl, public ISubject {
public:
    explicit EpisodeStartPurchase(EpisodeModel* episode)
        : PurchaseResourceDefaultImpl(episode->costs(), episode->purchaseDescription()), episode(episode) {}
    std::string purchaseButtonText() const override { return episode->purchaseButtonText(); }
    // Leads to the same method that HandleStart calls when the player has enough, so both ways
    // send the same command.
    void OnPurchaseComplete() override { episode->OnPurchaseComplete(); }
    bool isOver() const override { return !episode->possibleToStart(); }

private:
    const Ref<EpisodeModel> episode;
};

// Links a chosen plan to the purchase: the plan gives amount and costs, the episode gives the
// texts and the icon, and command() makes the request.
class EpisodeProlongAction : public SpendPremiumAction {
public:
    EpisodeProlongAction(EpisodeModel* target, ProlongHiringPlanModel* plan) : target(target), plan(plan) {}

    int confirmAmount() const override { return plan->GetPremiumAmount(); }
    std::vector<Ref<CostModel>> confirmCosts() const override { return plan->costs(); }
    void Execute() override { userData->resourcesHandler()->Purchase(this, false); }
    // The base class confirms first; the event and the plan's own follow-up come after it.
    void ConfirmAction() override {
        SpendPremiumAction::ConfirmAction();
        Analytics().EpisodeProlong(target->instanceId(), confirmAmount(), plan->prolongTime());
        plan->AfterConfirm();
    }
    std::vector<std::string> iconUrls() const override { return {target->iconUrl()}; }
    std::string descriptionText() const override {
        return Translate("ui_window_confirm_prolong_episode", {{"episode_name", target->name()}});
    }

protected:
    // The command carries prolongLibTime, whereas the analytics event above reports prolongTime.
    // The two aren't interchangeable.
    Ref<AbstractCommand> command() override { return New<EpisodeProlong>(target, plan->prolongLibTime()); }
    const ISoundActionData* skipSound() const override { return nullptr; }

private:
    const Ref<EpisodeModel> target;
    const Ref<ProlongHiringPlanModel> plan;
};

class CompleteEpisodeInfoWindowData : public Object, public IInfoWindowData {
public:
    explicit CompleteEpisodeInfoWindowData(EpisodeModel* episode) : episode(episode) {}

    std::string headerAlias() const override { return "ui_episode_complete_window_header"; }
    std::string messageAlias() const override { return "ui_episode_complete_window_description"; }
    std::string windowType() const override { return "simple_info"; }
    // Tells how long the player may stay after completion. OnEpisodeComplete opens this window
    // only if that time isn't zero.
    Dictionary<std::string, std::string> messageReplaceParams() const override {
        return {{"episode_name", episode->name()},
                {"time", StringUtils::TimeInUSFormat(episode->staticModel->afterCompleteTime, 3, " ")}};
    }

private:
    const Ref<EpisodeModel> episode;
};
}  // namespace

// The parent isn't known yet: it is linked later through SetParentEpisode. Until then an episode
// with a parentId counts as locked.
EpisodeModel::EpisodeModel(IUserData* userData, EpisodesHandler* handler, EpisodeData* staticModel)
    : staticModel(staticModel), userData(userData), handler(handler), _questLocker(New<QuestLocker>(userData)) {
    timerBehavior = New<EpisodeTimerBehavior>(this, userData->timerController());
    closeLocationScheduler = New<EndEpisodeNotificationScheduler>(this, userData);
    _questLocker->SetQuestIds(staticModel->requiredQuestIds);
}

EpisodeModel::~EpisodeModel() = default;

int EpisodeModel::instanceId() const { return staticModel->id; }
std::string EpisodeModel::GetName() const { return staticModel->name; }
std::string EpisodeModel::description() const { return Translate(staticModel->descriptionAlias); }
// Empty if the episode has no uiConfig. EpisodeItem uses this icon only when the location has
// none.
std::string EpisodeModel::iconUrl() const { return staticModel->uiConfig ? staticModel->uiConfig->iconUrl : ""; }
int EpisodeModel::level() const { return staticModel->level; }
int EpisodeModel::mainLocationId() const { return staticModel->location->id; }
bool EpisodeModel::permanentAccess() const { return staticModel->permanentAccess; }
bool EpisodeModel::canProlong() const { return staticModel->canProlong(); }
bool EpisodeModel::isEndless() const { return staticModel->isEndless(); }
int EpisodeModel::GetProgress() const {
    return PercentOfQuestsDone(*userData->questsHandler(), staticModel->progressQuestIds);
}

// With developer tips on, the id stands in front, so episode 12 reads "12:" and its name. This
// also reaches the windows and notices built from name(); GetName gives the plain one.
std::string EpisodeModel::name() const {
    auto* preferences = userData->userPreferences();
    return preferences && preferences->developerTipsVisible() ? fmt::format("{}:{}", instanceId(), GetName())
                                                              : GetName();
}

// Its time

bool EpisodeModel::isUpcoming() const {
    // The dates matter only while the episode is inactive: one that was started in time doesn't
    // become outdated when its end date passes. A missing start or end date means no limit on that
    // side.
    return isInactive() && staticModel->hasStartDate() &&
           !userData->timerController()->IsTimeReached(staticModel->startDate);
}

bool EpisodeModel::isOutdated() const {
    return isInactive() && staticModel->hasEndDate() &&
           userData->timerController()->IsTimeReached(staticModel->endDate);
}

// An endless episode has no countdown while it isn't completed, and with permanent access none
// matters afterwards either. In the other cases enough time must be left, including an endless one
// that is completed and now runs out its time after completion.
bool EpisodeModel::changeLocationEnabled() const {
    if (isFailed() || isFinished()) return false;
    if (isEndless() && (!isCompleted() || permanentAccess())) return true;
    return timer()->secondsLeft >= CHANGE_LOCATION_MIN_TIME;
}

// The start

bool EpisodeModel::IsLevelReachedToStart() const { return userData->resourcesHandler()->CheckLevel(level()); }

// A required quest that the handler doesn't have counts as not done. With two required quests, one
// done and one not there yet, the episode stays locked; with an empty list it never is.
bool EpisodeModel::IsLockedByQuest() const {
    return std::ranges::any_of(staticModel->requiredQuestIds, [this](int id) {
        auto* quest = userData->questsHandler()->GetQuestModel(id);
        return !quest || quest->isActive();
    });
}

// Returns the first required quest that the library knows, whether or not the player has done it
// already. Null if there is none.
QuestData* EpisodeModel::GetRequiredQuest() const {
    for (int id : staticModel->requiredQuestIds)
        if (auto* quest = Library::Instance().GetQuest(id)) return quest;
    return nullptr;
}

// The quest may be in the library without the player having it, so both lookups are tested. The
// active window is closed only when there is a quest to go to; a refusal leaves it open.
void EpisodeModel::ShowRequiredQuestWindow() {
    UserInterfaceModel* ui = userData->uiModel();
    const QuestData* required = GetRequiredQuest();
    QuestModel* quest = required ? userData->questsHandler()->GetQuestModel(required->id) : nullptr;
    if (!quest) return ui->ShowErrorNotification(Translate("ui_notification_quest_unavailable"));
    if (quest->isArchived()) return ui->ShowErrorNotification(Translate("ui_notification_quest_completed"));
    ui->HideActiveWindow();
    quest->ExecuteNotificationAction();
}

// No parentId means no condition, but a parent that is named and not linked keeps the episode
// closed. Finished is accepted as well, because a parent moves on: if "completed" is asked for and
// the parent has since finished, the plain comparison would lock this episode again.
bool EpisodeModel::IsParentEpisodeStatusReached() const {
    if (!staticModel->parentId) return true;
    return _parentEpisode && (_parentEpisode->status == staticModel->parentStatus || _parentEpisode->isFinished());
}

// Null is ignored and leaves the episode without a parent, which IsParentEpisodeStatusReached then
// judges by parentId.
void EpisodeModel::SetParentEpisode(EpisodeModel* value) {
    if (!value) return;
    _parentEpisode = value;
    value->changeStatusSignal.Add(this, &EpisodeModel::OnParentStatusChange);
}

// This episode's own status hasn't changed, but it can be started now, so its views must redraw.
// As long as the condition isn't met there is nothing new to show.
void EpisodeModel::OnParentStatusChange() {
    if (IsParentEpisodeStatusReached()) changeStatusSignal.Invoke();
}

// Made on the first request and then kept, so the popup listens to the same cost objects that the
// start is paid with. A free episode has an empty list and simply asks again each time.
const EpisodeModel::Costs& EpisodeModel::GetStartCostModels() const {
    if (_startCostModels.empty())
        _startCostModels =
            userData->resourcesHandler()->CreateCostModels(staticModel->startCosts, CostTarget::EPISODE_START);
    return _startCostModels;
}

// Tells the player to wait and returns whether the caller has to stop.
bool EpisodeModel::RefuseWhileProcessing() const {
    if (isProcessing()) userData->AskToWait();
    return isProcessing();
}

// The end date is tested again here, because it may have passed while the popup was open. With
// enough resources the start is sent at once; otherwise the purchase window comes first and ends
// in OnPurchaseComplete too.
void EpisodeModel::HandleStart() {
    if (RefuseWhileProcessing()) return;
    if (isOutdated()) return userData->uiModel()->ShowErrorNotification(Translate("ui_episode_is_outdated"));
    if (userData->resourcesHandler()->CheckCostModels(GetStartCostModels())) OnPurchaseComplete();
    else userData->resourcesHandler()->OpenPurchaseWindow(New<EpisodeStartPurchase>(this));
}

std::string EpisodeModel::purchaseDescription() const { return Translate("ui_buy_resource_start_episode"); }
std::string EpisodeModel::purchaseButtonText() const { return Translate("ui_button_start_episode"); }
void EpisodeModel::OnPurchaseComplete() {
    // The costs are attached to the start command, so payment and start are one request.
    userData->SendCommand(ResourcesHandler::Pay(New<EpisodeStart>(this), GetStartCostModels()));
}

// Stickers

bool EpisodeModel::fitsRecommendationLevel() const {
    return userData->resourcesHandler()->CheckLevel(Library::Instance().config->episode_recommendation_level);
}

// Depends on the game data alone, unlike the other two stickers, which also need the recommended
// level and an episode that isn't finished.
bool EpisodeModel::showStickerNew() const { return staticModel->stickerNew; }
bool EpisodeModel::showStickerBestChoice() const {
    return fitsRecommendationLevel() && !isFinished() && staticModel->stickerBestChoice;
}
// Recommended are the episodes that ask for a finished parent, not ones marked in the data.
// Whether the parent has in fact finished isn't tested here.
bool EpisodeModel::showStickerRecommended() const {
    return fitsRecommendationLevel() && !isFinished() && !isCompleted() && staticModel->parentStatus == STATUS_FINISHED;
}

// Replies

void EpisodeModel::Update(const RawEpisode& data) {
    // The old status is kept for the comparison below, and the new one is set first because
    // isFinished is asked two lines further on.
    const std::string before = std::exchange(status, data.status);
    timerBehavior->UpdateTime(data.time_left);
    // A reward counts only once the episode is finished. Its arrival or collection can be the sole
    // change in a reply.
    const bool hadReward = std::exchange(_hasGeneratorReward, isFinished() && !data.generator_rewards.isNone());
    if (status != before) OnStatusChange();
    // Comes after OnStatusChange, so that listeners already find the episode's entities brought in
    // or removed. If status and reward change together, the signal is still raised once.
    if (status != before || hadReward != _hasGeneratorReward) changeStatusSignal.Invoke();
}

// On completion the notice about the closing location is dropped, whatever follows. Then the
// entities are either activated and the final quest watched, or removed once the episode has
// finished or failed. A status that fits neither branch leaves them as they are.
void EpisodeModel::OnStatusChange() {
    if (isCompleted()) closeLocationScheduler->RemoveNotification();
    if (enableEntities()) {
        handler->ActivateEpisodeEntities(this);
        WatchFinalQuest();
    } else if (isFinished() || isFailed()) {
        closeLocationScheduler->OnStopEvent();
        handler->RemoveEpisodeEntities(this);
    }
}

// Only an episode still active when its time runs out has failed. For a completed one it is merely
// the end of the time after completion, and no failure is reported.
void EpisodeModel::OnTrigger() {
    if (isActive()) Analytics().EpisodeFail(instanceId());
}

// Its end

void EpisodeModel::WatchFinalQuest() {
    auto* quests = As<QuestsHandler>(userData->questsHandler());
    // OnStatusChange can come here more than once, for instance after a prolongation, and the flag
    // keeps a second watcher from being added. It stands last in the condition so that it is set
    // only when a watcher really follows.
    if (!quests || !staticModel->completeQuestId || std::exchange(watchesFinalQuest, true)) return;
    // The handler keeps this callback, so it holds the episode weakly and does nothing if the
    // episode is gone by then.
    quests->WatchFinalQuest(staticModel->completeQuestId, [self = Weak(this)] {
        if (!self) return;
        self->watchesFinalQuest = false;  // should its time run out just now, a prolongation asks again
        self->OnFinalQuestComplete();
    });
}

// Nothing is sent while another request of this episode is under way, nor for one that is
// completed already, so the completion isn't asked for twice.
void EpisodeModel::OnFinalQuestComplete() {
    if (!isProcessing() && !isCompleted()) userData->SendCommand(New<EpisodeComplete>(this));
}

// Only an endless episode that gives time after completion needs explaining: until now it had no
// limit, and from here on the time counts.
void EpisodeModel::OnEpisodeComplete() {
    if (isEndless() && staticModel->afterCompleteTime)
        userData->uiModel()->ShowInfoWindow(New<CompleteEpisodeInfoWindowData>(this));
}

// The player is told to wait if a request is still running, so quick taps don't send a second one.
void EpisodeModel::HandleGeneratorUse() {
    if (!RefuseWhileProcessing()) userData->SendCommand(New<EpisodeGeneratorUser>(this));
}

void EpisodeModel::SkipAfterCompleteCooldown(const EpisodeModel* next) {
    userData->uiModel()->CloseAllWindows();  // not at the answer: by then the player may have opened another
    userData->SendCommand(New<EpisodeAfterCompleteCooldownSkipCommand>(this, next));
}

// A location that the player doesn't have is only logged, and the player stays where they are.
void EpisodeModel::HandleGoLocation() {
    if (auto* location = userData->locationHandler()->GetUserLocation(mainLocationId(), false))
        location->ChangeLocation({});
    else Logger::LogError("[episode] user location not found");
}

// More time

void EpisodeModel::HandleProlong() {
    // This only opens the choice of plans. The window works with this episode through
    // GetProlongPlans and Prolong.
    if (!RefuseWhileProcessing()) userData->uiModel()->ShowWindow(New<ProlongWindowModel>(this, true, false), true);
}

// Here a running request is passed over in silence, unlike in HandleProlong, which asks the player
// to wait.
void EpisodeModel::Prolong(ProlongHiringPlanModel* plan) {
    if (!isProcessing()) New<EpisodeProlongAction>(this, plan)->Execute();
}

// The plans are made on the first call and then reused, so later calls return the same objects.
// Asking an episode that can't be prolonged is logged as an error, but the call still returns its
// list.
EpisodeModel::Plans EpisodeModel::GetProlongPlans() {
    if (!canProlong()) Logger::LogError("Episode. Empty library prolong plans");
    if (prolongPlans.empty())
        for (auto& plan : staticModel->prolongPlans)
            prolongPlans.push_back(New<ProlongHiringPlanModel>(this, plan, userData));
    return prolongPlans;
}

std::string EpisodeModel::GetProlongDescription() const {
    return Translate("ui_episode_prolong_description", {{"episode_name", name()}});
}
std::string EpisodeModel::GetProlongConfirmDescription() const {
    return Translate("ui_episode_prolong_purchase", {{"episode_name", name()}});
}
std::string EpisodeModel::GetLocationContextImageUrl() const { return staticModel->location->landImageUrl; }
// Empty without a uiConfig, as with iconUrl, so callers have to cope with an empty address.
std::string EpisodeModel::GetProlongCharacterPreviewUrl() const {
    return staticModel->uiConfig ? staticModel->uiConfig->prolongCharacterImageUrl : "";
}
