/*
 * Adds a season and a required level to a home quest and sends the commands that take or skip it.
 * Cards read its state and listen to its signals.
 */
#include "features/seasons/tasks/SeasonQuestModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "data/seasons/Seasons.h"
#include "features/quests/QuestCommands.h"
#include "features/social/PlayerModel.h"

SeasonQuestModel::SeasonQuestModel(QuestData* staticModel, IUserData* userData)
    : HomeQuestModel(staticModel, userData), seasonData(Library::Instance().GetSeason(staticModel->seasonId)) {
    // A quest cannot exist without its season: seasonResourceId reads seasonData without a check.
    if (!seasonData) throw std::invalid_argument("Season data not found");
    if (auto* player = userData->player(); player && !isLevelReached())
        player->levelUpSignal.AddOnce(this, &SeasonQuestModel::OnLevelUp);
}
SeasonQuestModel::~SeasonQuestModel() = default;
int SeasonQuestModel::level() const { return staticModel->level; }
// Without a player there is no level to compare, so the quest counts as unlocked.
bool SeasonQuestModel::isLevelReached() const { return !userData->player() || userData->player()->level() >= level(); }
int SeasonQuestModel::seasonResourceId() const { return seasonData->pointResourceId; }
void SeasonQuestModel::OnLevelUp(int, const std::vector<Cost>&) { levelReachedSignal.Invoke(); }
void SeasonQuestModel::OnDisplayQuest() {
    // Displaying a quest takes it. The isProcessing check keeps repeated drawings from sending the
    // command again while the quest is busy.
    if (isNew() && !isProcessing()) userData->SendCommand(New<QuestTakeCommand>(instanceId()));
}

// Decides whether the card offers its skip button; Skip itself checks only that nothing is being
// processed.
bool SeasonQuestModel::canSkipQuest() const {
    return userData->userPreferences() && userData->userPreferences()->seasonDeveloperMode() && isActive() &&
           !isProcessing();
}
void SeasonQuestModel::Skip() {
    if (isProcessing()) return;
    auto command = New<DeveloperQuestSkipCommand>(instanceId());
    command->Use(this);
    userData->SendCommand(command);
}
void SeasonQuestModel::ClearSignals() {
    HomeQuestModel::ClearSignals();
    levelReachedSignal.RemoveAll();
}

std::string SeasonQuestModel::ItemTemplate(const std::string& itemType) {
    // itemView() is virtual, so a daily quest gets the path ending in SeasonDailyTaskQuestItem
    // with no override of this method.
    return itemType == "season-task" ? "Prefabs/Controls/Item/Season/Task/" + itemView()
                                     : HomeQuestModel::ItemTemplate(itemType);
}
