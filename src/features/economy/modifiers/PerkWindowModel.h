#pragma once
#include "features/economy/modifiers/ModifiersHandler.h"
#include "ui/windows/WindowBaseModel.h"

// All modifiers of the player, and what each is good for.
class PerkWindowModel : public WindowBaseModel {
public:
    PerkWindowModel(IUserData* userData, ModifiersHandler* handler);
    const std::vector<Ref<ModifierModel>>& GetModifiers() const { return _handler->Modifiers(); }
    ModifierModel* GetConcreteModifier() const { return _handler->GetModifier(highlightModifierId); }

    IUserData* const userData;
    int highlightModifierId = 0;  // comes into view when the window opens

private:
    ModifiersHandler* _handler;  // which keeps this
};
