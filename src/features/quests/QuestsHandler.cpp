/*
 * Keeps the player's quests in one dictionary by id and passes the server's records through it.
 * Init() fills it and then builds the achievements; OnLocationHandlerInit() later fills the quest
 * book and shows the dialogs; from then on UpdateQuests() adds, updates or removes quests record
 * by record. A quest that can't be created from its record is logged and left out, so the others
 * still arrive. The quest book, the season list and the dictionary refer to the same models, which
 * is why removal has to visit all three.
 */
#include "features/quests/QuestsHandler.h"
#include "app/base/IUserData.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/DailyTaskModel.h"
#include "features/quests/QuestsWatcher.h"
#include "features/quests/book/QuestBookWindowModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "features/seasons/tasks/SeasonQuestModel.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"

QuestsHandler::QuestsHandler(IUserData* userData)
    : questBookWindowModel(New<QuestBookWindowModel>()),
      userData(userData),
      _questsWatcher(New<QuestsWatcher>([this](int id) { return GetQuestModel(id); })),
      _showObjectConditionHandler(New<ShowObjectConditionHandler>(userData)) {
    questBookWindowModel->closeSignal.Add(this, &QuestsHandler::SetQuestBookNotification);
    questBookWindowModel->deleteQuestSignal.Add(this, [this](int) { SetQuestBookNotification(); });
    questBookWindowModel->addQuestSignal.Add(this, [this](IQuestBookEntity*, int) { SetQuestBookNotification(); });
    questWithArrowNeedAppeared.Add(this, &QuestsHandler::ShowQuestArrow);
    QuestsProvider::InitQuestsHandler(this);
    LeftPanelModel* panel = leftPanel();
    // Without a UI there is no panel to connect, and the handler works on without one.
    if (!panel) return;
    panel->questsHandler = this;
    _leftPanel = panel;
    panel->showQuestBookWindowSignal.Add(this, &QuestsHandler::ShowQuestBookWindow);
}
QuestsHandler::~QuestsHandler() {
    // Another handler may have been registered since; clearing the provider then would cut that
    // one off.
    if (QuestsProvider::questsHandler == this) QuestsProvider::InitQuestsHandler(nullptr);
    if (LeftPanelModel* panel = _leftPanel; panel && panel->questsHandler == this)
        panel->questsHandler = nullptr;  // userData may be gone
}

LeftPanelModel* QuestsHandler::leftPanel() const {
    return userData->uiModel() ? userData->uiModel()->panelModel->leftPanelModel.get() : nullptr;
}

void QuestsHandler::Init(const Records<RawUserQuestData>& records, std::vector<int> completedIds) {
    for (auto& [id, record] : records) {
        // The guard is inside the loop, so one bad record costs one quest and not the whole list.
        try {
            if (!record) throw std::invalid_argument("[quests] Quest data must be not empty");
            AddQuest(CreateQuest(*record));
        } catch (const std::exception& failure) {
            Logger::LogError("[quests] create quest " + std::to_string(id) + " model error. " + failure.what());
        }
    }
    // Has to follow the loop: achievements look up their steps among the quests just added and
    // create those they don't find.
    InitAchievements();
    completedQuestIds = std::move(completedIds);
    for (int id : completedQuestIds) {
        const QuestData* quest = Library::Instance().GetQuest(id);
        Analytics().QuestComplete(id, quest ? quest->questType : "");
    }
}

Ref<QuestModel> QuestsHandler::CreateQuest(const RawUserQuestData& record) const {
    auto* data = Library::Instance().GetQuest(record.id);
    // Both callers, Init() and AddNewQuest(), catch this and log it.
    if (!data)
        throw std::invalid_argument("[quests] Library quest data " + std::to_string(record.id) + " must be not null");
    return data->CreateModel(&record, userData);
}

void QuestsHandler::AddQuest(QuestModel* quest) {
    const int seasonId = quest->seasonId();
    quests[quest->instanceId()] = quest;
    // Other quests end here: the season list holds nothing but SeasonQuestModel with a season id
    // of 1 or more.
    if (seasonId < 1 || !As<SeasonQuestModel>(quest)) return;
    // Listeners get the season's id and needn't subscribe to its single quests.
    quest->changeStateSignal.Add(this, [this, seasonId] { seasonQuestChangeSignal.Invoke(seasonId); });
    seasonQuests.emplace_back(quest);
}

QuestModel* QuestsHandler::GetQuestModel(int id) const {
    auto* quest = quests.Find(id);
    return quest ? quest->get() : nullptr;
}

QuestConditionModel* QuestsHandler::GetConditionModel(int id) const {
    for (auto& [questId, quest] : quests) {
        // Conditions of inactive or hidden quests are passed over, so null can also mean that the
        // condition exists but isn't open to the player.
        if (!quest->isActive() || quest->hidden()) continue;
        for (auto& condition : quest->GetConditions())
            if (condition->id() == id) return condition;
    }
    return nullptr;
}

// Returns a list of its own, so callers can loop over it while the things they call add or remove
// quests.
QuestsHandler::Quests QuestsHandler::GetQuests() const {
    Quests all;
    for (auto& [id, quest] : quests) all.push_back(quest);
    return all;
}

// Replies

static bool IsConditionsDeleted(const RawUserQuestConditions& conditions) {
    return conditions.empty() || std::ranges::any_of(conditions, [](auto& condition) { return !condition.second; });
}

void QuestsHandler::UpdateQuests(const Records<RawUserQuestData>& records) {
    for (auto& [id, record] : records) {
        // A null record removes the quest. So does id 0 with conditions that are empty or include
        // a null one; id 0 with only filled conditions still goes to UpdateQuest().
        if (!record || (record->id == 0 && IsConditionsDeleted(record->conditions))) RemoveQuest(id);
        else UpdateQuest(id, *record);
    }
    // Comes after the loop, when the quests of the whole reply are in place and their dialogs can
    // be sorted together.
    ShowDialogsFromQueue();
    questsUpdatedSignal.Invoke();
}

void QuestsHandler::UpdateQuest(int id, const RawUserQuestData& record) {
    // Held by a Ref because the steps below may take the quest out of the dictionary.
    Ref<QuestModel> quest = GetQuestModel(id);
    if (!quest) {
        AddNewQuest(record);
        return CheckIfHelperArrowNeeded(id);
    }
    // Only its own end drops it: what was done for a set in the last moment still counts.
    if (quest->QuestModel::isExpired()) return RemoveQuest(id);
    try {
        quest->Update(&record, true);
        // Achievements have their own notification and don't go through the quest book.
        if (quest->questType() == QuestType::ACHIEVEMENT) updateAchievementsNotificationSignal.Invoke();
        else questBookWindowModel->Update(quest.get());
    } catch (const std::exception& failure) {
        Logger::LogError("[quests] update quest " + std::to_string(id) + " error. " + failure.what());
    }
    // Reached even when the update above threw, so watchers still look at the quest's state.
    _questsWatcher->OnQuestUpdate(quest);
    if (quest->canBeAddedToQuestBook() || quest->isArchived()) SetQuestBookNotification();
}

void QuestsHandler::AddNewQuest(const RawUserQuestData& record) {
    Ref<QuestModel> quest;
    try {
        quest = CreateQuest(record);
    } catch (const std::exception& failure) {
        return Logger::LogError("[quests] add new quest " + std::to_string(record.id) + " error. " + failure.what());
    }
    // Must come before CheckFinalQuests(), which finds the quest by its id in the dictionary.
    AddQuest(quest);
    CheckFinalQuests();
    // Only queued here; UpdateQuests() shows it after the last record.
    AddQuestToDialogQueue(quest);
    questAddedSignal.Invoke(quest);
    if (quest->canBeAddedToQuestBook()) questBookWindowModel->Add(quest.get());
    quest->ShowNewQuestNotification();
    SetQuestBookNotification();
}

void QuestsHandler::RemoveQuest(int id) {
    // This Ref keeps the model alive until the end of the method, while the book and both
    // containers let go of it.
    Ref<QuestModel> quest = GetQuestModel(id);
    if (!quest)
        return Logger::LogError("[quests] remove quest " + std::to_string(id) + " error. Quest model not found");
    questBookWindowModel->Remove(quest.get());
    quest->Dispose();
    std::erase(seasonQuests, quest);
    quests.Remove(id);
}

// The quest book

bool QuestsHandler::HasNewQuest() const {
    return std::ranges::any_of(questBookWindowModel->quests(), [](auto& quest) { return quest->isNew(); });
}
bool QuestsHandler::HasCompletedQuest() const {
    return std::ranges::any_of(questBookWindowModel->quests(),
                               [](auto& quest) { return quest->isCompleted() && !quest->isDailyTask(); });
}

bool QuestsHandler::HasOpenDailyTask() const { return dailyTaskModel && !dailyTaskModel->isCompleted(); }

void QuestsHandler::ShowQuestBookWindow(IQuestBookEntity* target) {
    auto* ui = userData->uiModel();
    if (!ui || ui->IsCurrentWindow(questBookWindowModel)) return;
    // Set before the window is shown, so that the target is there when it opens. If the book is
    // open already, the target is dropped by the return above.
    questBookWindowModel->helperTargetQuestBook = target;
    ui->ShowWindow(questBookWindowModel);
}

void QuestsHandler::SetQuestBookNotification() {
    if (auto* panel = leftPanel()) panel->UpdateQuestBookNotification();
}
void QuestsHandler::PointToHUDButton() {
    if (auto* panel = leftPanel()) panel->HighlightQuestBookButton();
}

void QuestsHandler::InitQuestBook() {
    std::vector<Ref<IQuestBookEntity>> questBookModels;
    if (dailyTaskModel) {
        // Goes in ahead of the quests, which puts the daily task at the front of the list.
        questBookModels.emplace_back(dailyTaskModel.get());
        questBookWindowModel->EnableDailyTaskTutorial();
    }
    for (auto& [id, quest] : quests)
        if (quest->canBeAddedToQuestBook() && quest->alive()) questBookModels.emplace_back(quest.get());
    questBookWindowModel->Init(std::move(questBookModels));
    SetQuestBookNotification();
}

void QuestsHandler::OnLocationHandlerInit() {
    // From here on a change of location builds the book anew.
    if (auto* locations = As<LocationsHandler>(userData->locationHandler()))
        locations->locationChangedSignal.Add(this, &QuestsHandler::InitQuestBook);
    InitQuestBook();
    // Loops over a copy, since a dialog may lead to changes in the dictionary.
    for (auto& quest : GetQuests()) quest->ShowDialog();
    CheckCompletedQuestForAction();
    for (auto& quest : GetQuests())
        if (quest->alive()) CheckIfHelperArrowNeeded(quest->instanceId());
}

// Who came or left while the player was away.
void QuestsHandler::CheckCompletedQuestForAction() {
    for (int id : completedQuestIds) {
        auto* quest = GetQuestModel(id);
        // A quest that is no longer there yields an empty list and is skipped like one without
        // actions.
        const auto actions = quest ? quest->GetCharacterQuestActions() : std::vector<CharacterQuestAction>();
        if (actions.empty()) continue;
        auto* location = userData->locationHandler()->GetActiveLocationModel();
        if (location) location->charactersHandler->ShowInfoWindowForChangedStatusCharacters(actions);
    }
}

void QuestsHandler::ShowQuestArrow() {
    // Captures the weak panel instead of this, so the delayed call is harmless if handler or panel
    // is gone by then.
    auto point = [panel = _leftPanel] {
        if (panel) panel->HighlightQuestBookButton();
    };
    Ticker::SetTimeout(point, 200);
}

void QuestsHandler::CheckIfHelperArrowNeeded(int id) {
    const GameConfig* config = Library::Instance().config.get();
    auto* quest = GetQuestModel(id);
    // Three things must hold: the quest is known, it is still new, and the config lists its id.
    if (config && quest && quest->isNew() && std::ranges::count(config->questsToPointWithArrow, id))
        questWithArrowNeedAppeared.Invoke();
}

void QuestsHandler::ShowDialogsFromQueue() {
    // The member is emptied first; a quest queued while these dialogs are shown waits for the next
    // round and doesn't disturb the loop.
    auto queue = std::exchange(dialogQueue, {});
    std::ranges::sort(queue, [](auto& a, auto& b) { return QuestModel::SortByIndexes(a.get(), b.get()); });
    // std::unique drops only equal neighbours, hence the sort before it: B, A, B becomes A, B, B
    // and then A, B.
    queue.erase(std::unique(queue.begin(), queue.end()), queue.end());
    for (auto& quest : queue) quest->ShowDialog();
}

// The daily task

void QuestsHandler::InitDailyTaskData(const RawUserDailyTask* record) {
    if (!record) return;
    try {
        // If the constructor throws, the assignment doesn't happen and dailyTaskModel keeps its
        // former value.
        dailyTaskModel = New<DailyTaskModel>(*record, userData);
        SetQuestBookNotification();
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[daily task] create model error. Message:") + failure.what());
    }
}

void QuestsHandler::UpdateDailyTask(const RawUserDailyTask* record) {
    if (!record) return;
    // An existing model is updated in place, so those who listen to it stay connected; only the
    // first record creates one.
    if (dailyTaskModel) dailyTaskModel->Update(*record);
    else InitDailyTaskData(record);
    InitQuestBook();
}
