/*
 * Draws one plan as a card and turns its taps into signals. Init binds the card to a plan and to
 * the timer of its object, DrawItem sets the marks and locks, and DrawState redraws what depends
 * on selection and running work. Timer ticks then renew the time left and the skip price. Init has
 * to come before drawing, since the drawing methods read Plan without testing it.
 */
#include "features/production/PlanRewardItem.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/events/EventMarkView.h"
#include "features/production/research/LockedResearchView.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"

PARTS(PlanRewardItem, BaseRenderableItem, _timer, researchView, _researchCenterNotificationImage, OPTIONAL,
      _actionButton, skipButton)
TEMPLATE(PlanRewardItem, "Prefabs/Items/PlanRewardItem")

void PlanRewardItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    _timer->Init();
    researchView->onClickSignal.Add(this, &PlanRewardItem::OnResearchClick);
    // This one test stands for both buttons, so a prefab has to bring both or neither.
    if (!_actionButton) return;
    _actionButton->OnButtonClickSignal.Add(this, &PlanRewardItem::OnActionButtonClick);
    _actionButton->onNonActiveButtonClick.Add(this, &PlanRewardItem::OnInactiveButtonClick);
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &PlanRewardItem::OnSkipButtonClick);
}

void PlanRewardItem::Init(IRenderableItem* plan) {
    // A card can be given another plan. Without taking the listeners off the former one, its ticks
    // and its close signal would still reach this card.
    if (Plan) {
        Plan->closeWindowSignal.Remove(this, &PlanRewardItem::DispatchNeedCloseSignal);
        Plan->GetTimer()->tickSignal.Remove(this, &PlanRewardItem::OnTimerTick);
    }
    Plan = As<PlanModelBase>(plan);
    Plan->closeWindowSignal.Add(this, &PlanRewardItem::DispatchNeedCloseSignal);
    Plan->GetTimer()->tickSignal.Add(this, &PlanRewardItem::OnTimerTick);
    BaseRenderableItem::Init(plan);
    InitIcon();
}

// The timer belongs to the object, not to the plan, so a running timer alone does not say which
// plan is being made. The active flag does.
bool PlanRewardItem::isRunning() const { return Plan->active && Plan->GetTimer()->running(); }
std::string PlanRewardItem::GetIconUrl() const { return Plan->rewardResource()->iconUrl; }

std::string PlanRewardItem::GetDescription() const {
    return IsEnabledForLevel() ? "" : Translate("ui_level") + " " + std::to_string(Plan->level());
}

void PlanRewardItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    EventMarkView::Mark(content ? content.get() : node, Plan->rewardResource());
    _researchCenterNotificationImage->SetActive(Plan->isResearchRequired());
    description->SetVisible(!IsEnabledForLevel());
    // The locks appear one after the other. Below the level only the description with the level
    // shows; once that is reached, missing research takes its place.
    researchView->SetVisible(IsEnabledForLevel() && !Plan->isResearchCompleted());
    researchView->DrawDescription();
    _timer->SetVisible(Plan->isEnabled());
    Redraw();
}

void PlanRewardItem::DrawActiveView() {
    DrawState();
    showIngredientsSignal.Invoke(Plan, !Plan->isEnabled());
}

void PlanRewardItem::DrawState() {
    const PlateState open = active() ? PlateState::Chosen : PlateState::Rest;
    // A locked plan keeps its locked plate even while its card is the chosen one.
    if (auto* card = As<PlateView>(background)) card->SetState(Plan->isEnabled() ? open : PlateState::Locked);
    _timer->SetTimerText(Plan->GetStringCycleTime());
    if (!_actionButton) return;
    // Start and skip exclude each other: both need the active card, but one needs idle work and
    // the other running work.
    _actionButton->SetVisible(active() && Plan->isEnabled() && !isRunning());
    _actionButton->SetLabelText(Plan->actionAlias);
    _actionButton->SetPlate(PlateFor(Plan->ingredients()));
    _actionButton->SetInteractable(Plan->canStart);
    skipButton->SetVisible(active() && isRunning());
    // Comes last so that, for running work, the time left replaces the full cycle time written
    // above.
    OnTimerTick();
}

void PlanRewardItem::OnTimerTick() {
    if (!skipButton || !isRunning()) return;
    _timer->SetTimerText(Plan->GetTimer()->GetTimeUSFormat());
    skipButton->SetPrice(Plan->GetSkipPrice());
}

void PlanRewardItem::AddIconFilters() {
    // Only the level greys the picture. A plan that merely lacks research keeps its colours.
    if (auto* picture = imageLoader->node->GetBelow<Graphic>()) picture->grey = IsEnabledForLevel() ? 0 : 1;
}

void PlanRewardItem::AttractAttention() { AnimationUtil::AnimationIncrease(imageLoader->node); }

void PlanRewardItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    // Two signals that differ only in case: onClick is inherited, OnClick is declared by this
    // class and passes the card with its own type.
    onClick.Invoke(this);
    OnClick.Invoke(this);
}

// Who was chosen under a short plan may not stay long enough for this one.
void PlanRewardItem::OnActionButtonClick() {
    if (Plan->IsPossibleToStartWork(true)) Plan->DispatchStartPlanSignal();
}

void PlanRewardItem::OnInactiveButtonClick() {
    // While the object's timer runs the tap is ignored, because choosing workers would not help
    // then.
    if (!Plan->GetTimer()->running()) needWorkerSignal.Invoke();
}
