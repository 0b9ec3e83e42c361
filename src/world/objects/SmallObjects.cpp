/*
 * Holds the behaviour of several small object kinds, which mostly consists of choosing the action
 * for a click. Decorations leave that choice to the interaction config in their static data, while
 * the other kinds here create a fixed action. The group hall also reports when its last buildup is
 * over, and the visit start point chooses a place for a character and keeps it.
 */
#include "world/objects/SmallObjects.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/objects/Decorations.h"
#include "features/characters/customization/CustomizationActions.h"
#include "features/social/GroupHandler.h"
#include "foundation/MathUtils.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/WindowActions.h"
#include "world/renderers/StateRendererKinds.h"

// Attributes of another kind, or none, count as no support.
bool DecorationModel::SupportDecorationAbove() const {
    auto* attributes = As<DecorationAttributes>(objectAttributes);
    return attributes && attributes->SupportDecorationAbove;
}

Ref<IEntityAction> DecorationModel::GetMainAction() {
    auto* definition = As<DecorationObjectData>(staticModel);
    // Both the definition and its config may be missing; the decoration then has no main action
    // and a click does nothing of its own.
    auto* interaction = definition ? definition->getInteractionConfig() : nullptr;
    return interaction ? interaction->CreateAction(this, userData) : nullptr;
}

Ref<IEntityAction> DecorationInteractionConfig::CreateAction(DecorationModel* target, IUserData* userData) {
    // The window data is built anew for each action from the config, which is shared static data.
    return New<ShowInfoWindowAction>(target, userData, New<InfoWindowDataBase>(infoWindowData));
}
Ref<IEntityAction> DecorationWithHintConfig::CreateAction(DecorationModel* target, IUserData* userData) {
    return New<ShowDecorationHintMessageAction>(target, userData, messageAlias);
}

void DecorationModel::ShowHintMessage(const std::string& message) const {
    userData->uiModel()->ShowErrorNotification(message, GetPositionHintTextNotification());
}

std::string ComingSoonModel::description() const {
    return Translate(StaticAs<ComingSoonObjectData>().descriptionAlias());
}
std::string ComingSoonModel::imageUrl() const { return StaticAs<ComingSoonObjectData>().imageUrl(); }

Ref<IEntityAction> ComingSoonModel::GetMainAction() { return New<ComingSoonWindowAction>(this, userData); }
Ref<IEntityAction> GroupHallModel::GetMainAction() { return New<ShowComingSoonSimpleWindowAction>(this, userData); }

void GroupHallModel::InitRenderer() { renderer = New<UserGroupDecorationStateRenderer>(); }

void GroupHallModel::AfterLastBuildup() {
    // Without a group handler there is nobody to tell, and the buildup still ends normally.
    if (auto* group = userData->groupHandler()) group->groupHallConstructSignal().Invoke();
}

// The choice is random but made once. Later calls return the stored point, even if the object has
// been moved in the meantime.
Point VisitStartPointModel::GetCharacterStartPoint() {
    if (characterStartPoint) return *characterStartPoint;
    auto& points = staticModel->actionPoints;
    // Without action points in the static data, a spot on the object's bottom inner border serves
    // instead.
    if (points.empty()) characterStartPoint = GetRandomBottomInnerBorderPoint();
    else {
        auto& offset = *points[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(points.size())))];
        // Action points are offsets from the object: at 10, 20 an offset of 2, -1 gives 12, 19.
        characterStartPoint = Point(isoX() + static_cast<float>(offset.x), isoY() + static_cast<float>(offset.y));
    }
    return *characterStartPoint;
}

Ref<IEntityAction> CustomizationObjectModel::GetMainAction() { return New<CustomizationObjectAction>(this, userData); }
