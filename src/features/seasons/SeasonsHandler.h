#pragma once
#include "engine/core/Signal.h"
#include "net/Forward.h"

class IUserData;
class PerkGameResource;
class QuestsHandler;
class SeasonModel;
struct Cost;

// The player's seasons. Others reach a season only through here; what belongs to one is linked to it while it runs.
class SeasonsHandler : public Object {
public:
    SeasonsHandler(IUserData* userData, QuestsHandler* quests);
    ~SeasonsHandler() override;

    void Init(const Records<RawUserSeasonData>& seasons);
    void UpdateSeasons(const Records<RawUserSeasonData>& seasons, bool checkInbox);
    void OnLocationInitialized();

    // A season's life
    void ActivateSeasonEntities(SeasonModel* season);  // or waits for the player's level
    void HandleStartSeason(SeasonModel* season);
    void LinkEntities(SeasonModel* season);
    void DisposeActiveSeason(int id);
    void StopSeasonForDeveloper();  // the first that runs

    // Which there are
    SeasonModel* GetActiveSeason(int seasonId) const;
    SeasonModel* GetRunningSeason(int seasonId) const;  // also while the player lacks its level
    SeasonModel* GetFirstActiveSeason() const;
    SeasonModel* GetObjectPass(int objectId) const;  // the one that this object on the map stands for
    bool IsPlayerLevelReached(int seasonId) const;
    bool HasRunningSeason() const;  // the first one, for this player
    bool HasActiveSeasons() const { return !activeSeasons.empty(); }
    bool HasActivatedPremiumPass() const;
    bool CanBeAddPremiumPassToShop(int seasonId) const;
    std::vector<Ref<PerkGameResource>> GetPerksForReminding() const;  // that the player could have
    std::vector<Ref<PerkGameResource>> GetAllPerks() const;
    // the first running one's text; empty: none runs
    std::string GetPerkReminder(const std::vector<int>& seasonIds) const;

    // Their windows
    void ShowActiveSeason(int seasonId);  // 0: the first one
    void ShowSeasonPassWindow(const std::string& category);
    void ShowPremiumPassProductWindow();
    void AfterPremiumPassBuy(int seasonId);
    // The inbox tells what the player gets for what was left of a season. `collect` runs when the window goes.
    void ShowSeasonResourceConversionWindow(int seasonId, const std::vector<int>& takenResourceIds,
                                            const std::string& title, const std::string& description,
                                            std::function<void()> collect);

    Signal<> showPassWindowSignal;
    Signal<> seasonsChangedSignal;  // one runs, is over, or has its pass
    std::vector<Ref<SeasonModel>> activeSeasons;
    bool isLocationReady = false;

private:
    void CreateLibrarySeasons();
    void UpdateSeason(const RawUserSeasonData& record, bool checkInbox);
    void AddActiveSeason(SeasonModel* season);
    void OnPlayerLevelUp(int level, const std::vector<Cost>& costs);
    void OnSeasonStageChange(SeasonModel* season);
    void OnSeasonQuestChange(int seasonId);

    IUserData* const userData;
};
