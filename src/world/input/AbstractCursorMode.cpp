/*
 * Builds a mode's texts from its name and picks the action that a tap on an object or character
 * would start. For objects the base class runs the whole sequence of checks, choice, handler and
 * icon, and derived modes replace single steps. For characters it only checks and delegates, so
 * the override has to pass its action through Applied itself, as CursorModeMain does.
 */
#include "world/input/AbstractCursorMode.h"
#include "app/base/Translator.h"
#include "world/characters/CharacterModelBase.h"
#include "world/entities/ObjectModel.h"
#include "world/input/ModeViews.h"

AbstractCursorMode::AbstractCursorMode(std::string name, std::string icon, bool hasCaption)
    : name(std::move(name)),
      modeViewRenderer(hasCaption ? New<ModeViewRenderer>(this) : Ref<ModeViewRenderer>()),
      _iconTextureName(std::move(icon)) {}
AbstractCursorMode::~AbstractCursorMode() = default;

// The mode "move" looks up "ui_button_mode_move".
std::string AbstractCursorMode::getButtonName() const { return Translator::Translate("ui_button_mode_" + name); }
std::string AbstractCursorMode::getHintText() const {
    return Translator::Translate("ui_button_mode_" + name + "_hint");
}
std::string AbstractCursorMode::GetModeViewCaptionText() const {
    return Translator::Translate("ui_mode_" + name + "_caption");
}

bool AbstractCursorMode::AllowSelectCharacter(IInteractiveEntity* entity) const {
    // Characters stay unselectable until a mode overrides AllowEntityRollOver, which refuses by
    // default.
    return As<CharacterModelBase>(entity) && AllowEntityRollOver(entity);
}
bool AbstractCursorMode::CheckObjectDomainParameters(ObjectModel* object) const { return object->selectable(); }

Ref<IEntityAction> AbstractCursorMode::Applied(Ref<IEntityAction> action) {
    // Without an action the icon stays as it was.
    if (action) ApplyEntityActionParams(action);
    return action;
}

Ref<IEntityAction> AbstractCursorMode::GetModeAction(ObjectModel* object) {
    if (!object->canHandleActions() || !CheckObjectDomainParameters(object)) return {};
    auto action = GetSpecifiedAction(object);
    // Runs only when an action was found, and before the icon is taken from it.
    if (action) InternalCursorModeHandler(object);
    return Applied(action);
}

Ref<IEntityAction> AbstractCursorMode::GetSpecifiedAction(ObjectModel* object) {
    // An object that offers a build window action gives that one, ahead of its main action.
    auto action = object->GetShowBuildWindowAction();
    return action ? action : object->GetMainAction();
}

Ref<IEntityAction> AbstractCursorMode::GetModeCharacterAction(CharacterModelBase* character) {
    return CheckCharacterDomainParameters(character) ? GetSpecifiedCharacterAction(character) : Ref<IEntityAction>();
}

bool CursorModeMain::AllowEntityRollOver(IInteractiveEntity* entity) const { return entity && entity->selectable(); }
bool CursorModeMain::CheckCharacterDomainParameters(CharacterModelBase* character) const {
    return character->canHandleActions();
}
Ref<IEntityAction> CursorModeMain::GetSpecifiedCharacterAction(CharacterModelBase* character) {
    return Applied(character->GetMainAction());
}
