#pragma once
#include "features/production/queues/QueueFactoryPlanRewardItem.h"
#include "ui/lists/ItemLoader.h"

// The recipes of a queue. Its choice is a plan, for the cards come and go as it scrolls.
class QueueFactoryRecipesLoader : public ItemLoader::ScrollableItemLoader {
public:
    QueueFactoryPlanRewardItem* GetItemByModel(const PlanModelBase* plan) const;
    void ShowPlan(PlanModelBase* plan, std::function<void()> onComplete);
    void SelectItem(QueueFactoryPlanRewardItem* item);
    void DeselectAllItems();  // they are lowered; the choice stays
    void ClearSelectedItem();
    void StartActivePlan();

    Signal<QueueFactoryPlanRewardItem*> PlanSelected;  // tapped, also a second time
    Signal<QueueFactoryPlanRewardItem*> ItemDragStarted;
    Signal<> ItemDragEnded;

protected:
    void AddListeners(BaseRenderableItem* item) override;

private:
    void OnItemClick(PlanRewardItem* item);
    void OnItemDragStarted(QueueFactoryPlanRewardItem* item);
    void OnItemDragEnded(QueueFactoryPlanRewardItem*) { ItemDragEnded.Invoke(); }

    Ref<QueueFactoryPlanModel> _selectedPlan;
    VIEW(QueueFactoryRecipesLoader)
};

// As wide as its recipes; with more of them than the screen takes, they scroll.
class QueueFactoryPlansPanelView : public UIComponent {
public:
    void DrawPlans(const std::vector<Ref<PlanModelBase>>& plans);

    Ref<QueueFactoryRecipesLoader> PlansItemLoader;

private:
    void AdjustPanelSize();

    float recipeWidth = 0;  // with the gap to the next
    float sides = 0;
    VIEW(QueueFactoryPlansPanelView)
};
