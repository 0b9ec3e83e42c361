/*
 * Draws the card of one limited offer and keeps it in step with its model. OnCreate hooks up the
 * buy buttons, Init passes the offer on to the hint, DrawItem fills the whole card, and
 * AfterAddedToStage subscribes to the model, so that later news redraws just the part it touches.
 * A purchase, the end of the timer and a count of zero lead to CloseSignal, which the card's owner
 * has to listen to. A tap on the picture takes another path: the hint area moves its target to the
 * tap, and the target builds the list of rewards.
 */
#include "features/shop/offers/GraphicSpecialOfferItem.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/RewardItems.h"
#include "features/shop/GraphicOfferHintView.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/vip/VipRewardButton.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"

PARTS(GraphicBundleResourceLoader, SimpleItemLoader)
PARTS(SpecialOfferHintTarget, UIContainer)
PARTS(SpecialOfferHintArea, Graphic, hintTarget)
PARTS(GraphicSpecialOfferItem, DrawableCellView, description, buyButton, buyButtonWithDiscount, discountText,
      headerText, timerView, backgroundImage, preloader, _vipLevelButton, OPTIONAL, hintArea)
TEMPLATE(GraphicSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicSpecialOfferItem")

namespace {
// One thing of an offer, over its picture.
class ResourceGraphicBundleReward : public ResourceRewardBig {
public:
    // An amount that the base gives as 50 is shown as x50.
    std::string GetDescription() const override { return "x" + ResourceRewardBig::GetDescription(); }
    VIEW(ResourceGraphicBundleReward)
};
PARTS(ResourceGraphicBundleReward, ResourceRewardBig)
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicBundleReward")
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicOfferProductReward")
}  // namespace

void GraphicBundleResourceLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    gridLayout = node->Need<Grid>();
    // Half and half centres the tiles, so a lone reward sits in the middle and not in a corner.
    gridLayout->align = {0.5f, 0.5f};
}

IHintView* SpecialOfferHintTarget::CreateHint() {
    return Templates::Create<GraphicOfferHintView>("Prefabs/Hints/GraphicOfferHintView", node);
}

void SpecialOfferHintTarget::InitHint() {
    // A list of its own, since icons are added to it below and must not end up among the offer's
    // costs.
    AbstractItemLoader::Data rewards(offer->costs().begin(), offer->costs().end());
    const auto& sprites = AssetsBase::commonSprites();
    // The offer has just a flag for a quest or an outfit and no cost to list, so a FakeResource
    // with a common icon takes its place.
    if (offer->HasRewardQuest()) rewards.push_back(New<FakeResource>(sprites.QuestIcon.get(), 1).get());
    if (offer->HasRewardOutfit()) rewards.push_back(New<FakeResource>(sprites.CustomizationIcon.get(), 1).get());
    As<GraphicOfferHintView>(hint)->Init(Translate("ui_window_you_will_receive"), "", rewards);
}

void SpecialOfferHintArea::OnPointerClick(PointerEvent& event) {
    // The target moves first because CreateHint builds the hint on this node, and the hint should
    // appear at the tap.
    hintTarget->node->SetWorldPosition(event.position);
    hintTarget->ShowHint();
}

void GraphicSpecialOfferItem::Init(GraphicSpecialOfferModel* offer) {
    DrawableCellView::Init(offer);
    // The hint area stands after OPTIONAL in PARTS, so a prefab may come without it.
    if (hintArea) hintArea->hintTarget->Init(offer);
}

void GraphicSpecialOfferItem::DrawItem() {
    // Drawing counts as seeing. This runs on each redraw, and the model itself tests whether the
    // offer is still new.
    model->OnOfferViewed();
    backgroundImage->SetContextImage(model->iconUrl());
    headerText->SetText(Translate(model->headerAlias()));
    // Counted from the remembered place, not the current one, so redraws don't add up: with y at
    // 300 and an offset of 20, a second draw gives 280 again and not 260.
    headerText->node->SetAnchoredPosition(headerPlace - Vec2{0, model->headerOffsetY()});
    description->SetText(model->description());
    DrawBuyButton();
    timerView->DrawView(Translate("ui_time_left"), model->GetTimer()->GetTimeUSFormat(), true);
    UpdatePreloader();
    _vipLevelButton->ShowRewards(model->vipRewards());
}

void GraphicSpecialOfferItem::OnCreate() {
    DrawableCellView::OnCreate();
    // Has to be read before DrawItem first moves the header.
    headerPlace = headerText->node->anchoredPosition();
    buyButton->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
    buyButtonWithDiscount->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
}

void GraphicSpecialOfferItem::AfterAddedToStage() {
    DrawableCellView::AfterAddedToStage();
    // The subscriptions below need the model's timer and signals.
    if (!model) return;
    Hear(model->GetTimer()->tickSignal, &GraphicSpecialOfferItem::OnTick);
    Hear(model->GetTimer()->triggerSignal, &GraphicSpecialOfferItem::OnTimeUp);
    Hear(model->changeSignal, &GraphicSpecialOfferItem::OnChange);
    Hear(model->onAddedToStoreSignal, &GraphicSpecialOfferItem::UpdatePreloader);
    Hear(model->onChangeProcessingSignal, &GraphicSpecialOfferItem::DrawBuyButton);
}

void GraphicSpecialOfferItem::DrawBuyButton() {
    // Below 1 percent the plain button is used, which also avoids a label of "-0%".
    const bool discounted = model->Discount() >= 1;
    buyButton->SetVisible(!discounted);
    buyButtonWithDiscount->SetVisible(discounted);
    // The parent is switched and not just the text, so whatever else lies under it disappears too.
    discountText->node->parent()->SetActive(discounted);
    // Locked while a purchase is being processed, so a second tap can't start another.
    // onChangeProcessingSignal runs this method again when that state changes.
    buyButton->SetInteractable(!model->isProcessing());
    buyButtonWithDiscount->SetInteractable(!model->isProcessing());
    if (!discounted) return buyButton->SetLabelText(model->usdLabel());
    buyButtonWithDiscount->Setup(ProductModel::FormatPrice(model->OldPrice()), model->usdLabel());
    discountText->SetText("-" + std::to_string(model->Discount()) + "%");
}

void GraphicSpecialOfferItem::Buy() {
    // Time or count may have run out since the card was drawn, so the model is asked again at the
    // tap.
    if (!model->isEnableToBuy()) return;
    model->Buy();
    // The card asks to be closed as soon as Buy returns, without looking at how the purchase went.
    CloseSignal.Invoke();
}

void GraphicSpecialOfferItem::OnTimeUp() {
    buyButton->SetInteractable(false);
    CloseSignal.Invoke();
}

void GraphicSpecialOfferItem::OnChange(GraphicSpecialOfferModel*) {
    // The model sets count before it raises changeSignal, so this sees the new value. Other counts
    // need no redraw, as the card doesn't show them.
    if (model->count == 0) CloseSignal.Invoke();
}
