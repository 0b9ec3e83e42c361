/*
 * Gives an object that only announces something its translated text and its image, both read from
 * the static data, and a main action that opens the window for them.
 */
#include "world/objects/ComingSoonModel.h"
#include "app/base/Translator.h"
#include "data/objects/Decorations.h"
#include "world/actions/WindowActions.h"

std::string ComingSoonModel::description() const {
    return Translate(StaticAs<ComingSoonObjectData>().descriptionAlias());
}
std::string ComingSoonModel::imageUrl() const { return StaticAs<ComingSoonObjectData>().imageUrl(); }

Ref<IEntityAction> ComingSoonModel::GetMainAction() { return New<ComingSoonWindowAction>(this, userData); }
