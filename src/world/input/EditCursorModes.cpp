/*
 * Edit modes that turn the object under the cursor into the action to run on it. The plain modes
 * pair a test of the object with a getter for its action. Restoring also follows a stored
 * resource, so that the caption keeps up with its amount. Moving, flipping and building follow one
 * object through its movable-view signals and change the caption while that view is set.
 */
#include "world/input/EditCursorModes.h"
#include "app/base/Translator.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "world/entities/ObjectModel.h"
#include "world/input/ModeViews.h"

bool CursorModeRemove::CheckObjectDomainParameters(ObjectModel* object) const {
    // All three must hold: an object with uses left, or one still waiting in the use queue, cannot
    // be removed.
    return object->removable() && object->isUseLimitReached() && !object->isInUseQueue();
}
Ref<IEntityAction> CursorModeRemove::GetSpecifiedAction(ObjectModel* object) { return object->GetRemoveAction(); }

bool CursorModeStore::CheckObjectDomainParameters(ObjectModel* object) const { return object->storable(); }
Ref<IEntityAction> CursorModeStore::GetSpecifiedAction(ObjectModel* object) { return object->GetStoreAction(); }

// Restoring

CursorModeRestore::~CursorModeRestore() = default;

void CursorModeRestore::SetRestoreParams(StoredObjectResource* value) {
    // Setting the same resource again must not subscribe a second time.
    if (resource == value) return;
    // The old resource is let go before amount is overwritten; afterwards there would be no
    // pointer left to unsubscribe with.
    if (amount) amount->changeAmountSignal.Remove(this, &CursorModeRestore::OnResourceAmountChange);
    resource = value;
    amount = value ? As<GameResource>(ObjectOf(value)) : nullptr;
    if (amount) amount->changeAmountSignal.Add(this, &CursorModeRestore::OnResourceAmountChange);
    modeViewRenderer->UpdateViewText();
}

void CursorModeRestore::OnResourceAmountChange(int) { modeViewRenderer->UpdateViewText(); }
std::string CursorModeRestore::iconUrl() const { return amount ? amount->iconUrl() : ""; }

std::string CursorModeRestore::GetModeViewCaptionText() const {
    // Without a resource the caption shows an amount of 0.
    return Translator::Translate("ui_mode_restore_caption",
                                 {{"amount", std::to_string(amount ? amount->amount() : 0)}});
}

Ref<IEntityAction> CursorModeRestore::GetModeAction(ObjectModel* object) {
    return Applied(object->GetRestoreAction(resource.get()));
}

// An object on its way

CursorModeFlippableObject::~CursorModeFlippableObject() = default;

std::string CursorModeFlippableObject::GetModeViewCaptionText() const {
    return Translator::Translate(objectModeStarted ? "ui_mode_move_flippable_object_caption"
                                                   : "ui_mode_move_not_flippable_object_caption");
}

void CursorModeFlippableObject::InternalCursorModeHandler(ObjectModel* object) {
    // The object already followed keeps its subscriptions and its started flag. Another object
    // first releases the old one, so at most one is followed at a time.
    if (objectModel == object) return;
    ClearParams();
    objectModel = object;
    object->setMovableViewSignal.Add(this, &CursorModeFlippableObject::OnSetMovableView);
    object->unsetMovableViewSignal.Add(this, &CursorModeFlippableObject::OnUnsetMovableView);
}

void CursorModeFlippableObject::OnSetMovableView() {
    objectModeStarted = true;
    if (modeViewRenderer) modeViewRenderer->UpdateViewText();
}

// Ends the following altogether. As objectModel is then null, the same object can be taken up
// again by InternalCursorModeHandler.
void CursorModeFlippableObject::OnUnsetMovableView() {
    ClearParams();
    if (modeViewRenderer) modeViewRenderer->UpdateViewText();
}

void CursorModeFlippableObject::ClearParams() {
    // objectModel is weak: if the object is already gone there is nothing to unsubscribe from, and
    // only the fields are reset. This also runs from inside unsetMovableViewSignal, so that signal
    // has to bear a removal during its own call.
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
    auto action = GetSpecifiedAction(object);
    // Only an object that offers a build action is followed. One without it leaves the object
    // followed before in place.
    if (action) InternalCursorModeHandler(object);
    return Applied(action);
}

Ref<IEntityAction> CursorModeBuild::GetSpecifiedAction(ObjectModel* object) { return object->GetBuildAction(); }
// Overriding the getter is enough, because the inherited GetModeAction calls it and does the
// following.
Ref<IEntityAction> CursorModeMultiBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetMultiBuildAction();
}
