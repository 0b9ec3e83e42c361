/*
 * Builds the list of things the player can obtain, answers searches over it and opens the panels
 * that show it. Init turns library records into models, adds those made from stored resources and
 * loot boxes, and then wires the storage tabs to the build button's badge. The searches filter
 * copies of the one list, so it stays whole, while the models themselves are shared. The location
 * set by SetLocationId decides what GetWares(false) yields, and through it the tabs, the spend
 * search and the unlock list.
 */
#include "features/economy/wares/EntityWaresHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/ResourceWareModel.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "features/economy/wares/WarePanelModel.h"
#include "features/production/crops/CropWarePanelModel.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

EntityWaresHandler::EntityWaresHandler(IUserData* userData) : userData(userData) {
    if (auto* ui = userData->uiModel())
        ui->panelModel->RightBottomPanel->showBuildMenuSignal.Add(this, &EntityWaresHandler::OnShowBuildPanelRequest);
}

EntityWaresHandler::~EntityWaresHandler() {
    // the library outlives them
    for (auto& category : Library::Instance().GetStorageBuildMenuCategories()) category->notifiers.clear();
}

// Meant to run once for a handler: it appends without clearing, so a second run would list the
// wares twice. The notifications come last because they walk the finished list.
void EntityWaresHandler::Init() {
    for (auto& record : Library::Instance().wares) {
        auto model = record->CreateWareModel(userData);
        if (!model) continue;  // no feature serves its kind
        wares.push_back(model);
        wareById[record->id] = model;
        // Indexed after its creation: the ObjectWareModel constructor asks GetObjectWares whether
        // its object already has a ware, and must not find itself. The first of two wares for one
        // object finds none and does the counting, the second finds the first.
        if (auto* object = As<ObjectWareModel>(model)) objectWares[object->objectId()].push_back(object);
        if (auto* one = As<CharacterWareModel>(model)) characterWares[one->characterId()].push_back(one);
    }
    InitResourcesWares();
    AddResourceWaresNotifications();
}

// These models go into wares alone, not into wareById, so GetResourceWare and
// GetConcreteEnabledWares can't reach them by id; GetConcreteStoredResourceWares scans the list
// for them instead.
void EntityWaresHandler::InitResourcesWares() {
    for (auto& resource : userData->resourcesHandler()->GetResources())
        if (auto* stored = As<StoredObjectResource>(resource))
            wares.push_back(New<StoredResourceWareData>(stored)->CreateWareModel(userData));
        else if (auto* box = As<LootBoxResource>(resource))
            wares.push_back(New<LootBoxWareData>(box)->CreateWareModel(userData));
}

void EntityWaresHandler::AddResourceWaresNotifications() {
    userData->resourcesHandler()->changeResourcesSignal.Add(this,
                                                            &EntityWaresHandler::UpdateWaresCategoryNotifications);
    for (auto& category : Library::Instance().GetStorageBuildMenuCategories()) {
        category->notifiers.clear();  // of the game before a reload
        for (auto& ware : wares) {
            auto* stored = As<StorableWareModel>(ware);
            if (!stored || !stored->IsBelongToCategory(category->name())) continue;
            stored->OnClearNotificationsSignal.Add(this, &EntityWaresHandler::UpdateWaresCategoryNotifications);
            category->SubscribeForNotifications(stored);
        }
    }
}

// Recounts the badge at once; the offered lists need no refresh, as GetWares compares with the new
// id when next asked.
void EntityWaresHandler::SetLocationId(int value) {
    _locationId = value;
    UpdateWaresCategoryNotifications();
}

void EntityWaresHandler::UpdateWaresCategoryNotifications() {
    int sum = 0;
    for (auto& category : Library::Instance().GetStorageBuildMenuCategories()) {  // no other one counts any
        // The count has to be refreshed before it is read. Counts of 2, 0 and 3 give the button a
        // badge of 5.
        category->UpdateCategoryNotificationsCount();
        sum += category->notificationCount;
    }
    if (auto* ui = userData->uiModel()) ui->panelModel->RightBottomPanel->UpdateBuildButtonNotifications(sum);
}

void EntityWaresHandler::UpdateWaresByLevel(int level) {
    for (auto& ware : wares) ware->UpdateDataByLevel(level);
}

void EntityWaresHandler::UpdateResourceWares(const Dictionary<std::string, RawUserWareData>& data) {
    // The record's own id finds the ware, not the dictionary key. An id that is unknown or belongs
    // to another kind of ware is logged and passed over, so the rest still get updated.
    for (auto& [key, record] : data) {
        if (ResourceWareModel* ware = GetResourceWare(record.id)) ware->Update(record);
        else
            Logger::LogWarn("[wares] update resource ware error. Ware " + std::to_string(record.id) +
                            " model not found");
    }
}

// Questions

EntityWaresHandler::Wares EntityWaresHandler::GetWares(bool ignoreLocation) const {
    Wares found = wares;
    if (!ignoreLocation) std::erase_if(found, [this](auto& ware) { return !ware->IsEnabledForLocation(_locationId); });
    return found;
}

EntityWaresHandler::Categories EntityWaresHandler::GetCategories() const {
    Categories found = Library::Instance().GetBuildMenuCategories();
    for (auto& category : Library::Instance().GetStorageBuildMenuCategories()) found.push_back(category);
    // Taken once for all tabs, with the location filter on: a tab whose wares all belong elsewhere
    // disappears.
    const Wares offered = GetWares(false);
    std::erase_if(found, [&](auto& category) { return category->wareStrategy()->GetItems(offered).empty(); });
    return found;
}

EntityWaresHandler::Categories EntityWaresHandler::GetSocialCategories() const {
    Categories found = Library::Instance().GetSocialBuildMenuCategories();
    std::erase_if(found, [this](auto& tab) { return GetWaresByCategory(*tab->wareStrategy(), false).empty(); });
    return found;
}

// Searches back through the evolutions, depth first, and returns the first list found. With
// parents {5, 3} the stack holds 3, 5, so 5 is tried first; if it has no wares and its own parent
// is 4, then 4 comes before 3. The pointer leads into objectWares; null means that neither the
// object nor the ancestors reached have a ware.
const EntityWaresHandler::ObjectWares* EntityWaresHandler::GetObjectWares(int objectId,
                                                                          const std::vector<int>& evolutionParentIds) {
    if (auto* own = objectWares.Find(objectId)) return own;
    std::vector<int> seen{objectId};  // evolutions may run in a ring
    std::vector<int> open(evolutionParentIds.rbegin(), evolutionParentIds.rend());
    while (!open.empty()) {
        const int id = open.back();
        open.pop_back();
        if (std::ranges::count(seen, id)) continue;
        seen.push_back(id);
        if (auto* found = objectWares.Find(id)) return found;
        auto* parent = Library::Instance().GetObjectData(id);
        if (!parent) continue;
        const std::vector<int>& earlier = parent->GetAffectWareEvolutionParentIds();
        open.insert(open.end(), earlier.rbegin(), earlier.rend());
    }
    return nullptr;
}

// Looks ids up and tests neither level nor location. The order of wareIds is kept, a repeated id
// gives the ware twice, and an unknown one is logged and left out.
EntityWaresHandler::Wares EntityWaresHandler::GetConcreteEnabledWares(const std::vector<int>& wareIds) const {
    Wares found;
    for (int id : wareIds) {
        if (auto* ware = wareById.Find(id)) found.push_back(*ware);
        else Logger::LogErrorOnce("[wares] there is no ware " + std::to_string(id));
    }
    return found;
}

EntityWaresHandler::Wares EntityWaresHandler::GetConcreteActiveWares(const std::vector<int>& wareIds,
                                                                     bool ignoreLocation) const {
    Wares found = GetConcreteEnabledWares(wareIds);
    std::erase_if(found, [&](auto& ware) {
        return !ware->alive() || (!ignoreLocation && !ware->IsEnabledForLocation(_locationId));
    });
    return found;
}

ResourceWareModel* EntityWaresHandler::GetResourceWare(int wareId) const {
    auto* found = wareById.Find(wareId);
    return found ? As<ResourceWareModel>(*found) : nullptr;
}

// With ignoreAccessLevel the test of the place is dropped along with that of the level.
// _locationId isn't compared here, unlike in GetWares.
std::vector<Ref<ResourceWareModel>> EntityWaresHandler::GetWaresForResource(int resourceId,
                                                                            bool ignoreAccessLevel) const {
    std::vector<Ref<ResourceWareModel>> found;
    for (auto& ware : wares)
        if (auto* pack = As<ResourceWareModel>(ware);
            pack && pack->ContainsResource(resourceId) &&
            (ignoreAccessLevel || (pack->isEnabledForLevel() && pack->isCanBuildHere())))
            found.push_back(pack);
    return found;
}

// Results follow the order of resourceIds, then that of the list. The type test comes first
// because the ids are those of resources, and a library ware of another kind may bear the same
// number.
EntityWaresHandler::Wares EntityWaresHandler::GetConcreteStoredResourceWares(
    const std::vector<int>& resourceIds) const {
    Wares found;
    for (int id : resourceIds)
        for (auto& ware : wares)
            if (As<StorableWareModel>(ware) && ware->libraryId() == id) found.push_back(ware);
    return found;
}

// One matching cost is enough: a ware that costs wood and coins is found for wood alone. A ware
// without costs, or an empty list of resources, matches nothing.
EntityWaresHandler::Wares EntityWaresHandler::GetSpendWares(const std::vector<GameResource*>& resources) const {
    Wares found = GetWares(false);
    std::erase_if(found, [&](auto& ware) {
        auto spends = [&](auto& cost) {
            return std::ranges::any_of(resources,
                                       [&](auto* resource) { return resource->instanceId() == cost->resourceId(); });
        };
        return !ware->isOffered() || !ware->isEnabledForLevel() || !ware->isEnabledToBuild() ||
               std::ranges::none_of(ware->GetBuildCostModels(), spends);
    });
    return found;
}

EntityWaresHandler::Wares EntityWaresHandler::GetUnlockedWares(int level) const {
    Wares found = GetWares(false);
    // The level has to be equal, not merely reached: for level 5, wares of levels 4 and 6 both
    // drop out.
    std::erase_if(
        found, [=](auto& ware) { return ware->isTimeLimited() || ware->level() != level || ware->levelUpDisabled(); });
    // The key is the negated IsNew, and false sorts before true, so new wares come first; the
    // stable sort keeps the list's order within both groups.
    std::ranges::stable_sort(found, {}, [](auto& ware) { return !ware->IsNew(); });
    return found;
}

// Panels

void EntityWaresHandler::ShowWaresPanel(const Categories& categories, const std::vector<int>& wareIds,
                                        const Wares& concreteWares, bool ignoreLocation) {
    userData->uiModel()->CloseAllWindowsAndPanels();
    userData->uiModel()->ShowPanel(
        New<WarePanelModel>("ware", this, categories, wareIds, concreteWares, ignoreLocation));
}

void EntityWaresHandler::ShowWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                                   bool ignoreLocation) {
    auto model = New<WareStaticCategoriesPanelModel>(this, GetCategories(), wareIds,
                                                     RemovePlantsFromConcreteWares(concreteWares), ignoreLocation);
    userData->uiModel()->HideHintView();
    // The lambda holds its own reference to the model, so the panel still exists when the windows
    // have closed and it is time to show it.
    userData->uiModel()->CloseAllWindows([ui = userData->uiModel(), model] { ui->ShowPanel(model); });
}

void EntityWaresHandler::ShowSocialWaresWindow(const Categories& categories, const std::vector<int>& wareIds,
                                               const Wares& concreteWares, bool ignoreLocation) {
    userData->uiModel()->CloseAllWindowsAndPanels();
    userData->uiModel()->ShowPanel(New<WareSocialPanelModel>(this, categories, wareIds, concreteWares, ignoreLocation));
}

void EntityWaresHandler::ShowSocialWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                                         bool ignoreLocation) {
    auto model =
        New<WareSocialStaticCategoriesPanelModel>(this, GetSocialCategories(), wareIds, concreteWares, ignoreLocation);
    userData->uiModel()->HideHintView();
    userData->uiModel()->CloseAllWindows([ui = userData->uiModel(), model] { ui->ShowPanel(model); });
}

bool EntityWaresHandler::OnSocialBuildMenuRequest() {
    const Categories found = GetSocialCategories();
    if (!found.empty()) ShowSocialWaresWindow(found, {}, {}, false);
    return !found.empty();
}

void EntityWaresHandler::SaveAnonymousGiftsFlag(bool value) { userData->userPreferences()->SetAnonymousGifts(value); }
bool EntityWaresHandler::GetAnonymousGiftsFlag() const { return userData->userPreferences()->anonymousGifts(); }

void EntityWaresHandler::OnShowBuildPanelRequest() { ShowWaresPanel(GetCategories(), {}, {}, false); }

void EntityWaresHandler::ShowCropPanel(ObjectModel* plot) {
    // Made at the first request and reused after that, so the target plot has to be set before
    // each showing, or the panel would keep the last one.
    if (!cropWarePanelModel) cropWarePanelModel = New<CropWarePanelModel>(this, userData);
    cropWarePanelModel->SetTargetPlot(plot);
    userData->uiModel()->ShowPanel(cropWarePanelModel);
    userData->uiModel()->HideHintView();
}

EntityWaresHandler::Wares EntityWaresHandler::RemovePlantsFromConcreteWares(Wares wares) {
    // The first category alone decides: a ware listed under plants in second place stays, and so
    // does one with no category.
    std::erase_if(wares, [](auto& ware) {
        return !ware->categories().empty() && ware->categories().front() == WareCategory::PLANTS;
    });
    return wares;
}
