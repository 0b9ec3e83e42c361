/*
 * Runs the windows where recipes are queued into slots. A recipe starts by a drag, by a tap on the
 * one already selected, or by a click on an empty slot; each way leads to the plan model's
 * StartPlan. The plan's AnimationStarted signal then makes the window fly a copy of the product to
 * the slot it got, and the row is redrawn on landing. QueueFactoryWindow adds workers: a plan
 * started without any is held until somebody is selected. Listeners are added with the target or
 * stage and have to be removed with them.
 */
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/production/FarmWindows.h"
#include "features/production/QueueFactorySlots.h"
#include "features/characters/WorkerSelector.h"
#include "net/CommandTypes.h"
#include "ui/DefaultLayout.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"
#include "world/LocationCameraController.h"
#include "world/characters/WorkersController.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/ILocationHandler.h"

namespace {
class QueueFactoryPlanRewardItem;

// What the recipes tell their window.
class IRecipeTarget {
public:
    // Items find the window with GetAbove, so they depend on this interface only and must sit
    // somewhere below an object that implements it.
    virtual void OnItemDragStarted(PlanRewardItem* item) = 0;
    virtual void OnItemDragEnded(PlanRewardItem* item, Vec2 position) = 0;
    virtual void AnimatePlanResource(PlanRewardItem* item) = 0;
};

// A recipe: a drag carries its product to a slot.
class QueueFactoryPlanRewardItem : public PlanRewardItem, public IDrag {
public:
    // Decides between scrolling and carrying by the direction since the press. With a way of (10,
    // 4) the length is about 10.8 and the limit 4.3, so 4 is too flat and the list scrolls. With
    // (3, 4) the limit is 2, and the product is lifted. Recipes not enabled for the player's level
    // can only scroll.
    void OnBeginDrag(PointerEvent& event) override {
        const Vec2 way = event.position - event.pressPosition;
        list = Input::Above<IDrag>(node);
        // The list hears of the drag before the choice is made, so OnEndDrag must close it there
        // even if the icon took over.
        if (list) list->OnBeginDrag(event);
        if (!IsEnabledForLevel() || std::abs(way.y) <= 0.4f * way.length()) return;  // sideways the list scrolls
        draggedIcon = CloneIcon(Canvas::Of(node)->node);
        // The icon stays under the pointer and would otherwise catch the events meant for what
        // lies beneath it.
        draggedIcon->SetHitAreaEnabled(false);
        node->GetAbove<IRecipeTarget>()->OnItemDragStarted(this);
        // Puts the new icon at the pointer at once, not only at the next move.
        OnDrag(event);
    }
    void OnDrag(PointerEvent& event) override {
        if (draggedIcon) draggedIcon->node->SetWorldPosition(event.position);
        else if (list) list->OnDrag(event);
    }
    void OnEndDrag(PointerEvent& event) override {
        // The member is cleared before the call, so the list gets exactly one end for each begin.
        if (list) std::exchange(list, nullptr)->OnEndDrag(event);
        if (!draggedIcon) return;
        // The carried icon goes before the window hears of the drop, because starting the plan can
        // create another clone for the flight.
        DropIcon();
        node->GetAbove<IRecipeTarget>()->OnItemDragEnded(this, event.position);
    }
    // The icon hangs under the canvas, not under this item, so it would stay on screen if the item
    // were disabled in the middle of a drag.
    void OnDisable() override {
        PlanRewardItem::OnDisable();
        DropIcon();
    }
    void AfterAddedToStage() override { recipe()->AnimationStarted.Add(this, &QueueFactoryPlanRewardItem::StartAnimation); }
    void AfterRemovedFromStage() override {
        // Unsubscribes before the base class cleans up, since recipe() still needs Plan.
        recipe()->AnimationStarted.Remove(this, &QueueFactoryPlanRewardItem::StartAnimation);
        PlanRewardItem::AfterRemovedFromStage();
    }
    // An unchecked cast: these items may only be given plans of the type QueueFactoryPlanModel.
    QueueFactoryPlanModel* recipe() const { return static_cast<QueueFactoryPlanModel*>(Plan.get()); }

private:
    void StartAnimation() { node->GetAbove<IRecipeTarget>()->AnimatePlanResource(this); }
    void DropIcon() {
        if (draggedIcon) draggedIcon->node->Destroy();
        draggedIcon = nullptr;
    }
    Ref<ImageLoader> draggedIcon;
    // Borrowed, and set only between the begin and the end of a drag.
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
        planLoader->PlanSelected.Add(this, &QueueFarmWindow::OnPlanSelected);
        queueSlotLoader->Init("queue-factory-slot-item");
        queueSlotLoader->SetChips(220);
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
    // A drop counts on the row of slots or anywhere outside the window's content; a drop elsewhere
    // inside cancels. The position does not choose the slot: the factory does that.
    void OnItemDragEnded(PlanRewardItem* item, Vec2 position) override {
        queueSlotLoader->StopSlotPulsating();
        const bool onSlots = queueSlotLoader->node->worldRect().Contains(position), outside = !frame->transformContent->worldRect().Contains(position);
        if (onSlots || outside) StartPlan(item->Plan);
    }

    // The product flies to the slot that it got.
    void AnimatePlanResource(PlanRewardItem* item) override {
        auto* slot = factory()->GetLastEngagedSlot();
        // Without an engaged slot there is nowhere to fly, so the row is just redrawn.
        if (!slot) return DrawQueueSlotLoader();
        // Set before the row gets new data, so that anything drawn during the flight can see it.
        // OnIconLanded clears it.
        slot->AnimationPlaying = true;
        ImageLoader* icon = item->CloneIcon(node);
        icon->SetHitAreaEnabled(false);
        icon->node->ToLast();
        // Remembered weakly so that closing the window can destroy icons still in the air, while
        // those that landed simply read as null.
        flights.emplace_back(icon);
        queueSlotLoader->SetData(factory()->GetSlots());
        // The flight starts once the row has brought the slot into view. If it cannot, the icon
        // lands at once; otherwise the flag and the icon would remain. The icon is captured weakly
        // because it may be destroyed before the callback comes.
        if (!queueSlotLoader->ShowConcreteItem(slot, [this, slot = Ref(slot), icon = Weak(icon)] { Fly(slot, icon); }, false)) OnIconLanded(slot, icon);
    }

    static constexpr float SCALE_RATIO = 0.55f;
    Ref<TextField> freeSlotLabel;
    Ref<QueueFactorySlotsLoader> queueSlotLoader;

protected:
    QueueFactoryObjectModel* factory() const { return As<QueueFactoryObjectModel>(target); }
    const char* planItemType() const override { return "queue-factory-plan-reward-item"; }
    QueueFactoryWindowModel* queueModel() const { return As<QueueFactoryWindowModel>(model); }

    // Called after each completed command; QueueFactoryWindow uses it to refresh its workers.
    virtual void OnQueueFactoryUpdate() {}
    void DrawContent() override {
        PlansWindow::DrawContent();
        DrawQueueSlotLoader();
        UpdateFreeSlotCount();
    }
    void StartPlan(PlanModelBase* plan) override { static_cast<QueueFactoryPlanModel*>(plan)->StartPlan(); }
    void AfterRemovedFromStage() override {
        // Tweens are killed before their nodes are destroyed, or a finished move would still call
        // OnIconLanded for a window that has closed.
        for (auto& icon : std::exchange(flights, {})) if (icon) Tween::KillAll(icon->node), icon->node->Destroy();
        // The landings that would have cleared these flags no longer come, and the slot models
        // outlive the window.
        for (auto& slot : factory()->GetSlots()) slot->AnimationPlaying = false;
        factory()->CommandHandleCompleteSignal.Remove(this, &QueueFarmWindow::UpdateWindowViewHandler);
        if (!target) return;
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
        // With 2 free slots out of 5 unlocked ones the text ends in "2/5"; locked slots are not
        // counted.
        freeSlotLabel->SetText(Translate("ui_queue_factory_free_slot") + " " + std::to_string(factory()->GetFreeSlotCount()) + "/" + std::to_string(factory()->GetUnlockedSlotCount()));
    }
    void UpdateWindowViewHandler(const std::string& command) {
        // Starting and enqueuing do not redraw the row here because AnimatePlanResource and
        // OnIconLanded do so around the flight. The free count and the ingredients are refreshed
        // for every command.
        if (command != CommonCommandTypes::QUEUE_FACTORY_START && command != CommonCommandTypes::QUEUE_FACTORY_ENQUEUE) DrawQueueSlotLoader();
        UpdateFreeSlotCount();
        OnQueueFactoryUpdate();
        if (planLoader->selectedPlan) _ingredientsBlock->ReloadData(planLoader->selectedPlan);
    }
    void OnEmptySlotClick() { if (planLoader->selectedPlan) StartPlan(planLoader->selectedPlan); }
    // The first tap selects a recipe and a second one starts it. This relies on the signal
    // arriving before the loader records the new choice; otherwise the first tap would start it
    // too.
    void OnPlanSelected(PlanRewardItem* item) { if (item->Plan == planLoader->selectedPlan) StartPlan(item->Plan); }
    void Fly(QueueFactorySlotModel* slot, ImageLoader* icon) {
        auto* place = queueSlotLoader->GetTargetSlot(slot);
        // Either may be missing by now: the icon if it was destroyed, the place if the row has no
        // item for the slot. Landing directly still clears the flag.
        if (!icon || !place) return OnIconLanded(slot, icon);
        // The shrinking runs from 0.3 to 0.8 while the move ends at 0.5, so it is still going on
        // at the landing. That is why OnIconLanded kills the tweens first.
        Animate::Scale(icon->node, SCALE_RATIO, 0.5f)->SetDelay(0.3f);
        // World space is needed as the icon and the slot have different parents. The Refs keep
        // both objects alive until the callback.
        Animate::Move(icon->node, place->node->worldRect().center(), 0.5f, Space::World)->OnComplete([this, slot = Ref(slot), icon = Ref(icon)] { OnIconLanded(slot, icon); });
    }
    // Ends a flight, whether it was flown or skipped, and accepts a null icon. The flag is cleared
    // before the target is checked, so the slot is released even when the window has lost its
    // target.
    void OnIconLanded(QueueFactorySlotModel* slot, ImageLoader* icon) {
        slot->AnimationPlaying = false;
        if (icon) Tween::KillAll(icon->node), icon->node->Destroy();
        if (!target) return;
        queueSlotLoader->SetData(factory()->GetSlots());
        queueSlotLoader->ShowConcreteItem(slot);
    }

    std::vector<Weak<ImageLoader>> flights;
    VIEW(QueueFarmWindow)
};
PARTS(QueueFarmWindow, PlansWindow, freeSlotLabel, queueSlotLoader)
TEMPLATE(QueueFarmWindow, "Prefabs/Windows/QueueFarm/QueueFarmWindow")

// With those who do the work. The map shows the place meanwhile.
class QueueFactoryWindow : public QueueFarmWindow {
public:
    void Init() override {
        QueueFarmWindow::Init();
        // Selecting and removing share one handler, since both change which workers the plans are
        // reckoned with.
        characterSelector->selectSignal.Add(this, &QueueFactoryWindow::UpdatePlans);
        characterSelector->removeCharacterSignal.Add(this, &QueueFactoryWindow::UpdatePlans);
        characterSelector->executeSlotWorkerHelperSignal.Add(this, &QueueFactoryWindow::ExecuteSlotHelper);
    }
    Ref<WorkerSelector> characterSelector;

protected:
    WorkersController* workerController() const { return target->userData->locationHandler()->workerController(); }
    LocationCameraController* camera() const { return target->userData->cursorModesController()->inputStateHandler()->dependenceLinks->cameraController(); }

    // The base runs first because factory() and the controllers are reached through the target it
    // sets.
    void AfterSetTarget() override {
        QueueFarmWindow::AfterSetTarget();
        auto& look = factory()->queueAttributes();
        factory()->OnStartPlanWithoutWorkersSignal.Add(this, &QueueFactoryWindow::OnStartPlanWithoutWorkers);
        factory()->ShowObjectOnMap({static_cast<float>(look.ZoomOffsetX), static_cast<float>(look.ZoomOffsetY)}, false, nullptr);
        camera()->SetZoomSmooth(static_cast<float>(look.InterfaceZoom), 0.5f);
        workerController()->characterCountChangeSignal.Add(this, &QueueFactoryWindow::ReloadWorkerLoader);
    }
    // Undoes AfterSetTarget and must run while the target is still set, so the base comes last.
    // The worker controller is checked for null; the rest relies on the target alone.
    void RemoveTargetListeners() override {
        if (!target) return;
        if (auto* workers = workerController()) workers->characterCountChangeSignal.Remove(this, &QueueFactoryWindow::ReloadWorkerLoader);
        factory()->OnStartPlanWithoutWorkersSignal.Remove(this, &QueueFactoryWindow::OnStartPlanWithoutWorkers);
        factory()->ResetPlans();
        camera()->RestoreZoom(0.5f);
        characterSelector->Clear();
        // Otherwise a worker selected later could start a plan that belongs to the previous
        // target.
        waitingPlan = nullptr;
        QueueFarmWindow::RemoveTargetListeners();
    }
    // The worker list and slots are filled before anybody is pointed out, as there must be items
    // to point at.
    void DrawContent() override {
        ReloadWorkerLoader();
        DrawCharacterSelector();
        QueueFarmWindow::DrawContent();
        auto* people = queueModel();
        characterSelector->ShowLibCharacters(people->charactersLibIds);
        characterSelector->ShowConcreteCharacters(people->charactersIds);
    }
    void OnQueueFactoryUpdate() override { DrawCharacterSelector(); }

private:
    void ReloadWorkerLoader() { characterSelector->DrawCharacterLoader(workerController()); }
    // A busy factory shows those at work and locks the choice; an idle one shows the workers
    // selected before and lets the player change them. The plans are updated last, from what the
    // selector then holds.
    void DrawCharacterSelector() {
        const bool busy = factory()->isBusy();
        characterSelector->DrawSlotLoader(busy ? factory()->GetWorkingCharacters() : factory()->selectedWorkers, factory()->requiredCharacterCount());
        busy ? characterSelector->Lock() : characterSelector->Unlock();
        factory()->UpdatePlansByWorkers(characterSelector->selectedWorkers);
    }
    void UpdatePlans() {
        factory()->UpdatePlansByWorkers(characterSelector->selectedWorkers);
        if (auto plan = waitingPlan; plan && characterSelector->HasSelectedWorkers()) {
            // Cleared before StartPlan: if the start again finds no workers,
            // OnStartPlanWithoutWorkers stores the plan anew, and clearing afterwards would lose
            // it.
            waitingPlan = nullptr;
            plan->StartPlan();
        }
    }
    void ExecuteSlotHelper() {
        // Hiring may finish after the window has closed or lost its target, so the callback holds
        // the window weakly and checks both.
        workerController()->ExecuteSlotWorkerHelper(target->GetRandomBottomInnerBorderPoint(), [self = Weak<QueueFactoryWindow>(this)](auto& hired) { if (self && self->target) self->characterSelector->TrySelectWorkers(hired); });
    }
    void OnStartPlanWithoutWorkers(PlanModelBase* plan) {
        // The plan is stored before the selector is asked, because its select signal leads to
        // UpdatePlans, which looks for it there.
        waitingPlan = static_cast<QueueFactoryPlanModel*>(plan);
        characterSelector->SelectWorkerByPriority();
    }
    Ref<QueueFactoryPlanModel> waitingPlan;  // it starts as soon as somebody is chosen
    VIEW(QueueFactoryWindow)
};
PARTS(QueueFactoryWindow, QueueFarmWindow, characterSelector)
TEMPLATE(QueueFactoryWindow, "Prefabs/Windows/QueueFactory/QueueFactoryWindow")
}
