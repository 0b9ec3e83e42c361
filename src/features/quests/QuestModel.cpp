/*
 * Runs one quest of the player, from the server's records to the claim of its reward. CreateModel
 * picks the class by type, then Init applies the first record quietly; later ones come through
 * Update, which sets the state, the new flag and the conditions in that order and then signals the
 * views. Clicks and notices end in commands sent through userData, and the state itself changes
 * when a record says so. Texts, rewards and dialogs come from the shared definition, staticModel.
 */
#include "features/quests/QuestModel.h"
#include <map>
#include <tuple>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/assets/SoundData.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "data/seasons/Episodes.h"
#include "data/seasons/Events.h"
#include "engine/core/AddOnce.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/EntityUnlockRequiredQuestItem.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestTimers.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/conditions/ConditionsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/LocationActions.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/windows/ObjectNotifications.h"

// The map lives inside a function because the QuestKind objects that fill it are statics of other
// source files, whose order of construction isn't fixed. The first one to register creates it.
static std::map<std::string, QuestKind::Maker>& QuestMakers() {
    static std::map<std::string, QuestKind::Maker> makers;
    return makers;
}
QuestKind::QuestKind(const char* type, Maker make) { AddOnce(QuestMakers(), type, make); }

Ref<QuestModel> QuestData::CreateModel(const RawUserQuestData* record, IUserData* userData) {
    auto maker = QuestMakers().find(questType);
    // A type that nobody registered is no error: it gets the plain model.
    Ref<QuestModel> quest =
        maker == QuestMakers().end() ? New<QuestModel>(this, userData) : maker->second(this, userData);
    // Called after construction, not from the constructor, because Init reaches virtual methods
    // such as UpdateConditions, and the derived part must exist by then.
    quest->Init(record);
    return quest;
}

QuestModel::QuestModel(QuestData* staticModel, IUserData* userData)
    : staticModel(staticModel),
      userData(userData),
      conditionsHandler(New<ConditionsHandler>(staticModel, userData)),
      lifeTimer(New<QuestLifeTimerBehavior>(this, userData->timerController())) {
    conditionsHandler->completeConditionSignal.Add(this, &QuestModel::OnCompleteCondition);
    const int left = userData->timerController()->GetTimeDifference(staticModel->endTime);
    // An endTime of 0 means no end, and one that has passed starts no timer. With 90 seconds left
    // the timer gets 90.
    if (staticModel->endTime > 0 && left >= 0) lifeTimer->UpdateTime(left);
}
QuestModel::~QuestModel() = default;

int QuestModel::instanceId() const { return staticModel->id; }
const std::string& QuestModel::description() const { return staticModel->description; }
const std::string& QuestModel::iconUrl() const { return staticModel->iconUrl; }
const std::string& QuestModel::questType() const { return staticModel->questType; }
bool QuestModel::hidden() const { return staticModel->hidden; }
int QuestModel::sortMajorIndex() const { return staticModel->sortMajorIndex; }
int QuestModel::sortMinorIndex() const { return staticModel->sortMinorIndex; }
int QuestModel::LocationId() const { return staticModel->locationId; }
bool QuestModel::IsCharacterQuest() const { return staticModel->characterId > 0; }
std::string QuestModel::CharacterIconUrl() const { return staticModel->GetCharacterIconUrl(); }
const std::vector<CostData>& QuestModel::rewards() const { return staticModel->rewards; }
int QuestModel::eventId() const { return staticModel->eventId; }
int QuestModel::episodeId() const { return staticModel->episodeId; }
int QuestModel::seasonId() const { return staticModel->seasonId; }
bool QuestModel::hasDialogsToReview() const { return staticModel->startDialog || staticModel->viewDialog; }

// With developer tips on, a quest called "Harvest" reads "Harvest [id: 12, mjr: 3, mnr: 40]".
std::string QuestModel::name() const {
    auto* preferences = userData->userPreferences();
    if (!preferences || !preferences->developerTipsVisible()) return staticModel->name;
    return staticModel->name + " [id: " + std::to_string(instanceId()) + ", mjr: " + std::to_string(sortMajorIndex()) +
           ", mnr: " + std::to_string(sortMinorIndex()) + "]";
}

const QuestModel::Costs& QuestModel::GetRewardModels() {
    // Built on first use and then kept, as the rewards come from the definition and not from the
    // player's record. A quest without rewards doesn't touch the resources handler.
    if (rewardModels.empty() && !rewards().empty())
        rewardModels = userData->resourcesHandler()->CreateCostModels(rewards(), "");
    return rewardModels;
}

bool QuestModel::isExpired() const {
    // The test for 0 comes first, so that a quest without an end isn't taken for one whose end is
    // long past.
    return staticModel->endTime > 0 && userData->timerController()->IsTimeReached(staticModel->endTime);
}

bool QuestModel::canBeAddedToQuestBook() const {
    if (hidden() || isArchived()) return false;
    auto* locations = userData->locationHandler();
    // Location 0 fits everywhere. A quest tied to a place is listed just while that place is
    // active, and not at all without a location handler.
    return LocationId() == 0 || (locations && locations->IsActiveLocation(LocationId()));
}

// Its time

int QuestModel::QuestColorId() const {
    const Library& library = Library::Instance();
    // The episode goes before the event. One that has data but no uiConfig gives 0 straight away,
    // without trying the event.
    if (auto* data = episode() ? library.GetEpisode(episodeId()) : nullptr)
        return data->uiConfig ? data->uiConfig->questColorId : 0;
    auto* data = eventModel() ? library.GetEvent(eventId()) : nullptr;
    return data ? data->ui.questColorId : 0;
}

// Replies

void QuestModel::Init(const RawUserQuestData* data) {
    // No notices for the first record: what the player already had when the model was made isn't
    // news.
    Update(data, false);
    // Runs even when there was no record, in which case Update has changed nothing.
    conditionsHandler->Init();
}

void QuestModel::Update(const RawUserQuestData* data, bool notify) {
    if (!data) return;
    // Has to come before SetState, which may claim a hidden quest's reward: SendGetRewardsCommand
    // sends nothing while the quest is in use.
    AbstractCommand::Settle(this);
    // Goes before the rest, because isNew() and UpdateConditions both read the state. With the old
    // state, a quest that has just become active would get no notice.
    SetState(data->state, notify);
    // A flag that goes from new to seen passes here too, but ShowNewQuestNotification then finds
    // isNew() false and stays silent.
    if (const bool isNow = data->is_new == 1; isNow != _isNew) {
        _isNew = isNow;
        if (notify) ShowNewQuestNotification();
    }
    UpdateConditions(data->conditions);
    // A record may leave the list out; the one known so far then stays.
    if (data->viewed_dialogs) viewedDialogs = *data->viewed_dialogs;
    changeStateSignal.Invoke();
}

void QuestModel::SetState(const std::string& value, bool notify) {
    // An empty state counts as unchanged, so a record without one doesn't wipe the state.
    if (IsStateEquals(value)) return;
    state = value;
    // Stands before the notify check, so a hidden quest that is already completed in its first
    // record is claimed as well.
    if (CanTakeRewardAutomatically()) SendGetRewardsCommand();
    if (!notify) return;
    if (auto* quests = userData->questsHandler()) quests->AddQuestToDialogQueue(this);
    ShowCompleteQuestNotification();
}

void QuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    // For a finished quest the record's numbers don't matter: its conditions are shown as complete
    // whatever they say.
    if (isCompleted() || isArchived()) conditionsHandler->CompleteAllConditions();
    else conditionsHandler->Update(conditions);
}

void QuestModel::UpdateWaiting() {
    // a card that is still on the screen must not claim one that has gone again
    if (!_isGone && !isProcessing()) changeStateSignal.Invoke();
}

void QuestModel::Dispose() {
    // Makes isOver() true unless the quest is archived, and keeps UpdateWaiting from signalling
    // afterwards.
    _isGone = true;
    // Before the conditions are disposed of, so that listeners don't hear from a quest being taken
    // apart. The call is virtual, and derived quests clear their own signals in it.
    ClearSignals();
    conditionsHandler->Dispose();
    lifeTimer->Clear();
}

void QuestModel::ClearSignals() {
    changeStateSignal.RemoveAll();
    completeConditionSignal.RemoveAll();
}

// What the player does with it

void QuestModel::OnDisplayQuest() {
    Analytics().QuestShow(instanceId());
    // Tells the server that the quest was seen. The flag isn't cleared here; Update does that when
    // a record says so.
    if (_isNew) userData->SendCommand(New<QuestTakeCommand>(instanceId()));
}

// The order picks the action: archived does nothing, active opens the book, and what is left
// claims the reward. A second click on a completed quest whose claim is still under way is logged
// and ignored.
void QuestModel::HandlePanelItemClick() {
    if (isArchived()) return;
    if (isActive()) return ShowInQuestBook();
    if (isProcessing()) return Logger::LogError("[quests] unable to get rewards. Wait for server response");
    SendGetRewardsCommand();
}

// The book lists only the quests of the place in front, so the way to this one's comes first.
void QuestModel::ShowInQuestBook() {
    if (!userData->locationHandler()->IsActiveLocation(LocationId())) {
        auto way =
            New<ShowUserLocationPopupAction>(std::vector{LocationId()}, userData, [quest = Weak<QuestModel>(this)] {
                // Repeats the whole click on arrival, since the state may have changed on the way:
                // a quest completed meanwhile is claimed instead of shown. The weak link covers
                // one that has gone.
                if (quest) quest->HandlePanelItemClick();
            });
        // If the way can't be taken, the book opens from where the player is.
        if (way->canExecute()) return way->Execute();
    }
    if (auto* quests = As<QuestsHandler>(userData->questsHandler())) quests->ShowQuestBookWindow(this);
}

void QuestModel::SendGetRewardsCommand() {
    if (isProcessing()) return;
    const Ref<AbstractCommand> command = GetRewardCommand();
    // Ties the quest to the command before it is sent. The check at the top then turns away
    // further claims while the quest is in use, such as a double click.
    command->Use(this);
    userData->SendCommand(command);
}

Ref<AbstractCommand> QuestModel::GetRewardCommand() { return New<QuestGetRewardCommand>(this); }

// Notifications

bool QuestModel::notificationsEnabled() const {
    auto* preferences = userData->userPreferences();
    // Without preferences notices are off.
    return !hidden() && preferences && preferences->questNotificationEnabled;
}

void QuestModel::OnCompleteCondition() {
    // The signal below depends on the same checks as the notice: with notices off, or for a quest
    // that is hidden or no longer active, neither goes out.
    if (!notificationsEnabled() || !isActive()) return;
    ShowQuestNotification(Translate("ui_notification_quest_progress"));
    completeConditionSignal.Invoke();
}

void QuestModel::ShowQuestNotification(const std::string& text) {
    auto* ui = userData->uiModel();
    if (ui)
        ui->ShowGameNotification(New<QuestGameNotificationModel>(text, [quest = Weak<QuestModel>(this)] {
            if (quest) quest->ExecuteNotificationAction();
        }));
}

void QuestModel::ShowNewQuestNotification() {
    if (notificationsEnabled() && isNew()) ShowQuestNotification(Translate("ui_notification_quest_new"));
}
std::string QuestModel::GetNotificationText() const { return Translate("ui_notification_quest_complete"); }

// Called after each change of state with notify set, hence the check. Sound and analytics don't
// depend on the notification setting; just the notice does.
void QuestModel::ShowCompleteQuestNotification() {
    if (!isCompleted()) return;
    auto* sounds = Library::Instance().GetDefaultSounds(SoundType::QUEST);
    // Of the many types, ordinary and daily quests are the two with a sound.
    if (sounds && (questType() == QuestType::QUEST || questType() == QuestType::DAILY_TASK))
        SoundManager::PlayActionDataSound(sounds->Find("complete"));
    SendCompleteQuestAnalytics();
    if (notificationsEnabled()) ShowQuestNotification(GetNotificationText());
}

void QuestModel::SendCompleteQuestAnalytics() {
    if (!hidden()) Analytics().QuestComplete(instanceId(), questType());
}

// Its story

void QuestModel::OpenDialog(const DialogData* dialog) {
    if (!dialog) return;
    if (auto* ui = userData->uiModel()) ui->ShowDialog(New<DialogWindowModel>(dialog, this));
    // Sent the first time only: once the server lists the dialog as viewed, replaying it reports
    // nothing.
    if (!IsViewedDialog(dialog->on_event)) userData->SendCommand(New<DialogViewCommand>(dialog));
}

// At most one of the two opens, as isNew() requires an active quest and so excludes a completed
// one. The dialog may be null, which OpenDialog ignores.
void QuestModel::ShowDialog() {
    if (isNew() && !IsViewedDialog(QuestEvent::START)) OpenDialog(staticModel->startDialog);
    if (isCompleted() && !IsViewedDialog(QuestEvent::END)) OpenDialog(staticModel->endDialog);
}

void QuestModel::ShowViewDialog() {
    if (!IsViewedDialog(QuestEvent::VIEW)) OpenDialog(staticModel->viewDialog);
}
void QuestModel::ReviewDialogs() {
    if (!hasDialogsToReview()) return;
    LogDialogReviewed();
    // The start dialog is preferred; the view dialog is replayed when there is no start. The check
    // above has made sure that one of them exists.
    OpenDialog(staticModel->startDialog ? staticModel->startDialog : staticModel->viewDialog);
}

void QuestModel::LogDialogViewed() { Analytics().QuestDialogViewed(instanceId()); }
void QuestModel::LogDialogReviewed() { Analytics().QuestDialogReview(instanceId()); }
void QuestModel::LogDialogSkip() { Analytics().QuestDialogSkip(instanceId()); }

const CharacterQuestAction* QuestModel::GetCharacterQuestAction(int characterId) const {
    // The first action that knows the character wins, so the order in the definition matters. Null
    // means that the quest asks nothing of that character.
    for (auto& action : staticModel->actions)
        if (auto* found = action.GetActionByCharacterId(characterId)) return found;
    return nullptr;
}

std::vector<CharacterQuestAction> QuestModel::GetCharacterQuestActions() const {
    // Copies, in the order of the definition, so the caller may change the list freely.
    std::vector<CharacterQuestAction> all;
    for (auto& action : staticModel->actions)
        all.insert(all.end(), action.characterActions.begin(), action.characterActions.end());
    return all;
}

// Its conditions

const QuestModel::Conditions& QuestModel::GetConditions() const { return conditionsHandler->conditions; }
int QuestModel::GetCompletedConditionsCount() const { return conditionsHandler->CountCompletedConditions(); }
int QuestModel::GetTotalConditionsCapacity() const { return conditionsHandler->GetTotalConditionsCapacity(); }
int QuestModel::GetTotalConditionsProgress() const { return conditionsHandler->GetTotalProgress(); }

// Its item views

std::string QuestModel::ItemTemplate(const std::string& itemType) {
    // The one item type drawn from a template here. The empty result for others sends Render,
    // ReRender and GetViewType to the definition.
    return itemType == "quest_unlocker" ? "Prefabs/Windows/QuestUnlocker/QuestUnlockerWindowItem" : "";
}

BaseRenderableItem* QuestModel::Render(const std::string& itemType) {
    return ItemTemplate(itemType).empty() ? WithTick(staticModel->Render(itemType)) : TemplatedItem::Render(itemType);
}

BaseRenderableItem* QuestModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (!ItemTemplate(itemType).empty()) return TemplatedItem::ReRender(itemType, item);
    // An item of another class can't be reused, and null tells the caller so.
    return As<EntityUnlockRequiredQuestItem>(item) ? WithTick(staticModel->ReRender(itemType, item)) : nullptr;
}

BaseRenderableItem* QuestModel::WithTick(BaseRenderableItem* item) const {
    // The definition draws the item without knowing how far this player is, so the tick is added
    // afterwards. Other items pass through unchanged, null included.
    if (auto* required = As<EntityUnlockRequiredQuestItem>(item); required && isCompleted()) required->DrawTick();
    return item;
}

std::string QuestModel::GetViewType(const std::string& itemType) {
    // Comes before the template check, so the book's own items get this view whatever ItemTemplate
    // says.
    if (itemType == "quest-window-item") return "QuestBookWindowItem";
    return ItemTemplate(itemType).empty() ? staticModel->GetViewType(itemType) : TemplatedItem::GetViewType(itemType);
}

bool QuestModel::SortByIndexes(const IQuestBookEntity* a, const IQuestBookEntity* b) {
    auto rank = [](const IQuestBookEntity* quest) {
        // False sorts before true, so each flag is negated to bring its holders to the front.
        // Between two quests that are neither daily nor limited, a completed one with major index
        // 5 beats a new one with index 1, as completion is compared earlier. The id comes last and
        // settles ties, which keeps the order stable between calls.
        return std::tuple(!quest->isDailyTask(), !quest->isTimeLimited(), !quest->isCompleted(), !quest->isNew(),
                          quest->sortMajorIndex(), quest->sortMinorIndex(), quest->instanceId());
    };
    return rank(a) < rank(b);
}
