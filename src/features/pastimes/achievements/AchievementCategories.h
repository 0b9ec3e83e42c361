/*
 * Declares the tabs of the achievements window, the strategies that sort achievements into them
 * and the window's model. A tab is both a category with a button and a renderable item with a
 * view. PlayerProfileCategoryModel keeps track of these two, AchievementCategoryModel fills them
 * from the quests handler, and EventAchievementCategoryModel adds filters and a mark for new
 * entries. AchievementWindowModel owns the tabs and hands out those that are enabled.
 */
#pragma once
#include "foundation/IRenderableItem.h"
#include "ui/lists/CategoryModel.h"
#include "ui/windows/WindowBaseModel.h"

class AchievementModel;
class QuestsHandler;

// The tabs of the achievements window.

// Without a time limit.
class AchievementCategoryStrategy : public CategoryStrategyBase<AchievementModel> {
public:
    AchievementCategoryStrategy() : CategoryStrategyBase("") {}
    List GetItems(const List& data) const override;
    // The one point to override for another selection: GetItems calls it for each entry and keeps
    // the order of those that pass.
    virtual bool CheckParams(const AchievementModel* achievement) const;
};

// Of festivals, and of those stories that have begun.
class EventAchievementCategoryStrategy : public AchievementCategoryStrategy {
public:
    bool CheckParams(const AchievementModel* achievement) const override;
};

class PlayerProfileCategoryModel : public CategoryModelBase, public IRenderableItem {
public:
    explicit PlayerProfileCategoryModel(std::string name) : CategoryModelBase(std::move(name)) {}
    CategoryButton* GetButton() override;
    // the view below the tabs, kept as long as it lives
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    virtual bool enabled() const { return true; }
    virtual BaseRenderableItem* CreateRenderableItem() = 0;
    virtual void RefreshNotificationCount();
    virtual int GetNotificationsCount() { return 0; }

protected:
    // Weak, so the tab doesn't keep its button alive. It is null before GetButton and again after
    // the button is destroyed; check it before use.
    Weak<CategoryButton> button;

private:
    Weak<BaseRenderableItem> item;
};

class AchievementCategoryModel : public PlayerProfileCategoryModel {
public:
    using List = std::vector<Ref<AchievementModel>>;

    AchievementCategoryModel(QuestsHandler* handler, std::string name);
    ~AchievementCategoryModel() override;
    // Has to return an AchievementCategoryStrategy or a class derived from it, as GetAchievements
    // casts to that type.
    Ref<Object> GetStrategy() override { return New<AchievementCategoryStrategy>(); }
    List GetAchievements() const;
    bool enabled() const override { return !GetAchievements().empty(); }
    BaseRenderableItem* CreateRenderableItem() override;
    void RefreshNotificationCount() override;
    int GetNotificationsCount() override;
    virtual void OnItemDraw();
    // Does nothing here, so an ordinary tab shows the handler's order.
    virtual void SortAchievements(List&) const {}

    AchievementModel* GetActualAchievement();  // the one to open
    static AchievementModel* SelectActualAchievement(const List& list);
    static AchievementModel* GetAchievementWithReward(const List& list);

    // Remembered by GetActualAchievement between calls; null at first, and also when the tab was
    // empty at the last search.
    Ref<AchievementModel> previousShownAchievement;

protected:
    QuestsHandler* const handler;
};

class EventAchievementCategoryModel : public AchievementCategoryModel {
public:
    static constexpr auto ALL = "all", PARTICIPATED = "participated";

    using AchievementCategoryModel::AchievementCategoryModel;
    Ref<Object> GetStrategy() override { return New<EventAchievementCategoryStrategy>(); }
    BaseRenderableItem* CreateRenderableItem() override;
    void RefreshNotificationCount() override;
    int GetNotificationsCount() override;
    void SortAchievements(List& list) const override;  // the newest first
    // Only the exact text of ALL gives the whole list; PARTICIPATED and any other text give the
    // entries taken part in.
    List GetFilteredAchievements(const std::string& filter) const {
        return filter == ALL ? GetAchievements() : GetParticipatedAchievements();
    }
    List GetParticipatedAchievements() const;
    AchievementModel* GetActualAchievementByFilter(const std::string& filter) const {
        return SelectActualAchievement(GetFilteredAchievements(filter));
    }
    bool HasNewAchievements() const;

private:
    // Written by GetNotificationsCount and read by RefreshNotificationCount straight after it. It
    // leaves out the 1 that stands for new achievements, which is how the two badges are told
    // apart.
    int completedAchievementsCount = 0;
};

class AchievementWindowModel : public WindowBaseModel {
public:
    using Categories = std::vector<Ref<AchievementCategoryModel>>;
    explicit AchievementWindowModel(Categories categories)
        : WindowBaseModel("achievements"), categories(std::move(categories)) {}
    std::string headerText() const override;
    Categories GetCategories() const;
    std::string activeCategoryName;  // the tab to open on

private:
    const Categories categories;
};
