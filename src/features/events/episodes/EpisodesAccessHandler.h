#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"
#include "ui/windows/WindowBaseModel.h"

class IUserData;
class Sprite;
class UserLocationModel;

// A tab of the map window: its small item, and the view that opens below.
class BaseEpisodeCategoryModel : public Object, public IRenderableItem {
public:
    BaseRenderableItem* Render(const std::string& itemType) override {
        return itemType == DETAILED_ITEM ? CreateDetailedItem() : CreateCategoryItem();
    }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    virtual int id() const { return 0; }
    virtual bool HasSomethingToPlay() const { return false; }
    virtual int GetCanStartCount() const { return 0; }
    virtual std::string GetBackgroundImageUrl() const { return ""; }
    virtual bool IsEnabled() const { return true; }

    static constexpr auto DETAILED_ITEM = "episode-detailed-item";

    Signal<> redrawWindowSignal;

protected:
    virtual BaseRenderableItem* CreateCategoryItem() = 0;
    virtual BaseRenderableItem* CreateDetailedItem() = 0;
};

// The player's own locations, on a map.
class MainLocationCategory : public BaseEpisodeCategoryModel {
public:
    explicit MainLocationCategory(IUserData* userData) : userData(userData) {}
    std::string GetViewType(const std::string& itemType) override;
    std::string GetName() const;
    std::string GetBackgroundImageUrl() const override;
    std::string GetTitleText() const;
    Sprite* GetIconSprite() const;
    int unlockedCount() const;
    void OnCategoryItemClick();

    std::vector<Ref<UserLocationModel>> locations;
    int targetLocationId = 0;          // to be shown when the map opens; 0: none
    bool afterLocationUnlock = false;  // it was opened just now
    bool ShowHelper = false;           // an arrow points at the tab when the window has opened next

protected:
    BaseRenderableItem* CreateCategoryItem() override;
    BaseRenderableItem* CreateDetailedItem() override;

private:
    IUserData* const userData;
};

class EpisodeAccessWindowModel : public WindowBaseModel {
public:
    using Categories = std::vector<Ref<BaseEpisodeCategoryModel>>;
    EpisodeAccessWindowModel(MainLocationCategory* mainCategory, Categories categories,
                             BaseEpisodeCategoryModel* targetCategory);
    BaseEpisodeCategoryModel* GetTargetCategory() const { return targetCategory; }
    BaseEpisodeCategoryModel* GetOpeningCategory() const;

    const Ref<MainLocationCategory> mainCategory;
    const Categories categories;

private:
    const Ref<BaseEpisodeCategoryModel> targetCategory;
};

// Opens the map window, for whoever wants to lead the player elsewhere.
class EpisodesAccessHandler : public Object {
public:
    explicit EpisodesAccessHandler(IUserData* userData);
    void InitCategories();                   // once the episodes are known
    void ShowEpisodesWindow(int episodeId);  // 0: any
    void ShowMapWindow(int locationId, bool afterLocationUnlock);
    void ShowMapHelperArrow(int locationId);  // the next press of the map button shows this location
    void ShowMainCategoryHelper() { mainLocationCategory->ShowHelper = true; }
    int UnlockedMainLocationsCount() const;

    const Ref<MainLocationCategory> mainLocationCategory;
    EpisodeAccessWindowModel::Categories categories;

private:
    void OnPanelButtonClick();
    void ShowWindow(BaseEpisodeCategoryModel* targetCategory);
    std::vector<Ref<UserLocationModel>> GetMainLocations() const;

    IUserData* const userData;
    int targetLocationId = 0;
};
