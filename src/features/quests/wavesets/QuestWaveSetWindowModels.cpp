/*
 * Supplies the data behind the wave set window and behind the reminder that offers the pass. The
 * window's model owns one model per tab, and each tab reaches the set through the window and makes
 * its own view on demand. The tasks tab puts the tasks in order, and the rewards tab reports
 * whether a milestone reward is waiting. The reminder holds on to the set that was active when it
 * was made, closes when that set is cleared, and gives way to the main window when the pass is
 * bought.
 */
#include "features/quests/wavesets/QuestWaveSetWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "features/quests/wavesets/QuestWaveSetReminderRewardItem.h"
#include "features/shop/ProductModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

// The id must be the one that the reminder's model hands to its base class, as it ties the model
// to this window.
WINDOW(PaidRewardsWindow, "quest_wave_set_rewards_reminder",
       "ObjectWindow/QuestWaveSet/QuestWaveSetRewardReminderWindow")

// Tabs

QuestWaveSetCategoryModelBase::QuestWaveSetCategoryModelBase(std::string name, std::string viewType,
                                                             QuestWaveSetWindowModel* window)
    : CategoryModelBase(std::move(name)), window(window), viewType(std::move(viewType)) {}

// Read from the window on each call and not stored, as the window gets its set only after the tabs
// are made. Until then there is nothing to return.
QuestWaveSetModel* QuestWaveSetCategoryModelBase::GetActiveQuestWaveSet() const { return window->set; }

BaseRenderableItem* QuestWaveSetCategoryModelBase::Render(const std::string&) {
    // The reference is weak: a view that still exists is returned again, and one that was
    // destroyed is made anew. viewType is also the last part of the prefab's path, so it must
    // match the name in the view's TEMPLATE.
    if (!_renderableItem)
        _renderableItem = PrefabUtil::CreateItem<BaseRenderableItem>(
            this, "Prefabs/Windows/ObjectWindow/QuestWaveSet/Categories/" + viewType);
    return _renderableItem;
}

QuestWaveSetTasksCategoryModel::QuestWaveSetTasksCategoryModel(QuestWaveSetWindowModel* window)
    : QuestWaveSetCategoryModelBase(QuestWaveSetHandler::CategoryTasks, "QuestWaveSetTasksCategoryItem", window) {}

std::vector<Ref<QuestWaveSetQuestModel>> QuestWaveSetTasksCategoryModel::GetAvailableTasks() const {
    const QuestWaveSetModel* set = GetActiveQuestWaveSet();
    auto tasks = set->GetWaveQuestsByIds(set->GetAvailableQuests());
    // Pairs compare by their first part, and false sorts before true. An open task gives (true,
    // false), an archived one (true, true) and a completed one (false, false), so open, archived,
    // completed becomes completed, open, archived. The sort is stable, so tasks of one kind keep
    // the order of the set.
    std::ranges::stable_sort(tasks, {}, [](auto& task) { return std::pair(!task->isCompleted(), task->isArchived()); });
    return tasks;
}

std::string QuestWaveSetTasksCategoryModel::GetFinalRewardIconUrl() const {
    auto& reward = GetActiveQuestWaveSet()->StaticData->FinalReward;
    // A set without a final reward, or a reward whose resource isn't in the library, gives an
    // empty URL.
    auto* resource = reward ? Library::Instance().GetResourceData(reward->resource_id) : nullptr;
    return resource ? resource->iconUrl : "";
}

QuestWaveSetRewardsCategoryModel::QuestWaveSetRewardsCategoryModel(QuestWaveSetWindowModel* window)
    : QuestWaveSetCategoryModelBase(QuestWaveSetHandler::CategoryRewards, "QuestWaveSetRewardsCategoryItem", window) {}

int QuestWaveSetRewardsCategoryModel::GetNotificationsCount() const {
    // Tells only whether there is something to take, so three waiting rewards count as 1 too.
    return GetActiveQuestWaveSet()->HasMilestoneReward ? 1 : 0;
}

// The window

QuestWaveSetWindowModel::QuestWaveSetWindowModel(QuestWaveSetHandler* handler, IUserData* userData)
    : WindowBaseModel("quest_wave_set"),
      handler(handler),
      userData(userData),
      tasks(New<QuestWaveSetTasksCategoryModel>(this)),
      rewards(New<QuestWaveSetRewardsCategoryModel>(this)) {}

QuestWaveSetWindowModel::~QuestWaveSetWindowModel() = default;

std::string QuestWaveSetWindowModel::headerText() const { return Translate(set->StaticData->Alias); }
bool QuestWaveSetWindowModel::IsWindowOpenedPreviously() const {
    // A key that was never stored doesn't read as 1, so the first visit gives false.
    return Preferences::GetInt(WindowOpenedPrefsKey()) == 1;
}

void QuestWaveSetWindowModel::SetWindowOpenedPreviously() {
    if (IsWindowOpenedPreviously()) return;
    Preferences::SetInt(WindowOpenedPrefsKey(), 1);
}

void QuestWaveSetWindowModel::UpdateCategoriesNotifications() {
    for (auto& category : GetCategories()) category->UpdateNotificationsNumber();
}

// The reminder

QuestWaveSetRewardReminderWindowModel::QuestWaveSetRewardReminderWindowModel(QuestWaveSetHandler* handler,
                                                                             IUserData* userData)
    : PaidRewardsWindowModel("quest_wave_set_rewards_reminder"),
      handler(handler),
      _userData(userData),
      set(handler->ActiveQuestWaveSet()) {
    _headerText = Translate("ui_quest_wave_set_rewards_reminder_title");
    handler->PassBoughtSignal.Add(this, &QuestWaveSetRewardReminderWindowModel::OnPremiumPassBought);
    set->OnClearSignal.Add(this, [this] {
        // The set can end while this model exists without its window being open, and then there is
        // nothing to close.
        if (isOpenWindow) CloseWindow();
    });
}

QuestWaveSetRewardReminderWindowModel::~QuestWaveSetRewardReminderWindowModel() = default;

std::string QuestWaveSetRewardReminderWindowModel::Description() const {
    return Translate("ui_quest_wave_set_rewards_reminder_description");
}
BaseTimer* QuestWaveSetRewardReminderWindowModel::Timer() const { return set->Timer(); }
ProductModel* QuestWaveSetRewardReminderWindowModel::Product() const { return set->PremiumPassProduct; }

std::string QuestWaveSetRewardReminderWindowModel::BackgroundUrl() const {
    auto* pass = Library::Instance().GetQuestWaveSetPremiumPassProductData(set->StaticData->PremiumPassResourceId);
    // An unknown pass product gives an empty URL.
    return pass ? pass->BackgroundUrl() : "";
}

std::vector<Ref<IRenderableEnhancedModel>> QuestWaveSetRewardReminderWindowModel::GetAvailableRewards() const {
    std::vector<Ref<IRenderableEnhancedModel>> rewards;
    for (auto& reward : set->GetAvailablePremiumRewards()) {
        const auto item = New<QuestWaveSetReminderRewardItemModel>(reward, _userData);
        // Rewards for which no resource was found are left out, so the list can be shorter than
        // the set's own.
        if (item->Resource) rewards.push_back(item);
    }
    return rewards;
}

void QuestWaveSetRewardReminderWindowModel::OnPremiumPassBought() {
    // The pass can also be bought in the main window. Without this check that purchase would open
    // the main window a second time. If the reminder is open, it closes before the main window is
    // shown.
    if (!isOpenWindow) return;
    CloseWindow();
    handler->ShowQuestWaveSetWindow();
}
