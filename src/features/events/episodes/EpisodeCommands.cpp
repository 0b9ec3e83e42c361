/*
 * Defines the commands an episode sends and what follows once they succeed. Most carry just the
 * episode's id; the effects on the model, quests, inbox and analytics wait for the reply, in
 * OnHandleComplete or ProcessUpdate, so a command that is only created changes none of them.
 */
#include "features/events/episodes/EpisodeCommands.h"
#include "app/base/IUserData.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/locations/ILocationHandler.h"

EpisodeCommand::EpisodeCommand(std::string name, EpisodeModel* episode)
    : BaseCommand(std::move(name), {{"episode_id", episode->instanceId()}}), episode(episode) {
    Use(episode);
}

EpisodeStart::EpisodeStart(EpisodeModel* episode) : EpisodeCommand(CommonCommandTypes::EPISODE_START, episode) {}

void EpisodeStart::OnHandleComplete() {
    Analytics().EpisodeStart(episode->instanceId());
    // Starting an episode changes how many are available, so whoever shows that count is told.
    userData->episodesHandler()->updateAvailableEpisodeCount.Invoke();
}

EpisodeProlong::EpisodeProlong(EpisodeModel* episode, int time)
    : EpisodeCommand(CommonCommandTypes::EPISODE_PROLONG, episode) {
    // Added to the payload in which the base constructor has already put the episode's id.
    payload["prolong_time"] = time;
}

void EpisodeProlong::OnHandleComplete() { userData->questsHandler()->AddEpisodeQuestsToPanel(episode->instanceId()); }

EpisodeComplete::EpisodeComplete(EpisodeModel* episode)
    : EpisodeCommand(CommonCommandTypes::EPISODE_COMPLETE, episode) {}

void EpisodeComplete::OnHandleComplete() {
    // The model takes in its completion before it is reported to analytics.
    episode->OnEpisodeComplete();
    Analytics().EpisodeComplete(episode->instanceId());
}

EpisodeTrigger::EpisodeTrigger(EpisodeModel* episode) : EpisodeCommand(CommonCommandTypes::EPISODE_TRIGGER, episode) {}

void EpisodeTrigger::ProcessUpdate(ServerResponse& response) {
    // The base handles the response first, and the inbox resources are applied on top of that.
    EpisodeCommand::ProcessUpdate(response);
    userData->UpdateInboxResources(response.inbox_resources);
}

EpisodeGeneratorUser::EpisodeGeneratorUser(EpisodeModel* episode)
    : WindowCollectLootCommand(CommonCommandTypes::EPISODE_GENERATOR_USE, {{"episode_id", episode->instanceId()}}) {
    Use(episode);
}

// The request names the completed episode. Of the next one only the id is kept, so that model
// needn't outlive the constructor.
EpisodeAfterCompleteCooldownSkipCommand::EpisodeAfterCompleteCooldownSkipCommand(const EpisodeModel* episode,
                                                                                 const EpisodeModel* next)
    : BaseCommand(CommonCommandTypes::EPISODE_AFTER_COMPLETE_COOLDOWN_SKIP, {{"episode_id", episode->instanceId()}}),
      next(next->instanceId()) {
    once = true;
}

// Whoever was still there comes home first.
void EpisodeAfterCompleteCooldownSkipCommand::OnHandleComplete() {
    // The map window is asked to open for the next episode only when the skip has gone through.
    userData->locationHandler()->episodesAccessHandler()->ShowEpisodesWindow(next);
}
