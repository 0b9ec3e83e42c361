/*
 * Declares the pass window's tabs in pairs of model and view. SeasonModel creates the tab models
 * and finds them by name, and each model knows the template for its view. The view reports back
 * through signals, while the tab model decides whether it is enabled. Tabs of tasks and rewards
 * differ from the base mainly in name and template, while the perks tab also searches for its
 * contents.
 */
#pragma once
#include "features/seasons/SeasonModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryModel.h"
#include "ui/scrollers/Scroller.h"

// The view of a tab of the pass window.
class SeasonCategoryBaseItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Overriders should still call this or set season themselves. The using above keeps the
    // inherited Init overloads visible, which this one would otherwise hide.
    virtual void Init(SeasonModel* value) { season = value; }

    Signal<int, Vec2> animateRewardSignal;  // so many points fly to their bar, from there
    Signal<const std::string&> ChangeCategorySignal;

protected:
    Ref<SeasonModel> season;

private:
    VIEW(SeasonCategoryBaseItem)
};

// A tab of the pass window.
class SeasonCategoryModelBase : public CategoryModelBase {
public:
    SeasonCategoryModelBase(SeasonModel* season, const char* name, const char* view)
        : CategoryModelBase(name), season(season), view(view) {}

    virtual bool enabled() const { return season->enableEntities(); }
    SeasonCategoryBaseItem* CreateRenderableItem(SceneObject* parent) const;

protected:
    // A plain pointer, since the season holds its tabs: a Ref back would make a cycle. A tab must
    // therefore not be used after its season is gone.
    SeasonModel* const season;

private:
    // Only the pointer is stored, so the text must outlive the tab; string literals do.
    const char* const view;  // among the season's templates
};

class SeasonTaskCategoryModel : public SeasonCategoryModelBase {
public:
    explicit SeasonTaskCategoryModel(SeasonModel* season)
        : SeasonCategoryModelBase(season, SeasonCategoryName::TASK, "Task/SeasonTaskCategoryItem") {}
};

class SeasonRewardCategoryModel : public SeasonCategoryModelBase {
public:
    explicit SeasonRewardCategoryModel(SeasonModel* season)
        : SeasonCategoryModelBase(season, SeasonCategoryName::REWARD, "Reward/SeasonRewardCategoryItem") {}
    void UpdateCategoryNotificationsCount() override;
};

class SeasonPerksCategoryModel : public SeasonCategoryModelBase {
public:
    explicit SeasonPerksCategoryModel(SeasonModel* season)
        : SeasonCategoryModelBase(season, SeasonCategoryName::PERKS, "Perks/SeasonPerksCategoryItem") {}
    // Searches the resources on each call, so the answer follows the perks as they come and go.
    // The cheaper season check runs first and spares the search when it fails.
    bool enabled() const override { return SeasonCategoryModelBase::enabled() && !GetPerks().empty(); }
    Ref<Object> GetStrategy() override;
    std::vector<Ref<PerkGameResource>> GetPerks() const;
};

// A perk as the season's lists show it.
class SeasonPerkEntry : public Object, public IRenderableEnhancedModel {
public:
    explicit SeasonPerkEntry(PerkGameResource* perk);
    ~SeasonPerkEntry() override;
    // Makes new entries on each call, so entries can't be compared by address between two calls.
    static RenderableScrollerDelegate::Data AllOf(const SeasonModel* season);
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const Ref<PerkGameResource> perk;
};
