/*
 * Ties list items to the library data of a resource. Init runs from the base outwards: the model
 * is cast and checked, the render base takes it, and then the small item turns on its hit area.
 */
#include "features/economy/costs/SmallResourceItem.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(BaseAbstractResourceItem, BaseRenderableItem)
PARTS(SmallResourceItem, BaseAbstractResourceItem)
PARTS(EventResourcesTakenItem, SmallResourceItem)
TEMPLATE(SmallResourceItem, "Prefabs/Items/SmallResourceItem")
TEMPLATE(SmallResourceItem, "Prefabs/Items/SmallResourceItemVertical")
TEMPLATE(EventResourcesTakenItem, "Prefabs/Items/EventResourcesTakenItem")

void BaseAbstractResourceItem::Init(IRenderableItem* renderedModel) {
    resource = As<AbstractResourceData>(renderedModel);
    // GetTitle and GetIconUrl read resource with no check, so a model of another type must stop
    // here.
    if (!resource) throw std::invalid_argument("BaseAbstractResourceItem. Data must be not null");
    BaseRenderableItem::Init(renderedModel);
}

void SmallResourceItem::Init(IRenderableItem* renderedModel) {
    BaseAbstractResourceItem::Init(renderedModel);
    SetHitAreaEnabled(true);
}

void EventResourcesTakenItem::OnCreate() {
    BecomeChip();
    SmallResourceItem::OnCreate();
}
