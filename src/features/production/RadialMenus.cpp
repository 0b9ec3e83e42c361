/*
 * Fills the drag menus around farm and production objects and carries out what their items do. A
 * menu hands its items out through GetItems; HandleStart of an item then either prepares the map's
 * input and calls StartDrag, or runs an action on the object in place of a drag. HandleEnd brings
 * the cursor back to the main mode. Some menus also act themselves, in HandleItemDrag, when an
 * item leaves the ring. The cursor modes and the input states are reached through the target's
 * userData.
 */
#include "features/production/RadialMenus.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/FarmModel.h"
#include "features/production/generators/GeneratorModel.h"
#include "foundation/PrefabUtil.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"

// What is dragged

BaseRenderableItem* RadialItemModel::Render(const std::string&) {
    // The prefab comes from the subclass, so one Render serves all the items here.
    return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, GetItemPrefab());
}
BaseRenderableItem* RadialItemModel::ReRender(const std::string&, BaseRenderableItem*) {
    // Render is the one way to a view: a list that tries to reuse views gets an exception from
    // here and from GetViewType.
    throw std::logic_error("a menu's items are made anew");
}
std::string RadialItemModel::GetViewType(const std::string&) { throw std::logic_error("a menu's items are made anew"); }

// Sets no input state itself, so a HandleStart that needs one has to set it before this call.
void RadialItemModel::StartDrag() { target->userData->cursorModesController()->activateDragModeSignal.Invoke(nullptr); }
void RadialItemModel::HandleEnd() { target->userData->cursorModesController()->SetModeMain(); }

void GeneratorItemModel::HandleStart() {
    auto* modes = target->userData->cursorModesController();
    // Mode first, then the input state with the object to begin at, and the drag signal last, so
    // that its listeners find both in place.
    modes->SetModeCollect();
    modes->inputStateHandler()->SetCollectState(target);
    StartDrag();
}

void GeneratorItemModel::HandleEnd() {
    RadialItemModel::HandleEnd();
    // Takes back the collect state that HandleStart set; the base call asks for the main mode and
    // nothing else.
    target->userData->cursorModesController()->inputStateHandler()->SetDefaultState();
}

FertilizerItemModel::FertilizerItemModel(FertilizerResource* resource, ObjectModel* target)
    : RadialItemModel(target), resource(resource) {}
FertilizerItemModel::~FertilizerItemModel() = default;
std::string FertilizerItemModel::iconUrl() const { return resource->iconUrl(); }
std::string FertilizerItemModel::name() const { return resource->name(); }
// Read from the resource at each call, so the text follows the stock whenever the view asks again.
std::string FertilizerItemModel::description() const { return std::to_string(resource->amount()); }

void FertilizerItemModel::HandleStart() {
    // Null when the target cannot be fertilized; the branch below then has no action to run and
    // just returns.
    auto* object = As<FertilizableObjectModel>(target);
    if (resource->amount() < 1) {  // the action offers more of it
        if (auto action = object ? object->GetFertilizeAction(resource->instanceId()) : Ref<IEntityAction>())
            action->Execute();
        return;
    }
    // At least one unit is left from here on. The drag signal again comes last, after the resource
    // and the input are ready.
    resource->HandleStartFertilize();
    target->userData->cursorModesController()->inputStateHandler()->SetFertilizerState(target);
    StartDrag();
}

GeneratorRecycleMenuItemModel::GeneratorRecycleMenuItemModel(GeneratorModel* target, GameResource* resource)
    : RadialItemModel(target), resource(resource) {}
GeneratorRecycleMenuItemModel::~GeneratorRecycleMenuItemModel() = default;
std::string GeneratorRecycleMenuItemModel::iconUrl() const { return resource->iconUrl(); }
std::string GeneratorRecycleMenuItemModel::name() const { return resource->name(); }
std::string GeneratorRecycleMenuItemModel::description() const { return std::to_string(resource->amount()); }

void GeneratorRecycleMenuItemModel::HandleStart() {
    // The constructor takes nothing but a GeneratorModel, so the cast back needs no check.
    auto* generator = As<GeneratorModel>(target);
    // With an amount of 0 the recycle action runs instead; from 1 up the recycling starts at once.
    // Neither way calls StartDrag.
    if (resource->amount() < 1) return generator->GetRecycleAction()->Execute();
    generator->StartRecycle();
}

// The menus

static void ShowHand(RadialPanelModel& menu, const char* id, Vec2 from, Vec2 to) {
    menu.helperId = id;
    menu.HelperOffsetPointA = from;
    // HelperPointOffsetY is the object's height, at least 0, plus 15: a height of 100 and a "to"
    // of {-60, -50} give {-60, 65}. It is worked out once, so a later change of height does not
    // move the point.
    menu.HelperOffsetPointB = to + Vec2{0, menu.HelperPointOffsetY()};
}

FarmFeedMenuModel::FarmFeedMenuModel(FarmModel* farm) : RadialPanelModel("generator", farm) {
    ShowHand(*this, "farmFeedMenuHelper", {50, 50}, {-60, -50});
    // The plans are taken once, so those the farm gets later do not show up in a menu that already
    // exists.
    for (auto& plan : farm->GetPlanItems()) items.emplace_back(plan.get());
}

void FarmFeedMenuModel::HandleItemDrag(BaseRenderableItem* item) {
    if (auto* plan = As<PlanModelBase>(item->baseModel)) As<FarmModel>(target)->StartFeed(plan);
}

FertilizerMenuModel::FertilizerMenuModel(std::string type, ObjectModel* target, std::vector<int> resourceIds)
    : RadialPanelModel(std::move(type), target), resourceIds(std::move(resourceIds)) {
    about.Add(this);
    const auto fertilizers = GetFertilizers();  // the hand drags the first one
    // An empty list or a first fertilizer that has run out leaves helperId empty. The test for
    // emptiness has to come before the access to the first element.
    if (!fertilizers.empty() && fertilizers[0]->amount() > 0)
        ShowHand(*this, "fertilizerMenuHelper", {99, 70}, {-10, -50});
}

std::vector<FertilizerResource*> FertilizerMenuModel::GetFertilizers() const {
    std::vector<FertilizerResource*> fertilizers;
    // With ids {3, 7} just the living fertilizers with those ids pass. The amount plays no part:
    // one that has run out stays in the menu, where its HandleStart can run the action.
    for (auto& resource : target->userData->resourcesHandler()->GetResources())
        if (auto* one = As<FertilizerResource>(resource);
            one && one->alive() && (resourceIds.empty() || std::ranges::count(resourceIds, one->instanceId())))
            fertilizers.push_back(one);
    // A negative result puts a before b; equal ones may come in any order, as this sort is not
    // stable.
    std::ranges::sort(fertilizers, [](auto* a, auto* b) { return a->SortInsideCategory(*b) < 0; });
    return fertilizers;
}

RadialPanelModel::Items FertilizerMenuModel::GetItems() const {
    Items items;
    // The temporary Ref keeps the new item alive until the list holds its own.
    for (auto* one : GetFertilizers()) items.emplace_back(New<FertilizerItemModel>(one, target).get());
    return items;
}

GeneratorMenuModel::GeneratorMenuModel(std::string type, ObjectModel* target)
    : RadialPanelModel(std::move(type), target) {
    ShowHand(*this, "generatorMenuHelper", {180, 100}, {80, -20});
}

CropMenuModel::CropMenuModel(std::string type, ObjectModel* target) : RadialPanelModel(std::move(type), target) {
    ShowHand(*this, "cropMenuHelper", {180, 100}, {80, -20});
}

ResourcesMenuModel::ResourcesMenuModel(std::string type, ObjectModel* target, std::vector<Ref<GameResource>> resources)
    : RadialPanelModel(std::move(type), target), resources(std::move(resources)) {
    ShowHand(*this, "resourcesMenuHelper", {90, 90}, {-10, -40});
}
ResourcesMenuModel::~ResourcesMenuModel() = default;

RadialPanelModel::Items ResourcesMenuModel::GetItems() const {
    auto* generator = As<GeneratorModel>(target);
    // The test for an empty list also guards the access to resources[0] below.
    if (!generator || resources.empty()) return {};
    return {New<GeneratorRecycleMenuItemModel>(generator, resources[0]).get()};
}

void ResourcesMenuModel::HandleItemDrag(BaseRenderableItem*) {
    if (auto* generator = As<GeneratorModel>(target)) generator->StartRecycle();
}
