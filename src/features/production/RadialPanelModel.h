#pragma once
#include "features/hud/panels/PanelModelController.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/entities/ObjectModel.h"

// A ring of things around an object, to be dragged onto it and over others of its kind.
class RadialPanelModel : public PanelModelBase {
public:
    using Items = std::vector<Ref<IRenderableItem>>;
    RadialPanelModel(std::string type, ObjectModel* target) : PanelModelBase(std::move(type)), target(target) {
        about.Add(target);
    }

    virtual Items GetItems() const { return {}; }
    virtual std::string GetItemType() const { return "default"; }
    virtual void HandleItemDrag(BaseRenderableItem*) {}  // it leaves the menu
    Vec2 GetPosition() const { return target->screenPosition; }
    float width() const { return target->stateWidth(); }
    float height() const { return target->stateHeight(); }
    float HelperPointOffsetY() const { return std::max(0.f, target->stateHeight()) + HelperOffset; }

    static constexpr float HelperOffset = 15;
    std::string helperId;                         // of the hand that shows the drag; none: no hand
    Vec2 HelperOffsetPointA, HelperOffsetPointB;  // from where the items come, to the object
    const Ref<ObjectModel> target;
};
