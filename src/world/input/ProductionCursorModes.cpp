/*
 * Supplies the actions for cursor modes that fertilize, plant, feed and recycle. Each mode casts
 * the object under the cursor to the small interface for its job and asks it for an action,
 * passing along what the player chose. Where a mode has a domain check, the cast in
 * GetSpecifiedAction is not tested again, so the check must have passed first.
 */
#include "world/input/ProductionCursorModes.h"
#include "app/base/Translator.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "world/entities/ObjectModel.h"

CursorModeFertilize::~CursorModeFertilize() = default;
void CursorModeFertilize::SetFertilizeParams(const FertilizeCursorParams& params) { fertilizer = params.fertilizer; }
// Both the icon and the action need the fertilizer as a GameResource, so the cast goes through the
// common object. Gives null when none is chosen or it is of another kind.
static GameResource* Resource(const Ref<FertilizerResource>& fertilizer) {
    return fertilizer.get() ? As<GameResource>(ObjectOf(fertilizer.get())) : nullptr;
}

std::string CursorModeFertilize::iconUrl() const {
    auto* resource = Resource(fertilizer);
    return resource ? resource->iconUrl() : "";
}

std::string CursorModeFertilize::GetModeViewCaptionText() const {
    const std::string group = fertilizer ? fertilizer->fertilizerGroupName() : "";
    const std::string action = Translator::Translate("ui_mode_fertilize_action");
    return AbstractCursorMode::GetModeViewCaptionText() + " " + group + " " + action;
}

bool CursorModeFertilize::CheckObjectDomainParameters(ObjectModel* object) const {
    return As<IFertilizableObject>(object);
}
// Expects an object that passed CheckObjectDomainParameters. With no usable resource it returns no
// action and does not touch the object.
Ref<IEntityAction> CursorModeFertilize::GetSpecifiedAction(ObjectModel* object) {
    auto* resource = Resource(fertilizer);
    return resource ? As<IFertilizableObject>(object)->GetFertilizeAction(resource->instanceId())
                    : Ref<IEntityAction>();
}

PlantCursorParams::PlantCursorParams(CropWareModel* plantWare, IEntityAction* action)
    : plantWare(plantWare), action(action) {}
PlantCursorParams::~PlantCursorParams() = default;

std::string CursorModePlant::iconUrl() const {
    return parameters && parameters->plantWare ? parameters->plantWare->iconUrl() : "";
}

// An object that cannot be planted, missing parameters or a plot that offers no action all fall
// back to the base mode's action.
Ref<IEntityAction> CursorModePlant::GetSpecifiedAction(ObjectModel* object) {
    auto* plot = As<IPlantableObject>(object);
    auto action = plot && parameters ? plot->GetPlantAction(parameters->plantWare.get()) : Ref<IEntityAction>();
    return action ? action : AbstractCursorMode::GetSpecifiedAction(object);
}

CursorModeFarmFeed::~CursorModeFarmFeed() = default;
bool CursorModeFarmFeed::CheckObjectDomainParameters(ObjectModel* object) const { return As<IFeedableObject>(object); }
// Expects an object that passed the check above, and hands on the plan as it is, even when it is
// null.
Ref<IEntityAction> CursorModeFarmFeed::GetSpecifiedAction(ObjectModel* object) {
    return As<IFeedableObject>(object)->GetFarmFeedAction(plan.get());
}

bool CursorModeGeneratorRecycle::CheckObjectDomainParameters(ObjectModel* object) const {
    auto* generator = As<IRecyclingObject>(object);
    // A generator that is not ready fails the check, so the action below is meant only for one
    // that can start now.
    return generator && generator->isReadyToStartCycle();
}
Ref<IEntityAction> CursorModeGeneratorRecycle::GetSpecifiedAction(ObjectModel* object) {
    return As<IRecyclingObject>(object)->GetRecycleAction();
}
