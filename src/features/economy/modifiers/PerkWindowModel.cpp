/*
 * Names the window "perks" and translates its header once, at construction.
 */
#include "features/economy/modifiers/PerkWindowModel.h"
#include "app/base/Translator.h"

PerkWindowModel::PerkWindowModel(IUserData* userData, ModifiersHandler* handler)
    : WindowBaseModel("perks"), userData(userData), _handler(handler) {
    _headerText = Translate("ui_window_header_perks");
}
