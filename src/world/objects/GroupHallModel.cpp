/*
 * Gives the group hall a renderer of its own and a simple window as main action, and reports
 * through the group handler when its last building stage is done.
 */
#include "world/objects/GroupHallModel.h"
#include "app/base/IUserData.h"
#include "features/social/GroupHandler.h"
#include "world/actions/WindowActions.h"
#include "world/renderers/StateRendererKinds.h"

Ref<IEntityAction> GroupHallModel::GetMainAction() { return New<ShowComingSoonSimpleWindowAction>(this, userData); }

void GroupHallModel::InitRenderer() { renderer = New<UserGroupDecorationStateRenderer>(); }

// Without a group handler nobody is told, and the construction is not disturbed.
void GroupHallModel::AfterLastBuildup() {
    if (auto* group = userData->groupHandler()) group->groupHallConstructSignal().Invoke();
}
