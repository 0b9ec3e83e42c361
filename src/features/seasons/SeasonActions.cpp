/*
 * Lets the player pay premium currency to skip a season level or a task slot's cooldown, and opens
 * the pass window on request. A purchase first supplies its price, icons and question for the
 * confirmation, and isOver tells when the offer has lost its point. The level skip builds and
 * sends its command itself, whereas the slot skip supplies one through command() for its base
 * class to use.
 */
#include "features/seasons/SeasonActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/seasons/SeasonCommands.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/tasks/SeasonTasks.h"

// Joins text, price and currency name, so a price of 50 gives the translated text followed by " 50
// ", the name and "?".
static std::string Question(const char* alias, int price) {
    return Translate(alias) + " " + std::to_string(price) + " " + SpendPremiumAction::GetPremiumResourceName() + "?";
}

// The level is noted now so that isOver can later tell whether it has moved on.
SeasonSkipLevelAction::SeasonSkipLevelAction(SeasonModel* season) : season(season), level(season->level) {}
SeasonSkipLevelAction::~SeasonSkipLevelAction() = default;

void SeasonSkipLevelAction::Execute() { userData->resourcesHandler()->Purchase(this, false); }
int SeasonSkipLevelAction::confirmAmount() const { return season->GetLevelSkipPrice(); }

// Points that were on their way may bring the level while the player is asked.
bool SeasonSkipLevelAction::isOver() const { return !season->enableEntities() || season->level != level; }

void SeasonSkipLevelAction::ConfirmAction() {
    // Keeps a second confirmation from paying again while the season is still busy with a command.
    if (season->isProcessing()) return;
    // Raised before the command is sent, so listeners must not take it as the server's consent.
    season->skipLevelCompleteSignal.Invoke();
    // The price is read again at this point, not remembered from when the question was drawn.
    userData->SendCommand(
        userData->resourcesHandler()->PayPremium(New<SeasonSkipLevelCommand>(season.get()), confirmAmount()));
}

std::vector<std::string> SeasonSkipLevelAction::iconUrls() const {
    std::vector<std::string> urls;
    // One icon for each reward of the next level; without rewards the list stays empty.
    for (auto& reward : season->GetRewardsForNextLevel()) urls.push_back(reward->iconURL());
    return urls;
}

std::string SeasonSkipLevelAction::descriptionText() const {
    return Question("ui_window_confirm_season_level_skip", confirmAmount());
}

SeasonSkipDailyTaskSlotTimerAction::SeasonSkipDailyTaskSlotTimerAction(SeasonDailyTaskSlotModel* slot) : slot(slot) {}
SeasonSkipDailyTaskSlotTimerAction::~SeasonSkipDailyTaskSlotTimerAction() = default;

// A cooldown that runs out by itself leaves nothing to pay for.
bool SeasonSkipDailyTaskSlotTimerAction::isOver() const { return !slot->IsOnCooldown(); }

int SeasonSkipDailyTaskSlotTimerAction::confirmAmount() const { return slot->GetSkipPrice(); }
std::vector<std::string> SeasonSkipDailyTaskSlotTimerAction::iconUrls() const { return {slot->season->ui().iconUrl()}; }

std::string SeasonSkipDailyTaskSlotTimerAction::descriptionText() const {
    return Question("ui_window_confirm_season_daily_task_cooldown_skip", confirmAmount());
}

Ref<AbstractCommand> SeasonSkipDailyTaskSlotTimerAction::command() {
    return New<SeasonSkipDailyTaskSlotTimerCommand>(slot.get());
}
// Ties the slot to the command that was sent, as the slot is what the skip changes.
void SeasonSkipDailyTaskSlotTimerAction::IsProcessing(AbstractCommand* sent) { sent->Use(slot); }

void ShowPassWindowAction::Execute() {
    // Without a seasons handler the action does nothing.
    if (auto* seasons = userData->seasonsHandler()) seasons->ShowActiveSeason(seasonId);
}
