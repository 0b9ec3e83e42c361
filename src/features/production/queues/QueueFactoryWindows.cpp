/*
 * Lets the player choose a recipe, start it and see its product fly to a slot. The first window
 * joins the recipe list, the slot row and the ingredients block: signals of the list set
 * SelectedPlanModel and detailedPlan, signals of the factory redraw the slots. The second window
 * adds workers, whose changes update the plans, and lets a plan that lacked one wait in
 * waitingPlan. The plans must be drawn before a target plan can be shown, since only those in
 * drawnPlans are accepted.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/economy/RandomSets.h"
#include "engine/core/Time.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/selection/WorkerSelector.h"
#include "features/orders/OrderSetItems.h"
#include "features/production/ProductionWindowModels.h"
#include "features/production/WorkerAssignment.h"
#include "features/production/queues/QueueFactoryIngredientsBlock.h"
#include "features/production/queues/QueueFactoryRecipesLoader.h"
#include "features/production/queues/QueueFactorySlots.h"
#include "net/CommandTypes.h"
#include "ui/controls/TextField.h"
#include "ui/controls/UseRandomView.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// The slots above, the recipes below. A recipe is chosen by a tap, and started by a second one, by a tap on a free
// slot or by a drag out of its list.
class QueueFarmWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        queueSlotLoader->Init();
        _ingredientsBlock->Init();
        recipes()->PlanSelected.Add(this, &QueueFarmWindow::OnPlanSelected);
        recipes()->ItemDragStarted.Add(this, &QueueFarmWindow::OnDragStarted);
        // The end of a drag concerns the slots alone, so it goes straight to the row.
        recipes()->ItemDragEnded.Add(queueSlotLoader.get(), &QueueFactorySlotsLoader::StopSlotPulsating);
    }
    void OnAnimationEnd() override {
        UpgradableObjectWindow::OnAnimationEnd();
        // Done when the window stands still, because the hand is placed by the card's position on
        // the screen.
        ShowTargetPlan();
    }

protected:
    QueueFactoryObjectModel* factory() const { return As<QueueFactoryObjectModel>(target); }
    QueueFactoryWindowModel* queueModel() const { return As<QueueFactoryWindowModel>(model); }

    void InitParameters() override {
        Hear(factory()->CommandHandleCompleteSignal, &QueueFarmWindow::UpdateWindowViewHandler);
        Hear(factory()->SlotClickSignal, &QueueFarmWindow::OnEmptySlotClick);
        // Hidden until a plan is chosen. ReloadIngredientsBlock also reads this state to tell the
        // first plan from a change of plans.
        _ingredientsBlock->SetVisible(false);
    }
    void DrawContent() override {
        DrawQueueSlotLoader();
        // A window drawn as a whole begins at page 1, while DrawQueueSlotLoader alone keeps the
        // page the player is on.
        queueSlotLoader->ShowPageByPagination(1);
        DrawPlanLoader();
        DrawUpgradeButton(target->HasUpgrade());
        UpdateFreeSlotCount();
        DrawUseRandomView();
        if (queueModel()->showBuySlotHelper) {
            HelperController::HideHelper(true);
            queueSlotLoader->NeedBuySlotHelper = true;
        }
    }
    void UpdateUI() override { ShowTargetPlan(); }

    // An upgrade makes the plans anew, and may bring slots.
    void OnObjectStateChange() override {
        // With the same plans there is nothing to rebuild here, and the choice survives. Changes
        // of the slots come in through the command signal.
        if (factory()->GetPlanModels() == drawnPlans) return;
        // The choice still names plans of the old list, so it goes before the new one is drawn.
        ClearChoice();
        _ingredientsBlock->SetVisible(false);
        DrawWindow();
    }
    void AfterRemovedFromStage() override {
        // Icons that have not landed must be removed here: this also clears AnimationPlaying in
        // the slot models. If it stayed set, a slot would go on being drawn as empty.
        RemoveAllIcons();
        ClearChoice();
        drawnPlans.clear();
        queueModel()->showBuySlotHelper = false;
        UpgradableObjectWindow::AfterRemovedFromStage();
    }
    virtual void OnQueueFactoryUpdate() {}
    virtual void OnDetailedPlanChange() {}
    void OnFocusIn() override { ShowSwipeHelper(); }

    void ShowSwipeHelper() {
        if (CanBeFocused) return;  // it would point over the window that covers this one
        // The hand shows a swipe that works, so it needs a plan that can start now and a card that
        // is in the list now.
        const bool canStart = SelectedPlanModel && SelectedPlanModel->canStart && SelectedPlanModel->isEnabled();
        auto* item = canStart ? recipes()->GetItemByModel(SelectedPlanModel) : nullptr;
        if (!item) return;
        const Vec2 middle = HelperController::GetScreenCenterPoint();
        auto help = New<HelperData>(item->node->worldRect().center() + Vec2{20, 10});
        // The swipe ends on the middle in x and a fifth beyond it in y: a centre of (540, 960)
        // gives (540, 1152).
        help->SetPositionB(Vec2{middle.x, 1.2f * middle.y});
        help->Type = HelperData::Swipe;
        help->Id = "planItemHelper";
        help->HasRestart = true;
        // A restart runs all the checks again and takes the card's new position. The weak pointer
        // covers a window that is gone by then.
        help->ShowHelper = [self = Weak<QueueFarmWindow>(this)] {
            if (self) self->ShowSwipeHelper();
        };
        HelperController::ShowHelper(help);
    }

    Ref<PlanModelBase> detailedPlan;  // was chosen last, and stays in the block after it was started

private:
    static constexpr float SCALE_RATIO = 0.55f, flightTime = 0.5f;

    QueueFactoryRecipesLoader* recipes() const { return queueFactoryPlansPanelView->PlansItemLoader; }

    void DrawQueueSlotLoader() {
        // New data may change the number of pages, so the page is remembered and clamped: page 3
        // becomes 2 if two are left. The max keeps the upper bound at 1 when there are no pages,
        // as std::clamp needs bounds in order.
        const int page = queueSlotLoader->currentPageNumber();
        queueSlotLoader->SetData(factory()->GetSlots());
        const int lastPage = std::max(1, queueSlotLoader->pagination->totalPageCount());
        queueSlotLoader->SetCurrentPageNumber(std::clamp(page, 1, lastPage));
        queueSlotLoader->DrawLoader();
    }
    void DrawPlanLoader() {
        // Kept for two tests: whether the factory has made new plans since, and whether a target
        // plan is among those shown.
        drawnPlans = factory()->GetPlanModels();
        for (auto& plan : drawnPlans)
            Hear(As<QueueFactoryPlanModel>(plan)->AnimationStarted, &QueueFarmWindow::AnimatePlanResource);
        queueFactoryPlansPanelView->DrawPlans(drawnPlans);
    }
    void UpdateFreeSlotCount() {
        freeSlotLabel->SetText(fmt::format("{} {}/{}", Translate("ui_queue_factory_free_slot"),
                                           factory()->GetFreeSlotCount(), factory()->GetUnlockedSlotCount()));
    }
    void DrawUseRandomView() {
        auto* windowConfig = CastWindowConfig<QueueFarmWindowConfigData>();
        // The view is an optional part, and the window's configuration can turn it off.
        if (!useRandomView || !windowConfig || !windowConfig->useRandomViewEnabled) return;
        const auto chances = target->useRandom();
        useRandomViewDecor->SetVisible(chances.empty());
        useRandomView->Init(AbstractItemLoader::Data(chances.begin(), chances.end()));
    }

    // The slot of a new plan is drawn when its product lands there.
    void UpdateWindowViewHandler(const std::string& command) {
        const bool begins =
            command == CommonCommandTypes::QUEUE_FACTORY_START || command == CommonCommandTypes::QUEUE_FACTORY_ENQUEUE;
        // A started plan is left to AnimatePlanResource, which draws the row at take-off and again
        // at landing.
        if (!begins) DrawQueueSlotLoader();
        if (command == CommonCommandTypes::QUEUE_FACTORY_TAKE_RESULT) movedUpAt = Time::seenTime;
        UpdateFreeSlotCount();
        OnQueueFactoryUpdate();
        if (detailedPlan) _ingredientsBlock->ReloadData(detailedPlan);  // its stock may have changed
    }

    // Choosing

    void ShowTargetPlan() {
        PlanModelBase* plan = queueModel()->targetPlan;
        // A target that is not in the list, such as a plan from before an upgrade, is ignored.
        if (!plan || !std::ranges::count(drawnPlans, Ref(plan))) return;
        SelectedPlanModel = plan;
        ReloadIngredientsBlock(plan);
        // The hand comes after the scroll, when the card exists and has been selected.
        recipes()->ShowPlan(plan, [self = Weak<QueueFarmWindow>(this)] {
            if (self) self->ShowSwipeHelper();
        });
    }
    void OnPlanSelected(QueueFactoryPlanRewardItem* item) {
        // The choice is dropped before the start, so taps on one card alternate: the first
        // chooses, the second starts, the third chooses again.
        if (item->Plan == SelectedPlanModel) {
            SelectedPlanModel = nullptr;
            return item->StartPlan();
        }
        SelectedPlanModel = item->Plan;
        // The old hand is taken down separately, for ShowSwipeHelper shows nothing when the new
        // plan cannot start.
        HelperController::HideHelper(true);
        ShowSwipeHelper();
        ReloadIngredientsBlock(item->Plan);
    }
    // The drop starts it: a tap afterwards only chooses.
    void OnDragStarted(QueueFactoryPlanRewardItem* item) {
        queueSlotLoader->StartSlotPulsating();
        // Without this, a tap on the card after the drop would count as a second tap and start the
        // plan once more.
        SelectedPlanModel = nullptr;
        ReloadIngredientsBlock(item->Plan);
    }
    // Who takes one result after the other means the next one, which has just moved up.
    void OnEmptySlotClick() {
        // With a result taken at 10.0, a click at 10.4 does nothing and one at 11.0 starts the
        // chosen plan.
        if (Time::seenTime - movedUpAt >= 1) recipes()->StartActivePlan();
    }
    void ReloadIngredientsBlock(PlanModelBase* plan) {
        // The exchange stores the new plan and gives back the old one. Choosing the same plan
        // again thus neither replays the animation nor calls OnDetailedPlanChange.
        if (std::exchange(detailedPlan, plan) == plan) return;
        OnDetailedPlanChange();
        if (_ingredientsBlock->visible()) return _ingredientsBlock->ReloadDataWithAnimation(plan);
        _ingredientsBlock->SetVisible(true);
        _ingredientsBlock->InitData(plan);
    }
    void ClearChoice() {
        recipes()->ClearSelectedItem();
        SelectedPlanModel = nullptr;
        detailedPlan = nullptr;
        // Called with detailedPlan already null, from which the window with workers sets a work
        // time of 0.
        OnDetailedPlanChange();
    }

    // The product flies to the slot that it got, whose page may still be coming.

    void AnimatePlanResource() {
        const Ref<QueueFactorySlotModel> slot = factory()->GetLastEngagedSlot();
        auto* item = slot ? recipes()->GetItemByModel(slot->planModel) : nullptr;
        // With no card in the list there is no icon to copy, so the slot is drawn at once and
        // nothing flies.
        if (!item) return DrawQueueSlotLoader();
        // Set before the redraw, so that the slot keeps its plus while the product is on its way.
        slot->AnimationPlaying = true;
        RedrawSlotLoader(slot);
        const Ref<ImageLoader> icon = item->CloneIcon(frame->transformContent);
        // The copy must not catch taps meant for what lies under it.
        icon->SetHitAreaEnabled(false);
        flights.push_back({icon, slot});
        // The slot's place is read at each step, as its page may still be moving. Between x 100
        // and x 300, a share of 0.5 gives 200. If the row has no item for the slot, the icon stays
        // where it is.
        const auto fly = [this, icon, slot, start = icon->node->worldRect().center()](float share) {
            if (auto* place = queueSlotLoader->GetTargetSlot(slot)) {
                icon->node->SetWorldPosition(start + (place->node->worldRect().center() - start) * share);
            }
        };
        Animate::Scale(icon->node, SCALE_RATIO, flightTime)->SetDelay(0.3f);
        // The icon's node is the tween's target, so KillAll on that node in RemoveIcon ends the
        // flight. The functions hold a bare this and rely on it when the window leaves the stage.
        Tween::Run(flightTime, {}, fly)->SetTarget(icon->node)->OnComplete([this] { OnIconLanded(); });
    }
    void OnIconLanded() {
        // Flights all last equally long and are added at the back, so the one that lands is at the
        // front.
        const Flight landed = flights.front();
        flights.erase(flights.begin());
        // Clears AnimationPlaying before the redraw, or the slot would be drawn as empty once
        // more.
        RemoveIcon(landed);
        if (!factory()->GetSlots().empty()) RedrawSlotLoader(landed.slot);
    }
    void RedrawSlotLoader(QueueFactorySlotModel* slot) {
        DrawQueueSlotLoader();
        queueSlotLoader->ShowConcreteItem(slot);
    }

    struct Flight {
        Ref<ImageLoader> icon;
        Ref<QueueFactorySlotModel> slot;
    };
    static void RemoveIcon(const Flight& flight) {
        // Done before the check of the icon, since the slot must be released even when there is no
        // icon left.
        flight.slot->AnimationPlaying = false;
        if (!flight.icon) return;
        // Stopped before the node is destroyed, so that no step moves a node that is gone.
        Tween::KillAll(flight.icon->node);
        flight.icon->node->Destroy();
    }
    void RemoveAllIcons() {
        // The list is emptied and every tween killed together, so OnIconLanded does not meet an
        // empty list.
        for (auto& flight : std::exchange(flights, {})) RemoveIcon(flight);
    }

    Ref<QueueFactoryPlansPanelView> queueFactoryPlansPanelView;
    Ref<QueueFactorySlotsLoader> queueSlotLoader;
    Ref<TextField> freeSlotLabel;
    Ref<QueueFactoryIngredientsBlock> _ingredientsBlock;
    Ref<UseRandomView> useRandomView;  // none in the window with workers
    Ref<PatternShirt> useRandomViewDecor;
    std::vector<Ref<PlanModelBase>> drawnPlans;
    Ref<PlanModelBase> SelectedPlanModel;  // a tap on it starts it
    std::vector<Flight> flights;           // the oldest first
    // The start value lets a click at time 0 pass the test in OnEmptySlotClick: 0 - (-1) = 1.
    double movedUpAt = -1;                 // when a result was taken, and the slots behind it moved
    VIEW(QueueFarmWindow)
};
PARTS(QueueFarmWindow, UpgradableObjectWindow, queueFactoryPlansPanelView, queueSlotLoader, freeSlotLabel,
      _ingredientsBlock, OPTIONAL, useRandomView, useRandomViewDecor)
WINDOW(QueueFarmWindow, "queue_farm", "QueueFarm/QueueFarmWindow")

// With those who do the work. The object is seen through the middle of the window.
class QueueFactoryWindow : public QueueFarmWindow {
public:
    void Init() override {
        QueueFarmWindow::Init();
        HasHoledBackground = true;
        characterSelector->Init();
        workers = New<WorkerAssignment>(characterSelector);
        workers->changeSignal.Add(this, &QueueFactoryWindow::UpdatePlans);
    }

protected:
    void InitParameters() override {
        QueueFarmWindow::InitParameters();
        Hear(factory()->OnStartPlanWithoutWorkersSignal, &QueueFactoryWindow::OnStartPlanWithoutWorkers);
        workers->Open(target);
        auto& look = factory()->queueAttributes();
        const Vec2 offset{static_cast<float>(look.ZoomOffsetX), static_cast<float>(look.ZoomOffsetY)};
        target->ShowObjectOnMap(offset, false, nullptr);
        target->ZoomSmoothly(static_cast<float>(look.InterfaceZoom), 0.5f);
    }
    void RemoveTargetListeners() override {
        // Workers and waiting plan are let go even without a target; what follows needs one.
        workers->Close();
        waitingPlan = nullptr;
        if (!target) return;
        factory()->ResetPlans();
        target->RestoreZoom(0.5f);
    }
    void DrawContent() override {
        QueueFarmWindow::DrawContent();
        auto canBeMade = [](auto& plan) { return plan->isEnabled(); };
        // The selector's own helper would compete with the hand at the locked slot, and has no use
        // when no plan is enabled.
        if (queueModel()->showBuySlotHelper || std::ranges::none_of(factory()->GetPlanModels(), canBeMade))
            characterSelector->DisableNativeHelper();
        DrawCharacterSelector();
        PointOutCharacters();
    }
    void UpdateUI() override {
        QueueFarmWindow::UpdateUI();
        PointOutCharacters();
    }
    void OnQueueFactoryUpdate() override {
        // wasBusy holds the state of the last draw, so the workers are drawn anew when the factory
        // turns busy or idle, not after every command.
        if (wasBusy != target->isBusy()) DrawCharacterSelector();
    }
    // Who would leave before it is done is neither chosen nor hired for it.
    void OnDetailedPlanChange() override {
        characterSelector->SetWorkCycleTime(detailedPlan ? detailedPlan->cycleTime() : 0);
    }

private:
    void DrawCharacterSelector() {
        wasBusy = target->isBusy();
        workers->Draw(factory()->requiredCharacterCount());
        factory()->UpdatePlansByWorkers(target->GetWorkingCharacters());
    }
    void PointOutCharacters() {
        characterSelector->ShowLibCharacters(queueModel()->charactersLibIds);
        characterSelector->ShowConcreteCharacters(queueModel()->charactersIds);
    }
    void UpdatePlans() {
        if (!target || target->isBusy()) return;
        // Counted before the factory is given the new selection. Going from one worker to two is
        // more; going from two to one is not, and then the waiting plan is dropped without a
        // start.
        const bool more = characterSelector->selectedWorkers.size() > factory()->selectedWorkers.size();
        factory()->UpdatePlansByWorkers(characterSelector->selectedWorkers);
        // Emptied before StartPlan, which may find too few workers again and set it anew through
        // OnStartPlanWithoutWorkers.
        const auto plan = std::exchange(waitingPlan, nullptr);
        if (!plan || !more || plan != detailedPlan) return ShowSwipeHelper();  // another was chosen since
        HelperController::HideHelper(true);
        plan->StartPlan();  // asks for the next worker, until they are enough
    }
    void OnStartPlanWithoutWorkers(PlanModelBase* plan) {
        // Stored before a worker is selected, in case that selection leads to UpdatePlans at once.
        waitingPlan = As<QueueFactoryPlanModel>(plan);
        characterSelector->SelectWorkerByPriority();
    }

    Ref<WorkerSelector> characterSelector;
    Ref<WorkerAssignment> workers;
    Ref<QueueFactoryPlanModel> waitingPlan;  // it starts as soon as somebody is chosen
    bool wasBusy = false;
    VIEW(QueueFactoryWindow)
};
PARTS(QueueFactoryWindow, QueueFarmWindow, characterSelector)
WINDOW(QueueFactoryWindow, "queue_factory", "QueueFactory/QueueFactoryWindow")
}  // namespace
