#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "net/UserRecords.h"

class EpisodeCategoryModel;
class EpisodeModel;
class IUserData;

// Owns the episodes and their categories, and tells the things of other features when their episode runs.
class EpisodesHandler : public Object {
public:
    using Episodes = std::vector<Ref<EpisodeModel>>;
    explicit EpisodesHandler(IUserData* userData);
    ~EpisodesHandler() override;

    void Init(const Records<RawEpisode>& data);
    void UpdateEpisodes(const Records<RawEpisode>& data);
    void OnLocationInitialized();

    const Episodes& GetEpisodes() const { return _episodes; }
    const std::vector<Ref<EpisodeCategoryModel>>& GetCategories() const { return _categories; }
    EpisodeModel* GetEpisode(int id) const;
    EpisodeModel* GetRunningEpisode(int id) const;                      // none while its things are not in the game
    EpisodeModel* GetNearestEpisode() const { return nearestEpisode; }  // the active one that ends first
    EpisodeCategoryModel* GetCategoryForEpisode(int episodeId) const;
    int GetCanStartEpisodesCount() const;

    void ActivateEpisodeEntities(EpisodeModel* model);
    void RemoveEpisodeEntities(EpisodeModel* model);

    Signal<> updateNearestEpisodeSignal;
    Signal<> updateAvailableEpisodeCount;  // one was started

private:
    void UpdateEpisode(const RawEpisode& record);
    void RemoveHopelessEpisodes();
    void InitCategories();
    void OnEpisodeChanged();
    void DrawHudButtons();
    EpisodeModel* GetNearestActiveEpisode() const;

    IUserData* const userData;
    Episodes _episodes;
    std::vector<Ref<EpisodeCategoryModel>> _categories;
    Ref<EpisodeModel> nearestEpisode;
};
