#pragma once
#include "features/production/PlanRewardItem.h"

class QueueFactoryPlanRewardItem;

// Lifts a recipe's product out of its list. A drag sideways scrolls the list instead.
class QueueFactoryDraggableComponent : public Component, public IDrag {
public:
    static bool DraggedUp(Vec2 way) { return way.length() > 1e-5f && way.y / way.length() > 0.4f; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override { DropImage(); }

    Signal<> DragStarted, DragEnded;

private:
    QueueFactoryPlanRewardItem* planRewardItem() const;
    bool CanActivateThePlanOn(SceneObject* object) const;
    void DropImage();

    Ref<ImageLoader> draggableItemImage;  // while it is dragged up
    VIEW(QueueFactoryDraggableComponent)
};

// A recipe of a queue; the chosen one stands higher.
class QueueFactoryPlanRewardItem : public PlanRewardItem {
public:
    QueueFactoryPlanModel* recipe() const { return As<QueueFactoryPlanModel>(Plan); }

    void DrawItem() override;
    void OnItemSelect() override { SetRaised(true); }
    void OnItemDeselect() override { SetRaised(false); }
    void StartPlan();
    void OnCreate() override;

    Signal<QueueFactoryPlanRewardItem*> DragStarted, DragEnded;

private:
    void SetRaised(bool value);
    void OnDragStarted() { DragStarted.Invoke(this); }
    void OnDragEnded() { DragEnded.Invoke(this); }
    VIEW(QueueFactoryPlanRewardItem)
};
