/*
 * Picks the action an object or character offers on a social visit, according to the cursor mode.
 * The build and visit modes simply ask the object for the matching action, while the use mode
 * first filters out objects and characters that cannot be used.
 */
#include "world/input/SocialCursorModes.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/views/PetIsoView.h"
#include "world/entities/ObjectModel.h"

Ref<IEntityAction> CursorModeSocialBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetSocialBuildAction();
}
Ref<IEntityAction> CursorModeSocialMultiBuild::GetSpecifiedAction(ObjectModel* object) {
    return object->GetSocialMultiBuildAction();
}

// A selectable entity may be rolled over even if it has no action, because HandleModelRollOver
// accepts either.
bool CursorModeSocialUse::AllowEntityRollOver(IInteractiveEntity* entity) const {
    return entity && entity->selectable();
}
Ref<IEntityAction> CursorModeSocialUse::GetModeAction(ObjectModel* object) {
    // Any one of these is enough to give no action: the object handles social actions itself, is
    // inactive or cannot be selected.
    if (object->canHandleSocialActions() || !object->isActive() || !object->selectable()) return {};
    return Applied(GetSpecifiedAction(object));
}
Ref<IEntityAction> CursorModeSocialUse::GetSpecifiedAction(ObjectModel* object) { return object->GetSocialUseAction(); }

bool CursorModeSocialUse::CheckCharacterDomainParameters(CharacterModelBase* character) const {
    auto* pet = As<IRewardingPet>(character);
    // Of the characters, only a pet whose reward is waiting passes. HitTestAtPoint prefers the
    // same pets, so they can be clicked even behind others.
    return pet && pet->isRewardState();
}

Ref<IEntityAction> CursorModeSocialUse::GetSpecifiedCharacterAction(CharacterModelBase* character) {
    return Applied(character->GetMainAction());
}

bool CursorModeVisit::AllowEntityRollOver(IInteractiveEntity* entity) const { return entity && entity->selectable(); }
Ref<IEntityAction> CursorModeVisit::GetSpecifiedAction(ObjectModel* object) { return object->GetVisitAction(); }
