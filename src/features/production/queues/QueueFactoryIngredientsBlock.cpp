/*
 * Fills a panel with one recipe and keeps the stock of its product current. InitData makes the
 * panel appear from nothing, while ReloadDataWithAnimation first fades the old recipe out; both
 * end in ReloadData and share one sequence, change, which BeginChange replaces. ReloadData also
 * moves the subscription to the new product, and OnDisable drops both the subscription and the
 * sequence.
 */
#include "features/production/queues/QueueFactoryIngredientsBlock.h"
#include <fmt/format.h>
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/production/IngredientLoader.h"
#include "features/production/PlanModels.h"
#include "ui/controls/TimerViews.h"

PARTS(QueueFactoryIngredientsBlock, UIComponent, _detailsContainer, _title, _inStockTextField, _timerView, _costLoader)

static constexpr float detailsChangeTime = 0.2f;

QueueFactoryIngredientsBlock::QueueFactoryIngredientsBlock() = default;
QueueFactoryIngredientsBlock::~QueueFactoryIngredientsBlock() = default;

void QueueFactoryIngredientsBlock::Init() {
    _costLoader->Init();
    _timerView->Init();
}

void QueueFactoryIngredientsBlock::OnDisable() {
    UIComponent::OnDisable();
    Follow(nullptr);
    if (change) std::exchange(change, nullptr)->Kill();
}

void QueueFactoryIngredientsBlock::InitData(PlanModelBase* plan) {
    BeginChange();
    _detailsContainer->SetAlpha(0);
    _detailsContainer->node->SetScale(0);
    ReloadData(plan);
    AppendAppearance();
}

void QueueFactoryIngredientsBlock::ReloadDataWithAnimation(PlanModelBase* plan) {
    BeginChange();
    change->Append(Animate::Fade(_detailsContainer->canvasGroup(), 0, detailsChangeTime));
    change->Join(Animate::Scale(_detailsContainer->node, 0.2f, detailsChangeTime));
    // Runs after the fade-out, so the old recipe stays readable until then, and the captured
    // reference keeps the plan alive meanwhile.
    change->Call([this, plan = Ref(plan)] { ReloadData(plan); });
    AppendAppearance();
}

void QueueFactoryIngredientsBlock::BeginChange() {
    // A second choice during an animation stops the first, so its pending reload can't overwrite
    // the newer recipe.
    if (change) change->Kill();
    change = New<Sequence>();
    change->SetTarget(this);
}

void QueueFactoryIngredientsBlock::AppendAppearance() {
    change->Append(Animate::Fade(_detailsContainer->canvasGroup(), 1, detailsChangeTime));
    change->Join(Animate::Scale(_detailsContainer->node, 1, detailsChangeTime));
}

void QueueFactoryIngredientsBlock::ReloadData(PlanModelBase* plan) {
    _title->SetText(fmt::format("{} x{}", plan->title(), plan->rewardAmount()));
    Follow(plan->reward()->resource);
    // Must come after Follow, since DrawStock reads product without a test. The 0 is only a
    // filler: the total is read afresh.
    DrawStock(0);
    _timerView->SetTimerText(StringUtils::TimeInUSFormat(plan->cycleTime(), 3));
    _costLoader->SetVisible(!plan->ingredients().empty());
    _costLoader->SetData(plan->ingredients());
    _costLoader->DrawLoader();
}

// What is taken from a slot arrives only after its flight.
void QueueFactoryIngredientsBlock::Follow(GameResource* resource) {
    // Leaving the old product first keeps one subscription at a time, also when the same product
    // is followed again.
    if (product) product->changeAmountSignal.Remove(this, &QueueFactoryIngredientsBlock::DrawStock);
    product = resource;
    if (product) product->changeAmountSignal.Add(this, &QueueFactoryIngredientsBlock::DrawStock);
}

void QueueFactoryIngredientsBlock::DrawStock(int) {
    _inStockTextField->SetText(fmt::format("{}: {}", Translate("in_stock"), product->amount()));
}
