/*
 * Keeps the modifiers that apply to one entity, sorted by type, and passes them to strategies that
 * combine them. Models come in through the handler's signal or through InitEntityModifiers, pass
 * the filter in AddModifier, and leave by their own RemoveSignal. The entity is told after the
 * lists have changed, so what it reads in OnModifierChange is already current.
 */
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/modifiers/ModifiersHandler.h"

EntityModifiersController::EntityModifiersController(IModifiersHandler* modifiersHandler, IModifiableEntity* target)
    : modifiersHandler(modifiersHandler), target(target) {
    if (modifiersHandler) modifiersHandler->AddModifierSignal().Add(this, &EntityModifiersController::AddModifier);
}

void EntityModifiersController::InitEntityModifiers() {
    // A controller that already holds something skips this, or the same models would be listed and
    // subscribed to twice.
    if (hasModifiers() || !modifiersHandler) return;
    for (auto& model : modifiersHandler->Modifiers()) AddModifier(model);
}

void EntityModifiersController::AddModifier(ModifierModel* model) {
    if (!model->AllowEntityModify(target)) return;
    modifiers[model->Type()].push_back(model);
    model->RemoveSignal.Add(this, &EntityModifiersController::OnModifierRemove);
    target->OnModifierChange(model->Type());
}

void EntityModifiersController::OnModifierRemove(ModifierModel* model) {
    auto* own = modifiers.Find(model->Type());
    if (!own) return;
    std::erase(*own, model);
    // hasModifiers looks at the keys alone, so a type with an empty list must not stay.
    if (own->empty()) modifiers.Remove(model->Type());
    target->OnModifierChange(model->Type());
}

const EntityModifiersController::Modifiers& EntityModifiersController::Of(BaseModifierStrategy* strategy) const {
    // Lets Of return a reference when there is no strategy or no modifier of its type.
    static const Modifiers none;
    auto* own = strategy ? modifiers.Find(strategy->type()) : nullptr;
    return own ? *own : none;
}

float EntityModifiersController::GetModifiersValue(BaseModifierStrategy* strategy) const {
    return strategy ? strategy->GetModifiersValue(Of(strategy)) : 0;
}
ModifierModel* EntityModifiersController::GetOptimalModifier(BaseModifierStrategy* strategy) const {
    return strategy ? strategy->GetOptimalModifier(Of(strategy)) : nullptr;
}
EntityModifiersController::Modifiers EntityModifiersController::GetActiveModifiers(
    BaseModifierStrategy* strategy) const {
    return strategy ? strategy->GetActiveModifiers(Of(strategy)) : Modifiers();
}

// Unhooks from the models before dropping them, and doesn't tell the entity. The handler's signal
// stays connected, so new modifiers can still arrive.
void EntityModifiersController::Clear() {
    for (auto& [type, models] : modifiers)
        for (auto& model : models) model->RemoveSignal.Remove(this, &EntityModifiersController::OnModifierRemove);
    modifiers = {};
}

void EntityModifiersController::ShowPerksWindow() const {
    if (auto* handler = As<ModifiersHandler>(modifiersHandler)) handler->ShowModifiersWindow(0);
}
