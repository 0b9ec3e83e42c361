/*
 * Keeps a list of the player's task objects, grouped into categories by type and laid out in pages
 * for the quick access window. Init builds a card for each constructed object, and watches the
 * unfinished ones until they can have a card too. Later placements and removals change the
 * categories, and UpdatePages rebuilds the pages from them. Cards whose object has ended may
 * linger until RemoveEndedCards runs, at the latest when the window is next shown. A card alone in
 * its category gets an empty one on either side, and these fillers must go before real cards are
 * added or counted.
 */
#include "features/hud/QuickAccess.h"
#include "app/base/IUserData.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "features/hud/QuickAccessWindow.h"
#include "features/hud/panels/PanelModelController.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/IEntityAction.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectsHandler.h"

// Each entry serves three times: as the type looked up among the placed objects, as the key in
// _categories and as the alias from which the category's name is translated.
const std::vector<std::string> QuickAccessHandler::_objectTypes{"orderboard",     "merge_game_object", "object_wish",
                                                                "quest_unlocker", "order_set",         "quest_set"};

// A card

QuickAccessObjectCardModel::QuickAccessObjectCardModel(ObjectModel* objectModel)
    : QuickAccessCardModel(Task), _objectModel(objectModel) {
    if (BaseTimer* timer = Timer()) timer->triggerSignal.Add(this, &QuickAccessObjectCardModel::OnTimeUp);
}
Signal<>* QuickAccessObjectCardModel::UpdateNotificationSignal() const {
    auto* task = As<IQuickAccessTask>(_objectModel);
    Signal<>* own = task ? task->UpdateNotificationSignal() : nullptr;
    // Objects that are no quick access task, or that offer no signal of their own, fall back to
    // their state changes, so the result is never null.
    return own ? own : &_objectModel->changeStateSignal;
}
BaseTimer* QuickAccessObjectCardModel::Timer() const {
    return _objectModel->IsTimeLimited() ? _objectModel->GetEventTimer() : nullptr;
}
bool QuickAccessObjectCardModel::HasCompleteNotification() const {
    auto* task = As<IQuickAccessTask>(_objectModel);
    return task && task->HasCompleteNotification();
}
std::string QuickAccessObjectCardModel::IconUrl() const { return _objectModel->iconUrl(); }
std::string QuickAccessObjectCardModel::BackgroundUrl() const { return _objectModel->GetObjectLocationImageUrl(); }
std::string QuickAccessObjectCardModel::Name() const { return _objectModel->GetName(); }
std::string QuickAccessObjectCardModel::PlaceName() const {
    auto* location = Library::Instance().GetLocationData(_objectModel->locationId());
    return location ? location->name : "";
}
bool QuickAccessObjectCardModel::IsAlive() const {
    auto* task = As<IQuickAccessTask>(_objectModel);
    // An object that is no quick access task cannot be finished; for it only the first two tests
    // count.
    return !isOver() && _objectModel->isAlive() && !(task && task->isFinished());
}
bool QuickAccessObjectCardModel::isOver() const { return _objectModel->isOver(); }

void QuickAccessObjectCardModel::ShowTargetWindow() {
    // The lambda holds the object and not the card, because the popup's action receives it and may
    // run it after the card has gone.
    auto show = [object = _objectModel] {
        if (auto action = object->GetMainAction()) action->Execute();
        else object->ShowObjectOnMap();
    };
    if (!_objectModel->isOnActiveLocation()) return _objectModel->GetShowLocationPopupAction(show)->Execute();
    // The window is asked to close before the object's action runs. On the other path, for an
    // object elsewhere, CloseSignal is not sent from here.
    CloseSignal.Invoke();
    show();
}

// A category

QuickAccessItemModel::QuickAccessItemModel(const std::string& nameAlias) : Name(Translator::Translate(nameAlias)) {}
bool QuickAccessItemModel::HasCompleteNotification() const {
    // Cards that have ended can still be in the list, so they are passed over here.
    return std::ranges::any_of(Cards, [](auto& card) { return card->IsAlive() && card->HasCompleteNotification(); });
}
bool QuickAccessItemModel::HasExclamationNotification() const {
    return std::ranges::any_of(Cards, [](auto& card) { return card->HasExclamationNotification(); });
}
void QuickAccessItemModel::RemoveEmptyCards() {
    std::erase_if(Cards, [](auto& card) { return card->IsEmpty; });
}

void QuickAccessItemModel::SurroundSingleCard() {
    // [A] becomes [empty, A, empty], which leaves A in the middle. The list then has three
    // entries, so a second call changes nothing; no cards or several are left as they are.
    if (Cards.size() != 1) return;
    Cards.insert(Cards.begin(), New<QuickAccessCardModel>(QuickAccessCardModel::Empty));
    Cards.push_back(New<QuickAccessCardModel>(QuickAccessCardModel::Empty));
}

// Those with the least time come first, those without a time last.
void QuickAccessItemModel::AddCard(QuickAccessCardModel* card) {
    // Takes out the fillers left by SurroundSingleCard, so that [empty, A, empty] is [A] before
    // the new card finds its place. It must precede Cards.end(), since erasing invalidates
    // iterators.
    RemoveEmptyCards();
    auto place = Cards.end();
    // A card with 30 seconds left added to [10, 50, no timer] stops at 50 and gives [10, 30, 50,
    // no timer]. At equal times the new card goes first. Without a timer it stays at the end.
    if (card->HasTimer())
        place = std::ranges::find_if(Cards, [&](auto& other) {
            return !other->HasTimer() || other->Timer()->secondsLeft >= card->Timer()->secondsLeft;
        });
    Cards.insert(place, card);
    card->RemoveCardSignal.Add(this, &QuickAccessItemModel::RemoveCard);
}

// Appends in the order given, unlike AddCard, so the caller sorts the cards beforehand.
void QuickAccessItemModel::AddCards(const CardList& cards) {
    for (auto& card : cards) {
        card->RemoveCardSignal.Add(this, &QuickAccessItemModel::RemoveCard);
        Cards.push_back(card);
    }
}

void QuickAccessItemModel::RemoveCard(QuickAccessCardModel* card) {
    std::erase_if(Cards, [card](auto& one) { return one == card; });
    OnCardRemovedSignal.Invoke();
}

// The handler

QuickAccessHandler::QuickAccessHandler(LocationsHandler* locationsHandler, UserInterfaceModel* uiModel)
    : _locationsHandler(locationsHandler), _uiModel(uiModel) {
    // Placements reported before Init are ignored, because _categories is still empty and no type
    // is found in it.
    locationsHandler->UpdatePlacedObjectSignal.Add(this, &QuickAccessHandler::OnPlacedObjectUpdated);
    uiModel->panelModel->leftPanelModel->InitQuickAccess(this);
}

void QuickAccessHandler::Init() {
    _locationsHandler->GetLocationModel()->objectsHandler->objectRemovedSignal.Add(
        this, &QuickAccessHandler::OnObjectRemoved);
    CreateCategories();
    UpdatePages();
    UpdateNotificationSignal.Invoke();
}

Ref<QuickAccessCardModel> QuickAccessHandler::CreateCard(ObjectModel* object) {
    auto card = New<QuickAccessObjectCardModel>(object);
    card->CloseSignal.Add(this, &QuickAccessHandler::CloseQuickAccessWindow);
    if (Signal<>* update = card->UpdateNotificationSignal()) update->Add(this, &QuickAccessHandler::UpdateNotification);
    return card;
}

static void SortByTime(QuickAccessItemModel::CardList& cards) {
    // False sorts before true, so cards with a timer move ahead of those without. The sort is
    // stable and keeps the order that each group already had.
    std::ranges::stable_sort(cards, {}, [](auto& card) { return !card->HasTimer(); });
}

void QuickAccessHandler::CreateCategories() {
    for (const std::string& type : _objectTypes) {
        auto category = New<QuickAccessItemModel>(type);
        // The category is stored even when it gets no cards, because AddObject expects to find one
        // for every listed type.
        _categories[type] = category;
        QuickAccessItemModel::CardList cards;
        for (auto& object : _locationsHandler->GetObjectsByType(type, false, false)) {
            if (object->isConstructed()) cards.push_back(CreateCard(object));
            else WatchConstruction(object);
        }
        SortByTime(cards);
        category->AddCards(cards);
        category->SurroundSingleCard();
    }
}

void QuickAccessHandler::UpdatePages() {
    _pages.clear();
    for (auto& [type, category] : _categories) {
        if (category->Cards.empty()) continue;
        // The emptiness test must come first, since back() on an empty vector is undefined. A new
        // page starts when the last one is full.
        if (_pages.empty() || _pages.back().size() == CategoriesOnPageCount) _pages.emplace_back();
        _pages.back().push_back(category);
    }
    if (!_comingSoonItem) {
        _comingSoonItem = New<QuickAccessItemModel>("coming_soon_descr");
        _comingSoonItem->Cards = {New<QuickAccessCardModel>(QuickAccessCardModel::ComingSoon)};
        _comingSoonItem->SurroundSingleCard();
    }
    // Every page ends up with one row more than its limit, so at least one is the shared
    // coming-soon row. If the limit were 3, four categories would make pages of 3 and 1, filled up
    // with one and three such rows. Without categories there are no pages at all, which callers
    // use as the test for nothing to show.
    for (Page& page : _pages) page.resize(CategoriesOnPageCount + 1, _comingSoonItem);
}

void QuickAccessHandler::OnPlacedObjectUpdated(ObjectModel* object) {
    if (!_categories.contains(object->type())) return;
    if (object->isConstructed()) AddObject(object);
    else WatchConstruction(object);
}

void QuickAccessHandler::WatchConstruction(ObjectModel* object) {
    // The binding exists only once Add has returned, after the lambda is made. The lambda
    // therefore shares a slot that is filled afterwards, and uses it to end its own subscription.
    auto listener = std::make_shared<SignalBinding*>();
    *listener = object->changeStateSignal.Add(this, [this, object, listener] {
        // Other state changes on the way are let through, and the watch goes on.
        if (!object->isConstructed()) return;
        object->changeStateSignal.Remove(*listener);
        AddObject(object);
    });
}

void QuickAccessHandler::AddObject(ObjectModel* object) {
    // The result of Find is used unchecked, so the type must be a listed one.
    // OnPlacedObjectUpdated tests for that, and CreateCategories only looks up listed types.
    QuickAccessItemModel* category = *_categories.Find(object->type());
    category->AddCard(CreateCard(object));
    // Restores the fillers that AddCard took out, if the new card is the only one.
    category->SurroundSingleCard();
    UpdatePages();
    UpdateNotificationSignal.Invoke();
}

bool QuickAccessHandler::HasCompleteNotification() const {
    return std::ranges::any_of(_categories, [](auto& entry) { return entry.second->HasCompleteNotification(); });
}
bool QuickAccessHandler::HasExclamationNotification() const {
    return std::ranges::any_of(_categories, [](auto& entry) { return entry.second->HasExclamationNotification(); });
}

// A kind whose last object has gone has no row any more.
void QuickAccessHandler::RemoveEndedCards() {
    for (auto& [type, category] : _categories) {
        std::erase_if(category->Cards, [](auto& card) { return !card->IsAlive(); });
        // The fillers go before the count is taken: if B has ended in [A, B], A is left alone and
        // SurroundSingleCard gives [empty, A, empty].
        category->RemoveEmptyCards();
        SortByTime(category->Cards);
        category->SurroundSingleCard();
    }
    UpdatePages();
}

void QuickAccessHandler::OnObjectRemoved(LocationEntityModel* entity) {
    auto* object = As<ObjectModel>(entity);
    // The cards are cleaned up here only while the window is open; otherwise ShowQuickAccessWindow
    // does it at the next opening. The notification is updated in either case, even for entities
    // that have no card.
    if (object && _categories.contains(object->type()) && _quickAccessWindowModel &&
        _quickAccessWindowModel->isOpenWindow) {
        RemoveEndedCards();
        if (_pages.empty()) CloseQuickAccessWindow();
        else _quickAccessWindowModel->updateViewSignal.Invoke();
    }
    UpdateNotification();
}

void QuickAccessHandler::ShowQuickAccessWindow() {
    RemoveEndedCards();
    // With nothing left to list no window opens, but listeners are told, since the cleanup may
    // have changed what they show.
    if (_pages.empty()) return UpdateNotificationSignal.Invoke();
    // Made at the first opening and used again afterwards, so the close and the removal code must
    // allow for a null model before that.
    if (!_quickAccessWindowModel) _quickAccessWindowModel = New<QuickAccessWindowModel>(this);
    _uiModel->ShowWindow(_quickAccessWindowModel);
}

void QuickAccessHandler::CloseQuickAccessWindow() {
    if (_quickAccessWindowModel) _quickAccessWindowModel->CloseWindow();
}
