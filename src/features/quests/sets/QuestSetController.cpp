/*
 * Turns the quest ids of a server record into quest models and watches them for the object that
 * offers the set. Update takes new ids and drops the old quests, and a later InitQuests looks the
 * new ones up, sorts them and starts to listen to them. From then on a state change of a quest is
 * passed on as one signal for the whole set, and the timer marks quests as expired. Init must come
 * first, since the other steps use the handler, the timer and the object it stores.
 */
#include "features/quests/sets/QuestSetController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/sets/QuestSetModel.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "net/UserObjectData.h"

void QuestSetController::Init(BaseQuestSetObjectModel* object, IQuestsHandler* questsHandler, BaseTimer* objectTimer) {
    questSetObjectModel = object;
    handler = questsHandler;
    timer = objectTimer;
    timer->triggerSignal.Add(this, &QuestSetController::OnTimerTrigger);
}

// Other quests are built only with the next InitQuests: a reply brings them after their object.
void QuestSetController::Update(const RawQuestSetData& data) {
    // The order of the ids does not count: 3, 1, 2 after 1, 2, 3 keeps the built quests and their
    // listeners.
    if (std::ranges::is_permutation(data.quest_ids, questIds)) return;
    questIds = data.quest_ids;
    Clear();
    OnQuestStateChange();
}

void QuestSetController::Clear() {
    // The member is emptied before the first listener is removed, so isQuestsReady is already
    // false during the loop.
    for (auto& quest : std::exchange(_quests, {}))
        quest->changeStateSignal.Remove(this, &QuestSetController::OnQuestStateChange);
}

void QuestSetController::InitQuests() {
    if (isQuestsReady()) return;
    for (int id : questIds) {
        auto* quest = As<QuestSetModel>(handler->GetQuestModel(id));
        // An id without a QuestSetModel is left out, so quests() can be shorter than
        // questsAmount().
        if (!quest) continue;
        quest->target = questSetObjectModel;
        // Expiry is checked before the listener is added, so the signal from SetExpired does not
        // reach this controller while the list is half built.
        CheckForExpired(quest);
        quest->changeStateSignal.Add(this, &QuestSetController::OnQuestStateChange);
        _quests.emplace_back(quest);
    }
    // With no quest found nothing is announced, and a later call may try again.
    if (_quests.empty()) return;
    std::ranges::stable_sort(_quests, {}, [](auto& quest) { return quest->difficulty(); });
    _questsInitializedSignal.Invoke();
    OnQuestStateChange();
}

void QuestSetController::CheckForExpired(QuestSetModel* quest) const {
    // A stopped timer ends only quests that are still active, and none in a set whose active state
    // is unlimited.
    if (!questSetObjectModel->isActiveStateUnlimited() && !timer->running() && quest->isActive())
        quest->SetExpired(true);
}

void QuestSetController::OnTimerTrigger() {
    // The loop runs over a copy, because SetExpired fires a signal and a listener that leads to
    // Update would empty _quests under it.
    for (auto& quest : Quests(_quests)) CheckForExpired(quest);
}

bool QuestSetController::CanFinish() const {
    // An empty list counts as finished, since all_of is true for no elements.
    return std::ranges::all_of(
        _quests, [](auto& quest) { return quest->isArchived() || quest->isExpired() || quest->isOver(); });
}

int QuestSetController::GetCompletedQuestAmount() const {
    return static_cast<int>(std::ranges::count_if(_quests, [](auto& quest) { return quest->isArchived(); }));
}

bool QuestSetController::HasRewards() const {
    return std::ranges::any_of(_quests, [](auto& quest) { return quest->isCompleted(); });
}
