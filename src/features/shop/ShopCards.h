/*
 * These cards fill the columns of the shop: a base with a shine, a product card with its buy
 * button, and the sticker for a bonus. Init hands a card its entity, DrawItem fills the parts from
 * the model, and AfterAddedToStage connects the model's signals. Init has to come first, as the
 * other two leave the model alone while none is set.
 */
#pragma once
#include "features/shop/ProductModel.h"
#include "features/shop/vip/VipRewardButton.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/Scroller.h"

// A card in a column of the shop.
class ShopItemBase : public RenderableCellView {
public:
    using RenderableCellView::Init;
    virtual void Init(IPremiumShopEntity*) {}
    virtual void DrawItem() {}
    void OnCreate() override;

    Ref<UIShinyGroup> ShinyGroup;
    VIEW(ShopItemBase)
};

// What comes on top of the price.
class PremiumSticker : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(const std::string& resourceIconUrl, int count, const std::string& text);

    Ref<ImageLoader> resourceIcon;
    Ref<TextField> costTB, labelTB;

protected:
    virtual Plate GetRenderedIcon() const { return Plate::GoodBadge; }
    VIEW(PremiumSticker)
};

// The card of a product.
class BaseProductItem : public ShopItemBase {
public:
    using ShopItemBase::Init;
    void Init(IPremiumShopEntity* entity) override;
    void DrawItem() override;
    void AfterAddedToStage() override;
    void DisableBuyButton() { buyButton->SetInteractable(false); }

    Ref<ImageLoader> productIcon, resourceItemIcon;
    Ref<TextField> resourceItemTB;
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<VipRewardButton> _vipLevelButton;
    Ref<PremiumSticker> sticker;

protected:
    // DrawItem asks for the picture through this call, so a subclass can change it without drawing
    // the card anew.
    virtual std::string GetProductIconUrl() const { return _model->iconUrl(); }
    virtual bool isOnSale() const { return true; }
    // Needs a model, so DrawItem and AfterAddedToStage check for one before they call or connect
    // this.
    void UpdateBuyButton() { buyButton->SetInteractable(isOnSale() && !_model->isProcessing()); }
    Ref<ProductModel> _model;

private:
    void BuyButtonClickHandler() {
        if (_model) _model->Buy();
    }
    void OnAddedToStore() { buyButton->SetLabelText(_model->storePrice()); }
    VIEW(BaseProductItem)
};
