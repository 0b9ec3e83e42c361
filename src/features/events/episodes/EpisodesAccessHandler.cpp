/*
 * Gathers the tabs of the map window and opens it, either on the player's own places or on a
 * category of episodes. ShowMapWindow and ShowEpisodesWindow first set or clear the target on the
 * one shared MainLocationCategory, then go through ShowWindow, which refreshes its locations and
 * builds a new window model. That model settles which tab opens. InitCategories has to run before
 * episode tabs can appear, as the category list is empty until then.
 */
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "engine/graphics/Theme.h"
#include "features/events/episodes/EpisodeCategoryModel.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/events/episodes/MainLocationCategoryDetailedItem.h"
#include "features/events/episodes/MainLocationCategoryItem.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/ArrowPointer.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

// Binds the existing item to this model instead of creating one. The item type is ignored, so the
// item passed in must already be of the right kind.
BaseRenderableItem* BaseEpisodeCategoryModel::ReRender(const std::string&, BaseRenderableItem* item) {
    item->Init(this);
    return item;
}

// The tab of the player's own locations

BaseRenderableItem* MainLocationCategory::CreateCategoryItem() {
    return PrefabUtil::CreateItem<MainLocationCategoryItem>(this, "Prefabs/Items/MainLocationCategoryItem");
}
BaseRenderableItem* MainLocationCategory::CreateDetailedItem() {
    return PrefabUtil::CreateItem<MainLocationCategoryDetailedItem>(this,
                                                                    "Prefabs/Items/MainLocationCategoryDetailedItem");
}
// Makes the same choice by item type as Render does, so the two have to change together.
std::string MainLocationCategory::GetViewType(const std::string& itemType) {
    return itemType == DETAILED_ITEM ? "MainLocationCategoryDetailedItem" : "MainLocationCategoryItem";
}
std::string MainLocationCategory::GetName() const { return Translate("ui_main_location_category"); }
int MainLocationCategory::unlockedCount() const {
    return static_cast<int>(std::ranges::count_if(locations, [](auto& location) { return location->unlocked(); }));
}
std::string MainLocationCategory::GetTitleText() const {
    // With two open places the tab has its general name; with one or none it has the name of the
    // first location. The check for an empty list comes before locations[0] is read.
    return unlockedCount() > 1 || locations.empty() ? GetName() : locations[0]->name();
}
Sprite* MainLocationCategory::GetIconSprite() const { return EmojiSprite(unlockedCount() > 1 ? "🗺️" : "🏡"); }

std::string MainLocationCategory::GetBackgroundImageUrl() const {
    const Library& library = Library::Instance();
    return library.GetFileUrl(library.config->mainLocationCategoryBackgroundFileId);
}

void MainLocationCategory::OnCategoryItemClick() {
    // The same limit as in the title and the icon: from two open places on there is something to
    // choose, so the popup lists the unlocked ones. Below that the click leads home.
    if (unlockedCount() > 1) {
        ChangeLocationPopupService::Locations open;
        for (auto& location : locations)
            if (location->unlocked()) open.push_back(location);
        return userData->uiModel()->ShowLocationsPopup(open, {}, false);
    }
    auto home = std::ranges::find_if(locations, [](auto& location) { return location->isHome(); });
    if (home == locations.end()) return;
    // Being active is not enough to count as being at home: a player who is visiting still has to
    // be brought back by ChangeLocation. Only otherwise is closing the window all that is needed.
    if ((*home)->isActive() && !userData->locationHandler()->isVisiting()) userData->uiModel()->HideActiveWindow();
    else (*home)->ChangeLocation({});
}

EpisodeAccessWindowModel::EpisodeAccessWindowModel(MainLocationCategory* mainCategory, Categories categories,
                                                   BaseEpisodeCategoryModel* targetCategory)
    : WindowBaseModel("episode_access"),
      mainCategory(mainCategory),
      categories(std::move(categories)),
      targetCategory(targetCategory) {
    _headerText = Translate("ui_window_header_map");
}

// The one that was asked for, else the first with an episode to play, else the player's own places.
BaseEpisodeCategoryModel* EpisodeAccessWindowModel::GetOpeningCategory() const {
    // A disabled target is passed over just like a missing one, so the window still opens on a
    // usable tab.
    if (targetCategory && targetCategory->IsEnabled()) return targetCategory;
    for (auto& category : categories)
        if (category->HasSomethingToPlay()) return category;
    return mainCategory;
}

// The way into the window

EpisodesAccessHandler::EpisodesAccessHandler(IUserData* userData)
    : mainLocationCategory(New<MainLocationCategory>(userData)), userData(userData) {
    // The button is wired once, here, so the interface has to exist by now; without it the handler
    // is built but does not listen.
    if (auto* ui = userData->uiModel())
        ui->panelModel->leftPanelModel->showEpisodeAccessWindowSignal.Add(this,
                                                                          &EpisodesAccessHandler::OnPanelButtonClick);
}

std::vector<Ref<UserLocationModel>> EpisodesAccessHandler::GetMainLocations() const {
    std::vector<Ref<UserLocationModel>> found;
    // Locked locations stay in the list as long as they can be navigated to, which is why unlocked
    // ones are counted separately.
    for (auto& location : userData->locationHandler()->Locations())
        if (location->alive() && !location->deleted && location->isNavigationEnabled()) found.push_back(location);
    return found;
}

// Counts over a fresh list, since mainLocationCategory->locations is only brought up to date when
// the window opens.
int EpisodesAccessHandler::UnlockedMainLocationsCount() const {
    return static_cast<int>(
        std::ranges::count_if(GetMainLocations(), [](auto& location) { return location->unlocked(); }));
}

void EpisodesAccessHandler::ShowMapWindow(int locationId, bool afterLocationUnlock) {
    mainLocationCategory->targetLocationId = locationId;
    mainLocationCategory->afterLocationUnlock = afterLocationUnlock;
    // A location id forces the tab of the player's own places. With 0 no tab is asked for, and
    // GetOpeningCategory may choose an episode category that has something to play.
    ShowWindow(locationId ? mainLocationCategory.get() : nullptr);
}

void EpisodesAccessHandler::InitCategories() {
    auto& all = userData->episodesHandler()->GetCategories();
    // Replaces the old list, so calling this again does not double the tabs.
    categories.assign(all.begin(), all.end());
}

void EpisodesAccessHandler::ShowEpisodesWindow(int episodeId) {
    // The main category outlives each window, so a target left from an earlier map opening would
    // otherwise show up here.
    mainLocationCategory->targetLocationId = 0;
    mainLocationCategory->afterLocationUnlock = false;
    // Without an id the first category is asked for; if there is none, null lets the window choose
    // for itself.
    if (!episodeId) return ShowWindow(categories.empty() ? nullptr : categories.front().get());
    EpisodeModel* episode = userData->episodesHandler()->GetEpisode(episodeId);
    if (!episode)
        return Logger::LogError("[episodes] unable to show episodes window. Episode " + std::to_string(episodeId) +
                                " not found");
    EpisodeCategoryModel* category = userData->episodesHandler()->GetCategoryForEpisode(episodeId);
    if (!category) return;
    // Set before the window is built, so that the highlight is in place when the category is first
    // drawn.
    category->highlightEpisode = episode;
    ShowWindow(category);
}

void EpisodesAccessHandler::ShowWindow(BaseEpisodeCategoryModel* targetCategory) {
    // Refreshed at each opening, because locations may have been added, deleted or unlocked since
    // the last one.
    mainLocationCategory->locations = GetMainLocations();
    if (auto* quests = userData->questsHandler()) quests->shown().showEpisodesSignal.Invoke(nullptr);
    userData->uiModel()->ShowWindow(
        New<EpisodeAccessWindowModel>(mainLocationCategory.get(), categories, targetCategory));
}

void EpisodesAccessHandler::OnPanelButtonClick() {
    // The target serves one press only. After ShowMapHelperArrow(7) the first press takes 7,
    // leaves 0 behind, removes the arrow and calls ShowMapWindow(7, true); the next press calls
    // ShowMapWindow(0, false).
    const int target = std::exchange(targetLocationId, 0);
    if (target) PanelArrowPointer::RemoveArrow();
    ShowMapWindow(target, target != 0);
}

void EpisodesAccessHandler::ShowMapHelperArrow(int locationId) {
    // Stored before the arrow is shown, so that a press on the button finds it.
    targetLocationId = locationId;
    userData->uiModel()->panelModel->leftPanelModel->showMapHelperArrow.Invoke();
}
