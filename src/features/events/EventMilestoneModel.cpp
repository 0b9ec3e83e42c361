/*
 * Holds the player's standing on one track: points, next milestone, time left and the unlock quest
 * being followed. Update takes over the server's record, signals the values that changed, sets the
 * timer and then looks for the active step of the quest chain. Between updates the quest's own
 * state signal and the handler's SetUnlockQuest move the lock along. Remove ends the timer and the
 * quest listener before it tells the views.
 */
#include "features/events/EventMilestoneModel.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "data/seasons/EventMilestones.h"
#include "features/events/EventMilestoneWindow.h"
#include "features/hud/panels/TemporaryPanelItem.h"
#include "features/quests/IQuestsHandler.h"
#include "foundation/PrefabUtil.h"
#include "net/CommandTypes.h"
#include "net/UserRecords.h"
#include "net/commands/TriggerCommand.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"

namespace {
class EventMilestoneTimer : public BaseTimer {
public:
    explicit EventMilestoneTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_EVENT_MILESTONE; }
    // The command names the track by its id and passes on the timer type set in the constructor.
    Ref<AbstractCommand> GetTriggerCommand() override {
        return New<TriggerCommand>(CommonCommandTypes::EVENT_MILESTONE_TRIGGER, target->instanceId(), type);
    }
};

using EventMilestoneTimerBehavior = TimerBehaviorOf<EventMilestoneTimer>;

class EventMilestoneQuestNotificationModel : public GameNotificationModel {
public:
    EventMilestoneQuestNotificationModel(EventMilestoneModel* milestone, std::string icon, std::string text)
        : milestone(milestone) {
        iconUrl = std::move(icon);
        notificationText = std::move(text);
    }
    void ExecuteButtonAction() override {
        // The notification can outlive the track, so it holds a weak reference and the button then
        // does nothing.
        if (milestone) milestone->ShowWindow();
    }

private:
    const Weak<EventMilestoneModel> milestone;
};
}  // namespace

EventMilestoneModel::EventMilestoneModel(IUserData* userData, EventMilestoneData* staticData)
    : eventMilestoneData(staticData),
      userData(userData),
      unlockCompleteQuestChain(Library::Instance().GetQuestChain(staticData->unlockQuestId)) {
    // GetCurrentMilestone indexes the list without a check, so an empty one is refused here. The
    // handler catches this and skips the track.
    if (staticData->milestones.empty()) throw std::invalid_argument("[event milestone] Track without milestones");
    timerBehavior = New<EventMilestoneTimerBehavior>(this, userData->timerController());
}

EventMilestoneModel::~EventMilestoneModel() = default;

int EventMilestoneModel::instanceId() const { return eventMilestoneData->id; }
const EventMilestoneUIConfig& EventMilestoneModel::ui() const { return eventMilestoneData->ui; }
std::string EventMilestoneModel::GetIconUrl() const { return ui().buttonIconUrl(); }
TemporaryPanelInternalItem* EventMilestoneModel::GetInternalItemPrefab() const {
    const char* path = "Prefabs/Buttons/Legacy/QuickAccessEventMilestoneButton";
    return PrefabUtil::GetPrefab<TemporaryPanelInternalItem>(path);
}
void EventMilestoneModel::ShowWindow() { userData->uiModel()->ShowWindow(New<EventMilestoneWindowModel>(this)); }

void EventMilestoneModel::Update(const IRawUserEventMilestoneData& data) {
    // The exchange stores the new index and yields the old one, so isLastMilestoneReached already
    // judges the new value. With a highest index of 4, going from 4 to 5 fires the signal and a
    // repeated 5 does not.
    if (std::exchange(_milestoneIndex, data.milestone_index) != data.milestone_index && isLastMilestoneReached())
        lastMilestoneCompleteSignal.Invoke();
    if (std::exchange(_points, data.points) != data.points) changePointSignal.Invoke();
    timerBehavior->UpdateTime(data.time_left);
    // This comes last because it can throw; index, points and time are in place by then.
    InitUnlockQuest();
}

void EventMilestoneModel::Remove() {
    timerBehavior->Stop();
    RemoveUnlockQuest();
    OnClearSignal.Invoke(this);
}

// Points

int EventMilestoneModel::GetPoints() const {
    // On a repeating track of 500 points a total of 1230 gives 230, and exactly 1000 gives 0. The
    // check for a positive round also avoids a division by zero.
    const int round = eventMilestoneData->GetMaxPoints();
    return eventMilestoneData->cyclical && round > 0 ? _points % round : _points;
}

bool EventMilestoneModel::isLastMilestoneReached() const {
    // The index points at the next milestone, so the track is finished when it lies beyond the
    // highest. A repeating track never finishes.
    return !eventMilestoneData->cyclical && _milestoneIndex > eventMilestoneData->getMaxMilestoneIndex();
}

size_t EventMilestoneModel::currentIndex() const {
    // The clamp keeps a finished track on its last milestone: index 5 with a highest of 4 gives 4.
    return static_cast<size_t>(std::clamp(_milestoneIndex, 0, eventMilestoneData->getMaxMilestoneIndex()));
}

const MilestoneData& EventMilestoneModel::GetCurrentMilestone() const {
    return eventMilestoneData->milestones[currentIndex()];
}
int EventMilestoneModel::getMinMilestonePoint() const {
    // The stretch starts at the points of the milestone before, or at 0 for the first. With
    // milestones at 100 and 250, index 1 runs from 100 to 250.
    return currentIndex() ? eventMilestoneData->milestones[currentIndex() - 1].points : 0;
}
int EventMilestoneModel::getMaxMilestonePoint() const { return GetCurrentMilestone().points; }
int EventMilestoneModel::GetFinalMilestoneRewardAmount() const {
    return eventMilestoneData->GetFinalMilestoneRewardAmount();
}

// The qualification

const QualificationProgressBarConfig& EventMilestoneModel::qualificationProgressBarConfig() const {
    return ui().qualificationProgressBarConfig;
}
bool EventMilestoneModel::isLocked() const {
    // Once the time is up the track no longer counts as locked, even if the quest is still active.
    return _unlockQuest && _unlockQuest->isActive() && timerBehavior->running();
}
int EventMilestoneModel::GetActiveUnlockQuestIndex() const {
    // In a chain of three, the second step gives 1 and an unlocked track gives 3, which reads as
    // all steps done.
    return isLocked() ? IndexInChain(_unlockQuest) : unlockQuestChainLength();
}
// The preference holds a single id, so seeing another track replaces this one.
bool EventMilestoneModel::isSeen() const { return userData->userPreferences()->lastSeenEventMilestone == instanceId(); }
void EventMilestoneModel::SendWasSeen() { userData->userPreferences()->SaveLastSeenEventMilestone(instanceId()); }

int EventMilestoneModel::IndexInChain(const QuestModel* quest) const {
    auto found = std::ranges::find(unlockCompleteQuestChain, quest->instanceId(), [](auto& step) { return step->id; });
    // IsUnlockQuest relies on -1 for a quest outside the chain.
    return found == unlockCompleteQuestChain.end() ? -1 : static_cast<int>(found - unlockCompleteQuestChain.begin());
}

// The first that is active, or the last of the chain when that is done.
QuestModel* EventMilestoneModel::GetUnlockQuest() const {
    if (unlockCompleteQuestChain.empty()) throw std::runtime_error("[event milestone] Empty quest chain");
    for (auto& step : unlockCompleteQuestChain) {
        QuestModel* quest = userData->questsHandler()->GetQuestModel(step->id);
        // Steps without a quest model are skipped. The final step is returned even when inactive,
        // so the caller can tell a finished chain from null, where nothing was found.
        if (quest && (quest->isActive() || step->id == eventMilestoneData->unlockQuestId)) return quest;
    }
    return nullptr;
}

void EventMilestoneModel::InitUnlockQuest() {
    // Without an unlock quest the track is open from the start.
    if (!eventMilestoneData->unlockQuestId) return;
    auto* quest = As<EventMilestoneUnlockQuestModel>(GetUnlockQuest());
    if (quest && quest->isActive()) return SetUnlockQuest(quest);
    // A finished chain ends here quietly. The old quest is dropped before the throw, so none is
    // left behind when no quest is found.
    RemoveUnlockQuest();
    if (!quest) throw std::runtime_error("[event milestone] Active quest not found");
}

void EventMilestoneModel::SetUnlockQuest(EventMilestoneUnlockQuestModel* quest) {
    // Update comes here with the same quest again and again; without this return each call would
    // signal a change of state.
    if (_unlockQuest.get() == quest) return;
    RemoveUnlockQuest();
    _unlockQuest = quest;
    quest->target = this;
    quest->changeStateSignal.Add(this, &EventMilestoneModel::OnUnlockQuestChange);
    updateStateSignal.Invoke();
}

void EventMilestoneModel::RemoveUnlockQuest() {
    // The field is cleared first, while the local reference keeps the quest alive until the
    // listener is off.
    if (auto quest = std::exchange(_unlockQuest, nullptr))
        quest->changeStateSignal.Remove(this, &EventMilestoneModel::OnUnlockQuestChange);
}

void EventMilestoneModel::OnUnlockQuestChange() {
    if (_unlockQuest->isActive()) return;
    // Read before RemoveUnlockQuest clears the field. After an earlier step no quest is followed
    // until the handler or the next Update sets one.
    const bool wasLast = _unlockQuest->instanceId() == eventMilestoneData->unlockQuestId;
    RemoveUnlockQuest();
    if (wasLast) lastQuestCompleteSignal.Invoke();
}

// A track that belongs to a local rating leaves the telling to that.
void EventMilestoneModel::ShowQuestNotification(QuestModel* quest, const std::string& text) {
    if (!ui().relation)
        userData->uiModel()->ShowGameNotification(
            New<EventMilestoneQuestNotificationModel>(this, quest->iconUrl(), text));
}
