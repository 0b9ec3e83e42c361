/*
 * Declares the cursor modes used for social actions: building, using and visiting. They differ in
 * the action they ask for, in what may be rolled over, and in whether a click may select a
 * character.
 */
#pragma once
#include <string>
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/input/AbstractCursorMode.h"

class CharacterModelBase;
class IInteractiveEntity;

// On a neighbour's location.
class CursorModeSocialBuild : public AbstractCursorMode {
public:
    CursorModeSocialBuild() : AbstractCursorMode(BUILD) {}
    // Goes straight to the specified action without the base class's version. The call is virtual,
    // so the multi-build mode gets its own action through the same path.
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override { return Applied(GetSpecifiedAction(object)); }

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeSocialMultiBuild : public CursorModeSocialBuild {
protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeSocialUse : public AbstractCursorMode {
public:
    CursorModeSocialUse() : AbstractCursorMode(SOCIAL_USE) {}
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;
    // Keeps a click or a release in DefaultState from treating the entity as a character to be
    // made active.
    bool AllowSelectCharacter(IInteractiveEntity*) const override { return false; }
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override;

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
    bool CheckCharacterDomainParameters(CharacterModelBase* character) const override;
    // Meant for characters that passed the check above, since it reads the character without
    // testing it.
    Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase* character) override;
};

class CursorModeVisit : public AbstractCursorMode {
public:
    CursorModeVisit() : AbstractCursorMode(VISIT) {}
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;
    // As in the use mode, a click here must not change the active character.
    bool AllowSelectCharacter(IInteractiveEntity*) const override { return false; }

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};
