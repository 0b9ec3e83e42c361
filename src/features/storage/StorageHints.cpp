/*
 * Shows hints for stored resources: a plain description, one with an action button, one for
 * selling a chosen amount, and one that leads to where a resource comes from. OnCreate builds or
 * sizes the controls and connects them, and Init fills them for one resource. In the selling hint
 * the amount is shared by all buttons, and each change of it refreshes both the labels and the
 * lock on the increase button.
 */
#include "features/storage/StorageHints.h"
#include "app/SoundManager.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/SpriteSets.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/GameResource.h"
#include "foundation/VibrationController.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"
PARTS(StorageHint, HintBaseView)
PARTS(ActionStorageHint, StorageHint, actionButton)
PARTS(StorageSellHint, IHintView, OPTIONAL, textFieldName, textFieldDescription, extraText, wrapperSellControls, buttonCountDecrease, imageLoaderIcon, textFieldAmount, buttonCountIncrease, buttonSell)
PARTS(ResourceExtraInfoHintWithHelper, HintExtraInfo, _helperButton)
TEMPLATE(StorageHint, "Prefabs/Hints/StorageHints/StorageHint")
TEMPLATE(ActionStorageHint, "Prefabs/Hints/StorageHints/ActionStorageHint")
TEMPLATE(StorageSellHint, "Prefabs/Hints/StorageHints/StorageSellHint")
TEMPLATE(ResourceExtraInfoHintWithHelper, "Prefabs/Hints/ResourceExtraInfoHintWithHelper")

static void SetButtonSize(Component* button, Vec2 size) {
    auto* hint = button->node->Need<SizeHint>();
    // Least and preferred are made equal, so a layout that respects the least size can't squeeze
    // the control below it.
    hint->least = hint->preferred = size;
}

void StorageHint::Init(GameResource* resource) { Init(resource->name(), resource->GetDescription()); }

void ActionStorageHint::OnCreate() {
    // The base class goes first, and the button is set up on top of it.
    StorageHint::OnCreate();
    SetButtonSize(actionButton, {-1, 92});
    actionButton->OnButtonClickSignal.Add(this, &ActionStorageHint::OnClick);
}
void ActionStorageHint::SetButtonLabel(const std::string& text) { actionButton->SetLabelText(text); }

// Selling

void StorageSellHint::OnCreate() {
    IHintView::OnCreate();
    SetAlpha(0);
    // The parts are optional, and textFieldName stands for them all. If the template has it,
    // nothing is built and the others are used as they are, so a template should bring the full
    // set or none.
    if (!textFieldName) {
        node->Add<PlateView>()->plate = Plate::Tooltip;
        auto* fit = node->Add<FitToContent>();
        fit->width = fit->height = true;
        auto* column = node->Add<Column>();
        column->padding = {26, 20, 26, 20};
        column->spacing = {0, 12};
        column->align = {0.5f, 0.5f};
        // Makes a centred text in the tooltip style. The size is the only thing that differs
        // between the texts, apart from the width that textFieldAmount gets later.
        auto text = [](SceneObject* parent, const char* name, float size) {
            auto* field = SceneObject::Make(name, parent)->Add<TextField>();
            TextStyle look = theme.Style("tooltip");
            look.size = size;
            look.align = Align::Center;
            look.vertical = VerticalAlign::Middle;
            field->SetStyle(look);
            field->node->Need<SizeHint>()->preferred = {440, -1};
            return field;
        };
        textFieldName = text(node, "textFieldName", 38);
        textFieldDescription = text(node, "textFieldDescription", 30);
        extraText = text(node, "extraText", 30);
        wrapperSellControls = SceneObject::Make("wrapperSellControls", node);
        auto* row = wrapperSellControls->Add<Row>();
        row->spacing = {14, 0};
        row->align = {0.5f, 0.5f};
        // Adds to wrapperSellControls, so it can be called only after that object has been made.
        auto count = [this](const char* name, const char* sign) {
            auto* button = Templates::Make<ButtonSimpleWithLabel>(name, wrapperSellControls);
            button->SetPlate(Plate::QuietButton);
            button->SetLabelText(sign);
            SetButtonSize(button, {108, 108});
            return button;
        };
        // The four controls are created in the order in which they stand in the row: less, icon,
        // amount, more.
        buttonCountDecrease = count("buttonCountDecrease", "−");
        imageLoaderIcon = SceneObject::Make("imageLoaderIcon", wrapperSellControls)->Add<ImageLoader>();
        SetButtonSize(imageLoaderIcon, {92, 92});
        textFieldAmount = text(wrapperSellControls, "textFieldAmount", 38);
        // Replaces the width of 440 set by the helper, which is meant for whole lines and not for
        // a number between two buttons.
        textFieldAmount->node->Need<SizeHint>()->preferred = {84, -1};
        buttonCountIncrease = count("buttonCountIncrease", "+");
        buttonSell = Templates::Make<ButtonSimpleWithLabel>("buttonSell", node);
        buttonSell->SetPlate(Plate::MainButton);
        SetButtonSize(buttonSell, {440, 108});
    }
    // Outside the block above, so that controls from a template are connected just like those
    // built here.
    buttonCountDecrease->OnButtonClickSignal.Add(this, &StorageSellHint::CountDecreaseHandler);
    buttonCountIncrease->OnButtonClickSignal.Add(this, &StorageSellHint::CountIncreaseHandler);
    buttonSell->OnButtonClickSignal.Add(this, &StorageSellHint::ClickHandler);
}

// Can be called again for another resource. Visibility is therefore set both ways, and nothing is
// left over from a resource that could be sold when the next one can't.
void StorageSellHint::Init(GameResource* resource) {
    model = resource;
    textFieldName->SetText(resource->name());
    textFieldDescription->SetText(resource->GetDescription());
    const bool sellable = resource->sellable();
    wrapperSellControls->SetActive(sellable);
    buttonSell->SetVisible(sellable);
    extraText->SetVisible(!sellable);
    // Returns before the amount is touched, which is harmless because the controls that use it are
    // hidden.
    if (!sellable) return extraText->SetText(Translate("ui_not_for_sale"));
    // Removes the previous icon first, so it doesn't stand beside the new name while the image
    // loads.
    imageLoaderIcon->ClearImage();
    imageLoaderIcon->LoadImage(resource->iconUrl()).Forget();
    // Set before the two calls below, since both read it.
    sellAmount = 1;
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

void StorageSellHint::CountDecreaseHandler() {
    // Going below 1 closes the hint: from 2 the amount drops to 1 and is shown, from 1 it drops to
    // 0 and the hint is dismissed without a sale.
    if (--sellAmount <= 0) return DispatchCloseSignal(true);
    UpdateSellAmount();
    // Lowering can free the other button: with 5 in stock, going from 5 to 4 makes the increase
    // possible again.
    CheckLockOfIncreaseButton();
}

void StorageSellHint::CountIncreaseHandler() {
    // The stock may have shrunk since the button was last unlocked, so the limit is checked at the
    // press as well.
    if (sellAmount >= model->amount()) return;
    ++sellAmount;
    UpdateSellAmount();
    CheckLockOfIncreaseButton();
}

// Strictly less, because one more must still fit. With 5 in stock the button works at 4 and locks
// at 5, and with 1 in stock it is locked from the start.
void StorageSellHint::CheckLockOfIncreaseButton() { buttonCountIncrease->SetInteractable(sellAmount < model->amount()); }

// The row gets the number in its short form, while the sell button spells it out, so the player
// sees exactly how many he is about to sell.
void StorageSellHint::UpdateSellAmount() {
    textFieldAmount->SetText("x" + TextUtils::ShrinkNumber(sellAmount));
    buttonSell->SetLabelText(Translate("button_storage_sell") + " " + std::to_string(sellAmount));
}

void StorageSellHint::ClickHandler() {
    VibrationController::Instance()->VibratePop();
    // The stock is read again at the moment of sale. If 5 were chosen and 3 are left, 3 are sold.
    model->Sell(std::min(sellAmount, model->amount()));
    DispatchCloseSignal(true);
    OnMainButtonClick.Invoke(sellAmount);
}

// The way to a resource

void ResourceExtraInfoHintWithHelper::OnCreate() {
    HintExtraInfo::OnCreate();
    ChangeExtraInfoContainerVisibility(false);
    SetIcon(AssetsBase::commonSprites().EventMarkIcon);
    SetIconLabel(Translate("event_resource"));
    SetButtonSize(_helperButton, {-1, 92});
    _helperButton->SetLabelText(Translate("ui_button_resource_help"));
    _helperButton->OnButtonClickSignal.Add(this, &ResourceExtraInfoHintWithHelper::OnHelperClick);
    // Hidden until Init knows whether the resource has a source.
    _helperButton->SetVisible(false);
}

void ResourceExtraInfoHintWithHelper::Init(GameResource* resource, float verticalOffset, float horizontalOffset) {
    gameResource = resource;
    const bool limited = resource->isTimeLimited(), hasSource = resource->GetProductionAction() != nullptr;
    // The description appears only when there is neither a time limit nor a source. With either of
    // them the text stays empty, leaving the room to the event label or the button.
    const std::string about = limited || hasSource ? "" : resource->GetDescription();
    HintBaseView::Init(resource->name(), about, verticalOffset, horizontalOffset);
    if (limited) lineDelimiter->SetVisible(true);
    ChangeExtraInfoContainerVisibility(limited);
    // Drops the listeners of the resource shown before, so a press can't lead to its source.
    // Whoever wants to hear the click has to connect after Init.
    OnHelperClickSignal.RemoveAll();
    // Both are needed, the wish for a button and a source to lead to. The wish is read here, so
    // changing it later has no effect until the next Init.
    _helperButton->SetVisible(_needDisplayHelperButton && hasSource);
}
