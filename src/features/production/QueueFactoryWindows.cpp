#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/production/FarmWindows.h"
#include "features/production/QueueFactorySlots.h"
#include "net/CommandTypes.h"
#include "ui/DefaultLayout.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

namespace {
class QueueFactoryPlanRewardItem;

// What the recipes tell their window.
class IRecipeTarget {
public:
    virtual void OnItemDragStarted(PlanRewardItem* item) = 0;
    virtual void OnItemDragEnded(PlanRewardItem* item, Vec2 position) = 0;
    virtual void AnimatePlanResource(PlanRewardItem* item) = 0;
};

// A recipe: a drag carries its product to a slot.
class QueueFactoryPlanRewardItem : public PlanRewardItem, public IDrag {
public:
    void OnBeginDrag(PointerEvent& event) override {
        const Vec2 way = event.position - event.pressPosition;
        list = Input::Above<IDrag>(node);
        if (list) list->OnBeginDrag(event);
        if (!IsEnabledForLevel() || std::abs(way.y) <= 0.4f * way.length()) return;  // sideways the list scrolls
        draggedIcon = CloneIcon(Canvas::Of(node)->node);
        draggedIcon->SetHitAreaEnabled(false);
        node->GetAbove<IRecipeTarget>()->OnItemDragStarted(this);
        OnDrag(event);
    }
    void OnDrag(PointerEvent& event) override {
        if (draggedIcon) draggedIcon->node->SetWorldPosition(event.position);
        else if (list) list->OnDrag(event);
    }
    void OnEndDrag(PointerEvent& event) override {
        if (list) std::exchange(list, nullptr)->OnEndDrag(event);
        if (!draggedIcon) return;
        DropIcon();
        node->GetAbove<IRecipeTarget>()->OnItemDragEnded(this, event.position);
    }
    void OnDisable() override {
        PlanRewardItem::OnDisable();
        DropIcon();
    }
    void AfterAddedToStage() override { recipe()->AnimationStarted.Add(this, &QueueFactoryPlanRewardItem::StartAnimation); }
    void AfterRemovedFromStage() override {
        recipe()->AnimationStarted.Remove(this, &QueueFactoryPlanRewardItem::StartAnimation);
        PlanRewardItem::AfterRemovedFromStage();
    }
    QueueFactoryPlanModel* recipe() const { return static_cast<QueueFactoryPlanModel*>(Plan.get()); }

private:
    void StartAnimation() { node->GetAbove<IRecipeTarget>()->AnimatePlanResource(this); }
    void DropIcon() {
        if (draggedIcon) draggedIcon->node->Destroy();
        draggedIcon = nullptr;
    }
    Ref<ImageLoader> draggedIcon;
    IDrag* list = nullptr;
    VIEW(QueueFactoryPlanRewardItem)
};
PARTS(QueueFactoryPlanRewardItem, PlanRewardItem)
TEMPLATE(QueueFactoryPlanRewardItem, "Prefabs/Items/QueueFactory/QueueFactoryPlanRewardItem")

// The recipes, the row of slots, and what the chosen recipe needs.
class QueueFarmWindow : public PlansWindow, public IRecipeTarget {
public:
    void Init() override {
        PlansWindow::Init();
        planLoader->Init("queue-factory-plan-reward-item");
        planLoader->PlanSelected.Add(this, &QueueFarmWindow::OnPlanSelected);
        queueSlotLoader->Init("queue-factory-slot-item");
        queueSlotLoader->node->Need<ItemBoard>()->chipSize = 200;
    }
    void AfterAddedToStage() override {
        PlansWindow::AfterAddedToStage();
        factory()->CommandHandleCompleteSignal.Add(this, &QueueFarmWindow::UpdateWindowViewHandler);
        factory()->SlotClickSignal.Add(this, &QueueFarmWindow::OnEmptySlotClick);
    }

    void OnItemDragStarted(PlanRewardItem* item) override {
        planLoader->SelectPlan(item->Plan);
        queueSlotLoader->StartSlotPulsating();
    }
    void OnItemDragEnded(PlanRewardItem* item, Vec2 position) override {
        queueSlotLoader->StopSlotPulsating();
        const bool onSlots = queueSlotLoader->node->worldRect().Contains(position), outside = !frame->transformContent->worldRect().Contains(position);
        if (onSlots || outside) StartPlan(item->Plan);
    }

    // The product flies to the slot that it got.
    void AnimatePlanResource(PlanRewardItem* item) override {
        auto* slot = factory()->GetLastEngagedSlot();
        if (!slot) return DrawQueueSlotLoader();
        slot->AnimationPlaying = true;
        DrawQueueSlotLoader();
        auto* target = queueSlotLoader->GetTargetSlot(slot);
        if (!target) return OnIconLanded(slot, nullptr);
        ImageLoader* icon = item->CloneIcon(node);
        icon->SetHitAreaEnabled(false);
        icon->node->ToLast();
        Animate::Scale(icon->node, SCALE_RATIO, 0.5f)->SetDelay(0.3f);
        Animate::Move(icon->node, target->node->worldRect().center(), 0.5f, Space::World)->OnComplete([this, slot = Ref(slot), icon = Ref(icon)] { OnIconLanded(slot, icon); });
        flights.emplace_back(icon);
    }

    static constexpr float SCALE_RATIO = 0.55f;
    Ref<TextField> freeSlotLabel;
    Ref<QueueFactorySlotsLoader> queueSlotLoader;

protected:
    QueueFactoryObjectModel* factory() const { return As<QueueFactoryObjectModel>(target); }
    QueueFactoryWindowModel* queueModel() const { return As<QueueFactoryWindowModel>(model); }

    void DrawContent() override {
        PlansWindow::DrawContent();
        DrawQueueSlotLoader();
        UpdateFreeSlotCount();
    }
    void StartPlan(PlanModelBase* plan) override { static_cast<QueueFactoryPlanModel*>(plan)->StartPlan(); }
    void AfterRemovedFromStage() override {
        for (auto& icon : std::exchange(flights, {})) if (icon) Tween::KillAll(icon->node, true);
        factory()->CommandHandleCompleteSignal.Remove(this, &QueueFarmWindow::UpdateWindowViewHandler);
        factory()->SlotClickSignal.Remove(this, &QueueFarmWindow::OnEmptySlotClick);
        queueModel()->showBuySlotHelper = false;
        PlansWindow::AfterRemovedFromStage();
    }

private:
    void DrawQueueSlotLoader() {
        queueSlotLoader->SetData(factory()->GetSlots());
        queueSlotLoader->DrawLoader();
    }
    void UpdateFreeSlotCount() {
        freeSlotLabel->SetText(Translate("ui_queue_factory_free_slot") + " " + std::to_string(factory()->GetFreeSlotCount()) + "/" + std::to_string(factory()->GetUnlockedSlotCount()));
    }
    void UpdateWindowViewHandler(const std::string& command) {
        if (command != CommonCommandTypes::QUEUE_FACTORY_START && command != CommonCommandTypes::QUEUE_FACTORY_ENQUEUE) DrawQueueSlotLoader();
        UpdateFreeSlotCount();
        if (planLoader->selectedPlan) _ingredientsBlock->ReloadData(planLoader->selectedPlan);
    }
    void OnEmptySlotClick() { if (planLoader->selectedPlan) StartPlan(planLoader->selectedPlan); }
    void OnPlanSelected(PlanRewardItem* item) { if (item->Plan == planLoader->selectedPlan) StartPlan(item->Plan); }
    void OnIconLanded(QueueFactorySlotModel* slot, ImageLoader* icon) {
        slot->AnimationPlaying = false;
        if (icon) icon->node->Destroy();
        if (!target) return;
        DrawQueueSlotLoader();
        if (auto* item = queueSlotLoader->GetTargetSlot(slot)) item->AttractAttention();
    }

    std::vector<Weak<ImageLoader>> flights;
    VIEW(QueueFarmWindow)
};
PARTS(QueueFarmWindow, PlansWindow, freeSlotLabel, queueSlotLoader)
TEMPLATE(QueueFarmWindow, "Prefabs/Windows/QueueFarm/QueueFarmWindow")
}
