/*
 * Owns the list of episodes, applies server records to them and passes the results on to the HUD,
 * the categories and the handlers of quests, locations and profiles. Init builds a model for each
 * library record, applies the first records, links parents and then forms the categories. Later
 * records go through UpdateEpisode to the model, whose changeStatusSignal comes back to
 * OnEpisodeChanged and redraws the buttons. OnLocationInitialized has to follow Init, because it
 * has the finished categories copied into the map window's handler.
 */
#include "features/events/episodes/EpisodesHandler.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/seasons/Episodes.h"
#include "features/events/episodes/EpisodeCategoryModel.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestsHandler.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/LocationsHandler.h"

// Both helpers dereference the cast at once, so the handlers must exist and be of these concrete
// types when they are called.
static QuestsHandler& Quests(IUserData* userData) { return *As<QuestsHandler>(userData->questsHandler()); }
static LocationsHandler& Locations(IUserData* userData) { return *As<LocationsHandler>(userData->locationHandler()); }

EpisodesHandler::EpisodesHandler(IUserData* userData) : userData(userData) {}
EpisodesHandler::~EpisodesHandler() = default;

void EpisodesHandler::Init(const Records<RawEpisode>& data) {
    for (auto& record : Library::Instance().episodes) {
        _episodes.push_back(New<EpisodeModel>(userData, this, record));
        // Connected before the first records are applied, so that changes signalled during Init
        // are heard too.
        _episodes.back()->changeStatusSignal.Add(this, &EpisodesHandler::OnEpisodeChanged);
    }
    // Say episode 5 follows episode 4, and 4 has failed and cannot be prolonged. UpdateEpisodes
    // removes 4 from _episodes, but this copy still holds it, so 5 gets its parent below.
    Episodes parents = _episodes;  // one that has failed for good leaves the list, but others may follow from that
    UpdateEpisodes(data);
    // Done after the update, when the models have their server data, and on both lists, so that no
    // outdated episode is linked as a parent.
    std::erase_if(_episodes, [](auto& episode) { return episode->isOutdated(); });
    std::erase_if(parents, [](auto& episode) { return episode->isOutdated(); });
    for (auto& episode : _episodes) {
        auto parent = std::ranges::find(parents, episode->staticModel->parentId, &EpisodeModel::instanceId);
        if (parent != parents.end()) episode->SetParentEpisode(*parent);
    }
    // Comes last, so that the categories receive only the episodes that remain.
    InitCategories();
}

void EpisodesHandler::InitCategories() {
    for (auto& record : Library::Instance().episodeCategories) {
        // Each category filters its own copy of the list; the copies share the models. A category
        // left with nothing gets no model and so no tab.
        Episodes own = _episodes;
        std::erase_if(own, [&](auto& episode) { return episode->staticModel->categoryId != record->id; });
        if (own.empty()) Logger::LogWarn(fmt::format("[episode] category {} without episodes", record->id));
        else _categories.push_back(New<EpisodeCategoryModel>(userData, record, std::move(own)));
    }
}

void EpisodesHandler::OnLocationInitialized() {
    Locations(userData).episodesAccessHandler()->InitCategories();
    // Quest updates redraw the buttons as well. DrawHudButtons leaves the panel alone if nothing
    // it compares has changed, so extra calls do little.
    Quests(userData).questsUpdatedSignal.Add(this, &EpisodesHandler::DrawHudButtons);
    DrawHudButtons();
}

// Replies

void EpisodesHandler::UpdateEpisodes(const Records<RawEpisode>& data) {
    for (auto& [id, record] : data)
        if (record) UpdateEpisode(*record);
}

void EpisodesHandler::UpdateEpisode(const RawEpisode& record) {
    EpisodeModel* episode = GetEpisode(record.id);
    if (!episode)
        return Logger::LogWarn(fmt::format("[episode] update episode {} error. Episode model not found", record.id));
    // A record that throws is logged here, and the loop in UpdateEpisodes goes on with the next
    // one.
    try {
        episode->Update(record);
    } catch (const std::exception& fault) {
        Logger::LogError(fmt::format("[episode] update episode {} error. {}", record.id, fault.what()));
    }
    RemoveHopelessEpisodes();
}

void EpisodesHandler::RemoveHopelessEpisodes() {
    // Walks over a copy, since erasing from the list being walked would invalidate the loop. The
    // copy also keeps each model alive until the end.
    for (auto& episode : Episodes(_episodes)) {
        if (!episode->isFailed() || episode->canProlong()) continue;
        // During Init the categories do not exist yet, so there may be none to tell.
        if (episode->categoryModel) episode->categoryModel->OnEpisodeRemove(episode);
        std::erase(_episodes, episode);
    }
}

void EpisodesHandler::OnEpisodeChanged() {
    DrawHudButtons();
    EpisodeModel* nearest = GetNearestActiveEpisode();
    // The buttons are redrawn on every change, but this signal goes out only when a different
    // episode becomes the nearest, or when the first appears or the last goes.
    if (nearest == nearestEpisode.get()) return;
    nearestEpisode = nearest;
    updateNearestEpisodeSignal.Invoke();
}

void EpisodesHandler::DrawHudButtons() {
    std::vector<HudEpisodeButton> buttons;
    for (auto& episode : _episodes) {
        if (!episode->isActive() || !episode->isTimerViewRequired()) continue;
        // The button may outlive its episode; with a weak reference a late click then does
        // nothing.
        auto go = [target = Weak(episode.get())] {
            if (target) target->HandleGoLocation();
        };
        buttons.push_back({episode->instanceId(), episode->iconUrl(), episode->GetProgress(), episode->timer(), go});
    }
    RightBottomPanelModel& panel = *userData->uiModel()->panelModel->RightBottomPanel;
    // Compares id and progress, in order. A step from 40 to 41 percent replaces the buttons, while
    // a mere tick of the timer does not.
    auto looksAlike = [](auto& a, auto& b) { return a.instanceId == b.instanceId && a.progress == b.progress; };
    if (!std::ranges::equal(buttons, panel.episodes, looksAlike)) panel.SetEpisodes(std::move(buttons));
}

// Finding one

EpisodeModel* EpisodesHandler::GetEpisode(int id) const {
    auto found = std::ranges::find(_episodes, id, &EpisodeModel::instanceId);
    return found == _episodes.end() ? nullptr : found->get();
}

EpisodeModel* EpisodesHandler::GetRunningEpisode(int id) const {
    EpisodeModel* episode = GetEpisode(id);
    // An episode that is neither active nor completed gives null, just like an unknown id.
    return episode && episode->enableEntities() ? episode : nullptr;
}

EpisodeModel* EpisodesHandler::GetNearestActiveEpisode() const {
    // The smallest timer value wins, and on a tie the earlier one in the list: with 300, 120 and
    // 120 it is the second. Null if no active episode has an end.
    EpisodeModel* nearest = nullptr;
    for (auto& episode : _episodes)
        if (episode->isActive() && !episode->isEndless() &&
            (!nearest || episode->timer()->time() < nearest->timer()->time()))
            nearest = episode;
    return nearest;
}

EpisodeCategoryModel* EpisodesHandler::GetCategoryForEpisode(int episodeId) const {
    // Goes by the library record and not by the list, so it also works for an episode that has
    // been removed. Without a record the loop matches nothing and the result is null.
    auto* record = Library::Instance().GetEpisode(episodeId);
    if (!record) Logger::LogError(fmt::format("[episode] category for episode {} not found", episodeId));
    for (auto& category : _categories)
        if (record && category->id() == record->categoryId) return category;
    return nullptr;
}

int EpisodesHandler::GetCanStartEpisodesCount() const {
    int count = 0;
    for (auto& category : _categories) count += category->GetCanStartCount();
    return count;
}

// What belongs to an episode

void EpisodesHandler::ActivateEpisodeEntities(EpisodeModel* model) {
    // The library, the quests and the profile are told the id, while the locations get the model
    // itself.
    const int id = model->instanceId();
    Library::Instance().InitEpisodePlanProductionResources(id);
    Quests(userData).AddEpisodeToQuests(id);
    Locations(userData).AddEpisodeEntities(model);
    userData->playerProfileHandler()->AddEpisodeEntities(id);
}

void EpisodesHandler::RemoveEpisodeEntities(EpisodeModel* model) {
    const int id = model->instanceId();
    Library::Instance().ClearEpisodePlanProductionResources(id);
    Quests(userData).RemoveEpisodeFromQuests(id);
    // Follows the removal, so that the quest book's mark is not set with this episode's quests
    // still in place.
    Quests(userData).SetQuestBookNotification();
    userData->playerProfileHandler()->RemoveEpisodeEntities(id);
}
