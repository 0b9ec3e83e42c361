/*
 * Declares a watcher that learns of progress only through OnQuestUpdate() and looks quests up
 * through a function given to it, so it needs no access to their owner.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Object.h"

class QuestModel;

// Calls back once some quests have all been done.
class QuestsWatcher : public Object {
public:
    using Callback = std::function<void()>;
    explicit QuestsWatcher(std::function<QuestModel*(int id)> getQuest) : getQuest(std::move(getQuest)) {}

    void StartWatch(const std::string& uniqueId, const std::vector<int>& ids, Callback callback);
    void StopWatch(const std::string& watcherId);
    void OnQuestUpdate(QuestModel* quest);
    std::vector<int> RemoveArchivedQuests(std::vector<int> ids) const;

private:
    struct Entry {
        // Not checked for duplicates; StopWatch() removes the first match.
        std::string id;
        // The quests still open; it shrinks as they are archived.
        std::vector<int> ids;
        Callback callback;
    };
    const std::function<QuestModel*(int id)> getQuest;
    std::vector<Entry> watchers;
};
