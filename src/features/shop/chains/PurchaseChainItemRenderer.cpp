/*
 * Shows up to three cards of the chain in a row, with a dot for each step of the whole chain.
 * RenderItems builds the row anew from _data, which Init must have set; ShowNextItem then shifts
 * it by one card through the MoveOn coroutine. _items holds the cards on show from left to right,
 * and its first entry is the one that leaves next. Arrow fades carry this renderer as their
 * target, so that they can be killed together.
 */
#include "features/shop/chains/PurchaseChainItemRenderer.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/shop/chains/PurchaseChainItems.h"
#include "foundation/AnimationUtil.h"

PARTS(PurchaseChainItemRenderer, UIComponent, itemsSpacing, leftArrowCanvasGroup, rightArrowCanvasGroup, steps)

static constexpr float stepTime = 0.3f;
static void AnimateArrowPulse(FadeGroup* arrow) { AnimationUtil::Pulse(arrow->node, 1.2f, 0.2f, 1); }

void PurchaseChainItemRenderer::RenderItems() {
    RemoveItems();
    for (auto& item : _data) Hear(item->redrawStateSignal, &PurchaseChainItemRenderer::DrawSteps);
    DrawSteps();
    auto active = std::ranges::find(_data, PurchaseChainItemStateType::ACTIVE, [](auto& item) { return item->state; });
    // The row starts at the active step but doesn't run past the end. With 5 steps, last is 2: an
    // active step at index 1 shows 1 to 3, one at index 4 shows 2 to 4. With no active step the
    // last ones are shown.
    const size_t count = std::min(_data.size(), maxDisplayItems), last = _data.size() - count;
    const size_t first = active == _data.end() ? last : std::min(static_cast<size_t>(active - _data.begin()), last);
    for (size_t i = first; i < first + count; ++i) RenderItem(_data[i]);
    for (size_t i = 0; i < _items.size(); ++i) _items[i]->node->SetPosition({PlaceOf(i), 0});
    for (FadeGroup* arrow : arrows()) arrow->SetAlpha(1);
    EnableItemsInteraction(true);
}

void PurchaseChainItemRenderer::ShowNextItem(PurchaseChainBaseItemModel* completed, std::function<void()> onComplete) {
    const auto done = std::ranges::find(_data, completed, &Ref<PurchaseChainBaseItemModel>::get);
    // With 5 steps, finishing index 0 brings in index 3; finishing index 2 gives 5, so there is no
    // card to bring in and onComplete runs at once. A model not found in _data ends the same way.
    const size_t next = static_cast<size_t>(done - _data.begin()) + maxDisplayItems;
    if (next >= _data.size()) {
        AnimatedShowArrows();
        onComplete();
        return;
    }
    Start(&PurchaseChainItemRenderer::MoveOn, next, std::move(onComplete));
}

void PurchaseChainItemRenderer::EnableItemsInteraction(bool value) {
    for (auto& item : _items) item->SetButtonEnabled(value);
}

PurchaseChainBaseItem* PurchaseChainItemRenderer::GetItemByModel(PurchaseChainBaseItemModel* model) const {
    auto found = std::ranges::find_if(_items, [=](auto& item) { return item->HasEqualData(model); });
    return found == _items.end() ? nullptr : found->get();
}

void PurchaseChainItemRenderer::RemoveItems() {
    // A MoveOn still waiting must stop before the cards go, as it would resume on an empty _items.
    StopRoutines();
    Tween::KillAll(this);
    for (auto& item : std::exchange(_items, {}))
        if (item) item->node->Destroy();
}

void PurchaseChainItemRenderer::DrawSteps() {
    steps->DestroyChildren();
    for (auto& item : _data) {
        auto* dot = SceneObject::Make("dot", steps)->Add<PlateView>();
        dot->plate = item->state == PurchaseChainItemStateType::COMPLETED ? Plate::GoodBadge : Plate::Bar;
        dot->node->Need<SizeHint>()->preferred = {26, 26};
    }
}

void PurchaseChainItemRenderer::AnimatedHideArrows() {
    Tween::KillAll(this);
    for (FadeGroup* arrow : arrows())
        Animate::Fade(arrow, 0, stepTime)->SetTarget(this)->OnComplete([arrow] { AnimateArrowPulse(arrow); });
}

void PurchaseChainItemRenderer::AnimatedShowArrows() {
    auto sequence = New<Sequence>();
    for (FadeGroup* arrow : arrows())
        sequence->Append(Animate::Fade(arrow, 1, stepTime))->Call([arrow] { AnimateArrowPulse(arrow); });
    sequence->SetTarget(this);
}

// Each wait equals the tween before it, so onComplete comes after about 0.9 s, while the new card
// is still fading in. That card's button stays off until EnableItemsInteraction is called.
Task<> PurchaseChainItemRenderer::MoveOn(size_t next, std::function<void()> onComplete) {
    AnimatedHideArrows();
    co_await Seconds(stepTime);
    Animate::Fade(_items.front()->node->Need<FadeGroup>(), 0, stepTime);
    co_await Seconds(stepTime);
    _items.front()->node->Destroy();
    _items.erase(_items.begin());
    for (size_t i = 0; i < _items.size(); ++i) Animate::MoveX(_items[i]->node, PlaceOf(i), stepTime);
    co_await Seconds(stepTime);
    RenderNextItem(_data[next]);
    AnimatedShowArrows();
    onComplete();
}

void PurchaseChainItemRenderer::RenderNextItem(PurchaseChainBaseItemModel* model) {
    SceneObject* card = RenderItem(model)->node;
    // RenderItem has already added the card to _items, so its place is the last index.
    card->SetPosition({PlaceOf(_items.size() - 1), 0});
    auto* group = card->Need<FadeGroup>();
    group->SetAlpha(0);
    Animate::Fade(group, 1, stepTime)->OnComplete([card] { AnimationUtil::Pulse(card, 1.08f, 0.2f, 1); });
}

PurchaseChainBaseItem* PurchaseChainItemRenderer::RenderItem(PurchaseChainBaseItemModel* model) {
    auto* item = As<PurchaseChainBaseItem>(model->Render("purchase_chain_item"));
    item->node->SetParent(node);
    item->DrawItem();
    _items.emplace_back(item);
    return item;
}

// Centres the row on 0. With cards 300 wide and a spacing of 54 a step is 354, so three places are
// -354, 0 and 354, and two are -177 and 177. The count comes from _data, not _items, so places
// hold while a card is missing. _items must not be empty, as its first card gives the width.
float PurchaseChainItemRenderer::PlaceOf(size_t index) const {
    const float step = _items.front()->width() + static_cast<float>(itemsSpacing),
                count = static_cast<float>(std::min(_data.size(), maxDisplayItems));
    return (static_cast<float>(index) - (count - 1) / 2) * step;
}
