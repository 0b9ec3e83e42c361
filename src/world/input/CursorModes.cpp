/*
 * Decides for each cursor mode which action an entity offers and what icon and caption go with it.
 * A query for an object usually passes the general checks, then the mode's own check, then the
 * mode's choice of action, and Applied copies the action's icon to the mode. Some modes replace
 * the whole query and leave the decision to the object. The modes for restoring and moving also
 * listen to signals of what they work on, so they must unsubscribe before they turn to something
 * else.
 */
#include "world/input/CursorModes.h"
#include "app/base/Translator.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterView.h"
#include "world/entities/ObjectModel.h"
#include "world/input/ModeViews.h"

// The renderer receives this while the mode is half built: the icon name and the derived class
// come later, so the renderer's constructor must not rely on them. Without a caption the renderer
// is null.
AbstractCursorMode::AbstractCursorMode(std::string name, std::string icon, bool hasCaption)
    : name(std::move(name)),
      modeViewRenderer(hasCaption ? New<ModeViewRenderer>(this) : Ref<ModeViewRenderer>()),
      _iconTextureName(std::move(icon)) {}
AbstractCursorMode::~AbstractCursorMode() = default;

// The mode's name is part of the key: "move" gives "ui_button_mode_move", and the hint below adds
// "_hint".
std::string AbstractCursorMode::getButtonName() const { return Translator::Translate("ui_button_mode_" + name); }
std::string AbstractCursorMode::getHintText() const {
    return Translator::Translate("ui_button_mode_" + name + "_hint");
}
std::string AbstractCursorMode::GetModeViewCaptionText() const {
    return Translator::Translate("ui_mode_" + name + "_caption");
}

bool AbstractCursorMode::AllowSelectCharacter(IInteractiveEntity* entity) const {
    // AllowEntityRollOver is false by default, so a mode that does not override it refuses
    // characters as well.
    return As<CharacterModelBase>(entity) && AllowEntityRollOver(entity);
}
bool AbstractCursorMode::CheckObjectDomainParameters(ObjectModel* object) const { return object->selectable(); }

Ref<IEntityAction> AbstractCursorMode::Applied(Ref<IEntityAction> action) {
    // An empty action leaves the old icon name in place. No signal is sent here;
    // CursorModeController::GetEntityAction does that.
    if (action) ApplyEntityActionParams(action);
    return action;
}

Ref<IEntityAction> AbstractCursorMode::GetModeAction(ObjectModel* object) {
    // The check must come before GetSpecifiedAction: the modes for fertilizing, feeding and
    // recycling cast the object there and use the result without a test.
    if (!object->canHandleActions() || !CheckObjectDomainParameters(object)) return {};
    auto action = GetSpecifiedAction(object);
    // The hook runs only when there is an action, so an object that offers none is not followed.
    if (action) InternalCursorModeHandler(object);
    return Applied(action);
}

Ref<IEntityAction> AbstractCursorMode::GetSpecifiedAction(ObjectModel* object) {
    auto action = object->GetShowBuildWindowAction();
    // The build window goes before the main action, which is used only when the object has no
    // window to show.
    return action ? action : object->GetMainAction();
}

Ref<IEntityAction> AbstractCursorMode::GetModeCharacterAction(CharacterModelBase* character) {
    // Does not call Applied, so an override that wants the action's icon has to do it itself.
    return CheckCharacterDomainParameters(character) ? GetSpecifiedCharacterAction(character) : Ref<IEntityAction>();
}

bool CursorModeMain::AllowEntityRollOver(IInteractiveEntity* entity) const { return entity && entity->selectable(); }
bool CursorModeMain::CheckCharacterDomainParameters(CharacterModelBase* character) const {
    return character->canHandleActions();
}
Ref<IEntityAction> CursorModeMain::GetSpecifiedCharacterAction(CharacterModelBase* character) {
    return Applied(character->GetMainAction());
}

bool CursorModeRemove::CheckObjectDomainParameters(ObjectModel* object) const {
    // All three must hold: an object that is removable but still waits in the use queue offers
    // nothing.
    return object->removable() && object->isUseLimitReached() && !object->isInUseQueue();
}
Ref<IEntityAction> CursorModeRemove::GetSpecifiedAction(ObjectModel* object) { return object->GetRemoveAction(); }

bool CursorModeStore::CheckObjectDomainParameters(ObjectModel* object) const { return object->storable(); }
Ref<IEntityAction> CursorModeStore::GetSpecifiedAction(ObjectModel* object) { return object->GetStoreAction(); }

// Restoring

CursorModeRestore::~CursorModeRestore() = default;

void CursorModeRestore::SetRestoreParams(StoredObjectResource* value) {
    // The same resource again would otherwise be subscribed to twice or be needlessly redrawn.
    if (resource == value) return;
    // Must come before amount is overwritten, or the old resource would go on calling this mode.
    if (amount) amount->changeAmountSignal.Remove(this, &CursorModeRestore::OnResourceAmountChange);
    resource = value;
    // Null when there is no value or it is no GameResource. The caption then shows 0 and there is
    // no icon address.
    amount = value ? As<GameResource>(ObjectOf(value)) : nullptr;
    if (amount) amount->changeAmountSignal.Add(this, &CursorModeRestore::OnResourceAmountChange);
    modeViewRenderer->UpdateViewText();
}

// The new amount is not needed, as the caption reads it from the resource again.
void CursorModeRestore::OnResourceAmountChange(int) { modeViewRenderer->UpdateViewText(); }
std::string CursorModeRestore::iconUrl() const { return amount ? amount->iconUrl() : ""; }

std::string CursorModeRestore::GetModeViewCaptionText() const {
    // An amount of 3 goes to the translator as "3" under the key "amount".
    return Translator::Translate("ui_mode_restore_caption",
                                 {{"amount", std::to_string(amount ? amount->amount() : 0)}});
}

Ref<IEntityAction> CursorModeRestore::GetModeAction(ObjectModel* object) {
    // Skips the base checks for handling actions and for being selectable, so the object decides
    // by itself whether it can be restored.
    return Applied(object->GetRestoreAction(resource.get()));
}

// An object on its way

CursorModeFlippableObject::~CursorModeFlippableObject() = default;

std::string CursorModeFlippableObject::GetModeViewCaptionText() const {
    // The text depends on whether the object's movable view is set, not on the object's kind.
    return Translator::Translate(objectModeStarted ? "ui_mode_move_flippable_object_caption"
                                                   : "ui_mode_move_not_flippable_object_caption");
}

void CursorModeFlippableObject::InternalCursorModeHandler(ObjectModel* object) {
    // Asking again about the object in hand must not reset objectModeStarted, or the caption would
    // fall back during a move.
    if (objectModel == object) return;
    // Unsubscribes from the previous object while the pointer to it is still there.
    ClearParams();
    objectModel = object;
    object->setMovableViewSignal.Add(this, &CursorModeFlippableObject::OnSetMovableView);
    object->unsetMovableViewSignal.Add(this, &CursorModeFlippableObject::OnUnsetMovableView);
}

void CursorModeFlippableObject::OnSetMovableView() {
    objectModeStarted = true;
    // Derived modes may be built without a caption, hence the test.
    if (modeViewRenderer) modeViewRenderer->UpdateViewText();
}

void CursorModeFlippableObject::OnUnsetMovableView() {
    // The object is forgotten as well, so the next action for it subscribes anew.
    ClearParams();
    if (modeViewRenderer) modeViewRenderer->UpdateViewText();
}

void CursorModeFlippableObject::ClearParams() {
    // The pointer is weak. If the object is gone there is nothing to unsubscribe from, and only
    // the fields are reset.
    if (ObjectModel* object = objectModel) {
        object->setMovableViewSignal.Remove(this, &CursorModeFlippableObject::OnSetMovableView);
        object->unsetMovableViewSignal.Remove(this, &CursorModeFlippableObject::OnUnsetMovableView);
    }
    objectModel = nullptr;
    objectModeStarted = false;
}

bool CursorModeMove::CheckObjectDomainParameters(ObjectModel* object) const { return object->movable(); }
Ref<IEntityAction> CursorModeMove::GetSpecifiedAction(ObjectModel* object) { return object->GetMoveAction(); }
bool CursorModeFlip::CheckObjectDomainParameters(ObjectModel* object) const { return object->flippable(); }
Ref<IEntityAction> CursorModeFlip::GetSpecifiedAction(ObjectModel* object) { return object->GetFlipAction(); }

Ref<IEntityAction> CursorModeBuild::GetModeAction(ObjectModel* object) {
    // Asks the object directly, without the base checks, but still follows it when there is an
    // action, so that the caption can change.
    auto action = GetSpecifiedAction(object);
    if (action) InternalCursorModeHandler(object);
    return Applied(action);
}

Ref<IEntityAction> CursorModeBuild::GetSpecifiedAction(ObjectModel* object) { return object->GetBuildAction(); }
Ref<IEntityAction> CursorModeMultiBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetMultiBuildAction();
}

// At a neighbour's

Ref<IEntityAction> CursorModeSocialBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetSocialBuildAction();
}
Ref<IEntityAction> CursorModeSocialMultiBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetSocialMultiBuildAction();
}

bool CursorModeSocialUse::AllowEntityRollOver(IInteractiveEntity* entity) const {
    return entity && entity->selectable();
}
Ref<IEntityAction> CursorModeSocialUse::GetModeAction(ObjectModel* object) {
    if (object->canHandleSocialActions() || !object->isActive() || !object->selectable()) return {};
    return Applied(GetSpecifiedAction(object));
}
Ref<IEntityAction> CursorModeSocialUse::GetSpecifiedAction(ObjectModel* object) { return object->GetSocialUseAction(); }

bool CursorModeSocialUse::CheckCharacterDomainParameters(CharacterModelBase* character) const {
    // Of the characters, a visitor can use only a pet that has a reward to give; another kind
    // fails the cast and yields no action.
    auto* pet = As<IRewardingPet>(character);
    return pet && pet->isRewardState();
}

Ref<IEntityAction> CursorModeSocialUse::GetSpecifiedCharacterAction(CharacterModelBase* character) {
    return Applied(character->GetMainAction());
}

bool CursorModeVisit::AllowEntityRollOver(IInteractiveEntity* entity) const { return entity && entity->selectable(); }
// The query is the base one here, so the object must be able to handle actions and be selectable
// before this is asked.
Ref<IEntityAction> CursorModeVisit::GetSpecifiedAction(ObjectModel* object) { return object->GetVisitAction(); }

// What only some kinds can do

CursorModeFertilize::~CursorModeFertilize() = default;
void CursorModeFertilize::SetFertilizeParams(const FertilizeCursorParams& params) { fertilizer = params.fertilizer; }
static GameResource* Resource(const Ref<FertilizerResource>& fertilizer) {
    // Goes through the common object to reach the resource side, where the icon address and
    // instance id are. An empty reference is caught before the cast.
    return fertilizer.get() ? As<GameResource>(ObjectOf(fertilizer.get())) : nullptr;
}

std::string CursorModeFertilize::iconUrl() const {
    auto* resource = Resource(fertilizer);
    return resource ? resource->iconUrl() : "";
}

std::string CursorModeFertilize::GetModeViewCaptionText() const {
    // The caption is put together from the mode's own text, the group's name and the action word,
    // parted by spaces.
    const std::string group = fertilizer ? fertilizer->fertilizerGroupName() : "";
    const std::string action = Translator::Translate("ui_mode_fertilize_action");
    return AbstractCursorMode::GetModeViewCaptionText() + " " + group + " " + action;
}

bool CursorModeFertilize::CheckObjectDomainParameters(ObjectModel* object) const {
    // The cast is the test: an object of another kind gives null and so false. It takes the place
    // of the base check, so being selectable is not asked for.
    return As<IFertilizableObject>(object);
}
Ref<IEntityAction> CursorModeFertilize::GetSpecifiedAction(ObjectModel* object) {
    auto* resource = Resource(fertilizer);
    // The object's cast needs no test, because GetModeAction has run the check above. The
    // fertilizer does, as the mode may have none.
    return resource ? As<IFertilizableObject>(object)->GetFertilizeAction(resource->instanceId())
                    : Ref<IEntityAction>();
}

PlantCursorParams::PlantCursorParams(CropWareModel* plantWare, IEntityAction* action)
    : plantWare(plantWare), action(action) {}
PlantCursorParams::~PlantCursorParams() = default;

std::string CursorModePlant::iconUrl() const {
    return parameters && parameters->plantWare ? parameters->plantWare->iconUrl() : "";
}

Ref<IEntityAction> CursorModePlant::GetSpecifiedAction(ObjectModel* object) {
    auto* plot = As<IPlantableObject>(object);
    auto action = plot && parameters ? plot->GetPlantAction(parameters->plantWare.get()) : Ref<IEntityAction>();
    // Whatever cannot be planted keeps its usual action, so ordinary taps go on working in this
    // mode.
    return action ? action : AbstractCursorMode::GetSpecifiedAction(object);
}

CursorModeFarmFeed::~CursorModeFarmFeed() = default;
bool CursorModeFarmFeed::CheckObjectDomainParameters(ObjectModel* object) const { return As<IFeedableObject>(object); }
Ref<IEntityAction> CursorModeFarmFeed::GetSpecifiedAction(ObjectModel* object) {
    // Relies on the check above for the cast. The plan is handed over as it is, even when none was
    // set.
    return As<IFeedableObject>(object)->GetFarmFeedAction(plan.get());
}

bool CursorModeGeneratorRecycle::CheckObjectDomainParameters(ObjectModel* object) const {
    auto* generator = As<IRecyclingObject>(object);
    // Readiness is asked at each query, so a generator that is at work offers no action.
    return generator && generator->isReadyToStartCycle();
}
Ref<IEntityAction> CursorModeGeneratorRecycle::GetSpecifiedAction(ObjectModel* object) {
    return As<IRecyclingObject>(object)->GetRecycleAction();
}
