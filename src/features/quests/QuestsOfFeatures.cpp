/*
 * Selects quests by their episode, season or achievement and passes changes of those hosts on to
 * the quest book and to listeners. Two filters do the selecting: one goes through all quests, the
 * other through the season list that AddQuest() fills. Achievements are built once from the
 * library on top of the loaded quests. Callers waiting for a final quest are kept in a list that
 * is checked when they register, when a quest or an episode arrives and when a watched quest
 * changes.
 */
#include <fmt/format.h>
#include <numeric>
#include "data/library/Library.h"
#include "data/quests/Achievements.h"
#include "data/quests/Quests.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/book/QuestBookWindowModel.h"

// Quests of events, episodes and seasons. They are quests like others, but live only while their host runs.

template<class F>
QuestsHandler::Quests QuestsHandler::Where(F fits) const {
    // Works on the copy from GetQuests(), so erasing here takes nothing out of the dictionary.
    Quests found = GetQuests();
    std::erase_if(found, [&](auto& quest) { return !fits(*quest); });
    return found;
}

// A step that the server doesn't know yet is there, too, and locked.
void QuestsHandler::InitAchievements() {
    for (auto& data : Library::Instance().achievements) {
        auto achievement = New<AchievementModel>(data, userData);
        AchievementModel::Quests steps;
        for (auto& step : data->questChain) {
            // The null record stands for a step without player data. It becomes an ordinary entry
            // in the dictionary, so a later record for that id updates it instead of adding a
            // second one.
            if (!GetQuestModel(step->id)) AddQuest(step->CreateModel(nullptr, userData));
            auto* quest = As<AchievementQuestModel>(GetQuestModel(step->id));
            // A step of the wrong type ends the whole build: Init() guards the creation of single
            // quests but not this method, so the exception passes through it.
            if (!quest)
                throw std::invalid_argument(
                    fmt::format("Create achievement:{} error. Quest:{} type isn't 'achievement'", data->id, step->id));
            quest->achievement = achievement;
            steps.emplace_back(quest);
        }
        achievement->SetQuestModels(std::move(steps));
        achievement->InitNotificationPreferences();
        achievement->ChangeStateSignal.Add(this, &QuestsHandler::UpdateAchievementNotifications);
        achievements.push_back(achievement);
    }
}

int QuestsHandler::GetCompletedAchievementsCount() const {
    // Adds up quests, not achievements: two, none and one completed make 3.
    return std::accumulate(achievements.begin(), achievements.end(), 0,
                           [](int sum, auto& one) { return sum + one->getCompletedQuestCount(); });
}
int QuestsHandler::GetNewAchievementsCount() const {
    // Counts achievements here, so one with several new steps still adds 1.
    return static_cast<int>(
        std::ranges::count_if(achievements, [](auto& one) { return one->IsNewNotificationNeeded(); }));
}
bool QuestsHandler::IsValidAchievementCategory(const std::string& category) {
    return category == AchievementQuestModel::CATEGORY_ACHIEVEMENT ||
           category == AchievementQuestModel::CATEGORY_EVENT_ACHIEVEMENT;
}

void QuestsHandler::AddEpisodeToQuests(int episodeId) {
    // Nothing in the quests is altered; the signal is sent by hand so that listeners look at them
    // again now that the episode is there.
    for (auto& quest : Where([=](auto& one) { return one.episodeId() == episodeId; }))
        quest->changeStateSignal.Invoke();
    CheckFinalQuests();
}

void QuestsHandler::RemoveEpisodeFromQuests(int episodeId) {
    // They leave the book but stay in the dictionary, where AddEpisodeQuestsToPanel() can find
    // them again.
    for (auto& quest : Where([=](auto& one) { return one.episodeId() == episodeId; }))
        questBookWindowModel->Remove(quest.get());
}

void QuestsHandler::AddEpisodeQuestsToPanel(int episodeId) {
    for (auto& quest :
         Where([=](auto& one) { return one.episodeId() == episodeId && one.canBeAddedToQuestBook() && one.alive(); }))
        questBookWindowModel->Add(quest.get());
}

void QuestsHandler::AddSeasonToQuests(int seasonId) {
    // For quests in the season list this also sends seasonQuestChangeSignal, once per quest,
    // through the subscription made in AddQuest().
    for (auto& quest : Where([=](auto& one) { return one.seasonId() == seasonId; })) quest->changeStateSignal.Invoke();
}

void QuestsHandler::RemoveSeasonFromQuests(int seasonId) {
    for (auto& quest : Where([=](auto& one) { return one.seasonId() == seasonId; }))
        questBookWindowModel->Remove(quest.get());
}

void QuestsHandler::WatchFinalQuest(int questId, std::function<void()> onCompleted) {
    // Stored first and checked right after, so for a quest that is done already the callback runs
    // before this method returns.
    finalQuests.emplace_back(questId, std::move(onCompleted));
    CheckFinalQuests();
}

// Those that are done are told at once and forgotten; the others are asked again with every change.
void QuestsHandler::CheckFinalQuests() {
    // Callbacks run after the list has been cleaned. One that calls WatchFinalQuest() would
    // otherwise change finalQuests in the middle of erase_if.
    std::vector<std::function<void()>> due;
    std::erase_if(finalQuests, [&](auto& entry) {
        QuestModel* quest = GetQuestModel(entry.first);
        // The quest hasn't arrived yet. The entry stays, and AddNewQuest() triggers another check.
        if (!quest) return false;
        if (quest->isCompleted() || quest->isArchived()) {
            due.push_back(entry.second);
            return true;
        }
        quest->changeStateSignal.Add(this, &QuestsHandler::CheckFinalQuests);
        return false;
    });
    for (auto& callback : due) callback();
}

template<class F>
QuestsHandler::Quests QuestsHandler::SeasonQuestsWhere(int seasonId, F fits) const {
    Quests found;
    for (auto& quest : seasonQuests)
        if (quest->seasonId() == seasonId && fits(*quest)) found.push_back(quest);
    return found;
}

static bool IsGlobal(const QuestModel& quest) { return quest.questType() == QuestType::SEASON_GLOBAL_TASK; }
QuestsHandler::Quests QuestsHandler::GetSeasonQuests(int seasonId) const {
    return SeasonQuestsWhere(seasonId, [](auto&) { return true; });
}
QuestsHandler::Quests QuestsHandler::GetNewSeasonQuests(int seasonId) const {
    return SeasonQuestsWhere(seasonId, [](auto& quest) { return quest.isNew(); });
}
QuestsHandler::Quests QuestsHandler::GetCompletedSeasonQuests(int seasonId) const {
    return SeasonQuestsWhere(seasonId, [](auto& quest) { return quest.isCompleted(); });
}
QuestsHandler::Quests QuestsHandler::GetCompletedSeasonDailyTaskQuests(int seasonId) const {
    return SeasonQuestsWhere(
        seasonId, [](auto& quest) { return quest.isCompleted() && quest.questType() == QuestType::SEASON_DAILY_TASK; });
}
QuestsHandler::Quests QuestsHandler::GetAllSeasonGlobalTaskQuests(int seasonId) const {
    return SeasonQuestsWhere(seasonId, IsGlobal);
}
QuestsHandler::Quests QuestsHandler::GetSeasonGlobalTaskQuests(int seasonId, bool onlyArchived) const {
    // The flag picks one of two halves: true gives the archived tasks, false those not archived.
    // For both together there is GetAllSeasonGlobalTaskQuests().
    return SeasonQuestsWhere(seasonId,
                             [=](auto& quest) { return IsGlobal(quest) && quest.isArchived() == onlyArchived; });
}
QuestModel* QuestsHandler::GetSeasonQuest(int seasonId, int questId) const {
    auto found = SeasonQuestsWhere(seasonId, [=](auto& quest) { return quest.instanceId() == questId; });
    // The plain pointer outlives the local list because seasonQuests holds the quest as well, but
    // only until it is removed.
    return found.empty() ? nullptr : found.front().get();
}
