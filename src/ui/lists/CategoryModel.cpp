/*
 * Builds a tab's text keys and icon name from its name, and sums the counts for its badge.
 * AfterNew settles the keys, and the text getters translate them at each call.
 * UpdateCategoryNotificationsCount refreshes a stored sum, which the filtered getter hands out
 * while no filter is set.
 */
#include "ui/lists/CategoryModel.h"
#include "app/base/Translator.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/CategoryButton.h"

CategoryModelBase::CategoryModelBase(std::string name, std::optional<std::string> iconTextureName)
    : _name(std::move(name)), iconTextureName(iconTextureName.value_or("")), _iconIsName(!iconTextureName) {}

// The constructor can't do this, as GetCategoryName and GetStrategy would not reach a subclass's
// version there. The name is settled first because the icon and both keys come from it: "food"
// gives "ui_category_food".
void CategoryModelBase::AfterNew() {
    if (_name.empty()) _name = GetCategoryName();
    if (_iconIsName) iconTextureName = _name;
    nameAlias = namePrefix + _name;
    hintAlias = hintPrefix + _name;
    _strategy = GetStrategy();
}

CategoryButton* CategoryModelBase::GetButton() {
    auto* button = PrefabUtil::GetPrefabInstance<CategoryButton>("Prefabs/Buttons/CategoryButton");
    button->Init(this);
    return button;
}

std::string CategoryModelBase::GetButtonName() { return Translate(nameAlias); }
std::string CategoryModelBase::GetButtonHint() { return Translate(hintAlias); }

void CategoryModelBase::SetNamePrefix(const std::string& value) {
    namePrefix = value;
    // The hint's key keeps its own prefix.
    nameAlias = value + _name;
}

int CategoryModelBase::CountNotifications(const std::vector<Ref<INotificationCounter>>& notifiers) {
    int sum = 0;
    for (auto& notifier : notifiers)
        if (notifier) sum += notifier->GetNotificationCount();
    return sum;
}

void CategoryModelBase::UpdateCategoryNotificationsCount() {
    // The old sum is kept for comparison, so listeners hear only of a real change.
    const int before = std::exchange(notificationCount, CountNotifications(notifiers));
    if (before != notificationCount) notificationCountChangeSignal.Invoke();
}

int CategoryModelBase::GetFilteredNotificationCount() const {
    // Unfiltered, this is the sum of the last update; filtered, the notifiers are asked anew.
    if (!_notifierIds) return notificationCount;
    int sum = 0;
    for (auto& notifier : notifiers)
        if (notifier && std::ranges::find(*_notifierIds, notifier->instanceId()) != _notifierIds->end())
            sum += notifier->GetNotificationCount();
    return sum;
}
