/*
 * Fills and drives the popups that open over a storage slot: a plain text one, one with an action
 * button, and one that sells. The selling popup keeps a chosen count, which its two count buttons
 * and the resource's own amount signal can change; after a change the texts and the lock of the
 * plus button are brought up to date. Init has to run before the popup goes on stage, because the
 * stage hook subscribes to the model that Init stores.
 */
#include "features/economy/storage/StorageHints.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "foundation/VibrationController.h"
#include "ui/buttons/ActionButton.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

PARTS(StorageHint, HintBaseView)
PARTS(ActionStorageHint, StorageHint, actionButton)
PARTS(StorageSellHint, IHintView, textFieldName, textFieldDescription, extraText, wrapperSellControls,
      buttonCountDecrease, imageLoaderIcon, textFieldAmount, buttonCountIncrease, buttonSell)
TEMPLATE(StorageHint, "Prefabs/Hints/StorageHints/StorageHint")
TEMPLATE(ActionStorageHint, "Prefabs/Hints/StorageHints/ActionStorageHint")
TEMPLATE(StorageSellHint, "Prefabs/Hints/StorageHints/StorageSellHint")

void StorageHint::Init(GameResource* resource) { Init(resource->name(), resource->GetDescription()); }

void ActionStorageHint::OnCreate() {
    StorageHint::OnCreate();
    actionButton->onClick().Add(this, &ActionStorageHint::OnClick);
}
void ActionStorageHint::SetButtonLabel(const std::string& text) { actionButton->SetLabel(text); }

// Selling

void StorageSellHint::OnCreate() {
    IHintView::OnCreate();
    SetAlpha(0);
    buttonCountDecrease->SetLabelText("−");
    buttonCountIncrease->SetLabelText("+");
    buttonCountDecrease->OnButtonClickSignal.Add(this, &StorageSellHint::CountDecreaseHandler);
    buttonCountIncrease->OnButtonClickSignal.Add(this, &StorageSellHint::CountIncreaseHandler);
    buttonSell->OnButtonClickSignal.Add(this, &StorageSellHint::ClickHandler);
}

void StorageSellHint::AfterAddedToStage() {
    IHintView::AfterAddedToStage();
    Hear(model->changeAmountSignal, &StorageSellHint::OnAmountChange);
}

void StorageSellHint::Init(GameResource* resource) {
    model = resource;
    textFieldName->SetText(resource->name());
    textFieldDescription->SetText(resource->GetDescription());
    const bool sellable = resource->sellable();
    wrapperSellControls->SetActive(sellable);
    buttonSell->SetVisible(sellable);
    extraText->SetVisible(!sellable);
    // Leaves early, so the count and the picture are not set up for a resource that cannot be
    // sold. OnAmountChange skips such a resource for the same reason.
    if (!sellable) return extraText->SetText(Translate("ui_not_for_sale"));
    imageLoaderIcon->ClearImage();
    imageLoaderIcon->LoadImage(resource->iconUrl()).Forget();
    // Looked up by name first, so a second Init redraws the picture that is already on the button
    // instead of adding another.
    if (auto* shown = buttonSell->node->FindChild("payment")) shown->Get<Icon>()->Render(payment());
    else AddButtonPicture(buttonSell->node, "payment", payment());
    sellAmount = 1;
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

Sprite* StorageSellHint::payment() const {
    auto* resources = IUserData::current->resourcesHandler();
    auto& pictures = AssetsBase::ResourceSprites();
    return resources->IsCoin(resources->storageHandler->GetSaleReward()) ? pictures.Coin : pictures.Star;
}

void StorageSellHint::CountDecreaseHandler() {
    // Going below one means giving up: from 1 the count drops to 0 and the hint closes without a
    // redraw.
    if (--sellAmount <= 0) return DispatchCloseSignal(true);
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

void StorageSellHint::CountIncreaseHandler() {
    // With fakeAmount() at 5, a count of 4 goes to 5 and the button locks; at 5 a further press
    // changes nothing.
    if (sellAmount >= model->fakeAmount()) return;
    ++sellAmount;
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

// Some may go elsewhere meanwhile.
void StorageSellHint::OnAmountChange(int) {
    if (!model->sellable()) return;
    // The choice is only ever lowered here: 5 chosen with 3 left becomes 3, while 3 chosen with 8
    // left stays 3 and the plus button opens again. With nothing left the hint closes.
    sellAmount = std::min(sellAmount, model->fakeAmount());
    if (sellAmount <= 0) return DispatchCloseSignal(true);
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

void StorageSellHint::CheckLockOfIncreaseButton() {
    buttonCountIncrease->SetInteractable(sellAmount < model->fakeAmount());
}

void StorageSellHint::UpdateSellAmount() {
    // This text goes through ShrinkNumber, while the button below spells the count out in full, so
    // the player sees exactly how many are sold.
    textFieldAmount->SetText("x" + TextUtils::ShrinkNumber(sellAmount));
    buttonSell->SetLabelText(Translate("button_storage_sell") + " " + std::to_string(sellAmount));
}

void StorageSellHint::ClickHandler() {
    VibrationController::Instance()->VibratePop();
    const int sold = std::min(sellAmount, model->fakeAmount());  // the last one may be on its way already
    if (sold > 0) model->Sell(sold);
    DispatchCloseSignal(true);
    // Told last, after the sale is started and the hint has been asked to close. The number comes
    // from the local, since OnAmountChange can lower sellAmount in between.
    if (sold > 0) OnMainButtonClick.Invoke(sold);
}
