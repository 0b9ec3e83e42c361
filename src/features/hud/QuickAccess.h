/*
 * Describes what the player's map objects have to offer as a tree of pages, items and cards. A
 * card answers for one object, or stands for a blank place or a promise of more; an item holds the
 * cards of one kind, and a page is a list of items. The window reads the tree through Pages() and
 * draws it, and a click goes back down to ShowTargetWindow of the card. Changes travel by signals:
 * a card asks to be removed, an item reports that its cards have changed.
 */
#pragma once
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"
#include "ui/About.h"

class BaseTimer;
class LocationEntityModel;
class LocationsHandler;
class ObjectModel;
class QuickAccessWindowModel;
class UserInterfaceModel;

// An object of the map with a task of its own: an order board, a wish, a quest set.
class IQuickAccessTask {
public:
    virtual bool HasCompleteNotification() const = 0;  // there is something to take
    virtual bool isFinished() const { return false; }  // for good
    // Null means that the task reports no changes, so a caller has to test the result before it
    // subscribes.
    virtual Signal<>* UpdateNotificationSignal() { return nullptr; }
};

// One card; the base is a blank one, or the one that promises more.
class QuickAccessCardModel : public Object, public TemplatedItem, public ISubject {
public:
    enum Kind { Empty, ComingSoon, Task };
    // Task leaves both flags false and the other two kinds set one each, so the flags are never
    // true together.
    explicit QuickAccessCardModel(Kind kind) : IsComingSoon(kind == ComingSoon), IsEmpty(kind == Empty) {}
    virtual Signal<>* UpdateNotificationSignal() const { return nullptr; }
    virtual BaseTimer* Timer() const { return nullptr; }
    bool HasTimer() const { return Timer(); }
    virtual bool HasCompleteNotification() const { return false; }
    virtual bool HasExclamationNotification() const { return false; }
    virtual std::string IconUrl() const { return ""; }
    virtual std::string BackgroundUrl() const { return ""; }
    virtual std::string Name() const { return ""; }
    virtual std::string PlaceName() const { return ""; }
    virtual bool IsAlive() const { return true; }
    bool isOver() const override { return false; }
    virtual void ShowTargetWindow() {}
    // The argument is ignored, so all cards share one view. The text must equal the one in
    // TEMPLATE for QuickAccessCard.
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/QuickAccess/QuickAccessCard"; }

    Signal<> CloseSignal;
    Signal<QuickAccessCardModel*> RemoveCardSignal;
    const bool IsComingSoon, IsEmpty;
};

class QuickAccessObjectCardModel : public QuickAccessCardModel {
public:
    explicit QuickAccessObjectCardModel(ObjectModel* objectModel);
    Signal<>* UpdateNotificationSignal() const override;
    BaseTimer* Timer() const override;
    bool HasCompleteNotification() const override;
    std::string IconUrl() const override;
    std::string BackgroundUrl() const override;
    std::string Name() const override;
    std::string PlaceName() const override;
    bool IsAlive() const override;
    bool isOver() const override;
    void ShowTargetWindow() override;  // or first the way to its location

private:
    // The card only announces its end; taking it out of a list is left to whoever hears the
    // signal.
    void OnTimeUp() { RemoveCardSignal.Invoke(this); }
    const Ref<ObjectModel> _objectModel;
};

// The cards of one kind of object.
class QuickAccessItemModel : public Object {
public:
    using CardList = std::vector<Ref<QuickAccessCardModel>>;
    explicit QuickAccessItemModel(const std::string& nameAlias);
    bool HasCompleteNotification() const;
    bool HasExclamationNotification() const;
    void AddCard(QuickAccessCardModel* card);
    void AddCards(const CardList& cards);
    void RemoveCard(QuickAccessCardModel* card);
    void RemoveEmptyCards();
    void SurroundSingleCard();  // one card stands in the middle of three

    // The row in the window reads Cards again when it hears this, so Cards must be changed before
    // the signal is raised.
    Signal<> OnCardRemovedSignal;
    std::string Name;
    CardList Cards;
};

// Which of the player's objects want attention.
class QuickAccessHandler : public Object {
public:
    using Page = std::vector<Ref<QuickAccessItemModel>>;
    // The window builds four rows for a page; an item beyond the fourth would not be drawn.
    static constexpr int CategoriesOnPageCount = 4;
    static const std::vector<std::string> _objectTypes;

    QuickAccessHandler(LocationsHandler* locationsHandler, UserInterfaceModel* uiModel);
    void Init();
    // A reference into the handler's own list: whoever wants to change a page for display has to
    // copy it first.
    const std::vector<Page>& Pages() const { return _pages; }
    int PageCount() const { return static_cast<int>(_pages.size()); }
    bool HasActiveCategories() const { return !_pages.empty(); }
    bool HasCompleteNotification() const;
    bool HasExclamationNotification() const;
    void ShowQuickAccessWindow();
    void CloseQuickAccessWindow();
    // The signal carries no state, so a listener has to ask the two Has...Notification methods for
    // the new one.
    void UpdateNotification() { UpdateNotificationSignal.Invoke(); }

    Signal<> UpdateNotificationSignal;

private:
    void CreateCategories();
    void RemoveEndedCards();
    void UpdatePages();
    void OnObjectRemoved(LocationEntityModel* entity);
    void OnPlacedObjectUpdated(ObjectModel* object);
    void WatchConstruction(ObjectModel* object);
    void AddObject(ObjectModel* object);
    Ref<QuickAccessCardModel> CreateCard(ObjectModel* object);

    LocationsHandler* const _locationsHandler;
    UserInterfaceModel* const _uiModel;
    Dictionary<std::string, Ref<QuickAccessItemModel>> _categories;  // by type
    std::vector<Page> _pages;
    Ref<QuickAccessItemModel> _comingSoonItem;
    Ref<QuickAccessWindowModel> _quickAccessWindowModel;
};
