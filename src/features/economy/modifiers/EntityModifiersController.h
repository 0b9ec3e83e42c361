#pragma once
#include "engine/core/Dictionary.h"
#include "features/economy/modifiers/IModifiersHandler.h"

// The modifiers that apply to one entity, by their types. The entity owns it and hears of every change.
class EntityModifiersController : public Object {
public:
    using Modifiers = std::vector<Ref<ModifierModel>>;
    EntityModifiersController(IModifiersHandler* modifiersHandler, IModifiableEntity* target);

    bool hasModifiers() const { return !modifiers.empty(); }
    void InitEntityModifiers();  // those that were there before the entity, or before it could be modified
    float GetModifiersValue(BaseModifierStrategy* strategy) const;
    ModifierModel* GetOptimalModifier(BaseModifierStrategy* strategy) const;
    Modifiers GetActiveModifiers(BaseModifierStrategy* strategy) const;
    void Clear();
    void ShowPerksWindow() const;

private:
    void AddModifier(ModifierModel* model);
    void OnModifierRemove(ModifierModel* model);
    const Modifiers& Of(BaseModifierStrategy* strategy) const;

    Dictionary<std::string, Modifiers> modifiers;
    IModifiersHandler* modifiersHandler;
    IModifiableEntity* target;
};
