/*
 * Draws one slot of the stall and turns taps on it into calls on its MarketSaleSlotModel. The item
 * listens to the model for changes of state, for selection and for requests to show the hint, and
 * asks it for the state at each drawing instead of keeping a copy. The hint lets the player set an
 * amount and hands it to Place on the same model. When the hint closes, HideHintSignal tells the
 * model's listeners that the choice is over.
 */
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/storage/StorageHints.h"
#include "features/orders/market/MarketSaleSlots.h"
#include "foundation/PrefabUtil.h"
#include "foundation/VibrationController.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
void ShowNotEnoughSpace() {
    IUserData::current->uiModel()->ShowErrorNotification(Translate("ui_market_sale_not_enough_space"));
}

// How many of the goods go into the slot, and what they will bring.
class MarketSaleSlotHint : public StorageSellHint {
public:
    float verticalOffset() const override { return 30; }
    // Has to be called before the hint is used, since the limit, the price and the final Place all
    // go through this slot.
    void SetSlotModel(MarketSaleSlotModel* value) { _slot = value; }
    void OnCreate() override {
        StorageSellHint::OnCreate();
        // The locked button still answers taps, so that the player can learn why the amount won't
        // grow.
        buttonCountIncrease->onNonActiveButtonClick.Add(this, &MarketSaleSlotHint::ShowNotEnoughSpaceNotification);
    }
    void AfterAddedToStage() override {
        StorageSellHint::AfterAddedToStage();
        // The free space may change while the hint is open, so the button is checked again with
        // each change of the slot.
        Hear(_slot->ChangeStateSignal, &MarketSaleSlotHint::CheckLockOfIncreaseButton);
    }

protected:
    void CountIncreaseHandler() override {
        if (CanIncrease()) StorageSellHint::CountIncreaseHandler();
    }
    void CheckLockOfIncreaseButton() override { buttonCountIncrease->SetInteractable(CanIncrease()); }
    void UpdateSellAmount() override {
        textFieldAmount->SetText("x" + TextUtils::ShrinkNumber(sellAmount));
        buttonSell->SetLabelText(Translate("button_storage_sell") + " " + std::to_string(GetSellCoinAmount()));
    }
    void ClickHandler() override {
        VibrationController::Instance()->VibratePop();
        SoundManager::PlayClickSound();
        _slot->Place(model, sellAmount);
        DispatchCloseSignal(true);
    }

    Sprite* payment() const override { return DrawnSprite("🪙"); }

private:
    // The smaller of stock and free space is the limit. With 12 in storage and room for 5, the
    // amount can go from 4 to 5 and no further.
    bool CanIncrease() const { return sellAmount < std::min(model->amount(), _slot->ResourceFreeSpace()); }
    // The slot's profit coefficient goes into the price of one piece, which is then multiplied: 5
    // pieces at 3 coins bring 15.
    int GetSellCoinAmount() const { return sellAmount * model->GetSellPrice(_slot->ProfitCoef()); }
    void ShowNotEnoughSpaceNotification() {
        // The button is also locked when the storage runs out, and then this stays silent. With 3
        // in storage and room for 10, a tap at 3 shows nothing, because space isn't what is
        // lacking.
        if (sellAmount >= _slot->ResourceFreeSpace()) ShowNotEnoughSpace();
    }

    Ref<MarketSaleSlotModel> _slot;
    VIEW(MarketSaleSlotHint)
};
PARTS(MarketSaleSlotHint, StorageSellHint)
TEMPLATE(MarketSaleSlotHint, "Prefabs/Hints/MarketSale/MarketSaleSlotHint")

// A basket with goods or coins, or the place where the next one will stand.
class MarketSaleSlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Comes first, while the fields still name the previous slot.
        Clear();
        baseModel = renderedModel;
        _model = As<MarketSaleSlotModel>(renderedModel);
        Hear(_model->ChangeStateSignal, &MarketSaleSlotItem::DrawState);
        Hear(_model->SlotSelectedSignal, &MarketSaleSlotItem::ChangeSelectionView);
        Hear(_model->ShowHintSignal, &MarketSaleSlotItem::ShowAmountHint);
    }
    void DrawItem() override { DrawState(); }
    void HideHint(IHintView* hintView) override {
        // Sent for every closing, whether the goods were placed or not, so the selection is
        // dropped in both cases.
        _model->HideHintSignal.Invoke();
        BaseRenderableItem::HideHint(hintView);
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        _basket->SetImage(DrawnSprite("🧺"));
        _itemButton->OnButtonClickSignal.Add(this, &MarketSaleSlotItem::OnItemClick);
        _buttonUpgrade->SetLabelText(Translate("ui_market_sale_slot_upgrade"));
        _buttonUpgrade->OnButtonClickSignal.Add(this, &MarketSaleSlotItem::ShowUpgradeWindow);
    }

    Ref<TextField> _resourceCountText, _buySlotText;
    Ref<SceneObject> _buySlotTextContainer, _plus, _goods;
    Ref<ImageLoader> _mainImage, _basket;
    Ref<PlateView> _card;
    Ref<BaseButtonSimple> _itemButton;
    Ref<ButtonSimpleWithLabel> _buttonUpgrade;

protected:
    // Taps come through _itemButton and OnItemClick, so the item's own click handler does nothing.
    void OnMouseClickHandler() override {}
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<MarketSaleSlotHint>("Prefabs/Hints/MarketSale/MarketSaleSlotHint");
    }
    void InitHint() override {
        auto* amount = As<MarketSaleSlotHint>(hint);
        // The slot is set before Init, because the hint's limit and price depend on it.
        amount->SetSlotModel(_model);
        amount->Init(_hintResource.get());
    }

private:
    using State = MarketSaleSlotModel::State;

    void DrawState() {
        const State state = _model->GetState();
        const bool takesGoods = state == State::Empty || state == State::NotEmpty;
        const bool sold = state == State::Sold;
        _basket->SetAlpha(state == State::Ghost ? 0.2f : state == State::BuyNew ? 0.4f : 1);
        // A slot that holds coins offers no upgrade until they are taken.
        _buttonUpgrade->SetVisible(takesGoods && !_model->IsMaxUpgrade());
        _plus->SetActive(state == State::BuyNew);
        _buySlotTextContainer->SetActive(state == State::BuyNew);
        const int price = _model->GetBuySlotPrice();
        // A price of 0 means a free slot, with the ordinary plate and a word in place of the
        // number. This is worked out in every state, but the container shows it only for a slot on
        // offer.
        _buySlotTextContainer->Get<PlateView>()->plate = price ? Plate::PremiumButton : Plate::MainButton;
        _buySlotText->SetText(price ? "💎 " + std::to_string(price) : Translate("ui_episode_start_free"));
        _resourceCountText->SetVisible(takesGoods || sold);
        // A sold slot shows its coins, such as 40; an open one shows its load against its
        // capacity, such as 3/10.
        _resourceCountText->SetText(sold ? std::to_string(_model->TargetResourceAmount())
                                         : std::to_string(_model->ResourceAmount()) + "/" +
                                               std::to_string(_model->ResourceCapacity()));
        _mainImage->SetVisible(sold || state == State::NotEmpty);
        // An image is loaded only when it will be seen, and the drawing doesn't wait for it.
        if (_mainImage->visible())
            _mainImage->LoadImage(sold ? _model->GetTargetResourceFullIconUrl() : _model->GetResourceIconUrl())
                .Forget();
        DrawCard();
    }
    void DrawCard() {
        // The order matters: a locked or sold slot keeps that look even while it is selected.
        if (_model->IsGhost) _card->SetState(PlateState::Locked);
        else if (_model->IsCompletelySold()) _card->SetState(PlateState::Done);
        else _card->SetState(_isSelected ? PlateState::Chosen : PlateState::Rest);
    }
    void ChangeSelectionView(bool isSelected) {
        // A repeated signal with the same value ends here and doesn't restart the movement.
        if (std::exchange(_isSelected, isSelected) == isSelected) return;
        constexpr float seconds = 0.3f;
        // A movement still under way would pull against the new one if the player switches
        // quickly.
        Tween::KillAll(_goods);
        Animate::Move(_goods, {0, isSelected ? -30.f : 0.f}, seconds, Space::Anchored);
        Animate::Scale(_goods, isSelected ? 1.1f : 1.f, seconds);
        DrawCard();
    }

    void OnItemClick() {
        switch (_model->GetState()) {
            case State::Ghost: return;
            case State::BuyNew: return _model->Unlock();
            case State::Sold: return _model->GetTargetResource();
            case State::Empty:
            case State::NotEmpty:
                // A full slot brings the notice but is still passed on as selected, so an earlier
                // choice doesn't stay in place.
                if (_model->IsFull()) ShowNotEnoughSpace();
                return _model->SelectSlot();
        }
    }
    void ShowUpgradeWindow() { _model->ShowUpgradeWindow(); }
    void ShowAmountHint(GameResource* resource, SceneObject* targetView) {
        if (_model->IsProcessing()) {  // what lies there, and how much more fits, isn't known yet
            // The slot was selected just before this request, and no hint will open whose closing
            // could undo that. The signal is therefore sent by hand.
            _model->HideHintSignal.Invoke();
            return IUserData::current->AskToWait();
        }
        // Stored before GetHintInstance, because InitHint takes the goods from this field.
        _hintResource = resource;
        if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this, targetView);
    }

    Ref<MarketSaleSlotModel> _model;
    Ref<GameResource> _hintResource;
    bool _isSelected = false;
    VIEW(MarketSaleSlotItem)
};
PARTS(MarketSaleSlotItem, BaseRenderableItem, _resourceCountText, _buySlotText, _buySlotTextContainer, _plus, _goods,
      _mainImage, _basket, _card, _itemButton, _buttonUpgrade)
TEMPLATE(MarketSaleSlotItem, "Prefabs/Items/MarketSaleSlotItem")
}  // namespace

std::string MarketSaleSlotModel::ItemTemplate(const std::string& itemType) {
    // Only this one item type has a template here; any other gets an empty path.
    return itemType == "market-sale-slot-item" ? "Prefabs/Items/MarketSaleSlotItem" : "";
}
