/*
 * Decides what each tab of the achievements window contains, what its badge shows and which
 * achievement it opens. GetAchievements is the common source: it has the tab's strategy filter the
 * handler's list and then sorts the result, afresh at each call. The badge number, the choice of
 * achievement and the question whether a tab is enabled all rest on it. A signal of the handler
 * leads to RefreshNotificationCount, which does nothing while the tab has no button. The event tab
 * changes the strategy, the order and the badge.
 */
#include "features/pastimes/achievements/AchievementCategories.h"
#include <numeric>
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/QuestsHandler.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/lists/BaseRenderableItem.h"

AchievementCategoryStrategy::List AchievementCategoryStrategy::GetItems(const List& data) const {
    List fitting;
    std::ranges::copy_if(data, std::back_inserter(fitting), [this](auto& one) { return CheckParams(one); });
    return fitting;
}
bool AchievementCategoryStrategy::CheckParams(const AchievementModel* achievement) const {
    // Null entries are dropped here and in the override below, which is why the later code can
    // call into the list's entries unchecked.
    return achievement && !achievement->isTimeLimited();
}
bool EventAchievementCategoryStrategy::CheckParams(const AchievementModel* achievement) const {
    // An eventId of 5 is enough by itself. With eventId 0 and episodeId 3, the achievement passes
    // only if it has an actual quest model.
    return achievement &&
           (achievement->eventId() > 0 || (achievement->episodeId() > 0 && achievement->GetActualQuestModel()));
}

// A tab

CategoryButton* PlayerProfileCategoryModel::GetButton() {
    // The reference is weak: a living button is reused, and after its destruction the next call
    // builds and sets up a new one.
    if (button) return button;
    button = CategoryModelBase::GetButton();
    button->RotateBackground(0);
    button->SetNotificationCirclePosition(NotificationPosition::TopLeft);
    // Must come after the assignment to button, since the refresh looks at that field and does
    // nothing when it is null.
    RefreshNotificationCount();
    return button;
}

BaseRenderableItem* PlayerProfileCategoryModel::Render(const std::string&) {
    if (!item) item = CreateRenderableItem();
    return item;
}
BaseRenderableItem* PlayerProfileCategoryModel::ReRender(const std::string&, BaseRenderableItem*) {
    throw std::logic_error("a tab's view shows no other tab");
}
std::string PlayerProfileCategoryModel::GetViewType(const std::string&) {
    throw std::logic_error("a tab's view stands in no list");
}
void PlayerProfileCategoryModel::RefreshNotificationCount() {
    if (button) button->SetNotificationNumber(GetNotificationsCount());
}

AchievementCategoryModel::AchievementCategoryModel(QuestsHandler* handler, std::string name)
    : PlayerProfileCategoryModel(std::move(name)), handler(handler) {
    // The method is virtual, so the call through this pointer reaches the event tab's override
    // too.
    handler->updateAchievementsNotificationSignal.Add(this, &AchievementCategoryModel::RefreshNotificationCount);
}
AchievementCategoryModel::~AchievementCategoryModel() = default;

AchievementCategoryModel::List AchievementCategoryModel::GetAchievements() const {
    List list;
    // The list is assigned only if the strategy returns normally. After a failure it stays empty,
    // so the tab has no badge number and counts as not enabled instead of breaking the window.
    try {
        list = As<AchievementCategoryStrategy>(strategy())->GetItems(handler->achievements);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("Get achievements error. ") + fault.what());
    }
    SortAchievements(list);
    return list;
}

BaseRenderableItem* AchievementCategoryModel::CreateRenderableItem() {
    return PrefabUtil::CreateItem<BaseRenderableItem>(static_cast<IRenderableItem*>(this),
                                                      "Prefabs/Items/Achievements/AchievementsCategoryItem");
}

void AchievementCategoryModel::RefreshNotificationCount() {
    if (!button) return;
    PlayerProfileCategoryModel::RefreshNotificationCount();
    // The number is set first, through the virtual GetNotificationsCount; the event tab's override
    // relies on that and may then replace this checkmark.
    button->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
}

int AchievementCategoryModel::GetNotificationsCount() {
    const List list = GetAchievements();
    // Counts completed quests, not achievements: three achievements with 2, 0 and 1 give a badge
    // of 3.
    return std::accumulate(list.begin(), list.end(), 0,
                           [](int sum, auto& one) { return sum + one->getCompletedQuestCount(); });
}

void AchievementCategoryModel::OnItemDraw() { handler->shown().showAchievementsSignal.Invoke(name()); }

AchievementModel* AchievementCategoryModel::GetActualAchievement() {
    // The last choice is kept while it still has a completed quest, so the view doesn't jump to
    // another achievement between two rewards. Once its count falls to 0, or if nothing was chosen
    // yet, the list is searched again.
    if (!previousShownAchievement || !previousShownAchievement->getCompletedQuestCount())
        previousShownAchievement = SelectActualAchievement(GetAchievements());
    return previousShownAchievement;
}
AchievementModel* AchievementCategoryModel::SelectActualAchievement(const List& list) {
    AchievementModel* rewarding = GetAchievementWithReward(list);
    // The condition is "rewarding or empty list". An achievement with a reward wins, an empty list
    // gives null, and otherwise the first in the tab's order is taken.
    return rewarding || list.empty() ? rewarding : list.front().get();
}
AchievementModel* AchievementCategoryModel::GetAchievementWithReward(const List& list) {
    auto found = std::ranges::find_if(list, [](auto& one) { return one->getCompletedQuestCount() > 0; });
    return found == list.end() ? nullptr : found->get();
}

// With a time limit

BaseRenderableItem* EventAchievementCategoryModel::CreateRenderableItem() {
    return PrefabUtil::CreateItem<BaseRenderableItem>(static_cast<IRenderableItem*>(this),
                                                      "Prefabs/Items/Achievements/EventAchievementsCategoryItem");
}

// Stores the completed count for RefreshNotificationCount. With none completed, the result is 1 if
// anything is new and 0 if not, because the bool turns into a number.
int EventAchievementCategoryModel::GetNotificationsCount() {
    completedAchievementsCount = AchievementCategoryModel::GetNotificationsCount();
    return completedAchievementsCount > 0 ? completedAchievementsCount : HasNewAchievements();
}
void EventAchievementCategoryModel::RefreshNotificationCount() {
    AchievementCategoryModel::RefreshNotificationCount();
    // The base call has just brought completedAchievementsCount up to date. At 0 the badge can
    // only stand for something new, so it gets the exclamation mark.
    if (button && !completedAchievementsCount)
        button->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconExclamationCircle);
}

void EventAchievementCategoryModel::SortAchievements(List& list) const {
    std::ranges::sort(list, std::greater(), [](auto& one) { return one->index(); });
}
EventAchievementCategoryModel::List EventAchievementCategoryModel::GetParticipatedAchievements() const {
    List list = GetAchievements();
    std::erase_if(list, [](auto& one) { return !one->IsParticipated(); });
    return list;
}
bool EventAchievementCategoryModel::HasNewAchievements() const {
    return std::ranges::any_of(GetAchievements(), [](auto& one) { return one->IsNewNotificationNeeded(); });
}

// The window

std::string AchievementWindowModel::headerText() const { return Translate("ui_category_achievement"); }
AchievementWindowModel::Categories AchievementWindowModel::GetCategories() const {
    Categories shown;
    // Asked at each call, so a tab comes or goes as its achievements do; the order of the tabs
    // stays.
    std::ranges::copy_if(categories, std::back_inserter(shown), [](auto& one) { return one->enabled(); });
    return shown;
}
