/*
 * Shows an object's plans as a list of cards, and one plan in full with its ingredients, stock and
 * buttons. A tap on a card goes to PlanLoader, which moves the selection and announces the new
 * plan through changePlanSignal. The block is not tied to the list: it gets its plan through
 * InitData or ReloadData, and listens to that plan's timer to keep time, price and buttons
 * current. Clear ends this and hides the block.
 */
#include "features/production/PlanViews.h"
#include "app/IUserData.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "data/Resources.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/events/EventMarkView.h"
#include "features/resources/ResourcesHandler.h"
#include "foundation/AnimationUtil.h"
#include "ui/Buttons.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "ui/TimerViews.h"

PARTS(PlanRewardItem, BaseRenderableItem, timerView)
PARTS(PlanLoader, ItemLoader::ScrollableItemLoader)
PARTS(IngredientCostItemHint, CostItem)
PARTS(IngredientLoader, SimpleItemLoader)
PARTS(QueueFactoryIngredientsBlock, UIComponent, _title, _inStockTextField, _costLoader, _timerView, skipButton, actionButton)
TEMPLATE(PlanRewardItem, "Prefabs/Items/PlanRewardItem")
TEMPLATE(IngredientCostItemHint, "Prefabs/Items/Resource/Cost/IngredientCostItemHint")

// A plan's card

void PlanRewardItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    timerView->Init();
}

void PlanRewardItem::Init(IRenderableItem* plan) {
    // Set before the base Init, because overrides such as GetTitle and GetIconUrl read Plan
    // without a test.
    Plan = As<PlanModelBase>(plan);
    BaseRenderableItem::Init(plan);
    InitIcon();
}

std::string PlanRewardItem::GetIconUrl() const { return Plan->rewardResource()->iconUrl; }

void PlanRewardItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    EventMarkView::Mark(node, Plan->rewardResource());
    const bool open = IsEnabledForLevel();
    // One text field serves two purposes: a plan of level 12 shows its cycle time to a player who
    // has reached that level, and the needed level to one who has not. Missing research does not
    // change the text.
    timerView->SetTimerText(open ? Plan->GetStringCycleTime() : Translate("ui_level") + " " + std::to_string(Plan->level()));
    open ? timerView->EnabledParams() : timerView->DisabledParams();
    // Being locked outweighs being selected, so a locked card never takes the chosen plate.
    if (auto* card = As<PlateView>(background)) card->SetState(!Plan->isEnabled() ? PlateState::Locked : active() ? PlateState::Chosen : PlateState::Rest);
}

void PlanRewardItem::AddIconFilters() {
    // Unlike the timer text, the grey follows isEnabled, so missing research greys the picture as
    // well.
    if (auto* picture = imageLoader ? imageLoader->node->GetBelow<Graphic>() : nullptr) picture->grey = Plan->isEnabled() ? 0 : 1;
}

void PlanRewardItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    OnClick.Invoke(this);
}

void PlanRewardItem::AttractAttention() { AnimationUtil::AnimationIncrease(node); }

// The list

void PlanLoader::AddListeners(BaseRenderableItem* item) { static_cast<PlanRewardItem*>(item)->OnClick.Add(this, &PlanLoader::OnItemClick); }
void PlanLoader::RemoveListeners(BaseRenderableItem* item) { static_cast<PlanRewardItem*>(item)->OnClick.Remove(this, &PlanLoader::OnItemClick); }
// A card may be added after its plan was selected. Comparing it with selectedPlan here gives it
// the right state without another call to SelectPlan.
void PlanLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    ScrollableItemLoader::AddedToLoader(item, model);
    item->SetActive(item->HasEqualData(selectedPlan));
}

// Finds only plans that have a card in itemArray at the moment; for others, and for a null plan,
// the result is null and callers have to test it.
PlanRewardItem* PlanLoader::GetItemByModel(const PlanModelBase* plan) const {
    for (auto& item : itemArray())
        if (item->HasEqualData(plan)) return static_cast<PlanRewardItem*>(item.get());
    return nullptr;
}

// The old card is looked up through selectedPlan, so it has to be switched off before that field
// is overwritten. Null clears the selection without a signal, while selecting the same plan again
// does signal again.
void PlanLoader::SelectPlan(PlanModelBase* plan) {
    if (auto* before = GetItemByModel(selectedPlan.get())) before->SetActive(false);
    selectedPlan = plan;
    if (auto* item = plan ? GetItemByModel(plan) : nullptr) item->SetActive(true);
    if (plan) changePlanSignal.Invoke(plan);
}

void PlanLoader::ShowPlan(PlanModelBase* plan) {
    SelectPlan(plan);
    ShowConcreteItem(plan);
}

void PlanLoader::OnItemClick(PlanRewardItem* item) {
    // Fired before the selection moves, so listeners still find the former plan in selectedPlan
    // and can tell a second tap on the same card from a first one.
    PlanSelected.Invoke(item);
    if (item->Plan != selectedPlan) SelectPlan(item->Plan);
}

// Ingredients

void IngredientCostItemHint::OnMouseClickHandler() {
    CostItem::OnMouseClickHandler();
    // Only an ingredient that is short leads anywhere; with enough in stock the tap does no more
    // than the base does.
    if (!cost->isEnough()) itemClickSignal.Invoke(cost->resourceId());
}

void IngredientCostItemHint::InitHint() {
    CostItem::InitHint();  // with the way to the ingredient
    hintBase->Init(cost->GetName(), cost->GetRequirementsWithFullAmount());
}

// Passes each card's signal on through the loader's own itemClickSignal, so an owner listens in
// one place however many ingredients there are.
void IngredientLoader::AddListeners(BaseRenderableItem* item) {
    SimpleItemLoader::AddListeners(item);
    static_cast<IngredientCostItemHint*>(item)->itemClickSignal.Add(this, &IngredientLoader::OnItemClick);
}

// One plan in full

void QueueFactoryIngredientsBlock::Init() {
    _costLoader->Init("ingredient-cost-item");
    _timerView->Init();
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &QueueFactoryIngredientsBlock::OnSkip);
    actionButton->OnButtonClickSignal.Add(this, &QueueFactoryIngredientsBlock::OnStart);
}

void QueueFactoryIngredientsBlock::InitData(PlanModelBase* value) {
    // A fade still under way would go on changing the alpha, so it is ended first. The block is
    // then filled while invisible and fades in with the new content.
    Tween::KillAll(node);
    SetAlpha(0);
    ReloadData(value);
    Animate::Fade(canvasGroup(), 1, 0.2f);
}

void QueueFactoryIngredientsBlock::ReloadDataWithAnimation(PlanModelBase* value) { InitData(value); }

// Needs a plan that is not null and has a timer, as both are used at once. InitData does the same
// with a fade.
void QueueFactoryIngredientsBlock::ReloadData(PlanModelBase* value) {
    plan = value;
    plan->GetTimer()->tickSignal.Add(this, &QueueFactoryIngredientsBlock::UpdateState);
    SetVisible(true);
    _title->SetText(plan->titleWithAmount());
    _inStockTextField->SetText(Translate("in_stock") + ": " + std::to_string(plan->reward()->resource->amount()));
    _costLoader->SetVisible(!plan->ingredients().empty());
    _costLoader->SetData(plan->ingredients());
    _costLoader->DrawLoader();
    actionButton->SetLabelText(isLockedByResearch() ? Translate("ui_research_complete_to_unlock") : plan->actionAlias);
    UpdateState();
}

void QueueFactoryIngredientsBlock::UpdateState() {
    if (!plan) return;
    // The timer is shared by the object's plans, so it counts as this plan's work only if the plan
    // is also active.
    const bool works = plan->active && plan->GetTimer()->running();
    _timerView->SetTimerText(works ? plan->GetTimer()->GetTimeActiveFormat() : StringUtils::TimeInUSFormat(plan->cycleTime(), 3));
    skipButton->SetVisible(works);
    if (works) skipButton->SetPrice(plan->GetSkipPrice());
    actionButton->SetVisible(!works);
    const bool canStart = plan->isEnabled() && (plan->canStart || As<QueueFactoryPlanModel>(plan));  // a queue says itself what it lacks
    // Below the level the button is dead. With the level reached but the research missing it stays
    // live, since OnStart then opens the research window. With both met, a queue plan is live at
    // once and another plan only when its canStart is set.
    actionButton->SetInteractable(canStart || isLockedByResearch());
}

void QueueFactoryIngredientsBlock::OnStart() {
    // After Clear there is no plan, and isLockedByResearch would read through null.
    if (!plan) return;
    if (isLockedByResearch()) plan->ShowResearchWindow();
    else startSignal.Invoke(plan);
}

// The listener is taken off while plan still leads to the timer; setting plan to null first would
// lose the way to it. A second call does no harm, as the test for null skips the removal.
void QueueFactoryIngredientsBlock::Clear() {
    if (plan && plan->GetTimer()) plan->GetTimer()->tickSignal.Remove(this, &QueueFactoryIngredientsBlock::UpdateState);
    plan = nullptr;
    SetVisible(false);
}
