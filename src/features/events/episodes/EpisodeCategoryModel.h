#pragma once
#include "features/events/episodes/EpisodesAccessHandler.h"

class EpisodeCategoryData;
class EpisodeModel;
class EpisodePageData;

// The way from an episode to one that follows it.
struct EpisodeChainData {
    int rootEpisodeId = 0;
    int parentEpisodeId = 0;  // the one that follows
    bool isParentStatusReached = false;
};

// A tab of the map window with episodes, on one page or several.
class EpisodeCategoryModel : public BaseEpisodeCategoryModel {
public:
    enum class CategorySticker : uint8_t { None, New, Recommended, BestChoice };
    using Episodes = std::vector<Ref<EpisodeModel>>;
    EpisodeCategoryModel(IUserData* userData, EpisodeCategoryData* staticModel, Episodes episodes);
    ~EpisodeCategoryModel() override;

    int id() const override;
    std::string GetName() const;
    std::string GetIconUrl() const;
    const Episodes& episodes() const { return _episodes; }
    const std::vector<Ref<EpisodePageData>>& pages() const { return _pages; }
    EpisodeModel* GetEpisodeById(int episodeId) const;
    int GetPageIndex(int episodeId) const;  // -1: it is on none

    bool IsEnabled() const override { return !_episodes.empty(); }
    bool HasSomethingToPlay() const override {
        return GetCanStartCount() > 0 || GetActiveCount() > 0 || HasFailedEpisodes();
    }
    bool HasAvailableEpisodes() const;
    bool HasFailedEpisodes() const;
    int GetCompletedCount() const;
    int GetActiveCount() const;
    int GetCanStartCount() const override;
    int GetTotalCount() const { return static_cast<int>(_episodes.size()); }
    CategorySticker GetCategorySticker() const;
    std::vector<EpisodeChainData> CollectParentEpisodesData() const;

    void OnEpisodeRemove(EpisodeModel* episode);
    void dispatchShowEpisodesSignal() const;  // for quests that want the player to look at one
    std::string GetViewType(const std::string& itemType) override;

    Signal<> updateDetailedViewSignal;   // an episode has left it
    Ref<EpisodeModel> highlightEpisode;  // to be opened when it is drawn next

protected:
    BaseRenderableItem* CreateCategoryItem() override;
    BaseRenderableItem* CreateDetailedItem() override;

private:
    template<class F>
    int Count(F fits) const;

    IUserData* const userData;
    const Ref<EpisodeCategoryData> staticModel;
    Episodes _episodes;
    std::vector<Ref<EpisodePageData>> _pages;
};
