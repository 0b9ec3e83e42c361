/*
 * Tracks groups of quests and calls back when the last one of a group is archived. Archived quests
 * are struck off at the start and then with each update.
 */
#include "features/quests/QuestsWatcher.h"
#include "features/quests/QuestModel.h"

void QuestsWatcher::StartWatch(const std::string& uniqueId, const std::vector<int>& ids, Callback callback) {
    auto open = RemoveArchivedQuests(ids);
    // Nothing left to wait for, so the callback runs at once and no entry is stored.
    if (open.empty()) return callback();
    watchers.push_back({uniqueId, std::move(open), std::move(callback)});
}

void QuestsWatcher::StopWatch(const std::string& watcherId) {
    auto found = std::ranges::find(watchers, watcherId, &Entry::id);
    if (found != watchers.end()) watchers.erase(found);
}

void QuestsWatcher::OnQuestUpdate(QuestModel* quest) {
    if (!quest->isArchived()) return;
    std::vector<Callback> due;  // a callback may stop its watch
    // With 7 and 9 open, archiving 7 leaves 9 and archiving 9 makes it due. An entry already empty
    // erases nothing, so it isn't called again.
    for (Entry& entry : watchers)
        if (std::erase(entry.ids, quest->instanceId()) && entry.ids.empty()) due.push_back(entry.callback);
    for (auto& callback : due) callback();
}

std::vector<int> QuestsWatcher::RemoveArchivedQuests(std::vector<int> ids) const {
    std::erase_if(ids, [this](int id) {
        QuestModel* quest = getQuest(id);
        // An unknown quest counts as open.
        return quest && quest->isArchived();
    });
    return ids;
}
