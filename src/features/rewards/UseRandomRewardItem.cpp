/*
 * Draws a possible reward as a chip that answers a click with a hint, made from the name and
 * translated description of its resource.
 */
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/SmallResourceItem.h"
#include "ui/hints/Hints.h"

namespace {
// What may come, too: a resource, which a tap explains.
class UseRandomRewardItem : public BaseAbstractResourceItem {
public:
    using BaseAbstractResourceItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        auto* choice = As<RandomSetChoice>(renderedModel);
        // Accepts a RandomSetChoice, which is unwrapped to its resource, or a resource passed
        // directly; the base only gets the resource, and InitHint reads it from there.
        BaseAbstractResourceItem::Init(choice ? choice->resource : renderedModel);
        // Needed for the item to receive the clicks that open the hint.
        SetHitAreaEnabled(true);
    }
    void OnCreate() override {
        BecomeChip();
        BaseAbstractResourceItem::OnCreate();
    }

protected:
    void InitHint() override { hintBase->Init(resource->name, Translate(resource->descriptionAlias)); }
    void OnMouseClickHandler() override {
        BaseAbstractResourceItem::OnMouseClickHandler();
        ShowHint();
    }

private:
    VIEW(UseRandomRewardItem)
};
PARTS(UseRandomRewardItem, BaseAbstractResourceItem)
TEMPLATE(UseRandomRewardItem, "Prefabs/Items/UseRandomRewardItem")
TEMPLATE(UseRandomRewardItem, "Prefabs/Items/WareSocialHintRewardItem")
}  // namespace
