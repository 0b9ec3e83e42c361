/*
 * Turns ids of wares, objects or resources into lists of wares and opens the build menu on them.
 * ShowWaresWindowAction keeps the ids until AfterNew, resolves them through the virtual GetWares,
 * and sorts the result into a social and a common list; the player's whereabouts pick the list
 * when it is executed. Its subclasses either work out other ids before the base is constructed or
 * override GetWares. ShowCategoryWares stands apart: it settles its tabs and wares in its
 * constructor.
 */
#include "features/hud/actions/WareActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/ResourceWareModel.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "ui/UserInterfaceModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"

static EntityWaresHandler* Handler(IUserData* userData) {
    return As<EntityWaresHandler>(userData->entityWaresHandler());
}

// The ids are only stored here. A virtual call from this constructor would reach the base GetWares
// and not a subclass's override, so resolving them waits for AfterNew.
ShowWaresWindowAction::ShowWaresWindowAction(IUserData* userData, std::vector<int> waresIds, bool ignoreLocation)
    : userData(userData), firstIds(std::move(waresIds)), ignoreLocation(ignoreLocation) {}

void ShowWaresWindowAction::SetWaresIds(const std::vector<int>& waresIds) {
    // An empty list of ids keeps the wares already set, whereas SetWares with an empty list clears
    // them.
    if (!waresIds.empty()) SetWares(GetWares(waresIds));
}
ShowWaresWindowAction::Wares ShowWaresWindowAction::GetWares(const std::vector<int>& waresIds) const {
    return Handler(userData)->GetConcreteEnabledWares(waresIds);
}

void ShowWaresWindowAction::SetWares(const Wares& wares) {
    socialWares.clear();
    commonWares.clear();
    // Wares that aren't offered are dropped, and each of the others lands in exactly one list.
    for (auto& ware : wares)
        if (ware->isOffered()) (ware->isSocial() ? socialWares : commonWares).push_back(ware);
}

const ShowWaresWindowAction::Wares& ShowWaresWindowAction::current() const {
    // Asked anew on every call, so the answer of canExecute can change as the player travels. With
    // three common wares and no social one, it is true at home and false on a visit.
    return userData->cursorModesController()->isVisiting() ? socialWares : commonWares;
}
bool ShowWaresWindowAction::canExecute() const { return !current().empty(); }

void ShowWaresWindowAction::Execute() {
    if (!canExecute()) return;
    IEntityWaresHandler* handler = userData->entityWaresHandler();
    if (userData->cursorModesController()->isVisiting())
        handler->ShowSocialWaresStaticCategories({}, socialWares, ignoreLocation);
    else handler->ShowWaresStaticCategories({}, commonWares, ignoreLocation);
}

void ShowWaresWindowAction::ShowNotAvailableWareNotification() const {
    userData->uiModel()->ShowErrorNotification(Translator::Translate("ui_notification_ware_not_available"));
}

// A free function, because it runs in the initializer list, before the action exists. Unknown
// objects and those of an inactive location are skipped.
static std::vector<int> WaresOf(const std::vector<int>& objectIds, IUserData* userData) {
    std::vector<int> ids;
    const int level = userData->resourcesHandler()->GetLevel();
    for (int objectId : objectIds) {
        AbstractObjectData* object = Library::Instance().GetObjectData(objectId);
        if (!object || !userData->locationHandler()->IsActiveLocation(object->locationId)) continue;
        for (auto& ware : object->GetWares())
            if (LevelLimitData* limit = ware->GetLevelLimitData(level, false); limit && limit->level <= level)
                ids.push_back(ware->id);
    }
    return ids;
}
ShowObjectWaresWindowAction::ShowObjectWaresWindowAction(IUserData* userData, const std::vector<int>& objectIds)
    : ShowWaresWindowAction(userData, WaresOf(objectIds, userData)) {}

static std::vector<int> PacksOf(const GameResource* resource, bool ignoreAccessLevel, IUserData* userData) {
    std::vector<int> ids;
    for (auto& ware : Handler(userData)->GetWaresForResource(resource->instanceId(), ignoreAccessLevel))
        ids.push_back(ware->libraryId());
    return ids;
}
ShowResourceWaresWindowAction::ShowResourceWaresWindowAction(IUserData* userData, const GameResource* resource,
                                                             bool ignoreAccessLevel)
    : ShowWaresWindowAction(userData, PacksOf(resource, ignoreAccessLevel, userData)) {}

ShowWaresWindowAction::Wares ShowStoredResourceWaresWindowAction::GetWares(const std::vector<int>& waresIds) const {
    return Handler(userData)->GetConcreteStoredResourceWares(waresIds);
}

// With category names, the tabs come first and supply the wares; without them, the wares come
// first and supply the tabs. With neither names nor ids both lists stay empty, and canExecute is
// false.
ShowCategoryWares::ShowCategoryWares(IUserData* userData, const std::vector<std::string>& categoryNames,
                                     const std::vector<int>& wareIds, bool ignoreLocation)
    : _userData(userData), _ignoreLocation(ignoreLocation) {
    EntityWaresHandler* handler = Handler(userData);
    if (categoryNames.empty()) {
        if (wareIds.empty()) return;
        std::vector<std::string> names;
        for (auto& ware : handler->GetConcreteEnabledWares(wareIds)) {
            if (!ware->isOffered() || !ware->isEnabledToBuild()) continue;
            wares.push_back(ware);
            // Collects each category once, in order of first appearance, leaving out the two
            // general ones. Wares in ALL and A, then in A and B, give the tabs A and B.
            for (const std::string& name : ware->categories())
                if (name != WareCategory::ALL && name != WareCategory::SOCIAL &&
                    std::ranges::find(names, name) == names.end())
                    names.push_back(name);
        }
        SetCategories(names);
        return;
    }
    SetCategories(categoryNames);
    // The exchange empties the member while the loop walks the old list, so that only tabs with
    // wares are put back.
    for (auto& category : std::exchange(categories, {})) {
        const auto found = handler->GetWaresByCategory(*category->wareStrategy(), ignoreLocation);
        if (found.empty()) continue;
        categories.push_back(category);
        wares.insert(wares.end(), found.begin(), found.end());
    }
    // Here the ids narrow down what the tabs supplied and add nothing: wares 1, 2 and 3 with ids 2
    // and 9 leave just 2.
    if (!wareIds.empty())
        std::erase_if(wares,
                      [&](auto& ware) { return std::ranges::find(wareIds, ware->libraryId()) == wareIds.end(); });
}

void ShowCategoryWares::SetCategories(const std::vector<std::string>& names) {
    categories = Library::Instance().GetBuildMenuCategoriesByNames(names);
    const auto social = Library::Instance().GetSocialBuildMenuCategoriesByNames(names);
    // Social only if no common category bears one of the names; a mixture counts as common, with
    // the social tabs placed last.
    _isSocial = categories.empty() && !social.empty();
    categories.insert(categories.end(), social.begin(), social.end());
}

void ShowCategoryWares::Execute() {
    if (!canExecute()) return;
    // Tested before the single ware, so a lone social ware still opens the social window, while a
    // lone common one leads straight to its own panel.
    if (_isSocial)
        return _userData->entityWaresHandler()->ShowSocialWaresWindow(categories, {}, wares, _ignoreLocation);
    if (wares.size() == 1) return wares.front()->NavigateToWarePanel();
    _userData->entityWaresHandler()->ShowWaresPanel(categories, {}, wares, _ignoreLocation);
}
