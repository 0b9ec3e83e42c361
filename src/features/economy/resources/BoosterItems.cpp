/*
 * Shows boosters with a button to use one and a button to buy one, and lets each kind decide what
 * using means. Energy boosters act on their resource directly, fertilizer hands the request on by
 * a signal, and the stock destroyer opens its wares or asks for another location. A change of
 * amount redraws the count and the buttons without a full redraw. The loader connects the items'
 * signals to its own handlers and disconnects them again.
 */
#include "features/economy/resources/BoosterItems.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/rewards/RewardItems.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"

PARTS(BoosterItem, ResourceItem, useButton, buyButton, amountText)
PARTS(EnergeticBoosterItem, BoosterItem, rewardItem)
PARTS(FertilizerBoosterItem, BoosterItem)
PARTS(StockDestroyerBoosterItem, BoosterItem)
PARTS(BoosterItemLoader, ItemLoader::ScrollableItemLoader)
TEMPLATE(BoosterItem, "Prefabs/Items/Resource/BoosterItem")
TEMPLATE(EnergeticBoosterItem, "Prefabs/Items/Resource/EnergeticBoosterItem")
TEMPLATE(FertilizerBoosterItem, "Prefabs/Items/Resource/FertilizerBoosterItem")
TEMPLATE(StockDestroyerBoosterItem, "Prefabs/Items/Resource/StockDestroyerBoosterItem")

void BoosterItem::OnCreate() {
    ResourceItem::OnCreate();
    amountText->node->ToLast();  // over the picture
    useButton->SetPlate(Plate::MainButton);
    useButton->SetLabelText(Translate(useButtonAlias()));
    useButton->OnButtonClickSignal.Add(this, &BoosterItem::UseBooster);
    buyButton->labelRepeatableText = Translate("ui_button_buy_for");
    // The button's signal carries no item, so the lambda adds this one for the loader.
    buyButton->OnButtonClickSignal.Add(this, [this] { onBuyBoosterSignal.Invoke(this); });
}

void BoosterItem::DrawItem() {
    ResourceItem::DrawItem();
    SetDescriptionText(resourceModel->GetDescription());
    // The price of a single unit, which is also what BuyResources purchases.
    buyButton->SetPrice(resourceModel->GetPurchasePrice(1));
    DrawButtons();
}

void BoosterItem::RefreshAmount() { amountText->SetText(GetDescription()); }

// The two are independent: a booster that is held and can be bought shows both buttons.
void BoosterItem::DrawButtons() {
    useButton->SetVisible(resourceModel->amount() > 0);
    buyButton->SetVisible(resourceModel->canBePurchased());
}

void BoosterItem::OnChangeAmount(int delta) {
    node->MarkAppeared();  // a second tap within a moment was meant for the first one
    Tween* pulse = AnimateChangeAmount(delta);
    RefreshAmount();
    DrawButtons();
    // When the last unit is gone, the refresh waits for the end of the pulse, so that the change
    // can still be seen before the list is redrawn.
    if (resourceModel->amount() == 0 && pulse) pulse->OnComplete([this] { DispatchNeedRefreshSignal(); });
}

void BoosterItem::ShowHint() {
    // Attached to the picture rather than to the whole item. Without a hint view nothing is shown.
    if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this, imageLoader->node);
}

void BoosterItem::BuyResources() { resourceModel->PurchaseResource(1, costTarget()); }
// The base merely closes an open hint. The kinds below replace this without calling it.
void BoosterItem::UseBooster() {
    if (hint) hint->DispatchCloseSignal(true);
}

void EnergeticBoosterItem::OnCreate() {
    BoosterItem::OnCreate();
    // Must follow the base OnCreate and is counted from the picture's index, so the reward is
    // drawn directly after it.
    rewardItem->node->SetIndex(imageLoader->node->index() + 1);  // beside its picture
}

void EnergeticBoosterItem::DrawItem() {
    BoosterItem::DrawItem();
    // Taken from the resource at each draw, so the reward shown follows the model.
    rewardItem->Init(As<EnergeticResource>(resourceModel)->GetEnergyRewardCostModel());
    rewardItem->DrawItem();
}
void EnergeticBoosterItem::UseBooster() {
    // The amount is checked again at the tap and not left to the button's visibility. One unit is
    // used each time.
    if (resourceModel->amount() > 0) As<EnergeticResource>(resourceModel)->HandleEnergize(1);
}

// Uses nothing up itself: the request goes to the loader, which subscribes in AddListeners.
void FertilizerBoosterItem::UseBooster() {
    if (resourceModel->amount() > 0) onUseBoosterSignal.Invoke(this);
}
void StockDestroyerBoosterItem::UseBooster() {
    auto* destroyer = As<StockDestroyerResource>(resourceModel);
    // Where the stock cannot be reached from here, the player is first offered the location of the
    // object, sent as a list with one entry together with the resource.
    if (destroyer->IsAvailableOnLocation(false)) destroyer->ShowStoredResourceWares();
    else changeLocationSignal.Invoke({destroyer->GetObjectLocationId()}, destroyer);
}

// Every item must be a BoosterItem, as the first casts are not checked. The stock destroyer alone
// has a location signal, so that cast is tested.
void BoosterItemLoader::AddListeners(BaseRenderableItem* item) {
    As<BoosterItem>(item)->onUseBoosterSignal.Add(this, &BoosterItemLoader::OnUseBooster);
    As<BoosterItem>(item)->onBuyBoosterSignal.Add(this, &BoosterItemLoader::OnBuyBooster);
    if (auto* destroyer = As<StockDestroyerBoosterItem>(item))
        destroyer->changeLocationSignal.Add(this, &BoosterItemLoader::OnChangeLocation);
}

// Must mirror AddListeners: a signal left connected would call the loader twice once the item is
// added again.
void BoosterItemLoader::RemoveListeners(BaseRenderableItem* item) {
    As<BoosterItem>(item)->onUseBoosterSignal.Remove(this, &BoosterItemLoader::OnUseBooster);
    As<BoosterItem>(item)->onBuyBoosterSignal.Remove(this, &BoosterItemLoader::OnBuyBooster);
    if (auto* destroyer = As<StockDestroyerBoosterItem>(item))
        destroyer->changeLocationSignal.Remove(this, &BoosterItemLoader::OnChangeLocation);
}
