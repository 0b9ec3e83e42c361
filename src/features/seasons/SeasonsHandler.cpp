/*
 * Keeps the list of seasons and leads each one from its creation to its disposal. Init makes
 * models from the library, applies the user's records and then activates the seasons or leaves
 * them waiting for the player's level. Later records, level-ups, start countdowns and quest
 * changes drive the models, whose state changes are passed on through seasonsChangedSignal. The
 * getters and window methods search the same list, and several take just its first season, so the
 * order of adding matters.
 */
#include "features/seasons/SeasonsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventWindowModels.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/quests/QuestsHandler.h"
#include "features/seasons/SeasonCommands.h"
#include "features/seasons/SeasonModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
// Shows what is taken from the player at a season's end. It holds the season's data itself, since
// the pictures are read from there on request, and so doesn't need a live SeasonModel.
class SeasonResourceConversionWindowModel : public ResourceConversionWindowModel {
public:
    SeasonResourceConversionWindowModel(SeasonData* season, Resources taken, std::function<void()> collect)
        : ResourceConversionWindowModel(std::move(taken), std::move(collect)), season(season) {
        _headerText = Translate("ui_window_header_season_end");
    }
    std::string rewardImageUrl() const override { return season->ui.endRewardImageUrl(); }
    std::string backgroundImageFileUrl() const override { return season->ui.resourceConversionWindowBackgroundUrl(); }
    std::string title() const override { return titleAlias; }
    std::string description() const override { return descriptionAlias; }

    std::string titleAlias, descriptionAlias;  // translated already

private:
    const Ref<SeasonData> season;
};

// Asked before a model is made, so that a season whose points can't be found is logged and left
// out.
bool HasPointResource(const SeasonData& season, IUserData* userData) {
    if (userData->resourcesHandler()->GetResource(season.pointResourceId)) return true;
    Logger::LogError(fmt::format("[seasons] season {} has no point resource {}", season.id, season.pointResourceId));
    return false;
}
}  // namespace

SeasonsHandler::SeasonsHandler(IUserData* userData, QuestsHandler* quests) : userData(userData) {
    quests->seasonQuestChangeSignal.Add(this, &SeasonsHandler::OnSeasonQuestChange);
    // The lambda asks for shown() at each firing, so the signal goes to whatever is shown at that
    // time.
    showPassWindowSignal.Add(quests, [quests] { quests->shown().showPassWindowSignal.Invoke(); });
}

SeasonsHandler::~SeasonsHandler() {
    // Runs while the list still holds the seasons; the members are destroyed only after this body.
    for (auto& season : activeSeasons) season->Release();
}

void SeasonsHandler::Init(const Records<RawUserSeasonData>& seasons) {
    // The library goes first so that records find their models. The other way round, the record of
    // a running season would meet no model and be dropped, unless a rating delay or waiting
    // rewards kept it.
    CreateLibrarySeasons();
    UpdateSeasons(seasons, true);
    for (auto& season : activeSeasons) ActivateSeasonEntities(season);
}

// Those that have begun and aren't over.
void SeasonsHandler::CreateLibrarySeasons() {
    const TimerController* clock = userData->timerController();
    for (auto& data : Library::Instance().seasons) {
        // A time of 0 or less sets no limit on its side. With start 100 and end 200, the season is
        // made at 150 but not at 50 or 250.
        if (data->endTime > 0 && clock->IsTimeReached(data->endTime)) continue;
        if (data->startTime > 0 && !clock->IsTimeReached(data->startTime)) continue;
        if (!HasPointResource(*data, userData)) continue;
        // A season that fails is logged and skipped, and the loop goes on to the others.
        try {
            Ref<SeasonModel> season = data->CreateModel(userData);
            season->InitStartSchedule(clock->GetTimeDifference(data->startTime));
            AddActiveSeason(season);
        } catch (const std::exception& fault) {
            Logger::LogError(fmt::format("[seasons] create season {} error. {}", data->id, fault.what()));
        }
    }
}

void SeasonsHandler::AddActiveSeason(SeasonModel* season) {
    // An id already in the list is ignored, so its signals aren't subscribed twice and callers
    // such as HandleStartSeason may add without asking.
    if (GetActiveSeason(season->instanceId())) return;
    activeSeasons.emplace_back(season);
    season->stageChangeSignal.Add(this, &SeasonsHandler::OnSeasonStageChange);
    season->changeStateSignal.Add(this, [this] { seasonsChangedSignal.Invoke(); });
    // The end of a season clears its profile entities but leaves it in the list, where it can
    // still be found while its rating is counted.
    season->completeSignal.Add(this, [this](SeasonModel* ended) {
        userData->playerProfileHandler()->RemoveSeasonEntities(ended->instanceId());
    });
}

// Empty records are skipped. The flag decides whether rewards waiting in the inbox may bring back
// a season that is over.
void SeasonsHandler::UpdateSeasons(const Records<RawUserSeasonData>& seasons, bool checkInbox) {
    for (auto& [id, record] : seasons)
        if (record) UpdateSeason(*record, checkInbox);
}

void SeasonsHandler::UpdateSeason(const RawUserSeasonData& record, bool checkInbox) {
    Ref<SeasonModel> season = GetActiveSeason(record.id);
    if (!season) {  // it is over, but its rating or its last rewards are not
        SeasonData* data = Library::Instance().GetSeason(record.id);
        // Without checkInbox the inbox isn't asked at all, and only a rating delay can bring the
        // season back.
        const bool rewardsWait =
            checkInbox && userData->resourcesHandler()->inboxHandler->HasSeasonResourceInbox(record.id);
        if (!data || !(record.rating_delay_time_left || rewardsWait)) return;
        if (!HasPointResource(*data, userData)) return;
        try {
            season = data->CreateModel(userData);
            // The record is applied before the season joins the list, so a failing one never gets
            // in and the handler's subscriptions don't hear this first update.
            season->Update(record);
        } catch (const std::exception& fault) {
            // Set if the model was made and its update failed. The list won't take it then, so it
            // is released here; if the making itself failed, there is nothing to release.
            if (season) season->Release();
            return Logger::LogError(fmt::format("[seasons] update season {} error. {}", record.id, fault.what()));
        }
        return AddActiveSeason(season);
    }
    // Remembered because Update may switch it. Entities are activated again only on a switch, not
    // with each record.
    const bool ran = season->enableEntities();
    try {
        season->Update(record);
    } catch (const std::exception& fault) {
        // The failure ends here, and the comparison below still runs, since part of the record may
        // have been applied.
        Logger::LogError(fmt::format("[seasons] update season {} error. {}", record.id, fault.what()));
    }
    if (ran != season->enableEntities()) ActivateSeasonEntities(season);
}

// A new season announces itself behind all that greets the player, who is led on from there.
void SeasonsHandler::OnLocationInitialized() {
    // The flag is set inside the delayed call, so the location doesn't count as ready before the
    // next frame.
    Ticker::CallOnNextFrame(this, [this] {
        isLocationReady = true;
        for (auto& season : activeSeasons)
            if (season->isLevelReached()) season->InitView();
    });
}

// A season's life

void SeasonsHandler::ActivateSeasonEntities(SeasonModel* season) {
    // A season above the player's level waits for level-ups. The handler goes through the whole
    // list then, so it needn't remember which season waits.
    if (season->isLevelReached()) season->Activate();
    else userData->player()->levelUpSignal.Add(this, &SeasonsHandler::OnPlayerLevelUp);
}

void SeasonsHandler::OnPlayerLevelUp(int, const std::vector<Cost>&) {
    bool waits = false;
    for (auto& season : activeSeasons) {
        // One season out of reach keeps the handler listening. If seasons need levels 5 and 10,
        // level 5 serves the first and leaves this set; at level 10 it stays false and the
        // subscription is dropped.
        if (!season->isLevelReached()) waits = true;
        else if (season->isRequireAutoStart()) season->Start();
        else if (season->enableEntities() && !season->isActivated) season->Activate();  // it has run without the player
        else season->InitView();
    }
    if (!waits) userData->player()->levelUpSignal.Remove(this, &SeasonsHandler::OnPlayerLevelUp);
}

// Called when the start countdown ends. The season is added first, so the handler already hears
// the signals that Start may raise; below the needed level it is added without being started.
void SeasonsHandler::HandleStartSeason(SeasonModel* season) {
    AddActiveSeason(season);
    if (season->isLevelReached()) season->Start();
}

void SeasonsHandler::OnSeasonStageChange(SeasonModel* season) {
    // The production resources follow the stage, so they are set up anew at each change;
    // DisposeActiveSeason clears them.
    Library::Instance().InitSeasonPlanProductionResources(season->instanceId(), season->activeStageIndex());
}

void SeasonsHandler::OnSeasonQuestChange(int seasonId) {
    // Goes through the season's own signal, which reaches both its direct listeners and, by the
    // subscription made in AddActiveSeason, those of the handler. An unknown id is ignored.
    if (SeasonModel* season = GetActiveSeason(seasonId)) season->changeStateSignal.Invoke();
}

// Makes the season known to quests, profile and collections; DisposeActiveSeason takes it out
// again. The signal comes last, so its listeners find the links in place.
void SeasonsHandler::LinkEntities(SeasonModel* season) {
    const int id = season->instanceId();
    userData->questsHandler()->AddSeasonToQuests(id);
    userData->playerProfileHandler()->AddSeasonEntities(id);
    userData->collectionsHandler()->AddSeasonEntities(id);
    seasonsChangedSignal.Invoke();  // its perks count from now on
}

void SeasonsHandler::DisposeActiveSeason(int id) {
    SeasonModel* season = GetActiveSeason(id);
    if (!season) return;
    // Goals and windows go first, because a window model keeps a plain pointer to its season. The
    // season itself is disposed of last, after quests, profile and collections have let go of it.
    // An unknown id has already returned above.
    userData->locationHandler()->ClearAvatarGoals();
    userData->uiModel()->CloseAllWindowsAndPanels();
    Library::Instance().ClearSeasonPlanProductionResources(id);
    season->isActivated = false;
    userData->questsHandler()->RemoveSeasonFromQuests(id);
    userData->playerProfileHandler()->RemoveSeasonEntities(id);
    userData->collectionsHandler()->RemoveSeasonEntities();
    season->Dispose();
}

void SeasonsHandler::StopSeasonForDeveloper() {
    // Takes the first season that is enabled, not simply the first in the list. The handler
    // changes nothing itself and leaves the stop to the command.
    auto running = std::ranges::find_if(activeSeasons, [](auto& season) { return season->enableEntities(); });
    if (running == activeSeasons.end()) return userData->uiModel()->ShowErrorNotification("No active season found!");
    userData->SendCommand(New<DeveloperSeasonStopCommand>(running->get()));
}

// Which there are

SeasonModel* SeasonsHandler::GetActiveSeason(int seasonId) const {
    // Active means being in the list, which includes seasons that are over but still wait for a
    // rating or rewards. GetRunningSeason adds the check that the season is enabled.
    auto found = std::ranges::find(activeSeasons, seasonId, [](auto& season) { return season->instanceId(); });
    return found == activeSeasons.end() ? nullptr : found->get();
}

SeasonModel* SeasonsHandler::GetRunningSeason(int seasonId) const {
    SeasonModel* season = GetActiveSeason(seasonId);
    return season && season->enableEntities() ? season : nullptr;
}

SeasonModel* SeasonsHandler::GetFirstActiveSeason() const {
    // The one added first, or null for an empty list. Library seasons are added before those that
    // records bring back.
    return activeSeasons.empty() ? nullptr : activeSeasons.front().get();
}

SeasonModel* SeasonsHandler::GetObjectPass(int objectId) const {
    auto found = std::ranges::find(activeSeasons, objectId, [](auto& season) { return season->staticData->objectId; });
    return found == activeSeasons.end() ? nullptr : found->get();
}

bool SeasonsHandler::IsPlayerLevelReached(int seasonId) const {
    const SeasonModel* season = GetActiveSeason(seasonId);
    return season && season->isLevelReached();
}

bool SeasonsHandler::HasRunningSeason() const {
    const SeasonModel* season = GetFirstActiveSeason();
    // Judged by the first season alone; another one running behind it doesn't count.
    return season && season->enableEntities() && season->isLevelReached();
}

bool SeasonsHandler::HasActivatedPremiumPass() const {
    return GetFirstActiveSeason() && GetFirstActiveSeason()->isPremiumPassActivated;
}

bool SeasonsHandler::CanBeAddPremiumPassToShop(int seasonId) const {
    const SeasonModel* season = GetActiveSeason(seasonId);
    return season && season->CanBeAddedToShop();
}

std::vector<Ref<PerkGameResource>> SeasonsHandler::GetPerksForReminding() const {
    // Takes perks only from seasons whose pass can still be added to the shop, while GetAllPerks
    // takes them from the whole list.
    std::vector<Ref<PerkGameResource>> perks;
    for (auto& season : activeSeasons)
        if (season->CanBeAddedToShop()) std::ranges::copy(season->GetPerks(), std::back_inserter(perks));
    return perks;
}

std::vector<Ref<PerkGameResource>> SeasonsHandler::GetAllPerks() const {
    std::vector<Ref<PerkGameResource>> perks;
    for (auto& season : activeSeasons) std::ranges::copy(season->GetPerks(), std::back_inserter(perks));
    return perks;
}

std::string SeasonsHandler::GetPerkReminder(const std::vector<int>& seasonIds) const {
    // The caller's order decides: for ids 7 and 9 with only 9 running, the hint of 9 is given, and
    // with both running that of 7.
    for (int id : seasonIds)
        if (SeasonModel* season = GetRunningSeason(id))
            return Translate(season->ui().modifierHelperHintDescriptionAlias);
    return "";
}

// Their windows

void SeasonsHandler::ShowActiveSeason(int seasonId) {
    // Id 0 asks for the first season. Another id that isn't in the list shows nothing and doesn't
    // fall back to the first.
    if (SeasonModel* season = seasonId ? GetActiveSeason(seasonId) : GetFirstActiveSeason()) season->ShowSeasonWindow();
}

void SeasonsHandler::ShowSeasonPassWindow(const std::string& category) {
    if (SeasonModel* season = GetFirstActiveSeason()) season->ShowSeasonWindow(category);
}

void SeasonsHandler::ShowPremiumPassProductWindow() {
    if (SeasonModel* season = GetFirstActiveSeason()) season->ShowPremiumPassProductWindow();
}

void SeasonsHandler::AfterPremiumPassBuy(int seasonId) {
    if (SeasonModel* season = GetActiveSeason(seasonId)) season->AfterPremiumPassBuy();
}

void SeasonsHandler::ShowSeasonResourceConversionWindow(int seasonId, const std::vector<int>& takenResourceIds,
                                                        const std::string& title, const std::string& description,
                                                        std::function<void()> collect) {
    SeasonData* season = Library::Instance().GetSeason(seasonId);
    // Without the season's data there is no window to show, so collect runs at once and the
    // caller's next step isn't lost. It must therefore hold a callable function.
    if (!season) return collect();
    ResourceConversionWindowModel::Resources taken;
    // Ids without a resource are left out, so the window may list fewer than were passed.
    for (int id : takenResourceIds)
        if (GameResource* resource = userData->resourcesHandler()->GetResource(id)) taken.emplace_back(resource);
    auto window = New<SeasonResourceConversionWindowModel>(season, std::move(taken), std::move(collect));
    // The constructor takes no texts, so they are filled in before the window is shown.
    window->titleAlias = title;
    window->descriptionAlias = description;
    userData->uiModel()->ShowWindow(window);
}
