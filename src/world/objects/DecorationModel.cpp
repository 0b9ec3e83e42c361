/*
 * Lets the static data of a decoration decide what a click does. GetMainAction asks the
 * interaction config for an action, and the kind of config determines whether an info window or a
 * hint message follows.
 */
#include "world/objects/DecorationModel.h"
#include "app/base/IUserData.h"
#include "data/objects/Decorations.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/WindowActions.h"

// Attributes of another type count as no support.
bool DecorationModel::SupportDecorationAbove() const {
    auto* attributes = As<DecorationAttributes>(objectAttributes);
    return attributes && attributes->SupportDecorationAbove;
}

// Returns null when the static data is of another type or has no interaction config; such a
// decoration has no main action.
Ref<IEntityAction> DecorationModel::GetMainAction() {
    auto* definition = As<DecorationObjectData>(staticModel);
    auto* interaction = definition ? definition->getInteractionConfig() : nullptr;
    return interaction ? interaction->CreateAction(this, userData) : nullptr;
}

// Each call builds a new window data object from the config's own, so the action does not hand out
// the config's member itself.
Ref<IEntityAction> DecorationInteractionConfig::CreateAction(DecorationModel* target, IUserData* userData) {
    return New<ShowInfoWindowAction>(target, userData, New<InfoWindowDataBase>(infoWindowData));
}
Ref<IEntityAction> DecorationWithHintConfig::CreateAction(DecorationModel* target, IUserData* userData) {
    return New<ShowDecorationHintMessageAction>(target, userData, messageAlias);
}

void DecorationModel::ShowHintMessage(const std::string& message) const {
    userData->uiModel()->ShowErrorNotification(message, GetPositionHintTextNotification());
}
