/*
 * Keeps the quest list in sorted order and signals what changed. Init replaces the whole list and
 * asks for a redraw, while Add and Remove send one index for one row.
 */
#include "features/quests/book/QuestBookWindowModel.h"
#include "features/quests/QuestModel.h"

void QuestIterator::SortQuests() {
    std::ranges::sort(quests, [](auto& a, auto& b) { return QuestModel::SortByIndexes(a.get(), b.get()); });
}

int QuestIterator::Add(IQuestBookEntity* entry) {
    // The sort may move the new entry away from the end, so its index is looked up afterwards.
    quests.emplace_back(entry);
    SortQuests();
    return GetIndex(entry);
}

int QuestIterator::GetIndex(const IQuestBookEntity* entry) const {
    auto found = std::ranges::find(quests, entry, [](auto& quest) -> const IQuestBookEntity* { return quest.get(); });
    return found == quests.end() ? -1 : static_cast<int>(found - quests.begin());
}

int QuestIterator::Remove(const IQuestBookEntity* entry) {
    // The place before erasing, or -1 when absent; the model then sends no signal.
    const int index = GetIndex(entry);
    if (index >= 0) quests.erase(quests.begin() + index);
    return index;
}

void QuestBookWindowModel::Init(QuestIterator::Quests list) {
    questIterator.Init(std::move(list));
    RedrawQuestsSignal.Invoke();
}

void QuestBookWindowModel::Add(IQuestBookEntity* entry) {
    // Null and already listed entries are dropped silently.
    if (!entry || questIterator.HasQuest(entry)) return;
    const int index = questIterator.Add(entry);
    addQuestSignal.Invoke(entry, index);
}

void QuestBookWindowModel::Remove(IQuestBookEntity* entry) {
    if (const int index = questIterator.Remove(entry); index >= 0) deleteQuestSignal.Invoke(index);
}
