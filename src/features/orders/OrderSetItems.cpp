#include "features/orders/OrderSetItems.h"
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/orders/OrderItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/ImageLoader.h"

PARTS(PatternShirt, UIComponent, numInnerParts, patternsColor, OPTIONAL, patternsContainer)
PARTS(OrderSetOrderItem, BaseRenderableItem, imageLoader, itemContainer, giveButton, completeView, completeLabel)
PARTS(OrderSetOrderItemLoader, SimpleItemLoader, maxItemCount)
PARTS(OrderSetNextOrderItem, CostItemBase)
TEMPLATE(OrderSetOrderItem, "Prefabs/Items/OrderSet/OrderSetOrderItem")
TEMPLATE(OrderSetNextOrderItem, "Prefabs/Items/Resource/Cost/OrderSetNextOrderItem")

// The strip

void PatternShirt::OnCreate() {
    UIComponent::OnCreate();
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
    if (numInnerParts == static_cast<int>(patternsList.size())) return;
    for (auto& one : std::exchange(patternsList, {})) if (one) one->Destroy();
    while (static_cast<int>(patternsList.size()) < numInnerParts) patternsList.emplace_back(CreatePatternItem());
}

SceneObject* PatternShirt::CreatePatternItem() {
    auto* item = SceneObject::Make("Pattern", patternsContainer);
    auto* picture = item->Add<Picture>();
    picture->hitTarget = false;
    picture->SetColor(patternsColor);
    picture->SetSprite(pattern);
    item->Need<SizeHint>()->preferred = pattern ? pattern->size() : Vec2{22, 6};
    return item;
}

void PatternShirt::RefreshLayout() { Layout::Now(patternsContainer); }

// A customer's card

void OrderSetOrderItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    itemContainer->Init("resource-reward-with-x");
    giveButton->Init();
    completeLabel->SetText(Translate("ui_order_set_order_complete"));
}

void OrderSetOrderItem::Init(IRenderableItem* renderedModel) {
    BaseRenderableItem::Init(renderedModel);
    orderModel = As<OrderSetOrderModel>(renderedModel);
    completeView->SetVisible(false);
    if (orderModel->commentator) imageLoader->LoadImage(orderModel->commentator->iconUrl()).Forget();
}

void OrderSetOrderItem::DrawItem() {
    DefaultState();
    orderModel->completed ? DrawCompleteState() : DrawActiveState();
}

void OrderSetOrderItem::ClearActiveView() {
    itemContainer->SetVisible(false);
    giveButton->SetVisible(false);
}

static void ShowReady(Graphic* background, bool ready) {
    if (auto* card = As<PlateView>(background)) card->SetState(ready ? PlateState::Done : PlateState::Rest);
}

void OrderSetOrderItem::DefaultState() {
    ClearActiveView();
    completeView->SetVisible(false);
    completeView->SetAlpha(0);
    imageLoader->SetVisible(true);
    imageLoader->SetAlpha(1);
    ShowReady(background, false);
}

void OrderSetOrderItem::DrawCompleteState() {
    ClearActiveView();
    completeView->SetVisible(true);
    completeView->SetAlpha(1);
    imageLoader->SetVisible(false);
    ShowReady(background, true);
}

void OrderSetOrderItem::DrawActiveState() {
    itemContainer->SetVisible(true);
    itemContainer->SetData(orderModel->rewards);
    itemContainer->DrawLoader();
    giveButton->SetVisible(true);
    giveButton->DrawCosts(orderModel->costs());
    ShowReady(background, orderModel->IsEnableToComplete());
    itemContainer->SetAlpha(1);
    giveButton->node->SetScale(1);
}

// It has been served: the card clears, the mark jumps in, and the rewards are off already.
void OrderSetOrderItem::OnOrderComplete() {
    auto steps = New<Sequence>();
    steps->Append(Animate::Fade(itemContainer->canvasGroup(), 0, 0.2f))->Join(Animate::Scale(giveButton->node, 0, 0.2f))->Join(Animate::Fade(imageLoader.get(), 0, 0.2f));
    steps->Call([this] {
        ClearActiveView();
        imageLoader->SetVisible(false);
        completeView->SetVisible(true);
    });
    steps->Append(Animate::Fade(completeView->canvasGroup(), 1, 0.4f));
    for (float size : {1.15f, 0.95f, 1.f}) steps->Append(Animate::Scale(completeView->node, size, 0.13f));
    PlayOrderSetRewardsAnimationSignal.Invoke(itemContainer->node->worldRect().center(), orderModel->rewards);
}

void OrderSetOrderItem::AfterAddedToStage() {
    orderModel->changeStateSignal.Add(this, &OrderSetOrderItem::OnOrderComplete);
    orderModel->RefreshSignal.Add(this, &OrderSetOrderItem::DrawItem);
    giveButton->OnButtonClickSignal.Add(this, &OrderSetOrderItem::OnActionButtonClick);
}

void OrderSetOrderItem::AfterRemovedFromStage() {
    BaseRenderableItem::AfterRemovedFromStage();
    orderModel->changeStateSignal.Remove(this, &OrderSetOrderItem::OnOrderComplete);
    orderModel->RefreshSignal.Remove(this, &OrderSetOrderItem::DrawItem);
    giveButton->OnButtonClickSignal.Remove(this, &OrderSetOrderItem::OnActionButtonClick);
}

// Their grid

Tween* OrderSetOrderItemLoader::SetLoaderAlpha(float alpha) { return Animate::Fade(canvasGroup(), alpha, 0.4f); }

BaseRenderableItem* OrderSetOrderItemLoader::GetRenderableItem(const Data& data, int count) {
    return count < static_cast<int>(data.size()) ? SimpleItemLoader::GetRenderableItem(data, count) : GetEmptyRenderableItem();
}

BaseRenderableItem* OrderSetOrderItemLoader::GetEmptyRenderableItem() {
    auto* item = PrefabUtil::GetPrefabInstance<EmptyOrderItem>("Prefabs/Items/OrderSet/EmptyOrderItem");
    item->Init(static_cast<IRenderableItem*>(nullptr));
    return item;
}

void OrderSetOrderItemLoader::AddListeners(BaseRenderableItem* item) {
    SimpleItemLoader::AddListeners(item);
    if (auto* card = As<OrderSetOrderItem>(item)) card->PlayOrderSetRewardsAnimationSignal.Add(this, &OrderSetOrderItemLoader::DispatchOrderSetRewardsAnimationSignal);
}
void OrderSetOrderItemLoader::RemoveListeners(BaseRenderableItem* item) {
    SimpleItemLoader::RemoveListeners(item);
    if (auto* card = As<OrderSetOrderItem>(item)) card->PlayOrderSetRewardsAnimationSignal.Remove(this, &OrderSetOrderItemLoader::DispatchOrderSetRewardsAnimationSignal);
}

// What comes next

void OrderSetNextOrderItem::OnCreate() {
    BecomeChip();
    CostItemBase::OnCreate();
}
