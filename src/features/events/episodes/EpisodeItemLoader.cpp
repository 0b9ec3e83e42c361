/*
 * Shows the episodes of a category page by page on the map and takes care of the chosen one. The
 * first page, the arrows, a redraw and a request for an episode elsewhere all go through DrawPage,
 * which drops the selection, filters the episodes, fills the list and starts the falls. Items get
 * their place, popup container and listeners as they are added, and lose the listeners when they
 * leave. Init and SetArrows must both have run before a page is drawn.
 */
#include "features/events/episodes/EpisodeItemLoader.h"
#include <algorithm>
#include "data/locations/Locations.h"
#include "data/seasons/Episodes.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/events/episodes/EpisodeCategoryModel.h"
#include "features/events/episodes/EpisodeItem.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/LocationsMapView.h"
#include "foundation/Logger.h"
#include "ui/controls/Arrows.h"

PARTS(EpisodeItemLoader, ItemLoader::PooledItemLoader)

static constexpr Vec2 referenceResolution{2296, 1126};  // of the places that the game data give
// Seconds between the starts of two falls. PlayDropIn and dropSeconds must both use it.
static constexpr float dropStep = 0.15f;

// Scales each axis on its own, so the place keeps its share of the map: an x of 1148 is half of
// 2296 and lands at half the map's width, whatever Size is.
Vec2 EpisodeItemLoader::PlaceOf(const EpisodeModel& episode) {
    const auto& icon = episode.staticModel->location->iconData;
    const Vec2 map = LocationsMapView::Size;
    return {icon.x / referenceResolution.x * map.x, icon.y / referenceResolution.y * map.y};
}

void EpisodeItemLoader::SetArrows(Arrows* value) {
    arrows = value;
    arrows->showNextPage.Add(this, &EpisodeItemLoader::ShowNextPage);
    arrows->showPreviousPage.Add(this, &EpisodeItemLoader::ShowPreviousPage);
}

void EpisodeItemLoader::Init(EpisodeCategoryModel* category) {
    model = category;
    PooledItemLoader::Init("episode-item");
    addItemToBottom = false;
}

// The highlighted episode goes first, then the first active one, then page 0. The highlight is
// only read here; AddedToLoader uses it up.
int EpisodeItemLoader::GetFirstPageIndex() const {
    if (model->highlightEpisode) return model->GetPageIndex(model->highlightEpisode->instanceId());
    const auto active = std::ranges::find_if(model->episodes(), [](auto& episode) { return episode->isActive(); });
    return active == model->episodes().end() ? 0 : model->GetPageIndex((*active)->instanceId());
}

void EpisodeItemLoader::DrawLoader() { DrawPage(GetFirstPageIndex()); }

// The range is tested before anything changes, so a wrong index leaves the current page and
// selection as they are. A category without pages ends here even for index 0.
void EpisodeItemLoader::DrawPage(int index) {
    const int pageCount = static_cast<int>(model->pages().size());
    if (index < 0 || index >= pageCount) return Logger::LogError("[episode] Episode page must be not null.");
    currentPageIndex = index;
    ClearSelection();
    // A list of its own, so erasing doesn't touch the model's. The episodes keep the order of the
    // model, not that of the page's ids, and fall in that order.
    EpisodeCategoryModel::Episodes shown = model->episodes();
    const auto& ids = model->pages()[static_cast<size_t>(index)]->episodeIds;
    std::erase_if(shown, [&](auto& episode) { return !std::ranges::count(ids, episode->instanceId()); });
    SetData(shown);
    PooledItemLoader::DrawLoader();
    // Of three pages, index 0 has only the right arrow, index 1 both and index 2 only the left
    // one.
    arrows->SetLeftArrowVisibility(index > 0);
    arrows->SetRightArrowVisibility(index < pageCount - 1);
    onDrawPage.Invoke();
    PlayDropIn();
}

// The delay of the last item plus one fall: four items give 0.15 * 4 - 0.15 + 0.5 = 0.95 s.
float EpisodeItemLoader::dropSeconds() const {
    return dropStep * static_cast<float>(itemArray().size()) - dropStep + EpisodeItem::DropSeconds;
}

void EpisodeItemLoader::PlayDropIn() {
    float delay = 0;
    for (auto& item : itemArray()) {
        As<EpisodeItem>(item)->PlayAnimation(delay);
        delay += dropStep;
    }
}

void EpisodeItemLoader::AddListeners(BaseRenderableItem* item) {
    PooledItemLoader::AddListeners(item);
    item->onClick.Add(this, &EpisodeItemLoader::OnItemClick);
}

void EpisodeItemLoader::RemoveListeners(BaseRenderableItem* item) {
    PooledItemLoader::RemoveListeners(item);
    item->onClick.Remove(this, &EpisodeItemLoader::OnItemClick);
}

void EpisodeItemLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* renderable) {
    PooledItemLoader::AddedToLoader(item, renderable);
    As<EpisodeItem>(item)->SetPopupContainer(popupContainer);
    auto* episode = As<EpisodeModel>(renderable);
    const Vec2 place = PlaceOf(*episode);
    // PlaceOf counts downwards from the top, the node's y upwards, hence the minus.
    item->node->SetAnchoredPosition({place.x, -place.y});
    episode->ShowEpisodeHelperSignal.Add(this, &EpisodeItemLoader::ShowEpisodeHelper);
    // The highlight works once: it is cleared here, or each later draw of this page would select
    // the episode again.
    if (model->highlightEpisode != episode) return;
    model->highlightEpisode = nullptr;
    // Waits until the page is drawn. The delayed call has this loader as its target so that Clear
    // can cancel it.
    Tween::DelayedCall([this, id = episode->instanceId()] { ShowEpisodeHelper(id); }, 0.3f)->SetTarget(this);
}

// The listener goes first, while the item still has the model it was added to.
void EpisodeItemLoader::BeforeRemoveFromLoader(BaseRenderableItem* item) {
    As<EpisodeItem>(item)->model->ShowEpisodeHelperSignal.Remove(this, &EpisodeItemLoader::ShowEpisodeHelper);
    PooledItemLoader::BeforeRemoveFromLoader(item);
}

// What was to be shown in a moment isn't, once the map has closed.
void EpisodeItemLoader::Clear() {
    Tween::KillAll(this);
    PooledItemLoader::Clear();
}

EpisodeItem* EpisodeItemLoader::GetEpisodeItem(int episodeId) const {
    for (auto& item : itemArray()) {
        auto* shown = As<EpisodeItem>(item);
        if (shown->model->instanceId() == episodeId) return shown;
    }
    return nullptr;
}

// DrawPage replaces the items, so the episode is looked up again afterwards. If it still isn't
// there, nothing is selected.
void EpisodeItemLoader::ShowEpisodeHelper(int episodeId) {
    if (!GetEpisodeItem(episodeId)) DrawPage(model->GetPageIndex(episodeId));
    if (EpisodeItem* item = GetEpisodeItem(episodeId)) itemSelector->SelectItem(item, true);
}

void EpisodeItemLoader::ClearSelection() {
    itemSelector->Clear();
    for (auto& item : itemArray()) As<EpisodeItem>(item)->HidePopup();
}

// Items already on the page get the container here, later ones in AddedToLoader.
void EpisodeItemLoader::SetPopupContainer(SceneObject* container) {
    popupContainer = container;
    for (auto& item : itemArray()) As<EpisodeItem>(item)->SetPopupContainer(container);
}
