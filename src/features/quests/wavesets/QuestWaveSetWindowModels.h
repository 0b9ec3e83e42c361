/*
 * Declares the models of the wave set window, of its two tabs and of the reminder about premium
 * rewards. The tabs share the window's set through a plain pointer back to the window, which owns
 * them, so they mustn't be used after it is gone. When the set changes, the window's model tells
 * each tab to signal its notification count, and listeners then ask the tab for the number.
 */
#pragma once
#include "features/shop/PaidRewardsWindow.h"
#include "foundation/IRenderableItem.h"
#include "ui/lists/CategoryModel.h"

class IUserData;
class QuestWaveSetHandler;
class QuestWaveSetModel;
class QuestWaveSetQuestModel;
class QuestWaveSetWindowModel;

// A tab of the window. Its view is made once.
class QuestWaveSetCategoryModelBase : public CategoryModelBase, public IRenderableItem {
public:
    QuestWaveSetCategoryModelBase(std::string name, std::string viewType, QuestWaveSetWindowModel* window);

    QuestWaveSetModel* GetActiveQuestWaveSet() const;
    int GetFilteredNotificationCount() const override { return GetNotificationsCount(); }
    // The signal carries no number, so whoever hears it has to ask for the count again.
    void UpdateNotificationsNumber() { notificationCountChangeSignal.Invoke(); }
    BaseRenderableItem* Render(const std::string& itemType) override;
    // Gives no view back, so an existing one isn't refitted through this call; Render is the way
    // to get the tab's view.
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem*) override { return nullptr; }
    std::string GetViewType(const std::string&) override { return viewType; }

    QuestWaveSetWindowModel* const window;

protected:
    // The tasks tab doesn't override this, so its count stays 0.
    virtual int GetNotificationsCount() const { return 0; }

private:
    const std::string viewType;
    // Weak, as the scene owns the view; the model only remembers it for the next Render.
    Weak<BaseRenderableItem> _renderableItem;
};

class QuestWaveSetTasksCategoryModel : public QuestWaveSetCategoryModelBase {
public:
    explicit QuestWaveSetTasksCategoryModel(QuestWaveSetWindowModel* window);
    std::vector<Ref<QuestWaveSetQuestModel>> GetAvailableTasks() const;  // done, open, then those that have paid
    std::string GetFinalRewardIconUrl() const;
};

class QuestWaveSetRewardsCategoryModel : public QuestWaveSetCategoryModelBase {
public:
    explicit QuestWaveSetRewardsCategoryModel(QuestWaveSetWindowModel* window);
    // The window fires it during the first visit, and only while the rewards tab is the one on
    // show.
    Signal<> StartHighlightPremiumAnimationSignal;

protected:
    int GetNotificationsCount() const override;
};

class QuestWaveSetWindowModel : public WindowBaseModel {
public:
    QuestWaveSetWindowModel(QuestWaveSetHandler* handler, IUserData* userData);
    // Defined in the .cpp, because the set's class is only declared here and releasing the
    // reference needs the whole type.
    ~QuestWaveSetWindowModel() override;

    std::string headerText() const override;
    bool IsWindowOpenedPreviously() const;  // on this device
    void SetWindowOpenedPreviously();
    // Builds a new list on each call, but from the same two tab objects. Their order here is the
    // order in which the loader receives them.
    std::vector<Ref<QuestWaveSetCategoryModelBase>> GetCategories() const { return {tasks.get(), rewards.get()}; }
    void UpdateCategoriesNotifications();

    QuestWaveSetHandler* const handler;
    IUserData* const userData;
    const Ref<QuestWaveSetTasksCategoryModel> tasks;
    const Ref<QuestWaveSetRewardsCategoryModel> rewards;
    bool startsWithTasks = false;
    Ref<QuestWaveSetModel> set;  // stays while the window of a set that has ended closes

private:
    // The set isn't part of the key, so a player who opened the window for one set doesn't count
    // as a first visitor for the next.
    std::string WindowOpenedPrefsKey() const { return type + "_opened"; }
};

// The premium rewards that the player has earned, and can't take without the pass.
class QuestWaveSetRewardReminderWindowModel : public PaidRewardsWindowModel {
public:
    QuestWaveSetRewardReminderWindowModel(QuestWaveSetHandler* handler, IUserData* userData);
    ~QuestWaveSetRewardReminderWindowModel() override;

    std::string Description() const override;
    std::string BackgroundUrl() const override;
    BaseTimer* Timer() const override;
    ProductModel* Product() const override;
    std::vector<Ref<IRenderableEnhancedModel>> GetAvailableRewards() const override;
    const char* RewardItemType() const override { return "quest-wave-set-reminder-reward"; }

private:
    void OnPremiumPassBought();

    QuestWaveSetHandler* const handler;
    IUserData* const _userData;
    // Fixed when the model is made, so the timer, the product and the rewards come from one set
    // even if another becomes active.
    const Ref<QuestWaveSetModel> set;
};
