/*
 * Keeps the choice of a recipe while its cards scroll in and out, and sizes the panel that holds
 * them. A tap, a drag and ShowPlan end in SelectItem, which marks the plan and lifts its card;
 * StartActivePlan later needs only the remembered plan.
 */
#include "features/production/queues/QueueFactoryRecipesLoader.h"
#include "engine/scene/Parts.h"
#include "ui/hints/HelperController.h"

PARTS(QueueFactoryRecipesLoader, ItemLoader::ScrollableItemLoader)
PARTS(QueueFactoryPlansPanelView, UIComponent, PlansItemLoader, recipeWidth, sides)

void QueueFactoryRecipesLoader::AddListeners(BaseRenderableItem* item) {
    auto* recipe = As<QueueFactoryPlanRewardItem>(item);
    recipe->OnClick.Add(this, &QueueFactoryRecipesLoader::OnItemClick);
    recipe->DragStarted.Add(this, &QueueFactoryRecipesLoader::OnItemDragStarted);
    recipe->DragEnded.Add(this, &QueueFactoryRecipesLoader::OnItemDragEnded);
}

QueueFactoryPlanRewardItem* QueueFactoryRecipesLoader::GetItemByModel(const PlanModelBase* plan) const {
    // Only a plan that has a card at present is found, so callers must expect null.
    for (auto& item : itemArray()) {
        if (item->HasEqualData(plan)) return As<QueueFactoryPlanRewardItem>(item);
    }
    return nullptr;
}

void QueueFactoryRecipesLoader::ShowPlan(PlanModelBase* plan, std::function<void()> onComplete) {
    HelperController::HideHelper(true);
    DeselectAllItems();
    const auto found = std::ranges::find_if(data(), [=](auto& one) { return As<PlanModelBase>(one) == plan; });
    // The card is looked up after the scroll, as it may not exist before. The weak pointer covers
    // a loader that is gone by then.
    const auto select = [self = Weak<QueueFactoryRecipesLoader>(this), plan = Ref(plan), onComplete] {
        auto* item = self ? self->GetItemByModel(plan) : nullptr;
        if (!item) return;
        self->SelectItem(item);
        onComplete();
    };
    SpringToItemAt(static_cast<int>(found - data().begin()), 0.2f, select);
}

void QueueFactoryRecipesLoader::SelectItem(QueueFactoryPlanRewardItem* item) {
    // Has to come first: it takes the flag from the old plan, which _selectedPlan still names
    // here.
    DeselectAllItems();
    _selectedPlan = item->recipe();
    _selectedPlan->selected = true;
    item->OnItemSelect();
}

void QueueFactoryRecipesLoader::DeselectAllItems() {
    if (_selectedPlan) _selectedPlan->selected = false;
    for (auto& item : itemArray()) item->OnItemDeselect();
}

void QueueFactoryRecipesLoader::ClearSelectedItem() {
    DeselectAllItems();
    _selectedPlan = nullptr;
}

void QueueFactoryRecipesLoader::StartActivePlan() {
    if (!_selectedPlan) return;
    _selectedPlan->StartPlan();
    HelperController::HideHelper(true);
}

void QueueFactoryRecipesLoader::OnItemClick(PlanRewardItem* item) {
    auto* recipe = As<QueueFactoryPlanRewardItem>(item);
    PlanSelected.Invoke(recipe);
    SelectItem(recipe);
}

void QueueFactoryRecipesLoader::OnItemDragStarted(QueueFactoryPlanRewardItem* item) {
    SelectItem(item);
    ItemDragStarted.Invoke(item);
}

void QueueFactoryPlansPanelView::DrawPlans(const std::vector<Ref<PlanModelBase>>& plans) {
    PlansItemLoader->Init("queue-factory-plan-reward-item");
    PlansItemLoader->SetData(plans);
    AdjustPanelSize();
    PlansItemLoader->Redraw();
}

// The row in which it stands gives it no more than the screen has.
void QueueFactoryPlansPanelView::AdjustPanelSize() {
    // Needs the data set before. With recipeWidth 100 and sides 40, three recipes ask for 3 * 100
    // + 40 = 340.
    node->Need<SizeHint>()->preferred.x = static_cast<float>(PlansItemLoader->data().size()) * recipeWidth + sides;
    node->MarkChanged(true);
    // Laid out at once, so that the Redraw after it meets the new width.
    Layout::Now(node->parent());
}
