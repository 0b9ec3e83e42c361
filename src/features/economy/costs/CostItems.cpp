/*
 * Shows resources and costs as items with a picture and a number that follow the player's stock.
 * Init binds a view to its model and listens to the resource's amount signal; DrawItem then fills
 * in texts and icon, and OnChangeAmount keeps them current. CostItemBase puts a cost on top of the
 * resource, so its number and colour come from the cost while the signal still comes from the
 * resource. The subscribed flag ties Init and Clear together: it allows one subscription per
 * binding.
 */
#include "features/economy/costs/CostItems.h"
#include <stdexcept>
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourceExtraInfoHintWithHelper.h"
#include "features/events/EventMarkView.h"
#include "foundation/Action.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/DefaultLayout.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

// SmallCostItemVertical stands for two prefabs below, the white and the vertical one, so a change
// to it shows in both.
PARTS(ResourceItem, BaseRenderableItem)
PARTS(CostItemBase, ResourceItem)
PARTS(CostItem, CostItemBase)
PARTS(PurchaseCostItem, CostItem)
PARTS(CostCard3, CostItemBase)
PARTS(CostItemWithAmount, CostItemBase)
PARTS(CostItemGive, CostItemWithAmount)
PARTS(CostItemWithOutline, CostItemWithAmount)
PARTS(SmallCostItem, CostItemBase)
PARTS(SmallCostItemVertical, SmallCostItem)
TEMPLATE(CostItem, "Prefabs/Items/Resource/Cost/CostItem")
TEMPLATE(PurchaseCostItem, "Prefabs/Items/Resource/Cost/PurchaseCostItem")
TEMPLATE(CostCard3, "Prefabs/Items/Resource/Cost/CostCard3")
TEMPLATE(CostItemWithAmount, "Prefabs/Items/Resource/Cost/CostItemWithAmount")
TEMPLATE(CostItemGive, "Prefabs/Items/Resource/Cost/CostItemGive")
TEMPLATE(CostItemWithOutline, "Prefabs/Items/Resource/Cost/CostItemWithOutline")
TEMPLATE(SmallCostItem, "Prefabs/Items/Resource/Cost/SmallCostItem")
TEMPLATE(SmallCostItemVertical, "Prefabs/Items/Resource/Cost/SmallCostItemWhite")
TEMPLATE(SmallCostItemVertical, "Prefabs/Items/Resource/Cost/SmallCostItemVertical")

void ResourceItem::Init(IRenderableItem* renderedModel) {
    // A model that isn't a GameResource leaves this null, and Subscribe throws.
    resourceModel = As<GameResource>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    Subscribe();
}

void ResourceItem::Init(GameResource* resource) {
    // Another resource needs Clear first, which lowers the flag so that Subscribe listens to the
    // new one. The same resource again keeps its running subscription.
    if (subscribed && resourceModel != resource) Clear();
    resourceModel = resource;
    Subscribe();
}

void ResourceItem::Subscribe() {
    if (!resourceModel) throw std::invalid_argument("ResourceItem. Data must be not null");
    // A repeated Init ends here; otherwise one change of the amount would be handled twice.
    if (std::exchange(subscribed, true)) return;
    Hear(resourceModel->changeAmountSignal, &ResourceItem::OnChangeAmount);
}

// The flag must fall together with the base's state, or the next Subscribe would return early and
// the view would miss changes.
void ResourceItem::Clear() {
    BaseRenderableItem::Clear();
    subscribed = false;
}

void ResourceItem::DrawItem() {
    SetTitleText(GetTitle());
    RefreshAmount();
    SetIconUrl(GetIconUrl());
    if (hasEventMark()) EventMarkView::Mark(node, resourceModel->staticModel);
}

void ResourceItem::OnChangeAmount(int) {
    // At zero the number isn't rewritten; a refresh is requested instead.
    if (resourceModel->amount() != 0) RefreshAmount();
    else DispatchNeedRefreshSignal();
}

// A delta of 0 counts as a decrease. Without a picture the result is null, so check the tween
// before using it.
Tween* ResourceItem::AnimateChangeAmount(int delta) {
    if (!imageLoader) return nullptr;
    return delta >= 1 ? AnimationUtil::AnimationIncrease(imageLoader->node)
                      : AnimationUtil::AnimationDecrease(imageLoader->node);
}

IHintView* ResourceItem::CreateHint() {
    hintBase =
        PrefabUtil::GetPrefabInstance<ResourceExtraInfoHintWithHelper>("Prefabs/Hints/ResourceExtraInfoHintWithHelper");
    return hintBase;
}

// A subclass may create another kind of hint, which is left as it is.
void ResourceItem::InitHint() {
    auto* info = As<ResourceExtraInfoHintWithHelper>(hintBase);
    if (!info) return;
    info->NeedDisplayHelper(needDisplayHelperButton());
    info->Init(resourceModel, -20, 0);
    info->OnHelperClickSignal.Add(this, &ResourceItem::OnResourceButtonClick);
}

// Without a production action an open hint stays. Otherwise it is removed before the action runs.
void ResourceItem::OnResourceButtonClick() {
    auto action = resourceModel->GetProductionAction();
    if (!action) return;
    HintController::Instance()->RemoveHint(true);
    action->Execute();
}

void ResourceItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    isHelpEnabled ? OnResourceButtonClick() : ShowHint();
}

// If either part exists, the template has brought its own look and nothing is built.
void ResourceItem::BecomeAmountChip() {
    if (imageLoader || description) return;
    BecomeChip();
    description = SceneObject::Make("description", node)->Add<TextField>();
    PutAmount(description->node);
    TextStyle style = theme.Style("number");
    style.vertical = VerticalAlign::Bottom;
    description->SetStyle(style);
}

void CostItemBase::OnCreate() {
    BecomeAmountChip();
    ResourceItem::OnCreate();
}

// Hands over to the CostModel overload, so a view that overrides just that one, as CostItemBig
// does, is also set up properly when it is bound through the interface.
void CostItemBase::Init(IRenderableItem* renderedModel) {
    baseModel = renderedModel;
    Init(As<CostModel>(renderedModel));
}

// The cost is stored first: if the next cost has the same resource, the subscription stays and its
// handler already reads the new cost. A null cost, or one without a resource, ends in the
// exception of Subscribe.
void CostItemBase::Init(CostModel* value) {
    cost = value;
    ResourceItem::Init(value ? static_cast<GameResource*>(value->resource) : nullptr);
}

void CostItemBase::DrawItem() {
    UpdateView();
    ResourceItem::DrawItem();
}

// Unlike the base, this requests a refresh at any amount, because a change from 4 to 5 can be the
// one that meets a price of 5.
void CostItemBase::OnChangeAmount(int) {
    DispatchNeedRefreshSignal();
    RefreshAmount();
    UpdateView();
}

void CostItemBase::UpdateDescriptionColor() {
    if (description) description->SetColor(Color::Hex(cost->isEnough() ? 0xffffff : 0xff7d5e));
}

void CostItem::SetDescriptionText(const std::string& text) {
    CostItemBase::SetDescriptionText(text);
    // A number 60 wide keeps the item at least 76 wide.
    if (description && node->Get<ItemLook>()) node->Need<SizeHint>()->least.x = description->preferredWidth() + 16;
}

// A new multiplier changes the price while the stock stays the same, so the amount signal alone
// would miss it. The cost must be set before the view is added to the stage.
void CostItem::AfterAddedToStage() {
    CostItemBase::AfterAddedToStage();
    if (cost) Hear(cost->multiplierChangeSignal, &CostItem::OnChangeAmount);
}

void CostItem::OnChangeAmount(int delta) {
    CostItemBase::OnChangeAmount(delta);
    AnimateChangeAmount(delta);
}

void SmallCostItem::SetDescriptionText(const std::string& text) {
    CostItemBase::SetDescriptionText(text);
    auto* wish = node->Need<SizeHint>();
    const float high = wish->preferred.y > 0 ? wish->preferred.y : node->size().y;  // its list may have made it lower
    const float letters = description->preferredWidth();
    // With a picture 40 wide, a number 30 wide and a height of 40, the item wishes for 75 by 40
    // and can shrink to 66 by 28: the picture's width and the gap of 5 are kept, the number gives
    // up 30 percent.
    wish->preferred = {imageLoader->maxWidth() + letters + 5, high};
    wish->least = wish->preferred - Vec2{0.3f * letters, 0.3f * high};  // as its text shrinks
    node->SetSize(wish->preferred);
}

// The hint is attached to the picture, not to the whole item.
void SmallCostItem::ShowHint() {
    if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this, imageLoader->node);
}

PARTS(CostItemBig, CostItem, buyButton, OPTIONAL, checkMark)
TEMPLATE(CostItemBig, "Prefabs/Items/Resource/Cost/CostItemBig")

void CostItemBig::OnCreate() {
    CostItem::OnCreate();
    // A tick from the template is used as it is.
    if (checkMark) return;
    auto* tick = Templates::Make<TickIcon>("checkMark", node);
    tick->Render(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
    checkMark = tick->node;
    // Taken out of the layout, so the anchors alone hold it at the corner.
    checkMark->Need<SizeHint>()->ignore = true;
    checkMark->SetAnchors({1, 1}, {1, 1});
    checkMark->SetAnchoredPosition({-14, -10});
    checkMark->SetSizeDelta({52, 52});
}

void CostItemBig::Init(CostModel* value) {
    CostItem::Init(value);
    buyButton->labelRepeatableText = Translate("ui_button_buy_for");
    // Button and tick stay hidden until UpdateView has compared the cost with the stock.
    buyButton->SetVisible(false);
    if (checkMark) checkMark->SetActive(false);
}

// Enough shows the tick, too little shows the button if the resource can be bought, and too little
// of one that can't be bought shows neither. While there is enough the price is 0, but its button
// is hidden.
void CostItemBig::UpdateView() {
    CostItem::UpdateView();
    const bool enough = cost->isEnough();
    if (checkMark) checkMark->SetActive(enough);
    buyButton->SetVisible(!enough && cost->canBePurchased());
    buyButton->SetPrice(cost->GetPurchasePrice());
}

void CostItemBig::AfterAddedToStage() {
    CostItem::AfterAddedToStage();
    Hear(buyButton->OnButtonClickSignal, &CostItemBig::Buy);
}
