/*
 * Follows one local rating from the quests that unlock it, through its start and its end, to the
 * reward. Requests go out as commands, and fresh user data comes back through Update, which sets
 * the fields first and then the timer, the shortcut and the active quest. AfterTrigger decides
 * whether the window opens for the reward or closes. Listeners learn of changes through signals,
 * and Remove takes the whole thing apart in a fixed order.
 */
#include "features/seasons/ratings/LocalRatingModel.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "data/seasons/LocalRatings.h"
#include "features/events/EventMilestoneHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/seasons/ratings/LocalRatingWindow.h"
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include "features/seasons/ratings/QuickAccessLocalRatingButton.h"
#include "features/seasons/ratings/RatingQuestModels.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/commands/TriggerCommand.h"
#include "ui/UserInterfaceModel.h"

namespace {
class LocalRatingCommand : public BaseCommand {
public:
    // The base is built before the field, so the id has to come from the parameter of the same
    // name.
    LocalRatingCommand(const char* name, LocalRatingModel* localRating)
        : BaseCommand(name, {{"id", localRating->instanceId()}}), localRating(localRating) {
        // Pairs with the IsInUse tests in TryStartRating and GetReward, which hold back a second
        // command while one is at work.
        Use(localRating);
    }

protected:
    const Ref<LocalRatingModel> localRating;
};

class LocalRatingStartCommand : public LocalRatingCommand {
public:
    explicit LocalRatingStartCommand(LocalRatingModel* rating)
        : LocalRatingCommand(CommonCommandTypes::LOCAL_RATING_START, rating) {}

protected:
    void OnHandleComplete() override { localRating->OnStartComplete(); }
};

class LocalRatingGetRewardCommand : public LocalRatingCommand {
public:
    explicit LocalRatingGetRewardCommand(LocalRatingModel* rating)
        : LocalRatingCommand(CommonCommandTypes::LOCAL_RATING_GET_REWARD, rating) {}

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override {
        // Gains go through the loot window with a message about the rank, and an empty set opens
        // none. The negative costs are applied apart from them.
        if (auto gains = appliedCosts->MergePositiveCosts(); !gains.empty())
            userData->ProcessDropWindowLoot(gains, localRating->GetRewardWindowMessage());
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    }
};

class LocalRatingTriggerCommand : public TriggerCommand {
public:
    explicit LocalRatingTriggerCommand(int id)
        : TriggerCommand(CommonCommandTypes::LOCAL_RATING_TRIGGER, id, TimerType::TYPE_LOCAL_RATING), id(id) {}

protected:
    void OnUpdateLocalRatings(const Records<RawUserLocalRatingData>& ratings) override {
        // The base call handles the new ratings first, so the handler's follow-up runs after it.
        TriggerCommand::OnUpdateLocalRatings(ratings);
        userData->localRatingsHandler()->AfterRatingTrigger(id);
    }

private:
    const int id;
};

using LocalRatingTimer = CommandTimer<TimerType::TYPE_LOCAL_RATING, LocalRatingTriggerCommand>;

// Until the end of the rating.
class LocalRatingTimerBehavior : public TimerBehaviorOf<LocalRatingTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { timerController->SendTrigger(timer); }
};

class BeforeStartTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;
    // The cast needs a LocalRatingModel as target, which holds because the model's constructor
    // creates this behavior with itself.
    void OnTrigger() override { static_cast<LocalRatingModel*>(target)->TryStartRating(); }
};
}  // namespace

// The chain is looked up by the id of its final quest, the one that OnUnlockQuestChange later
// recognises as the last. Each reward range gets a rank model, in the order of the config.
LocalRatingModel::LocalRatingModel(LocalRatingData* staticData, IUserData* userData)
    : staticData(staticData),
      userData(userData),
      unlockCompleteQuestChain(Library::Instance().GetQuestChain(staticData->unlockCompleteQuestId)) {
    timerBehavior = New<LocalRatingTimerBehavior>(this, userData->timerController());
    ratingTimerBehavior = New<RatingTimerBehavior>(this, userData->timerController());
    beforeStartTimerBehavior = New<BeforeStartTimerBehavior>(this, userData->timerController());
    for (auto& range : staticData->rewardConfigs) _rankModels.push_back(New<LocalRatingRankModel>(this, range));
}

LocalRatingModel::~LocalRatingModel() = default;

int LocalRatingModel::instanceId() const { return staticData->id; }
const LocalRatingUIConfig& LocalRatingModel::ui() const { return staticData->uiConfig; }
bool LocalRatingModel::isEnoughLevels() const { return userData->player()->level() >= staticData->level; }
EventMilestoneModel* LocalRatingModel::eventMilestone() const {
    return userData->eventMilestonesHandler()->GetLocalRatingMilestone(instanceId());
}

// Its life

void LocalRatingModel::TryStartRating() {
    // With too low a level, or with a command still at work, nothing is sent and nothing is
    // queued, so someone has to call again later.
    if (isEnoughLevels() && !IsInUse(this)) userData->SendCommand(New<LocalRatingStartCommand>(this));
}

void LocalRatingModel::OnStartComplete() { onStartCompleteSignal.Invoke(this); }

void LocalRatingModel::Update(const RawUserLocalRatingData& data) {
    // A group level in the data is what marks the player as a member of the rating.
    _isPlayerInRating = data.group_level.has_value();
    rewarded = data.rewarded == 1;
    userRank = data.rank.value_or(userRank);  // the reward can be taken before the list has come
    timerBehavior->UpdateTime(data.time_left);
    UpdateShortcut();
    // Stands last because it can throw when no quest is active; by then the fields, the timer and
    // the shortcut are up to date.
    UpdateActiveQuest();
}

// Three outcomes: with no reward to take, the window closes; with a reward and no open window, one
// opens that can't be closed; with a window already open, it stays, and the signal tells it to
// refresh.
void LocalRatingModel::AfterTrigger() {
    ClearRating();
    if (!canGetReward()) {
        if (windowModel) windowModel->CloseWindow();
    } else if (!windowModel || !windowModel->isOpenWindow) {
        ShowLocalRatingWindow(false);
    }
    updateStateSignal.Invoke();
}

void LocalRatingModel::GetReward() {
    if (!rewarded && !IsInUse(this)) userData->SendCommand(New<LocalRatingGetRewardCommand>(this));
}

std::string LocalRatingModel::GetRewardWindowMessage() const {
    return Translate("local_rating_reward_window_descr", {{"local_rating_rank", std::to_string(userRank)}});
}

// The order matters. Listeners are dropped before the quests and the rating are cleared, so they
// don't hear of half-removed states. The timers stop before the window closes, and OnClearSignal
// comes last, when everything is already taken apart.
void LocalRatingModel::Remove() {
    _isPlayerInRating = false;  // or its window would ask for the reward as it closes
    updateStateSignal.RemoveAll();
    lastQuestCompleteSignal.RemoveAll();
    timerBehavior->Stop();
    ratingTimerBehavior->Stop();
    beforeStartTimerBehavior->Stop();
    RemoveQuests();
    ClearRating();
    if (windowModel) windowModel->CloseWindow();
    OnClearSignal.Invoke(this);
}

// Its quests

const QualificationProgressBarConfig& LocalRatingModel::qualificationProgressBarConfig() const {
    return ui().qualificationProgressBarConfig;
}
QuestModel* LocalRatingModel::unlockQuest() const { return _unlockQuest; }
// For a chain of three quests with the second one active this gives 1, and once unlocked it gives
// 3, one past the last index. While isLocked() is true there must be an _unlockQuest, as it is
// followed without a test.
int LocalRatingModel::GetActiveUnlockQuestIndex() const {
    return isLocked() ? IndexInChain(_unlockQuest->instanceId()) : unlockQuestChainLength();
}
bool LocalRatingModel::isSeen() const { return userData->userPreferences()->lastSeenLocalRating == instanceId(); }
void LocalRatingModel::SendWasSeen() { userData->userPreferences()->SaveLastSeenLocalRating(instanceId()); }

// Gives -1 for a quest that isn't part of the chain.
int LocalRatingModel::IndexInChain(int questId) const {
    auto found = std::ranges::find(unlockCompleteQuestChain, questId, [](auto& step) { return step->id; });
    return found == unlockCompleteQuestChain.end() ? -1 : static_cast<int>(found - unlockCompleteQuestChain.begin());
}

// A completed rating lets go of its quests. Otherwise a goal quest already held is kept, then a
// goal quest from the handler is preferred, and the unlock chain is searched last. Finding neither
// is an error and throws.
void LocalRatingModel::UpdateActiveQuest() {
    if (isCompleted()) {
        RemoveQuests();
        return updateStateSignal.Invoke();
    }
    if (_goalQuest) return;
    if (auto* goal = As<LocalRatingGoalQuestModel>(userData->questsHandler()->GetQuestModel(staticData->goalQuestId)))
        return SetGoalQuest(goal);
    if (auto* step = FindActiveUnlockQuest()) return SetUnlockQuest(step);
    RemoveUnlockQuest();
    throw std::runtime_error("[local rating] Active quest not found");
}

// An empty chain is a mistake in the data and throws, while null means that the chain exists but
// none of its quests is active. The first active quest in chain order wins.
LocalRatingUnlockQuestModel* LocalRatingModel::FindActiveUnlockQuest() const {
    if (unlockCompleteQuestChain.empty()) throw std::runtime_error("[local rating] Empty quest chain error");
    for (auto& step : unlockCompleteQuestChain)
        if (QuestModel* quest = userData->questsHandler()->GetQuestModel(step->id); quest && quest->isActive())
            return As<LocalRatingUnlockQuestModel>(quest);
    return nullptr;
}

void LocalRatingModel::SetGoalQuest(LocalRatingGoalQuestModel* quest) {
    // A second goal quest is logged and ignored, so the model stays subscribed to the one it
    // holds.
    if (_goalQuest) return Logger::LogError("[local rating] Goal quest has already set");
    _goalQuest = quest;
    quest->changeStateSignal.Add(this, &LocalRatingModel::UpdateUserRating);
}

void LocalRatingModel::SetUnlockQuest(LocalRatingUnlockQuestModel* quest) {
    // Update comes here repeatedly with the same quest; leaving early avoids a second subscription
    // and a needless signal.
    if (_unlockQuest.get() == quest) return;
    RemoveUnlockQuest();
    _unlockQuest = quest;
    quest->target = userData->localRatingsHandler();
    quest->changeStateSignal.Add(this, &LocalRatingModel::OnUnlockQuestChange);
    UpdateShortcut();
    updateStateSignal.Invoke();
}

void LocalRatingModel::OnUnlockQuestChange() {
    // Changes of a quest that is still active are of no interest here; what counts is that it has
    // ended.
    if (_unlockQuest->isActive()) return;
    // Must be read before RemoveUnlockQuest empties the field. The next quest of the chain isn't
    // chosen here but by the next UpdateActiveQuest.
    const bool wasLast = _unlockQuest->instanceId() == staticData->unlockCompleteQuestId;
    RemoveUnlockQuest();
    UpdateShortcut();
    if (wasLast) lastQuestCompleteSignal.Invoke();
}

void LocalRatingModel::RemoveUnlockQuest() {
    // The field is emptied in the same step, so a call without a quest does nothing and a second
    // call is harmless.
    if (auto quest = std::exchange(_unlockQuest, nullptr))
        quest->changeStateSignal.Remove(this, &LocalRatingModel::OnUnlockQuestChange);
}

void LocalRatingModel::RemoveQuests() {
    RemoveUnlockQuest();
    if (auto quest = std::exchange(_goalQuest, nullptr))
        quest->changeStateSignal.Remove(this, &LocalRatingModel::UpdateUserRating);
}

// Its window and its button

void LocalRatingModel::ShowLocalRatingWindow(bool canClose) {
    // An existing window model is reused, so calling again changes canClose and shows the same
    // window. The cast of a null pointer stays null and leads to a new one.
    Ref<LocalRatingWindowModel> shown = static_cast<LocalRatingWindowModel*>(windowModel);
    if (!shown) shown = New<LocalRatingWindowModel>(this);
    windowModel = shown.get();
    shown->canClose = canClose;
    userData->uiModel()->ShowWindow(shown);
}

std::string LocalRatingModel::GetIconUrl() const { return ui().buttonIconFileUrl(); }

TemporaryPanelInternalItem* LocalRatingModel::GetInternalItemPrefab() const {
    const char* path = "Prefabs/Buttons/Legacy/QuickAccessLocalRatingButton";
    return PrefabUtil::GetPrefab<QuickAccessLocalRatingButton>(path);
}
