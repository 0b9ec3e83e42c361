/*
 * Draws the cards of an order set: a strip of repeated pictures, a card for a customer's order,
 * the grid that holds the cards, and a chip for a coming cost. An order card is bound to its model
 * in Init and drawn by DrawItem, which resets the view before it shows the active or the completed
 * state. After that the model's signals drive it: a refresh draws it again, and completion plays
 * an animation. The card reports its rewards' flight by a signal that the grid repeats, so a
 * listener needs the grid alone.
 */
#include "features/orders/OrderSetItems.h"
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/orders/OrderItems.h"
#include "ui/images/ImageLoader.h"

PARTS(PatternShirt, UIComponent, numInnerParts, patternsColor, OPTIONAL, patternsContainer)
PARTS(OrderSetOrderItem, BaseRenderableItem, imageLoader, itemContainer, giveButton, LIST, completeView, completeLabel)
PARTS(OrderSetOrderItemLoader, ItemLoader::ScrollableItemLoader, maxItemCount)
PARTS(OrderSetNextOrderItem, CostItemBase)
TEMPLATE(OrderSetOrderItem, "Prefabs/Items/OrderSet/OrderSetOrderItem")
TEMPLATE(OrderSetNextOrderItem, "Prefabs/Items/OrderSet/OrderSetNextOrderItem")

// The strip

void PatternShirt::OnCreate() {
    UIComponent::OnCreate();
    // The container is optional: without one, a centred row is made here, since the pieces need a
    // parent.
    if (!patternsContainer) {
        patternsContainer = SceneObject::Make("patterns", node);
        patternsContainer->Fill();
        auto* row = patternsContainer->Add<Row>();
        row->align = {0.5f, 0.5f};
        row->spacing = {14, 14};
    }
    DrawPatterns();
}

void PatternShirt::SetPatternsCount(int value) {
    numInnerParts = value;
    DrawPatterns();
    RefreshLayout();
}

void PatternShirt::DrawPatterns() {
    // Only the count is compared. A new pattern or patternsColor alone does not reach pieces
    // already drawn, because each takes them when it is made.
    if (numInnerParts == static_cast<int>(patternsList.size())) return;
    for (auto& one : std::exchange(patternsList, {}))
        if (one) one->Destroy();
    while (static_cast<int>(patternsList.size()) < numInnerParts) patternsList.emplace_back(CreatePatternItem());
}

SceneObject* PatternShirt::CreatePatternItem() {
    auto* item = SceneObject::Make("Pattern", patternsContainer);
    auto* picture = item->Add<Picture>();
    picture->hitTarget = false;
    picture->SetColor(patternsColor);
    picture->SetSprite(pattern);
    // Without a sprite the piece still gets a size, so it keeps its place in the row.
    item->Need<SizeHint>()->preferred = pattern ? pattern->size() : Vec2{22, 6};
    return item;
}

void PatternShirt::RefreshLayout() { Layout::Now(patternsContainer); }

// A customer's card

void OrderSetOrderItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    itemContainer->Init("resource-reward-with-x");
    giveButton->Init();
    giveButton->SetLabel(Translate("send_out_alias"));
    giveButton->OnButtonClickSignal.Add(this, &OrderSetOrderItem::OnActionButtonClick);
    completeLabel->SetText(Translate("ui_order_set_order_complete"));
}

void OrderSetOrderItem::Init(IRenderableItem* renderedModel) {
    // The card may be reused: listeners and a running animation belong to the former order and
    // have to go before the new one is bound.
    Clear();
    BaseRenderableItem::Init(renderedModel);
    orderModel = As<OrderSetOrderModel>(renderedModel);
    completeView->SetVisible(false);
    if (orderModel->commentator) imageLoader->LoadImage(orderModel->commentator->iconUrl()).Forget();
}

void OrderSetOrderItem::DrawItem() {
    Hear(orderModel->changeStateSignal, &OrderSetOrderItem::OnOrderComplete);
    Hear(orderModel->RefreshSignal, &OrderSetOrderItem::DrawItem);
    DefaultState();
    orderModel->completed ? DrawCompleteState() : DrawActiveState();
}

void OrderSetOrderItem::ClearActiveView() {
    itemContainer->SetVisible(false);
    giveButton->SetVisible(false);
}

static void ShowGood(Graphic* background, bool good) {
    // A background that is no PlateView is left as it is.
    if (auto* card = As<PlateView>(background)) card->SetState(good ? PlateState::Done : PlateState::Rest);
}

void OrderSetOrderItem::DefaultState() {
    ClearActiveView();
    completeView->SetVisible(false);
    completeView->SetAlpha(0);
    completeView->node->SetScale(1);
    imageLoader->SetVisible(true);
    imageLoader->SetAlpha(1);
    ShowGood(background, false);
}

void OrderSetOrderItem::DrawCompleteState() {
    ClearActiveView();
    completeView->SetVisible(true);
    completeView->SetAlpha(1);
    imageLoader->SetVisible(false);
    ShowGood(background, true);
}

void OrderSetOrderItem::DrawActiveState() {
    itemContainer->SetVisible(true);
    itemContainer->SetData(orderModel->rewards);
    itemContainer->DrawLoader();
    giveButton->SetVisible(true);
    giveButton->DrawCosts(orderModel->costs());
    ShowGood(background, orderModel->IsEnableToComplete());
    // OnOrderComplete fades the rewards to 0 and shrinks the button to 0; a card that is drawn
    // active again has to get both back.
    itemContainer->SetAlpha(1);
    giveButton->node->SetScale(1);
}

// It has been served: the card clears, the mark jumps in, and the rewards are off already.
void OrderSetOrderItem::OnOrderComplete() {
    ShowGood(background, false);
    auto steps = New<Sequence>();
    // Kept so that Clear can kill it: the Call below works on this card and must not run once the
    // card shows another order.
    delivery = steps.get();
    steps->Append(Animate::Fade(itemContainer->canvasGroup(), 0, 0.2f));
    steps->Join(Animate::Scale(giveButton->node, 0, 0.2f));
    steps->Join(Animate::Fade(imageLoader.get(), 0, 0.2f));
    // Swaps the views when the first three tweens, 0.2 each and side by side, have run. The mark
    // then fades in over 0.4 and bounces in three steps of 0.13, so the whole takes 0.99.
    steps->Call([this] {
        ClearActiveView();
        imageLoader->SetVisible(false);
        completeView->SetVisible(true);
        ShowGood(background, true);
    });
    steps->Append(Animate::Fade(completeView->canvasGroup(), 1, 0.4f));
    for (float size : {1.15f, 0.95f, 1.f}) steps->Append(Animate::Scale(completeView->node, size, 0.13f));
    // Sent while the container is still visible, at the start of the fade, so its rectangle gives
    // the place the rewards fly from. The model drops its costs on completion but keeps its
    // rewards.
    PlayOrderSetRewardsAnimationSignal.Invoke(itemContainer->node->worldRect().center(), orderModel->rewards);
}

void OrderSetOrderItem::Clear() {
    StopHearing();
    if (auto running = std::exchange(delivery, nullptr)) running->Kill();
}

// Their grid

namespace {
class EmptyOrderPlace : public Object, public TemplatedItem {
public:
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/OrderSet/EmptyOrderItem"; }
};
}  // namespace

// With 6 cells, 4 orders get 2 empty places; 8 orders get none and nothing is cut off.
void OrderSetOrderItemLoader::SetData(Data value) {
    while (std::ssize(value) < maxItemCount) value.emplace_back(New<EmptyOrderPlace>());
    ScrollableItemLoader::SetData(std::move(value));
}

Tween* OrderSetOrderItemLoader::SetLoaderAlpha(float alpha) {
    FadeGroup* group = UIComponent::canvasGroup();
    // An earlier fade on the same group would pull against the new one.
    Tween::KillAll(group);
    return Animate::Fade(group, alpha, 0.4f);
}

void OrderSetOrderItemLoader::AddListeners(BaseRenderableItem* item) {
    ScrollableItemLoader::AddListeners(item);
    auto* card = As<OrderSetOrderItem>(item);
    // Empty places are no order cards and have no such signal.
    if (!card) return;
    auto& flight = card->PlayOrderSetRewardsAnimationSignal;
    flight.Add(this, &OrderSetOrderItemLoader::DispatchOrderSetRewardsAnimationSignal);
}

// Mirrors AddListeners, so that a card taken out of the grid no longer reports through it.
void OrderSetOrderItemLoader::RemoveListeners(BaseRenderableItem* item) {
    ScrollableItemLoader::RemoveListeners(item);
    auto* card = As<OrderSetOrderItem>(item);
    if (!card) return;
    auto& flight = card->PlayOrderSetRewardsAnimationSignal;
    flight.Remove(this, &OrderSetOrderItemLoader::DispatchOrderSetRewardsAnimationSignal);
}

void OrderSetOrderItemLoader::DispatchOrderSetRewardsAnimationSignal(Vec2 position, const Costs& rewards) {
    PlayOrderSetRewardsAnimationSignal.Invoke(position, rewards);
}

// What comes next

void OrderSetNextOrderItem::OnCreate() {
    BecomeChip();
    CostItemBase::OnCreate();
}
