#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "net/Forward.h"

class QuestConditionModel;
class QuestModel;
class QuestsWatcher;
class ShowObjectConditionHandler;

// What the player has seen, for conditions that ask for it. Whoever owns the window raises its signal.
struct ShownToPlayer {
    Signal<> customizationWindowClosedSignal, showPassWindowSignal;
    Signal<const std::string&> showAchievementsSignal;   // the category that is drawn
    Signal<const std::vector<int>*> showEpisodesSignal;  // those of the category that is drawn; none: the window of all
    bool customizationOnInit = false;  // a quest wants the player to name and dress himself as the game begins
};

// What everybody asks of the player's quests. While a neighbour is visited there are none.
class IQuestsHandler {
public:
    using Quests = std::vector<Ref<QuestModel>>;

    virtual void UpdateQuests(const Records<RawUserQuestData>&) {}
    virtual void UpdateDailyTask(const RawUserDailyTask*) {}
    virtual QuestModel* GetQuestModel(int id) const = 0;
    virtual void RemoveQuest(int id) = 0;
    virtual void AddQuestToDialogQueue(QuestModel* quest) = 0;
    virtual QuestConditionModel* GetConditionModel(int id) const = 0;  // of an active quest that can be seen
    virtual void AddEpisodeToQuests(int episodeId) = 0;
    virtual void AddEpisodeQuestsToPanel(int episodeId) = 0;
    virtual void AddSeasonToQuests(int seasonId) = 0;
    virtual void RemoveSeasonFromQuests(int seasonId) = 0;
    virtual Quests GetNewSeasonQuests(int seasonId) const = 0;
    virtual Quests GetCompletedSeasonQuests(int seasonId) const = 0;
    virtual ShownToPlayer& shown() = 0;
    virtual QuestsWatcher* questsWatcher() const = 0;
    virtual ShowObjectConditionHandler* showObjectConditionHandler() const = 0;
    virtual void PointToHUDButton() = 0;
    virtual Quests GetQuests() const = 0;  // all, in the order in which they came
    virtual QuestModel* GetSeasonQuest(int seasonId, int questId) const = 0;

    // Those of one kind; their class must be known where this is called.
    template<class T>
    std::vector<Ref<T>> GetQuestsByType() const {
        std::vector<Ref<T>> found;
        for (auto& quest : GetQuests())
            if (auto* one = dynamic_cast<T*>(quest.get())) found.emplace_back(one);
        return found;
    }
};

// The quests, for those who don't know the hub.
class QuestsProvider {
public:
    static void InitQuestsHandler(IQuestsHandler* handler) { questsHandler = handler; }
    static QuestModel* GetQuestModel(int id) { return questsHandler ? questsHandler->GetQuestModel(id) : nullptr; }
    static inline IQuestsHandler* questsHandler = nullptr;
};
