/*
 * Holds the episodes of one category and derives from their states what the views need: counts,
 * the sticker, the pages and the links between episodes. Counts are taken afresh on each call, so
 * they follow the episodes without being told. The pages are chosen once, in the constructor,
 * while the episode list shrinks through OnEpisodeRemove, which also signals the views.
 */
#include "features/events/episodes/EpisodeCategoryModel.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "data/seasons/Episodes.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/quests/IQuestsHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

EpisodeCategoryModel::EpisodeCategoryModel(IUserData* userData, EpisodeCategoryData* staticModel, Episodes episodes)
    : userData(userData), staticModel(staticModel), _episodes(std::move(episodes)) {
    for (auto& episode : _episodes) episode->categoryModel = this;
    // Pages without an episode of this category are left out, so an index counts only the pages
    // kept: if the first is dropped, the second gets index 0. The list isn't rebuilt when episodes
    // leave.
    for (auto& page : staticModel->episodePages)
        if (std::ranges::any_of(page->episodeIds, [this](int id) { return GetEpisodeById(id) != nullptr; }))
            _pages.push_back(page);
}

EpisodeCategoryModel::~EpisodeCategoryModel() = default;

int EpisodeCategoryModel::id() const { return staticModel->id; }
std::string EpisodeCategoryModel::GetName() const { return staticModel->GetName(); }
std::string EpisodeCategoryModel::GetIconUrl() const { return staticModel->iconUrl; }

EpisodeModel* EpisodeCategoryModel::GetEpisodeById(int episodeId) const {
    auto found = std::ranges::find(_episodes, episodeId, &EpisodeModel::instanceId);
    return found == _episodes.end() ? nullptr : found->get();
}

int EpisodeCategoryModel::GetPageIndex(int episodeId) const {
    // If an id stands on several pages, the first one wins.
    auto found =
        std::ranges::find_if(_pages, [=](auto& page) { return std::ranges::count(page->episodeIds, episodeId) > 0; });
    return found == _pages.end() ? -1 : static_cast<int>(found - _pages.begin());
}

template<class F>
int EpisodeCategoryModel::Count(F fits) const {
    return static_cast<int>(std::ranges::count_if(_episodes, fits));
}

bool EpisodeCategoryModel::HasAvailableEpisodes() const {
    return Count([](auto& one) { return one->possibleToStart() || one->enableEntities(); });
}
bool EpisodeCategoryModel::HasFailedEpisodes() const { return Count(&EpisodeModel::isFailed); }
int EpisodeCategoryModel::GetCompletedCount() const {
    // The two tallies are added, so an episode that met both tests would count twice.
    return Count(&EpisodeModel::isCompleted) + Count(&EpisodeModel::isFinished);
}
int EpisodeCategoryModel::GetActiveCount() const { return Count(&EpisodeModel::isActive); }
int EpisodeCategoryModel::GetCanStartCount() const { return Count(&EpisodeModel::canStart); }

EpisodeCategoryModel::CategorySticker EpisodeCategoryModel::GetCategorySticker() const {
    using enum CategorySticker;
    // Across episodes New outranks Recommended, and that outranks BestChoice: episodes showing
    // BestChoice, New and Recommended in turn give New. Within one episode BestChoice is tried
    // first, so an episode with both BestChoice and New, if it is the only one, gives BestChoice.
    CategorySticker sticker = None;
    for (auto& episode : _episodes) {
        if (episode->showStickerBestChoice() && sticker != New && sticker != Recommended) sticker = BestChoice;
        else if (episode->showStickerRecommended() && sticker != New) sticker = Recommended;
        else if (episode->showStickerNew()) sticker = New;
    }
    return sticker;
}

std::vector<EpisodeChainData> EpisodeCategoryModel::CollectParentEpisodesData() const {
    std::vector<EpisodeChainData> chains;
    // A single episode has no other here to be joined to.
    if (_episodes.size() < 2) return chains;
    for (auto& episode : _episodes)
        if (const int parent = episode->staticModel->parentId)
            chains.push_back({parent, episode->instanceId(), episode->IsParentEpisodeStatusReached()});
    return chains;
}

void EpisodeCategoryModel::OnEpisodeRemove(EpisodeModel* episode) {
    // This gives up the category's reference, so the episode isn't touched afterwards. If others
    // remain, only the detailed view is redrawn; after the last one the whole window is, since the
    // tab has to go.
    std::erase_if(_episodes, [=](auto& one) { return one.get() == episode; });
    (IsEnabled() ? updateDetailedViewSignal : redrawWindowSignal).Invoke();
}

void EpisodeCategoryModel::dispatchShowEpisodesSignal() const {
    // Listeners get a pointer to this local list, so it is valid only during the call.
    std::vector<int> ids;
    for (auto& episode : _episodes) ids.push_back(episode->instanceId());
    userData->questsHandler()->shown().showEpisodesSignal.Invoke(&ids);
}

std::string EpisodeCategoryModel::GetViewType(const std::string& itemType) {
    // Whatever isn't the detailed type is taken for a tab.
    return itemType == DETAILED_ITEM ? "EpisodeCategoryDetailedItem" : "EpisodeCategoryItem";
}

BaseRenderableItem* EpisodeCategoryModel::CreateCategoryItem() {
    return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/EpisodeCategoryItem");
}

BaseRenderableItem* EpisodeCategoryModel::CreateDetailedItem() {
    return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/EpisodeCategoryDetailedItem");
}
