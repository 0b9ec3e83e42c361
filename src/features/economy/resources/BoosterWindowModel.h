#pragma once
#include "features/economy/resources/ResourceCategories.h"
#include "ui/windows/WindowBaseModel.h"

class FertilizableObjectModel;
class IUserData;
class ObjectModel;

// The player's boosters, by their kinds; opened for a crop or a tree, a fertiliser is used on that.
class BoosterWindowModel : public WindowBaseModel {
public:
    BoosterWindowModel(IUserData* userData, ObjectModel* target, std::vector<Ref<BoosterCategoryModel>> categories,
                       std::vector<int> resourceIds = {}, bool needResetTab = true);
    std::vector<Ref<GameResource>> GetResources(const BoosterCategoryModel* category) const;
    std::string GetTitleAliasForCategory(const std::string& categoryName) const {
        return "ui_booster_window_category_title_" + categoryName;
    }
    bool IsOfUse(GameResource* booster) const;  // else the player is told
    void OnUseBoosterHandler(GameResource* fertilizer);
    // none: all
    static Ref<BoosterWindowModel> Show(IUserData* userData, const std::vector<std::string>& boosterTypes = {},
                                        const std::vector<int>& resourceIds = {});

    const std::vector<Ref<BoosterCategoryModel>> categories;
    const std::vector<int> resourceIds;  // only these; none: all
    const bool needResetTab;

private:
    IUserData* userData;
    Ref<FertilizableObjectModel> fertilizerTarget;
};
