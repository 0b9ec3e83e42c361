/*
 * Draws the row of production slots and what each one holds. The loader makes the slot items; each
 * reads its model in DrawItem and shows a lock, a plus or one state view for its plan. Clicks run
 * the other way: the lock or the state view raises a signal, and the slot item turns it into a
 * call on its model. The loader also leads a hand to the first locked slot, in steps that wait in
 * helperDelay and can be cancelled there.
 */
#include "features/production/queues/QueueFactorySlots.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "foundation/AnimationUtil.h"
#include "foundation/VibrationController.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"

PARTS(QueueFactoryInQueueSlotItem, BaseRenderableItem, OPTIONAL, discardButton)
PARTS(QueueFactoryReadySlotItem, QueueFactoryInQueueSlotItem, innerGlow, takeResultButton)
PARTS(QueueFactoryActiveSlotView, QueueFactoryInQueueSlotItem, buttonSkip)
PARTS(QueueFactorySlotIndexView, UIComponent, background, label)
PARTS(QueueSlotLockedView, UIComponent, lockImage, buttonBuy)
PARTS(QueueFactorySlotItem, BaseRenderableItem, plus, containerView, lockedView, slotIndexView)
PARTS(QueueFactorySlotsLoader, BaseItemLoader)
TEMPLATE(QueueFactoryInQueueSlotItem, "Prefabs/Items/QueueFactory/QueueFactoryInQueueSlotItem")
TEMPLATE(QueueFactoryReadySlotItem, "Prefabs/Items/QueueFactory/QueueFactoryReadySlotItem")
TEMPLATE(QueueFactoryActiveSlotView, "Prefabs/Items/QueueFactory/QueueFactoryActiveSlotView")
TEMPLATE(QueueFactorySlotItem, "Prefabs/Items/QueueFactory/QueueFactorySlotItem")

// What a slot holds

void QueueFactoryInQueueSlotItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    // The button is an optional part, so a prefab may come without it.
    if (discardButton) discardButton->OnButtonClickSignal.Add(this, &QueueFactoryInQueueSlotItem::OnDiscardButtonClick);
}

void QueueFactoryInQueueSlotItem::Init(IRenderableItem* model) {
    // The getters for title and icon read plan unchecked, so it is set before the base gets to
    // work.
    plan = As<PlanModelBase>(model);
    BaseRenderableItem::Init(model);
}

std::string QueueFactoryInQueueSlotItem::GetIconUrl() const { return plan->rewardResource()->iconUrl; }
std::string QueueFactoryInQueueSlotItem::GetDescription() const { return Translate("ui_plan_in_queue"); }

void QueueFactoryInQueueSlotItem::AnimateSlot() {
    // A bounce that still runs is stopped, or two would pull at the same scale. The new one ends
    // at 1, so the icon gets its size back wherever the old one stopped.
    Tween::KillAll(imageLoader->node);
    auto bounce = New<Sequence>();
    for (float scale : {1.2f, 0.9f, 1.f}) bounce->Append(Animate::Scale(imageLoader->node, scale, 0.21f));
}

void QueueFactoryReadySlotItem::OnCreate() {
    QueueFactoryInQueueSlotItem::OnCreate();
    innerGlow->DrawActiveView();
    takeResultButton->SetLabelText(Translate("take_plan_result"));
    takeResultButton->OnButtonClickSignal.Add(this, &QueueFactoryReadySlotItem::OnTakeResultButtonClick);
}

void QueueFactoryReadySlotItem::OnTakeResultButtonClick() {
    VibrationController::Instance()->VibratePop();
    takeResultSignal.Invoke();
}

void QueueFactoryActiveSlotView::OnCreate() {
    QueueFactoryInQueueSlotItem::OnCreate();
    buttonSkip->OnButtonClickSignal.Add(this, &QueueFactoryActiveSlotView::OnSkipButtonClick);
}

void QueueFactoryActiveSlotView::DrawItem() {
    QueueFactoryInQueueSlotItem::DrawItem();
    // Fills in time, price and skip button now instead of at the first tick.
    OnTimerTick();
}

void QueueFactoryActiveSlotView::AfterAddedToStage() {
    Hear(plan->GetTimer()->tickSignal, &QueueFactoryActiveSlotView::OnTimerTick);
}

void QueueFactoryActiveSlotView::OnTimerTick() {
    SetTitleText(plan->GetTimer()->GetTimeActiveFormat());
    buttonSkip->SetInteractable(plan->GetTimer()->canSkip());
    buttonSkip->SetPrice(plan->GetSkipPrice());
}

void QueueFactoryActiveSlotView::OnSkipButtonClick() {
    // Asks the timer again, for the button shows the state of the last tick.
    if (plan->GetTimer()->canSkip()) plan->SkipPlan();
}

void QueueFactorySlotIndexView::SetLabelText(const std::string& text) { label->SetText(text); }
void QueueFactorySlotIndexView::SetBackgroundColor(BackgroundColor color) {
    static constexpr Color colors[] = {Color::Hex(0xDDA268), Color::Hex(0xFCC518), Color::Hex(0xC3E291)};
    background->SetColor(colors[color]);
}

void QueueSlotLockedView::Init() {
    buttonBuy->Init();
    buttonBuy->OnButtonClickSignal.Add(this, &QueueSlotLockedView::OnBuyButtonClick);
}
void QueueSlotLockedView::SetImage(const std::string& url) { lockImage->LoadImage(url).Forget(); }
void QueueSlotLockedView::DrawPrice(const std::vector<Ref<CostModel>>& costs) { buttonBuy->DrawCosts(costs); }
void QueueSlotLockedView::SetButtonVisibility(bool visible) { buttonBuy->SetVisible(visible); }

// The slot

void QueueFactorySlotItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    lockedView->Init();
    lockedView->unlockSignal.Add(this, &QueueFactorySlotItem::UnlockSlot);
}

void QueueFactorySlotItem::Init(IRenderableItem* model) {
    slot = As<QueueFactorySlotModel>(model);
    BaseRenderableItem::Init(model);
}

void QueueFactorySlotItem::DrawItem() {
    // A state view is made for one state of one plan, so each draw removes it and makes another if
    // the slot needs one.
    if (stateView) stateView->node->Destroy();
    stateView = nullptr;
    // A slot whose product is still in flight counts as empty: the plus stays until
    // AnimationPlaying is cleared and the slot is drawn again.
    const bool empty = !slot->isLocked() && (slot->CanBeEngaged() || slot->AnimationPlaying);
    // The states exclude each other in this order: locked, empty, active, ready, waiting. A slot
    // that is active and also has a result is therefore drawn as active, with a brown number.
    const bool ready = !slot->isLocked() && !empty && !slot->active && slot->hasResult();
    plus->SetActive(empty);
    lockedView->SetVisible(slot->isLocked());
    // The index counts from 0, the label from 1: index 0 shows 1.
    slotIndexView->SetLabelText(std::to_string(slot->index + 1));
    slotIndexView->SetBackgroundColor(slot->isLocked() ? QueueFactorySlotIndexView::yellow
                                      : ready          ? QueueFactorySlotIndexView::green
                                                       : QueueFactorySlotIndexView::brown);
    if (auto* card = As<PlateView>(background))
        card->SetState(slot->isLocked() ? PlateState::Locked : ready ? PlateState::Done : PlateState::Rest);
    if (slot->isLocked()) {
        lockedView->SetImage(slot->iconUrls()[0]);
        lockedView->DrawPrice(slot->costModels);
        lockedView->SetButtonVisibility(slot->buyAvailable);
    } else if (!empty) {
        // The slot is neither locked nor empty here, which DrawState relies on when it uses
        // planModel unchecked.
        DrawState(slot->active ? "queue-factory-active-slot-item"
                  : ready      ? "queue-factory-ready-slot-item"
                               : "queue-factory-in-queue-slot-item");
    }
}

void QueueFactorySlotItem::DrawState(const char* itemType) {
    // The static_cast checks nothing, so itemType must name a template of
    // QueueFactoryInQueueSlotItem or of a class derived from it.
    stateView = static_cast<QueueFactoryInQueueSlotItem*>(slot->planModel->Render(itemType));
    stateView->node->SetParent(containerView);
    stateView->discardSignal.Add(this, &QueueFactorySlotItem::Discard);
    // The cast gives null for the active and the waiting view, which have no result to take.
    if (auto* ready = As<QueueFactoryReadySlotItem>(stateView))
        ready->takeResultSignal.Add(this, &QueueFactorySlotItem::TakeResult);
    stateView->DrawItem();
}

void QueueFactorySlotItem::UnlockSlot() {
    // The model goes first, so that listeners of the signal meet a slot that has already been told
    // to unlock.
    slot->Unlock();
    OnUnlockSlotSignal.Invoke();
}

void QueueFactorySlotItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    slot->SlotClickHandler();
}

void QueueFactorySlotItem::AttractAttention() {
    // Locked and empty slots have no state view and stay still.
    if (stateView) stateView->AnimateSlot();
}

void QueueFactorySlotItem::StartPulsationPlusAnimation() {
    // With -1 loops it swings without end, until StopPulsationPlusAnimation kills it.
    Animate::Scale(plus, 1.6f, 0.5f)->SetLoops(-1, LoopType::Yoyo);
}
void QueueFactorySlotItem::StopPulsationPlusAnimation() {
    // The endless tween must go first, or it would keep pulling the scale away from 1.
    Tween::KillAll(plus);
    Animate::Scale(plus, 1, 0.5f);
}
void QueueFactorySlotItem::StartSlotPulsation() { AnimationUtil::Pulse(node, 1.15f, 0.36f, 2); }

// The row

namespace {
class QueueFactoryPageButton : public RoundPageButton {
    VIEW(QueueFactoryPageButton)
};
PARTS(QueueFactoryPageButton, RoundPageButton)
TEMPLATE(QueueFactoryPageButton, "Prefabs/Buttons/QueueFactoryPageButton")

class QueueFactoryPagination : public RoundPagination {
protected:
    PageBtn* MakeButton(const std::string& name) override {
        auto* button =
            Templates::Create<QueueFactoryPageButton>("Prefabs/Buttons/QueueFactoryPageButton", pageContainer);
        button->node->name = name;
        return button;
    }
    VIEW(QueueFactoryPagination)
};
PARTS(QueueFactoryPagination, RoundPagination)
}  // namespace

void QueueFactorySlotsLoader::Init(const std::string&) {
    // One row of four makes a page. The argument is ignored, as the row draws a single type of
    // item.
    rowsCount = 1;
    columnCount = 4;
    BaseItemLoader::Init("queue-factory-slot-item");
}

void QueueFactorySlotsLoader::CreatePagination() {
    // The row's own pagination is put in place before the base call. Later calls find it there and
    // keep it.
    if (!pagination->pagination) {
        pagination->pagination = Templates::Make<QueueFactoryPagination>("buttons", pagination->node);
        pagination->pagination->node->Fill();
    }
    BaseItemLoader::CreatePagination();
}

void QueueFactorySlotsLoader::AddListeners(BaseRenderableItem* item) {
    BaseItemLoader::AddListeners(item);
    // Once a slot is bought the hand has done its work, so the purchase itself takes it away.
    As<QueueFactorySlotItem>(item)->OnUnlockSlotSignal.Add(this, &QueueFactorySlotsLoader::HideBuySlotHelper);
}

QueueFactorySlotItem* QueueFactorySlotsLoader::FindItem(
    const std::function<bool(const QueueFactorySlotModel&)>& fits) const {
    // Goes through _itemArray in order and gives the first item that fits, or null. An entry of
    // another type is skipped before its slot would be read.
    for (auto& drawn : _itemArray) {
        if (auto* item = As<QueueFactorySlotItem>(drawn); item && fits(*item->slot)) return item;
    }
    return nullptr;
}

QueueFactorySlotItem* QueueFactorySlotsLoader::GetTargetSlot(const QueueFactorySlotModel* slot) const {
    return FindItem([slot](auto& one) { return &one == slot; });
}

QueueFactorySlotItem* QueueFactorySlotsLoader::GetFirstFreeSlot() const {
    return FindItem(&QueueFactorySlotModel::CanBeEngaged);
}
QueueFactorySlotItem* QueueFactorySlotsLoader::GetFirstLockedSlot() const {
    return FindItem(&QueueFactorySlotModel::isLocked);
}

void QueueFactorySlotsLoader::AfterAddedToStage() {
    BaseItemLoader::AfterAddedToStage();
    // Kept in helperDelay, so that leaving the stage within the 0.3 seconds cancels the call.
    // Otherwise it would run on a row that is no longer shown.
    if (NeedBuySlotHelper) helperDelay = Tween::DelayedCall([this] { TurnToLockedSlot(); }, 0.3f)->SetTarget(this);
}

void QueueFactorySlotsLoader::AfterRemovedFromStage() {
    HideBuySlotHelper();
    BaseItemLoader::AfterRemovedFromStage();
}

// The hand waits until the slot's page has come.
void QueueFactorySlotsLoader::TurnToLockedSlot() {
    QueueFactorySlotItem* locked = GetFirstLockedSlot();
    // dataIndex counts from 0 and pages from 1: with four to a page, index 9 gives 9 / 4 + 1 = 3.
    // Without a locked slot the current page is taken, and ShowTapSlotHelper then returns without
    // a hand.
    const int page = locked ? locked->dataIndex / itemCountPerPage() + 1 : currentPageNumber();
    if (page == currentPageNumber()) return ShowTapSlotHelper();
    ShowPageByPagination(page);
    // Takes the place of the first wait, so HideBuySlotHelper can cancel this one too.
    helperDelay = Tween::DelayedCall([this] { ShowTapSlotHelper(); }, 0.5f)->SetTarget(this);
}

void QueueFactorySlotsLoader::ShowTapSlotHelper() {
    // Looked up again, since the row may have been redrawn or the slot unlocked during the wait.
    QueueFactorySlotItem* locked = GetFirstLockedSlot();
    if (!locked) return;
    auto help = New<HelperData>(locked->node);
    help->Id = "slotTarget";
    // The helper may keep this function longer than the row lives, hence the weak pointer.
    help->ShowHelper = [self = Weak<QueueFactorySlotsLoader>(this)] {
        if (self) self->ShowTapSlotHelper();
    };
    HelperController::ShowHelper(help);
}

void QueueFactorySlotsLoader::HideBuySlotHelper() {
    // The member is emptied as the call is killed, so a repeated hide finds nothing to kill.
    if (helperDelay) std::exchange(helperDelay, nullptr)->Kill();
    // Hides a helper only if this row had asked for one, and forgets the request. Later calls then
    // leave the helpers of others alone.
    if (std::exchange(NeedBuySlotHelper, false)) HelperController::HideHelper(true);
}

void QueueFactorySlotsLoader::StartSlotPulsating() {
    // A free slot is where the recipe can go, so it comes first. Only when there is none does the
    // first locked one draw the eye.
    if (auto* free = GetFirstFreeSlot()) free->StartPulsationPlusAnimation();
    else if (auto* locked = GetFirstLockedSlot()) locked->StartSlotPulsation();
}
void QueueFactorySlotsLoader::StopSlotPulsating() {
    if (auto* free = GetFirstFreeSlot()) free->StopPulsationPlusAnimation();
}
