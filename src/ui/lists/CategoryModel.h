/*
 * Describes tabs apart from the views that draw them: a model holds the texts, icon and badge
 * counters, and a strategy picks the items. A subclass gives its name and strategy by overriding
 * GetCategoryName and GetStrategy, which AfterNew reads. Notifiers are added first; an update then
 * sums them and signals a change.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class CategoryButton;

// What carries a badge's count.
class INotificationCounter {
public:
    // The ids given to ShowNotificationOnlyFor are matched against this.
    virtual int instanceId() const = 0;
    virtual int GetNotificationCount() const = 0;
};

class ICategoryModel {
public:
    virtual const std::string& name() const = 0;
};

// Picks and orders the items of a tab.
template<class T>
class ICategoryStrategy {
public:
    using List = std::vector<Ref<T>>;
    virtual List GetItems(const List& data) const = 0;
    virtual List GetConcreteItems(const List& data, const std::vector<int>& ids) const = 0;
};

template<class T>
class CategoryStrategyBase : public Object, public ICategoryStrategy<T> {
public:
    using List = std::vector<Ref<T>>;
    explicit CategoryStrategyBase(std::string category) : category(std::move(category)) {}
    List GetItems(const List& data) const override { return data; }
    // The ids are ignored here; a subclass that wants a selection overrides this.
    List GetConcreteItems(const List& data, const std::vector<int>&) const override { return data; }
    virtual int SortByParams(const T&, const T&) const { return 0; }  // below 0: the first one comes first

    const std::string category;
};

// One tab: its texts, its icon, how its items are picked, and the counts that its badge sums up.
class CategoryModelBase : public Object, public ICategoryModel {
public:
    explicit CategoryModelBase(std::string name, std::optional<std::string> iconTextureName = {});

    const std::string& name() const override { return _name; }
    Object* strategy() const { return _strategy; }
    virtual std::string GetCategoryName() const { return ""; }
    // AfterNew calls this and keeps the result. Until then, and by default, strategy() is null.
    virtual Ref<Object> GetStrategy() { return nullptr; }
    virtual std::string GetIconTextureName() const { return iconTextureName; }
    virtual CategoryButton* GetButton();
    virtual std::string GetButtonName();
    std::string GetButtonHint();
    void SetNamePrefix(const std::string& value);
    // The stored count stays as it was until the next update. A notifier added twice counts twice.
    void SubscribeForNotifications(INotificationCounter* notifier) { notifiers.push_back(notifier); }
    virtual void UpdateCategoryNotificationsCount();
    virtual int GetFilteredNotificationCount() const;
    void ShowNotificationOnlyFor(std::vector<int> notifierIds) { _notifierIds = std::move(notifierIds); }
    virtual float GetButtonOffsetX() const { return 0; }
    static int CountNotifications(const std::vector<Ref<INotificationCounter>>& notifiers);

    Signal<> notificationCountChangeSignal;
    std::vector<Ref<INotificationCounter>> notifiers;
    int notificationCount = 0;

protected:
    void AfterNew() override;

private:
    std::string _name, iconTextureName, namePrefix = "ui_category_", hintPrefix = "ui_category_hint_", nameAlias,
                                        hintAlias;
    // Unset means no filter; set but empty lets no notifier through, and the filtered count is 0.
    std::optional<std::vector<int>> _notifierIds;
    Ref<Object> _strategy;
    // True if no icon was passed. One passed as an empty string stays empty.
    bool _iconIsName;
};
